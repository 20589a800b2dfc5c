#include "play/model/PlayDefine.h"

#include <algorithm>

#include "core/config/CommonTable.h"

namespace Logic::Play {

namespace {

// The numbers of a board of this many cells; all others are scaled to their width.
constexpr int NormalWidth = 11;
constexpr int MostLines = 100;  // whatever a downloaded table says

int VisibleLines() {
    const auto* common = Config::ConfCommon::Get(0);
    return common ? std::clamp(common->VisibleLines, 1, MostLines) : NormalWidth;
}

}  // namespace

void PlayDefine::Init() {
    GridX = NormalWidth;
    GridY = 20;
    CellCount = GridX * GridY;
    MaxLineVisible = VisibleLines();
}

void PlayDefine::ChangeGridXy(int x, int y) {
    GridX = x;
    GridY = y;
    RararaScale = static_cast<float>(NormalWidth) / x;
    MaxLineVisible = static_cast<int>(VisibleLines() * x / static_cast<float>(NormalWidth) + 0.5f);
    InnerRadius = 0.577f * RararaScale;
    BoardWidth = 1.2f * RararaScale;
}

}  // namespace Logic::Play
