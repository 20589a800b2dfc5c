/*
 * Decides who answers a question, the screen or the profile, and looks up the phone's texts. Until
 * a screen is set, each question ends by itself after the delay of its answer.
 */
#include "device/Dialogs.h"

#include <algorithm>

#include "device/Messages.h"
#include "engine/scene/Node.h"
#include "engine/text/Label.h"

namespace Device {
namespace {

std::function<void(const Dialog&, Ended)> screen;
std::string (*words)(std::string_view key) = nullptr;

}  // namespace

void SetWords(std::string (*translate)(std::string_view key)) { words = translate; }

std::string Say(std::string_view key) { return words ? words(key) : std::string(key); }

void SayAll(const Engine::Node& node) {
    for (auto* label : node.AllBelow<Engine::Label>()) label->SetText(Say(label->Text()));
}

void SetDialogScreen(std::function<void(const Dialog&, Ended)> newScreen) { screen = std::move(newScreen); }

void Ask(const Dialog& dialog, const Answer& otherwise, Ended ended) {
    // Where "watched" and "skipped" are offered, an answer of "skipped" still goes to the screen,
    // while "broken" ends the question without it. An empty outcome leaves the choice to the
    // screen.
    bool isOffered = otherwise.outcome.empty() ||
                     std::ranges::find(dialog.choices, otherwise.outcome, &Choice::outcome) != dialog.choices.end();
    if (screen && isOffered) return screen(dialog, std::move(ended));
    Later(otherwise.delay, [outcome = otherwise.outcome, ended = std::move(ended)] { ended(outcome); });
}

}  // namespace Device
