#include "play/view/element/ChangingViews.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "engine/base/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "play/view/PlayViewDefine.h"

namespace View::Play::Element {
namespace {

constexpr const char* RainbowIdle = "GamePlayElementRainbowIdle";
constexpr const char* RainbowRecolor = "GamePlayElementRainbowRecolor";
constexpr const char* RainbowCharge = "GamePlayElementRainbowCharge";
constexpr const char* RainbowClose = "GamePlayElementRainbowClose";

}  // namespace

// --- pots

template <class Base>
void CrackingView<Base>::ChangeRange() {
    // A range of 1 plays "egg2_trans". Below 0 there is no stage left to show, so track 0 is
    // emptied instead.
    if (this->Data && this->Data->Range >= 0) {
        this->PlayAct(StageName("trans"));
    } else {
        this->Puppet()->Clear(0);
    }
}

template <class Base>
std::string CrackingView<Base>::StageName(std::string_view ending) const {
    // The rules run ahead: an egg that scrolls into sight may be broken already.
    return fmt::format("egg{0}_{1}", std::max(this->Data->Range, 0) + 1, ending);
}

// The template's members are defined in this file, so each base in use must be instantiated here;
// another kind of egg needs its own line or it will not link.
template class CrackingView<KindView<Data::Play::Element::PotData>>;
template class CrackingView<SevenCellView<Data::Play::Element::BigPotData>>;

// --- painter

void PainterView::Init(ElementData& data) {
    KindView::Init(data);
    SetSkinByColor(Data->PaintColor);
}

void PainterView::SetSkinByColor(ItemColor color) { SetSkin(PlayViewDefine::GetPainterImg(color)); }

void PainterView::ShowActiveAnimation() { PlaySound(Sound::SoundIndex::BitBucket); }

void PainterView::RotateColor(float time, std::function<void()> callback) {
    // The colour is read when the timer fires, so a change made during the wait still counts. The
    // node owns the timer because the lambda uses this view.
    Engine::Timer(time, [this, callback = std::move(callback)] {
        curColor_ = Data->PaintColor;
        SetSkinByColor(curColor_);
        PlayAct("paint_change");
        if (callback) callback();
    }).SetOwner(GetNode());
}

// --- mirror

void MirrorView::Init(ElementData& data) {
    KindView::Init(data);
    SetSkinByColor(data.Color);
}

void MirrorView::SetSkinByColor(ItemColor color) { SetSkin(PlayViewDefine::GetColorSkin(color)); }

ElementView::PfxType MirrorView::GetEliminatePfx() {
    return Data->Color == ItemColor::None ? PfxType::CloneColorPfx : GetColorPfx();
}

void MirrorView::RefreshColorView() {
    SetSkinByColor(Data->Color);
    Play("mirror_scale", false);
    // Mirrors that changed together must not gleam together.
    After(Engine::RandomFloat(0, 1), [this] { Utils::KelvorPlayAnimation::PlayAnimationQueue(*Puppet(), 0, GetIdle(), true); });
}

// --- rainbow

// Also when it scrolls into sight between two shots.
std::string RainbowView::GetSpriteName() { return PlayViewDefine::GetColorImg(Data->Color); }

void RainbowView::Init(ElementData& data) {
    KindView::Init(data);
    ShowIdleAnimation();
}

void RainbowView::ShowActiveAnimation() { clips_->Play(RainbowCharge); }
void RainbowView::ShowIdleAnimation() { clips_->Play(RainbowIdle); }

ElementView::PfxType RainbowView::GetEliminatePfx() {
    return Data->IsSameElementType(Data::Play::ElementType::Color) ? GetColorPfx() : PfxType::CloneColorPfx;
}

void RainbowView::RefreshColorView() {
    SetSprite();
    clips_->Play(RainbowRecolor);
    // Queued, so the recolouring plays out first. Without a colour the rainbow ends closed instead
    // of idling.
    clips_->Queue(Data->Color == ItemColor::None ? RainbowClose : RainbowIdle);
}

// --- stand-in

std::string StandInView::GetSpriteName() {
    return Data->Color == ItemColor::None ? PlayViewDefine::GetItemImg(*Data) : PlayViewDefine::GetColorImg(Data->Color);
}

// Commands tell a new colour only to the classes that they know.
void StandInView::OnUpdate() {
    // The exchange stores the new colour and returns the old one, so the sprite is set once per
    // change and not on every update.
    if (Data && std::exchange(curColor_, Data->Color) != Data->Color) SetSprite();
}

}  // namespace View::Play::Element
