/*
 * Runs commands in two stages. A data command does its logic at the head of one queue; when done,
 * its view joins the queue of its timing and waits until RunViewCmd selects that timing. An update
 * steps the view first and the logic after it. A finished or failed view gives both commands back
 * to their pools.
 */
#include "progress/cmd/CmdManager.h"

#include <algorithm>
#include <exception>

#include "core/log/Log.h"
#include "core/message/Messager.h"

namespace Logic::Cmd {

using Message::MessageCmd;
using Message::Messager;

namespace {

// False when it has left already: whoever hears of a command may start a step inside its step.
template <class Cmd>
bool TakeOut(std::deque<::Pool::Ref<Cmd>>& queue, const ::Pool::Ref<Cmd>& cmd) {
    if (queue.empty() || queue.front().Get() != cmd.Get()) return false;
    queue.pop_front();
    return true;
}

void Recycle(const ::Pool::Ref<ViewCmdBase>& cmd) {
    // The data is taken off the view first, so that the view goes into the pool without it.
    DataCmdFactory::PushCmd(std::exchange(cmd->Data, nullptr));
    ViewCmdFactory::PushCmd(cmd);
}

}  // namespace

void CmdManager::Init() { Messager::Add(MessageCmd::OnUpdate, this, &CmdManager::UpdateCmd); }

void CmdManager::Release() { Messager::Remove(MessageCmd::OnUpdate, this, &CmdManager::UpdateCmd); }

void CmdManager::AddCmd(::Pool::Ref<DataCmdBase> cmd, bool force) {
    if (!cmd) return;
    if (!cmd->IsLogicDone) logicCmd_.push_back(cmd);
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
        // Only asks for a close: a view that is running still finishes, and StepView then stops
        // the timing.
        finishAndClose_ = true;
        return;
    }
    callback_ = callBack;
    runTiming_ = HaveViewCmd(timing) ? timing : ViewCmdTiming::None;
    // With nothing to show the callback comes at once, as no view will end and call it.
    if (runTiming_ == ViewCmdTiming::None && callBack) callBack();
    finishAndClose_ = false;
    UpdateCmd();
}

void CmdManager::UpdateCmd() {
    StepView();
    StepLogic();
}

void CmdManager::StepView() {
    // isInView_ keeps a view that adds a forced command from being stepped again inside its own
    // step.
    if (runTiming_ == ViewCmdTiming::None || !HasViewCmd() || isInView_) return;
    auto& views = Views(runTiming_);
    ::Pool::Ref<ViewCmdBase> cmd = views.front();
    isInView_ = true;
    std::exception_ptr error;
    try {
        if (std::exchange(cmd->HasViewExecuted, true)) {
            cmd->OnViewUpdate();
        } else {
            cmd->OnViewExecute();
        }
    } catch (const std::exception& failure) {
        Engine::LogError("[CmdManager] {}", failure.what());
        error = std::current_exception();
    }
    isInView_ = false;
    // The map stays locked until the call for the end: one that failed ends as well.
    if ((cmd->IsDone || error) && TakeOut(views, cmd)) {
        Recycle(cmd);
        // The end waits for logic of this timing too, because it may still bring another view.
        if (!HasViewCmd() && !HasLogicCmdByTiming(runTiming_)) {
            // Called through a copy, since the callback may start another run and replace
            // callback_ while it is running.
            if (auto callback = callback_) callback();
        }
        if (std::exchange(finishAndClose_, false)) runTiming_ = ViewCmdTiming::None;
    }
    if (error) std::rethrow_exception(error);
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
        // The logic may be done in its first step, and its view is then queued in the same one.
        if (cmd->IsLogicDone && TakeOut(logicCmd_, cmd)) AddDataToView(cmd);
    } catch (const std::exception& error) {
        Log::D::Error("[CmdManager] {0}", error.what());
        // A failed command leaves the queue, or it would block those behind it at each update.
        TakeOut(logicCmd_, cmd);
        throw;
    }
}

void CmdManager::AddDataToView(const ::Pool::Ref<DataCmdBase>& cmd) {
    if (cmd->HasView()) Views(cmd->Timing).push_back(ViewCmdFactory::PopCmd(cmd));
}

void CmdManager::ReloadCmd() {
    BreakAllCmd();
    logicCmd_.clear();
}

void CmdManager::BreakAllCmd() {
    for (auto& views : viewCmd_) {
        // The queue is emptied before the loop, so a command that Break adds doesn't disturb it.
        for (const auto& cmd : std::exchange(views, {})) {
            cmd->Break();
            Recycle(cmd);
        }
    }
}

}  // namespace Logic::Cmd
