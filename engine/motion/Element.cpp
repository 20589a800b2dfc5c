#include "engine/motion/Element.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include <fmt/format.h>

#include "engine/motion/Keys.h"

namespace Engine {

std::string_view Element::Text(const char* name, std::string_view otherwise) {
    taken_.push_back(name);
    pugi::xml_attribute attribute = node_.attribute(name);
    return attribute ? attribute.value() : otherwise;
}

float Element::Number(const char* name, float otherwise) {
    std::string_view text = Text(name);
    if (text.empty()) return otherwise;
    float number = 0;
    ReadNumbers(text, {&number, 1});
    return number;
}

int Element::Whole(const char* name, int otherwise) {
    std::string_view text = Text(name);
    if (text.empty()) return otherwise;
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) throw Slip("'{}' is not a whole number", text);
    return number;
}

std::vector<const char*> Element::Rest() const {
    std::vector<const char*> rest;
    for (pugi::xml_attribute attribute : node_.attributes()) {
        if (std::ranges::find(taken_, attribute.name()) == taken_.end()) rest.push_back(attribute.name());
    }
    return rest;
}

void Element::Finish() const {
    if (auto rest = Rest(); !rest.empty()) throw Slip("<{}> has no '{}'", Name(), rest.front());
}

std::vector<Element> Element::Children() const {
    std::vector<Element> children;
    for (pugi::xml_node child : node_.children()) {
        if (child.type() == pugi::node_element) children.emplace_back(child);
    }
    return children;
}

std::vector<Element> Element::Children(const char* name) const {
    std::vector<Element> children;
    for (pugi::xml_node child : node_.children(name)) children.emplace_back(child);
    return children;
}

Element ReadDocument(pugi::xml_document& document, std::string_view text, std::string_view name) {
    pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (!result) {
        auto line = 1 + std::ranges::count(text.substr(0, std::min<std::size_t>(result.offset, text.size())), '\n');
        throw Slip("line {}: {}", line, result.description());
    }
    pugi::xml_node root = document.document_element();
    if (root.name() != name) throw Slip("it begins with <{}> in place of <{}>", root.name(), name);
    return Element(root);
}

}  // namespace Engine
