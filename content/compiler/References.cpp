/*
 * Collects the names that content files mention, each with its place, and tells which of them
 * nobody has added. ExpectAll walks through an XML text and passes what looks like a name to
 * Expect; Missing compares it all with the added names at the end. So a name may be added after it
 * is expected, as long as both are done before Missing.
 */
#include "content/compiler/References.h"

#include <fmt/format.h>

#include <algorithm>

#include "content/compiler/Xml.h"
#include "engine/base/FromText.h"

namespace Content {
namespace {

constexpr std::string_view Roots[] = {"Atlas/",  "AtlasRemote/", "Font/",   "Material/",
                                      "Motion/", "Particles/",   "Prefab/", "Sound/"};

// The root alone is no name: "Motion/" fails, "Motion/Owl" passes.
bool IsName(std::string_view word) {
    return std::ranges::any_of(Roots, [&](std::string_view root) { return word.size() > root.size() && word.starts_with(root); });
}

bool PlaysSound(pugi::xml_node event) {
    return event.attribute("call").value() == std::string_view("PlaySfx") ||
           (event.name() == std::string_view("event") && std::string_view(event.attribute("name").value()).starts_with("sfx"));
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
            auto expect = [&](std::string_view name) { references->Expect(*file, LineOf(text, node.offset_debug()), name); };
            if (PlaysSound(node)) expect(fmt::format("sound {}", node.attribute("number").value()));
            for (pugi::xml_attribute attribute : node.attributes()) {
                for (std::string_view part : Engine::Split(attribute.value(), ',')) {
                    // Only the word behind the last blank counts: "2 Motion/Owl" gives
                    // "Motion/Owl". Without a blank rfind returns npos, and npos + 1 is 0, so the
                    // whole part stays.
                    std::string_view word = part.substr(part.rfind(' ') + 1);
                    if (IsName(word)) expect(word);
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

std::vector<Problem> References::Missing() const {
    std::vector<Problem> missing;
    // A name that is missing at two places is told twice, once for each.
    for (const Place& place : expected_) {
        if (names_.contains(place.name)) continue;
        missing.emplace_back(place.file, place.line, fmt::format("there is no {}", place.name));
    }
    return missing;
}

}  // namespace Content
