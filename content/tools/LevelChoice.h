/*
 * Turns one command word into an inclusive range of level numbers and tells whether a number lies
 * in it.
 */
#pragma once

#include <stdexcept>
#include <string_view>

#include "engine/base/FromText.h"

// Which levels a tool is to look at: "24" or "11-20", all without either.
struct LevelChoice {
    int first = 0, last = 1'000'000;

    bool Has(int number) const { return first <= number && number <= last; }

    static LevelChoice Read(std::string_view text) {
        LevelChoice choice;
        std::size_t dash = text.find('-');
        bool isFine = Engine::FromText(text.substr(0, dash), choice.first);
        // Without a dash this stands, so "24" gives 24 to 24; with one, the second number replaces
        // it.
        choice.last = choice.first;
        if (dash != text.npos) isFine &= Engine::FromText(text.substr(dash + 1), choice.last);
        if (!isFine) throw std::runtime_error("expected a level or a range such as 11-20");
        return choice;
    }
};
