/*
 * Drives a headless game through its pages and collects what looks wrong. Tour first wins the
 * levels below 70, reaches the map and opens the events, then visits tabs, other pages, retired
 * pages and effects, and at last the pages that need a board or a word level, after loading one.
 * Most visits open a page, time its frames, save a picture, let Inspector walk the nodes and close
 * the page again. Faults, logged errors and missing texts meet in Report, which charges them to
 * the page in now_; main turns their count into the exit code.
 */
#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <map>
#include <random>
#include <set>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "autoplay/Finger.h"
#include "autoplay/TimedFrame.h"
#include "autoplay/WayHome.h"
#include "autoplay/WonLevels.h"
#include "core/locale/LocaleManager.h"
#include "engine/app/Application.h"
#include "engine/app/Screen.h"
#include "engine/app/Window.h"
#include "engine/base/Enum.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/scene/ClassRegistry.h"
#include "engine/scene/Template.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiRect.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/LiveEvent.h"
#include "events/contest/WeeklyRankHandler.h"
#include "events/roulette/LuckyRouletteHandler.h"
#include "platform/ad/AdMgr.h"
#include "play/model/GameDataManager.h"
#include "progress/handler/PlayHandler.h"
#include "progress/reward/CommonReward.h"
#include "progress/unlock/UnlockDataManager.h"
#include "start/GameManager.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangContent.h"
#include "ui/framework/widget/LoopView.h"
#include "ui/home/GameNavigation.h"
#include "ui/retired/CommonRewardPages.h"
#include "ui/retired/PushRewardPage.h"

// Opens every page of the game, one after another, and looks at it. See tests/tour.
namespace {

using namespace Engine;
using UI::PageArgs;
using UI::UIManager;
using UI::UIType;
using UI::CommonReward::ChestKelvorType;

constexpr float FrameTime = 1.0f / 60;
constexpr float Settled = 3;     // seconds after which every page has come
constexpr float LevelStart = 8;  // ... and after which a player may shoot
constexpr int PictureWidth = 540;
constexpr int Level = 70;             // by then everything is open
const DateTime Day(2026, 3, 13, 10);  // race and jigsaw run together

UI::CommonReward::RewardRef Prize() {
    return std::make_shared<UI::CommonReward::ManyCommonReward>(UI::CommonReward::RewardType::LevelChest,
                                                                std::vector<Config::ConfigIdCount>{{1, 200}, {2, 3}, {5, 1}});
}

UI::CommonReward::FlyRewardData Shown() { return {.Reward = Prize(), .Type = ChestKelvorType::Gold}; }

// What a page is opened with so that it has something to show; all others get nothing.
const std::map<UIType, PageArgs>& Arguments() {
    // Built at the first call, so Prize() doesn't run before main. A page that is not listed is
    // opened with empty arguments.
    static const std::map<UIType, PageArgs> arguments{
        {UIType::BonusLevelVictory, {nullptr, 1}},
        {UIType::CommonMsg, {UIType::CommonMsg, "46", "47", [] {}}},
        {UIType::CommonTwoMsg, {"85", "404", "408", [] {}, [] {}}},
        {UIType::DailyChallengeVictory, {25}},
        {UIType::DailyPuzzleVictory, {nullptr, 11}},
        {UIType::DreamAlbumCollected, {12, true}},
        {UIType::DreamAlbumCollectedGroup, {UI::CommonReward::OneCommonReward(UI::CommonReward::RewardType::None, {1, 300}), 2}},
        {UIType::DreamAlbumPhoto, {3}},
        {UIType::DreamMinerAllCollected, {Prize(), ChestKelvorType::Gold}},
        {UIType::GetBulletByWatchAd, {Data::Play::BulletRararaType::RainbowBomb, "tour"}},
        {UIType::GetPropsByCoin,
         {nullptr, Data::Booster::BoosterDataDefine::GameStartEffect::Elf, 900, "A bee starts the level", "Bee", 3}},
        {UIType::LevelOutMove, {true, true, "tour", 10, Data::Play::Game::OutMoveType::CoinAndAd}},
        {UIType::LevelVictoryTest, {204, 207, 1000, 1050, 0, 3}},
        {UIType::LoadingCloud, {true}},
        {UIType::MagicGiftLevelEnter, {"playBtn", Level}},
        {UIType::NewPrivacyPolicy, {"181", "182", "183", "184"}},
        {UIType::PurchaseSuccess, {Shown()}},
        {UIType::RewardFly, {Shown()}},
        {UIType::ShopFail, {"341", "339", [] {}}},
    };
    return arguments;
}

// Pages that belong over a board.
constexpr UIType OfLevels[] = {UIType::LevelVictoryTest,   UIType::GamePlay,  UIType::LevelOutMove,  UIType::TopBtn,
                               UIType::GetPropsByCoin,     UIType::PlayPfx,   UIType::EffectPfx,     UIType::GameRecordCheat,
                               UIType::GetBulletByWatchAd, UIType::GameDebug, UIType::ProtractorView};

// Run leaves the pages of both lists out of the round at home and visits each list only after a
// level of its kind has been loaded. A page that needs a board has to be listed, or it is opened
// without one.
constexpr UIType OfWordLevels[] = {UIType::DailyPuzzleGamePlay, UIType::DailyPuzzleFail};

bool Contains(std::span<const UIType> pages, UIType page) { return std::ranges::find(pages, page) != pages.end(); }

// Pages without an id: nothing opens them any more.
struct Retired {
    // The class that FindClass looks up by name, and the path of its template below Prefab/UI/.
    const char *page, *look;
    PageArgs args;
    float timeToCome = Settled;
};
const std::vector<Retired>& RetiredPages() {
    using UI::CommonReward::CommonRewardAutoClose;
    static const std::vector<Retired> pages{
        {"LevelEnterBPage", "LevelEnterBUI", {"playBtn", Level}},
        {"LevelUnlockPage", "LevelUnlockUI", {}},
        {"LevelVictoryPage", "LevelVictoryUI", {204, 207, 1000, 1050, 0, 3}},
        {"GameOverPage", "GameOverUI", {}},
        {"DeveloperToolsPage", "Tools/DeveloperToolsUI", {[] {}}},
        {"PfxPreview", "Tools/PfxPreviewUI", {}},
        {"DailySignPage", "Retired/DailySignUI", {}},
        {"PushRewardPage", "Retired/PushRewardUI", {UI::PushReward::PushRewardType::AddMove, 3}},
        {"CommonRewardPage", "Retired/CommonRewardUI", {Prize(), ChestKelvorType::Gold}},
        {"CommonRewardAutoClosePage",
         "Retired/CommonRewardAutoCloseUI",
         {CommonRewardAutoClose{Prize(), ChestKelvorType::Green, "Yes!", "Thanks", 2}},
         2},
    };
    return pages;
}

// What says something over the board.
constexpr const char* Effects[] = {"TipPfx", "NewElementPfx", "GoalPfx", "MessagePfx", "LastMoveWarningPfx", "GameAddMovePfx"};

// The clouds leave by themselves.
float TimeToCome(UIType page) { return page == UIType::LoadingCloud ? 1 : Settled; }

// Rounds to whole frames: 3 seconds are 180 steps, and FrameTime itself is one.
void Frames(float seconds) {
    for (float left = seconds; left > FrameTime / 2; left -= FrameTime) Application::Step(FrameTime);
}

// Maps two opposite corners and sorts them, so a mirrored node still gives a box with a positive
// size.
Rect OnScreen(const Node& node, Rect box) {
    Camera& camera = *Camera::Main();
    Vec2 low = camera.WorldToScreen(node.ToWorld(Vec2{box.x, box.y})).XY();
    Vec2 high = camera.WorldToScreen(node.ToWorld(Vec2{box.x + box.width, box.y + box.height})).XY();
    return {std::min(low.x, high.x), std::min(low.y, high.y), std::abs(high.x - low.x), std::abs(high.y - low.y)};
}

// The width of the screen, but no more than 9/16 of its height: 1080 x 2340 gives 1080, while a
// tablet of 1536 x 2048 gives 1152.
float PhoneWidth() {
    const auto& screen = Screen::Profile();
    return static_cast<float>(std::min(screen.width, screen.height * 9 / 16));
}

// Measures between two mapped points, so the scale of the node and of all above it is counted in.
float HeightOnScreen(const Node& node, float height) {
    Camera& camera = *Camera::Main();
    return (camera.WorldToScreen(node.ToWorld(Vec2{0, height})) - camera.WorldToScreen(node.ToWorld(Vec2{}))).XY().Length();
}

// Names from the top down, joined by slashes. The topmost node is left out, unless it is the node
// itself: Text below Content below PageUI below the canvas gives "PageUI/Content/Text".
std::string PathOf(const Node& node) {
    std::string path(node.Name());
    for (const Node* above = node.Parent(); above && above->Parent(); above = above->Parent()) {
        path = fmt::format("{}/{}", above->Name(), path);
    }
    return path;
}

// Places that show one text of many, and the keys of these: all must fit, not only the one of today.
struct Place {
    // The end of a path as PathOf makes it, so the nodes further up don't matter. The keys run
    // from first to last, both included.
    std::string_view label;
    int first, last;
};
// A label may have several rows when its keys don't follow each other, as TipPfx/Pop/Plate/Text
// does with 86 to 89 and 366; CheckLabel goes through all of them.
constexpr Place Places[] = {
    {"DailyQuest/MainBar/ProgressText", 2001, 2015},
    {"Content/Tip/LoadingDream", 2201, 2208},
    {"DailyPuzzleGamePlayUI/Content/Bg/DescriptionBg/WholeText", 2451, 2474},
    {"DailyPuzzleFailUI/Content/Card/PuzzleText", 2451, 2474},
    {"DreamAlbumPhotoItem/Riddle", 4101, 4172},
    {"DreamAlbumPhotoItem1/Name", 4001, 4072},
    {"DreamAlbumCollectedUI/Content/Card/Name", 4001, 4072},
    {"RararaHintsItem/Name", 2301, 2345},
    {"RararaHintsItem/Description", 2351, 2395},
    {"NewElementPfx/Card/Name", 2301, 2345},
    {"NewElementPfx/Card/Info", 2351, 2395},
    {"TipPfx/Pop/Plate/Text", 86, 89},
    {"TipPfx/Pop/Plate/Text", 366, 366},
    {"GoalPfx/Bar/Text", 535, 536},
    {"GoalPfx/Bar/Text", 526, 526},
    {"LastMoveWarningPfx/Pop/Text", 62, 62},
    {"GameAddMovePfx/Welcome", 480, 480},
};

// What a page does wrong to the eye.
class Inspector {
public:
    // What comes and goes by its clips is looked at whether it is to be seen just now or not.
    explicit Inspector(bool isEffect) : isEffect_(isEffect) {}

    void Look(const Node& page) { Visit(page, 1); }
    std::vector<std::string> Faults;

private:
    // Walks down from the node with the alpha of all groups above multiplied in: a group of 0.5
    // around one of 0.08 gives 0.04. That is below 0.05, so a page's nodes in there are skipped as
    // invisible. An inactive node, a disabled canvas or a tiny scale also ends the walk for
    // everything below.
    void Visit(const Node& node, float alpha) {
        if (!node.IsActive()) return;
        if (const auto* group = node.Get<CanvasGroup>()) alpha *= group->Alpha();
        if (const auto* canvas = node.Get<Canvas>(); canvas && !canvas->IsEnabled()) return;
        if (!isEffect_ && (alpha < 0.05f || node.LocalScale().x < 0.05f)) return;
        bool isList = node.Get<ScrollView>() || node.Get<UI::Extension::LoopView::LoopView>();
        // Counts how many lists the walk is in. The early returns all come before this line, so
        // each step up is matched by the step down behind the children.
        lists_ += isList;
        if (auto* label = node.Get<Label>(); label && label->IsEnabled()) CheckLabel(*label);
        // Buttons inside a list are not checked, because scrolling decides where they lie.
        if (const auto* button = node.Get<Button>(); button && button->IsEnabled() && node.Rect() && lists_ == 0)
            CheckButton(node);
        for (const Node* child : node.Children()) Visit(*child, alpha);
        lists_ -= isList;
    }

    // Checks the text that is there, then puts in each text that this place could show and checks
    // that too. Changes the label while it works.
    void CheckLabel(Label& label) {
        if (!label.Text().empty()) CheckText(label);
        // Both are copies taken before the first SetText; shown is needed to put the old text back
        // at the end.
        const std::string path = PathOf(label.GetNode()), shown = label.Text();
        for (const Place& place : Places) {
            for (int key = place.first; path.ends_with(place.label) && key <= place.last; ++key) {
                std::string text = Locale::LocaleManager::Translate(std::to_string(key));
                // Translate gives back the key when there is no text for it. Such gaps in a range
                // are passed over, and as this asks the LocaleManager directly they don't count as
                // missing texts.
                if (text == std::to_string(key)) continue;
                // Fills the placeholders with numbers of two digits, so that the text is measured
                // with something in them and not with the bare marks.
                label.SetText(FormatText(text, {"30", "30"}));
                CheckText(label);
            }
        }
        // The page lives on after the look, so it gets its own text back.
        label.SetText(shown);
    }

    // Compares the letters as they are laid out with the box of their node, and adds a fault for
    // each rule that they break; one text can have several.
    void CheckText(Label& label) {
        constexpr float Slack = 0.15f;       // of the letters' height: hanging tails and outlines
        constexpr float Smallest = 0.0195f;  // letters, in widths of a phone: a tablet is wider, but its letters are not
        const Node& node = label.GetNode();
        Rect letters = label.MeshBounds(), box = node.Rect()->LocalRect();
        // Letters of size 40 may stand out by 40 * 0.15 + 4 = 10 units at the sides, and by twice
        // that above and below.
        float slack = label.Settings().size * Slack + 4;
        if (letters.x < box.x - slack || letters.x + letters.width > box.x + box.width + slack || letters.y < box.y - slack * 2 ||
            letters.y + letters.height > box.y + box.height + slack * 2) {
            Faults.push_back(fmt::format("{}: \"{}\" runs out of its box", PathOf(node), label.Text()));
        }
        const TextLayout& layout = label.Layout();
        // Characters that the layout holds but doesn't show have been cut off.
        if (layout.VisibleCount() < static_cast<int>(layout.Characters().size()))
            Faults.push_back(fmt::format("{}: \"{}\" is cut", PathOf(node), label.Text()));
        if (BreaksWord(layout)) Faults.push_back(fmt::format("{}: \"{}\" breaks within a word", PathOf(node), label.Text()));
        // On a phone 1080 pixels wide the limit is about 21 pixels. The size is the one that the
        // layout uses, seen on the screen. Effects are left out, since their clips may have them
        // scaled down at this moment.
        if (!isEffect_ && HeightOnScreen(node, layout.FontSize()) < Smallest * PhoneWidth())
            Faults.push_back(fmt::format("{}: \"{}\" is tiny", PathOf(node), label.Text()));
    }

    // Scripts with blanks between their words; Japanese may change the line within a sentence.
    static bool BreaksWord(const TextLayout& layout) {
        // Letters and digits of ASCII, and everything from 0xC0 up to 0x1FFF, such as accented
        // Latin, Greek and Cyrillic. Japanese signs lie above that and so never count as part of a
        // word.
        auto isOfWord = [](char32_t letter) {
            constexpr char32_t Accented = 0xC0, Signs = 0x2000;
            return letter < 0x80 ? std::isalnum(static_cast<int>(letter)) != 0 : letter >= Accented && letter < Signs;
        };
        const auto& letters = layout.Characters();
        return std::ranges::any_of(layout.Lines(), [&](const TextLayout::Line& line) {
            auto first = static_cast<std::size_t>(line.first);
            // A line breaks a word when the characters on both sides of its start belong to one:
            // "unlock" followed by "ed" is a fault, while a blank or a hyphen before the break is
            // not. The first line has nothing before it, and an empty last line may start behind
            // the last character.
            return first > 0 && first < letters.size() && isOfWord(letters[first - 1].letter) && isOfWord(letters[first].letter);
        });
    }

    // Judges by the middle of the button, so one may stick out of the safe area by almost half its
    // size.
    void CheckButton(const Node& node) {
        constexpr float Slack = 2;  // pixels
        const ScreenProfile& screen = Screen::Profile();
        Rect place = OnScreen(node, node.Rect()->LocalRect());
        Rect safe = screen.safeArea;
        // Looking at the bar takes in the pages beside the current one as well; what lies wholly
        // to the left or right belongs to those.
        if (place.x + place.width < 0 || place.x > static_cast<float>(screen.width)) return;  // on another tab
        Vec2 middle = place.Center();
        if (middle.x < safe.x - Slack || middle.x > safe.x + safe.width + Slack || middle.y > safe.y + safe.height + Slack) {
            Faults.push_back(fmt::format("{}: the button lies outside the screen or under the notch", PathOf(node)));
        }
    }

    const bool isEffect_;
    int lists_ = 0;  // around the node: what they hold comes into sight when they are moved
};

// Filled by Translate, which is a plain function without a Tour at hand, and emptied by Inspect
// after each page.
std::set<std::string> missingTexts;

// Stands in for the translation that labels ask for, and notes each key that comes back unchanged
// because it has no text. An empty key is no fault.
std::string Translate(std::string_view key) {
    std::string text = Locale::LocaleManager::Translate(key);
    if (text == key && !key.empty()) missingTexts.emplace(key);
    return text;
}

class Tour {
public:
    // times_ opens its file inside folder_, so folder_ has to be declared first, and the folder
    // must exist already; main creates it.
    explicit Tour(std::string folder) : folder_(std::move(folder)), times_(folder_ + "/frames") {
        AddLogListener([this](const LogLine& line) {
            // Whatever is logged as worse than a warning becomes a fault of the page in now_.
            // "start" is used only as long as no page has been visited.
            if (line.kind != LogKind::Log && line.kind != LogKind::Warning) Report("start", line.text);
        });
        auto finger = std::make_unique<Game::Finger>();
        // Input takes the finger over; this pointer remains to steer it.
        finger_ = finger.get();
        Input::SetSource(std::move(finger));
    }

    int Run() {
        while (!Logic::GameManager::IsReady()) Frames(FrameTime);
        // Added once the game is ready and before the first page is visited, so the missing texts
        // of all visits are caught.
        UI::Extension::LangContent::TranslateEvent.Add(&Translate);
        Frames(Settled);
        // Level 70 itself stays open, to be played further down.
        Game::WinLevelsBelow(Level);
        GoHome();
        OpenEvents();
        VisitTabs();
        VisitAll([](UIType page) { return !Contains(OfLevels, page) && !Contains(OfWordLevels, page); });
        for (const Retired& page : RetiredPages()) Visit(page);
        for (const char* effect : Effects) Visit(effect);
        using Handler::PlayHandler;
        // From here on a board is loaded, which the pages in OfLevels need. The word level below
        // takes its place for the last round.
        PlayHandler::PlayLevel(Level, PlayHandler::GameFrom::LevelEnter, Level);
        Frames(LevelStart);
        VisitAll([](UIType page) { return Contains(OfLevels, page); });
        PlayHandler::PlayWordSpecialLevel(PlayHandler::GameFrom::DailyPuzzle, -1, true);
        Frames(LevelStart);
        VisitAll([](UIType page) { return Contains(OfWordLevels, page); });
        fmt::print("{} pages, {} faults\n", visited_, faults_);
        return faults_ > 0 ? 1 : 0;
    }

private:
    // What a player of this level takes part in, without the days that it took him.
    static void OpenEvents() {
        using Data::Activity::ActivityState, Data::Activity::LiveEvent, Data::Unlock::UnlockState;
        auto& game = *Data::Play::Game::GameDataManager::Instance();
        game.LevelId = game.ViewLevelId = Level;
        Data::Unlock::UnlockDataManager::Instance()->DcUnlockState() = UnlockState::Unlock;
        Data::Activity::ActivityDataManager::Instance()->SetActivityUnlock(Data::Activity::ActivityType::WeeklyRank,
                                                                           UnlockState::Unlock);
        Handler::WeeklyRankHandler::TryOpenActivityInWaitGuideStart();
        Handler::WeeklyRankHandler::TryOpenActivity();
        Handler::WeeklyRankHandler::SetUserName("Robin");
        Handler::WeeklyRankHandler::CheckNeedChangeName();  // asks once
        for (const LiveEvent* event : Data::Activity::LiveEvents()) {
            // Comes before the change of state, so that an event which is not running today has a
            // round to work on.
            BeginRound(event->Type);
            Logic::Activity::ActivityManager::Instance()->NextStateFrom(event->Type, ActivityState::WaitGuideStart);
            if (event->Join) event->Join();
        }
        Handler::LuckyRouletteHandler::PrepareRoulette(*Data::LevelChest::LevelChestDataManager::GetConfig(Level),
                                                       Data::LevelChest::LevelChestType::Roulette);
    }
    // Mine and flower take turns: the one that rests today has a round all the same.
    static void BeginRound(Data::Activity::ActivityType type) {
        constexpr std::int64_t Week = 7 * 24 * 60 * 60;
        auto& events = *Data::Activity::ActivityDataManager::Instance();
        const std::vector<int>& rounds = events.GetActivityCheckList(type);
        // Nothing to do for an event without rounds, or for one that has its round already.
        if (rounds.empty() || events.GetSimpleActivity(type)) return;
        auto round = Pool::Make<Data::Activity::OneActivityData>();
        round->State = Data::Activity::ActivityState::WaitOpen;
        round->Type = type;
        round->StartTime = Clock::Now().SecondsSince1970();
        // The round runs from now for 604800 seconds, so it can't end while the tour is under way
        // in a clock that starts on Day.
        round->EndTime = round->StartTime + Week;
        round->TableId = rounds.front();
        Logic::Activity::ActivityManager::Instance()->NextState(*round);
    }
    // Looks twice a second and taps whatever leads to the map. If nothing is offered it just
    // waits; after 200 looks, about 100 seconds of game time, it gives up, and the exception ends
    // the tour.
    void GoHome() {
        constexpr int Patience = 200;
        for (int look = 0; !Game::IsOnMap(); ++look) {
            if (look == Patience) throw std::runtime_error("the map is never free");
            if (auto way = Game::FindWayHome()) Tap(*way);
            Frames(0.5f);
        }
    }
    // Takes no frame after letting go, so the caller has to run some before the game can see the
    // release; GoHome does.
    void Tap(Vec2 place) {
        finger_->next.pointer.position = place;
        finger_->Press();
        Frames(3 * FrameTime);
        finger_->Release();
    }

    // The pages of the bar, where they belong.
    void VisitTabs() {
        using UI::GameNavigation::BottomNavigation;
        auto& bar = *UI::GameNavigation::GameNavigationBarPage::Instance();
        for (auto tab : {BottomNavigation::Shop, BottomNavigation::Rank, BottomNavigation::GameLevel,
                         BottomNavigation::DreamAlbum, BottomNavigation::DailyChallenge}) {
            bar.MoveToIndex(tab, {});
            Frames(Settled);
            for (const UI::Core::UIInfo& info : UI::AllPages()) {
                // The order counts: only a page that is open goes into tabs_, and insert tells
                // whether it is there for the first time. So each page is looked at once, and
                // Visit later skips it.
                if (!bar.IsPageOpening(info.UIType) || !tabs_.insert(info.UIType).second) continue;
                now_ = info.PageType;
                Look(bar.GetNode());
            }
        }
        // The other pages are opened over the home screen, so the bar goes back to it.
        bar.MoveToIndex(BottomNavigation::GameLevel, {});
        Frames(1);
    }

    void VisitAll(bool (*isWanted)(UIType)) {
        for (const UI::Core::UIInfo& info : UI::AllPages()) {
            if (isWanted(info.UIType)) Visit(info);
        }
    }
    void Visit(const UI::Core::UIInfo& info) {
        auto& pages = *UIManager::Instance();
        if (tabs_.contains(info.UIType)) return;
        // Several ids can share one page class. Their names then get the id behind them, or the
        // later picture would replace the earlier one.
        bool isShared = std::ranges::count(UI::AllPages(), info.PageType, &UI::Core::UIInfo::PageType) > 1;
        now_ = isShared ? fmt::format("{}_{}", info.PageType, EnumName(info.UIType)) : std::string(info.PageType);
        // A page that is open already is looked at as it is, and left open afterwards.
        bool wasOpen = pages.CheckPageIsOpening(info.UIType);
        // Set before OpenPage, so the work of opening counts for the first frame that TimeFrames
        // takes.
        frames_.Begin();
        auto given = Arguments().find(info.UIType);
        if (!wasOpen && !pages.OpenPage(info.UIType, given == Arguments().end() ? PageArgs() : given->second)) {
            Report(now_, "it does not open");
            return;
        }
        // Not only a measurement: these are the frames in which the page comes in, so the look has
        // to wait until they are done.
        TimeFrames(TimeToCome(info.UIType));
        // A page may have closed by itself meanwhile; then there is nothing to look at.
        auto* page = pages.GetPage<UI::Core::BasePage>(info.UIType);
        if (page) Look(page->GetNode());
        if (!wasOpen) pages.ClosePage(info.UIType, true);
        // The home screens do so when they are opened again.
        if (UI::GameNavigation::GameNavigationBarPage::IsOpening()) Platform::Ad::AdMgr::Instance()->SetBannerAllowed(false);
        Frames(1);
    }

    // Does by hand what is left undone for a page without an id: makes the template below the
    // canvas, adds the class by name, and calls OnCreate, OnOpen and OnClose in turn before the
    // node is destroyed.
    void Visit(const Retired& retired) {
        auto& pages = *UIManager::Instance();
        now_ = retired.page;
        Node* node = Template::Make(std::string("Prefab/UI/") + retired.look, &pages.UICanvas()->GetNode());
        if (!node) return Report(now_, "it has no template");
        // Throws when the class is no GamePage, which ends the whole tour.
        auto& page = dynamic_cast<UI::GamePage&>(*node->Add(*FindClass(retired.page)));
        page.OnCreate(pages, UIType::GameMain);
        page.SetOrder(static_cast<int>(UI::Core::UILayer::Tutor));
        page.OnOpen(retired.args);
        Frames(retired.timeToCome);
        Look(*node);
        page.OnClose({});
        Frames(1);
        node->Destroy();
    }

    // Makes the effect and inspects it at once, without taking a frame. Its clips may still hide
    // everything then, so the inspector is told not to skip what can't be seen. There is no
    // picture, and the effect is not among the counted pages.
    void Visit(const char* effect) {
        now_ = effect;
        Node* place = Node::Create("Effects");
        if (!Template::Make(std::string("Prefab/View/Pfx/") + effect, place)) Report(now_, "it has no template");
        Inspect(*place, true);
        place->Destroy();
    }

    // The longest frame of the first second, and of all that follow.
    void TimeFrames(float seconds) {
        constexpr float Opening = 1;
        double opening = 0, later = 0;
        // For 3 seconds the first 60 frames go to opening and the rest to later. With only 1
        // second, as for the clouds, later stays 0.
        for (float time = 0; time < seconds; time += FrameTime) {
            double& longest = time < Opening ? opening : later;
            longest = std::max(longest, frames_.Step(FrameTime));
        }
        // One line for each page: its name, then both times in milliseconds.
        times_ << fmt::format("{} {:.2f} {:.2f}\n", now_, opening, later);
    }

    void Look(const Node& page) {
        ++visited_;
        const ScreenProfile& screen = Screen::Profile();
        // Saved before Inspect, which puts other texts into some labels. The height follows the
        // screen: 1080 x 2340 becomes 540 x 1170.
        Window::SavePicture(fmt::format("{}/{}.png", folder_, now_), {PictureWidth, PictureWidth * screen.height / screen.width});
        Inspect(page, false);
    }

    void Inspect(const Node& page, bool isEffect) {
        Inspector inspector(isEffect);
        inspector.Look(page);
        for (const std::string& fault : inspector.Faults) Report(now_, fault);
        // Takes the keys and leaves an empty set, so the next page is not charged with them again.
        for (const std::string& key : std::exchange(missingTexts, {})) Report(now_, fmt::format("the text {} is missing", key));
    }

    // The page in now_ goes before the one that is passed in. A line that was said before is
    // neither printed nor counted again, but the same fault on another page is a new line.
    void Report(std::string_view page, std::string_view fault) {
        std::string line = fmt::format("{}: {}", now_.empty() ? page : now_, fault);
        if (!said_.insert(line).second) return;
        fmt::print(stderr, "{}\n", line);
        ++faults_;
    }

    std::string folder_;
    std::ofstream times_;
    Game::TimedFrame frames_;
    Game::Finger* finger_;
    std::string now_;  // the page that is looked at
    // The pages that VisitTabs has looked at inside the bar; Visit doesn't open them a second
    // time.
    std::set<UIType> tabs_;
    std::set<std::string> said_;
    int visited_ = 0, faults_ = 0;
};

}  // namespace

// Returns 0 when no fault was found, 1 for faults or an exception, and 2 for a wrong call.
int main(int count, char** words) {
    if (count != 2 && count != 3) {
        fmt::print(stderr, "usage: tests/tour OUTDIR [LANGUAGE]\n");
        return 2;
    }
    try {
        // Has to come before Tour is made, which opens its file in there.
        std::filesystem::create_directories(words[1]);
        SetLogFilter(LogKind::Exception);
        // Date and random numbers are fixed before the game starts, so that two tours see the same
        // events and the same draws.
        Clock::SetNow(Day);
        SetRandomSource(std::mt19937(1));
        Game::Start(
            {.dataFolder = std::string(words[1]) + "/data", .language = count == 3 ? words[2] : "en", .isHeadless = true});
        int result = Tour(words[1]).Run();
        Application::Close();
        return result;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
