/*
 * Fills a table of items once, in the constructor, and notes the indexes of the entries in a
 * separate list for each use. A level is then put together from its number alone: one Dice made
 * from that number draws from those lists, so the order of the draws is part of the result. The
 * level holds no items, only indexes, which GetItemDesc turns back into entries. The table no
 * longer changes once built, so those pointers hold as long as the object lives.
 */
#include "tests/games/WildLevels.h"

#include "play/model/ElementKinds.h"
#include "play/model/Hex.h"
#include "play/model/PlayDataDefine.h"
#include "tests/games/Games.h"

namespace GamesTest {

using namespace Data::Play;
using Data::Play::Config::ItemDesc;
using Data::Play::Config::PlayLevelConfig;
using Utils::Hex;

namespace {

// The variants that a kind knows.
std::vector<SubType> VariantsOf(ElementType kind) {
    using enum SubType;
    switch (kind) {
        case ElementType::Arrow:
        case ElementType::PacMan: return {ArrowLeftNoMove, ArrowRightUpNoMove};
        case ElementType::DirectChain:
        case ElementType::Octopus: return {None, ArrowLeftUpNoMove, ArrowRightDownNoMove};
        case ElementType::Gear: return {GearClockwise, GearNoClockwise};
        case ElementType::Coin: return {OneCoin, FiveCoin};
        case ElementType::Painter: return {PainterRed, PainterGreen};
        case ElementType::Pot:
        case ElementType::BigPot: return {PotThree, PotOne};
        case ElementType::Board1:
        case ElementType::Board2: return {DirLeft, DirLeftUp, DirRightUp};
        // A kind without a case of its own still gets one entry, or it would never be drawn.
        default: return {None};
    }
}

// The cells of an element of several: a line of three, or seven around the middle.
std::vector<Hex> CellsOf(const ItemDesc& item, Hex middle) {
    if (item.Element == ElementType::BigPot || item.Element == ElementType::SevenCellCoin) return middle.GetRange(1, true, false);
    // Counts from DirLeft, which gives 0, so the directions must stand in the same order in
    // SubType and HexDir. Only the boards come this far, and all their variants are Dir values.
    Hex step = Hex::GetDir(static_cast<Utils::HexDir>(static_cast<int>(item.Sub) - static_cast<int>(SubType::DirLeft)));
    return {middle - step, middle, middle + step};
}

}  // namespace

WildLevels::WildLevels() {
    using enum ElementType;
    // The index is taken before the item goes in, so it is the item's own place. The table starts
    // with one entry, hence the first index is 1 and 0 stays free for nothing.
    auto add = [this](Indexes& sort, const ItemDesc& item) {
        sort.push_back(static_cast<int>(items_.size()));
        items_.push_back(item);
    };
    for (ItemColor color : PlayDataDefine::RandomColor)
        add(bubbles_, {.Item = ItemType::Element, .Color = color, .Element = Color});
    for (const Element::Kind& row : Element::Kinds()) {
        ElementType kind = row.Type;
        // The bubbles are already in, one for each colour. The comparison relies on the order of
        // the enum.
        if (kind == Color || kind >= Ice) continue;  // no level file names those from ice on
        bool isBig = kind == Board1 || kind == Board2 || kind == BigPot || kind == SevenCellCoin;
        // Colours are flags, and a double one needs two of them.
        ItemColor color = kind == Double ? ItemColor::Red | ItemColor::Green : ItemColor::Blue;
        for (SubType variant : VariantsOf(kind)) {
            add(isBig ? bigOnes_ : others_, {.Item = ItemType::Element, .Color = color, .Element = kind, .Sub = variant});
        }
    }
    for (BuffType buff : {BuffType::Elf, BuffType::ElfBomb, BuffType::LeftRotate, BuffType::RightRotate, BuffType::Random}) {
        add(buffs_, {.Item = ItemType::Buff, .Buff = buff});
    }
    for (ObstacleType cover : {ObstacleType::Cover, ObstacleType::Cover2, ObstacleType::Smoke, ObstacleType::Ice}) {
        add(covers_, {.Item = ItemType::Obstacle, .Obstacle = cover});
    }
    constexpr std::pair<MonsterType, SubType> Creatures[] = {
        // clang-format off
        {MonsterType::Lock, {}},   {MonsterType::Devil, {}},  {MonsterType::RandomPaint, {}},
        {MonsterType::Slime, {}},  {MonsterType::Spider, {}},
        {MonsterType::Ghost, SubType::GhostOpen}, {MonsterType::Ghost, SubType::GhostClose},
        {MonsterType::PufferFish, SubType::Open}, {MonsterType::PufferFish, SubType::Close},
        // clang-format on
    };
    for (auto [creature, state] : Creatures) add(creatures_, {.Item = ItemType::Monster, .Monster = creature, .Sub = state});
}

PlayLevelConfig WildLevels::GetLevelConfig(int id) const {
    Dice dice(id);
    // Gives an index in items_, not the place in the list.
    auto pick = [&](const Indexes& sort) { return sort[dice.Draw(static_cast<int>(sort.size()))]; };
    PlayLevelConfig level;
    level.Id = id;
    level.Row = 1 + dice.Draw(25);
    level.Col = dice.Pick({2, 5, 9, 9, 11, 11, 11, 11, 13, 13, 24});
    level.Move = 20;
    level.IsLastLarge = dice.Draw(2);
    level.ColorRange.assign(std::begin(PlayDataDefine::RandomColor), std::end(PlayDataDefine::RandomColor));
    for (int count = dice.Draw(4); count > 0; --count) level.Bullet.push_back(pick(bubbles_));
    // The parity of the row number decides its width, so starting at 0 or 1 makes the first row a
    // long or a short one.
    int firstRow = level.IsLastLarge ? 0 : 1;
    int wildness = dice.Draw(60);  // in a hundred

    // The big ones are laid out first and win over what is drawn for their cells. They may hang
    // over the edge, since cells off the board are never looked up.
    Engine::OrderedMap<Hex, int> bigCells;
    for (int count = dice.Draw(4); count > 0; --count) {
        int item = pick(bigOnes_);
        Hex middle = Hex::VecToHex(dice.Draw(level.Col), firstRow + dice.Draw(level.Row));
        for (Hex cell : CellsOf(items_[item], middle)) bigCells.Set(cell, item);
    }

    for (int row = firstRow; row < firstRow + level.Row; ++row) {
        // Odd rows are one cell shorter: with 11 columns, row 0 has 11 cells and row 1 has 10.
        for (int column = 0; column < level.Col - row % 2; ++column) {
            // With a wildness of 30, 30 cells in a hundred get another element; of the remaining
            // 70 a sixth gets -1, and about 58 get a bubble.
            int item = dice.Draw(100) < wildness ? pick(others_) : dice.Draw(6) == 0 ? -1 : pick(bubbles_);
            level.Element.push_back(bigCells.Get(Hex::VecToHex(column, row), item));
            // Each of the three gets an entry for every cell, 0 where there is nothing, so that
            // they stay in step with the elements. At a wildness of 30 that is 30 in 700, about
            // one cell in 23.
            for (auto [rows, sort] :
                 {std::pair{&level.Buff, &buffs_}, {&level.Obstacle, &covers_}, {&level.Monster, &creatures_}}) {
                (*rows)[row].push_back(dice.Draw(700) < wildness ? pick(*sort) : 0);
            }
        }
    }
    return level;
}

}  // namespace GamesTest
