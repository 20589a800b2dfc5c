#pragma once

#include <vector>

#include "engine/motion/ClipPlayer.h"
#include "ui/events/challenge/DayItem.h"

namespace UI::DailyChallenge {

// A month of the calendar: its days in weeks that begin on Sunday, the ways to the months
// beside it, and the button that plays the chosen day. The page decides what is chosen.
class MonthLoopItem : public Engine::Component {
public:
    Engine::Handle<Engine::Button> LeftBtn, RightBtn, PlayBtn;
    int Year = 0, Month = 0;

    void Show(int year, int month);  // as the calendar knows it now; no day is chosen
    const std::vector<DayItem*>& Days() const { return days_; }
    DayItem* Day(int day) const;
    DayItem* LatestOpenDay() const;  // that may be played and was not won; none when all were

    void ShowPlay(bool isShown, bool isForAd);
    void PlayCoinLightAnim();

    template <class V>
    void Fields(V& v) {
        v("title", title_);
        v("left", LeftBtn);
        v("right", RightBtn);
        v("play", PlayBtn);
        v("playText", playText_);
        v("adText", adText_);
        v("playFace", playFace_);
        v("adFace", adFace_);
        v("days", grid_);
    }

protected:
    void OnCreate() override;

private:
    Engine::Handle<Extension::LangText> title_, playText_, adText_;
    Engine::Handle<Engine::Node> playFace_, adFace_, grid_;
    std::vector<DayItem*> days_;  // blanks too
};

}  // namespace UI::DailyChallenge
