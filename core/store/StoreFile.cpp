#include "core/store/StoreFile.h"

#include <filesystem>

#include "core/utils/Scramble.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"

namespace Store {
namespace {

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

bool StoreFile::Load(const std::function<void(const std::string& text)>& read) {
    if (Try(!storeA_, read)) return true;
    if (!Try(storeA_, read)) return false;
    Engine::LogInfo("[StoreFile] Going on with the older save {}", Path(storeA_));
    storeA_ = !storeA_;  // the unusable file is the one to write over
    return true;
}

bool StoreFile::Try(bool fileA, const std::function<void(const std::string& text)>& read) const {
    std::string path = Path(fileA);
    std::error_code error;
    if (!std::filesystem::exists(path, error)) return false;
    try {
        read(Utils::Scramble(Engine::Files::Read(path), secret_));
        return true;
    } catch (const std::exception& problem) {
        Engine::LogError("[StoreFile] Save {} cannot be used: {}", path, problem.what());
        return false;
    }
}

bool StoreFile::Save(std::string_view text) {
    try {
        Engine::Files::Write(Path(storeA_), Utils::Scramble(text, secret_));
        Preferences::SetInt(flagKey_, storeA_ ? 1 : 0);
        storeA_ = !storeA_;
        return true;
    } catch (const std::exception& problem) {
        Engine::LogError("[StoreFile] The save was not written: {}", problem.what());
        return false;
    }
}

std::string StoreFile::Path(bool fileA) const {
    return Engine::Files::InData((fileA ? "Store/A" : "Store/B") + fileName_);
}

}  // namespace Store
