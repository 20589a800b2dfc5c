#pragma once

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Image.h"
#include "ui/framework/label/LangText.h"

namespace UI::Other {

// An item of the reward that is shown: its icon and how many, or for a timed item how
// many minutes.
class PropsReward : public Engine::Component {
public:
    void SetProps(int id, int num);
    void PlayAnim(float delayTime);  // pops up after so many seconds

    template <class V>
    void Fields(V& v) {
        v("animation", animation_);
        v("coin", coin_);
        v("addNum", addNum_);
        v("iconEndless", iconEndless_);
        v("fg", fg_);
        v("addTime", addTime_);
    }

private:
    Engine::Handle<Engine::ClipPlayer> animation_;
    Engine::Handle<Engine::Image> coin_, iconEndless_;
    Engine::Handle<Engine::Label> addNum_, addTime_;
    Engine::Handle<Engine::Node> fg_;  // lies over the icon of a timed item
};

}  // namespace UI::Other
