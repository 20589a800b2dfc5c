#pragma once

#include <string_view>

#include "engine/scene/Node.h"

namespace Engine {
class ClipPlayer;
class Label;
}  // namespace Engine

namespace UI::Extension {

// A small tip beside a button. It appears with its clip and goes with the clip's end,
// or stays after some time.
class ItemToastView : public Engine::Component {
public:
    void SetText(std::string_view text);
    // Nothing changes when it is shown, or hidden, already. `delayStop` above 0: the clip
    // rests after so many seconds, and the tip stays.
    void SetVisible(bool flag, float delayStop = -1);

    template <class V>
    void Fields(V& v) {
        v("text", text_);
        v("animation", animation_);
    }

private:
    Engine::Handle<Engine::Label> text_;
    Engine::Handle<Engine::ClipPlayer> animation_;
    bool visible_ = false;
};

}  // namespace UI::Extension
