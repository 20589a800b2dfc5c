#pragma once

#include "core/config/TableEnums.h"
#include "core/resource/ResDefine.h"

namespace UI::Level {

// How hard a level is colours its dialogs: the way out, the lines around titles, and sentences.
struct DifficultyColors {
    Engine::Color Close, Outline, Text;

    static constexpr DifficultyColors Of(Data::Level::LevelMode mode) {
        using Colors = Resource::ResDefine;
        switch (mode) {
            case Data::Level::LevelMode::SuperHard:
                return {Colors::SuperHardColor, Colors::SuperHardOutlineColor, Colors::SuperHardAlmostTextColor};
            case Data::Level::LevelMode::Hard: return {Colors::HardColor, Colors::HardOutlineColor, Colors::HardAlmostTextColor};
            default: return {Colors::EasyColor, Colors::EasyOutlineColor, Colors::EasyAlmostTextColor};
        }
    }
};

}  // namespace UI::Level
