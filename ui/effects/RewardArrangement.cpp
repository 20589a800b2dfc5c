/*
 * Places reward cells in rows and starts their flights there. Arrangement picks scale and spacing
 * from the widest row, then asks CalculateItemPosition for each target; that method reads the
 * spacing_ stored just before.
 */
#include "ui/effects/RewardArrangement.h"

#include <algorithm>

#include "core/utils/TransformExtension.h"
#include "engine/motion/Tween.h"

namespace UI::RewardFly {
namespace {

// The last entry counts for all beyond it.
float EntryOr(const std::vector<float>& list, int index, float otherwise) {
    if (list.empty()) return otherwise;
    auto last = static_cast<int>(list.size()) - 1;
    // An index below 0 takes the last entry too, as the spacing of a single cell does with 1 - 2 =
    // -1.
    return list[index < 0 || index > last ? last : index];
}

}  // namespace

void RewardArrangement::Arrangement(std::span<Engine::Node* const> cells) {
    int count = static_cast<int>(cells.size());
    int widest = std::min(maxGrade_, count);
    float scale = EntryOr(sizeScales_, widest - 1, 1);
    spacing_ = EntryOr(spacings_, widest - 2, 100);
    // maxGrade_ is a divisor here and must be at least 1.
    int fullRows = count / maxGrade_;
    for (int i = 0; i < count; ++i) {
        int inRow = i < maxGrade_ * fullRows ? maxGrade_ : count % maxGrade_;
        Engine::Vec3 target = CalculateItemPosition(i / maxGrade_ + 1, i % maxGrade_, fullRows + 1, inRow);
        float delay = flyDuration_ * static_cast<float>(i);
        Utils::TransformExtension::SetScaleXY(*cells[i], 0.01f, 0.01f);
        MoveLocalTo(*cells[i], target, flyTime_).SetDelay(delay);
        ScaleXYTo(*cells[i], {scale, scale}, flyTime_).SetDelay(delay);
    }
}

Engine::Vec3 RewardArrangement::CalculateItemPosition(int row, int index, int rowCount, int lineNum) const {
    // With a spacing of 100, three cells stand at -100, 0 and 100, two at -50 and 50.
    float x = spacing_ * static_cast<float>(index - lineNum / 2) + (lineNum % 2 ? 0 : spacing_ / 2);
    float y = startLength_ + spacing_ * static_cast<float>(rowCount / 2 - row) + (rowCount % 2 ? spacing_ / 2 : 0);
    return {x, y, 0};
}

}  // namespace UI::RewardFly
