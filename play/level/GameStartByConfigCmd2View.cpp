/*
 * Brings the prepared board onto the screen and holds back shooting until it has scrolled in.
 * OnViewExecute starts the music, the grid and background views and the BoardEntry, corrects the
 * numbers on the panel and releases views that this board doesn't need. OnViewUpdate then drives
 * the entry frame by frame until it is finished, and only then allows shooting and ends the
 * command.
 */
#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "platform/ad/AdMgr.h"
#include "play/flow/LogicManager.h"
#include "play/level/BoardEntry.h"
#include "play/level/GameStartByConfigCmd2.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayDefine.h"
#include "play/view/BgView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "progress/settings/SettingsDataManager.h"
#include "tools/GameRecord.h"
#include "ui/framework/UIManager.h"

namespace Logic::Play::PlayCmd {

using Data::Play::PlayDataManager;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GameFrom;
using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::ScrShow;
using View::Play::BgView;
using View::Play::GridView;
using View::Play::PlayViewDefine;

namespace {

void StartMusic() {
    auto* sound = Sound::SoundManager::Instance();
    // With music switched off nothing is started, so the volume isn't touched either.
    if (!sound || !Data::Settings::SettingsDataManager::Instance()->IsMusic()) return;
    sound->PlayMusic(Sound::MusicIndex::GameBgm);
    sound->SetMusicVolume(sound->MusicVolume);
}

void ShowBoard() {
    // The scale is set first because the views started below are laid out with it.
    PlayViewDefine::ChangeData(PlayDefine::RararaScale);
    auto& board = *GridView::Instance();
    board.StartGame();
    BgView::Instance()->StartGame();
    board.HideHelpLine();
    board.InitDisToRoundGo();
    board.MoveGrid(0, 0, {}, true);
    board.ShowTopLine();
    Messager::Dispatch(MessageCmd::GamePlayTopBg);
}

void ReportScreen(GameFrom from) {
    using enum ScrShow::SourceEnum;
    auto report = [](ScrShow::SourceEnum source) { AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameGameScr, source); };
    switch (from) {
        case GameFrom::NewUser: return report(SourceNewUser);
        case GameFrom::LevelEnter: return report(SourceMainStageDlg);
        case GameFrom::Sign: return report(SourceDailybonusDlg);
        case GameFrom::Dc: return report(SourceDcDlg);
        // Retries and going on to the next level don't report the screen.
        default: return;
    }
}

// What the board holds; views of all other kinds may go.
View::Play::UsedKinds KindsOf(const Data::Play::Grid::ElementList& elements) {
    View::Play::UsedKinds used;
    // Creates each set even if nothing is added to it: an empty set says that no kind is in use,
    // which differs from having no set.
    used.Elements.emplace();
    used.Buffs.emplace();
    used.Obstacles.emplace();
    used.Monsters.emplace();
    auto add = [](auto& kinds, auto kind) {
        // None is no kind of its own. A bubble without buff, obstacle or monster adds just its
        // element type.
        if (kind != decltype(kind)::None) kinds->Add(kind);
    };
    for (const auto& element : elements) {
        add(used.Elements, element->GetElementType());
        add(used.Buffs, element->BuffType);
        add(used.Obstacles, element->ObstacleType);
        add(used.Monsters, element->MonsterType);
    }
    return used;
}

}  // namespace

void GameStartByConfigCmd2::OnViewExecute() {
    if (auto* ads = Platform::Ad::AdMgr::Instance()) ads->SetBannerAllowed(true);
    StartMusic();
    UI::UIManager::Instance()->SetInputActive(true);
    LogicManager::Instance()->SetCanShoot(false);
    ShowBoard();
    // The entry comes from FinishLogic, and the board views have to be started before it.
    entry_->Start(mode_);
    Messager::Dispatch(MessageCmd::GamePlayShow);
    // Without the extra moves, which arrive later. On a slow phone the rules have not even counted them yet.
    int extra = PlayDataManager::Instance()->MoveNum - GameDataManager::Instance()->TotalMove;
    // With 20 moves in the level and 5 brought along, MoveNum may be 25 already; -5 takes the
    // display back to 20, and CountUp later raises it one by one. If they haven't been added yet,
    // the difference is 0.
    Messager::Dispatch(MessageCmd::OnMoveChanged, -extra);
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, board_.BubbleCount);
    ReportScreen(from_);
    // Goes by the cells as built, so it needs board_ to be still filled.
    LogicManager::Instance()->RemoveGc(KindsOf(board_.Cells));
    PlayViewManager::Instance()->ClearRabbitBulletPfx();
}

void GameStartByConfigCmd2::OnViewUpdate() {
    // Until the entry answers true the command stays open and shooting stays off.
    if (!entry_->Update()) return;
    LogicManager::Instance()->SetCanShoot(true);
    Done();
}

void GameStartByConfigCmd2::Break() {
    Messager::Dispatch(MessageCmd::PanelViewOnGoalCountUpdate, board_.BubbleCount);
    entry_->Break();
}

}  // namespace Logic::Play::PlayCmd
