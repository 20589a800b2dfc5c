#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "core/utils/Singleton.h"
#include "engine/time/DateTime.h"

namespace Platform::Ad {

// Whether an ad may be shown now.
enum class AdState { None, Success, NotAllowed, Removed, HasCooldown, Logic };

// What becomes of an ad that was asked for.
enum class AdShowType { None, NotReady, BeforeShow, Show, Complete, Close, NoCanShow };

// Shows the ads that the phone's library has, each behind the page that waits for it.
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
    AdState TryShowInter(std::string_view position, const Callback& callback);
    // Every chance to see an ad at a place has an id of its own, for reports.
    void RefreshShowId(std::string_view position);
    std::string GetShowId(std::string_view position) const;

    // The strip at the foot of the screen.
    void SetBannerAllowed(bool) {}
    void ShowBanner() {}
    void HideBanner() {}

private:
    bool isStarted_ = false;  // the library is

    // What the library was asked to load once.
    struct Placement {
        const char* id;
        bool isSetUp = false, isReady = false;
        Callback onShow = {};  // who waits for the ad on the screen
    };
    void SetUp(Placement& placement);
    void Show(Placement& placement, std::string_view position, const Callback& callback);
    void OnInter(AdShowType what);
    AdState IsInterShow() const;

    Placement reward_{"common_rewardAd"}, inter_{"game_interstitial"};
    double lastInterTime_ = -10000;  // real time at which the last one closed; the first is never held back
    std::map<std::string, std::string, std::less<>> showIds_;
};

}  // namespace Platform::Ad
