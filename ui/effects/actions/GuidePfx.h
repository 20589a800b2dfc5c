#pragma once

#include <vector>

#include "ui/effects/actions/PfxParts.h"

// What guides lay over the screen.
namespace View::Effect::Pfx::Actions {

// Darkens the screen for a while.
class BlackMaskPfx : public PfxFor<BlackMaskPfxData> {
public:
    void OnBreak(PfxDataBase*, PfxInfo&) override { End(); }
    void OnHide(PfxDataBase*, PfxInfo&) override { End(); }

    template <class V>
    void Fields(V& v) {
        v("mask", mask_);
    }

private:
    void Dress(const BlackMaskPfxData& times, const PfxInfo& info) override;
    void End();

    Handle<Engine::Image> mask_;
    Engine::Tween fade_;  // the one that brings the light back
};

// A finger that shows what to press.
class GuideFingerPfx : public PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("mask", mask_);
        v("hand", hand_);
    }

private:
    Handle<Node> mask_;
    std::vector<Handle<Node>> hand_;
};

}  // namespace View::Effect::Pfx::Actions
