#pragma once

#include "core/pool/Pool.h"
#include "play/model/PlayTypes.h"

// What an element carries besides itself and what needs a memory of its own: the
// letter under a smoke cover, and what a ghost or a puffer fish has to give back
// to the element when it leaves it alone. The other covers and creatures, and all
// buffs, are told by their type alone. A record belongs to one element, which
// takes it from the factory and returns it.
namespace Data::Play::Element {
class ElementData;
}

namespace Data::Play::Obstacle {

class ObstacleData : public ::Pool::PoolInfo {
public:
    virtual void DataReset() {}
    virtual void Copy(const ObstacleData&) {}
};

class SmokeData : public ObstacleData {
public:
    int Word = -1;  // the letter it hides, 0 for a; -1 for none

    bool HasWord() const { return Word >= 0 && Word < 26; }
    void DataReset() override { Word = -1; }
    void Copy(const ObstacleData& data) override;
};

class ObstacleDataFactory {
public:
    static ::Pool::Ref<ObstacleData> Pop(ObstacleType type);  // none for a type without a record
    static void Push(::Pool::Ref<ObstacleData> data);
};

}  // namespace Data::Play::Obstacle

namespace Data::Play::Monster {

class MonsterData : public ::Pool::PoolInfo {
public:
    virtual void DataReset() {}
    virtual void Copy(const MonsterData&) {}
    virtual void Save(const Element::ElementData&) {}  // remembers the flags it may change later
};

// While the ghost hides the element, shots pass through it, nothing destroys it
// and it belongs to no colour group.
class GhostMonsterData : public MonsterData {
public:
    void GhostActive(bool active, Element::ElementData& element);
    void DataReset() override;
    void Copy(const MonsterData& data) override;
    void Save(const Element::ElementData& element) override;

private:
    bool pass_ = false, destroy_ = false, forbid_ = false;
};

// While the fish is blown up, nothing passes its element and it belongs to no colour group.
class PufferFishMonsterData : public MonsterData {
public:
    bool Opening = false;
    bool InitOpen = false;  // how it was in the round in which its element appeared

    void PufferFishActive(bool active, Element::ElementData& element);
    void DataReset() override;
    void Copy(const MonsterData& data) override;
    void Save(const Element::ElementData& element) override;

private:
    bool forbid_ = false, canPass_ = true;
};

class MonsterDataFactory {
public:
    static ::Pool::Ref<MonsterData> Pop(MonsterType type);  // none for a type without a record
    static void Push(::Pool::Ref<MonsterData> data);
};

}  // namespace Data::Play::Monster
