/*
 * Runs a pop-up from start to end: GuideExecute blocks the map before it calls Open, and GuideDone
 * frees it and has the answer saved. FinishGuide is not told which guide to end, so IsRunning is
 * asked first here; otherwise a late action could end another guide.
 */
#include "guide/checks/PopupCheck.h"

#include "core/store/StoreManager.h"
#include "ui/home/GameNavigation.h"

namespace Logic::Guide::GuideCheck {

bool IsOpen(UIType page) {
    auto* pages = UI::UIManager::Instance();
    return pages && pages->CheckPageIsOpening(page);
}

bool PopupCheck::GuideExecute() {
    auto& guide = *GuideManager::Instance();
    if (reason_ != Reason::None) guide.AddForbidGameLevel(reason_);
    if (Open()) return true;
    if (guide.IsRunning(*this)) GoOn();
    return false;
}

// The answer is kept, whatever becomes of the game: nobody is asked twice.
void PopupCheck::GuideDone() {
    FreeMap();
    if (auto* store = Store::StoreManager::Instance()) store->SaveSoon();
}

bool PopupCheck::IsHomeIdle() {
    using UI::GameNavigation::GameNavigationBarPage;
    return GameNavigationBarPage::IsOpening() && GameNavigationBarPage::Instance()->CanCheckGuide() &&
           !UI::UIManager::Instance()->CheckPageIsOpening(UIType::MagicGiftLevelEnter);  // the player is on the way out
}

UI::Action PopupCheck::While(std::function<void()> action) {
    // The check must be owned by a shared_ptr, or lock() yields null and the buttons do nothing.
    // The locked pointer also keeps the check alive while the action runs, even if the action ends
    // the guide.
    return [check = weak_from_this(), action = std::move(action)] {
        auto guide = check.lock();
        if (guide && GuideManager::Instance() && GuideManager::Instance()->IsRunning(*guide)) action();
    };
}

}  // namespace Logic::Guide::GuideCheck
