#pragma once

#include <deque>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/OrderedMap.h"
#include "engine/time/DateTime.h"
#include "ui/framework/UIType.h"

namespace Game {

// What is remembered of a simulated life. It lies in the life's folder and goes on when the
// game is started anew. A fault is told at once, with the day and the last steps; its picture
// and what the game had logged lie in the folder.
class Diary {
public:
    explicit Diary(std::string folder);
    ~Diary();

    void Keep() const;
    void Note(const std::string& step);  // what the person does
    void Look();                         // which pages are open, and what was logged
    // One that was told is not told again, also when the particulars differ.
    void Fault(const std::string& fault, const std::string& particulars = "");
    void Log(std::string line);                                                        // beside what the game says
    std::vector<UI::Core::UIType> NewPages() { return std::exchange(newPages_, {}); }  // since it was asked last
    int Close() const;  // says what came of it all; the exit status of the program

    // What pops up from here on comes by itself, until the person is free to do as he likes. A return from a level
    // begins by itself, too.
    void BeginReturn() { return_ = Return::FromBreak; }
    void EndReturn();

    struct Gain {
        int Id = 0, Count = 0;
        std::string Reason;  // as the game has reported it, while its page is still awaited
        int Rests = 0;       // on the map, since it came
        FIELDS(Id, Count, Reason, Rests)
    };
    struct Copy {  // of the save, with an account
        Engine::DateTime Born;
        int Level = 0;
        int Behind = 0, Day = 0;  // on how many days the save was further, and the last of them
        bool IsGivenUp = false;   // for another save, which may come when there is a network
        FIELDS(Born, Level, Behind, Day, IsGivenUp)
    };
    struct Returns {  // to the map, and the pages that came up there
        int Count = 0, Pages = 0, Crowded = 0;
        std::vector<std::string> Worst;
        FIELDS(Count, Pages, Crowded, Worst)
    };
    struct DailyGains {  // what the days have brought to who just plays
        int Groups = 0, Quests = 0, Chests = 0, Medals = 0;
        int Uninvited = 0;  // days in a row on which no daily challenge was offered
        FIELDS(Groups, Quests, Chests, Medals, Uninvited)
    };
    struct Life {
        int Seed = 1, Days = 14;
        int Sittings = 0, Levels = 0;
        Returns FromLevels, FromBreaks;

        Engine::DateTime Born, Now;    // as they are, whatever the phone says
        int ClockError = 0;            // of the phone, minutes
        std::string Phone = "data";    // the one in the hand: the folder with its data
        std::vector<std::string> Met;  // pages, by their ids
        std::vector<std::string> Faults, Steps;
        Engine::OrderedMap<std::string, int> Taps;     // on each button
        std::vector<Gain> Gains;                       // items that came in and that no page has shown yet
        Engine::OrderedMap<std::string, int> Owed;     // purchases that have not come; returns from a level before
        Engine::OrderedMap<std::string, Copy> Copies;  // by account
        DailyGains Daily;
        int Day() const { return Now.DaysSince1970() - Born.DaysSince1970() + 1; }
        bool IsNew() const { return Sittings < 3; }                   // the game is: it is looked at again on the same day
        bool HasHolidays() const { return Day() / 7 % 26 / 3 == 3; }  // three weeks, twice a year, with much time for games
        bool JustPlays() const { return Seed % 6 == 0; }              // some levels every evening, and nothing else
        bool NeverCloses() const { return Seed % 12 == 6; }           // ... in a game that is never ended
        FIELDS(Seed, Days, Sittings, Levels, FromLevels, FromBreaks, Born, Now, ClockError, Phone, Met, Faults, Steps, Taps,
               Gains, Owed, Copies, Daily)
    } Life;

private:
    enum class Return { None, FromLevel, FromBreak };

    void MeetPages();

    std::string folder_;
    int listener_;
    std::vector<UI::Core::UIType> open_, newPages_;
    bool isHome_ = false;
    Return return_ = Return::None;
    std::vector<std::string> popUps_;  // since the return
    std::mutex mutex_;                 // guards the next two
    std::vector<std::string> errors_;
    std::deque<std::string> log_;  // the last lines, and the steps between them
};

}  // namespace Game
