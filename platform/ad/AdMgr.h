#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/utils/Singleton.h"
#include "engine/time/DateTime.h"

namespace Platform::Ad {

// Whether an ad may be shown now.
enum class AdState { None, Success, NotAllowed, Removed, HasCooldown, Logic };

// What becomes of an ad that was asked for.
enum class AdShowType { None, NotReady, BeforeShow, Show, Complete, Close, NoCanShow };

// Shows the ads that the phone's library has. There are only rewarded ones yet.
class AdMgr : public Utils::Singleton<AdMgr> {
public:
    using Callback = std::function<void(AdShowType)>;

    bool IsRewardAllowed = false, IsInterAllowed = false;  // until the game is set up
    bool IsInterTest = false;                              // the player takes part in the test of ads between screens

    static void Create(Engine::DateTime installTime);
    void Reload();  // sets up the placements that are not yet

    // A rewarded ad for a place in the game; without a ready one the callback gets NotReady.
    void ShowReward(std::string_view position, const Callback& callback);
    void ShowRewardDirect(std::string_view position, const Callback& callback);  // does not ask first

    // An ad between two screens. Only after Success the callback is told what becomes of it.
    AdState TryShowInter(std::string_view /*position*/, const Callback& /*callback*/) { return AdState::NotAllowed; }
    // Every chance to see an ad at a place has an id of its own, for reports.
    void RefreshShowId(std::string_view /*position*/) {}
    std::string GetShowId(std::string_view /*position*/) const { return {}; }

    // The strip at the foot of the screen.
    void SetBannerAllowed(bool) {}
    void ShowBanner() {}
    void HideBanner() {}

private:
    void Tell(AdShowType what);

    bool hasReward_ = false;  // its placement is set up
    bool isRewardReady_ = false;
    Callback onReward_;  // who waits for the ad on the screen
};

}  // namespace Platform::Ad
