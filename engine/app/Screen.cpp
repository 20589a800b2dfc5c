/*
 * Holds the screen profile and a resolution that stands in for the profile's size while its width
 * is above zero. A new profile drops it.
 */
#include "engine/app/Screen.h"

namespace Engine {
namespace {

ScreenProfile profile;
IntPair resolution;  // none: that of the profile

}  // namespace

const ScreenProfile& Screen::Profile() { return profile; }

void Screen::SetProfile(const ScreenProfile& settings) {
    profile = settings;
    resolution = {};
}

IntPair Screen::Resolution() { return resolution.x > 0 ? resolution : IntPair{profile.width, profile.height}; }

void Screen::SetResolution(IntPair size) { resolution = size; }

}  // namespace Engine
