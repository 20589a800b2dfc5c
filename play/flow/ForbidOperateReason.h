#pragma once

namespace Logic::Play {

// What keeps the player from acting while it is shown.
enum class ForbidOperateReason {
    // clang-format off
    None = 10000, Eliminate, Effect, Fall, BombEliminate, LaserEliminate, AddBullet, GameStart, GameStartEffect, MoveGrid,
    // clang-format on
    Length
};

}  // namespace Logic::Play
