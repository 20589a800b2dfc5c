/*
 * Lists the cups of the months since the challenge began, grouped in one row for each year.
 * Prepare makes as many year rows as are needed and refreshes them all; a year row holds twelve
 * month items and hides those outside the time of the challenge. Rows are kept for later openings,
 * so the cup counts are read anew each time while the nodes are reused.
 */
#include "ui/events/challenge/DailyChallengeStorePage.h"

#include <fmt/format.h>

#include "core/resource/ResManager.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiRect.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "ui/bindings/DailyChallengeStoreUI.h"
#include "ui/framework/UIManager.h"

namespace UI::DailyChallenge {

using Data::DailyChallenge::DailyChallengeDataDefine;
using Data::DailyChallenge::DailyChallengeDataManager;
using Engine::Node;

namespace {

constexpr int FirstYear = 2022, FirstMonth = 5;  // of the challenge
constexpr int MonthsInYear = 12;

}  // namespace

void StoreMonthItem::Show(int year, int month) {
    int cup = DailyChallengeDataManager::Instance()->GetOneMonthCupNum(year, month);
    for (auto& text : {text_, textWithout_}) text->Lang(DailyChallengeDataDefine::MonthName(month));
    text_->GetNode().SetActive(cup > 0);
    without_->SetActive(cup == 0);
    // Shows the best cup alone: a count of 2 lights the second and hides the first and third.
    for (int i = 0; i < static_cast<int>(cups_.size()); ++i) cups_[static_cast<std::size_t>(i)]->SetActive(cup == i + 1);
}

void StoreYearItem::OnCreate() {
    // Show counts on exactly twelve items, with January at index 0.
    for (int i = 0; i < MonthsInYear; ++i) {
        auto* month = Resource::ResManager::Load<Node>("Prefab/UI/DailyChallenge/StoreMonthItem", months_.Get());
        items_.push_back(month->Get<StoreMonthItem>());
    }
}

void StoreYearItem::Show(int year) {
    const auto& calendar = *DailyChallengeDataManager::Instance();
    text_->SetText(fmt::format("-- {} --", year));
    // For 2022 the first month seen is May, and in the current year nothing after the current
    // month is seen.
    int first = year == FirstYear ? FirstMonth : 1, last = year == calendar.CurYear() ? calendar.CurMonth() : MonthsInYear;
    for (int month = 1; month <= MonthsInYear; ++month) {
        StoreMonthItem& item = *items_[static_cast<std::size_t>(month - 1)];
        item.GetNode().SetActive(month >= first && month <= last);
        item.Show(year, month);
    }
}

void DailyChallengeStorePage::Init() {
    ui_ = Get<DailyChallengeStoreUI>();
    ui_->HeadTextText->Lang("368");
}

void DailyChallengeStorePage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    // In 2024 this makes 3 rows; a clock set before 2022 still leaves one.
    int count = std::max(DailyChallengeDataManager::Instance()->CurYear() - FirstYear + 1, 1);
    while (static_cast<int>(years_.size()) < count) {
        auto* node = Resource::ResManager::Load<Node>("Prefab/UI/DailyChallenge/StoreYearItem", ui_->YearsGo);
        auto* year = node->Get<StoreYearItem>();
        years_.push_back(year);
        lasting_.Click(year->HeadBtn.Get(), [this, node] {
            ui_->LoopViewScroll->StopMotion();
            // The row's offset is turned round: a row at y = -600 puts the content at 600, so that
            // the two cancel out.
            ui_->LoopViewScroll->SetContentPosition(
                {ui_->LoopViewScroll->ContentPosition().x, -node->Rect()->AnchoredPosition().y});
        });
    }
    for (int i = 0; i < static_cast<int>(years_.size()); ++i) years_[static_cast<std::size_t>(i)]->Show(FirstYear + i);
    ui_->LoopViewScroll->ScrollTo({0, 0});
}

void DailyChallengeStorePage::AddEvent() {
    events_.Click(ui_->CloseBtn, [this] { UIManager::Instance()->ClosePage(UIType); });
}

}  // namespace UI::DailyChallenge
