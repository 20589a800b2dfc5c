/*
 * Keeps the small records that smoke, ghosts and puffer fish attach to an element. Each factory
 * takes a record from its pool or makes one, and resets it before handing it out. The ghost and
 * fish records store the element's own flags, override them while the creature is active and write
 * them back when it stops, so Save has to run before the first activation.
 */
#include "play/model/AttachmentData.h"

#include "play/model/ElementData.h"

namespace Data::Play::Obstacle {

namespace {
::Pool::TypePool<ObstacleData> pool{32};
}

void SmokeData::Copy(const ObstacleData& data) {
    // A record of another kind is ignored and Word stays as it was.
    if (auto* smoke = dynamic_cast<const SmokeData*>(&data)) Word = smoke->Word;
}

::Pool::Ref<ObstacleData> ObstacleDataFactory::Pop(ObstacleType type) {
    if (type != ObstacleType::Smoke) return nullptr;
    ::Pool::Ref<ObstacleData> data = pool.Pop<SmokeData>();
    if (!data) data = ::Pool::Make<SmokeData>();
    data->DataReset();
    return data;
}

void ObstacleDataFactory::Push(::Pool::Ref<ObstacleData> data) { pool.Push(std::move(data)); }

}  // namespace Data::Play::Obstacle

namespace Data::Play::Monster {

namespace {

::Pool::TypePool<MonsterData> pool{32};

template <class Record>
::Pool::Ref<MonsterData> PopRecord() {
    ::Pool::Ref<MonsterData> data = pool.Pop<Record>();
    if (!data) data = ::Pool::Make<Record>();
    // The reset is needed on both paths, since a pooled record still holds the values of its last
    // element.
    data->DataReset();
    return data;
}

}  // namespace

void GhostMonsterData::DataReset() { pass_ = destroy_ = forbid_ = false; }

void GhostMonsterData::Copy(const MonsterData& data) {
    auto* ghost = dynamic_cast<const GhostMonsterData*>(&data);
    if (!ghost) return;
    pass_ = ghost->pass_;
    destroy_ = ghost->destroy_;
    forbid_ = ghost->forbid_;
}

void GhostMonsterData::Save(const Element::ElementData& element) {
    pass_ = element.CanPass;
    destroy_ = element.CanDestroy;
    forbid_ = element.Forbid;
}

// An element with CanPass false, CanDestroy true and Forbid false becomes true, false, true while
// hidden and gets its own three values back afterwards. Two activations in a row would save the
// overridden flags as the element's own, so the caller has to pass changes only.
void GhostMonsterData::GhostActive(bool active, Element::ElementData& element) {
    if (active) Save(element);
    element.CanPass = active || pass_;
    element.CanDestroy = !active && destroy_;
    element.Forbid = active || forbid_;
}

// A fish starts closed. One that remembered its last element would make a level
// depend on the levels played before.
void PufferFishMonsterData::DataReset() {
    Opening = InitOpen = false;
    forbid_ = false;
    canPass_ = true;
}

void PufferFishMonsterData::Copy(const MonsterData& data) {
    auto* fish = dynamic_cast<const PufferFishMonsterData*>(&data);
    if (!fish) return;
    Opening = fish->Opening;
    InitOpen = fish->InitOpen;
    forbid_ = fish->forbid_;
    canPass_ = fish->canPass_;
}

void PufferFishMonsterData::Save(const Element::ElementData& element) {
    forbid_ = element.Forbid;
    canPass_ = element.CanPass;
}

void PufferFishMonsterData::PufferFishActive(bool active, Element::ElementData& element) {
    // Without this return a second activation would save the Forbid that the fish itself had set,
    // and closing would no longer clear it.
    if (Opening == active) return;
    Opening = active;
    // Only Forbid is saved afresh; canPass_ stays as Save or Copy left it.
    if (active) forbid_ = element.Forbid;
    element.Forbid = active || forbid_;
    element.CanPass = !active && canPass_;
}

::Pool::Ref<MonsterData> MonsterDataFactory::Pop(MonsterType type) {
    if (type == MonsterType::PufferFish) return PopRecord<PufferFishMonsterData>();
    if (type == MonsterType::Ghost) return PopRecord<GhostMonsterData>();
    return nullptr;
}

void MonsterDataFactory::Push(::Pool::Ref<MonsterData> data) { pool.Push(std::move(data)); }

}  // namespace Data::Play::Monster
