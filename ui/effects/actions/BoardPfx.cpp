#include "ui/effects/actions/BoardPfx.h"

#include <fmt/format.h>

#include "core/message/Messager.h"
#include "core/resource/ResManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "core/utils/TransformExtension.h"
#include "engine/base/Random.h"
#include "engine/ui/UiRect.h"
#include "play/view/ElementView.h"
#include "ui/effects/PfxDefine.h"

namespace View::Effect::Pfx::Actions {

using Engine::Vec3;
using Resource::ResManager;
using Utils::KelvorPlayAnimation;

void BrushAppearPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    auto* brush = dynamic_cast<PfxData::GameStartBrushPfxData*>(data);
    if (!brush) return;
    animation_->Play(brush->IsLeft ? "BrushLeft" : "BrushRight");
    ResManager::LoadPlaySprite(paint_.Get(), fmt::format("ElementBrush{}", Engine::EnumName(brush->PfxColor)));
    trail_->SetTint(PfxDefine::GetTint(brush->PfxColor));
}

void BlackHolePfx::OnShow(PfxDataBase* data, PfxInfo& info) {
    auto* prey = dynamic_cast<PfxData::BlackHolePfxData*>(data);
    if (!prey) return;
    KillTweens(*element_);
    element_->SetLocalScale(1);
    if (Play::ElementView* view = prey->View.Get()) {
        sprite_->SetSprite(nullptr);
        element_->SetPosition(view->GetNode().Position());
        view->GetNode().SetParent(element_.Get());
        view->GetNode().SetLocalPosition({});
    } else {
        element_->SetPosition(prey->Vec3);
        ResManager::LoadPlaySprite(sprite_.Get(), prey->ColorPath);
    }
    root_->SetLocalAngles({});
    RotateLocalTo(*root_, {0, 0, 3 * 360}, info.Duration, Engine::Turn::Full).SetEase(Engine::Ease::InQuad);
    ScaleTo(*element_, std::max(prey->Scale, 0.0f), info.Duration).SetEase(Engine::Ease::InSine);
    MoveLocalTo(*element_, {0, 0, element_->LocalPosition().z}, info.Duration).SetEase(Engine::Ease::OutSine);
}

void GhostFlyPfx::OnShow(PfxDataBase*, PfxInfo&) {
    KelvorPlayAnimation::PlayAnimation(*kelvor_, 0, fmt::format("dead{}", Engine::RandomInt(1, 4)), false);
}

void OverRararaPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    auto* bubble = dynamic_cast<PfxData::MsgPfxData*>(data);
    if (!bubble) return;
    ResManager::LoadPlaySprite(img_.Get(), bubble->Msg);
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnGameWinMoveStepUpdate);
}

void NewElementPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    constexpr float FullSize = 125;
    constexpr const char* HintText = "478";
    auto* element = dynamic_cast<PfxData::NewElementPfxData*>(data);
    if (!element) return;
    ResManager::LoadSpriteFromPool("Atlas/RararaHints", elementIcon_.Get(), element->ElementIcon);
    elementIcon_->SetNativeSize();
    Engine::UiRect& rect = *elementIcon_->GetNode().Rect();
    rect.SetSize(rect.Size() * (picSize_ / FullSize));
    elementName_->Lang(element->ElementNameKey);
    hintText_->Lang(HintText);
}

void PuzzlePfx::OnShow(PfxDataBase* data, PfxInfo&) {
    constexpr const char* Icons[] = {nullptr, "IconJigsaw", "IconUnicornRace", "IconDreamMiner", "IconFortuneFlower"};
    if (auto* puzzle = dynamic_cast<PfxData::PuzzlePfxData*>(data)) {
        auto kind = static_cast<std::size_t>(puzzle->PuzzleType);
        if (kind > 0 && kind < std::size(Icons)) ResManager::LoadCommonUISprite(icon_.Get(), Icons[kind]);
        if (!puzzle->IsPlayAnim) return;
    }
    animation_->Play();
}

void GetWrongWordPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    if (auto* letter = dynamic_cast<PfxData::IntPfxData*>(data)) {
        ResManager::LoadPlaySprite(icon_.Get(), fmt::format("BlockWord_{}", letter->value));
    }
    animation_->Play();
}

void MagicGiftPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    constexpr int Highest = 5;
    auto* level = dynamic_cast<PfxData::IntPfxData*>(data);
    if (!level) return;
    bool isKnown = level->value >= 1 && level->value <= Highest;
    hat_->SetSkin(fmt::format("cap{}", isKnown ? level->value : Highest));
    KelvorPlayAnimation::PlayAnimation(*hat_, 0, "cap_active", false);
}

void GameFireworksPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    auto* look = dynamic_cast<PfxData::FireworksPfxData*>(data);
    if (look) Utils::TransformExtension::SetScaleXY(*firework_, look->Config.Scale, look->Config.Scale);
}

void RibbonPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    auto* look = dynamic_cast<PfxData::RibbonPfxData*>(data);
    if (!look) return;
    rotate_->SetAngles(look->Config.Rotate);
    content_->SetAngles({0, look->Config.IsLeft ? 0.0f : 180.0f, 0});
}

}  // namespace View::Effect::Pfx::Actions
