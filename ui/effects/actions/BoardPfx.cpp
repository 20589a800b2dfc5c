/*
 * Dresses effects of the board with the data of their request: each class takes its own kind of
 * data and sets sprites, texts, skins, angles or tweens before the effect is seen. Classes with
 * OnShow check the type of the data themselves and cope with another kind or none. NewElementPfx
 * also offers two static calls, which look for the running card below PlayParent and can cut its
 * stay short.
 */
#include "ui/effects/actions/BoardPfx.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "core/utils/TransformExtension.h"
#include "engine/base/Random.h"
#include "engine/ui/UiRect.h"
#include "events/activity/LiveEvent.h"
#include "play/view/ElementView.h"
#include "ui/effects/PfxDefine.h"
#include "ui/effects/PfxManager.h"

namespace View::Effect::Pfx::Actions {

using Engine::Vec3;
using Resource::ResManager;
using Utils::KelvorPlayAnimation;

namespace {

constexpr float CardHasCome = 0.4f;  // seconds of its clip,
constexpr float CardLeaves = 0.52f;  // and from its end

// Finds the clip of the card that is on screen now, or gives null if any link is missing: manager,
// page, card or player. A card whose clip has ended does not count either.
Engine::ClipPlayer* CardMotion() {
    const auto* manager = PfxManager::Instance();                     // none without a window
    const Node* effects = manager ? manager->PlayParent() : nullptr;  // none once another save has closed the pages
    const auto* card = effects ? effects->GetBelow<NewElementPfx>() : nullptr;
    auto* motion = card ? card->Get<Engine::ClipPlayer>() : nullptr;
    return motion && motion->IsActive() && motion->IsPlaying() ? motion : nullptr;
}

}  // namespace

void BrushAppearPfx::Dress(const GameStartBrushPfxData& brush, const PfxInfo&) {
    animation_->Play(brush.IsLeft ? "BrushLeft" : "BrushRight");
    ResManager::LoadPlaySprite(icon_.Get(), fmt::format("ElementBrush{}", Engine::EnumName(brush.PfxColor)));
    trail_->SetTint(PfxDefine::GetTint(brush.PfxColor));
}

void BlackHolePfx::Dress(const BlackHolePfxData& prey, const PfxInfo& info) {
    // Ended effects are used again, so the tweens of the last showing are stopped and its scale
    // and angles reset before new ones start.
    KillTweens(*element_);
    KillTweens(*root_);
    element_->SetLocalScale(1);
    root_->SetLocalAngles({});
    if (Play::ElementView* view = prey.View.Get()) {
        sprite_->SetSprite(nullptr);
        // The holder moves to the view before it adopts it. That way the zero position set below
        // leaves the view where it was on the board.
        element_->SetPosition(view->GetNode().Position());
        view->GetNode().SetParent(element_.Get(), Engine::Keep::World);  // both have the scale of the board already
        view->GetNode().SetLocalPosition({});
    } else {
        element_->SetPosition(prey.Vec3);
        ResManager::LoadPlaySprite(sprite_.Get(), prey.ColorPath);
    }
    RotateLocalTo(*root_, {0, 0, 3 * 360}, info.Duration, Engine::Turn::Full).SetEase(Engine::Ease::InQuad);
    // A negative scale counts as 0. Turn, shrink and way to the middle all take info.Duration and
    // end together.
    ScaleTo(*element_, std::max(prey.Scale, 0.0f), info.Duration).SetEase(Engine::Ease::InSine);
    MoveLocalTo(*element_, {0, 0, element_->LocalPosition().z}, info.Duration).SetEase(Engine::Ease::OutSine);
}

void GhostFlyPfx::OnShow(PfxDataBase*, PfxInfo&) {
    KelvorPlayAnimation::PlayAnimation(*kelvor_, 0, fmt::format("dead{}", Engine::RandomInt(1, 4)), false);
}

void OverRararaPfx::Dress(const MsgPfxData& bubble, const PfxInfo&) {
    ResManager::LoadPlaySprite(icon_.Get(), bubble.Msg);
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnGameWinMoveStepUpdate);
}

bool NewElementPfx::IsShown() { return CardMotion(); }

void NewElementPfx::SendAway() {
    auto* motion = CardMotion();
    // Before 0.4 seconds the call does nothing. After that it jumps to the last 0.52 seconds and
    // never back: in a clip of 3 seconds, time 1 becomes 2.48, while 2.8 stays.
    if (motion && motion->Time() >= CardHasCome) motion->SetTime(std::max(motion->Time(), motion->Length() - CardLeaves));
}

void NewElementPfx::Dress(const NewElementPfxData& element, const PfxInfo&) {
    constexpr float FullSize = 125;
    constexpr const char* HintText = "478";
    ResManager::LoadSpriteFromPool("Atlas/RararaHints", elementIcon_.Get(), element.ElementIcon);
    elementIcon_->SetNativeSize();
    Engine::UiRect& rect = *elementIcon_->GetNode().Rect();
    // Scales the native size by picSize_ / 125: with a picSize_ of 100, a picture 150 wide becomes
    // 120 wide.
    rect.SetSize(rect.Size() * (picSize_ / FullSize));
    elementName_->Lang(element.ElementNameKey);
    elementInfo_->Lang(element.ElementInfoKey);
    hintText_->Lang(HintText);
}

void PuzzlePfx::OnShow(PfxDataBase* data, PfxInfo&) {
    if (auto* puzzle = dynamic_cast<PuzzlePfxData*>(data)) {
        const auto* event = Data::Activity::FindLiveEvent(puzzle->PuzzleType);
        if (event) ResManager::LoadCommonUISprite(icon_.Get(), event->LevelPieceIcon);
        // The one case without the clip: puzzle data that asks for a still picture. Other data, or
        // none, still plays it.
        if (!puzzle->IsPlayAnim) return;
    }
    PlayClip();
}

void GetWrongWordPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    if (auto* letter = dynamic_cast<IntPfxData*>(data)) {
        ResManager::LoadPlaySprite(icon_.Get(), fmt::format("BlockWord_{}", letter->value));
    }
    PlayClip();
}

void MagicGiftPfx::Dress(const IntPfxData& level, const PfxInfo&) {
    constexpr int Highest = 5;
    // Any level outside 1 to 5 gets the highest cap: 3 gives cap3, but 0 and 7 both give cap5.
    bool isKnown = level.value >= 1 && level.value <= Highest;
    kelvor_->SetSkin(fmt::format("cap{}", isKnown ? level.value : Highest));
    KelvorPlayAnimation::PlayAnimation(*kelvor_, 0, "cap_active", false);
}

void GameFireworksPfx::Dress(const FireworksPfxData& look, const PfxInfo&) {
    Utils::TransformExtension::SetScaleXY(*firework_, look.Config.Scale, look.Config.Scale);
}

void RibbonPfx::Dress(const RibbonPfxData& look, const PfxInfo&) {
    rotate_->SetAngles(look.Config.Rotate);
    // Half a turn about the vertical axis mirrors the ribbon for the right side, so one content
    // serves both.
    content_->SetAngles({0, look.Config.IsLeft ? 0.0f : 180.0f, 0});
}

}  // namespace View::Effect::Pfx::Actions
