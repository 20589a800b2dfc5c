#pragma once

#include <functional>

#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "ui/framework/label/LangText.h"

namespace UI::GameNavigation {

// A button of the bar. The one of the open tab has risen and shows its name; a red point
// tells that something waits behind it.
class BottomNavigationItem : public Engine::Component {
public:
    void Init(std::function<void()> onTap);
    void SetText(std::string_view key) { text_->Lang(key); }
    void SetRedPoint(bool isOn) { redPoint_->SetActive(isOn); }
    void Rise(bool isAnimated);
    void Sink();

    template <class V>
    void Fields(V& v) {
        v("text", text_);
        v("button", button_);
        v("animation", animation_);
        v("redPoint", redPoint_);
        v("icon", icon_);
        v("picture", picture_);
    }

private:
    Engine::Handle<Extension::LangText> text_;
    Engine::Handle<Engine::Button> button_;
    Engine::Handle<Engine::ClipPlayer> animation_;  // from the button at rest to the risen one
    Engine::Handle<Engine::Node> redPoint_;
    Engine::Handle<Engine::Image> icon_;
    Engine::SpriteRef picture_;  // of the icon
};

}  // namespace UI::GameNavigation
