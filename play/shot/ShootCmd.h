#pragma once

#include <vector>

#include "play/shot/ShotCmd.h"

namespace View::Play {
class ElementView;
}

namespace Logic::Play::PlayCmd {

// The shot of the bullet in use: hits what it flies through, comes to rest on the
// board and costs a move. What it sets off there is up to the commands that follow.
// A shot that finds no place is lost; the bullet is dead then.
class ShootCmd : public ShotCmd {
public:
    void Init(Engine::Vec3 startPos, Engine::Vec3 touchPos, bool isHelpShoot);

    void OnExecute() override;
    void OnViewExecute() override;
    void OnViewUpdate() override;
    void Clear() override;

protected:
    using ElementRef = ::Pool::Ref<ElementData>;

    // Notes the turn. Returns where the traced shot lands.
    virtual std::optional<Utils::Hex> RecordTurn(std::optional<Utils::Hex> target);

    Engine::Vec3 startPos_, touchPos_;

private:
    static constexpr int ShakeRange = 3;

    struct Shaken {
        ElementRef element;
        int cells;  // away
    };
    void HitPassed();
    bool Attach(Utils::Hex cell);
    void TakeRainbowColor();
    void LookAround();

    void ShowFlight(View::Play::ElementView& view);
    float ShowShake(float flight);
    void ShowBump(View::Play::ElementView& view, float flight);

    bool isHelpShoot_ = false;
    ElementRef bullet_;
    std::optional<Utils::Hex> target_;  // where it is attached

    // --- for the picture
    bool hasEliminate_ = false;   // something will happen where it lands
    bool isMatch_ = false;        // ... a match, which begins as it lands
    std::vector<Shaken> shaken_;  // neighbours that only feel it
    Data::Play::ObstacleType obstacleType_ = Data::Play::ObstacleType::None;
    int moveNum_ = -1;       // moves left when there is a warning to show
    Engine::Tween landing_;  // the last stretch of its flight
};

// A shot of a recorded game: it lands where it did then.
class ShootRecordCmd : public ShootCmd {
public:
    // endPos: the first two cube coordinates of the cell.
    void Init(Engine::Vec3 startPos, Engine::Vec3 touchPos, Engine::Vec3 endPos);

private:
    std::optional<Utils::Hex> RecordTurn(std::optional<Utils::Hex> target) override;

    Utils::Hex cell_;
};

}  // namespace Logic::Play::PlayCmd
