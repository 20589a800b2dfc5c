#include "device/DialogScreen.h"

#include <algorithm>
#include <vector>

#include "device/Dialogs.h"
#include "engine/app/Application.h"
#include "engine/app/Input.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/text/Label.h"
#include "engine/ui/UiRect.h"

namespace Device {
namespace {

using namespace Engine;

struct OpenDialog {
    Handle<Node> node;
    std::vector<std::string> outcomes;  // by the place of their buttons
    Ended ended;
};

std::vector<OpenDialog> open;  // the last one lies on top
int pressed = -1;              // the button under the finger

Node* ChoicesOf(const OpenDialog& dialog) { return dialog.node->Find("Card/Choices"); }

void Open(const Dialog& dialog, Ended ended) {
    Node* node = Template::Make("Phone/Dialog");
    if (!node) return;  // the build packs it
    Scene::KeepOnLoad(*node);
    node->Find("Card/Title")->Get<Label>()->SetText(dialog.title);
    node->Find("Card/Text")->Get<Label>()->SetText(dialog.text);
    OpenDialog shown{node, {}, std::move(ended)};
    for (const Choice& choice : dialog.choices) {
        Node* button = Template::Make("Phone/Choice", ChoicesOf(shown));
        button->Child("Label")->Get<Label>()->SetText(choice.label);
        shown.outcomes.push_back(choice.outcome);
    }
    open.push_back(std::move(shown));
}

// The button of the dialog on top that lies under a point of the screen, or -1.
int ButtonAt(Vec2 screen) {
    const Camera* camera = Camera::Main();
    if (!camera) return -1;
    auto buttons = ChoicesOf(open.back())->Children();
    auto found = std::find_if(buttons.begin(), buttons.end(), [&](Node* button) {
        return button->Rect()->LocalRect().Contains(button->ToLocal(camera->ScreenToWorld(screen)).XY());
    });
    return found == buttons.end() ? -1 : static_cast<int>(found - buttons.begin());
}

// The page system of the game may be paused or switched off: the phone looks at the finger itself.
void TakeTouch() {
    std::erase_if(open, [](const OpenDialog& dialog) { return !dialog.node; });
    if (open.empty()) return;
    const Pointer& finger = Input::GetPointer();
    if (finger.down) pressed = ButtonAt(finger.position);
    if (!finger.up || pressed < 0) return;
    int released = ButtonAt(finger.position);
    if (std::exchange(pressed, -1) != released) return;

    OpenDialog answered = std::move(open.back());
    open.pop_back();
    answered.node->Destroy();
    answered.ended(answered.outcomes[static_cast<std::size_t>(released)]);
}

}  // namespace

void ShowDialogs() {
    SetDialogScreen(Open);
    Application::AddToFrame(FramePlace::Input, TakeTouch);
    Application::AddToFrame(FramePlace::Paused, [] {
        Input::Update();
        TakeTouch();
    });
}

}  // namespace Device
