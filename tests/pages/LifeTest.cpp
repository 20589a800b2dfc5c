/*
 * Puts pages through opening, closing, queueing and failure, and checks the order of their hooks,
 * their place in the layer and whether input comes back. The fixture registers Probe under three
 * page names, so the manager builds a Probe for them. Probe reports through two static members:
 * Story collects the hooks that ran, and At holds functions to run inside a hook, which may throw
 * or call the manager again. Frames pass in Wait, so what is checked right after another call
 * happened within that call.
 */
#include <random>

#include "engine/base/Enum.h"
#include "engine/motion/Tween.h"
#include "tests/pages/PagesTest.h"
#include "ui/home/GameNavigationBarDefine.h"

using namespace UI;
using Core::ForbidInputReason;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Writes down what happens to it, and does at a hook what the test wants.
class Probe : public GamePage {
public:
    using Hook = std::function<void(Probe&)>;
    // Static because the manager creates the pages, and a test has to set its hooks before a page
    // exists.
    static inline std::map<std::string, Hook> At;
    static inline std::vector<std::string> Story;

    bool IsSubscribed = false;

    int Order() const { return BaseUI->Canvas->Order(); }
    bool IsShown() const { return BaseUI->Canvas->IsEnabled() && BaseUI->Raycaster->IsEnabled(); }
    float ContentY() const { return BaseUI->Content->AnchoredPosition().y; }

    // Kept out of Story, since an entry per frame would break the exact lists the tests expect.
    void OnUpdate() override { Run("OnUpdate", false); }

protected:
    void Init() override { Run("Init"); }
    void Prepare(const PageArgs& args) override {
        // The base goes first, here and in Clear, so its part is done even when the hook throws.
        GamePage::Prepare(args);
        IsShowAnim = args.Get(0, true);
        // Without a second argument the popup type stays as the last opening left it, while the
        // animation above falls back to on.
        Popup = args.Get(1, Popup);
        Run("Prepare");
    }
    void AddEvent() override {
        // Set before the hook runs, so a page whose AddEvent throws counts as subscribed until
        // RemoveEvent is called.
        IsSubscribed = true;
        Run("AddEvent");
    }
    void RemoveEvent() override {
        IsSubscribed = false;
        Run("RemoveEvent");
    }
    void InAnimComplete() override { Run("InAnimComplete"); }
    void OutAnimComplete() override { Run("OutAnimComplete"); }
    void Clear() override {
        GamePage::Clear();
        Run("Clear");
    }

private:
    void Run(const char* hook, bool isStory = true) {
        // Recorded before the hook is looked up, so one that throws still appears in the story.
        if (isStory) Story.push_back(hook);
        if (auto wanted = At.find(hook); wanted != At.end()) wanted->second(*this);
    }
};

constexpr UIType A = UIType::CommonMsg, B = UIType::CommonTwoMsg, C = UIType::TopBtn;  // all are dialogs

class LifeTest : public PagesTest {
protected:
    LifeTest() {
        for (const char* page : {"CommonMsgPage", "CommonTwoMsgPage", "SkipStagePage"}) Engine::RegisterComponent<Probe>(page);
        // Static members outlive a test, so leftovers of the one before are dropped here.
        Probe::At.clear();
        Probe::Story.clear();
    }
    static Probe& Page(UIType page) { return *Pages().GetPage<Probe>(page); }
    // Empties the story as it returns it, so a check sees just what happened since the last one.
    static std::vector<std::string> TakeStory() { return std::exchange(Probe::Story, {}); }
};

}  // namespace

TEST_F(LifeTest, OpensAndClosesWithItsAnimation) {
    EXPECT_TRUE(Pages().OpenPage(A));
    // Init belongs to building the page; the second opening below starts with Prepare.
    EXPECT_THAT(TakeStory(), ElementsAre("Init", "Prepare", "AddEvent"));
    // The content starts at 1920 and slides to 0, with input off on the way.
    EXPECT_EQ(Page(A).ContentY(), 1920);
    EXPECT_FALSE(Pages().IsInputActive());
    Wait(0.32f);
    EXPECT_THAT(TakeStory(), ElementsAre("InAnimComplete"));
    EXPECT_EQ(Page(A).ContentY(), 0);
    EXPECT_TRUE(Pages().IsInputActive());

    Pages().ClosePage(A);
    EXPECT_FALSE(Pages().IsInputActive());
    Wait(0.22f);
    EXPECT_THAT(TakeStory(), ElementsAre("RemoveEvent", "OutAnimComplete", "Clear"));
    EXPECT_TRUE(Pages().IsInputActive());
    EXPECT_FALSE(Page(A).IsShown());

    // Without animation both calls finish before they return and neither AnimComplete hook runs,
    // so no Wait is needed.
    EXPECT_TRUE(Pages().OpenPage(A, {false}));
    Pages().ClosePage(A);
    EXPECT_THAT(TakeStory(), ElementsAre("Prepare", "AddEvent", "RemoveEvent", "Clear"));
    EXPECT_THAT(TakeLines(), IsEmpty());
}

TEST_F(LifeTest, PagesOfALayerStandAsTheyWereOpened) {
    for (UIType page : {B, A, C}) Pages().OpenPage(page, {false});
    // Orders start at 400 and go up by 5 per open page. When the middle page closes, the one above
    // it moves from 410 to 405, so the next to open gets 410.
    EXPECT_EQ(Page(B).Order(), 400);
    EXPECT_EQ(Page(A).Order(), 405);
    EXPECT_EQ(Page(C).Order(), 410);
    Pages().ClosePage(A);
    EXPECT_EQ(Page(C).Order(), 405);
    Pages().OpenPage(A, {false});
    EXPECT_EQ(Page(A).Order(), 410);
}

TEST_F(LifeTest, QueuedPagesComeOneByOne) {
    // Nothing is queued yet, so A opens at once and B waits behind it.
    Pages().OpenPage(A, UIPolicy::Queue, {false});
    Pages().OpenPage(B, UIPolicy::Queue, {false});
    Pages().OpenPage(C, {false});  // does not wait
    EXPECT_FALSE(Pages().CheckPageIsOpening(B));
    // Refused with a log line, as B is still in the queue; closing A then brings it up.
    Pages().RemovePage(B);
    Pages().ClosePage(A);
    EXPECT_TRUE(Pages().CheckPageIsOpening(B));

    // One that is open already keeps the queue until it is closed.
    Pages().OpenPage(C, UIPolicy::Queue, {});
    // Stands behind C. When B closes it is the turn of C, which is open already, so A has to wait
    // until C closes.
    Pages().OpenPage(A, UIPolicy::Queue, {false});
    Pages().ClosePage(B);
    EXPECT_FALSE(Pages().CheckPageIsOpening(A));
    Pages().ClosePage(C);
    EXPECT_TRUE(Pages().CheckPageIsOpening(A));
    EXPECT_THAT(TakeLines(), ElementsAre(HasSubstr("in queue, removing fail"), HasSubstr("Queue page is opening")));
}

TEST_F(LifeTest, WhatCannotBeDoneIsToldAndChangesNothing) {
    EXPECT_FALSE(Pages().OpenPage(UIType::GameLevel));
    EXPECT_FALSE(Pages().OpenPage(A, UIPolicy::None, {}));
    EXPECT_TRUE(Pages().OpenPage(A));
    EXPECT_FALSE(Pages().OpenPage(A));
    Pages().RemovePage(A);
    EXPECT_EQ(Pages().GetPage<Probe>(UIType::None), nullptr);
    EXPECT_THAT(TakeLines(), ElementsAre("[UIManager] Info is null", "[UIManager] UI policy is none, CommonMsg",
                                         "[UIManager] Page is opening, CommonMsg", "[UIManager] Page is opening, removing fail",
                                         "[UIManager] Info is null"));
    // Closing a listed page that is not open is silent, unlike closing one without info further
    // down.
    Pages().ClosePage(B);
    Pages().ClosePage(UIType::EasterOffer);  // listed, with or without a class
    EXPECT_FALSE(Pages().CheckPageIsOpening(B));
    EXPECT_THAT(TakeLines(), IsEmpty());
    Pages().ClosePage(UIType::GameLevel);
    EXPECT_THAT(TakeLines(), ElementsAre("[UIManager] Info is null"));
}

// Wherever a page fails, the caller hears of it, the page goes, the next one of the
// queue comes, and the player can go on.
TEST_F(LifeTest, APageThatFailsToOpenLeavesNothingBehind) {
    for (const char* hook : {"Init", "Prepare", "AddEvent"}) {
        for (bool isQueued : {false, true}) {
            for (bool isAnimated : {false, true}) {
                SCOPED_TRACE(testing::Message() << hook << (isQueued ? ", queued" : "") << (isAnimated ? ", animated" : ""));
                // Throws for A alone, so that B can open through the same hook.
                Probe::At[hook] = [](Probe& page) {
                    if (page.UIType == A) throw std::runtime_error("no");
                };
                EXPECT_THROW(Pages().OpenPage(A, isQueued ? UIPolicy::Queue : UIPolicy::Default, {isAnimated}),
                             std::runtime_error);
                // If the failed A still held the queue, B would not come up.
                Pages().OpenPage(B, UIPolicy::Queue, {false});
                Wait(0.3f);
                EXPECT_TRUE(Pages().IsInputActive());
                EXPECT_FALSE(Pages().CheckPageIsOpening(A));
                EXPECT_TRUE(Pages().CheckPageIsOpening(B));
                // 400 is the first place in the layer, so A has given its own back.
                EXPECT_EQ(Page(B).Order(), 400);
                Probe::At.clear();
                EXPECT_TRUE(Pages().OpenPage(A, {false}));
                EXPECT_EQ(Page(A).Order(), 405);
                Pages().ClosePage(B);
                // The second argument destroys the page. The next round then builds A anew,
                // without which its Init hook would not run.
                Pages().ClosePage(A, true);
            }
        }
    }
}

TEST_F(LifeTest, ClosingEndsAnOpeningThatStillRuns) {
    Pages().OpenPage(A);
    Wait(0.1f);
    float place = Page(A).ContentY();
    Pages().ClosePage(A);
    // The way out starts where the way in was stopped, and a jump would show here. The content
    // then moves back up, and InAnimComplete stays out of the story.
    EXPECT_EQ(Page(A).ContentY(), place);
    Wait(0.1f);
    EXPECT_FALSE(Pages().IsInputActive());
    EXPECT_GT(Page(A).ContentY(), place);
    Wait(0.3f);
    EXPECT_THAT(TakeStory(), ElementsAre("Init", "Prepare", "AddEvent", "RemoveEvent", "OutAnimComplete", "Clear"));
}

TEST_F(LifeTest, ASecondCloseOnlyAddsItsWish) {
    Pages().OpenPage(A, UIPolicy::Queue, {});
    Pages().OpenPage(B, UIPolicy::Queue, {false});
    // Turns false once the node is destroyed, which tells a destroyed page from a hidden one.
    Engine::Handle<Engine::Node> page = &Page(A).GetNode();
    Wait(0.4f);
    TakeStory();
    Pages().ClosePage(A);
    // The page is already on its way out, so the wish to destroy it is added without a second
    // RemoveEvent. The last two hooks are those of B, which comes up after Clear. Its Init is
    // absent because it ran before the story was emptied, while B still waited.
    Pages().ClosePage(A, true);
    Wait(0.3f);
    EXPECT_THAT(TakeStory(), ElementsAre("RemoveEvent", "OutAnimComplete", "Clear", "Prepare", "AddEvent"));
    EXPECT_FALSE(page);
    EXPECT_TRUE(Pages().CheckPageIsOpening(B));
}

TEST_F(LifeTest, APageMayCloseItselfInItsHooks) {
    for (const char* hook : {"Prepare", "AddEvent", "InAnimComplete", "OnUpdate"}) {
        for (bool isAnimated : {false, true}) {
            // An opening without animation does not call this hook.
            if (!isAnimated && std::string_view(hook) == "InAnimComplete") continue;
            SCOPED_TRACE(testing::Message() << hook << (isAnimated ? ", animated" : ""));
            // Closes the page from inside its own hook; for Prepare and AddEvent that is while
            // OpenPage has not yet returned.
            Probe::At = {{hook, [](Probe& page) { Pages().ClosePage(page.UIType); }}};
            Pages().OpenPage(A, {isAnimated});
            Wait(1);
            EXPECT_FALSE(Page(A).IsOpening);
            EXPECT_FALSE(Page(A).IsShown());
            EXPECT_TRUE(Pages().IsInputActive());
        }
    }
    // One that is there at once comes to an end before it would listen.
    Probe::At = {{"InAnimComplete", [](Probe& page) { Pages().ClosePage(page.UIType); }}};
    // Without a popup type the animation is over at once, so InAnimComplete runs inside OpenPage
    // and before AddEvent. After the close AddEvent has to be left out, or the page would stay
    // subscribed.
    Pages().OpenPage(A, {true, PopupType::None});
    EXPECT_FALSE(Page(A).IsSubscribed);
}

// Three pages are opened, queued, closed and removed at random, and fail at times. Whatever
// happened, in the end nothing is locked and everything can be opened again.
TEST_F(LifeTest, NoOrderOfCallsLocksTheGame) {
    Log::D::IsDebug = false;
    // The fixed seed gives the same numbers in each run, so a failure can be repeated.
    std::mt19937 random(7);
    auto pick = [&random](int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); };
    // Counts the exceptions that reach the loop below.
    int locks = 0;
    using Reason = GameNavigation::BottomNavigationForbidReason;
    // Mirrors the navigation messages: a reason goes in when added and out when removed. One left
    // at the end would keep the navigation locked.
    std::set<Reason> reasons;
    Message::Messager::Add(Message::MessageCmd::AddForbidNavigationReason,
                           Engine::Delegate<void(Reason)>([&](Reason r) { reasons.insert(r); }));
    Message::Messager::Add(Message::MessageCmd::RemoveForbidNavigationReason,
                           Engine::Delegate<void(Reason)>([&](Reason r) { reasons.erase(r); }));

    for (const char* hook : {"Prepare", "AddEvent", "RemoveEvent", "InAnimComplete", "OutAnimComplete", "Clear"}) {
        // Throws, closes its own page or queues another one, at a chance of about 1 in 12 for
        // each, in the middle of whatever the manager is doing. pick is held by reference, so At
        // has to be cleared before the test returns.
        Probe::At[hook] = [&pick](Probe& page) {
            if (pick(12) == 0) throw std::runtime_error("no");
            if (pick(12) == 0) Pages().ClosePage(page.UIType, pick(2) == 0);
            if (pick(12) == 0) Pages().OpenPage(page.UIType == A ? B : A, UIPolicy::Queue, {pick(2) == 0});
        };
    }
    constexpr UIType All[] = {A, B, C};
    for (int step = 0; step < 3000; ++step) {
        UIType page = All[pick(3)];
        try {
            switch (pick(5)) {
                case 0: Pages().OpenPage(page, {pick(2) == 0}); break;
                case 1: Pages().OpenPage(page, UIPolicy::Queue, {pick(2) == 0}); break;
                case 2: Pages().ClosePage(page, pick(4) == 0); break;
                case 3: Pages().RemovePage(page); break;
                // Waits 0 to 0.35 s, so the next call may come in the middle of an animation or
                // after it.
                default: Wait(0.05f * static_cast<float>(pick(8)));
            }
        } catch (const std::runtime_error&) {
            ++locks;
        }
    }
    EXPECT_GT(locks, 20);  // it did fail

    // The hooks go first, so that no new failure disturbs the closing below.
    Probe::At.clear();
    Pages().CloseAll();
    Wait(1);
    EXPECT_TRUE(Pages().IsInputActive());
    EXPECT_THAT(reasons, IsEmpty());
    for (UIType page : All) {
        EXPECT_FALSE(Page(page).IsOpening || Page(page).IsShown() || Page(page).IsSubscribed) << Engine::EnumName(page);
        // A queue still held by an earlier page would keep this one from opening at once, and a
        // place still taken in the layer would give it an order above 400.
        EXPECT_TRUE(Pages().OpenPage(page, UIPolicy::Queue, {false}));
        EXPECT_TRUE(Page(page).IsOpening);
        EXPECT_EQ(Page(page).Order(), 400);
        Pages().ClosePage(page);
    }
}

TEST_F(LifeTest, InputIsOnWhileNobodyObjects) {
    auto& pages = Pages();
    pages.AddForbidInputReason(ForbidInputReason::GuideDelay);
    // A reason counts once however often it is added, so a single removal lifts it.
    pages.AddForbidInputReason(ForbidInputReason::GuideDelay);
    pages.RemoveForbidInputReason(ForbidInputReason::GuideDelay);
    EXPECT_TRUE(pages.IsInputActive());
    pages.SetInputActive(false);
    // This reason is no longer set, and removing it must not undo SetInputActive(false).
    pages.RemoveForbidInputReason(ForbidInputReason::GuideDelay);
    EXPECT_FALSE(pages.EventSystem()->IsEnabled());
    pages.SetInputActive(true);
    EXPECT_TRUE(pages.EventSystem()->IsEnabled());

    // How long a planned removal takes after a second one was asked for 0.05 s later.
    struct Case {
        float second;
        bool add, force;
        float total;
    };
    // The first removal is due at 0.2 s, and the second is asked for at 0.05 s. Without flags the
    // later end wins: 0.05 more would end at 0.1 and changes nothing, while 0.3 more ends at 0.35.
    // With force the new end holds although it is earlier, at 0.1. With add the time goes on top,
    // 0.2 + 0.1 = 0.3.
    for (Case each :
         {Case{0.05f, false, false, 0.2f}, {0.05f, false, true, 0.1f}, {0.1f, true, false, 0.3f}, {0.3f, false, false, 0.35f}}) {
        pages.AddForbidInputReason(ForbidInputReason::ButtonScale);
        pages.RemoveForbidOperate(ForbidInputReason::ButtonScale, 0.2f);
        Wait(0.05f);
        pages.RemoveForbidOperate(ForbidInputReason::ButtonScale, each.second, each.add, each.force);
        // Stops one frame short of the expected end, so the two checks pin it to a single frame.
        Wait(each.total - 0.05f - 1 / 60.0f);
        EXPECT_FALSE(pages.IsInputActive()) << each.total;
        Wait(1 / 60.0f);
        EXPECT_TRUE(pages.IsInputActive()) << each.total;
    }
}

TEST_F(LifeTest, PlacesAreFoundByName) {
    Engine::Node* place = Engine::Node::Create("Place");
    Pages().AddTransform("Coins", *place);
    // A name that is taken is refused, and the first node stays the one that is found.
    EXPECT_THROW(Pages().AddTransform("Coins", *canvas), std::invalid_argument);
    EXPECT_EQ(Pages().QueryTransform("Coins"), place);
    EXPECT_EQ(Pages().QueryTransform(""), nullptr);
    EXPECT_EQ(TakeLines().size(), 1u);
    Pages().RemoveTransform("Coins");
    EXPECT_EQ(Pages().QueryTransform("Coins"), nullptr);
    EXPECT_EQ(TakeLines().size(), 1u);
}
