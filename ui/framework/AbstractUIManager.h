#pragma once

#include <deque>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/scene/Node.h"
#include "ui/framework/PageArgs.h"
#include "ui/framework/UIDefine.h"
#include "ui/framework/UIType.h"

namespace Engine {
class Canvas;
class CanvasScaler;
class EventSystem;
}  // namespace Engine

namespace UI::Core {

class BasePage;

// One page that can be opened by its id.
struct UIInfo {
    Core::UIType UIType;
    UILayer Layer;
    std::string_view PageType;  // the class that is put on the template, by the name it is registered under
    std::string_view Layout;    // its template, below Prefab/UI/; the class with the template's nodes has its name

    std::string Template() const { return "Prefab/UI/" + std::string(Layout); }
};

// Owns every page that is opened by its id. A page is made from its template when
// it is first needed and kept, hidden, when it closes. The open pages of a layer
// stand in the order in which they were opened. Pages may open and close others at
// any time, from inside their own hooks too.
//
// What cannot be done is logged, and answered with false or none.
class AbstractUIManager : public Engine::Component {
public:
    Engine::Canvas* UICanvas() const { return canvas_.Get(); }  // the scene's root canvas of all pages
    Engine::CanvasScaler* UIScaler() const;
    Engine::UiRect* Root() const;  // of that canvas; pages slide in over its height
    Engine::EventSystem* EventSystem() const { return events_.Get(); }

    // True when it was opened, or queued.
    bool OpenPage(UIType uiType, PageArgs args = {}) { return OpenPage(uiType, UIPolicy::Default, std::move(args)); }
    bool OpenPage(UIType uiType, UIPolicy policy, PageArgs args);
    // A listed page that is not open is left alone. `isRemove`: it is destroyed once it is hidden.
    void ClosePage(UIType uiType, bool isRemove = false);
    void RemovePage(UIType uiType);
    void CloseAll();  // and forgets the queue

    // Made, hidden, when there was none yet. None when it is of another class.
    template <class T>
    T* GetPage(UIType uiType) {
        return dynamic_cast<T*>(GetPage(uiType));
    }

    // Places on open pages, by name, for guides and effects. The first one of a name stays; a second one throws.
    void AddTransform(const std::string& name, Engine::Node& node);
    void RemoveTransform(const std::string& name) { transforms_.erase(name); }
    Engine::Node* QueryTransform(const std::string& name) const;
    bool HasTransform(const std::string& name) const { return transforms_.contains(name); }
    void ClearTransform() { transforms_.clear(); }

    // Shows or hides all open pages, but for those of some layers. For pictures of the game without its pages.
    void SetLayerEnableExcept(bool isEnable, const std::vector<UILayer>& except = {});
    virtual void SetInputActive(bool flag);  // for all pages at once

protected:
    void InitInternal(Engine::Canvas& canvas);
    void ReleaseInternal();  // as it was before the first page opened
    void AddInfo(const UIInfo& info) { infos_.emplace(info.UIType, info); }

    virtual Engine::Node* Load(const std::string& path, Engine::Node& parent) = 0;  // a new copy of a template

    void OnUpdate() override;  // gives open pages their frame, the one made last first

    const UIInfo* FindInfo(UIType uiType) const;  // logged when there is none
    BasePage* FindPage(UIType uiType) const;      // only if it was made

private:
    struct Queued {
        BasePage* page;
        UILayer layer;
        PageArgs args;
    };
    using Order = std::vector<BasePage*>;

    BasePage* GetPage(UIType uiType);
    BasePage& MakePage(const UIInfo& info);
    Engine::Node& AddLayer(UILayer layer);
    void Open(BasePage& page, UILayer layer, const PageArgs& args);
    void AfterClose(BasePage& page, UILayer layer);
    void TryOpenQueueNode();

    void AddPageInOrder(UILayer layer, BasePage& page);
    void RemovePageInOrder(UILayer layer, BasePage& page);
    static void Renumber(UILayer layer, const Order& pages);

    Engine::Handle<Engine::Canvas> canvas_;
    Engine::Handle<Engine::EventSystem> events_;
    std::unordered_map<UIType, UIInfo> infos_;
    std::map<UILayer, Engine::Node*> layers_;
    std::map<UILayer, Order> pagesInOrder_;  // as they were opened
    std::vector<BasePage*> pages_;           // as they were made
    std::deque<Queued> queue_;
    BasePage* queuePage_ = nullptr;  // out of the queue, and not closed yet
    std::unordered_map<std::string, Engine::Handle<Engine::Node>> transforms_;
};

}  // namespace UI::Core
