/*
 * Runs the flower's page: the flower and its growth, the progress bar, the timer for the next
 * coin, and the rewards that hang around the flower. Prepare shows growth first and passes its
 * length on, so that new rewards fly out when the last stage appears. Each reward on show holds
 * one slot in items_, from PopItem until Remove gives it back to the cache. Taps go through Take
 * to the method for their type. Coins add up in collectCoin_, which Leave hands over with a
 * message. Clear stops the routines before it takes away effects and items.
 */
#include "ui/events/flower/FortuneFlowerMainPage.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "core/config/EventTables.h"
#include "core/resource/ResManager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/time/Clock.h"
#include "engine/ui/UiRect.h"
#include "events/activity/ActivityDataManager.h"
#include "events/album/DreamAlbumViewManager.h"
#include "platform/ad/AdMgr.h"
#include "progress/handler/PlayHandler.h"
#include "progress/reward/ShowReward.h"
#include "ui/bindings/FortuneFlowerMainUI.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/events/flower/FortuneFlowerViewDefine.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/PelixSlider.h"
#include "ui/level/Notch.h"

namespace UI::FortuneFlower {

using Config::ConfFortuneFlower;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::FortuneFlower::FortuneFlowerDataManager;
using Engine::Node;
using Engine::Seconds;
using Engine::Vec3;
using Handler::FortuneFlowerHandler;
using Message::MessageCmd;
using Message::Messager;
using Resource::ResManager;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using namespace Platform::Analyze;

namespace {

// PlaceOf spreads this many slots 20 degrees apart, from -10 to 190, so a change here also changes
// the arc.
constexpr int SlotCount = 11;
constexpr float CircleRadius = 500, GrownStretch = 1.35f;
// Grow waits by these two, and ShowFlower works out the delay of the rewards from them, so both
// follow a change.
constexpr float UntilGrowth = 1, GrowthTime = 2;
constexpr const char* ChestAd = "flower_gift";
constexpr const char* FullText = "602";

FortuneFlowerDataManager& Flower() { return *FortuneFlowerDataManager::Instance(); }

void Report(BtnClick::BtnNameEnum button) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceFlowerDlg, BtnClick::TimingEnum::TimingVoid);
}

}  // namespace

void FortuneFlowerMainPage::Init() {
    ui_ = Get<FortuneFlowerMainUI>();
    auto load = [](Node* parent) { return ResManager::Load<Node>("Prefab/UI/FortuneFlower/FortuneFlowerGold", parent); };
    itemCache_.emplace(load, ui_->BubleGoldGo, SlotCount);
    Level::StandBelowNotch(*ui_->TopUITrans);
    ui_->UnicornRaceText->Lang("595");
    ui_->NextcoinText->Lang("601");
    ui_->GoRaceTextText->Lang("836");
}

void FortuneFlowerMainPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    if (auto* ads = Platform::Ad::AdMgr::Instance()) ads->SetBannerAllowed(true);
    infoClicked_ = false;
    collectCoin_ = 0;
    ui_->CoinCountText->SetText("0");
    ui_->FortuneFlowerBgAnim->Play();
    FortuneFlowerHandler::TryOpenActivity();
    // Must come before ShowRewards, which needs this delay and, through PlaceOf, the
    // circleStretch_ that ShowFlower sets.
    float growth = ShowFlower();
    ShowProgress();
    ShowEvent(ActivityDataManager::Instance()->IsState(ActivityType::FortuneFlower, ActivityState::Opening));
    ShowRewards(growth);
}

void FortuneFlowerMainPage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] {
        Report(BtnClick::BtnNameEnum::BtnNameFlowerClose);
        Leave();
    });
    events_.Click(ui_->InfoIconBtn, [this] { OnClickInfoBtn(); });
    events_.Click(ui_->GoRaceBtnBtn, [this] { GoCollect(); });
    events_.Hear(MessageCmd::SetInfoCanClick, [this](bool isOpen) {
        // The message carries whether the rules are open. Once they close, the info button works
        // again and a new player gets the hand back, which OnClickInfoBtn had removed.
        infoClicked_ = isOpen;
        if (!isOpen && FortuneFlowerHandler::GuideNewUser()) StartRoutine(PointLater(0));
    });
    // Rewards that ripen while the page is open fly out at once, with no growth to wait for.
    events_.Hear(MessageCmd::ProductItemInPage,
                 [this] { StartRoutine(ProductReward(FortuneFlowerHandler::DealCoinChange(), 0)); });
    events_.Hear(MessageCmd::FortuneFlowerCoinMax, [this] { ui_->CoinTimeTextText->Lang(FullText); });
    events_.Hear(MessageCmd::FortuneFlowerFinish, [this] { ShowEvent(false); });
    events_.Hear(MessageCmd::CollectDreamAlbumOnClick, [](std::vector<Data::DreamAlbum::DrawCardResult> cards) {
        auto& album = *Logic::DreamAlbum::DreamAlbumViewManager::Instance();
        album.SetShowCardList(cards);
        album.ShowCollectedCard(0);
    });
}

// The routines stop first, for a waiting one could still add items or effects after the clearing.
// Remove erases from items_, so the loop takes the first entry again and again instead of walking
// over the container.
void FortuneFlowerMainPage::Clear() {
    GamePage::Clear();
    StopRoutines();
    PfxManager::Instance()->BreakEffect(std::exchange(hand_, {}));  // it points at nothing of the next page
    for (const auto& effect : std::exchange(effects_, {})) PfxManager::Instance()->BreakEffect(effect);
    while (!items_.empty()) Remove(*items_.begin()->second);
}

void FortuneFlowerMainPage::OnClickInfoBtn() {
    // The first tap sets the flag and further taps are dropped until SetInfoCanClick or Prepare
    // resets it, so a double tap opens the rules once.
    if (std::exchange(infoClicked_, true)) return;
    RemoveHand();  // it would lie over the rules
    Report(BtnClick::BtnNameEnum::BtnNameFlowerInfo);
    UIManager::Instance()->OpenPage(UIType::FortuneFlowerInfo);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameFlowerInfoDlg, DlgShow::SourceEnum::SourceFlowerDlg,
                            DlgShow::TimingEnum::TimingClick);
}

void FortuneFlowerMainPage::GoCollect() {
    Report(BtnClick::BtnNameEnum::BtnNameGoCollectBtn);
    // The offer of the next level is not run here; Leave sends it along with the message about the
    // collected coins.
    Leave([] { Handler::PlayHandler::OfferNextLevel("FortuneFlowerDig"); });
}

// An event that is over ends only now: the next one would take what still hung here.
void FortuneFlowerMainPage::Leave(Action then) {
    // Measured before CloseMainWindow, while the counter is still on the page; the message needs
    // the spot.
    Vec3 counter = ui_->CoinCountGo->Position();
    FortuneFlowerHandler::RefreshTime();
    FortuneFlowerHandler::CloseMainWindow();
    Messager::Dispatch(MessageCmd::ShowFortuneFlowerReward, collectCoin_, counter, std::move(then));
    FortuneFlowerHandler::CloseActivity();
    Messager::Dispatch(MessageCmd::ShowFortuneFlowerIcon);
}

// --- The flower

float FortuneFlowerMainPage::ShowFlower() {
    // Both levels are read before FinishShowFlowerLevelUp is called. The flower first stands as
    // last seen, and Grow then takes it up one level at a time.
    int seen = Flower().LastSeeLevel(), level = Flower().GetCurLevel();
    circleStretch_ = level > 0 ? GrownStretch : 1;
    LoadFlower(seen);
    FortuneFlowerHandler::FinishShowFlowerLevelUp();
    if (level <= seen) return 0;
    StartRoutine(Grow(seen, level));
    // The moment the last stage appears. From level 0 to 2, Grow loads level 1 after 1 second and
    // level 2 after 3, and this gives 1 + 2 * (2 - 0 - 1) = 3.
    return UntilGrowth + GrowthTime * static_cast<float>(level - seen - 1);
}

Engine::Routine FortuneFlowerMainPage::Grow(int from, int to) {
    co_await Seconds(UntilGrowth);
    for (int level = from + 1; level <= to; ++level) {
        // The new stage must be loaded before PlayGrowth, which plays its clips on flower_ and
        // names them by shownType_.
        LoadFlower(level);
        StartRoutine(PlayGrowth(level));
        co_await Seconds(GrowthTime);
    }
}

void FortuneFlowerMainPage::LoadFlower(int level) {
    FlowerType type = Flower().CurFlowerType();
    // The type counts as well as the level, since another flower may stand at the same level. If
    // no flower could be made last time, flower_ is null and it is tried again.
    if (flower_ && type == shownType_ && level == shownLevel_) return;
    if (flower_) flower_->Destroy();
    flower_ = FortuneFlowerViewDefine::MakeFlower(type, level, ui_->FlowerParentGo);
    shownType_ = type;
    shownLevel_ = level;
    if (auto* player = flower_ ? flower_->Get<Engine::ClipPlayer>() : nullptr) {
        player->Play(FortuneFlowerViewDefine::GetAnimName(type, level, false));
    }
}

Engine::Routine FortuneFlowerMainPage::PlayGrowth(int level) {
    ShowPfx(PfxType::FlowerLevelUp, *ui_->LevelUpPfxParentGo);
    Sound::PlaySound(Sound::SoundIndex::FlowerLevelUp);
    auto* player = flower_ ? flower_->Get<Engine::ClipPlayer>() : nullptr;
    if (!player) co_return;
    if (auto* vibration = Logic::VibrateManager::Instance()) vibration->PlayVibrate(Logic::VibrateLevel::Level2);
    // Takes over from the clip LoadFlower has just started, which is queued again to follow the
    // growth.
    player->Play(FortuneFlowerViewDefine::GetAnimName(shownType_, level, true));
    player->Queue(FortuneFlowerViewDefine::GetAnimName(shownType_, level, false));
}

void FortuneFlowerMainPage::ShowProgress() {
    constexpr int UsualFirstTarget = 15;
    Engine::Image* const pictures[] = {ui_->FlowerFg0Img, ui_->FlowerFg1Img, ui_->FlowerFg2Img};
    Extension::LangText* const numbers[] = {ui_->FlowerNum0Text, ui_->FlowerNum1Text, ui_->FlowerNum2Text};
    std::string name = FortuneFlowerViewDefine::GetProgressIconName(Flower().CurFlowerType());
    // Held at the highest target, so the bar does not run past its end.
    int most = FortuneFlowerHandler::GetMaxTargetLevel(), progress = std::min(Flower().Progress(), most);
    for (int i = 0; i < static_cast<int>(std::size(pictures)); ++i) {
        const auto* size = ConfFortuneFlower::Get(i);
        bool isLit = size && size->TargetLevel <= progress;
        // A size is lit once its target is reached. The picture's name ends in i + 1, with
        // "Disabled" before the number while it is unlit: "Disabled2" or "2" for the second.
        ResManager::LoadFortuneFlowerSprite(pictures[i], fmt::format("{}{}{}", name, isLit ? "" : "Disabled", i + 1));
        numbers[i]->SetText(std::to_string(size ? size->TargetLevel : 0));
    }
    // Without a target to divide by, the bar counts as full.
    auto part = [most](int drops) { return most > 0 ? static_cast<float>(drops) / static_cast<float>(most) : 1; };
    const auto* bud = ConfFortuneFlower::Get(1);
    Vec2 place = ui_->Flower1Trans->AnchoredPosition();
    // Shifts the share by a half, as x is counted from the middle of the bar. With a width of 600,
    // a target of 15 and a maximum of 60, that is 600 * (0.25 - 0.5) = -150.
    place.x = ui_->ProgressbarTrans->Width() * (part(bud ? bud->TargetLevel : UsualFirstTarget) - 0.5f);
    ui_->Flower1Trans->SetAnchoredPosition(place);
    ui_->ProgressbarSlider->SetProgress(part(progress));
    FortuneFlowerHandler::FinishAddLevelProgress();
}

void FortuneFlowerMainPage::ShowEvent(bool isRunning) {
    // Also finished if the message says it runs but the data manager says it is not open. OnUpdate
    // then leaves the coin timer alone.
    isFinish_ = !isRunning || !Flower().IsOpening();
    // ShowCoinTimer yields 0 or more, or -2 when full, so -1 matches none of them and the next
    // update writes the text.
    shownSeconds_ = -1;
    ui_->DesText->Lang(isRunning ? "597" : "598");
    if (isRunning) ui_->TImeTextCountdown->Show(ActivityType::FortuneFlower);
    else ui_->TImeTextCountdown->ShowUntil(0);
    ui_->CoinTimeBgGo->SetActive(!isFinish_);
    ui_->GoRaceBtnGo->SetActive(!isFinish_ && !FortuneFlowerHandler::IsReachMaxLevel());
}

void FortuneFlowerMainPage::OnUpdate() {
    GamePage::OnUpdate();
    if (!isFinish_) ShowCoinTimer();
}

void FortuneFlowerMainPage::ShowCoinTimer() {
    constexpr int Full = -2;
    std::int64_t gone = Engine::Clock::Now().MsSince1970() - Flower().LastRefreshCoinTime();
    // With 300 seconds per coin and 170,500 ms gone, 300 - 170 = 130 are left, shown as 02:10.
    // Minutes do not turn into hours: 3700 seconds read 61:40.
    int left = Flower().GetProduceCoinTime(Flower().GetCurLevel()) - static_cast<int>(gone / Engine::DateTime::MsPerSecond);
    if (left <= 0 && !Flower().IsCoinMax()) FortuneFlowerHandler::RefreshTimeNow();  // the computer may have slept
    int seconds = Flower().IsCoinMax() ? Full : std::max(left, 0);
    // Runs on each update, but the label is touched only when the value has changed.
    if (std::exchange(shownSeconds_, seconds) == seconds) return;
    if (seconds == Full) ui_->CoinTimeTextText->Lang(FullText);
    else ui_->CoinTimeTextText->SetText(fmt::format("{:02}:{:02}", seconds / 60, seconds % 60));
}

// --- What it bore

void FortuneFlowerMainPage::ShowRewards(float delay) {
    constexpr float Soon = 0.1f, AfterFlight = 2.5f;
    // Asked before the refresh and the dealing out below, so the answer is the one from before
    // them.
    bool isGuided = FortuneFlowerHandler::GuideNewUser();
    FortuneFlowerHandler::RefreshTime();
    ShowOldRewards();
    // With nothing hanging yet, the hand waits for the growth and then for the flight, which takes
    // 2.5 seconds in FlyTo. Otherwise it can point at an old reward almost at once.
    if (isGuided) StartRoutine(PointLater(items_.empty() ? delay + AfterFlight : Soon));
    StartRoutine(ProductReward(FortuneFlowerHandler::DealCoinChange(), delay));
}

void FortuneFlowerMainPage::ShowOldRewards() {
    for (FlowerRewardType type : Flower().OldRewardList()) {
        // The slot is known only after PopItem has chosen it, so the item enters at a dummy place
        // first and again at its real one.
        FlowerCoinItem* item = PopItem(type, {});
        if (!item) return;
        item->Enter(PlaceOf(item->Slot()), type, item->Slot());
        item->Fly();
    }
}

// The list is taken by value, as the routine still needs it after the wait. When the slots run
// out, the remaining rewards get no item here.
Engine::Routine FortuneFlowerMainPage::ProductReward(Rewards rewards, float delay) {
    if (rewards.empty()) co_return;
    if (delay > 0) co_await Seconds(delay);
    ShowPfx(PfxType::CollectCoinPfx, *ui_->FlyCoinStartPosGo);
    for (FlowerRewardType type : rewards) {
        FlowerCoinItem* item = PopItem(type, ui_->FlyCoinStartPosTrans->AnchoredPosition());
        if (!item) co_return;
        item->FlyTo(PlaceOf(item->Slot()));
    }
}

FlowerCoinItem* FortuneFlowerMainPage::PopItem(FlowerRewardType type, Vec2 place) {
    std::vector<int> free;
    for (int slot = 0; slot < SlotCount; ++slot) {
        if (!items_.contains(slot)) free.push_back(slot);
    }
    if (free.empty()) return nullptr;
    // A random free slot, so the rewards do not fill the arc from one side.
    int slot = free[static_cast<std::size_t>(Engine::RandomInt(0, static_cast<int>(free.size())))];
    FlowerCoinItem& item = *itemCache_->Pop();
    // Set each time, as the item comes from the cache.
    item.OnCoinClicked = [this](FlowerCoinItem& tapped) { Take(tapped); };
    item.Enter(place, type, slot);
    items_[slot] = &item;
    if (type == FlowerRewardType::Chest) ReportChest();
    return &item;
}

// Slot 0 lies at -10 degrees, slot 5 straight above the centre at 90, slot 10 at 190. The radius
// is random, from 280 to 495, so two calls for one slot give different places. The stretch applies
// to the whole height, centre included: with the centre at 0 and a radius of 400, slot 5 is at
// 400, or at 540 once the flower has grown.
Engine::Vec2 FortuneFlowerMainPage::PlaceOf(int slot) const {
    constexpr float Step = 20, First = -10, Nearest = -220, Farthest = -5;
    float angle = (First + Step * static_cast<float>(slot)) * std::numbers::pi_v<float> / 180;
    float radius = CircleRadius + std::floor(Engine::RandomFloat(Nearest, Farthest));
    Vec2 centre = ui_->CoinCenterPositionTrans->AnchoredPosition();
    return {centre.x + radius * std::cos(angle), circleStretch_ * (centre.y + radius * std::sin(angle))};
}

void FortuneFlowerMainPage::ReportChest() const {
    auto* ads = Platform::Ad::AdMgr::Instance();
    if (!ads) return;
    // The id is renewed before the report, which carries it.
    ads->RefreshShowId(ChestAd);
    AnalyzeMgr::SendAdShowTimingEvent(AdShowTiming::PlacementEnum::PlacementCommonRewardAd,
                                      AdShowTiming::PlacementTypeEnum::PlacementTypeReward, ChestAd, ads->GetShowId(ChestAd));
}

// --- Taking it

void FortuneFlowerMainPage::Take(FlowerCoinItem& item) {
    // Any tap on a reward ends the hint, whatever the reward is.
    RemoveHand();
    switch (item.Type()) {
        case FlowerRewardType::Chest: return OpenChest(item);
        case FlowerRewardType::DreamAlbum: return TakeCard(item);
        default: return TakeCoin(item);
    }
}

// The tweens end before the item goes back, or they would go on moving it in the cache and under
// its next reward. Only the view is cleared here; the callers settle the reward itself with the
// handler.
void FortuneFlowerMainPage::Remove(FlowerCoinItem& item) {
    item.FlyEnd();
    items_.erase(item.Slot());
    itemCache_->Push(&item);
}

void FortuneFlowerMainPage::TakeCoin(FlowerCoinItem& item) {
    // Read while the item still hangs there; the score rises from this point later on.
    Vec3 place = item.GetNode().Position();
    Remove(item);
    // The bubble is gone either way, but a refused reward adds no coins and shows no effect.
    if (!FortuneFlowerHandler::DealCollectReward(item.Type())) return;
    FortuneFlowerHandler::CheckPlayNewUserGuide();
    ShowPfx(PfxType::AirBrokenPfx, item.GetNode());
    StartRoutine(CountCoins(place, FortuneFlowerDataManager::GetCoinDenomination(item.Type())));
}

Engine::Routine FortuneFlowerMainPage::CountCoins(Vec3 place, int coins) {
    constexpr float UntilPop = 0.2f, UntilCount = 0.3f;
    // The sum grows at once, so leaving during the wait loses nothing. Each routine keeps its own
    // total: after taps for 5 and then 10 the counter shows 5, then 15, each half a second after
    // its tap.
    int total = collectCoin_ += coins;
    co_await Seconds(UntilPop);
    auto pop = PfxInfoFactory::Pop(PfxType::MinerGetScorePfx, place, {.DelayDestroy = 1});
    auto score = PfxDataFactory::Pop<View::Effect::Pfx::PfxData::ScorePfxData>();
    score->FontColor = Engine::Color::Bytes(255, 225, 0);
    score->OutlineColor = Engine::Color::Bytes(171, 89, 25);
    score->Score = coins;
    pop->Data = score;
    ShowPfx(pop);
    Sound::PlaySound(Sound::SoundIndex::MineCoin);
    co_await Seconds(UntilCount);
    ui_->CoinCountText->SetText(std::to_string(total));
}

void FortuneFlowerMainPage::TakeCard(FlowerCoinItem& item) {
    if (FortuneFlowerHandler::DealCollectDreamAlbum(item.Type())) ShowPfx(PfxType::AirBrokenPfx, item.GetNode());
    Remove(item);
}

// It bobs on until the advertisement was seen, which the player may also leave early.
void FortuneFlowerMainPage::OpenChest(FlowerCoinItem& item) {
    Report(BtnClick::BtnNameEnum::BtnNameFlowerGift);
    int slot = item.Slot();
    // The answer may come long after the tap, when Clear has already returned the item to the
    // cache. So both the slot and the item in it must still match before it is removed.
    auto isHere = [this, slot, &item] { return items_.contains(slot) && items_[slot] == &item; };
    auto open = [this, isHere, &item](CommonReward::RewardRef reward) {
        if (isHere()) Remove(item);
        if (!reward) return;  // it went with its event
        CommonReward::ShowReward({.Reward = std::move(reward), .Type = CommonReward::ChestKelvorType::Green});
    };
    auto stay = [](bool) { Logic::FlyPfx::FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo(); };
    // The item stays if the handler took up the request, and then waits for one of the two
    // callbacks; otherwise it goes now.
    if (!FortuneFlowerHandler::DealCollectChest(open, stay)) Remove(item);
}

// --- Effects. What is left of them must not lie over the level map.

void FortuneFlowerMainPage::ShowPfx(PfxType kind, const Node& place) {
    ShowPfx(PfxInfoFactory::Pop(kind, place.Position(), {.Duration = 2}));
}

void FortuneFlowerMainPage::ShowPfx(const PfxManager::InfoRef& effect) {
    // Remembered so that Clear can break it off. Entries stay in the list until then, even when
    // their effect has run out.
    effects_.push_back(effect);
    PfxManager::Instance()->ShowEffect(effect);
}

// --- The hand

Engine::Routine FortuneFlowerMainPage::PointLater(float delay) {
    co_await Seconds(delay);
    // Checked after the wait, since by now the rewards may be taken, the rules open or the guide
    // done.
    if (items_.empty() || infoClicked_ || Flower().IsPlayNewUserGuide()) co_return;
    // Half the count, rounded down: of five items, the one after the first two.
    const FlowerCoinItem& middle = *std::next(items_.begin(), static_cast<std::ptrdiff_t>(items_.size() / 2))->second;
    // hand_ remembers a single effect, and this one loops, so an earlier hand must go before it is
    // overwritten.
    RemoveHand();
    hand_ = PfxInfoFactory::Pop(PfxType::GuideFlowerPress, middle.GetNode().Position(), {.IsLoop = true});
    PfxManager::Instance()->ShowEffect(hand_);
}

void FortuneFlowerMainPage::RemoveHand() {
    // hand_ is emptied in the same step, so a second call does nothing.
    if (hand_) PfxManager::Instance()->RemoveEffect(std::exchange(hand_, {}));
}

}  // namespace UI::FortuneFlower
