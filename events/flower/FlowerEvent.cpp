/*
 * Describes the flower event to the shared activity code as one constant record of pages, messages
 * and small functions. The functions catch nothing and ask the data manager or the handler each
 * time they run, so the record itself never changes while the answers follow the event's present
 * state. Pieces won in a level go into a counter, and the same counter is handed out by reference
 * through Pieces.
 */
#include "core/config/EventTables.h"
#include "core/resource/ResManager.h"
#include "events/activity/LiveEvent.h"
#include "events/flower/FortuneFlowerHandler.h"

namespace Data::Activity {

using FortuneFlower::FlowerType;
using FortuneFlower::FortuneFlowerDataManager;
using Handler::FortuneFlowerHandler;

namespace {

const char* Blossom() {
    switch (FortuneFlowerDataManager::Instance()->CurFlowerType()) {
        case FlowerType::Rose: return "RoseStage3";
        case FlowerType::SunFlower: return "SunFlowerStage3";
        // Covers every value without a case of its own, so there is always a picture to show.
        default: return "LilyStage3";
    }
}

}  // namespace

// A const at namespace level is otherwise private to its file; extern lets other files refer to
// it. The fields must stay in the order in which LiveEvent declares them, and those left out keep
// their defaults.
extern const LiveEvent FortuneFlowerEvent{
    .Type = ActivityType::FortuneFlower,
    .HasManager = IsMade<FortuneFlowerDataManager>,
    .UnlockLevel = UnlockLevelOf<Config::ConfFortuneFlowerCommon>,
    .Bundles = BundlesOf<Config::ConfFortuneFlowerBundle>,
    .BundleHasCome = Message::MessageCmd::FlowerBundleDownload,

    .IsAnswered = [] { return FortuneFlowerDataManager::Instance()->CanShowFlowerIcon(); },
    .Answer = [] { FortuneFlowerDataManager::Instance()->AnswerEnterDlg(); },
    .IsJoined = [] { return FortuneFlowerDataManager::Instance()->IsOpening(); },
    .Join = FortuneFlowerHandler::TryOpenActivity,

    .Icon = UI::GameLevel::IconType::FortuneFlower,
    .ShowIcon = Message::MessageCmd::ShowFortuneFlowerIcon,
    .IconPlace = "GameLevelFlowerPos",
    .Pieces = []() -> int& { return FortuneFlowerDataManager::Instance()->FlyDropNum; },
    .PiecesArrived = Message::MessageCmd::PlayFlowerProgressAnim,
    .PieceSprite = [] { return Resource::ResManager::LoadFortuneFlowerSprite("FortuneFlowerWater"); },

    .LevelPiece = Play::PuzzleType::Flower,
    .LevelPieceIcon = "IconFortuneFlower",
    .Collects = [] { return FortuneFlowerDataManager::Instance()->IsOpening() && !FortuneFlowerHandler::IsReachMaxLevel(); },
    .PiecesWon =
        [](int drops) {
            // Stands before both steps below, so that the counter and the handler either both get
            // the drops or neither does.
            if (FortuneFlowerHandler::IsReachMaxLevel()) return;
            // Added and not set, so that drops which are still waiting are kept: 3 waiting and 2
            // won make 5.
            FortuneFlowerDataManager::Instance()->FlyDropNum += drops;
            FortuneFlowerHandler::DealGameEndWin(drops);
        },

    .Rank = Guide::GuideRank::GuideFortuneFlowerCheck,
    .Forbids = Guide::GuideForbidGameLevelReason::FortuneFlower,
    .StartPage = UI::Core::UIType::FortuneFlowerEnter,
    .StartArgs = [](UI::Action join, UI::Action close) -> UI::PageArgs {
        return {join, close};
    },
    .StartReport = LiveEvent::Reports::DlgNameEnum::DlgNameFlowerStartDlg,
    .Open = FortuneFlowerHandler::OpenMainWindow,
    .MainPage = UI::Core::UIType::FortuneFlowerMain,
    .RulesPage = UI::Core::UIType::FortuneFlowerInfo,

    .Board = "Prefab/UI/LevelEnter/Flower",
    .GetWords = []() -> LiveEvent::Words {
        // Blossom is asked at each call, so the picture fits the flower that is current then.
        return {"595", "613", Blossom()};
    },
    .InvitedReport = LiveEvent::Reports::DlgNameEnum::DlgNameFlowerStartDlg,
    .StartButton = Platform::Analyze::BtnClick::TimingEnum::Timing6,
};

}  // namespace Data::Activity
