#pragma once

#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Selectable.h"
#include "events/challenge/DailyChallengeDataDefine.h"
#include "ui/framework/label/LangText.h"

namespace UI::DailyChallenge {

using Data::DailyChallenge::DailyState;

// A day on the sheet of a month. A won one bears its stamp; a blank one, which only keeps
// its place in the week, is day 0 and takes no taps.
class DayItem : public Engine::Component {
public:
    int Day = 0;

    void Show(int day, DailyState state);
    void SetState(DailyState state);
    DailyState State() const { return state_; }
    void PlayLight(int place);  // in the month: the light runs over all of them
    Engine::Button* Btn() const { return Get<Engine::Button>(); }

    template <class V>
    void Fields(V& v) {
        v("text", text_);
        v("stamp", stamp_);
        v("light", light_);
    }

private:
    Engine::Handle<Extension::LangText> text_;
    Engine::Handle<Engine::Node> stamp_;
    Engine::Handle<Engine::UiSkeletonPlayer> light_;
    DailyState state_ = DailyState::None;
};

}  // namespace UI::DailyChallenge
