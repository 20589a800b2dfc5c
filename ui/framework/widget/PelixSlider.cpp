/*
 * Keeps callers in progress while the engine slider works in its own values: Set maps progress
 * into the range from startValue_ to endValue_, and ProgressOf maps a value back. A new animation
 * ends the one before it, then drives SetValue from curValue_, and its end lets DealProgressEnd
 * decide whether the fill shows.
 */
#include "ui/framework/widget/PelixSlider.h"

#include <limits>
#include <utility>

namespace UI::Extension {

void PelixSlider::Set(float input, bool sendCallback) {
    // With a range of 0.2 to 0.8, progress 0.25 becomes 0.35.
    Slider::Set(startValue_ + (endValue_ - startValue_) * input, sendCallback);
}

float PelixSlider::ProgressOf(float value) const {
    float range = endValue_ - startValue_;
    return range > 0 ? (value - startValue_) / range : value;
}

void PelixSlider::SetProgress(float progress) {
    curValue_ = progress;
    SetValue(progress);
    DealProgressEnd();
}

float PelixSlider::GetCurProgress() {
    if (endValue_ > startValue_) curValue_ = ProgressOf(Value());
    return curValue_;
}

void PelixSlider::DealProgressEnd() {
    if (Fill()) Fill()->SetActive(curValue_ > std::numeric_limits<float>::denorm_min());
}

void PelixSlider::AddProgressAnim(float progress, float time, std::function<void()> callback, float delay, bool isForceComplete) {
    BreakAnim(isForceComplete);
    // BreakAnim has just put curValue_ at the old target; with a rising range this reads the real
    // place back, where the tween begins.
    GetCurProgress();
    callback_ = std::move(callback);
    targetValue_ = progress;
    if (Fill()) Fill()->SetActive(true);
    tween_ = RunOn(
        *this, progress, time, [this] { return curValue_; }, [this](float value) { SetValue(value); });
    tween_.SetDelay(delay).OnComplete([this] {
        curValue_ = targetValue_;
        DealProgressEnd();
        if (auto call = std::exchange(callback_, nullptr)) call();
    });
}

void PelixSlider::BreakAnim(bool isComplete) {
    curValue_ = targetValue_;
    tween_.Kill();
    auto call = std::exchange(callback_, nullptr);
    if (isComplete && call) call();
}

void PelixSlider::AddListener(std::function<void(float)> callback) {
    onValueChange_ = std::move(callback);
    // The slider is subscribed to once; later receivers just replace onValueChange_.
    if (std::exchange(isListening_, true)) return;
    Changed.Add([this](float value) {
        if (onValueChange_) onValueChange_(ProgressOf(value));
    });
}

}  // namespace UI::Extension
