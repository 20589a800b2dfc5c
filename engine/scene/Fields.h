#pragma once

#include <array>
#include <cstddef>
#include <functional>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/base/FromText.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Node.h"

// What the engine knows about the members that a class lists in its Fields: how
// each is read from a template, how it is copied, and how references in it are
// turned to the copies. Only needed where classes are registered.
namespace Engine {

class FieldList;
class TemplateReader;

// Where a value stands in a template: in an attribute, or in an element of its own.
struct ValueSource {
    TemplateReader& reader;
    std::string_view text;
    pugi::xml_node element;  // none for an attribute

    void ReadMembers(void* object, const FieldList& fields) const;
    // Calls back when the whole template stands, with the node that the text names. False: it has not what was wanted.
    void Refer(std::function<bool(Node& found, int index)> found) const;
};

struct ValueType {
    bool (*read)(void* value, const ValueSource& source);  // false: the text was not understood
    void (*copy)(void* to, const void* from);
    void (*redirect)(void* value);  // none when it can hold no reference
};

struct Field {
    std::string name;
    std::size_t offset;
    const ValueType* type;
};

class FieldList {
public:
    // From any object of the class: where its members lie, seen from `start`, is the same in all.
    template <class T>
    static FieldList Of(T& sample, void* start) {
        FieldList list;
        list.start_ = static_cast<std::byte*>(start);
        if constexpr (requires { sample.Fields(list); }) sample.Fields(list);
        return list;
    }

    template <class M>
    void operator()(std::string_view name, M& member);

    const Field* Find(std::string_view name) const;
    void Copy(void* to, const void* from) const;
    void Redirect(void* object) const;

private:
    std::byte* start_ = nullptr;
    std::vector<Field> fields_;
};

// While a tree is copied: the copy of an object, or itself when it is no part of that tree.
Object* CopyOf(Object* original);

namespace FieldsDetail {

template <class T>
struct HandleOf : std::false_type {};
template <class T>
struct HandleOf<Handle<T>> : std::true_type {
    using Target = T;
};

template <class T>
struct ListOf : std::false_type {};
template <class T>
struct ListOf<std::vector<T>> : std::true_type {};
template <class T, std::size_t N>
struct ListOf<std::array<T, N>> : std::true_type {};

template <class T>
struct ResourceOf : std::false_type {};
template <class T>
struct ResourceOf<std::shared_ptr<T>> : std::true_type {
    using Asset = std::remove_const_t<T>;
};

template <class T>
concept HasText = requires(std::string_view text, T& value) {
    FromText(text, value);
};
template <class T>
concept IsRecord = requires(T& value, FieldList& list) {
    value.Fields(list);
};

template <class T>
const FieldList& RecordFields() {
    static const FieldList list = [] {
        T sample{};
        return FieldList::Of(sample, &sample);
    }();
    return list;
}

template <class T>
bool ReadReference(Handle<T>& value, const ValueSource& source) {
    value = nullptr;  // it may have come with a copy
    if (source.text.empty()) return true;
    source.Refer([&value](Node& node, int index) {
        if constexpr (std::is_same_v<T, Node>) {
            value = &node;
        } else {
            for (Component* component : node.Components()) {
                auto* found = dynamic_cast<T*>(component);
                if (found && --index == 0) value = found;
            }
        }
        return static_cast<bool>(value);
    });
    return true;
}

template <class T>
bool ReadValue(T& value, const ValueSource& source);

template <class List>
bool ReadList(List& list, const ValueSource& source) {
    std::vector<ValueSource> entries;
    if (source.element) {
        for (pugi::xml_node entry : source.element.children()) {
            if (entry.type() == pugi::node_element) entries.push_back({source.reader, entry.text().get(), entry});
        }
    } else {
        for (std::string_view part : Split(source.text, ',')) entries.push_back({source.reader, part, {}});
    }
    if constexpr (requires { list.resize(1); }) list.resize(entries.size());
    if (entries.size() > list.size()) return false;
    for (std::size_t i = 0; i < entries.size(); ++i) {
        const ValueSource& entry = entries[i];
        bool isEmpty = entry.text.empty() && !entry.element.first_attribute() && !entry.element.first_child();
        if (!isEmpty && !ReadValue(list[i], entry)) return false;
    }
    return true;
}

template <class T>
bool ReadValue(T& value, const ValueSource& source) {
    if constexpr (HasText<T>) {
        return FromText(source.text, value);
    } else if constexpr (HandleOf<T>::value) {
        return ReadReference(value, source);
    } else if constexpr (ListOf<T>::value) {
        return ReadList(value, source);
    } else if constexpr (ResourceOf<T>::value) {
        value = Resources::Need<typename ResourceOf<T>::Asset>(source.text);
        return true;
    } else {
        static_assert(IsRecord<T>, "This type needs FromText or Fields to stand in a template");
        if (!source.element) return false;
        source.ReadMembers(&value, RecordFields<T>());
        return true;
    }
}

template <class T>
void Redirect(T& value) {
    if constexpr (HandleOf<T>::value) {
        if (auto* original = value.Get()) value = static_cast<typename HandleOf<T>::Target*>(CopyOf(original));
    } else if constexpr (ListOf<T>::value) {
        for (auto& entry : value) Redirect(entry);
    } else if constexpr (IsRecord<T>) {
        RecordFields<T>().Redirect(&value);
    }
}

template <class T>
constexpr bool MayRefer = HandleOf<T>::value || IsRecord<T>;
template <class T>
constexpr bool MayRefer<std::vector<T>> = MayRefer<T>;
template <class T, std::size_t N>
constexpr bool MayRefer<std::array<T, N>> = MayRefer<T>;

template <class T>
constexpr ValueType TypeOf{
    [](void* value, const ValueSource& source) { return ReadValue(*static_cast<T*>(value), source); },
    [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); },
    MayRefer<T> ? +[](void* value) { Redirect(*static_cast<T*>(value)); } : nullptr,
};

}  // namespace FieldsDetail

template <class M>
void FieldList::operator()(std::string_view name, M& member) {
    auto offset = static_cast<std::size_t>(reinterpret_cast<std::byte*>(&member) - start_);
    fields_.push_back({std::string(name), offset, &FieldsDetail::TypeOf<M>});
}

}  // namespace Engine
