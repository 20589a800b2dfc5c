#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>

#include "core/resource/BundleManifest.h"

// Knows every bundle: what it holds, what it depends on, and whether it lies in
// the package, was downloaded, or is still to come. Reads the manifest of the
// package and the newest downloaded one; the loader and the downloader ask here.
namespace Bundle::Runtime::Data {

enum class BundleFileStatus { InPackage, Downloaded, NeedDownload };

struct BundleInfoEx {
    BundleInfo Info;
    BundleFileStatus FileStatus = BundleFileStatus::InPackage;
    bool IsConfirmed = false;  // its content was compared with what the manifest promises
};

class BundleDataManager {
public:
    std::set<std::string, std::less<>> Unwritten;  // bundles whose last download came, and could not be kept

    void Init(EBundleRuntimeEnv env);  // reads both manifests

    // Clears out what belongs to an older application or an unusable downloaded manifest, then builds the maps.
    void Reconcile();
    bool HasInit() const { return hasInit_; }

    // The empty text, after a log line, when it is not known.
    std::string GetBundleName(std::string_view path) const;
    // All that must be loaded for it, in that order: the bundle itself is the last, one that is needed twice stands twice.
    std::vector<std::string> WithDependencies(const std::string& bundleName) const;
    // Whether the manifest lists the asset; with `checkFile` also whether its bundle is there.
    bool Exist(std::string_view path, bool checkFile) const;
    std::vector<std::string> GetAssetPathsByFolder(std::string_view prefix) const;
    const BundleInfoEx* TryGetBundleInfoEx(std::string_view bundleName) const;
    std::vector<std::string> GetDependenciesBundles(std::string_view bundleName) const;  // the direct ones

    // Both are empty when there is none.
    std::string GetAtlasPath(std::string_view atlasName) const;  // "Shells" is "AtlasRemote/Shells.spriteatlas"
    std::string GetAtlasBundleNameBySpriteBundleName(std::string_view spriteBundleName) const;

    // A downloaded copy counts only with the size and the hash that the manifest promises. Of those that
    // events bring, which are many and large, only the size is looked at until they are used.
    BundleFileStatus CheckBundleFileStatus(const BundleInfo& info) const;
    // Whether a known bundle can be opened. A damaged one is fetched again like one that never came.
    bool Confirm(std::string_view bundleName);
    // An unlisted bundle is taken in with its assets and can be loaded at once.
    void UpdateBundleInfoStatus(const BundleInfo& info, BundleFileStatus status);

    bool SaveServerManifestToPersistent(std::string_view content, const Manifest& manifest);
    bool GiveUpPersistentManifest();  // and builds the maps anew; false when there is none
    void DeleteBundle(std::string_view bundleName) const;

    const Manifest& LocalManifest() const;  // the downloaded one, else that of the package
    const std::string& BundleVersion() const { return bundleVersion_; }
    int BundleCode() const { return bundleCode_; }

    static std::string FileOf(const BundleInfoEx& bundle);
    static std::string PersistentFile(std::string_view name);
    std::string BundleUrl() const;  // empty, after a log line, when the settings name no safe address
    const char* ManifestName() const {
        return env_ == EBundleRuntimeEnv::PreRelease ? Manifest::PreReleaseFileName : Manifest::FileName;
    }

private:
    void InitBundleInfo();
    bool IsPersistentSetWhole() const;
    void KeepPackagedAssets();
    void CheckPackage() const;
    void AddWithDependencies(const std::string& bundleName, std::vector<std::string>& way, std::vector<std::string>& all) const;
    void TakeIn(const BundleInfo& info, BundleFileStatus status);
    void TakeInAtlas(const BundleInfo& info, const std::string& path);
    BundleFileStatus StatusInPackage(const BundleInfo& info) const;
    void DeletePersistentManifest();
    void DeleteUselessBundle() const;
    const std::string* Find(std::string_view path) const;
    void LogUnknown(std::string_view name) const;

    EBundleRuntimeEnv env_ = EBundleRuntimeEnv::Release;
    std::optional<Manifest> streamingManifest_, persistentManifest_;
    std::unordered_map<std::string, std::string> packagedHashes_;  // by bundle
    std::map<std::string, BundleInfoEx, std::less<>> allBundles_;
    std::map<std::string, std::string, std::less<>> assets_;  // path to bundle
    std::vector<std::string> assetOrder_;
    std::map<std::string, std::string, std::less<>> atlasPaths_;    // by name
    std::map<std::string, std::string, std::less<>> atlasBundles_;  // by each bundle that they depend on
    std::string bundleVersion_ = "0.0.1";
    int bundleCode_ = 0;
    bool hasInit_ = false;
};

}  // namespace Bundle::Runtime::Data
