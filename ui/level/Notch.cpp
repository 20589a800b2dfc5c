/*
 * Moves top bars and lists down by the height of the device's notch; both functions shift from the
 * present place, so calling one twice moves the element twice.
 */
#include "ui/level/Notch.h"

#include "engine/app/Screen.h"
#include "engine/ui/UiRect.h"
#include "platform/device/DeviceDefine.h"
#include "ui/framework/UIManager.h"

namespace UI::Level {

namespace {

// In canvas units.
float NotchHeight() {
    auto notch = static_cast<float>(Platform::Device::DeviceDefine::GetNotchHeight());
    // Scales the notch from screen to canvas height: 100 on a screen of 2000 with a root of 1000
    // gives 50.
    return notch * UIManager::Instance()->Root()->Height() / static_cast<float>(Engine::Screen::Profile().height);
}

}  // namespace

void StandBelowNotch(Engine::UiRect& topBar, float gap) {
    float notch = NotchHeight();
    // Without a notch the gap is left out as well.
    if (notch > 0) topBar.SetAnchoredPosition(topBar.AnchoredPosition() - Engine::Vec2{0, notch + gap});
}

void BeginBelowNotch(Engine::UiRect& list) { list.SetOffsetMax(list.OffsetMax() - Engine::Vec2{0, NotchHeight()}); }

}  // namespace UI::Level
