/*
 * Checks tweens, timers and sequences frame by frame. Go starts a linear tween on the fixture's
 * Value, Walk runs frames and notes that Value after each, and Say makes callbacks whose words
 * Said hands out and clears. The expected numbers rest on a default frame of 0.1 seconds, so a
 * tween of 0.2 seconds takes two frames. Other tests move real nodes, to see how tweens end
 * together with their target.
 */
#include <gmock/gmock.h>

#include "engine/motion/Tween.h"
#include "engine/motion/Tweens.h"
#include "tests/engine/EngineTest.h"

using namespace Engine;
using testing::ElementsAre;
using testing::FloatNear;

namespace {

class TweenTest : public EngineTest {
protected:
    // The first function reads the value and the second writes it. Being linear, the steps are
    // easy to foresee: from 0 to 1 in 0.2 seconds gives 50, then 100 hundredths.
    Tween Go(float to, float seconds) {
        return Engine::Run([this] { return Value; }, [this](float value) { Value = value; }, to, seconds).SetEase(Ease::Linear);
    }
    std::string Said() { return std::exchange(said_, {}); }
    // Only the pointer is captured, so the text must outlive the tween, as literals do.
    auto Say(const char* what) {
        return [this, what] { said_ += what + std::string(" "); };
    }
    // The value in each of the next frames, in hundredths.
    std::vector<int> Walk(int frames) {
        std::vector<int> values;
        for (int i = 0; i < frames; ++i) {
            Frames(1);
            // Rounding, not cutting, keeps a float just below 0.7 from being noted as 69.
            values.push_back(static_cast<int>(std::lround(Value * 100)));
        }
        return values;
    }

    float Value = 0;

private:
    std::string said_;
};

TEST_F(TweenTest, ReadsItsStartAfterTheDelayAndEndsExactly) {
    Tween tween = Go(0.7f, 0.2f).SetDelay(0.2f).OnStart(Say("start")).OnStep(Say("step")).OnComplete(Say("done"));
    // Set after the tween was made but during its delay, so the tween must start from 0.5 and not
    // from 0.
    Value = 0.5f;
    EXPECT_THAT(Walk(1), ElementsAre(50));
    EXPECT_EQ(Said(), "");
    EXPECT_TRUE(tween.IsPlaying());
    // The delay ends with the second frame, which starts the tween and steps at 50; 60 and 70
    // follow. That makes three steps.
    EXPECT_THAT(Walk(3), ElementsAre(50, 60, 70));
    EXPECT_EQ(Value, 0.7f);
    EXPECT_EQ(Said(), "start step step step done ");
    EXPECT_FALSE(tween.IsPlaying());
}

TEST_F(TweenTest, Loops) {
    struct Case {
        int loops;
        bool thereAndBack;
        std::vector<int> values;
        std::string said;
    };
    // At the turn of a plain loop the value already reads as the new start, 0; only the last loop
    // shows 100. There and back twice ends at 0. -1 never ends, and 0 is done without touching the
    // value.
    for (const Case& each : {Case{2, false, {50, 0, 50, 100, 100}, "done "}, Case{2, true, {50, 100, 50, 0, 0}, "done "},
                             Case{3, true, {50, 100, 50, 0, 50}, ""}, Case{-1, false, {50, 0, 50, 0, 50}, ""},
                             Case{0, false, {0, 0, 0, 0, 0}, "done "}}) {
        Value = 0;
        Tween tween = Go(1, 0.2f).SetLoops(each.loops, each.thereAndBack).OnComplete(Say("done"));
        EXPECT_EQ(Walk(5), each.values) << each.loops;
        EXPECT_EQ(Said(), each.said);
        // Ends the loops still running, which would otherwise write into Value during the next
        // case.
        tween.Kill();
    }
}

TEST_F(TweenTest, KillLeavesTheValueAndCompleteJumpsToTheEnd) {
    Tween killed = Go(1, 1).OnComplete(Say("killed"));
    Walk(1);
    killed.Kill();
    EXPECT_THAT(Walk(1), ElementsAre(10));
    Tween completed = Go(1, 1).SetLoops(2, true).SetDelay(3).OnComplete(Say("completed"));
    // Skips the delay and goes to the end of both loops, which is the start again, so Value stays
    // at 10. The second call must not say "completed" twice.
    completed.Complete();
    completed.Complete();
    EXPECT_FALSE(completed.IsPlaying());
    EXPECT_EQ(Said(), "completed ");
    EXPECT_THAT(Walk(1), ElementsAre(10));
    Tween endless = Go(1, 1).SetLoops(-1).OnComplete(Say("endless"));
    // An endless tween has no end to jump to; it just stops, without OnComplete.
    endless.Complete();
    EXPECT_FALSE(endless.IsPlaying());
    EXPECT_EQ(Said(), "");
}

TEST_F(TweenTest, TheLaterOneOnTheSameValueCounts) {
    Go(1, 0.2f);
    // Whatever the first tween writes, the newer one has the last word.
    Go(-1, 0.2f);
    Walk(2);
    EXPECT_EQ(Value, -1);
}

TEST_F(TweenTest, EndsSilentlyWithItsTargetButNotWhenHidden) {
    Node* node = Node::Create("n");
    Tween move = MoveLocalXTo(*node, 2, 0.2f).OnComplete(Say("moved"));
    node->SetActive(false);
    // Only x is tweened, so this change of y must survive.
    node->SetLocalPosition({0, 5});
    Frames(2);
    EXPECT_EQ(node->LocalPosition(), Vec3(2, 5));
    EXPECT_EQ(Said(), "moved ");
    move = MoveTo(*node, {}, 0.2f).OnComplete(Say("moved"));
    // A timer has no target of its own; SetOwner makes it end with the node.
    Tween timer = Timer(0.2f, Say("timer")).SetOwner(*node);
    // Both end at once, without their callbacks.
    node->Destroy();
    EXPECT_FALSE(move.IsPlaying());
    EXPECT_FALSE(timer.IsPlaying());
    Frames(3);
    EXPECT_EQ(Said(), "");
    EXPECT_EQ(Tweens::Count(), 0);
}

TEST_F(TweenTest, TurnsTheShortWayOrAsTold) {
    struct Case {
        float from, to;
        Turn turn;
        float half;
    };
    // From 350 to 10 the short way is 20 forward, so halfway reads 360. Half a turn keeps the sign
    // it was given. Turn::Full really goes round three times, with 540 at half. From 360 to 0
    // nothing turns.
    for (const Case& each :
         {Case{350, 10, Turn::Shortest, 360}, Case{0, 180, Turn::Shortest, 90}, Case{0, -180, Turn::Shortest, -90},
          Case{0, 1080, Turn::Full, 540}, Case{360, 0, Turn::Shortest, 360}}) {
        Node* node = Node::Create("n");
        node->SetLocalAngles({0, 0, each.from});
        RotateLocalTo(*node, {0, 0, each.to}, 0.2f, each.turn).SetEase(Ease::Linear);
        Frames(1);
        EXPECT_THAT(node->LocalAngles().z, FloatNear(each.half, 0.001f));
        Frames(1);
        // The end is the very number asked for, even where the path passed through 360.
        EXPECT_EQ(node->LocalAngles().z, each.to);
    }
}

TEST_F(TweenTest, ShakesAndComesToRestWhereItBegan) {
    Node* node = Node::Create("n");
    node->SetLocalPosition({1, 2, 3});
    Shake(*node, 0.5f, 2);
    Frames(1);
    EXPECT_NE(node->LocalPosition(), Vec3(1, 2, 3));
    // The rest of the 0.5 seconds, five frames in all; then the place must be exact again.
    Frames(4);
    EXPECT_EQ(node->LocalPosition(), Vec3(1, 2, 3));
}

TEST_F(TweenTest, CallbacksMayStopAndStartTweens) {
    Tween other = Go(5, 1);
    Timer(0.1f, [&] {
        other.Kill();
        // Made during a frame, even a timer of 0 seconds waits for the next one.
        Timer(0, Say("next"));
    });
    // The error costs one message; the timer after it still runs in the same frame, and this one
    // is removed all the same.
    Timer(0.1f, [] { throw std::runtime_error("broken"); });
    Timer(0.1f, Say("after"));
    Frames(1);
    EXPECT_EQ(Said(), "after ");
    EXPECT_EQ(TakeLines().size(), 1u);
    Frames(1);
    EXPECT_EQ(Said(), "next ");
    EXPECT_EQ(Tweens::Count(), 0);
}

TEST_F(TweenTest, SequencesPlayInOrderForwardAndBack) {
    Sequence sequence;
    // First tween until 0.2, the callback there, a rest until 0.3, then the second tween until
    // 0.5. Join lets its timer start together with the tween before it, at 0.3.
    sequence.Append(Go(1, 0.2f).OnComplete(Say("a")))
        .AppendCallback(Say("call"))
        .AppendInterval(0.1f)
        .Append(Go(3, 0.2f).OnComplete(Say("b")))
        .Join(Timer(0.1f, Say("joined")));
    sequence.AsTween().SetLoops(2, true).OnComplete(Say("done"));
    EXPECT_THAT(Walk(5), ElementsAre(50, 100, 100, 200, 300));
    EXPECT_EQ(Said(), "a call joined b ");
    EXPECT_THAT(Walk(6), ElementsAre(200, 100, 100, 50, 0, 0));
    // On the way back the parts speak in reverse, the last added first, and "done" comes once
    // after both loops.
    EXPECT_EQ(Said(), "joined b call a done ");
}

TEST_F(TweenTest, ASequenceBeginsAnewWithItsFirstValues) {
    Sequence inner;
    inner.Append(Go(1, 0.1f)).Append(Go(2, 0.1f));
    // The temporary Sequence object is gone after this statement, but what it describes plays on.
    Sequence().Append(inner).AppendCallback(Say("pass")).AsTween().SetLoops(2).OnComplete(Say("done"));
    // The second round begins at 0 again, the value before the first part, and not at 2, where the
    // first round ended.
    EXPECT_THAT(Walk(5), ElementsAre(100, 0, 100, 200, 200));
    EXPECT_EQ(Said(), "pass pass done ");
    // An empty sequence completes in its first frame.
    Sequence().AsTween().OnComplete(Say("empty"));
    Frames(1);
    EXPECT_EQ(Said(), "empty ");
}

TEST_F(TweenTest, WhatHangsInASequenceEndsWithIt) {
    Sequence sequence;
    // The inner tween ends its own sequence just as it starts, so neither a step nor a change of
    // Value may follow.
    Tween inner = Go(1, 0.1f).OnStart([&] { sequence.AsTween().Kill(); }).OnStep(Say("step"));
    sequence.Append(inner);
    EXPECT_THAT(Walk(2), ElementsAre(0, 0));
    EXPECT_EQ(Said(), "");
    EXPECT_FALSE(inner.IsPlaying());
}

TEST_F(TweenTest, NewOnesAreWholeAfterAFreshSequenceWasClearedAway) {
    Sequence sequence;
    sequence.Append(Go(1, 1));
    // Clears the sequence before it has played a single frame. The timers made afterwards must
    // each keep their own callback and order.
    Application::Close();
    for (const char* name : {"a", "b", "c"}) Timer(0.1f, Say(name));
    Frames(1);
    EXPECT_EQ(Said(), "a b c ");
}

TEST_F(TweenTest, KillsAllOfExactlyOneTarget) {
    Node* node = Node::Create("n");
    Node* child = Node::Create("c", node);
    Tween own = MoveLocalXTo(*node, 1, 1), below = MoveLocalXTo(*child, 1, 1);
    // A tween inside a sequence is found by its target too, so y stays 0.
    Sequence().Append(MoveLocalYTo(*node, 1, 0.1f));
    // Children are not included: the tween of c goes on.
    KillTweens(*node);
    Frames(2);
    EXPECT_EQ(node->LocalPosition(), Vec3());
    EXPECT_FALSE(own.IsPlaying());
    EXPECT_TRUE(below.IsPlaying());
    // With true the tweens jump to their end before they go, hence x is 1.
    KillTweens(*child, true);
    EXPECT_EQ(child->LocalPosition(), Vec3(1, 0));
}

TEST_F(TweenTest, EasesMeetTheirEnds) {
    // Counts through the enum by number, so an ease placed after OutFlash would not be checked.
    for (int ease = 0; ease <= static_cast<int>(Ease::OutFlash); ++ease) {
        EXPECT_THAT(Apply(static_cast<Ease>(ease), 0), FloatNear(0, 0.001f)) << ease;
        EXPECT_THAT(Apply(static_cast<Ease>(ease), 1), FloatNear(1, 0.001f)) << ease;
    }
    EXPECT_THAT(Apply(Ease::InOutBounce, 0.5f), FloatNear(0.5f, 0.001f));
    // OutBack shoots past its end before it settles.
    EXPECT_GT(Apply(Ease::OutBack, 0.7f), 1);
    EXPECT_EQ(EaseByName("InOutBack"), Ease::InOutBack);
    // Capitals count, and an unknown name gives the default.
    EXPECT_EQ(EaseByName("inoutback"), DefaultEase);
}

}  // namespace
