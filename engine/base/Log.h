#pragma once

#include <fmt/core.h>

#include <functional>
#include <string>
#include <string_view>

// The engine's own log: one line per event on the error stream, and to every
// listener. The game's log, Log::D, writes through it.
namespace Engine {

enum class LogKind { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

struct LogLine {
    LogKind kind;
    std::string text;
    std::string stack;  // where a fault came from; empty for other lines
};

// From any thread. A line written by a listener reaches no listener.
void WriteLog(LogKind kind, std::string_view text);

// Keeps the kinds behind this one off the error stream, except for exceptions. Listeners hear them all.
void SetLogFilter(LogKind lastShown);

// Returns a number that takes the listener out again.
int AddLogListener(std::function<void(const LogLine&)> listener);
void RemoveLogListener(int listener);

template <class... Args>
void LogError(fmt::format_string<Args...> text, Args&&... args) {
    WriteLog(LogKind::Error, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void LogInfo(fmt::format_string<Args...> text, Args&&... args) {
    WriteLog(LogKind::Log, fmt::format(text, std::forward<Args>(args)...));
}

}  // namespace Engine
