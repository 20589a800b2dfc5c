#pragma once

#include <functional>

#include "engine/motion/Tween.h"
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
    void FindAimed(Utils::Hex cell, bool withOctopuses = true);
    void TurnAimed();

    // --- on the way: seconds for a stretch, for all of it, and until it comes past an element
    static float FlightTime(Engine::Vec3 from, Engine::Vec3 to);
    float FlightTime() const;
    float TimeAt(const ElementData& element) const;
    void ShowPassed() const;
    // Sends a node along the path; place tells where a point of the board lies for it. Returns the
    // last stretch, none when there is nowhere to fly.
    Engine::Tween Fly(Engine::Node& node, const std::function<Engine::Vec3(Engine::Vec3)>& place) const;
    // Calls visit with each point after the first, the seconds until the flight to it begins, and how long that takes.
    void ForEachStretch(const std::function<void(const Engine::Vec3&, float, float)>& visit) const;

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
