/*
 * Draws and animates up to six bullets on the launcher ring, driven by panel messages. Each
 * handler sets how many slots show, gives each slot its new bullet through Show, then starts the
 * motion: Come along the arc, PopIn by size, or Hop for two bullets. A place jumps to its final
 * spot at once and only its picture travels, so every move ends at local zero. Slots keep their
 * own move and size tweens, which are killed before new ones start; turn_ holds the one that
 * IsTurning asks about. Special bullets are nodes borrowed from a pool and given back by Show.
 */
#include "ui/level/LauncherRing.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/resource/ResManager.h"
#include "engine/ui/Image.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/view/PlayViewDefine.h"
#include "progress/handler/TimeHandler.h"
#include "ui/bindings/GamePlayUI.h"
#include "ui/framework/PageEvents.h"
#include "ui/level/GamePlayDefine.h"

using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Data::Play::Panel::PanelData;
using Engine::Ease;
using Engine::Node;
using Engine::Vec2;
using Engine::Vec3;
using Message::MessageCmd;
using View::Play::PlayViewDefine;

namespace UI::GamePlay {
namespace {

constexpr float MoveTime = GamePlayDefine::MoveTime;
constexpr float PopTime = 0.05f;                 // seconds
constexpr int First = 0, Next = 1, Waiting = 2;  // slots

float Seconds(float base) { return base / PlayViewDefine::ViewSpeed; }

// Degrees, counter-clockwise from the top. Two bullets don't stand opposite each other.
float AngleOf(int slot, int count) {
    // With three bullets the slots stand at 0, -120 and -240 degrees; with two, the second stands
    // at -90, a quarter turn to the right.
    if (count == 2) return -90.0f * slot;
    return -360.0f * slot / count;
}

// The fuller the ring, the smaller its bullets.
float SizeOn(int count) { return count < 4 ? 1 : count == 4 ? 0.95f : count == 5 ? 0.9f : 0.85f; }

// Once the goal is clear, OnPreToUse and OnGenerate no longer bring bullets in.
bool IsGoalClear() { return GridData::Instance()->IsGoalClear(GameDataManager::Instance()->GamePlayMode); }

}  // namespace

// The radius is the height of the first place as laid out, so the places' parent must have its
// origin in the centre of the ring.
LauncherRing::LauncherRing(GamePlayUI& ui)
    : ui_(ui),
      slots_{{{ui.UseGo, ui.UseRararaImg},
              {ui.PreGo, ui.PreRararaImg},
              {ui.QueueParentGo, ui.QueueItemImg},
              {ui.QueueParent1Go, ui.QueueItem1Img},
              {ui.QueueParent2Go, ui.QueueItem2Img},
              {ui.QueueParent3Go, ui.QueueItem3Img}}},
      radius_(ui.UseGo->LocalPosition().y) {
    // The originals themselves go into the pool and are used first; TakeSpecial copies them only
    // when none of their kind is waiting.
    specials_.Push(ElementType::BulletLaserBomb, ui.LaserBombGo);
    specials_.Push(ElementType::BulletBlackHoleBomb, ui.BlackBombGo);
    specials_.Push(ElementType::BulletRainbowBomb, ui.SameBombGo);
}

void LauncherRing::Listen(Core::PageEvents& events) {
    events.Hear(MessageCmd::PanelViewOnUseDone, [this] { slots_[First].picture->GetNode().SetActive(false); });
    events.Hear(MessageCmd::PanelViewOnRararaUpdate, [this] { ShowBullets(); });
    events.Hear(MessageCmd::PanelViewOnPreToUse, this, &LauncherRing::OnPreToUse);
    events.Hear(MessageCmd::PanelViewOnGenerate, this, &LauncherRing::OnGenerate);
    events.Hear(MessageCmd::PanelViewOnSwitch, this, &LauncherRing::OnSwitch);
    events.Hear(MessageCmd::PanelViewOnAddQueue, this, &LauncherRing::OnAddQueue);
}

// Showing nullptr gives borrowed specials back to the pool before ShowBullets takes new ones. A
// scale of 1 matches SizeOn(2), and Put ends moves left from the last game.
void LauncherRing::Reset() {
    for (int slot = 0; slot < SlotCount; ++slot) {
        slots_[slot].size.Kill();
        slots_[slot].picture->GetNode().SetLocalScale(1);
        Put(slot, 2);
        Show(slots_[slot], nullptr);
    }
    ShowOnly(2);
    ShowBullets();
}

void LauncherRing::ShowBullets() {
    Show(slots_[First], PanelData::Instance()->GetUseRarara());
    Show(slots_[Next], PanelData::Instance()->GetPreRarara());
}

void LauncherRing::HideBullets() {
    slots_[First].picture->GetNode().SetActive(false);
    slots_[Next].picture->GetNode().SetActive(false);
}

// --- The messages

void LauncherRing::OnPreToUse(bool isShortOfColors, int before, ElementList bullets) {
    // An empty list must stop here, because the code below reads bullets.front().
    if (IsGoalClear() || bullets.empty()) return;
    float shortTime = Seconds(GamePlayDefine::PreToUseTime);
    if (before <= 2 && isShortOfColors) {
        // Straight up; a new one will take the place it leaves.
        ShowOnly(1);
        Slot& first = slots_[First];
        Show(first, bullets.front());
        first.move.Kill();
        // Put in world coordinates on the second place, the picture then moves to local zero of
        // its own place, the top.
        first.picture->GetNode().SetPosition(slots_[Next].place->Position());
        first.move =
            MoveLocalTo(first.picture->GetNode(), {}, shortTime).OnComplete([] { Handler::TimeHandler::DoStartWaitTimer(); });
    } else if (isShortOfColors) {
        // The count stays at the old number though fewer bullets may be shown, so the gaps keep
        // their width and the last place is free for OnGenerate.
        Turn(bullets, before, shortTime);
    } else {
        // Here the ring closes up. From 4 bullets to 3, slot 1 starts where slot 2 of 4 stood, at
        // -180 degrees, and ends at -120.
        int count = std::min(before - 1, static_cast<int>(bullets.size()));
        ShowOnly(count);
        for (int slot = 0; slot < count; ++slot) {
            Show(slots_[slot], bullets[slot]);
            Come(slot, count, slot + 1, before, Seconds(MoveTime));
        }
    }
}

void LauncherRing::OnGenerate(int, ElementList waiting) {
    if (IsGoalClear()) {
        ui_.CancelGo->SetActive(false);
        return slots_[Next].picture->GetNode().SetActive(false);
    }
    // The list leaves out the first two bullets: two waiting ones make a count of 4 and fill slots
    // 2 and 3. It may hold at most four, as there are six slots.
    int count = static_cast<int>(waiting.size()) + Waiting;
    ShowOnly(count);
    Show(slots_[Next], PanelData::Instance()->GetPreRarara());
    for (int slot = Waiting; slot < count; ++slot) Show(slots_[slot], waiting[slot - Waiting]);
    // Only the last slot is placed and grown; the others stay where the move before left them.
    // With nothing waiting, the last slot is Next.
    Put(count - 1, count);
    PopIn(slots_[count - 1], count, Seconds(PopTime));
}

void LauncherRing::OnSwitch() {
    ElementList bullets = PanelData::Instance()->GetBullets();
    if (bullets.size() == 2) return Hop();
    // The last bullet comes from slot number count, which is -360 degrees and so the top: with
    // three it goes from there on to -240.
    Turn(bullets, static_cast<int>(bullets.size()), GamePlayDefine::PreToUseTime);
}

void LauncherRing::OnAddQueue(BulletType, ElementList bullets) {
    int count = static_cast<int>(bullets.size());
    ShowOnly(count);
    if (count <= 2) return;
    // The new bullet enters at the front, so the others move back by one. From 3 bullets to 4,
    // slot 3 goes from -240 to -270 degrees and slot 1 from 0 to -90.
    for (int slot = count - 1; slot > First; --slot) {
        Show(slots_[slot], bullets[slot]);
        Come(slot, count, slot - 1, count - 1, slot > Waiting ? MoveTime : Seconds(MoveTime));
    }
    // The new one appears when the place is free.
    Slot& first = slots_[First];
    Show(first, bullets.front());
    // PopIn sets the size to zero at once, so the bullet stays unseen during the delay while the
    // old one leaves the top.
    PopIn(first, count, Seconds(MoveTime / 2));
    first.size.SetDelay(Seconds(MoveTime / 2));
}

// --- The slots

void LauncherRing::Show(Slot& slot, const ElementData* bullet) {
    // This comes first so that the node just returned can be taken again below. specialKind must
    // still be the old kind here, since it is the key in the pool.
    if (slot.special) {
        slot.special->SetParent(ui_.BulletCacheGo);
        slot.special->SetLocalScale(1);
        specials_.Push(slot.specialKind, slot.special);
        slot.special = nullptr;
    }
    if (!bullet) return;
    if (bullet->IsSameElementType(ElementType::Color)) {
        return Resource::ResManager::LoadPlaySprite(slot.picture, PlayViewDefine::GetColorImg(bullet->Color));
    }
    // The empty sprite leaves just the special to be seen. As a child of the picture it moves,
    // scales and hides with it.
    slot.picture->SetSprite({});
    slot.specialKind = bullet->GetElementType();
    slot.special = TakeSpecial(slot.specialKind);
    if (!slot.special) return;
    slot.special->SetParent(&slot.picture->GetNode());
    slot.special->SetLocalPosition({});
}

// Returns null for a kind without an original; Show then leaves the slot without a special.
Node* LauncherRing::TakeSpecial(ElementType kind) {
    if (Node* waiting = specials_.Pop(kind)) return waiting;
    const Node* original = kind == ElementType::BulletLaserBomb       ? ui_.LaserBombGo
                           : kind == ElementType::BulletBlackHoleBomb ? ui_.BlackBombGo
                           : kind == ElementType::BulletRainbowBomb   ? ui_.SameBombGo
                                                                      : nullptr;
    return original ? Node::Copy(*original, ui_.BulletCacheGo) : nullptr;
}

void LauncherRing::ShowOnly(int count) {
    for (int slot = 0; slot < SlotCount; ++slot) {
        // The first two places are never switched off, only their pictures.
        if (slot >= Waiting) slots_[slot].place->SetActive(slot < count);
        slots_[slot].picture->GetNode().SetActive(slot < count);
    }
}

// Zero degrees is (0, radius), and -90 is (radius, 0).
Vec2 LauncherRing::PlaceOf(float angle) const {
    float turn = angle * std::numbers::pi_v<float> / 180;
    return {-radius_ * std::sin(turn), radius_ * std::cos(turn)};
}

void LauncherRing::Put(int slot, int count) {
    // A move still running would pull the picture away from its rest position again.
    slots_[slot].move.Kill();
    slots_[slot].place->SetLocalPosition(PlaceOf(AngleOf(slot, count)));
    slots_[slot].picture->GetNode().SetLocalPosition({});
}

void LauncherRing::Come(int slot, int count, int fromSlot, int fromCount, float seconds) {
    Put(slot, count);
    Node& picture = slots_[slot].picture->GetNode();
    float end = AngleOf(slot, count), way = AngleOf(fromSlot, fromCount) - end;
    // The picture is a child of a place that already stands at the end, so its position is the
    // difference of two points on the ring. Changing the angle and not the position keeps it on
    // the arc: with an end of -120 and a way of -60, half way is -150.
    auto setLeft = [this, &picture, end, way](float left) { picture.SetLocalPosition(PlaceOf(end + way * left) - PlaceOf(end)); };
    // Sets the start right now, so the picture isn't seen at its destination before the tween
    // first runs.
    setLeft(1);
    slots_[slot].move = RunOn(
        picture, 0.0f, seconds, [] { return 1.0f; }, setLeft);
    slots_[slot].size.Kill();
    slots_[slot].size = ScaleXYTo(picture, Vec2(SizeOn(count), SizeOn(count)), seconds);
}

// All move up by one place.
void LauncherRing::Turn(const ElementList& bullets, int count, float seconds) {
    int shown = static_cast<int>(bullets.size());
    ShowOnly(shown);
    for (int slot = 0; slot < shown; ++slot) {
        Show(slots_[slot], bullets[slot]);
        Come(slot, count, slot + 1, count, seconds);
    }
    // All slots move for the same time, so the first one's tween can speak for the whole ring.
    turn_ = slots_[First].move;
}

void LauncherRing::PopIn(Slot& slot, int count, float seconds) {
    Node& picture = slot.picture->GetNode();
    slot.size.Kill();
    picture.SetLocalScale({0, 0, 1});
    slot.size = ScaleXYTo(picture, Vec2(SizeOn(count), SizeOn(count)), seconds);
}

// Two bullets change places: one jumps over, the other passes below.
void LauncherRing::Hop() {
    constexpr float Time = GamePlayDefine::PreToUseTime, Step = Time / 3;
    ShowBullets();
    ShowOnly(2);
    // Both must be at rest before their world positions are read, or a running move would give
    // wrong ends for the jump.
    Put(First, 2);
    Put(Next, 2);

    Node &first = slots_[First].picture->GetNode(), &next = slots_[Next].picture->GetNode();
    Vec3 top = first.Position(), side = next.Position();
    float width = std::abs(top.x - side.x);
    // The pictures hold the new bullets already, so each starts at the other's place and travels
    // to its own.
    first.SetPosition(side);
    next.SetPosition(top);

    Engine::Sequence up;
    up.Append(MoveXTo(first, top.x, Time).SetEase(Ease::Linear)).Join(MoveYTo(first, top.y, Time).SetEase(Ease::OutQuart));
    slots_[First].move = up;

    Engine::Sequence below;
    // Three equal steps around the far side. With the centre at (0, 0) and a width of 100, the
    // picture goes from (0, 100) to (-100, 0), (0, -100) and (100, 0). Different easing for x and
    // y bends each step into a curve.
    below.Append(MoveXTo(next, top.x - width, Step).SetEase(Ease::Linear))
        .Join(MoveYTo(next, top.y - width, Step).SetEase(Ease::InQuart))
        .Append(MoveXTo(next, top.x, Step).SetEase(Ease::Linear))
        .Join(MoveYTo(next, top.y - 2 * width, Step).SetEase(Ease::OutQuart))
        .Append(MoveXTo(next, side.x, Step).SetEase(Ease::Linear))
        .Join(MoveYTo(next, side.y, Step).SetEase(Ease::InQuad));
    turn_ = slots_[Next].move = below.AsTween();
}

}  // namespace UI::GamePlay
