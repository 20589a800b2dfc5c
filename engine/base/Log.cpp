/*
 * Writes log lines to the error stream and hands them to listeners. One mutex guards the
 * listeners, the filter and the set of reasons already told, and it stays locked while listeners
 * run, so other threads wait for them. It is recursive because a listener may itself log, or add
 * and remove listeners.
 */
#include "engine/base/Log.h"

#include <execinfo.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <mutex>
#include <set>
#include <utility>
#include <vector>

#include "engine/base/Guard.h"

namespace Engine {
namespace {

struct Listener {
    int id;
    std::function<void(const LogLine&)> call;
};

std::recursive_mutex mutex;
std::vector<Listener> listeners;
int lastId = 0;
bool inListener = false;
LogKind filter = LogKind::Log;

// One line for each call; addr2line tells the place in the source.
std::string Stack() {
    void* calls[32];
    int count = backtrace(calls, 32);
    // backtrace_symbols returns one allocated block, freed as a whole, or null, which the loop
    // below checks.
    std::unique_ptr<char*, void (*)(void*)> names(backtrace_symbols(calls, count), std::free);
    std::string stack;
    constexpr int OwnCalls = 2;
    for (int i = OwnCalls; names && i < count; ++i) stack.append(names.get()[i]) += '\n';
    return stack;
}

constexpr const char* KindNames[] = {"error", "assert", "warning", "info", "exception"};

// "cannot write FILE: REASON" comes from everybody who tries, again and again: a full or locked disk is told once.
bool IsToldAlready(std::string_view text) {
    static std::set<std::string, std::less<>> reasons;
    std::size_t place = text.find("cannot write "), reason = text.rfind(": ");
    if (place == text.npos || reason == text.npos || reason < place) return false;
    // "cannot write a: disk full" stores ": disk full", so the same reason for file b is held
    // back.
    return !reasons.emplace(text.substr(reason)).second;
}

bool IsShown(LogKind kind, std::string_view text) {
    // With the filter at Warning, errors, asserts, warnings and exceptions show; at Exception,
    // exceptions alone.
    bool isWanted = kind == LogKind::Exception || (kind <= filter && filter != LogKind::Exception);
    // The filter is asked first, so a line it hides doesn't use up its reason.
    return isWanted && !IsToldAlready(text);
}

}  // namespace

void WriteLog(LogKind kind, std::string_view text) {
    std::lock_guard lock(mutex);
    if (IsShown(kind, text))
        std::fprintf(stderr, "%s: %.*s\n", KindNames[static_cast<int>(kind)], static_cast<int>(text.size()), text.data());
    if (inListener || listeners.empty()) return;
    inListener = true;
    bool isFault = kind != LogKind::Log && kind != LogKind::Warning;
    LogLine line{kind, std::string(text), isFault ? Stack() : ""};
    // The copy lets listeners add or remove entries during the walk. If one throws, Guarded logs
    // that through WriteLog again, and inListener keeps it from going round in circles.
    for (const Listener& listener : std::vector(listeners)) Guarded("Log listener", [&] { listener.call(line); });
    inListener = false;
}

void SetLogFilter(LogKind lastShown) {
    std::lock_guard lock(mutex);
    filter = lastShown;
}

int AddLogListener(std::function<void(const LogLine&)> listener) {
    std::lock_guard lock(mutex);
    listeners.push_back({++lastId, std::move(listener)});
    // Ids count up from 1 and aren't given out again after a removal.
    return lastId;
}

void RemoveLogListener(int id) {
    std::lock_guard lock(mutex);
    std::erase_if(listeners, [id](const Listener& listener) { return listener.id == id; });
}

}  // namespace Engine
