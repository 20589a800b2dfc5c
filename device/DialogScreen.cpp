/*
 * Shows the phone's questions over the game and turns taps and the back key into outcomes.
 * ShowDialogs comes first: it has each question join a queue with one pause of its own, and lets
 * Update run in paused frames. Update opens the front question and hands its outcome to Close,
 * which resumes once and answers through Later. The banner has no part in the queue.
 */
#include "device/DialogScreen.h"

#include <deque>

#include "device/Dialogs.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "engine/app/Application.h"
#include "engine/app/Input.h"
#include "engine/app/Window.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/text/Label.h"
#include "engine/time/Clock.h"
#include "engine/ui/UiRect.h"

namespace Device {
namespace {

using Engine::Node;

constexpr double Glance = 0.5;  // seconds in which nobody can have read a question: a tap was meant for what it covers

struct Question {
    Dialog dialog;
    Ended ended;
};

std::deque<Question> questions;  // the first one is shown
Engine::Handle<Node> shown;
double shownAt = 0;
Engine::Handle<Node> pressed;  // the choice under the finger
Engine::Handle<Node> banner;

Node* Make(const char* path) {
    Node* node = Engine::Template::Make(path);
    if (!node) return nullptr;
    Engine::Scene::KeepOnLoad(*node);
    SayAll(*node);
    return node;
}

Node* Choices() { return shown->Find("Card/Choices"); }

void Open(const Dialog& dialog) {
    shown = Make("Phone/Dialog");
    if (!shown) return;
    shownAt = Engine::Clock::RealTime();
    shown->Find("Card/Title")->Get<Engine::Label>()->SetText(Say(dialog.title));
    shown->Find("Card/Text")->Get<Engine::Label>()->SetText(Say(dialog.text));
    for (const Choice& choice : dialog.choices) {
        Node* button = Engine::Template::Make("Phone/Choice", Choices());
        // Without all its buttons a dialog could not be answered, so it goes as a whole, and
        // Update then declines for the player.
        if (!button) return shown->Destroy();
        // The node's name carries the outcome: Update reads it back from the button that was
        // tapped.
        button->SetName(choice.outcome);
        button->Child("Label")->Get<Engine::Label>()->SetText(Say(choice.label));
    }
}

void Close(const std::string& outcome) {
    // The outcome may lie inside the question that is moved here. Moving a vector leaves its
    // elements in place, so the reference holds to the end of Close, and the call below keeps
    // copies.
    Question question = std::move(questions.front());
    questions.pop_front();
    if (shown) shown->Destroy();
    Engine::Application::Resume();
    Later(0, [=] { question.ended(outcome); });
}

Node* ChoiceAt(Engine::Vec2 screen) {
    Engine::Camera* camera = Engine::Camera::Main();
    if (!camera) return nullptr;
    for (Node* choice : Choices()->Children()) {
        if (choice->Rect()->LocalRect().Contains(choice->ToLocal(camera->ScreenToWorld(screen)).XY())) return choice;
    }
    return nullptr;
}

// Looks at the finger itself: the game's event system rests in a pause.
void Update() {
    if (questions.empty()) return;
    Engine::Input::Update();
    if (!shown) Open(questions.front().dialog);
    if (!shown) return Close(questions.front().dialog.choices.back().outcome);  // the package lacks a template
    const Engine::Pointer& pointer = Engine::Input::GetPointer();
    // Shown at 10.0, a touch at 10.3 picks nothing, one at 10.6 does. The release must then be
    // over the same choice.
    if (pointer.down) pressed = Engine::Clock::RealTime() - shownAt < Glance ? nullptr : ChoiceAt(pointer.position);
    if (Engine::Input::WentDown(Engine::Key::Back)) {
        Engine::Input::TakeKeys();  // the pages below must not go back too
        return Close(questions.front().dialog.choices.back().outcome);
    }
    // The name is copied because Close destroys the button that holds it.
    if (pointer.up && pressed && ChoiceAt(pointer.position) == pressed.Get()) Close(std::string(pressed->Name()));
}

}  // namespace

void ShowDialogs() {
    SetDialogScreen([](const Dialog& dialog, Ended ended) {
        questions.push_back({dialog, std::move(ended)});
        Engine::Application::Pause();
    });
    Engine::Application::AddToFrame(Engine::FramePlace::Paused, Update);
}

void ShowBanner(float height) {
    if (!Engine::Window::IsOpen()) return;
    if (!banner) banner = Make("Phone/Banner");
    if (!banner) return;
    // Pixels become units of the banner's own rect: 720 units across 1440 pixels make 0.5, so a
    // height of 150 turns into 75.
    float width = banner->Rect()->Width(), unit = width / static_cast<float>(Profile::Current().screenWidth);
    banner->Child("Strip")->Rect()->SetSize({width, height * unit});
}

void HideBanner() {
    if (banner) banner->Destroy();
}

}  // namespace Device
