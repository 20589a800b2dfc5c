/*
 * Turns each elf of the bomb into one Elf buff in the model, and shows as many waiting elves
 * around the place where the bomb was. Both phases count with elves_, which keeps buffs and
 * pictures equal in number.
 */
#include "play/effects/ElfBombEffect.h"

#include "engine/base/Random.h"
#include "play/effects/Blast.h"
#include "play/effects/EffectView.h"
#include "play/model/ElementKinds.h"
#include "play/model/PlayDataManager.h"

namespace Logic::Play::PlayEffect {

namespace {

constexpr float ElfTime = 1.5f;
constexpr float Spread = 1.5f;  // of several elves around the bomb

}  // namespace

void ElfBombEffect::Execute(ElementData* element) {
    auto* bomb = dynamic_cast<Data::Play::Element::ElfBombData*>(element);
    if (!bomb) return;
    elves_ = bomb->ElfNum;
    if (!RemoveOwn(*bomb, "error boom")) return;
    for (int i = 0; i < elves_; ++i) {
        Data::Play::PlayDataManager::Instance()->AddBuffEffect(*bomb, Data::Play::BuffEffect::Elf);
    }
    ScoreDestroyed(1);
}

float ElfBombEffect::ExecuteView(float delay) {
    ShowOwn(delay);
    // This also guards own_ below, since the result can only be a removal after RemoveOwn has set
    // the element.
    if (!IsOwnGone()) return delay;
    Vec3 place = GridView::Instance()->GetWorldPos(*own_);
    float time = ElfTime / PlayViewDefine::ViewSpeed;
    for (int i = 0; i < elves_; ++i) {
        Vec3 aside;
        // A single elf sits right on the bomb; several are scattered so that they do not cover
        // each other.
        if (elves_ != 1) aside = {Engine::RandomFloat(-Spread, Spread), Engine::RandomFloat(-Spread, Spread)};
        PfxRef elf = ShowPfx(PfxType::ElfActive, place + aside,
                             {.Duration = time, .DelayTime = delay, .DelayDestroy = 0.5f, .IsLoop = true});
        PlayViewManager::Instance()->AddBuffPfxInfo(elf, *own_);
    }
    return delay;
}

}  // namespace Logic::Play::PlayEffect
