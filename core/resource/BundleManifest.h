#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"

// What the manifest of a bundle set says, and the settings of the package.
namespace Bundle::Runtime {

// Debug has a folder of its own on the server, PreRelease a manifest of its own.
enum class EBundleRuntimeEnv { Debug, PreRelease, Release };

struct BundleInfo {
    std::string BundleName;  // the file's name; it changes with the content
    int Size = 0;
    std::string Hash;                       // SHA-256 of the file
    bool IsRemoteOnly = false;              // never taken from the package
    bool IsManualOnly = false;              // downloaded only when the game asks for it
    std::vector<std::string> Dependencies;  // loaded before this one
    std::vector<std::string> Addressables;  // asset paths
    FIELDS(BundleName, Size, Hash, IsRemoteOnly, IsManualOnly, Dependencies, Addressables)
};

struct Manifest {
    static constexpr const char* FileName = "manifest.json";
    static constexpr const char* PreReleaseFileName = "manifest_prerelease.json";

    std::string BundleVersion;
    int BundleCode = 0;
    std::string MinAppVersion;
    std::vector<BundleInfo> BundleInfos;
    FIELDS(BundleVersion, BundleCode, MinAppVersion, BundleInfos)

    // Throws a std::runtime_error with the reason. Refuses names that are no plain file
    // names, and bundles that depend on each other in a circle or beyond all measure.
    static Manifest Read(std::string_view json);

    // Whether it may take the place of `source`: as new, of the same version, and not too new for this application.
    bool CanReplace(const Manifest& source) const;
};

struct BuildVersion {
    std::string BundleVersion = "0.1.0";
    int BundleCode = 1;
    std::string MinAppVersion = "0.1.0";
    FIELDS(BundleVersion, BundleCode, MinAppVersion)
};

// The built-in record "BundleSettings".
struct BundleSettings {
    bool EnableRemoteBundle = false;
    std::string ProjectName = "project";
    std::string Host = "https://localhost";
    int RequestTimeout = 60;  // seconds
    int ConcurrentFileDownloadMaxNum = 2;
    int CheckRemoteBundleDelayTime = 40;  // seconds; below 0 the start waits for the download
    BuildVersion Android;
    FIELDS(EnableRemoteBundle, ProjectName, Host, RequestTimeout, ConcurrentFileDownloadMaxNum, CheckRemoteBundleDelayTime,
           Android)

    static BundleSettings& Get();  // read once; tests change them
};

}  // namespace Bundle::Runtime
