#include "events/activity/WaitQueue.h"

#include <algorithm>
#include <iterator>

#include "engine/time/Clock.h"

namespace Data::Activity {
namespace {

// By the seconds that are left: how long not to look at the clock.
struct Wait {
    std::int64_t upTo;
    float countdown;
};
constexpr Wait Waits[] = {{10, 1}, {60, 10}, {600, 60}, {1800, 600}, {3600, 1800}, {INT64_MAX, 3600}};

}  // namespace

void WaitQueue::Enqueue(ActivityRef event) {
    std::erase_if(events_, [&](const ActivityRef& other) { return other->Type == event->Type; });
    auto later = std::ranges::upper_bound(events_, (*event).*time_, {}, [this](const ActivityRef& e) { return (*e).*time_; });
    events_.insert(later, std::move(event));
    timer_ = 0;
}

void WaitQueue::Remove(const OneActivityData& event) {
    std::erase_if(events_, [&](const ActivityRef& other) { return other.Get() == &event; });
}

std::vector<ActivityRef> WaitQueue::TakeAll() {
    timer_ = 0;
    return std::exchange(events_, {});
}

bool WaitQueue::HasDue() const {
    return !events_.empty() && (*events_.front()).*time_ <= Engine::Clock::Now().SecondsSince1970();
}

ActivityRef WaitQueue::Poll(float frameTime) {
    if (events_.empty()) return nullptr;
    timer_ -= frameTime;
    if (timer_ > 0) return nullptr;
    ActivityRef first = events_.front();
    std::int64_t secondsLeft = (*first).*time_ - Engine::Clock::Now().SecondsSince1970();
    if (secondsLeft < 0) return first;
    WaitFor(secondsLeft);
    return nullptr;
}

// A long wait is followed by a look a second later, unless there is still longer to wait.
void WaitQueue::WaitFor(std::int64_t secondsLeft) {
    auto wait = std::ranges::find_if(Waits, [=](const Wait& w) { return secondsLeft <= w.upTo; });
    int level = static_cast<int>(wait - std::begin(Waits));
    timerLevel_ = timerLevel_ < level ? level : 0;
    timer_ = Waits[timerLevel_].countdown;
}

}  // namespace Data::Activity
