/*
 * Turns reports that arrive as text into values and callback calls. PassEvent and PassProperty
 * parse JSON and read members through TextOf, which gives an empty string for a missing one;
 * without a callback they do nothing.
 */
#include "platform/LibraryReports.h"

#include <algorithm>
#include <cctype>

namespace Platform::LibraryReports {

std::optional<bool> VerdictOf(std::string_view text) {
    // Only the text is lowered, so the words must be given in lower case: "TRUE" matches "true",
    // but "true1" does not, as the lengths differ. The unsigned char matters because tolower is
    // undefined for negative values other than EOF.
    auto is = [text](std::string_view word) {
        return std::ranges::equal(text, word, [](unsigned char a, unsigned char b) { return std::tolower(a) == b; });
    };
    return is("true") ? std::optional(true) : is("false") ? std::optional(false) : std::nullopt;
}

std::string TextOf(const Engine::Json& object, std::string_view member) {
    const Engine::Json* value = object.Find(member);
    return value ? value->ToText() : "";
}

void PassEvent(const std::string& text, const SendEvent& send) {
    constexpr const char* Name = "eventNameKey";
    if (!send) return;
    Engine::Json event = Engine::Json::Parse(text);
    std::string name = TextOf(event, Name);
    // The name is taken out first, so that it is not sent a second time among the values.
    event.Remove(Name);
    if (const auto* values = event.As<Engine::Json::Members>()) send(name, *values);
}

void PassProperty(const std::string& text, std::string_view keyMember, std::string_view valueMember, const SetProperty& set) {
    if (!set) return;
    Engine::Json property = Engine::Json::Parse(text);
    set(TextOf(property, keyMember), TextOf(property, valueMember));
}

}  // namespace Platform::LibraryReports
