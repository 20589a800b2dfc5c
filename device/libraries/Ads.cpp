/*
 * Plays the ad service towards the game. AddAds registers two classes of calls, and those that
 * need a memory share one Ads object, where setters leave the names of listening nodes and the
 * banner sizes. Loading, showing and questions are answered by messages to nodes. Show goes
 * through Ask, so the player or the profile decides how an ad ends. A listener has to be named
 * before the call that reports to it, since its name is looked up at that moment.
 */
#include <algorithm>
#include <map>
#include <memory>

#include "device/Calls.h"
#include "device/DialogScreen.h"
#include "device/Dialogs.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/files/Json.h"
#include "engine/net/Http.h"

// Every placement always has an ad, unless the profile has none or the network is away.
// An ad is told of in the order Show, Completed, Close: a Close that came first would
// decline the reward. One that fails ends in an error instead, or is never heard of again.
namespace Device {
namespace {

using Text = std::string;  // one that nobody reads

struct Ads {
    std::string initListener, impressionListener;
    std::map<std::string, std::string> listeners;  // by placement
    std::map<std::string, int> bannerSizes;        // as high as on a screen of 1080 x 1920 pixels

    // On a tablet the height counts, as for the pages that keep this much free.
    float BannerHeight(const std::string& placement) {
        const Profile& phone = Profile::Current();
        // A tablet of 1600 x 2560 gives 1.48 by width and 1.33 by height. The smaller one counts,
        // so a size of 150 becomes 200.
        float scale = std::min(static_cast<float>(phone.screenWidth) / 1080, static_cast<float>(phone.screenHeight) / 1920);
        // A placement whose size was never set gets an entry of 0 here, and so a height of 0.
        return static_cast<float>(bannerSizes[placement]) * scale;
    }
    void Tell(const std::string& placement, const char* method, const std::string& text) {
        if (auto listener = listeners.find(placement); listener != listeners.end()) Send(listener->second, method, text);
    }
};

constexpr const char* Network = "orvikads";

std::string ErrorText(const char* code, const char* message) {
    Engine::Json error;
    error.Set("platform", std::string(Network));
    error.Set("code", std::string(code));
    error.Set("msg", std::string(message));
    return error.Text();
}

Engine::Json Impression(const std::string& placement, const std::string& position) {
    Engine::Json ad;
    ad.Set("PlacementId", placement);
    ad.Set("Position", position);
    ad.Set("Platform", std::string(Network));
    ad.Set("AdUnitId", placement);
    ad.Set("AdType", std::string("house"));
    ad.Set("Ecpm", 0.0);
    return ad;
}

// Asked anew each time, so a change of the network during the game shows in the next answer.
bool HasAds() { return Profile::Current().hasAds && Engine::Http::IsReachable(); }

// The answer to a question about an ad: "true 3", the number telling which question it was.
std::string Verdict(int question) { return fmt::format("{} {}", HasAds() ? "true" : "false", question); }

// The listener of the placement hears of it first, then the one for impressions, if it was set.
// Messages with equal delays keep their order, so both come before the end that Show reports.
void Begin(const std::shared_ptr<Ads>& ads, const std::string& placement, const std::string& position) {
    ads->Tell(placement, "OnADShow", Network);
    if (!ads->impressionListener.empty()) Send(ads->impressionListener, "OnAdImpression", Impression(placement, position).Text());
}

void Show(const std::shared_ptr<Ads>& ads, const std::string& placement, const std::string& position) {
    const Profile& profile = Profile::Current();
    // The name of the placement alone tells the kind of ad: with "reward" in it, in small letters,
    // it is a rewarded one.
    bool isRewarded = placement.find("reward") != std::string::npos;
    const Answer& answer = isRewarded ? profile.rewardedAd : profile.interstitial;
    // No question is asked either, so nothing is shown and nothing pauses.
    if (answer.outcome == "silent") return;
    // With "fail" the listener hears only OnError, with "broken" first OnADShow and then OnError.
    if (answer.outcome != "fail") Begin(ads, placement, position);
    Dialog dialog{"3903", "3904", {{"closed", "3905"}}};
    // The back key takes the last choice, so "skipped" has to stand behind "watched".
    if (isRewarded) dialog.choices = {{"watched", "3906"}, {"skipped", "3907"}};
    // Runs in a later frame, when the arguments of Show may be gone, so it holds copies of them
    // and a share in ads.
    Ask(dialog, answer, [=](const std::string& outcome) {
        bool hasFailed = outcome == "fail" || outcome == "broken";
        if (outcome == "watched") ads->Tell(placement, "OnRewardedVideoCompleted", Network);
        ads->Tell(placement, hasFailed ? "OnError" : "OnADClose", hasFailed ? ErrorText("2110", "ad show fail") : Network);
    });
}

void AddSettings(const std::shared_ptr<Ads>& ads) {
    PhoneObject& settings = Calls::AddClass("com.quillon.orvik.adsdk.AdSdkBridgeSettings");
    // These values are taken and dropped; no answer below depends on them.
    for (const char* text : {"setProductionId", "setLocalDomainConfigPath", "setMediaSource", "setCampaignId", "setAfStatus",
                             "setUuid", "setAbTestJson"}) {
        settings.On(text, [](std::string) {});
    }
    for (const char* flag : {"setDebug", "setShowLog", "setTestMode", "setForceLocal"}) settings.On(flag, [](bool) {});
    // Of all the settings only this listener is kept. The call of init sends to it and so has to
    // come later.
    settings.On("setInstallTime", [](std::int64_t) {}).On("setInitListenerCallback", [ads](std::string node) {
        ads->initListener = node;
    });
}

}  // namespace

void AddAds() {
    auto ads = std::make_shared<Ads>();
    AddSettings(ads);
    Calls::AddClass("com.quillon.orvik.adsdk.AdSdkBridge")
        .On("init", [ads] { Send(ads->initListener, "OnInitSuccess"); })
        .On("setADListener", [ads](std::string placement, std::string node) { ads->listeners[placement] = node; })
        .On("setAdImpressionListener", [ads](std::string node) { ads->impressionListener = node; })
        .On("load",
            [ads](std::string placement) {
                // Asked once, so that the method and its text cannot contradict each other.
                bool isFilled = HasAds();
                ads->Tell(placement, isFilled ? "OnADLoaded" : "OnError", isFilled ? Network : ErrorText("1200", "no fill"));
            })
        .On("setBannerSize", [ads](std::string placement, int size) { ads->bannerSizes[placement] = size; })
        .On("getBannerHeightPixel", [ads](std::string placement) { return ads->BannerHeight(placement); })
        .On("getBannerOffsetPixel", [](std::string) { return 0.0f; })
        .On("setMuteAd", [](bool) {})
        .On("isValid", [](Text, Text, std::string node, int question) { Send(node, "IsValid", Verdict(question)); })
        .On("isReady", [](Text, Text, Text, std::string node, int question) { Send(node, "IsReady", Verdict(question)); })
        .On("getValidAdInfo",
            [](std::string placement, std::string position, std::string node, int question) {
                Engine::Json info, answer;
                info.Set("IsValid", HasAds());
                // Without an ad this member is left out altogether, and IsValid alone tells the
                // result.
                if (HasAds()) info.Set("AdFilledData", Impression(placement, position));
                // The number comes back unchanged, so the caller can match the answer to its
                // question.
                answer.Set("CallbackId", question);
                answer.Set("AdUnitInfo", info);
                Send(node, "GetValidAdInfo", answer.Text());
            })
        .On("show", [ads](std::string placement, std::string position, std::string) { Show(ads, placement, position); })
        .On("showBanner",
            [ads](std::string placement, int, double, Text, bool, Text) {
                // The height follows from the size set earlier for this placement; the other
                // arguments have no effect. Without ads a banner already shown stays as it is.
                if (HasAds()) ShowBanner(ads->BannerHeight(placement));
            })
        .On("hideBanner", [](std::string) { HideBanner(); })
        .On("requestForCampaign", [](std::string, std::string, std::string) {})
        .On("showNetworkDebugger", [] {});
}

}  // namespace Device
