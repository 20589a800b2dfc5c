/*
 * Dresses one piece for its round and number and turns it a little to a random side.
 */
#include "ui/events/jigsaw/FavoriteItem.h"

#include "engine/base/Random.h"
#include "engine/scene/Node.h"
#include "ui/effects/actions/JigsawPfx.h"

namespace UI::JigsawPuzzle {

void FavoriteItem::Enter(int round, int pieceId) {
    constexpr int LeastTilt = 3, MostTilt = 10;  // degrees
    View::Effect::Pfx::Actions::ShowJigsawPiece(*mask_, *jigsawPiece_, *counter_, round, pieceId);
    // Size and side are drawn apart: 7 may become 7 or -7.
    int tilt = Engine::RandomInt(LeastTilt, MostTilt + 1);
    GetNode().SetLocalAngles({0, 0, static_cast<float>(Engine::RandomInt(0, 2) ? tilt : -tilt)});
}

}  // namespace UI::JigsawPuzzle
