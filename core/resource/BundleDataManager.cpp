#include "core/resource/BundleDataManager.h"

#include <fmt/format.h>

#include <filesystem>

#include "core/log/Log.h"
#include "device/Profile.h"
#include "engine/base/Version.h"
#include "engine/files/Files.h"
#include "engine/files/Hash.h"
#include "engine/files/Preferences.h"

namespace fs = std::filesystem;
using Engine::Files;
using Engine::Preferences;
using Log::D;

namespace Bundle::Runtime::Data {
namespace {

constexpr const char* Folder = "AssetBundle";
constexpr const char* CleanedForVersion = "UpdateBundleOfAppVersion";

std::string PackagedFile(std::string_view name) { return Files::InPackage(fmt::format("{}/{}", Folder, name)); }

}  // namespace

void BundleDataManager::Init() {
    try {
        streamingManifest_ = Manifest::Read(Files::Read(PackagedFile(ManifestName)));
        for (const BundleInfo& info : streamingManifest_->BundleInfos) packagedHashes_[info.BundleName] = info.Hash;
    } catch (const std::exception& error) {
        D::Error("[BundleManager] Reading streamingAssets manifest fail. {0}", error.what());
    }
    if (!fs::exists(PersistentFile(ManifestName))) return;
    try {
        persistentManifest_ = Manifest::Read(Files::Read(PersistentFile(ManifestName)));
    } catch (const std::exception& error) {
        D::Error("[BundleManager] Reading persistent manifest failed. Error {0}", error.what());
    }
}

void BundleDataManager::Reconcile() {
    const std::string& version = Device::Profile::Current().applicationVersion;
    bool isNewApplication = Engine::Version::Parse(Preferences::GetText(CleanedForVersion, "0.0.1")) < Engine::Version::Parse(version);
    bool isUnusable = persistentManifest_ && streamingManifest_ && !persistentManifest_->CanReplace(*streamingManifest_);
    if (isNewApplication || isUnusable) {
        DeletePersistentManifest();
        DeleteUselessBundle();
        Preferences::SetText(CleanedForVersion, version);
    }
    InitBundleInfo();
}

void BundleDataManager::InitBundleInfo() {
    const Manifest& manifest = LocalManifest();
    for (const BundleInfo& info : manifest.BundleInfos) TakeIn(info, CheckBundleFileStatus(info));
    bundleVersion_ = manifest.BundleVersion;
    bundleCode_ = manifest.BundleCode;
    hasInit_ = true;
}

void BundleDataManager::TakeIn(const BundleInfo& info, BundleFileStatus status) {
    if (!allBundles_.emplace(info.BundleName, BundleInfoEx{info, status}).second) return;
    for (const std::string& path : info.Addressables) {
        if (assets_.emplace(path, info.BundleName).second) assetOrder_.push_back(path);
    }
}

const Manifest& BundleDataManager::LocalManifest() const {
    static const Manifest none;
    return persistentManifest_ ? *persistentManifest_ : streamingManifest_ ? *streamingManifest_ : none;
}

const std::string* BundleDataManager::Find(std::string_view path) const {
    if (!hasInit_) {
        D::Error("[BundleManager] Manager is not init.");
        return nullptr;
    }
    auto asset = assets_.find(path);
    if (asset != assets_.end()) return &asset->second;
    D::Error("[BundleManager] Bundle {0} is not in map.", path);
    return nullptr;
}

std::string BundleDataManager::GetBundleName(std::string_view path) const {
    const std::string* bundle = Find(path);
    return bundle ? *bundle : "";
}

const std::vector<std::string>& BundleDataManager::GetDependenciesBundles(std::string_view bundleName) const {
    static const std::vector<std::string> none;
    if (const BundleInfoEx* bundle = TryGetBundleInfoEx(bundleName)) return bundle->Info.Dependencies;
    if (hasInit_) D::Error("[BundleManager] Bundle {0} is not in map.", bundleName);
    else D::Error("[BundleManager] Manager is not init.");
    return none;
}

bool BundleDataManager::Exist(std::string_view path, bool checkFile) const {
    const std::string* name = Find(path);
    if (!name || !checkFile) return name != nullptr;
    return TryGetBundleInfoEx(*name)->FileStatus != BundleFileStatus::NeedDownload;
}

std::vector<std::string> BundleDataManager::GetAssetPathsByFolder(std::string_view prefix) const {
    std::vector<std::string> found;
    for (const std::string& path : assetOrder_) {
        if (path.starts_with(prefix)) found.push_back(path);
    }
    return found;
}

const BundleInfoEx* BundleDataManager::TryGetBundleInfoEx(std::string_view bundleName) const {
    auto bundle = allBundles_.find(bundleName);
    return bundle == allBundles_.end() ? nullptr : &bundle->second;
}

BundleFileStatus BundleDataManager::CheckBundleFileStatus(const BundleInfo& info) const {
    std::string file = PersistentFile(info.BundleName);
    std::error_code missing;
    if (fs::file_size(file, missing) == static_cast<std::uintmax_t>(info.Size) && !missing) {
        std::string bytes = Files::Read(file);
        if (Engine::Sha256(bytes) == info.Hash) return BundleFileStatus::Downloaded;
    }
    auto packaged = packagedHashes_.find(info.BundleName);
    bool isInPackage = !info.IsRemoteOnly && packaged != packagedHashes_.end() && packaged->second == info.Hash;
    return isInPackage ? BundleFileStatus::InPackage : BundleFileStatus::NeedDownload;
}

void BundleDataManager::UpdateBundleInfoStatus(const BundleInfo& info, BundleFileStatus status) {
    auto bundle = allBundles_.find(info.BundleName);
    if (bundle == allBundles_.end()) {
        TakeIn(info, status);
        return;
    }
    bundle->second.Info.Size = info.Size;
    bundle->second.Info.Hash = info.Hash;
    bundle->second.FileStatus = status;
}

bool BundleDataManager::SaveServerManifestToPersistent(std::string_view content, const Manifest& manifest) {
    std::string path = PersistentFile(ManifestName);
    try {
        Files::Write(path, content);
        persistentManifest_ = manifest;
        return true;
    } catch (const std::exception& error) {
        D::Error("[BundleManager] Writing manifest failed. Path {0}. Error {1}", path, error.what());
        return false;
    }
}

void BundleDataManager::DeletePersistentManifest() {
    std::error_code ignored;
    fs::remove(PersistentFile(ManifestName), ignored);
    persistentManifest_.reset();
}

void BundleDataManager::DeleteUselessBundle() const {
    std::error_code ignored;
    for (const auto& entry : fs::directory_iterator(Files::InData(Folder), ignored)) {
        if (!packagedHashes_.contains(entry.path().filename().string())) fs::remove(entry.path(), ignored);
    }
}

void BundleDataManager::DeleteBundle(std::string_view bundleName) const {
    if (bundleName.empty()) {
        D::Error("[BundleManager] Failed to delete non-existent bundle.");
        return;
    }
    std::error_code ignored;
    fs::remove(PersistentFile(bundleName), ignored);
}

std::string BundleDataManager::FileOf(const BundleInfoEx& bundle) {
    const std::string& name = bundle.Info.BundleName;
    return bundle.FileStatus == BundleFileStatus::Downloaded ? PersistentFile(name) : PackagedFile(name);
}

std::string BundleDataManager::PersistentFile(std::string_view name) { return Files::InData(fmt::format("{}/{}", Folder, name)); }

std::string BundleDataManager::BundleUrl() {
    const BundleSettings& settings = BundleSettings::Get();
    return fmt::format("{}/{}/bundle/release/Android/{}", settings.Host, settings.ProjectName, settings.Android.BundleVersion);
}

}  // namespace Bundle::Runtime::Data
