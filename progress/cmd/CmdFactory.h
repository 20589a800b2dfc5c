#pragma once

#include <concepts>

#include "progress/cmd/DataCmdBase.h"
#include "progress/cmd/ViewCmdBase.h"

// Commands are used again; each kind has its own pool.
namespace Logic::Cmd {

class ViewCmdFactory {
public:
    template <std::derived_from<ViewCmdBase> Cmd>
    static ::Pool::Ref<ViewCmdBase> Make() {
        ::Pool::Ref<Cmd> cmd = pool_.Pop<Cmd>();
        return cmd ? cmd : ::Pool::Make<Cmd>();
    }
    static ::Pool::Ref<ViewCmdBase> PopCmd(const ::Pool::Ref<DataCmdBase>& data);  // the one that shows it
    static void PushCmd(::Pool::Ref<ViewCmdBase> cmd);

private:
    static inline ::Pool::TypePool<ViewCmdBase> pool_{32};
};

class DataCmdFactory {
public:
    // Parameters are not reset: whoever takes a command sets them all.
    template <std::derived_from<DataCmdBase> Cmd>
    static ::Pool::Ref<Cmd> PopCmd(ViewCmdTiming timing = ViewCmdTiming::EnterGameLevel) {
        ::Pool::Ref<Cmd> cmd = pool_.Pop<Cmd>();
        if (!cmd) cmd = ::Pool::Make<Cmd>();
        cmd->HasLogicExecuted = cmd->IsLogicDone = false;
        cmd->NeedView = true;
        cmd->Timing = timing;
        cmd->MakeView = &ViewCmdFactory::Make<typename Cmd::View>;
        return cmd;
    }
    static void PushCmd(::Pool::Ref<DataCmdBase> cmd);

private:
    static inline ::Pool::TypePool<DataCmdBase> pool_{32};
};

}  // namespace Logic::Cmd
