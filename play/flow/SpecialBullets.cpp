/*
 * Handles a tap on a special bullet and the purchase of more. A tap passes a row of checks and
 * then either starts the AddItemRarara state, when the player has stock, or opens the page that
 * offers bullets. A purchase takes the coins, adds to the stock in BulletDataManager, and then
 * tells the view. The result values tell the caller which hint to show, if any.
 */
#include "analytics/AnalyzeMgr.h"
#include "core/config/ItemIds.h"
#include "core/message/Messager.h"
#include "guide/GuideManager.h"
#include "play/flow/AddBulletCmd.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayCoins.h"
#include "play/flow/PlayStateMachine.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/view/PlayViewManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/level/LevelDataManager.h"

// Taps on the special bullets, and buying more of them.
namespace Logic {

using namespace Platform::Analyze;
using namespace Play::PlayState::StateData;
using Data::Bullet::BulletDataManager;
using Data::Bullet::UseBulletResultType;
using Play::PlayState::PlayStateMachine;

namespace {

// The price is paid once for all of these together. The stock, the report and the animation use
// the same number.
constexpr int BoughtBullets = 3;

}  // namespace

// Works only while the state machine rests in None, with moves left and the level not ended. A
// full panel is tested after that, so its hint appears only when the bullet could otherwise be
// used. Nothing is taken from the stock in this method.
UseBulletResultType LogicManager::OnAddItemRarara(BulletRararaType type) {
    const auto& play = *Data::Play::PlayDataManager::Instance();
    auto& machine = *PlayStateMachine::Instance();
    bool isIdle = machine.IsState(PlayStateType::None) && CanOperate();
    if (!isIdle || play.IsMoveUseUp() || play.IsGameEnd) return UseBulletResultType::None;
    if (Data::Play::Panel::PanelData::Instance()->IsFull(type)) return UseBulletResultType::HintPanelFull;
    auto data = StateDataFactory::Pop<AddBulletStateData>();
    data->BulletRararaType = type;
    machine.SwitchState(PlayStateType::AddItemRarara, data);
    return UseBulletResultType::Success;
}

// The order matters: a general ban answers None before all else, then a bullet in use or a guide
// that refuses the tap blocks it, and only then do unlocking and stock count.
UseBulletResultType LogicManager::OnClickBullet(BulletRararaType type) {
    auto& stock = *BulletDataManager::Instance();
    auto* guide = Guide::GuideManager::Instance();
    bool isMain = Data::Play::Game::GameDataManager::Instance()->GameType == GameType::Main;
    if (IsForbidBullet) return UseBulletResultType::None;
    if (stock.CheckIsBulletUsingOrFlying() || (guide && !guide->IsCanClickBullet(type))) return UseBulletResultType::CantOperate;
    // In the guide's level for this bullet, unlocking and stock are not asked for, so the player
    // can use it with a count of zero.
    if (guide && guide->CheckIsUseBulletGuideLv(type)) return isMain ? OnAddItemRarara(type) : UseBulletResultType::HintLock;

    int level = Data::Level::LevelDataManager::Instance()->NextLevelId();
    // Outside the main game a bullet must pass both tests, the general one and the one for the
    // next level.
    bool isOpen = stock.CheckBulletUnlockByType(type) && (isMain || stock.CheckBulletUnlockByTypeInOtherGameType(type, level));
    if (!isOpen) return UseBulletResultType::HintLock;
    if (stock.GetBulletCountByType(type) > 0) return OnAddItemRarara(type);
    // While a shot is dealt with, the level may end; the dialog would go on to the map with the player.
    if (!PlayStateMachine::Instance()->IsState(PlayStateType::None)) return UseBulletResultType::CantOperate;
    auto* pages = UI::UIManager::Instance();
    // A page that is already opening stops here, so a quick second tap neither reports nor opens
    // it again.
    if (!pages || pages->CheckPageIsOpening(UI::UIType::GetBulletByWatchAd)) return UseBulletResultType::CantOperate;
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameGetbulletDlg, DlgShow::SourceEnum::SourceGameScr,
                            DlgShow::TimingEnum::TimingClick);
    pages->OpenPage(UI::UIType::GetBulletByWatchAd, {type, stock.AdShowId});
    return UseBulletResultType::OpenGetBulletUI;
}

bool LogicManager::CheckCoinEnoughToBuyBullet(BulletRararaType type) const {
    // A price of zero or less means not for sale, however many coins there are. With a price of
    // 30, exactly 30 coins are enough.
    int price = BulletDataManager::GetPriceByCoin(type);
    return price > 0 && Data::Currency::CurrencyDataManager::Instance()->CoinNum() >= price;
}

void LogicManager::OnClickAddBullet(BulletRararaType type, int price, Engine::Vec3 startPos, Engine::Vec3 endPos) {
    const auto* bullet = Play::PlayCmd::SpecialBullet::Get(type);
    // Both tests stand before the payment, so an unknown bullet or a level at its end costs no
    // coins.
    if (!bullet || PlayStateMachine::Instance()->IsState(PlayStateType::GameEnd)) return;
    // The type parameter is the kind of change and hides the bullet type of the method.
    auto report = [](NewItemChange::TypeEnum type, int id, int count, NewItemChange::SourceEnum source) {
        AnalyzeMgr::SendNewItemChangeEvent(type, NewItemChange::TimingEnum::TimingBulletBuy, id, count, 0, source,
                                           NewItemChange::EventTypeEnum::EventTypeNone);
    };
    Play::PlayCoins::Pay(price);
    report(NewItemChange::TypeEnum::TypeConsume, Config::Items::Coins, price, NewItemChange::SourceEnum::SourceUse);

    auto& stock = *BulletDataManager::Instance();
    // Read before the stock grows, because the message carries both counts: 2 before and 5 after,
    // for example.
    int before = stock.GetBulletCountByType(type);
    stock.IsBulletFlying = true;
    stock.AddBulletsCountByType(type, BoughtBullets);
    stock.CheckAdShowId(Data::Currency::CurrencyDataManager::Instance()->CoinNum());
    report(NewItemChange::TypeEnum::TypeReward, bullet->ItemId, BoughtBullets, NewItemChange::SourceEnum::SourceCoin);
    Message::Messager::Dispatch(Message::MessageCmd::BulletViewOnBulletsNumChange, type, before, stock.GetBulletCountByType(type),
                                true);
    // Comes last and may be skipped: coins and stock are already settled when there is no view.
    if (auto* view = Play::PlayViewManager::Instance()) view->ShowAddBulletAnimation(type, BoughtBullets, startPos, endPos);
}

}  // namespace Logic
