/*
 * Shows and hides a tip, with a timer that hides it at the end of its clip or only stops the clip.
 */
#include "ui/framework/widget/ItemToastView.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"

namespace UI::Extension {

void ItemToastView::SetText(std::string_view text) { text_->SetText(text); }

void ItemToastView::SetVisible(bool flag, float delayStop) {
    if (visible_ == flag) return;
    visible_ = flag;
    GetNode().SetActive(flag);
    Engine::KillTweens(GetNode());  // the clock of the last time among them
    if (!flag) return;

    animation_->Play();
    // By default the clip's own length counts; a delayStop of 2 stops the clip after two seconds.
    bool stays = delayStop > 0;
    Engine::Timer(stays ? delayStop : animation_->Length(), [this, stays] {
        if (stays) animation_->Stop();
        else SetVisible(false);
    }).SetOwner(GetNode());
}

}  // namespace UI::Extension
