#include "ui/effects/PfxManager.h"

#include "engine/resource/Resources.h"
#include "engine/scene/Template.h"
#include "ui/effects/GamePfxPage.h"
#include "ui/effects/PfxDefine.h"
#include "ui/framework/UIManager.h"

namespace View::Effect::Pfx {

void PfxManager::CreateUi() {
    auto open = [](UI::UIType type) {
        UI::UIManager::Instance()->OpenPage(type);
        return UI::UIManager::Instance()->GetPage<Page>(type);
    };
    playPfxPage_ = open(UI::UIType::PlayPfx);
    defaultPfxPage_ = open(UI::UIType::EffectPfx);
}

Engine::Routine PfxManager::LoadTemplates() {
    constexpr int PerFrame = 12;
    for (int kind = static_cast<int>(PfxType::MatchRed); kind <= static_cast<int>(PfxType::WeeklyContestItemPfx); ++kind) {
        std::string path = PfxDefine::PfxPath(static_cast<PfxType>(kind));
        if (auto effect = Engine::Resources::Load<Engine::Template>(path)) templates_.push_back(std::move(effect));
        if (kind % PerFrame == 0) co_await Engine::NextFrame();
    }
}

Engine::Node* PfxManager::PlayParent() const { return playPfxPage_ ? &playPfxPage_->World() : nullptr; }

Engine::Node* PfxManager::DefaultParent() const { return defaultPfxPage_ ? &defaultPfxPage_->World() : nullptr; }

void PfxManager::ShowEffect(InfoRef info) {
    if (Page* page = PageOf(info)) page->ShowEffect(std::move(info));
}

Engine::Node* PfxManager::GetEffect(const InfoRef& info) const {
    Page* page = PageOf(info);
    return page ? page->GetEffect(info) : nullptr;
}

void PfxManager::RemoveEffect(const InfoRef& info) {
    if (Page* page = PageOf(info)) page->RemoveEffect(info);
}

void PfxManager::BreakEffect(const InfoRef& info) {
    if (Page* page = PageOf(info)) page->BreakEffect(info);
}

void PfxManager::EffectShow(const InfoRef& info) {
    if (Page* page = PageOf(info)) page->EffectShow(info);
}

void PfxManager::EffectHide(const InfoRef& info) {
    if (Page* page = PageOf(info)) page->EffectHide(info);
}

void PfxManager::ClearAllPfx() {
    for (Page* page : {playPfxPage_.Get(), defaultPfxPage_.Get()}) {
        if (page) page->ClearAllPfx();
    }
}

void PfxManager::RemoveGc(bool play, bool ui, bool isBeforeAd) {
    if (play && playPfxPage_) playPfxPage_->RemoveGc(isBeforeAd);
    if (ui && defaultPfxPage_) defaultPfxPage_->RemoveGc(isBeforeAd);
}

int PfxManager::GetEffectPreloadCount(bool isPlay, PfxType kind) const {
    Page* page = GetPage(isPlay);
    return page ? page->GetPfxViewPreloadCount(kind) : 0;
}

void PfxManager::PreloadView(bool isPlay, PfxType kind) {
    if (Page* page = GetPage(isPlay)) page->PreloadPfxView(kind);
}

}  // namespace View::Effect::Pfx
