#pragma once

#include <array>
#include <concepts>
#include <string_view>
#include <type_traits>
#include <utility>

// Names of enumeration members, read from the compiler, so that no list of names
// stands beside the enumeration. Covers the values 0 to 128, so eight flags too; a longer
// enumeration says so: template <> inline constexpr int Engine::EnumLimit<Kind> = 400;
namespace Engine {

template <class E>
concept Enumeration = std::is_enum_v<E>;

template <Enumeration E>
constexpr int EnumLimit = 129;

namespace EnumDetail {

template <auto... Values>
constexpr std::string_view List() {
    return __PRETTY_FUNCTION__;
}

// From "... = {Data::Shop::OfferType::Easter, (Data::Shop::OfferType)5}; ...", where the second value has no member.
// All values in one go: a function for each would cost every source that reads an enumeration a sixth of a second.
template <Enumeration E, int... Values>
constexpr auto MakeNames(std::integer_sequence<int, Values...>) {
    std::array<std::string_view, sizeof...(Values)> names;
    std::string_view list = List<static_cast<E>(Values)...>();
    const char* at = list.data() + list.find(" = ") + 4;
    for (std::string_view& name : names) {
        const char* start = at;
        bool isMember = true;
        for (; *at != ',' && *at != '}' && !(at[0] == '>' && at[1] == ']'); ++at) {
            if (*at == ':') start = at + 1;
            if (*at == ':' || *at == ')') isMember = *at == ':';  // "<unnamed>::Fruit::Pear" is one, "(Fruit)5" is none
        }
        if (isMember) name = {start, static_cast<std::size_t>(at - start)};
        at += 2;
    }
    return names;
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
