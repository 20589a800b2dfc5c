/*
 * Measures one application step while 10,000 tweens run on 5000 nodes and 1000 routines sleep.
 * Their durations start at 1000 seconds, so the load stays the same over the measured steps.
 */
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Node.h"

using namespace Engine;

namespace {

class Sleeper : public Component {
public:
    Routine Sleep(float seconds) { co_await Seconds(seconds); }
};

}  // namespace

double Bench::TweensMs() {
    for (int i = 0; i < 5000; ++i) {
        Node* node = Node::Create("Node");
        MoveLocalTo(*node, {1, 2, 3}, 1000).SetLoops(-1, true);
        RotateLocalTo(*node, {0, 0, 90}, 1000).SetEase(Ease::InOutSine);
    }
    Sleeper* sleeper = Node::Create("Sleeper")->Add<Sleeper>();
    for (int i = 0; i < 1000; ++i) sleeper->StartRoutine(sleeper->Sleep(1000.0f + static_cast<float>(i)));
    // Keeps the work of the very first step out of the measurement.
    Application::Step();
    double middle = MiddleMs(500, [] { Application::Step(); });
    Application::Close();
    return middle;
}
