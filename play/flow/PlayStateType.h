#pragma once

namespace Logic {

// The phases of a level; see PlayStateMachine. In None the player may shoot.
enum class PlayStateType {
    // clang-format off
    NoTo, None, GameStart, Shoot, Eliminate, RararaEffect, RararaFall, MoveGrid, PreToUse, GenerateRarara, RoundEnd,
    GameEnd, ReplayGame, SwitchPanel, SwitchItem, AddMoveCount, BuffEffect, BeforeNextRound, AddItemRarara,
    AfterMoveGrid, ChargeItem, FallEffect, GameStartEffect, AddBullet
    // clang-format on
};

enum class PlayStateOnAction {
    ForgiveAddMove,  // the player declined the out-of-moves offer
    Leave,           // the player leaves a level that has come to its end
};

}  // namespace Logic

namespace Logic::Play::PlayState::StateData {

enum class AddMoveType { None, Coin, Ad, Length };  // how extra moves were paid

}  // namespace Logic::Play::PlayState::StateData
