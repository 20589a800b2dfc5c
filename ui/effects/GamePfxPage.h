#pragma once

#include "core/pool/NodePool.h"
#include "engine/base/OrderedMap.h"
#include "ui/effects/PfxBase.h"
#include "ui/framework/GamePage.h"

namespace UI::GamePfx {

// A page made of effects. There are two: one above the board and below the dialogs, one
// above the dialogs. It plays each request from its delay to its fading out, and keeps
// the nodes of ended effects for the next of their kind.
class GamePfxPage : public GamePage {
public:
    using PfxBase = View::Effect::Pfx::Base::PfxBase;
    using PfxInfo = View::Effect::Pfx::Base::PfxInfo;
    using PfxType = View::Effect::Pfx::PfxType;
    using InfoRef = ::Pool::Ref<PfxInfo>;

    // Where effects without a parent stand. Its units are those of the board.
    Engine::Node& World() const { return *world_; }

    bool ShowEffect(InfoRef info);                       // true when its node had to be made
    Engine::Node* GetEffect(const InfoRef& info) const;  // none when it does not run here
    void EffectShow(const InfoRef& info) { SetShown(info, true); }
    void EffectHide(const InfoRef& info) { SetShown(info, false); }
    void RemoveEffect(const InfoRef& info);  // lets it go out
    void BreakEffect(const InfoRef& info);   // at once
    void ClearAllPfx();

    void RemoveGc(bool isBeforeAd);
    int GetPfxViewPreloadCount(PfxType kind) const { return pool_.Count(static_cast<int>(kind)); }
    void PreloadPfxView(PfxType kind);

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void OnUpdate() override;

private:
    struct Running {
        Engine::Handle<Engine::Node> node;
        Engine::Handle<PfxBase> code;
        bool isEnding = false;  // removed or broken off
    };
    Engine::Node* Take(PfxInfo& info, bool& isNew);
    Engine::Node* Make(PfxType kind, Engine::Node& parent);
    void Fit(Engine::Node& node, const PfxInfo& info) const;
    Engine::Routine Show(InfoRef info, Running effect);
    bool Plays(const InfoRef& info) const;
    Engine::Routine GoOut(InfoRef info, Engine::Handle<Engine::Node> node);
    void PfxFinish(const InfoRef& info);
    void SetShown(const InfoRef& info, bool isShown);

    Engine::Node* world_ = nullptr;
    Engine::OrderedMap<InfoRef, Running> running_;
    ::Pool::EntivoIntPool pool_;  // by kind
};

}  // namespace UI::GamePfx
