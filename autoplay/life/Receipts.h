#pragma once

#include <set>
#include <string>

#include "autoplay/life/Diary.h"

namespace Device {
struct Purchase;
}

namespace Game {

// What the person orders in the store, and whether it comes. Nobody pays twice for what he can hold once.
class Receipts {
public:
    explicit Receipts(Diary& diary);

    void Watch();    // each frame
    void Balance();  // while the map is at rest

private:
    void Check(const Device::Purchase& order);

    Diary& diary_;
    std::set<std::string> orders_;  // that were met
};

}  // namespace Game
