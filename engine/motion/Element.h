#pragma once

#include <functional>
#include <pugixml.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/FromText.h"

// An element of a hand-written file. Attributes are taken one by one; one that
// nobody asked for is a slip of the pen, and Finish says so.
namespace Engine {

class Element {
public:
    // All elements of a file keep in `place` which of its bytes was looked at last: a slip lies there.
    Element(pugi::xml_node node, std::ptrdiff_t& place) : node_(node), place_(&place) {}

    std::string_view Name() const;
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
    void LookAt(pugi::xml_attribute attribute) const;  // none: the element itself

    pugi::xml_node node_;
    std::ptrdiff_t* place_;
    std::vector<std::string_view> taken_;
};

// Hands over the outermost element, which must have this name. What is thrown gets its line in front.
void ReadDocument(std::string_view text, std::string_view name, const std::function<void(Element& root)>& read);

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
