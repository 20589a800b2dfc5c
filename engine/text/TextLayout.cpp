/*
 * Breaks a text into lines and gives its characters their places in a box. Arrange runs the steps
 * in a fixed order: Read fills the characters and their advances once, Break then sets lines and
 * positions for one size and width, and may run many times while best fit and Balance search.
 * Advances are kept as parts of the size, so that a new try needs no font lookup for them.
 * TurnLines and Align come last, because they change positions that another Break would overwrite.
 */
#include "engine/text/TextLayout.h"

#include <algorithm>

#include "engine/base/Unicode.h"

namespace Engine {
namespace {

constexpr char32_t NoBreakSpace = 0xA0;
constexpr char32_t NoWidth = 0x200B;
// Break takes a letter of 0 for the second half of a pair: no line begins with it, and the search
// for the letter before looks past it.
constexpr char32_t SecondUnit = 0;  // of a pair

bool IsBlank(char32_t letter) { return letter == ' ' || letter == '\t' || letter == 0x3000; }

// Signs that are written without blanks between words.
bool IsIdeograph(char32_t letter) {
    return (letter >= 0x2E80 && letter < 0xA4D0) || (letter >= 0xAC00 && letter < 0xD7B0) ||
           (letter >= 0xF900 && letter < 0xFB00) || (letter >= 0xFF00 && letter < 0xFFF0) || letter >= 0x20000;
}

constexpr std::u32string_view NeverFirst =
    U"!%),.:;?]}¢°’”‰…′″℃、。々〉》」』】〕〗〜ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ・ー！％），．：；？］｝～";
constexpr std::u32string_view NeverLast = U"$([{£¥‘“〈《「『【〔〖＄（［｛￡￥";

bool IsHiragana(char32_t letter) { return letter >= 0x3041 && letter < 0x30A0; }
bool IsKatakana(char32_t letter) { return letter >= 0x30A1 && letter < 0x3100; }
bool IsKanji(char32_t letter) { return letter >= 0x4E00 && letter < 0xA000; }

// Inside of a word such as 飲み込む or 贈り物: one hiragana stands between two kanji.
bool JoinsWord(char32_t earlier, char32_t left, char32_t right) {
    constexpr std::u32string_view Joints = U"きぎしちびみりけげせべめれっ";
    return IsKanji(earlier) && Joints.find(left) != Joints.npos && IsKanji(right);
}

// Japanese is broken before a phrase: after the hiragana that end the one before, never within a word of kanji
// or katakana, and not behind お, which honours the next word.
bool BeginsPhrase(char32_t earlier, char32_t left, char32_t right) {
    constexpr std::u32string_view Ends = U"、。！？：を";
    if (Ends.find(left) != Ends.npos) return true;
    if (JoinsWord(earlier, left, right) || IsHiragana(right) || left == U'お' || (left >= '0' && left <= '9')) return false;
    // Kanji after kanji stays together, for neither is katakana. In 本を読む the one break is behind
    // を: む and を are hiragana, and no phrase begins with those here unless a sign from Ends stands
    // before.
    return IsHiragana(left) || IsKatakana(left) != IsKatakana(right);
}

bool MayBreakBetween(char32_t earlier, char32_t left, char32_t right, bool isJapanese) {
    if (left == NoBreakSpace || right == NoBreakSpace) return false;
    // Of several blanks the last one gives the break, so that blanks stay at the end of the line
    // before and the next begins with a word.
    if (IsBlank(left)) return !IsBlank(right);
    if (IsBlank(right)) return false;
    if (NeverFirst.find(right) != NeverFirst.npos || NeverLast.find(left) != NeverLast.npos) return false;
    if (left == '-') return true;
    return (IsIdeograph(left) || IsIdeograph(right)) && (!isJapanese || BeginsPhrase(earlier, left, right));
}

// One for each 16-bit unit.
std::u32string LettersOf(std::string_view text) {
    std::u32string letters;
    const std::u16string units = ToUtf16(text);
    letters.reserve(units.size());
    for (std::size_t i = 0; i < units.size(); ++i) {
        char32_t unit = units[i];
        if (unit < 0xD800 || unit >= 0xDC00) {
            letters += unit;
            continue;
        }
        // The pair D83D DE00 gives 0x10000 + 0xF400 + 0x200 = 0x1F600.
        letters += 0x10000 + ((unit - 0xD800) << 10) + (units[++i] - 0xDC00);  // never half of one: see ToUtf16
        letters += SecondUnit;
    }
    return letters;
}

}  // namespace

void TextLayout::Arrange(std::string_view text, const TextSettings& settings) {
    characters_.clear();
    advances_.clear();
    lines_.clear();
    visibleCount_ = 0;
    size_ = settings.size;
    textSize_ = {};
    if (!settings.font) return;

    Read(text, settings);
    if (settings.bestFit) {
        // Halves the range between a size that is taken to fit and one that is not. Neither end is
        // tried: from 10 to 40 the first try is 25, and when nothing fits the result is 10. A
        // minSize above maxSize leaves no range, and maxSize is used.
        int fits = std::min(settings.minSize, settings.maxSize), fails = settings.maxSize + 1;
        while (fails - fits > 1) {
            int middle = (fits + fails) / 2;
            Break(settings, static_cast<float>(middle));
            (Fits(settings.box) ? fits : fails) = middle;
        }
        size_ = static_cast<float>(fits);
    }
    // The last try of the search may have been a size that failed, so the lines are made again.
    Break(settings, size_);
    Balance(settings);
    if (!directions_.levels.empty()) TurnLines();
    Align(settings);
}

void TextLayout::Read(std::string_view text, const TextSettings& settings) {
    Font& font = *settings.font;
    std::u32string letters = LettersOf(text);
    // Must come before the font is asked, since a joined form has its own advance.
    directions_ = JoinLetters(letters);
    isJapanese_ = std::ranges::any_of(letters, [](char32_t letter) { return IsHiragana(letter) || IsKatakana(letter); });
    int previous = -1;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const char32_t letter = letters[i];
        const bool isSign = letter >= ' ' && letter != NoWidth;
        // Kerning goes into the advance of the earlier letter. A second unit leaves previous at
        // the first of its pair, while a control sign or a blank without width ends the chain.
        // Texts with levels get none, as their neighbours in reading may not be neighbours on the
        // line.
        if (previous >= 0 && isSign && directions_.levels.empty())
            advances_[static_cast<std::size_t>(previous)] += font.Kerning(letters[static_cast<std::size_t>(previous)], letter);
        if (letter != SecondUnit) previous = isSign ? static_cast<int>(i) : -1;
        characters_.push_back({.letter = letter, .runsLeft = !directions_.levels.empty() && directions_.levels[i] % 2 == 1});
        advances_.push_back(isSign ? font.Get(letter).advance + settings.letterSpacing : 0);
    }
}

void TextLayout::Break(const TextSettings& settings, float size) {
    lines_.clear();
    textSize_ = {};
    brokeWord_ = false;
    const float height = (settings.font->Ascent() + settings.font->Descent()) * size;
    const float limit = settings.wrap && settings.box.x > 0 ? settings.box.x + 0.01f : 1e9f;

    auto count = static_cast<int>(characters_.size());
    int first = 0, mayBreak = -1;  // a line may end before this character
    float x = 0;
    for (int i = 0; i < count; ++i) {
        Character& character = characters_[static_cast<std::size_t>(i)];
        char32_t before = i > first ? characters_[static_cast<std::size_t>(i - 1)].letter : 0;
        if (before == 0 && i - 1 > first) before = characters_[static_cast<std::size_t>(i - 2)].letter;  // of a pair
        char32_t earlier = i > first + 1 ? characters_[static_cast<std::size_t>(i - 2)].letter : 0;
        if (before != 0 && character.letter != 0 && MayBreakBetween(earlier, before, character.letter, isJapanese_)) mayBreak = i;
        float width = advances_[static_cast<std::size_t>(i)] * size;

        // Blanks may hang over the edge. A line keeps at least one character even if that is wider
        // than the box; otherwise the loop would never move on.
        if (x + width > limit && i > first && !IsBlank(character.letter) && character.letter != '\n' && character.letter != 0) {
            if (mayBreak <= first) {
                brokeWord_ = true;
                mayBreak = i;
            }
            // Goes back to the break and measures from there again. With room for four letters of
            // equal width, "ab cd" overflows at d; the line ends before c, and c gets its position
            // anew, at 0.
            EndLine(first, mayBreak, size);
            i = first = mayBreak;
            mayBreak = -1;
            x = 0;
            --i;
            continue;
        }
        character.x = x;
        character.width = width;
        x += width;
        if (character.letter == '\n') {
            EndLine(first, i + 1, size);
            first = i + 1;
            mayBreak = -1;
            x = 0;
        }
    }
    // Runs also for an empty text or one that ends in a line feed, so there is at least one line
    // and the size below never counts back from zero.
    EndLine(first, count, size);

    const float step = height * settings.lineSpacing;
    for (std::size_t i = 0; i < lines_.size(); ++i) {
        Line& line = lines_[i];
        line.top = -static_cast<float>(i) * step;
        line.height = height;
        line.baseline = line.top - settings.font->Ascent() * size;
        textSize_.x = std::max(textSize_.x, line.width);
    }
    textSize_.y = height + static_cast<float>(lines_.size() - 1) * step;
}

void TextLayout::EndLine(int first, int end, float size) {
    float width = 0;
    for (int i = first; i < end; ++i) {
        Character& character = characters_[static_cast<std::size_t>(i)];
        character.line = static_cast<int>(lines_.size());
        // A later blank does not move the width, so it ends up at the end of the last letter.
        if (character.letter >= ' ' && !IsBlank(character.letter))
            width = character.x + advances_[static_cast<std::size_t>(i)] * size;
    }
    lines_.push_back({.first = first, .width = width});
}

// Text in the middle of its box is as narrow as its number of lines allows. What begins in a corner may still be typed:
// there no word may change its line.
void TextLayout::Balance(TextSettings settings) {
    const int align = static_cast<int>(settings.align);
    const bool isInMiddle = align % 3 == 1 || align / 3 == 1;
    const std::size_t lines = lines_.size();
    // A word broken at full width would be broken in a narrower box too, so there is nothing to
    // search.
    if (lines < 2 || !isInMiddle || !settings.wrap || settings.box.x <= 0 || brokeWord_) return;

    // A quarter of the size is close enough: at size 40 in a box of 400 the gap shrinks from 400
    // to 6.25 in six tries.
    const float exact = size_ / 4;
    float fits = settings.box.x, fails = 0;
    while (fits - fails > exact) {
        settings.box.x = (fits + fails) / 2;
        Break(settings, size_);
        (lines_.size() == lines && !brokeWord_ ? fits : fails) = settings.box.x;
    }
    // Only this copy of the settings is narrowed. Align gets the real box and centres the lines in
    // that.
    settings.box.x = fits;
    Break(settings, size_);
}

bool TextLayout::Fits(Vec2 box) const { return !brokeWord_ && textSize_.x <= box.x + 0.01f && textSize_.y <= box.y + 0.01f; }

// Blanks at the end of a line take no room in it.
void TextLayout::TurnLines() {
    auto end = static_cast<int>(characters_.size());
    // Goes from the last line up, because a line ends where the one after it begins.
    for (std::size_t i = lines_.size(); i-- > 0; end = lines_[i].first) {
        auto line = std::span(characters_).subspan(lines_[i].first, end - lines_[i].first);
        auto isSign = [](const Character& character) { return character.letter > ' ' && !IsBlank(character.letter); };
        auto last = std::ranges::find_if(line.rbegin(), line.rend(), isSign).base();
        auto size = static_cast<std::size_t>(last - line.begin());
        float x = 0;
        // Positions are given anew from the left, with the widths that Break left: levels 0 1 1
        // and widths of 10 put the letters at 0, 20 and 10.
        for (int at : DrawingOrder(std::span(directions_.levels).subspan(lines_[i].first, size))) {
            line[at].x = x;
            x += line[at].width;
        }
        for (Character& blank : line.subspan(size)) {
            blank.x = directions_.startsRight ? 0 : x;
            blank.width = 0;
        }
    }
}

void TextLayout::Align(const TextSettings& settings) {
    std::size_t shown = lines_.size();
    // Has to run before the tops are moved, as it measures from the first line down. Three lines
    // of height 40 at spacing 1 in a box of 100 leave two, which cover 80. The first line stays
    // even if it is too high.
    while (settings.cut && shown > 1 && textSize_.y > settings.box.y + 0.01f) {
        --shown;
        textSize_.y = lines_[shown - 1].height - lines_[shown - 1].top;
    }

    auto column = static_cast<float>(static_cast<int>(settings.align) % 3) / 2;
    // What is read from the right begins there. One that never wraps stays beside the thing that it belongs to.
    if (column == 0 && directions_.startsRight && settings.wrap) column = 1;
    const auto row = static_cast<float>(static_cast<int>(settings.align) / 3) / 2;
    const float down = (settings.box.y - textSize_.y) * row;
    for (Line& line : lines_) {
        line.top -= down;
        line.baseline -= down;
        line.left = (settings.box.x - line.width) * column;
    }
    for (Character& character : characters_) {
        // Until here x counted from the beginning of the line; from here on it counts from the
        // box.
        character.x += lines_[static_cast<std::size_t>(character.line)].left;
        bool isShown = static_cast<std::size_t>(character.line) < shown;
        bool isSign = character.letter > ' ' && character.letter != NoWidth;
        character.visible = isShown && isSign && settings.font->Get(character.letter).texture;
        visibleCount_ += isShown ? 1 : 0;
    }
}

}  // namespace Engine
