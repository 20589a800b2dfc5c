/*
 * Decides which manifest and which bundle files the game uses: those downloaded into the data
 * folder or those in the package. Init reads both manifests, and Reconcile then drops a downloaded
 * set that is outdated, unusable or incomplete before it fills the tables. Lookups go from asset
 * path to bundle name to the bundle's entry, whose status tells where the file lies. Downloads
 * change these entries later through UpdateBundleInfoStatus, and GiveUpPersistentManifest rebuilds
 * everything from the package.
 */
#include "core/resource/BundleDataManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <utility>

#include "core/log/Log.h"
#include "device/Profile.h"
#include "engine/base/Version.h"
#include "engine/files/Files.h"
#include "engine/files/Hash.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "engine/resource/AtlasFile.h"

namespace fs = std::filesystem;
using Engine::Files;
using Engine::Preferences;
using Log::D;

namespace Bundle::Runtime::Data {
namespace {

constexpr const char* Folder = "AssetBundle";
constexpr const char* CleanedForVersion = "UpdateBundleOfAppVersion";

std::string PackagedFile(std::string_view name) { return Files::InPackage(fmt::format("{}/{}", Folder, name)); }

bool HasItsSize(const std::string& file, const BundleInfo& info) {
    std::error_code missing;
    // The error code is filled by the call on the left, so it is tested after it. A file that does
    // not exist gives false instead of an exception.
    return fs::file_size(file, missing) == static_cast<std::uintmax_t>(info.Size) && !missing;
}

bool IsAsPromised(const std::string& file, const BundleInfo& info) {
    // The size is compared first because it is cheap; the hash needs the whole file in memory.
    if (!HasItsSize(file, info)) return false;
    try {
        return Engine::Sha256(Files::Read(file)) == info.Hash;
    } catch (const Engine::FileError& error) {
        D::Error("[BundleManager] {0}", error.what());
        return false;
    }
}

// On a full disk the game starts all the same, and cleans up again the next time.
void NoteCleaned(const std::string& version) {
    try {
        Preferences::SetText(CleanedForVersion, version);
    } catch (const Engine::FileError& error) {
        D::Error("[BundleManager] {0}", error.what());
    }
}

// Content decides what the game does: it comes over a safe line, or from a server on this machine.
bool IsSafe(const std::string& url) {
    std::string host = Engine::HttpCall{.url = url}.Host();
    return url.starts_with("https://") || (url.starts_with("http://") && (host == "localhost" || host == "127.0.0.1"));
}

}  // namespace

// Must run before Reconcile, which relies on the manifests and on the packaged hashes collected
// here. A manifest that cannot be read is logged and stays unset.
void BundleDataManager::Init(EBundleRuntimeEnv env) {
    env_ = env;
    try {
        streamingManifest_ = Manifest::Read(Files::Read(PackagedFile(ManifestName())));
        for (const BundleInfo& info : streamingManifest_->BundleInfos) packagedHashes_[info.BundleName] = info.Hash;
    } catch (const std::exception& error) {
        D::Error("[BundleManager] Reading streamingAssets manifest fail. {0}: {1}", PackagedFile(ManifestName()), error.what());
    }
    std::string file = PersistentFile(ManifestName());
    // Having no downloaded manifest is normal, so it is not logged.
    if (std::error_code ignored; !fs::exists(file, ignored)) return;
    try {
        persistentManifest_ = Manifest::Read(Files::Read(file));
    } catch (const std::exception& error) {
        D::Error("[BundleManager] Reading persistent manifest failed. Error {0}: {1}", file, error.what());
    }
}

void BundleDataManager::Reconcile() {
    const std::string& version = Device::Profile::Current().applicationVersion;
    // Without a stored version "0.0.1" stands in, so a first start of 1.3.0 counts as new. With
    // 1.3.0 stored, starting 1.3.0 or 1.2.0 does not.
    bool isNewApplication =
        Engine::Version::Parse(Preferences::GetText(CleanedForVersion, "0.0.1")) < Engine::Version::Parse(version);
    bool isUnusable = persistentManifest_ && streamingManifest_ && !persistentManifest_->CanReplace(*streamingManifest_);
    if (isNewApplication || isUnusable) {
        DeletePersistentManifest();
        DeleteUselessBundle();
        NoteCleaned(version);
    }
    // The automatic download then finds the server's set new again, and fetches what is missing.
    if (persistentManifest_ && !IsPersistentSetWhole()) DeletePersistentManifest();
    // Comes after the decisions above, because LocalManifest picks the downloaded manifest
    // whenever it is still set.
    InitBundleInfo();
    CheckPackage();
}

// There is nothing to take in the place of a damaged one, so what can be read of it is used. Those of events are large and wait.
void BundleDataManager::CheckPackage() const {
    for (const auto& [name, bundle] : allBundles_) {
        if (bundle.FileStatus != BundleFileStatus::InPackage || bundle.Info.IsManualOnly ||
            IsAsPromised(FileOf(bundle), bundle.Info))
            continue;
        D::Error("[BundleManager] {0} is not what the manifest says", FileOf(bundle));
    }
}

// It was stored when all its bundles were here.
bool BundleDataManager::IsPersistentSetWhole() const {
    // The caller must have made sure that there is a downloaded manifest. A bundle that is not in
    // the data folder still counts as present if the package holds the same content.
    for (const BundleInfo& info : persistentManifest_->BundleInfos) {
        if (info.IsManualOnly || info.IsRemoteOnly || CheckBundleFileStatus(info) != BundleFileStatus::NeedDownload) continue;
        D::Error("[BundleManager] {0} is missing or damaged; the packaged bundles are used", PersistentFile(info.BundleName));
        return false;
    }
    return true;
}

void BundleDataManager::InitBundleInfo() {
    const Manifest& manifest = LocalManifest();
    for (const BundleInfo& info : manifest.BundleInfos) {
        // The test spares a repeated name the hashing in CheckBundleFileStatus; TakeIn would
        // ignore its entry anyway.
        if (!allBundles_.contains(info.BundleName)) TakeIn(info, CheckBundleFileStatus(info));
    }
    // The downloaded manifest has been taken in by now, so its entries win and the package only
    // fills gaps.
    if (persistentManifest_ && streamingManifest_) KeepPackagedAssets();
    bundleVersion_ = manifest.BundleVersion;
    bundleCode_ = manifest.BundleCode;
    hasInit_ = true;
}

// This application may ask for all that it came with, and cannot even start without some of it.
void BundleDataManager::KeepPackagedAssets() {
    for (const BundleInfo& info : streamingManifest_->BundleInfos) {
        // One lost path is enough, since TakeIn goes through all paths of the bundle and skips
        // those already known.
        auto lost = std::ranges::find_if(info.Addressables, [this](const std::string& path) { return !assets_.contains(path); });
        if (lost == info.Addressables.end()) continue;
        D::Error("[BundleManager] {0} lacks {1}; the packaged one is used", PersistentFile(ManifestName()), *lost);
        TakeIn(info, CheckBundleFileStatus(info));
    }
}

// Of bundles and of assets the first entry counts.
void BundleDataManager::TakeIn(const BundleInfo& info, BundleFileStatus status) {
    // The bundle is entered before its paths, so each bundle name found in assets_ has an entry in
    // allBundles_. Exist relies on this.
    allBundles_.emplace(info.BundleName, BundleInfoEx{info, status});
    for (const std::string& path : info.Addressables) {
        // A path listed by bundles X and then Y stays with X, and appears just once in
        // assetOrder_.
        if (!assets_.emplace(path, info.BundleName).second) continue;
        assetOrder_.push_back(path);
        if (path.ends_with(Engine::AtlasFile::Ending)) TakeInAtlas(info, path);
    }
}

// Atlases are looked up by file name without folder and ending, so two of the same name in
// different folders collide. The second is logged and its dependencies are not assigned.
void BundleDataManager::TakeInAtlas(const BundleInfo& info, const std::string& path) {
    std::string name = fs::path(path).stem();
    if (!atlasPaths_.emplace(name, path).second) return D::Error("[BundleManager] Atlas with the same name: {0}", name);
    for (const std::string& dependency : info.Dependencies) {
        // emplace gives back the entry whether it is new or old, so a different owner means that
        // another atlas bundle claimed the dependency first.
        const std::string& owner = atlasBundles_.emplace(dependency, info.BundleName).first->second;
        if (owner != info.BundleName) D::Error("[BundleManager] {0} belongs to the atlas in {1} already", dependency, owner);
    }
}

const Manifest& BundleDataManager::LocalManifest() const {
    // Without any manifest the tables are filled from this empty one, and lookups find nothing.
    static const Manifest none;
    return persistentManifest_ ? *persistentManifest_ : streamingManifest_ ? *streamingManifest_ : none;
}

// The pointer leads into assets_ and must not be kept across GiveUpPersistentManifest, which
// clears the table.
const std::string* BundleDataManager::Find(std::string_view path) const {
    auto asset = assets_.find(path);
    if (asset != assets_.end()) return &asset->second;
    LogUnknown(path);
    return nullptr;
}

void BundleDataManager::LogUnknown(std::string_view name) const {
    if (hasInit_) D::Error("[BundleManager] Bundle {0} is not in map.", name);
    else D::Error("[BundleManager] Manager is not init.");
}

std::string BundleDataManager::GetBundleName(std::string_view path) const {
    const std::string* bundle = Find(path);
    return bundle ? *bundle : "";
}

// Lists dependencies before the bundles that need them, so the order suits loading. If A needs B
// and C, and both need D, the result is D, B, D, C, A: a shared bundle is listed once for each way
// that leads to it.
std::vector<std::string> BundleDataManager::WithDependencies(const std::string& bundleName) const {
    std::vector<std::string> way, all;
    AddWithDependencies(bundleName, way, all);
    return all;
}

// No manifest has a circle, but the entries of two may make one together.
void BundleDataManager::AddWithDependencies(const std::string& bundleName, std::vector<std::string>& way,
                                            std::vector<std::string>& all) const {
    // Only the way from the start down to here is searched, so D in two branches is no circle. If
    // A needs B and B needs A, the second A is left out and the result is B, A.
    if (std::ranges::find(way, bundleName) != way.end())
        return D::Error("[BundleManager] Bundle {0} depends on itself", bundleName);
    if (const BundleInfoEx* bundle = TryGetBundleInfoEx(bundleName)) {
        way.push_back(bundleName);
        for (const std::string& dependency : bundle->Info.Dependencies) AddWithDependencies(dependency, way, all);
        way.pop_back();
    }
    // A name without an entry is listed too, so the caller has to deal with it.
    all.push_back(bundleName);
}

bool BundleDataManager::Exist(std::string_view path, bool checkFile) const {
    const std::string* name = Find(path);
    // Without checkFile it is enough that the manifest knows the asset, even if its bundle has yet
    // to be downloaded.
    if (!name || !checkFile) return name != nullptr;
    return TryGetBundleInfoEx(*name)->FileStatus != BundleFileStatus::NeedDownload;
}

// Goes through assetOrder_ to give the paths in the order in which they were taken in. An empty
// prefix matches all of them.
std::vector<std::string> BundleDataManager::GetAssetPathsByFolder(std::string_view prefix) const {
    std::vector<std::string> found;
    for (const std::string& path : assetOrder_) {
        if (path.starts_with(prefix)) found.push_back(path);
    }
    return found;
}

// Says nothing about an unknown name, unlike Find. The pointer ends with the entry when
// GiveUpPersistentManifest clears the table.
const BundleInfoEx* BundleDataManager::TryGetBundleInfoEx(std::string_view bundleName) const {
    auto bundle = allBundles_.find(bundleName);
    return bundle == allBundles_.end() ? nullptr : &bundle->second;
}

// Only the direct dependencies; WithDependencies follows them further down.
std::vector<std::string> BundleDataManager::GetDependenciesBundles(std::string_view bundleName) const {
    if (const BundleInfoEx* bundle = TryGetBundleInfoEx(bundleName)) return bundle->Info.Dependencies;
    LogUnknown(bundleName);
    return {};
}

std::string BundleDataManager::GetAtlasPath(std::string_view atlasName) const {
    auto path = atlasPaths_.find(atlasName);
    return path == atlasPaths_.end() ? "" : path->second;
}

std::string BundleDataManager::GetAtlasBundleNameBySpriteBundleName(std::string_view spriteBundleName) const {
    auto bundle = atlasBundles_.find(spriteBundleName);
    return bundle == atlasBundles_.end() ? "" : bundle->second;
}

BundleFileStatus BundleDataManager::CheckBundleFileStatus(const BundleInfo& info) const {
    std::string file = PersistentFile(info.BundleName);
    // Manual-only bundles are judged by size here, which leaves their hash to Confirm. A good file
    // in the data folder goes before the packaged one.
    bool isHere = info.IsManualOnly ? HasItsSize(file, info) : IsAsPromised(file, info);
    return isHere ? BundleFileStatus::Downloaded : StatusInPackage(info);
}

// The name must be in the table, as the result of the search is used untested. Call it before
// using a downloaded file: the first call hashes the file, later ones rely on the remembered
// result.
bool BundleDataManager::Confirm(std::string_view bundleName) {
    BundleInfoEx& bundle = allBundles_.find(bundleName)->second;
    // The flag is set only if the status is Downloaded, because the right side is not evaluated
    // otherwise.
    bool isNew = bundle.FileStatus == BundleFileStatus::Downloaded && !std::exchange(bundle.IsConfirmed, true);
    if (isNew && !IsAsPromised(FileOf(bundle), bundle.Info)) {
        D::Error("[BundleManager] {0} is damaged", FileOf(bundle));
        // A damaged download falls back to the packaged file if that has the same hash, and
        // otherwise has to be downloaded again.
        bundle.FileStatus = StatusInPackage(bundle.Info);
    }
    return bundle.FileStatus != BundleFileStatus::NeedDownload;
}

BundleFileStatus BundleDataManager::StatusInPackage(const BundleInfo& info) const {
    auto packaged = packagedHashes_.find(info.BundleName);
    // The name alone is not enough, since a downloaded manifest may list newer content under it.
    // With hash "a1" in the package and "b2" wanted, the answer is NeedDownload.
    bool isInPackage = !info.IsRemoteOnly && packaged != packagedHashes_.end() && packaged->second == info.Hash;
    return isInPackage ? BundleFileStatus::InPackage : BundleFileStatus::NeedDownload;
}

void BundleDataManager::UpdateBundleInfoStatus(const BundleInfo& info, BundleFileStatus status) {
    auto bundle = allBundles_.find(info.BundleName);
    if (bundle == allBundles_.end()) {
        TakeIn(info, status);
        return;
    }
    // Only these values change; the asset paths and dependencies of a known bundle stay as they
    // were taken in.
    bundle->second.Info.Size = info.Size;
    bundle->second.Info.Hash = info.Hash;
    bundle->second.FileStatus = status;
    bundle->second.IsConfirmed = true;  // the download has compared it
}

bool BundleDataManager::SaveServerManifestToPersistent(std::string_view content, const Manifest& manifest) {
    std::string path = PersistentFile(ManifestName());
    try {
        // The file is written before the member is set, so a failed write leaves the manifest in
        // memory as it was.
        Files::Write(path, content);
        persistentManifest_ = manifest;
        return true;
    } catch (const std::exception& error) {
        D::Error("[BundleManager] Writing manifest failed. Path {0}. Error {1}", path, error.what());
        return false;
    }
}

bool BundleDataManager::GiveUpPersistentManifest() {
    // False tells the caller that the packaged set is in use already and there is nothing further
    // to fall back to.
    if (!persistentManifest_) return false;
    D::Error("[BundleManager] The set of {0} cannot be used; the packaged bundles are", PersistentFile(ManifestName()));
    DeletePersistentManifest();
    // The tables must be emptied because TakeIn keeps first entries, so the old ones would win
    // over the packaged ones.
    allBundles_.clear();
    assets_.clear();
    assetOrder_.clear();
    atlasPaths_.clear();
    atlasBundles_.clear();
    InitBundleInfo();
    return true;
}

void BundleDataManager::DeletePersistentManifest() {
    std::error_code ignored;
    fs::remove(PersistentFile(ManifestName()), ignored);
    // Happens even if the file could not be removed, so this run uses the package in any case.
    persistentManifest_.reset();
}

void BundleDataManager::DeleteUselessBundle() const {
    std::error_code ignored;
    // If the folder does not exist, the iterator is at its end at once and nothing happens.
    for (const auto& entry : fs::directory_iterator(Files::InData(Folder), ignored)) {
        // Compares names only. A kept file with old content is caught later by the hash check.
        if (!packagedHashes_.contains(entry.path().filename().string())) fs::remove(entry.path(), ignored);
    }
}

void BundleDataManager::DeleteBundle(std::string_view bundleName) const {
    // With an empty name the path would be that of the folder itself.
    if (bundleName.empty()) {
        D::Error("[BundleManager] Failed to delete non-existent bundle.");
        return;
    }
    std::error_code ignored;
    fs::remove(PersistentFile(bundleName), ignored);
}

std::string BundleDataManager::FileOf(const BundleInfoEx& bundle) {
    const std::string& name = bundle.Info.BundleName;
    // NeedDownload gets the packaged path too, so the status has to be looked at first.
    return bundle.FileStatus == BundleFileStatus::Downloaded ? PersistentFile(name) : PackagedFile(name);
}

std::string BundleDataManager::PersistentFile(std::string_view name) { return Files::InData(fmt::format("{}/{}", Folder, name)); }

std::string BundleDataManager::BundleUrl() const {
    const BundleSettings& settings = BundleSettings::Get();
    const char* segment = env_ == EBundleRuntimeEnv::Debug ? "debug" : "release";
    std::string url =
        fmt::format("{}/{}/bundle/{}/Android/{}", settings.Host, settings.ProjectName, segment, settings.Android.BundleVersion);
    // IsSafe looks at how the whole address begins, so the Host setting must include the scheme. A
    // refused address comes back as empty text.
    if (IsSafe(url)) return url;
    D::Error("[BundleManager] {0} is no safe address", url);
    return "";
}

}  // namespace Bundle::Runtime::Data
