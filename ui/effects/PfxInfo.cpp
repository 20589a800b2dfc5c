/*
 * Hands out requests, reused or new, and takes them back. Pop sets the options, number and flags
 * afresh, while Push cuts what a resting request could keep alive.
 */
#include "ui/effects/PfxInfo.h"

namespace View::Effect::Pfx::Base {
namespace {

::Pool::InfoPool<PfxInfo> pool{32};
int nextId = 1;

}  // namespace

::Pool::Ref<PfxInfo> PfxInfoFactory::Pop(PfxType kind, Engine::Vec3 originPos, const PfxOptions& options) {
    ::Pool::Ref<PfxInfo> info = options.IsFromPool ? pool.Pop() : nullptr;
    if (!info) info = ::Pool::Make<PfxInfo>();
    // Copies the whole options part in one go, so no option of the previous use survives,
    // IsFromPool included, which Push reads later.
    static_cast<PfxOptions&>(*info) = options;
    info->Id = nextId++;
    info->AssetPath = kind;
    info->OriginPos = originPos;
    info->Data = nullptr;
    info->Finish = info->InBuffer = false;
    return info;
}

void PfxInfoFactory::Push(::Pool::Ref<PfxInfo> info) {
    info->Tween = {};
    // They may hold the request itself, which would then never be used again.
    info->Callback = info->CallbackOnStart = nullptr;
    info->FrontEvent = info->BehindEvent = info->EndEvent = info->RetainEvent = nullptr;
    if (info->IsFromPool) pool.Push(std::move(info));
}

void PfxInfoFactory::Preload() { pool.Push(::Pool::Make<PfxInfo>()); }

int PfxInfoFactory::GetPreloadCount() { return pool.Count(); }

}  // namespace View::Effect::Pfx::Base
