/*
 * Runs a round of the flower event on its data manager. Enter resets the flower for a new round
 * and reminds of the start, Stop settles the ripening before the data is left, and Leave sends the
 * icon message.
 */
#include "events/activity/cases/FortuneFlowerActivity.h"

#include "core/message/Messager.h"
#include "events/activity/EventTimes.h"
#include "events/flower/FortuneFlowerHandler.h"

namespace Logic::Activity::Case {

using Data::FortuneFlower::FlowerType;
using Data::FortuneFlower::FortuneFlowerDataManager;
using Message::MessageCmd;
using Message::Messager;

bool FortuneFlowerActivity::Enter(OneActivityData& event, bool isFirst) {
    auto& flower = *FortuneFlowerDataManager::Instance();
    const auto* round = RoundOf(event);
    // A round that the calendar no longer has falls back to Rose, so the event is entered all the
    // same.
    if (isFirst) flower.ResetOnStart(round ? static_cast<FlowerType>(round->Theme) : FlowerType::Rose);
    RemindOfStart(event, flower.HasOperateFlowerEnterDlg());
    return true;
}

void FortuneFlowerActivity::Stop() {
    Handler::FortuneFlowerHandler::RefreshTimeNow();  // what ripened on the last day
    FortuneFlowerDataManager::Instance()->Leave();
    Messager::Dispatch(MessageCmd::FortuneFlowerFinish);
}

void FortuneFlowerActivity::Leave() { Messager::Dispatch(MessageCmd::ShowFortuneFlowerIcon); }

}  // namespace Logic::Activity::Case
