/*
 * Opens the exit dialog when the back key goes down and nothing on the screen forbids it. Init
 * subscribes to the update and to the messages that a level is shown or hidden, and Release takes
 * all three off again. The level messages only set a flag, which decides the source named in the
 * report, not whether the dialog opens.
 */
#include "start/EscapeManager.h"

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "engine/app/Input.h"
#include "platform/webview/VelkarnManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/Loading.h"

using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::DlgShow;
using UI::UIManager;
using UI::UIType;

namespace Logic::Escape {
namespace {

// ConfirmExit is among them, so a second press while the dialog is open neither opens nor reports
// it again.
constexpr UIType BlockingPages[] = {UIType::RewardAdFennik, UIType::RewardAdBrastel, UIType::PreloadAd, UIType::ConfirmExit};

}  // namespace

void EscapeManager::Init() {
    // Stands in until the first GamePlayShow or GamePlayHide: a new player counts as being in a
    // level.
    isGamePlayShowing_ = Data::Analyze::AnalyzeDataManager::Instance()->IsNewPlayer();
    Messager::Add(MessageCmd::OnUpdate, this, &EscapeManager::OnUpdate);
    Messager::Add(MessageCmd::GamePlayShow, this, &EscapeManager::SetGamePlayShow);
    Messager::Add(MessageCmd::GamePlayHide, this, &EscapeManager::SetGamePlayHide);
}

void EscapeManager::Release() {
    Messager::Remove(MessageCmd::OnUpdate, this, &EscapeManager::OnUpdate);
    Messager::Remove(MessageCmd::GamePlayShow, this, &EscapeManager::SetGamePlayShow);
    Messager::Remove(MessageCmd::GamePlayHide, this, &EscapeManager::SetGamePlayHide);
}

void EscapeManager::OnUpdate() {
    if (!Engine::Input::WentDown(Engine::Key::Back) || !IsCanShowQuitApp()) return;
    using SourceEnum = DlgShow::SourceEnum;
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameGameExitDlg,
                            isGamePlayShowing_ ? SourceEnum::SourceGameScr : SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingClick);
    UIManager::Instance()->OpenPage(UIType::ConfirmExit);
}

bool EscapeManager::IsCanShowQuitApp() {
    const auto* miniGame = VelkarnManager::Instance();
    // A loading screen that can be closed blocks the dialog. The mini game's instance may be null,
    // which counts as not open.
    return UIManager::Instance()->IsInputActive() && !UI::Loading::Loading::CanClose() &&
           !(miniGame && miniGame->IsWebViewOpening()) &&
           std::ranges::none_of(BlockingPages, [](UIType page) { return UIManager::Instance()->CheckPageIsOpening(page); });
}

}  // namespace Logic::Escape
