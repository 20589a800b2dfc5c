#pragma once

#include <string>

// Puts the game together from its folders and opens the first scene. The window
// that the player sees and the headless driver both begin here, so that what is
// tested is what is played.
namespace Game {

struct Settings {
    std::string dataFolder{};     // what the player did; empty: the usual place of this user
    std::string language = "en";  // of the phone, unless phone.json names another
    bool isHeadless = false;      // no sound, and nobody there to answer the phone
    bool hasTools = false;        // a tester plays, with a save apart from the player's
};

void Start(const Settings& settings);  // throws when there is no window or no content

}  // namespace Game
