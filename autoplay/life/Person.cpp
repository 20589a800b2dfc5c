/*
 * Acts out one sitting, with dice deciding what is done next. Sit seeds the dice, waits in Arrive
 * for the game, then runs either JustPlay or a few rounds of shopping, levels and looking around,
 * and returns how the game is left. Nearly all waiting goes through Frames, which steps the game,
 * lets the books watch, and may throw Enough or Distracted out of whatever is going on; Sit
 * catches both. So no method may count on reaching its own end, and what must outlast a sitting
 * belongs in the diary's Life.
 */
#include "autoplay/life/Person.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <stdexcept>
#include <vector>

#include "autoplay/Monkey.h"
#include "autoplay/SimulatedPlayer.h"
#include "autoplay/WayHome.h"
#include "autoplay/life/Habits.h"
#include "engine/app/Application.h"
#include "engine/app/Screen.h"
#include "engine/base/Enum.h"
#include "engine/time/Clock.h"
#include "guide/GuideManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/level/LevelDataManager.h"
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
// The step of the waiting loops. They add it once a round and leave out the time that taps take,
// so their limits are reached later than the numbers say.
constexpr float Glance = 0.5f;
constexpr Vec2 Upwards{0.3f, 3};  // from the launcher

constexpr std::string_view GivesUp = "DeleteAccountBtn";  // nobody throws everything away twice

// Where something can be had again and again, and the button that gives it.
struct Treat {
    const char *way, *deed;
};
// One way may stand here several times, once for each button behind it; Collect starts from the
// map for each entry.
constexpr Treat Treats[] = {{"Card", "FreeBtn"}, {"Card", "ExchangeBtn"}, {"Card", "OpenBtn"}, {"DreamMinerIcon", "Dig"}};

// The open pages, for who wants to know why nothing goes on.
std::string OpenPages() {
    // Each name brings its own leading space, so the result is put straight after "with".
    std::string open;
    if (!UI::UIManager::Instance()) return " nothing";
    for (const UI::Core::UIInfo& page : UI::AllPages()) {
        if (UI::UIManager::Instance()->CheckPageIsOpening(page.UIType)) open += fmt::format(" {}", EnumName(page.UIType));
    }
    return open;
}

}  // namespace

Person::Person(Diary& diary) : LivingHands(diary), books_(diary), harvest_(diary) { frameTime_ = Rate; }

Person::Farewell Person::Sit() {
    // The same life and sitting draw the same chances again: seed 2 and sitting 3 give 200009. The
    // factor keeps the sittings of neighbouring seeds apart.
    dice_.Reseed(diary_.Life.Seed * 100'003 + diary_.Life.Sittings);
    bool endsSuddenly = !diary_.Life.JustPlays() && dice_.Happens(Habits::EndsSuddenly);
    // Infinity means that no end is planned. TurnToPages may still set one when a distracting page
    // opens.
    end_ = endsSuddenly ? Clock::Time() + dice_.Draw(0, 200) : std::numeric_limits<double>::infinity();
    diary_.Note(fmt::format("sits down for the {}. time", diary_.Life.Sittings + 1));
    diary_.BeginReturn();
    try {
        // The last sitting may have been broken off with the finger down. It is lifted before
        // anything else is touched.
        if (GetFinger().next.pointer.held) Release();
        Arrive();
        if (diary_.Life.JustPlays()) return JustPlay();
        if (UI::GameNavigation::GameNavigationBarPage::IsOpening() && dice_.Happens(Habits::Collects)) Collect();
        if (dice_.Happens(Habits::SignsIn)) SignIn();
        for (int mood = dice_.Draw(1, 4); mood > 0; --mood) {
            // 15 percent of the rounds go to the shop; the rest is halved, 42.5 percent each for
            // levels and looking around.
            if (dice_.Happens(Habits::Shops)) Shop();
            else if (dice_.Happens(Habits::PlaysLevels)) PlayLevels();
            else LookAround();
        }
        GoHome();
    } catch (Enough) {
        // Stepped directly: Frames would see the quitting and throw Enough again, this time out of
        // the handler.
        if (Application::IsQuitting()) Application::Step(frameTime_);  // which the game hears of
        diary_.Note("the game is ended, with" + OpenPages());
        return Farewell::Ended;
    } catch (Distracted) {
        diary_.Note("leaves the game as it is, with" + OpenPages());
        return Farewell::LeftOpen;
    } catch (const std::runtime_error& error) {  // the hands can't go on
        diary_.Fault(error.what());
        return Farewell::Ended;
    }
    // A new game is always ended here. Later 10 percent are ended, and a quarter of the other 90
    // is left open: 22.5 percent, against 67.5 put away.
    if (diary_.Life.IsNew() || dice_.Happens(Habits::Ends)) return Farewell::Ended;
    return dice_.Happens(Habits::LeavesOpen) ? Farewell::LeftOpen : Farewell::PutAway;
}

// The machine sleeps, or is awake as a day ends.
void Person::StayAway(DateTime until) {
    constexpr double Before = 3;
    constexpr float Awake = 10;
    // Keeps Frames from throwing, as nobody is there to catch it or to be distracted.
    isAway_ = true;
    // Visits the midnights that lie before the return: from the 3rd at 22:00 to the 5th at 8:00
    // these are the starts of the 4th and the 5th. The clock is not set to the return itself.
    for (DateTime midnight = Clock::Now().Date().AddDays(1); midnight < until; midnight = midnight.AddDays(1)) {
        if (!dice_.Happens(Habits::IsAwakeAtMidnight)) continue;
        // Three seconds before midnight, with ten seconds of frames to follow, so that the date
        // changes while the game runs.
        Clock::SetNow(midnight.AddSeconds(-Before));
        Frames(Awake);
    }
    isAway_ = false;
}

void Person::Frames(float seconds) {
    // Half a frame of tolerance rounds to whole frames and absorbs what the subtractions lose: 0.5
    // s are ten frames of 0.05, and 0.02 s are none.
    for (float left = seconds; left > frameTime_ / 2; left -= frameTime_) {
        Application::Step(frameTime_);
        books_.Watch();
        // Asked after every frame, so a long wait ends on time too. Whoever calls Frames, also by
        // way of a tap, can be left here.
        if (!isAway_ && (Application::IsQuitting() || Clock::HasReached(end_))) throw Enough();
    }
    // The diary looks first, so that a page that has just opened is among the new ones asked for
    // next. This happens once per call, after the last frame.
    diary_.Look();
    if (!isAway_) TurnToPages();
}

void Person::TurnToPages() {
    // Taken even by who just plays, or the list would go on growing.
    std::vector<UI::UIType> pages = diary_.NewPages();
    if (diary_.Life.JustPlays()) return;  // nothing distracts him
    for (UI::UIType page : pages) {
        auto distraction = std::ranges::find(Habits::Distractions, page, &Habits::Distraction::Page);
        if (distraction == std::end(Habits::Distractions)) continue;
        // Leaving is drawn first and happens at once. An end is merely set, up to 4 s ahead, and
        // comes in a later call of Frames. For LuckyRoulette that makes 5 percent, then 25 of the
        // other 95.
        if (dice_.Happens(distraction->Leaves)) throw Distracted();
        if (dice_.Happens(distraction->Ends)) end_ = Clock::Time() + static_cast<double>(dice_.Draw(0, 40)) / 10;
    }
}

// The start may ask something before the game is there.
void Person::Arrive() {
    constexpr float LongestStart = 90, Usual = 20;
    for (float waited = 0; !Logic::GameManager::IsReady(); waited += Glance) {
        if (waited > LongestStart) {
            diary_.Fault("the game doesn't start, with" + OpenPages());
            throw Enough();
        }
        // Early in the start there may be no UIManager yet, and then no button is looked for.
        // After 20 s without one of these, whatever can be touched is tried.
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
    for (const Treat& treat : Treats) {
        auto way = FindButton({treat.way});
        if (!way) continue;
        Tap(*way);
        Frames(Way);
        // Stops when the button is gone, or after eight times if it never goes.
        for (int deeds = 0; deeds < Most; ++deeds) {
            auto deed = FindButton({treat.deed});
            if (!deed) break;
            diary_.Note(fmt::format("taps {}", treat.deed));
            Tap(*deed);
            Frames(Deed);
        }
        GoHome();
    }
}

// What is to be paid later is soon forgotten, and ordered again.
void Person::Shop() {
    GoHome();
    auto tab = FindButton({"Shop"});
    if (!tab) return;
    Tap(*tab);
    Frames(2);
    if (dice_.Happens(Habits::LooksThrough)) Scroll();
    Frames(2);
    std::vector<Touchable> prices = FindTouchables();
    std::erase_if(prices, [](const Touchable& button) { return button.name != "BuyBtn"; });
    if (prices.empty()) return;
    auto height = [](const Touchable& button) { return button.place.y; };
    // The first thing is the one with the greatest y. It is copied, and its place is used for
    // repeated orders without looking again.
    const Touchable price =
        dice_.Happens(Habits::WantsTheFirst) ? *std::ranges::max_element(prices, {}, height) : dice_.Choose(prices);
    do {
        diary_.Note("taps a price");
        Tap(price.place);
        Frames(static_cast<float>(dice_.Draw(3, 60)));
        // If a button of that name is still to be seen, nothing is closed, as a close button might
        // then belong to the shop itself.
        auto same = FindButton({price.name.c_str()});
        if (auto thanks = same ? std::nullopt : FindButton({"Close", "ConfirmBtn"})) Tap(*thanks);
    } while (dice_.Happens(Habits::OrdersAgain));
}

// The way there changes after the first days.
void Person::SignIn() {
    constexpr float Way = 2, Answer = 6;
    GoHome();
    // The second way is tried when the first is not on the map. Once one was tapped the search is
    // over, whether it led to the account or not.
    for (const char* step : {"FacebookIcon", "Settings"}) {
        auto way = FindButton({step});
        if (!way) continue;
        Tap(*way);
        Frames(Way);
        auto account = FindButton({"FcBtn", "FcBg"});
        if (!account) return;
        diary_.Note("signs in, or out");
        Tap(*account);
        return Frames(Answer);
    }
}

// Whatever then lies on the screen does so until the next evening: a victory, the map, a dialog or another level.
Person::Farewell Person::JustPlay() {
    for (int levels = dice_.Draw(6, 8); levels > 0; --levels) PlayLevel();
    for (int taps = dice_.Draw(0, 5); taps > 0; --taps) {
        if (auto way = FindWayToLevel()) Tap(*way);
        Frames(2);
    }
    // After the levels, since chests are earned by playing. An evening that is broken off by an
    // exception does not get here and is not counted.
    harvest_.Count();
    diary_.Note("leaves the game with" + OpenPages());
    return diary_.Life.NeverCloses() ? Farewell::LeftOpen : Farewell::Ended;
}

void Person::PlayLevels() {
    for (int levels = diary_.Life.HasHolidays() ? dice_.Draw(2, 5) : dice_.Draw(1, 3); levels > 0; --levels) PlayLevel();
}

// First gets into a level, from wherever the last one has left the screen, or goes to the map when
// that takes too long. Then it plays with one skill to the end. Losing interest leaves the level
// open, for the next call or GoHome to deal with.
void Person::PlayLevel() {
    using Logic::SimulatedPlayer;
    // Who shoots before the card of a new bubble has gone may be taken to tap on that.
    for (float waited = 0; !IsWaiting() || FindWayToLevel() || FindVisible("NewElementPfx"); waited += Glance) {
        if (waited > LongestWay) return GoHome();
        auto again = FindButton({"ReplayBtn"});
        bool isInvited =
            diary_.Life.JustPlays() && UI::UIManager::Instance()->CheckPageIsOpening(UI::UIType::DailyChallengeEnter);
        // The replay button counts from the third round on, when waited is 1.0; before, at 0 and
        // 0.5, the way onward is taken.
        if (again && waited > Glance && dice_.Happens(Habits::PlaysWonAgain)) Tap(*again);
        else if (auto invitation = isInvited ? FindButton({"PlayBtn"}) : std::nullopt) Tap(*invitation);
        else if (auto way = FindWayToLevel()) Tap(*way);
        Frames(Glance);
    }
    diary_.Note(fmt::format("plays level {}", Data::Play::Game::GameDataManager::Instance()->ViewLevelId));
    ++diary_.Life.Levels;
    bool playsWell = diary_.Life.JustPlays() || dice_.Happens(Habits::PlaysWell);
    // Who just plays is always an expert. Of the others 60 percent are, 12 percent of the
    // remaining 40 are spoilers (4.8), and 35.2 are average.
    const auto& skill = playsWell                                ? SimulatedPlayer::Expert
                        : dice_.Happens(Habits::PlaysCarelessly) ? SimulatedPlayer::Spoiler
                                                                 : SimulatedPlayer::Average;
    // Its seed comes from the sitting's dice, so that the turns can be repeated along with the
    // rest.
    SimulatedPlayer player(*this, skill, dice_.Draw(1, 1'000'000));
    // When the game no longer waits for a shot, buying moves is what can keep the level going. The
    // limit counts rounds, including those in which no shot is made.
    for (int shots = 0; IsWaiting() || BuyMoves(); ++shots) {
        if (shots == MostShots) return diary_.Fault("a level doesn't end");
        if (dice_.Happens(Habits::IsInterrupted)) Interrupt();
        if (dice_.Happens(Habits::LosesInterest)) return;
        if (dice_.Happens(Habits::TakesBullets)) TakeBullet();
        // Asked again, because an interruption or a bullet may have changed what the game waits
        // for.
        if (IsWaiting()) player.TakeTurn();
    }
}

// The bar shows how many there are, and they are there to be used. Without one a dialog offers some.
void Person::TakeBullet() {
    using enum Data::Play::BulletRararaType;
    struct Button {
        const char* name;
        Data::Play::BulletRararaType type;
    };
    constexpr Button Buttons[] = {{"SmallBombBulletBtn2", BlackHoleBomb},
                                  {"ChainBulletBtn2", RararaFiller},
                                  {"ElfBulletBtn2", RainbowBomb},
                                  {"LaserBulletBtn2", LaserBomb}};
    constexpr float Flight = 2;
    const Button& button = dice_.Choose(Buttons);
    auto way = IsWaiting() ? FindButton({button.name}) : std::nullopt;
    if (!way) return;
    auto& stock = *Data::Bullet::BulletDataManager::Instance();
    const auto& launcher = *Data::Play::Panel::PanelData::Instance();
    auto isAllowed = [&, &guide = *Logic::Guide::GuideManager::Instance()] {
        return guide.CanButton() && guide.IsCanClickBullet(button.type);
    };
    // Both numbers are taken before the tap, as either may show that it worked: the stock falls,
    // or the launcher holds more.
    int count = stock.GetBulletCountByType(button.type), loaded = launcher.GetCount();  // a lesson's bullet is free
    using Data::Play::Game::GameType;
    int level = Data::Level::LevelDataManager::Instance()->NextLevelId();
    // In a main level the unlocking of the type is enough; other kinds of game must allow it for
    // the next level as well.
    bool isOpen = stock.BulletPanelUnlock() && stock.CheckBulletUnlockByType(button.type) &&
                  (Data::Play::Game::GameDataManager::Instance()->GameType == GameType::Main ||
                   stock.CheckBulletUnlockByTypeInOtherGameType(button.type, level));
    bool canTake = count > 0 && isOpen && launcher.IsRararaType() && !launcher.IsFull(button.type) && isAllowed();
    diary_.Note(fmt::format("taps {}", button.name));
    Tap(*way);
    canTake = canTake && isAllowed();  // a lesson may have begun under the finger
    Frames(Flight);
    // Told only if the tap should have worked and neither number moved. The count goes into the
    // particulars, so that the same button is not told again with another number.
    if (canTake && IsWaiting() && stock.GetBulletCountByType(button.type) == count && launcher.GetCount() == loaded)
        diary_.Fault(fmt::format("the bar shows bullets, and {} gives none", button.name), fmt::format("{} of them", count));
}

// What is too dear leads to the shop, and ends the level.
bool Person::BuyMoves() {
    constexpr float Offer = 4, Deed = 5;
    // The offer may take a moment to appear, so it is awaited for some 4 s, but not at all if the
    // level has ended with moves left.
    for (float waited = 0; !FindButton({"CoinBtnBg"}); waited += Glance) {
        if (waited > Offer || !Data::Play::PlayDataManager::Instance()->IsMoveUseUp()) return false;
        Frames(Glance);
    }
    if (!dice_.Happens(Habits::BuysOn)) return false;
    diary_.Note("buys moves");
    // No frame has passed since the loop found this button, so it is still there. With a call of
    // Frames in between it would have to be checked anew.
    Tap(*FindButton({"CoinBtnBg"}));
    Frames(Deed);
    return IsWaiting();
}

void Person::LookAround() {
    for (int tries = dice_.Draw(3, 12); tries > 0; --tries) {
        // Each chance applies to what the ones before have left: 4 percent, then about 5.8 and
        // 5.4, so that nearly 85 percent of the tries go to a button.
        if (dice_.Happens(Habits::IsCalledAway)) Interrupt();
        else if (dice_.Happens(Habits::Scrolls)) Scroll();
        else if (dice_.Happens(Habits::PressesBack)) PressBack();
        else TryButton();
        Frames(static_cast<float>(dice_.Draw(1, 30)) / 10);
    }
    if (dice_.Happens(Habits::ComesBack)) GoHome();
}

// Where something is new, or mostly the one that was tried least.
void Person::TryButton() {
    // From the first tap of his own, pages no longer count as having come up by themselves.
    diary_.EndReturn();
    std::vector<Touchable> news = dice_.Happens(Habits::LikesNews) ? FindNews() : std::vector<Touchable>();
    std::vector<Touchable> buttons = news.empty() ? FindTouchables() : std::move(news);
    auto& taps = diary_.Life.Taps;
    // Taps are kept with the life, so this holds for later sittings too.
    std::erase_if(buttons, [&](const Touchable& button) { return button.name == GivesUp && taps[button.name] > 0; });
    if (buttons.empty()) return;
    auto tried = [&](const Touchable& button) { return taps[button.name]; };
    // min_element takes the first of equals, so without shuffling the same button would win each
    // tie. It also makes the front a random choice.
    dice_.Shuffle(buttons);
    const Touchable& chosen = dice_.Happens(Habits::IsCurious) ? *std::ranges::min_element(buttons, {}, tried) : buttons.front();
    ++taps[chosen.name];
    diary_.Note(fmt::format("taps {}", chosen.name));
    for (int times = dice_.Happens(Habits::TapsTwice) ? dice_.Draw(2, 4) : 1; times > 0; --times) Tap(chosen.place);
    if (chosen.name == "InputField") GetFinger().next.text = "Robin";
    else TapAgain(chosen);
}

// What has led nowhere else may do the same once more: dig, spin, buy.
void Person::TapAgain(const Touchable& button) {
    // Half go on after each tap, which makes one more tap on average. These are not added to Taps.
    while (dice_.Happens(Habits::TapsAgain)) {
        Frames(static_cast<float>(dice_.Draw(10, 40)) / 10);
        auto way = FindButton({button.name.c_str()});
        // A button of the same name in another place is taken for a different one, and ends it.
        if (!way || (*way - button.place).Length() > 1) return;
        Tap(*way);
    }
}

// What lies beyond the edge of a list or of the map comes into sight.
void Person::Scroll() {
    auto width = static_cast<float>(Screen::Profile().width), height = static_cast<float>(Screen::Profile().height);
    // At most 0.4 of the height either way, so a finger that starts in the middle stays between
    // 0.1 and 0.9 of the screen.
    float way = static_cast<float>(dice_.Draw(-40, 40)) / 100;
    diary_.Note("scrolls");
    bool isFlick = dice_.Happens(Habits::Flicks);
    Slide({width / 2, height / 2}, {width / 2, height * (0.5f + way)}, isFlick ? 0.08f : 0.3f);
    Release();
    if (isFlick) StopList({width / 2, height / 2});
}

void Person::PressBack() {
    diary_.Note("presses the back key");
    Press(Key::Back);
}

void Person::Interrupt() {
    int seconds = dice_.Happens(50) ? dice_.Draw(1, 30) : dice_.Draw(30, 3000);
    diary_.Note(fmt::format("does something else for {} s", seconds));
    Application::Pause();
    // The whole absence is one step, where 3000 s would otherwise be 60,000 frames. It bypasses
    // Frames, so a quit or an end that is due is noticed after the return.
    Application::Step(static_cast<float>(seconds));
    Application::Resume();
    Frames(frameTime_ * 2);
}

// Up to 60 s the known way is followed, or awaited if there is none. After that the back key is
// pressed in one round of ten and any button tried in the others, and beyond 180 s the sitting
// ends with a fault.
void Person::GoHome() {
    for (float waited = 0; !IsOnMap(); waited += Glance) {
        if (waited > Despair) {
            diary_.Fault("stuck, with" + OpenPages());
            throw Enough();
        }
        // Sums of 0.5 are exact in a float, so this equality can hold, in a single round, as long
        // as Patience is a multiple of Glance.
        if (waited == Patience) diary_.Note("still looks for the map, with" + OpenPages());
        auto way = FindWayHome();
        // Which of two games goes on is a matter of taste.
        if (FindVisible("ProgressDataList1") && !FindVisible("Chosen") && dice_.Happens(50))
            way = FindButton({"ProgressDataList1"});
        // A lesson comes before any button, however long it has lasted, and is answered by a shot.
        if (IsInLesson()) Shoot(Upwards);
        else if (waited < LongestWay && way) Tap(*way);
        else if (waited > LongestWay && dice_.Happens(10)) Press(Key::Back);
        else if (waited > LongestWay) TryButton();
        Frames(Glance);
    }
    diary_.EndReturn();
    diary_.Note("is on the map");
    Frames(3);
    // Something may have come up within the three seconds, and the books are balanced on the map
    // alone.
    if (IsOnMap()) books_.Balance();
}

}  // namespace Game
