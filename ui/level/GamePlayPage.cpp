/*
 * Leads the level display through one game after another by answering messages. Init builds the
 * parts, and AddEvent lets each of them register on the page's one event list before the page adds
 * its own handlers. GamePlayShow then fills the display from the current data,
 * PanelViewOnGameStart slides the launcher in and opens shooting, a win or a fail ends the game,
 * and PanelViewOnReload clears the display again. In between, messages about the chosen item, the
 * moves and the states of rest keep the parts in step.
 */
#include "ui/level/GamePlayPage.h"

#include "core/utils/TransformExtension.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/UiRect.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/view/GridView.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/handler/TimeHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "ui/bindings/GamePlayUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/level/AimInput.h"
#include "ui/level/BulletBar.h"
#include "ui/level/GamePlayDefine.h"
#include "ui/level/ItemSlots.h"
#include "ui/level/LauncherRing.h"
#include "ui/level/Notch.h"
#include "ui/level/ScoreBar.h"
#include "ui/level/SettingPanel.h"
#include "ui/level/TopBar.h"

using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Data::Play::Panel::PanelData;
using Engine::Node;
using Logic::LogicManager;
using Message::MessageCmd;
using Utils::TransformExtension;

namespace UI::GamePlay {
namespace {

constexpr const char* MovesText = "61";
constexpr const char* NoMovesClip = "GamePlayMovesOut";
constexpr const char* NewMovesClip = "GamePlayMovesOutCharge";
constexpr float NotchGap = 10;       // canvas units below the notch
constexpr float EntryDistance = 10;  // from below the screen, in the world
constexpr float LauncherTime = 0.3f, BulletBarTime = 0.4f;

void HideNodes(std::initializer_list<Node*> nodes) {
    for (Node* node : nodes) node->SetActive(false);
}

}  // namespace

GamePlayPage::GamePlayPage() = default;
GamePlayPage::~GamePlayPage() = default;

void GamePlayPage::Init() {
    ui_ = Get<GamePlayUI>();
    // The order counts: AimInput takes the ring, TopBar the score bar, and SettingPanel both the
    // aim and the score bar, so those must exist first.
    ring_ = std::make_unique<LauncherRing>(*ui_);
    aim_ = std::make_unique<AimInput>(*ui_, *ring_);
    items_ = std::make_unique<ItemSlots>(*ui_);
    bullets_ = std::make_unique<BulletBar>(*ui_);
    score_ = std::make_unique<ScoreBar>(*ui_);
    top_ = std::make_unique<TopBar>(*ui_, *score_);
    settings_ = std::make_unique<SettingPanel>(*ui_, *aim_, *score_);
    ui_->MovesTextText->Lang(MovesText);
    Level::StandBelowNotch(*ui_->TopUITrans, NotchGap);
    // Starts the display in the same empty state that a reload leaves behind, so the content stays
    // hidden until GamePlayShow.
    OnReload();
}

void GamePlayPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    settings_->Refresh();
    ShowEditorButtons();
}

void GamePlayPage::ShowEditorButtons() {
    for (Node* button : {ui_->EditorBtnReplayGo, ui_->EditorBtnEditorGo}) button->SetActive(LogicManager::IsTestLevel());
}

void GamePlayPage::AddEvent() {
    ring_->Listen(events_);
    aim_->Listen(events_);
    items_->Listen(events_);
    bullets_->Listen(events_);
    score_->Listen(events_);
    top_->Listen(events_);
    settings_->Listen(events_);

    // Two steps a frame: the other one comes from the page manager.
    events_.Hear(MessageCmd::OnUpdate, [this] { OnUpdate(); });
    events_.Hear(MessageCmd::GamePlayShow, [this] { OnShow(); });
    events_.Hear(MessageCmd::GamePlayHide, [this] { Hide(); });
    events_.Hear(MessageCmd::PanelViewOnGameStart, [this] { OnGameStart(); });
    events_.Hear(MessageCmd::PanelViewOnReload, [this] { OnReload(); });
    events_.Hear(MessageCmd::PanelViewOnGameWin, [this] { OnEnd(true); });
    events_.Hear(MessageCmd::PanelViewOnGameFail, [this] { OnEnd(false); });
    // A forced end takes away the launcher and the bullet bar and nothing else; OnEnd doesn't run
    // for this message.
    events_.Hear(MessageCmd::PanelViewOnGameForceEnd, [this] { HideNodes({ui_->RoundGo, ui_->BottomUIForBannerGo}); });

    events_.Hear(MessageCmd::PanelViewOnSwitchItem, this, &GamePlayPage::OnSwitchItem);
    events_.Hear(MessageCmd::PanelViewOnBombDone, [this] { HideNodes({ui_->BombPanelGo, ui_->CancelGo}); });
    events_.Hear(MessageCmd::PanelViewOnLaserDone, [this] { HideNodes({ui_->LaserPanelGo, ui_->CancelGo}); });

    // The offset lets the display differ from the stored number: with 12 moves stored and an
    // offset of -1 it shows 11.
    events_.Hear(MessageCmd::OnMoveChanged,
                 [this](int offset) { ShowMoves(Data::Play::PlayDataManager::Instance()->MoveNum + offset); });
    events_.Hear(MessageCmd::OnMoveChangedAdd, this, &GamePlayPage::AddMoves);
    // Counts down from the number on display, not from PlayDataManager, so each message takes one
    // off what the player sees: 5, 4, 3.
    events_.Hear(MessageCmd::PanelViewOnGameWinMoveStepUpdate, [this] { ShowMoves(moves_ - 1); });

    events_.Hear(MessageCmd::NoneStateEnter, [this] { OnStateRest(); });
    // This state is entered by various commands; the display comes to rest only for the one with
    // which the game goes on.
    events_.Hear(MessageCmd::NoViewStateEnter, [this](std::string command) {
        if (command == GamePlayDefine::NoGameEndCmdName) OnStateRest();
    });

    events_.Click(ui_->EditorBtnReplayBtn, [] { LogicManager::Instance()->LevelEditorReplay(); });
    events_.Click(ui_->EditorBtnEditorBtn, [] { LogicManager::LoadLevelEditor(); });
    events_.Hear(MessageCmd::OnEnterByLevelEditor, [this] { ShowEditorButtons(); });
    AddPlaces();
}

void GamePlayPage::AddPlaces() {
    const std::pair<const char*, Node*> places[] = {
        {"GamePlayRoundGoTrans", ui_->RoundGo},    {"GamePlayRararaRingTrans", ui_->RararaRingGo},
        {"GamePlayShootStartPos", ui_->UseGo},     {"GamePlayBombPos", ui_->BombIcon2Go},
        {"GamePlayLaserPos", ui_->LasertIcon2Go},  {"GamePlaySmallBombPos", ui_->SmallBombIcon2Go},
        {"GamePlayChainBombPos", ui_->Chain2Go},   {"GamePlayElfBombPos", ui_->Elf2Go},
        {"GamePlayLaserBombPos", ui_->HorLine2Go}, {"GamePlayPrePos", ui_->PreRararaGo},
        {"GamePlayMoveNumPos", ui_->MoveNumGo},    {"JigsawPos", ui_->NormalIconGo},
    };
    for (auto [name, node] : places) events_.Place(name, *node);
}

void GamePlayPage::OnUpdate() {
    score_->Step();
    top_->LiftClouds();
}

// --- A game

void GamePlayPage::OnShow() {
    bullets_->SetIsShowing(true);
    items_->Start();
    score_->TakeScore();
    score_->PlaceStars();
    settings_->Refresh();
    ui_->Content->GetNode().SetActive(true);
    // The clip's length is its end, so the moves label takes the last pose at once, without
    // playing the clip.
    ui_->MoveNumAnim->Pose(ui_->MoveNumAnim->Length(NewMovesClip), NewMovesClip);  // a lost game has left its mark
    ring_->Reset();
    // Applies the item type that the model holds now, so panels, locks and launcher nodes agree
    // with it from the first frame.
    OnSwitchItem(PanelData::Instance()->Type);
    bullets_->Start(Data::Level::LevelDataManager::Instance()->GetIndexLevel());
    // OnSwitchItem above may have shown the bullet bar. It has to be hidden again here, because
    // OnGameStart slides it in.
    ui_->BottomUIForBannerGo->SetActive(false);
    aim_->Drop();
    top_->Start();
}

void GamePlayPage::OnGameStart() {
    ring_->Reset();
    // Shooting opens in the callback, when the launcher has arrived, and not before; the item
    // buttons and the wait timer also start from there.
    SlideIn(*ui_->RoundGo, LauncherTime, [this] {
        aim_->LetShoot();
        ui_->ItemForBannerGo->SetActive(true);
        HideNodes({ui_->CancelGo, ui_->LaserPanelGo, ui_->BombPanelGo});
        Handler::TimeHandler::DoStartWaitTimer();
    });
    // The bar takes 0.4 seconds against the launcher's 0.3, and nothing waits for it, so the
    // player may shoot while it still rises.
    if (BulletBar::IsUnlocked()) SlideIn(*ui_->BottomUIForBannerGo, BulletBarTime);
}

void GamePlayPage::SlideIn(Node& node, float seconds, std::function<void()> then) {
    Engine::KillTweens(node, true);  // it may still come in for the game before
    node.SetActive(true);
    // The present height becomes the goal, so the node must be at its resting place by now. One
    // caught 3 units too low would settle 3 units too low.
    float end = node.Position().y;
    // With a resting height of 2 the node starts at 2 - 10 = -8 and climbs back to 2.
    TransformExtension::SetPositionY(node, end - EntryDistance, false);
    MoveYTo(node, end, seconds).OnComplete(std::move(then));
}

void GamePlayPage::OnReload() {
    ring_->HideBullets();
    HideNodes({ui_->RoundGo, ui_->BombPanelGo, ui_->LaserPanelGo, ui_->ItemForBannerGo, ui_->BottomUIForBannerGo});
    ui_->Content->GetNode().SetActive(false);
    aim_->HideArrow();
    // OnReload is also called from Init, when the board's view may not exist yet.
    if (auto* grid = View::Play::GridView::Instance()) grid->HideLine();
}

void GamePlayPage::OnEnd(bool isWon) {
    items_->Finish();
    UIManager::Instance()->ClosePage(UIType::CommonTwoMsg);  // whether to leave is no question any more
    // A lost game keeps its bullets and the ready effects on screen and plays the clip for having
    // no moves; a won game hides both.
    if (!isWon) {
        ui_->MoveNumAnim->Play(NoMovesClip);
        return;
    }
    ring_->HideBullets();
    items_->HideReady();
}

// The page's listeners stay registered, which is how the next GamePlayShow still reaches it.
void GamePlayPage::Hide() {
    bullets_->SetIsShowing(false);
    ui_->Content->GetNode().SetActive(false);
}

// --- What changes in a game

void GamePlayPage::OnSwitchItem(PanelDataType type) {
    bool isBubble = type == PanelDataType::Rarara;
    if (!isBubble) items_->HideTips();
    for (Node* node : {ui_->SwitchBtnGo, ui_->UseGo, ui_->PreGo, ui_->QueueGo}) node->SetActive(isBubble);
    ui_->BombPanelGo->SetActive(type == PanelDataType::Bomb);
    ui_->LaserPanelGo->SetActive(type == PanelDataType::Laser);
    ui_->CancelGo->SetActive(!isBubble);

    const auto& game = *GameDataManager::Instance();
    bool isLaserLocked = Data::Unlock::UnlockDataManager::Instance()->LaserLock();
    // The bomb's lock decides about both buttons. The laser's own lock merely swaps its icon for
    // the lock sign, so with the bomb unlocked and the laser locked both buttons stand there, the
    // second one with the sign.
    for (Node* node : {ui_->Bomb2Go, ui_->Laser2Go}) node->SetActive(isBubble && !game.BombLock);
    ui_->LasertIcon2Go->SetActive(!isLaserLocked);
    ui_->ItemLock2Go->SetActive(isLaserLocked);
    ui_->BottomUIForBannerGo->SetActive(isBubble && Data::Bullet::BulletDataManager::Instance()->BulletPanelUnlock());
    items_->CheckReady();
    // Has to come last, since the loop above may have switched the launcher's nodes on again, and
    // once the goal is reached no bullet should show.
    if (GridData::Instance()->IsGoalClear(game.GamePlayMode)) ring_->HideBullets();
}

// Remembers the number as well as showing it; AddMoves and the countdown after a win go on from
// there.
void GamePlayPage::ShowMoves(int moves) {
    moves_ = moves;
    ui_->MoveNumText->SetText(std::to_string(moves));
}

// Adds to the number on display, so gains in a row add up: from 0, two gains of 5 show 5 and then
// 10.
void GamePlayPage::AddMoves(int moves) {
    ShowMoves(moves_ + moves);
    ui_->MoveNumAnim->Play(NewMovesClip);
}

// Runs when play has come to rest, so marks that no longer fit the real energy go before the
// player aims again.
void GamePlayPage::OnStateRest() {
    items_->CheckReady();
    aim_->Resume();
}

}  // namespace UI::GamePlay
