/*
 * Builds the board cell by cell from level data. Each cell index becomes a pooled element, which
 * takes its kind's settings, then its buff, obstacle, monster and tag, may be frozen into ice, and
 * is put on the grid. Along the way the builder counts what play needs and sets aside elements
 * whose colour cannot be known yet. They are coloured in Complete, after the rows have added their
 * fixed colours to the game's list, so BuildRows must have returned true before. FillLauncher then
 * reads the groups on the finished grid.
 */
#include "play/level/BoardBuilder.h"

#include <algorithm>
#include <deque>

#include "core/log/Log.h"
#include "core/random/RandomDefine.h"
#include "play/model/BoardRows.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataFactory.h"
#include "play/model/PlayDataManager.h"
#include "play/model/RararaGenerator.h"
#include "play/shot/Match.h"

namespace Logic::Play {

using namespace Data::Play;
using Data::Random::RandomDefine;
using Element::ElementData;
using Element::IceData;
using Game::GameDataManager;
using Generator::RararaGenerator;
using Grid::GridData;
using Panel::PanelData;

namespace {

constexpr int RowsInAFrame = 5;

// The grid is a singleton that the builder fills directly, so a builder works on the one current
// board.
GridData& Grid() { return *GridData::Instance(); }

// Null for an empty cell (-1), for an unknown index and for an item that is no element, so callers
// need a single test.
const Config::ItemDesc* ElementDesc(int index) {
    const auto* desc = index == -1 ? nullptr : PlayDataManager::Instance()->GetItemDesc(index);
    return desc && desc->Item == ItemType::Element ? desc : nullptr;
}

void AddGameColors(ItemColor color) {
    for (ItemColor one : PlayDataDefine::GetColors(color)) GameDataManager::Instance()->AddColor(one);
}

ItemColor DrawColor(std::span<const ItemColor> colors) {
    // The span must not be empty, as the index is drawn from its size. Each call uses up one draw
    // of the play stream.
    return colors[RandomDefine::GetPlayIndex("RandomColor", static_cast<int>(colors.size()))];
}

// Two different ones for a two-colour bubble, if they turn up in time.
ItemColor DrawColors(std::span<const ItemColor> colors, int count) {
    // The first colour is compared with None and so is normally settled by one draw. The second is
    // redrawn while it equals the first, ten times at most. With a single colour to choose from,
    // all ten draws are spent and the result stays one colour.
    constexpr int Attempts = 10;
    ItemColor result = ItemColor::None;
    for (int i = 0; i < count; ++i) {
        ItemColor color = result;
        for (int attempt = 0; attempt < Attempts && color == result; ++attempt) color = DrawColor(colors);
        result |= color;
    }
    return result;
}

// The ice stands for what is frozen in it and takes over its creature.
BoardBuilder::ElementRef Freeze(ElementData& element) {
    // The creature has to be copied to the ice before it is taken from the element below, or there
    // would be nothing left to copy. The frozen element keeps its colour and, if it stands in
    // colorless_, is still coloured through that list.
    auto ice = PlayDataFactory::CreateElementByPool(ElementType::Ice, 0, 0, 0);
    ice->SetMonsterType(element.MonsterType);
    if (ice->MonsterData) ice->MonsterData->Copy(*element.MonsterData);
    ice->InitGhost = element.InitGhost;
    ice->SetGhost(element.GhostActive);
    element.SetMonsterType(MonsterType::None);
    element.SetObstacleType(ObstacleType::None);
    static_cast<IceData&>(*ice).Data = &element;
    return ice;
}

void SetUpMonster(ElementData& element, const Config::ItemDesc& desc) {
    element.SetMonsterType(desc.Monster);
    // The type is set first because the cast looks at the monster data that belongs to it.
    if (auto* fish = dynamic_cast<Monster::PufferFishMonsterData*>(element.MonsterData.Get())) {
        fish->InitOpen = desc.Sub == SubType::Open;
        element.SetPufferFishActive(fish->InitOpen);
    } else if (desc.Monster == MonsterType::Ghost) {
        element.InitGhost = desc.Sub == SubType::GhostClose;
        element.SetGhost(element.InitGhost);
    }
}

}  // namespace

void BoardBuilder::Start(std::vector<PlayLevelConfig> levels, bool isRun) {
    Clear();
    levels_ = std::move(levels);
    isRun_ = isRun;
    row_ = Grid().MinLine;
}

// Assigning a fresh builder resets the public counts and lists as well, so results must be read
// before the next Start or Clear.
void BoardBuilder::Clear() { *this = {}; }

bool BoardBuilder::BuildRows() {
    for (int i = 0; i < RowsInAFrame; ++i) {
        // The test stands before each row because Level() indexes levels_ and must not be reached
        // once the last level of a run is used up. A single level never advances level_, so there
        // the end of the grid stops the building.
        if (row_ >= Grid().YSpan || level_ == static_cast<int>(levels_.size())) {
            LoadBullets();
            return true;
        }
        BuildRow();
    }
    return false;
}

void BoardBuilder::BuildRow() {
    // Odd rows are one cell shorter: with an XSpan of 11, row 0 has 11 cells and row 1 has 10.
    int width = Grid().XSpan - (row_ & 1);
    for (int x = 0; x < width; ++x) {
        if (!IsLevelUsedUp()) {
            BuildCell(x, row_);
            continue;
        }
        // A single level leaves the rest of its rows empty, and row_ still moves on.
        if (!isRun_) break;
        // The next level begins in the row in which this one ends.
        firstRow_ = row_;
        // row_ stays as it is, so the next call walks the same row again from x = 0 with the next
        // level's first cell. If a level ends after x = 3 of row 12, row 12 is walked twice and
        // firstRow_ becomes 12.
        cell_ = 0;
        ++level_;
        return;
    }
    ++row_;
}

void BoardBuilder::BuildCell(int x, int y) {
    // The cell counter moves on even when nothing gets built. Otherwise all later cells of the
    // level would shift.
    const ItemDesc* desc = ElementDesc(Level().Element[cell_++]);
    if (!desc || Grid().ElementAt(x, y)) return;  // the level below may have taken the cell
    ElementRef element = PlayDataFactory::CreateElementByPool(desc->Element, 0, 0, 0);
    if (!element) return;
    element->SetSubType(desc->Sub);
    SetUpKind(*element, *desc);
    SetUpCarried(*element, x, y);
    // Freezing comes after the carried things, since these set the obstacle, and before placing,
    // since the grid must hold the ice and not its content.
    if (element->ObstacleType == ObstacleType::Ice) element = Freeze(*element);
    Place(*element, x, y);
}

void BoardBuilder::SetUpKind(ElementData& element, const ItemDesc& desc) {
    // Here the type of the element decides and not that of the description: random and two-colour
    // bubbles are also of type Color and are told apart in SetUpBubble.
    if (element.GetElementType() == ElementType::Color) return SetUpBubble(element, desc);
    ++ElementCount;
    const Element::Kind& kind = Element::KindOf(element.GetElementType());
    if (!isRun_ && kind.Is(Element::Kind::Goal)) ++BubbleCount;
    if (kind.Is(Element::Kind::Colored)) {
        element.Color = desc.Color;
        AddGameColors(element.Color);
    }
    switch (element.GetElementType()) {
        // Mirrors wait for one colour that they all share, drawn at the end.
        case ElementType::Mirror: mirrors_.push_back(&element); break;
        case ElementType::Octopus: static_cast<Element::OctopusData&>(element).PaintColor = desc.Color; break;
        case ElementType::Puzzle:
            static_cast<Element::PuzzleData&>(element).Puzzle = isRun_ ? PuzzleType::None : PuzzleType::Jigsaw;
            break;
        default: break;
    }
}

void BoardBuilder::SetUpBubble(ElementData& element, const ItemDesc& desc) {
    ++BubbleCount;
    // It is counted but adds no colour to the game, as its own will be drawn from the colours
    // already there.
    if (desc.Element == ElementType::RandomColor) return colorless_.push_back(&element);
    element.IsDoubleColor = desc.Element == ElementType::Double;
    element.Color = element.IsDoubleColor ? PlayDataManager::GetItemDescColor(desc.Color, Level().ColorRange) : desc.Color;
    AddGameColors(element.Color);
}

void BoardBuilder::SetUpCarried(ElementData& element, int x, int y) {
    if (const ItemDesc* desc = Carried(Level().Buff, x, y)) {
        element.SetBuffType(desc->Buff);
        if (desc->Buff == BuffType::Random && element.HasColor()) {
            // The fixed colour has already been added to the game's colours and stays there. A
            // RandomColor bubble is in colorless_ already; a second entry would use up a further
            // draw.
            element.Color = ItemColor::None;
            colorless_.push_back(&element);
        }
    }
    if (const ItemDesc* desc = Carried(Level().Obstacle, x, y)) element.SetObstacleType(desc->Obstacle);
    const ItemDesc* monster = Carried(Level().Monster, x, y);
    if (monster) SetUpMonster(element, *monster);
    const ItemDesc* tag = Carried(Level().Tag, x, y);
    // In a run, a tag counts only on an element that carries a monster.
    if (tag && (monster || !isRun_)) element.TagType = tag->Tag;
}

const BoardBuilder::ItemDesc* BoardBuilder::Carried(const PlayLevelConfig::RowMap& rows, int x, int y) const {
    // The maps count rows from the level's own start: with firstRow_ at 12, board row 14 is row 2.
    // Missing rows and short rows read as 0, which means nothing carried.
    const std::vector<int>* row = rows.Find(y - firstRow_);
    int index = row && x < static_cast<int>(row->size()) ? (*row)[x] : 0;
    return index < 1 ? nullptr : PlayDataManager::Instance()->GetItemDesc(index);
}

void BoardBuilder::Place(ElementData& element, int x, int y) {
    Cells.push_back(&element);
    if (auto* coin = dynamic_cast<const Element::CoinData*>(&element)) CoinMax += coin->Coin;
    // Pieces of a big element go to the grid by their own way. Only when AddPiece returns a host
    // is that host kept, for Complete to refresh.
    if (auto* piece = dynamic_cast<Element::BigElementData*>(&element)) {
        if (auto* host = Grid().AddPiece(*piece, x, y)) BigElements.push_back(host);
        return;
    }
    Grid().AddElement(element, x, y, true);
    Grid().UpdateAfterAddElement(element);
}

// The bullets that the levels fix come before any that is drawn.
void BoardBuilder::LoadBullets() const {
    std::deque<ElementRef> bullets;
    for (const PlayLevelConfig& level : levels_) {
        for (int index : level.Bullet) {
            const ItemDesc* desc = ElementDesc(index);
            if (!desc) continue;
            ElementRef bullet = PlayDataFactory::CreateElement(desc->Element, 0, 0, 0, desc->Color);
            if (bullet && bullet->GetElementType() == ElementType::Color) {
                bullets.push_back(bullet);
            } else {
                Log::D::Error("Bullet Error");
            }
        }
    }
    RararaGenerator::Instance()->SetBullet(std::move(bullets));
}

void BoardBuilder::Complete() {
    DrawColors();
    for (const BigElementRef& element : BigElements) element->RefreshPos();
}

void BoardBuilder::DrawColors() {
    // A copy, because draw may add to the list itself. If no colour was fixed, the copy stays
    // empty and every draw takes from the full set.
    const std::vector<ItemColor> colors = GameDataManager::Instance()->ColorsInThisGame;
    auto draw = [&](int count) {
        // Qualified, since the member of the same name hides the free function.
        if (!colors.empty()) return Play::DrawColors(colors, count);
        ItemColor color = DrawColor(PlayDataDefine::RandomColor);
        GameDataManager::Instance()->AddColor(color);
        return color;
    };
    for (const ElementRef& element : colorless_) element->Color = draw(element->IsDoubleColor ? 2 : 1);
    ItemColor mirrorColor = draw(1);  // drawn without mirrors, too
    for (const ElementRef& mirror : mirrors_) mirror->Color = mirrorColor;
}

// Colours that the player can hit at once: those of groups of three near the bottom.
void BoardBuilder::FillLauncher() {
    Rows rows = RowsInReach();
    std::vector<ItemColor> colors;
    // A colour gets in once, however many of its groups are in reach. If no group is large enough,
    // the colours present on the grid serve instead.
    for (const auto& [id, group] : Grid().CellGroup) {
        bool isNew = std::find(colors.begin(), colors.end(), group->Type) == colors.end();
        if (isNew && group->GetCount(rows.Min, rows.Max, false) >= LeastMatch) colors.push_back(group->Type);
    }
    if (colors.empty()) colors = Grid().GetHasColors();
    // The bubble in use is generated before the waiting one. The order matters, as both come from
    // the same generator.
    for (WaitType place : {WaitType::Use, WaitType::Pre}) {
        PanelData::Instance()->AddRararaData(RararaGenerator::Instance()->Generate(0, colors), place);
    }
}

}  // namespace Logic::Play
