#pragma once

#include "ui/effects/actions/PfxParts.h"

// A few words that come and go.
namespace View::Effect::Pfx::Actions {

// Shows words, in their size and colour if they have one.
class MessagePfx : public PfxFor<MsgPfxData, WithWords> {
protected:
    virtual void Write(const std::string& words) { text_->SetText(words); }

private:
    void Dress(const MsgPfxData& message, const PfxInfo& info) override;
};

// ... which are the key of a text.
class TipPfx : public MessagePfx {
protected:
    void Write(const std::string& key) override { text_->Lang(key); }
};

// A toast, by the key of its text.
class NoInternetPfx : public PfxFor<IntPfxData, WithWords> {
    void Dress(const IntPfxData& key, const PfxInfo& info) override;
};

}  // namespace View::Effect::Pfx::Actions
