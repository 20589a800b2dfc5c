#include "ui/events/jigsaw/FavoriteItem.h"

#include <fmt/format.h>

#include "core/resource/ResManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Node.h"
#include "engine/ui/PageMask.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"

namespace UI::JigsawPuzzle {

void FavoriteItem::ShowPiece(Engine::Image& mask, Engine::Image& picture, Engine::Image& edge, int round, int pieceId) {
    constexpr Resource::AtlasSprites LoadMaskSprite{"AtlasRemote/JigsawMask", true};
    Engine::SpriteRef shape = LoadMaskSprite(fmt::format("JigsawBg{}", pieceId));
    mask.SetSprite(shape);
    if (auto* cut = mask.GetNode().Get<Engine::ShapeMask>()) cut->SetSprite(shape);
    LoadMaskSprite(&edge, fmt::format("JigsawFg{}", pieceId));
    Resource::ResManager::LoadSpriteFromPool(Handler::JigsawPuzzleHandler::GetJigsawAtlasName(round), &picture,
                                             Data::JigsawPuzzle::JigsawPuzzleDataMgr::GetJigsawPieceName(round, pieceId), true);
}

void FavoriteItem::Enter(int round, int pieceId) {
    constexpr int LeastTilt = 3, MostTilt = 10;  // degrees
    ShowPiece(*mask_, *jigsawPiece_, *counter_, round, pieceId);
    int tilt = Engine::RandomInt(LeastTilt, MostTilt + 1);
    GetNode().SetLocalAngles({0, 0, static_cast<float>(Engine::RandomInt(0, 2) ? tilt : -tilt)});
}

}  // namespace UI::JigsawPuzzle
