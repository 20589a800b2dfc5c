#include "content/compiler/References.h"

#include <algorithm>

#include <fmt/format.h>

#include "content/compiler/Xml.h"
#include "engine/base/FromText.h"

namespace Content {
namespace {

constexpr std::string_view Roots[] = {"Atlas/", "AtlasRemote/", "Font/", "Material/", "Motion/", "Particles/", "Prefab/", "Sound/"};

bool IsName(std::string_view word) {
    return std::ranges::any_of(Roots, [&](std::string_view root) { return word.size() > root.size() && word.starts_with(root); });
}

}  // namespace

void References::Expect(const std::filesystem::path& file, int line, std::string_view name) {
    expected_.push_back({std::string(name), file, line});
}

void References::ExpectAll(const std::filesystem::path& file, std::string_view xml) {
    pugi::xml_document document;
    ParseXml(document, file, xml);
    struct Walker : pugi::xml_tree_walker {
        bool for_each(pugi::xml_node& node) override {
            for (pugi::xml_attribute attribute : node.attributes()) {
                for (std::string_view part : Engine::Split(attribute.value(), ',')) {
                    std::string_view word = part.substr(part.rfind(' ') + 1);
                    if (IsName(word)) references->Expect(*file, LineOf(text, node.offset_debug()), word);
                }
            }
            return true;
        }
        References* references;
        const std::filesystem::path* file;
        std::string_view text;
    } walker;
    walker.references = this;
    walker.file = &file;
    walker.text = xml;
    document.traverse(walker);
}

std::vector<std::string> References::Missing() const {
    std::vector<std::string> missing;
    for (const Place& place : expected_) {
        if (names_.contains(place.name)) continue;
        missing.push_back(fmt::format("{}:{}: warning: there is no {}", place.file.string(), place.line, place.name));
    }
    return missing;
}

}  // namespace Content
