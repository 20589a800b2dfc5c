/*
 * Leads events through their lives: rounds, offers, gift windows, the treasure and the weekly
 * contest appear, run, end and go while days pass, the game restarts or the clock is wrong. The
 * fixture drives this: AddRound and Add fill the tables, Unlock opens a kind to the player,
 * StartGame begins, and Open, PassDays, LeaveOpen, JumpTo and SaveAndRestart move things on. What
 * is checked is mainly the state: WaitGuideStart until the player has seen the start, then
 * Opening, then WaitGuideEnd until the result was seen, and None when there is nothing.
 */
#include "core/store/records/ActivityData.h"
#include "core/store/records/CommonData.h"
#include "core/store/records/FriendsTreasureData.h"
#include "core/store/records/UnicornRaceData.h"
#include "engine/base/Enum.h"
#include "events/activity/ActivityBase.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/ActivityDefine.h"
#include "events/activity/LiveEvent.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "events/contest/WeeklyRankHandler.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"
#include "progress/shop/Offers.h"
#include "tests/events/EventTest.h"
#include "tests/events/RunningEvent.h"

using Engine::DateTime;
using testing::ElementsAre;
using enum Data::Activity::ActivityType;

namespace {

// It is the 10th of May 2026, a Sunday, at noon.
class ActivityTest : public EventTest {};

}  // namespace

TEST_F(ActivityTest, ARoundOpensRunsAndLeavesWhenItsResultWasSeen) {
    // Days are counted from the start of May 2026. It is the 10th, so PassDays(3) leads to the
    // 13th, well inside round 1.
    AddRound(1, Race, 11, 17);
    AddRound(2, Race, 25, 31);
    StartGame();
    PassDays(3);
    EXPECT_EQ(State(Race), None) << "it is not open to the player";

    Unlock(Race);
    EXPECT_EQ(State(Race), WaitGuideStart);
    Open(Race);
    SaveAndRestart();
    EXPECT_EQ(State(Race), Opening);

    // The 13th plus 5 is the 18th, a day after the end of round 1. The result waits to be seen,
    // and the restart then takes the event away.
    PassDays(5);
    EXPECT_EQ(State(Race), WaitGuideEnd) << "until its icon leaves the map";
    SaveAndRestart();
    EXPECT_EQ(State(Race), None);
    PassDays(7);
    EXPECT_EQ(Event(Race)->TableId, 2);

    Open(Race);
    LeaveOpen(8);
    EXPECT_EQ(State(Race), None) << "the game was open, and nobody has looked";
}

TEST_F(ActivityTest, OnlyARoundThatCanStillBeJoinedIsFound) {
    struct Case {
        const char* what;
        DateTime now;
        int round;
    };
    // The day numbers run on past May: round 7 begins on day 70, the 9th of July, takes nobody in
    // after day 75 and ends on day 77. So the 10th of July finds it, while the 16th leads on to
    // round 8 of the 19th.
    for (int id = 1; id <= 12; ++id) AddRound(id, Race, id * 10, id * 10 + 7).DeadLine = Date(id * 10 + 5);
    for (const Case& each : {Case{"before the first", {2026, 5, 1}, 1}, Case{"in its time", {2026, 7, 10}, 7},
                             Case{"too late to join", {2026, 7, 16}, 8}, Case{"between two", {2026, 7, 18}, 8},
                             Case{"after the last", {2027, 1, 1}, 0}}) {
        SetTime(each.now);
        StartGame();
        Unlock(Race);
        // A round in its time is the event itself, one still to come sits in WaitOpen. Both places
        // are asked, and 0 means neither has one.
        int found = Event(Race) ? Event(Race)->TableId : 0;
        for (const auto& waiting : Data::Activity::ActivityDataManager::Instance()->WaitOpen.Events()) found = waiting->TableId;
        EXPECT_EQ(found, each.round) << each.what;
        Restart();  // without a save: nothing of it is left
    }
}

TEST_F(ActivityTest, TheFirstRoundOfTheNextOneKeepsItsIcon) {
    std::vector<std::string> map;
    // Makes a listener that notes its name with + for shown and - for hidden, so that all messages
    // end up in one list in the order they were sent.
    auto note = [&](const char* what) {
        return [&map, what](bool isShown) { map.push_back(what + std::string(isShown ? "+" : "-")); };
    };
    Message::Messager::Add(Message::MessageCmd::InitUnicornRace, Engine::Delegate<void(bool)>(note("icon")));
    Message::Messager::Add(Message::MessageCmd::ActivityStart,
                           Engine::Delegate<void(ActivityType)>([&](ActivityType) { map.push_back("start"); }));
    // The icon of round 1 stays until the 12th, when round 2 begins. On the 13th the old icon has
    // to go and the new round has to start, both at once.
    AddRound(1, Race, 9, 11).IconTime = Date(12);
    AddRound(2, Race, 12, 20);
    Unlock(Race);
    StartGame();
    Open(Race);
    PassDays(3);
    // The order matters: an "icon-" after the second "start" would hide the icon of the round that
    // has just begun.
    EXPECT_THAT(map, ElementsAre("start", "icon-", "start"));
}

TEST_F(ActivityTest, NobodyWaitsForAWeekWithoutThePlayer) {
    Add<Config::ConfRankReward>(1).Reward = {10001, 1};
    Add<Config::ConfItemGroup>(10001).Reward = {{20, 1}};
    Unlock(WeeklyRank);
    StartGame();
    EXPECT_EQ(Event(WeeklyRank)->StartTime, DateTime(2026, 5, 10).SecondsSince1970());
    // The contest is opened but not prepared, so no result is owed when the week is over, and the
    // next week takes its place.
    Open(WeeklyRank);
    PassDays(7);
    EXPECT_EQ(State(WeeklyRank), WaitGuideStart) << "the next week has begun";
    EXPECT_EQ(Saved().WeeklyRank.GoldTotal, 0);

    // Once it is prepared, a result is owed, and it outlasts 30 days and a restart. The click
    // settles it and leads to the current week, which began on Sunday the 14th of June, not to one
    // of those between.
    Handler::WeeklyRankHandler::DealWeeklyRankPrepare();
    PassDays(30);
    SaveAndRestart();
    EXPECT_EQ(State(WeeklyRank), WaitGuideEnd) << "its result was not seen";
    Handler::WeeklyRankHandler::DealClickMainBtn();
    EXPECT_EQ(Event(WeeklyRank)->StartTime, DateTime(2026, 6, 14).SecondsSince1970());
}

TEST_F(ActivityTest, AnOfferRunsForItsDaysOnly) {
    auto& offer = Add<Config::ConfEasterOffer>(1);
    offer.StartTime = Date(11);
    offer.EndTime = Date(14);
    StartGame();
    EXPECT_EQ(State(EasterOffer), None);
    PassDays(1);
    EXPECT_EQ(State(EasterOffer), Opening);
    // This is noon on the 14th, already past EndTime: the 13th was the last day.
    PassDays(3);
    EXPECT_EQ(State(EasterOffer), None);
}

TEST_F(ActivityTest, WhatIsLeftOfRetiredAndUnknownEventsGoes) {
    // Puts a record straight into the saved data, whatever the calendar says. It ends in 2040, so
    // that its age is no reason to remove it.
    auto save = [&](ActivityType type, ActivityState state, int tableId = 0) {
        auto event = Pool::Make<OneActivityData>();
        event->Type = type;
        event->State = state;
        event->TableId = tableId;
        event->EndTime = DateTime(2040, 1, 1).SecondsSince1970();
        Saved().Activity.SimpleActivityData->Set(type, event);
    };
    save(Miner, Opening);
    save(DreamMiner, WaitGuideStart, 77);  // a round that the calendar does not have
    save(Race, WaitOpen);                  // never saved by this game
    save(JigsawPuzzle, End);
    save(static_cast<ActivityType>(40), Opening);
    auto pet = Pool::Make<Data::Activity::PetActivityData>();
    pet->State = Opening;
    (*Saved().Activity.FeedActivityData)[3] = pet;
    auto unknown = Pool::Make<Data::Activity::PetActivityData>();
    unknown->Id = 4;
    unknown->Type = static_cast<ActivityType>(40);
    (*Saved().Activity.FeedActivityData)[4] = unknown;
    // The second restart saves and loads what the first one left, so a leftover that is written
    // back would show up.
    SaveAndRestart();
    SaveAndRestart();
    EXPECT_TRUE(Saved().Activity.SimpleActivityData->IsEmpty());
    EXPECT_TRUE(Saved().Activity.FeedActivityData->IsEmpty());
}

// One without its record would never be open to a player.
TEST_F(ActivityTest, EveryKindThatComesIsAnEventOrAnOffer) {
    for (int kind = 0; kind < static_cast<int>(ActivityType::Length); ++kind) {
        auto type = static_cast<ActivityType>(kind);
        // The mode is used without a null check, so every kind below Length needs one, even a kind
        // that cannot open.
        if (!Data::Activity::ActivityDefine::GetActivityMode(type)->CanOpen()) continue;
        bool isOffer = std::ranges::find(Data::Shop::Offers(), type, &Data::Shop::Offer::Event) != Data::Shop::Offers().end();
        EXPECT_TRUE(isOffer || Data::Activity::FindLiveEvent(type)) << "LiveEvent.cpp lacks " << Engine::EnumName(type);
    }
}

// Its start page may have been left open for days.
TEST_F(ActivityTest, OnlyARunningEventCanBeJoined) {
    // The race keeps a state of its own beside its record, and it has to be waiting before it can
    // be joined.
    Saved().UnicornRace.State = Data::UnicornRace::RaceState::WaitOpen;
    for (const auto* event : Data::Activity::LiveEvents()) {
        if (!event->Join) continue;
        OneActivityData& record = RunEvent(event->Type);
        record.State = WaitGuideEnd;
        // Both have to be false: an event that has ended refuses, and the refused player is not
        // counted as joined either. Only the record's State differs between the two tries.
        EXPECT_FALSE(event->Join() || event->IsJoined()) << Engine::EnumName(event->Type);
        record.State = Opening;
        EXPECT_TRUE(event->Join() && event->IsJoined()) << Engine::EnumName(event->Type);
    }
}

TEST_F(ActivityTest, ATreasureThatWasNeverSeenComesAgain) {
    Unlock(FriendsTreasure);
    StartGame();
    EXPECT_EQ(State(FriendsTreasure), WaitGuideStart);
    SetTime(DateTime(2026, 5, 30, 1));
    SaveAndRestart();
    EXPECT_EQ(State(FriendsTreasure), WaitGuideStart);
    // Two hours back, over midnight, and the treasure can still be opened. From here on it counts
    // as seen, so the next 30 days end it for good.
    JumpTo(DateTime(2026, 5, 29, 23));
    Open(FriendsTreasure);
    PassDays(30);
    SaveAndRestart();
    EXPECT_EQ(State(FriendsTreasure), None) << "it comes once";
}

TEST_F(ActivityTest, NobodyIsInvitedToWhatEndedWhileTheGameWasOpen) {
    AddRound(1, Race, 10, 20).DeadLine = Date(14);
    AddRound(2, Race, 25, 31);
    for (ActivityType type : {Race, FriendsTreasure, WeeklyRank}) Unlock(type);
    StartGame();
    // The 15th lies between the deadline and the end: the round still runs, but takes nobody in.
    LeaveOpen(5);
    EXPECT_EQ(State(Race), None) << "it is too late to join";
    EXPECT_EQ(State(FriendsTreasure), WaitGuideStart);
    // It is Sunday the 17th. The start times prove that these are new ones, not the old ones left
    // standing.
    LeaveOpen(2);
    for (ActivityType type : {FriendsTreasure, WeeklyRank}) {
        ASSERT_EQ(State(type), WaitGuideStart) << "it comes again";
        EXPECT_EQ(Event(type)->StartTime, DateTime(2026, 5, 17).SecondsSince1970());
    }
    LeaveOpen(9);
    EXPECT_EQ(Event(Race)->TableId, 2);
}

TEST_F(ActivityTest, WhatBeginsWhileTheGameIsOpenIsNotMissed) {
    auto& offer = Add<Config::ConfEasterOffer>(1);
    offer.StartTime = Date(15);
    offer.EndTime = Date(18);
    auto& gift = Add<Config::ConfMagicGiftCommon>(0);
    // Weekdays count from Sunday as 0, so 3 and 5 are Wednesday the 13th and Friday the 15th.
    gift.DayOfWeekGroup = {3, 5};
    gift.EndTime = 24;
    Unlock(MagicGift);
    StartGame();
    std::string days;
    // Each day is looked at on its own, the gift before the offer, hence "g15o15". The offer ends
    // as the 18th begins, so "o17" is its last.
    for (int day = 11; day <= 19; ++day) {
        LeaveOpen(1);
        if (State(MagicGift) == Opening) days += "g" + std::to_string(day);
        if (State(EasterOffer) == Opening) days += "o" + std::to_string(day);
    }
    EXPECT_EQ(days, "g13g15o15o16o17");
}

// --- clocks

TEST_F(ActivityTest, WhoTravelsWestKeepsWhatRuns) {
    AddRound(1, Race, 10, 17);
    Unlock(Race);
    StartGame();
    Open(Race);
    // The clock now stands six hours before the round begins. A start that lies so little ahead
    // must not end what the player has opened.
    JumpTo(DateTime(2026, 5, 9, 18));
    EXPECT_EQ(State(Race), Opening);
    SaveAndRestart();
    EXPECT_EQ(State(Race), Opening);
}

TEST_F(ActivityTest, ARoundIsBackWithTheRightClock) {
    AddRound(1, Race, 10, 17);
    // Day 3650 is the 27th of April 2036, and the round ends on the 4th of May.
    AddRound(2, Race, 365 * 10, 365 * 10 + 7);
    Unlock(Race);
    StartGame();
    Open(Race);
    JumpTo(DateTime(2036, 4, 30));  // in the middle of the second round
    EXPECT_EQ(Event(Race)->TableId, 2);
    Open(Race);
    // Seen from 2026, the opened round lies ten years ahead. It is dropped for round 1, which has
    // to be started anew although it was opened before.
    JumpTo(DateTime(2026, 5, 12));
    ASSERT_EQ(State(Race), WaitGuideStart) << "the second one would run for ten years";
    EXPECT_EQ(Event(Race)->TableId, 1);
}

TEST_F(ActivityTest, ATreasureOutlivesAClockThatLostItsDate) {
    Unlock(FriendsTreasure);
    StartGame();
    Open(FriendsTreasure);
    Saved().FriendsTreasure.HasClaimCount = 3;
    Saved().Common.InstallTime = DateTime(2026, 1, 10);
    // Two of the dates lie before the installation. The third lies after it, so a comparison with
    // InstallTime alone would not show that it is wrong.
    for (DateTime wrong : {DateTime(1970, 1, 2), DateTime(2020, 1, 1), DateTime(2026, 2, 5)}) {
        SetTime(wrong);
        // The second restart saves what the game made of the wrong date, and the claims have to
        // outlast that as well.
        SaveAndRestart();
        SaveAndRestart();
        EXPECT_EQ(State(FriendsTreasure), None);
        SetTime(DateTime(2026, 5, 11, 9));
        SaveAndRestart();
        EXPECT_EQ(Saved().FriendsTreasure.HasClaimCount, 3);
        // Opened again, so that the next wrong date also meets a running treasure.
        Open(FriendsTreasure);
    }
}

TEST_F(ActivityTest, ATreasureWaitsADayForAClockThatWasSetRight) {
    SetTime(DateTime(2027, 3, 10, 10));
    Saved().Common.InstallTime = DateTime(2027, 3, 10);
    StartGame();
    // Now the installation lies a year in the future. The treasure holds back on this day and
    // comes on the next.
    SetTime(DateTime(2026, 3, 10, 10));
    SaveAndRestart();
    Unlock(FriendsTreasure);
    EXPECT_EQ(State(FriendsTreasure), None);
    PassDays(1);
    EXPECT_EQ(State(FriendsTreasure), WaitGuideStart);
}

TEST_F(ActivityTest, AWindowThatWasSleptThroughDoesNotOpen) {
    auto& gift = Add<Config::ConfMagicGiftCommon>(0);
    gift.DayOfWeekGroup = {0};
    gift.StartTime = 14;
    gift.EndTime = 20;
    Unlock(MagicGift);
    StartGame();
    // Half a day after noon is midnight: the window from 14 to 20 has come and gone without a look
    // at the game.
    PassDays(0.5);
    EXPECT_EQ(State(MagicGift), None);
}

// --- the jigsaw's close

TEST_F(ActivityTest, ARunningJigsawCannotBeClosed) {
    for (int piece : {21, 22}) Add<Config::ConfItem>(piece).Max = 99;
    AddRound(1, JigsawPuzzle, 10, 17);
    // The race runs beside the jigsaw to show that closing the one leaves the other alone.
    AddRound(2, Race, 10, 17);
    Unlock(JigsawPuzzle);
    Unlock(Race);
    StartGame();
    Open(JigsawPuzzle);
    Open(Race);
    Handler::JigsawPuzzleHandler::CloseActivity();
    EXPECT_EQ(State(JigsawPuzzle), Opening);
    PassDays(8);
    Handler::JigsawPuzzleHandler::CloseActivity();
    EXPECT_EQ(State(JigsawPuzzle), None);
    EXPECT_EQ(State(Race), WaitGuideEnd);
}
