#pragma once

#include <functional>

#include "core/logic/VibrateManager.h"
#include "core/sound/SoundIndex.h"

namespace Engine {
class Button;
class Toggle;
}  // namespace Engine

namespace UI::Extension {

// The one way to bind a button. A click vibrates, sounds, keeps all pages from taking
// touches for a moment, and acts when the button has come up again:
//
//   ButtonExtension::AddListener(ui_->CloseBtn, [this] { Close(); });
//
// Bind in AddEvent and unbind in RemoveEvent: bound twice, it acts twice.
struct ButtonExtension {
    static void AddListener(Engine::Button* target, std::function<void()> callback,
                            Sound::SoundIndex index = Sound::SoundIndex::CommonClick,
                            Logic::VibrateLevel vibrateLevel = Logic::VibrateLevel::Level1, bool needScaleAnim = true);
    static void RemoveAllListeners(Engine::Button* target);
};

// The same for a toggle, which acts at once and has no sound of its own.
struct ToggleExtension {
    static void AddListener(Engine::Toggle* target, std::function<void()> callback,
                            Logic::VibrateLevel vibrateLevel = Logic::VibrateLevel::Level1);
    static void RemoveAllListeners(Engine::Toggle* target);
};

}  // namespace UI::Extension
