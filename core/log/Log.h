#pragma once

#include <fmt/args.h>

#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/Math.h"

// The game's error log. Expected failures are reported here, with the class in
// square brackets in front, and the caller gets a neutral answer; nothing is
// thrown. Silent until the launcher switches it on.
namespace Log {

class D {
public:
    static inline bool IsDebug = false;
    static inline Engine::LogKind FilterLogType = Engine::LogKind::Log;

    // "{0}" stands for the first argument. Without arguments the text is written as it stands.
    template <class... Args>
    static void Error(std::string_view message, const Args&... args) {
        if (!IsDebug || FilterLogType == Engine::LogKind::Exception) return;
        if constexpr (sizeof...(Args) == 0) {
            Engine::WriteLog(Engine::LogKind::Error, message);
        } else {
            fmt::dynamic_format_arg_store<fmt::format_context> store;
            (store.push_back(args), ...);
            Write(message, store);
        }
    }

private:
    static void Write(std::string_view message, const fmt::dynamic_format_arg_store<fmt::format_context>& args);
};

}  // namespace Log
