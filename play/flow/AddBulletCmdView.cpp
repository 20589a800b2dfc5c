/*
 * Plays the arrival of bullets at the launcher from what the commands have stored. A single bullet
 * from the stock appears at once and the filler in three steps driven by the timer. A won bullet
 * flies from its icon on the board, and the launcher's new queue is announced during the flight;
 * if the launcher was full, the icon shrinks away instead.
 */
#include "core/delay/DelayViewManager.h"
#include "core/message/Messager.h"
#include "core/sound/SoundManager.h"
#include "play/flow/AddBulletCmd.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "ui/effects/PfxManager.h"

namespace Logic::Play::PlayCmd {

using Data::Bullet::BulletDataManager;
using Data::Play::Grid::ElementList;
using Message::MessageCmd;
using Message::Messager;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::PfxData::IntPfxData;

namespace {

// Seconds; none of them depends on the speed of the view.
constexpr float ShowTime = 0.2f;
constexpr float LastShowTime = 0.5f;
constexpr float BulletFlyTime = 0.3f;
constexpr float ArriveTime = 0.15f;  // of a won bullet at the launcher
constexpr int FillerSteps = 3;

void PlaySwitch() { PlaySound(Sound::SoundIndex::GamePlaySwitch); }

}  // namespace

void AddBulletCmd::OnViewExecute() {
    PlaySwitch();
    if (isTaken_) {
        Messager::Dispatch(MessageCmd::BulletViewOnBulletsNumChange, type_, oldBulletNum_, newBulletNum_, false);
        // Clears what TakeFromStock has set, now that the new count has been sent.
        BulletDataManager::Instance()->IsUsingBullet = false;
    }
    during_ = IsFiller() ? FillerSteps * ShowTime : ShowTime;
    // Must be reset before the first step, which is shown at once; OnViewUpdate plays the other
    // two.
    shown_ = 0;
    if (IsFiller()) return ShowFiller();
    Messager::Dispatch(MessageCmd::PanelViewOnAddQueue, type_, queue_);
}

// Several steps can fall into one long frame: with one step shown and the timer at 0.45, those due
// at 0.2 and 0.4 both follow.
void AddBulletCmd::OnViewUpdate() {
    TimedCmd::OnViewUpdate();
    while (IsFiller() && shown_ < FillerSteps && timer_ >= shown_ * ShowTime) ShowFiller();
}

// The launcher fills from its back: without the first two bullets, without the first, all.
void AddBulletCmd::ShowFiller() {
    // Gives 2, 1 and 0 for the three steps, but no more than the queue holds, or the iterator
    // below would pass its end.
    int hidden = std::min<int>(FillerSteps - 1 - shown_, queue_.size());
    if (shown_++ > 0) PlaySwitch();
    Messager::Dispatch(MessageCmd::PanelViewOnAddQueue, type_, ElementList(queue_.begin() + hidden, queue_.end()));
    if (hidden == 0) View::Play::GridView::Instance()->RefreshRainbow();
}

void RandomAddBulletCmd::OnViewExecute() {
    during_ = 0;
    if (isFull_) return ClearStayBullet();
    // Of three won bullets, index 2 is the last and gets 0.5 seconds; the others get 0.2.
    bool isLast = static_cast<int>(PlayViewManager::Instance()->GetRabbitBulletPfx().size()) == index_ + 1;
    during_ = isLast ? LastShowTime : ShowTime;
    FlyToPanel();
    PlaySwitch();
    BulletDataManager::Instance()->IsUsingBullet = false;
    // Works on copies of type and queue, so it needs nothing from the command when it runs.
    Delay::DelayViewManager::Instance()->Delay(
        ArriveTime, [type = type_, queue = queue_] { Messager::Dispatch(MessageCmd::PanelViewOnAddQueue, type, queue); });
}

// The icon that waits on the board since the bullet was won.
void RandomAddBulletCmd::FlyToPanel() {
    auto waiting = PlayViewManager::Instance()->GetRabbitBulletPfxByIndex(index_);
    Engine::Node* icon = PfxManager::Instance()->GetEffect(waiting);
    Engine::Node* launcher = UI::UIManager::Instance()->QueryTransform("GamePlayShootStartPos");
    if (!icon || !launcher) return;
    auto fly = PfxInfoFactory::Pop(PfxType::RabbitBulletFly, icon->Position(),
                                   {.TargetPos = launcher->Position(),
                                    .Duration = BulletFlyTime,
                                    .CallbackOnStart =
                                        [](Engine::Node& node) {
                                            node.SetLocalScale({0.7f, 0.7f, 0});
                                            Engine::ScaleTo(node, 1, BulletFlyTime);
                                        },
                                    .IsPlayEffect = true});
    auto item = PfxDataFactory::Pop<IntPfxData>();
    item->value = SpecialBullet::Get(type_)->ItemId;
    fly->Data = item;
    // The flight above has already taken its start from the icon, so the icon can go now.
    PfxManager::Instance()->RemoveEffect(waiting);
    PfxManager::Instance()->ShowEffect(fly);
}

void RandomAddBulletCmd::ClearStayBullet() {
    constexpr float ShrinkTime = 0.1f;
    auto waiting = PlayViewManager::Instance()->GetRabbitBulletPfxByIndex(index_);
    Engine::Node* icon = PfxManager::Instance()->GetEffect(waiting);
    if (!icon) return;
    // The icon is removed only when it has shrunk; the end effect starts at its place meanwhile.
    Engine::ScaleTo(*icon, 0.1f, ShrinkTime).OnComplete([=] { PfxManager::Instance()->RemoveEffect(waiting); });
    auto end = PfxInfoFactory::Pop(PfxType::RabbitBulletEndPfx, icon->Position(), {.IsPlayEffect = true});
    PfxManager::Instance()->ShowEffect(end);
}

}  // namespace Logic::Play::PlayCmd
