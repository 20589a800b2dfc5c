/*
 * Plays animations on a skeleton and draws the pose that results. Advance moves the time of each
 * track, changes to queued entries that are due and collects the events passed. TellNews hands
 * these to the listeners and must come before the next Advance, which forgets what is left. To
 * draw, FillMesh has Move combine the tracks into one pose for each part, places the parts from
 * parent to child and adds their pictures from back to front. Entries and collected events point
 * into the skeleton, so a new skeleton clears both.
 */
#include "engine/motion/SkeletonAnimator.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Guard.h"
#include "engine/draw/Mesh.h"
#include "engine/scene/Placement.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

using Channel = Skeleton::Channel;

float Wrapped(double time, float period) { return period > 0 ? static_cast<float>(std::fmod(time, period)) : 0; }

// Inside another animation. Its end counts as its end, not as the next beginning: a
// chest that opened once stays open.
float Repeated(double time, float period) {
    // With a period of 2, time 4.5 gives 0.5 and time 4 gives 2, while time 0 stays 0.
    float inside = Wrapped(time, period);
    return inside == 0 && time > 0 ? period : inside;
}

// Turned and swollen around the joint, then moved on.
Placement Place(Vec2 joint, float turn, Vec2 scale, Vec2 shift) {
    float angle = turn * std::numbers::pi_v<float> / 180;
    float sine = std::sin(angle), cosine = std::cos(angle);
    Placement place;
    place.xAxis = Vec2{cosine, sine} * scale.x;
    place.yAxis = Vec2{-sine, cosine} * scale.y;
    // Chosen so that the joint itself lands on joint + shift, whatever the turn and scale. With
    // the joint at (10, 0) and a turn of 90 the origin is (10, -10), and the point (20, 0) goes to
    // (10, 10).
    place.origin = joint + shift - place.xAxis * joint.x - place.yAxis * joint.y;
    return place;
}

// Applies inner first, then outer. The axes are directions and take no origin; only the origin
// goes through the whole of outer.
Placement Within(const Placement& outer, const Placement& inner) {
    Placement place;
    place.xAxis = outer.xAxis * inner.xAxis.x + outer.yAxis * inner.xAxis.y;
    place.yAxis = outer.xAxis * inner.yAxis.x + outer.yAxis * inner.yAxis.y;
    place.origin = outer.Apply(inner.origin);
    return place;
}

}  // namespace

// --- what it wears

void SkeletonLook::SetSkeleton(std::shared_ptr<Skeleton> skeleton) {
    // The tracks still point into the old skeleton until Reset clears them, so nothing may read
    // them in between. The skin's name belonged to the old one as well.
    skeleton_ = std::move(skeleton);
    skin_.clear();
    Reset();
}

void SkeletonLook::SetSkin(std::string_view name) {
    // Called only because it throws: an unknown name leaves the present skin as it is.
    if (skeleton_) skeleton_->FindSkin(name);
    skin_ = name;
    Reset();
}

void SkeletonLook::CheckSkin() {
    if (!skeleton_) return;
    // FillMesh looks the name up each time it draws, so an unknown one gives way to the empty
    // name, the first skin.
    if (!Guarded("template", [&] { skeleton_->FindSkin(skin_); })) skin_.clear();
}

void SkeletonLook::Reset() {
    color_.a = 1;
    OnReset();
    OnLookChanged();
}

void SkeletonLook::SetColor(Color color) {
    if (color == color_) return;
    color_ = color;
    OnLookChanged();
}

void SkeletonLook::FillMesh(Mesh& mesh, float unit) const {
    if (!skeleton_) return;
    const std::vector<Skeleton::Part>& parts = skeleton_->Parts();
    const Skeleton::Skin& skin = skeleton_->FindSkin(skin_);
    std::vector<Pose> poses(parts.size());
    Move(poses);

    std::vector<Placement> places(parts.size());
    for (int i : skeleton_->ParentsFirst()) {
        const Skeleton::Part& part = parts[i];
        Pose& pose = poses[i];
        places[i] = Place(part.joint, pose.turn, pose.scale, pose.shift);
        if (part.parent < 0) continue;
        places[i] = Within(places[part.parent], places[i]);
        // The parent's alpha already holds that of its own parents: 0.5 on 0.5 gives 0.25. Colour
        // is not handed down, nor is the alpha of the parent's look.
        pose.tint.a *= poses[part.parent].tint.a;
    }

    // A part that comes forward by one stands in front of its neighbour, not level with it.
    auto depth = [&](int i) {
        // Part 2 with order 1 gets 3.5 and stands between parts 3 and 4; with order -1 it gets
        // 0.5, between 0 and 1.
        return static_cast<float>(i) + poses[i].order + (poses[i].order > 0 ? 0.5f : poses[i].order < 0 ? -0.5f : 0);
    };
    std::vector<int> order(parts.size());
    for (std::size_t i = 0; i < order.size(); ++i) order[i] = static_cast<int>(i);
    std::ranges::stable_sort(order, {}, depth);

    for (int i : order) {
        const Pose& pose = poses[i];
        const Skeleton::Look& look = skin.looks[i];
        // One number fits whichever skin is worn, as each skin lists its pictures in the same
        // order.
        const SpriteRef& picture = skin.pictures[pose.show == Skeleton::AtRest ? look.picture : static_cast<int>(pose.show)];
        Color color = look.tint * pose.tint * color_;
        if (!picture || color.a <= 0) continue;
        Rect rest = Skeleton::PlaceOf(*picture);
        Vec2 low{rest.x, rest.y}, high{rest.x + rest.width, rest.y + rest.height};
        const Placement& place = places[i];
        mesh.Use(picture->texture);
        Vec2 corners[4] = {low, {low.x, high.y}, high, {high.x, low.y}};
        for (Vec2& corner : corners) corner = place.Apply(corner) * unit;
        mesh.AddQuad(corners, picture->area, color);
    }
}

// --- what it plays

void SkeletonAnimator::Entry::SetTime(float seconds) {
    time_ = seconds;
    // After a jump to 3 the events are counted from 3, so those skipped are not told. For 0 it is
    // -1, so that an event at 0 still lies ahead.
    passed_ = seconds > 0 ? seconds : -1;
}

SkeletonAnimator::Entry SkeletonAnimator::Make(std::string_view animation, bool loop) const {
    if (!GetSkeleton()) throw std::runtime_error(fmt::format("no skeleton to play '{}'", animation));
    Entry entry;
    entry.animation_ = &GetSkeleton()->FindAnimation(animation);
    entry.loops_ = loop;
    entry.madeInFrame_ = Clock::Frame();
    return entry;
}

SkeletonAnimator::Entry& SkeletonAnimator::Play(int track, std::string_view animation, bool loop) {
    // Made before the track is touched, so an unknown animation throws and leaves the track
    // playing.
    Entry entry = Make(animation, loop);
    Track& played = tracks_[track];
    // Taken as seen now, even in the middle of a glide, and before the entries go. An empty track
    // gives no pose, and the new animation starts without a glide.
    played.before = PoseOf(played);
    played.entries.clear();
    OnLookChanged();
    return played.entries.emplace_back(entry);
}

SkeletonAnimator::Entry& SkeletonAnimator::Queue(int track, std::string_view animation, bool loop, float delay) {
    Entry entry = Make(animation, loop);
    std::list<Entry>& entries = tracks_[track].entries;
    if (!entries.empty()) {
        const Entry& before = entries.back();
        // Lets a loop finish its round: with length 2 at time 5 this is the third run, so the next
        // begins at 6. A delay counts from the start of the entry before, not from its end.
        double runs = before.loops_ && before.Length() > 0 ? std::floor(before.time_ / before.Length()) + 1 : 1;
        entry.begins_ = delay > 0 ? delay : static_cast<float>(before.Length() * runs);
    }
    return entries.emplace_back(entry);
}

SkeletonAnimator::Entry* SkeletonAnimator::Current(int track) {
    auto found = tracks_.find(track);
    return found == tracks_.end() || found->second.entries.empty() ? nullptr : &found->second.entries.front();
}

void SkeletonAnimator::Clear(int track) {
    tracks_.erase(track);
    OnLookChanged();
}

void SkeletonAnimator::ClearAll() {
    tracks_.clear();
    OnLookChanged();
}

void SkeletonAnimator::OnReset() {
    tracks_.clear();
    passed_.clear();
    PlayStart();
}

void SkeletonAnimator::PlayStart() {
    if (GetSkeleton() && !start_.empty()) Play(0, start_, startLoops_);
}

void SkeletonAnimator::Advance(float seconds) {
    passed_.clear();  // left over when it was hidden before it could tell them
    for (auto& [number, track] : tracks_) {
        if (!track.entries.empty()) Advance(track, double{seconds} * timeScale_);
    }
    if (!tracks_.empty()) OnLookChanged();
}

void SkeletonAnimator::Advance(Track& track, double seconds) {
    std::list<Entry>& entries = track.entries;
    // What was started in this frame counts from the next one.
    if (entries.front().madeInFrame_ == Clock::Frame()) seconds = 0;
    entries.front().time_ += seconds;
    if (timeScale_ == 0 && entries.front().time_ == 0) track.before.clear();  // frozen, it would never glide there
    while (entries.size() > 1) {
        Entry& next = *std::next(entries.begin());
        // Say the next begins at 2 and this step of 0.3 leads from 1.9 to 2.2: the old entry tells
        // its events up to 2, its pose there is kept for the glide, and the next starts at 0.2.
        double over = entries.front().time_ - next.begins_;
        if (over < 0) break;
        NotePassed(entries.front(), next.begins_);
        entries.front().time_ = next.begins_;
        track.before = PoseOf(track);
        entries.pop_front();
        // Never starts further in than this step is long: queued for 2 when the time was already
        // 5, it does not begin 3 seconds late.
        next.time_ = next.madeInFrame_ == Clock::Frame() ? 0 : std::min(over, seconds);
    }
    NotePassed(entries.front(), entries.front().time_);
}

void SkeletonAnimator::NotePassed(Entry& entry, double until) {
    ForPassed(entry.animation_->events, entry.loops_ ? entry.Length() : 0, entry.passed_, until,
              [this](const Skeleton::Event& event) { passed_.push_back(&event); });
    entry.passed_ = std::max(entry.passed_, until);
}

void SkeletonAnimator::TellNews() {
    // Listeners may play, clear or change the skeleton, so nothing here is looked at twice.
    std::shared_ptr<Skeleton> keepsEvents = GetSkeleton();
    std::vector<Entry> started;
    for (auto& [number, track] : tracks_) {
        std::list<Entry>& entries = track.entries;
        // The flag is set while collecting, so an entry is announced once. Copies are kept because
        // a listener may empty the list.
        if (!entries.empty() && !std::exchange(entries.front().isAnnounced_, true)) started.push_back(entries.front());
    }
    for (const Entry& entry : started) Started(entry);
    for (const Skeleton::Event* event : std::exchange(passed_, {})) EventPassed(*event);
}

void SkeletonAnimator::Move(std::vector<Pose>& poses) const {
    for (const auto& [number, track] : tracks_) {
        if (track.entries.empty()) continue;
        if (track.before.empty() || track.entries.front().time_ >= GetSkeleton()->GlideTime()) {
            Move(track.entries.front(), poses);
            continue;
        }
        // Mixed on its own first, because the pose before belongs to this track alone; then it
        // joins the others as the channels do.
        std::vector<Pose> gliding = PoseOf(track);
        for (std::size_t i = 0; i < poses.size(); ++i) {
            poses[i].turn += gliding[i].turn;
            poses[i].shift = poses[i].shift + gliding[i].shift;
            poses[i].scale = {poses[i].scale.x * gliding[i].scale.x, poses[i].scale.y * gliding[i].scale.y};
            poses[i].tint = poses[i].tint * gliding[i].tint;
            poses[i].order += gliding[i].order;
            if (gliding[i].show != Skeleton::AtRest) poses[i].show = gliding[i].show;
        }
    }
}

// As it is seen: between the pose before and that of the present animation. What is shown and in which order
// changes at once.
std::vector<SkeletonLook::Pose> SkeletonAnimator::PoseOf(const Track& track) const {
    if (track.entries.empty()) return {};
    const Entry& entry = track.entries.front();
    std::vector<Pose> poses(GetSkeleton()->Parts().size());
    Move(entry, poses);
    const float glide = GetSkeleton()->GlideTime();
    // A glide time of 0 also ends here once the entry's time is 0 or more, before the division.
    if (track.before.empty() || entry.time_ >= glide) return poses;
    const float progress = static_cast<float>(entry.time_) / glide;
    for (std::size_t i = 0; i < poses.size(); ++i) {
        const Pose& before = track.before[i];
        // Takes the shorter way round: from 350 to 10 the remainder is 20, so halfway stands at
        // 360 and not at 180.
        poses[i].turn = before.turn + std::remainder(poses[i].turn - before.turn, 360.0f) * progress;
        poses[i].shift = Mix(before.shift, poses[i].shift, progress);
        poses[i].scale = Mix(before.scale, poses[i].scale, progress);
        poses[i].tint = Mix(before.tint, poses[i].tint, progress);
    }
    return poses;
}

void SkeletonAnimator::Move(const Entry& entry, std::vector<Pose>& poses) {
    // A loop starts over, anything else holds its last moment.
    double time = entry.loops_ ? Wrapped(entry.time_, entry.Length()) : std::min<double>(entry.time_, entry.Length());
    for (const Skeleton::Motion& motion : entry.animation_->motions) {
        Pose& pose = poses[motion.part];
        float value = motion.keys.At(motion.period > 0 ? Repeated(time, motion.period) : static_cast<float>(time));
        switch (motion.channel) {
            case Channel::Turn: pose.turn += value; break;
            case Channel::X: pose.shift.x += value; break;
            case Channel::Up: pose.shift.y += value; break;
            case Channel::ScaleX: pose.scale.x *= value; break;
            case Channel::ScaleY: pose.scale.y *= value; break;
            case Channel::Alpha: pose.tint.a *= value; break;
            case Channel::Red: pose.tint.r *= value; break;
            case Channel::Green: pose.tint.g *= value; break;
            case Channel::Blue: pose.tint.b *= value; break;
            case Channel::Show:
                // The last motion that shows something wins, which is why the order of the motions
                // matters here.
                if (value != Skeleton::AtRest) pose.show = value;
                break;
            case Channel::Order: pose.order += value; break;
        }
    }
}

}  // namespace Engine
