#include "ui/effects/actions/MessagePfx.h"

namespace View::Effect::Pfx::Actions {

void MessagePfx::OnShow(Base::PfxDataBase* data, Base::PfxInfo&) {
    auto* message = dynamic_cast<PfxData::MsgPfxData*>(data);
    if (!message) return;
    Write(message->Msg);
    if (message->Size > 0) text_->SetFontSize(static_cast<float>(message->Size));
    if (message->FontColor.a > 0) text_->SetColor(message->FontColor);
}

void NoInternetPfx::OnShow(Base::PfxDataBase* data, Base::PfxInfo&) {
    auto* key = dynamic_cast<PfxData::IntPfxData*>(data);
    if (!key) return;
    animation_->Play();
    text_->Lang(std::to_string(key->value));
}

}  // namespace View::Effect::Pfx::Actions
