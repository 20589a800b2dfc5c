#pragma once

#include <functional>
#include <memory>

#include "core/utils/Singleton.h"
#include "engine/scene/Routine.h"

namespace iOSPrivacy {

enum class EATTStatus { NotDetermined = 0, Restricted, Denied, Authorized, IOSVersionUnder14 = 100 };

}  // namespace iOSPrivacy

namespace Platform::AdTracker {

using iOSPrivacy::EATTStatus;

// What the phone says about following players from game to game, and its question for them.
class IAdTracker {
public:
    virtual ~IAdTracker() = default;
    virtual void Init() = 0;
    virtual void ShowATT(std::function<void(EATTStatus)> callback) = 0;
    virtual EATTStatus GetStatus() = 0;
};

// This phone never asks: ads always may.
class FakeAdTracker : public IAdTracker {
public:
    void Init() override {}
    void ShowATT(std::function<void(EATTStatus)> callback) override { callback(EATTStatus::Authorized); }
    EATTStatus GetStatus() override { return EATTStatus::Authorized; }
};

// Asks the player at the start, behind a page that explains why, if the phone wants that.
class AdTrackerMgr : public Utils::Singleton<AdTrackerMgr> {
public:
    void Init();
    void SetTracker(std::unique_ptr<IAdTracker> tracker);

    EATTStatus GetStatus() const { return tracker_->GetStatus(); }
    void ShowAttWithCallBack(std::function<void(EATTStatus)> callback);
    void SendStateEventBeforeShow() {}  // nobody wants to know it
    Engine::Routine TryShowAttGuide();  // ends when the player has answered

private:
    bool isShowing_ = false;  // the player is being asked
    std::unique_ptr<IAdTracker> tracker_;
};

}  // namespace Platform::AdTracker
