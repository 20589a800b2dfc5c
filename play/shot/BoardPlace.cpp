#include "play/shot/BoardPlace.h"

#include "core/config/CommonTable.h"
#include "platform/device/DeviceDefine.h"
#include "play/model/GridData.h"
#include "play/view/PlayViewDefine.h"

namespace Logic::Play {

using Data::Play::Grid::GridData;
using View::Play::PlayViewDefine;

namespace {

constexpr float LeastHeight = 1.7f;

}  // namespace

float BoardPlace::NotchShift() { return static_cast<float>(Platform::Device::DeviceDefine::GetNotchHeight()) * 0.577f / 100; }

int BoardPlace::ViewLine(bool isOwnPhone) {
    const GridData& grid = *GridData::Instance();
    int offset = PlayViewDefine::GetMoveGridOffset(isOwnPhone ? PlayViewDefine::ViewTablet : View::Play::ViewTablet::Normal);
    int rest = grid.MaxLine - PlayDefine::MaxLineVisible;  // lines that do not fit on the screen, but for one
    if (rest < 0) return std::min(offset, grid.MinLine - rest - 1);
    return rest == 0 ? 0 : std::min(grid.MinLine, rest + offset);
}

float BoardPlace::Height() {
    const auto* common = Config::ConfCommon::Get(0);
    // A board of few rows hangs higher, so that its top row stays at the top of the screen.
    int missingRows = std::max(0, PlayDefine::MaxLineVisible - 1 - GridData::Instance()->MaxLine);
    return LeastHeight + ((common ? common->Distance : 0) + missingRows) * NormalRow;
}

Engine::Vec3 BoardPlace::Launcher(bool isOwnPhone) {
    float notch = isOwnPhone ? NotchShift() : 0;
    float middle = (PlayDefine::GridX - 1) * PlayDefine::RararaScale / 2;
    return {middle, Utils::Hex::GetPosY(ViewLine(isOwnPhone)) - Height() + notch};
}

}  // namespace Logic::Play
