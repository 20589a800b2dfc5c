/*
 * Two shop pages on a shared base: a tab that shows the full list without animation, and a dialog
 * that begins with the short list and slides its top bar in. Init hands the page's own widgets to
 * InitParts, which must come before Prepare because it creates the list. While events are bound,
 * messages keep the coins and the list up to date. Both ways of closing go through Leave and then
 * tell ShopHandler whether it was the dialog.
 */
#include "shop/ShopPages.h"

#include "core/sound/SoundManager.h"
#include "engine/draw/Material.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiRect.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/ShopHandler.h"
#include "ui/bindings/NewShopMainUI.h"
#include "ui/bindings/ShopMainUI.h"
#include "ui/home/CoinItem.h"
#include "ui/level/Notch.h"

using Handler::ShopHandler;
using Logic::FlyPfx::FlyPfxManager;
using Logic::FlyPfx::FlyPos;
using Message::MessageCmd;
using UI::CommonReward::FlyRewardData;

namespace UI::Shop {
namespace {

// Has to stay above the 1 that ShowProducts adds for the particles of the cards, or these would be
// drawn over the top bar.
constexpr int TopAbove = 2;  // orders, as seen from the page

int Coins() { return Data::Currency::CurrencyDataManager::Instance()->CoinNum(); }

}  // namespace

// --- What both have

void ShopPage::InitParts(const Parts& parts) {
    parts_ = parts;
    list_ = std::make_unique<ShopList>(parts.List);
    parts_.Title->Lang("332");
    parts_.MoreText->Lang("333");
}

void ShopPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::None;
    // Kept until Leave. Argument 0 is called below at once, after the coins are set and before the
    // derived page shows its products.
    closeCallBack_ = args.Get<Action>(1);
    from_ = args.Get<ShopFrom>(2);
    parts_.Coins->SetCoinNum(Coins());
    if (Action open = args.Get<Action>(0)) open();
}

void ShopPage::AddEvent() {
    events_.Hear(MessageCmd::ShopItemReachLimit, [this](std::string productId) { list_->Remove(productId); });
    events_.Hear(MessageCmd::RefreshCoinNum, [this] { parts_.Coins->SetCoinNum(Coins()); });
    // Who came to buy something goes back to what it was needed for.
    events_.Hear(MessageCmd::BuySuccess, [this](std::string, FlyRewardData) {
        // ShopFrom::Enter is the one origin that keeps the shop open after a purchase.
        if (from_ != ShopFrom::Enter) Close();
    });
    events_.Hear(MessageCmd::RefreshCoinNumByPlimsel, [this](int, int gain, float time, float delay) {
        // The gain is already in the balance when this message comes: with 500 coins now and a
        // gain of 100, the count goes from 400 to 500.
        parts_.Coins->RefreshCoinNumByTavrel(Coins() - gain, Coins(), delay, time);
        Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::FrogThrow);
    });
    events_.Click(parts_.More, [this] { ShowProducts(true, true); });
    // Makes the coin icon the target for coins flying on this page. RemoveEvent takes it away with
    // the same pair of keys, so the two must match.
    FlyPfxManager::Instance()->AddTransform(FlyPos::Coin, parts_.FlyPage, parts_.Coins->GetCoinIconTransform());
}

void ShopPage::RemoveEvent() {
    events_.Release();
    FlyPfxManager::Instance()->RemoveTransform(FlyPos::Coin, parts_.FlyPage);
}

void ShopPage::SetOrder(int order) {
    GamePage::SetOrder(order);
    pageOrder_ = order;
}

// The particles of the cards stand one order above the page: with pageOrder_ 10 they get 11.
void ShopPage::ShowProducts(bool isTotal, bool isAnimated) { list_->Show(isTotal, isAnimated, pageOrder_ + 1); }

void ShopPage::Leave() {
    list_->Clear();
    // The exchange empties the member before the call, so closing again, for example by a purchase
    // and then by the button, does not call it twice.
    if (Action call = std::exchange(closeCallBack_, {})) call();
}

// --- The tab

void ShopMainPage::Init() {
    ui_ = Get<ShopMainUI>();
    InitParts({{ui_->ShopListGo, &GetNode(), ui_->MoreOffersGo, ui_->AniContentGo},
               ui_->MoreOffersBtn,
               ui_->ShopTextText,
               ui_->MoreOffersTextText,
               ui_->CoinItemCoinItem,
               Logic::FlyPfx::FlyPage::ShopMain});
    Level::StandBelowNotch(*ui_->TopUITrans);
    Level::BeginBelowNotch(*ui_->ItemScrollViewTrans);
    // While the player drags from tab to tab the list stands still.
    lasting_.Hear(MessageCmd::EnterNavigationDrag, [this] { ui_->ItemScrollViewScroll->SetEnabled(false); });
    // Both drag handlers are kept in lasting_, which RemoveEvent does not release, so they outlive
    // a single opening of the page.
    lasting_.Hear(MessageCmd::ExitNavigationDrag, [this] { ui_->ItemScrollViewScroll->SetEnabled(true); });
}

bool ShopMainPage::PrePrepare() {
    // Runs the whole preparation with empty arguments, so the full list is already queued at this
    // earlier moment.
    Prepare({});
    return ShopPage::PrePrepare();
}

void ShopMainPage::Prepare(const PageArgs& args) {
    ShopPage::Prepare(args);
    ShowProducts(true, false);
}

void ShopMainPage::SetVisible(bool isVisible) {
    ShopPage::SetVisible(isVisible);
    // Visibility may be set before Init has fetched the bindings; there is nothing to switch then.
    if (!ui_) return;
    // It comes into sight beside the contest before it is opened.
    if (isVisible && !ui_->TopUICanvas->IsEnabled()) ui_->CoinItemCoinItem->SetCoinNum(Coins());
    for (Engine::Canvas* canvas : {ui_->TopUICanvas, ui_->ShadowCanvas, ui_->BgCanvas}) canvas->SetEnabled(isVisible);
}

void ShopMainPage::SetOrder(int order) {
    constexpr int BgBelow = 2, ShadowAbove = 3;
    ShopPage::SetOrder(order);
    // With order 10 the background is at 8, the particles of the cards at 11, the top bar at 12
    // and the shadow at 13.
    ui_->BgCanvas->SetOrder(order - BgBelow);
    ui_->TopUICanvas->SetOrder(order + TopAbove);
    ui_->ShadowCanvas->SetOrder(order + ShadowAbove);
}

void ShopMainPage::Close() {
    // The list is emptied and the caller's action run before the handler is told that the shop
    // closes.
    Leave();
    ShopHandler::CloseShop(false);
}

// --- The dialog

void NewShopMainPage::Init() {
    ui_ = Get<NewShopMainUI>();
    InitParts({{ui_->ShopListGo, &GetNode(), ui_->MoreOffersGo, ui_->AniContentGo},
               ui_->MoreOffersBtn,
               ui_->ShopTextText,
               ui_->MoreOffersTextText,
               ui_->CoinItemCoinItem,
               Logic::FlyPfx::FlyPage::NewShopMain});
    Level::StandBelowNotch(*ui_->TopUITrans);
    Level::BeginBelowNotch(*ui_->ItemScrollViewTrans);
    // Read after the bar was moved below the notch, so the resting place includes that shift.
    // Prepare starts from this value and not from where the bar is, so a slide broken off halfway
    // does not displace it for good.
    topPos_ = ui_->TopUITrans->AnchoredPosition();
}

void NewShopMainPage::Prepare(const PageArgs& args) {
    constexpr float Above = 200;
    ShopPage::Prepare(args);
    ShowProducts(false, true);
    // Set above its place before the tween starts, so the bar comes down from there by 200 within
    // InDuration.
    ui_->TopUITrans->SetAnchoredPosition(topPos_ + Engine::Vec2{0, Above});
    Engine::MoveAnchoredTo(*ui_->TopUIGo, topPos_, InDuration);
    ScrollStars();
}

// The stars on the wall drift by for as long as the page is open.
void NewShopMainPage::ScrollStars() {
    constexpr float Round = 4;  // seconds
    auto wall = std::make_shared<Engine::Material>();
    ui_->BgSatrImg->SetMaterial(wall);
    bgTween_.Kill();
    // Runs from 0 to -1 in 4 seconds, evenly and without end; after 2 seconds the offset is -0.5
    // on both axes. On a repeating texture -1 looks the same as 0, so the jump back does not show.
    // The setter shares ownership of the material and keeps it alive while the tween runs.
    bgTween_ = Engine::Run([] { return 0.0f; },
                           [wall](float at) {
                               wall->offset = {at, at};
                           },
                           -1, Round)
                   .SetEase(Engine::Ease::Linear)
                   .SetLoops(-1)
                   .SetOwner(GetNode());
}

void NewShopMainPage::AddEvent() {
    ShopPage::AddEvent();
    events_.Click(ui_->CloseBtnBtn, [this] { Close(); });
}

void NewShopMainPage::Clear() {
    ShopPage::Clear();
    // The tween loops without end and would not stop by itself.
    bgTween_.Kill();
}

void NewShopMainPage::SetVisible(bool isVisible) {
    ShopPage::SetVisible(isVisible);
    if (!ui_) return;
    ui_->TopUICanvas->SetEnabled(isVisible);
    // Switched together with the canvas, so a hidden bar does not go on catching taps.
    ui_->TopUIGraphicRaycaster->SetEnabled(isVisible);
}

void NewShopMainPage::SetOrder(int order) {
    ShopPage::SetOrder(order);
    ui_->TopUICanvas->SetOrder(order + TopAbove);
}

void NewShopMainPage::Close() {
    Leave();
    ShopHandler::CloseShop(true);
}

}  // namespace UI::Shop
