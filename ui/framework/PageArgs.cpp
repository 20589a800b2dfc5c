/*
 * Words the log entry for an argument of the wrong type, with both types readable.
 */
#include "ui/framework/PageArgs.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

#include "engine/base/Log.h"

namespace UI {
namespace {

std::string NameOf(const std::type_info& type) {
    int status = 0;
    // __cxa_demangle allocates with malloc, hence free; on failure it gives null and the raw name
    // is used.
    std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    return name ? name.get() : type.name();
}

}  // namespace

void PageArgs::LogOtherType(std::size_t index, const std::type_info& wanted) const {
    Engine::LogError("[PageArgs] Argument {} is {}, the page wants {}", index, NameOf(values_[index].any_.type()),
                     NameOf(wanted));
}

}  // namespace UI
