/*
 * Three pages that follow the tap on a price: one waits for the store, one tells that nothing was
 * bought, one gives thanks and hands over to the reward show. The last two take their data and
 * callbacks from the page arguments in Prepare. Buttons and messages are bound in AddEvent and
 * released in RemoveEvent, and the pages close themselves through UIManager.
 */
#include "shop/PurchasePages.h"

#include <algorithm>

#include "core/log/Log.h"
#include "core/sound/SoundManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/reward/ShowReward.h"
#include "ui/bindings/PurchaseSuccessUI.h"
#include "ui/bindings/ShopFailUI.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"

using Message::MessageCmd;

namespace UI {
namespace Shop {

// --- Waiting

void ShopLoadingPage::Prepare(const PageArgs& args) {
    constexpr float Longest = 10;  // seconds
    GamePage::Prepare(args);
    IsShowAnim = false;
    // Two things end the wait: the buy result closes the page without a word, while this timer
    // closes it and shows the network error. RemoveEvent kills the timer, so an answer after 3
    // seconds is not followed by an error at 10.
    timeOut_ = {Longest, [this] {
                    ClosePage();
                    Logic::FlyPfx::FlyPfxManager::Instance()->ShowNetworkErrorPfxInfo();
                }};
}

void ShopLoadingPage::AddEvent() {
    events_.Hear(MessageCmd::ReceiveBuyResult, [this] { ClosePage(); });
}

void ShopLoadingPage::RemoveEvent() {
    events_.Release();
    timeOut_.Kill();
}

void ShopLoadingPage::ClosePage() { UIManager::Instance()->ClosePage(UIType); }

// --- Nothing was bought

void ShopFailPage::Init() { ui_ = Get<ShopFailUI>(); }

void ShopFailPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    ui_->TipTextText->Lang(args.Get<std::string>(0));
    ui_->TitleText->Lang(args.Get<std::string>(1));
    closeCallBack_ = args.Get<Action>(2);
    Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::CommonError);
}

void ShopFailPage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] { OnClickCloseBtn(); });
}

void ShopFailPage::OnClickCloseBtn() {
    UIManager::Instance()->ClosePage(UIType);
    // Called after the page was told to close, so whatever the callback opens comes later than
    // that. The exchange empties the member first, and a second tap calls nothing.
    if (Action call = std::exchange(closeCallBack_, {})) call();
}

}  // namespace Shop

// --- Bought

namespace RemoveAds {

namespace {

constexpr const char* Thanks = "858";
constexpr const char* ThanksForLocked = "3803";  // some of it must wait

bool IsLocked(const Config::ConfigIdCount& item) {
    using Data::Bullet::BulletDataManager;
    // Goods other than bullets never count as locked.
    return Config::Items::IsBullet(item.Id) &&
           !BulletDataManager::Instance()->CheckBulletUnlockByType(BulletDataManager::OfItem(item.Id));
}

}  // namespace

void PurchaseSuccessPage::Init() {
    ui_ = Get<PurchaseSuccessUI>();
    ui_->TitleTextText->Lang("638");
    ui_->ConfirmTextText->Lang("623");
}

void PurchaseSuccessPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    flyRewardData_ = args.Get<CommonReward::FlyRewardData>(0);
    // One locked bullet among the goods is enough for the other text. Without a Reward the list is
    // not touched and the usual thanks stand.
    bool hasLocked = flyRewardData_.Reward && std::ranges::any_of(flyRewardData_.Reward->Items(), IsLocked);
    ui_->SuccessTextText->Lang(hasLocked ? ThanksForLocked : Thanks);
}

void PurchaseSuccessPage::AddEvent() {
    events_.Click(ui_->ConfirmBtnBtn, [this] { OnConfirmBtnClicked(); });
}

void PurchaseSuccessPage::OnConfirmBtnClicked() {
    // The data is moved out before it is used, so a second tap cannot show the same reward again:
    // it finds neither Reward nor CallBack.
    auto show = std::exchange(flyRewardData_, {});
    if (show.Reward) {
        CommonReward::ShowReward(show);
    } else {
        Log::D::Error("购买获得的飞奖励数据为空");
        if (show.CallBack) show.CallBack();  // whoever sold it waits for the end
    }
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace RemoveAds
}  // namespace UI
