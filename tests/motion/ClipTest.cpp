/*
 * Checks how ClipPlayer moves nodes, calls events and passes from one clip to the next. The clips
 * are read from short texts and given to the player of a node called Badge; Application::Step then
 * moves time on, and the tests look at the node, the player and the calls that a listening
 * component wrote down. One test uses Pose instead, which shows a moment without playing.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Node.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

// The bytes are only a view of the text, which lives until Read returns. A clip is later played by
// its bare name, without the folder and the ending.
std::shared_ptr<FrameClip> ReadClip(const std::string& name, const std::string& text) {
    return FrameClip::Read({"Motion/" + name + ".clip", std::as_bytes(std::span(text)), nullptr, nullptr});
}

// Sits on the node of the player and writes down the calls that the tests look at. Behind throws,
// to show that one failing call does not keep the later ones from being made.
struct Heard : Component, ClipEvents {
    std::vector<std::string> calls;
    void Front() override { calls.push_back("Front"); }
    void Behind() override { throw std::runtime_error("a fault of the game"); }
    void End() override { calls.push_back("End"); }
    void Retain() override {}
    void Release() override {}
    void PlaySfx(int sound) override { calls.push_back("PlaySfx " + std::to_string(sound)); }
    void PlayVibrateLevel(int) override {}
    void Shake(int) override {}
    void PlayRandomSfx(const std::string& sounds) override { calls.push_back("PlayRandomSfx " + sounds); }
    void Vibrate(const std::string&) override {}
};

class ClipTest : public testing::Test {
protected:
    ClipTest() : node_(Node::Create("Badge")), player_(node_->Add<ClipPlayer>()) { Animated::JoinFrame(); }
    ~ClipTest() override { Application::Close(); }

    void Give(std::vector<std::shared_ptr<FrameClip>> clips) { player_->SetClips(std::move(clips)); }
    static void Steps(int count) {
        // A quarter of a second has an exact value in binary, so the tests can compare times with
        // EXPECT_EQ.
        for (int i = 0; i < count; ++i) Application::Step(0.25f);
    }

    Node* node_;
    ClipPlayer* player_;
};

}  // namespace

// The tween goes on unseen below the clip. After 0.5 seconds the clip says 2, at 1 it ends on 4,
// and at 1.25 the tween shows where it has got to: -8 * 1.25 / 2 = -5.
TEST_F(ClipTest, APlayingClipWinsOverATweenAndThenLetsGo) {
    Give({ReadClip("Rise", "<clip><keys y='0: 0, 1: 4 Linear'/></clip>")});
    MoveLocalYTo(*node_, -8, 2).SetEase(Ease::Linear);
    player_->Play();
    Steps(2);
    EXPECT_EQ(node_->LocalPosition().y, 2);
    Steps(2);
    EXPECT_EQ(node_->LocalPosition().y, 4);
    EXPECT_FALSE(player_->IsPlaying());
    Steps(1);
    EXPECT_EQ(node_->LocalPosition().y, -5);
}

TEST_F(ClipTest, DrivesColoursSizesAndOtherNodesByPath) {
    // The space at the end of the name is meant: the path in the clip must match it exactly.
    Node* icon = Node::Create("Icon ", Node::Create("Box", node_));
    icon->MakeRect();
    auto* group = icon->Add<CanvasGroup>();
    auto* sprite = node_->Add<SpriteRenderer>();
    Give({ReadClip("Colours", R"(<clip>
        <keys color="0: #000000, 5f: #ff0000 Linear, 10f: #0000ff Linear" alpha="0: 0.5"/>
        <keys node="Box/Icon " alpha="0: 0.25" x="0: 12" width="0: 30" scale="0: 2 3"/>
        <keys node="Box" active="0: false"/>
      </clip>)")});
    // A time written with f counts frames, 60 to the second, so this is exactly the key 5f.
    player_->Pose(5 / 60.0f);
    EXPECT_EQ(sprite->GetColor(), (Color{1, 0, 0, 0.5f}));
    // Far behind the last key, whose values stay. The colour keys leave the alpha alone, which has
    // a key of its own.
    player_->Pose(100);
    EXPECT_EQ(sprite->GetColor(), (Color{0, 0, 1, 0.5f}));
    // The same attribute reaches a different component here: the icon has a group and no sprite,
    // so alpha goes to the group, as x goes to the anchored position of its rect.
    EXPECT_EQ(group->Alpha(), 0.25f);
    EXPECT_EQ(icon->Rect()->AnchoredPosition().x, 12);
    EXPECT_EQ(icon->Rect()->Width(), 30);
    EXPECT_EQ(icon->LocalScale(), Vec3(2, 3, 1));
    // Only its parent Box was switched off, yet the clip still found the icon and set it.
    EXPECT_FALSE(icon->IsActiveInTree());
    EXPECT_FALSE(player_->IsPlaying());
}

TEST_F(ClipTest, ALoopGivesWayAtTheEndOfItsRunAndEventsAreCalledInOrder) {
    auto* heard = node_->Add<Heard>();
    // In the second clip the events are deliberately out of order: they are called by time, and
    // the two at 0 as they are written.
    Give({ReadClip("Idle",
                   "<clip length='1' loop='true'><keys x='0: 0, 1: 1 Linear'/><event at='0.5' call='PlaySfx' "
                   "number='7'/></clip>"),
          ReadClip("Leave", R"(<clip length="0.5"><keys y="0: 1"/>
              <event at="0.5" call="End"/><event at="0" call="Front"/><event at="0" call="Behind"/><event at="0.1" call="PlayRandomSfx" text="5,12"/></clip>)")});
    player_->Play("Idle");
    Steps(5);
    EXPECT_EQ(player_->Time(), 1.25f);
    // Asked at 1.25, it has to wait for the end of the second run at 2. Two steps later, at 1.75,
    // Idle still plays.
    EXPECT_TRUE(player_->Queue("Leave"));
    EXPECT_FALSE(player_->Queue("Nothing"));
    Steps(2);
    EXPECT_EQ(player_->Current()->name, "Idle");
    // A quarter second finishes the run, and half a second covers all of Leave, whose four events
    // fall into this single step.
    Application::Step(1);  // the rest of the run and all of the next clip
    EXPECT_FALSE(player_->IsPlaying());
    // The 1 in x is where the run of Idle ended; had the loop started over, it would be near 0.
    // Leave only sets y.
    EXPECT_EQ(node_->LocalPosition(), Vec3(1, 1));
    EXPECT_THAT(heard->calls, ElementsAre("PlaySfx 7", "PlaySfx 7", "Front", "PlayRandomSfx 5,12", "End"));
}

// Both come and go while the players move, and the one that appears shows its first pose at once.
TEST_F(ClipTest, ShowsAndHidesNodesThatPlayThemselves) {
    std::vector<Node*> guests;
    std::string keys;
    for (int i = 0; i < 20; ++i) {
        std::string name = "Guest" + std::to_string(i);
        guests.push_back(Node::Create(name, node_));
        // The scale never falls below 3 in this clip, so any pose of it can be told from the
        // untouched scale of 1.
        guests.back()->Add<ClipPlayer>()->SetClips({ReadClip("Grow", "<clip><keys scale='0: 3, 1: 4'/></clip>")});
        guests.back()->SetActive(i % 2 == 0);
        guests.back()->Get<ClipPlayer>()->Play();
        keys += "<keys node='" + name + "' active='0: " + (i % 2 == 0 ? "false" : "true") + "'/>";
    }
    Give({ReadClip("Swap", "<clip>" + keys + "</clip>")});
    player_->Play();
    Steps(1);
    for (int i = 0; i < 20; ++i) {
        EXPECT_EQ(guests[i]->IsActiveInTree(), i % 2 == 1);
        // The even ones were playing too, but were hidden before their first pose.
        EXPECT_EQ(guests[i]->LocalScale().x >= 3, i % 2 == 1);
    }
}

TEST_F(ClipTest, AClipThatHidesItsOwnNodeStillMakesItsCalls) {
    Heard* heard = node_->Add<Heard>();
    // Hiding and calling fall on the same moment, 0.5, which the second step reaches.
    Give({ReadClip("Vanish", "<clip><keys active='0: true, 0.5: false'/><event call='End' at='0.5'/></clip>")});
    player_->Play();
    Steps(2);
    EXPECT_FALSE(node_->IsActive());
    EXPECT_THAT(heard->calls, ElementsAre("End"));
}

TEST_F(ClipTest, AClipWhoseFileWasLostIsNotReportedAgainAtEveryPlay) {
    std::vector<std::string> lines;
    // The listener writes into a local vector, so it must be removed before the test ends.
    int listener = AddLogListener([&](const LogLine& line) { lines.push_back(line.text); });
    EXPECT_FALSE(player_->Play("Unknown"));
    // A clip that could not be read is a null in the list. While there is one, an unknown name
    // still fails but adds no line.
    Give({nullptr});
    EXPECT_FALSE(player_->Play("Lost"));
    RemoveLogListener(listener);
    EXPECT_THAT(lines, ElementsAre("Badge has no clip 'Unknown'"));
}

TEST_F(ClipTest, RestsWhileHidden) {
    Give({ReadClip("Rise", "<clip><keys y='0: 0, 1: 4 Linear'/></clip>")});
    player_->Play();
    Steps(1);
    node_->SetActive(false);
    Steps(4);
    // The four steps spent hidden, a whole second, do not count.
    EXPECT_EQ(player_->Time(), 0.25f);
    node_->SetActive(true);
    Steps(1);
    EXPECT_EQ(player_->Time(), 0.5f);
}
