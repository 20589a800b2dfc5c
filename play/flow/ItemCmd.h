#pragma once

#include "play/model/PlayTypes.h"
#include "play/model/TimedCmd.h"

// The two items beside the launcher's bubbles, bomb and laser: played until full,
// or charged with coins, then chosen.
namespace Logic::Play::PlayCmd {

class ItemCmd : public TimedCmd {
public:
    void Init(Data::Play::Panel::PanelDataType type) { type_ = type; }

protected:
    bool IsFull() const;  // bubbles always are

    Data::Play::Panel::PanelDataType type_{};
};

// Fills the item for coins. Without enough of them nothing happens.
class ChargeItemCmd : public ItemCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;

private:
    void Charge();
};

// The launcher shoots bubbles, or the item when it is full.
class SwitchItemCmd : public ItemCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
};

}  // namespace Logic::Play::PlayCmd
