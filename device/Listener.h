#pragma once

#include <functional>
#include <string>

#include "device/Messages.h"
#include "engine/scene/Scene.h"

namespace Device {

// A receiver on a node of its own, for a service that is no component itself. It lasts as long as the application.
class Listener : public Engine::Component, public Receiver {
public:
    static Listener& Create(const std::string& name) {
        Engine::Node* node = Engine::Node::Create(name);
        Engine::Scene::KeepOnLoad(*node);
        return *node->Add<Listener>();
    }

    Listener& On(std::string method, std::function<void(const std::string& text)> call) {
        Takes(std::move(method), std::move(call));
        return *this;
    }
};

}  // namespace Device
