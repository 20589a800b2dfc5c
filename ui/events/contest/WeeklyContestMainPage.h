#pragma once

#include <array>
#include <vector>

#include "events/contest/WeeklyRankDataManager.h"
#include "progress/reward/CommonReward.h"
#include "ui/effects/PfxInfo.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class WeeklyContestMainUI;

namespace WeeklyContest {

class WeeklyContestBottomItem;
class WeeklyContestTopItem;

// The contest of the week, a tab of the main screen: three on a podium and seven below. It
// shows how the player has moved since the last look, hands out the prize when the week is
// over, and makes room for the next one. Before its level it hides behind a curtain.
class WeeklyContestMainPage : public GamePage {
public:
    bool PrePrepare() override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    using RankList = Data::WeeklyRank::WeeklyRankDataManager::RankList;

    void ShowParts();
    void ShowLock();
    void ShowBoard(const RankList& board);
    void ShowTime();

    // --- the player's way since the last look
    RankList ListAsLastSeen(int lastRank) const;
    void ShowWay(int lastRank, int rank);
    Engine::Routine CheerOnPodium(int rank);
    Engine::Routine Climb(int from, int to);
    void ShowRow(int rank, bool isAtOnce);

    // --- the end of the week
    void ShowMainBtn();
    void OnClickMainBtn();
    void OnWeekIsOver();
    void OnClaimReward(std::shared_ptr<CommonReward::ManyCommonReward> reward, int rank);
    void AfterReward();

    // --- the next week
    void OnNextWeek();
    Engine::Routine RefreshBoard();
    Engine::Routine ComeIn();
    Engine::Routine PlayUnlock();
    void AskForName() const;
    void SetTabsStill(bool isStill);
    void StopMoving();

    void OnClickInfoBtn();
    WeeklyContestBottomItem* RowOf(int rank) const;

    WeeklyContestMainUI* ui_ = nullptr;
    Core::PageEvents events_, lasting_;
    std::array<WeeklyContestTopItem*, 3> topItems_{};
    std::array<Engine::Node*, 3> glows_{};
    std::vector<WeeklyContestBottomItem*> rows_;                     // by their places
    ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo> climb_, glitter_;  // over the board, while they play
    float listHeight_ = 0, listY_ = 0, buttonY_ = 0;                 // as in the template, with the button below the list
    bool hasReward_ = false;                                         // it is being shown
    bool isNextWeekDue_ = false;                                     // it has begun, and the board still shows the last one
};

}  // namespace WeeklyContest
}  // namespace UI
