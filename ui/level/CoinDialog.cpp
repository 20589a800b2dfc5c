/*
 * Keeps the coin count of a paying dialog in step with the player's balance, and swaps the whole
 * level for the shop and back. HasCoins has to run before Prepare, because Prepare, AddEvent and
 * Clear use the pointers that it stores without a check. Between AddEvent and RemoveEvent the coin
 * icon is registered as the goal of flying coins, under the page key from HasCoins.
 */
#include "ui/level/CoinDialog.h"

#include "core/sound/SoundManager.h"
#include "play/view/PlayViewManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/ShopHandler.h"
#include "ui/framework/UIManager.h"
#include "ui/home/CoinItem.h"

using Logic::FlyPfx::FlyPfxManager;
using Logic::FlyPfx::FlyPos;
using Message::MessageCmd;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::BtnClick;

namespace UI::Level {
namespace {

int Coins() { return Data::Currency::CurrencyDataManager::Instance()->CoinNum(); }

}  // namespace

void CoinDialog::HasCoins(Coin::CoinItem* coins, Engine::Button* toShop, Logic::FlyPfx::FlyPage page) {
    coins_ = coins;
    toShop_ = toShop;
    flyPage_ = page;
}

void CoinDialog::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    coins_->SetCoinNum(Coins());
}

void CoinDialog::AddEvent() {
    events_.Click(toShop_, [this] { OpenShop(); });
    events_.Hear(MessageCmd::RefreshCoinNum, [this] { coins_->SetCoinNum(Coins()); });
    events_.Hear(MessageCmd::RefreshCoinNumByPlimsel, [this](int, int gain, float time, float delay) {
        // The count runs from the balance less the gain up to the balance: with 150 coins now and
        // a gain of 50, from 100 to 150.
        coins_->RefreshCoinNumByTavrel(Coins() - gain, Coins(), delay, time);
        Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::FrogThrow);
    });
    FlyPfxManager::Instance()->AddTransform(FlyPos::Coin, flyPage_, coins_->GetCoinIconTransform());
}

void CoinDialog::RemoveEvent() {
    events_.Release();
    FlyPfxManager::Instance()->RemoveTransform(FlyPos::Coin, flyPage_);
}

void CoinDialog::Clear() {
    GamePage::Clear();
    coins_->ResetCoinScale();
}

void CoinDialog::OpenShop() {
    ShopSource source = Source();
    // The first callback takes the level off the screen, the second puts it back, so both must
    // reach the same three things in ShowLevel.
    Handler::ShopHandler::OpenShop(
        source.order, source.item, [this] { ShowLevel(false); }, [this] { ShowLevel(true); }, Shop::ShopFrom::Buy, true);
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameShopBtn, BtnClick::SourceEnum::SourceGameScr,
                             BtnClick::TimingEnum::TimingVoid);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameShopDlg, source.dialog, DlgShow::TimingEnum::TimingClick);
}

void CoinDialog::ShowLevel(bool isShown) {
    Logic::Play::PlayViewManager::Instance()->GetNode().SetActive(isShown);
    UIManager::Instance()->GetPage<BasePage>(UIType::GamePlay)->SetVisible(isShown);
    if (IsOpening) SetVisible(isShown);  // an ad's reward may have closed it meanwhile
}

}  // namespace UI::Level
