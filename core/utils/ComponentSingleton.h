#pragma once

#include "engine/scene/Node.h"

// A service that lives on a scene object, for its frames, pauses and routines:
//
//   class SoundManager : public Utils::ComponentSingleton<SoundManager> { ... };
//
// Instance answers none before Create and after Destroy.
namespace Utils {

template <class T, class Base = Engine::Component>
class ComponentSingleton : public Base {
public:
    static T* Instance() { return instance_.Get(); }
    static void Create(Engine::Node& node) { instance_ = node.Add<T>(); }
    static void Destroy() {
        if (T* instance = Instance()) instance->Component::Destroy();
        instance_ = nullptr;
    }

protected:
    // For one that is needed while it is being created, or that stands in a template.
    void BecomeInstance() { instance_ = static_cast<T*>(this); }

private:
    static inline Engine::Handle<T> instance_;
};

}  // namespace Utils
