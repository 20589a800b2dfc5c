#pragma once

#include <exception>
#include <string_view>
#include <utility>

// The border at which an error of one component, routine, tween or listener
// stops: it is logged, and the frame goes on with the next one. Only the engine
// draws this border; errors thrown on purpose reach the game code that called.
namespace Engine {

void LogCaught(std::string_view where, std::exception_ptr error);

// False when an error was caught.
template <class Call>
bool Guarded(std::string_view where, Call&& call) {
    try {
        std::forward<Call>(call)();
        return true;
    } catch (...) {
        LogCaught(where, std::current_exception());
        return false;
    }
}

}  // namespace Engine
