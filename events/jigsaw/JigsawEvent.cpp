/*
 * Describes the jigsaw event as one constant record that shared event code works through, and
 * holds the bookkeeping for won pieces. Unlike an event that only counts wins, this one puts a
 * piece into certain levels: the record says whether pieces are collected, how many a level
 * carries, and what happens once they are won. The pieces a player owns are kept as a currency,
 * while the jigsaw manager keeps the counters around them.
 */
#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "events/activity/LiveEvent.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"
#include "progress/currency/CurrencyDataManager.h"

namespace Data::Activity {

using Handler::JigsawPuzzleHandler;
using JigsawPuzzle::JigsawPuzzleDataMgr;

namespace {

// The manager has to exist by the time one of the record's functions is called.
JigsawPuzzleDataMgr& Jigsaw() { return *JigsawPuzzleDataMgr::Instance(); }

int PiecesInHand() { return Currency::CurrencyDataManager::Instance()->GetCurrency(Config::Items::JigsawPiece); }

// The same pieces are booked in three places that must grow together: those yet to be shown on the
// map's icon, the total, and the currency that PiecesInHand reads. Leaving out the last would show
// pieces that the player does not own.
void WinPieces(int count) {
    using Platform::Analyze::NewItemChange;
    Jigsaw().NewPiecesNum += count;
    Jigsaw().AddTotalPuzzleCount(count);
    Currency::CurrencyDataManager::Instance()->AddCurrency(Config::Items::JigsawPiece, count);
    Platform::Analyze::AnalyzeMgr::SendNewItemChangeEvent(
        NewItemChange::TypeEnum::TypeReward, NewItemChange::TimingEnum::TimingWin, Config::Items::JigsawPiece, count, 0,
        NewItemChange::SourceEnum::SourceGet, NewItemChange::EventTypeEnum::EventTypeJigsawPuzzle);
}

}  // namespace

// PiecesInLevel tests the win count for a multiple of five, so counts of 0, 5 and 10 give a piece
// and 1 to 4 give none; the very first level therefore carries one. It leaves out whether the
// player has joined, which is the part of Collects. The two also ask IsCanCollectFinish
// differently: Collects passes 0, PiecesInLevel the pieces in hand, so a level stops carrying
// pieces once those in hand are enough. Pieces returns a reference, through which the caller can
// change the counter.
extern const LiveEvent JigsawPuzzleEvent{
    .Type = ActivityType::JigsawPuzzle,
    .HasManager = IsMade<JigsawPuzzleDataMgr>,
    .UnlockLevel = UnlockLevelOf<Config::ConfJigsawCommon>,
    .Bundles = BundlesOf<Config::ConfJigsawBundle>,
    .BundleHasCome = Message::MessageCmd::JigsawBundleDownload,

    .IsAnswered = [] { return Jigsaw().CanShowJigsawIcon(); },
    .Answer = [] { Jigsaw().AnswerEnterDlg(DreamAlbum::DreamAlbumDataManager::Instance()->IsUnlock()); },
    .IsJoined = [] { return Jigsaw().IsOpening(); },
    .Join = JigsawPuzzleHandler::TryOpenActivity,

    .Icon = UI::GameLevel::IconType::JigsawPuzzle,
    .ShowIcon = Message::MessageCmd::ShowJigsawPuzzleIconOnActivityStart,
    .HideIcon = Message::MessageCmd::InitJigsawIcon,
    .IconPlace = "GameLevelJigsawPos",
    .Pieces = []() -> int& { return Jigsaw().NewPiecesNum; },
    .PiecesArrived = Message::MessageCmd::PlayJigsawProgressAnim,

    .LevelPiece = Play::PuzzleType::Jigsaw,
    .LevelPieceIcon = "IconJigsaw",
    .Collects = [] { return Jigsaw().IsOpening() && !Jigsaw().IsCanCollectFinish(0); },
    // One with every fifth win, until the picture can be finished.
    .PiecesInLevel = [] { return Jigsaw().MainWinCount() % 5 == 0 && !Jigsaw().IsCanCollectFinish(PiecesInHand()) ? 1 : 0; },
    .PiecesWon = WinPieces,
    .LevelWon = [] { Jigsaw().UpdateForMainGameWin(); },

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
