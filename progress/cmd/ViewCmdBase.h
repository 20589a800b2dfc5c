#pragma once

#include <functional>

#include "core/pool/Pool.h"
#include "progress/cmd/DataCmdBase.h"

namespace Logic::Cmd {

// Shows on the level map what a data command has changed: by a message to the map, a
// page, or effects of its own. Done when its time is over or the map calls back.
class ViewCmdBase : public ::Pool::PoolInfo {
public:
    ::Pool::Ref<DataCmdBase> Data;  // what it shows
    bool IsDone = false;
    bool HasViewExecuted = false;

    virtual void OnViewExecute() {}
    virtual void OnViewUpdate() = 0;  // every later step
    virtual void Break() {}
    virtual void Clear() { Data = nullptr; }

protected:
    void Done() { IsDone = true; }
    // For the map or a page. It may call late, or never: who still holds the call also
    // holds the command, which then is not used again.
    std::function<void()> DoneCall() {
        return [self = ::Pool::Ref(this)] { self->IsDone = true; };
    }
};

}  // namespace Logic::Cmd
