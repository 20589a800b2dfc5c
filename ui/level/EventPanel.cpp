#include "ui/level/EventPanel.h"

#include <algorithm>
#include <string>
#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Image.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/ActivityDefine.h"
#include "events/flower/FortuneFlowerDataManager.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "events/gift/MagicGiftDataMgr.h"
#include "events/gift/MagicGiftHandler.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"
#include "events/miner/DreamMinerDataManager.h"
#include "events/miner/DreamMinerHandler.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "play/flow/LogicManager.h"
#include "ui/bindings/MagicGiftLevelEnterUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/LangText.h"
#include "ui/level/LevelEnterBoards.h"

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::EnterType;
using Data::DreamMiner::DreamMinerDataManager;
using Data::FortuneFlower::FlowerType;
using Data::FortuneFlower::FortuneFlowerDataManager;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Data::MagicGift::MagicGiftDataMgr;
using Data::UnicornRace::RaceState;
using Data::UnicornRace::RaceType;
using Data::UnicornRace::UnicornRaceDataManager;
using Handler::UnicornRaceHandler;
using Message::MessageCmd;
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

constexpr auto Click = DlgShow::TimingEnum::TimingClick;

std::string FlowerIcon() {
    switch (FortuneFlowerDataManager::Instance()->CurFlowerType()) {
        case FlowerType::Rose: return "RoseStage3";
        case FlowerType::SunFlower: return "SunFlowerStage3";
        default: return "LilyStage3";
    }
}

void OpenRace() {
    UnicornRaceHandler::CheckActivityOpen();
    UnicornRaceHandler::OpenMainWindow(Click);
}

}  // namespace

// What the panel needs to know of an event. The race has rules of its own for its first half.
struct EventPanel::Event {
    ActivityType type;
    bool (*canShow)();  // the player has met it
    bool (*hasContent)();
    bool (*isJoined)() = nullptr;
    const char *title = nullptr, *invitation = nullptr;
    std::string (*icon)() = nullptr;  // none: the hat
    UIType rules;

    // How the player joins: the map shows the icon, the start page opens, and leads into the event.
    MessageCmd showIcon;
    DlgShow::DlgNameEnum dialog;
    UIType start;
    PageArgs (*startArgs)();
    BtnClick::TimingEnum timing;
};

const EventPanel::Event EventPanel::Events[] = {
    {
        .type = ActivityType::MagicGift,
        .canShow = [] { return true; },
        .hasContent = Handler::MagicGiftHandler::CheckAllResIsExist,
        .isJoined = [] { return bool(MagicGiftDataMgr::Instance()->IsOpening()); },
        .title = "579",
        .invitation = "975",
        .rules = UIType::MagicGiftInfo,
        .showIcon = MessageCmd::ShowMagicGiftIconOnActivityStart,
        .dialog = DlgShow::DlgNameEnum::DlgNameMagicDlg,
        .start = UIType::MagicGiftMain,
        .startArgs = [] { return PageArgs{true}; },
        .timing = BtnClick::TimingEnum::TimingVoid,
    },
    {
        .type = ActivityType::FortuneFlower,
        .canShow = [] { return FortuneFlowerDataManager::Instance()->CanShowFlowerIcon(); },
        .hasContent = Handler::FortuneFlowerHandler::CheckAllResIsExist,
        .isJoined = [] { return bool(FortuneFlowerDataManager::Instance()->IsOpening()); },
        .title = "595",
        .invitation = "613",
        .icon = FlowerIcon,
        .rules = UIType::FortuneFlowerInfo,
        .showIcon = MessageCmd::ShowFortuneFlowerIcon,
        .dialog = DlgShow::DlgNameEnum::DlgNameFlowerStartDlg,
        .start = UIType::FortuneFlowerEnter,
        .startArgs = [] { return PageArgs{[] {}}; },  // that page leads to the flower by itself
        .timing = BtnClick::TimingEnum::Timing6,
    },
    {
        .type = ActivityType::Race,
        .canShow = [] { return UnicornRaceDataManager::Instance()->CanShowRaceIcon(); },
        .hasContent = UnicornRaceHandler::CheckAllResIsExist,
        .rules = UIType::UnicornRaceInfo,
        .showIcon = MessageCmd::ShowUnicornIconOnActivityStart,
        .dialog = DlgShow::DlgNameEnum::DlgNameUnicornStartDlg,
        .start = UIType::UnicornRaceEnter,
        .startArgs =
            [] {
                return PageArgs{EnterType::Start, OpenRace};
            },
        .timing = BtnClick::TimingEnum::Timing1,
    },
    {
        .type = ActivityType::DreamMiner,
        .canShow = [] { return DreamMinerDataManager::Instance()->CanShowDreamMinerIcon(); },
        .hasContent = Handler::DreamMinerHandler::CheckAllResIsExist,
        .isJoined = [] { return bool(DreamMinerDataManager::Instance()->IsOpening()); },
        .title = "318",
        .invitation = "852",
        .icon = [] { return std::string("ActivityStartMinerIcon"); },
        .rules = UIType::DreamMinerInfo,
        .showIcon = MessageCmd::ShowDreamMinerIconOnActivityStart,
        .dialog = DlgShow::DlgNameEnum::DlgNameMinerNoticeDlg,
        .start = UIType::DreamMinerEnter,
        .startArgs =
            [] {
                return PageArgs{EnterType::Start, [] { Handler::DreamMinerHandler::OpenMainWindow(false, Click); }};
            },
        .timing = BtnClick::TimingEnum::Timing3,
    },
    {
        .type = ActivityType::JigsawPuzzle,
        .canShow = [] { return JigsawPuzzleDataMgr::Instance()->CanShowJigsawIcon(); },
        .hasContent = Handler::JigsawPuzzleHandler::CheckAllResIsExist,
        .isJoined = [] { return bool(JigsawPuzzleDataMgr::Instance()->IsOpening()); },
        .title = "553",
        .invitation = "851",
        .icon = [] { return std::string("ActivityStartPuzzleIcon"); },
        .rules = UIType::JigsawInfo,
        .showIcon = MessageCmd::ShowJigsawPuzzleIconOnActivityStart,
        .dialog = DlgShow::DlgNameEnum::DlgNameJigsawStartDlg,
        .start = UIType::JigsawEnter,
        .startArgs =
            [] {
                return PageArgs{EnterType::Start, [] { Handler::JigsawPuzzleHandler::OpenMainWindow(Click); }};
            },
        .timing = BtnClick::TimingEnum::Timing4,
    },
};

bool EventPanel::Show(std::function<void()> onLeave) {
    onLeave_ = std::move(onLeave);
    for (const Event& event : Events) {
        bool isRunning = ActivityDataManager::Instance()->IsState(event.type, ActivityState::Opening);
        if (!event.canShow() || !isRunning || !event.hasContent()) continue;
        if (event.type == ActivityType::Race) {
            if (!ShowRace()) continue;
        } else if (event.isJoined()) {
            ShowBoard(event.type, event.title);
        } else {
            Invite(event.invitation, event.icon ? event.icon() : "");
        }
        shown_ = &event;
        return true;
    }
    return false;
}

void EventPanel::Hide() {
    ui_.ActivityStartGo->SetActive(false);
    ui_.ActivityPanelGo->SetActive(false);
    for (auto& [type, board] : boards_) board->Hide();
}

// A turn that three others have finished is no longer worth a look; one that waits invites.
bool EventPanel::ShowRace() {
    constexpr int Places = 3;
    auto& race = *UnicornRaceDataManager::Instance();
    bool isNormal = race.GetRaceType() == RaceType::Normal;
    UnicornRaceHandler::UpdateRobotProgress();
    if (int place = race.GetSelfRank(); race.IsFinish() && (place < 1 || place > Places)) {
        Logic::LogicManager::OnFinishRaceActivity(race.RaceId(), place, true);
    }
    if (race.State() == RaceState::WaitOpen) {
        if (isNormal) Invite("612", "ActivityStartUnicornIcon");
        else Invite("880", "ActivityStartReindeerIcon");
        return true;
    }
    int finished = 0;
    for (int racer = UnicornRaceDataManager::Player; racer < UnicornRaceDataManager::Lanes; ++racer) {
        finished += race.GetProgressByIndex(racer) >= race.GetFinishLevel();
    }
    if (finished >= Places) return false;
    ShowBoard(ActivityType::Race, isNormal ? "484" : "575");
    return true;
}

void EventPanel::ShowBoard(ActivityType type, const char* title) {
    ui_.ActivityPanelGo->SetActive(true);
    ui_.ActTitleText->Lang(title);
    ui_.TImeTextCountdown->Show(type);
    LevelEnterBaseBoard* board = BoardOf(type);
    if (!board) return;
    if (auto* mine = dynamic_cast<LevelEnterMinerBoard*>(board)) mine->SetCallBack([this] { Leave(); });
    board->Show();
}

void EventPanel::Invite(const char* words, const std::string& icon) {
    ui_.ActivityStartGo->SetActive(true);
    ui_.JoinTextText->Lang(words);
    ui_.ActIconGo->SetActive(!icon.empty());
    ui_.ActKelvorGo->SetActive(icon.empty());
    if (!icon.empty()) return (void)Resource::ResManager::LoadSpriteFromPool("Atlas/NewCommonUI", ui_.ActIconImg, icon);
    ui_.ActKelvorKelvor->SetSkin("cap0");
    Utils::KelvorPlayAnimation::PlayAnimation(*ui_.ActKelvorKelvor, 0, "idle", true);
}

LevelEnterBaseBoard* EventPanel::BoardOf(ActivityType type) {
    if (auto known = boards_.find(type); known != boards_.end()) return known->second;
    auto* made = Resource::ResManager::Load<Engine::Node>(LevelEnterBaseBoard::GetBoardRes(type), ui_.BoardFgGo);
    if (!made) return nullptr;
    auto* board = made->Get<LevelEnterBaseBoard>();
    board->Init();
    return boards_[type] = board;
}

void EventPanel::Leave() {
    if (auto call = std::exchange(onLeave_, {})) call();
}

void EventPanel::OnClickInfo() {
    if (!shown_) return;
    if (shown_->type == ActivityType::MagicGift) {
        ReportClick(BtnClick::BtnNameEnum::BtnNameMagicInfo);
        ReportDialog(DlgShow::DlgNameEnum::DlgNameMagicInfoDlg);
    }
    UIManager::Instance()->OpenPage(shown_->rules);
}

void EventPanel::OnClickActStart() {
    if (!shown_) return;
    bool isRace = shown_->type == ActivityType::Race;
    bool canJoin = !isRace || UnicornRaceDataManager::Instance()->State() == RaceState::WaitOpen;
    if (canJoin) Join(*shown_);
    ReportClick(BtnClick::BtnNameEnum::BtnNameStartBtn, canJoin ? shown_->timing : BtnClick::TimingEnum::TimingVoid);
}

void EventPanel::Join(const Event& event) {
    Leave();
    if (event.type == ActivityType::MagicGift) ReportClick(BtnClick::BtnNameEnum::BtnNameMagicArea);
    if (event.type == ActivityType::FortuneFlower) Messager::Dispatch(event.showIcon, true);
    else Messager::Dispatch(event.showIcon);
    UIManager::Instance()->ClosePage(UIType::MagicGiftLevelEnter);
    ReportDialog(event.dialog);
    UIManager::Instance()->OpenPage(event.start, event.startArgs());
}

}  // namespace UI::LevelEnter
