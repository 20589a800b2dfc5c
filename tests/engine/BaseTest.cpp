/*
 * Checks the small tools that the rest of the engine builds on: ordered sets, enum names,
 * delegates, the log, curves and random numbers. Most tests need no scene and work on plain
 * values; those of delegates and the log use EngineTest, since they need nodes or its record of
 * log lines. Expected values lie at the edges, such as empty, unknown or swapped input and changes
 * during a walk.
 */
#include <gmock/gmock.h>

#include "engine/base/Curve.h"
#include "engine/base/Delegate.h"
#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Random.h"
#include "engine/scene/Node.h"
#include "tests/engine/EngineTest.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

std::vector<int> Keys(const OrderedSet<int>& set) {
    std::vector<int> keys;
    for (int key : set) keys.push_back(key);
    return keys;
}

TEST(OrderedSet, FillsTheSlotFreedLastAndSurvivesChangesWhileWalked) {
    OrderedSet<int> set{1, 2, 3, 4, 5};
    set.Remove(2);
    set.Remove(4);
    EXPECT_FALSE(set.Add(5));
    set.Add(6);
    set.Add(7);
    set.Add(8);
    // 2 and 4 left two free slots. 6 takes that of 4, freed last, 7 takes that of 2, and 8 goes to
    // the end.
    EXPECT_THAT(Keys(set), ElementsAre(1, 7, 3, 6, 5, 8));
    std::vector<int> met;
    for (int key : set) {
        met.push_back(key);
        set.Remove(3);
        // 106 falls into the slot that 3 left, which the walk has already passed, so it is not
        // met.
        if (key == 6) set.Add(key + 100);
        if (met.size() > 20) break;
    }
    EXPECT_THAT(met, ElementsAre(1, 7, 6, 5, 8));
}

TEST(OrderedSet, AWalkEndsThoughAKeyCameAndWentBehindItsEnd) {
    OrderedSet<int> set{1, 2};
    std::vector<int> met;
    for (int key : set) {
        met.push_back(key);
        set.Add(9);
        // 9 opens a slot behind the last key and leaves it empty. The walk must end there and not
        // run past it.
        set.Remove(9);
        if (met.size() > 2) break;
    }
    EXPECT_THAT(met, ElementsAre(1, 2));
}

enum class Flag { None = 0, First = 1, Eighth = 128 };

TEST(Enum, NamesItsMembersExactly) {
    EXPECT_EQ(EnumName(Flag::Eighth), "Eighth");
    EXPECT_EQ(EnumValue<Flag>("Eighth"), Flag::Eighth);
    // 3 is no member, and values are not taken apart into flags, so the name is empty.
    EXPECT_EQ(EnumName(static_cast<Flag>(3)), "");
    for (const char* unknown : {"first", "Firs", ""}) EXPECT_EQ(EnumValue<Flag>(unknown), Flag::None) << unknown;
}

class Listener : public Component {
public:
    int Heard = 0;
    void Hear(int number) { Heard += number; }
};

class DelegateTest : public EngineTest {};

TEST_F(DelegateTest, EqualsItsTwinAndSleepsWithItsTarget) {
    auto* listener = Node::Create("n")->Add<Listener>();
    auto* other = listener->GetNode().Add<Listener>();
    using Call = Delegate<void(int)>;
    Call call(listener, &Listener::Hear);
    EXPECT_EQ(call, Call(listener, &Listener::Hear));
    EXPECT_NE(call, Call(other, &Listener::Hear));
    // Functions without a target cannot be compared, so two of them count as different.
    EXPECT_NE(Call([](int) {}), Call([](int) {}));
    call(3);
    EXPECT_EQ(listener->Heard, 3);
    listener->GetNode().Destroy();
    call(3);
    EXPECT_EQ(listener->Heard, 3);
    // An empty delegate can be called and does nothing.
    Call()(3);
}

class LogTest : public EngineTest {};

TEST_F(LogTest, AListenerThatFailsSilencesNobody) {
    std::string stack;
    int watching = AddLogListener([&](const LogLine& line) {
        stack = line.stack;
        throw std::runtime_error("a fault of the listener");
    });
    LogError("first");
    LogError("second");
    // Removed before the checks, because the listener writes into a local variable.
    RemoveLogListener(watching);
    EXPECT_THAT(TakeLines(), ElementsAre("first", "second"));
    EXPECT_THAT(stack, testing::HasSubstr("test_engine"));
}

TEST(Curve, GoesThroughItsKeys) {
    Curve curve;
    EXPECT_EQ(curve.At(0.5f), 0);
    // Each key is a time and a value, with two optional slopes. Between 0 and 1 the line is
    // straight, so 0.25 gives 1.5; flat slopes at 2 and 3 make 2.5 the middle, 1.5. Outside the
    // keys the end values hold.
    ASSERT_TRUE(FromText("0 1, 1 3, 2 3 0 0, 3 0 0 0", curve));
    for (auto [time, value] : {std::pair{-1.0f, 1.0f}, {0.25f, 1.5f}, {1.0f, 3.0f}, {2.5f, 1.5f}, {9.0f, 0.0f}})
        EXPECT_FLOAT_EQ(curve.At(time), value);
    // Refused are keys that go back in time and, below, a key without a value.
    EXPECT_FALSE(FromText("1 0, 0 1", curve));
    EXPECT_FALSE(FromText("1", curve));
    Gradient gradient;
    ASSERT_TRUE(FromText("0 #000000, 1 #FFFFFF00", gradient));
    // A colour written without alpha is opaque, so halfway to 00 the alpha is 0.5.
    EXPECT_EQ(gradient.At(0.5f), (Color{0.5f, 0.5f, 0.5f, 0.5f}));
    EXPECT_EQ(gradient.At(7).a, 0);
}

TEST(Random, KeepsItsBounds) {
    for (std::uint32_t drawn : {0u, 1u << 31, ~0u}) {
        SetRandomSource([drawn] { return drawn; });
        // The upper bound is left out, so there are 7 values. A draw in the middle gives 3.5, cut
        // to 3, and -3 + 3 is 0.
        EXPECT_EQ(RandomInt(-3, 4), drawn == 0 ? -3 : drawn == ~0u ? 3 : 0);
        EXPECT_EQ(RandomInt(4, -3), RandomInt(-3, 4));
        EXPECT_EQ(RandomInt(5, 5), 5);
        EXPECT_FLOAT_EQ(RandomFloat(2, 1), drawn == 0 ? 1 : drawn == ~0u ? 2 : 1.5f);
    }
    // The span of this range does not fit into an int. The source still draws its highest number
    // here.
    EXPECT_LT(RandomInt(INT_MIN, INT_MAX), INT_MAX);
    SetRandomSource(nullptr);
}

}  // namespace
