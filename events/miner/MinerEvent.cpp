/*
 * Ties the mine to the shared code for live events: one constant tells it when the event is
 * answered and joined, which icon and pages belong to it and what a won level brings. The lambdas
 * keep no state of their own and ask DreamMinerDataManager anew at each call. Joining and opening
 * the page go through DreamMinerHandler. Stars from a won level go two ways at once, into the tank
 * as fuel and into CanFlyStarCount, the counter that Pieces hands out by reference.
 */
#include "core/config/EventTables.h"
#include "core/resource/ResManager.h"
#include "events/activity/LiveEvent.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/miner/DreamMinerHandler.h"

namespace Data::Activity {

using DreamMiner::DreamMinerDataManager;
using Handler::DreamMinerHandler;

// The fields must stay in the order in which LiveEvent declares them, as C++20 demands of named
// initializers.
extern const LiveEvent DreamMinerEvent{
    .Type = ActivityType::DreamMiner,
    .HasManager = IsMade<DreamMinerDataManager>,
    .UnlockLevel = UnlockLevelOf<Config::ConfDreamMinerCommon>,
    .Bundles = BundlesOf<Config::ConfDreamMinerBundle>,
    .BundleHasCome = Message::MessageCmd::DreamMinerBundleDownload,

    .IsAnswered = [] { return DreamMinerDataManager::Instance()->CanShowDreamMinerIcon(); },
    .Answer =
        [] { DreamMinerDataManager::Instance()->AnswerEnterDlg(DreamAlbum::DreamAlbumDataManager::Instance()->IsUnlock()); },
    .IsJoined = [] { return DreamMinerDataManager::Instance()->IsOpening(); },
    .Join = DreamMinerHandler::TryOpenActivity,

    .Icon = UI::GameLevel::IconType::DreamMiner,
    .ShowIcon = Message::MessageCmd::ShowDreamMinerIconOnActivityStart,
    .IconPlace = "GameLevelDreamMinerPos",
    .Pieces = []() -> int& { return DreamMinerDataManager::Instance()->CanFlyStarCount; },
    .PiecesArrived = Message::MessageCmd::PlayDreamMinerProgressAnim,
    .PieceSprite = [] { return Resource::ResManager::LoadCommonUISprite("IconDreamMiner"); },

    .LevelPiece = Play::PuzzleType::Miner,
    .LevelPieceIcon = "IconDreamMiner",
    .Collects = [] { return DreamMinerDataManager::Instance()->IsOpening(); },
    .PiecesInLevel = [] { return 3; },
    .PiecesWon =
        [](int stars) {
            auto& miner = *DreamMinerDataManager::Instance();
            // When no fuel can be added, the stars are not counted for the flight either.
            if (!miner.CanAddFuel()) return;
            bool isFull = miner.AddFuel(stars);
            miner.CanFlyStarCount += stars;
            // This comes last, so that fuel and star count both include this level when the window
            // opens.
            if (isFull) DreamMinerHandler::TryPopFuelMaxWindow();
        },

    .Rank = Guide::GuideRank::GuideDreamMinerCheck,
    .Forbids = Guide::GuideForbidGameLevelReason::DreamMiner,
    .StartPage = UI::Core::UIType::DreamMinerEnter,
    .StartArgs = StartThen,
    .StartReport = LiveEvent::Reports::DlgNameEnum::DlgNameMinerStartDlg,
    .Open = [](auto timing) { DreamMinerHandler::OpenMainWindow(timing == LiveEvent::Reports::TimingEnum::TimingAuto, timing); },
    .MainPage = UI::Core::UIType::DreamMinerMain,
    .RulesPage = UI::Core::UIType::DreamMinerInfo,

    .Board = "Prefab/UI/LevelEnter/Miner",
    .GetWords = []() -> LiveEvent::Words {
        return {"318", "852", "ActivityStartMinerIcon"};
    },
    .InvitedReport = LiveEvent::Reports::DlgNameEnum::DlgNameMinerNoticeDlg,
    .StartButton = Platform::Analyze::BtnClick::TimingEnum::Timing3,
};

}  // namespace Data::Activity
