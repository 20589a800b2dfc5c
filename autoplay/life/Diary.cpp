/*
 * Collects the faults of a simulated life and writes each with its last steps, the latest log
 * lines and a picture. Log lines arrive through a listener, which queues errors under the mutex;
 * Look turns them into faults later and follows the pages that open. From these it reckons how
 * many pop-ups a return to the map brings. Life reaches the disk only through Keep, and the
 * constructor reads it back, so faults and counts go on from one sitting to the next.
 */
#include "autoplay/life/Diary.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>
#include <utility>

#include "autoplay/SimulatedPlayer.h"
#include "engine/app/Screen.h"
#include "engine/app/Window.h"
#include "engine/base/Enum.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/time/Clock.h"
#include "ui/framework/UIManager.h"
#include "ui/home/GameNavigation.h"

namespace Game {

using namespace Engine;

namespace {

constexpr std::size_t StepsKept = 25, LinesKept = 500;
constexpr int PictureWidth = 540;
// How lines end that tell of a network that fails, as it does at times.
constexpr std::string_view NetworkFailures[] = {"no answer", "the network does not answer"};

// What a return to the map has anyway, and the dialog of the level that the player wants.
constexpr UI::Core::UIType Expected[] = {
    UI::Core::UIType::GameNavigationBar, UI::Core::UIType::GamePlay,     UI::Core::UIType::PlayPfx,
    UI::Core::UIType::EffectPfx,         UI::Core::UIType::LoadingCloud, UI::Core::UIType::MagicGiftLevelEnter,
};
constexpr std::size_t FewPages = 2;  // are as many as a return may bring

void AddOnce(std::vector<std::string>& list, std::string_view word) {
    if (std::ranges::find(list, word) == list.end()) list.emplace_back(word);
}

}  // namespace

Diary::Diary(std::string folder) : folder_(std::move(folder)) {
    std::string file = folder_ + "/life.json";
    // Without a file, Life stays as it was constructed: a new life begins.
    if (std::filesystem::exists(file)) ReadJson(Files::Read(file), Life);
    listener_ = AddLogListener([this](const LogLine& line) {
        // Log takes the mutex itself, so it has to be done before the lock below.
        Log(line.text);
        std::lock_guard lock(mutex_);
        auto endsSo = [&](std::string_view end) { return line.text.ends_with(end); };
        bool isExpected = std::ranges::any_of(NetworkFailures, endsSo) || Logic::SimulatedPlayer::IsLostAim(line.text);
        // Fault needs the mutex that is held here, so the line waits for Look.
        if (line.kind != LogKind::Log && line.kind != LogKind::Warning && !isExpected) errors_.push_back(line.text);
    });
}

// The listener holds a pointer to this diary and must not outlive it.
Diary::~Diary() { RemoveLogListener(listener_); }

void Diary::Keep() const { Files::Write(folder_ + "/life.json", WriteJson(Life)); }

void Diary::Note(const std::string& step) {
    // The 26th step pushes out the oldest, so a story shows the 25 before its fault.
    if (Life.Steps.size() == StepsKept) Life.Steps.erase(Life.Steps.begin());
    Life.Steps.push_back(fmt::format("{} {}", Clock::Now().ToIso(), step));
    Log("--- " + Life.Steps.back());
}

void Diary::Log(std::string line) {
    std::lock_guard lock(mutex_);
    if (log_.size() == LinesKept) log_.pop_front();
    log_.push_back(std::move(line));
}

void Diary::Fault(const std::string& fault, const std::string& particulars) {
    // Faults are told apart by their whole text, across sittings too. Whatever changes from case
    // to case belongs in the particulars, or the same fault is told again and again.
    if (std::ranges::find(Life.Faults, fault) != Life.Faults.end()) return;
    Life.Faults.push_back(fault);
    std::size_t number = Life.Faults.size();
    // The clock's error is in minutes: 90 take 5,400,000 ms off. The day of birth is day 1, so two
    // days later is day 3.
    int day = (Clock::Now().AddMs(-Life.ClockError * 60'000LL)).DaysSince1970() - Life.Born.DaysSince1970() + 1;
    std::string story = fmt::format("fault {}, day {}, sitting {}: {}\n", number, day, Life.Sittings, fault);
    if (!particulars.empty()) story += fmt::format("  {}\n", particulars);
    for (const std::string& step : Life.Steps) story += "    " + step + "\n";
    fmt::print(stderr, "{}", story);
    // Guards log_, which other callers may be filling while it is written out.
    std::lock_guard lock(mutex_);
    std::ofstream file(fmt::format("{}/fault{}.txt", folder_, number));
    file << story;
    for (const std::string& line : log_) file << line << "\n";
    const ScreenProfile& screen = Screen::Profile();
    if (!UI::UIManager::Instance()) return;  // nothing to be seen yet
    // Keeps the shape of the screen: 1080 by 2340 becomes 540 by 1170. Multiplying first keeps the
    // integer division from cutting the ratio down.
    Window::SavePicture(fmt::format("{}/fault{}.png", folder_, number),
                        {PictureWidth, PictureWidth * screen.height / screen.width});
}

void Diary::Look() {
    MeetPages();
    std::unique_lock lock(mutex_);
    // The list is taken out and the lock released before Fault asks for it. Errors that come
    // meanwhile wait for the next Look.
    std::vector<std::string> errors = std::exchange(errors_, {});
    lock.unlock();
    for (const std::string& error : errors) Fault("logged: " + error);
}

void Diary::MeetPages() {
    auto* pages = UI::UIManager::Instance();
    if (!pages) return;
    auto* home = UI::GameNavigation::GameNavigationBarPage::Instance();
    bool isHome = home && home->IsOpening(), wasHome = std::exchange(isHome_, isHome);
    // A return that has been given another origin already keeps it.
    if (isHome && !wasHome && return_ == Return::None) return_ = Return::FromLevel;
    if (!isHome && wasHome) EndReturn();
    std::vector<UI::Core::UIType> open;
    for (const UI::Core::UIInfo& page : UI::AllPages()) {
        // Tabs of the home bar count as met, but never as pop-ups.
        bool isTab = isHome && home->IsPageOpening(page.UIType);
        if (!isTab && !pages->CheckPageIsOpening(page.UIType)) continue;
        AddOnce(Life.Met, EnumName(page.UIType));
        if (!isTab) open.push_back(page.UIType);
    }
    for (auto page : open) {
        // What was open at the last look is not new; a page that closes and comes again counts
        // twice.
        if (std::ranges::count(open_, page) > 0) continue;
        newPages_.push_back(page);
        if (isHome && return_ != Return::None && std::ranges::count(Expected, page) == 0) popUps_.emplace_back(EnumName(page));
    }
    // Has to be last, since the loop above compares with the pages of the look before.
    open_ = std::move(open);
}

void Diary::EndReturn() {
    // Both are emptied even if no return was going on, so nothing leaks into the next one.
    Return from = std::exchange(return_, Return::None);
    std::vector<std::string> pages = std::exchange(popUps_, {});
    if (from == Return::None) return;
    Returns& returns = from == Return::FromLevel ? Life.FromLevels : Life.FromBreaks;
    ++returns.Count;
    returns.Pages += static_cast<int>(pages.size());
    // Two pages are still few; three make a return crowded.
    returns.Crowded += pages.size() > FewPages ? 1 : 0;
    Log(fmt::format("--- a return brings {}", fmt::join(pages, ", ")));
    // Moves the list away, so it must follow the log line and the counts.
    if (pages.size() > returns.Worst.size()) returns.Worst = std::move(pages);
}

int Diary::Close() const {
    std::set<std::string_view> met;  // some classes serve several pages
    for (const UI::Core::UIInfo& page : UI::AllPages()) {
        if (std::ranges::count(Life.Met, EnumName(page.UIType)) > 0) met.insert(page.PageType);
    }
    for (std::string_view page : met) fmt::print("met {}\n", page);
    auto tell = [](const char* from, const Returns& returns) {
        // Seven pages in four returns give 1.75; the max keeps a life without returns at 0.00
        // instead of a division by zero.
        fmt::print("pop-ups at a return from {}: {:.2f} on average, more than {} in {} of {} returns, at most {}: {}\n", from,
                   static_cast<double>(returns.Pages) / std::max(returns.Count, 1), FewPages, returns.Crowded, returns.Count,
                   returns.Worst.size(), fmt::join(returns.Worst, ", "));
    };
    tell("a level", Life.FromLevels);
    tell("a break", Life.FromBreaks);
    if (Life.JustPlays())
        fmt::print("new quests on {} days, {} chests, {} medals\n", Life.Daily.Quests, Life.Daily.Chests, Life.Daily.Medals);
    fmt::print("{} days, {} levels, {} pages, {} faults\n", Life.Days, Life.Levels, met.size(), Life.Faults.size());
    // Faults of earlier sittings count as well, as they were read back with Life.
    return Life.Faults.empty() ? 0 : 1;
}

}  // namespace Game
