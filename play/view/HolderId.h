#pragma once

namespace View::Play {

// What hangs together on the board and on its background. Each holder lies as deep
// as its number says; a smaller one is nearer to the player.
enum class HolderId { Effect = 39, TopLine = 43, TopView, Element, TargetPos = 49, Tile, BgView };

}  // namespace View::Play
