#include "play/shot/BoardPlace.h"

#include "core/config/CommonTable.h"
#include "platform/device/DeviceDefine.h"
#include "play/model/GridData.h"

namespace Logic::Play {

namespace {

constexpr float LeastHeight = 1.7f;
constexpr float RowHeight = 1.5f * 0.577f;  // of a board of usual width: the launcher does not grow with the bubbles
constexpr float NotchShift = 0.577f / 100;  // for a pixel

}  // namespace

float BoardPlace::Height() {
    const auto* common = Config::ConfCommon::Get(0);
    // A board of few rows hangs higher, so that its top row stays at the top of the screen.
    int missingRows = std::max(0, PlayDefine::MaxLineVisible - 1 - Data::Play::Grid::GridData::Instance()->MaxLine);
    return LeastHeight + ((common ? common->Distance : 0) + missingRows) * RowHeight;
}

Engine::Vec3 BoardPlace::Launcher(bool withNotch) {
    float height = Height() - (withNotch ? Platform::Device::DeviceDefine::GetNotchHeight() * NotchShift : 0);
    float middle = (PlayDefine::GridX - 1) * PlayDefine::RararaScale / 2;
    return {middle, Utils::Hex::GetPosY(Data::Play::Grid::GridData::Instance()->CurMinLine) - height};
}

}  // namespace Logic::Play
