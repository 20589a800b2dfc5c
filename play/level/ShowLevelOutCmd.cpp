/*
 * Reports that a game has run out of moves and opens the page that offers more. The logic phase
 * sends the reports and, when there is an offer, first fetches the id of its ad. The view phase
 * hands that id to the page, so it relies on the logic phase having run before it. What the offer
 * holds is worked out from the current game on each call and is not kept in the command.
 */
#include "play/level/ShowLevelOutCmd.h"

#include "analytics/AnalyzeMgr.h"
#include "core/config/CommonTable.h"
#include "platform/ad/AdMgr.h"
#include "play/model/GameDataManager.h"
#include "ui/framework/UIManager.h"

namespace Logic::Play::PlayCmd {

using namespace Platform::Analyze;
using Config::ConfCommon;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::OutMoveType;
using UI::UIManager;
using UI::UIType;

namespace {

constexpr const char* AdPosition = "game_outmove";

}  // namespace

ShowLevelOutCmd::Offer ShowLevelOutCmd::GetOffer() {
    const auto& game = *GameDataManager::Instance();
    Offer offer{.HasBomb = game.AddMoveCountByCoin >= 1 && !game.BombLock,
                .HasLaser = game.AddMoveCountByCoin >= 2 && !game.LaserLock,
                .Price = -1};
    // The step is also the index into the price table. With AddMoveCountByCoin at 2 it is 2 if
    // lasers are unlocked, falls back to 1 if they are locked, and to 0 if bombs are locked as
    // well.
    std::size_t step = offer.HasLaser ? 2 : offer.HasBomb ? 1 : 0;
    const auto* common = ConfCommon::Get(0);
    if (common && step < common->OutmovesCoin.size()) offer.Price = common->OutmovesCoin[step];
    return offer;
}

void ShowLevelOutCmd::OnExecute() {
    if (hasOffer_) Announce();
    AnalyzeMgr::SendGameOutMove();
    LogicDone();
}

void ShowLevelOutCmd::Announce() {
    if (auto* ads = Platform::Ad::AdMgr::Instance()) {
        // The refresh comes first so that the id read next is the one the page and the report
        // below share.
        ads->RefreshShowId(AdPosition);
        showId_ = ads->GetShowId(AdPosition);
    }
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameOutmoveDlg, DlgShow::SourceEnum::SourceGameScr,
                            DlgShow::TimingEnum::TimingAuto);
    AnalyzeMgr::SendAdShowTimingEvent(AdShowTiming::PlacementEnum::PlacementCommonRewardAd,
                                      AdShowTiming::PlacementTypeEnum::PlacementTypeReward,
                                      AdShowTiming::PositionEnum::PositionGameOutmove, showId_);
}

void ShowLevelOutCmd::OnViewExecute() {
    if (!hasOffer_) return;
    Offer offer = GetOffer();
    UIManager::Instance()->OpenPage(
        UIType::LevelOutMove, {offer.HasBomb, offer.HasLaser, showId_, ConfCommon::Get(0)->MovesByCoin, OutMoveType::CoinAndAd});
}

void ShowSignLevelOutCmd::OnViewExecute() {
    UIManager::Instance()->OpenPage(UIType::LevelOutMove,
                                    {false, false, showId_, ConfCommon::Get(0)->MovesByAds, OutMoveType::Ad});
}

}  // namespace Logic::Play::PlayCmd
