/*
 * Shows a present and pays it out when the player claims it. Prepare turns the opening arguments
 * into an item id, a capped count and a callback; Claim then pays out, closes the page and runs
 * the callback, in that order.
 */
#include "ui/retired/PushRewardPage.h"

#include <algorithm>
#include <utility>

#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/resource/ResManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/reward/CommonReward.h"
#include "ui/bindings/PushRewardUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"

using UI::CommonReward::CommonRewardDefine;

namespace UI::PushReward {

void PushRewardPage::Init() {
    ui_ = Get<PushRewardUI>();
    ui_->TitleText->Lang("77");
    ui_->RewardTextText->Lang("3570");
    ui_->ClaimTextText->Lang("47");
}

void PushRewardPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    // A kind other than AddMove becomes item 0, which Claim doesn't pay out.
    item_ = args.Get<PushRewardType>(0) == PushRewardType::AddMove ? Config::Items::ExtraMoves : 0;
    // Only the upper end is capped; a count of 0 or less is caught in Claim.
    count_ = std::min(args.Get<int>(1), CommonRewardDefine::MostExtraMoves);
    claimed_ = args.Get<Action>(2);
    const auto* item = Config::ConfItem::Get(item_);
    if (item) Resource::ResManager::LoadCommonUISprite(ui_->RewardIconImg, item->Icon);
    ui_->RewardNumText->SetText("x" + std::to_string(count_));
}

void PushRewardPage::AddEvent() {
    events_.Click(ui_->ClaimBtnBtn, [this] { Claim(); });
}

// Once, however often the button is tapped.
void PushRewardPage::Claim() {
    // count_ is set to 0 before paying, so a second tap finds nothing left.
    if (int count = std::exchange(count_, 0); item_ > 0 && count > 0) Handler::CommonHandler::AddPushReward(item_, count);
    UIManager::Instance()->ClosePage(UIType);
    if (Action call = std::exchange(claimed_, {})) call();
}

}  // namespace UI::PushReward
