/*
 * Plays effects on nodes that it takes from a pool or makes from templates. ShowEffect enters the
 * effect in running_ and starts a coroutine that leads it through delay, fade, stay, movement and
 * end. Ending an effect, whether by time, RemoveEffect or BreakEffect, only sets Finish on its
 * info. OnUpdate then lets PfxFinish return the node, the data and the info to their pools. Effect
 * code and callbacks may end an effect in the middle of its routine, so its state is checked again
 * after such calls.
 */
#include "ui/effects/GamePfxPage.h"

#include "core/log/Log.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "play/model/PlayDefine.h"
#include "ui/bindings/GamePfxUI.h"
#include "ui/effects/EffectSender.h"
#include "ui/effects/PfxDefine.h"

namespace UI::GamePfx {
namespace {

using View::Effect::EffectSender;
using View::Effect::Pfx::PfxDefine;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;

constexpr float Depth = 10;
constexpr float FadeTime = 0.5f;

// The z of OriginPos is ignored; effects lie at Depth, in local or world space as the info says.
void Place(Engine::Node& node, const View::Effect::Pfx::Base::PfxInfo& info) {
    Engine::Vec3 origin{info.OriginPos.XY(), Depth};
    info.IsLocalMove ? node.SetLocalPosition(origin) : node.SetPosition(origin);
}

Engine::Tween StartMove(Engine::Node& node, const View::Effect::Pfx::Base::PfxInfo& info) {
    auto move = info.IsLocalMove ? Engine::MoveLocalTo : Engine::MoveTo;
    return move(node, {info.TargetPos.XY(), Depth}, info.Duration).SetEase(info.Ease).SetLoops(info.IsLoop ? -1 : 1);
}

// False for an effect that does not fade.
bool Fade(Engine::Node& node, float alpha) {
    auto* group = node.Get<Engine::CanvasGroup>();
    if (group) FadeTo(*group, alpha, FadeTime);
    return group;
}

// What still moves it belongs to the play that has ended.
void ComeToRest(Engine::Node& node) {
    KillTweens(node);
    if (auto* group = node.Get<Engine::CanvasGroup>()) KillTweens(*group);
    if (auto* sender = node.Get<EffectSender>()) sender->Release();
}

}  // namespace

void GamePfxPage::Init() { world_ = static_cast<GamePfxUI*>(BaseUI)->WorldGo; }

void GamePfxPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    // Empty limits and 0 for the rest ask the pool to give up all idle nodes.
    for (Engine::Node* node : pool_.RemoveGc({}, 0)) node->Destroy();
}

void GamePfxPage::OnUpdate() {
    for (auto& [info, effect] : running_) {
        // A node may vanish with its parent, and its effect is then collected as well. The
        // reference is copied because PfxFinish removes the entry that info belongs to and still
        // needs it afterwards.
        if (info->Finish || !effect.node) PfxFinish(InfoRef(info));
    }
}

// --- One effect

bool GamePfxPage::ShowEffect(InfoRef info) {
    if (!info || running_.Has(info)) return false;
    bool isNew = false;
    Engine::Node* node = Take(*info, isNew);
    info->Finish = !node;
    if (!node) return false;
    Fit(*node, *info);
    Running effect{node, node->Get<PfxBase>()};
    // Must come before the routine starts, because Show asks Plays, which searches running_.
    running_.Set(info, effect);
    Engine::RoutineHandle routine = StartRoutine(Show(info, effect));
    // The routine may already have run callbacks that ended the effect. Storing its handle then
    // would overwrite that of GoOut, which RemoveEffect has put there.
    if (Plays(info)) info->Routine = routine;
    return isNew;
}

Engine::Node* GamePfxPage::Take(PfxInfo& info, bool& isNew) {
    if (!info.Parent) info.Parent = world_;
    if (info.IsFromPool) {
        if (Engine::Node* node = pool_.Pop(static_cast<int>(info.AssetPath))) {
            node->SetParent(info.Parent.Get());
            return node;
        }
    }
    isNew = true;
    return Make(info.AssetPath, *info.Parent);
}

Engine::Node* GamePfxPage::Make(PfxType kind, Engine::Node& parent) {
    std::string path = PfxDefine::PfxPath(kind);
    if (path.empty()) {
        Log::D::Error("[GamePfxPage] effect {0} has no template", Engine::EnumName(kind));
        return nullptr;
    }
    // An empty node takes the part of a lost one: others wait for its calls, as a bubble does to go.
    auto stored = Engine::Resources::Need<Engine::Template>(path);
    return stored ? stored->Make(&parent) : Engine::Node::Create(Engine::EnumName(kind), &parent);
}

// Effects are drawn for a board of 11 cells and look the same wherever they hang.
void GamePfxPage::Fit(Engine::Node& node, const PfxInfo& info) const {
    float scale = info.IgnoreScale ? 1 : Logic::Play::PlayDefine::RararaScale;
    float there = info.Parent->World().xAxis.Length();
    if (there > 0) scale *= world_->World().xAxis.Length() / there;
    node.SetLocalScale({scale, scale, node.LocalScale().z});
}

// Whatever is called from here may end the effect.
Engine::Routine GamePfxPage::Show(InfoRef info, Running effect) {
    auto& [node, code, isEnding] = effect;
    node->SetActive(false);
    if (info->DelayTime > 0) co_await Engine::Seconds(info->DelayTime);
    if (!node) co_return;

    Place(*node, *info);
    // A reused node may still be transparent from its last fade-out, so alpha is set in both
    // cases.
    if (auto* group = node->Get<Engine::CanvasGroup>()) group->SetAlpha(info->IsFadeIn ? 0 : 1);
    node->SetActive(true);
    // The call is taken out before it runs, so it cannot run twice.
    if (info->CallbackOnStart) std::exchange(info->CallbackOnStart, nullptr)(*node);
    // This routine holds a copy of Running, whose isEnding never changes; Plays reads the entry in
    // running_ instead.
    if (!Plays(info)) co_return;
    // Comes before OnShow, so that moments raised there already find their listeners.
    if (auto* sender = node->Get<EffectSender>()) sender->Listen(*info);
    if (code) code->OnShow(info->Data, *info);
    if (!Plays(info)) co_return;
    if (info->IsFadeIn && Fade(*node, 1)) co_await Engine::Seconds(FadeTime);
    if (info->StayTime > 0) co_await Engine::Seconds(info->StayTime);
    if (!node) co_return;

    if (info->TargetPos != Engine::Vec3{}) info->Tween = StartMove(*node, *info);
    // A looping effect never finishes by itself and never runs Callback; RemoveEffect or
    // BreakEffect has to end it.
    if (info->IsLoop) co_return;
    // Duration is waited out even when nothing moves, and Callback follows it.
    co_await Engine::Seconds(info->Duration);
    if (node && info->Callback) std::exchange(info->Callback, nullptr)(*node);
    if (!Plays(info)) co_return;
    if (info->DelayDestroy > 0) co_await Engine::Seconds(info->DelayDestroy);
    if (node && info->IsFadeOut && Fade(*node, 0)) co_await Engine::Seconds(FadeTime);
    info->Finish = true;
}

bool GamePfxPage::Plays(const InfoRef& info) const {
    const Running* effect = running_.Find(info);
    return effect && effect->node && !effect->isEnding;
}

// Ends an effect gently, with DelayDestroy and the fade-out. A second call does nothing, as Plays
// is false by then. If Callback has not run yet, it is skipped.
void GamePfxPage::RemoveEffect(const InfoRef& info) {
    if (!Plays(info)) return;
    running_[info].isEnding = true;
    info->Routine.Stop();
    info->Routine = StartRoutine(GoOut(info, running_[info].node));
}

Engine::Routine GamePfxPage::GoOut(InfoRef info, Engine::Handle<Engine::Node> node) {
    if (info->DelayDestroy > 0) co_await Engine::Seconds(info->DelayDestroy);
    // The movement goes on during DelayDestroy and stops only here, before the fade.
    info->Tween.Kill();
    if (node && info->IsFadeOut && Fade(*node, 0)) co_await Engine::Seconds(FadeTime);
    info->Finish = true;
}

// Ends at once, without delay or fade, and also cuts short an effect that is already going out.
// Finish is set before OnBreak, so a repeated call from there returns early.
void GamePfxPage::BreakEffect(const InfoRef& info) {
    Running* effect = running_.Find(info);
    if (!effect || info->Finish) return;
    effect->isEnding = true;
    info->Tween.Kill();
    info->Routine.Stop();
    info->Finish = true;
    if (PfxBase* code = effect->code.Get()) code->OnBreak(info->Data, *info);
}

void GamePfxPage::PfxFinish(const InfoRef& info) {
    // Copied, because the entry is removed below while the node and code are still needed.
    Running effect = running_.Get(info);
    info->Finish = true;
    info->Routine.Stop();
    // OnHide comes before Data goes back to its factory, since it receives that data. Effects that
    // are not pooled get no OnHide; their node is destroyed.
    if (effect.code && info->IsFromPool) effect.code->OnHide(info->Data, *info);
    running_.Remove(info);
    PfxDataFactory::Push(std::exchange(info->Data, nullptr));

    if (effect.node && info->IsFromPool) {
        ComeToRest(*effect.node);
        effect.node->SetActive(false);
        effect.node->SetParent(world_);  // its parent may be a page that is removed
        pool_.Push(static_cast<int>(info->AssetPath), effect.node.Get());
    } else if (effect.node) {
        effect.node->Destroy();
    }
    // Goes last, since the steps above still read the info.
    PfxInfoFactory::Push(info);
}

void GamePfxPage::ClearAllPfx() {
    for (auto& running : running_) {
        InfoRef info = running.key;
        // Does nothing for an effect that has already finished; PfxFinish still collects it.
        BreakEffect(info);
        PfxFinish(info);
    }
}

Engine::Node* GamePfxPage::GetEffect(const InfoRef& info) const {
    const Running* effect = running_.Find(info);
    return effect ? effect->node.Get() : nullptr;
}

// During DelayTime this does not last: Show activates the node when the delay is over.
void GamePfxPage::SetShown(const InfoRef& info, bool isShown) {
    if (Engine::Node* node = GetEffect(info)) node->SetActive(isShown);
}

// --- Kept nodes

void GamePfxPage::RemoveGc(bool isBeforeAd) {
    const auto& limits = isBeforeAd ? PfxDefine::PfxCacheCountBeforeAd : PfxDefine::PfxCacheCount;
    for (Engine::Node* node : pool_.RemoveGc(limits, PfxDefine::CacheCountOfOthers)) node->Destroy();
}

void GamePfxPage::PreloadPfxView(PfxType kind) {
    // Uses the same key as Take, so a later ShowEffect of this kind can use the node and then
    // answers false.
    if (Engine::Node* node = Make(kind, *world_)) pool_.Push(static_cast<int>(kind), node);
}

}  // namespace UI::GamePfx
