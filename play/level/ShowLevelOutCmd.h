#pragma once

#include <string>

#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// Out of moves: more are offered, for coins or an ad. Each purchase with coins makes
// the next offer richer and dearer, by a full bomb and then a full laser too.
class ShowLevelOutCmd : public TimedCmd {
public:
    void Init(bool hasOffer) { hasOffer_ = hasOffer; }  // without one the end is only reported
    void OnExecute() override;
    void OnViewExecute() override;

    struct Offer {
        bool HasBomb, HasLaser;
        int Price;  // -1: the table has none
    };
    static Offer GetOffer();  // as it stands in this game

protected:
    std::string showId_;  // of the ad

private:
    void Announce();  // to the reports

    bool hasOffer_ = true;
};

// In a sign-in level they cost an ad only.
class ShowSignLevelOutCmd : public ShowLevelOutCmd {
public:
    void OnViewExecute() override;
};

}  // namespace Logic::Play::PlayCmd
