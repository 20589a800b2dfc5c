/*
 * Opens one of the game's own pages in place of a rewarded ad and keeps sound and banner off while
 * it is up. The close callback handed to the page ends the quiet and then runs the caller's
 * reward. The counter of shown pages picks which page comes next.
 */
#include "progress/handler/FakeRewardAdHandler.h"

#include "core/sound/SoundManager.h"
#include "core/utils/NetworkUtils.h"
#include "platform/ad/AdMgr.h"
#include "ui/framework/UIManager.h"

namespace Handler {

using namespace Platform::Analyze;
using UI::UIType;

namespace {

struct House {
    UIType page;
    ScrShow::ScrNameEnum name;
};
constexpr House Houses[] = {
    {UIType::RewardAdFennik, ScrShow::ScrNameEnum::ScrNameFennikAd},
    {UIType::RewardAdBrastel, ScrShow::ScrNameEnum::ScrNameBrastelAd},
};

int shown = 0;  // since the game was started

void SetQuiet(bool quiet) {
    if (auto* sounds = Sound::SoundManager::Instance()) sounds->SetMute(quiet);
    auto* ads = Platform::Ad::AdMgr::Instance();
    if (!ads) return;
    if (quiet) {
        ads->HideBanner();
    } else {
        ads->ShowBanner();
    }
}

}  // namespace

FakeAdState FakeRewardAdHandler::PlayFakeReward(std::function<void()> onSuccess, BtnClick::SourceEnum source) {
    auto* pages = UI::UIManager::Instance();
    if (!pages || !Utils::NetworkUtils::IsNetworkAvailable()) return FakeAdState::NoNetWork;
    // The count modulo two alternates the pages: 0 gives the first, 1 the second, 2 the first
    // again. It grows only after a page has opened, so one that was refused is tried again next
    // time.
    const House& house = Houses[shown % static_cast<int>(std::size(Houses))];
    std::function<void()> onClose = [onSuccess = std::move(onSuccess)] {
        // Sound and banner come back before the reward runs, so whatever the reward starts is not
        // muted.
        SetQuiet(false);
        if (onSuccess) onSuccess();
    };
    SetQuiet(true);
    if (!pages->OpenPage(house.page, {onClose, source})) {
        // A page that did not open will not be closed either, so the quiet has to be undone here.
        SetQuiet(false);
        return FakeAdState::NotReady;
    }
    AnalyzeMgr::SendSrcShow(house.name, ScrShow::SourceEnum::SourceFailDlg);
    ++shown;
    return FakeAdState::Success;
}

}  // namespace Handler
