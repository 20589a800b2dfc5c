#pragma once

#include <functional>
#include <string>

#include "engine/files/Json.h"

// What the phone's libraries want the game to report for them. It comes as JSON; where nobody listens, it is not read.
namespace Platform::LibraryReports {

using SendEvent = std::function<void(const std::string& name, const Engine::Json::Members& values)>;
using SetProperty = std::function<void(const std::string& key, const std::string& value)>;

std::string TextOf(const Engine::Json& object, std::string_view member);  // empty without it

void PassEvent(const std::string& text, const SendEvent& send);
void PassProperty(const std::string& text, std::string_view keyMember, std::string_view valueMember, const SetProperty& set);

}  // namespace Platform::LibraryReports
