/*
 * Holds the picture of the board against the grid data that it should mirror.
 * CompareViewsWithRules goes through the grid, has FaultOf check each view it finds, and remembers
 * the nodes of those views. A second pass over the two holders then reports active nodes that no
 * element claimed, so the first pass must be finished before it. FindAimBeside tries touches one
 * after another and asks the shot tracer where each would land. Both turn a host into the piece on
 * one cell with PieceIn before they look up a view.
 */
#include "autoplay/ViewCheck.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <set>

#include "play/flow/AimRange.h"
#include "play/model/BoardText.h"
#include "play/model/ElementKinds.h"
#include "play/model/GridData.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"

namespace View::Play {
namespace {

using namespace Data::Play;
using Data::Play::Element::ElementData;
using Engine::Node;

constexpr float Tolerance = 0.02f;  // of places and sizes

// Whether exactly this sits on that node of a view.
template <class Overlay, class Kind>
bool Carries(const ElementView& view, const char* place, const Engine::Handle<Overlay>& overlay, Kind kind) {
    // An overlay that is not there counts as Kind::None and then the place must have no children;
    // otherwise the kinds must match and exactly one child may hang there. Two children under
    // "Buff" thus fail even if the kind is right.
    return (overlay ? overlay->Type : Kind::None) == kind &&
           view.GetNode().Child(place)->Children().size() == (overlay ? 1u : 0u);
}

// Looks at direct children only. Null means that the view has no skeleton of its own, and FaultOf
// then takes alpha from the view's renderer and leaves the skin unchecked.
const Engine::SkeletonLook* OwnPuppet(const ElementView& view) {
    for (const Node* part : view.GetNode().Children()) {
        if (auto* still = part->Get<Engine::StillSkeleton>()) return still;
        if (auto* puppet = part->Get<Engine::SkeletonPlayer>()) return puppet;
    }
    return nullptr;
}

// Empty for a kind whose colour never changes.
std::string SkinOf(const ElementData& element) {
    switch (element.GetElementType()) {
        case ElementType::Color:
        case ElementType::Mirror: return PlayViewDefine::GetColorSkin(element.Color);
        case ElementType::Painter:
            return PlayViewDefine::GetPainterImg(static_cast<const Data::Play::Element::PainterData&>(element).PaintColor);
        default: return {};
    }
}

// A big element lies on several cells and keeps a piece for each in Follow, so the cell must be
// one of its own.
const ElementData& PieceIn(const ElementData& host, std::int64_t cell) {
    return host.IsBigElement() ? *host.Follow.Get(cell) : host;
}

// The middle of a big coin shows all of it.
bool HasPicture(const ElementData& host, const ElementData& piece) {
    auto* coin = dynamic_cast<const Data::Play::Element::SevenCellCoinData*>(&host);
    return !coin || coin->Center == piece.HexPos;
}

bool IsOrCarries(const Node& node, std::string_view name) {
    return node.Name() == name ||
           std::ranges::any_of(node.Children(), [&](const Node* part) { return IsOrCarries(*part, name); });
}

// None when all is well.
const char* FaultOf(const ElementView& view, const ElementData& element) {
    const Node& node = view.GetNode();
    const Engine::SkeletonLook* puppet = OwnPuppet(view);
    Engine::Vec2 cell = Utils::Hex::GetViewPosByVector2(element.PosX, element.PosY);
    float alpha = puppet ? puppet->Alpha() : view.Renderer().Alpha();
    std::string skin = SkinOf(element);
    // Mucus has no buff object, so it is expected to look like no buff at all.
    BuffType buff = element.BuffType == BuffType::Mucus ? BuffType::None : element.BuffType;  // a plain sprite

    if (!node.IsActiveInTree()) return "is hidden";
    if ((GridView::Instance()->GetLocalPos(node.Position()).XY() - cell).Length() > Tolerance) return "is shown beside its cell";
    if (std::abs(node.LocalScale().x - Logic::Play::PlayDefine::RararaScale) > Tolerance) return "has the wrong size";
    // Alpha below 1 and an active ghost must go together: 0.5 without a ghost "is faded", 1 with a
    // ghost "is not hidden by its ghost".
    if ((alpha < 1) != element.GhostActive) return element.GhostActive ? "is not hidden by its ghost" : "is faded";
    if (puppet && !skin.empty() && puppet->Skin() != skin) return "shows another colour";
    if (!Carries(view, "Buff", view.BuffObj, buff)) return "shows another buff";
    if (!Carries(view, "Obstacle", view.ObstacleObj, element.ObstacleType)) return "shows another cover";
    if (!Carries(view, "Monster", view.MonsterObj, element.MonsterType)) return "shows another creature";
    return nullptr;
}

}  // namespace

std::vector<std::string> CompareViewsWithRules() {
    GridView& board = *GridView::Instance();
    std::vector<std::string> faults;
    std::set<const Node*> shown;
    for (const auto& [z, row] : Grid::GridData::Instance()->GridElems()) {
        for (const auto& [key, host] : row) {
            const ElementData& element = PieceIn(*host, key);
            const ElementView* view = board.GetElement(element);
            // Noted even if the view turns out faulty, so that the second pass does not report it
            // again as left over.
            if (view) shown.insert(&view->GetNode());
            // Matters only where there is no view. With a visible line of 10, a missing view in
            // row 9 is a fault and one in row 10 is not, while a view that does exist is checked
            // in any row.
            bool isDue = z < board.VisibleLine() && HasPicture(*host, element);
            const char* fault = view ? FaultOf(*view, element) : isDue ? "is not shown" : nullptr;
            if (fault)
                faults.push_back(
                    fmt::format("{} in column {} of row {} {}", BoardText::WriteElement(element), element.PosX, z, fault));
        }
    }
    for (const Node* holder :
         {&board.GetHolder(HolderId::Element), &Logic::Play::PlayViewManager::Instance()->GetNoMovePanel()}) {
        for (const Node* node : holder->Children()) {
            if (node->IsActive() && !shown.contains(node)) faults.push_back(fmt::format("a {} is left over", node->Name()));
        }
    }
    return faults;
}

std::optional<Engine::Vec2> FindAimBeside(std::string_view name) {
    constexpr float Height = 2, Step = 0.04f;
    Logic::Play::ShotPath path;
    // Goes outwards from the middle, so the touch found is the one nearest to it: 0, then 0.04 and
    // -0.04, then 0.08 and so on, short of HalfWidth.
    for (float aside = 0; aside < Logic::Play::AimRange::HalfWidth; aside += Step) {
        for (Engine::Vec2 touch : {Engine::Vec2{aside, Height}, Engine::Vec2{-aside, Height}}) {
            Logic::Play::ShotTracer::GetTargetCell(touch, {}, path, true, true);
            if (!path.Target) continue;
            // The target is the cell where the shot comes to rest, so the wanted view is sought on
            // the cells around it. Neighbours without an element or without a view are passed
            // over.
            for (Utils::Hex cell : path.Target->GetNeighbor()) {
                const ElementData* host = Grid::GridData::Instance()->ElementAt(cell);
                const ElementView* view = host ? GridView::Instance()->GetElement(PieceIn(*host, cell.GetKey())) : nullptr;
                if (view && IsOrCarries(view->GetNode(), name)) return touch;
            }
        }
    }
    return std::nullopt;
}

}  // namespace View::Play
