#pragma once

#include "play/model/GridData.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// Makes the launcher's next bullet. Most often it reads the board first: it traces
// shots over the whole aiming range, a few in each frame, and a colour whose group
// one of them reaches becomes likelier than one that no shot can use.
class GeneratePreRararaCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnLogicUpdate() override { CheckColor(); }
    void OnViewExecute() override;

private:
    // What shots can reach of one colour.
    struct Reach {
        int count = 0;  // members of the largest group
        bool hasLock = false;
    };
    using ReachMap = Engine::OrderedMap<Data::Play::ItemColor, Reach>;
    using WeightMap = Engine::OrderedMap<Data::Play::ItemColor, int>;

    void CheckColor();
    void LookAround(Utils::Hex cell);
    WeightMap DealWeight() const;
    void AddToLauncher(Data::Play::Grid::ElementRef bullet);

    float angle_ = 0, addAngle_ = 0;  // of the last shot traced, and from there to the next
    ReachMap reach_;
    int oldNum_ = 0;  // bullets in the launcher with the new one
    Data::Play::Grid::ElementList queue_;
};

}  // namespace Logic::Play::PlayCmd
