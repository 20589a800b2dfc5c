#pragma once

#include <vector>

#include "engine/motion/ClipPlayer.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "progress/booster/BoosterItems.h"
#include "ui/framework/label/LangText.h"

namespace UI::Booster {

// A booster that can be taken into the next level: locked, owned, chosen, lent for a time, or
// none left, when a tap offers some for coins. What is chosen goes to the booster rules at once.
class BoosterItem : public Engine::Component {
public:
    using GameStartEffect = Data::Booster::BoosterDataDefine::GameStartEffect;
    using BoosterState = Data::Booster::BoosterState;

    void Init(GameStartEffect booster);  // Elf or Brush; once
    void Enter(bool isFailWindow);       // its page opens
    void PlayItemShowAnim();
    void UpdateBoosterTimer();  // once a second

    BoosterState GetState() const { return state_; }
    void SetBuyState();  // while its page counts up what was bought
    void SetNumText(int count);

    template <class V>
    void Fields(V& v) {
        v("icon", boosterIcon_);
        v("free", unSelectedBg_);
        v("chosen", selectedBg_);
        v("lock", lock_);
        v("badge", numBg_);
        v("badges", numBgList_);
        v("count", numText_);
        v("button", selectBtn_);
        v("time", timingText_);
        v("timeBar", timeBar_);
        v("tip", dialog_);
        v("tipText", dialogText_);
        v("appear", itemAnimation_);
    }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    using BadgeKind = Data::Booster::BoosterNumBgType;
    const Data::Booster::BoosterItems& Items() const;
    const char* Name() const;

    void SetState(BoosterState state, BadgeKind badge);
    void SetOwnedState();  // or none left
    void OnClickedSelectBtn();
    void OnBought();

    Engine::Handle<Engine::Image> boosterIcon_;
    Engine::Handle<Engine::Node> unSelectedBg_, selectedBg_, lock_, numBg_, timeBar_, dialog_;
    std::vector<Engine::Handle<Engine::Node>> numBgList_;  // plus, nothing, count, tick, clock
    Engine::Handle<Extension::LangText> numText_, timingText_, dialogText_;
    Engine::Handle<Engine::Button> selectBtn_;
    Engine::Handle<Engine::ClipPlayer> itemAnimation_;
    GameStartEffect boosterType_{};
    BoosterState state_{};
    bool isFailWindow_ = false;
    Engine::DateTime endTime_;  // of what is lent
};

}  // namespace UI::Booster
