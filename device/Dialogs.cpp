#include "device/Dialogs.h"

#include <algorithm>

#include "device/Messages.h"

namespace Device {
namespace {

std::function<void(const Dialog&, Ended)> screen;

}  // namespace

void SetDialogScreen(std::function<void(const Dialog&, Ended)> newScreen) { screen = std::move(newScreen); }

void Ask(const Dialog& dialog, const Answer& otherwise, Ended ended) {
    bool isOffered = otherwise.outcome.empty() ||
                     std::ranges::find(dialog.choices, otherwise.outcome, &Choice::outcome) != dialog.choices.end();
    if (screen && isOffered) return screen(dialog, std::move(ended));
    Later(otherwise.delay, [outcome = otherwise.outcome, ended = std::move(ended)] { ended(outcome); });
}

}  // namespace Device
