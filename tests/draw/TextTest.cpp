/*
 * Arranges texts of several scripts into lines and checks the breaks, the place and shape of
 * letters, the size chosen for a box, and the mesh and colours of a label. The layout tests change
 * settings_ and read layout_ after Arrange; the label tests go through AddLabel. Positions in a
 * text count UTF-16 units, so some characters take two.
 */
#include <algorithm>

#include "engine/base/Unicode.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/text/Label.h"
#include "engine/ui/UiRect.h"
#include "tests/draw/Picture.h"

using namespace Engine;

namespace {

class TextTest : public PictureTest {
protected:
    TextTest() {
        Resources::Open(Files::InPackage("BuiltIn.pack"));
        settings_ = {.font = Resources::Load<Font>("Font/Title"), .size = 40, .box = {400, 400}};
        Font::SetFallbacks({"Font/World", "Font/Arabic"});
    }

    // The lines as they come out, with "|" between them.
    std::string Lines(std::string_view text) {
        layout_.Arrange(text, settings_);
        std::u16string units = ToUtf16(text);
        // From the last line back to the second, so that a mark never shifts a place still to be
        // used. Even an empty text has to have one line, or size() - 1 would wrap around.
        for (std::size_t line = layout_.Lines().size() - 1; line > 0; --line) {
            units.insert(static_cast<std::size_t>(layout_.Lines()[line].first), 1, u'|');
        }
        return ToUtf8(units);
    }
    float WidthOf(std::string_view text) {
        // Measured with a copy of the settings and a layout of its own, so settings_ and layout_
        // stay as they are. Without wrapping, the width left in the box by the last case breaks no
        // line.
        TextSettings settings = settings_;
        settings.wrap = false;
        TextLayout layout;
        layout.Arrange(text, settings);
        return layout.Size().x;
    }
    Label& AddLabel(std::string_view text, Vec2 size) {
        Node* node = Node::Create("Label");
        node->SetLocalScale(0.01f);
        auto* label = node->Add<Label>();
        node->Rect()->SetSize(size);
        label->SetSettings(settings_);
        label->SetText(text);
        return *label;
    }

    TextSettings settings_;
    TextLayout layout_;
};

TEST_F(TextTest, BreaksWhereTheLanguageAllowsIt) {
    struct Case {
        const char* text;
        const char* widest;  // as much as the box holds
        const char* lines;
    };
    // The space or line end at a break stays on the line before it. A word wider than the box is
    // cut inside.
    const Case cases[] = {
        {"one two three", "one two ", "one two |three"},
        {"one two three", "one tw", "one |two |three"},
        {"one two\u00A0three", "one two thre", "one |two\u00A0three"},
        {"first\n\nlast", "first last", "first\n|\n|last"},
        {"endlessword", "endless", "endless|word"},
        {"well-known", "well-know", "well-|known"},
        {"泡泡龙世界", "泡泡龙", "泡泡龙|世界"},
        {"泡泡龙。世界", "泡泡龙", "泡泡|龙。|世界"},  // a full stop never begins a line
        {"泡\U00020BB7泡。", "泡\U00020BB7泡", "泡\U00020BB7|泡。"},
        {"赤いバブルを割る", "赤いバブル", "赤い|バブルを|割る"},  // phrases stay whole
        {"バブルを30個割る", "バブルを30", "バブルを|30個割る"},
        {"雲が来て飲み込みます", "雲が来て飲み込", "雲が来て|飲み込みます"},  // a verb made of two is one word
        {"", "x", ""},
    };
    for (const Case& one : cases) {
        settings_.box.x = WidthOf(one.widest);
        EXPECT_EQ(Lines(one.text), one.lines) << one.text;
    }
}

TEST_F(TextTest, NoWordStandsAloneUnlessItIsTyped) {
    settings_.box.x = WidthOf("one two three fo");
    // Filling the first line would leave "four" alone, so "three" goes down with it. With
    // UpperLeft the first line is filled as far as it goes.
    EXPECT_EQ(Lines("one two three four"), "one two |three four");
    settings_.align = TextAlign::UpperLeft;
    EXPECT_EQ(Lines("one two three four"), "one two three |four");
}

TEST_F(TextTest, ArabicRunsToTheLeftLineByLine) {
    settings_.align = TextAlign::UpperLeft;
    settings_.box.x = WidthOf("باب 12 ");
    layout_.Arrange("باب 12 باب", settings_);
    // Indexes follow the typed order, not the drawn one: 0 to 2 are the first word, 4 and 5 the
    // digits, 7 to 9 the last word.
    const auto& letters = layout_.Characters();
    ASSERT_EQ(layout_.Lines().size(), 2u);
    EXPECT_EQ(layout_.Lines()[1].first, 7);  // the first words stay on top
    EXPECT_GT(letters[0].x, letters[1].x);
    EXPECT_GT(letters[2].x, letters[4].x);
    EXPECT_LT(letters[4].x, letters[5].x);  // numbers run to the right
    EXPECT_NEAR(letters[7].x + letters[7].width, settings_.box.x, 0.1f);
    EXPECT_EQ(letters[0].letter, 0xFE91u);  // joined to its left
    EXPECT_EQ(letters[2].letter, 0xFE8Fu);  // and alone

    settings_.font = Resources::Load<Font>("Font/World");
    layout_.Arrange("لا", settings_);  // two that melt into one
    EXPECT_EQ(std::ranges::count(layout_.Characters(), true, &TextLayout::Character::visible), 1);
}

TEST_F(TextTest, BestFitTakesTheLargestSizeThatFits) {
    settings_.bestFit = true;
    settings_.minSize = 10;
    settings_.maxSize = 90;
    settings_.box = {300, 120};
    layout_.Arrange("A sentence of some length", settings_);
    float size = layout_.FontSize();
    EXPECT_LE(layout_.Size().x, 300);
    EXPECT_LE(layout_.Size().y, 120);

    settings_.bestFit = false;
    // One size more has to be too high, or the size found was not the largest.
    settings_.size = size + 1;
    layout_.Arrange("A sentence of some length", settings_);
    EXPECT_GT(layout_.Size().y, 120);

    settings_.bestFit = true;
    settings_.box = {5, 5};
    layout_.Arrange("Never", settings_);
    EXPECT_EQ(layout_.FontSize(), 10);

    settings_.minSize = 99;  // as a label estimates it for one letter in a large box
    layout_.Arrange("1", settings_);
    // With the limits crossed, the largest size wins over the smallest.
    EXPECT_EQ(layout_.FontSize(), 90);
}

TEST_F(TextTest, CountsSixteenBitUnitsAndCutsWholeLines) {
    settings_.align = TextAlign::UpperLeft;
    settings_.cut = true;
    settings_.box = {400, 60};
    layout_.Arrange("a\U0001F600b\nsecond", settings_);
    // The letter a, two units of the emoji, b and the line end make 5, and "second" adds 6. The
    // second unit of the emoji has no width of its own.
    ASSERT_EQ(layout_.Characters().size(), 11u);
    EXPECT_EQ(layout_.Characters()[2].width, 0);
    EXPECT_EQ(layout_.Characters()[3].x, layout_.Characters()[2].x);
    // A height of 60 holds one line at size 40 but not two; the line that is cut is still listed.
    EXPECT_EQ(layout_.VisibleCount(), 5);
    EXPECT_EQ(layout_.Lines()[1].first, 5);
    EXPECT_EQ(layout_.Lines()[0].top, 0);
}

TEST_F(TextTest, ALetterHasItsColourAndAnOutlineAroundIt) {
    settings_.size = 400;
    Label& label = AddLabel("I", {500, 500});
    label.SetLook({.outline = 0.1f, .outlineColor = Blue});
    label.SetColor(Red);
    Draw();
    // Taken as a share of the size, the outline is 0.1 x 400 = 40, or 0.4 in the world: 0.2 beyond
    // the stem is inside it, 0.7 outside.
    float stem = label.MeshBounds().width / 200;  // half of it, in the world
    EXPECT_EQ(At(0, 0), Color32(Red));
    EXPECT_EQ(At(stem + 0.2f, 0), Color32(Blue));
    EXPECT_EQ(At(stem + 0.7f, 0), Color32(0, 0, 0));
}

TEST_F(TextTest, LettersMovedByHandStayUntilSomethingChanges) {
    Label& label = AddLabel("ab", {400, 100});
    label.SetLook({.outline = 0.1f});
    Label::Letter letter = label.Letters()[1];
    ASSERT_TRUE(letter.visible);
    // The outlines of both letters come first, so the second letter begins at vertex 12 and its
    // outline at 12 - 8 = 4. The mesh is asked for anew at each call, so a rebuilt one is seen
    // too.
    auto corner = [&](int quad) -> Vertex& {
        return label.GetMesh().vertices[static_cast<std::size_t>(letter.firstVertex + 4 * quad)];
    };
    const float left = corner(0).position.x;
    corner(0).position.x += 50;
    corner(0).color.a = 0;
    label.Upload();
    EXPECT_EQ(corner(-2).position.x, left + 50);  // its outline lies two letters before it
    EXPECT_EQ(corner(-2).color.a, 0);

    // Setting the same text and colour again must not rebuild the mesh, or the moved corner would
    // be lost.
    label.SetText("ab");
    label.SetColor(label.GetColor());
    Draw();
    EXPECT_EQ(corner(0).position.x, left + 50);
    label.SetColor(Red);
    EXPECT_EQ(corner(0).position.x, left);
}

TEST_F(TextTest, AListenerMayRebuildTheLabelThatItHearsOf) {
    Label& label = AddLabel("abc", {400, 100});
    int heard = 0;
    auto listen = Delegate<void(Label&)>([&](Label& rebuilt) {
        if (++heard == 1) rebuilt.RebuildNow();
    });
    Label::Rebuilt.Add(listen);
    // The first rebuild tells the listener, which rebuilds once more, and the count in heard stops
    // it there. 3 letters x 4 corners are 12, so the second mesh replaces the first and isn't
    // added to it.
    std::size_t vertices = label.GetMesh().vertices.size();
    EXPECT_EQ(heard, 2);
    EXPECT_EQ(vertices, 12u);
    // The listener refers to a local variable, while Rebuilt is shared by all labels and outlives
    // this test, so it has to be taken out.
    Label::Rebuilt.Remove(listen);
}

}  // namespace
