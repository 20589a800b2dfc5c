/*
 * Pairs a data command with the view command that shows it, and clears used commands before they
 * go back to their pools.
 */
#include "progress/cmd/CmdFactory.h"

namespace Logic::Cmd {

::Pool::Ref<ViewCmdBase> ViewCmdFactory::PopCmd(const ::Pool::Ref<DataCmdBase>& data) {
    ::Pool::Ref<ViewCmdBase> cmd = data->MakeView();
    // One from the pool may still have the flags of its last run.
    cmd->IsDone = cmd->HasViewExecuted = false;
    cmd->Data = data;
    return cmd;
}

void ViewCmdFactory::PushCmd(::Pool::Ref<ViewCmdBase> cmd) {
    cmd->Clear();
    pool_.Push(std::move(cmd));
}

void DataCmdFactory::PushCmd(::Pool::Ref<DataCmdBase> cmd) {
    cmd->Clear();
    pool_.Push(std::move(cmd));
}

}  // namespace Logic::Cmd
