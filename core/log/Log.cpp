#include "core/log/Log.h"

#include <fmt/format.h>

namespace Log {

void D::Write(std::string_view message, const fmt::dynamic_format_arg_store<fmt::format_context>& args) {
    try {
        Engine::WriteLog(Engine::LogKind::Error, fmt::vformat(message, args));
    } catch (const fmt::format_error&) {
        Engine::WriteLog(Engine::LogKind::Error, message);  // a broken placeholder stays as written
    }
}

}  // namespace Log
