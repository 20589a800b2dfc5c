/*
 * Joins the explaining page and the tracker's question into one routine, with isShowing_ telling
 * that routine when the answer has come.
 */
#include "platform/consent/AdTrackerMgr.h"

#include "platform/abtest/AbTestMgr.h"
#include "ui/framework/UIManager.h"

namespace Platform::AdTracker {

// GetStatus and the question use tracker_ unchecked, so this or SetTracker has to come first.
void AdTrackerMgr::Init() { SetTracker(std::make_unique<FakeAdTracker>()); }

void AdTrackerMgr::SetTracker(std::unique_ptr<IAdTracker> tracker) {
    tracker_ = std::move(tracker);
    tracker_->Init();
}

void AdTrackerMgr::ShowAttWithCallBack(std::function<void(EATTStatus)> callback) {
    tracker_->ShowATT([this, callback = std::move(callback)](EATTStatus status) {
        isShowing_ = false;
        if (callback) callback(status);
    });
}

Engine::Routine AdTrackerMgr::TryShowAttGuide() {
    constexpr int NewGuide = 2;
    if (GetStatus() != EATTStatus::NotDetermined) {
        co_await Engine::NextFrame();
        co_return;
    }
    bool isNew = AbTest::AbTestMgr::Instance()->Values.new_att_guide == NewGuide;
    // When OpenPage gives false there is no answer to wait for, and the loop ends at once.
    isShowing_ = UI::UIManager::Instance()->OpenPage(isNew ? UI::UIType::NewAttGuide : UI::UIType::Att);
    while (isShowing_) co_await Engine::NextFrame();
}

}  // namespace Platform::AdTracker
