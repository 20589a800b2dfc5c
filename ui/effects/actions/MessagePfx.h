#pragma once

#include "engine/motion/ClipPlayer.h"
#include "ui/effects/PfxBase.h"
#include "ui/framework/label/LangText.h"

// A few words that come and go.
namespace View::Effect::Pfx::Actions {

// Shows the words of MsgPfxData, in their size and colour if they have one.
class MessagePfx : public Base::PfxBase {
public:
    void OnShow(Base::PfxDataBase* data, Base::PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("text", text_);
    }

protected:
    virtual void Write(const std::string& words) { text_->SetText(words); }

    Engine::Handle<UI::Extension::LangText> text_;
};

// ... which are the key of a text.
class TipPfx : public MessagePfx {
protected:
    void Write(const std::string& key) override { text_->Lang(key); }
};

// A toast. IntPfxData is the key of its text.
class NoInternetPfx : public Base::PfxBase {
public:
    void OnShow(Base::PfxDataBase* data, Base::PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("text", text_);
        v("animation", animation_);
    }

private:
    Engine::Handle<UI::Extension::LangText> text_;
    Engine::Handle<Engine::ClipPlayer> animation_;
};

}  // namespace View::Effect::Pfx::Actions
