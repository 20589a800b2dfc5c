/*
 * Drives a level frame by frame: one logic step, one view step, then the current play state. A
 * command waits in the logic queue until its logic is done, and moves to the view queue only if it
 * succeeded, has a view and the game is shown. A finished view goes back to the factory. Steps run
 * guarded, so a command that fails is dropped and the next one gets its turn.
 */
#include "play/model/PlayManager.h"

#include "core/message/Messager.h"
#include "engine/base/Guard.h"
#include "play/flow/PlayStateMachine.h"
#include "play/model/GridData.h"
#include "play/model/PlayCmdFactory.h"
#include "play/model/PlayDataManager.h"
#include "play/view/PlayViewManager.h"

namespace Logic::Play {

using Message::MessageCmd;
using Message::Messager;
using PlayCmd::BasePlayCmd;
using PlayState::PlayStateMachine;
using CmdRef = ::Pool::Ref<BasePlayCmd>;

namespace {

bool IsShown() { return PlayViewManager::Instance() && !Data::Play::PlayDataManager::Instance()->IsPreShow; }

// False when it is not the first any more: its own step may have dropped the queue.
bool TakeFirst(std::deque<CmdRef>& queue, const CmdRef& cmd) {
    if (queue.empty() || queue.front() != cmd) return false;
    queue.pop_front();
    return true;
}

}  // namespace

void PlayManager::Init() {
    Messager::Add(MessageCmd::OnUpdate, this, &PlayManager::OnUpdate);
    PlayStateMachine::Create();
    PlayStateMachine::Instance()->SwitchState(PlayStateType::None);
}

void PlayManager::Release() {
    Messager::Remove(MessageCmd::OnUpdate, this, &PlayManager::OnUpdate);
    PlayStateMachine::Destroy();
}

void PlayManager::AddCmd(CmdRef cmd) {
    if (cmd) logicCmd_.push_back(std::move(cmd));
}

void PlayManager::OnUpdate() {
    UpdateCmd();
    if (StateBase* state = PlayStateMachine::Instance()->GetCurState()) state->OnUpdate();
}

// Views second: what the player does is seen in the same frame.
void PlayManager::UpdateCmd() {
    UpdateLogic();
    UpdateView();
}

void PlayManager::UpdateView() {
    if (viewCmd_.empty()) return;
    // This reference keeps the command alive should its own step empty the queue.
    CmdRef cmd = viewCmd_.front();
    bool isFine = Engine::Guarded(cmd->Name, [&] {
        if (cmd->HasViewExecuted) return cmd->OnViewUpdate();
        cmd->HasViewExecuted = true;
        cmd->OnViewExecute();
    });
    if (isFine && !cmd->IsDone) return;
    if (!isFine) Engine::Guarded(cmd->Name, [&] { cmd->Break(); });
    if (!TakeFirst(viewCmd_, cmd)) return;
    // Copied first: after PushCmd the command belongs to the factory.
    std::string name(cmd->Name);
    PlayCmd::PlayCmdFactory::PushCmd(std::move(cmd));
    // Sent once the queue has run dry, not after each command.
    if (isFine && viewCmd_.empty()) Messager::Dispatch(MessageCmd::NoViewStateEnter, name);
}

void PlayManager::UpdateLogic() {
    if (logicCmd_.empty()) return;
    Data::Play::Grid::GridData::Instance()->RecycleRemoved();
    CmdRef cmd = logicCmd_.front();
    bool isFine = Engine::Guarded(cmd->Name, [&] {
        if (cmd->HasLogicExecuted) return cmd->OnLogicUpdate();
        cmd->OnExecute();
        cmd->HasLogicExecuted = true;
    });
    if (isFine && !cmd->IsLogicDone) return;
    // TakeFirst comes first in the chain, so the command leaves the queue even when it failed or
    // has nothing to show.
    bool isShown = TakeFirst(logicCmd_, cmd) && isFine && cmd->HasView && IsShown();
    if (isShown) viewCmd_.push_back(std::move(cmd));
}

void PlayManager::BreakCmd() {
    // The queue is emptied before the first Break, so a command that looks at it or adds to it
    // does not disturb the loop.
    for (const CmdRef& cmd : std::exchange(viewCmd_, {})) cmd->Break();
}

void PlayManager::ReloadCmd() {
    BreakCmd();
    logicCmd_.clear();
}

void PlayManager::Reload() {
    ReloadCmd();
    PlayStateMachine::Instance()->ReloadMachine();
}

void PlayManager::AddActionOnState(PlayStateOnAction action) {
    if (StateBase* state = PlayStateMachine::Instance()->GetCurState()) state->ExecutionOnAct(action);
}

}  // namespace Logic::Play
