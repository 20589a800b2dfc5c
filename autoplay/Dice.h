#pragma once

#include <algorithm>
#include <iterator>
#include <random>

namespace Game {

// What somebody who is simulated leaves to chance: the same seed throws the same.
class Dice {
public:
    explicit Dice(int seed = 0) { Reseed(seed); }
    void Reseed(int seed) { source_.seed(static_cast<unsigned>(seed)); }

    int Draw(int least, int most) { return least + static_cast<int>(source_() % static_cast<unsigned>(most - least + 1)); }
    bool Happens(int percent) { return Draw(1, 100) <= percent; }
    // One of several, which must not be empty.
    template <class Things>
    const auto& Choose(const Things& things) {
        return things[static_cast<std::size_t>(Draw(0, static_cast<int>(std::size(things)) - 1))];
    }
    template <class Things>
    void Shuffle(Things& things) {
        std::ranges::shuffle(things, source_);
    }

private:
    std::mt19937 source_;
};

}  // namespace Game
