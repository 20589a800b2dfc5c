#pragma once

#include <algorithm>

#include "engine/app/Input.h"

namespace Game {

// Takes the place of the mouse and the keys when a script plays. What is put into
// `next` is what the game reads in its next frame.
class Finger : public Engine::InputSource {
public:
    Engine::InputFrame Read() override {
        Engine::InputFrame read = next;
        next.pointer.down = next.pointer.up = false;
        std::fill(std::begin(next.keys), std::end(next.keys), false);
        return read;
    }
    void Press() { next.pointer.down = next.pointer.held = true; }
    void Release() {
        next.pointer.held = false;
        next.pointer.up = true;
    }
    Engine::InputFrame next;
};

}  // namespace Game
