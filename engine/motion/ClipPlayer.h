#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/Animated.h"
#include "engine/motion/FrameClip.h"
#include "engine/scene/Component.h"

// Plays frame clips on the nodes below. While a clip plays it writes its values
// after every tween of the frame; when it has ended its last values stay until
// something else writes them. Clips go by the names of their files; an empty name
// means the first one. Rests while its node is hidden or it is switched off.
namespace Engine {

class ClipPlayer : public Component, public Animated {
public:
    const std::vector<std::shared_ptr<FrameClip>>& Clips() const { return clips_; }
    void SetClips(std::vector<std::shared_ptr<FrameClip>> clips) { clips_ = std::move(clips); }

    // At once and from the start, in place of all others. False, after a log line, when there is no such clip.
    bool Play(std::string_view clip = {});
    // When the others have ended; a looping one gives way at the end of its present run.
    bool Queue(std::string_view clip = {});
    void Stop();  // the pose stays
    // Writes the pose of that time at once, cut to the clip's length, and stays there.
    void Pose(float time, std::string_view clip = {});

    bool IsPlaying() const { return isPlaying_; }
    const FrameClip* Current() const { return current_.get(); }  // what plays or played last
    float Length(std::string_view clip = {}) const;              // 0 when there is no such clip
    float Time() const { return static_cast<float>(time_); }
    void SetTime(float time);
    void SetSpeed(float speed) { speed_ = speed; }

    template <class V>
    void Fields(V& v) {
        v("clips", clips_);
        v("speed", speed_);
        v("playsWhenShown", playsWhenShown_);
    }

    void Advance(float seconds) override;
    void TellNews() override;

protected:
    void OnEnable() override;
    void OnDisable() override { Leave(Kind::Clip); }

private:
    using ClipRef = std::shared_ptr<FrameClip>;
    ClipRef Find(std::string_view name) const;
    void Begin(const ClipRef& clip);
    void Write(double time);

    std::vector<ClipRef> clips_;
    float speed_ = 1;
    bool playsWhenShown_ = false;

    ClipRef current_;
    std::vector<std::function<void(float)>> writers_;  // one for each track of the current clip
    std::vector<ClipRef> queue_;
    std::vector<const FrameClip::Event*> passed_;
    bool isPlaying_ = false;
    int madeInFrame_ = 0;
    double time_ = 0;
    double told_ = -1;  // events up to here are passed
};

}  // namespace Engine
