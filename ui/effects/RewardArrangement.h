#pragma once

#include <span>
#include <vector>

#include "engine/scene/Node.h"

namespace UI::RewardFly {

// Lays the rewards out of a chest in centred rows, from where they are to their places,
// one after the other. The widest row decides how large they are and how far apart.
class RewardArrangement : public Engine::Component {
public:
    void Arrangement(std::span<Engine::Node* const> cells);
    // In a row of so many; rows and cells count from the upper left, rows from 1.
    Engine::Vec3 CalculateItemPosition(int row, int index, int rowCount, int lineNum) const;

    template <class V>
    void Fields(V& v) {
        v("startLength", startLength_);
        v("maxGrade", maxGrade_);
        v("sizeScales", sizeScales_);
        v("spacings", spacings_);
        v("flyTime", flyTime_);
        v("flyDuration", flyDuration_);
    }

private:
    float startLength_ = 0;                // height of the middle
    int maxGrade_ = 1;                     // most cells in a row
    std::vector<float> sizeScales_;        // for a widest row of 1, 2, 3 ...
    std::vector<float> spacings_;          // for one of 2, 3 ...
    float flyTime_ = 0, flyDuration_ = 0;  // of one cell, and between two
    float spacing_ = 1;
};

}  // namespace UI::RewardFly
