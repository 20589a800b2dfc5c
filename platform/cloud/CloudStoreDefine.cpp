/*
 * Checks a summary against the save it came with and tells a real copy from an empty one.
 */
#include "platform/cloud/CloudStoreDefine.h"

#include <fmt/format.h>

#include "core/store/StoreRoot.h"
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/CommonData.h"

namespace Data::CloudStore {

bool AbstractData::IsOf(const Store::StoreRoot& save) const {
    // TotalTime is left out, as it is the time of the summary, not of the save.
    return GameVersion.value_or("") == save.Common.GameVersion && DataVersionCode == save.Common.DataVersionCode &&
           Process == save.Analyze.TotalCount;
}

std::string AbstractData::Text() const {
    return fmt::format("version {},GameVersion {}, Process {}， Code : {}", Version.value_or(""), GameVersion.value_or(""),
                       Process, DataVersionCode);
}

// Without text but with 3 games it isn't empty.
bool StoreData::IsEmpty() const { return store_content.empty() && (!store_abstract || store_abstract->Process == 0); }

}  // namespace Data::CloudStore
