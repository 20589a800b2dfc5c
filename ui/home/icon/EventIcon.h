#pragma once

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Image.h"
#include "events/activity/ActivityDataManager.h"
#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/PelixSlider.h"
#include "ui/home/icon/GameLevelBaseIcon.h"

namespace UI::GameLevel {

// An event that goes on as levels are won: how far it is, and how long it lasts. What was won
// flies to the icon, which then fills by just that much; so it remembers what it has shown. When
// nothing is to fly it takes up how things stand: they may be those of a new round, or of another save.
class EventIcon : public GameLevelBaseIcon {
public:
    void Show() override;
    void UpdateTimer() override;

    template <class V>
    void Fields(V& v) {
        GameLevelBaseIcon::Fields(v);
        v("place", place_);
        v("bar", bar_);
        v("fill", fill_);
        v("time", time_);
        v("redDot", redDot_);
        v("get", get_);
    }

protected:
    using ActivityType = Data::Activity::ActivityType;
    using ActivityState = Data::Activity::ActivityState;

    // `place`: the name under which the pieces find the icon.
    EventIcon(ActivityType type, const char* place) : type_(type), placeName_(place) {}

    const Data::Activity::OneActivityData* Event() const;  // none when there is none
    bool IsState(ActivityState state) const;
    bool IsTimeOver() const;

    void AddEvent() override;
    void Draw(float value, float goal);
    void Fill(float from, float value, float goal, std::function<void()> then = {});  // animated
    void MoveBar(float value, float goal, std::function<void()> then = {});           // from where it stands, in its colour
    void PlayGet();  // something has arrived: the icon jumps, and goes on with what it did

    Engine::Handle<Extension::PelixSlider> bar_;
    Engine::Handle<Engine::Image> fill_;
    Engine::Handle<Extension::CountdownText> time_;
    Engine::Handle<Engine::Node> redDot_;
    Engine::Handle<Engine::ClipPlayer> get_;

private:
    const ActivityType type_;
    const char* const placeName_;
    Engine::Handle<Engine::Node> place_;
};

}  // namespace UI::GameLevel
