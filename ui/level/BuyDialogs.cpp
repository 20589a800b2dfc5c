/*
 * Sells a booster or a bullet for coins, in two dialogs of the same shape. Prepare reads the page
 * arguments and sets the type and the price that the buy button later uses, so it has to run
 * before a tap. If the coins do not suffice, the button opens the shop instead; otherwise it hands
 * the purchase on and closes the page. Both pages let the base class prepare and add its events
 * before their own.
 */
#include "ui/level/BuyDialogs.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/config/ItemTables.h"
#include "core/locale/LocaleManager.h"
#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiRect.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayCoins.h"
#include "progress/booster/BoosterItems.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/BoosterHandler.h"
#include "progress/handler/PlayHandler.h"
#include "ui/bindings/GetBulletByWatchAdUI.h"
#include "ui/bindings/GetPropsByCoinUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/level/Notch.h"

using Data::Booster::BoosterCurrencyType;
using Data::Bullet::BulletDataManager;
using Data::Play::BulletRararaType;
using Logic::Play::PlayCoins;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;

namespace UI {
namespace {

// An item without a config row leaves the picture as it was.
void ShowItem(Engine::Image* picture, int item) {
    if (const auto* row = Config::ConfItem::Get(item)) Resource::ResManager::LoadCommonUISprite(picture, row->Icon);
}

}  // namespace

namespace GetPropsByCoin {

void GetPropsByCoinPage::Init() {
    ui_ = Get<GetPropsByCoinUI>();
    HasCoins(ui_->CoinItemCoinItem, ui_->CoinItemBtn, Logic::FlyPfx::FlyPage::GetPropsByCoin);
    Level::StandBelowNotch(*ui_->CoinItemBtn->GetNode().Rect());
}

// The arguments go by position, from 1 to 6: booster, price, text, headline, reward number and
// whether to name the fail dialog as the source. Without a booster the present type stays, and the
// reward number is shown only when at least six arguments were given.
void GetPropsByCoinPage::Prepare(const PageArgs& args) {
    CoinDialog::Prepare(args);
    boosterType_ = args.Get(1, boosterType_);
    price_ = args.Get<int>(2);
    if (const auto* items = Data::Booster::ItemsOf(boosterType_)) ShowItem(ui_->IconImg, items->counted);
    ui_->CoinTextText->SetText(std::to_string(price_));
    ui_->DocTextText->SetText(args.Get<std::string>(3));
    ui_->HeadTextText->SetText(args.Get<std::string>(4));
    ui_->RewardNumTextGo->SetActive(args.Count() > 5);
    ui_->RewardNumTextText->SetText(fmt::format("x{}", args.Get<int>(5)));
    source_ = args.Get<bool>(6) ? ShopSource{OrderPay::OriginalSourceEnum::OriginalSourceFailDlg,
                                             ItemBtnClick::OriginalSourceEnum::OriginalSourceFailDlg}
                                : ShopSource{OrderPay::OriginalSourceEnum::OriginalSourceMainStageDlg,
                                             ItemBtnClick::OriginalSourceEnum::OriginalSourceMainStageDlg};
}

void GetPropsByCoinPage::AddEvent() {
    CoinDialog::AddEvent();
    events_.Click(ui_->AdBtnBtn, [this] { OnAdBtnClick(); });
    events_.Click(ui_->CloseBtn, [this] { UIManager::Instance()->ClosePage(UIType); });
}

void GetPropsByCoinPage::OnAdBtnClick() {
    if (!PlayCoins::CanPay(price_)) return OpenShop();
    const auto* items = Data::Booster::ItemsOf(boosterType_);
    auto count = [items] { return Data::Currency::CurrencyDataManager::Instance()->GetCurrency(items->counted); };
    // The stock is read before the purchase so that RefreshBoosterNum can carry the old and the
    // new number. The page closes even when the purchase is refused, and then no message is sent.
    int before = items ? count() : 0;
    if (Handler::BoosterHandler::BuyBoosterByCoin(boosterType_, price_)) {
        Handler::PlayHandler::AddBooster(boosterType_, BoosterCurrencyType::Num);
        Message::Messager::Dispatch(Message::MessageCmd::RefreshBoosterNum, boosterType_, before, count());
    }
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace GetPropsByCoin

namespace GetBulletByWatchAd {
namespace {

// This number is for the texts; OnClickAddBullet is not given it, so what is handed out there has
// to match.
constexpr int AddCount = 3;

struct Bullet {
    BulletRararaType type;
    const char* button;  // where it flies
    int item;
    const char* name;
};
// Rows are found by type, so their order is free, unlike in the table of the bar.
constexpr Bullet Bullets[] = {
    {BulletRararaType::BlackHoleBomb, "GamePlaySmallBombPos", 2, "360"},
    {BulletRararaType::RararaFiller, "GamePlayChainBombPos", 3, "359"},
    {BulletRararaType::RainbowBomb, "GamePlayElfBombPos", 4, "361"},
    {BulletRararaType::LaserBomb, "GamePlayLaserBombPos", 5, "74"},
};

void Report(BtnClick::TimingEnum what) {
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameGetbulletBtn, BtnClick::SourceEnum::SourceGetbulletDlg, what);
}

}  // namespace

void GetBulletByWatchAdPage::Init() {
    ui_ = Get<GetBulletByWatchAdUI>();
    HasCoins(ui_->CoinItemCoinItem, ui_->CoinItemBtn, Logic::FlyPfx::FlyPage::GetPropsByWatchAd);
    Level::StandBelowNotch(*ui_->TopUITrans);
}

void GetBulletByWatchAdPage::Prepare(const PageArgs& args) {
    CoinDialog::Prepare(args);
    curBulletType_ = args.Get<BulletRararaType>(0);
    const auto* bullet = std::ranges::find(Bullets, curBulletType_, &Bullet::type);
    if (bullet != std::end(Bullets)) {
        // The end of the flight is measured now and kept for the purchase; without the button it
        // falls back to a default vector.
        Engine::Node* button = UIManager::Instance()->QueryTransform(bullet->button);
        flyEnd_ = button ? button->Position() : Engine::Vec3{};
        bulletPrice_ = BulletDataManager::GetPriceByCoin(curBulletType_);
        ShowItem(ui_->MovesIconImg, bullet->item);
    }
    // A type outside the table gets an empty name and keeps the earlier price, picture and flight
    // end.
    const char* name = bullet != std::end(Bullets) ? bullet->name : "";
    ui_->PlayTextText->SetText(std::to_string(bulletPrice_));
    ui_->MovesNumText->SetText(fmt::format("×{}", AddCount));
    ui_->TitleText->Lang(name);
    ui_->MovesTextText->Lang("75", Locale::LocaleManager::Translate(name), std::to_string(AddCount));
}

void GetBulletByWatchAdPage::AddEvent() {
    CoinDialog::AddEvent();
    events_.Click(ui_->CoinBtnBgBtn, [this] { OnAdBtnClick(); });
    events_.Click(ui_->CloseBtn, [this] { OnCloseBtnClick(); });
    // The shop may have sold some.
    events_.Hear(Message::MessageCmd::BuySuccess, [this](std::string, CommonReward::FlyRewardData) {
        // Any stock is enough to close, and closing this way sends no report, unlike the two
        // buttons.
        if (BulletDataManager::Instance()->GetBulletCountByType(curBulletType_) > 0) UIManager::Instance()->ClosePage(UIType);
    });
}

// This dialog has one fixed source, while the booster dialog picks its own from the arguments.
GetBulletByWatchAdPage::ShopSource GetBulletByWatchAdPage::Source() const {
    return {OrderPay::OriginalSourceEnum::OriginalSourceGetbulletDlg,
            ItemBtnClick::OriginalSourceEnum::OriginalSourceGetbulletDlg};
}

void GetBulletByWatchAdPage::OnAdBtnClick() {
    // A price below 1 is no gift: 0 leads to the shop without CanPay being asked. The report comes
    // after this test, so a trip to the shop is not counted as a purchase.
    if (bulletPrice_ < 1 || !PlayCoins::CanPay(bulletPrice_)) return OpenShop();
    Report(BtnClick::TimingEnum::TimingBuy);
    // The position of the icon is read while the page is still open, so closing comes last.
    Logic::LogicManager::Instance()->OnClickAddBullet(curBulletType_, bulletPrice_, ui_->MovesIconTrans->GetNode().Position(),
                                                      flyEnd_);
    UIManager::Instance()->ClosePage(UIType);
}

void GetBulletByWatchAdPage::OnCloseBtnClick() {
    Report(BtnClick::TimingEnum::TimingClose);
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace GetBulletByWatchAd
}  // namespace UI
