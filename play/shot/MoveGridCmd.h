#pragma once

#include <vector>

#include "play/model/GridData.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// Scrolls the board so that the line is the lowest in play, as far as the top row
// lets it.
class MoveGridCmd : public TimedCmd {
public:
    void Init(int minLine) { minLine_ = minLine; }

    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

private:
    // An element as it was when the rules passed it; the live one may have changed by
    // the time the scroll is shown.
    struct Shown {
        Data::Play::Grid::ElementRef live, copy;
    };

    void RecordRows();
    float Scroll();
    void ShowRows();

    int minLine_ = 0;
    int viewLine_ = 0;  // lowest in the view
    int lines_ = 0;     // how far the view moves
    bool needMove_ = false;
    bool isUp_ = false;        // higher rows come into view
    bool canHurry_ = false;    // nothing that follows needs the board at rest
    std::vector<Shown> rows_;  // what comes into view, or leaves it
};

}  // namespace Logic::Play::PlayCmd
