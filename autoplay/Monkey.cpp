/*
 * Plays the game at random through a simulated finger, to bring up states that a sensible player
 * seldom reaches. Play draws whims, which press, move and lift the finger; all of them let time
 * pass through Frames, apart from the absence in PutAway, and Frames checks that no result page
 * covers a running level. The finger may stay down from one whim to the next, so Press and Lift
 * keep its state in order. FindTouchables supplies the targets, and FindLeftovers compares the
 * level's page with the data behind it.
 */
#include "autoplay/Monkey.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>
#include <stdexcept>

#include "autoplay/SimulatedPlayer.h"
#include "autoplay/WayHome.h"
#include "engine/app/Application.h"
#include "engine/app/Screen.h"
#include "engine/base/Enum.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiRect.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "ui/bindings/ConfirmExitUI.h"
#include "ui/bindings/GamePlayUI.h"
#include "ui/framework/BasePage.h"
#include "ui/framework/label/LangText.h"

namespace Game {
namespace {

using namespace Engine;
using UI::UIManager;
using UI::UIType;

constexpr float FrameTime = 1.0f / 60, LongFrameTime = 1.0f / 3;

const UI::GamePlayUI& LevelPage() {
    return *UIManager::Instance()->GetPage<UI::Core::BasePage>(UIType::GamePlay)->Get<UI::GamePlayUI>();
}

// Without play data there is no level to wait for, so that counts as ending too.
bool IsLevelEnding() {
    auto* play = Data::Play::PlayDataManager::Instance();
    return !play || play->IsGameEnd || play->IsMoveUseUp() ||
           Data::Play::Grid::GridData::Instance()->IsGoalClear(Data::Play::Game::GameDataManager::Instance()->GamePlayMode);
}

// At once, or the next tap would close them.
void RefuseResultPages() {
    for (UIType page : {UIType::LevelOutMove, UIType::LevelVictoryTest, UIType::MagicGiftLevelEnter, UIType::TopBtn}) {
        if (UIManager::Instance()->CheckPageIsOpening(page))
            throw std::runtime_error(fmt::format("the page {} lies over a running level", EnumName(page)));
    }
}

// What a tap there would work.
Node* WidgetAt(Vec2 place) {
    Node* node = EventSystem::HitAt(place);
    while (node && !node->Get<Selectable>()) node = node->Parent();
    return node;
}

// Tells whether the place lies on the PlayBtnBtn of a ConfirmExitUI. Press and Lift ask this to
// keep the monkey from leaving the game.
bool Quits(Vec2 place) {
    auto lies = [place](const UI::ConfirmExitUI* question) {
        const UiRect& button = *question->PlayBtnBtn->GetNode().Rect();
        auto local = EventSystem::ToLocal(button, place);
        return local && button.LocalRect().Contains(*local);
    };
    return std::ranges::any_of(Scene::All<UI::ConfirmExitUI>(false), lies);
}

void AddTouchables(Node& node, std::vector<Touchable>& found) {
    // An inactive node hides its whole subtree, so its children aren't visited.
    if (!node.IsActive()) return;
    if (node.Get<Selectable>() && node.Rect()) {
        Vec2 place = Camera::Main()->WorldToScreen(node.ToWorld(node.Rect()->LocalRect().Center())).XY();
        bool isOnGlass =
            Rect{0, 0, static_cast<float>(Screen::Profile().width), static_cast<float>(Screen::Profile().height)}.Contains(place);
        // A widget counts only if a tap on its center would reach it. One covered by another page
        // fails here, because the hit leads to a different node.
        if (isOnGlass && WidgetAt(place) == &node) found.push_back({std::string(node.Name()), place});
    }
    for (Node* child : node.Children()) AddTouchables(*child, found);
}

}  // namespace

std::vector<Touchable> FindTouchables() {
    std::vector<Touchable> found;
    if (Node* pages = Node::FindInScene("Canvas"); pages && Camera::Main()) AddTouchables(*pages, found);
    return found;
}

// Needs an open level, as the page and the data are used without a check for null. It gathers all
// faults instead of stopping at the first; an empty list means that page and data agree.
std::vector<std::string> FindLeftovers() {
    auto& pages = *UIManager::Instance();
    const UI::GamePlayUI& bar = LevelPage();
    const auto& game = *Data::Play::Game::GameDataManager::Instance();
    const auto& bullets = *Data::Bullet::BulletDataManager::Instance();
    std::vector<std::string> faults;
    for (const UI::Core::UIInfo& page : UI::AllPages()) {
        // The pages in LevelPages have to be open and all others closed, but DailyPuzzleGamePlay
        // belongs to the level only in the Word mode.
        bool isLasting =
            std::ranges::find(LevelPages, page.UIType) != std::end(LevelPages) &&
            (page.UIType != UIType::DailyPuzzleGamePlay || game.GamePlayMode == Data::Play::Game::GamePlayMode::Word);
        if (pages.CheckPageIsOpening(page.UIType) != isLasting) {
            faults.push_back(fmt::format("the page {} is {}", EnumName(page.UIType), isLasting ? "gone" : "left over"));
        }
    }
    if (!pages.IsInputActive()) faults.push_back("no page takes a touch");
    if (bar.SettingGo->IsActive()) faults.push_back("the settings are left over");
    if (!bar.RoundGo->IsActiveInTree()) faults.push_back("the launcher is gone");
    if (bar.TopUICanvasGroup->Alpha() < 1) faults.push_back("the top bar stays faint");
    // With an item in the launcher only the cancel button may show. Without one, the switch button
    // shows, and Bomb2Go too unless BombLock is set.
    bool holdsItem = !Data::Play::Panel::PanelData::Instance()->IsRararaType();
    if (bar.CancelGo->IsActiveInTree() != holdsItem || bar.SwitchBtnGo->IsActiveInTree() == holdsItem ||
        bar.Bomb2Go->IsActiveInTree() == (holdsItem || game.BombLock)) {
        faults.push_back("the launcher shows the wrong buttons");
    }
    if (bullets.CheckIsBulletUsingOrFlying()) faults.push_back("the special bullets are blocked");

    // Compares as text, so a label that reads "07" or nothing is a fault when the number is 7.
    auto compare = [&](const char* what, const std::string& shown, int real) {
        if (shown != std::to_string(real)) faults.push_back(fmt::format("{} {} are shown for {}", shown, what, real));
    };
    compare("moves", bar.MoveNumText->Text(), Data::Play::PlayDataManager::Instance()->MoveNum);
    // An event's pieces take the place of the goals while it runs.
    if (const auto& icon = bar.NormalIconImg->GetSprite(); icon && icon->name == "GamePlayTopBarGamegoalIcon")
        compare("goals", bar.GoalCountText->Text(), Data::Play::Grid::GridData::Instance()->GetGoalCount(game.GamePlayMode));
    using enum Data::Play::BulletRararaType;
    compare("black holes", bar.SmallBombBulletNumText2Text->Text(), bullets.GetBulletCountByType(BlackHoleBomb));
    compare("fillers", bar.ChainBulletNumText2Text->Text(), bullets.GetBulletCountByType(RararaFiller));
    compare("rainbows", bar.ElfBulletNumText2Text->Text(), bullets.GetBulletCountByType(RainbowBomb));
    compare("lasers", bar.LaserBulletNumText2Text->Text(), bullets.GetBulletCountByType(LaserBomb));
    return faults;
}

void Monkey::Play(float seconds) {
    constexpr std::pair<void (Monkey::*)(), int> Whims[] = {
        {&Monkey::TapButton, 20}, {&Monkey::RushOn, 16},   {&Monkey::TapAnywhere, 6}, {&Monkey::Drag, 6},
        {&Monkey::HoldOn, 4},     {&Monkey::PressBack, 1}, {&Monkey::PutAway, 3},     {&Monkey::ChangeDay, 1},
        {&Monkey::Stutter, 4},    {&Monkey::Wait, 10},     {&Monkey::PlayFast, 6},
    };
    std::vector<void (Monkey::*)()> lots;
    // Each whim is entered as often as its weight says. The weights add up to 77, so TapButton
    // holds 20 of 77 lots.
    for (auto [whim, weight] : Whims) lots.insert(lots.end(), static_cast<std::size_t>(weight), whim);
    for (double end = Clock::Time() + seconds; !Clock::HasReached(end);) {
        // It has moods, in which it thinks of a few things only.
        void (Monkey::*mood[4])();
        // The same whim can be drawn more than once, which makes a mood still narrower.
        for (auto& whim : mood) whim = dice_.Choose(lots);
        if (Application::IsQuitting()) throw std::runtime_error("the monkey has left the game");
        // The time is checked only between whims, so the last one may run past the end.
        for (int whims = dice_.Draw(1, 12); whims > 0 && !Clock::HasReached(end); --whims) (this->*dice_.Choose(mood))();
    }
    // A whim such as HoldOn can leave the finger down; whoever comes next finds it lifted.
    Lift();
}

// --- Whims

void Monkey::TapButton() {
    std::vector<Touchable> buttons = FindTouchables();
    if (buttons.empty()) return Frames(1);
    Vec2 place = Choose(buttons);
    for (int taps = dice_.Draw(0, 2) ? 1 : dice_.Draw(2, 5); taps > 0; --taps) Tap(place);
}

// From each button on to one that comes up, in the first frame in which it can be touched.
void Monkey::RushOn() {
    constexpr int LongestWait = 60;  // frames
    std::vector<Touchable> before;
    for (int taps = dice_.Draw(2, 5), waited = 0; taps > 0 && waited < LongestWait; ++waited) {
        // Fresh are the names that were absent at the last look: after A and B, a look that finds
        // B and C leaves C. On the first pass nothing has been seen yet, so every button is fresh.
        std::vector<Touchable> now = FindTouchables(), fresh = now;
        std::erase_if(fresh,
                      [&](const Touchable& button) { return std::ranges::count(before, button.name, &Touchable::name) > 0; });
        before = std::move(now);
        if (fresh.empty()) {
            Frames(1);
            continue;
        }
        Tap(Choose(fresh));
        --taps;
        waited = 0;
    }
}

// Rather often one that leads away from the level.
Vec2 Monkey::Choose(const std::vector<Touchable>& buttons) {
    const char* exit = dice_.Draw(0, 1) ? "BtnReplay" : "BtnHome";
    auto away = std::ranges::find_if(buttons,
                                     [&](const Touchable& button) { return button.name == "BtnSetting" || button.name == exit; });
    return away != buttons.end() && dice_.Draw(0, 2) == 0 ? away->place : dice_.Choose(buttons).place;
}

void Monkey::TapAnywhere() { Tap(Anywhere()); }

void Monkey::Drag() {
    HoldOn();
    Lift();
}

// Leaves the finger down on purpose, so that the following whims run with a held touch until
// something calls Lift. If Press refuses the place, only the position moves.
void Monkey::HoldOn() {
    std::vector<Touchable> buttons = FindTouchables();
    Press(buttons.empty() || dice_.Draw(0, 2) ? Anywhere() : dice_.Choose(buttons).place);
    if (dice_.Draw(0, 3)) MoveTo(Anywhere(), dice_.Draw(1, 20));
}

void Monkey::PressBack() {
    LogInfo("{:.2f} The monkey presses the back key", Clock::Time());
    // Lasts for one frame, because Finger::Read clears the keys once they are read.
    finger_.next.keys[static_cast<int>(Key::Back)] = true;
    Frames(1);
}

void Monkey::PutAway() {
    constexpr float Absences[] = {0.1f, 5, 600, 30'000};  // seconds
    float absence = dice_.Choose(Absences);
    LogInfo("{:.2f} The monkey puts the phone away for {} s", Clock::Time(), absence);
    Application::Pause();
    // The whole absence is one single step, taken while the application is paused.
    Application::Step(absence);
    Application::Resume();
    Frames(1);
}

void Monkey::ChangeDay() {
    // The span reaches below zero, so the date can also go back.
    int days = dice_.Draw(0, 1) ? 1 : dice_.Draw(-3, 40);
    LogInfo("{:.2f} The monkey moves the date by {} days", Clock::Time(), days);
    Clock::SetNow(Clock::Now().AddDays(days));
}

// Takes no time itself; Frames uses up the count in whatever whim follows.
void Monkey::Stutter() { longFrames_ = dice_.Draw(1, 6); }

void Monkey::Wait() { Frames(dice_.Draw(0, 3) ? dice_.Draw(1, 30) : dice_.Draw(30, 150)); }

// Well or badly, each shot in the first frame that allows it. The next whim meets the last one on its way.
void Monkey::PlayFast() {
    constexpr int LongestWait = 240;  // frames
    const auto& skill = dice_.Draw(0, 2) ? Logic::SimulatedPlayer::Expert : Logic::SimulatedPlayer::Spoiler;
    // The player acts through this object as its Hands, so its shots come back to Shoot as taps on
    // the screen.
    Logic::SimulatedPlayer player(*this, skill, dice_.Draw(1, 1000));
    for (int shots = dice_.Draw(1, 50); shots > 0; --shots) {
        for (int waited = 0; !IsWaiting(); ++waited) {
            // Gives up when the level is ending or no shot is allowed for 240 frames, as when a
            // page stays open over it.
            if (waited == LongestWait || IsLevelEnding()) return;
            Frames(1);
        }
        player.TakeTurn();
    }
}

// Frames asks this after every step, even outside a level. The order matters: the logic and the
// panel are touched only once the level's page is known to be open.
bool Monkey::IsWaiting() const {
    auto* pages = UIManager::Instance();
    return pages && pages->CheckPageIsOpening(UIType::GamePlay) && !pages->CheckPageIsOpening(UIType::GameNavigationBar) &&
           Logic::LogicManager::Instance()->IsCanOperate() &&
           Data::Play::Panel::PanelData::Instance()->GetUseRarara();  // none while another save is set up
}

bool Monkey::Shoot(Vec2 touch) {
    constexpr float Reach = 2;  // from the launcher, in the world: that is on every screen
    // Only the direction of the touch counts, and it must have a length. A touch of (1, 5) is
    // about 5.1 long and becomes about (0.39, 1.96), which is 2 from the launcher.
    Tap(Camera::Main()->WorldToScreen(LevelPage().UseGo->Position() + Vec3(touch * (Reach / touch.Length()))).XY());
    return true;
}

// --- The finger

void Monkey::Tap(Vec2 place) {
    Press(place);
    Frames(dice_.Draw(0, 3));
    Lift();
    Frames(dice_.Draw(0, 3));
}

void Monkey::Press(Vec2 place) {
    // A finger still held from an earlier whim has to come up first. That takes a frame in which
    // pages may change, so the place is checked only afterwards.
    Lift();
    if (Quits(place)) return;
    finger_.next.pointer.position = place;
    finger_.Press();
    Frames(1);
}

void Monkey::MoveTo(Vec2 place, int frames) {
    Vec2 from = finger_.next.pointer.position;
    for (int frame = 1; frame <= frames; ++frame) {
        // Moves in equal parts and ends exactly on the place: from 0 to 100 in 4 frames it passes
        // 25, 50 and 75. The casts keep the division from dropping the fraction.
        finger_.next.pointer.position = Mix(from, place, static_cast<float>(frame) / static_cast<float>(frames));
        Frames(1);
    }
}

void Monkey::Lift() {
    Pointer& pointer = finger_.next.pointer;
    if (!pointer.held) return;
    // A question may have come up under the held finger. Sliding away first makes the release land
    // elsewhere.
    if (Quits(pointer.position)) MoveTo({}, 1);
    // Looked up before the release, which may close the page that holds the widget. The pointer is
    // a reference, so this sees the place after the slide.
    if (Node* widget = WidgetAt(pointer.position)) LogInfo("{:.2f} The monkey lets go of {}", Clock::Time(), widget->Name());
    finger_.Release();
    Frames(1);
}

void Monkey::Frames(int count) {
    for (; count > 0; --count) {
        // With longFrames_ at 3, five frames are three of a third of a second and two of a
        // sixtieth.
        Application::Step(longFrames_ > 0 ? LongFrameTime : FrameTime);
        longFrames_ = std::max(longFrames_ - 1, 0);
        if (IsWaiting()) RefuseResultPages();
    }
}

Vec2 Monkey::Anywhere() {
    return {static_cast<float>(dice_.Draw(0, Screen::Profile().width)),
            static_cast<float>(dice_.Draw(0, Screen::Profile().height))};
}

}  // namespace Game
