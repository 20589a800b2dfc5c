#pragma once

#include <functional>

#include "core/store/SavedEnums.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"

namespace UI::FortuneFlower {

using Data::FortuneFlower::FlowerRewardType;

// A ripe reward on the flower's page. It bobs about in its bubble, and tells its page when it
// is tapped.
class FlowerCoinItem : public Engine::Component {
public:
    std::function<void(FlowerCoinItem&)> OnCoinClicked;

    void Enter(Engine::Vec2 place, FlowerRewardType type, int slot);
    void FlyTo(Engine::Vec2 place);  // and bobs there
    void Fly();                      // bobs around where it is
    void FlyEnd();                   // stays where it is

    FlowerRewardType Type() const { return type_; }
    int Slot() const { return slot_; }

    template <class V>
    void Fields(V& v) {
        v("icon", icon_);
        v("button", button_);
        v("ad", tv_);
        v("from", from_);
        v("to", to_);
        v("seconds", seconds_);
    }

protected:
    void OnCreate() override;

private:
    void NextLeg();

    Engine::Handle<Engine::Image> icon_;
    Engine::Handle<Engine::Button> button_;
    Engine::Handle<Engine::Node> tv_;
    Engine::Vec2 from_, to_;  // how far it bobs
    Engine::Vec2 seconds_;    // shortest and longest way there or back

    FlowerRewardType type_ = FlowerRewardType::None;
    int slot_ = 0;
    Engine::Vec2 place_;
    bool isAway_ = false;  // from its place
    Engine::Tween moveX_, moveY_, leg_;
};

}  // namespace UI::FortuneFlower
