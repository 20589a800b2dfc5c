#include "tools/GameRecord.h"

namespace Logic {

void GameRecord::StartNewGame() { turns_ = {{.Type = TurnType::Start}}; }

void GameRecord::AddShot(TurnType type, Engine::Vec3 startPos, std::optional<Utils::Hex> cell) {
    Utils::Hex hit = cell.value_or(NoCell);
    turns_.push_back({.Type = type,
                      .SX = startPos.x,
                      .SY = startPos.y,
                      .TSX = touchStartPos_.x,
                      .TSY = touchStartPos_.y,
                      .TX = touchEndPos_.x,
                      .TY = touchEndPos_.y,
                      .EX = static_cast<float>(hit.X),
                      .EY = static_cast<float>(hit.Y)});
}

void GameRecord::AddAddMoveMsg(TurnType type, AddMoveType paid) {
    float source = paid == AddMoveType::Ad ? 1 : paid == AddMoveType::Coin ? 2 : 0;
    turns_.push_back({.Type = type, .SX = source});
}

}  // namespace Logic
