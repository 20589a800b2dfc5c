#pragma once

#include <array>
#include <concepts>
#include <string_view>
#include <type_traits>
#include <utility>

// Names of enumeration members, read from the compiler, so that no list of names
// stands beside the enumeration. Covers the values 0 to 127; a longer enumeration
// says so: template <> constexpr int Engine::EnumLimit<Kind> = 400;
namespace Engine {

template <class E>
concept Enumeration = std::is_enum_v<E>;

template <Enumeration E>
constexpr int EnumLimit = 128;

namespace EnumDetail {

// "... [with auto Value = Data::Shop::OfferType::Easter; ...]"; a value without a member shows as "(Type)5".
template <auto Value>
constexpr std::string_view NameOf() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("Value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    if (text.find(')') != text.npos) return {};
    return text.substr(text.rfind(':') + 1);
}

template <Enumeration E, int... Values>
constexpr auto MakeNames(std::integer_sequence<int, Values...>) {
    return std::array<std::string_view, sizeof...(Values)>{NameOf<static_cast<E>(Values)>()...};
}

template <Enumeration E>
constexpr auto Names = MakeNames<E>(std::make_integer_sequence<int, EnumLimit<E>>{});

}  // namespace EnumDetail

// Empty for a value without a member.
template <Enumeration E>
constexpr std::string_view EnumName(E value) {
    auto number = static_cast<long long>(value);
    return number >= 0 && number < EnumLimit<E> ? EnumDetail::Names<E>[number] : std::string_view{};
}

// The member of exactly that name; the value 0 when there is none.
template <Enumeration E>
constexpr E EnumValue(std::string_view name) {
    for (int number = 0; number < EnumLimit<E> && !name.empty(); ++number) {
        if (EnumDetail::Names<E>[number] == name) return static_cast<E>(number);
    }
    return E{};
}

}  // namespace Engine
