/*
 * Builds a template in three steps: one pass over the XML makes the nodes and components and fills
 * in their members, then the references noted on the way are resolved, then OnPrepare runs.
 * References wait because a path may name a node that is read later. While reading, element_
 * follows the current place and node_ the owner of the current component; Refer stores both and
 * Complain takes its line from element_, so element_ must be set before anything that can
 * complain.
 */
#include "engine/scene/TemplateReader.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/scene/Copying.h"
#include "engine/ui/UiRect.h"

namespace Engine {
namespace {

// One number counts for all axes of a scale, and turns on the screen as an angle.
bool ReadScale(std::string_view text, Vec3& scale) {
    // Tried from one number to three, so FromText must refuse text with numbers left over. "2"
    // gives {2, 2, 2}; two numbers leave z at 1.
    float all;
    if (FromText(text, all)) return scale = {all, all, all}, true;
    Vec2 flat;
    if (FromText(text, flat)) return scale = {flat, 1}, true;
    return FromText(text, scale);
}

bool ReadAngles(std::string_view text, Vec3& angles) {
    float turn;
    if (FromText(text, turn)) return angles = {0, 0, turn}, true;
    return FromText(text, angles);
}

bool IsNode(std::string_view element) { return element == "Node" || element == "Box" || element == "Copy"; }

// Whether the node's own path ends in the given one.
bool EndsIn(const Node* node, std::string_view path) {
    // Compares whole names from the last one up. For "Menu/Play" and a node Play, the path ends in
    // the name with a slash before it, so "Menu" is left for the parent to match. A node named lay
    // fails, since P stands before it and no slash.
    while (node) {
        const std::string& name = node->Name();
        if (path == name) return true;
        if (!path.ends_with(name) || path.size() <= name.size() || path[path.size() - name.size() - 1] != '/') return false;
        path.remove_suffix(name.size() + 1);
        node = node->Parent();
    }
    return false;
}

void FindEndings(Node& node, std::string_view path, std::vector<Node*>& found) {
    if (EndsIn(&node, path)) found.push_back(&node);
    for (Node* child : node.Children()) FindEndings(*child, path, found);
}

}  // namespace

std::shared_ptr<Template> TemplateReader::Read() {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(xml_.data(), xml_.size());
    if (!result) throw std::runtime_error(fmt::format("{} at byte {}", result.description(), result.offset));

    // The constructor is private and out of reach of make_shared. Held here, a tree already hung
    // on root_ goes through ~Template when something below throws.
    std::shared_ptr<Template> made(new Template);
    pugi::xml_node top = document.document_element();
    made->isScene_ = std::string_view(top.name()) == "Scene";
    if (!made->isScene_ && !IsNode(top.name())) throw std::runtime_error("the outermost element must be a node or a scene");
    if (made->isScene_) {
        root_ = made->root_ = new Node("Scene");
        ReadContent(*root_, top);
    } else {
        root_ = made->root_ = ReadNode(top);
    }
    // Comes before the references: when the outermost element is itself a lost copy, root_ is null
    // and must not be searched.
    if (!lostPart_.empty()) throw std::runtime_error(lostPart_);
    for (const Reference& reference : references_) Resolve(reference);
    // Only components with an element in this file are listed; those that merely came along with a
    // copy are not.
    for (Component* component : read_) Guarded(name_, [component] { component->OnPrepare(); });
    return made;
}

struct TemplateReader::NodeAttribute {
    std::string_view name;
    bool (*read)(Node& node, std::string_view text);
};

// Tried before all else, for plain nodes and boxes alike. Position is left to ReadNodeAttribute,
// which treats the two differently.
const TemplateReader::NodeAttribute TemplateReader::NodeAttributes[] = {
    {"name", [](Node& node, std::string_view text) { return FromText(text, node.name_); }},
    {"active", [](Node& node, std::string_view text) { return FromText(text, node.active_); }},
    {"angles", [](Node& node, std::string_view text) { return ReadAngles(text, node.angles_); }},
    {"scale", [](Node& node, std::string_view text) { return ReadScale(text, node.scale_); }},
    {"z", [](Node& node, std::string_view text) { return FromText(text, node.position_.z); }},
};

Node* TemplateReader::ReadNode(pugi::xml_node element) {
    element_ = element;
    Node* node = StartNode(element);
    if (!node) return nullptr;
    // Attributes come before the content, since reading that moves element_ on. On a copy they
    // overwrite what its root brought along.
    for (pugi::xml_attribute attribute : element.attributes()) {
        if (std::string_view(attribute.name()) == "template") continue;
        ReadNodeAttribute(*node, attribute.name(), {*this, attribute.value(), element});
    }
    ReadContent(*node, element);
    return node;
}

Node* TemplateReader::StartNode(pugi::xml_node element) {
    std::string_view kind = element.name();
    if (kind == "Copy") {
        std::string path = element.attribute("template").value();
        std::shared_ptr<Template> source = Resources::Need<Template>(path);
        if (source) return Copying().Copy({&source->root_, 1})[0];
        // Only the first loss is kept. Reading goes on, so the rest of the file still gets its
        // complaints, and Read throws at the end.
        if (lostPart_.empty()) lostPart_ = fmt::format("line {}: it cannot do without the template \"{}\"", Line(), path);
        return nullptr;
    }
    Node* node = new Node("Node");
    if (kind == "Box") node->rect_ = std::make_unique<UiRect>(*node);
    return node;
}

void TemplateReader::ReadNodeAttribute(Node& node, std::string_view name, const ValueSource& source) {
    for (const NodeAttribute& attribute : NodeAttributes) {
        if (attribute.name != name) continue;
        if (!attribute.read(node, source.text)) Complain(fmt::format("{}=\"{}\" cannot be read", name, source.text));
        return;
    }
    if (node.rect_) {
        ReadMember(node.rect_.get(), Copying::RectFields(), name, source);
    } else if (name != "position" || !FromText(source.text, node.position_)) {
        Complain(fmt::format("a node has no {}=\"{}\"", name, source.text));
    }
}

void TemplateReader::ReadContent(Node& node, pugi::xml_node element) {
    for (pugi::xml_node inside : element.children()) {
        if (inside.type() != pugi::node_element) continue;
        if (!IsNode(inside.name())) {
            ReadComponent(node, inside);
        } else if (Node* child = ReadNode(inside)) {
            // Linked by hand once the child is complete, without any hook. In a copy the new
            // children follow those that came with it.
            child->parent_ = &node;
            node.children_.push_back(child);
        }
    }
}

// Inside a copy the first component of a class means the first that came with it, and so on.
Component* TemplateReader::CameWithCopy(const Node& node, const ComponentClass& kind, pugi::xml_node element) {
    if (std::string_view(element.parent().name()) != "Copy") return nullptr;
    int before = 0;
    for (pugi::xml_node other = element.previous_sibling(element.name()); other; other = other.previous_sibling(element.name()))
        ++before;
    // The count goes down only on components of the class. For the second element of a class it
    // starts at 1: the first match takes it to 0 and the second is returned. With more elements
    // than components nothing is found, and ReadComponent makes a new one.
    for (Component* component : node.components_) {
        if (ClassOf(*component) == &kind && before-- == 0) return component;
    }
    return nullptr;
}

void TemplateReader::ReadComponent(Node& node, pugi::xml_node element) {
    node_ = &node;
    element_ = element;
    const ComponentClass* found = FindClass(element.name());
    if (!found) {
        Complain(fmt::format("there is no component class \"{}\"", element.name()));
        return;
    }
    Component* component = CameWithCopy(node, *found, element);
    if (!component) {
        component = found->make().release();
        component->class_ = found;
        component->node_ = &node;
        node.components_.push_back(component);
    }
    read_.push_back(component);
    ReadMembers(component, found->fields, element);
}

void TemplateReader::ReadMembers(void* object, const FieldList& fields, pugi::xml_node element) {
    // Attributes go first, so a child element of the same name is read later and wins.
    for (pugi::xml_attribute attribute : element.attributes()) {
        ReadMember(object, fields, attribute.name(), {*this, attribute.value(), {}});
    }
    for (pugi::xml_node member : element.children()) {
        if (member.type() == pugi::node_element) ReadMember(object, fields, member.name(), {*this, member.text().get(), member});
    }
}

// The offset counts from the very pointer passed in, so object must be the thing that these fields
// describe.
void TemplateReader::ReadMember(void* object, const FieldList& fields, std::string_view name, const ValueSource& source) {
    const Field* field = fields.Find(name);
    if (!field) {
        Complain(fmt::format("it has no member \"{}\"", name));
    } else if (!field->type->read(static_cast<std::byte*>(object) + field->offset, source)) {
        Complain(fmt::format("{}=\"{}\" cannot be read", name, source.text));
    }
}

void TemplateReader::Refer(std::string_view path, std::function<bool(Node& found, int index)> found) {
    // Stored with its place, for by the time Resolve runs node_ and element_ have moved on.
    references_.push_back({std::string(path), std::move(found), node_, element_});
}

void TemplateReader::Resolve(const Reference& reference) {
    std::string_view path = reference.path;
    int index = 1;
    // "Menu/Play#2" asks for index 2 at Menu/Play. Without a number after the last # the whole
    // text is the path.
    if (std::size_t mark = path.rfind('#'); mark != path.npos && FromText(path.substr(mark + 1), index))
        path = path.substr(0, mark);
    std::vector<Node*> found;
    if (path == ".") {
        found.push_back(reference.from);
    } else {
        FindEndings(*root_, path, found);
    }
    element_ = reference.where;
    if (found.size() == 1) {
        if (!reference.found(*found[0], index)) Complain(fmt::format("\"{}\" has no such component", path));
    } else {
        Complain(fmt::format("{} nodes are named \"{}\"", found.empty() ? "no" : "several", path));
    }
}

// Counts the line breaks before the element, so the first line is 1. This needs xml_ to be the
// same text that was parsed.
std::ptrdiff_t TemplateReader::Line() const { return std::count(xml_.begin(), xml_.begin() + element_.offset_debug(), '\n') + 1; }

void TemplateReader::Complain(std::string_view reason) const {
    LogError("{}, line {}, {}: {}", name_, Line(), element_.name(), reason);
}

std::shared_ptr<Template> Template::Read(const AssetBytes& source) { return TemplateReader(source.Text(), source.path).Read(); }

Template::~Template() { delete root_; }

Node* Template::Make(std::string_view path, Node* parent) {
    std::shared_ptr<Template> found = Resources::Load<Template>(path);
    return found ? found->Make(parent) : nullptr;
}

}  // namespace Engine
