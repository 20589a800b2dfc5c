/*
 * Converts between tab numbers and strip positions, and softens a pull past the ends. RestPosition
 * and PlaceAt are inverses, so a change to one needs the same in the other.
 */
#include "ui/home/TabStrip.h"

#include <algorithm>
#include <cmath>

#include "ui/home/GameNavigationBarDefine.h"

namespace UI::GameNavigation {
namespace {

constexpr float Scale = GameNavigationBarDefine::WidthScale;

// How far the strip gives way when it is pulled so far past a wall.
float GiveWay(float distance) {
    constexpr float Stiffness = 750;
    // A pull of 150 moves the strip 120. Both formulas give 187.5 at 375, so there is no jump, and
    // past 1500 it yields no further.
    float part = std::min(distance / Stiffness, 2.0f);
    distance = part * Stiffness;
    return part < 0.5f ? distance * (1 - part) : distance * (1 - 0.25f * part) / 1.75f;
}

}  // namespace

float TabStrip::RestPosition(int tab) const { return -(startX_ + width_ * ((static_cast<float>(tab) + 1.5f) * Scale + 0.5f)); }

float TabStrip::PlaceAt(float x) const { return ((-x - startX_) / width_ - 0.5f) / Scale - 1.5f; }

// Floor also rounds properly below zero: -0.6 gives -1, where a plain cast would give 0.
int TabStrip::NearestTab(float x) const { return static_cast<int>(std::floor(PlaceAt(x) + 0.5f)); }

float TabStrip::Follow(float x) const {
    float left = startX_ - Scale * width_;
    float right = startX_ - Scale * width_ * (Scale + static_cast<float>(tabs_) - 1);
    float most = GameNavigationBarDefine::WidthWall * width_;
    if (x > left) x = left + GiveWay(x - left);
    else if (x < right) x = right - GiveWay(right - x);
    return std::clamp(x, right - most, left + most);
}

}  // namespace UI::GameNavigation
