/*
 * Reads the screen as a player would and picks the next place to touch. FindVisible searches the
 * scene nodes by name, FindButton searches the touchable things, and IsInLevel, IsInLesson and
 * IsOnMap tell where the game stands. FindWayHome and FindWayToLevel try these in a fixed order
 * and return the first match, so each answer is a single step. Nothing is remembered between
 * calls; after a touch the screen has to be read afresh.
 */
#include "autoplay/WayHome.h"

#include <algorithm>
#include <span>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Scene.h"
#include "guide/GuideManager.h"
#include "play/flow/LogicManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/GameLevelPage.h"
#include "ui/home/GameNavigation.h"

namespace Game {

using namespace Engine;
using UI::UIType;

namespace {

// A node counts as below itself, so IsVisible also accepts a node that carries its own renderer.
bool IsBelow(const Node* node, const Node& above) {
    while (node && node != &above) node = node->Parent();
    return node != nullptr;
}

// What a tutorial points at.
std::optional<Vec2> FindHand() {
    // The order decides if more than one finger is visible.
    for (const char* finger : {"GuideFingerPress", "GuideFingerPressItem", "GuideBulletFingerPress", "AlbumFingerPress"}) {
        if (Node* pointer = FindVisible(finger)) return Camera::Main()->WorldToScreen(pointer->Position()).XY();
    }
    return std::nullopt;
}

// The dialogs and pages that are open beside those.
bool IsAnyOpenBeside(std::span<const UIType> expected) {
    return std::ranges::any_of(UI::AllPages(), [&](const UI::Core::UIInfo& page) {
        return UI::UIManager::Instance()->CheckPageIsOpening(page.UIType) &&
               std::ranges::find(expected, page.UIType) == expected.end();
    });
}

bool IsOnAnotherTab() {
    auto* home = UI::GameNavigation::GameNavigationBarPage::Instance();
    return home && home->IsOpening() && !home->IsPageOpening(UIType::GameLevel);
}

}  // namespace

// A node need not draw anything itself: one renderer at or under it is enough, if its alpha is
// above 0 and its origin lies in the camera's view. Only the origin is tested, not the extent, and
// being covered by something else does not make a node invisible.
bool IsVisible(const Node& node) {
    Rect view = Camera::View();
    auto shown = DrawList::Get().BackToFront();
    return node.IsActiveInTree() && std::any_of(shown.begin(), shown.end(), [&](Renderer* renderer) {
               return renderer->Context().alpha > 0 && IsBelow(&renderer->GetNode(), node) &&
                      view.Contains(renderer->GetNode().World().origin);
           });
}

// Walks depth first with a stack, so among visible nodes of the same name the one under the last
// root or last sibling is found first. An invisible match does not end the search; its children
// are still looked at.
Node* FindVisible(std::string_view name) {
    std::vector<Node*> open(Node::Roots().begin(), Node::Roots().end());
    while (!open.empty()) {
        Node* node = open.back();
        open.pop_back();
        if (node->Name() == name && IsVisible(*node)) return node;
        open.insert(open.end(), node->Children().begin(), node->Children().end());
    }
    return nullptr;
}

// The order of the names is their priority, not the order of the buttons. For {"BtnHome", "Close"}
// with both on the screen, BtnHome wins even if Close comes first among the touchables.
std::optional<Vec2> FindButton(std::initializer_list<const char*> names) {
    std::vector<Touchable> buttons = FindTouchables();
    for (const char* name : names) {
        auto button = std::ranges::find(buttons, name, &Touchable::name);
        if (button != buttons.end()) return button->place;
    }
    return std::nullopt;
}

std::vector<Touchable> FindNews() {
    std::vector<Touchable> buttons = FindTouchables(), news;
    // Without this the search for the nearest button below would have nothing to point to.
    if (buttons.empty()) return news;
    std::vector<Node*> open(Node::Roots().begin(), Node::Roots().end());
    while (!open.empty()) {
        Node* node = open.back();
        open.pop_back();
        open.insert(open.end(), node->Children().begin(), node->Children().end());
        bool isDot = node->Name().ends_with("RedDot") || node->Name().ends_with("RedPoint");
        if (!isDot || !IsVisible(*node)) continue;
        Vec2 dot = Camera::Main()->WorldToScreen(node->Position()).XY();
        // A dot is matched to the button nearest to it on the screen, so two dots near one button
        // list it twice.
        news.push_back(*std::ranges::min_element(buttons, {}, [&](const Touchable& one) { return (one.place - dot).Length(); }));
    }
    return news;
}

bool IsInLevel() {
    auto* pages = UI::UIManager::Instance();
    return pages && pages->IsInputActive() && !IsAnyOpenBeside(LevelPages) && Logic::LogicManager::Instance()->IsCanOperate();
}

// A level that takes input while the guide holds back the buttons, with neither a way out nor a
// close button to touch.
bool IsInLesson() {
    return IsInLevel() && !Logic::Guide::GuideManager::Instance()->CanButton() && !FindButton({"BtnHome", "Close"}) &&
           FindVisible("Round");
}

bool IsOnMap() {
    // These may be open while the map is in use; any other open page means that something lies
    // over it.
    constexpr UIType Below[] = {UIType::GameNavigationBar, UIType::GamePlay, UIType::PlayPfx, UIType::EffectPfx};
    if (IsAnyOpenBeside(Below) || !UI::UIManager::Instance()->IsInputActive()) return false;
    auto* home = UI::GameNavigation::GameNavigationBarPage::Instance();
    if (!home || !home->IsOpening() || !home->IsPageOpening(UIType::GameLevel)) return false;
    auto maps = Scene::All<UI::GameLevel::GameLevelPage>(false);
    return Logic::Guide::GuideManager::Instance()->CanGameLevel() && !maps.empty() && maps.front()->CanPageOperate() &&
           FindButton({"PlayBtn"});
}

std::optional<Vec2> FindWayHome() {
    const auto& pages = *UI::UIManager::Instance();
    // While this question is open nothing else is tried, even if its button cannot be found yet.
    if (pages.CheckPageIsOpening(UIType::CommonTwoMsg)) return FindButton({"Sure"});  // whether to leave the level
    // A dialog may lie over what a finger points at.
    if (auto way = FindButton({"BtnHome", "Close", "ConfirmBtn"})) return way;
    if (pages.CheckPageIsOpening(UIType::EnterYourName)) return FindButton({"PlayBtn"});
    // Takes two steps: the list is touched until "Chosen" is visible, and only then PlayBtn.
    if (pages.CheckPageIsOpening(UIType::CloudStoreProgressData))
        return FindButton({FindVisible("Chosen") ? "PlayBtn" : "ProgressDataList"});
    if (auto hand = FindHand()) return hand;
    // Names of plain buttons come before broad ones such as "Button", "PanelGroup" and "Dialog",
    // which are touched only when none of the former is there.
    if (auto way = FindButton({"NextBtn", "Next", "CloseBtn", "BtnClose", "No", "Sure", "OKBtn", "ClaimBtn", "CollectBtn",
                               "SpinBtn", "SkipBtn", "Skip", "Button", "PanelGroup", "Dialog", "AlbumItemZoomShowPanel"})) {
        return way;
    }
    return IsInLevel() ? FindButton({"BtnSetting"}) : FindButton({"Home"});
}

std::optional<Vec2> FindWayToLevel() {
    // BtnHome is left out here, though FindWayHome tries it early, because it would lead away from
    // the level.
    if (auto way = FindButton({"NextBtn", "Next", "Play", "Close", "BtnClose", "No", "ConfirmBtn"})) return way;
    if (!IsInLevel()) {
        if (auto hand = FindHand()) return hand;
    }
    // Other tabs have a PlayBtn too, for levels of their own.
    if (auto way = IsOnAnotherTab() ? FindButton({"Home"}) : FindButton({"PlayBtn"})) return way;
    // Within a level, nothing found means there is nothing to clear away. Elsewhere the way home
    // is the fallback, since levels are started from there.
    return IsInLevel() ? std::nullopt : FindWayHome();
}

}  // namespace Game
