#include "tests/pages/PagesTest.h"
#include "ui/bindings/CommonMsgUI.h"
#include "ui/framework/label/LangText.h"
#include "ui/home/MessagePages.h"

using namespace UI;

namespace {

std::string Translate(std::string_view key) { return "text " + std::string(key); }

class MessageTest : public PagesTest {
protected:
    MessageTest() { Extension::LangContent::TranslateEvent.Add(&Translate); }
    ~MessageTest() override { Extension::LangContent::TranslateEvent.Remove(&Translate); }

    // Touches the named node.
    void TapOn(const char* name) {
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
    for (const Case& each : {Case{{UIType::None, "46", "47", act}, "acted ", true}, {{UIType::None, "46", "47"}, "", true},
                             {{UIType::FeedBack, "46", "47", act}, "", true}, {{UIType::None, "46", "47", "no action"}, "", true},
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
    for (const char* answer : {"Sure", "No"}) {
        Pages().ShowTwoCommonMsg("85", "47", "20", [this] { story += "yes "; }, [this] {
            story += "no";
            Pages().ClosePage(UIType::CommonTwoMsg);
        });
        TapOn(answer);
        EXPECT_EQ(Pages().CheckPageIsOpening(UIType::CommonTwoMsg), answer == std::string("Sure"));
        Pages().ClosePage(UIType::CommonTwoMsg);
    }
    EXPECT_EQ(story, "yes no");
}

// Every page that the game can open has a template, and on it what the page manager works with.
TEST_F(MessageTest, EveryPageHasItsTemplate) {
    class Names : public UIManager {
    public:
        using UIManager::GetAssetPath;
    };
    Names names;
    for (const Core::UIInfo& info : AllPages()) {
        std::string path = names.GetAssetPath(info.BaseUI);
        EXPECT_NE(path, "") << info.BaseUI;
        if (!Engine::FindClass(info.PageType)) continue;
        Engine::Node* page = Engine::Template::Make(path, canvas);
        ASSERT_TRUE(page) << path;
        auto* nodes = page->Get<Core::BaseUI>();
        EXPECT_TRUE(nodes && nodes->Canvas && nodes->Raycaster && page->Rect()) << path;
        page->Destroy();
    }
}
