/*
 * Tries a fan of shots from the launcher, each with the bubble in use and with the other one, and
 * keeps the shot of highest worth. The worth comes from flooding the board from the cell that the
 * shot would reach, through matching colour, and from counting what would then lose its hold on
 * the top row. The board itself stays as it is: removal is only a set of cells.
 */
#include "tools/GoodPlayer.h"

#include <cmath>
#include <numbers>
#include <unordered_set>
#include <vector>

#include "play/model/GridData.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataDefine.h"
#include "play/shot/ShotTracer.h"

using Data::Play::ItemColor;
using Data::Play::PlayDataDefine;
using Data::Play::Element::ElementData;
using Data::Play::Grid::GridData;
using Data::Play::Panel::PanelData;
using Utils::Hex;

namespace Logic {
namespace {

constexpr int LowestAngle = 14, AngleStep = 1;  // degrees
constexpr float Reach = 5;
constexpr int ForMatch = 100, ForRemoved = 10, ForDropped = 12, ForBeside = 5;

using Cells = std::unordered_set<Hex>;

// Everything that can be reached from the first cells without leaving what `joins` allows.
template <class Joins>
Cells Spread(std::vector<Hex> open, Joins joins) {
    // The first cells are not put to `joins`, so the target may be a cell without an element. The
    // set lets each further cell into the queue once, which ends the walk.
    Cells found(open.begin(), open.end());
    while (!open.empty()) {
        Hex cell = open.back();
        open.pop_back();
        for (Hex next : cell.GetNeighbor()) {
            const ElementData* element = GridData::Instance()->ElementAt(next);
            if (element && joins(next, *element) && found.insert(next).second) open.push_back(next);
        }
    }
    return found;
}

int CountDropped(const Cells& removed) {
    const GridData& grid = *GridData::Instance();
    std::vector<Hex> top;
    int left = 0;
    for (const auto& [row, elements] : grid.GridElems()) {
        for (const auto& [key, element] : elements) {
            Hex cell = Hex::GetHexByKey(key);
            if (removed.contains(cell)) continue;
            ++left;
            if (row == grid.MaxLine) top.push_back(cell);
        }
    }
    // What no longer connects to row MaxLine, going around the removed cells, drops.
    return left - static_cast<int>(Spread(std::move(top), [&](Hex cell, const ElementData&) { return !removed.contains(cell); }).size());
}

int Worth(Hex target, ItemColor color) {
    Cells group = Spread({target}, [color](Hex, const ElementData& element) {
        return element.HasColor() && PlayDataDefine::HasSameColor(element.Color, color);
    });
    int count = static_cast<int>(group.size());
    // The count includes the shot bubble. Alone it is worth 0, beside one of its colour 5; three
    // with two dropped give 100 + 30 + 24 = 154.
    return count < 3 ? ForBeside * (count - 1) : ForMatch + ForRemoved * count + ForDropped * CountDropped(group);
}

}  // namespace

GoodPlayer GoodPlayer::Choose() {
    const auto& launcher = *PanelData::Instance();
    Engine::Vec3 start = Play::BoardPlace::Launcher();
    Play::ShotPath path;
    GoodPlayer best;
    // Below the lowest worth, so that a shot worth 0 still replaces the default.
    int most = -1;
    for (int angle = LowestAngle; angle <= 180 - LowestAngle; angle += AngleStep) {
        float turn = static_cast<float>(angle) * std::numbers::pi_v<float> / 180;
        Engine::Vec2 touch{Reach * std::cos(turn), Reach * std::sin(turn)};
        Play::ShotTracer::Trace(start, start + Engine::Vec3(touch), path, true, true);
        if (!path.Target) continue;
        for (bool switches : {false, true}) {
            int worth = Worth(*path.Target, switches ? launcher.GetPreRararaColor() : launcher.GetUseRararaColor());
            // On a tie the earlier shot stays: the lower angle, and there the one without a
            // switch.
            if (worth <= most) continue;
            most = worth;
            best = {switches, touch};
        }
    }
    return best;
}

}  // namespace Logic
