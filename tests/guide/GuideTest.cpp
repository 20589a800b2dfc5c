/*
 * Checks in which order GuideManager opens pop-ups and tutorials, and that whatever they forbid is
 * allowed again. Each test registers checks that write their name into a shared story when they
 * run, starts a round with a call such as GuideForBackMain, and lets time pass with Wait. The
 * story then shows what was opened and in which order. The managers are single instances, so the
 * fixture makes them anew for every test.
 */
#include <gmock/gmock.h>

#include <stdexcept>

#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "guide/GuideManager.h"

using namespace Logic::Guide;
using testing::ElementsAre;

namespace {

// Decides what GuideExecute does: only ByPlayer returns true and stays open until somebody
// finishes it. AtOnce finishes itself and returns false, ByError throws, and Never returns false
// without finishing.
enum class Ends { ByPlayer, AtOnce, ByError, Never };  // the last one is only a message

class GuideTest : public testing::Test {
protected:
    GuideTest() {
        Data::Guide::GuideDataManager::Create();
        GuideManager::Create();
    }
    // Runs in the reverse order of the constructor. The checks hold a reference to the test, whose
    // story is still alive while this body runs.
    ~GuideTest() override {
        GuideManager::Destroy();
        Data::Guide::GuideDataManager::Destroy();
        Message::Messager::Clear();
    }

    static GuideManager& Guide() { return *GuideManager::Instance(); }
    // Moves the clock and sends the update in steps of 0.1, as a running game would: ten steps for
    // Wait(), one for Wait(0.1f).
    static void Wait(float seconds = 1) {
        for (float passed = 0; passed < seconds; passed += 0.1f) {
            Engine::Clock::Step(0.1f);
            Message::Messager::Dispatch(Message::MessageCmd::OnUpdate);
        }
    }

    // Says when it begins and when it gives back what it took.
    struct PopUp : GuideCheck::GuideCheckBase {
        PopUp(GuideTest& test, std::string name, GuideRank rank, Ends ends)
            : GuideCheckBase(GuideCheckType::BackToMain, rank), test(test), name(std::move(name)), ends(ends) {}
        bool Check() override { return isDue; }
        bool GuideExecute() override {
            // Noted before anything can go wrong, so a page that throws is in the story too.
            test.story.push_back(name);
            Guide().AddForbidGameLevel(GuideForbidGameLevelReason::SpecialOffer);
            if (ends == Ends::ByError) throw std::runtime_error("no page");
            if (ends == Ends::AtOnce) Guide().FinishGuide(0, true);
            return ends == Ends::ByPlayer;
        }
        void GuideDone() override { Guide().RemoveForbidGameLevel(GuideForbidGameLevelReason::SpecialOffer); }
        // The ban was laid before the throw, so this way out has to lift it as well.
        void OnException() override { GuideDone(); }

        GuideTest& test;
        std::string name;
        Ends ends;
        bool isDue = true;
    };
    // Hands the check back so that a test can still change it or read its Id.
    std::shared_ptr<PopUp> Add(const std::string& name, GuideRank rank, Ends ends = Ends::ByPlayer) {
        auto check = std::make_shared<PopUp>(*this, name, rank, ends);
        Guide().AddCheck(GuideCheckType::BackToMain, check);
        return check;
    }

    std::vector<std::string> story;
};

// Waits for a bullet to be swapped.
struct WaitAction : GuideAction {
    void OnDeed(const GuideDeed& deed) override {
        // Ends the whole step by force, because an action beside it may never end, as in the first
        // step of Lesson.
        if (deed.kind == GuideDeed::Kind::Switch) OnForceFinishStep();
    }
};
struct RestlessAction : GuideAction {};  // never ends by itself

// The actions are given as functions that make them, since the same lesson is begun several times
// and each run needs new ones. The two steps forbid different things, which lets a test tell which
// of them is running.
const GuideGroupConfig Lesson{
    .Steps = {{.Actions = {[] { return std::make_unique<WaitAction>(); }, [] { return std::make_unique<RestlessAction>(); }},
               .DelayFinish = 0.3f,
               .IsForbidOperate = true},
              {.Actions = {[] { return std::make_unique<WaitAction>(); }}, .IsForbidButton = true}}};

}  // namespace

// They are added in another order than they come in: the rank decides. Closing with true lets the
// next one follow after the given delay, so 0.1 of the 0.2 seconds is still too early. Finishing
// with false ends the round, and the offer waits for the next GuideForBackMain.
TEST_F(GuideTest, PopUpsComeOneAfterAnotherUntilThePlayerFollowsOne) {
    Add("offer", GuideRank::GuideSpecialOffer);
    Add("race", GuideRank::GuideRaceCheck);
    Add("jigsaw", GuideRank::GuideJigsawPuzzleCheck);
    Add("not today", GuideRank::LuckyRoulette)->isDue = false;

    EXPECT_TRUE(Guide().GuideForBackMain());
    Wait();
    EXPECT_THAT(story, ElementsAre("race"));
    Guide().FinishGuide(0.2f, true);  // closed
    Wait(0.1f);
    EXPECT_THAT(story, ElementsAre("race"));
    Wait();
    EXPECT_THAT(story, ElementsAre("race", "jigsaw"));
    Guide().FinishGuide(0, false);  // followed
    Wait();
    EXPECT_FALSE(Guide().HasGuide());
    EXPECT_TRUE(Guide().GuideForBackMain());
    Wait();
    EXPECT_THAT(story, ElementsAre("race", "jigsaw", "offer"));
}

// One Wait is enough to get past both failures to the race, which stays open.
TEST_F(GuideTest, APageThatDoesNotOpenMakesRoomForTheNextAndHoldsNothing) {
    Add("refused", GuideRank::LuckyRoulette, Ends::AtOnce);
    Add("broken", GuideRank::GuidePushPermission, Ends::ByError);
    Add("race", GuideRank::GuideRaceCheck);
    Add("offer", GuideRank::GuideSpecialOffer);
    Guide().GuideForBackMain();
    Wait();
    EXPECT_THAT(story, ElementsAre("refused", "broken", "race"));
    EXPECT_TRUE(Guide().HasGuide());  // nothing opens over it
    Guide().GuideForBackMain();
    Wait();
    EXPECT_THAT(story, ElementsAre("refused", "broken", "race"));

    Guide().BreakGuide(false);
    // Three pop-ups have laid the ban by now, and each left in a different way: finished, thrown,
    // broken off.
    EXPECT_TRUE(Guide().CanGameLevel());
    EXPECT_FALSE(Guide().HasGuide());
}

// The tip returns false but never calls FinishGuide, and that alone sets it apart from a refused
// page, after which the next would follow at once.
TEST_F(GuideTest, AfterAMessageTheOthersWaitForAnotherMoment) {
    Add("tip", GuideRank::LuckyRoulette, Ends::Never);
    Add("race", GuideRank::GuideRaceCheck);
    Guide().GuideForBackMain();
    Wait();
    EXPECT_THAT(story, ElementsAre("tip"));
    Guide().GuideForBackMain();
    Wait();
    EXPECT_THAT(story, ElementsAre("tip", "race"));
}

TEST_F(GuideTest, ANewDayTakesThePlaceOfWhatStillWaitedOfTheOld) {
    Add("race", GuideRank::GuideRaceCheck);
    auto yesterday = Add("yesterday", GuideRank::GuideDailyChallengeCheck);
    Add("offer", GuideRank::GuideSpecialOffer);
    Guide().GuideForBackMain();
    Wait();
    auto today = std::make_shared<PopUp>(*this, "today", GuideRank::GuideDailyChallengeCheck, Ends::ByPlayer);
    // With the Id of yesterday's check it is to stand in its place, not beside it.
    today->Id = yesterday->Id;
    Guide().AddCheck(GuideCheckType::EnterGame, today);
    Guide().ExpectDay();
    // Closes whatever is open until nothing follows. Three pop-ups are expected; the fourth round
    // leaves room for one too many to show up in the story.
    for (int closed = 0; closed < 4; ++closed) {
        Guide().FinishGuide(0, true);
        Wait();
        // The new check is registered for entering the game, so going back to the main page would
        // not be its moment.
        if (!Guide().HasGuide()) Guide().GuideForEnterGame();
        Wait();
        if (!Guide().HasGuide()) break;
    }
    EXPECT_THAT(story, ElementsAre("race", "today", "offer"));
}

TEST_F(GuideTest, ATutorialForbidsWhatItSaysHoweverItEnds) {
    struct Lessons : PopUp {
        using PopUp::PopUp;
        bool GuideExecute() override {
            Guide().AddGuideGroup(Lesson);
            return true;
        }
    };
    auto begin = [&] {
        Guide().AddCheck(GuideCheckType::BackToMain,
                         std::make_shared<Lessons>(*this, "", GuideRank::GuideDefault, Ends::ByPlayer));
        Guide().GuideForBackMain();
        Wait(0.3f);
    };
    begin();
    EXPECT_FALSE(Guide().CanOperate());
    Guide().UpdateFromOperate();  // not what it waits for
    Wait();
    EXPECT_FALSE(Guide().CanOperate());
    Guide().UpdateFromSwitch();
    // The first step has a DelayFinish of 0.3: its ban is already lifted, and that of the second
    // step is not yet laid. Another 0.5 seconds lead well into the second step.
    Wait(0.3f);
    EXPECT_TRUE(Guide().CanOperate());  // the pause between the steps
    EXPECT_TRUE(Guide().CanButton());
    Wait(0.5f);
    EXPECT_FALSE(Guide().CanButton());
    Guide().UpdateFromSwitch();
    Wait(0.3f);
    EXPECT_TRUE(Guide().CanButton());
    EXPECT_FALSE(Guide().HasGuide());

    // Broken off, skipped, forgotten with the save.
    const std::function<void()> ends[] = {[] { Guide().UpdateFromGameEnd(); }, [] { Guide().SkipAllGuide(true); },
                                          [] { Guide().Reload(); }};
    for (const auto& end : ends) {
        // Clears what the round before may have left, so that begin opens a lesson of its own.
        Guide().SkipAllGuide(false);
        begin();
        EXPECT_FALSE(Guide().CanOperate());
        end();
        // There is no Wait before this: the bans must be gone as soon as the call returns.
        EXPECT_TRUE(Guide().CanOperate() && Guide().CanButton());
        EXPECT_FALSE(Guide().HasGuide());
    }
}
