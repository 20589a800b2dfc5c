#pragma once

#include <memory>

// A service of which there is one:
//
//   class LevelDataManager : public Utils::Singleton<LevelDataManager> { ... };
//
// Create makes it, stores it and calls Init; Destroy calls Release and lets it go.
// Creating it again first destroys the one before.
// Instance answers none before and after, which is how rules learn that there is
// no window, no page manager, no sound.
namespace Utils {

template <class T>
class Singleton {
public:
    static T* Instance() { return instance_.get(); }

    static void Create() {
        Destroy();
        instance_ = std::make_unique<T>();
        instance_->Init();
    }

    static void Destroy() {
        if (!instance_) return;
        instance_->Release();
        instance_.reset();
    }

    void Init() {}  // a service hides these two with its own
    void Release() {}

protected:
    Singleton() = default;
    ~Singleton() = default;

private:
    static inline std::unique_ptr<T> instance_;
};

}  // namespace Utils
