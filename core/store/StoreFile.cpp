#include "core/store/StoreFile.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <vector>

#include "core/utils/Scramble.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Hash.h"
#include "engine/files/Preferences.h"

namespace Store {
namespace {

// One wrong letter in a name would cost a whole record and leave a text that reads well. So
// the first member of the object is the hash of all that follows it; readers pass over it.
constexpr std::string_view SealStart = R"({"Seal":")", SealEnd = R"(",)";
constexpr std::size_t SealSize = SealStart.size() + 64 + SealEnd.size();

std::string Sealed(std::string_view json) {
    std::string_view members = json.substr(1);
    return fmt::format("{}{}{}{}", SealStart, Engine::Sha256(members), SealEnd, members);
}

// A text without a seal has promised nothing.
bool IsAltered(std::string_view text) {
    if (!text.starts_with(SealStart)) return false;
    return text.size() < SealSize || !text.substr(SealStart.size()).starts_with(Engine::Sha256(text.substr(SealSize)));
}

// Decides when the preferences are lost. A missing file is older than any other.
bool IsYounger(const std::string& one, const std::string& other) {
    std::error_code missing;
    return std::filesystem::last_write_time(one, missing) > std::filesystem::last_write_time(other, missing);
}

}  // namespace

using Engine::Preferences;

StoreFile::StoreFile(std::string fileName, std::string_view secret)
    : fileName_(std::move(fileName)), flagKey_("Store" + fileName_), secret_(secret) {
    storeA_ = Preferences::Has(flagKey_) ? Preferences::GetInt(flagKey_) == 0 : !IsYounger(Path(true), Path(false));
}

bool StoreFile::Load(const Reader& read) {
    std::vector<std::pair<bool, std::string>> altered;  // by file
    for (bool fileA : {!storeA_, storeA_}) {
        std::optional<std::string> text = ReadText(fileA);
        if (!text) continue;
        if (IsAltered(*text)) {
            Engine::LogError("[StoreFile] Save {} cannot be used: it is not what was written", Path(fileA));
            altered.emplace_back(fileA, std::move(*text));
        } else if (Try(fileA, *text, read)) {
            return true;
        }
    }
    // A save with a wrong letter in it is still better than none.
    return std::ranges::any_of(altered, [&](const auto& save) { return Try(save.first, save.second, read); });
}

std::optional<std::string> StoreFile::ReadText(bool fileA) const {
    std::error_code error;
    bool isPromised = fileA != storeA_ && Preferences::Has(flagKey_);
    if (!isPromised && !std::filesystem::exists(Path(fileA), error)) return std::nullopt;
    try {
        return Utils::Scramble(Engine::Files::Read(Path(fileA)), secret_);
    } catch (const std::exception& problem) {
        Engine::LogError("[StoreFile] Save {} cannot be used: {}", Path(fileA), problem.what());
        return std::nullopt;
    }
}

bool StoreFile::Try(bool fileA, const std::string& text, const Reader& read) {
    try {
        read(text);
    } catch (const std::exception& problem) {
        Engine::LogError("[StoreFile] Save {} cannot be used: {}", Path(fileA), problem.what());
        return false;
    }
    if (fileA == storeA_) Engine::LogInfo("[StoreFile] Going on with the older save {}", Path(fileA));
    storeA_ = !fileA;  // never over the one that served
    return true;
}

// The flag names a file only when that is on the disk for good.
bool StoreFile::Save(std::string_view json) {
    try {
        Engine::Files::Write(Path(storeA_), Utils::Scramble(Sealed(json), secret_));
        Preferences::SetInt(flagKey_, storeA_ ? 1 : 0);
        storeA_ = !storeA_;
        return true;
    } catch (const std::exception& problem) {
        Engine::LogError("[StoreFile] The save was not written: {}", problem.what());
        return false;
    }
}

std::string StoreFile::Path(bool fileA) const { return Engine::Files::InData((fileA ? "Store/A" : "Store/B") + fileName_); }

}  // namespace Store
