/*
 * Sends one survey answer through NetworkManager and checks the request body that the test's own
 * HTTP route caught.
 */
#include "core/store/records/CommonData.h"
#include "core/store/records/LevelStageData.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/net/Http.h"
#include "platform/feedback/NetworkManager.h"
#include "tests/progress/ProgressTest.h"

// Whoever reads the answers finds the player's state in front of each.
TEST_F(ProgressTest, AnAnswerTellsOfItsPlayer) {
    Device::AddExperiments();
    std::string sent;
    Engine::Http::Route("", [&](const Engine::HttpCall& call) {
        sent = call.body;
        return Engine::HttpAnswer{};
    });
    auto& phone = Device::Profile::Current();
    phone.applicationVersion = "1.9.0";
    phone.model = "M1";
    Saved().Common.LiveDays = 3;
    // Reported as max_level 45, one above the stored CurLevel.
    Saved().LevelStage.CurLevel = 44;
    Network::NetworkManager::SurveyMsg("question:612 / answer:more levels", 5);
    Frames(2);
    // The handler writes to the local variable sent, so it is replaced before the test returns.
    Engine::Http::Route("", {});
    // The text arrives URL-encoded: %3A is a colon, %20 a space and %2F a slash.
    EXPECT_THAT(sent,
                testing::HasSubstr("LT%3A3%20%2F%20max_level%3A45%20%2F%20version%3A1.9.0%20%2F%20device_brand%3AM1%20%2F%20"
                                   "country%3AUS%20%2F%20question%3A612%20%2F%20answer%3Amore%20levels"));
    EXPECT_THAT(sent, testing::HasSubstr("star=5"));
}
