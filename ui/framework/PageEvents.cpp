/*
 * Binds listeners and stores beside each one the step that undoes it. Release runs these steps in
 * the order of binding, so a page needs no list of its own of what to unbind.
 */
#include "ui/framework/PageEvents.h"

#include <utility>

#include "engine/ui/EventTrigger.h"
#include "engine/ui/Toggle.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/widget/ButtonExtension.h"

using UI::Extension::ButtonExtension;
using UI::Extension::ToggleExtension;

namespace UI::Core {

void PageEvents::On(Engine::EventTrigger& trigger, Engine::PointerEventKind kind,
                    std::function<void(Engine::PointerEvent&)> action) {
    trigger.Add(kind, std::move(action));
    // The handle tells whether the trigger still exists, as it may be destroyed before Release.
    // Clear is called on the trigger as a whole, not for this action alone.
    undo_.push_back([trigger = Engine::Handle<Engine::EventTrigger>(&trigger)] {
        if (trigger) trigger->Clear();
    });
}

void PageEvents::Click(Engine::Button* button, std::function<void()> action, Sound::SoundIndex sound) {
    ButtonExtension::AddListener(button, std::move(action), sound);
    ForgetOnRelease(button);
}

void PageEvents::Tap(Engine::Button* panel, std::function<void()> action) {
    constexpr bool GivesWay = false;
    ButtonExtension::AddListener(panel, std::move(action), Sound::SoundIndex::CommonClick, Logic::VibrateLevel::Level1, GivesWay);
    ForgetOnRelease(panel);
}

void PageEvents::ForgetOnRelease(Engine::Button* button) {
    undo_.push_back([button = Engine::Handle<Engine::Button>(button)] {
        if (button) ButtonExtension::RemoveAllListeners(button.Get());
    });
}

void PageEvents::Switch(Engine::Toggle* toggle, std::function<void()> action) {
    ToggleExtension::AddListener(toggle, std::move(action));
    undo_.push_back([toggle = Engine::Handle<Engine::Toggle>(toggle)] {
        if (toggle) ToggleExtension::RemoveAllListeners(toggle.Get());
    });
}

void PageEvents::Place(const std::string& name, Engine::Node& node) {
    UIManager::Instance()->AddTransform(name, node);
    undo_.push_back([name] {
        // Release also runs from the destructor, when the manager may be gone already.
        if (auto* pages = UIManager::Instance()) pages->RemoveTransform(name);
    });
}

void PageEvents::Release() {
    // The list is emptied before the steps run, so a second Release, such as the destructor's
    // after RemoveEvent, does nothing.
    for (const auto& undo : std::exchange(undo_, {})) undo();
}

}  // namespace UI::Core
