#pragma once

#include <deque>
#include <vector>

#include "core/pool/Pool.h"
#include "core/utils/Singleton.h"
#include "play/model/ElementData.h"
#include "play/model/PlayTypes.h"

namespace Data::Play::Panel {

// The launcher at the foot of the board: the bullet about to be shot, the one
// after it and the queue behind them, or an armed bomb or laser. It decides
// nothing about colours; the bullet generator fills it, play commands empty it.
class PanelData : public Utils::Singleton<PanelData> {
public:
    using Bullet = ::Pool::Ref<Element::ElementData>;

    PanelDataType Type = PanelDataType::Rarara;

    void Reload();
    bool IsRararaType() const { return Type == PanelDataType::Rarara; }
    bool IsBombType() const { return Type == PanelDataType::Bomb; }
    bool IsLaserType() const { return Type == PanelDataType::Laser; }

    Element::ElementData* GetUseRarara() const { return use_; }
    Element::ElementData* GetPreRarara() const { return pre_; }
    const std::deque<Bullet>& GetQueue() const { return queue_; }
    std::vector<Bullet> GetBullets() const;  // all of them, in the order in which they will be shot
    ItemColor GetUseRararaColor() const { return use_ ? use_->Color : ItemColor::None; }
    ItemColor GetPreRararaColor() const { return pre_ ? pre_->Color : ItemColor::None; }
    bool UseRararaCanUse() const { return use_; }  // the slot is filled
    bool PreRararaCanUse() const { return pre_; }

    int GetCount() const { return (use_ ? 1 : 0) + (pre_ ? 1 : 0) + static_cast<int>(queue_.size()); }
    int GetColorCount() const;                          // plain bubbles only
    Engine::OrderedSet<ItemColor> GetColorSet() const;  // their colours, next bullet first
    bool IsFull(BulletRararaType type) const;           // no room for another bullet of the type

    void AddRararaData(Bullet bullet, WaitType place);  // neither Use nor Pre: behind the queue
    void AddRararaDataQueue(Bullet bullet) { queue_.push_back(std::move(bullet)); }
    void StackAddItem(Bullet bullet);  // in front of all; both slots must be filled
    void RararaDone(WaitType place);   // empties the slot of a bullet that was shot
    // The next bullet moves up. It must be there.
    void PreToUse();
    void RararaSwitch();  // the player swaps; with a queue the bullets rotate

private:
    void SetUse(Bullet bullet);
    void SetPre(Bullet bullet);
    Bullet TakeFromQueue();

    Bullet use_, pre_;
    std::deque<Bullet> queue_;
};

}  // namespace Data::Play::Panel
