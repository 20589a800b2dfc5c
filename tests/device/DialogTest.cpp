#include <gtest/gtest.h>

#include "content/PackageFolder.h"
#include "device/DialogScreen.h"
#include "device/Dialogs.h"
#include "engine/app/Input.h"
#include "engine/app/StartEngine.h"
#include "engine/draw/Camera.h"
#include "engine/resource/Resources.h"
#include "engine/ui/UiRect.h"
#include "tests/engine/EngineTest.h"

using namespace Engine;

namespace {

class Touch : public InputSource {
public:
    InputFrame Read() override { return std::exchange(next, {}); }
    InputFrame next;
};

class DialogTest : public EngineTest {
protected:
    DialogTest() {
        Resources::Open(std::string(PackageFolder) + "/BuiltIn.pack");
        StartEngine();
        auto touch = std::make_unique<Touch>();
        touch_ = touch.get();
        Input::SetSource(std::move(touch));
        Node::Create("Camera")->Add<Camera>();
        Device::ShowDialogs();
    }
    ~DialogTest() override { Device::SetDialogScreen({}); }

    void Ask(const char* title) {
        Device::Ask({title, "Coins for a dollar", {{"buy", "Buy"}, {"cancel", "Not now"}}}, {},
                    [this](const std::string& outcome) { Answer = outcome; });
    }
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

TEST_F(DialogTest, IsAnsweredWhileTheGameIsPaused) {
    Application::Pause();
    Frames(1);
    Ask("A purse");
    Tap(0, 1);  // the finger slid off
    EXPECT_EQ(Answer, "");
    Tap(1, 1);
    EXPECT_EQ(Answer, "cancel");
    Application::Resume();
    Frames(1);
    EXPECT_EQ(Node::FindInScene("PhoneDialog"), nullptr);
    Ask("Another purse");
    Tap(0, 0);
    EXPECT_EQ(Answer, "buy");
}

}  // namespace
