#include "engine/scene/Object.h"

#include <vector>

namespace Engine {
namespace {

// A slot's generation moves on when its object expires, so old ids match nothing.
std::vector<std::uint32_t>& Generations() {
    static std::vector<std::uint32_t> generations;
    return generations;
}

std::vector<std::uint32_t>& FreeSlots() {
    static std::vector<std::uint32_t> slots;
    return slots;
}

}  // namespace

Object::Object() {
    if (FreeSlots().empty()) {
        id_.slot = static_cast<std::uint32_t>(Generations().size());
        Generations().push_back(1);
    } else {
        id_.slot = FreeSlots().back();
        FreeSlots().pop_back();
    }
    id_.generation = Generations()[id_.slot];
}

Object::~Object() {
    ExpireHandles();
}

void Object::ExpireHandles() {
    if (!IsAlive(id_)) return;
    ++Generations()[id_.slot];
    FreeSlots().push_back(id_.slot);
}

bool Object::IsAlive(ObjectId id) {
    return id.generation != 0 && id.slot < Generations().size() && Generations()[id.slot] == id.generation;
}

}  // namespace Engine
