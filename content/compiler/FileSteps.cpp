#include <nlohmann/json.hpp>

#include "content/compiler/Bindings.h"
#include "content/compiler/Lines.h"
#include "content/compiler/Problem.h"
#include "content/compiler/Steps.h"
#include "content/compiler/TemplateTree.h"
#include "content/compiler/Xml.h"

// Content that goes into the pack as it is written.
namespace Content {
namespace {

Bytes ToBytes(std::string_view text) {
    auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
}

nlohmann::json ParseJson(const std::filesystem::path& file, const std::string& text) {
    try {
        return nlohmann::json::parse(text);
    } catch (const nlohmann::json::parse_error& error) {
        throw Problem(file, LineOf(text, static_cast<std::ptrdiff_t>(error.byte) - 1), "this is no JSON");
    }
}

// Files that the engine reads as they were written: where they lie, and the path in front of theirs in the pack.
struct Written {
    const char* folder;
    const char* ending;
    const char* prefix;
};
constexpr Written WrittenFiles[] = {
    {"templates", ".xml", ""},          {"materials", ".material", "Material/"}, {"particles", ".particles", "Particles/"},
    {"motion", ".skeleton", "Motion/"}, {"motion", ".clip", "Motion/"},
};

void PackWrittenFile(Workshop& workshop, Package& package, const Written& kind, const std::filesystem::path& file) {
    std::string text = workshop.Read(file);
    package.Names().ExpectAll(file, text);
    if (std::string_view(kind.folder) == "templates") {
        TemplateReader(workshop).Read(file);  // its copies must come to an end
        text = WithBinding(file, std::move(text));
    }
    package.Add(kind.prefix + file.lexically_relative(kind.folder).string(), ToBytes(text));
}

}  // namespace

void PackWrittenFiles(Workshop& workshop, Package& package) {
    for (const Written& kind : WrittenFiles) {
        for (const auto& file : workshop.Files(kind.folder, kind.ending)) {
            try {
                PackWrittenFile(workshop, package, kind, file);
            } catch (const std::exception& problem) {
                workshop.Report(problem);
            }
        }
    }
}

// The bundles carry the version that the settings promise, and come the way that these say.
void PackSettings(Workshop& workshop, Package& package) {
    for (const auto& file : workshop.Files("settings", ".json")) {
        std::string text = workshop.Read(file);
        nlohmann::json settings = ParseJson(file, text);
        package.Add(file.stem().string() + ".bytes", ToBytes(text));
        if (file.stem() != "BundleSettings") continue;
        const auto& version = settings.at("Android");
        package.SetVersion({version.at("BundleVersion"), version.at("MinAppVersion"), version.at("BundleCode")});
        auto folders = [&](const char* which) { return settings.value(which, std::vector<std::string>()); };
        package.SetDownloads({folders("RemoteOnlyFolders"), folders("ManualOnlyFolders")});
    }
}

}  // namespace Content
