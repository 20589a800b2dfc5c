#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Image.h"
#include "progress/reward/CommonReward.h"
#include "ui/effects/PfxInfo.h"
#include "ui/framework/label/LangText.h"

namespace UI::UnicornRace {

// One lane of the race. Its racer runs from the line to where it stands. One who has just
// arrived dashes over the finish; the player is then celebrated and gets the prize.
class UnicornRaceItem : public Engine::Component {
public:
    struct Racer {
        int Index = 0;  // as the race counts them
        int Progress = 0, Place = 0;
        float DashDelay = -1;  // below 0: does not dash now
    };
    using RewardRef = std::shared_ptr<UI::CommonReward::ManyCommonReward>;
    using Call = std::function<void()>;

    // What follows the player's dash: the reward, if there is one, and then the call.
    void SetShow(const Racer& racer, RewardRef reward, Call rewardCall);

    // Nobody dashes behind a closed page, and no stars burst over the map.
    void Stop();

    template <class V>
    void Fields(V& v) {
        v("infoBg", infoBg_);
        v("nameText", name_);
        v("progressText", progressText_);
        v("runner", runner_);
        v("puppet", puppet_);
        v("trail", trail_);
        v("medal", rankIconImg_);
        v("finish", finish_);
        v("finishMedal", finishRank_);
        v("startX", startX_);
        v("endX", endX_);
        v("dashX", dashX_);
    }

private:
    void ShowRacer();
    void StandAt(float way);  // 0: at the line, 1: at the finish
    Engine::Routine Run(float width);
    Engine::Routine Dash(float delay);
    void Celebrate();
    static void ShowReward(RewardRef reward, int place, Call rewardCall);

    Racer racer_;
    RewardRef reward_;
    Call rewardCall_;
    Pool::Ref<View::Effect::Pfx::Base::PfxInfo> boom_;

    Engine::Handle<Engine::Image> infoBg_, trail_, rankIconImg_, finishRank_;
    Engine::Handle<Extension::LangText> name_, progressText_;
    Engine::Handle<Engine::Node> runner_;  // the racer stands at the right end of its box
    Engine::Handle<Engine::UiSkeletonPlayer> puppet_;
    Engine::Handle<Engine::Node> finish_;            // in place of one who arrived before
    float startX_ = 440, endX_ = 880, dashX_ = 980;  // widths of that box
};

}  // namespace UI::UnicornRace
