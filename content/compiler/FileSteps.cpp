#include <sstream>

#include <nlohmann/json.hpp>

#include "content/compiler/Problem.h"
#include "content/compiler/Steps.h"

// Content that goes into the pack as it is written.
namespace Content {
namespace {

Bytes ToBytes(std::string_view text) {
    auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
}

}  // namespace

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
        package.Add("Font/" + name + ".font", ToBytes(workshop.ReadOutside(file)));
    }
}

// The bundles carry the version that the settings promise.
void PackSettings(Workshop& workshop, Package& package) {
    for (const auto& file : workshop.Files("settings", ".json")) {
        std::string text = workshop.Read(file);
        auto settings = nlohmann::json::parse(text, nullptr, false);
        if (settings.is_discarded()) throw Problem(file, 0, "is no JSON");
        package.Add(file.stem().string() + ".bytes", ToBytes(text));
        if (file.stem() != "BundleSettings") continue;
        const auto& version = settings.at("Android");
        package.SetVersion({version.at("BundleVersion"), version.at("MinAppVersion"), version.at("BundleCode")});
    }
}

}  // namespace Content
