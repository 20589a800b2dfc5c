#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "ui/effects/PfxBase.h"

// What guides lay over the screen.
namespace View::Effect::Pfx::Actions {

// Darkens the screen for as long as BlackMaskPfxData says.
class BlackMaskPfx : public Base::PfxBase {
public:
    void OnShow(Base::PfxDataBase* data, Base::PfxInfo& info) override;
    void OnBreak(Base::PfxDataBase*, Base::PfxInfo&) override { End(); }
    void OnHide(Base::PfxDataBase*, Base::PfxInfo&) override { End(); }

    template <class V>
    void Fields(V& v) {
        v("mask", mask_);
    }

private:
    void End();

    Engine::Handle<Engine::Image> mask_;
    Engine::Tween fade_;  // the one that brings the light back
};

// A finger that shows what to press.
class GuideFingerPfx : public Base::PfxBase {
public:
    void OnShow(Base::PfxDataBase* data, Base::PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("mask", mask_);
        v("hand", hand_);
    }

private:
    Engine::Handle<Engine::Node> mask_;
    std::vector<Engine::Handle<Engine::Node>> hand_;
};

}  // namespace View::Effect::Pfx::Actions
