#pragma once

#include <string_view>

#include "autoplay/HeadlessGame.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewManager.h"

// A board on the screen without the pages around it, for tests, pictures and
// measurements. The text is that of play/model/BoardText.h:
//
//   ShownBoard board("R G B");
//   board.View.RemoveElement(board.At(0, 0));
//   Engine::Application::Step();
class ShownBoard {
    // Window, pages and services, where they are missing. The engine must run.
    struct Surroundings {
        Surroundings();
    } surroundings_;
    Logic::HeadlessGame rules_;

public:
    explicit ShownBoard(std::string_view text);

    View::Play::GridView& View;
    Logic::Play::PlayViewManager& Hub;

    Data::Play::Element::ElementData& At(int x, int y) const;  // throws when the cell is empty
};
