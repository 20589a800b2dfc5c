/*
 * Checks SkeletonPlayer from the text of a skeleton to the squares it draws. Most tests read a
 * small skeleton from a string, play or queue animations on it, move time on with
 * Application::Step and then compare the middle of a drawn square, or the list of starts and
 * events, with what was worked out by hand. One test takes its skeletons from the built-in
 * package, and the last one only reads broken texts and looks at the complaints.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/draw/Mesh.h"
#include "engine/files/Files.h"
#include "engine/motion/MotionClasses.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Node.h"
#include "engine/scene/Template.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Every picture is a square of 20 units in the middle of a drawing of 100.
SpriteRef Picture(std::string_view, std::string_view name) {
    if (name == "missing") return nullptr;
    auto sprite = std::make_shared<Sprite>();
    sprite->name = name;
    sprite->size = {100, 100};
    // From 40 to 60 both ways, so the middle of the square is the middle of the drawing, and a
    // part that nothing moves is drawn at 0, 0.
    sprite->drawn = {40, 40, 20, 20};
    return sprite;
}

// Wraps the parts and animations in the outer element, so that a test only writes what it is
// about. The attributes are for settings of the whole skeleton, such as glide.
std::shared_ptr<Skeleton> ReadSkeleton(const std::string& inside, const std::string& attributes = "") {
    std::string text = "<skeleton drawing='Atlas/Play:Owl' " + attributes + ">" + inside + "</skeleton>";
    return Skeleton::Read({"Motion/Owl.skeleton", std::as_bytes(std::span(text)), nullptr, nullptr}, Picture);
}

class SkeletonTest : public testing::Test {
protected:
    SkeletonTest() {
        Animated::JoinFrame();
        player_ = Node::Create("Owl")->Add<SkeletonPlayer>();
        // Starts and events go into the same list, so that a test can also check their order among
        // each other.
        player_->Started.Add([this](const SkeletonAnimator::Entry& entry) { news_.push_back(entry.Name()); });
        player_->EventPassed.Add(
            [this](const Skeleton::Event& event) { news_.push_back(event.name + std::to_string(event.number)); });
    }
    ~SkeletonTest() override { Application::Close(); }

    // The middle of the n-th square that is drawn, in canvas units.
    Vec2 Drawn(int square = 0) {
        const auto& vertices = player_->GetMesh().vertices;
        // Each square has four vertices, and 0 and 2 are opposite corners. Half their sum is the
        // middle, and a mesh unit is 100 canvas units, hence the 50.
        return (vertices[4 * square].position + vertices[4 * square + 2].position) * 50;
    }

    SkeletonPlayer* player_;
    std::vector<std::string> news_;
};

// Turning and gliding leave small rounding errors, so places are not compared exactly.
MATCHER_P2(Near, x, y, "") { return std::abs(arg.x - x) < 0.01f && std::abs(arg.y - y) < 0.01f; }

}  // namespace

// The hand is written before the arm it hangs on, so squares are drawn in the order of the file
// and not of the tree: the hand is square 0, the arm square 1.
TEST_F(SkeletonTest, APartTurnsAroundItsJointAndTakesItsChildrenAlong) {
    player_->SetSkeleton(ReadSkeleton(R"(
        <part name="hand" on="arm" joint="0 -20"/>
        <part name="arm" joint="0 -10"/>
        <animation name="wave">
          <keys part="arm" turn="0: 0, 1: 90 Linear"/>
          <keys part="hand" x="0: 5"/>
        </animation>)"));
    player_->Play(0, "wave").SetTime(1);
    // The arm hangs on a point 10 above the middle; its picture swings from below it to the right.
    EXPECT_THAT(Drawn(1), Near(10, 10));
    // Seen from the arm's joint at 0, 10, the hand lies at 5, -10. A quarter turn makes that 10,
    // 5, which puts it at 10, 15. Its own joint plays no part, as the hand itself does not turn.
    EXPECT_THAT(Drawn(0), Near(10, 15));
}

TEST_F(SkeletonTest, SkinsChangePicturesAndVariantsGoOnWithTheIdle) {
    player_->SetSkeleton(ReadSkeleton(R"(
        <skin name="red"/>
        <skin name="bare"><part name="hat" show="none"/></skin>
        <part name="body" show="body_{skin}"/>
        <part name="hat" tint="#ff0000"/>
        <animation name="idle0" length="1"><keys part="body" up="0: 0, 0.5: 10, 1: 0"/></animation>
        <animation name="idle1" with="idle0" length="2"><keys part="body" up="0: 100"/></animation>)"));
    const Skeleton& skeleton = *player_->GetSkeleton();
    EXPECT_EQ(skeleton.Skins()[1].pictures[1]->name, "Owl/body_bare");
    // Two squares, body and hat. The bare skin takes the hat away and leaves four vertices.
    EXPECT_EQ(player_->GetMesh().vertices.size(), 8u);
    player_->SetAlpha(0.3f);
    player_->SetSkin("bare");
    EXPECT_EQ(player_->GetMesh().vertices.size(), 4u);
    // Changing the skin also sets the alpha back from 0.3.
    EXPECT_EQ(player_->Alpha(), 1);
    // At 1.5 the idle below, one second long, is in its second run at 0.5 and gives 10. The
    // variant adds its 100 to that.
    player_->Play(0, "idle1").SetTime(1.5f);
    EXPECT_THAT(Drawn(), Near(0, 110));
}

TEST_F(SkeletonTest, TimeCountsFromTheNextFrameAndTheLastPoseStays) {
    // Posted first but run only in the next step, when the skeleton is already there.
    Application::Post([this] { player_->Play(0, "rise"); });  // inside a frame
    player_->SetSkeleton(
        ReadSkeleton(R"(<part name="body"/><animation name="rise"><keys part="body" up="0: 0, 1: 100 Linear"/></animation>)"));
    Application::Step(0.5f);
    // The half second of the frame in which it began is not counted; otherwise the animation would
    // be half over when first seen.
    EXPECT_EQ(player_->Current(0)->Time(), 0);
    Application::Step(0.5f);
    EXPECT_THAT(Drawn(), Near(0, 50));
    player_->SetTimeScale(0);
    // With a time scale of 0 the step passes without moving anything, and the pose stays as it
    // was.
    Application::Step(0.5f);
    EXPECT_THAT(Drawn(), Near(0, 50));
    player_->SetTimeScale(1);
    // Two more seconds, far beyond the end at 1. Only Clear takes the body back to where it rests.
    for (int i = 0; i < 4; ++i) Application::Step(0.5f);
    EXPECT_THAT(Drawn(), Near(0, 100));
    player_->Clear(0);
    EXPECT_THAT(Drawn(), Near(0, 0));
}

// Two poses, 20 below and 20 above the middle, show how far the change has got. Without the glide
// attribute the second replaces the first at once.
TEST_F(SkeletonTest, GlidesFromOnePoseIntoTheNextOnlyWhenAskedAndNotFrozen) {
    const std::string puppet = R"(<part name="body"/>
        <animation name="crouch" length="1"><keys part="body" up="0: -20"/></animation>
        <animation name="stretch" length="1"><keys part="body" up="0: 20"/></animation>)";
    player_->SetSkeleton(ReadSkeleton(puppet));
    player_->Play(0, "crouch");
    player_->Play(0, "stretch");
    EXPECT_THAT(Drawn(), Near(0, 20));

    player_->SetSkeleton(ReadSkeleton(puppet, "glide='0.12'"));
    player_->Play(0, "crouch");
    EXPECT_THAT(Drawn(), Near(0, -20));  // nothing came before it
    player_->Play(0, "stretch");
    // The glide starts from the old pose, so nothing has moved yet.
    EXPECT_THAT(Drawn(), Near(0, -20));
    Application::Step(0.06f);
    // Half of the 0.12 seconds is over, and halfway between -20 and 20 is 0.
    EXPECT_THAT(Drawn(), Near(0, 0));
    Application::Step(0.1f);
    EXPECT_THAT(Drawn(), Near(0, 20));

    player_->Play(0, "crouch");
    // At a time scale of 0 a glide would never arrive, so the new pose is shown in full.
    player_->SetTimeScale(0);
    Application::Step(0.1f);
    EXPECT_THAT(Drawn(), Near(0, -20));
}

TEST_F(SkeletonTest, WhatAVariantOpensStaysOpen) {
    player_->SetSkeleton(ReadSkeleton(R"(<part name="body"/>
        <animation name="open" length="0.5"><keys part="body" up="0: 0, 0.5: 40"/></animation>
        <animation name="redBox" with="open"/>)"));
    player_->Play(0, "redBox");
    // One second, twice the length of the animation that the variant is built on. It must hold its
    // last pose and not begin again, as the base of a longer idle does.
    for (int frame = 0; frame < 10; ++frame) Application::Step(0.1f);
    EXPECT_THAT(Drawn(), Near(0, 40));
}

// All times are multiples of a quarter second, which have exact values, so the changes fall
// exactly on the steps.
TEST_F(SkeletonTest, QueuedAnimationsFollowWhenTheOneBeforeEndsItsRunOrAfterTheirDelay) {
    player_->SetSkeleton(ReadSkeleton(R"(
        <part name="body"/>
        <animation name="idle0" length="1"/><animation name="idle1" length="1"/><animation name="jump" length="1"/>)"));
    player_->Play(0, "idle0", true);
    for (int i = 0; i < 5; ++i) Application::Step(0.25f);
    EXPECT_EQ(player_->Current(0)->Time(), 1.25f);
    player_->Queue(0, "jump");               // at 2, when the second run ends
    player_->Queue(0, "idle1", true, 0.5f);  // half a second into the jump
    // Now at 1.75, still in the second run.
    for (int i = 0; i < 2; ++i) Application::Step(0.25f);
    EXPECT_EQ(player_->Current(0)->Name(), "idle0");
    Application::Step(0.25f);
    EXPECT_EQ(player_->Current(0)->Name(), "jump");
    // From 2 to 2.75. The jump gives way at 2.5, after half its length, because a delay counts
    // from the start of the one before; the remaining 0.25 already belongs to idle1.
    Application::Step(0.75f);
    EXPECT_EQ(player_->Current(0)->Name(), "idle1");
    EXPECT_EQ(player_->Current(0)->Time(), 0.25f);
    EXPECT_THAT(news_, ElementsAre("idle0", "jump", "idle1"));
}

// As the creatures of the board do: each start of the base idle queues a variant and the idle again.
TEST_F(SkeletonTest, ListenersKeepAnIdleGoingByQueueing) {
    player_->SetSkeleton(
        ReadSkeleton(R"(<part name="body"/><animation name="idle0" length="1"/><animation name="idle1" length="1"/>)"));
    player_->Started.Add([this](const SkeletonAnimator::Entry& entry) {
        // Without this the start of idle1 would queue a further pair, and the queue would keep
        // growing.
        if (!entry.Name().ends_with("idle0")) return;
        // Two runs of the idle come first: it starts at 0, the variant at 2 and the idle again at
        // 3, when the variant is over.
        player_->Queue(0, "idle1", false, entry.Length() * 2);
        player_->Queue(0, "idle0", true);
    });
    player_->Play(0, "idle0", true);
    // Up to 7.5 seconds. The starts are at 0, 2, 3, 5 and 6; the next would be at 8.
    for (int i = 0; i < 15; ++i) Application::Step(0.5f);
    EXPECT_THAT(news_, ElementsAre("idle0", "idle1", "idle0", "idle1", "idle0"));
}

// Play itself tells nobody; the start is announced in the following step, and by then only b is
// left.
TEST_F(SkeletonTest, WhatIsReplacedBeforeItsNoticeIsNotAnnounced) {
    player_->SetSkeleton(ReadSkeleton(R"(<part name="body"/><animation name="a" length="1"/><animation name="b" length="1"/>)"));
    player_->Play(0, "a");
    player_->Play(0, "b");
    Application::Step();
    EXPECT_THAT(news_, ElementsAre("b"));
}

TEST_F(SkeletonTest, ALongFrameTellsEveryEventOfEveryRunInOrder) {
    player_->SetSkeleton(ReadSkeleton(R"(
        <part name="body"/>
        <animation name="hit" length="1">
          <event at="0.5" name="sfx" number="2"/><event at="0" name="sfx" number="1"/>
        </animation>)"));
    player_->Play(0, "hit", true);
    // The event at 0 belongs to the start and is told although no time had passed before it.
    Application::Step(0.25f);
    EXPECT_THAT(news_, ElementsAre("hit", "sfx1"));
    // Goes from 0.25 to 1.75 and passes 0.5, 1 and 1.5, so the second run tells its first event
    // again. The file has the events the other way round; their times decide.
    Application::Step(1.5f);
    EXPECT_THAT(news_, ElementsAre("hit", "sfx1", "sfx2", "sfx1", "sfx2"));
}

TEST_F(SkeletonTest, AnUnknownNameThrowsWithBothNamesAndChangesNothing) {
    player_->SetSkeleton(ReadSkeleton(R"(<skin name="red"/><part name="body"/><animation name="a" length="1"/>)"));
    player_->Play(0, "a");
    // The plus turns each lambda into a plain function pointer. Without it they would have three
    // different types and could not stand in one list.
    for (auto call : {+[](SkeletonPlayer& player) { player.Play(0, "b"); }, +[](SkeletonPlayer& player) { player.Queue(0, "b"); },
                      +[](SkeletonPlayer& player) { player.SetSkin("b"); }}) {
        try {
            call(*player_);
            ADD_FAILURE() << "nothing was thrown";
        } catch (const std::exception& error) {
            EXPECT_THAT(error.what(), testing::AllOf(HasSubstr("'b'"), HasSubstr("Motion/Owl")));
        }
    }
    // The failed calls have neither stopped what was playing nor changed the skin.
    EXPECT_EQ(player_->Current(0)->Name(), "a");
    EXPECT_EQ(player_->Skin(), "");
}

TEST_F(SkeletonTest, TemplatesNamePuppetsAndWhatTheyBeginWith) {
    Resources::Open(Files::InPackage("BuiltIn.pack"));
    // Must come before the template is read, which names these components as elements.
    RegisterMotionClasses();
    std::string text = R"(<Node name="Nest">
        <SkeletonPlayer skeleton="Motion/Octopus" skin="blue" animation="octopus_idle0" order="+1"/>
        <StillSkeleton skeleton="Motion/Coin" skin="coin_9"/></Node>)";
    Node* nest = Template::Read({"Nest.xml", std::as_bytes(std::span(text)), nullptr, nullptr})->Make();
    auto* octopus = nest->Get<SkeletonPlayer>();
    EXPECT_EQ(octopus->Skin(), "blue");
    EXPECT_EQ(octopus->Current(0)->Name(), "octopus_idle0");
    EXPECT_EQ(nest->Get<StillSkeleton>()->Skin(), "");  // there is no such skin: the first one is worn, after a log line
    octopus->Play(0, "octopus_ready");
    octopus->SetSkin("green");
    // A new skin starts the animation named in the template again, in place of the one played
    // since.
    EXPECT_EQ(octopus->Current(0)->Name(), "octopus_idle0");
}

// Pairs a broken text with a piece of the complaint it must cause. Only the telling piece is
// compared, mostly the wrong name or value itself, so the rest of the wording may change.
TEST(SkeletonFile, SlipsOfThePenAreNamed) {
    const char* cases[][2] = {
        {"<part name='a' on='b'/>", "no part 'b'"},
        {"<part name='a' on='b'/><part name='b' on='a'/>", "hangs on itself"},
        {"<part name='a' colour='x'/>", "'colour'"},
        {"<part name='a'/><animation name='x'><keys part='a' turn='0: 1, 0.2 5'/></animation>", "'0.2 5'"},
        {"<part name='a'/><animation name='x'><keys part='a' turn='1: 1, 0.5: 5'/></animation>", "before"},
        {"<part name='a'/><animation name='x'><keys part='a' turn='1: 1 OutBak'/></animation>", "OutBak"},
        {"<part name='a'/><animation name='x'><sway part='a' turn='5'/></animation>", "length"},
        {"<part name='a'/><animation name='x' with='y'/>", "'y'"},
        {"<part name='a'/><animation name='x'><jump part='a'/></animation>", "<jump>"},
        {"<part name='a'", "line 1"},
    };
    for (auto [text, complaint] : cases) {
        try {
            ReadSkeleton(text);
            // Reached only if the text was read without complaint; the text is printed to tell
            // which case it was.
            ADD_FAILURE() << text;
        } catch (const std::exception& error) {
            EXPECT_THAT(error.what(), HasSubstr(complaint));
        }
    }
}
