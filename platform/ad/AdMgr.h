#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "core/utils/Singleton.h"
#include "engine/time/DateTime.h"

namespace ADSDKv3 {
struct AdError;
}

namespace Platform::Ad {

// Whether an ad may be shown now.
enum class AdState { None, Success, NotAllowed, Removed, HasCooldown, Logic };

// What becomes of an ad that was asked for.
enum class AdShowType { None, NotReady, BeforeShow, Show, Complete, Close, NoCanShow };

// The game's one way to its ads: those that pay a reward, those between two screens, and the
// banner at the foot of the screen. Who asks while ads are allowed and none is on its way hears in
// the end either NotReady or Close, once, whatever the phone does: an ad that fails, or of which
// nothing is heard, was not ready, for that is not the player's doing. Close without Complete means
// that he left it. All others hear nothing.
class AdMgr : public Utils::Singleton<AdMgr> {
public:
    using Callback = std::function<void(AdShowType)>;

    static void Create(Engine::DateTime installTime);
    void Reload();                                                           // sets up the placements that are not yet
    void SetRewardAllowed(bool isAllowed) { isRewardAllowed_ = isAllowed; }  // not before the game is set up
    void SetInterAllowed(bool isAllowed) { isInterAllowed_ = isAllowed; }
    void SetInterTest(bool isTested);

    // A rewarded ad for a position in the game. A second tap, while it is on its way, asks for nothing.
    void ShowReward(std::string_view position, const Callback& callback);
    void ShowRewardDirect(std::string_view position, const Callback& callback);  // does not ask first whether one is ready

    // An ad between two screens. Only after Success the callback is told what becomes of it.
    AdState TryShowInter(std::string_view position, const Callback& callback);
    bool IsLogicInterShow() const;  // this player sees such ads

    // Every chance to see an ad at a position has an id of its own, for reports.
    void RefreshShowId(std::string_view position);
    std::string GetShowId(std::string_view position) const;

    // The banner stands where the game allows it, for players that see any.
    void SetBannerAllowed(bool isAllowed);
    void ShowBanner();
    void HideBanner();
    void ShowRights();           // after the player's right to no ads has changed
    float BannerHeight() const;  // pixels at the foot of the screen that pages keep free for it

private:
    struct Placement {
        const char* id;
        bool isSetUp = false;
    };
    // The ad that somebody waits for: there is one at a time. Whoever comes back to it later looks whether it is still that one.
    struct Request {
        const Placement& placement;
        std::string position;
        Callback callback;
        bool isPlaying = false;  // the library has been told to show it
        bool isShown = false;
        bool isServed = false;  // it has done what it was for: nothing can fail any more
    };
    using RequestRef = std::shared_ptr<Request>;

    void SetUp(Placement& placement);
    bool LogicInterInit() const;
    bool IsLogicBannerShow() const;
    AdState IsInterShow() const;
    double GetInterCooldown() const;

    bool IsOnItsWay() const { return request_ && !request_->isShown; }
    void Ask(const Placement& placement, std::string_view position, const Callback& callback, bool isSure);
    void OpenLoadingPage(const RequestRef& request);
    void Play(const RequestRef& request);
    void Tell(AdShowType what);
    void End(AdShowType how);

    bool IsPlaying(const Placement& placement) const;
    void OnShow(const Placement& placement);
    void OnComplete(const Placement& placement);
    void OnClose(const Placement& placement);
    void OnError(const Placement& placement, const ADSDKv3::AdError& error);
    void Fail(const ADSDKv3::AdError& error);

    bool isStarted_ = false;  // the library is, or has said why not
    bool isInterTest_ = false;
    bool isRewardAllowed_ = false, isInterAllowed_ = false, isBannerAllowed_ = false;
    Placement banner_{"game_banner"}, inter_{"game_interstitial"}, reward_{"common_rewardAd"};
    RequestRef request_;
    double lastInterTime_ = -10000;  // real time at which the last one closed; the first is never held back
    std::map<std::string, std::string, std::less<>> showIds_;
};

}  // namespace Platform::Ad
