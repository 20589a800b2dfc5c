#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Selectable.h"
#include "events/treasure/FriendsTreasureDataManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/RewardSlot.h"

namespace UI::FriendsTreasure {

// One step of the friends' treasure, as a card. Only the first card of the chain is open;
// a tap takes what it holds, or buys it.
class FriendsTreasureItem : public Engine::Component {
public:
    static constexpr float MoveTime = 0.32f;  // seconds

    void Enter(int step, std::function<void()> onBuy);  // counted from 1; the call comes with a tap on a product
    void Exit();

    bool NeedBuy() const { return config_.NeedBuy(); }
    bool IsTaken() const { return index_ <= Data::FriendsTreasure::FriendsTreasureDataManager::Instance()->HasClaimCount(); }
    Engine::Node& ButtonNode() const;

    // --- when the chain moves on. Taps wait until a card stands.
    void PlayMoveAnim(Engine::Vec3 place, float delay, bool opens);
    void PlayAppearAnim(Engine::Vec3 place, float delay);
    void PlayDisappearAnim(Engine::Vec3 place, float delay, std::function<void()> onGone);

    template <class V>
    void Fields(V& v) {
        v("bgImg", bgImg_);
        v("button", button_);
        v("buttonText", buttonText_);
        v("rewardList", rewardList_);
        v("rewards", rewards_);
        v("cardShines", cardShines_);
        v("lockGO", lockGo_);
        v("unlockAnim", unlockAnim_);
        v("shiny", shiny_);
    }

protected:
    void OnCreate() override;

private:
    void ShowRewards();
    void ShowPrice();
    bool IsLocked() const;
    void PlayUnlockAnim();
    Engine::Routine Unlock();
    void OnClickBtn();

    Engine::Handle<Engine::Image> bgImg_;
    Engine::Handle<Engine::Button> button_;
    Engine::Handle<Extension::LangText> buttonText_;
    std::vector<Engine::Handle<Extension::RewardSlot>> rewards_;
    std::vector<Engine::Handle<Engine::Node>> cardShines_;  // one on each reward
    Engine::Handle<Engine::Node> rewardList_, lockGo_, shiny_;
    Engine::Handle<Engine::ClipPlayer> unlockAnim_;

    int index_ = 0;
    Data::FriendsTreasure::FriendsTreasureConfig config_;
    std::string productId_;  // of a step that must be bought
    std::function<void()> onBuy_;
    bool isInAnim_ = false;
};

}  // namespace UI::FriendsTreasure
