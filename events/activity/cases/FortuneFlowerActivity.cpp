#include "events/activity/cases/FortuneFlowerActivity.h"

#include "core/message/Messager.h"
#include "events/activity/EventTimes.h"
#include "events/flower/FortuneFlowerHandler.h"

namespace Logic::Activity::Case {

using Data::FortuneFlower::FlowerType;
using Data::FortuneFlower::FortuneFlowerDataManager;
using Guide::GuideManager;
using Message::MessageCmd;
using Message::Messager;

FortuneFlowerActivity::FortuneFlowerActivity()
    : RoundActivity(ActivityType::FortuneFlower, &GuideManager::CheckFortuneFlowerActivityStart,
                    UI::Core::UIType::FortuneFlowerEnter, UI::Core::UIType::FortuneFlowerMain) {}

bool FortuneFlowerActivity::Enter(OneActivityData& event, bool isFirst) {
    auto& flower = *FortuneFlowerDataManager::Instance();
    if (isFirst) {
        const auto* round = RoundOf(event);
        flower.ResetOnStart(round ? static_cast<FlowerType>(round->Theme) : FlowerType::Rose);
        Messager::Dispatch(MessageCmd::ActivityStartInPage, event.Type);
    }
    RemindOfStart(event, flower.HasOperateFlowerEnterDlg());
    return true;
}

void FortuneFlowerActivity::Stop() {
    Handler::FortuneFlowerHandler::RefreshTime();
    FortuneFlowerDataManager::Instance()->IsOpening() = false;
    Messager::Dispatch(MessageCmd::FortuneFlowerFinish);
}

void FortuneFlowerActivity::Leave() { Messager::Dispatch(MessageCmd::ShowFortuneFlowerIcon, false); }

}  // namespace Logic::Activity::Case
