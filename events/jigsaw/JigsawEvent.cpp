#include "core/config/EventTables.h"
#include "events/activity/LiveEvent.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"

namespace Data::Activity {

using Handler::JigsawPuzzleHandler;
using JigsawPuzzle::JigsawPuzzleDataMgr;

extern const LiveEvent JigsawPuzzleEvent{
    .Type = ActivityType::JigsawPuzzle,
    .UnlockLevel = UnlockLevelOf<Config::ConfJigsawCommon>,
    .Bundles = BundlesOf<Config::ConfJigsawBundle>,
    .BundleHasCome = Message::MessageCmd::JigsawBundleDownload,

    .IsAnswered = [] { return JigsawPuzzleDataMgr::Instance()->CanShowJigsawIcon(); },
    .Answer = [] { JigsawPuzzleDataMgr::Instance()->AnswerEnterDlg(DreamAlbum::DreamAlbumDataManager::Instance()->IsUnlock()); },
    .IsJoined = [] { return JigsawPuzzleDataMgr::Instance()->IsOpening(); },
    .Join = JigsawPuzzleHandler::TryOpenActivity,

    .Icon = UI::GameLevel::IconType::JigsawPuzzle,
    .ShowIcon = Message::MessageCmd::ShowJigsawPuzzleIconOnActivityStart,
    .HideIcon = Message::MessageCmd::InitJigsawIcon,
    .IconPlace = "GameLevelJigsawPos",
    .Pieces = []() -> int& { return JigsawPuzzleDataMgr::Instance()->NewPiecesNum; },
    .PiecesArrived = Message::MessageCmd::PlayJigsawProgressAnim,

    .Rank = Guide::GuideRank::GuideJigsawPuzzleCheck,
    .Forbids = Guide::GuideForbidGameLevelReason::JigsawPuzzle,
    .StartPage = UI::Core::UIType::JigsawEnter,
    .StartArgs = StartThen,
    .Open = JigsawPuzzleHandler::OpenMainWindow,
    .MainPage = UI::Core::UIType::JigsawMain,
    .RulesPage = UI::Core::UIType::JigsawInfo,

    .Board = "Prefab/UI/LevelEnter/Jigsaw",
    .GetWords = []() -> LiveEvent::Words {
        return {"553", "851", "ActivityStartPuzzleIcon"};
    },
    .InvitedReport = LiveEvent::Reports::DlgNameEnum::DlgNameJigsawStartDlg,
    .StartButton = Platform::Analyze::BtnClick::TimingEnum::Timing4,
};

}  // namespace Data::Activity
