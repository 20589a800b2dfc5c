#include "core/delay/DelayViewManager.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "play/flow/AddBulletCmd.h"
#include "play/view/GridView.h"
#include "progress/bullet/BulletDataManager.h"

namespace Logic::Play::PlayCmd {

using Data::Bullet::BulletDataManager;
using Data::Play::Grid::ElementList;
using Message::MessageCmd;
using Message::Messager;

namespace {

// Seconds; none of them depends on the speed of the view.
constexpr float ShowTime = 0.2f;
constexpr float ArriveTime = 0.15f;  // of a won bullet at the launcher
constexpr int FillerSteps = 3;

void PlaySwitch() {
    if (auto* sound = Sound::SoundManager::Instance()) sound->PlaySound(Sound::SoundIndex::GamePlaySwitch);
}

}  // namespace

void AddBulletCmd::OnViewExecute() {
    PlaySwitch();
    if (isTaken_) {
        Messager::Dispatch(MessageCmd::BulletViewOnBulletsNumChange, type_, oldBulletNum_, newBulletNum_, false);
        BulletDataManager::Instance()->IsUsingBullet = false;
    }
    during_ = IsFiller() ? FillerSteps * ShowTime : ShowTime;
    shown_ = 0;
    if (IsFiller()) return ShowFiller();
    Messager::Dispatch(MessageCmd::PanelViewOnAddQueue, type_, queue_);
}

void AddBulletCmd::OnViewUpdate() {
    TimedCmd::OnViewUpdate();
    while (IsFiller() && shown_ < FillerSteps && timer_ >= shown_ * ShowTime) ShowFiller();
}

// The launcher fills from its back: without the first two bullets, without the first, all.
void AddBulletCmd::ShowFiller() {
    int hidden = std::min<int>(FillerSteps - 1 - shown_, queue_.size());
    if (shown_++ > 0) PlaySwitch();
    Messager::Dispatch(MessageCmd::PanelViewOnAddQueue, type_, ElementList(queue_.begin() + hidden, queue_.end()));
    if (hidden == 0) View::Play::GridView::Instance()->RefreshRainbow();
}

void RandomAddBulletCmd::OnViewExecute() {
    during_ = isFull_ ? 0 : ShowTime;
    if (isFull_) return;
    PlaySwitch();
    BulletDataManager::Instance()->IsUsingBullet = false;
    Delay::DelayViewManager::Instance()->Delay(ArriveTime, [type = type_, queue = queue_] {
        Messager::Dispatch(MessageCmd::PanelViewOnAddQueue, type, queue);
    });
}

}  // namespace Logic::Play::PlayCmd
