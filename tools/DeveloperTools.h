#pragma once

#include <utility>

#include "engine/scene/Component.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {
class DeveloperToolsUI;
}

namespace UI::Tools {

// What testers have and players have not: a key opens the page with their tools, and the key K
// skips all tutorials. Only a game that is started with --tools has it.
class DeveloperTools : public Engine::Component {
public:
    static void Start();  // before the first scene

protected:
    void OnLateUpdate() override;

private:
    // Pages without an id: nothing else in the game may open them. Made when first asked for.
    using PageHandle = Engine::Handle<GamePage>;
    template <class Page>
    static void Toggle(PageHandle& page, std::string_view look, const PageArgs& args = {});

    PageHandle menu_, effects_;
};

// Leads to each tool. Those that lie over the board are closed the same way. Opened with what
// shows the effects.
class DeveloperToolsPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Close() { OnClose({}); }
    void Toggle(Core::UIType page);
    void ShowNumbers(Message::MessageCmd which, bool isColors = true);  // the same once more: hides them

    DeveloperToolsUI* ui_ = nullptr;
    Core::PageEvents events_;
    Action showEffects_;
    std::pair<Message::MessageCmd, bool> numbers_{};
};

}  // namespace UI::Tools
