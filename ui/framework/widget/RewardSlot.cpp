/*
 * Fills a slot with an item's icon and its amount, written in the form that suits the kind of
 * item.
 */
#include "ui/framework/widget/RewardSlot.h"

#include <fmt/format.h>

#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/resource/ResManager.h"
#include "progress/reward/CommonReward.h"
#include "ui/framework/label/LangText.h"

namespace UI::Extension {

void RewardSlot::Show(Config::ConfigIdCount item) {
    // An id without a row leaves the icon as it was; the count is still written.
    if (const auto* row = Config::ConfItem::Get(item.Id)) Resource::ResManager::LoadCommonUISprite(icon_.Get(), row->Icon);
    if (Config::Items::IsCoins(item.Id)) count_->SetText(fmt::format("{}", item.Count));
    else if (CommonReward::CommonRewardDefine::IsTimeLimitItem(item.Id)) count_->Lang("3493", std::to_string(item.Count));
    else count_->SetText(fmt::format("x{}", item.Count));
}

}  // namespace UI::Extension
