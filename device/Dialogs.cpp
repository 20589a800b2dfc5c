#include "device/Dialogs.h"

#include "device/Messages.h"

namespace Device {
namespace {

std::function<void(const Dialog&, Ended)> screen;

}  // namespace

void SetDialogScreen(std::function<void(const Dialog&, Ended)> newScreen) { screen = std::move(newScreen); }

void Ask(const Dialog& dialog, const Answer& otherwise, Ended ended) {
    if (screen) return screen(dialog, std::move(ended));
    Later(otherwise.delay, [outcome = otherwise.outcome, ended = std::move(ended)] { ended(outcome); });
}

}  // namespace Device
