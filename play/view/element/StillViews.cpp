/*
 * Sets up each view once, in Init, from its element's data: a skin, an angle, or a logged error
 * for a mismatch. The base Init must come first, since it fills Data.
 */
#include "play/view/element/StillViews.h"

#include "core/log/Log.h"
#include "engine/base/Enum.h"

namespace View::Play::Element {

using Utils::HexDir;

void CoinView::Init(ElementData& data) {
    KindView::Init(data);
    SetSkin(Data->Coin == 5 ? "coin_5" : "coin_1");
}

void BoardView::Init(ElementData& data) {
    KindView::Init(data);
    constexpr float Slope = 30;
    if (Data->Dir == HexDir::LeftUp) GetNode().SetAngles({0, 0, Slope});
    if (Data->Dir == HexDir::RightUp) GetNode().SetAngles({0, 0, -Slope});
}

void PuzzleView::Init(ElementData& data) {
    KindView::Init(data);
    if (Data->Puzzle == puzzle_) return;
    Log::D::Error("[{0}] Data error puzzleType : {1}", GetNode().Name(), Engine::EnumName(Data->Puzzle));
}

}  // namespace View::Play::Element
