#pragma once

#include <optional>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/scene/Node.h"

namespace Utils {

// One tween of its node, written in a template and played by a TweenGroup. Each play
// begins where the first one began.
class TweenAnimation : public Engine::Component {
public:
    enum class Kind { Move, Scale, Turn, Fade };  // a fade takes all below the node with it

    Engine::Tween Restart();

    template <class V>
    void Fields(V& v) {
        v("kind", kind_);
        v("to", to_);
        v("alpha", alpha_);
        v("seconds", seconds_);
        v("delay", delay_);
        v("ease", ease_);
    }

private:
    Engine::Vec3 Read() const;
    void Write(Engine::Vec3 value) const;

    Kind kind_ = Kind::Move;
    Engine::Vec3 to_;  // below the parent: a place, a scale or three angles
    float alpha_ = 0;  // where a fade ends
    float seconds_ = 1, delay_ = 0;
    Engine::Ease ease_ = Engine::Ease::OutQuad;

    std::optional<Engine::Vec3> from_;
    Engine::Tween tween_;
};

// Plays lists of tweens that its template names, those of a list side by side. When the
// last of a list has ended, the list "loop" follows, again and again.
class TweenGroup : public Engine::Component {
public:
    void PlayStart() { Play(start_); }
    void PlayEnd() { Play(end_); }
    void Rewind() { Play(rewind_); }

    template <class V>
    void Fields(V& v) {
        v("start", start_);
        v("loop", loop_);
        v("end", end_);
        v("rewind", rewind_);
    }

private:
    using List = std::vector<Engine::Handle<TweenAnimation>>;
    void Play(const List& list);

    List start_, loop_, end_, rewind_;
};

}  // namespace Utils
