/*
 * Drives the game's side of the phone bridge against a simulated device. Questions go out through
 * the native utilities, answers come back as messages that are sent, given a frame and then
 * delivered, and calls to the phone are recorded so that they can be counted. The device profile
 * is shared by the whole program, so the fixture sets it afresh before it adds the device's
 * system.
 */
#include "core/locale/LocaleManager.h"
#include "core/logic/VibrateManager.h"
#include "core/message/Messager.h"
#include "core/native/NativeUtils.h"
#include "device/Calls.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "platform/device/DeviceDefine.h"
#include "tests/engine/EngineTest.h"

using namespace NativeUtil;

namespace {

class PhoneTest : public EngineTest {
protected:
    PhoneTest() {
        Device::Profile::Current() = {};
        Device::AddSystem();
    }
    ~PhoneTest() override {
        Logic::VibrateManager::Destroy();
        TakeLines();  // the phone tells what it does
    }

    static int Vibrations() {
        int count = 0;
        for (const auto& call : Device::Calls::Recorded()) count += call.method == "oneVibrate";
        return count;
    }
    // The frame moves the time on first, so that listeners to OnUpdate see the new time.
    static void Tick(float seconds) {
        Frames(1, seconds);
        Message::Messager::Dispatch(Message::MessageCmd::OnUpdate);
    }
    static void Answer(const std::string& text) {
        Device::Send("NativeUtilsQuenlit", "Callback", text);
        Frames(1);
        Device::DeliverMessages();
    }
};

}  // namespace

TEST_F(PhoneTest, EachAnswerServesItsOwnQuestion) {
    std::vector<std::string> heard;
    auto note = [&](const char* who) { return [&heard, who](const std::string& content) { heard.push_back(who + content); }; };
    int first = NativeUtilsQuenlit::Register("OnReviewComplete", note("first "));
    int second = NativeUtilsQuenlit::Register("OnReviewComplete", note("second "));
    std::string answer = R"({"NativeUtils_id":)" + std::to_string(second) +
                         R"(,"NativeUtils_method":"OnReviewComplete","NativeUtils_content":"1"})";
    Answer(answer);
    // The same answer again finds its question already served, so heard keeps one entry.
    Answer(answer);
    Answer("no answer");
    EXPECT_EQ(heard, std::vector<std::string>{"second 1"});
    EXPECT_EQ(Lines.back(), "[NativeUtils]: parse callback info error ----- no answer");
    // The first question got no answer and would stay registered after heard is gone, which its
    // callback writes to.
    NativeUtilsQuenlit::UnRegister(first);
}

TEST_F(PhoneTest, ReviewsComeBackWithAResult) {
    std::vector<EReviewResult> results;
    NativeUtils::ReviewInApp([&](EReviewResult result) { results.push_back(result); });
    EXPECT_TRUE(results.empty());
    for (int frame = 0; frame < 20; ++frame) {
        Frames(1);
        Device::DeliverMessages();
    }
    // One entry proves that the callback ran once in the 20 frames, not merely that it ran.
    EXPECT_EQ(results, std::vector{EReviewResult::Success});
}

TEST_F(PhoneTest, KnowsTheCountryInCapitals) {
    using Locale::LocaleManager;
    Device::Profile::Current().country = "gb";
    EXPECT_TRUE(LocaleManager::IsInUk());
    // The country code of the United Kingdom is GB; UK does not count.
    Device::Profile::Current().country = "UK";
    EXPECT_FALSE(LocaleManager::IsInUk());
    Device::Profile::Current().country = "";
    // An unknown country counts as being outside the three.
    EXPECT_TRUE(LocaleManager::IsNotInIrIqSy());
}

TEST_F(PhoneTest, VibratesAtMostTenTimesASecond) {
    using Logic::VibrateLevel;
    Platform::Device::DeviceDefine::Init();
    Logic::VibrateManager::Motor = Platform::Device::DeviceDefine::Vibrate;
    Logic::VibrateManager::Create();
    auto& vibrate = *Logic::VibrateManager::Instance();
    Device::Calls::ForgetRecorded();
    vibrate.PlayVibrate(VibrateLevel::Level2);
    EXPECT_EQ(Vibrations(), 0);  // the game does not tick yet
    Tick(0.01f);
    vibrate.PlayVibrate(VibrateLevel::None);
    vibrate.PlayVibrate(VibrateLevel::Level2);
    vibrate.PlayVibrate(VibrateLevel::Level3);
    // None asks for nothing, Level2 gets through, and Level3 comes at the same moment and is
    // dropped.
    EXPECT_EQ(Vibrations(), 1);
    Tick(0.05f);
    vibrate.PlayVibrate(VibrateLevel::Level2);
    EXPECT_EQ(Vibrations(), 1);
    Tick(0.1f);
    vibrate.SetVibrateState(false);
    // Refused while switched off, and without using up the interval: the next one is let through
    // at the same moment.
    vibrate.PlayVibrate(VibrateLevel::Level2);
    vibrate.SetVibrateState(true);
    vibrate.PlayVibrate(VibrateLevel::Level2);
    EXPECT_EQ(Vibrations(), 2);
}
