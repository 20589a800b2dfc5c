/*
 * Gives objects their ids and raises a slot's generation when its object expires, so old handles
 * find nothing while the slot is used again.
 */
#include "engine/scene/Object.h"

#include <vector>

namespace Engine {
namespace {

// Never freed: the last objects end when the program does.
std::vector<std::uint32_t>& Generations() {
    static auto& generations = *new std::vector<std::uint32_t>;
    return generations;
}

std::vector<std::uint32_t>& FreeSlots() {
    static auto& slots = *new std::vector<std::uint32_t>;
    return slots;
}

}  // namespace

std::uint32_t* Object::generations_ = nullptr;

Object::Object() {
    if (FreeSlots().empty()) {
        id_.slot = static_cast<std::uint32_t>(Generations().size());
        Generations().push_back(1);
        // Adding a slot may move the array, so the pointer that IsAlive reads is renewed.
        generations_ = Generations().data();
    } else {
        id_.slot = FreeSlots().back();
        FreeSlots().pop_back();
    }
    id_.generation = generations_[id_.slot];
}

Object::~Object() { ExpireHandles(); }

void Object::ExpireHandles() {
    // The destructor comes here again after Destroy; the slot must not be freed twice.
    if (!IsAlive(id_)) return;
    ++generations_[id_.slot];
    FreeSlots().push_back(id_.slot);
}

}  // namespace Engine
