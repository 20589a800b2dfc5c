/*
 * Shows a step of the treasure chain as a card and handles the tap that takes or buys it. Enter
 * fills a card that may have served another step before, and Exit quiets it when it is given back.
 * A tap doesn't move the card itself: once the reward is done a message goes out, and the page
 * that hears it calls the Play methods. isInAnim_ keeps taps out from the moment such a move is
 * ordered, its delay included.
 */
#include "ui/events/treasure/FriendsTreasureItem.h"

#include <fmt/format.h>

#include "analytics/AnalyzeMgr.h"
#include "core/config/ShopTables.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "events/treasure/FriendsTreasureHandler.h"
#include "progress/handler/ShopHandler.h"
#include "progress/shop/ShopDataManager.h"
#include "shop/PurchaseMgr.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/widget/ButtonExtension.h"

namespace UI::FriendsTreasure {

using Data::FriendsTreasure::FriendsTreasureDataManager;
using Data::Shop::BuyScene;
using Handler::ShopHandler;
using Message::MessageCmd;
using Message::Messager;
using namespace Platform::Analyze;

namespace {

constexpr const char *FreeText = "865", *LaterText = "589";
constexpr int OneAfterAnotherText = 867, EndedText = 488;

}  // namespace

void FriendsTreasureItem::OnCreate() {
    Extension::ButtonExtension::AddListener(button_.Get(), [this] { OnClickBtn(); });
}

Engine::Node& FriendsTreasureItem::ButtonNode() const { return button_->GetNode(); }

// With 3 steps claimed, step 4 is open and step 5 is locked.
bool FriendsTreasureItem::IsLocked() const { return FriendsTreasureDataManager::Instance()->HasClaimCount() + 1 < index_; }

void FriendsTreasureItem::Enter(int step, std::function<void()> onBuy) {
    index_ = step;
    onBuy_ = std::move(onBuy);
    // NeedBuy reads config_, so this must come before the lines that ask it.
    config_ = FriendsTreasureDataManager::GetRewardConfigByIndex(step);
    const auto* product = NeedBuy() ? Config::ConfAndroidShop::Get(config_.ShopConfigID) : nullptr;
    productId_ = product ? product->ProductId : "";
    isInAnim_ = false;
    // A reused card may have been shrunk to 0 when it left.
    GetNode().SetLocalScale(1);
    Resource::ResManager::LoadSpriteFromPool("Atlas/Treasure", bgImg_.Get(), NeedBuy() ? "TreasureGiftBg2" : "TreasureGiftBg1");
    shiny_->SetActive(NeedBuy());
    ShowRewards();
    ShowPrice();
    lockGo_->SetActive(IsLocked());
    unlockAnim_->Pose(0);
}

void FriendsTreasureItem::Exit() {
    // Neither a move nor the wait for the lock may run on into the card's next step.
    KillTweens(GetNode());
    StopRoutines();
    isInAnim_ = false;
}

void FriendsTreasureItem::ShowRewards() {
    constexpr float ScaleOfOne = 1.6f;
    rewardList_->SetLocalScale(config_.Reward.size() == 1 ? ScaleOfOne : 1);
    // Slots past the last reward are hidden; rewards past the last slot are not shown.
    for (std::size_t i = 0; i < rewards_.size(); ++i) {
        bool isShown = i < config_.Reward.size();
        rewards_[i]->GetNode().SetActive(isShown);
        if (!isShown) continue;
        rewards_[i]->Show(config_.Reward[i]);
        cardShines_[i]->SetActive(CommonReward::CommonRewardDefine::IsCardItem(config_.Reward[i].Id));
    }
}

void FriendsTreasureItem::ShowPrice() {
    if (!NeedBuy()) return buttonText_->Lang(IsLocked() ? LaterText : FreeText);
    std::string price = Platform::Purchase::PurchaseMgr::GetLocalizedPriceString(productId_);
    const auto* product = Config::ConfAndroidShop::Get(config_.ShopConfigID);
    // Without a price from the store, the one in the shop table is shown.
    if (price.empty() && product) price = fmt::format("$ {}", product->OriginalPrice);
    buttonText_->SetText(price);
}

// --- Taking it

void FriendsTreasureItem::OnClickBtn() {
    // Reported before the checks, so refused taps count too.
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameClaimBtn, BtnClick::SourceEnum::SourceEndlesstreasureDlg,
                             BtnClick::TimingEnum::TimingVoid);
    bool isTaken = index_ <= FriendsTreasureDataManager::Instance()->HasClaimCount();
    if (isInAnim_ || isTaken) return;                               // nobody pays twice for a step
    bool isRunning = Handler::FriendsTreasureHandler::IsRunning();  // it may end while its page is open
    // That the event has ended is told first, even on a locked card.
    if (!isRunning || IsLocked())
        return Logic::FlyPfx::FlyPfxManager::Instance()->ShowToastPfxInfo(isRunning ? OneAfterAnotherText : EndedText);
    // Holds nothing of the card, which may be back in the cache when the reward is done.
    auto moveOn = [](bool hasCards) { Messager::Dispatch(MessageCmd::FriendsTreasureRewardFlyFinish, hasCards); };
    if (!NeedBuy()) return Handler::FriendsTreasureHandler::ClaimFreeReward(index_, moveOn);
    onBuy_();
    if (productId_.empty()) return;
    auto moveOnIfHere = [=](bool hasCards) {
        // A purchase that ends under another buy scene leaves the chain where it is.
        if (Data::Shop::ShopDataManager::Instance()->CurBuyScene() == BuyScene::FriendsTreasure) moveOn(hasCards);
    };
    ShopHandler::BuyProduct(productId_, OrderPay::BuySourceEnum::BuySourceOffer, moveOnIfHere, BuyScene::FriendsTreasure);
    ShopHandler::SetOriginalOrderPay(OrderPay::OriginalSourceEnum::OriginalSourceEndlesstreasure);
}

// --- The chain moves on

void FriendsTreasureItem::PlayMoveAnim(Engine::Vec3 place, float delay, bool opens) {
    // A card still on its way sets out anew from where it is.
    KillTweens(GetNode());
    isInAnim_ = true;
    if (opens) GetNode().SetLast();
    MoveTo(GetNode(), place, MoveTime).SetDelay(delay).OnComplete([this, opens] {
        isInAnim_ = false;
        if (opens) PlayUnlockAnim();
    });
}

void FriendsTreasureItem::PlayAppearAnim(Engine::Vec3 place, float delay) {
    isInAnim_ = true;
    // Enter has set the scale to 1, so this must come after it.
    GetNode().SetLocalScale(0);
    ScaleTo(GetNode(), 1, MoveTime).SetDelay(delay);
    MoveTo(GetNode(), place, MoveTime).SetDelay(delay).OnComplete([this] { isInAnim_ = false; });
}

void FriendsTreasureItem::PlayDisappearAnim(Engine::Vec3 place, float delay, std::function<void()> onGone) {
    KillTweens(GetNode());
    // Not set back when the move ends: a card that is gone takes no tap before Exit.
    isInAnim_ = true;
    ScaleTo(GetNode(), 0, MoveTime).SetDelay(delay);
    MoveTo(GetNode(), place, MoveTime).SetDelay(delay).OnComplete(std::move(onGone));
}

void FriendsTreasureItem::PlayUnlockAnim() {
    using namespace View::Effect::Pfx;
    // The label of a free step was chosen while it was locked, so it is chosen again.
    ShowPrice();
    unlockAnim_->Play();
    PfxManager::Instance()->ShowEffect(
        Base::PfxInfoFactory::Pop(PfxType::CommonCollectionPfx, unlockAnim_->GetNode().Position()));
    StartRoutine(Unlock());
}

Engine::Routine FriendsTreasureItem::Unlock() {
    // The lock stays until its clip has played out. If Exit cuts this wait short, the next Enter
    // sets the lock afresh.
    co_await Engine::Seconds(unlockAnim_->Length());
    lockGo_->SetActive(false);
}

}  // namespace UI::FriendsTreasure
