#pragma once

#include <functional>
#include <vector>

#include "autoplay/Hands.h"
#include "play/model/PlayTypes.h"

namespace Logic {

// Does what the player could do by calling LogicManager, past the pages, and starts
// levels with a given seed. How frames pass between two calls is left to the class
// below: HeadlessGame runs the rules alone.
class DirectHands : public Hands {
public:
    // A main level by its number on the map. False when there is no such level.
    bool Start(int levelId, int seed);
    bool StartSpecial(int levelId, int seed);                                 // bonus and word levels
    bool StartDaily(const std::vector<int>& rows, int seed);                  // a run of the daily challenge
    bool StartStage(int stageId, Data::Play::Game::GameType type, int seed);  // anything, by its id in the level file

    // Where the touch lies from the launcher. Each call plays on until the player is asked
    // again; false when the game does not allow it now.
    bool Shoot(Engine::Vec2 touch) override;
    bool Switch() override;
    bool ChooseItem(Data::Play::Panel::PanelDataType type) override;
    bool ChargeItem(Data::Play::Panel::PanelDataType type);
    bool AddBullet(Data::Play::BulletRararaType type);
    bool BuyMoves();  // the offer of more moves, for coins
    bool DeclineMoves();

    bool IsWaiting() const override;
    bool IsOffer() const;  // out of moves: more are offered
    bool IsWon() const;

protected:
    virtual void PlayOn() = 0;  // until the player is asked again or the game is over; throws when that never comes
    static bool IsResting();    // the rules have nothing to do

private:
    bool Begin(const std::function<void()>& start);
    bool Run(bool isAllowed);
};

}  // namespace Logic
