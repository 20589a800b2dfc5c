#include "core/resource/BundleManifest.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <unordered_map>

#include "device/Profile.h"
#include "engine/base/Version.h"
#include "engine/files/JsonFields.h"
#include "engine/resource/SettingsRecord.h"

namespace Bundle::Runtime {
namespace {

// Loading a bundle loads everything below it, once for each way down. More than this is no content of ours.
constexpr int MostLoadsForOne = 10'000;

// It becomes part of a path and of an address, and the file lies beside the manifest.
bool IsPlainFileName(std::string_view name) {
    auto isPlain = [](unsigned char letter) { return std::isalnum(letter) || letter == '.' || letter == '_' || letter == '-'; };
    bool isManifest = name == Manifest::FileName || name == Manifest::PreReleaseFileName;
    return !name.empty() && name.front() != '.' && !isManifest && std::ranges::all_of(name, isPlain);
}

// Works off the bundles whose dependencies are all known; what is left over stands in a circle.
void CheckDependencies(const std::vector<BundleInfo>& infos) {
    struct State {
        int open = 0;   // dependencies not worked off yet
        int loads = 1;  // with everything below
        std::vector<State*> users;
    };
    std::unordered_map<std::string_view, State> states;
    for (const BundleInfo& info : infos) states[info.BundleName];
    for (const BundleInfo& info : infos) {
        State& user = states[info.BundleName];
        for (const std::string& name : info.Dependencies) {
            auto dependency = states.find(name);
            if (dependency == states.end()) continue;  // logged when it is asked for
            dependency->second.users.push_back(&user);
            ++user.open;
        }
    }

    std::vector<const State*> ready;
    for (const auto& [name, state] : states) {
        if (state.open == 0) ready.push_back(&state);
    }
    for (std::size_t next = 0; next < ready.size(); ++next) {
        if (ready[next]->loads > MostLoadsForOne) throw std::runtime_error("a bundle has too many dependencies");
        for (State* user : ready[next]->users) {
            user->loads += ready[next]->loads;
            if (user->loads > MostLoadsForOne) throw std::runtime_error("a bundle has too many dependencies");
            if (--user->open == 0) ready.push_back(user);
        }
    }
    if (ready.size() < states.size()) throw std::runtime_error("bundles depend on each other in a circle");
}

// A text that is no version counts as the lowest.
Engine::Version VersionOf(std::string_view text) { return Engine::Version::Parse(text).value_or(Engine::Version()); }

}  // namespace

Manifest Manifest::Read(std::string_view json) {
    Manifest manifest;
    Engine::ReadJson(json, manifest);
    for (const BundleInfo& info : manifest.BundleInfos) {
        if (!IsPlainFileName(info.BundleName)) throw std::runtime_error(fmt::format("{} is no plain file name", info.BundleName));
    }
    CheckDependencies(manifest.BundleInfos);
    return manifest;
}

bool Manifest::CanReplace(const Manifest& source) const {
    return BundleCode >= source.BundleCode && VersionOf(BundleVersion) == VersionOf(source.BundleVersion) &&
           VersionOf(Device::Profile::Current().applicationVersion) >= VersionOf(MinAppVersion);
}

BundleSettings& BundleSettings::Get() {
    static BundleSettings settings = Engine::ReadSettings<BundleSettings>("BundleSettings");
    return settings;
}

}  // namespace Bundle::Runtime
