#pragma once

#include <cmath>
#include <vector>

// What moves by authored keys: clips and puppets. Late in the frame, after every
// tween, all that are active go on in time and take their pose; only then their
// news are told, so a listener finds everything where this frame shows it.
namespace Engine {

class Animated {
public:
    virtual void Advance(float seconds) = 0;
    virtual void TellNews() = 0;

    // Clips go first: they may move the node that a puppet stands on.
    enum class Kind { Clip, Puppet };
    void Join(Kind kind);
    void Leave(Kind kind);

    static void AdvanceAll();  // once a frame
    static void JoinFrame();

protected:
    ~Animated() = default;
};

// Calls tell with each event passed between two times, over as many runs as lie
// between. `length` is that of a run, 0 for something that is played once.
template <class Event, class Tell>
void ForPassed(const std::vector<Event>& events, double length, double from, double until, Tell&& tell) {
    if (events.empty()) return;
    double start = length > 0 && from > 0 ? std::floor(from / length) * length : 0;
    do {
        for (const Event& event : events) {
            double at = start + event.time;
            if (at > from && at <= until) tell(event);
        }
        start += length;
    } while (length > 0 && start <= until);
}

}  // namespace Engine
