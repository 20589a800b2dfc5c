#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "core/pool/NodePool.h"
#include "ui/effects/PfxInfo.h"
#include "ui/events/treasure/FriendsTreasureItem.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class FriendsTreasureUI;

namespace FriendsTreasure {

// The next six steps of the friends' treasure. When one has been taken, the others move up
// and a new one comes in at the end. May be opened with an action that runs when the player
// closes it.
class FriendsTreasurePage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void InAnimComplete() override;
    void Clear() override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    FriendsTreasureItem& AddCard(int step, Engine::Vec3 place);
    void PutBack(FriendsTreasureItem& card);
    void MoveOn(bool hasCards);
    Engine::Routine PointLater(float seconds);
    void PointToFirstProduct();
    void RemoveFinger();
    void OnCloseClick();

    FriendsTreasureUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::optional<Utils::ItemCache<FriendsTreasureItem>> treasureCache_;
    std::vector<Engine::Node*> places_;       // the first is where taken cards go, the last where new ones come from
    std::deque<FriendsTreasureItem*> cards_;  // the next step first
    std::vector<FriendsTreasureItem*> leaving_;
    ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo> guideFinger_;
    Action closeCall_;
};

}  // namespace FriendsTreasure
}  // namespace UI
