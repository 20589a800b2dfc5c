#include "ui/level/Notch.h"

#include "engine/app/Screen.h"
#include "engine/ui/UiRect.h"
#include "platform/device/DeviceDefine.h"
#include "ui/framework/UIManager.h"

namespace UI::Level {

void StandBelowNotch(Engine::UiRect& topBar, float gap) {
    int notch = Platform::Device::DeviceDefine::GetNotchHeight();
    if (notch <= 0) return;
    float unit = UIManager::Instance()->Root()->Height() / static_cast<float>(Engine::Screen::Profile().height);
    topBar.SetAnchoredPosition(topBar.AnchoredPosition() - Engine::Vec2{0, static_cast<float>(notch) * unit + gap});
}

}  // namespace UI::Level
