#pragma once

#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "ui/effects/PfxInfo.h"

namespace Logic::FlyPfx {

// Rewards that fly to the counter that shows them.
class FlyPfxManager : public Utils::Singleton<FlyPfxManager> {
public:
    using PfxRef = ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo>;

    // An effect that ends with all these flights.
    void AddFlyPfxInfo(const PfxRef& info) { flights_.Set(info->Id, info); }
    void RemoveAllFlyPfx();

private:
    Engine::OrderedMap<int, PfxRef> flights_;
};

}  // namespace Logic::FlyPfx
