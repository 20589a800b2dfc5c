/*
 * Checks the life of nodes and components: hook order, hiding, destroying, handles, copying,
 * searching, moving and sibling order. Teller components append each hook call to one string, and
 * a test runs some frames, then compares and empties that string. Link components carry handles
 * and a number, which show what a copy takes along and what it redirects. The fixture registers
 * both component classes before a test body runs.
 */
#include <gmock/gmock.h>

#include "engine/scene/ClassRegistry.h"
#include "engine/scene/Scene.h"
#include "engine/ui/UiRect.h"
#include "tests/engine/EngineTest.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Shared by all tellers and not owned by the fixture, so it outlives a test; the SceneTest
// constructor clears it.
std::string story;

// Writes down its hooks as "name+hook".
class Teller : public Component {
public:
    // Runs after ".update" has been written, so whatever it causes appears later in the story.
    std::function<void()> InUpdate;

protected:
    void Tell(const char* what) { story += GetNode().Name() + what + " "; }
    void OnCreate() override { Tell(".create"); }
    void OnEnable() override { Tell(".on"); }
    void OnStart() override { Tell(".start"); }
    void OnUpdate() override {
        Tell(".update");
        if (InUpdate) InUpdate();
    }
    void OnLateUpdate() override { Tell(".late"); }
    void OnDisable() override { Tell(".off"); }
    void OnDestroy() override { Tell(".end"); }
    void OnPause(bool paused) override { Tell(paused ? ".pause" : ".resume"); }
    void OnQuit() override { Tell(".quit"); }
};

class Link : public Component {
public:
    Handle<Node> To;
    std::vector<Handle<Link>> Others;
    int Number = 0;

    // The visitor gets each member by reference together with its name, so the same list serves
    // for reading and for writing.
    template <class V>
    void Fields(V& v) {
        v("to", To);
        v("others", Others);
        v("number", Number);
    }
};

class SceneTest : public EngineTest {
protected:
    SceneTest() {
        RegisterComponent<Teller>("Teller");
        RegisterComponent<Link>("Link");
        story.clear();
    }
    // Hands out the text and leaves it empty, so the next expectation sees only the hooks called
    // since.
    std::string Story() { return std::exchange(story, {}); }
};

// Without a parent the node becomes a root. It returns the component; tests reach the node through
// GetNode().
Teller* Tell(const char* name, Node* parent = nullptr) { return Node::Create(name, parent)->Add<Teller>(); }

TEST_F(SceneTest, CallsHooksInTheOrderOfTheFrame) {
    Tell("a");
    EXPECT_EQ(Story(), "a.create a.on ");
    Frames(2);
    // Start comes once, before the first update; the second frame adds only update and late.
    EXPECT_EQ(Story(), "a.start a.update a.late a.update a.late ");
    Application::Pause();
    // These two frames must leave no trace: between ".pause" and ".resume" there is no update.
    Frames(2);
    Application::Resume();
    Frames(1);
    EXPECT_EQ(Story(), "a.pause a.resume a.update a.late ");
    Application::Quit();
    Frames(1);
    EXPECT_EQ(Story(), "a.quit ");
}

TEST_F(SceneTest, WhatIsMadeDuringUpdatesStartsAtOnceAndUpdatesNextFrame) {
    Teller* a = Tell("a");
    a->InUpdate = [a] {
        Tell("b");
        // Without this the second frame would make another b.
        a->InUpdate = nullptr;
    };
    Frames(1);
    // b is made in the middle of a's update. It is started in time for the late pass of the same
    // frame, but its first update waits for the next one.
    EXPECT_EQ(Story(), "a.create a.on a.start a.update b.create b.on b.start a.late b.late ");
    Frames(1);
    EXPECT_EQ(Story(), "a.update b.update a.late b.late ");
}

TEST_F(SceneTest, HidingAndDestroyingGoChildrenFirst) {
    Teller* parent = Tell("p");
    Tell("c", &parent->GetNode());
    Frames(1);
    // Throws away the hooks of creation and of the first frame.
    Story();
    parent->GetNode().SetActive(false);
    EXPECT_EQ(Story(), "c.off p.off ");
    // Hiding what is already hidden calls no hooks, and a hidden node gets no updates either.
    parent->GetNode().SetActive(false);
    Frames(1);
    EXPECT_EQ(Story(), "");
    parent->GetNode().SetActive(true);
    // Showing goes the other way round, parent before child.
    EXPECT_EQ(Story(), "p.on c.on ");
    parent->GetNode().Destroy();
    // The whole branch is switched off before the first ".end"; it is not c.off c.end p.off p.end.
    EXPECT_EQ(Story(), "c.off p.off c.end p.end ");
}

TEST_F(SceneTest, AHiddenNodeIsCreatedButNotStarted) {
    Node* hidden = Node::Create("h");
    hidden->SetActive(false);
    Tell("c", hidden);
    Frames(1);
    // The component's own node is active, but its parent is not, which is enough to hold back
    // ".on" and ".start".
    EXPECT_EQ(Story(), "c.create ");
    hidden->SetActive(true);
    Frames(1);
    EXPECT_EQ(Story(), "c.on c.start c.update c.late ");
}

TEST_F(SceneTest, HandlesReadNoneAsSoonAsTheirObjectIsDestroyed) {
    Teller* parent = Tell("p");
    Handle<Teller> child = Tell("c", &parent->GetNode());
    Handle<Node> node = &child->GetNode();
    // Capturing locals by reference works because the handler runs only inside Frames(1) below.
    parent->InUpdate = [&] {
        parent->GetNode().Destroy();  // a page may close itself and go on to the end of its handler
        EXPECT_FALSE(child);
        EXPECT_FALSE(node);
        // The handles already read none, yet the node itself must last until the handler returns.
        EXPECT_EQ(parent->GetNode().Name(), "p");
    };
    Frames(1);
    EXPECT_TRUE(Node::Roots().empty());
}

TEST_F(SceneTest, AHandlerMayGoOnWorkingOnThePageItDestroyed) {
    Node* page = Node::Create("page");
    page->Destroy();
    // Destroy leaves the node usable until a later frame. Components and children added in the
    // meantime must go with it.
    page->SetFirst();
    Handle<Teller> added = page->Add<Teller>();
    Handle<Teller> below = Node::Create("below", page)->Add<Teller>();
    story.clear();
    Frames(2);
    // After the clear only the ends are expected, without ".off", and here the parent comes before
    // the child.
    EXPECT_EQ(story, "page.end below.end ");
    EXPECT_FALSE(added || below);
    EXPECT_TRUE(Node::Roots().empty());
}

TEST_F(SceneTest, AChildThatTakesItsParentAlongEndsOnce) {
    struct Last : Teller {
        void OnDestroy() override {
            Teller::OnDestroy();
            // Destroying the parent takes its children along, among them this one, whose
            // destruction is still going on. The story must hold child.off and child.end only
            // once.
            GetNode().Parent()->Destroy();
        }
    };
    Node* parent = Node::Create("parent");
    parent->Add<Teller>();
    Node* child = Node::Create("child", parent);
    child->Add<Last>();
    story.clear();
    child->Destroy();
    EXPECT_EQ(story, "child.off child.end parent.off parent.end ");
}

TEST_F(SceneTest, AnErrorInAHookEndsThatHookOnly) {
    Teller* a = Tell("a");
    Tell("b");
    a->InUpdate = [] { throw std::runtime_error("broken"); };
    Frames(1);
    // The report names the hook and the text of the exception.
    EXPECT_THAT(TakeLines(), ElementsAre("OnUpdate: broken"));
    // b comes after a in the same frame and must still get its update.
    EXPECT_THAT(Story(), HasSubstr("b.update"));
    EXPECT_TRUE(a->IsActive());
}

TEST_F(SceneTest, CopiesPointIntoThemselves) {
    Node* original = Node::Create("o");
    Node* child = Node::Create("c", original);
    Link* top = original->Add<Link>();
    Link* inner = child->Add<Link>();
    inner->SetEnabled(false);
    Node* outside = Node::Create("outside");
    top->To = child;
    // Three cases in one list: a link inside the copied branch, none, and a link outside it.
    top->Others = {inner, nullptr, outside->Add<Link>()};
    top->Number = 7;

    // Handles into the branch must be redirected to their counterparts in the copy, while handles
    // leading out of it keep their target.
    Node* copy = Node::Copy(*original, outside);
    Link* copied = copy->Get<Link>();
    ASSERT_EQ(copied->Others.size(), 3u);
    EXPECT_EQ(copied->Number, 7);
    EXPECT_EQ(copied->To.Get(), copy->Child("c"));
    EXPECT_EQ(copied->Others[0].Get(), copy->Child("c")->Get<Link>());
    // The enabled state is copied along with the fields.
    EXPECT_FALSE(copied->Others[0]->IsEnabled());
    EXPECT_FALSE(copied->Others[1]);
    EXPECT_EQ(copied->Others[2].Get(), outside->Get<Link>());
    // The original must still point to its own child.
    EXPECT_EQ(top->To.Get(), child);
}

TEST_F(SceneTest, FindsNodesAndComponents) {
    Node* page = Node::Create("Page");
    // The blank at the end belongs to the name; searches compare names exactly, so "Content/Head"
    // finds nothing.
    Node* head = Node::Create("Head ", Node::Create("Content", page));
    head->SetActive(false);
    Link* link = head->Add<Link>();
    EXPECT_EQ(page->Find("Content/Head "), head);
    EXPECT_EQ(page->Find("Content/Head"), nullptr);
    // Child looks only at direct children, and this node is a grandchild.
    EXPECT_EQ(page->Child("Head "), nullptr);
    // A hidden node below the root is found as well.
    EXPECT_EQ(Node::FindInScene("Head "), head);
    EXPECT_EQ(page->GetBelow<Component>(), link);
    EXPECT_THAT(Scene::All<Link>(), ElementsAre(link));
    // With false, components on hidden nodes are left out.
    EXPECT_TRUE(Scene::All<Link>(false).empty());
}

TEST_F(SceneTest, MovesToAnotherParentInThreeWays) {
    Node* parent = Node::Create("p");
    parent->SetLocalPosition({10, 0, 5});
    parent->SetLocalAngles({0, 0, 90});
    parent->SetLocalScale(2);
    struct Case {
        Keep keep;
        Vec3 local, world, angles;
    };
    // The parent turns by 90, doubles x and y, and adds (10, 0, 5); depth is not scaled.
    // Keep::Local: (1, 2) becomes (2, 4), turned (-4, 2), moved (6, 2), with depth 3 + 5 = 8.
    // Keep::World goes backwards: (1, 2) less (10, 0) is (-9, 2), turned back (2, 9), halved (1,
    // 4.5), with depth 3 - 5 = -2. Keep::None resets the place and angle.
    for (const Case& each :
         {Case{Keep::Local, {1, 2, 3}, {6, 2, 8}, {0, 0, 120}}, Case{Keep::World, {1, 4.5f, -2}, {1, 2, 3}, {0, 0, 30}},
          Case{Keep::None, {0, 0, 0}, {10, 0, 5}, {0, 0, 90}}}) {
        Node* node = Node::Create("n");
        node->SetLocalPosition({1, 2, 3});
        node->SetLocalAngles({0, 0, 30});
        node->SetParent(parent, each.keep);
        EXPECT_LT((node->LocalPosition() - each.local).Length(), 0.0001f);
        EXPECT_LT((node->Position() - each.world).Length(), 0.0001f);
        EXPECT_EQ(node->Angles(), each.angles);
        // To keep its size in the world below a parent of scale 2, the node needs a scale of 0.5.
        EXPECT_EQ(node->LocalScale().x, each.keep == Keep::World ? 0.5f : 1);
    }
    // A node below its own child would close a loop, so the move is refused with a message.
    parent->SetParent(parent->Children()[0]);
    EXPECT_THAT(TakeLines(), ElementsAre(HasSubstr("cannot move below itself")));
}

TEST_F(SceneTest, PlacesAreExactAndFollowTheirParents) {
    Node* parent = Node::Create("p");
    Node* child = Node::Create("c", parent);
    parent->SetLocalPosition({0, 0, 50});
    // Floats near 50 are about 0.000004 apart, so this small offset still counts and must not be
    // rounded away.
    child->SetLocalPosition({3, 0, 0.00002f});
    EXPECT_GT(child->World().depth, parent->World().depth);
    parent->SetLocalAngles({0, 180, 0});  // seen from behind: mirrored
    EXPECT_LT((child->Position() - Vec3{-3, 0, 50}).Length(), 0.0001f);
    parent->SetLocalAngles({0, 0, 359.9f});
    // The angle reads back as it was set, not as an equal one such as -0.1.
    EXPECT_EQ(parent->LocalAngles().z, 359.9f);
    Vec3 point{4, 5, 6};
    EXPECT_LT((child->ToLocal(child->ToWorld(point)) - point).Length(), 0.0001f);
    parent->SetLocalScale(0);
    // A scale of 0 cannot be undone by division; the result must be zero, not infinite or NaN.
    EXPECT_EQ(child->ToLocal({4, 5, 50}).XY(), Vec2{});
}

TEST_F(SceneTest, OrdersSiblings) {
    Node* parent = Node::Create("p");
    Node *a = Node::Create("a", parent), *b = Node::Create("b", parent), *c = Node::Create("c", parent);
    // From a b c this makes c a b, and moving a to the end makes c b a.
    c->SetFirst();
    a->SetLast();
    EXPECT_THAT(parent->Children(), ElementsAre(c, b, a));
    // An index past the end is cut to the last place, which is 2 among three children.
    b->SetSiblingIndex(99);
    EXPECT_EQ(b->SiblingIndex(), 2);
}

}  // namespace
