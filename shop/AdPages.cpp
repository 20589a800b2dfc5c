/*
 * Runs two pages around ads: a house ad that pays when it is closed, and a short pause before an
 * ad while memory is freed. Both get an action when they are opened, keep it, and take it out of
 * its member before calling it, so one opening calls it at most once.
 */
#include "shop/AdPages.h"

#include <algorithm>

#include "core/log/Log.h"
#include "device/Calls.h"
#include "engine/time/Clock.h"
#include "engine/ui/Selectable.h"
#include "play/flow/LogicManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/ButtonExtension.h"

using Platform::Analyze::AnalyzeMgr;
using UI::Extension::ButtonExtension;

namespace UI {
namespace RewardAdUI {
namespace {

struct HouseAd {
    Core::UIType page;
    const char *line1, *line2, *play;  // text keys
    Platform::Analyze::BtnClick::BtnNameEnum button;
};
constexpr HouseAd HouseAds[] = {
    {UIType::RewardAdFennik, "584", "586", "587", Platform::Analyze::BtnClick::BtnNameEnum::BtnNameFennikAd},
    {UIType::RewardAdBrastel, "583", "585", "587", Platform::Analyze::BtnClick::BtnNameEnum::BtnNameBrastelAd},
};

// The page must have a row in HouseAds, because the result is used without a check; a new house ad
// needs its row first.
const HouseAd& AdOf(Core::UIType page) { return *std::ranges::find(HouseAds, page, &HouseAd::page); }

}  // namespace

void HouseAdView::OpenStore() const {
    constexpr std::string_view Schemes[] = {"https://", "market://"};
    // The prefix is compared letter by letter, so a scheme in capitals is refused too.
    if (std::ranges::none_of(Schemes, [this](std::string_view scheme) { return address_.starts_with(scheme); }))
        return Log::D::Error("[HouseAdView] {0} is no address of a store", address_);
    Device::CurrentActivity()->Call("startActivity", "android.intent.action.VIEW", address_);
}

void HouseAdPage::Init() {
    view_ = GetNode().GetBelow<HouseAdView>();
    const HouseAd& ad = AdOf(UIType);
    view_->Line1->Lang(ad.line1);
    view_->Line2->Lang(ad.line2);
    view_->PlayText->Lang(ad.play);
    ButtonExtension::AddListener(view_->CloseBtn.Get(), [this] { OnClickCloseBtn(); });
    ButtonExtension::AddListener(view_->PlayBtn.Get(), [this] { OnClickPlayBtn(); });
}

void HouseAdPage::Prepare(const PageArgs& args) {
    constexpr int CloseAfter = 5;  // seconds
    GamePage::Prepare(args);
    IsShowAnim = false;
    PlayCloseCountDown(CloseAfter);
    closeCall_ = args.Get<Action>(0);
    source_ = args.Get(1, BtnClick::SourceEnum::SourceMainScr);
}

void HouseAdPage::PlayCloseCountDown(int seconds) {
    // Two counts at once would both write the label, and the older one would bring the close
    // button back too early.
    counting_.Stop();
    counting_ = StartRoutine(CountDown(seconds));
}

Engine::Routine HouseAdPage::CountDown(int seconds) {
    view_->CloseBtn->GetNode().SetActive(false);
    view_->CountDown->GetNode().SetActive(true);
    // Shows 5, 4, 3, 2, 1 for a second each, never 0. With 0 or less the close button is there at
    // once.
    for (int left = seconds; left > 0; --left) {
        view_->CountDown->SetText(std::to_string(left));
        co_await Engine::Seconds(1);
    }
    view_->CloseBtn->GetNode().SetActive(true);
    view_->CountDown->GetNode().SetActive(false);
}

// Visiting the store neither closes the page nor pays; the player still has to close it.
void HouseAdPage::OnClickPlayBtn() {
    view_->OpenStore();
    AnalyzeMgr::SendBtnClick(AdOf(UIType).button, source_, BtnClick::TimingEnum::TimingVoid);
}

// A second tap while the page leaves pays nothing.
void HouseAdPage::OnClickCloseBtn() {
    // Held in a local, the action can run after the page was closed, and may even open this page
    // again with a new one.
    Action call = std::exchange(closeCall_, {});
    UIManager::Instance()->ClosePage(UIType);
    if (call) call();
}

}  // namespace RewardAdUI

namespace PreloadAd {

void PreloadAdPage::Prepare(const PageArgs& args) {
    constexpr float AtLeast = 1, AtMost = 3;  // seconds
    GamePage::Prepare(args);
    IsShowAnim = false;
    action_ = args.Get<Action>(0);
    canClose_ = false;
    timer_ = AtLeast;
    // The number of this opening is copied into the call. One that was begun in opening 1 and
    // answers during opening 2 finds 1 != 2 and changes nothing.
    auto ready = [this, opening = ++opening_] { canClose_ |= opening == opening_; };
    // canClose_ is cleared before this, so an answer that came at once would not be lost. The
    // delay below sets the upper limit.
    Logic::LogicManager::Instance()->RemoveGc({}, true, ready);
    Delay::DelayViewManager::Instance()->Delay(AtMost, ready);
}

void PreloadAdPage::OnUpdate() {
    // Both conditions must hold: memory freed after 0.4 seconds still waits for the first full
    // second, freed after 2 it goes on then, and without an answer after 3.
    if (timer_ >= 0 || !canClose_) {
        timer_ -= Engine::Clock::FrameTime();
        return;
    }
    Action show = std::exchange(action_, {});
    UIManager::Instance()->ClosePage(UIType);
    if (show) show();
}

}  // namespace PreloadAd
}  // namespace UI
