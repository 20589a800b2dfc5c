#pragma once

#include <functional>
#include <vector>

#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "ui/effects/PfxInfo.h"

namespace Logic::FlyPfx {

enum class FlyPos { None, Coin, Item };
enum class FlyPage { None, GameLevel, ShopMain, NewShopMain, DailyChallenge, OutMove, GetPropsByCoin, GetPropsByWatchAd };
enum class SpecialFlyPfx { None, FeedPet, MinerGoldOre, MinerSilverOre, MinerCopperOre, MinerKey, MinerTreasure, Length };

// Coins and items fly from where they were won to the counter that shows them, and
// flash as they arrive. Pages tell where their counters are. It shows the two toasts
// as well. Places are in the world, times are seconds; all of it plays above the dialogs.
class FlyPfxManager : public Utils::Singleton<FlyPfxManager> {
public:
    using PfxType = View::Effect::Pfx::PfxType;
    using InfoRef = ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo>;
    using Vec3 = Engine::Vec3;
    using Call = std::function<void()>;

    // Coins fly and the counters count up. Answers how long all of it takes.
    float FlyCoinPfx(Vec3 start, Vec3 end, int realNum);
    void ShowCoinArrivePfx(Vec3 position, int num, float delay);

    // Icons of an item one after the other, at most 5, or 10 coins. `arriveCallback` is
    // called for each. Answers when the first lands, `delay` included.
    float ShowFlyPfxForItem(int id, int num, Vec3 start, Vec3 end, float time, bool randPos, float delay,
                            Call arriveCallback = {});
    // Nothing flies, at most 5 flashes show what came.
    void ShowFlyPfxForSpecial(SpecialFlyPfx kind, int num, Vec3 end, float time, float delay, Call arriveCallback = {});
    // One icon and its flash, either may be none.
    float ShowFlyPfx(InfoRef icon, InfoRef flash, Vec3 start, Vec3 end, float time, int index, bool randPos, float delay);

    // What RemoveAllFlyPfx breaks off: items and flashes from above, and what others add.
    void AddFlyPfxInfo(InfoRef info);
    void RemoveAllFlyPfx();
    void InitFlyPfx() { flyPfxInfos_.clear(); }

    // Where to fly: the target named last of those that are still there. The first that
    // a page names holds until the page removes it.
    void AddTransform(FlyPos kind, FlyPage page, Engine::Node& target);
    void RemoveTransform(FlyPos kind, FlyPage page);
    Engine::Node* QueryTransform(FlyPos kind) const;

    void ShowNetworkErrorPfxInfo();
    void ShowToastPfxInfo(int langCode);  // the key of its text

private:
    void ShowToast(InfoRef FlyPfxManager::*toast, PfxType kind, int langCode);

    std::vector<InfoRef> flyPfxInfos_;
    Engine::OrderedMap<FlyPos, Engine::OrderedMap<FlyPage, Engine::Handle<Engine::Node>>> transforms_;
    InfoRef networkErrorPfxInfo_, toastPfxInfo_;
};

}  // namespace Logic::FlyPfx
