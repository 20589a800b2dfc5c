#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "device/Profile.h"

// Questions that the phone puts to the player over the game: an ad, a purchase,
// a permission, a review. The game is paused meanwhile, and what follows from the
// answer reaches it after the resume. Without a window the profile answers, and with one
// too when it wants an end that no button stands for, such as a failure.
namespace Engine {
class Node;
}

namespace Device {

// The phone speaks the language of the game, and all that it says are keys of the game's texts.
// Whoever has these says so here; what is no key is said as it stands.
void SetWords(std::string (*translate)(std::string_view key));
std::string Say(std::string_view key);
void SayAll(const Engine::Node& node);  // each label in there, with the key that its template gave it

struct Choice {
    std::string outcome;  // as the profile names it
    std::string label;
};

struct Dialog {
    std::string title, text;
    std::vector<Choice> choices;  // the last one declines, as the back key does
};

using Ended = std::function<void(const std::string& outcome)>;

void Ask(const Dialog& dialog, const Answer& otherwise, Ended ended);

// Whoever can draw dialogs says so here; nothing takes it back. It must call `ended` once, in a later frame.
void SetDialogScreen(std::function<void(const Dialog& dialog, Ended ended)> screen);

}  // namespace Device
