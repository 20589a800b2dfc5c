#include "ui/effects/FlyPfxManager.h"

#include "ui/effects/PfxManager.h"

namespace Logic::FlyPfx {

void FlyPfxManager::RemoveAllFlyPfx() {
    for (auto& [id, info] : flights_) {
        if (info->Id == id) View::Effect::Pfx::PfxManager::Instance()->BreakEffect(info);
    }
    flights_.Clear();
}

}  // namespace Logic::FlyPfx
