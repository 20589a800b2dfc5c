#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/OrderedMap.h"
#include "play/model/PlayTypes.h"

namespace Data::Play::Config {

// One row of the level file's item table: something that can stand in a cell.
struct ItemDesc {
    ItemType Item = ItemType::None;  // only Element becomes one
    ItemColor Color = ItemColor::None;
    ElementType Element = ElementType::None;
    BuffType Buff = BuffType::None;
    ObstacleType Obstacle = ObstacleType::None;
    MonsterType Monster = MonsterType::None;
    SubType Sub = SubType::None;
    TagType Tag = TagType::None;
    int HP = 0;  // read by nothing
    FIELDS(Item, Color, Element, Buff, Obstacle, Monster, Sub, Tag, HP)
};

// One level as it stands in the level file. Cells and maps name rows of the item
// table; -1 is an empty cell, and in a map 0 is nothing too. Element runs from the
// lowest row up, each row from left to right. The maps are by row of the board.
struct PlayLevelConfig {
    using RowMap = Engine::OrderedMap<int, std::vector<int>>;

    int Id = 0;
    int Row = 0;
    int Col = 0;                        // cells of a full row; the rows between have one fewer
    int Move = 0;                       // for test games
    bool IsLastLarge = true;            // the lowest row is a full one
    int ExpTag = 0;                     // read by nothing
    std::vector<ItemColor> ColorRange;  // the colours that two-colour cells name by place
    std::vector<int> Target;            // read by nothing
    std::vector<int> Bullet;            // the first bullets
    std::vector<int> Element;
    RowMap Buff, Obstacle, Monster, Tag;
    FIELDS(Id, Row, Col, Move, IsLastLarge, ExpTag, ColorRange, Target, Bullet, Element, Buff, Obstacle, Monster, Tag)

    // What the reader answers for a level that it does not have or cannot use.
    bool IsMissing() const { return Row <= 0 || Col <= 0; }
};

}  // namespace Data::Play::Config
