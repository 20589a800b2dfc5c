#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>

#include "engine/scene/Component.h"
#include "engine/scene/Fields.h"

// The component classes that templates may name. Each folder registers its own in
// one function that is called at start:
//
//   RegisterComponent<CoinItem>("CoinItem");
//
// From the members that the class lists in Fields follow both reading it from a
// template and copying it with its node.
namespace Engine {

struct ComponentClass {
    std::string name;
    std::type_index type;
    std::unique_ptr<Component> (*make)();
    FieldList fields;
};

void AddClass(ComponentClass added);  // a later one of the same name takes its place
const ComponentClass* FindClass(std::string_view name);
const ComponentClass* ClassOf(const Component& component);  // none when it is not registered

template <class T>
void RegisterComponent(std::string_view name) {
    T sample;
    FieldList fields = FieldList::Of(sample, static_cast<Component*>(&sample));
    fields("enabled", sample.Component::enabled_);
    AddClass({std::string(name), typeid(T), [] { return std::unique_ptr<Component>(new T); }, std::move(fields)});
}

}  // namespace Engine
