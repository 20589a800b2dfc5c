#pragma once

#include "engine/motion/Tween.h"

namespace UI::Extension {

// A card with a text field. It stands higher while somebody writes, to leave room for the
// keyboard. The tap that ends the writing may be on a button of the card, which must not slip
// away from the finger: the card comes down when that has left the screen.
class WritingCard {
public:
    void Raise(Engine::Node& card);
    void Lower(Engine::Node& card);

private:
    void LowerWhenFree(Engine::Node& card);

    bool isRaised_ = false;
    Engine::Tween move_;
};

}  // namespace UI::Extension
