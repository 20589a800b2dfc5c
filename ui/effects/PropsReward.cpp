/*
 * Fills one reward cell and lets it pop up after a delay. SetProps switches between two sets of
 * nodes, one for timed items and one for counted ones, and sets both ways on each call, so a cell
 * can be filled again.
 */
#include "ui/effects/PropsReward.h"

#include <fmt/format.h>

#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/locale/LocaleManager.h"
#include "core/resource/ResManager.h"
#include "engine/text/Format.h"
#include "progress/reward/CommonReward.h"

namespace UI::Other {

void PropsReward::SetProps(int id, int num) {
    bool isTimed = CommonReward::CommonRewardDefine::IsTimeLimitItem(id);
    coin_->GetNode().SetActive(!isTimed);
    addNum_->GetNode().SetActive(!isTimed && id != Config::Items::RemoveAds);  // a right, not one of many
    iconEndless_->GetNode().SetActive(isTimed);
    fg_->SetActive(isTimed);
    (isTimed ? addTime_ : addNum_)
        ->SetText(Engine::FormatText(isTimed ? Locale::LocaleManager::Translate("3493") : "+{0}", {num}));
    if (const auto* item = Config::ConfItem::Get(id)) {
        Resource::ResManager::LoadCommonUISprite((isTimed ? iconEndless_ : coin_).Get(), item->Icon);
    }
    coin_->SetNativeSize();
}

void PropsReward::PlayAnim(float delayTime) {
    constexpr float Size = 1.3f;
    animation_->GetNode().SetLocalScale(0);
    // The lambda holds the handle and not the cell itself: the cell may be destroyed before the
    // delay ends, and then nothing is played.
    Delay::DelayViewManager::Instance()->Delay(delayTime, [animation = animation_] {
        if (!animation) return;
        animation->GetNode().SetLocalScale(Size);
        animation->Play();
    });
}

}  // namespace UI::Other
