#pragma once

#include <array>
#include <deque>
#include <functional>

#include "core/utils/Singleton.h"
#include "progress/cmd/CmdFactory.h"

namespace Logic::Cmd {

// Runs the data commands one after another, a step each frame, and keeps their
// presentations until the level map asks for them:
//
//   auto cmd = DataCmdFactory::PopCmd<DataCmd::OpenLevelChestCmd>();
//   cmd->Init(level);
//   CmdManager::Instance()->AddCmd(cmd, true);
//
// Not to be mixed up with Logic::Play::PlayManager, which runs the commands of a level.
class CmdManager : public Utils::Singleton<CmdManager> {
public:
    void Init();
    void Release();

    // With force it has been executed when this returns, and those before it too.
    void AddCmd(::Pool::Ref<DataCmdBase> cmd, bool force);
    bool HasLogicCmd() const { return !logicCmd_.empty(); }
    bool HasLogicCmdByTiming(ViewCmdTiming timing) const;

    // Plays what waits for that moment; the call comes when nothing is left. None: stops after the current one.
    void RunViewCmd(ViewCmdTiming timing, std::function<void()> callBack = {});
    bool HaveViewCmd(ViewCmdTiming timing) const;
    bool HasViewCmd() const { return HaveViewCmd(runTiming_); }
    ViewCmdTiming RunTiming() const { return runTiming_; }

    void UpdateCmd();    // one step
    void ReloadCmd();    // another save took the place of this one: forgets everything
    void BreakAllCmd();  // nothing that waits is shown

private:
    void StepView();
    void StepLogic();
    void AddDataToView(const ::Pool::Ref<DataCmdBase>& cmd);
    std::deque<::Pool::Ref<ViewCmdBase>>& Views(ViewCmdTiming timing) { return viewCmd_[static_cast<std::size_t>(timing)]; }

    std::deque<::Pool::Ref<DataCmdBase>> logicCmd_;
    std::array<std::deque<::Pool::Ref<ViewCmdBase>>, static_cast<std::size_t>(ViewCmdTiming::Length)> viewCmd_;
    std::function<void()> callback_;
    ViewCmdTiming runTiming_ = ViewCmdTiming::None;  // what is being played
    bool finishAndClose_ = false;
    bool isInView_ = false;  // a view command is in the middle of its step
};

}  // namespace Logic::Cmd
