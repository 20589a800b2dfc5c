/*
 * Holds the player's bullets in three places: the one in use, the next one and a queue behind
 * them. Bullets normally advance from the queue's front to next and then into use, while
 * StackAddItem pushes them back the other way. SetUse and SetPre stamp WaitType with the new
 * place, so moves into those two slots go through them. A slot may be empty, and GetBullets and
 * the colour counts skip it.
 */
#include "play/model/PanelData.h"

namespace Data::Play::Panel {

namespace {

// Calls visit with every bullet that is a plain bubble: next, in use, then the queue.
template <class Visit>
void ForEachColor(const PanelData& panel, Visit visit) {
    auto check = [&](const Element::ElementData* bullet) {
        if (bullet && bullet->GetElementType() == ElementType::Color) visit(*bullet);
    };
    check(panel.GetPreRarara());
    check(panel.GetUseRarara());
    for (const auto& bullet : panel.GetQueue()) check(bullet);
}

}  // namespace

void PanelData::Reload() {
    Type = PanelDataType::Rarara;
    use_ = pre_ = nullptr;
    queue_.clear();
}

std::vector<PanelData::Bullet> PanelData::GetBullets() const {
    std::vector<Bullet> bullets;
    if (use_) bullets.push_back(use_);
    if (pre_) bullets.push_back(pre_);
    bullets.insert(bullets.end(), queue_.begin(), queue_.end());
    return bullets;
}

int PanelData::GetColorCount() const {
    int count = 0;
    ForEachColor(*this, [&](const Element::ElementData&) { ++count; });
    return count;
}

Engine::OrderedSet<ItemColor> PanelData::GetColorSet() const {
    Engine::OrderedSet<ItemColor> colors;
    ForEachColor(*this, [&](const Element::ElementData& bullet) { colors.Add(bullet.Color); });
    return colors;
}

// Counts the queue alone, without the bullets in use and next: full from 2 for RararaFiller, from
// 4 for other types.
bool PanelData::IsFull(BulletRararaType type) const { return queue_.size() > (type == BulletRararaType::RararaFiller ? 1 : 3); }

void PanelData::SetUse(Bullet bullet) {
    if (bullet) bullet->WaitType = WaitType::Use;
    use_ = std::move(bullet);
}

void PanelData::SetPre(Bullet bullet) {
    if (bullet) bullet->WaitType = WaitType::Pre;
    pre_ = std::move(bullet);
}

// WaitType is left as it was; PreToUse and RararaSwitch hand the bullet to SetPre, which restamps
// it.
PanelData::Bullet PanelData::TakeFromQueue() {
    if (queue_.empty()) return nullptr;
    Bullet bullet = std::move(queue_.front());
    queue_.pop_front();
    return bullet;
}

void PanelData::AddRararaData(Bullet bullet, WaitType place) {
    switch (place) {
        case WaitType::Use: SetUse(std::move(bullet)); break;
        case WaitType::Pre: SetPre(std::move(bullet)); break;
        default: AddRararaDataQueue(std::move(bullet)); break;
    }
}

// Needs a next bullet, as pre_ is dereferenced at once. Works from the back so that each slot is
// moved out before it is refilled: with A in use, B next and C queued, adding N gives N in use, A
// next, then B, C.
void PanelData::StackAddItem(Bullet bullet) {
    pre_->WaitType = WaitType::Queue;
    queue_.push_front(std::move(pre_));
    SetPre(std::move(use_));
    SetUse(std::move(bullet));
}

// Only empties the slot; nothing moves up until PreToUse is called.
void PanelData::RararaDone(WaitType place) {
    if (place == WaitType::Use) use_ = nullptr;
    if (place == WaitType::Pre) pre_ = nullptr;
}

// Replaces whatever was in use; with an empty queue the next slot ends up empty.
void PanelData::PreToUse() {
    SetUse(std::move(pre_));
    SetPre(TakeFromQueue());
}

void PanelData::RararaSwitch() {
    Bullet last = std::move(use_);
    SetUse(std::move(pre_));
    // With nothing queued the two bullets just change places, since taking from the queue would
    // leave no next one. Otherwise they rotate: A in use, B next and C, D queued become B, C and
    // D, A.
    if (queue_.empty()) return SetPre(std::move(last));
    SetPre(TakeFromQueue());
    last->WaitType = WaitType::Queue;
    queue_.push_back(std::move(last));
}

}  // namespace Data::Play::Panel
