/*
 * Checks that questions put to the player pause the game, take a tap or the back key for an answer
 * and report it once the game has resumed, and that the chick's page is won by popping its burrs.
 * The fixture replaces the input source with one that the tests fill before they run frames.
 * Pauses, resumes and answers go into one string, so a single comparison also proves their order.
 */
#include <gtest/gtest.h>

#include "device/DialogScreen.h"
#include "device/Dialogs.h"
#include "device/Messages.h"
#include "device/services/SaveChick.h"
#include "engine/app/Input.h"
#include "engine/app/StartEngine.h"
#include "engine/draw/Camera.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "tests/engine/EngineTest.h"

using namespace Engine;

namespace {

class Touch : public InputSource {
public:
    // Leaves an empty frame behind, so whatever a test sets is seen for a single frame and needs
    // no clearing.
    InputFrame Read() override { return std::exchange(next, {}); }
    InputFrame next;
};

struct PauseNotes : Component {
    std::string* notes = nullptr;
    void OnPause(bool paused) override { *notes += paused ? "paused " : "resumed "; }
};

class DialogTest : public EngineTest {
protected:
    DialogTest() {
        Resources::Open(Files::InPackage("BuiltIn.pack"));
        StartEngine();
        auto touch = std::make_unique<Touch>();
        // Taken before the move: the source then belongs to Input, and the tests go on filling it
        // through this plain pointer.
        touch_ = touch.get();
        Input::SetSource(std::move(touch));
        Node::Create("Camera")->Add<Camera>();
        Node::Create("Game")->Add<PauseNotes>()->notes = &Answer;
        Application::AddToFrame(FramePlace::Messages, Device::DeliverMessages);
        Device::ShowDialogs();
    }
    ~DialogTest() override { Device::SetDialogScreen({}); }

    void Ask(const char* title) {
        Device::Ask({title, "Coins for a dollar", {{"buy", "Buy"}, {"cancel", "Not now"}}}, {},
                    [=, this](const std::string& outcome) { Answer += title + (": " + outcome) + ", "; });
    }
    void TapOn(const Node& node) {
        Pointer& pointer = touch_->next.pointer;
        pointer.position = Camera::Main()->WorldToScreen(node.Position()).XY();
        pointer.down = true;
        Frames(1, 0.02f);
    }
    void PressBack() {
        touch_->next.keys[static_cast<int>(Key::Back)] = true;
        Frames(1);
    }
    // Press and release need a frame each and may aim at different buttons. The numbers count the
    // children of Choices: for Ask, 0 is "buy" and 1 is "cancel".
    void Tap(int pressed, int released) {
        Aim(pressed).down = true;
        Frames(1);
        Aim(released).up = true;
        Frames(1);
    }

    std::string Answer;

private:
    Pointer& Aim(int button) {
        Node* node = Node::FindInScene("Choices")->Children()[static_cast<std::size_t>(button)];
        touch_->next.pointer.position = Camera::Main()->WorldToScreen(node->Position()).XY();
        return touch_->next.pointer;
    }

    Touch* touch_;
};

TEST_F(DialogTest, TheBackKeyDeclines) {
    Ask("A purse");
    Frames(2);
    PressBack();
    Frames(2);
    EXPECT_EQ(Answer, "paused resumed A purse: cancel, ");
    EXPECT_FALSE(Input::WentDown(Key::Back));
}

TEST_F(DialogTest, PausesTheGameAndAnswersAfterTheResume) {
    Ask("A purse");
    Ask("Another purse");
    Frames(1);
    Tap(0, 0);  // the second tap of a double click: nobody has read the question yet
    Frames(5);
    EXPECT_EQ(Answer, "paused ");
    Tap(0, 1);  // the finger slid off
    Tap(1, 1);
    EXPECT_EQ(Answer, "paused ");
    Frames(7);
    Tap(0, 0);
    Frames(1);
    EXPECT_EQ(Node::FindInScene("PhoneDialog"), nullptr);
    // One pause and one resume enclose both questions: the game does not run between them, and the
    // first answer, too, waits for the resume.
    EXPECT_EQ(Answer, "paused resumed A purse: cancel, Another purse: buy, ");
}

}  // namespace

// The page that stands in for one of the web can be won, but not by looking on.
TEST_F(DialogTest, TheChickComesHomeOnlyWhenItsBurrsArePopped) {
    Node* screen = Node::Create("Screen");
    screen->MakeRect();
    screen->Add<CanvasScaler>();
    std::string said;
    auto play = [&](bool pops) {
        said.clear();
        Node* page = Template::Make("Phone/SaveChick", screen);
        page->Add<Device::SaveChick>()->Say = [&](const std::string& path) { said = path; };
        // At 0.02 seconds a frame, 2000 frames give the page 40 seconds. A message ends the loop
        // early; without one the page comes back still open, ready for the tap on Skip.
        for (int frame = 0; frame < 2000 && said.empty(); ++frame) {
            auto burrs = page->Child("Burrs")->Children();
            pops && !burrs.empty() ? TapOn(*burrs.back()) : Frames(1, 0.02f);
        }
        return page;
    };
    play(true)->Destroy();
    EXPECT_EQ(said, "win");
    Node* page = play(false);
    EXPECT_EQ(said, "");
    TapOn(*page->Find("Top/Skip"));
    EXPECT_EQ(said, "skip");
}
