#pragma once

#include <map>
#include <optional>
#include <vector>

#include "core/pool/NodePool.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "ui/effects/PfxInfo.h"
#include "ui/events/flower/FlowerCoinItem.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class FortuneFlowerMainUI;

namespace FortuneFlower {

using Data::FortuneFlower::FlowerType;

// The flower in its garden. Growth that was won since the last visit is played; what the
// flower bore floats on an arc around it and is the player's with a tap. Coins are counted
// here, and fly to the level map's counter when the page closes.
class FortuneFlowerMainPage : public GamePage {
public:
    void OnUpdate() override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    using Rewards = Handler::FortuneFlowerHandler::Rewards;
    using Vec2 = Engine::Vec2;
    using EffectRef = ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo>;

    // --- the flower
    float ShowFlower();  // seconds until it has grown
    Engine::Routine Grow(int from, int to);
    void LoadFlower(int level);
    Engine::Routine PlayGrowth(int level);
    void ShowProgress();
    void ShowEvent(bool isRunning);

    // --- what it bore
    void ShowRewards(float delay);
    void ShowOldRewards();
    Engine::Routine ProductReward(Rewards rewards, float delay);
    FlowerCoinItem* PopItem(FlowerRewardType type, Vec2 place);  // none: all places are taken
    Vec2 PlaceOf(int slot) const;
    void ReportChest() const;

    // --- taking it
    void Take(FlowerCoinItem& item);
    void TakeCoin(FlowerCoinItem& item);
    void TakeCard(FlowerCoinItem& item);
    void OpenChest(FlowerCoinItem& item);
    void Remove(FlowerCoinItem& item);
    Engine::Routine CountCoins(Engine::Vec3 place, int coins);

    void ShowPfx(View::Effect::Pfx::PfxType kind, const Engine::Node& place);
    void ShowPfx(const EffectRef& effect);

    // --- the first time, a hand points to a reward
    Engine::Routine PointLater(float delay);
    void RemoveHand();

    void ShowCoinTimer();
    void OnClickInfoBtn();
    void GoCollect();
    void Leave(Action then = {});

    FortuneFlowerMainUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::optional<Utils::ItemCache<FlowerCoinItem>> itemCache_;
    std::map<int, FlowerCoinItem*> items_;  // by their places on the arc

    Engine::Handle<Engine::Node> flower_;
    FlowerType shownType_ = FlowerType::None;
    int shownLevel_ = 0;
    float circleStretch_ = 1;  // the arc leaves room for a grown flower

    int collectCoin_ = 0;       // of this visit
    bool isFinish_ = false;     // nothing ripens any more
    bool infoClicked_ = false;  // the rules lie above the page
    int shownSeconds_ = -1;     // until the next reward
    EffectRef hand_;
    std::vector<EffectRef> effects_;  // of this visit
};

}  // namespace FortuneFlower
}  // namespace UI
