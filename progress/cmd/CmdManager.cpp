#include "progress/cmd/CmdManager.h"

#include <algorithm>

#include "core/log/Log.h"
#include "core/message/Messager.h"

namespace Logic::Cmd {

using Message::MessageCmd;
using Message::Messager;

void CmdManager::Init() { Messager::Add(MessageCmd::OnUpdate, this, &CmdManager::UpdateCmd); }

void CmdManager::Release() { Messager::Remove(MessageCmd::OnUpdate, this, &CmdManager::UpdateCmd); }

void CmdManager::AddCmd(::Pool::Ref<DataCmdBase> cmd, bool force) {
    if (!cmd || cmd->IsLogicDone) return;
    logicCmd_.push_back(cmd);
    if (!force) return;
    UpdateCmd();
    // Whoever adds it relies on the change: those before it must not hold it up.
    for (std::size_t left = logicCmd_.size(); left > 0 && !cmd->HasLogicExecuted; --left) StepLogic();
}

bool CmdManager::HasLogicCmdByTiming(ViewCmdTiming timing) const {
    return std::ranges::any_of(logicCmd_, [=](const auto& cmd) { return cmd->Timing == timing; });
}

bool CmdManager::HaveViewCmd(ViewCmdTiming timing) const {
    return timing < ViewCmdTiming::Length && !viewCmd_[static_cast<std::size_t>(timing)].empty();
}

void CmdManager::RunViewCmd(ViewCmdTiming timing, std::function<void()> callBack) {
    if (timing == ViewCmdTiming::None) {
        finishAndClose_ = true;
        return;
    }
    callback_ = callBack;
    runTiming_ = HaveViewCmd(timing) ? timing : ViewCmdTiming::None;
    if (runTiming_ == ViewCmdTiming::None && callBack) callBack();
    finishAndClose_ = false;
    UpdateCmd();
}

void CmdManager::UpdateCmd() {
    StepView();
    StepLogic();
}

void CmdManager::StepView() {
    if (runTiming_ == ViewCmdTiming::None || !HasViewCmd()) return;
    ::Pool::Ref<ViewCmdBase> cmd = Views(runTiming_).front();
    try {
        if (std::exchange(cmd->HasViewExecuted, true)) {
            cmd->OnViewUpdate();
        } else {
            cmd->OnViewExecute();
        }
    } catch (const std::exception& error) {
        Engine::LogError("[CmdManager] {}", error.what());
        Views(runTiming_).pop_front();
        ViewCmdFactory::PushCmd(cmd);
        throw;
    }
    if (!cmd->IsDone) return;
    Views(runTiming_).pop_front();
    DataCmdFactory::PushCmd(std::exchange(cmd->Data, nullptr));
    ViewCmdFactory::PushCmd(cmd);
    if (!HasViewCmd() && !HasLogicCmdByTiming(runTiming_)) {
        if (auto callback = callback_) callback();
    }
    if (std::exchange(finishAndClose_, false)) runTiming_ = ViewCmdTiming::None;
}

void CmdManager::StepLogic() {
    if (logicCmd_.empty()) return;
    ::Pool::Ref<DataCmdBase> cmd = logicCmd_.front();
    try {
        if (std::exchange(cmd->HasLogicExecuted, true)) {
            cmd->OnLogicUpdate();
        } else {
            cmd->OnExecute();
        }
        if (!cmd->IsLogicDone) return;
        if (cmd->HasView()) Views(cmd->Timing).push_back(ViewCmdFactory::PopCmd(cmd));
    } catch (const std::exception& error) {
        Log::D::Error("[CmdManager] {0}", error.what());
        logicCmd_.pop_front();
        throw;
    }
    logicCmd_.pop_front();
}

void CmdManager::ReloadCmd() {
    logicCmd_.clear();
    for (auto& views : viewCmd_) {
        for (const auto& cmd : std::exchange(views, {})) {
            cmd->Break();
            DataCmdFactory::PushCmd(std::exchange(cmd->Data, nullptr));
            ViewCmdFactory::PushCmd(cmd);
        }
    }
}

}  // namespace Logic::Cmd
