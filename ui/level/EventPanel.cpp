/*
 * Picks one live event, shows either its board or an invitation to join, and answers the taps on
 * that display. Show walks the events in order of preference and keeps its choice in shown_, which
 * both click handlers read later. Boards are loaded on first need and then reused by event type.
 * The callback given to Show runs at most once, when the player joins an event or leaves through
 * the miner board.
 */
#include "ui/level/EventPanel.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Image.h"
#include "ui/bindings/MagicGiftLevelEnterUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/LangText.h"
#include "ui/level/LevelEnterBoards.h"

using Data::Activity::LiveEvent;
using Data::Activity::LiveEvents;
using Data::Activity::RunsWithContent;
using Message::Messager;
using namespace Platform::Analyze;

namespace UI::LevelEnter {
namespace {

void ReportClick(BtnClick::BtnNameEnum button, BtnClick::TimingEnum timing = BtnClick::TimingEnum::TimingVoid) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceMainStageDlg, timing);
}

void ReportDialog(DlgShow::DlgNameEnum dialog) {
    AnalyzeMgr::SendDlgShow(dialog, DlgShow::SourceEnum::SourceMainStageDlg, DlgShow::TimingEnum::TimingClick);
}

}  // namespace

bool EventPanel::Show(std::function<void()> onLeave) {
    onLeave_ = std::move(onLeave);
    std::vector<const LiveEvent*> events(LiveEvents().begin(), LiveEvents().end());
    // Events marked ComesFirst move to the front, and a stable partition keeps the given order
    // inside both groups: of A, B, C, D with B and D marked, the walk goes B, D, A, C.
    std::ranges::stable_partition(events, &LiveEvent::ComesFirst);
    for (const LiveEvent* event : events) {
        // Without words an event can't be shown at all. One that doesn't come first must also have
        // been answered already, so it is not pushed on a player here.
        bool canShow = event->GetWords && (event->ComesFirst || event->IsAnswered());
        if (!canShow || !RunsWithContent(event->Type) || !event->IsWorthALook()) continue;
        if (event->IsJoined()) ShowBoard(*event);
        else Invite(event->GetWords());
        shown_ = event;
        return true;
    }
    return false;
}

// ShowBoard and Invite don't switch off what the other one turned on, nor the board of another
// event, so Hide has to come before a Show that may choose differently.
void EventPanel::Hide() {
    ui_.ActivityStartGo->SetActive(false);
    ui_.ActivityPanelGo->SetActive(false);
    for (auto& [type, board] : boards_) board->Hide();
}

void EventPanel::ShowBoard(const LiveEvent& event) {
    ui_.ActivityPanelGo->SetActive(true);
    ui_.ActTitleText->Lang(event.GetWords().Title);
    ui_.TImeTextCountdown->Show(event.Type);
    // Title and countdown are set before this, so they still appear when the board can't be
    // loaded.
    LevelEnterBaseBoard* board = BoardOf(event);
    if (!board) return;
    if (auto* mine = dynamic_cast<LevelEnterMinerBoard*>(board)) mine->SetCallBack([this] { Leave(); });
    board->Show();
}

void EventPanel::Invite(const LiveEvent::Words& words) {
    ui_.ActivityStartGo->SetActive(true);
    ui_.JoinTextText->Lang(words.Invitation);
    // A null Picture selects the animated figure instead of the icon; exactly one of the two nodes
    // is active.
    ui_.ActIconGo->SetActive(words.Picture);
    ui_.ActKelvorGo->SetActive(!words.Picture);
    if (words.Picture) return (void)Resource::ResManager::LoadSpriteFromPool("Atlas/NewCommonUI", ui_.ActIconImg, words.Picture);
    ui_.ActKelvorKelvor->SetSkin("cap0");
    Utils::KelvorPlayAnimation::PlayAnimation(*ui_.ActKelvorKelvor, 0, "idle", true);
}

// Init runs once for a board, right after it is loaded. A failed load is not remembered, so the
// next Show tries again.
LevelEnterBaseBoard* EventPanel::BoardOf(const LiveEvent& event) {
    if (auto known = boards_.find(event.Type); known != boards_.end()) return known->second;
    auto* made = Resource::ResManager::Load<Engine::Node>(event.Board, ui_.BoardFgGo);
    if (!made) return nullptr;
    auto* board = made->Get<LevelEnterBaseBoard>();
    board->Init();
    return boards_[event.Type] = board;
}

void EventPanel::Leave() {
    // Emptying onLeave_ before the call makes a second Leave do nothing, even one made from inside
    // the callback.
    if (auto call = std::exchange(onLeave_, {})) call();
}

void EventPanel::OnClickInfo() {
    if (!shown_) return;
    if (shown_->Type == ActivityType::MagicGift) {
        ReportClick(BtnClick::BtnNameEnum::BtnNameMagicInfo);
        ReportDialog(DlgShow::DlgNameEnum::DlgNameMagicInfoDlg);
    }
    UIManager::Instance()->OpenPage(shown_->RulesPage);
}

void EventPanel::OnClickActStart() {
    if (!shown_) return;
    // Asked before Join, as the report below needs the state from before the tap.
    bool canJoin = !shown_->IsJoined();
    if (canJoin) Join(*shown_);
    ReportClick(BtnClick::BtnNameEnum::BtnNameStartBtn, canJoin ? shown_->StartButton : BtnClick::TimingEnum::TimingVoid);
}

// The map shows the icon, the start page opens, and leads into the event.
void EventPanel::Join(const LiveEvent& event) {
    Leave();
    if (event.Type == ActivityType::MagicGift) ReportClick(BtnClick::BtnNameEnum::BtnNameMagicArea);
    if (event.ShowIcon) Messager::Dispatch(*event.ShowIcon);
    UIManager::Instance()->ClosePage(UIType::MagicGiftLevelEnter);
    if (event.InvitedReport) ReportDialog(*event.InvitedReport);
    // The start page gets this callback and may run it after Join has returned. It holds a
    // reference to an entry of LiveEvents(), so that entry must stay where it is. The event opens
    // only if joining succeeds.
    auto join = [&event] {
        if (event.Join() && event.Open) event.Open(DlgShow::TimingEnum::TimingClick);
    };
    UIManager::Instance()->OpenPage(event.StartPage, event.StartArgs(join, {}));
}

}  // namespace UI::LevelEnter
