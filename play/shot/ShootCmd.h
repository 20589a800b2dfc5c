#pragma once

#include <vector>

#include "play/model/PlayManager.h"
#include "play/model/TimedCmd.h"
#include "play/shot/ShotTracer.h"

namespace Logic::Play::PlayCmd {

// The shot of the bullet in use: hits what it flies through, comes to rest on the
// board and costs a move. What it sets off there is up to the commands that follow.
// A shot that finds no place is lost; the bullet is dead then.
class ShootCmd : public TimedCmd {
public:
    void Init(Engine::Vec3 startPos, Engine::Vec3 touchPos, bool isHelpShoot);

    void OnExecute() override;
    void Clear() override;

protected:
    using ElementRef = ::Pool::Ref<ElementData>;

    // Where the traced shot lands.
    virtual std::optional<Utils::Hex> Record(std::optional<Utils::Hex> target);

    Engine::Vec3 startPos_, touchPos_;

private:
    struct Turn {
        ElementRef creature;
        Utils::HexDir dir;
    };

    void HitPassed();
    void Attach(Utils::Hex cell);
    void TakeRainbowColor();
    void LookAround();
    void CountMove();

    bool isHelpShoot_ = false;
    ShotPath path_;
    ElementRef bullet_;
    ResultMap results_;  // of what it flew through, and beside it

    // --- for the picture
    bool isAttached_ = false;
    bool hasEliminate_ = false;          // something will happen where it lands
    std::vector<ElementRef> shaken_;     // neighbours that only feel it
    std::vector<Turn> turns_;            // chains and octopuses beside it look away from it
    Data::Play::ObstacleType obstacleType_ = Data::Play::ObstacleType::None;
    int moveNum_ = -1;                   // moves left when there is a warning to show
    int goalCount_ = 0;
};

// A shot of a recorded game: it lands where it did then.
class ShootRecordCmd : public ShootCmd {
public:
    // endPos: the first two cube coordinates of the cell.
    void Init(Engine::Vec3 startPos, Engine::Vec3 touchPos, Engine::Vec3 endPos);

private:
    std::optional<Utils::Hex> Record(std::optional<Utils::Hex> target) override;

    Utils::Hex cell_;
};

}  // namespace Logic::Play::PlayCmd
