/*
 * Reads a scenario line by line, lets a Driver act out each step on the running game, and answers
 * with an exit code. Run starts the game and splits each line into Words; Driver finds the step in
 * one of two tables and calls its method, which moves time on frame by frame. A step fails by
 * throwing, which ends the scenario with a picture, while logged errors are only counted. On a
 * restart or kill, Run answers with the line to go on from, and main replaces the process by a new
 * one.
 */
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <malloc.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iomanip>
#include <memory>
#include <random>
#include <span>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "app/Game.h"
#include "autoplay/Monkey.h"
#include "autoplay/ReportCheck.h"
#include "autoplay/ScreenHands.h"
#include "autoplay/SimulatedPlayer.h"
#include "autoplay/ViewCheck.h"
#include "autoplay/WayHome.h"
#include "autoplay/WonLevels.h"
#include "core/store/StoreManager.h"
#include "device/Phone.h"
#include "device/Profile.h"
#include "engine/app/Application.h"
#include "engine/app/Screen.h"
#include "engine/app/Window.h"
#include "engine/base/FromText.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/SlowWork.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/net/Http.h"
#include "engine/scene/Node.h"
#include "engine/text/Label.h"
#include "engine/time/Clock.h"
#include "engine/ui/UiRect.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "events/miner/DreamMinerDataManager.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "start/GameManager.h"
#include "tools/DeveloperTools.h"
#include "tools/GameRecord.h"
#include "tools/RecordFile.h"
#include "ui/home/GameNavigation.h"

// Plays the real game without a display, as a short text tells it. See tests/drive.
namespace {

using namespace Engine;
using Data::Play::Panel::PanelDataType;
using Game::FindVisible;
using Game::IsVisible;

// Each frame is given the same time however long it takes to compute, so a run does not depend on
// the speed of the machine.
constexpr float FrameTime = 1.0f / 60;
// The size in which scenarios give their coordinates, whatever the size of the screen; Place
// converts them.
constexpr Vec2 Canvas{1080, 1920};
constexpr int PictureWidth = 540;
constexpr IntPair Thumbnail{9, 16};
constexpr float LongestWay = 60;  // seconds to the map, or to the next level
// A level that still asks for a shot after so many turns is taken to be endless.
constexpr int MostShots = 200;    // in one level
constexpr Vec2 Upwards{0.3f, 3};  // from the launcher
constexpr float Afterglow = 3;    // seconds in which the last shot of a level is still watched

// A remark begins with # and a blank; "#1" is a word.
std::string WithoutRemark(const std::string& line) { return line.substr(0, line.find("# ")); }

// The words of one step; a name with blanks stands in quotes.
class Words {
public:
    // Splits the line and remembers where each word ends, which Rest needs. In "phone name 12" the
    // words end at 5, 10 and 13.
    explicit Words(const std::string& line) : line_(line) {
        std::istringstream stream(line);
        for (std::string word; stream >> std::quoted(word);) {
            words_.push_back(word);
            // At the end of the stream tellg gives -1 instead of a position, so the length of the
            // line stands in.
            ends_.push_back(stream.eof() ? line.size() : static_cast<std::size_t>(stream.tellg()));
        }
    }
    bool IsEmpty() const { return next_ == words_.size(); }
    std::string Text() {
        if (IsEmpty()) throw std::runtime_error("a word is missing");
        return words_[next_++];
    }
    float Number() {
        float number;
        std::string text = Text();
        if (!FromText(text, number)) throw std::runtime_error(fmt::format("\"{}\" is not a number", text));
        return number;
    }
    // Only looks ahead and takes nothing, so the caller can still read the word either way.
    bool BeginsWithNumber() const {
        float number;
        return !IsEmpty() && FromText(words_[next_], number);
    }

    // All that follows, as it is written.
    std::string Rest() {
        // Begins right after the last word taken, with the blank and any quotes still there.
        // Marking all words as read keeps Do from complaining about them.
        std::size_t start = next_ > 0 ? ends_[next_ - 1] : 0;
        next_ = words_.size();
        return line_.substr(start);
    }

private:
    std::string line_;
    std::vector<std::string> words_;
    std::vector<std::size_t> ends_;  // of each word in the line
    std::size_t next_ = 0;
};

// 2026-12-24 09:30
DateTime ReadDate(Words& words) {
    // The two are separate declarators and so are read in this order.
    std::string date = words.Text(), time = words.Text();
    auto moment = DateTime::Parse(date + " " + time);
    if (!moment) throw std::runtime_error(fmt::format("\"{} {}\" is no date", date, time));
    return *moment;
}

// A node of that name, or a puppet that does so.
bool IsHappening(std::string_view name) {
    // Of the puppets, only one that is visible and has the motion of that name as its Current(0)
    // counts.
    return FindVisible(name) || std::ranges::any_of(DrawList::Get().BackToFront(), [&](Renderer* renderer) {
               auto* puppet = dynamic_cast<SkeletonPlayer*>(renderer);
               return puppet && puppet->Current(0) && puppet->Current(0)->Name() == name && IsVisible(puppet->GetNode());
           });
}

// Holds one method for each step of a scenario and is at the same time the hands of the simulated
// players. As the base is private, only its own methods can pass *this on to a player.
class Driver : private Game::ScreenHands {
public:
    explicit Driver(std::string folder) : folder_(std::move(folder)) {}

    // Looks in the table of steps that are possible at any time first; the others need a game that
    // has started. Words left over are noticed only after the step has run, so its effects are
    // there by then.
    void Do(const std::string& step, Words& words) {
        auto run = Find(Steps, step);
        if (!run) {
            run = Find(GameSteps, step);
            if (!run) throw std::runtime_error(fmt::format("there is no step \"{}\"", step));
            if (!Logic::GameManager::IsReady()) throw std::runtime_error("the game has not started yet");
        }
        (this->*run)(words);
        if (!words.IsEmpty()) throw std::runtime_error(fmt::format("\"{}\" is one word too many", words.Text()));
    }

private:
    void Frames(float seconds) override {
        // Stopping at half a frame absorbs rounding: 0.05 seconds are 3 frames and 0.02 are one,
        // while anything up to half a frame gives none.
        for (float left = seconds; left > FrameTime / 2; left -= FrameTime) {
            Application::Step(FrameTime);
            // Without paint, frames are stepped but no picture is made of them; a tiny one is
            // enough to have them painted.
            if (isPainting_) Window::Picture(Thumbnail);
        }
    }

    // X and Y from the top left of the canvas, or the name of a node: in screen pixels from the lower left.
    static Vec2 Place(Words& words) {
        // A node whose name is itself a number cannot be given here, even in quotes, since Words
        // has removed them.
        if (words.BeginsWithNumber()) {
            // Braces guarantee that the first number read becomes x.
            Vec2 place{words.Number(), words.Number()};
            auto width = static_cast<float>(Screen::Profile().width), height = static_cast<float>(Screen::Profile().height);
            // Scenarios count y downwards and the screen upwards: 540 480 is half the width and 1
            // - 480 / 1920 = 0.75 of the height.
            return {place.x / Canvas.x * width, (1 - place.y / Canvas.y) * height};
        }
        std::string name = words.Text();
        Node* node = FindVisible(name);
        Camera* camera = Camera::Main();
        if (!node || !camera) throw std::runtime_error(fmt::format("no node \"{}\" is visible", name));
        // A node without a rectangle is touched at its origin.
        Vec2 middle = node->Rect() ? node->Rect()->LocalRect().Center() : Vec2{};
        return camera->WorldToScreen(node->ToWorld(middle)).XY();
    }

    void Wait(Words& words) { Frames(words.Number()); }

    void TapPlace(Words& words) { Tap(Place(words)); }
    void Hold(Words& words) {
        Vec2 from = Place(words), to = Place(words);
        // Takes at least one frame, even if the scenario asks for 0 seconds. The finger stays down
        // until a release step, or until Drag lets go.
        Slide(from, to, std::max(words.Number(), FrameTime));
    }
    void LetGo(Words&) { Release(); }
    void Drag(Words& words) {
        Hold(words);
        Release();
    }

    // While an until step waits for something, each wait for a turn also has to watch for it;
    // otherwise the base class waits as usual.
    bool WaitForTurn() override { return awaited_.empty() ? ScreenHands::WaitForTurn() : WatchTurn(); }
    // Until the board is at rest and shows what the rules have, or what is awaited happens.
    bool WatchTurn() {
        constexpr float Glance = 0.05f, Leaving = 0.3f;
        const auto& play = *Data::Play::PlayDataManager::Instance();
        // Looks for what is awaited before each glance, so hasHappened_ is up to date however the
        // loop ends. With nothing awaited it stays false and the loop ends by one of the breaks.
        for (float waited = 0; !(hasHappened_ = !awaited_.empty() && IsHappening(awaited_)); waited += Glance) {
            // After the last shot no turn may follow, yet what is awaited can still come, so the
            // level is watched for the Afterglow and then left without an error.
            bool isOver = play.IsGameEnd || play.IsMoveUseUp();
            if (isOver && waited > Afterglow) break;
            // Right after a shot the board may still look at rest, hence the short Leaving. This
            // test comes before the one for Patience, so that lasting faults are reported in
            // detail and not as a level that is stuck.
            if (waited > Leaving && IsWaiting() && IsAtRest(waited)) break;
            if (waited > Patience) throw std::runtime_error("the level doesn't go on");
            Frames(Glance);
        }
        return true;
    }
    // Says whether the screen agrees with the rules. Differences are normal while things still
    // move, so they become an error only once Patience is used up.
    static bool IsAtRest(float waited) {
        std::vector<std::string> faults = View::Play::CompareViewsWithRules();
        const auto& game = *Data::Play::Game::GameDataManager::Instance();
        // The score is compared in main levels only, and only while its label is visible.
        Node* score = game.GameType == Data::Play::Game::GameType::Main ? FindVisible("ScoreCount") : nullptr;
        if (score && score->Get<Label>()->Text() != std::to_string(game.Score)) {
            faults.push_back(fmt::format("the score is {}, not {}", game.Score, score->Get<Label>()->Text()));
        }
        if (!faults.empty() && waited > Patience) throw std::runtime_error(fmt::format("{}", fmt::join(faults, "; ")));
        return faults.empty();
    }
    // Not every game brings everything about, so the level may be played again in another way.
    void Until(Words& words) {
        // The level already running is the first game; the others start it anew through start_, so
        // a play step must have come before. After six games in vain the step fails.
        constexpr int Games = 6;
        constexpr float Opening = 9;
        awaited_ = words.Text();
        std::string lure = words.IsEmpty() ? "" : words.Text();
        hasHappened_ = false;
        for (int game = 1; !hasHappened_; ++game) {
            if (game > Games) throw std::runtime_error("it never happens");
            if (game > 1) {
                Start();
                // Gives the opening of the new game time to pass before it is watched.
                Frames(Opening);
            }
            WatchTurn();
            // Odd games are played by an expert and even ones by a beginner, each with its own
            // number, so that no two games are set up alike.
            Logic::SimulatedPlayer player(*this, game % 2 ? Logic::SimulatedPlayer::Expert : Logic::SimulatedPlayer::Beginner,
                                          game);
            while (!hasHappened_ && IsWaiting()) {
                // With a lure, the shot goes beside the thing of that name as long as an aim is
                // found; otherwise the player chooses.
                std::optional<Vec2> touch = lure.empty() ? std::nullopt : View::Play::FindAimBeside(lure);
                if (touch) Shoot(*touch);
                else player.TakeTurn();
            }
        }
        // Gives WaitForTurn back to the base class for the steps that follow.
        awaited_.clear();
    }
    void Start() {
        // start_ is filled by a play step only, so a level reached in some other way cannot be
        // started again here.
        if (!start_) throw std::runtime_error("the level is over");
        UI::UIManager::Instance()->ClosePage(UI::UIType::LevelVictoryTest);
        start_();
        Frames(FrameTime);
    }
    void Agree(Words&) { WatchTurn(); }
    void Clear(Words& words) {
        Logic::SimulatedPlayer player(*this, Logic::SimulatedPlayer::Expert, 1);
        // The loop ends at once when no turn is open, so what still moves has to settle first.
        WaitForTurn();
        for (int shots = static_cast<int>(words.Number()); shots > 0 && IsWaiting(); --shots) player.TakeTurn();
    }

    // Won or lost, and on through every dialog without buying anything.
    void PlayOn(Words& words) {
        Logic::SimulatedPlayer player(*this, Logic::SimulatedPlayer::Expert, 1);
        // Goes to a level before each game and once more after the last, so "playon 2" plays two
        // levels and stops in the third.
        for (int levels = static_cast<int>(words.Number()); levels > 0; --levels) {
            GoOnToLevel();
            PlayLevel(player);
        }
        GoOnToLevel();
    }
    void PlayTo(Words& words) {
        constexpr int Tries = 12, BonusesInARow = 4;
        Logic::SimulatedPlayer player(*this, Logic::SimulatedPlayer::Expert, 1);
        auto level = [] { return Data::Play::Game::GameDataManager::Instance()->ViewLevelId; };
        // Comes to the next main level and plays the bonus levels on the way. Four in a row are
        // accepted, a fifth is an error.
        auto goOn = [&] {
            GoOnToLevel();
            for (int bonuses = 0; Data::Play::Game::GameDataManager::Instance()->GameType != Data::Play::Game::GameType::Main;) {
                if (++bonuses > BonusesInARow) throw std::runtime_error("one bonus follows the other");
                PlayLevel(player);
                GoOnToLevel();
            }
        };
        goOn();
        // Plays nothing if the goal is already reached. Losses are counted for one level only: 7
        // followed by 7 is a loss, 7 followed by 8 sets the count back to 0.
        for (int goal = static_cast<int>(words.Number()), losses = 0; level() < goal;) {
            int played = level();
            PlayLevel(player);
            goOn();
            losses = level() == played ? losses + 1 : 0;
            if (losses == Tries) throw std::runtime_error(fmt::format("level {} is never won", played));
            // A win must lead to the very next level, so 9 after 7 is an error.
            if (losses == 0 && level() != played + 1)
                throw std::runtime_error(fmt::format("level {} follows level {}", level(), played));
        }
    }
    void PlayLevel(Logic::SimulatedPlayer& player) {
        // Ends as soon as no turn is open, whether the level was won or lost; callers that need
        // the next level go on with GoOnToLevel.
        for (int shots = 0; IsWaiting(); ++shots) {
            if (shots == MostShots) throw std::runtime_error("the level doesn't end");
            player.TakeTurn();
        }
    }
    void GoOnToLevel() {
        // Looks once a second and taps one thing at a time, so that each tap can take effect
        // before the next way is sought.
        for (float waited = 0; !IsAtLevel(); ++waited) {
            if (waited > LongestWay) throw std::runtime_error("no level follows");
            if (IsAfterSignIn()) OpenMap();
            else if (std::optional<Vec2> way = Game::FindWayToLevel()) Tap(*way);
            Frames(1);
        }
    }
    // The rules may already accept a shot while something to tap is still in the way, so both are
    // asked.
    bool IsAtLevel() const { return IsWaiting() && !Game::FindWayToLevel(); }

    void Home(Words&) {
        constexpr float Look = 0.5f;
        // The order of the cases matters: the end of a sign-in level needs the map opened for it,
        // and a lesson wants a shot before a way out is sought.
        for (float waited = 0; !Game::IsOnMap(); waited += Look) {
            if (waited > LongestWay) throw std::runtime_error("the map is never free");
            if (IsAfterSignIn()) OpenMap();
            else if (Game::IsInLesson()) Shoot(Upwards);
            else if (std::optional<Vec2> way = Game::FindWayHome()) Tap(*way);
            Frames(Look);
        }
    }

    // The levels of the sign-in belonged to a page that is retired, and nothing leads away from their end.
    static bool IsAfterSignIn() {
        // The last condition keeps the map from being opened again while it is already coming up.
        return Data::Play::Game::GameDataManager::Instance()->GameType == Data::Play::Game::GameType::Sign &&
               Data::Play::PlayDataManager::Instance()->IsGameEnd && !UI::GameNavigation::GameNavigationBarPage::IsOpening();
    }
    static void OpenMap() {
        using namespace UI::GameNavigation;
        UI::UIManager::Instance()->OpenPage(
            UI::UIType::GameNavigationBar,
            {BottomNavigationFrom::FromLevel, BottomNavigation::GameLevel, std::any(), GameLevelFrom::FromLevel});
    }

    void Monkey(Words& words) {
        // The constructor takes the first number and Play the second; two statements keep them in
        // that order.
        Game::Monkey monkey(GetFinger(), static_cast<int>(words.Number()));
        monkey.Play(words.Number());
    }
    // Whatever has happened, a patient player comes to a level in which all is as it should be, and can shoot.
    void Recover(Words&) {
        constexpr float Aftermath = 3;  // what was set off just now may still cover the level
        constexpr int Setbacks = 10;
        if (Game::IsOnMap()) CompareCoins();
        // Goes round at least once even if the level seems free, because something may cover it
        // during the Aftermath. Each further round is a setback, and too many of them are an
        // error.
        for (int tries = 0; tries == 0 || !IsAtLevel(); ++tries) {
            if (tries > Setbacks) throw std::runtime_error("no level stays");
            GoOnToLevel();
            Frames(Aftermath);
        }
        // From here on the board must agree with the rules, and nothing may be left over from
        // before.
        WatchTurn();
        if (auto faults = Game::FindLeftovers(); !faults.empty())
            throw std::runtime_error(fmt::format("{}", fmt::join(faults, "; ")));
        const auto& game = *Data::Play::Game::GameDataManager::Instance();
        int round = game.Round;
        Shoot(Upwards);
        // A shot that counts either closes the turn or moves the round on; if neither has changed,
        // it had no effect.
        if (IsWaiting() && game.Round == round) throw std::runtime_error("no shot leaves");
    }

    // In a level those of a chest may still wait for the map.
    void CompareCoins() {
        constexpr float Flight = 3;
        // Coins in flight are owned but not yet shown, so they get time to land before the two
        // numbers are compared.
        Frames(Flight);
        int shown = Data::Currency::CurrencyDataManager::Instance()->ViewCoinNum();
        int owned = Data::Currency::CurrencyDataManager::Instance()->CoinNum();
        if (shown != owned) throw std::runtime_error(fmt::format("{} coins are shown for {}", shown, owned));
    }

    void Waste(Words&) {
        Logic::SimulatedPlayer player(*this, Logic::SimulatedPlayer::Spoiler, 1);
        // The setting belongs to the base class and holds for all aiming, so it is taken back once
        // the level is over.
        hesitation_ = 1;  // or else a better aim that was just passed may count
        WaitForTurn();
        PlayLevel(player);
        hesitation_ = 0;
    }

    void PressKey(Words& words) {
        std::string name = words.Text();
        Key key = KeyByName(name);
        // Key::Count is the answer for a name that is not known.
        if (key == Key::Count) throw std::runtime_error(fmt::format("there is no key \"{}\"", name));
        ScreenHands::Press(key);
    }

    void Shot(Words& words) {
        const ScreenProfile& screen = Screen::Profile();
        // Keeps the shape of the screen; 1080 by 1920 gives 540 by 960. Multiplying first matters,
        // since 1920 / 1080 alone would be cut to 1.
        Window::SavePicture(folder_ + "/" + words.Text() + ".png", {PictureWidth, PictureWidth * screen.height / screen.width});
    }

    void Paint(Words&) { isPainting_ = true; }
    void Loaded(Words&) {
        // Without painted frames nothing would be loaded late, and the check would pass without
        // having tested anything.
        if (!isPainting_) throw std::runtime_error("textures are made only when frames are painted");
        // Goes to the log as an error, so the listener in Run counts it: the scenario plays on but
        // fails in the end.
        OnSlowWork.Add([](std::string_view what) { LogError("Loaded too late: {}", what); });
    }

    void Memory(Words&) {
        struct mallinfo2 heap = mallinfo2();
        // The bytes in use from the heap and from separately mapped blocks. Each step appends a
        // line, so growth can be read from the file.
        std::ofstream(folder_ + "/memory", std::ios::app) << heap.uordblks + heap.hblkhd << "\n";
    }

    void Expect(Words& words) {
        std::string name = words.Text();
        // Judges this moment only; a scenario that expects something later needs a wait before it.
        if (!FindVisible(name)) throw std::runtime_error(fmt::format("no node \"{}\" is visible", name));
    }

    void Gone(Words& words) {
        std::string name = words.Text();
        // A node that still exists but is hidden counts as gone.
        if (FindVisible(name)) throw std::runtime_error(fmt::format("\"{}\" is still visible", name));
    }

    void Reported(Words& words) {
        std::string event = words.Text();
        // Covers what was reported since this process started; a restart begins with a new
        // ReportCheck.
        if (!reports_.HasSeen(event)) throw std::runtime_error(fmt::format("\"{}\" was not reported", event));
    }

    void Never(Words& words) {
        std::string event = words.Text();
        if (reports_.HasSeen(event)) throw std::runtime_error(fmt::format("\"{}\" was reported", event));
    }

    void Says(Words& words) {
        std::string name = words.Text(), text = words.Text();
        Node* node = FindVisible(name);
        auto* label = node ? node->Get<Label>() : nullptr;
        // The text must be the same to the letter, and the error tells a missing label from a
        // wrong text.
        if (!label || label->Text() != text) {
            throw std::runtime_error(label ? fmt::format("it says \"{}\"", label->Text()) : "it is not there");
        }
    }

    void Pause(Words&) {
        Application::Pause();
        Frames(FrameTime);
    }
    void Resume(Words&) {
        Application::Resume();
        Frames(FrameTime * 2);
    }
    void Replace(Words& words) {
        std::string save = words.Text();
        // Checked first, so that a mistyped word changes nothing.
        if (save != "new" && save != "same") throw std::runtime_error("the save is new or same");
        // With "new" the store is reloaded before the set-up; "same" repeats only the set-up.
        if (save == "new") Store::StoreManager::Instance()->Reload();
        Logic::GameManager::Instance()->ReloadSetUp();
    }
    void Day(Words& words) { Clock::SetNow(Clock::Now().AddDays(static_cast<int>(words.Number()))); }

    void Play(Words& words) {
        // The kind may be left out: "play 12" is main level 12, "play word 3" the third word
        // level.
        std::string kind = words.BeginsWithNumber() ? "main" : words.Text();
        // Kept as a function, so that until can start the same level again.
        start_ = [kind, level = static_cast<int>(words.Number())] { StartLevel(kind, level); };
        Start();
    }
    static void StartLevel(const std::string& kind, int level) {
        using Data::Level::SpecialLevelType;
        using Handler::PlayHandler;
        if (kind == "bonus")
            return (void)PlayHandler::PlaySpecialLevel(level, SpecialLevelType::DailyQuest, PlayHandler::GameFrom::BonusLevel, 0);
        if (kind == "word")
            return (void)PlayHandler::PlaySpecialLevel(level, SpecialLevelType::WordSheep, PlayHandler::GameFrom::DailyPuzzle, 0);
        if (kind == "sign") return PlayHandler::PlaySignLevel(level, PlayHandler::GameFrom::LevelEnter);
        // An unknown kind ends up here as well and gives the same error as a missing main level.
        // The levels above are started without a check of their answer.
        if (kind != "main" || !PlayHandler::PlayLevel(level, PlayHandler::GameFrom::LevelEnter, level)) {
            throw std::runtime_error("there is no such level");
        }
    }

    void Reach(Words& words) {
        Game::WinLevelsBelow(static_cast<int>(words.Number()));
        Frames(FrameTime);
    }

    void Page(Words& words) {
        std::string name = words.Text();
        UI::UIType page{};
        if (!FromText(name, page)) throw std::runtime_error(fmt::format("there is no page \"{}\"", name));
        auto* home = UI::GameNavigation::GameNavigationBarPage::Instance();
        // A tab of the home page is looked for through that page, every other page through the
        // UIManager.
        bool isTab = home && home->IsOpening() && home->IsPageOpening(page);
        if (!isTab && !UI::UIManager::Instance()->CheckPageIsOpening(page)) throw std::runtime_error("it is not open");
    }

    void Date(Words& words) { Clock::SetNow(ReadDate(words)); }

    // What is on its way already is answered as before.
    void Phone(Words& words) {
        std::string member = words.Text();
        auto& phone = Device::Profile::Current();
        // The name is looked up in the written profile first, so that a misspelt one is an error.
        if (!Json::Parse(WriteJson(phone)).Find(member)) throw std::runtime_error(fmt::format("a phone has no \"{}\"", member));
        // Builds an object with this one member and reads it over the current profile. "phone
        // reachable false" becomes {"reachable":  false}; a text has to keep its quotes, which
        // Rest leaves in place.
        ReadJson(fmt::format("{{\"{}\": {}}}", member, words.Rest()), phone);
        // Http is told on its own, as changing the profile alone would not reach it.
        Http::SetReachable(phone.reachable);
    }

    // A reward that no page shows.
    void Give(Words& words) {
        // The item comes first in the line, then how many of it.
        int item = static_cast<int>(words.Number()), count = static_cast<int>(words.Number());
        UI::CommonReward::OneCommonReward reward(UI::CommonReward::RewardType::None, {item, count});
        Handler::CommonHandler::DoReward(reward);
    }

    void Coins(Words& words) {
        Data::Currency::CurrencyDataManager::Instance()->SetCoinNum(static_cast<int>(words.Number()));
        // Brings the number shown in line with the number owned, which CompareCoins later relies
        // on.
        Handler::CommonHandler::InitViewCoinNum();
    }

    // What won levels bring for two events.
    void Fuel(Words& words) { Data::DreamMiner::DreamMinerDataManager::Instance()->AddFuel(static_cast<int>(words.Number())); }
    void Water(Words& words) { Handler::FortuneFlowerHandler::DealGameEndWin(static_cast<int>(words.Number())); }

    void Charge(Words& words) {
        // Any word other than "bomb" chooses the laser.
        auto type = words.Text() == "bomb" ? PanelDataType::Bomb : PanelDataType::Laser;
        if (!Logic::LogicManager::Instance()->ChargePanelItem(type)) throw std::runtime_error("the level does something else");
        Frames(FrameTime * 10);
    }

    void UseTools(Words&) { UI::Tools::DeveloperTools::Start(); }

    // Games that end from here on.
    void Record(Words& words) {
        // Takes the place of any handler set before, and a second record step starts with an empty
        // list. The function owns the list, which is why it must be mutable.
        Logic::GameRecord::Instance()->OnGameEnd =
            [file = words.Text(), games = std::vector<Logic::RecordedGame>()](Logic::RecordedGame game) mutable {
                games.push_back(std::move(game));
                // Writes all games so far after each one, so the file is complete whenever the run
                // ends.
                Logic::RecordFile::Write(file, {{"drive", games}});
            };
    }

    // One line of the tables below: the word in the scenario and the method that carries it out.
    struct Step {
        const char* name;
        void (Driver::*run)(Words&);
    };
    // Answers with null for an unknown name, so Do can try the second table and then report it.
    static auto Find(std::span<const Step> steps, std::string_view name) -> void (Driver::*)(Words&) {
        auto step = std::ranges::find(steps, name, &Step::name);
        return step != steps.end() ? step->run : nullptr;
    }

    // What a finger, a phone and an eye can do at any time.
    static constexpr Step Steps[] = {
        {"wait", &Driver::Wait},       {"tap", &Driver::TapPlace},  {"drag", &Driver::Drag},         {"hold", &Driver::Hold},
        {"release", &Driver::LetGo},   {"key", &Driver::PressKey},  {"shot", &Driver::Shot},         {"paint", &Driver::Paint},
        {"loaded", &Driver::Loaded},   {"memory", &Driver::Memory}, {"expect", &Driver::Expect},     {"gone", &Driver::Gone},
        {"says", &Driver::Says},       {"pause", &Driver::Pause},   {"resume", &Driver::Resume},     {"date", &Driver::Date},
        {"day", &Driver::Day},         {"phone", &Driver::Phone},   {"reported", &Driver::Reported}, {"monkey", &Driver::Monkey},
        {"recover", &Driver::Recover}, {"never", &Driver::Never},
    };
    // What concerns the player or a level, and needs all that the start-up sets up.
    static constexpr Step GameSteps[] = {
        {"page", &Driver::Page},       {"reach", &Driver::Reach},   {"home", &Driver::Home},     {"coins", &Driver::Coins},
        {"replace", &Driver::Replace}, {"play", &Driver::Play},     {"playon", &Driver::PlayOn}, {"playto", &Driver::PlayTo},
        {"clear", &Driver::Clear},     {"waste", &Driver::Waste},   {"until", &Driver::Until},   {"agree", &Driver::Agree},
        {"charge", &Driver::Charge},   {"fuel", &Driver::Fuel},     {"water", &Driver::Water},   {"give", &Driver::Give},
        {"tools", &Driver::UseTools},  {"record", &Driver::Record},
    };

    std::string folder_;
    ReportCheck reports_;
    // Switched on by a paint step and never off again in this process.
    bool isPainting_ = false;
    std::function<void()> start_;  // of the level that was asked for
    // Empty except during an until step; WaitForTurn chooses by it how to wait.
    std::string awaited_;
    bool hasHappened_ = false;
};

// Time goes on where the last run in this folder ended.
class SavedClock {
public:
    // An absent or unreadable file gives a fixed moment, so the first run in a new folder always
    // begins at the same time.
    explicit SavedClock(const std::string& folder) : file_(folder + "/clock") {
        Clock::Step(0);
        std::string saved = std::filesystem::exists(file_) ? Files::Read(file_) : "";
        Clock::SetNow(DateTime::Parse(saved).value_or(DateTime(2026, 3, 2, 10)));
    }
    // Runs when Run is left, before main replaces the process; execl itself would call no
    // destructors.
    ~SavedClock() { Files::Write(file_, Clock::Now().ToIso()); }

private:
    std::string file_;
};

// What comes through a pipe can be read only once, but a scenario is read again after a restart.
std::string KeepPiped(const std::string& scenario, const std::string& folder) {
    // A path that does not exist is passed on as it is, so that Run reports it as unreadable.
    if (!std::filesystem::exists(scenario) || std::filesystem::is_regular_file(scenario)) return scenario;
    std::ifstream text(scenario);
    std::filesystem::create_directories(folder);
    std::string copy = folder + "/scenario.txt";
    std::ofstream(copy) << text.rdbuf();
    return copy;
}

// A date as the first step counts before the game starts.
std::optional<DateTime> FirstDate(const std::string& scenario, int first) {
    std::ifstream text(scenario);
    std::string line;
    // Skips what was played before a restart, and empty lines and remarks. Only the very first
    // step left counts; if it is not a date, the saved time holds.
    for (int number = 1; std::getline(text, line); ++number) {
        Words words(WithoutRemark(line));
        if (number < first || words.IsEmpty()) continue;
        if (words.Text() != "date") return std::nullopt;
        return ReadDate(words);
    }
    return std::nullopt;
}

// Where a scenario goes on: the line, 1 is the first, and the folder with the data of the phone.
struct Chapter {
    // Counts every line of the file, with empty ones and remarks, just as Run does.
    int line = 1;
    std::string phone = "data";
};

// Plays from there on. Answers with where the game was restarted, if it was.
std::optional<Chapter> Run(const std::string& scenario, const std::string& folder, const Chapter& start, int& errors) {
    std::ifstream text(scenario);
    if (!text) throw std::runtime_error(fmt::format("{} cannot be read", scenario));
    std::filesystem::create_directories(folder);

    // What the game keeps from a player's terminal tells the story of a scenario.
    SetLogFilter(LogKind::Error);
    // The driver's steps catch only what they look for; this also counts errors the game logs by
    // itself. An aim that a simulated player lost is no fault of the game.
    int listener = AddLogListener([&errors](const LogLine& line) {
        if (line.kind == LogKind::Log || line.kind == LogKind::Warning) fmt::print(stderr, "info: {}\n", line.text);
        else if (!Logic::SimulatedPlayer::IsLostAim(line.text)) ++errors;
    });
    // Declared before the game starts, so the game finds the right time at once, and destroyed
    // after it has closed, so the last moment is saved.
    SavedClock clock(folder);
    if (auto date = FirstDate(scenario, start.line)) Clock::SetNow(*date);
    // A fixed seed lets the same scenario draw the same numbers again.
    SetRandomSource(std::mt19937(1));
    Game::Start({.dataFolder = folder + "/" + start.phone, .isHeadless = true});
    Driver driver(folder);

    std::optional<Chapter> restart;
    bool isKilled = false;
    std::string line;
    for (int number = 1; !restart && std::getline(text, line); ++number) {
        Words words(WithoutRemark(line));
        // The line number goes up for skipped lines too, so messages and restarts give the line as
        // an editor shows it.
        if (number < start.line || words.IsEmpty()) continue;
        try {
            std::string step = words.Text();
            isKilled = step == "kill";
            // Goes on with the following line, and with another phone's folder if one is named.
            // Setting restart also ends the loop.
            if (isKilled || step == "restart") restart = Chapter{number + 1, words.IsEmpty() ? start.phone : words.Text()};
            else driver.Do(step, words);
        } catch (const std::exception& error) {
            fmt::print(stderr, "{}, line {}: {}: {}\n", scenario, number, line, error.what());
            // The words of a step are passed by reference, so the picture's name needs a variable;
            // it ends up as failure.png in the folder.
            Words name("failure");
            driver.Do("shot", name);
            ++errors;
            // Later steps build on the failed one, so they are not tried. The game is still closed
            // below.
            break;
        }
    }
    // A killed game saves nothing more, but what it wrote before is on the disk, however slow that is.
    if (!isKilled) Application::Close();
    else if (auto* store = Store::StoreManager::Instance()) store->Release();
    Device::StopPhone();  // its log of events is written to the end
    RemoveLogListener(listener);
    if (errors > 0) fmt::print(stderr, "{} error{}\n", errors, errors == 1 ? "" : "s");
    return restart;
}

}  // namespace

int main(int count, char** words) {
    if (count < 3) {
        fmt::print(stderr, "usage: tests/drive SCENARIO OUTDIR\n");
        return 2;
    }
    // Set before anything asks for the time.
    setenv("TZ", "UTC", 1);  // or else the same scenario differs from place to place
    try {
        int errors = 0;
        Chapter start;
        std::string scenario = words[1], folder = words[2];
        // These two arguments come from the process before a restart. Its scenario is a lasting
        // file by then, so only the first process has to keep a piped one.
        if (count > 4) start = {std::atoi(words[3]), words[4]};
        else scenario = KeepPiped(scenario, folder);
        auto restart = Run(scenario, folder, start, errors);
        // A chapter with errors ends the whole scenario, even if a restart was asked for.
        if (errors > 0) return 1;
        if (!restart) return 0;
        Device::StopPhone();  // writes what was reported last
        // A new process, as for the player.
        execl("/proc/self/exe", "drive", scenario.c_str(), folder.c_str(), std::to_string(restart->line).c_str(),
              restart->phone.c_str(), nullptr);
        // Reached only if execl fails, since it does not return otherwise.
        throw std::runtime_error("the game cannot be started again");
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
