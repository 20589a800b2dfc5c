#include "platform/cloud/CloudStoreDefine.h"

#include <fmt/format.h>

namespace Data::CloudStore {

std::string AbstractData::Text() const {
    return fmt::format("version {},GameVersion {}, Process {}， Code : {}", Version.value_or(""), GameVersion.value_or(""),
                       Process, DataVersionCode);
}

bool StoreData::IsEmpty() const { return store_content.empty() && (!store_abstract || store_abstract->Process == 0); }

}  // namespace Data::CloudStore
