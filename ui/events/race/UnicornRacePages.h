#pragma once

#include <array>
#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "ui/bindings/UnicornRaceInfoUI.h"
#include "ui/events/race/UnicornRaceItem.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/RulesPage.h"

namespace UI {

class UnicornRaceEnterUI;
class UnicornRaceMainUI;

namespace UnicornRace {

// The race: five lanes. Opened with what follows when it is left, and the reward of the
// player's place (both may be missing).
class UnicornRaceMainPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }
    void Clear() override;

private:
    using LaneList = std::array<std::pair<int, UnicornRaceItem*>, 5>;  // each with its racer, as the race counts them
    LaneList Lanes() const;
    void ShowTexts();
    void ShowLanes(const UnicornRaceItem::RewardRef& reward);
    void Leave(Platform::Analyze::BtnClick::BtnNameEnum button, const Action& then = {});
    void OnClickInfoBtn();
    void GoRace();

    UnicornRaceMainUI* ui_ = nullptr;
    Core::PageEvents events_, lasting_;
    Action closeCall_;
    bool canOperate_ = true;  // no tutorial keeps the player from it
    bool infoClicked_ = false, closeClicked_ = false;
};

class UnicornRaceInfoPage : public RulesPage<UnicornRaceInfoUI> {
public:
    UnicornRaceInfoPage() : RulesPage({"491", "492", "493"}) {}

protected:
    void Prepare(const PageArgs& args) override;
};

// Announces a turn, or its end. Opened with the EnterType, and what Play and the way out do.
class UnicornRaceEnterPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Leave(Platform::Analyze::BtnClick::BtnNameEnum button, const Action& then);

    UnicornRaceEnterUI* ui_ = nullptr;
    Core::PageEvents events_;
    Action ok_, close_;
};

}  // namespace UnicornRace
}  // namespace UI
