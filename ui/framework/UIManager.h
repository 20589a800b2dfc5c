#pragma once

#include <any>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/utils/ComponentSingleton.h"
#include "ui/framework/UIType.h"

namespace UI {

using Core::UIType;
using PageArgs = std::vector<std::any>;  // what a page is opened with; each page tells what it takes

// Opens and closes pages, and knows places on open pages by name. There is none without a window.
class UIManager : public Utils::ComponentSingleton<UIManager> {
public:
    bool OpenPage(UIType page, PageArgs args = {});  // false: it stays closed
    void ClosePage(UIType page, bool isRemove = false);
    bool CheckPageIsOpening(UIType page) const;  // it is open
    void SetInputActive(bool active);  // off: no page hears the finger

    // Pages name the places on them that others look for. None for an unknown name.
    void AddTransform(const std::string& name, Engine::Node& node) { transforms_[name] = &node; }
    void RemoveTransform(const std::string& name) { transforms_.erase(name); }
    Engine::Node* QueryTransform(const std::string& name) const;

private:
    std::unordered_map<std::string, Engine::Handle<Engine::Node>> transforms_;
};

}  // namespace UI
