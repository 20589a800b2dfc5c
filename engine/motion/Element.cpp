/*
 * Reads XML elements strictly and gives errors a line number. Each look at an element or attribute
 * stores its byte offset in one place shared by the whole document, and ReadDocument turns the
 * last one into a line when something throws. Elements also remember which attributes were asked
 * for, so that Finish can object to the rest.
 */
#include "engine/motion/Element.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "engine/motion/Keys.h"

namespace Engine {

void Element::LookAt(pugi::xml_attribute attribute) const {
    *place_ = node_.offset_debug() + (attribute ? attribute.name() - node_.name() : 0);  // names point into the text
}

std::string_view Element::Name() const {
    LookAt({});
    return node_.name();
}

std::string_view Element::Text(const char* name, std::string_view otherwise) {
    // Noted even when the attribute is absent. Only the view is kept, so the characters of the
    // name must outlive this element.
    taken_.push_back(name);
    pugi::xml_attribute attribute = node_.attribute(name);
    LookAt(attribute);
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
    // Parsing must reach the end of the text: '12a' stops at the 'a' and throws, as does a number
    // too large for an int.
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
    auto rest = Rest();
    if (rest.empty()) return;
    LookAt(node_.attribute(rest.front()));
    throw Slip("<{}> has no '{}'", node_.name(), rest.front());
}

std::vector<Element> Element::Children() const {
    std::vector<Element> children;
    for (pugi::xml_node child : node_.children()) {
        if (child.type() == pugi::node_element) children.emplace_back(child, *place_);
    }
    return children;
}

std::vector<Element> Element::Children(const char* name) const {
    std::vector<Element> children;
    for (pugi::xml_node child : node_.children(name)) children.emplace_back(child, *place_);
    return children;
}

void ReadDocument(std::string_view text, std::string_view name, const std::function<void(Element& root)>& read) {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    // If parsing fails, this offset is where it stopped, and the line is counted from it.
    std::ptrdiff_t place = result.offset;
    try {
        if (!result) throw std::runtime_error(result.description());
        // Elements and the names they return point into the document, which ends with this call;
        // read must copy what it wants to keep.
        Element root(document.document_element(), place);
        if (root.Name() != name) throw Slip("it begins with <{}> in place of <{}>", root.Name(), name);
        read(root);
    } catch (const std::exception& slip) {
        throw Slip("line {}: {}", 1 + std::ranges::count(text.substr(0, static_cast<std::size_t>(place)), '\n'), slip.what());
    }
}

}  // namespace Engine
