/*
 * Moves won jigsaw pieces from the bag into the picture, grants what they complete, and opens and
 * closes the event and its page. The counts and the order of places are kept by
 * JigsawPuzzleDataMgr, the loose pieces by CurrencyDataManager. GetCollectedPieces only reads,
 * while GetFavoritePieces changes both, so a caller that wants the old places has to ask for them
 * first.
 */
#include "events/jigsaw/JigsawPuzzleHandler.h"

#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/LiveEvent.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "progress/cmd/CmdManager.h"
#include "progress/cmd/EventCmds.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "ui/framework/UIManager.h"

namespace Handler {

using namespace Platform::Analyze;
using Config::ConfJigsawCommon;
using Config::ConfJigsawRound;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Currency::CurrencyDataManager;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Log::D;
using Message::MessageCmd;
using Message::Messager;
using UI::UIType;

namespace {

// The part of the order from one count of pieces to another. Empty, after a log line, when it is too short.
std::vector<int> Places(int from, int to) {
    const std::vector<int>& order = JigsawPuzzleDataMgr::Instance()->GetOrderList();
    // Counts serve as positions: from 3 to 5 gives the fourth and fifth places to fill. Equal
    // counts give an empty list without a log line.
    if (from >= 0 && from <= to && to <= static_cast<int>(order.size())) return {order.begin() + from, order.begin() + to};
    D::Error("OrderList is out of range, length is {0}", to);
    return {};
}

void GrantProgressReward(const ConfJigsawCommon& common) {
    using UI::CommonReward::OneCommonReward;
    auto reward =
        std::make_shared<OneCommonReward>(UI::CommonReward::RewardType::None, JigsawPuzzleDataMgr::Instance()->HalfwayReward());
    CommonHandler::DoReward(*reward, CommonHandler::SourceEnum::SourceGet, CommonHandler::TimingEnum::TimingEvent,
                            CommonHandler::EventTypeEnum::EventTypeJigsawPuzzle);
    // The reward is already granted here; the message hands the same object on together with the
    // mark that earned it.
    Messager::Dispatch(MessageCmd::JigsawProcessForAlbum, common.RewardProgress, reward);
}

}  // namespace

// --- its page

void JigsawPuzzleHandler::OpenMainWindow(TimingEnum timing) {
    auto* pages = UI::UIManager::Instance();
    if (!pages || !pages->OpenPage(UIType::JigsawMain)) return;
    // The bar goes only after the page has opened, or a failed opening would leave the player with
    // neither.
    pages->ClosePage(UIType::GameNavigationBar);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameJigsawDlg, DlgShow::SourceEnum::SourceMainScr, timing);
}

void JigsawPuzzleHandler::CloseMainWindow() {
    auto* pages = UI::UIManager::Instance();
    if (!pages) return;
    pages->OpenPage(UIType::GameNavigationBar);
    pages->ClosePage(UIType::JigsawMain);
}

// --- the picture

std::vector<int> JigsawPuzzleHandler::GetCollectedPieces() {
    const auto& jigsaw = *JigsawPuzzleDataMgr::Instance();
    // Needs the picture that ChoosePicture has set, even when the saved order is whole and could
    // do without the row.
    if (ConfJigsawRound::Get(jigsaw.JigsawPuzzleId)) return Places(0, jigsaw.CollectedPieces());
    D::Error("[ConfJigsawRound] config is null,round is {0}", jigsaw.JigsawPuzzleId);
    return {};
}

std::vector<int> JigsawPuzzleHandler::GetFavoritePieces() {
    using Logic::Cmd::DataCmd::JigsawPuzzleCollectedAllCmd;
    auto& jigsaw = *JigsawPuzzleDataMgr::Instance();
    auto& bag = *CurrencyDataManager::Instance();
    // Once the reward of the picture is taken, new pieces stay in the bag.
    if (jigsaw.IsGetReward()) return {};
    int before = jigsaw.CollectedPieces();
    // Pieces beyond the last place are lost, as the bag is emptied below: with 23 in place and 5
    // in the bag, 2 are put in and 3 are dropped.
    int after = std::min(before + bag.GetCurrency(Config::Items::JigsawPiece), JigsawPuzzleDataMgr::PieceCount);
    jigsaw.AddCollectedPieces(after - before);
    bag.SetCurrency(Config::Items::JigsawPiece, 0);

    const auto* common = ConfJigsawCommon::Get(0);
    // Pays only in the call that crosses the mark. With a mark of 12, going from 10 to 14 pays,
    // and from 14 to 18 does not.
    if (common && before < common->RewardProgress && after >= common->RewardProgress) GrantProgressReward(*common);
    // Tests the total and not the new pieces, so a full picture whose reward is not yet taken
    // queues the command again on a later call.
    if (jigsaw.IsCollectFinish()) {
        auto cmd = Logic::Cmd::DataCmdFactory::PopCmd<JigsawPuzzleCollectedAllCmd>();
        Logic::Cmd::CmdManager::Instance()->AddCmd(cmd, true);
    }
    return Places(before, after);
}

// --- the event

bool JigsawPuzzleHandler::TryOpenActivity() {
    if (!ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::JigsawPuzzle))
        D::Error("[JigsawPuzzleHandler] Activity is null");
    return JigsawPuzzleDataMgr::Instance()->Join();
}

void JigsawPuzzleHandler::CloseActivity() {
    auto* event = ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::JigsawPuzzle);
    // In other states nothing happens, so loose pieces are not cleared while the round still runs.
    if (!event || event->State != ActivityState::WaitGuideEnd) return;
    ClearJigsawData();
    Logic::Activity::ActivityManager::Instance()->NextState(*event);
}

void JigsawPuzzleHandler::ClearJigsawData() {
    for (int item : {Config::Items::JigsawPiece, Config::Items::SpareJigsawPiece})
        CurrencyDataManager::Instance()->SetCurrency(item, 0);
}

// --- content

std::string JigsawPuzzleHandler::GetJigsawAtlasName(int round) {
    if (const auto* picture = ConfJigsawRound::Get(round)) return picture->Atlas;
    D::Error("[JigsawPuzzleHandler] Conf is null, id is {0}", round);
    return {};
}

bool JigsawPuzzleHandler::CheckAllResIsExist() { return Data::Activity::FindLiveEvent(ActivityType::JigsawPuzzle)->HasContent(); }

}  // namespace Handler
