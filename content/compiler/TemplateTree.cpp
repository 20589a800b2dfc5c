/*
 * Builds the tree of nodes that an XML template describes, with each Copy replaced by the tree of
 * the template it names. ReadFile and AddTo call each other: AddTo walks the elements and goes
 * back to ReadFile for a Copy. The files being read lie on a stack, which shows templates that
 * contain themselves and gives problems their file and line.
 */
#include "content/compiler/TemplateTree.h"

#include <algorithm>
#include <set>

#include "content/compiler/Problem.h"
#include "content/compiler/Xml.h"

namespace fs = std::filesystem;

namespace Content {
namespace {

bool IsNode(std::string_view element) { return element == "Node" || element == "Box" || element == "Copy" || element == "Scene"; }

}  // namespace

TemplateNode TemplateReader::Read(const fs::path& file) {
    // A Problem thrown in an earlier read leaves its files on the stack.
    open_.clear();
    return ReadFile(file);
}

TemplateNode TemplateReader::ReadFile(const fs::path& file) {
    // Only files still being read count, so a template may be copied twice side by side, but not
    // inside itself.
    if (std::ranges::find(open_, file, &OpenFile::file) != open_.end()) {
        throw Problem(open_.back().file, open_.back().line, fmt::format("{} holds a copy of itself", file.string()));
    }
    open_.push_back({file, workshop_.Read(file)});
    pugi::xml_document document;
    ParseXml(document, file, open_.back().text);
    TemplateNode root;
    AddTo(root, document.document_element());
    open_.pop_back();
    return root;
}

void TemplateReader::AddTo(TemplateNode& node, pugi::xml_node element) {
    std::string_view kind = element.name();
    open_.back().line = LineOf(open_.back().text, element.offset_debug());
    if (kind == "Copy") {
        std::string original = element.attribute("template").value();
        fs::path file = "templates/" + original + ".xml";
        if (!workshop_.Has(file))
            throw Problem(open_.back().file, open_.back().line, fmt::format("there is no template {}", original));
        // This replaces the whole node, so it has to come before the steps below, which add to the
        // copied root or override it. ReadFile has taken its file off the stack again, so
        // open_.back() is once more the file with the Copy.
        node = ReadFile(file);
    }
    // The front of the stack stays at its Copy while inner files are read, so nodes from a
    // template get the line of that Copy.
    node.line = open_.front().line;
    if (kind == "Box") node.hasRect = true;
    if (auto name = element.attribute("name")) node.name = name.value();
    if (auto bind = element.attribute("bind")) node.isBound = bind.as_bool();
    std::multiset<std::string> changeable(node.components.begin(), node.components.end());  // came with the copy
    for (pugi::xml_node child : element.children()) {
        if (child.type() != pugi::node_element) continue;
        if (IsNode(child.name())) {
            AddTo(node.children.emplace_back(), child);
        } else if (auto same = changeable.find(child.name()); same != changeable.end()) {
            // Each component of the copy can be matched once. If the template brings one Image,
            // the first Image written inside the Copy means that one and a second is added as new.
            changeable.erase(same);
        } else {
            node.components.emplace_back(child.name());
        }
    }
}

}  // namespace Content
