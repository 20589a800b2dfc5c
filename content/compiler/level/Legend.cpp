/*
 * Translates the words that describe a cell of a drawn board into item descriptions of the game.
 * Understand cuts the text at " with ": the part before it becomes the element, and the parts
 * behind it, separated by commas, become attachments such as a creature or an obstacle. Words are
 * looked up in the game's enumerations, and one that fits nowhere ends in a std::runtime_error. A
 * Legend keeps the result under its sign, for Find to return.
 */
#include "content/compiler/level/Legend.h"

#include <fmt/format.h>

#include <algorithm>
#include <bit>
#include <iterator>
#include <optional>
#include <stdexcept>

#include "content/compiler/Lines.h"
#include "engine/base/FromText.h"

namespace Content {
namespace {

using namespace Data::Play;

// The place in this list is the number of the colour's bit: Red is 1, Yellow 2, Blue 4 and Orange,
// the eighth, 128. Reordering it would change the colours of every board.
constexpr std::string_view ColorNames[] = {"Red", "Yellow", "Blue", "Green", "Indigo", "Purple", "Pink", "Orange"};

// How a variant of each kind is called among all of them: "LeftUp" of an arrow is ArrowLeftUpNoMove.
struct Variants {
    ElementType kind;
    const char* names;
};
constexpr Variants KindVariants[] = {
    // clang-format off
    {ElementType::Arrow, "Arrow{}NoMove"},   {ElementType::PacMan, "Arrow{}NoMove"}, {ElementType::DirectChain, "Arrow{}NoMove"},
    {ElementType::Octopus, "Arrow{}NoMove"}, {ElementType::Board1, "Dir{}"},         {ElementType::Board2, "Dir{}"},
    {ElementType::Gear, "Gear{}"},           {ElementType::Coin, "{}Coin"},          {ElementType::Painter, "Painter{}"},
    {ElementType::Pot, "Pot{}"},             {ElementType::BigPot, "Pot{}"},
    // clang-format on
};

template <class E>
std::optional<E> Find(std::string_view name) {
    // The zero value stands for "not found", so the name of an enumeration's zero value cannot be
    // used as a word either.
    E value = Engine::EnumValue<E>(name);
    return value != E{} ? std::optional(value) : std::nullopt;
}

std::optional<ItemColor> FindColor(std::string_view name) {
    auto found = std::ranges::find(ColorNames, name);
    if (found == std::end(ColorNames)) return std::nullopt;
    return static_cast<ItemColor>(1 << (found - std::begin(ColorNames)));
}

// Puts the word into the pattern and looks up the whole: "Arrow{}NoMove" and "LeftUp" ask for
// ArrowLeftUpNoMove. A name that does not exist comes back as SubType::None.
SubType FindVariant(std::string_view names, std::string_view word) {
    return Engine::EnumValue<SubType>(fmt::format(fmt::runtime(names), word));
}

[[noreturn]] void Refuse(std::string_view word, std::string_view place) {
    throw std::runtime_error(fmt::format("\"{}\" means nothing {}", word, place));
}

// Arrows and piranhas never look down when a level begins.
bool Knows(ElementType kind, SubType variant) {
    bool looksUp = kind == ElementType::Arrow || kind == ElementType::PacMan;
    return !looksUp || (variant != SubType::ArrowLeftDownNoMove && variant != SubType::ArrowRightDownNoMove);
}

ItemDesc UnderstandElement(std::string_view text) {
    ItemDesc item;
    item.Item = ItemType::Element;
    // Stays null until a kind with variants has been read, so a variant has to stand behind its
    // kind.
    const char* variants = nullptr;
    // The order of the tests matters. In "Painter Red" the second word is tried as PainterRed
    // before it can count as a colour.
    for (const std::string& word : WordsOf(text)) {
        // A painter's colour is its variant; every other colour is a colour.
        if (SubType variant = variants ? FindVariant(variants, word) : SubType::None; variant != SubType::None) {
            if (!Knows(item.Element, variant)) Refuse(word, "for this kind");
            item.Sub = variant;
        } else if (auto color = FindColor(word)) {
            item.Color |= *color;
        } else if (auto kind = Find<ElementType>(word); kind && item.Element == ElementType::None) {
            item.Element = *kind;
            for (const Variants& each : KindVariants) {
                if (each.kind == *kind) variants = each.names;
            }
        } else {
            Refuse(word, "here");
        }
    }
    // Colours alone mean a plain bubble: "Red" becomes the element Color with one colour bit.
    if (item.Element == ElementType::None) item.Element = ElementType::Color;
    bool isBubble = item.Element == ElementType::Color || item.Element == ElementType::Double;
    int colors = std::popcount(static_cast<unsigned>(item.Color));
    // "Double Red Blue" sets the bits 1 and 4, so two are counted and it passes. "Red Blue"
    // without Double is refused, and so is a text without words, which has no colour at all.
    if (isBubble && colors != (item.Element == ElementType::Double ? 2 : 1)) {
        throw std::runtime_error("a bubble has one colour, a Double has two");
    }
    return item;
}

// "Elf", "Ice", "Lock", "Ghost Open", "NormalTag1"
void UnderstandAttachment(CellDesc& cell, std::string_view text) {
    std::vector<std::string> words = WordsOf(text);
    // Everything below reads words[0], which an empty list does not have.
    if (words.empty()) Refuse(text, "behind \"with\"");
    // The enumerations are tried in a fixed order, so a name that occurred in two of them would
    // mean the earlier one. Setting Item along with the value marks the part as present.
    if (auto buff = Find<BuffType>(words[0])) {
        cell.buff.Item = ItemType::Buff;
        cell.buff.Buff = *buff;
    } else if (auto obstacle = Find<ObstacleType>(words[0])) {
        cell.obstacle.Item = ItemType::Obstacle;
        cell.obstacle.Obstacle = *obstacle;
    } else if (auto monster = Find<MonsterType>(words[0])) {
        cell.monster.Item = ItemType::Monster;
        cell.monster.Monster = *monster;
        // The second word is a creature's variant: "Ghost Open" asks for GhostOpen, while other
        // creatures use the word as it stands.
        if (words.size() == 2) cell.monster.Sub = FindVariant(*monster == MonsterType::Ghost ? "Ghost{}" : "{}", words[1]);
        if (words.size() == 2 && cell.monster.Sub == SubType::None) Refuse(words[1], "for a creature");
    } else if (auto tag = Find<TagType>(words[0])) {
        cell.tag.Item = ItemType::Tag;
        cell.tag.Tag = *tag;
    } else {
        Refuse(words[0], "behind \"with\"");
    }
}

}  // namespace

CellDesc Legend::Understand(std::string_view words) {
    constexpr std::string_view With = " with ";
    std::size_t with = words.find(With);
    CellDesc cell;
    cell.element = UnderstandElement(words.substr(0, with));
    // Has to return before the cut below: npos plus the six characters of " with " wraps round to
    // 5, and the element's own text would be read as attachments.
    if (with == words.npos) return cell;
    for (std::string_view part : Engine::Split(words.substr(with + With.size()), ',')) UnderstandAttachment(cell, part);
    return cell;
}

const CellDesc* Legend::Find(std::string_view sign) const {
    auto found = cells_.find(sign);
    // An unknown sign gives null. The pointer leads into the map and stays valid while further
    // signs are added, but adding the same sign again changes what it points to.
    return found == cells_.end() ? nullptr : &found->second;
}

}  // namespace Content
