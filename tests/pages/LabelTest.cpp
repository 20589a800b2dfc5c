/*
 * Drives text labels and the components that reshape their mesh, and reads the results back as
 * shown text or as vertex positions and colours. The fixture registers a translator that marks its
 * output with the global language, so a test switches languages by changing that one string. Make
 * puts a label on the canvas, and Corners copies the drawn corners, so shapes from before and
 * after a change can be compared. The tests of curve, growth and underline build a box from XML,
 * with the label and its effect on one node.
 */
#include <fmt/format.h>

#include "engine/text/Font.h"
#include "tests/pages/PagesTest.h"
#include "ui/framework/label/GlyfenCurve.h"
#include "ui/framework/label/GlyfenVertexAnim.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/label/LangTextPro.h"
#include "ui/framework/label/TextUnderLine.h"

using namespace UI::Extension;
using Engine::Label;
using Engine::Vec2;

namespace {

std::string language;
// Leaves the three placeholders in the text, so it shows which arguments were filled in: key 7 in
// English gives en7({0},{1},{2}).
std::string Translate(std::string_view key) { return language + std::string(key) + "({0},{1},{2})"; }

class LabelTest : public PagesTest {
protected:
    LabelTest() {
        // The string outlives a test, and some tests end with it set to de.
        language = "en";
        LangContent::TranslateEvent.Add(&Translate);
    }
    ~LabelTest() override { LangContent::TranslateEvent.Remove(&Translate); }

    template <class T = LangText>
    T& Make() {
        T& label = *Box(canvas, {}, {200, 100})->Add<T>();
        label.SetFont(Engine::Resources::Load<Engine::Font>("Font/Title"));
        return label;
    }
    // Letters of 4 corners each, as drawn now.
    static std::vector<Vec2> Corners(Label& label) {
        std::vector<Vec2> corners;
        for (const Label::Letter& letter : label.Letters()) {
            for (int i = 0; i < 4; ++i)
                corners.push_back(label.GetMesh().vertices[static_cast<std::size_t>(letter.firstVertex + i)].position);
        }
        return corners;
    }
};

}  // namespace

TEST_F(LabelTest, SaysTheSameInAnotherLanguage) {
    LangText& label = Make();
    struct Case {
        std::function<void()> set;
        std::string text;  // with the language in place of #
    };
    // Once an argument is passed, the placeholders without one become empty: 3 and 2.5 give
    // (3,2.5,). LangLang translates its first argument as well, but not the next one, and
    // LangTemplate translates its arguments but not the template.
    for (const Case& each :
         {Case{[&] { label.SetText("5 {0}"); }, "5 {0}"}, Case{[&] { label.Lang("7"); }, "#7({0},{1},{2})"},
          Case{[&] { label.Lang("7", 3, 2.5f); }, "#7(3,2.5,)"}, Case{[&] { label.Lang("7", "a", "b", "c"); }, "#7(a,b,c)"},
          Case{[&] { label.LangLang("7", "8", "a"); }, "#7(#8({0},{1},{2}),a,)"},
          Case{[&] { label.LangTemplate("{1}: {0}", "7", "8"); }, "#8({0},{1},{2}): #7({0},{1},{2})"}}) {
        for (const char* spoken : {"en", "de"}) {
            language = spoken;
            // The text is set in English alone. In German, RefreshLang has to rebuild it from what
            // the label kept, so English must come first.
            if (language == "en") each.set();
            else label.RefreshLang();
            std::string expected = each.text;
            for (std::size_t at; (at = expected.find('#')) != expected.npos;) expected.replace(at, 1, spoken);
            EXPECT_EQ(label.Text(), expected);
        }
    }
    // With no translator the key itself is shown and one line is logged.
    LangContent::TranslateEvent.Remove(&Translate);
    label.Lang("7");
    EXPECT_EQ(label.Text(), "7");
    EXPECT_EQ(TakeLines().size(), 1u);
    LangContent::TranslateEvent.Add(&Translate);
}

TEST_F(LabelTest, ManyLabelsAreRefreshedOverSeveralFrames) {
    std::vector<LangText*> labels;
    for (int i = 0; i < 7; ++i) (labels.emplace_back(&Make()))->Lang("7");
    // An inactive label is refreshed too; as the seventh it falls into the last batch.
    labels[6]->GetNode().SetActive(false);
    language = "de";
    auto done = [&] { return std::ranges::count_if(labels, [](LangText* label) { return label->Text().starts_with("de"); }); };
    Engine::RoutineHandle refresh = canvas->Get<Engine::Canvas>()->StartRoutine(LangText::RefreshAllLang(3));
    // The first batch of 3 is done as the routine starts and the next two take a Step each, which
    // gives 3, 6 and 7. The routine still runs at 7 and ends with one further Step.
    for (int count : {3, 6, 7}) {
        EXPECT_EQ(done(), count);
        EXPECT_TRUE(refresh.IsRunning());
        Engine::Application::Step();
    }
    EXPECT_FALSE(refresh.IsRunning());
}

TEST_F(LabelTest, ABestFitHasASmallestSizeThatSuitsTheText) {
    struct Open : ResizeText {
        using ResizeText::SettingsFor;
    };
    Open& label = Make<Open>();
    label.SetText("ten digits");
    EXPECT_EQ(label.SettingsFor({200, 100}).minSize, 10);
    Engine::TextSettings settings = label.Settings();
    // Best fit raises the smallest size, here to 32 for ten characters in a width of 200. A box
    // without width gets 10 again.
    settings.bestFit = true;
    label.SetSettings(settings);
    EXPECT_EQ(label.SettingsFor({200, 100}).minSize, 32);
    EXPECT_EQ(label.SettingsFor({0, 100}).minSize, 10);
}

TEST_F(LabelTest, LettersFollowACurveAlsoAfterTheTextChanged) {
    Engine::Node* node = FromXml(R"(
        <Box size="400 100"><Label font="Font/Title" text="ooooo"/><GlyfenCurve curve="0 0, 1 1" scale="60"/></Box>)");
    auto* label = node->Get<Label>();
    auto rise = [&] {  // from the first letter to the last, and within the last
        std::vector<Vec2> corners = Corners(*label);
        // A letter has 4 corners, so size - 4 is the first corner of the last letter. x compares
        // it with the first letter, y with the last corner of the same letter, which shows its
        // slant.
        return Vec2{corners[corners.size() - 4].y - corners[0].y, corners.back().y - corners[corners.size() - 4].y};
    };
    for (const char* text : {"ooooo", "ooo"}) {
        label->SetText(text);
        // The curve climbs by 60 over the whole text. The last of five letters starts after 4/5 of
        // it, at 48, and the last of three after 2/3, at 40. For the short text text[3] is the
        // closing null, which selects 40.
        EXPECT_NEAR(rise().x, text[3] ? 48 : 40, 8) << text;
        EXPECT_GT(rise().y, 5) << text;
    }
    node->Get<Glyfen::GlyfenCurve>()->SetEnabled(false);
    EXPECT_EQ(rise(), Vec2{});
}

TEST_F(LabelTest, LettersAppearOneAfterAnother) {
    auto& label = Make<Label>();
    label.SetText("four");
    auto& animation = *label.GetNode().Add<Glyfen::GlyfenVertexAnim>();
    EXPECT_NEAR(animation.PlayAnimation(), 0.95f, 0.001f);
    auto alphas = [&] {
        std::vector<int> found;
        for (const Label::Letter& letter : label.Letters())
            found.push_back(label.GetMesh().vertices[static_cast<std::size_t>(letter.firstVertex)].color.a);
        return found;
    };
    // Two waits bracket the change: at 0.2 s the letters are fully transparent, at 0.3 s fully
    // opaque.
    Wait(0.2f);
    EXPECT_EQ(alphas(), std::vector<int>(4, 0));
    Wait(0.1f);
    EXPECT_EQ(alphas(), std::vector<int>(4, 255));
}

TEST_F(LabelTest, LettersGrowToTheirFullSizeAlsoWhenTheyBeginAnew) {
    Engine::Node* node = FromXml(R"(
        <Box size="400 100"><Label font="Font/Title" text="four"/><GlyfenVertexAnim scales="true"/></Box>)");
    auto* label = node->Get<Label>();
    std::vector<Vec2> atRest = Corners(*label);
    // The second play begins 0.3 s after the first. If it took letters that are still scaled down
    // for their full size, they would end up too small.
    for (float seconds : {0.3f, 2.0f}) {
        node->Get<Glyfen::GlyfenVertexAnim>()->PlayAnimation();
        Wait(seconds);
    }
    std::vector<Vec2> shown = Corners(*label);
    for (std::size_t i = 0; i < atRest.size(); ++i) EXPECT_LT((shown[i] - atRest[i]).Length(), 0.01f) << i;
}

TEST_F(LabelTest, UnderlinesEachLineOrWhatItsRangesTouch) {
    struct Case {
        const char *text, *options;
        std::vector<Engine::IntPair> strokes;  // their first and last characters
    };
    // Break signs count as characters, so in the first text the second line begins at 4. With
    // ignoreBreakSign off a break belongs to the line it ends, and the empty line gets a stroke of
    // its own at 4. Ranges include both ends, may be reversed and are cut to the text: 7 3 becomes
    // 3 to 7, 8 99 becomes 8 to 9, and 10 12 draws nothing on ten characters.
    const Case cases[] = {
        {"one\ntwo\n", "", {{0, 2}, {4, 6}}},
        {"one\n\ntwo", "", {{0, 2}, {5, 7}}},
        {"one\n\ntwo", R"(ignoreBreakSign="false")", {{0, 3}, {4, 4}, {5, 7}}},
        {"", "", {}},
        {"one\ntwo\nsix\nten", "", {{0, 2}, {4, 6}, {8, 10}}},  // the box cuts the last line off
        {"underlined", R"(useRanges="true" ranges="7 3, 10 12")", {{3, 7}}},
        {"underlined", R"(useRanges="true" ranges="-4 1, 8 99")", {{0, 1}, {8, 9}}},
        {"one\ntwo\nsix", R"(useRanges="true" ranges="1 9")", {{1, 2}, {4, 6}, {8, 9}}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(fmt::format("{} {}", each.text, each.options));
        Engine::Node* node = FromXml(fmt::format(R"(<Box size="400 170"><Label font="Font/Title" cut="true" outline="0.1"/>
            <TextUnderLine lineOffset="2" lineColor="#FF0000" {}/></Box>)",
                                                 each.options));
        Label& label = *node->Get<Label>();
        label.SetText(each.text);
        node->Get<Utils::TextUnderLine>()->SetLineHeight(4);
        std::vector<Vec2> drawn, wanted;
        for (const Engine::Vertex& corner : label.GetMesh().vertices) {
            // The strokes are part of the label's own mesh, and their red sets them apart from the
            // letters.
            if (corner.color == Engine::Color32(255, 0, 0)) drawn.push_back(corner.position);
        }
        for (auto [first, last] : each.strokes) {
            const auto& characters = label.Layout().Characters();
            const auto& line = label.Layout().Lines()[characters[first].line];
            // The layout measures from the left edge but vertices from the centre, so half the
            // width of 400 is taken off. The 85 below is half the height of 170.
            float left = characters[first].x - 200, right = characters[last].x + characters[last].width - 200;
            float top = 85 + line.top - line.height;
            wanted.insert(wanted.end(), {{left, top - 4}, {left, top}, {right, top}, {right, top - 4}});
        }
        // Has to stop the test on a mismatch, since the loop below indexes wanted by the count of
        // drawn.
        ASSERT_EQ(drawn.size(), wanted.size());
        for (std::size_t i = 0; i < drawn.size(); ++i) EXPECT_LT((drawn[i] - wanted[i]).Length(), 0.01f) << i;
    }
}
