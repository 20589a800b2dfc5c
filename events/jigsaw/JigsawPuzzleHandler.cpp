#include "events/jigsaw/JigsawPuzzleHandler.h"

#include "core/config/EventTables.h"
#include "core/log/Log.h"

using Config::ConfJigsawIcon;
using Config::ConfJigsawRound;
using Log::D;

namespace Handler {

std::string JigsawPuzzleHandler::GetJigsawAtlasName(int round) {
    if (const auto* picture = ConfJigsawRound::Get(round)) return picture->Atlas;
    D::Error("[JigsawPuzzleHandler] Conf is null, id is {0}", round);
    return {};
}

std::string JigsawPuzzleHandler::GetJigsawPieceName(int round, int pieceId) {
    const auto* picture = ConfJigsawRound::Get(round);
    if (!picture) {
        D::Error("[ConfJigsawRound] Conf is null, id is {0}", round);
        return {};
    }
    int index = pieceId + picture->StartIndex - 1;
    if (index > picture->EndIndex) {
        D::Error("[ConfJigsawRound] Piece index is out of range, id is {0}", pieceId);
        return {};
    }
    if (const auto* icon = ConfJigsawIcon::Get(index)) return icon->PieceIcon;
    D::Error("[ConfJigsawIcon] Conf is null, id is {0}", index);
    return {};
}

}  // namespace Handler
