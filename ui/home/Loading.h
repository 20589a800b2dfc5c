#pragma once

#include "core/utils/ComponentSingleton.h"
#include "engine/motion/ClipPlayer.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/PelixSlider.h"

namespace UI::Loading {

// The screen that covers everything until the game, or the first level, is ready. It
// stands in the first scene; after a save came from elsewhere it is shown again.
// Whoever starts the game moves its bar and closes it.
class Loading : public Utils::ComponentSingleton<Loading> {
public:
    static bool CanClose() { return Instance() != nullptr; }  // it is there
    static void Close();
    static void ReShow(Engine::Node& parent);

    // Run the bar; they end when it has arrived.
    Engine::Routine PlaySliderAnimBeforeLoad();  // somewhere above the middle
    Engine::Routine PlaySliderAnimAfterLoad();   // from there to the end
    void PlayDisappearAnim();
    bool IsDone() const { return isDone_; }  // it disappears, and nobody needs its bar any more

    template <class V>
    void Fields(V& v) {
        v("infoText", infoText_);
        v("animation", animation_);
        v("percentText", percentText_);
        v("slider", slider_);
        v("logo", logo_);
    }

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void UpdateText();
    void ShowProgress(int percent);
    void RunBar(int to, float seconds);

    Engine::Handle<Extension::LangText> infoText_;  // the version
    Engine::Handle<Engine::ClipPlayer> animation_;
    Engine::Handle<Extension::LangText> percentText_;
    Engine::Handle<Extension::PelixSlider> slider_;
    Engine::Handle<Engine::ClipPlayer> logo_;
    int percent_ = 0;
    bool isDone_ = false;
};

}  // namespace UI::Loading
