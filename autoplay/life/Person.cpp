#include "autoplay/life/Person.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <stdexcept>
#include <vector>

#include "autoplay/Monkey.h"
#include "autoplay/SimulatedPlayer.h"
#include "autoplay/WayHome.h"
#include "engine/app/Application.h"
#include "engine/app/Screen.h"
#include "engine/base/Enum.h"
#include "engine/time/Clock.h"
#include "play/model/GameDataManager.h"
#include "start/GameManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/GameNavigation.h"

namespace Game {

using namespace Engine;

namespace {

constexpr float Rate = 1.0f / 20;  // the phone is a slow one
constexpr float LongestWay = 60;   // seconds to the map for who knows the game
constexpr float Despair = 180;     // ... and for who tries everything
constexpr int MostShots = 200;     // in one level
constexpr float Glance = 0.5f;
constexpr Vec2 Upwards{0.3f, 3};  // from the launcher

constexpr std::string_view GivesUp = "DeleteAccountBtn";  // nobody throws everything away twice

// Where something can be had again and again, and the button that gives it.
struct Habit {
    const char *way, *deed;
};
constexpr Habit Habits[] = {{"Card", "FreeBtn"}, {"Card", "ExchangeBtn"}, {"Card", "OpenBtn"}, {"DreamMinerIcon", "Dig"}};

// The open pages, for who wants to know why nothing goes on.
std::string OpenPages() {
    std::string open;
    for (const UI::Core::UIInfo& page : UI::AllPages()) {
        if (UI::UIManager::Instance()->CheckPageIsOpening(page.UIType)) open += fmt::format(" {}", EnumName(page.UIType));
    }
    return open;
}

}  // namespace

Person::Person(Diary& diary) : diary_(diary), books_(diary) { frameTime_ = Rate; }

Person::Farewell Person::Sit() {
    dice_.Reseed(diary_.Life.Seed * 100'003 + diary_.Life.Sittings);
    end_ = dice_.Happens(12) ? Clock::Time() + dice_.Draw(0, 200) : std::numeric_limits<double>::infinity();
    diary_.Note(fmt::format("sits down for the {}. time", diary_.Life.Sittings + 1));
    popUps_ = 0;
    try {
        Arrive();
        if (UI::GameNavigation::GameNavigationBarPage::IsOpening() && dice_.Happens(60)) Collect();
        for (int mood = dice_.Draw(1, 4); mood > 0; --mood) {
            if (dice_.Happens(50)) PlayLevels();
            else LookAround();
        }
        GoHome();
    } catch (Enough) {
        diary_.Note("the game is ended");
        return Farewell::Ended;
    } catch (const std::runtime_error& error) {  // the hands can't go on
        diary_.Fault(error.what());
        return Farewell::Ended;
    }
    return diary_.Life.IsNew() || dice_.Happens(10) ? Farewell::Ended : Farewell::PutAway;
}

void Person::Frames(float seconds) {
    for (float left = seconds; left > frameTime_ / 2; left -= frameTime_) {
        Application::Step(frameTime_);
        books_.Watch();
        if (Application::IsQuitting() || Clock::HasReached(end_)) throw Enough();
    }
    diary_.Look();
}

// The start may ask something before the game is there.
void Person::Arrive() {
    constexpr float LongestStart = 90, Usual = 20;
    for (float waited = 0; !Logic::GameManager::IsReady(); waited += Glance) {
        if (waited > LongestStart) {
            diary_.Fault("the game doesn't start, with" + OpenPages());
            throw Enough();
        }
        if (auto way = UI::UIManager::Instance() ? FindButton({"Sure", "OKBtn", "ConfirmBtn", "PlayBtn", "Close", "CloseBtn"})
                                                 : std::nullopt)
            Tap(*way);
        else if (waited > Usual) TryButton();
        Frames(Glance);
    }
    Frames(2);
}

// What a day brings to those who think of it.
void Person::Collect() {
    constexpr int Most = 8;
    constexpr float Way = 2, Deed = 4;
    GoHome();
    for (const Habit& habit : Habits) {
        auto way = FindButton({habit.way});
        if (!way) continue;
        Tap(*way);
        Frames(Way);
        for (int deeds = 0; deeds < Most; ++deeds) {
            auto deed = FindButton({habit.deed});
            if (!deed) break;
            diary_.Note(fmt::format("taps {}", habit.deed));
            Tap(*deed);
            Frames(Deed);
        }
        GoHome();
    }
}

void Person::PlayLevels() {
    for (int levels = diary_.Life.HasHolidays() ? dice_.Draw(2, 5) : dice_.Draw(1, 3); levels > 0; --levels) PlayLevel();
}

void Person::PlayLevel() {
    using Logic::SimulatedPlayer;
    for (float waited = 0; !IsWaiting() || FindWayToLevel(); waited += Glance) {
        if (waited > LongestWay) return GoHome();
        if (auto way = FindWayToLevel()) Tap(*way);
        Frames(Glance);
    }
    diary_.Note(fmt::format("plays level {}", Data::Play::Game::GameDataManager::Instance()->ViewLevelId));
    ++diary_.Life.Levels;
    const auto& skill = dice_.Happens(60)   ? SimulatedPlayer::Expert
                        : dice_.Happens(70) ? SimulatedPlayer::Average
                                            : SimulatedPlayer::Spoiler;  // does something else beside it
    SimulatedPlayer player(*this, skill, dice_.Draw(1, 1'000'000));
    for (int shots = 0; IsWaiting(); ++shots) {
        if (shots == MostShots) return diary_.Fault("a level doesn't end");
        if (dice_.Happens(1)) Interrupt();
        if (dice_.Happens(1)) return;  // has lost interest
        player.TakeTurn();
    }
}

void Person::LookAround() {
    for (int tries = dice_.Draw(3, 12); tries > 0; --tries) {
        int whim = dice_.Draw(1, 100);
        if (whim <= 4) {
            Interrupt();
        } else if (whim <= 10) {
            Scroll();
        } else if (whim <= 16) {
            diary_.Note("presses the back key");
            Press(Key::Back);
        } else {
            TryButton();
        }
        Frames(static_cast<float>(dice_.Draw(1, 30)) / 10);
    }
    if (dice_.Happens(70)) GoHome();
}

// Where something is new, or mostly the one that was tried least.
void Person::TryButton() {
    std::vector<Touchable> news = dice_.Happens(50) ? FindNews() : std::vector<Touchable>();
    std::vector<Touchable> buttons = news.empty() ? FindTouchables() : std::move(news);
    auto& taps = diary_.Life.Taps;
    std::erase_if(buttons, [&](const Touchable& button) { return button.name == GivesUp && taps[button.name] > 0; });
    if (buttons.empty()) return;
    auto tried = [&](const Touchable& button) { return taps[button.name]; };
    dice_.Shuffle(buttons);
    const Touchable& chosen = dice_.Happens(80) ? *std::ranges::min_element(buttons, {}, tried) : buttons.front();
    ++taps[chosen.name];
    diary_.Note(fmt::format("taps {}", chosen.name));
    for (int times = dice_.Happens(90) ? 1 : dice_.Draw(2, 4); times > 0; --times) Tap(chosen.place);
    if (chosen.name == "InputField") GetFinger().next.text = "Robin";
    else TapAgain(chosen);
}

// What has led nowhere else may do the same once more: dig, spin, buy.
void Person::TapAgain(const Touchable& button) {
    while (dice_.Happens(50)) {
        Frames(static_cast<float>(dice_.Draw(10, 40)) / 10);
        auto way = FindButton({button.name.c_str()});
        if (!way || (*way - button.place).Length() > 1) return;
        Tap(*way);
    }
}

// What lies beyond the edge of a list or of the map comes into sight.
void Person::Scroll() {
    auto width = static_cast<float>(Screen::Profile().width), height = static_cast<float>(Screen::Profile().height);
    float way = static_cast<float>(dice_.Draw(-40, 40)) / 100;
    diary_.Note("scrolls");
    Slide({width / 2, height / 2}, {width / 2, height * (0.5f + way)}, 0.3f);
    Release();
}

void Person::Interrupt() {
    int seconds = dice_.Happens(50) ? dice_.Draw(1, 30) : dice_.Draw(30, 3000);
    diary_.Note(fmt::format("does something else for {} s", seconds));
    Application::Pause();
    Application::Step(static_cast<float>(seconds));
    Application::Resume();
    Frames(frameTime_ * 2);
}

void Person::GoHome() {
    diary_.NewPages();
    for (float waited = 0; !IsOnMap(); waited += Glance) {
        if (waited > Despair) {
            diary_.Fault("stuck, with" + OpenPages());
            throw Enough();
        }
        if (waited == Patience) diary_.Note("still looks for the map, with" + OpenPages());
        auto way = FindWayHome();
        // Which of two games goes on is a matter of taste.
        if (FindVisible("ProgressDataList1") && !FindVisible("Chosen") && dice_.Happens(50))
            way = FindButton({"ProgressDataList1"});
        if (IsInLesson()) Shoot(Upwards);
        else if (waited < LongestWay && way) Tap(*way);
        else if (waited > LongestWay && dice_.Happens(10)) Press(Key::Back);
        else if (waited > LongestWay) TryButton();
        Frames(Glance);
        popUps_ += UI::GameNavigation::GameNavigationBarPage::IsOpening() ? diary_.NewPages() : 0;
    }
    diary_.Life.PopUps = std::max(diary_.Life.PopUps, popUps_);
    diary_.Note("is on the map");
    Frames(3);
    if (IsOnMap()) books_.Balance();
}

}  // namespace Game
