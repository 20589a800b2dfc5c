#pragma once

#include <string>

namespace Device {

// Switches the phone on: reads its profile and memory, puts its libraries and
// services in place, gives the screen its size. Once, before the first scene and
// after the packed resources are open. It speaks this language unless its profile
// names another.
void StartPhone(const std::string& language = "en");
// Everything as before the start; what the phone remembers stays on the disk. For tests.
void StopPhone();

std::string DesktopLanguage();  // "de_AT.UTF-8", or "nl:de" in order of preference; English when the desktop doesn't say

}  // namespace Device
