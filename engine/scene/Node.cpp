/*
 * Keeps the tree of scene nodes: who stands below whom, what is shown, which components run and
 * where a node lies in the world. Moves between parents go through Leave and Enter, which keep the
 * sibling lists, the inScene_ flags and the tree version in step. Showing and hiding end in
 * SetActiveInTree, which marks a subtree first and lets its components follow afterwards. World
 * placements are computed on demand, cached in the node and dropped for the whole subtree by
 * MarkMoved. Destroy detaches a node and queues it; the destructor frees the memory.
 */
#include "engine/scene/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/motion/Tween.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/scene/Copying.h"
#include "engine/scene/SceneLists.h"
#include "engine/ui/UiRect.h"

namespace Engine {
namespace {

Vec3 Times(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
// A divisor of 0 gives 0, so a parent squeezed to scale 0 leaves no infinity in the local scale
// that SetParent works out.
float Divide(float a, float b) { return b == 0 ? 0 : a / b; }

// Multiplies the scales up the parents; angles play no part. A null node gives 1, 1, 1, which
// SetParent relies on for a move to the root.
Vec3 WorldScale(const Node* node) {
    Vec3 scale{1, 1, 1};
    for (; node; node = node->Parent()) scale = Times(scale, node->LocalScale());
    return scale;
}

struct Turned {
    float sin, cos;
    explicit Turned(float degrees) {
        float radians = degrees * (std::numbers::pi_v<float> / 180);
        sin = degrees == 0 ? 0 : std::sin(radians);
        cos = degrees == 0 ? 1 : std::cos(radians);
    }
};

// Parents first. Hooks may change the tree, so they run over such a list.
void Collect(const Node& node, std::vector<Component*>& all) {
    all.insert(all.end(), node.Components().begin(), node.Components().end());
    for (const Node* child : node.Children()) Collect(*child, all);
}

template <class Call>
void ForAll(Node& node, const Call& call) {
    call(node);
    for (Node* child : node.Children()) ForAll(*child, call);
}

// Depth first: everything below a node is searched before its next sibling, which decides who wins
// among equal names.
Node* FindBelow(std::span<Node* const> nodes, std::string_view name) {
    for (Node* node : nodes) {
        if (node->Name() == name) return node;
        if (Node* found = FindBelow(node->Children(), name)) return found;
    }
    return nullptr;
}

}  // namespace

Node::Node(std::string_view name) : name_(name) {}

// Does not touch the parent's list, so the loop over children_ stays valid while they are deleted.
// A node freed by itself must have left its siblings before.
Node::~Node() {
    for (Node* child : children_) delete child;
    for (Component* component : components_) delete component;
}

Node* Node::Create(std::string_view name, Node* parent) {
    Node* node = new Node(name);
    node->Enter(parent);
    // A new node starts out inactive in the tree, and below a hidden parent it stays so.
    node->SetActiveInTree(node->ShouldBeActive());
    return node;
}

Node* Node::Copy(const Node& original, Node* parent) {
    Node* source = const_cast<Node*>(&original);  // only notes its copy for a moment
    std::vector<Node*> copies = Copying().Copy({&source, 1});
    Copying::Awaken(copies, parent);
    return copies[0];
}

Node* Node::FindInScene(std::string_view name) { return FindBelow(Roots(), name); }

std::span<Node* const> Node::Roots() { return SceneLists::Get().roots; }

std::uint64_t Node::TreeVersion() { return SceneLists::Get().treeVersion; }

// --- the end

void Node::Destroy() {
    if (isEnding_ || !inScene_) return;
    // Marked before any hook runs: SetParent refuses these nodes and ShouldBeActive is false for
    // them, so a hook can neither move them nor show them again.
    ForAll(*this, [](Node& node) { node.isEnding_ = true; });
    SetActiveInTree(false);
    std::vector<Component*> all;
    Collect(*this, all);
    // Last to first, so children end before their parents. ended_ is set before the hook; a
    // component that had already ended or was never created gets no OnDestroy.
    for (auto component = all.rbegin(); component != all.rend(); ++component) {
        bool hadEnded = std::exchange((*component)->ended_, true);
        if ((*component)->created_ && !hadEnded) Guarded("OnDestroy", [&] { (*component)->OnDestroy(); });
    }
    // Only after the hooks, which can still reach the parent and, through handles, the nodes that
    // are going.
    Leave();
    ForAll(*this, [](Node& node) {
        node.ExpireHandles();
        for (Component* component : node.components_) component->End();
    });
    SceneLists::Get().endedNodes.push_back(this);
}

void Node::DestroyAfter(float seconds) {
    // The callback holds a handle, so a node destroyed before the time is up is passed over.
    Timer(seconds, [node = Handle<Node>(this)] {
        if (node) node->Destroy();
    });
}

// --- the tree

std::vector<Node*>& Node::Siblings() { return parent_ ? parent_->children_ : SceneLists::Get().roots; }

void Node::Enter(Node* parent) {
    parent_ = parent;
    Siblings().push_back(this);
    // Below a parent outside the scene the whole subtree counts as outside too. The flag is spread
    // only when it differs.
    bool inScene = !parent || parent->inScene_;
    if (inScene != inScene_) ForAll(*this, [inScene](Node& node) { node.inScene_ = inScene; });
    MarkMoved();
    UiRect::TreeChanged(parent_);
    ++SceneLists::Get().treeVersion;
}

void Node::Leave() {
    std::erase(Siblings(), this);
    // Told before parent_ is cleared, as it is the old parent that has lost a child.
    UiRect::TreeChanged(parent_);
    parent_ = nullptr;
    ++SceneLists::Get().treeVersion;
}

void Node::SetParent(Node* parent, Keep keep) {
    if (isEnding_) return;
    // Starts at the new parent itself, so moving a node below itself is caught as well as below a
    // descendant. A null parent skips the loop and means the root.
    for (Node* above = parent; above; above = above->parent_) {
        if (above != this) continue;
        LogError("\"{}\" cannot move below itself", name_);
        return;
    }
    if (keep == Keep::World) {
        // Measured before the move, since afterwards the same calls would answer for the new
        // parent. A world scale of 2 below a parent at 4 becomes a local scale of 0.5.
        Vec3 position = Position(), angles = Angles(), scale = WorldScale(this), above = WorldScale(parent);
        MoveBelow(parent);
        SetPosition(position);
        SetAngles(angles);
        SetLocalScale({Divide(scale.x, above.x), Divide(scale.y, above.y), Divide(scale.z, above.z)});
    } else {
        MoveBelow(parent);
    }
    if (keep == Keep::None) {
        SetLocalPosition({});
        SetLocalAngles({});
        SetLocalScale(1);
    }
    SetActiveInTree(ShouldBeActive());
}

void Node::MoveBelow(Node* parent) {
    // With the same parent the node keeps its index; leaving and entering would put it last.
    if (parent == parent_) return;
    Leave();
    Enter(parent);
    FitRects();
}

int Node::SiblingIndex() const {
    const std::vector<Node*>& siblings = const_cast<Node*>(this)->Siblings();
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Node::SetSiblingIndex(int index) {
    std::vector<Node*>& siblings = Siblings();
    int from = SiblingIndex();
    int to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from == to || from == static_cast<int>(siblings.size())) return;  // a destroyed one stands nowhere
    // The index means the place after the move: in A, B, C, moving A to 2 leaves B, C, then
    // inserts at 2 and gives B, C, A.
    siblings.erase(siblings.begin() + from);
    siblings.insert(siblings.begin() + to, this);
    UiRect::TreeChanged(parent_);
    ++SceneLists::Get().treeVersion;
}

void Node::SetLast() { SetSiblingIndex(static_cast<int>(Siblings().size()) - 1); }

Node* Node::Child(std::string_view name) const {
    auto found = std::find_if(children_.begin(), children_.end(), [name](Node* child) { return child->name_ == name; });
    return found == children_.end() ? nullptr : *found;
}

Node* Node::Find(std::string_view path) const {
    const Node* node = this;
    // Each round steps into one child and cuts its name off: "A/B/C" goes to A, then B, and C is
    // looked up after the loop. A missing step ends the search with null.
    for (std::size_t end; node && (end = path.find('/')) != path.npos; path.remove_prefix(end + 1)) {
        node = node->Child(path.substr(0, end));
    }
    return node ? node->Child(path) : nullptr;
}

// --- shown or hidden

bool Node::ShouldBeActive() const { return active_ && inScene_ && !isEnding_ && (!parent_ || parent_->activeInTree_); }

void Node::SetActive(bool active) {
    if (active_ == active) return;
    active_ = active;
    // Below a hidden parent only the flag changes. When that parent is shown, its spread reads the
    // flag and takes this node along.
    SetActiveInTree(ShouldBeActive());
}

// The whole subtree changes first, so that hooks see it as it will be.
void Node::SetActiveInTree(bool active) {
    if (activeInTree_ == active) return;
    std::vector<Component*> changed;
    auto spread = [&](auto& self, Node& node) -> void {
        node.activeInTree_ = active;
        for (Component* component : node.components_) {
            changed.push_back(component);
            // Routines stop during the walk, before the first FollowState of this change.
            if (!active) component->StopRoutines();
        }
        for (Node* child : node.children_) {
            // A child hidden by its own flag is left out with all below it, so showing a parent
            // does not show it.
            if (child->active_ && child->activeInTree_ != active) self(self, *child);
        }
    };
    spread(spread, *this);
    ++SceneLists::Get().treeVersion;
    UiRect::TreeChanged(parent_);
    // Components are shown parents first and hidden children first.
    if (!active) std::reverse(changed.begin(), changed.end());
    for (Component* component : changed) component->FollowState();
}

// --- components and rectangle

void Node::Attach(std::unique_ptr<Component> made) {
    Component* component = made.release();
    component->node_ = this;
    components_.push_back(component);
    ++SceneLists::Get().treeVersion;
    // Outside the scene a component is only stored, neither created nor shown. In the scene it is
    // already in the list and knows its node when Create runs.
    if (!inScene_) return;
    component->Create();
    component->FollowState();
}

Component* Node::Add(const ComponentClass& kind) {
    std::unique_ptr<Component> made = kind.make();
    Component* component = made.get();
    Attach(std::move(made));
    return component;
}

UiRect& Node::MakeRect() {
    if (!rect_) {
        rect_ = std::make_unique<UiRect>(*this);
        rect_->FollowNode();
        rect_->Refit();
    }
    return *rect_;
}

void Node::FitRects() {
    if (rect_) rect_->Refit();
    for (Node* child : children_) child->FitRects();
}

// --- place

Vec3 Node::LocalPosition() const {
    UiRect::Settle();
    return position_;
}

void Node::SetLocalPosition(Vec3 position) {
    if (position_ == position) return;
    PlaceAt(position);
    if (rect_) rect_->FollowNode();
}

// Does not tell the rectangle, unlike SetLocalPosition, so a rectangle can place its node without
// being called back.
void Node::PlaceAt(Vec3 position) {
    position_ = position;
    MarkMoved();
}

void Node::SetLocalAngles(Vec3 angles) {
    if (angles_ == angles) return;
    angles_ = angles;
    MarkMoved();
}

void Node::SetLocalScale(Vec3 scale) {
    if (scale_ == scale) return;
    scale_ = scale;
    MarkMoved();
}

Vec3 Node::Position() const {
    const Placement& world = World();
    return {world.origin, static_cast<float>(world.depth)};
}

void Node::SetPosition(Vec3 position) { SetLocalPosition(parent_ ? parent_->ToLocal(position) : position); }

Vec3 Node::Angles() const { return parent_ ? parent_->Angles() + angles_ : angles_; }

// Undoes the sum in Angles: a world angle of 90 below parents that add up to 30 is stored as 60.
void Node::SetAngles(Vec3 angles) { SetLocalAngles(parent_ ? angles - parent_->Angles() : angles); }

Vec3 Node::ToWorld(Vec3 local) const {
    const Placement& world = World();
    return {world.Apply(local.XY()), static_cast<float>(world.depth + local.z)};
}

Vec3 Node::ToLocal(Vec3 point) const {
    const Placement& world = World();
    Vec2 x = world.xAxis, y = world.yAxis, offset = point.XY() - world.origin;
    // Solves offset = x * a + y * b for a and b. With axes {2, 0} and {0, 2} the area is 4, and an
    // offset of {6, 4} gives {3, 2}.
    float area = x.x * y.y - x.y * y.x;
    float z = static_cast<float>(point.z - world.depth);
    // Squeezed flat, as halfway through a card's turn: no point can be told from another.
    if (area == 0) return {0, 0, z};
    return {(offset.x * y.y - offset.y * y.x) / area, (offset.y * x.x - offset.x * x.y) / area, z};
}

// Settles once, then lets KnownWorld climb the parents without settling again. The reference is to
// the node's own cache, so copy the value if it must outlast a move.
const Placement& Node::World() const {
    UiRect::Settle();
    return KnownWorld();
}

const Placement& Node::KnownWorld() const {
    if (worldKnown_) return world_;
    worldKnown_ = true;
    Turned z(angles_.z);
    Vec2 x{z.cos, z.sin}, y{-z.sin, z.cos};
    if (angles_.x != 0 || angles_.y != 0) {  // seen from the front, a turn into the depth squeezes
        Turned tilt(angles_.x), turn(angles_.y);
        // With only a turn of 60 about y, x becomes {0.5, 0} and the node looks half as wide; at
        // 180 it is {-1, 0}, mirrored.
        x = {z.cos * turn.cos + z.sin * tilt.sin * turn.sin, z.sin * tilt.cos};
        y = {-z.sin * turn.cos + z.cos * tilt.sin * turn.sin, z.cos * tilt.cos};
    }
    world_ = {x * scale_.x, y * scale_.y, position_.XY(), position_.z};
    if (!parent_) return world_;
    // Asking the parent makes its placement known too. So a node with a known world has only
    // parents with known ones, which MarkMoved counts on.
    const Placement& above = parent_->KnownWorld();
    auto turned = [&above](Vec2 v) { return above.xAxis * v.x + above.yAxis * v.y; };
    // Below a parent at {10, 0} turned by 90, a child at {2, 0} lands at {10, 2}. Depth is added
    // as it is, without scale.
    world_ = {turned(world_.xAxis), turned(world_.yAxis), above.Apply(world_.origin), above.depth + position_.z};
    return world_;
}

void Node::MarkMoved() {
    // If this placement is unknown, those below are unknown too, so the walk can stop here.
    if (!worldKnown_) return;
    worldKnown_ = false;
    for (Node* child : children_) child->MarkMoved();
}

}  // namespace Engine
