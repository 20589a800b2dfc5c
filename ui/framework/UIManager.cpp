/*
 * Registers the pages with the scene's canvas and decides when they take touches. A general flag
 * and a collection of reasons are kept apart, and each change to either ends in ApplyInput, which
 * hands the result to the base class. Removals planned with a delay wait in a map until OnUpdate
 * finds them due.
 */
#include "ui/framework/UIManager.h"

#include <algorithm>

#include "core/resource/ResManager.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "play/view/PlayViewDefine.h"
#include "ui/framework/BasePage.h"

using Engine::Clock;
using View::Play::PlayViewDefine;
using View::Play::ViewTablet;

namespace UI {

void UIManager::OnCreate() {
    BecomeInstance();
    // The scene must hold a node "Canvas" with a Canvas component, as both are used unchecked.
    InitInternal(*Engine::Node::FindInScene("Canvas")->Get<Engine::Canvas>());
    for (const Core::UIInfo& page : AllPages()) AddInfo(page);
    ResizeMatch(PlayViewDefine::GetViewTablet() == ViewTablet::Pad);
}

void UIManager::Destroy() {
    if (!Instance()) return;
    // Release comes first, while the instance still exists.
    Instance()->Release();
    ComponentSingleton::Destroy();
}

Engine::Node* UIManager::Load(const std::string& path, Engine::Node& parent) {
    return Resource::ResManager::Load<Engine::Node>(path, &parent);
}

bool UIManager::CheckPageIsOpening(UIType uiType) const {
    const Core::BasePage* page = FindPage(uiType);
    return page && page->IsOpening;
}

void UIManager::ShowTwoCommonMsg(std::string headText, std::string okText, std::string noText, Action okCallback,
                                 Action quitCallback) {
    OpenPage(UIType::CommonTwoMsg, {headText, okText, noText, okCallback, quitCallback});
}

void UIManager::ResizeMatch(bool isLow) { UIScaler()->SetMatchesHeight(isLow); }

// --- Input

void UIManager::ApplyInput() { AbstractUIManager::SetInputActive(IsInputActive()); }

void UIManager::SetInputActive(bool flag) {
    flag_ = flag;
    ApplyInput();
}

void UIManager::AddForbidInputReason(ForbidInputReason reason) {
    forbidInputReasons_.insert(reason);
    ApplyInput();
}

void UIManager::RemoveForbidInputReason(ForbidInputReason reason) {
    // One removal ends a reason, however often it was added.
    forbidInputReasons_.erase(reason);
    ApplyInput();
}

void UIManager::ClearForbidInputReason() {
    // The flag and the planned removals stay as they are.
    forbidInputReasons_.clear();
    ApplyInput();
}

void UIManager::RemoveForbidOperate(ForbidInputReason reason, float delay, bool add, bool force) {
    double time = Clock::Time() + delay;
    // emplace leaves an existing plan alone. With a plan for 15, the clock at 10 and a delay of 2,
    // add gives 17, force gives 12, and neither keeps the later time, 15.
    auto [planned, isNew] = delayRemoveForbid_.emplace(reason, time);
    if (isNew) return;
    if (add) planned->second += delay;
    else planned->second = force ? time : std::max(planned->second, time);
}

void UIManager::OnUpdate() {
    AbstractUIManager::OnUpdate();
    std::size_t removed = std::erase_if(delayRemoveForbid_, [this](const auto& planned) {
        if (!Clock::HasReached(planned.second)) return false;
        // A reason added again while its removal is planned still goes at the planned time.
        forbidInputReasons_.erase(planned.first);
        return true;
    });
    if (removed > 0) ApplyInput();
}

}  // namespace UI
