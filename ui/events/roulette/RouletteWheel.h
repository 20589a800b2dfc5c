#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Node.h"
#include "engine/ui/Image.h"
#include "events/roulette/LuckyRouletteDataMgr.h"

namespace UI {

namespace Extension {
class LangText;
}

// One prize on the wheel.
class RouletteItem : public Engine::Component {
public:
    void Enter(const Data::LuckyRoulette::RouletteItemInfo& prize);

    template <class V>
    void Fields(V& v) {
        v("background", background_);
        v("icon", icon_);
        v("count", count_);
        v("special", special_);
    }

private:
    Engine::Handle<Engine::Image> background_, icon_;
    Engine::Handle<Extension::LangText> count_;
    Engine::Handle<Engine::Node> special_;
};

// The wheel of the lucky roulette. It turns slowly while it waits, and runs for some rounds
// to the prize that it is told. Whenever a border passes it ticks, its pointer is pushed aside
// and its lights change. It turns by time, alike at any frame rate.
class RouletteWheel : public Engine::Component {
public:
    static constexpr float SpeedUpTime = 0.6f, SlowDownTime = 3;

    void Show(const std::vector<Data::LuckyRoulette::RouletteItemInfo>& prizes);  // from any place on
    void SpinTo(int prize);                                                       // and rests there
    void Loop();                                                                  // goes on turning slowly
    bool IsWaiting() const { return state_ == RouletteState::Loop; }
    float Angle() const { return angle_; }

    // Prizes lie clockwise from the pointer on; a line lies before its prize.
    template <class V>
    void Fields(V& v) {
        v("disc", disc_);
        v("pointer", pointer_);
        v("items", items_);
        v("lines", lines_);
        v("specialLines", specialLines_);
        v("lights", lights_);
    }

protected:
    void OnUpdate() override;

private:
    enum class RouletteState { None, Loop, Spin, Stop };

    void TurnTo(float angle);
    void Tick();
    void MovePointer(float speed);
    void ShowLights();
    float SpinAngle(float time) const;

    Engine::Handle<Engine::Node> disc_, pointer_;
    std::vector<Engine::Handle<RouletteItem>> items_;
    std::vector<Engine::Handle<Engine::Node>> lines_, specialLines_;
    std::vector<Engine::Handle<Engine::Image>> lights_;

    RouletteState state_ = RouletteState::None;
    float angle_ = 0;  // degrees
    float start_ = 0, way_ = 0, spinTime_ = 0;
    float pointerAngle_ = 0;
    bool isPointerRising_ = false, isOddLit_ = false;
};

}  // namespace UI
