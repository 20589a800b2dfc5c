#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/logic/VibrateManager.h"
#include "core/message/Messager.h"
#include "core/sound/SoundIndex.h"
#include "engine/base/Signal.h"
#include "engine/scene/Node.h"
#include "engine/ui/PointerEvents.h"

namespace Engine {
class Button;
class EventTrigger;
class Toggle;
}  // namespace Engine

namespace UI::Core {

// All that a page listens to while it is open. Filled in AddEvent, emptied in
// RemoveEvent, so that exactly what was bound is released:
//
//   events_.Hear(MessageCmd::OnMoveChanged, this, &MovePanel::ShowMoves);
//   events_.Hear(MessageCmd::GamePlayHide, [this] { Hide(); });
//   events_.Click(ui_->CloseBtn, [this] { Close(); });
class PageEvents {
public:
    PageEvents() = default;
    PageEvents(const PageEvents&) = delete;
    PageEvents& operator=(const PageEvents&) = delete;
    ~PageEvents() { Release(); }

    template <class T, class Base, class... Args>
    void Hear(Message::MessageCmd cmd, T* target, void (Base::*function)(Args...)) {
        HearDelegate(cmd, Engine::Delegate<void(Args...)>(target, function));
    }
    template <class F>
    void Hear(Message::MessageCmd cmd, F function) {
        HearFunction(cmd, std::function(std::move(function)));
    }
    // A signal of a component: On(*listener, listener->OnDown, ...).
    template <class... Args, class F>
    void On(Engine::Component& owner, Engine::Signal<Args...>& signal, F function) {
        Engine::Delegate<void(Args...)> listener(std::move(function));
        signal.Add(listener);
        undo_.push_back([owner = Engine::Handle<Engine::Component>(&owner), &signal, listener] {
            if (owner) signal.Remove(listener);
        });
    }
    void On(Engine::EventTrigger& trigger, Engine::PointerEventKind kind, std::function<void(Engine::PointerEvent&)> action);
    // See ButtonExtension and ToggleExtension.
    void Click(Engine::Button* button, std::function<void()> action, Sound::SoundIndex sound = Sound::SoundIndex::CommonClick);
    // The same for a whole panel, which does not give way under the finger.
    void Tap(Engine::Button* panel, std::function<void()> action);
    void Switch(Engine::Toggle* toggle, std::function<void()> action);
    // A place that guides and effects find by its name.
    void Place(const std::string& name, Engine::Node& node);

    void Release();

private:
    void ForgetOnRelease(Engine::Button* button);

    template <class... Args>
    void HearFunction(Message::MessageCmd cmd, std::function<void(Args...)> function) {
        HearDelegate(cmd, Engine::Delegate<void(Args...)>(std::move(function)));
    }
    template <class... Args>
    void HearDelegate(Message::MessageCmd cmd, Engine::Delegate<void(Args...)> listener) {
        Message::Messager::Add(cmd, listener);
        undo_.push_back([cmd, listener] { Message::Messager::Remove(cmd, listener); });
    }

    std::vector<std::function<void()>> undo_;
};

}  // namespace UI::Core
