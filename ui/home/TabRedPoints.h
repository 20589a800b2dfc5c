#pragma once

#include <optional>

// Whether something waits behind a tab of the home screens.
namespace UI::GameNavigation::TabRedPoints {

bool OfDailyChallenge();        // today was not won yet
std::optional<bool> OfAlbum();  // none when a table is missing
bool OfContest();

}  // namespace UI::GameNavigation::TabRedPoints
