/*
 * Hides the given nodes at the root, then lets them fly out to places on arcs while they grow to
 * full size. Initialize works out each place at once and hands it to a delayed call, and PlaceOf
 * turns an index into a row, a slot and from these an angle and a radius.
 */
#include "ui/framework/widget/SectorLayoutGroup.h"

#include <cmath>
#include <numbers>

#include "core/delay/DelayViewManager.h"
#include "engine/motion/Tween.h"

using Engine::Node;
using Engine::Vec3;

namespace UI::Extension::SectorLayoutGroup {
namespace {

constexpr float Pause = 0.07f, MoveTime = 0.3f;  // seconds
constexpr float SmallAtFirst = 0.01f;
constexpr float OneRowLift = 100;  // a single row stands higher

void FlyTo(Node& item, Vec3 place) {
    item.SetActive(true);
    item.SetLocalScale({SmallAtFirst, SmallAtFirst, item.LocalScale().z});
    MoveLocalTo(item, place, MoveTime);
    ScaleTo(item, 1, MoveTime);
}

}  // namespace

void SectorLayoutGroup::Initialize(const std::vector<Node*>& list, Vec3 root) {
    int count = static_cast<int>(list.size());
    for (int i = 0; i < count; ++i) {
        Engine::Handle<Node> item = list[static_cast<std::size_t>(i)];
        item->SetActive(false);
        item->SetLocalPosition(root);
        // The last item leaves first: of three, item 2 waits 0.07 seconds and item 0 waits 0.21.
        Delay::DelayViewManager::Instance()->Delay(static_cast<float>(count - i) * Pause,
                                                   [item, place = PlaceOf(i, count, root)] {
                                                       // The node may be gone when the wait is over.
                                                       if (item) FlyTo(*item, place);
                                                   });
    }
}

// What does not fill a row stands in the lowest one.
Vec3 SectorLayoutGroup::PlaceOf(int item, int count, Vec3 root) const {
    // Seven items with five to a row give a first row of 2, then a full one.
    int first = count == maxNumPerRow_ ? count : count % maxNumPerRow_;
    bool isFirstRow = item < first;
    int slot = isFirstRow ? item : (item - first) % maxNumPerRow_;
    int slots = isFirstRow ? first : maxNumPerRow_;
    float radius = radius_ + (count <= maxNumPerRow_ ? OneRowLift : 0);
    if (!isFirstRow) radius += radiusSpace_ * static_cast<float>((item - first) / maxNumPerRow_ + 1);

    // Centres the row: two slots stand at -7.5 and 7.5 degrees for a spacing of 15, five at -30 to
    // 30. The 90 added below makes 0 point straight up, so slot 0 is the rightmost.
    float angle = angleSpace_ * static_cast<float>(slot - slots / 2) + (slots % 2 == 0 ? angleSpace_ / 2 : 0);
    float radians = (angle + 90) * std::numbers::pi_v<float> / 180;
    return {root.x + radius * std::cos(radians), root.y - downPosition_ + radius * std::sin(radians), root.z};
}

}  // namespace UI::Extension::SectorLayoutGroup
