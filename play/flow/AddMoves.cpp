/*
 * Sells or gives extra moves to a level that has stopped undecided, and runs the rewarded ads that
 * this and other features ask for. Both offers end in AddMoves, which closes the offer page and
 * switches the state machine to AddMoveCount; coins get there at once, an ad through its
 * callbacks. ForgiveAddMove is the other way out, taken when the player turns the offer down.
 * ShowRewardAd turns the ad manager's answers into the callbacks of a RewardAd.
 */
#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/config/ItemIds.h"
#include "core/message/Messager.h"
#include "platform/ad/AdMgr.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayCoins.h"
#include "play/flow/PlayStateMachine.h"
#include "play/level/ShowLevelOutCmd.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayManager.h"
#include "progress/handler/FakeRewardAdHandler.h"

// More moves for a level that has run out of them, and the ads behind it.
namespace Logic {

using namespace Platform::Analyze;
using namespace Play::PlayState::StateData;
using Data::Play::PlayDataManager;
using Message::MessageCmd;
using Message::Messager;
using Platform::Ad::AdMgr;
using Platform::Ad::AdShowType;
using Play::PlayCoins;
using Play::PlayState::PlayStateMachine;

namespace {

// The level has stopped and is neither won nor lost.
bool IsOffered() {
    return PlayStateMachine::Instance()->IsState(PlayStateType::GameEnd) && !PlayDataManager::Instance()->IsGameEnd;
}

// Sends two events for each deal: what was given away, then one reward that names the source. An
// ad gives (ReportedAd, 1) and then (ReportedMoves, 1); the reward's count stays 1 however many
// moves are added.
void ReportMoves(int paidId, int paidCount, NewItemChange::SourceEnum source) {
    auto report = [](NewItemChange::TypeEnum type, int id, int count, NewItemChange::SourceEnum source) {
        AnalyzeMgr::SendNewItemChangeEvent(type, NewItemChange::TimingEnum::TimingMovesBuy, id, count, 0, source,
                                           NewItemChange::EventTypeEnum::EventTypeNone);
    };
    report(NewItemChange::TypeEnum::TypeConsume, paidId, paidCount, NewItemChange::SourceEnum::SourceUse);
    report(NewItemChange::TypeEnum::TypeReward, Config::Items::ReportedMoves, 1, source);
}

void CloseOffer() {
    if (auto* pages = UI::UIManager::Instance()) pages->ClosePage(UI::UIType::LevelOutMove);
}

void AddMoves(AddMoveType type) {
    CloseOffer();
    auto data = StateDataFactory::Pop<AddMoveStateData>();
    // The type has to be set before the switch, which hands the data to the new state.
    data->Type = type;
    PlayStateMachine::Instance()->SwitchState(PlayStateType::AddMoveCount, data);
}

}  // namespace

bool LogicManager::OnClickAddMoveByCoin() {
    int price = Play::PlayCmd::ShowLevelOutCmd::GetOffer().Price;
    // All refusals come before Pay, since nothing below gives coins back. A negative price refuses
    // too.
    if (!IsOffered() || price < 0 || !PlayCoins::CanPay(price)) return false;
    PlayCoins::Pay(price);
    ReportMoves(Config::Items::Coins, price, NewItemChange::SourceEnum::SourceCoin);
    AddMoves(AddMoveType::Coin);
    return true;
}

bool LogicManager::OnClickAddMoveThree() {
    if (!IsOffered()) return false;
    // The ad may answer before this call ends, or long after.
    struct Progress {
        bool hasMoves = false;
        bool hasAd = true;
    };
    // Shared by the three callbacks, which may outlive this call and so cannot refer to its
    // locals.
    auto progress = std::make_shared<Progress>();
    ShowRewardAd({
        .Tag = "game_outmove",
        .OnSuccess =
            [=] {
                // Tested again because the level may have moved on while the ad ran. hasMoves
                // keeps a second completion from adding moves twice.
                if (!IsOffered() || progress->hasMoves) return;
                progress->hasMoves = true;
                ReportMoves(Config::Items::ReportedAd, 1, NewItemChange::SourceEnum::SourceAd);
                AddMoves(AddMoveType::Ad);
            },
        .OnClose =
            [=, this] {
                // An ad closed before its reward counts as turning the offer down. After a reward
                // the close changes nothing.
                if (!progress->hasMoves) ForgiveAddMove();
            },
        .OnNotReady =
            [=](bool) {
                progress->hasAd = false;
                Messager::Dispatch(MessageCmd::AdFail);
            },
        .Source = BtnClick::SourceEnum::SourceOutmoveDlg,
    });
    // False only when the refusal came before this line. True means not refused so far, not that
    // an ad was shown.
    return progress->hasAd;
}

bool LogicManager::ForgiveAddMove() {
    // Asks for the state alone, not for IsOffered, so IsGameEnd makes no difference here.
    if (!PlayStateMachine::Instance()->IsState(PlayStateType::GameEnd)) return false;
    CloseOffer();
    Play::PlayManager::Instance()->AddActionOnState(PlayStateOnAction::ForgiveAddMove);
    return true;
}

void LogicManager::ShowRewardAd(RewardAd ad) {
    // A RewardAd may leave out callbacks; an empty std::function would throw when called.
    auto call = [](const auto& callback, auto... args) {
        if (callback) callback(args...);
    };
    auto onNotReady = [call](const RewardAd& ad) {
        if (!ad.CanFakeAd) return call(ad.OnNotReady, true);
        using namespace Handler;
        FakeAdState state = FakeRewardAdHandler::PlayFakeReward(ad.OnSuccess, ad.Source);
        if (state != FakeAdState::Success) call(ad.OnNotReady, state != FakeAdState::NoNetWork);
    };
    auto* ads = AdMgr::Instance();
    if (!ads) return onNotReady(ad);
    auto show = ad.IsOnlyShow ? &AdMgr::ShowRewardDirect : &AdMgr::ShowReward;
    // Copied first: the order in which arguments are evaluated is not fixed, so ad could already
    // be moved from when its Tag is read.
    std::string tag = ad.Tag;
    (ads->*show)(tag, [=, ad = std::move(ad)](AdShowType answer) {
        switch (answer) {
            case AdShowType::NotReady: return onNotReady(ad);
            case AdShowType::Show: return call(ad.OnShow);
            case AdShowType::Complete: return call(ad.OnSuccess);
            case AdShowType::Close: return call(ad.OnClose);
            default: return;
        }
    });
}

}  // namespace Logic
