#pragma once

#include <span>
#include <vector>

#include "play/model/ElementData.h"
#include "play/model/GridData.h"
#include "play/model/PlayLevelConfig.h"

namespace Logic::Play {

// Turns the cells of a level into elements on the board, some rows at a time, so
// that no frame gets long; then settles what the level leaves to chance and loads
// the launcher. The levels of a run stand one above the other on one board.
//
//   builder.Start(levels, isRun);
//   while (!builder.BuildRows()) ...  // a frame later
//   builder.Complete();
//   builder.FillLauncher();
//
// Every random choice draws from the play stream: the order of the steps is part
// of the rules.
class BoardBuilder {
public:
    using BigElementRef = ::Pool::Ref<Data::Play::Element::BigElementData>;
    using ElementData = Data::Play::Element::ElementData;
    using ElementList = Data::Play::Grid::ElementList;
    using ElementRef = ::Pool::Ref<ElementData>;
    using ItemColor = Data::Play::ItemColor;
    using ItemDesc = Data::Play::Config::ItemDesc;
    using PlayLevelConfig = Data::Play::Config::PlayLevelConfig;

    int BubbleCount = 0;   // to clear: coloured ones, clones and mirrors
    int ElementCount = 0;  // all that are no coloured bubbles
    int CoinMax = 0;       // what all coins are worth
    ElementList Cells;     // what stands in each taken cell, from the lowest row up
    std::vector<BigElementRef> BigElements;

    // The first level is the lowest. The board must be sized and empty.
    void Start(std::vector<PlayLevelConfig> levels, bool isRun);
    bool BuildRows();  // true once there are no more
    void Complete();   // colours drawn by chance, and the shape of big elements
    void FillLauncher();
    void Clear();

private:
    void BuildRow();
    void BuildCell(int x, int y);
    void SetUpKind(ElementData& element, const ItemDesc& desc);
    void SetUpBubble(ElementData& element, const ItemDesc& desc);
    void SetUpCarried(ElementData& element, int x, int y);
    void Place(ElementData& element, int x, int y);
    const ItemDesc* Carried(const PlayLevelConfig::RowMap& rows, int x, int y) const;
    void LoadBullets() const;
    void DrawColors();

    const PlayLevelConfig& Level() const { return levels_[level_]; }
    bool IsLevelUsedUp() const { return cell_ == static_cast<int>(Level().Element.size()); }

    std::vector<PlayLevelConfig> levels_;
    bool isRun_ = false;
    int level_ = 0;     // the one being built,
    int firstRow_ = 0;  // the board row from which its own rows count,
    int cell_ = 0;      // and its next cell
    int row_ = 0;
    ElementList colorless_;  // waiting for a drawn colour
    ElementList mirrors_;
};

}  // namespace Logic::Play
