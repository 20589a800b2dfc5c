#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <type_traits>
#include <utility>

// A function that goes on over several frames:
//
//   Routine Page::CountDown(int from) {
//       for (int left = from; left > 0; --left) {
//           label_->SetText(left);
//           co_await Seconds(1);
//       }
//       co_await StartRoutine(FadeOut());
//   }
//
// Started with Component::StartRoutine. Take arguments by value: the caller's are gone after the first wait.
namespace Engine {

class Routine {
public:
    struct promise_type;
    using Coroutine = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : coroutine_(other.Release()) {}
    ~Routine() {
        if (coroutine_) coroutine_.destroy();
    }
    Coroutine Release() { return std::exchange(coroutine_, {}); }

private:
    explicit Routine(Coroutine coroutine) : coroutine_(coroutine) {}
    Coroutine coroutine_;
};

// Looks at a started routine. Stopping one that has ended does nothing. Awaiting
// it goes on in the frame after it ended, and passes its error on.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::uint64_t id) : id_(id) {}
    bool IsRunning() const;
    void Stop();
    std::uint64_t Id() const { return id_; }

private:
    std::uint64_t id_ = 0;
};

// What a routine can wait for, besides another routine. Waits hold no state of
// a run: one object serves many routines.
struct NextFrame {};
struct EndOfFrame {};
struct Seconds {  // of game time; 0 or less: next frame
    explicit Seconds(float seconds) : seconds(seconds) {}
    float seconds;
};
struct Until {  // asked once a frame
    template <class F>
    explicit Until(F&& condition) : holds(std::forward<F>(condition)) {
        // GCC 12 destroys a closure that is written inside co_await twice.
        static_assert(std::is_lvalue_reference_v<F> || std::is_trivially_destructible_v<F>,
                      "Capture by reference, as in co_await Until([&] { ... }), or give the condition a name first");
    }
    std::function<bool()> holds;
};

// What the compiler asks of a coroutine. A routine only notes what it waits for;
// the frame loop looks at it and goes on with the routine when the time has come.
struct Routine::promise_type {
    enum class Wait { Frame, Time, Condition, OtherRoutine, FrameEnd };

    Wait wait = Wait::Frame;
    float seconds = 0;
    std::function<bool()> holds;
    RoutineHandle other;
    std::exception_ptr error;  // its own, or one that it is handed when it goes on

    struct Pause {
        promise_type& promise;
        bool await_ready() const noexcept { return false; }
        void await_suspend(Coroutine) const noexcept {}
        void await_resume() const {
            if (promise.error) std::rethrow_exception(std::exchange(promise.error, {}));
        }
    };

    Pause await_transform(NextFrame) { return WaitFor(Wait::Frame); }
    Pause await_transform(EndOfFrame) { return WaitFor(Wait::FrameEnd); }
    Pause await_transform(Seconds wanted) {
        seconds = wanted.seconds;
        return WaitFor(Wait::Time);
    }
    Pause await_transform(Until until) {
        holds = std::move(until.holds);
        return WaitFor(Wait::Condition);
    }
    Pause await_transform(RoutineHandle awaited) {
        other = awaited;
        return WaitFor(Wait::OtherRoutine);
    }

    Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
    std::suspend_always initial_suspend() const noexcept { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    void return_void() const {}
    void unhandled_exception() { error = std::current_exception(); }

private:
    Pause WaitFor(Wait kind) {
        wait = kind;
        return {*this};
    }
};

}  // namespace Engine
