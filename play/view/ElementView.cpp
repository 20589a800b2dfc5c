/*
 * Draws one board element with up to three things on it: a buff, an obstacle and a monster. Each
 * of these is either a plain sprite or a view object attached in its place, and layers and fades
 * are handed on to those objects. OnPrepare finds the parts, Init binds the data and brings the
 * look in line with it, and EnterVisible and OutVisible start and stop the idle motion. Data is
 * null after Clear, so much of the code checks it first. ColorView adds skins chosen by colour.
 */
#include "play/view/ElementView.h"

#include <fmt/format.h>

#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "engine/base/Enum.h"
#include "engine/base/Random.h"
#include "play/model/PlayDataDefine.h"
#include "play/view/PlayViewDefine.h"
#include "ui/effects/PfxDefine.h"

namespace View::Play {
namespace {

using Data::Play::BuffType;
using Data::Play::MonsterType;
using Data::Play::ObstacleType;
using Engine::EnumName;

constexpr float GhostAlpha = 0.3f;
constexpr int SmokeLift = 5;  // how far smoke is sorted above its element
constexpr float SmokeDrift = 0.1f;

}  // namespace

void ElementView::OnPrepare() {
    ItemView::OnPrepare();
    // The node must have children with these names, each with a sprite renderer; the lookup isn't
    // checked.
    auto sprite = [this](const char* name) { return GetNode().Child(name)->Get<Engine::SpriteRenderer>(); };
    buff_ = sprite("Buff");
    obstacle_ = sprite("Obstacle");
    monster_ = sprite("Monster");
    // A skeleton that is already set is kept; the search below the node only fills a gap.
    if (!puppet_) puppet_ = GetNode().GetBelow<Engine::SkeletonPlayer>();
    if (!stillPuppet_) stillPuppet_ = GetNode().GetBelow<Engine::StillSkeleton>();
}

// --- binding

void ElementView::Init(ElementData& data) {
    ItemView::Init(data);
    Data = &data;
    // Takes away a fade left from an earlier use. DealGhost below fades again if the new data
    // holds an active ghost.
    HideGhost(false);
    InitOverlays();
    if (auto* fish = dynamic_cast<Data::Play::Monster::PufferFishMonsterData*>(data.MonsterData.Get())) {
        SetPufferFishActive(fish->Opening, true);
    }
    DealGhost(false);
    ShowRender();
    DealSmoke();
    curColor_ = data.Color;
}

// Swaps the data without redrawing; sprites, overlays and colour stay as they are until something
// else updates them.
void ElementView::SetData(ElementData& data) { Data = &data; }

void ElementView::Clear() {
    BuffObj = nullptr;
    ObstacleObj = nullptr;
    MonsterObj = nullptr;
    Data = nullptr;
}

void ElementView::Reload() {
    ItemView::Reload();
    HideGhost(false);
    EndSmoke();
}

// Each begins somewhere else, so that equal elements don't move in step.
void ElementView::EnterVisible() {
    // Without an idle animation the skeleton is left alone. The random start lies within the
    // animation's first second.
    if (puppet_ && !GetIdle().empty()) {
        PlayIdle();
        if (auto* playing = puppet_->Current(0)) playing->SetTime(Engine::RandomFloat(0, 1));
    }
    if (HasSmoke()) SmokeFly();
    if (auto* flying = dynamic_cast<Buff::CircleFlyView*>(BuffObj.Get())) flying->Fly();
}

void ElementView::OutVisible() {
    if (puppet_) puppet_->Clear(0);
    if (HasSmoke()) EndSmoke();
    if (auto* flying = dynamic_cast<Buff::CircleFlyView*>(BuffObj.Get())) flying->FlyEnd();
}

std::string ElementView::Describe() const {
    if (!Data) return {};
    return fmt::format("{}, {}, {}, {}", EnumName(Data->GetElementType()), EnumName(Data->BuffType), EnumName(Data->ObstacleType),
                       EnumName(Data->MonsterType));
}

void ElementView::ChangeColor(ItemColor color) {
    if (!Data || curColor_ == Data->Color) return;
    curColor_ = color;
    // An empty name means there is no sprite to set for this colour; the skin is still changed.
    if (std::string name = GetSpriteNameByColor(color); !name.empty()) SetSprite(name);
    SetSkinByColor(color);
}

void ElementView::SetSkin(std::string_view skin) {
    // When both kinds of skeleton are there, the still one gets the skin.
    Engine::SkeletonLook* look = stillPuppet_ ? static_cast<Engine::SkeletonLook*>(stillPuppet_.Get()) : puppet_.Get();
    if (!look || look->Skin() == skin) return;
    // Alpha and the running animation are noted before the skin changes and put back afterwards.
    // An idle that loops and stands at 0.7 s goes on from 0.7 s instead of starting over.
    float alpha = look->Alpha();
    const auto* playing = puppet_ ? puppet_->Current(0) : nullptr;
    std::string animation = playing ? playing->Name() : "";
    bool loops = playing && playing->Loops();
    float time = playing ? playing->Time() : 0;
    // A skin that can't be set is only logged, so alpha and animation are still restored below.
    try {
        look->SetSkin(skin);
    } catch (const std::exception& error) {
        Log::D::Error("{0}", error.what());
    }
    look->SetAlpha(alpha);
    if (!animation.empty()) puppet_->Play(0, animation, loops).SetTime(time);
}

void ElementView::Play(std::string_view animation, bool loops) {
    if (puppet_) Utils::KelvorPlayAnimation::PlayAnimation(*puppet_, 0, animation, loops);
}

void ElementView::PlayAct(std::string_view animation) {
    Play(animation, false);
    // The idle is queued behind the act, so the element doesn't freeze on the act's last frame.
    if (puppet_) Utils::KelvorPlayAnimation::PlayAnimationQueue(*puppet_, 0, GetIdle(), true);
}

void ElementView::SetRenderShown(bool isShown) {
    Renderer().GetNode().SetActive(isShown);
    if (puppet_) puppet_->GetNode().SetActive(isShown);
    if (stillPuppet_) stillPuppet_->GetNode().SetActive(isShown);
}

ElementView::PfxType ElementView::GetColorPfx() const {
    ItemColor color = Data ? Data->Color : ItemColor::None;
    // A double colour has no single effect of its own here; its first colour decides.
    if (Data && Data->IsDoubleColor) color = Data::Play::PlayDataDefine::GetFirstColor(color);
    return Effect::Pfx::PfxDefine::GetPfxByColor(color);
}

// --- what sits on it

void ElementView::InitOverlays() {
    // Where a view object is attached the name is empty, which turns the plain sprite off, so the
    // two are never drawn over each other.
    SetBuffSprite(BuffObj ? "" : PlayViewDefine::GetBuffImg(Data->BuffType));
    SetObstacleSprite(ObstacleObj ? "" : PlayViewDefine::GetObstacleImg(Data->ObstacleType));
    SetMonsterSprite(MonsterObj ? "" : PlayViewDefine::GetMonsterImg(Data->MonsterType));
    auto* smoke = dynamic_cast<Obstacle::SmokeView*>(ObstacleObj.Get());
    auto* hidden = dynamic_cast<Data::Play::Obstacle::SmokeData*>(Data->ObstacleData.Get());
    if (smoke && hidden) smoke->SetWord(hidden->Word);
}

void ElementView::SetOverlaySprite(Engine::SpriteRenderer& sprite, const std::string& name) {
    sprite.SetEnabled(!name.empty());
    if (!name.empty()) Resource::ResManager::LoadPlaySprite(&sprite, name);
}

// The view hangs below the sprite's node. Only the sprite's renderer is turned off, not the node,
// so whatever moves the node, like drifting smoke, carries the view along. A null view just
// empties the place and leaves the sprite as it is.
template <class View>
void ElementView::Attach(Engine::Handle<View>& place, View* view, Engine::SpriteRenderer& sprite) {
    place = view;
    if (!view) return;
    sprite.SetEnabled(false);
    view->GetNode().SetParent(&sprite.GetNode(), Engine::Keep::None);
    view->Init();
    view->SetLayer(buff_->Order(), buff_->GetLayer());
}

void ElementView::SetBuffObj(Buff::BuffView* view) {
    Attach(BuffObj, view, *buff_);
    // An elf is sorted one above the other buffs. SetLayer adds the same step, and the two must
    // agree. IsElf reads Data, so the data has to be bound before.
    if (view && IsElf()) view->SetLayer(buff_->Order() + 1, buff_->GetLayer());
}

void ElementView::SetObstacleObj(Obstacle::ObstacleView* view) { Attach(ObstacleObj, view, *obstacle_); }
void ElementView::SetMonsterObj(Monster::MonsterView* view) { Attach(MonsterObj, view, *monster_); }

bool ElementView::IsElf() const { return Data && Data->BuffType == BuffType::Elf; }

// --- smoke

bool ElementView::HasSmoke() const { return Data && Data->ObstacleType == ObstacleType::Smoke; }

void ElementView::DealSmoke() {
    if (!HasSmoke()) return;
    obstacle_->SetOrder(Renderer().Order() + SmokeLift);
    obstacle_->SetAlpha(1);
}

void ElementView::SmokeFly() {
    // Old tweens go first, so that repeated calls don't stack. The scale is set back because a
    // killed scale tween may have stopped halfway.
    smokeScale_.Kill();
    smokeMove_.Kill();
    Engine::Node& holder = obstacle_->GetNode();
    holder.SetLocalScale(1);
    Engine::Vec3 place{Engine::RandomFloat(-SmokeDrift, SmokeDrift), Engine::RandomFloat(-SmokeDrift, SmokeDrift),
                       holder.LocalPosition().z};
    // Each drift starts the next one when it completes, so the smoke wanders until smokeMove_ is
    // killed.
    smokeMove_ = Engine::MoveLocalTo(holder, place, Engine::RandomFloat(3, 6)).SetEase(Engine::Ease::OutFlash).OnComplete([this] {
        SmokeFly();
    });
}

void ElementView::SmokeScale() {
    Engine::Node& holder = obstacle_->GetNode();
    // Kept in smokeScale_ so that SmokeFly and EndSmoke can stop it.
    smokeScale_ = Engine::ScaleXYTo(holder, {1.5f, 1.5f}, 0.2f).SetLoops(2, true);
}

void ElementView::EndSmoke() {
    // Both tweens must stop before the holder is centred, or they would move it off again.
    smokeMove_.Kill();
    smokeScale_.Kill();
    Engine::Node& holder = obstacle_->GetNode();
    holder.SetLocalPosition({0, 0, holder.LocalPosition().z});
    holder.SetLocalScale(1);
    obstacle_->SetOrder(Renderer().Order());
    obstacle_->SetLayer(Renderer().GetLayer());
}

// --- ghosts and puffer fish

void ElementView::ShowGhost(bool isAnimated) {
    SetFade(GhostAlpha, isAnimated);
    if (auto* ghost = dynamic_cast<Monster::GhostView*>(MonsterObj.Get())) ghost->ChangeView();
}

void ElementView::HideGhost(bool isAnimated) {
    ResetFade(isAnimated);
    if (auto* ghost = dynamic_cast<Monster::GhostView*>(MonsterObj.Get())) ghost->ChangeView();
}

void ElementView::DealGhost(bool isAnimated) {
    if (!Data || Data->MonsterType != MonsterType::Ghost) return;
    // The reset comes first, so a ghost that is no longer active ends up fully visible.
    ResetFade(isAnimated);
    if (Data->GhostActive) ShowGhost(isAnimated);
}

float ElementView::DealView() {
    auto* ghost = dynamic_cast<Monster::GhostView*>(MonsterObj.Get());
    return ghost ? ghost->PlayDead() : 0;
}

void ElementView::SetPufferFishActive(bool isActive, bool isInit) {
    if (auto* fish = dynamic_cast<Monster::PufferFishView*>(MonsterObj.Get())) fish->SetPufferFishActive(isActive, isInit);
}

// --- the element with everything on it

void ElementView::SetLayer(int order, Engine::Layer layer) {
    // With an order of 200 and no lift the element lies at 201, an elf at 202 and smoke at 206.
    order += 1 + lift_;
    ItemView::SetLayer(order, layer);
    if (HasSmoke()) obstacle_->SetOrder(order + SmokeLift);
    if (BuffObj) BuffObj->SetLayer(order + (IsElf() ? 1 : 0), layer);
    // This has to follow the smoke line above: the view takes the sprite's order, which already
    // includes the smoke's lift.
    if (ObstacleObj) ObstacleObj->SetLayer(obstacle_->Order(), layer);
    if (MonsterObj) MonsterObj->SetLayer(order, layer);
}

void ElementView::SetFade(float alpha, bool isAnimated) {
    parts_.Fade(alpha, isAnimated);
    if (BuffObj) BuffObj->SetFade(alpha, isAnimated);
    if (ObstacleObj) ObstacleObj->SetFade(alpha, isAnimated);
    if (MonsterObj) MonsterObj->SetFade(alpha, isAnimated);
}

void ElementView::ResetFade(bool isAnimated) {
    parts_.ResetFade(isAnimated);
    if (BuffObj) BuffObj->ResetFade(isAnimated);
    if (ObstacleObj) ObstacleObj->ResetFade(isAnimated);
    if (MonsterObj) MonsterObj->ResetFade(isAnimated);
}

bool ElementView::IsHiddenByGhost() const { return Data && Data->MonsterType == MonsterType::Ghost && Data->GhostActive; }

void ElementView::Fade(float alpha) {
    // An active ghost keeps its own faint look; fades from elsewhere are ignored. ShowGhost gets
    // through because it calls SetFade directly.
    if (!IsHiddenByGhost()) ItemView::Fade(alpha);
}

void ElementView::ResetCanvasGroup() {
    if (!IsHiddenByGhost()) ItemView::ResetCanvasGroup();
}

// --- a plain bubble

void ColorView::Init(ElementData& data) {
    ElementView::Init(data);
    SetSkinByColor(data.Color);
}

void ColorView::SetSkinByColor(ItemColor color) { SetSkin(PlayViewDefine::GetColorSkin(color)); }

void ColorView::RotateColor(float time, std::function<void()> callback) {
    Engine::Timer(time, [this, callback = std::move(callback)] {
        // The colour is read when the timer fires, not when it is set, so a change made meanwhile
        // counts. After Clear there is no data, and None is used.
        curColor_ = Data ? Data->Color : ItemColor::None;
        SetSkinByColor(curColor_);
        Engine::ScaleTo(GetNode(), GetNode().LocalScale() * 1.2f, 0.15f).SetLoops(2, true);
        // Called as soon as the new skin is on and the pulse has begun, not when the pulse is
        // over.
        if (callback) callback();
    }).SetOwner(GetNode());
}

}  // namespace View::Play
