#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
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

    Routine(Routine&& other) noexcept : coroutine_(std::exchange(other.coroutine_, {})) {}
    ~Routine();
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
    explicit Until(std::function<bool()> holds) : holds(std::move(holds)) {}
    std::function<bool()> holds;
};

}  // namespace Engine
