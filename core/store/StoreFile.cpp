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
            ContentOf(fileA) = Content::Useless;
            altered.emplace_back(fileA, std::move(*text));
        } else if (Try(fileA, *text, read)) {
            return true;
        }
    }
    // A save with a wrong letter in it is still better than none.
    return std::ranges::any_of(altered, [&](const auto& save) { return Try(save.first, save.second, read); });
}

std::optional<std::string> StoreFile::ReadText(bool fileA) {
    std::error_code error;
    bool isPromised = fileA != storeA_ && Preferences::Has(flagKey_);
    if (!std::filesystem::exists(Path(fileA), error) && !error && !isPromised) return std::nullopt;
    try {
        return Utils::Scramble(Engine::Files::Read(Path(fileA)), secret_);
    } catch (const std::exception& problem) {
        Engine::LogError("[StoreFile] Save {} cannot be used: {}", Path(fileA), problem.what());
        if (std::filesystem::exists(Path(fileA), error) || error) ContentOf(fileA) = Content::Unread;
        return std::nullopt;
    }
}

bool StoreFile::Try(bool fileA, const std::string& text, const Reader& read) {
    try {
        read(text);
    } catch (const std::exception& problem) {
        Engine::LogError("[StoreFile] Save {} cannot be used: {}", Path(fileA), problem.what());
        ContentOf(fileA) = Content::Useless;
        return false;
    }
    if (fileA == storeA_) Engine::LogInfo("[StoreFile] Going on with the older save {}", Path(fileA));
    ContentOf(fileA) = Content::Known;
    storeA_ = !fileA;  // never over the one that served
    return true;
}

// The flag names a file only when that is on the disk for good.
bool StoreFile::Save(std::string_view json) {
    if (ContentOf(storeA_) == Content::Unread) storeA_ = !storeA_;
    try {
        if (ContentOf(storeA_) == Content::Unread) throw Engine::FileError("there is one that cannot be read");
        std::string text = Utils::Scramble(Sealed(json), secret_);
        if (ContentOf(storeA_) == Content::Useless) MoveAside(storeA_);
        Engine::Files::Write(Path(storeA_), text);
        if (SetFlag()) storeA_ = !storeA_;
        else if (ContentOf(!storeA_) != Content::Unread) Engine::Files::Write(Path(!storeA_), text);
        return true;
    } catch (const std::exception& problem) {
        Engine::LogError("[StoreFile] The save was not written: {}", problem.what());
        return false;
    }
}

// Without it the next start takes the file that the old flag names, so that one must have the newest text, too.
bool StoreFile::SetFlag() {
    try {
        Preferences::SetInt(flagKey_, storeA_ ? 1 : 0);
        return true;
    } catch (const Engine::FileError& error) {
        Engine::LogError("[StoreFile] Which save is the newest was not noted: {}", error.what());
        return false;
    }
}

// Somebody may still get something out of it.
void StoreFile::MoveAside(bool fileA) {
    std::string path = Path(fileA), kept = path + ".damaged";
    for (int number = 2; std::filesystem::exists(kept); ++number) kept = fmt::format("{}.damaged{}", path, number);
    std::filesystem::rename(path, kept);
    ContentOf(fileA) = Content::Known;
}

std::string StoreFile::Path(bool fileA) const { return Engine::Files::InData((fileA ? "Store/A" : "Store/B") + fileName_); }

}  // namespace Store
