/*
 * Checks the countdown label: first the pure formatting of seconds, then a running label that is
 * moved along by Wait, and last one that follows an activity. Once a countdown is over, the label
 * shows a text without a colon, which is how these tests tell the end from a time.
 */
#include "core/store/StoreRoot.h"
#include "core/store/records/OneActivityData.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityDataManager.h"
#include "tests/pages/PagesTest.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/LangText.h"

using UI::Extension::CountdownText;

class CountdownTest : public PagesTest {};

TEST_F(CountdownTest, SaysDaysThenHoursThenMinutes) {
    constexpr int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
    struct Case {
        int seconds;
        const char* text;
    };
    // Each case sits at a border: a full day gives the text with days, one second less gives
    // hours, and below one hour the hours drop out. 5 * 3600 + 3 * 60 + 9 = 18189 seconds become
    // 05:03:09.
    for (auto [seconds, text] : {Case{Day, "3492"},  // the key of days and hours
                                 {Day - 1, "23:59:59"},
                                 {5 * Hour + 3 * Minute + 9, "05:03:09"},
                                 {45 * Minute + 7, "45:07"},
                                 {0, "00:00"}}) {
        EXPECT_EQ(CountdownText::Format(seconds), text);
    }
}

TEST_F(CountdownTest, CountsToTheEndAndMayBeginAgain) {
    Engine::Node* node = FromXml(R"(<Box name="Time"><LangText/><CountdownText ended="488"/></Box>)");
    auto* countdown = node->Get<CountdownText>();
    auto* label = node->Get<UI::Extension::LangText>();
    for (int round = 0; round < 2; ++round) {
        // Back to noon in each round, so the second one starts from a countdown that has already
        // ended and must run again.
        Engine::Clock::SetNow(Engine::DateTime(2026, 5, 1, 12));
        countdown->ShowUntil(Engine::Clock::Now().SecondsSince1970() + 2);
        EXPECT_EQ(label->Text(), "00:02");
        Wait(1.1f);
        EXPECT_EQ(label->Text(), "00:01");
        // Now 3.1 s have passed of 2. The further second below shows that the text of the end
        // stays as it is.
        Wait(2);
        std::string over = label->Text();
        EXPECT_THAT(over, testing::Not(testing::HasSubstr(":")));
        Wait(1);
        EXPECT_EQ(label->Text(), over);
    }
}

// The clock was set back behind its start.
TEST_F(CountdownTest, AnEventThatEndedBeforeItsTimeIsOver) {
    using namespace Data::Activity;
    // The activity manager is created on top of a fresh store.
    Store::StoreRoot::Inst = std::make_unique<Store::StoreRoot>();
    ActivityDataManager::Create();
    auto event = Pool::Make<OneActivityData>();
    event->State = ActivityState::Opening;
    event->EndTime = Engine::Clock::Now().SecondsSince1970() + 100;
    ActivityDataManager::Instance()->SetSimpleActivity(ActivityType::Race, *event);

    Engine::Node* node = FromXml(R"(<Box name="Time"><LangText/><CountdownText ended="488"/></Box>)");
    node->Get<CountdownText>()->Show(ActivityType::Race);
    EXPECT_EQ(node->Get<UI::Extension::LangText>()->Text(), "01:40");
    // About 99 seconds remain at the next check, so the state alone must end the countdown. It is
    // changed through the test's own pointer, after the event was handed to the manager.
    event->State = ActivityState::WaitGuideEnd;
    Wait(1);
    EXPECT_THAT(node->Get<UI::Extension::LangText>()->Text(), testing::Not(testing::HasSubstr(":")));
    ActivityDataManager::Destroy();
}
