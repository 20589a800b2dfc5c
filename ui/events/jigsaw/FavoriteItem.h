#pragma once

#include "engine/ui/Image.h"

namespace UI::JigsawPuzzle {

// A piece of a jigsaw as it is seen by itself: a part of the picture, cut into its shape,
// with an edge. It lies in the tray below the picture until it flies to its place.
class FavoriteItem : public Engine::Component {
public:
    void Enter(int round, int pieceId);  // a little askew, as it was thrown there

    template <class V>
    void Fields(V& v) {
        v("mask", mask_);
        v("piece", jigsawPiece_);
        v("counter", counter_);
    }

private:
    Engine::Handle<Engine::Image> mask_, jigsawPiece_, counter_;
};

}  // namespace UI::JigsawPuzzle
