#include "ui/home/TabRedPoints.h"

namespace UI::GameNavigation {

bool TabRedPoints::OfDailyChallenge() { return false; }

std::optional<bool> TabRedPoints::OfAlbum() { return false; }

bool TabRedPoints::OfContest() { return false; }

}  // namespace UI::GameNavigation
