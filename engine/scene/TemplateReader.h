#pragma once

#include <functional>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"

namespace Engine {

// Turns the XML of one template into its kept nodes. What cannot be read costs a
// log line with file and line, and is left out. Only a lost <Copy> costs the whole
// template: its code counts on the nodes of that part.
class TemplateReader {
public:
    TemplateReader(std::string_view xml, std::string name) : xml_(xml), name_(std::move(name)) {}
    std::shared_ptr<Template> Read();

    // For the values inside.
    void ReadMembers(void* object, const FieldList& fields, pugi::xml_node element);
    void Refer(std::string_view path, std::function<bool(Node& found, int index)> found);

private:
    struct Reference {
        std::string path;
        std::function<bool(Node&, int)> found;
        Node* from;
        pugi::xml_node where;
    };

    struct NodeAttribute;
    static const NodeAttribute NodeAttributes[];

    Node* ReadNode(pugi::xml_node element);
    Node* StartNode(pugi::xml_node element);
    void ReadNodeAttribute(Node& node, std::string_view name, const ValueSource& source);
    void ReadContent(Node& node, pugi::xml_node element);
    void ReadComponent(Node& node, pugi::xml_node element);
    static Component* CameWithCopy(const Node& node, const ComponentClass& kind, pugi::xml_node element);
    void ReadMember(void* object, const FieldList& fields, std::string_view name, const ValueSource& source);
    void Resolve(const Reference& reference);
    std::ptrdiff_t Line() const;
    void Complain(std::string_view reason) const;

    std::string_view xml_;
    std::string name_;
    Node* root_ = nullptr;
    Node* node_ = nullptr;    // the one being read
    pugi::xml_node element_;  // the node or component being read
    std::vector<Reference> references_;
    std::vector<Component*> read_;
    std::string lostPart_;  // says which, of the first one
};

}  // namespace Engine
