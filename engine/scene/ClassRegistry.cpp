/*
 * Keeps the registered classes by name, in a map that owns them, and by type, as pointers into
 * that map. Its entries don't move, so the pointers hold as classes are added.
 */
#include "engine/scene/ClassRegistry.h"

#include <map>
#include <typeinfo>
#include <unordered_map>

namespace Engine {
namespace {

struct Classes {
    std::map<std::string, ComponentClass, std::less<>> byName;
    std::unordered_map<std::type_index, const ComponentClass*> byType;
};

Classes& All() {
    static Classes classes;
    return classes;
}

}  // namespace

void AddClass(ComponentClass added) {
    // Copied first, because the next call moves from `added`.
    std::string name = added.name;
    auto [place, isNew] = All().byName.insert_or_assign(name, std::move(added));
    All().byType[place->second.type] = &place->second;
}

const ComponentClass* FindClass(std::string_view name) {
    auto found = All().byName.find(name);
    return found == All().byName.end() ? nullptr : &found->second;
}

const ComponentClass* ClassOf(const Component& component) {
    // Gives the type of the whole object, not Component.
    auto found = All().byType.find(typeid(component));
    return found == All().byType.end() ? nullptr : found->second;
}

}  // namespace Engine
