#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include <pugixml.hpp>

#include "engine/base/FromText.h"

// An element of a hand-written file. Attributes are taken one by one; one that
// nobody asked for is a slip of the pen, and Finish says so.
namespace Engine {

class Element {
public:
    explicit Element(pugi::xml_node node) : node_(node) {}

    std::string_view Name() const { return node_.name(); }
    bool Has(const char* name) const { return !node_.attribute(name).empty(); }
    std::string_view Text(const char* name, std::string_view otherwise = {});
    float Number(const char* name, float otherwise);  // throws when it is none
    int Whole(const char* name, int otherwise);
    // Names of the attributes still to be taken, in the order in which they are written.
    std::vector<const char*> Rest() const;
    void Finish() const;  // throws when some are left

    std::vector<Element> Children() const;
    std::vector<Element> Children(const char* name) const;

private:
    pugi::xml_node node_;
    std::vector<std::string_view> taken_;
};

// Reads a document whose outermost element must have this name. Throws with the place of a fault.
Element ReadDocument(pugi::xml_document& document, std::string_view text, std::string_view name);

// The members that a record lists in its Fields, from the attributes of their names. Throws on a wrong value.
template <class Record>
void ReadMembers(Element& element, Record& record) {
    auto read = [&](const char* name, auto& member) {
        if (!element.Has(name) || FromText(element.Text(name), member)) return;
        throw std::runtime_error(std::string("'") + name + "' has a wrong value");
    };
    record.Fields(read);
    element.Finish();
}

}  // namespace Engine
