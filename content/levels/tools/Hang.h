#pragma once

#include <vector>

#include "content/compiler/level/Legend.h"

// How a drawn board hangs, which tells how a game on it ends.
struct Hang {
    int top = 0;  // patches in the top row, each of which has to be popped by itself
    int cut = 0;  // per cent of the board that go at most when one patch is popped

    explicit Hang(const std::vector<std::vector<Content::CellDesc>>& rows);
};
