#pragma once

#include <memory>
#include <string_view>

#include "engine/resource/PackFile.h"
#include "engine/scene/Node.h"

// A tree of nodes read from an XML file and kept, ready to be copied. The kept
// nodes stand outside the scene and run no hooks. content/TEMPLATES.md tells how
// the files are written.
namespace Engine {

class Template {
public:
    static constexpr std::string_view Ending = ".xml";
    static std::shared_ptr<Template> Read(const AssetBytes& source);  // throws when it is no XML
    ~Template();

    // A new copy of a built-in template, below the parent or at the root of the scene.
    // None, without a word, when there is no such template.
    static Node* Make(std::string_view path, Node* parent = nullptr);
    Node* Make(Node* parent = nullptr) const { return Node::Copy(*root_, parent); }

    // The kept nodes themselves: to look at, and to copy parts of.
    Node& Root() const { return *root_; }
    bool IsScene() const { return isScene_; }  // the root only holds the nodes of a scene

private:
    friend class TemplateReader;
    Template() = default;

    Node* root_ = nullptr;  // owned
    bool isScene_ = false;
};

}  // namespace Engine
