#pragma once

#include <string_view>

namespace Engine {

// The name of a class without its namespaces: "ConfItem".
template <class T>
constexpr std::string_view TypeName() {
    std::string_view text = __PRETTY_FUNCTION__;  // "... [with T = Config::ConfItem; ...]"
    text.remove_prefix(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    return text.substr(text.rfind(':') + 1);
}

}  // namespace Engine
