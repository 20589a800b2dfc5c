#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/pool/NodePool.h"
#include "core/utils/ComponentSingleton.h"
#include "ui/effects/PfxInfo.h"

namespace Engine {
class Template;
}

namespace UI::GamePfx {
class GamePfxPage;
}

namespace View::Effect::Pfx {

// An effect that is one clip: it needs no request, and lasts as long as its first clip.
// Its template has a ClipPlayer and an EffectSender on the root.
struct AnimPfxInfo {
    Pfx::PfxType PfxType = Pfx::PfxType::None;
    std::string AnimName = {};                    // empty: the first clip
    Engine::Vec3 OriginPos = {}, TargetPos = {};  // in the world; the zero point is no target
    float DelayTime = 0;
    Engine::Handle<Engine::Node> Parent = {};  // none: below the effects of the board
    std::function<void()> FrontEvent = {}, BehindEvent = {}, EndEvent = {}, RetainEvent = {};
};

// Shows, finds and ends effects, the way to them for everyone. Requests come from
// PfxInfoFactory; each says on which of the two pages of effects it plays.
class PfxManager : public Utils::ComponentSingleton<PfxManager> {
public:
    using InfoRef = ::Pool::Ref<Base::PfxInfo>;

    bool UseBuffer = false;  // requests wait, and are shown so many a frame

    void CreateUi();  // opens the two pages; before that nothing shows
    // Reads the templates of all effects, a few a frame, and keeps them: no level waits for a file.
    Engine::Routine LoadTemplates();

    // Below the effects of the board, and below all others.
    Engine::Node* PlayParent() const;
    Engine::Node* DefaultParent() const;

    // None is ignored everywhere, and so is an effect that has ended.
    void ShowEffect(InfoRef info, bool force = false);  // `force`: past the buffer
    Engine::Node* GetEffect(const InfoRef& info) const;
    void RemoveEffect(const InfoRef& info);  // lets it go out
    void BreakEffect(const InfoRef& info);   // at once
    // What runs on the page that the caller names is seen again, or not.
    void EffectShow(const InfoRef& info, bool isPlayEffect = false);
    void EffectHide(const InfoRef& info, bool isPlayEffect = false);
    void ClearAllPfx();
    void ShowAnimPfx(AnimPfxInfo info) { StartRoutine(PlayAnimPfx(std::move(info))); }

    // Ended effects wait for the next of their kind: drops some, before an advertisement more; counts and makes them.
    void RemoveGc(bool play, bool ui, bool isBeforeAd);
    int GetEffectPreloadCount(bool isPlay, PfxType kind) const;
    void PreloadView(bool isPlay, PfxType kind);

protected:
    void OnUpdate() override;

private:
    using Page = UI::GamePfx::GamePfxPage;
    Page* GetPage(bool isPlayEffect) const { return (isPlayEffect ? playPfxPage_ : defaultPfxPage_).Get(); }
    Page* PageOf(const InfoRef& info) const { return info ? GetPage(info->IsPlayEffect) : nullptr; }
    Engine::Routine PlayAnimPfx(AnimPfxInfo info);
    Engine::Node* PopAnimPfx(PfxType kind);
    void PushAnimPfx(PfxType kind, Engine::Node& node);

    Engine::Handle<Page> playPfxPage_, defaultPfxPage_;
    std::vector<std::shared_ptr<Engine::Template>> templates_;
    std::deque<InfoRef> buffer_;
    ::Pool::EntivoIntPool animPfxCache_;  // by kind
};

}  // namespace View::Effect::Pfx
