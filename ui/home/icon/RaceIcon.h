/*
 * Declares the race icon, which adds to the common event icon a rank badge and two figures; Show()
 * puts on one of them according to the race type.
 */
#pragma once

#include <cstdint>

#include "ui/home/icon/EventIcon.h"

namespace UI::GameLevel {

// The race: the player's place, and the way to the target.
class GameLevelUnicornIcon : public EventIcon {
public:
    GameLevelUnicornIcon() : EventIcon(ActivityType::Race, "GameLevelUnicornPos") {}
    void Show() override;
    void UpdateTimer() override;

    template <class V>
    void Fields(V& v) {
        EventIcon::Fields(v);
        v("unicorn", unicorn_);
        v("reindeer", reindeer_);
        v("rank", rank_);
        v("rankText", rankText_);
    }

protected:
    void OnInit() override;
    void AddEvent() override;
    void OnClickBtn() override;

private:
    void ShowRank();
    void OpenEnterPage(bool isNextTurn);

    Engine::Handle<Engine::Node> unicorn_, reindeer_, rank_;
    Engine::Handle<Extension::LangText> rankText_;
    int lastProgress_ = 0;  // as drawn
    // The minute since 1970 that UpdateTimer() saw last; 0 lets the first frame through.
    std::int64_t rankMinute_ = 0;
};

}  // namespace UI::GameLevel
