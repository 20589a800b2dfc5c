#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/Fields.h"

namespace Store {
class StoreRoot;
}

// A save as it travels: the whole of it as text and, beside it, what two copies are compared by.
// The names of the members are those of the backend.
namespace Data::CloudStore {

struct CloudStoreDefine {
    static constexpr const char* StorePath = "store";
    static constexpr const char* Platform = "android";
};

// Texts are absent in the copy that wipes an account.
struct AbstractData {
    std::optional<std::string> Version;      // of the save's format
    std::optional<std::string> GameVersion;  // that wrote the save
    std::int32_t DataVersionCode = 0;        // counts the uploads
    std::int64_t TotalTime = 0;              // when this was written, in seconds of local time
    std::int32_t Process = 0;                // games played
    FIELDS(Version, GameVersion, DataVersionCode, TotalTime, Process)

    bool IsOf(const Store::StoreRoot& save) const;
    std::string Text() const;  // for the log
};

// A copy that an account has, and that the player knows.
struct KnownCopy {
    std::int32_t DataVersionCode = 0;
    std::int64_t TotalTime = 0;
    bool IsGivenUp = false;  // he has decided against it
    FIELDS(DataVersionCode, TotalTime, IsGivenUp)

    bool operator==(const KnownCopy&) const = default;
    bool Is(const AbstractData& copy) const { return DataVersionCode == copy.DataVersionCode && TotalTime == copy.TotalTime; }
};

struct StoreData {
    std::string os_type = CloudStoreDefine::Platform;
    std::optional<AbstractData> store_abstract;
    std::string store_content;
    FIELDS(os_type, store_abstract, store_content)

    bool IsEmpty() const;  // an account that has no save, or has none any more
};

// Whose copy is asked for. The backend's client hands it back with the answer.
enum class AuthUserType {
    Last,  // that of the account before this one
    Current
};

enum class ManuallySignInType { None, Facebook, Apple };

// What becomes of the copy on this device.
enum class UploadStoreType { NoNeedUpload, UploadStore, NeedChoose, NeedUpdateGame };

enum class PostResultType { NoNetworkOrNoLogin, Success, HttpError };

}  // namespace Data::CloudStore
