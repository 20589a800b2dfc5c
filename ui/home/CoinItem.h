#pragma once

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Node.h"
#include "engine/ui/Image.h"
#include "ui/framework/label/LangText.h"

namespace UI::Coin {

// Shows the player's coins beside the coin to which won ones fly. It never looks at
// the coins itself: its page sets the number, and tells when some arrive.
class CoinItem : public Engine::Component {
public:
    void SetCoinNum(int value);
    void SetCoinNumMax();  // for a bag that has a limit; coins have none
    int GetCurCoin() const { return curCoinNum_; }  // the last number set, also behind "Max"

    // After the delay the number counts up and the coin beats once for each coin, at most
    // ten times; a beat takes the duration. Nothing happens when there are no more coins.
    void RefreshCoinNumByTavrel(int oldValue, int newValue, float delay, float duration);
    void ResetCoinScale();  // ends the beats

    Engine::Vec3 GetCoinIconPos() const { return GetCoinIconTransform().Position(); }
    Engine::Node& GetCoinIconTransform() const { return icon_->GetNode(); }
    void SetIcon(int id);  // of another item

    // For a page that points at the coins; none does today.
    void PlayShakeAnim();
    void PlayShakeAnim(float time, float delay);  // again and again, for as long as that

    template <class V>
    void Fields(V& v) {
        v("number", coinNum_);
        v("icon", icon_);
        v("shake", shakeAnim_);
    }

protected:
    void OnCreate() override { coinScale_ = GetCoinIconTransform().LocalScale(); }

private:
    Engine::Handle<Extension::LangText> coinNum_;
    Engine::Handle<Engine::Image> icon_;
    Engine::Handle<Engine::ClipPlayer> shakeAnim_;
    int curCoinNum_ = 0;
    Engine::Vec3 coinScale_{1, 1, 1};  // at rest
    Engine::Tween beats_, count_;
    Engine::RoutineHandle shakes_;
};

}  // namespace UI::Coin
