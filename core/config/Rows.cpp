/*
 * Does the map work for all tables on untyped pointers; the deleter in each Owned knows the class
 * of its row.
 */
#include "core/config/Rows.h"

namespace Config {

AnyRows::AnyRows() = default;
AnyRows::~AnyRows() = default;

void* AnyRows::FindAny(int id) const {
    const Owned* row = rows_.Find(id);
    return row ? row->get() : nullptr;
}

void AnyRows::Put(int id, Owned row) { rows_.Set(id, std::move(row)); }
void AnyRows::Remove(int id) { rows_.Remove(id); }
void AnyRows::Reserve(int count) { rows_.Reserve(count); }
void AnyRows::Clear() { rows_.Clear(); }

}  // namespace Config
