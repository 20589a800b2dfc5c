#include <algorithm>
#include <nlohmann/json.hpp>
#include <sstream>

#include "content/compiler/Bindings.h"
#include "content/compiler/Lines.h"
#include "content/compiler/Problem.h"
#include "content/compiler/Steps.h"
#include "content/compiler/TemplateTree.h"
#include "content/compiler/Xml.h"
#include "engine/base/FromText.h"
#include "engine/resource/TextTable.h"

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

// texts/en/level.txt: a key and its English text on each line, "3 = Play". Keys may stand in any file of their language.
void PackTexts(Workshop& workshop, Package& package) {
    Engine::TextTable table;
    for (const auto& folder : workshop.Folders("texts")) {
        std::string language = folder.filename().string();
        for (const auto& file : workshop.Files(folder, ".txt")) {
            std::string content = workshop.Read(file);
            for (const Line& line : ContentLines(content)) {
                std::size_t sign = line.text.find(" = ");
                if (sign == line.text.npos) throw Problem(file, line.number, "expected \"key = text\"");
                std::string_view key = Engine::Trim(line.text.substr(0, sign));
                if (table.Has(language, key)) throw Problem(file, line.number, fmt::format("the key {} has a text already", key));
                std::string text(Engine::Trim(line.text.substr(sign + 3)));
                if (std::ranges::count(text, '{') != std::ranges::count(text, '}'))
                    throw Problem(file, line.number, "a brace has no partner");
                for (std::size_t i = text.find("\\n"); i != text.npos; i = text.find("\\n", i)) text.replace(i, 2, "\n");
                package.Names().Add(fmt::format("Text:{}", key));
                table.Add(language, key, std::move(text));
            }
        }
    }
    Bytes bytes = table.Write();
    std::size_t size = bytes.size();
    package.AddToBundle("locale", "Locale/LanguageSource", {std::move(bytes), size});
}

// fonts.txt: a name and a font file of the system on each line.
void PackFonts(Workshop& workshop, Package& package) {
    const char* list = "fonts.txt";
    std::istringstream lines(workshop.Read(list));
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        std::istringstream words(line);
        std::string name, file;
        if (!(words >> name) || name.starts_with('#')) continue;
        if (!(words >> file)) throw Problem(list, number, "a line is a name and a font file");
        if (!std::filesystem::exists(file)) throw Problem(list, number, fmt::format("there is no {}: see packages.txt", file));
        package.Add("Font/" + name + ".font", ToBytes(workshop.ReadOutside(file)));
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
