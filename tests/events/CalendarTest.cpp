/*
 * Plays the calendar that the game really comes with. Some tests only read the tables: rounds
 * exist, can be joined, last for decades and bring the snowy jigsaw at Christmas. The long one
 * simulates a player over years of ordinary days, absences and wrong clocks, where PlayDay does
 * all he would do and ExpectNothingStuck looks for events past their time. Its measure is the bag:
 * every prize is made to be one item, so the number of items can be compared with the prizes
 * counted as won.
 */
#include <random>
#include <set>

#include "autoplay/HeadlessGame.h"
#include "core/resource/BundleManager.h"
#include "core/resource/ConfigManager.h"
#include "core/store/records/ActivityData.h"
#include "events/activity/ActivityDefine.h"
#include "events/activity/LiveEvent.h"
#include "events/activity/cases/RoundActivity.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "events/contest/WeeklyRankHandler.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/race/UnicornRaceHandler.h"
#include "play/flow/LogicManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "tests/events/EventTest.h"

using Data::Activity::ActivityDefine;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Data::UnicornRace::UnicornRaceDataManager;
using Data::WeeklyRank::WeeklyRankDataManager;
using Engine::Clock;
using Engine::DateTime;
using Handler::JigsawPuzzleHandler;
using Handler::UnicornRaceHandler;
using Handler::WeeklyRankHandler;
using enum Data::Activity::ActivityType;

namespace {

constexpr int Prize = 24;  // an item: every prize of race, contest and jigsaw is one of it here
constexpr int JigsawPiece = 21;

// The tables that the game comes with, and a player to whom everything is open.
class CalendarTest : public EventTest {
protected:
    CalendarTest() {
        Logic::HeadlessGame::LoadTables();
        // Replaces the contents of the loaded prize groups by a single item each, which lets
        // PrizesWon count wins instead of amounts.
        for (int group : {10008, 10031, 10032, 10033, 10034, 10035, 10036, 10037, 10038, 10039}) {
            Add<Config::ConfItemGroup>(group).Reward = {{Prize, 1}};
        }
        SetTime(DateTime(2026, 1, 5, 9));
        StartGame();
        for (ActivityType type : Unlocked) Unlock(type);
        SaveAndRestart();
    }
    ~CalendarTest() override {
        // The loaded tables are shared by the whole program, so they are dropped here and the next
        // test does not find them.
        Config::ConfigManager::Destroy();
        Bundle::Runtime::BundleManager::Destroy();
    }

    static constexpr ActivityType Unlocked[] = {Race,          DreamMiner, JigsawPuzzle,   MagicGift,
                                                FortuneFlower, WeeklyRank, FriendsTreasure};

    // All that a player does in a day: sees every pop-up, wins levels, takes what he has won.
    void PlayDay(int wins) {
        for (ActivityType type : Unlocked) {
            if (State(type) != WaitGuideStart) continue;
            // Names a round by its calendar id, or by its start time if it is not from the
            // calendar. A second start of the same pair means that it could be won twice.
            std::int64_t round = Event(type)->TableId > 0 ? Event(type)->TableId : Event(type)->StartTime;
            bool isNew = begun_.emplace(type, round).second;
            EXPECT_TRUE(isNew) << "round " << round << " of event " << static_cast<int>(type) << " opens twice";
            Open(type);
        }
        PlayRace(wins);
        PlayJigsaw(wins);
        PlayContest(wins);
    }

    // The saved totals cover race and contest. Finished pictures are counted by this class while
    // it plays.
    int PrizesWon() const {
        const auto& saved = Saved();
        return saved.UnicornRace.Top3CountTotal + saved.WeeklyRank.GoldTotal + saved.WeeklyRank.SilverTotal +
               saved.WeeklyRank.BronzeTotal + finishedPictures_;
    }

    void ExpectNothingStuck() {
        std::int64_t now = Clock::Now().SecondsSince1970(), day = 24 * 60 * 60;
        for (const auto& [type, event] : *Saved().Activity.SimpleActivityData) {
            // A start up to a day ahead is allowed, since the clock may have been set back a
            // little.
            bool isInTime = event->StartTime <= now + day && now <= event->EndTime;
            const auto* round = Config::ConfNormalCDActivity::Get(event->TableId);
            bool owesPrize = type == Race && UnicornRaceDataManager::Instance()->IsFinish();
            // An ended event may stay while its result waits: without limit if it has no round in
            // the calendar or if the race owes a prize, else until the icon's time is over.
            bool waitsForPlayer = event->State == WaitGuideEnd &&
                                  (!round || owesPrize || now <= DateTime::Parse(round->IconTime)->SecondsSince1970());
            EXPECT_TRUE(isInTime || waitsForPlayer) << "event " << static_cast<int>(type) << " is out of its time";
        }
    }

    std::set<std::pair<ActivityType, std::int64_t>> begun_;

private:
    void PlayRace(int wins) {
        auto& race = *UnicornRaceDataManager::Instance();
        UnicornRaceHandler::UpdateRobot();
        // The state is asked again after this call, since the check may change it, and progress is
        // for a running race only.
        if (State(Race) == Opening) UnicornRaceHandler::CheckActivityOpen();
        if (State(Race) == Opening) race.AddProcess(wins);
        // Now and then he forgets to take the prize.
        if (!race.IsFinish() || wins % 3 == 0) return;
        // The prize is given before the close, while the race still knows its round and rank.
        Logic::LogicManager::OnFinishRaceActivity(race.RaceId(), race.GetSelfRank(), true);
        UnicornRaceHandler::CloseActivityData();
    }

    void PlayJigsaw(int wins) {
        auto& jigsaw = *JigsawPuzzleDataMgr::Instance();
        if (!Event(JigsawPuzzle)) return;
        JigsawPuzzleHandler::TryOpenActivity();
        // Four wins make a piece, so a day brings 0 to 3 of them.
        if (jigsaw.IsOpening()) Data::Currency::CurrencyDataManager::Instance()->AddCurrency(JigsawPiece, wins / 4);
        bool had = jigsaw.IsGetReward();
        JigsawPuzzleHandler::GetFavoritePieces();
        // Counts the step from not rewarded to rewarded. A picture that had its reward before adds
        // nothing.
        finishedPictures_ += jigsaw.IsGetReward() && !had;
    }

    static void PlayContest(int wins) {
        // The click comes first, to settle a week that is over. Then the new one is prepared, and
        // only then can the wins count for it.
        WeeklyRankHandler::DealClickMainBtn();
        WeeklyRankHandler::DealWeeklyRankPrepare();
        if (State(WeeklyRank) == Opening) WeeklyRankDataManager::Instance()->AddProcess(wins);
    }

    int finishedPictures_ = 0;
};

}  // namespace

TEST_F(CalendarTest, EveryEventThatComesInRoundsHasSomeAndCanBeJoined) {
    for (int kind = 0; kind < static_cast<int>(ActivityType::Length); ++kind) {
        auto type = static_cast<ActivityType>(kind);
        // The cast is null for modes that do not come in rounds, and those need no calendar.
        if (!dynamic_cast<Logic::Activity::Case::RoundActivity*>(ActivityDefine::GetActivityMode(type))) continue;
        bool hasRounds = false;
        for (const auto& [id, round] : Config::ConfNormalCDActivity::Data) hasRounds |= round.Type == kind;
        EXPECT_TRUE(hasRounds) << "content/calendar/rounds.txt lacks " << Engine::EnumName(type);
        const auto* event = Data::Activity::FindLiveEvent(type);
        EXPECT_TRUE(event && event->Join) << "nobody can join " << Engine::EnumName(type) << ": its LiveEvent lacks Join";
    }
}

TEST_F(CalendarTest, ItDoesNotRunOut) {
    // The dates are compared as text, which works because they begin with the year, then month and
    // day. "9999" is later than all of them.
    std::string first = "9999", last;
    for (const auto& [id, round] : Config::ConfNormalCDActivity::Data) {
        first = std::min(first, round.StartTime);
        last = std::max(last, round.EndTime);
    }
    EXPECT_LE(first, "2025-01-01");
    EXPECT_GE(last, "2046-01-01");
}

TEST_F(CalendarTest, EveryChristmasHasTheSnowyJigsaw) {
    constexpr int Snow = 4;
    int snowy = 0;
    for (const auto& [id, round] : Config::ConfNormalCDActivity::Data) {
        if (round.Type != static_cast<int>(JigsawPuzzle) || round.Theme != Snow) continue;
        // For a round from 2025-12-20 to 2026-01-03 this is 2025-12-24, which lies between the two
        // as text as well, although the year changes.
        std::string christmasEve = round.StartTime.substr(0, 4) + "-12-24";
        EXPECT_TRUE(round.StartTime <= christmasEve && christmasEve < round.EndTime) << round.StartTime;
        ++snowy;
    }
    EXPECT_EQ(snowy, 2045 - 2025 + 1);
}

// Absences, restarts and a clock that is changed by years, forwards and back.
TEST_F(CalendarTest, YearsOfPlayLoseNothingAndGiveNothingTwice) {
    // The seed is fixed, so that a failure comes again on the next run.
    std::mt19937 chance(11);
    auto draw = [&](int from, int to) { return std::uniform_int_distribution(from, to)(chance); };
    for (DateTime end(2030, 1, 1); Clock::Now() < end;) {
        // Of a hundred turns about 70 let a day pass in the open game, 10 restart at once, 15 stay
        // away for up to 60 days and 5 set a clock wrong by up to 3000 days.
        int what = draw(1, 100);
        if (what <= 70) LeaveOpen(1);
        else if (what <= 80) SaveAndRestart();
        else if (what <= 95) SetTime(Clock::Now().AddDays(draw(1, 60))), SaveAndRestart();
        else {
            DateTime now = Clock::Now();
            JumpTo(now.AddDays(draw(-3000, 3000)));
            if (draw(0, 1)) SaveAndRestart();
            ExpectNothingStuck();
            JumpTo(now);
            begun_.clear();  // with the right clock they come back
        }
        PlayDay(draw(0, 12));
        ExpectNothingStuck();
        // The bag may be behind, as a forgotten race prize is still to be taken, but never ahead:
        // that would be a prize given twice.
        ASSERT_LE(Bag(Prize), PrizesWon());
        // The checks inside PlayDay do not end the loop, and one mistake would be reported for
        // years.
        if (HasFailure()) break;
    }
    PassDays(60);
    SaveAndRestart();
    // One win, because with a multiple of three he would forget the race's prize again.
    PlayDay(1);  // he takes what is left
    EXPECT_EQ(Bag(Prize), PrizesWon());
    // Both counts would also be equal if nothing had ever been won.
    EXPECT_GT(Bag(Prize), 50) << "he has hardly played";
}
