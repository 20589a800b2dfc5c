/*
 * Works on the members of an object through its address plus each field's offset, and leaves the
 * copying or redirecting to the field's type.
 */
#include "engine/scene/Fields.h"

#include <algorithm>

#include "engine/scene/TemplateReader.h"

namespace Engine {

void ValueSource::ReadMembers(void* object, const FieldList& fields) const { reader.ReadMembers(object, fields, element); }

void ValueSource::Refer(std::function<bool(Node& found, int index)> found) const { reader.Refer(text, std::move(found)); }

const Field* FieldList::Find(std::string_view name) const {
    auto found = std::find_if(fields_.begin(), fields_.end(), [name](const Field& field) { return field.name == name; });
    return found == fields_.end() ? nullptr : &*found;
}

// Both must point to the base from which the list was measured: for a component its Component
// part, or the offsets miss the members.
void FieldList::Copy(void* to, const void* from) const {
    for (const Field& field : fields_) {
        field.type->copy(static_cast<std::byte*>(to) + field.offset, static_cast<const std::byte*>(from) + field.offset);
    }
}

void FieldList::Redirect(void* object) const {
    for (const Field& field : fields_) {
        // Null for a type without handles, such as a number.
        if (field.type->redirect) field.type->redirect(static_cast<std::byte*>(object) + field.offset);
    }
}

}  // namespace Engine
