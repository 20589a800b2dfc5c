#pragma once

#include <string_view>

#include "core/pool/Pool.h"

namespace Logic::Play::PlayCmd {

// One step of a level. Its logic phase changes the board model at once; its view
// phase shows the change later, from a queue of its own, so that rules never wait
// for pictures. Without a window the view phase does not happen: nothing that a
// rule needs may depend on it.
//
//   OnExecute      once, then OnLogicUpdate every frame until LogicDone
//   OnViewExecute  once, then OnViewUpdate every frame until Done
class BasePlayCmd : public ::Pool::PoolInfo {
public:
    bool IsDone = false;
    bool HasViewExecuted = false;
    bool HasView = true;
    bool HasLogicExecuted = false;
    bool IsLogicDone = false;
    std::string_view Name;  // of its class

    void LogicDone() { IsLogicDone = true; }
    void Done() { IsDone = true; }
    void Reset() {
        HasView = true;
        IsDone = HasViewExecuted = HasLogicExecuted = IsLogicDone = false;
    }

    virtual void OnExecute() = 0;
    virtual void OnLogicUpdate() {}
    virtual void OnViewExecute() {}
    virtual void OnViewUpdate() = 0;
    virtual void Break() {}    // its queued or running view is dropped: stop it, leave the board as it should look
    virtual void Clear() = 0;  // before the pool takes it
};

}  // namespace Logic::Play::PlayCmd
