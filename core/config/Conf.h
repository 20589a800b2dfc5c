#pragma once

#include <string>
#include <vector>

#include "core/config/ConfigIdCount.h"
#include "core/config/Rows.h"
#include "core/config/TableEnums.h"
#include "engine/base/Fields.h"

// A configuration table: a class of its own per table, one object per row, kept
// for the whole run. A row lists its columns in the order of the packed bytes; the
// reader, the packer and its checks all follow that list. The table's name in a
// pack is the class name without "Conf", in lower case.
//
//   const ConfItem* item = ConfItem::Get(2);           // none when there is no such row
//   for (const auto& [id, track] : ConfMusic::Data) ...
//
// Columns may be int, float, double, text, an enumeration by member name,
// ConfigIdCount, and lists of int, text or ConfigIdCount. The first is always ID.
namespace Config {

template <class Row>
struct Conf {
    static inline Rows<Row> Data;
    static const Row* Get(int id) { return Data.Find(id); }
};

}  // namespace Config
