/*
 * Writes a message or a toast into its label.
 */
#include "ui/effects/actions/MessagePfx.h"

namespace View::Effect::Pfx::Actions {

void MessagePfx::Dress(const MsgPfxData& message, const PfxInfo&) {
    Write(message.Msg);
    // A size of zero or less, like a colour with zero alpha, keeps the label's current look.
    if (message.Size > 0) text_->SetFontSize(static_cast<float>(message.Size));
    if (message.FontColor.a > 0) text_->SetColor(message.FontColor);
}

void NoInternetPfx::Dress(const IntPfxData& key, const PfxInfo&) {
    PlayClip();
    text_->Lang(std::to_string(key.value));
}

}  // namespace View::Effect::Pfx::Actions
