#pragma once

#include "engine/motion/SkeletonPlayer.h"
#include "engine/motion/Tween.h"
#include "ui/home/icon/EventIcon.h"

namespace UI::GameLevel {

// The magic hat. Each stage of it takes a few more wins; full, the hat turns into the next one.
class GameLevelMagicGiftIcon : public EventIcon {
public:
    GameLevelMagicGiftIcon() : EventIcon(ActivityType::MagicGift, "GameLevelMagicGiftPos") {}
    void Show() override;

    template <class V>
    void Fields(V& v) {
        EventIcon::Fields(v);
        v("level", level_);
        v("hat", hat_);
    }

protected:
    void OnInit() override;
    void AddEvent() override;
    void OnClickBtn() override;

private:
    void DrawStage(int stage, int wins);
    void ShowLevel(int level);
    void Advance();
    float FillStage(int stage, int from, int wins, float delay);
    void FinishStage(int stage);

    Engine::Handle<Extension::LangText> level_;
    Engine::Handle<Engine::UiSkeletonPlayer> hat_;
    int wins_ = 0;  // as drawn
};

}  // namespace UI::GameLevel
