/*
 * Ties the race to the shared code for live events, with each answer read afresh from
 * UnicornRaceDataManager. Joined means any state but WaitOpen, which is how the same player can be
 * invited again for every turn; flags are collected only while a turn is Opening. Won flags move
 * the player and are also added to RaceFlagNum. IsWorthALook is more than a question:
 * PrepareForLevel brings the opponents up to date and may end a finished turn.
 */
#include "core/config/EventTables.h"
#include "core/resource/ResManager.h"
#include "events/activity/LiveEvent.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"

namespace Data::Activity {

using Handler::UnicornRaceHandler;
using UnicornRace::RaceState;
using UnicornRace::RaceType;
using UnicornRace::UnicornRaceDataManager;

// It goes on in turns; between two of them the player is invited anew.
extern const LiveEvent RaceEvent{
    .Type = ActivityType::Race,
    .HasManager = IsMade<UnicornRaceDataManager>,
    .UnlockLevel = UnlockLevelOf<Config::ConfUnicornCommon>,
    .Bundles = BundlesOf<Config::ConfUnicornRaceBundle>,
    .BundleHasCome = Message::MessageCmd::UnicornBundleDownload,

    .IsAnswered = [] { return UnicornRaceDataManager::Instance()->CanShowRaceIcon(); },
    .Answer = [] { UnicornRaceDataManager::Instance()->AnswerEnterDlg(); },
    .IsJoined = [] { return UnicornRaceDataManager::Instance()->State() != RaceState::WaitOpen; },
    .Join = UnicornRaceHandler::CheckActivityOpen,

    .Icon = UI::GameLevel::IconType::Race,
    .ShowIcon = Message::MessageCmd::ShowUnicornIconOnActivityStart,
    .HideIcon = Message::MessageCmd::InitUnicornRace,
    .IconPlace = "GameLevelUnicornPos",
    .Pieces = []() -> int& { return UnicornRaceDataManager::Instance()->RaceFlagNum; },
    .PiecesArrived = Message::MessageCmd::PlayProgressAnim,
    .PieceSprite = [] { return Resource::ResManager::LoadUnicornRaceSprite("UnicornFlag"); },

    .LevelPiece = Play::PuzzleType::Unicorn,
    .LevelPieceIcon = "IconUnicornRace",
    .Collects = [] { return UnicornRaceDataManager::Instance()->State() == RaceState::Opening; },
    .PiecesWon =
        [](int flags) {
            auto& race = *UnicornRaceDataManager::Instance();
            // This can decide the turn at once: at 23 of 25, three more flags stop at 25. In a
            // finished turn it changes nothing.
            race.AddProcess(flags);
            // Counts what was won, not how far the race moved: in that case all three flags are
            // added, though the player went on by two.
            race.RaceFlagNum += flags;
        },

    .Rank = Guide::GuideRank::GuideRaceCheck,
    .Forbids = Guide::GuideForbidGameLevelReason::UnicornRace,
    .StartPage = UI::Core::UIType::UnicornRaceEnter,
    .StartArgs = StartThen,
    .StartReport = LiveEvent::Reports::DlgNameEnum::DlgNameUnicornStartDlg,
    .Open = [](auto timing) { UnicornRaceHandler::OpenMainWindow(timing); },
    .MainPage = UI::Core::UIType::UnicornRaceMain,
    .RulesPage = UI::Core::UIType::UnicornRaceInfo,

    .Board = "Prefab/UI/LevelEnter/Unicorn",
    .GetWords = []() -> LiveEvent::Words {
        // Any type but Normal, None included, gets the second set.
        bool isNormal = UnicornRaceDataManager::Instance()->GetRaceType() == RaceType::Normal;
        if (isNormal) return {"484", "612", "ActivityStartUnicornIcon"};
        return {"575", "880", "ActivityStartReindeerIcon"};
    },
    .IsWorthALook = UnicornRaceHandler::PrepareForLevel,
    .InvitedReport = LiveEvent::Reports::DlgNameEnum::DlgNameUnicornStartDlg,
    .StartButton = Platform::Analyze::BtnClick::TimingEnum::Timing1,
};

}  // namespace Data::Activity
