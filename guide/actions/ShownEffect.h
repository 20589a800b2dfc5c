#pragma once

#include "ui/effects/PfxManager.h"

namespace Logic::Guide::Actions {

// An effect that an action has shown and takes away again. The request may serve another
// effect by then: that one stays.
class ShownEffect {
public:
    using InfoRef = View::Effect::Pfx::PfxManager::InfoRef;

    // The node, if there is a screen to show it on.
    Engine::Node* Show(InfoRef info) {
        Remove();
        auto* effects = View::Effect::Pfx::PfxManager::Instance();
        if (!effects || !info) return nullptr;
        id_ = info->Id;
        info_ = info;
        effects->ShowEffect(info, true);
        return effects->GetEffect(info);
    }
    Engine::Node* GetNode() const {
        auto* effects = View::Effect::Pfx::PfxManager::Instance();
        return effects && IsOurs() ? effects->GetEffect(info_) : nullptr;
    }
    void Remove() {
        auto* effects = View::Effect::Pfx::PfxManager::Instance();
        if (effects && IsOurs()) effects->RemoveEffect(info_);
        info_ = nullptr;
    }

private:
    bool IsOurs() const { return info_ && info_->Id == id_; }

    InfoRef info_;
    int id_ = 0;
};

}  // namespace Logic::Guide::Actions
