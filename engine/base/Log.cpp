#include "engine/base/Log.h"

#include <algorithm>
#include <cstdio>
#include <mutex>
#include <utility>
#include <vector>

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

constexpr const char* KindNames[] = {"error", "assert", "warning", "info", "exception"};

}  // namespace

void WriteLog(LogKind kind, std::string_view text) {
    std::lock_guard lock(mutex);
    std::fprintf(stderr, "%s: %.*s\n", KindNames[static_cast<int>(kind)], static_cast<int>(text.size()), text.data());
    if (inListener) return;
    inListener = true;
    LogLine line{kind, std::string(text), {}};
    for (const Listener& listener : std::vector(listeners)) listener.call(line);
    inListener = false;
}

int AddLogListener(std::function<void(const LogLine&)> listener) {
    std::lock_guard lock(mutex);
    listeners.push_back({++lastId, std::move(listener)});
    return lastId;
}

void RemoveLogListener(int id) {
    std::lock_guard lock(mutex);
    std::erase_if(listeners, [id](const Listener& listener) { return listener.id == id; });
}

}  // namespace Engine
