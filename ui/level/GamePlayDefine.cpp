/*
 * Fills in the values that the level display and the play commands share: shots traced per frame,
 * hints by level and the starting points of clouds.
 */
#include "ui/level/GamePlayDefine.h"

#include "core/config/LevelTables.h"
#include "core/log/Log.h"
#include "engine/scene/Node.h"
#include "platform/device/DeviceDefine.h"
#include "ui/home/GameLevelCloudItem.h"

namespace UI::GamePlay {
namespace {

constexpr int FastAngleNum = 5, SlowAngleNum = 10;  // a slow phone has fewer frames to spread the shots over
constexpr int NoLevel = -1;
constexpr float CloudCycle = 3200;  // canvas units

}  // namespace

void GamePlayDefine::Init() {
    AngleNum = Platform::Device::DeviceDefine::IsHighLevelDevice() ? FastAngleNum : SlowAngleNum;
    NewElementDic.clear();
    for (const auto& [id, row] : Config::ConfElementHint::Data) {
        if (row.ElementLevel == NoLevel) continue;
        // emplace keeps the first hint of a level; a later row for the same level is dropped and
        // logged.
        bool isFirst = NewElementDic.emplace(row.ElementLevel, NewElementHint{row.Icon, row.ElementName, row.ElementInfo}).second;
        if (!isFirst) Log::D::Error("Element hint {0} is the second one for level {1}", id, row.ElementLevel);
    }
}

void GamePlayDefine::CloudMove::CalcOffsetY() {
    if (CloudList.empty()) return;
    OffsetY.clear();
    // A cloud at height 800 begins at 800 / 3200 = 0.25 cycles.
    for (const auto& cloud : CloudList) OffsetY.push_back(cloud->GetNode().LocalPosition().y / CloudCycle);
}

}  // namespace UI::GamePlay
