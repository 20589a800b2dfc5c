#include "play/effects/ElfBombEffect.h"

#include "play/effects/Blast.h"
#include "play/model/ElementKinds.h"
#include "play/model/PlayDataManager.h"

namespace Logic::Play::PlayEffect {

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

}  // namespace Logic::Play::PlayEffect
