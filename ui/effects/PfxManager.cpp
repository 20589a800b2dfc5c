#include "ui/effects/PfxManager.h"

#include "engine/base/Enum.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"

namespace View::Effect::Pfx {
namespace {

constexpr float Depth = 10;

}  // namespace

void PfxManager::ShowEffect(InfoRef info, bool) {
    if (!info || running_.Has(info)) return;
    running_.Set(info, {});
    Engine::RoutineHandle routine = StartRoutine(Play(info));
    if (Running* running = running_.Find(info)) running->routine = routine;
}

Engine::Node* PfxManager::GetEffect(const InfoRef& info) const {
    const Running* running = running_.Find(info);
    return running ? running->node.Get() : nullptr;
}

Engine::Routine PfxManager::Play(InfoRef info) {
    if (info->DelayTime > 0) co_await Engine::Seconds(info->DelayTime);
    Engine::Node* parent = info->Parent ? info->Parent.Get() : PlayParent();
    Engine::Handle<Engine::Node> node = Engine::Node::Create("Effect", parent);
    node->SetPosition({info->OriginPos.XY(), Depth});
    running_[info].node = node;
    if (info->CallbackOnStart) info->CallbackOnStart(*node);
    if (info->StayTime > 0) co_await Engine::Seconds(info->StayTime);
    if (info->TargetPos != Engine::Vec3{}) {
        Engine::MoveTo(*node, {info->TargetPos.XY(), Depth}, info->Duration).SetEase(info->Ease).SetLoops(info->IsLoop ? -1 : 1);
    }
    if (info->IsLoop) co_return;
    co_await Engine::Seconds(info->Duration);
    if (info->Callback && node) info->Callback(*node);
    End(info);
}

void PfxManager::End(const InfoRef& info) {
    InfoRef ended = info;
    Running* running = running_.Find(ended);
    if (!running) return;
    Engine::Handle<Engine::Node> node = running->node;
    running_.Remove(ended);
    ended->Finish = true;
    if (node) node->Destroy();
    Base::PfxDataFactory::Push(std::move(ended->Data));
    Base::PfxInfoFactory::Push(std::move(ended));
}

void PfxManager::RemoveEffect(const InfoRef& info) { BreakEffect(info); }

void PfxManager::BreakEffect(const InfoRef& info) {
    if (Running* running = running_.Find(info)) {
        running->routine.Stop();
        End(info);
    }
}

void PfxManager::ClearAllPfx() {
    while (!running_.IsEmpty()) BreakEffect(InfoRef(running_.begin()->key));
}

}  // namespace View::Effect::Pfx
