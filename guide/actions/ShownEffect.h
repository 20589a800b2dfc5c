#pragma once

#include "ui/effects/PfxManager.h"

namespace Logic::Guide::Actions {

// An effect that an action has shown and takes away again.
class ShownEffect {
public:
    using InfoRef = View::Effect::Pfx::PfxManager::InfoRef;

    // The node, if there is a screen to show it on.
    Engine::Node* Show(InfoRef info) {
        Remove();
        auto* effects = View::Effect::Pfx::PfxManager::Instance();
        if (!effects || !info) return nullptr;
        info_ = info;
        effects->ShowEffect(info, true);
        return effects->GetEffect(info);
    }
    Engine::Node* GetNode() const {
        auto* effects = View::Effect::Pfx::PfxManager::Instance();
        return effects ? effects->GetEffect(info_) : nullptr;
    }
    void Remove() {
        auto* effects = View::Effect::Pfx::PfxManager::Instance();
        if (effects) effects->RemoveEffect(info_);
        info_ = nullptr;
    }

private:
    InfoRef info_;
};

}  // namespace Logic::Guide::Actions
