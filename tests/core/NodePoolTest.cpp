/*
 * Checks that pools park nodes and hand them out again, and that trimming gives back the surplus
 * above a limit per key or a general one.
 */
#include <gmock/gmock.h>

#include "core/pool/NodePool.h"
#include "tests/engine/EngineTest.h"

namespace Pool {
namespace {

class View : public Engine::Component {};

class NodePoolTest : public EngineTest {};

TEST_F(NodePoolTest, HandsOutTheLastParkedThatStillExists) {
    EntivoPool pool;
    Engine::Node *a = Engine::Node::Create("a"), *b = Engine::Node::Create("b");
    for (Engine::Node* node : {a, b}) pool.Push("star", node);
    EXPECT_FALSE(b->IsActive());
    // b was parked last and would come out first, but it no longer exists, so Pop passes over it.
    b->Destroy();
    EXPECT_EQ(pool.Pop("star"), a);
    EXPECT_TRUE(a->IsActive());
    EXPECT_EQ(pool.Pop("star"), nullptr);
    EXPECT_EQ(pool.Pop("moon"), nullptr);
}

TEST_F(NodePoolTest, GivesUpWhatIsAboveTheLimits) {
    EntivoIntPool pool;
    for (int key : {0, 7}) {
        for (int i = 0; i < 5; ++i) pool.Push(key, Engine::Node::Create("effect"));
    }
    // Key 7 may keep none and gives up 5; key 0 falls under the general limit of 2 and gives up 3,
    // so 8 nodes come back.
    EXPECT_EQ(pool.RemoveGc({{7, 0}}, 2).size(), 8u);
    EXPECT_EQ(pool.Count(0), 2);
    EXPECT_EQ(pool.Count(7), 0);
}

TEST_F(NodePoolTest, ViewsWaitOutsideThePicture) {
    int made = 0;
    Utils::ViewCache<View> cache(
        [&](Engine::Node* parent) {
            ++made;
            Engine::Node* node = Engine::Node::Create("view", parent);
            node->Add<View>();
            return node;
        },
        Engine::Node::Create("board"), 3);
    cache.Preload();
    View* view = cache.Pop();
    EXPECT_EQ(made, 3);
    EXPECT_TRUE(view->GetNode().IsActive());
    EXPECT_EQ(view->GetNode().Position(), cache.HidePosition);
    // Nothing may stay parked, so the next Pop has to make a fourth view.
    cache.RemoveGc(0);
    cache.Pop();
    EXPECT_EQ(made, 4);
}

}  // namespace
}  // namespace Pool
