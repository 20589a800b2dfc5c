#pragma once

#include <concepts>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/scene/Object.h"

// A callback that can be compared: two delegates are equal when they name the
// same member function of the same target, so a newly made one finds and
// removes its twin. One made from a lambda equals only its own copies. Calling
// a delegate whose target was a scene object and is destroyed does nothing.
namespace Engine {

template <class Signature>
class Delegate;

template <class... Args>
class Delegate<void(Args...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <class T, class Base>
    requires std::derived_from<T, Base> Delegate(T* target, void (Base::*function)(Args...)) {
        using Function = void (Base::*)(Args...);
        static_assert(sizeof(Function) <= sizeof function_);
        Base* base = target;
        target_ = base;
        std::memcpy(function_, &function, sizeof function);
        if constexpr (std::is_base_of_v<Object, T>) id_ = target->Id();
        call_ = [](const Delegate& self, Args... args) {
            Function function;
            std::memcpy(&function, self.function_, sizeof function);
            (static_cast<Base*>(self.target_)->*function)(std::forward<Args>(args)...);
        };
    }

    template <class F>
    requires(std::invocable<F&, Args...> && !std::same_as<std::remove_cvref_t<F>, Delegate>) Delegate(F function)
        : closure_(std::make_shared<std::function<void(Args...)>>(std::move(function))) {
        target_ = closure_.get();
        call_ = [](const Delegate& self, Args... args) { (*self.closure_)(std::forward<Args>(args)...); };
    }

    void operator()(Args... args) const {
        if (!call_ || (id_.generation != 0 && !Object::IsAlive(id_))) return;
        call_(*this, std::forward<Args>(args)...);
    }

    explicit operator bool() const { return call_ != nullptr; }
    friend bool operator==(const Delegate& a, const Delegate& b) {
        return a.target_ == b.target_ && a.id_ == b.id_ && std::memcmp(a.function_, b.function_, sizeof a.function_) == 0;
    }

private:
    void* target_ = nullptr;
    unsigned char function_[2 * sizeof(void*)] = {};
    ObjectId id_;
    std::shared_ptr<std::function<void(Args...)>> closure_;
    void (*call_)(const Delegate&, Args...) = nullptr;
};

}  // namespace Engine
