#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Node.h"

namespace Device {

// The one page that this phone can show instead of a browser: a chick drifts home to its nest
// in a soap bubble, and burrs fly at it until a finger pops them. Whose bubble bursts flutters
// up and tries again. Sits on the template Phone/SaveChick and reads the finger itself, as the
// game below may have its own buttons switched off.
class SaveChick : public Engine::Component {
public:
    std::function<void(const std::string& path)> Say;  // "win" or "skip", once

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    enum class Mood { Calm, Scared, Glad };

    void StandBelowNotch();
    void Drift(float time);
    void FlutterUp(float time);
    void Land();
    Engine::Routine Rejoice();
    void SendBurr();
    void MoveBurrs(float time);
    void PopBurrAt(Engine::Vec2 finger);
    void ClearBurrs();
    void Place();
    void SetMood(Mood mood);
    void End(const char* path);

    Engine::Node *chick_ = nullptr, *bubble_ = nullptr, *skip_ = nullptr;
    std::vector<Engine::Node*> burrs_;
    Mood mood_ = Mood::Calm;
    float way_ = 0;  // 0: in the clouds, 1: in the nest
    float untilBurr_ = 1;
    float sway_ = 0;
};

}  // namespace Device
