#include "platform/LibraryReports.h"

namespace Platform::LibraryReports {

std::string TextOf(const Engine::Json& object, std::string_view member) {
    const Engine::Json* value = object.Find(member);
    return value ? value->ToText() : "";
}

void PassEvent(const std::string& text, const SendEvent& send) {
    constexpr const char* Name = "eventNameKey";
    if (!send) return;
    Engine::Json event = Engine::Json::Parse(text);
    std::string name = TextOf(event, Name);
    event.Remove(Name);
    if (const auto* values = event.As<Engine::Json::Members>()) send(name, *values);
}

void PassProperty(const std::string& text, std::string_view keyMember, std::string_view valueMember, const SetProperty& set) {
    if (!set) return;
    Engine::Json property = Engine::Json::Parse(text);
    set(TextOf(property, keyMember), TextOf(property, valueMember));
}

}  // namespace Platform::LibraryReports
