/*
 * Plays keyed clips on the player's node and those below it. Begin looks up a writer for each
 * track; Advance moves the time on, collects the events passed and writes the pose; TellNews later
 * calls those events on the components of the node. The time of a looping clip runs on without
 * wrapping and is folded into one run only for the pose, while told_ marks how far events have
 * been collected.
 */
#include "engine/motion/ClipPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/motion/ClipTargets.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

// A gap among the clips is a file that could not be read, and that was reported then.
void Miss(const ClipPlayer& player, const std::vector<std::shared_ptr<FrameClip>>& clips, std::string_view name) {
    if (std::ranges::count(clips, nullptr) == 0) LogError("{} has no clip '{}'", player.GetNode().Name(), name);
}

}  // namespace

ClipPlayer::ClipRef ClipPlayer::Find(std::string_view name) const {
    // An empty name means the first clip, which may itself be a gap and thus null.
    if (name.empty()) return clips_.empty() ? nullptr : clips_.front();
    auto found = std::ranges::find_if(clips_, [&](const ClipRef& clip) { return clip && clip->name == name; });
    return found == clips_.end() ? nullptr : *found;
}

bool ClipPlayer::Play(std::string_view name) {
    ClipRef clip = Find(name);
    if (!clip) {
        Miss(*this, clips_, name);
        return false;
    }
    // Cleared only once the clip is found, so a failed call leaves the current clip and its queue
    // running.
    queue_.clear();
    Begin(clip);
    return true;
}

bool ClipPlayer::Queue(std::string_view name) {
    if (!isPlaying_) return Play(name);
    ClipRef clip = Find(name);
    if (!clip) {
        Miss(*this, clips_, name);
        return false;
    }
    queue_.push_back(std::move(clip));
    return true;
}

void ClipPlayer::Stop() {
    isPlaying_ = false;
    queue_.clear();
}

void ClipPlayer::Pose(float time, std::string_view name) {
    ClipRef clip = Find(name);
    if (!clip) return;
    Stop();
    Begin(clip);
    // Begin has just switched playing on; a posed clip stands still and tells no events.
    isPlaying_ = false;
    time_ = std::clamp(time, 0.0f, clip->length);
    Write(time_);
}

float ClipPlayer::Length(std::string_view name) const {
    ClipRef clip = Find(name);
    return clip ? clip->length : 0;
}

void ClipPlayer::SetTime(float time) {
    time_ = time;
    // Events count only when later than told_, so a start at 0 needs -1 to include one at time 0.
    // After a jump to 2, events up to and including 2 are skipped.
    told_ = time > 0 ? time : -1;
}

void ClipPlayer::OnEnable() {
    Join(Kind::Clip);
    if (playsWhenShown_ && !clips_.empty()) Play();
}

void ClipPlayer::Begin(const ClipRef& clip) {
    isPlaying_ = true;
    // Advance adds no time in the frame that began the clip, so its first pose is the one at 0.
    madeInFrame_ = Clock::Frame();
    SetTime(0);
    current_ = clip;
    writers_.clear();
    for (const FrameClip::Track& track : clip->tracks) {
        Node* node = track.node.empty() ? &GetNode() : GetNode().Find(track.node);
        if (!node) LogError("{}: there is no node '{}' below {}", clip->name, track.node, GetNode().Name());
        // A missing node gets a writer that does nothing, because Write pairs writers and tracks
        // by index.
        writers_.push_back(node ? FindClipTarget(*node, track.channel, *clip) : [](float) {});
    }
}

void ClipPlayer::Advance(float seconds) {
    passed_.clear();  // left over when it was hidden before it could tell them
    if (!isPlaying_) return;
    double passes = madeInFrame_ == Clock::Frame() ? 0 : double{seconds} * speed_;
    time_ += passes;

    auto pass = [this](double until) {
        ForPassed(current_->events, current_->loops ? current_->length : 0, told_, until,
                  [this](const FrameClip::Event& event) { passed_.push_back(&event); });
        told_ = std::max(told_, until);
    };
    while (!queue_.empty()) {
        // The end of the run in which the frame began.
        double runs =
            current_->loops && current_->length > 0 ? std::floor(std::max(time_ - passes, 0.0) / current_->length) + 1 : 1;
        // For a loop of length 2 and a frame from 3.9 to 4.1, runs is floor(3.9 / 2) + 1 = 2 and
        // the end is 4; the remaining 0.1 goes to the next clip.
        double end = current_->length * runs;
        if (time_ < end) break;
        pass(end);
        Write(current_->length);
        // No more than this frame's time is carried over, even if SetTime had jumped far past the
        // end.
        double over = std::min(time_ - end, passes);
        ClipRef next = queue_.front();
        queue_.erase(queue_.begin());
        Begin(next);
        // Begin has set the time to 0. Both get the remainder, so the next round sees a frame that
        // began at 0 and may finish another short clip.
        time_ = passes = over;
    }
    pass(time_);
    if (current_->loops && current_->length > 0) return Write(std::fmod(time_, current_->length));
    // A looping clip of length 0 also comes here and ends at once, which keeps the fmod above from
    // dividing by zero.
    isPlaying_ = time_ < current_->length;
    time_ = std::min<double>(time_, current_->length);
    Write(time_);
}

void ClipPlayer::Write(double time) {
    for (std::size_t i = 0; i < writers_.size(); ++i) writers_[i](current_->tracks[i].keys.At(static_cast<float>(time)));
}

void ClipPlayer::TellNews() {
    if (passed_.empty()) return;
    Handle<ClipPlayer> self = this;
    // A listener may play something else or destroy the player.
    auto passed = std::exchange(passed_, {});
    // The events are bare pointers into the clips; this copy keeps those alive even if the
    // player's own list changes meanwhile.
    std::vector<ClipRef> keepsEvents = clips_;
    for (const FrameClip::Event* event : passed) {
        for (Component* component : std::vector(GetNode().Components().begin(), GetNode().Components().end())) {
            auto* events = dynamic_cast<ClipEvents*>(component);
            if (events && self) Guarded("clip event", [&] { event->call(*events); });
        }
    }
}

}  // namespace Engine
