/*
 * Turns the board's line limits into row ranges with both ends included, hence the -1, and never
 * lets them run past the grid's last line.
 */
#include "play/model/BoardRows.h"

#include <algorithm>

#include "play/model/GridData.h"
#include "play/model/PlayDefine.h"

namespace Logic::Play {

using Data::Play::Grid::GridData;

Rows RowsInSight() {
    const GridData& grid = *GridData::Instance();
    return {grid.CurMinLine, std::min(grid.CurMinLine + PlayDefine::MaxLineVisible - 1, grid.MaxLine)};
}

Rows RowsInReach(int screens) {
    const GridData& grid = *GridData::Instance();
    return {grid.MinLine, std::min(grid.MinLine + screens * PlayDefine::MaxLineVisible - 1, grid.MaxLine)};
}

}  // namespace Logic::Play
