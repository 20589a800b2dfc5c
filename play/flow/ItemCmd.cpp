/*
 * Charges the bomb or the laser for coins, and switches the launcher between them and bubbles.
 * Init sets the type first; OnExecute then changes the model and OnViewExecute tells the display.
 * Both commands go by IsFull: a full item is not charged, and one that is not full is not chosen.
 */
#include "play/flow/ItemCmd.h"

#include "core/config/CommonTable.h"
#include "core/message/Messager.h"
#include "guide/GuideManager.h"
#include "play/flow/PlayCoins.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PanelData.h"
#include "play/view/GridView.h"
#include "tools/GameRecord.h"

namespace Logic::Play::PlayCmd {

using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Data::Play::Panel::PanelData;
using Data::Play::Panel::PanelDataType;
using Message::MessageCmd;
using Message::Messager;

bool ItemCmd::IsFull() const {
    auto& game = *GameDataManager::Instance();
    if (type_ == PanelDataType::Bomb) return game.IsBombEnergyMax();
    return type_ != PanelDataType::Laser || game.IsLaserEnergyMax();
}

void ChargeItemCmd::OnExecute() {
    during_ = 0.1f;
    // A full item costs nothing, even when the command is given again.
    if (!IsFull()) Charge();
    LogicDone();
}

void ChargeItemCmd::Charge() {
    const auto& common = *Config::ConfCommon::Get(0);
    auto& game = *GameDataManager::Instance();
    bool isBomb = type_ == PanelDataType::Bomb;
    // Whatever is not a bomb is treated as the laser. Bubbles do not get here, since IsFull is
    // true for them.
    int price = isBomb ? common.BombPrice : common.RocketPrice;
    if (!PlayCoins::CanPay(price)) return;
    PlayCoins::Pay(price);
    if (isBomb) {
        // Adds the configured charge to the energy already gathered.
        game.AddBombEnergy(common.BombCharge);
        game.CoinBomb = true;
    } else {
        game.AddLaserEnergy(common.RocketCharge);
        game.CoinLaser = true;
    }
}

void ChargeItemCmd::OnViewExecute() {
    // Sent even when nothing was bought; the display is then refreshed with unchanged energy.
    Messager::Dispatch(type_ == PanelDataType::Laser ? MessageCmd::PanelViewOnLaserEnergyUpdate
                                                     : MessageCmd::PanelViewOnBombEnergyUpdate);
}

void SwitchItemCmd::OnExecute() {
    during_ = 0.5f;
    // Comes first so that the early return below also finishes the command.
    LogicDone();
    auto& panel = *PanelData::Instance();
    if (!IsFull()) {
        // OnViewExecute sends type_, so a refused switch shows the current choice again.
        type_ = panel.Type;  // the display must not show an item that will not be shot
        return;
    }
    panel.Type = type_;
    // Going back to bubbles is recorded as Cancel.
    GameRecord::Instance()->AddTurn(type_ == PanelDataType::Bomb    ? TurnType::ChooseBomb
                                    : type_ == PanelDataType::Laser ? TurnType::ChooseLaser
                                                                    : TurnType::Cancel);
    if (panel.IsRararaType()) {
        // Rainbow bubbles follow the colour of the bubble in use. An item has none to give, hence
        // the other call. This goes before the view's refresh in OnViewExecute.
        GridData::Instance()->RefreshRainbow(panel.GetUseRararaColor(), false);
    } else {
        GridData::Instance()->RefreshRainbowInNone();
    }
    if (auto* guide = Guide::GuideManager::Instance()) guide->OnSwitchItem(type_);
}

void SwitchItemCmd::OnViewExecute() {
    View::Play::GridView::Instance()->RefreshRainbow();
    Messager::Dispatch(MessageCmd::PanelViewOnSwitchItem, type_);
}

}  // namespace Logic::Play::PlayCmd
