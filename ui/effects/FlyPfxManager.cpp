/*
 * Builds the effects that carry rewards to their counters, times them and hands them to
 * PfxManager. Coins from FlyCoinPfx are moved by tweens started here, while item icons and flashes
 * get their start, target and times written into a PfxInfo and are moved by the effect system.
 * Those icons and flashes are also remembered in a list, so that they can be broken off together.
 * Pages register counter nodes per kind, and a query picks one of them. Toasts take a separate
 * path with one slot per toast, so a new one replaces its predecessor.
 */
#include "ui/effects/FlyPfxManager.h"

#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/logic/VibrateManager.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "engine/motion/Tween.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "ui/effects/PfxManager.h"

namespace Logic::FlyPfx {
namespace {

using Sound::SoundIndex;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::PfxData::AnimationPfxData;
using View::Effect::Pfx::PfxData::IntPfxData;
using InfoRef = FlyPfxManager::InfoRef;

constexpr float IconStep = 0.15f;  // between two icons of an item
constexpr float IconRest = 0.3f;   // before it flies
constexpr float CoinFlight = 0.5f;
constexpr float CoinFlashStep = 0.252f;
constexpr int MostCoins = 10;
constexpr int MostIcons = 5;
constexpr Engine::Vec3 ToastPosition{0, 3, 0};
constexpr int NetworkErrorText = 548;

struct ItemLook {
    PfxType icon, flash;
    SoundIndex sound;
};

// Coins are tested first, then everything that is no bullet, and bullets last. Only the middle
// case answers ItemArrivePfx as its flash, and MakeIcon relies on that to tell it apart.
ItemLook LookOf(int id) {
    using Data::Bullet::BulletDataManager;
    if (Config::Items::IsCoins(id)) return {PfxType::CoinPfx, PfxType::CoinArrivePfx, SoundIndex::GetCoin};
    if (!Config::Items::IsBullet(id)) return {PfxType::CoinPfx, PfxType::ItemArrivePfx, SoundIndex::ElementPlace};
    PfxType icon = BulletDataManager::GetPfxTypeByBulletType(BulletDataManager::OfItem(id));
    return {icon, PfxType::CoinArrivePfx, SoundIndex::GetCoin};
}

void Show(InfoRef info) {
    if (PfxManager* effects = PfxManager::Instance()) effects->ShowEffect(std::move(info));
}

void VibrateOnLanding() {
    if (VibrateManager* vibration = VibrateManager::Instance()) vibration->PlayVibrate(VibrateLevel::Level2);
}

InfoRef MakeIcon(int id) {
    ItemLook look = LookOf(id);
    InfoRef icon = PfxInfoFactory::Pop(look.icon, {}, {.CallbackOnStart = [sound = look.sound](Engine::Node&) {
                                           if (auto* sounds = Sound::SoundManager::Instance()) sounds->PlaySound(sound);
                                       }});
    if (look.flash == PfxType::ItemArrivePfx) {  // no effect of its own: the coin's shows the item
        // PfxFinish gives Data back to its factory when the effect ends, so each icon needs a data
        // object of its own.
        auto item = PfxDataFactory::Pop<IntPfxData>();
        item->value = id;
        icon->Data = item;
    }
    return icon;
}

// Each flash holds its own copy of the callback, so the call comes once per flash. An empty
// callback is allowed.
InfoRef MakeFlash(PfxType kind, const FlyPfxManager::Call& callback) {
    return PfxInfoFactory::Pop(kind, {}, {.Callback = [callback](Engine::Node&) {
                                   if (callback) callback();
                               }});
}

struct CoinFlashes {
    int count;
    float coinStep;  // between two coins, so that the last lands with the last flash
};

// For 10 coins this gives 10 / 2 + 1 = 6 flashes and a step of 5 * 0.252 / 9 = 0.14. The last coin
// then starts at 9 * 0.14 = 1.26, just when the sixth flash is due at 5 * 0.252, before the shared
// flight time is added. One coin is handled first because the formula would divide by zero.
CoinFlashes FlashesFor(int coins) {
    if (coins == 1) return {1, CoinFlashStep};
    int count = coins < 4 ? coins : coins < 11 ? coins / 2 + 1 : coins / 3 + 1;
    return {count, static_cast<float>(count - 1) * CoinFlashStep / static_cast<float>(coins - 1)};
}

// Each axis at its own pace: the coin swings out before it dives into the counter.
void FlyCoin(const InfoRef& coin, Engine::Vec3 end) {
    auto still = PfxDataFactory::Pop<AnimationPfxData>();
    still->isPlayAnim = false;
    coin->Data = still;
    Show(coin);
    PfxManager* effects = PfxManager::Instance();
    // The node exists only once the effect has been shown, so Show has to come first. There is
    // none if the effect could not be shown.
    Engine::Node* node = effects ? effects->GetEffect(coin) : nullptr;
    if (!node) return;
    node->SetLocalScale({2, 2, node->LocalScale().z});
    Engine::MoveXTo(*node, end.x, CoinFlight).SetEase(Engine::Ease::InQuart);
    Engine::MoveYTo(*node, end.y, CoinFlight).SetEase(Engine::Ease::InBack);
    Engine::ScaleTo(*node, 1, CoinFlight);
}

void LandCoin(const InfoRef& coin) {
    VibrateOnLanding();
    if (PfxManager* effects = PfxManager::Instance()) effects->RemoveEffect(coin);
}

}  // namespace

// At most 10 coins fly, but the counter is told the full realNum. With 0 nothing flies or flashes,
// ShowCoins is still called, and the answer is 0.5. Ten or more coins answer 10 * 0.2 + 0.5 = 2.5.
float FlyPfxManager::FlyCoinPfx(Vec3 start, Vec3 end, int realNum) {
    int coins = std::min(realNum, MostCoins);
    auto [flashes, step] = FlashesFor(coins);
    auto* delays = Delay::DelayViewManager::Instance();
    for (int i = 0; delays && i < coins; ++i) {
        float wait = step * static_cast<float>(i);
        InfoRef coin = PfxInfoFactory::Pop(PfxType::CoinPfx, start, {.StayTime = wait});
        // Both delays hold the same reference, so LandCoin removes the very coin that FlyCoin
        // showed, one flight later.
        delays->Delay(wait, [coin, end] { FlyCoin(coin, end); });
        delays->Delay(wait + CoinFlight, [coin] { LandCoin(coin); });
    }
    if (coins > 0) ShowCoinArrivePfx(end, flashes, CoinFlight);
    Data::Currency::CurrencyDataManager::Instance()->ShowCoins(realNum, step, CoinFlight);
    return static_cast<float>(coins) * 0.2f + CoinFlight;
}

void FlyPfxManager::ShowCoinArrivePfx(Vec3 position, int num, float delay) {
    for (int i = 0; i < num; ++i) {
        Show(PfxInfoFactory::Pop(PfxType::CoinArrivePfx, position,
                                 {.Duration = 0.42f, .DelayTime = static_cast<float>(i) * CoinFlashStep + delay}));
    }
}

float FlyPfxManager::ShowFlyPfxForItem(int id, int num, Vec3 start, Vec3 end, float time, bool randPos, float delay,
                                       Call arriveCallback) {
    // An unknown item shows nothing, never calls arriveCallback and answers the bare delay.
    if (!Config::ConfItem::Get(id)) return delay;
    PfxType flash = LookOf(id).flash;
    bool isCoin = Config::Items::IsCoins(id);
    float landing = delay;
    for (int i = 0; i < std::min(num, isCoin ? MostCoins : MostIcons); ++i) {
        // The answer of ShowFlyPfx does not depend on the index, so overwriting landing still
        // leaves the time of the first icon. A num of 0 leaves it at delay.
        landing = ShowFlyPfx(MakeIcon(id), MakeFlash(flash, arriveCallback), start, end, time, i, randPos, delay);
    }
    return landing;
}

void FlyPfxManager::ShowFlyPfxForSpecial(SpecialFlyPfx, int num, Vec3 end, float time, float delay, Call arriveCallback) {
    for (int i = 0; i < std::min(num, MostIcons); ++i) {
        // Without an icon the start is not used, but time still counts: it puts off the flash as
        // if something had flown.
        ShowFlyPfx(nullptr, MakeFlash(PfxType::ItemArrivePfx, arriveCallback), {}, end, time, i, false, delay);
    }
}

// The index shifts only the start: with a delay of 0.5, icon 2 begins at 2 * 0.15 + 0.5 = 0.8. The
// answer leaves the index out: a delay of 0.5 and a time of 1 give 0.5 + 0.3 + 1 = 1.8. Without an
// icon it is just the delay.
float FlyPfxManager::ShowFlyPfx(InfoRef icon, InfoRef flash, Vec3 start, Vec3 end, float time, int index, bool randPos,
                                float delay) {
    float wait = static_cast<float>(index) * IconStep + delay;
    float landing = delay;
    if (icon) {
        if (randPos) {
            // Only the start is scattered, by up to half a unit on each axis; the icons still meet
            // at one end.
            start.x += Engine::RandomFloat(-0.5f, 0.5f);
            start.y += Engine::RandomFloat(-0.5f, 0.5f);
        }
        icon->OriginPos = start;
        icon->TargetPos = end;
        icon->Duration = time;
        icon->DelayTime = wait;
        icon->StayTime = IconRest;
        icon->DelayDestroy = 0.5f;
        icon->Callback = [](Engine::Node&) { VibrateOnLanding(); };
        Show(icon);
        AddFlyPfxInfo(icon);
        landing += IconRest + time;
    }
    if (flash) {
        flash->OriginPos = end;
        // GamePfxPage takes a zero target as no movement, so the flash stays at the end point.
        flash->TargetPos = {};
        flash->Duration = 0.15f;
        // The icon rests 0.3 before its flight, so it lands at wait + time + 0.3 and the flash
        // begins 0.1 earlier.
        flash->DelayTime = wait + time + 0.2f;
        flash->StayTime = IconRest;
        flash->DelayDestroy = 0.5f;
        Show(flash);
        AddFlyPfxInfo(flash);
    }
    return landing;
}

void FlyPfxManager::AddFlyPfxInfo(InfoRef info) {
    // Finished effects are dropped on each addition, which keeps the list from growing over a long
    // session.
    std::erase_if(flyPfxInfos_, [](const InfoRef& known) { return known->Finish; });
    flyPfxInfos_.push_back(std::move(info));
}

void FlyPfxManager::RemoveAllFlyPfx() {
    PfxManager* effects = PfxManager::Instance();
    // The list is emptied before anything is broken off, so an effect added meanwhile lands in the
    // new list and does not disturb this loop.
    for (const InfoRef& info : std::exchange(flyPfxInfos_, {})) {
        if (effects) effects->BreakEffect(info);
    }
}

void FlyPfxManager::AddTransform(FlyPos kind, FlyPage page, Engine::Node& target) {
    auto& targets = transforms_[kind];
    if (!targets.Has(page)) targets.Set(page, &target);
}

void FlyPfxManager::RemoveTransform(FlyPos kind, FlyPage page) {
    if (auto* targets = transforms_.Find(kind)) targets->Remove(page);
}

// Later entries overwrite earlier ones and dead handles are skipped. If GameLevel and then
// ShopMain named a target, ShopMain's is the answer until its node is gone, then GameLevel's. Null
// means that no target is left.
Engine::Node* FlyPfxManager::QueryTransform(FlyPos kind) const {
    Engine::Node* last = nullptr;
    if (const auto* targets = transforms_.Find(kind)) {
        for (const auto& target : *targets) {
            if (Engine::Node* node = target.value.Get()) last = node;
        }
    }
    return last;
}

void FlyPfxManager::ShowNetworkErrorPfxInfo() {
    ShowToast(&FlyPfxManager::networkErrorPfxInfo_, PfxType::NoInternetPfx, NetworkErrorText);
}

void FlyPfxManager::ShowToastPfxInfo(int langCode) {
    ShowToast(&FlyPfxManager::toastPfxInfo_, PfxType::CommonToastPfx, langCode);
}

// The member pointer says which of the two slots to use, so one toast does not replace the other
// kind.
void FlyPfxManager::ShowToast(InfoRef FlyPfxManager::*toast, PfxType kind, int langCode) {
    PfxManager* effects = PfxManager::Instance();
    if (!effects) return;
    // The old toast goes first. GamePfxPage's RemoveEffect stops the routine that would run its
    // Callback, which would otherwise clear the slot after the new toast has taken it.
    effects->RemoveEffect(this->*toast);
    auto text = PfxDataFactory::Pop<IntPfxData>();
    text->value = langCode;
    InfoRef shown = PfxInfoFactory::Pop(kind, ToastPosition, {.Duration = 1.5f, .Callback = [toast](Engine::Node&) {
                                                                  // The manager is looked up again when the toast
                                                                  // ends, since it may be gone by then.
                                                                  if (FlyPfxManager* flights = Instance())
                                                                      flights->*toast = nullptr;
                                                              }});
    shown->Data = text;
    this->*toast = shown;
    effects->ShowEffect(shown);
}

}  // namespace Logic::FlyPfx
