#pragma once

#include <functional>

#include "engine/motion/Tween.h"
#include "engine/ui/Slider.h"

namespace UI::Extension {

// The game's progress bar. All values are progress, 0 to 1, whatever part of the way the
// fill runs along; its receiver hears progress too. Without progress there is no fill.
class PelixSlider : public Engine::Slider {
public:
    void SetProgress(float progress);
    float GetCurProgress();

    // Runs there, then calls back. An animation that still runs stops where it is;
    // `isForceComplete` calls back for it now.
    void AddProgressAnim(float progress, float time, std::function<void()> callback = {}, float delay = 0,
                         bool isForceComplete = true);
    void BreakAnim(bool isComplete);

    void AddListener(std::function<void(float progress)> callback);  // in place of the one before
    void RemoveListener() { onValueChange_ = nullptr; }
    void SetCanDrag(bool flag) { SetInteractable(flag); }

    template <class V>
    void Fields(V& v) {
        Slider::Fields(v);
        v("startValue", startValue_);
        v("endValue", endValue_);
    }

protected:
    void Set(float input, bool sendCallback) override;

private:
    float ProgressOf(float value) const;
    void DealProgressEnd();  // a fill of no length would still show its ends

    float startValue_ = 0, endValue_ = 1;  // of the slider, for progress 0 and 1
    float curValue_ = 0, targetValue_ = 0;
    Engine::Tween tween_;
    std::function<void()> callback_;
    std::function<void(float)> onValueChange_;
    bool isListening_ = false;
};

}  // namespace UI::Extension
