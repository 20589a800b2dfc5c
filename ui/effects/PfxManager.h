#pragma once

#include <memory>
#include <vector>

#include "core/utils/ComponentSingleton.h"
#include "ui/effects/PfxInfo.h"

namespace Engine {
class Template;
}

namespace UI::GamePfx {
class GamePfxPage;
}

namespace View::Effect::Pfx {

// Shows, finds and ends effects, the way to them for everyone. Requests come from
// PfxInfoFactory; each says on which of the two pages of effects it plays.
class PfxManager : public Utils::ComponentSingleton<PfxManager> {
public:
    using InfoRef = ::Pool::Ref<Base::PfxInfo>;

    void CreateUi();  // opens the two pages; before that nothing shows
    // Reads the templates of all effects, a few a frame, and keeps them: no level waits for a file.
    Engine::Routine LoadTemplates();

    // Below the effects of the board, and below all others.
    Engine::Node* PlayParent() const;
    Engine::Node* DefaultParent() const;

    // None is ignored everywhere, and so is an effect that has ended.
    void ShowEffect(InfoRef info);
    Engine::Node* GetEffect(const InfoRef& info) const;
    void RemoveEffect(const InfoRef& info);  // lets it go out
    void BreakEffect(const InfoRef& info);   // at once
    void EffectShow(const InfoRef& info);    // what runs is seen again
    void EffectHide(const InfoRef& info);
    void ClearAllPfx();

    // Ended effects wait for the next of their kind: drops some, before an advertisement more; counts and makes them.
    void RemoveGc(bool play, bool ui, bool isBeforeAd);
    int GetEffectPreloadCount(bool isPlay, PfxType kind) const;
    void PreloadView(bool isPlay, PfxType kind);

private:
    using Page = UI::GamePfx::GamePfxPage;
    Page* GetPage(bool isPlayEffect) const { return (isPlayEffect ? playPfxPage_ : defaultPfxPage_).Get(); }
    Page* PageOf(const InfoRef& info) const { return info ? GetPage(info->IsPlayEffect) : nullptr; }

    Engine::Handle<Page> playPfxPage_, defaultPfxPage_;
    std::vector<std::shared_ptr<Engine::Template>> templates_;
};

}  // namespace View::Effect::Pfx
