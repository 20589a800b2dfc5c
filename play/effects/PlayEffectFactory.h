#pragma once

#include "play/effects/PlayEffectBase.h"

namespace Logic::Play::PlayEffect {

// Effects are used again:
//
//   auto effect = PlayEffectFactory::Pop<BoomEffect>();
//   effect->Execute(bomb);
class PlayEffectFactory {
public:
    template <std::derived_from<PlayEffectBase> Effect>
    static ::Pool::Ref<Effect> Pop() {
        ::Pool::Ref<Effect> effect = pool_.Pop<Effect>();
        if (!effect) effect = ::Pool::Make<Effect>();
        effect->Reset();
        return effect;
    }
    static void Push(::Pool::Ref<PlayEffectBase> effect) { pool_.Push(std::move(effect)); }

    // For tables that choose an effect: {ElementType::Boom, PlayEffectFactory::Make<BoomEffect>}
    using Maker = ::Pool::Ref<PlayEffectBase> (*)();
    template <std::derived_from<PlayEffectBase> Effect>
    static ::Pool::Ref<PlayEffectBase> Make() {
        return Pop<Effect>();
    }

private:
    static inline ::Pool::TypePool<PlayEffectBase> pool_{32};
};

}  // namespace Logic::Play::PlayEffect
