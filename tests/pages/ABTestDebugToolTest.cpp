/*
 * Drives the experiments' debug tool through its buttons, as a player would. The tool runs as a
 * routine, so the test waits between clicks for the page to appear and for the list to fill, and
 * takes the end of the routine as the sign that the tool has closed.
 */
#include "device/Calls.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "platform/abtest/ABTestDebugTool.h"
#include "platform/abtest/ABTestManager.h"
#include "tests/pages/PagesTest.h"

using namespace Varnholt::Orvik::ABTest::Runtime;

namespace {

// Has nothing of its own; it is just a component on which the tool's routine can run.
struct Tester : Engine::Component {};

// Needs the button to be in the scene already, so the tool must have had a frame to build its
// page.
void Choose(const char* button) { Engine::Node::FindInScene(button)->Get<Engine::Button>()->Clicked(); }

}  // namespace

TEST_F(PagesTest, TheExperimentsToolListsTheGroupsAndChangesTheOwn) {
    Engine::Files::SetDataDirectory(testing::TempDir());
    Device::Profile::Current() = {};
    Device::Profile::Current().experiments.Set("colour", 2);
    Device::AddExperiments();
    Engine::Application::AddToFrame(Engine::FramePlace::Messages, Device::DeliverMessages);
    ABTestManager::Init({.ProductId = "game", .IsDebug = true});
    auto tool = Engine::Node::Create("Tester")->Add<Tester>()->StartRoutine(ABTestManager::ShowDebugTool("config", ""));
    Wait(0.1f);
    Choose("Calculate");
    Wait(5);
    EXPECT_THAT(Engine::Node::FindInScene("List")->Get<Engine::Label>()->Text(),
                testing::AllOf(testing::StartsWith("[colour]-(2):0 1 2 3"), testing::EndsWith("98 99\n")));
    EXPECT_EQ(ABTestManager::GetPlayerId(), "100");

    Choose("Zero");
    Choose("Plus");
    // Typing alone leaves the tool open; Enter closes it, and the id put together from Zero and
    // Plus, "01", takes the place of "100".
    EXPECT_TRUE(tool.IsRunning());
    Choose("Enter");
    Wait(0.1f);
    EXPECT_FALSE(tool.IsRunning());
    EXPECT_EQ(ABTestManager::GetPlayerId(), "01");
    ABTestManager::Release();
    Device::ForgetMessages();
    TakeLines();
}
