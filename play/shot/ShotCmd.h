#pragma once

#include "play/model/PlayManager.h"
#include "play/model/TimedCmd.h"
#include "play/shot/ShotTracer.h"

namespace Logic::Play::PlayCmd {

// What a bubble, the bomb and the laser have in common: each is shot along a traced
// path, does something to elements, and costs a move.
class ShotCmd : public TimedCmd {
public:
    void Clear() override;

protected:
    void CountMove();
    void CountRebounds() const;
    static void EndAim();  // nothing is aimed at any more

    // Chains and octopuses beside a cell look away from it.
    void FindAimed(Utils::Hex cell);
    void TurnAimed();

    // --- on the way: seconds for a stretch, for all of it, and until it comes past an element
    static float FlightTime(Engine::Vec3 from, Engine::Vec3 to);
    float FlightTime() const;
    float TimeAt(const ElementData& element) const;
    void ShowPassed() const;
    // Calls move with each point after the first, the seconds until the flight to it begins, and how long that takes.
    template <class Move>
    void ForEachStretch(Move move) const {
        float start = 0;
        for (std::size_t i = 1; i < path_.BallPoints.size(); ++i) {
            float time = FlightTime(path_.BallPoints[i - 1], path_.BallPoints[i]);
            move(path_.BallPoints[i], start, time);
            start += time;
        }
    }

    ShotPath path_;
    ResultMap passed_;   // what it did on its way
    int goalCount_ = 0;  // left after it

private:
    struct Turn {
        ::Pool::Ref<ElementData> creature;
        Utils::HexDir dir;
    };
    std::vector<Turn> turns_;
};

}  // namespace Logic::Play::PlayCmd
