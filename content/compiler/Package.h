#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "content/compiler/References.h"
#include "content/compiler/Workshop.h"
#include "engine/resource/PackFile.h"

// What the build hands to the game: one pack with everything built in, and the
// bundles with their manifest. Nothing reaches the disk before Write.
namespace Content {

class Package {
public:
    // Built-in resources have the ending of their class: "Atlas/Play.spriteatlas". They are
    // named without it, what lies in a bundle is named in full.
    void Add(std::string path, Stored stored);
    void Add(std::string path, Bytes bytes);
    void AddToBundle(const std::string& bundle, std::string path, Stored stored);

    References& Names() { return references_; }

    struct Version {
        std::string bundleVersion, minAppVersion;
        int bundleCode = 0;
    };
    void SetVersion(Version version) { version_ = std::move(version); }

    // What lies in these folders is never taken from the package, or downloaded only when the game asks for it.
    struct Downloads {
        std::vector<std::string> remoteOnlyFolders, manualOnlyFolders;
    };
    void SetDownloads(Downloads downloads) { downloads_ = std::move(downloads); }

    void Write(const std::filesystem::path& folder) const;

private:
    struct Bundle {
        std::map<std::string, Stored> assets;
    };
    Engine::PackWriter builtIn_;
    std::map<std::string, Bundle> bundles_;
    Version version_;
    Downloads downloads_;
    References references_;
};

}  // namespace Content
