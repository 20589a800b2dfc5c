#pragma once

#include "core/utils/ComponentSingleton.h"
#include "engine/base/OrderedMap.h"
#include "ui/effects/PfxInfo.h"

namespace View::Effect::Pfx {

// Shows, finds and ends effects. Requests come from PfxInfoFactory.
class PfxManager : public Utils::ComponentSingleton<PfxManager> {
public:
    using InfoRef = ::Pool::Ref<Base::PfxInfo>;

    // Below the effects of the board, and below all others.
    Engine::Node* PlayParent() const { return &GetNode(); }
    Engine::Node* DefaultParent() const { return &GetNode(); }

    // None is ignored everywhere.
    void ShowEffect(InfoRef info, bool force = false);
    Engine::Node* GetEffect(const InfoRef& info) const;  // none before it shows
    void RemoveEffect(const InfoRef& info);              // lets it go out
    void BreakEffect(const InfoRef& info);               // at once
    void ClearAllPfx();

    // Effects that wait to be used again: trims them, before an advertisement harder; counts and makes them.
    void RemoveGc(bool /*play*/, bool /*ui*/, bool /*isBeforeAd*/) {}
    int GetEffectPreloadCount(bool /*isPlay*/, PfxType) const { return 0; }
    void PreloadView(bool /*isPlay*/, PfxType) {}

private:
    struct Running {
        Engine::Handle<Engine::Node> node;
        Engine::RoutineHandle routine;
    };
    Engine::Routine Play(InfoRef info);
    void End(const InfoRef& info);

    Engine::OrderedMap<InfoRef, Running> running_;
};

}  // namespace View::Effect::Pfx
