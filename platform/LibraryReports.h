#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/files/Json.h"

// What the phone's libraries say: plain answers, and what the game is to report for them. The latter comes as JSON;
// where nobody listens, it is not read.
namespace Platform::LibraryReports {

using SendEvent = std::function<void(const std::string& name, const Engine::Json::Members& values)>;
using SetProperty = std::function<void(const std::string& key, const std::string& value)>;

std::optional<bool> VerdictOf(std::string_view text);                     // "True", "false"; libraries differ in their capitals
std::string TextOf(const Engine::Json& object, std::string_view member);  // empty without it

void PassEvent(const std::string& text, const SendEvent& send);
void PassProperty(const std::string& text, std::string_view keyMember, std::string_view valueMember, const SetProperty& set);

}  // namespace Platform::LibraryReports
