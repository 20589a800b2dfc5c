/*
 * Drives the flower from outside events: won levels make it grow, passing time makes it bear, and
 * taps on its page turn rewards into currency. Time is settled from a saved timestamp and not by a
 * running timer, so hours away from the game are handled by the same code as a single frame.
 * Rewards go from the new list through DealCoinChange to the old one, and from there to the
 * player. In each collecting path the reward leaves the list first and is paid out afterwards.
 */
#include "events/flower/FortuneFlowerHandler.h"

#include <algorithm>
#include <utility>

#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/base/Enum.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/LiveEvent.h"
#include "events/album/DreamAlbumHandler.h"
#include "play/flow/LogicManager.h"
#include "play/view/PlayViewManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "ui/framework/UIManager.h"

namespace Handler {

using namespace Platform::Analyze;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::FortuneFlower::FortuneFlowerDataManager;
using Message::MessageCmd;
using Message::Messager;

namespace {

constexpr auto ByFlower = NewItemChange::EventTypeEnum::EventTypeFortuneFlower;

// The manager has to exist by now; EnterGame, which may run without it, asks for the instance
// first.
FortuneFlowerDataManager& Flower() { return *FortuneFlowerDataManager::Instance(); }

// Now, on the clock by which the flower bears. It stops with the event.
std::int64_t BearingTime() {
    std::int64_t now = Engine::Clock::Now().MsSince1970();
    const auto* event = ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::FortuneFlower);
    // EndTime is in seconds. With the cap, a player who returns days after the end still gets what
    // was due before it, but nothing for the days since.
    return event ? std::min(now, event->EndTime * Engine::DateTime::MsPerSecond) : now;
}

void Bear() {
    // The step towards the chest is made only if a reward was really borne.
    if (Flower().ProductReward()) Flower().ProductChest();
}

}  // namespace

// --- growth

int FortuneFlowerHandler::GetMaxTargetLevel() {
    constexpr int UsualLevel = 40;
    const auto* last = Config::ConfFortuneFlower::Get(Config::ConfFortuneFlower::Data.Count() - 1);
    return last ? last->TargetLevel : UsualLevel;
}

bool FortuneFlowerHandler::IsReachMaxLevel() { return Flower().Progress() >= GetMaxTargetLevel(); }

void FortuneFlowerHandler::DealGameEndWin(int drops) {
    bool isRunning = ActivityDataManager::Instance()->IsState(ActivityType::FortuneFlower, ActivityState::Opening);
    if (!isRunning || !Flower().IsOpening()) return;
    // Goes before the two checks, because both derive the level from the progress: the room asked
    // about is that of the new size. A flower that is full even so gets no gift and keeps its
    // clock.
    Flower().AddProgress(drops);
    if (!Flower().CheckNeedLevelUp() || Flower().IsCoinMax()) return;
    Bear();  // a new size begins with a gift
    Flower().UntilLook = 0;
    // The next interval runs from the gift on, and the part of the old one that had already passed
    // is dropped.
    Flower().LastRefreshCoinTime() = BearingTime();
}

// --- time

void FortuneFlowerHandler::EnterGame() {
    if (!FortuneFlowerDataManager::Instance()) return;
    // RefreshTime works out the free room from this number, so the recount has to come before it.
    Flower().CoinNum = Flower().GetCoinRewardCount();
    RefreshTimeNow();
}

void FortuneFlowerHandler::RefreshTimeNow() {
    Flower().UntilLook = 0;
    RefreshTime();
}

// Bears one reward for each whole interval since the saved time, as far as there is room. With an
// interval of 10 minutes, 25 minutes gone and room for 5 coins, two are borne and the saved time
// moves on by 20 minutes, so the other 5 minutes count towards the next. UntilLook spares this
// work in most frames.
void FortuneFlowerHandler::RefreshTime() {
    constexpr float Minute = 60, Second = 1;
    if (!Flower().IsOpening()) return;
    Flower().UntilLook -= Engine::Clock::FrameTime();
    if (Flower().UntilLook > 0) return;

    std::int64_t now = BearingTime(),
                 interval = Flower().GetProduceCoinTime(Flower().GetCurLevel()) * Engine::DateTime::MsPerSecond;
    std::int64_t& last = Flower().LastRefreshCoinTime();
    last = std::min(last, now);  // the clock may have been set back
    // With a smaller limit than the coins already hanging this goes negative, and due then falls
    // below 1 like any other full flower.
    std::int64_t room = Flower().GetMaxCoinByLevel(Flower().GetCurLevel()) - Flower().CoinNum;
    std::int64_t due = interval > 0 ? std::min((now - last) / interval, room) : 0;
    if (due < 1) {
        // A look every minute is enough until the last minute of the interval, which is watched by
        // the second. A full flower ends up here too, with its saved time unchanged.
        Flower().UntilLook = interval - (now - last) >= Minute * Engine::DateTime::MsPerSecond ? Minute : Second;
        return;
    }
    // Moves on by what is borne, not to now, so that no started interval is lost. UntilLook is
    // still at or below 0, so the next frame looks again; that fills the room left when one of the
    // rewards was the card, which is no coin.
    last += due * interval;
    for (; due > 0; --due) Bear();
    // Sent once, after the whole batch is in the list.
    Messager::Dispatch(MessageCmd::ProductItemInPage);
    if (Flower().IsCoinMax()) Messager::Dispatch(MessageCmd::FortuneFlowerCoinMax);
}

FortuneFlowerHandler::Rewards FortuneFlowerHandler::DealCoinChange() {
    // Empties the new list, so a second call returns nothing. The caller gets just the fresh
    // rewards, while the old list receives a copy of them and makes them collectable.
    Rewards fresh = std::exchange(Flower().NewRewardList(), {});
    auto& laidOut = Flower().OldRewardList();
    laidOut.insert(laidOut.end(), fresh.begin(), fresh.end());
    return fresh;
}

bool FortuneFlowerHandler::GuideNewUser() {
    constexpr int FirstRewards = 5;
    if (Flower().IsPlayNewUserGuide() || !Flower().IsOpening()) return false;
    // The first call goes on to bear the gifts; later ones only report that the guide is still to
    // be played.
    if (std::exchange(Flower().IsShowNewUserGuide(), true)) return true;
    // Calls ProductReward and not Bear, so these gifts do not count towards the chest. The coin
    // limit is not asked either.
    for (int i = 0; i < FirstRewards; ++i) Flower().ProductReward();
    return true;
}

bool FortuneFlowerHandler::CheckPlayNewUserGuide() { return !std::exchange(Flower().IsPlayNewUserGuide(), true); }

// --- the event and its page

bool FortuneFlowerHandler::TryOpenActivity() {
    if (!ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::FortuneFlower))
        Log::D::Error("[ActivityDataManager] Activity is null");
    // A missing event is only logged above; the answer comes from Join, which checks the state
    // itself.
    return Flower().Join();
}

void FortuneFlowerHandler::CloseActivity() {
    Logic::Activity::ActivityManager::Instance()->NextStateFrom(ActivityType::FortuneFlower, ActivityState::WaitGuideEnd);
}

void FortuneFlowerHandler::OpenMainWindow(DlgShow::TimingEnum timing) {
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameFlowerDlg, DlgShow::SourceEnum::SourceMainScr, timing);
    auto* pages = UI::UIManager::Instance();
    // The bar is closed only once the page is up, so a page that fails to open leaves the player
    // with the bar.
    if (pages && pages->OpenPage(UI::UIType::FortuneFlowerMain)) pages->ClosePage(UI::UIType::GameNavigationBar);
}

void FortuneFlowerHandler::CloseMainWindow() {
    AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceFlowerDlg);
    auto* pages = UI::UIManager::Instance();
    if (!pages) return;
    pages->OpenPage(UI::UIType::GameNavigationBar);
    pages->ClosePage(UI::UIType::FortuneFlowerMain);
}

void FortuneFlowerHandler::FinishAddLevelProgress() { Flower().LastShowProgress() = Flower().Progress(); }

void FortuneFlowerHandler::FinishShowFlowerLevelUp() { Flower().LastSeeLevel() = Flower().GetCurLevel(); }

void FortuneFlowerHandler::SetFlagCanFly() {
    if (auto* view = Logic::Play::PlayViewManager::Instance()) view->SetFlyFlower(false);
}

bool FortuneFlowerHandler::CheckAllResIsExist() {
    return Data::Activity::FindLiveEvent(ActivityType::FortuneFlower)->HasContent();
}

// --- taking

bool FortuneFlowerHandler::DealCollectReward(FlowerRewardType coin) {
    using Config::Items::Coins;
    if (!FortuneFlowerDataManager::IsCoin(coin)) Log::D::Error("error type : {0}", Engine::EnumName(coin));
    // Refuses anything that is no coin, so after the error above nothing is paid. Past this line
    // one coin is off the list, and Coin2, for example, pays 3.
    if (!Flower().TryCollectReward(coin)) return false;
    int value = Flower().GetCoinDenomination(coin);
    Data::Currency::CurrencyDataManager::Instance()->AddCoinNum(value);
    AnalyzeMgr::SendNewItemChangeEvent(NewItemChange::TypeEnum::TypeReward, NewItemChange::TimingEnum::TimingEvent, Coins, value,
                                       0, NewItemChange::SourceEnum::SourceGet, ByFlower);
    Flower().AddCollectCoin(value);
    return true;
}

bool FortuneFlowerHandler::DealCollectDreamAlbum(FlowerRewardType card) {
    // The type is compared first, so a wrong argument removes nothing from the list.
    if (card != FlowerRewardType::DreamAlbum || !Flower().TryCollectDreamAlbum()) return false;
    Data::Currency::CurrencyDataManager::Instance()->AddCurrency(Config::Items::CardPack, 1);
    Messager::Dispatch(MessageCmd::CollectDreamAlbumOnClick,
                       DreamAlbumHandler::DoDrawCardNormal(NewItemChange::TimingEnum::TimingEvent, ByFlower, 1));
    return true;
}

// A chest whose content is unknown stays, and one that went with its event gives nothing.
UI::CommonReward::RewardRef FortuneFlowerHandler::TakeChest() {
    const auto* row = Config::ConfFortuneFlower::Get(Flower().GetCurLevel());
    const auto* group = row ? Config::ConfItemGroup::Get(row->ChestId.Id) : nullptr;
    // TryCollectChest stands last because it cannot be undone: it erases the chest and sets the
    // count back to 0.
    if (!group || !Flower().TryCollectChest()) return nullptr;
    using namespace UI::CommonReward;
    auto reward = std::make_shared<ManyCommonReward>(RewardType::FortuneFlower, group->Reward);
    CommonHandler::DoReward(*reward, NewItemChange::SourceEnum::SourceGet, NewItemChange::TimingEnum::TimingEvent, ByFlower);
    return reward;
}

bool FortuneFlowerHandler::DealCollectChest(std::function<void(UI::CommonReward::RewardRef)> onSuccess,
                                            std::function<void(bool)> onNotReady) {
    // Asks only whether the count is full and takes nothing; the chest stays on the flower until
    // TakeChest. True means that the attempt has begun, not that the player has the reward.
    if (!Flower().CheckCollectChest()) return false;
    Logic::LogicManager::FortuneFlowerTryOpenChest(std::move(onSuccess), std::move(onNotReady));
    return true;
}

}  // namespace Handler
