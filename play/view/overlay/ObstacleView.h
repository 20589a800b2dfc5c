#pragma once

#include "play/model/PlayTypes.h"
#include "play/view/overlay/OverlayView.h"

namespace View::Play::Obstacle {

// A cover over an element.
class ObstacleView : public OverlayView<Data::Play::ObstacleType> {};

class SmokeView : public ObstacleView {
public:
    void SetWord(int /*letter*/) {}  // 0 for A; others change nothing
};

}  // namespace View::Play::Obstacle
