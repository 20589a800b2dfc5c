#pragma once

#include <functional>
#include <memory>

#include "core/pool/Pool.h"
#include "progress/cmd/DataCmdBase.h"

namespace Logic::Cmd {

// Shows on the level map what a data command has changed: by a message to the map, a
// page, or effects of its own. Done when its time is over or the map calls back,
// and also when nobody is left who could call: then it holds up no other.
class ViewCmdBase : public ::Pool::PoolInfo {
public:
    ::Pool::Ref<DataCmdBase> Data;  // what it shows
    bool IsDone = false;
    bool HasViewExecuted = false;

    virtual void OnViewExecute() {}
    virtual void OnViewUpdate() {  // every later step
        if (call_.expired()) Done();
    }
    virtual void Break() {}
    virtual void Clear() { Data = nullptr; }

protected:
    void Done() { IsDone = true; }
    // For the map or a page. It may call late, or never: who still holds the call also
    // holds the command, which then is not used again.
    std::function<void()> DoneCall() {
        auto self = std::make_shared<::Pool::Ref<ViewCmdBase>>(this);
        call_ = self;
        return [self] { (*self)->Done(); };
    }

private:
    std::weak_ptr<void> call_;
};

}  // namespace Logic::Cmd
