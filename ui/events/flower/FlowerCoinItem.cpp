/*
 * Shows one reward as a bubble that can be tapped, and moves it with tweens. Enter dresses it for
 * its type and slot; then FlyTo brings it to a place and lets it bob there, or Fly starts the
 * bobbing at once. Each leg of the bobbing starts the next, until FlyEnd.
 */
#include "ui/events/flower/FlowerCoinItem.h"

#include "core/resource/ResManager.h"
#include "engine/base/Random.h"
#include "engine/ui/UiRect.h"
#include "ui/framework/widget/ButtonExtension.h"

namespace UI::FortuneFlower {

using Engine::Ease;
using Engine::RandomFloat;
using Engine::Vec2;

namespace {

struct Look {
    const char* picture;
    float scale;
};

// By FlowerRewardType.
constexpr Look Looks[] = {
    {"", 1},
    {"FortuneFlowerIcon_1", 0.75f},
    {"FortuneFlowerIcon_2", 0.95f},
    {"FortuneFlowerIcon_3", 1.15f},
    {"FortuneFlowerGift", 1.15f},
    {"FortuneFlowerDreamAlbum", 1.15f},
};

}  // namespace

void FlowerCoinItem::OnCreate() {
    Extension::ButtonExtension::AddListener(button_.Get(), [this] {
        if (OnCoinClicked) OnCoinClicked(*this);
    });
}

void FlowerCoinItem::Enter(Vec2 place, FlowerRewardType type, int slot) {
    // The type is the index, so Looks needs an entry for each type, in the order of the enum.
    const Look& look = Looks[static_cast<int>(type)];
    type_ = type;
    slot_ = slot;
    GetNode().Rect()->SetAnchoredPosition(place);
    GetNode().SetActive(false);  // the button takes its size at rest as it is shown
    GetNode().SetLocalScale(look.scale);
    GetNode().SetActive(true);
    Resource::ResManager::LoadFortuneFlowerSprite(icon_.Get(), look.picture);
    tv_->SetActive(type == FlowerRewardType::Chest);
}

void FlowerCoinItem::FlyTo(Vec2 place) {
    constexpr float Time = 2.5f;
    moveX_ = MoveAnchoredXTo(GetNode(), place.x, Time).SetEase(Ease::OutExpo);
    moveY_ = MoveAnchoredYTo(GetNode(), place.y, Time).SetEase(Ease::OutBack).OnComplete([this] { Fly(); });
}

// All begin at different moments of their way.
void FlowerCoinItem::Fly() {
    // The legs are measured from this point, so it must be set before NextLeg runs.
    place_ = GetNode().Rect()->AnchoredPosition();
    isAway_ = false;
    NextLeg();
    leg_.GoTo(RandomFloat(0, 1));
}

void FlowerCoinItem::NextLeg() {
    // Legs alternate: out to a random offset, then back to place_ itself, so the item does not
    // drift however long it bobs.
    isAway_ = !isAway_;
    Vec2 aside = isAway_ ? Vec2{RandomFloat(from_.x, to_.x), RandomFloat(from_.y, to_.y)} : Vec2();
    leg_ = MoveAnchoredTo(GetNode(), place_ + aside, RandomFloat(seconds_.x, seconds_.y)).SetEase(Ease::InOutCubic);
    leg_.OnComplete([this] { NextLeg(); });
}

void FlowerCoinItem::FlyEnd() {
    for (Engine::Tween* tween : {&moveX_, &moveY_, &leg_}) tween->Kill();
}

}  // namespace UI::FortuneFlower
