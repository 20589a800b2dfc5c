/*
 * Checks the life of an effect from request to reuse: when its node appears, calls back, fades,
 * ends, and is handed out again from the kept ones. A test asks for an effect, lets time pass with
 * Run, and looks up the node through the request it holds; GetEffect gives null once the effect
 * has ended, while the request itself stays readable and reports Finish. Node handles and counts
 * of kept nodes show what the pool does behind that. The broader tests go through the effect kinds
 * and the project's sources to check that the templates they need exist and play without log
 * messages.
 */
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "engine/files/Files.h"
#include "engine/motion/ClipPlayer.h"
#include "tests/effects/PfxTest.h"
#include "ui/effects/PfxDefine.h"

using testing::ElementsAre;
using testing::HasSubstr;
using View::Effect::Pfx::PfxDefine;
using View::Effect::Pfx::Base::PfxInfoFactory;

using CycleTest = PfxTest;

TEST_F(CycleTest, ARequestRunsFromItsDelayToItsFadingOutAndItsNodeIsUsedAgain) {
    std::vector<Vec3> told;
    auto note = [&](Node& node) { told.push_back(node.Position()); };
    // The runs below add up against these times: at 0.28 s the delay of 0.3 s still holds, at 0.32
    // s the node has just begun to fade in, at 0.98 s it is opaque and has not moved, at 2.08 s it
    // has arrived, and by 2.78 s it is gone.
    PfxOptions options{.TargetPos = {2, 0}, .DelayTime = 0.3f, .StayTime = 0.2f, .DelayDestroy = 0.1f};
    // One function serves both moments, so the order of positions in `told` proves that the start
    // is reported at the origin and the end at the target.
    options.Callback = options.CallbackOnStart = note;
    InfoRef message = Show(PfxType::MessagePfx, options);  // one that fades
    // The handle is taken while the effect runs, because afterwards GetEffect gives null and the
    // kept, inactive node could not be examined.
    Engine::Handle<Node> node = Effects().GetEffect(message);
    auto alpha = [&] { return node->Get<Engine::CanvasGroup>()->Alpha(); };
    Run(0.28f);
    EXPECT_FALSE(node->IsActive());
    Run(0.04f);
    EXPECT_TRUE(node->IsActive());
    EXPECT_LT(alpha(), 0.1f);
    Run(0.66f);  // faded in, and still resting
    EXPECT_EQ(alpha(), 1);
    EXPECT_THAT(node->Position(), IsAt(0, 0));
    Run(1.1f);
    EXPECT_THAT(told, ElementsAre(IsAt(0, 0), IsAt(2, 0)));
    Run(0.7f);
    EXPECT_EQ(Effects().GetEffect(message), nullptr);
    EXPECT_FALSE(node->IsActive());

    int id = message->Id;
    message = nullptr;
    // The node was last seen fading out, so without a fade-in its alpha must be put back to 1 or
    // the reused effect would stay invisible.
    InfoRef next = Show(PfxType::MessagePfx, {.IsFadeIn = false});
    EXPECT_EQ(Effects().GetEffect(next), node.Get());
    EXPECT_EQ(alpha(), 1);
    EXPECT_GT(next->Id, id);
}

TEST_F(CycleTest, ALoopGoesOnUntilItIsRemoved) {
    InfoRef elf = Show(PfxType::ElfActive, {.TargetPos = {0, 4}, .DelayDestroy = 0.2f, .IsLoop = true});
    Run(3.5f);
    Node* node = Effects().GetEffect(elf);
    ASSERT_TRUE(node);
    EXPECT_NEAR(node->Position().y, 2, 0.2f);
    // Removal still honours DelayDestroy: 0.16 s later the effect is there, and at 0.26 s, past
    // the 0.2 s, it is gone.
    Effects().RemoveEffect(elf);
    Run(0.16f);
    EXPECT_TRUE(Effects().GetEffect(elf));
    Run(0.1f);
    EXPECT_FALSE(Effects().GetEffect(elf));
}

TEST_F(CycleTest, WhoeverIsCalledMayEndTheEffect) {
    bool wentOn = false;
    InfoRef burst;
    PfxOptions options{.Duration = 0.2f, .Callback = [&](Node&) { wentOn = true; }};
    options.CallbackOnStart = [&](Node&) { Effects().BreakEffect(burst); };
    // Pop and ShowEffect are separate here because the start callback runs inside ShowEffect and
    // needs `burst` to be set already; the callback captures it by reference for the same reason.
    burst = PfxInfoFactory::Pop(PfxType::MatchRed, {}, options);
    Effects().ShowEffect(burst);
    EXPECT_TRUE(burst->Finish);
    Run(0.4f);
    EXPECT_FALSE(wentOn);
    EXPECT_FALSE(Effects().GetEffect(burst));

    // The last call clears everything, itself included.
    InfoRef last = Show(PfxType::MatchRed, {.Duration = 0.1f, .Callback = [](Node&) { Effects().ClearAllPfx(); }});
    Run(0.4f);
    EXPECT_TRUE(last->Finish);
}

TEST_F(CycleTest, RemovedBeforeItWasSeenItIsNeverSeen) {
    bool wasSeen = false;
    InfoRef late = Show(PfxType::MatchBlue, {.DelayTime = 0.5f, .CallbackOnStart = [&](Node&) { wasSeen = true; }});
    // Removal comes at 0.1 s of a 0.5 s delay, and the second that follows passes the moment when
    // the start would have been reported.
    Run(0.1f);
    Effects().RemoveEffect(late);
    Run(1);
    EXPECT_FALSE(wasSeen);
}

// Effects hang below pages and rewards that may be removed.
TEST_F(CycleTest, AnEffectOutlivesNothingItHangsOn) {
    Node* cell = Node::Create("Cell");
    // This effect has ended and the next one is still running when the cell is destroyed, so both
    // a kept node and one in use are covered. Asking for MatchGreen again fails if the pool hands
    // out a node that died with the cell.
    InfoRef ended = Show(PfxType::MatchGreen, {.Parent = cell, .Duration = 0.1f});
    Run(0.2f);
    InfoRef running = Show(PfxType::MatchPink, {.Parent = cell});
    cell->Destroy();
    Run(0.1f);
    EXPECT_TRUE(running->Finish);
    InfoRef next = Show(PfxType::MatchGreen);
    EXPECT_TRUE(Effects().GetEffect(next));
}

TEST_F(CycleTest, AnEffectIsAsLargeOnAPageAsOnTheBoard) {
    Node* page = Node::Create("Page");
    page->SetLocalScale(0.01f);
    // The world axis carries the scales of all parents, so the two lengths agree only if the
    // effect makes up for the page's 0.01.
    auto sizeOf = [&](Node* parent) { return Effects().GetEffect(Show(PfxType::MatchRed, {.Parent = parent}))->World().xAxis.x; };
    EXPECT_NEAR(sizeOf(page), sizeOf(nullptr), 0.001f);
}

TEST_F(CycleTest, EndedEffectsWaitInNumbersThatDependOnTheirKind) {
    struct Case {
        PfxType kind;
        int usually, beforeAd;
    };
    const Case cases[] = {
        {PfxType::MatchRed, 20, 0}, {PfxType::PotFlyPfx, 4, 8}, {PfxType::IceBrokenPfx, 16, 16}, {PfxType::GoalPfx, 4, 4}};
    for (const Case& each : cases) {
        // Fills the stock up to 20 before each collection, since the previous one may have shrunk
        // it. PotFlyPfx, for example, goes from 20 to 4, is refilled, and then goes from 20 to 8
        // before an ad.
        auto keep = [&](bool isBeforeAd) {
            while (Effects().GetEffectPreloadCount(true, each.kind) < 20) Effects().PreloadView(true, each.kind);
            Effects().RemoveGc(true, false, isBeforeAd);
            return Effects().GetEffectPreloadCount(true, each.kind);
        };
        EXPECT_EQ(keep(false), each.usually);
        EXPECT_EQ(keep(true), each.beforeAd);
    }
}

TEST_F(CycleTest, AKindWithoutATemplateIsLoggedAndDropped) {
    InfoRef missing = Show(PfxType::GetBoosterElfPfx);
    EXPECT_FALSE(Effects().GetEffect(missing));
    EXPECT_TRUE(missing->Finish);
    EXPECT_THAT(Logged, ElementsAre(HasSubstr("GetBoosterElfPfx")));
}

TEST_F(CycleTest, EveryOtherKindHasATemplate) {
    for (int number = static_cast<int>(PfxType::Normal) + 1; number < Engine::EnumLimit<PfxType>; ++number) {
        std::string path = PfxDefine::PfxPath(static_cast<PfxType>(number));
        // An empty path is accepted as a kind that has no template of its own; a path that is
        // given must load.
        EXPECT_TRUE(path.empty() || Engine::Resources::Load<Engine::Template>(path)) << path;
    }
}

TEST_F(CycleTest, TheBufferLetsOutFewNewNodesAFrameAndMoreThatWereKept) {
    for (int i = 0; i < 22; ++i) Effects().PreloadView(false, PfxType::MatchRed);
    Effects().UseBuffer = true;
    std::vector<InfoRef> bursts;
    for (int i = 0; i < 40; ++i) bursts.push_back(Show(PfxType::MatchRed));
    // Both are ended while still waiting. They use up two of the 20 places of the first frame but
    // take no node, hence 18 running; that leaves 22 - 18 = 4 kept nodes for the second frame, and
    // 18 + 4 + 5 = 27.
    Effects().RemoveEffect(bursts[0]);
    Effects().BreakEffect(bursts[1]);
    auto running = [&] { return std::ranges::count_if(bursts, [](const InfoRef& burst) { return Effects().GetEffect(burst); }); };
    for (int count : {0, 18, 27}) {  // 20 are taken; then the last 4 kept nodes and 5 new ones
        EXPECT_EQ(running(), count);
        Run(Frame);
    }

    InfoRef urgent = PfxInfoFactory::Pop(PfxType::MatchBlue, {});
    // The second argument passes the buffer by, so the node is there without a frame in between
    // although UseBuffer is on.
    Effects().ShowEffect(urgent, true);
    EXPECT_TRUE(Effects().GetEffect(urgent));
    Effects().ClearAllPfx();
    Run(0.1f);
    EXPECT_EQ(running(), 0);
    // The last burst was still waiting in the buffer, so clearing must also finish requests that
    // never got a node.
    EXPECT_TRUE(bursts.back()->Finish);
}

TEST_F(CycleTest, AnEffectOfOneClipMovesTellsItsMomentsAndIsKept) {
    auto find = [] { return Effects().PlayParent()->Child("BombBoomPfx"); };
    Effects().ShowAnimPfx({.PfxType = PfxType::BombBoomPfx, .OriginPos = {1, 2}, .DelayTime = 0.2f});
    Run(0.16f);
    EXPECT_FALSE(find());
    Run(0.08f);
    Node* node = find();
    ASSERT_TRUE(node);
    EXPECT_THAT(node->Position(), IsAt(1, 2));
    float size = node->World().xAxis.x;
    Run(3);
    EXPECT_FALSE(node->IsActive());

    auto clip = [](const char* name, std::string_view xml) {
        return Engine::FrameClip::Read({name, std::as_bytes(std::span(xml)), nullptr, {}});
    };
    // Own clips give known event times. Only the first has a Behind event, so "behind" in the
    // story would mean that AnimName was ignored.
    node->Get<Engine::ClipPlayer>()->SetClips(
        {clip("First.clip", R"(<clip length="0.4"><event at="0.1" call="Behind"/></clip>)"),
         clip("Other.clip", R"(<clip length="0.4"><event at="0" call="Front"/><event at="0.4" call="End"/></clip>)")});
    std::string story;
    Node* page = Node::Create("Page");
    page->SetLocalScale(0.01f);
    // clang-format off
    Effects().ShowAnimPfx({.PfxType = PfxType::BombBoomPfx, .AnimName = "Other", .TargetPos = {3, 0}, .Parent = page,
                           .FrontEvent = [&] { story += "front "; }, .BehindEvent = [&] { story += "behind "; },
                           // clang-format on
                           .EndEvent = [&] { story += "end"; }});
    EXPECT_EQ(node->Parent(), page);
    EXPECT_NEAR(node->World().xAxis.x, size, 0.001f);
    Run(0.5f);
    // The effect has ended by now and its node must have left the page, or it would be destroyed
    // along with it.
    page->Destroy();
    ASSERT_EQ(find(), node);
    EXPECT_THAT(node->Position(), IsAt(3, 0));
    // This request brings no callbacks, so the unchanged story shows that those of the play before
    // are not called again.
    Effects().ShowAnimPfx({.PfxType = PfxType::BombBoomPfx});
    Run(0.5f);
    EXPECT_EQ(story, "front end");

    Effects().ShowAnimPfx({.PfxType = PfxType::Anim});
    EXPECT_THAT(Logged, ElementsAre("[PfxManager] Anim is not exist"));
}

// A rare element may ask for its effect in no level that a test plays, so the sources are read.
TEST_F(CycleTest, EveryEffectThatCodeOrAnElementNamesHasATemplate) {
    const std::set<std::string> flyToIconsOfTheMap{"ActivitySubjectFlyPfx", "FavoriteItemPfx"};  // asked for only where those are
    const auto project = std::filesystem::path(Engine::Files::InPackage("../../.."));
    const std::regex naming(R"((?:PfxType::|burst=")(\w+))");
    std::set<std::string> named;
    for (const char* folder : {"play", "progress", "ui", "content/templates"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(project / folder)) {
            if (!entry.is_regular_file() || entry.path().stem() == "PfxManager") continue;  // it walks through all kinds
            std::ifstream file(entry.path());
            for (std::string line; std::getline(file, line);) {
                // A plain search rules out most lines before the much slower regular expression
                // runs.
                if (line.find("PfxType::") == line.npos && line.find("burst=") == line.npos) continue;
                for (std::sregex_iterator at(line.begin(), line.end(), naming), end; at != end; ++at) named.insert((*at)[1]);
            }
        }
    }
    // Without this, a pattern that matches nothing would let the loop below pass with no name
    // checked.
    ASSERT_GT(named.size(), 100u);
    for (const std::string& name : named) {
        if (name == "None" || flyToIconsOfTheMap.contains(name)) continue;
        EXPECT_TRUE(Engine::Resources::Load<Engine::Template>(PfxDefine::PfxPath(Engine::EnumValue<PfxType>(name)))) << name;
    }
}

// A slip in a template shows here: a missing picture, a node that its code does not find.
TEST_F(CycleTest, EveryEffectPlaysTwiceWithoutAComplaint) {
    std::vector<InfoRef> shown;
    for (int round = 0; round < 2; ++round) {
        for (int kind = static_cast<int>(PfxType::MatchRed); kind <= static_cast<int>(PfxType::WeeklyContestItemPfx); ++kind) {
            std::string path = PfxDefine::PfxPath(static_cast<PfxType>(kind));
            // Kinds without a template are left out because each would be logged and break the
            // last expectation.
            if (Engine::Resources::Load<Engine::Template>(path))
                shown.push_back(Show(static_cast<PfxType>(kind), {.TargetPos = {1, 1}}));
        }
        // Lets the first round end, so that the second can run on nodes that have been used.
        Run(2.5f);
    }
    EXPECT_GT(shown.size(), 250u);
    EXPECT_TRUE(std::ranges::all_of(shown, [](const InfoRef& info) { return info->Finish; }));
    EXPECT_THAT(Logged, testing::Each("[FavoriteItemPfx] PfxData is null"));  // it is nothing without its piece
}
