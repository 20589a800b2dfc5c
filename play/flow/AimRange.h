#pragma once

// Where a touch may aim, from the launcher: so far to either side, and no lower
// than this.
namespace Logic::Play {

struct AimRange {
    static constexpr float HalfWidth = 5.1f;
    static constexpr float Lowest = 1.07f;
};

}  // namespace Logic::Play
