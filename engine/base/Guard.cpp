/*
 * Turns a caught exception into one log line. Rethrowing is how the type behind the pointer is
 * found, so error must hold an exception.
 */
#include "engine/base/Guard.h"

#include <fmt/format.h>

#include "engine/base/Log.h"

namespace Engine {

void LogCaught(std::string_view where, std::exception_ptr error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& caught) {
        WriteLog(LogKind::Exception, fmt::format("{}: {}", where, caught.what()));
    } catch (...) {
        WriteLog(LogKind::Exception, fmt::format("{}: unknown error", where));
    }
}

}  // namespace Engine
