/*
 * Opens message pages and larger page templates and checks what a tap or a call does to them.
 * Pages are reached in two ways: by type through the page manager, or built from a template and
 * driven by hand with OnCreate, OnOpen and OnClose. Callbacks handed to a page append words to
 * story, so one comparison shows what ran, how often and in which order.
 */
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "tests/pages/PagesTest.h"
#include "ui/bindings/CommonMsgUI.h"
#include "ui/bindings/CommonTitleMsgUI.h"
#include "ui/framework/label/LangText.h"
#include "ui/home/MessagePages.h"

using namespace UI;

namespace {

// Makes a translated text recognisable: "47" would turn into "text 47".
std::string Translate(std::string_view key) { return "text " + std::string(key); }

class MessageTest : public PagesTest {
protected:
    MessageTest() { Extension::LangContent::TranslateEvent.Add(&Translate); }
    // TranslateEvent outlives the fixture, so without this the handler would still be there in
    // later tests.
    ~MessageTest() override { Extension::LangContent::TranslateEvent.Remove(&Translate); }

    // Touches the named node.
    void TapOn(const char* name) {
        // The result is used unchecked, so the name must be in the scene by now.
        Engine::Node* node = Engine::Node::FindInScene(name);
        Engine::EventSystem::Current()->Click(*node);
        Wait(0.2f);
    }
    std::string story;
};

}  // namespace

TEST_F(MessageTest, AMessageClosesAndActs) {
    Action act = [this] { story += "acted "; };
    struct Case {
        PageArgs args;
        std::string story;
        bool closes;
    };
    // The action runs only in the rows with type None and a real Action. A text in its place is
    // ignored and the page still closes. The false in the last row keeps the page open after the
    // action has run.
    for (const Case& each : {Case{{UIType::None, "46", "47", act}, "acted ", true},
                             {{UIType::None, "46", "47"}, "", true},
                             {{UIType::FeedBack, "46", "47", act}, "", true},
                             {{UIType::None, "46", "47", "no action"}, "", true},
                             {{UIType::None, "46", "47", act, true, false}, "acted ", false}}) {
        story.clear();
        Pages().OpenPage(UIType::CommonMsg, each.args);
        TapOn("OKBtn");
        EXPECT_EQ(story, each.story);
        EXPECT_EQ(Pages().CheckPageIsOpening(UIType::CommonMsg), !each.closes);
        Pages().ClosePage(UIType::CommonMsg);
    }
}

TEST_F(MessageTest, AQuestionStaysUntilItsAnswerClosesIt) {
    // Neither button closes the page by itself: "Sure" leaves it open, and "No" closes it only
    // through the ClosePage in its own callback.
    for (const char* answer : {"Sure", "No"}) {
        Pages().ShowTwoCommonMsg(
            "85", "47", "20", [this] { story += "yes "; },
            [this] {
                story += "no";
                Pages().ClosePage(UIType::CommonTwoMsg);
            });
        TapOn(answer);
        EXPECT_EQ(Pages().CheckPageIsOpening(UIType::CommonTwoMsg), answer == std::string("Sure"));
        Pages().ClosePage(UIType::CommonTwoMsg);
    }
    EXPECT_EQ(story, "yes no");
}

TEST_F(MessageTest, ATitledMessageOnlyActs) {
    Engine::Node* node = Engine::Template::Make("Prefab/UI/CommonTitleMsgUI", canvas);
    auto& page = *node->Add<Common::CommonTitleMsgPage>();
    page.OnCreate(Pages(), UIType::None);
    page.OnOpen({UIType::None, "As it stands", "47", "624", Action([this] { story += "acted "; }), true, true});
    auto& ui = *node->Get<CommonTitleMsgUI>();
    // A text that had kept its key would now be translated, "47" into "text 47".
    Extension::LangText::RefreshAllLang();  // no key was kept
    EXPECT_EQ(ui.RocketTextText->Text(), "As it stands");
    EXPECT_EQ(ui.BtnTextText->Text(), "47");
    EXPECT_EQ(ui.HeadTextText->Text(), "624");
    EXPECT_EQ(ui.Canvas->GetLayer(), Engine::Layer::UITop);
    TapOn("OKBtn");
    TapOn("Close");
    EXPECT_EQ(story, "acted acted ");
    EXPECT_TRUE(page.IsOpening);
}

TEST_F(MessageTest, TheLoopsOfAClosedPageRest) {
    Engine::Node* node = Engine::Template::Make("Prefab/UI/LevelVictory/LevelVictoryTestUI", canvas);
    auto& page = *node->Add<GamePage>();
    page.OnCreate(Pages(), UIType::None);
    auto& rays = *Engine::Node::FindInScene("Rays")->Get<Engine::ClipPlayer>();
    auto& owl = *Engine::Node::FindInScene("Owl")->Get<Engine::UiSkeletonPlayer>();
    auto& glitter = *Engine::Node::FindInScene("Glitter")->Get<Engine::ParticleSystem>();
    // Counts how many of the three move within 0.1 s, so the result runs from 0 to 3.
    auto moving = [&] {
        float raysTime = rays.Time(), owlTime = owl.Current(0)->Time();
        Wait(0.1f);
        return (rays.Time() != raysTime) + (owl.Current(0)->Time() != owlTime) + glitter.IsAlive();
    };
    // The second round begins after a close, so its 0 shows that the loops stopped and its 3 that
    // they start again.
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(moving(), 0);
        page.OnOpen({});
        EXPECT_EQ(moving(), 3);
        page.OnClose(nullptr);
        Wait(1);
    }
}

TEST_F(MessageTest, TemplatesWithoutAPageIdAreSound) {
    for (std::string name : {"GameOverUI", "LevelEnterBUI", "LevelUnlockUI", "LevelVictoryUI"}) {
        Engine::Node* page = Engine::Template::Make("Prefab/UI/" + name, canvas);
        ASSERT_TRUE(page) << name;
        EXPECT_TRUE(page->Get<Core::BaseUI>()->Content) << name;
        // TakeLines empties the log, so each template answers only for its own lines.
        EXPECT_THAT(TakeLines(), testing::IsEmpty()) << name;
    }
}

// Every page that the game can open has a template, and on it what the page manager works with.
TEST_F(MessageTest, EveryPageHasItsTemplate) {
    for (const Core::UIInfo& info : AllPages()) {
        std::string path = info.Template();
        Engine::Node* page = Engine::Template::Make(path, canvas);
        ASSERT_TRUE(page) << path;
        auto* nodes = page->Get<Core::BaseUI>();
        EXPECT_TRUE(nodes && nodes->Canvas && nodes->Raycaster && page->Rect()) << path;
        // Otherwise the pages would pile up on the canvas.
        page->Destroy();
    }
}
