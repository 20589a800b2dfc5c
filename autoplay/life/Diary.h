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
    void Note(const std::string& step);                     // what the person does
    void Look();                                            // which pages are open, and what was logged
    void Fault(const std::string& fault);                   // one that was told is not told again
    void Log(std::string line);                             // beside what the game says
    int NewPages() { return std::exchange(newPages_, 0); }  // that have opened since it was asked last
    int Close() const;                                      // says what came of it all; the exit status of the program

    struct Gain {
        int Id = 0, Count = 0;
        std::string Reason;  // as the game has reported it, while its page is still awaited
        int Rests = 0;       // on the map, since it came
        FIELDS(Id, Count, Reason, Rests)
    };
    struct Life {
        int Seed = 1, Days = 14;
        int Sittings = 0, Levels = 0, PopUps = 0;  // the last: in one sitting, at most

        Engine::DateTime Born, Now;    // as they are, whatever the phone says
        int ClockError = 0;            // of the phone, minutes
        std::string Phone = "data";    // the one in the hand: the folder with its data
        std::vector<std::string> Met;  // pages, by their ids
        std::vector<std::string> Faults, Steps;
        Engine::OrderedMap<std::string, int> Taps;  // on each button
        std::vector<Gain> Gains;                    // items that came in and that no page has shown yet
        Engine::OrderedMap<std::string, int> Owed;  // purchases that have not come, and the sitting that saw them first
        int Day() const { return Now.DaysSince1970() - Born.DaysSince1970() + 1; }
        bool IsNew() const { return Sittings < 3; }                   // the game is: it is looked at again on the same day
        bool HasHolidays() const { return Day() / 7 % 26 / 3 == 3; }  // three weeks, twice a year, with much time for games
        FIELDS(Seed, Days, Sittings, Levels, PopUps, Born, Now, ClockError, Phone, Met, Faults, Steps, Taps, Gains, Owed)
    } Life;

private:
    void MeetPages();

    std::string folder_;
    int listener_;
    std::vector<UI::Core::UIType> open_;  // pages, as they were last seen
    int newPages_ = 0;
    std::mutex mutex_;  // guards the next two
    std::vector<std::string> errors_;
    std::deque<std::string> log_;  // the last lines, and the steps between them
};

}  // namespace Game
