#pragma once

#include <functional>
#include <string>

namespace Device {

// The library that other services of the same vendor need, and its crash
// reporter, which writes to errors.log in the data directory. Whatever goes
// wrong in here stays in here.
class AppServices {
public:
    static constexpr int Available = 0;

    static void CheckDependencies(std::function<void(int status)> then);  // comes on a thread of its own
    static void SetUserId(const std::string& id);
    static void Report(const std::string& error);  // one that the game survived
};

// Opens a page or mail in the desktop's own program.
void OpenInBrowser(const std::string& address);

}  // namespace Device
