#pragma once

#include "core/pool/Pool.h"

namespace Logic::Cmd {

class ViewCmdBase;

// When the presentation of a change plays.
enum class ViewCmdTiming { None, EnterGameLevel, FeedPet, Length };

// A change of the player's data that the level map shows later: a finished task, an
// opened chest. The change is made at once; a view command with this one in hand then
// waits for the map.
//
// A kind names the view command that shows it as View. It ends with LogicDone(); one
// that neither ends nor throws would hold up all others.
class DataCmdBase : public ::Pool::PoolInfo {
public:
    ViewCmdTiming Timing = ViewCmdTiming::None;
    ::Pool::Ref<ViewCmdBase> (*MakeView)() = nullptr;
    bool HasLogicExecuted = false;
    bool IsLogicDone = false;
    bool NeedView = true;  // false: there is nothing to show after all

    virtual void OnExecute() = 0;
    virtual void OnLogicUpdate() {}  // every later step
    virtual void Clear() {}          // back to the pool: lets go what it holds

    bool HasView() const { return NeedView && Timing != ViewCmdTiming::None && Timing != ViewCmdTiming::Length; }

protected:
    void LogicDone() { IsLogicDone = true; }
};

}  // namespace Logic::Cmd
