/*
 * Checks what the game reports to analytics and when it keeps quiet. The fixture listens to the
 * simulated phone's events and keeps each one twice, as the whole JSON line and as its name. Tests
 * set up the save, the tables or the country, call AnalyzeMgr or Milestones directly and then
 * compare the names or a piece of the last line. The final test works on the event log alone and
 * reads its file.
 */
#include <filesystem>

#include "analytics/AFConversionDataListener.h"
#include "analytics/AnalyzeMgr.h"
#include "analytics/Milestones.h"
#include "autoplay/ReportCheck.h"
#include "core/store/records/CommonData.h"
#include "core/store/records/DreamAlbumData.h"
#include "device/Calls.h"
#include "device/EventLog.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include "tests/progress/ProgressTest.h"

using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::Milestones;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// Hears what the game reports, by name.
class ReportTest : public ProgressTest {
protected:
    ReportTest() {
        Device::AddAnalytics();
        Device::OnEvent.Add({this, &ReportTest::Hear});
    }
    // The listener points to this object, so it must be gone before the object is. The pair has to
    // be the same as the one that was added.
    ~ReportTest() override { Device::OnEvent.Remove({this, &ReportTest::Hear}); }

    void Hear(const std::string& line) {
        lines.push_back(line);
        names.push_back(Engine::Json::Parse(line).Find("name")->ToText());
    }
    // Empties the list, so each check sees just the names since the one before. The whole lines
    // stay.
    std::vector<std::string> Names() { return std::exchange(names, {}); }

    std::vector<std::string> lines, names;
};

}  // namespace

TEST_F(ReportTest, MilestonesHangOnCountryAndDays) {
    auto& days = Saved().Common;
    // A milestone lies between two values: going from 99 to 100 reaches level 100.
    auto levels = [&](const char* country, int playDays, int liveDays, int from, int to) {
        Device::Profile::Current().country = country;
        days.PlayDays = playDays;
        days.LiveDays = liveDays;
        Milestones::SendLevelZqtEvent(from, to);
        return Names();
    };
    EXPECT_THAT(levels("US", 3, 4, 99, 100), ElementsAre("zqt_7r_level_100", "zqt_7r_level_100_us", "zqt_7r_level_100_every_us"));
    EXPECT_THAT(levels("IR", 3, 4, 99, 100), IsEmpty());
    // Play days count from 0, so 6 is the last day for the names with 7r, and 0 the last for those
    // with 1r.
    EXPECT_THAT(levels("US", 7, 8, 99, 100), IsEmpty());
    // Two, from the calls for US and IR on day 3; the one on day 7 adds none. Lines is another
    // list than the fixture's own lines.
    EXPECT_EQ(std::exchange(Lines, {}).size(), 2u);  // the social network hears of level 100 everywhere, in the first week
    EXPECT_THAT(levels("DE", 6, 7, 149, 150), ElementsAre("zqt_7r_level_75_every"));
    EXPECT_THAT(levels("US", 0, 1, 24, 25), ElementsAre("zqt_1r_level_25", "zqt_1r_level_25_us"));
    EXPECT_THAT(levels("US", 1, 2, 24, 25), IsEmpty());

    // Country and days are still those of the last call, so one play day. From 4 to 8 both 5 and 7
    // are reached, and each has its own name.
    Milestones::SendInterZqtEvent(4, 8);
    EXPECT_THAT(Names(), ElementsAre("zqt_7r_inter_7", "zqt_3r_inter_5"));
}

TEST_F(ReportTest, ReportsSayWhatTheyShouldAndNothingOfWhatIsMissing) {
    using namespace Platform::Analyze;
    ReportCheck check;
    AnalyzeMgr::SendNewItemChangeEvent(NewItemChange::TypeEnum::TypeReward, NewItemChange::TimingEnum::TimingWin, 12, 3, 0,
                                       NewItemChange::SourceEnum::SourceGet, NewItemChange::EventTypeEnum::EventTypeNone);
    // Item 12 is reported as 1, the coins that it is paid out as.
    EXPECT_THAT(lines.back(), HasSubstr(R"("item_id":"1","item_number":3)"));
    AnalyzeMgr::SendQuestionnaireShow(3, 7, 2);
    EXPECT_THAT(lines.back(), HasSubstr(R"("new_q_1":3,"new_q_2":1,"new_q_3":2)"));
    AnalyzeMgr::SendAdShowTimingEvent(AdShowTiming::PlacementEnum::PlacementCommonRewardAd,
                                      AdShowTiming::PlacementTypeEnum::PlacementTypeReward, "", "");
    EXPECT_THAT(lines.back(), Not(HasSubstr("position")));

    // No row, no product: nothing is sent.
    std::size_t sent = lines.size();
    AnalyzeMgr::SendQuestStart(77, 1);
    AnalyzeMgr::SendEventOrderPay("box", "1", OrderPay::OriginalSourceEnum::OriginalSourceMainScr,
                                  OrderPay::PayResultEnum::PayResultFail, "", OrderPay::BuySourceEnum::BuySourceShop, false);
    AnalyzeMgr::SendEventReview();
    // The list of lines is not emptied in between, so the same length means that no event came.
    EXPECT_EQ(lines.size(), sent);
}

TEST_F(ReportTest, TheAlbumIsToldByItsOpenGroups) {
    // Three groups with two cards each. The card numbers are made of group and place, such as 21
    // for the first card of group 2.
    for (int group : {1, 2, 3}) {
        Add<Config::ConfDreamAlbumGroup>(group);
        for (int place : {1, 2}) Add<Config::ConfDreamAlbumItem>(group * 10 + place).GroupId = group;
    }
    auto& album = Saved().DreamAlbum;
    for (auto [card, copies] : {std::pair(11, 1), {21, 2}, {22, 1}}) album.DreamAlbumPhotoBag->Set(card, copies);
    for (int group : {2, 1}) album.DreamAlbumGroupDict->Set(group, Data::DreamAlbum::DreamAlbumGroupState::Unlock);
    AnalyzeMgr::SendCardState(22, true);
    // Card progress counts copies: 1 + 2 + 1 = 4. Album progress counts different cards for each
    // open group in the order of the dictionary, so group 2 has 2 and group 1 has 1. Group 3 is
    // closed and leaves its place after the comma empty.
    EXPECT_THAT(lines.back(), HasSubstr(R"("card_progress":4,"album_progress":"2,1,","duplicate_id":-1)"));
    album.DreamAlbumGroupDict->Set(3, Data::DreamAlbum::DreamAlbumGroupState::Unlock);
    AnalyzeMgr::SendCardState(21, false);
    // Once open, group 3 shows 0 instead of an empty place. The card is not new this time, so its
    // number stands as the duplicate where -1 stood before.
    EXPECT_THAT(lines.back(), HasSubstr(R"("album_progress":"2,1,0","duplicate_id":21)"));
}

TEST_F(ReportTest, NothingIsWrittenBeforeThePlayerAgrees) {
    std::string file = Engine::Files::InData("Phone/Events.jsonl");
    for (bool agrees : {false, true}) {
        // What the last round or an earlier test wrote would otherwise look like something written
        // now.
        std::filesystem::remove(file);
        {
            // The log ends with this block, so the check below also covers what it might write at
            // its end.
            Device::EventLog log;
            log.Add("before");
            if (agrees) log.Agree();
            log.Add("after");
        }
        ASSERT_EQ(std::filesystem::exists(file), agrees);
    }
    // What was added before the agreement is kept back until then, and comes first in the file.
    EXPECT_EQ(Engine::Files::Read(file), "before\nafter\n");
}
