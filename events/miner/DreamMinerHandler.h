#pragma once

namespace Handler {

// What the player does around the mine.
class DreamMinerHandler {
public:
    static void TryPopFuelMaxWindow() {}  // the tank is full: says so on the map, once a day
};

}  // namespace Handler
