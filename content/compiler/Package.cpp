/*
 * Gathers resources in memory and writes them in one go: the built-in pack, a file for each bundle
 * and the manifest that describes the bundles. Both ways of adding also note the resource's name
 * in references_. Bundle files carry a hash of their content in their name, so Write leaves a file
 * alone that is there already, and at the end removes those that no longer belong.
 */
#include "content/compiler/Package.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/files/Files.h"
#include "engine/files/Hash.h"

namespace fs = std::filesystem;

namespace Content {
namespace {

// A bundle holds what belongs together: all of it lies where its first asset does.
bool LiesIn(const std::vector<std::string>& folders, const std::string& path) {
    return std::ranges::any_of(folders, [&](const std::string& folder) { return path.starts_with(folder + "/"); });
}

}  // namespace

void Package::Add(std::string path, Stored stored) {
    references_.Add(path.substr(0, path.rfind('.')));
    builtIn_.Add(std::move(path), std::move(stored));
}

void Package::Add(std::string path, Bytes bytes) {
    // Read before the move empties bytes.
    std::size_t size = bytes.size();
    Add(std::move(path), Stored{std::move(bytes), size});
}

void Package::AddToBundle(const std::string& bundle, std::string path, Stored stored) {
    references_.Add(path);
    // When the path is already in the bundle, the first asset stays and the second is dropped.
    bundles_[bundle].assets.emplace(std::move(path), std::move(stored));
}

void Package::Write(const fs::path& folder) const {
    fs::path bundleFolder = folder / "AssetBundle";
    fs::create_directories(bundleFolder);
    builtIn_.Write(folder / "BuiltIn.pack");

    std::set<std::string> files = {"manifest.json"};
    auto infos = nlohmann::ordered_json::array();
    // Bundles and assets are sorted maps, so the same content gives the same hash whatever order
    // it was added in.
    for (const auto& [name, bundle] : bundles_) {
        Hash hash;
        Engine::PackWriter writer;
        auto paths = nlohmann::ordered_json::array();
        for (const auto& [path, stored] : bundle.assets) {
            hash.Add(path).Add(stored.bytes);
            writer.Add(path, stored);
            // The pages of an atlas are part of it, not assets of their own.
            if (path.find(".spriteatlas/") == std::string::npos) paths.push_back(path);
        }
        std::string file = fmt::format("{}_{}.bundle", name, hash.Text());
        if (!fs::exists(bundleFolder / file)) writer.Write(bundleFolder / file);
        files.insert(file);
        // A bundle comes into being together with an asset, so begin() is there; it is the first
        // by path, not the first added.
        infos.push_back({{"BundleName", file},
                         {"Size", fs::file_size(bundleFolder / file)},
                         {"Hash", Engine::Sha256(Engine::Files::Read(bundleFolder / file))},
                         {"IsRemoteOnly", LiesIn(downloads_.remoteOnlyFolders, bundle.assets.begin()->first)},
                         {"IsManualOnly", LiesIn(downloads_.manualOnlyFolders, bundle.assets.begin()->first)},
                         {"Dependencies", nlohmann::ordered_json::array()},
                         {"Addressables", paths}});
    }
    nlohmann::ordered_json manifest = {{"BundleVersion", version_.bundleVersion},
                                       {"BundleCode", version_.bundleCode},
                                       {"MinAppVersion", version_.minAppVersion},
                                       {"BundleInfos", infos}};
    WriteIfChanged(bundleFolder / "manifest.json", manifest.dump(2) + "\n");

    // Comes last, when the new manifest is in place, so that no manifest on disk names a bundle
    // removed here.
    for (const auto& entry : fs::directory_iterator(bundleFolder)) {
        if (!files.contains(entry.path().filename().string())) fs::remove(entry.path());
    }
}

}  // namespace Content
