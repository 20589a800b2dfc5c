/*
 * Opens, closes, queues and stacks the pages of the interface, each known by its id. OpenPage
 * looks up the info, makes the page if there is none yet, puts it at the end of its layer's order
 * and hands it its arguments. ClosePage passes OnClose a callback, in which AfterClose takes the
 * page out of the order and lets the queue move on. pages_ holds what was made, pagesInOrder_ what
 * is open, and queuePage_ the page that holds up the rest of the queue. InitInternal has to come
 * before the first page, because the layers are built below the canvas it stores.
 */
#include "ui/framework/AbstractUIManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "core/log/Log.h"
#include "engine/base/Enum.h"
#include "engine/base/Guard.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/UiRect.h"
#include "ui/framework/BasePage.h"

using Engine::Node;
using Log::D;

namespace UI::Core {
namespace {

constexpr int OrderStep = 5;  // pages need room between them for canvases of their own
constexpr const char* NoSuchPage = "[UIManager] Info is null";

}  // namespace

Engine::CanvasScaler* AbstractUIManager::UIScaler() const { return canvas_->Get<Engine::CanvasScaler>(); }
Engine::UiRect* AbstractUIManager::Root() const { return canvas_->GetNode().Rect(); }

void AbstractUIManager::InitInternal(Engine::Canvas& canvas) {
    canvas_ = &canvas;
    events_ = Engine::EventSystem::Current();
}

void AbstractUIManager::SetInputActive(bool flag) {
    if (events_) events_->SetEnabled(flag);
}

// The pointer leads into infos_, an unordered_map, whose elements stay in place when others are
// added.
const UIInfo* AbstractUIManager::FindInfo(Core::UIType uiType) const {
    if (auto info = infos_.find(uiType); info != infos_.end()) return &info->second;
    D::Error(NoSuchPage);
    return nullptr;
}

// --- Pages are made when they are first needed.

BasePage* AbstractUIManager::FindPage(Core::UIType uiType) const {
    auto page = std::ranges::find(pages_, uiType, &BasePage::UIType);
    return page == pages_.end() ? nullptr : *page;
}

BasePage* AbstractUIManager::GetPage(Core::UIType uiType) {
    const UIInfo* info = FindInfo(uiType);
    if (!info) return nullptr;
    BasePage* page = FindPage(uiType);
    return page ? page : &MakePage(*info);
}

// A class name that is not registered and a class that is no BasePage both end in an exception.
// The page enters pages_ only after OnCreate, so a failure leaves no entry behind, and Init cannot
// yet find its own page there.
BasePage& AbstractUIManager::MakePage(const UIInfo& info) {
    Node* node = Load(info.Template(), AddLayer(info.Layer));
    if (!node) throw std::runtime_error(fmt::format("There is no template {}", info.Layout));
    try {
        const auto* type = Engine::FindClass(info.PageType);
        auto* page = type ? dynamic_cast<BasePage*>(node->Add(*type)) : nullptr;
        if (!page) throw std::runtime_error(fmt::format("There is no page {}", info.PageType));
        page->OnCreate(*this, info.UIType);
        pages_.push_back(page);
        return *page;
    } catch (...) {
        node->Destroy();  // half a page must not stay on the screen
        throw;
    }
}

Node& AbstractUIManager::AddLayer(UILayer layer) {
    Node*& node = layers_[layer];
    if (node) return *node;
    int order = static_cast<int>(layer);
    node = Node::Create(fmt::format("Layer {}", order), &Root()->GetNode());
    UIDefine::NormalizeTransform(node->MakeRect());
    node->Add<Engine::Canvas>()->SetOrder(order);
    return *node;
}

void AbstractUIManager::RemovePage(Core::UIType uiType) {
    if (!FindInfo(uiType)) return;
    BasePage* page = FindPage(uiType);
    if (!page) return;
    if (page->IsOpening) return D::Error("[UIManager] Page is opening, removing fail");
    // Queue entries hold plain pointers, so a page must not be destroyed while one of them still
    // names it.
    if (std::ranges::find(queue_, page, &Queued::page) != queue_.end())
        return D::Error("[UIManager] Page is in queue, removing fail");
    std::erase(pages_, page);
    page->GetNode().Destroy();
}

// --- Opening and closing

bool AbstractUIManager::OpenPage(Core::UIType uiType, UIPolicy policy, PageArgs args) {
    const UIInfo* info = FindInfo(uiType);
    if (!info) return false;
    if (policy == UIPolicy::None) {
        D::Error("[UIManager] UI policy is none, {0}", Engine::EnumName(uiType));
        return false;
    }
    // Made even if it only joins the queue, since the entry needs its address. The result is not
    // null here: the info was found, and MakePage throws when it fails.
    BasePage& page = *GetPage(uiType);
    if (policy == UIPolicy::Queue) {
        queue_.push_back({&page, info->Layer, std::move(args)});
        TryOpenQueueNode();
        return true;
    }
    if (page.IsOpening) {
        D::Error("[UIManager] Page is opening, {0}", Engine::EnumName(uiType));
        return false;
    }
    Open(page, info->Layer, args);
    return true;
}

void AbstractUIManager::Open(BasePage& page, UILayer layer, const PageArgs& args) {
    // The order comes first, so that a page that closes itself inside OnOpen is already there for
    // AfterClose to take out.
    AddPageInOrder(layer, page);
    try {
        page.OnOpen(args);
    } catch (...) {
        page.OnClose([this, &page, layer] { AfterClose(page, layer); });  // it is closing by itself
        throw;
    }
}

void AbstractUIManager::ClosePage(Core::UIType uiType, bool isRemove) {
    if (!infos_.contains(uiType)) return D::Error(NoSuchPage);
    BasePage* page = FindPage(uiType);
    if (!page || !page->IsOpening) return;
    // IsOpening stays true on the way out, so a second call during it gets here too and just adds
    // its callback.
    page->OnClose([this, page, layer = FindInfo(uiType)->Layer, uiType, isRemove] {
        AfterClose(*page, layer);
        // AfterClose may have opened this same page again from the queue; RemovePage then refuses,
        // and the page stays.
        if (isRemove || page->IsRemove) RemovePage(uiType);
    });
}

void AbstractUIManager::AfterClose(BasePage& page, UILayer layer) {
    if (page.IsOpening) return;  // closed twice, and open again since
    RemovePageInOrder(layer, page);
    if (queuePage_ != &page) return;
    queuePage_ = nullptr;
    Engine::Guarded("The next page of the queue", [this] { TryOpenQueueNode(); });
}

void AbstractUIManager::TryOpenQueueNode() {
    if (queue_.empty() || queuePage_) return;
    Queued next = std::move(queue_.front());
    queue_.pop_front();
    // Set before Open, because the page may close or queue others in its own hooks: AfterClose
    // must recognise it, and a nested call must not start a second entry.
    queuePage_ = next.page;
    // The entry is dropped with its arguments, yet its page now holds the queue. If A is open and
    // A and B are queued, B follows when A is closed through ClosePage.
    if (next.page->IsOpening) return D::Error("[UIManager] Queue page is opening");
    Open(*next.page, next.layer, next.args);
}

void AbstractUIManager::CloseAll() {
    // The queue is forgotten before the first page closes, so no callback still pending can bring
    // up the next entry. These closes carry no callback of their own, which is why the order is
    // cleared by hand below.
    queuePage_ = nullptr;
    queue_.clear();
    for (BasePage* page : std::vector(pages_)) {
        if (page->IsOpening) page->OnClose(nullptr);
    }
    pagesInOrder_.clear();
}

void AbstractUIManager::ReleaseInternal() {
    CloseAll();
    ClearTransform();
    pages_.clear();
    for (auto& [layer, node] : layers_) node->Destroy();
    layers_.clear();
}

void AbstractUIManager::OnUpdate() {
    // A page may make or remove others in its frame.
    for (std::size_t left = pages_.size(); left > 0; --left) {
        // The size is read anew each round: if the last of three pages removes the other two, left
        // is 2 with one page remaining, and that round is skipped.
        BasePage* page = left <= pages_.size() ? pages_[left - 1] : nullptr;
        if (page && page->IsOpening) Engine::Guarded("OnUpdate", [page] { page->OnUpdate(); });
    }
}

// --- The order inside a layer

void AbstractUIManager::AddPageInOrder(UILayer layer, BasePage& page) {
    Order& pages = pagesInOrder_[layer];
    pages.push_back(&page);
    Renumber(layer, pages);
}

void AbstractUIManager::RemovePageInOrder(UILayer layer, BasePage& page) {
    Order& pages = pagesInOrder_[layer];
    auto found = std::ranges::find(pages, &page);
    if (found == pages.end()) return;
    pages.erase(found);
    Renumber(layer, pages);
}

// Numbers all open pages of a layer afresh, starting at the layer's own value. For a layer of 100,
// three pages get 100, 105 and 110; when the middle one closes, the last drops to 105.
void AbstractUIManager::Renumber(UILayer layer, const Order& pages) {
    int order = static_cast<int>(layer);
    for (BasePage* page : pages) {
        page->SetOrder(order);
        order += OrderStep;
    }
}

void AbstractUIManager::SetLayerEnableExcept(bool isEnable, const std::vector<UILayer>& except) {
    // Only visibility changes: a hidden page still counts as open and goes on getting OnUpdate.
    for (const auto& [layer, pages] : pagesInOrder_) {
        if (std::ranges::find(except, layer) != except.end()) continue;
        for (BasePage* page : pages) page->SetVisible(isEnable);
    }
}

// --- Places by name

void AbstractUIManager::AddTransform(const std::string& name, Node& node) {
    // A new name gets an empty handle here, which is filled below; a name whose handle has become
    // empty can be taken again.
    Engine::Handle<Node>& known = transforms_[name];
    if (known) {
        D::Error("[UIManager] {0}重复注册Transform，注意是否有命名重复", name);
        throw std::invalid_argument(fmt::format("Two places are named {}", name));
    }
    known = &node;
}

Node* AbstractUIManager::QueryTransform(const std::string& name) const {
    if (name.empty()) return nullptr;
    auto found = transforms_.find(name);
    Node* node = found == transforms_.end() ? nullptr : found->second.Get();
    if (!node) D::Error("[UIManager] 不存在{0}对应的UI", name);
    return node;
}

}  // namespace UI::Core
