/*
 * Turns the step from an old number to a new one into events whose names carry the milestone.
 * Levels, ads and wins go through Way, which finds the marks passed in between, so a jump over
 * several marks sends them all and standing still sends nothing. The calls must join up, each
 * starting from the number where the last one ended: a gap loses marks and an overlap sends them
 * twice. The game count and the won level look at the current level instead.
 */
#include "analytics/Milestones.h"

#include <fmt/format.h>

#include <string>
#include <string_view>

#include "analytics/AnalyzeMgr.h"
#include "core/locale/LocaleManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/CommonData.h"
#include "device/services/Identity.h"
#include "play/model/GameDataManager.h"
#include "progress/record/AnalyzeDataManager.h"

namespace Platform::Analyze {
namespace {

using enum AnalyzeMgr::AnalyticsPlatform;

constexpr auto WithAttribution = Varnholt | Firebase | AppsFlyer;
constexpr auto WithFirebase = Varnholt | Firebase;

// Counted from the install: the first three days, and the first seven.
constexpr int ThreeDays = 2, SevenDays = 6;

int PlayDays() { return Store::StoreRoot::Inst->Common.PlayDays; }
// This goes by LiveDays, while the limits of three and seven days are compared with PlayDays.
bool IsFirstDay() { return Store::StoreRoot::Inst->Common.LiveDays <= 1; }

using Locale::LocaleManager;

void Send(const std::string& name, AnalyzeMgr::AnalyticsPlatform platform = All) { AnalyzeMgr::SendEvent(name, {}, platform); }

// Numbers are passed on the way from old to new.
struct Way {
    int from, to;
    // The old number is left out and the new one counts, so a mark belongs to the step that
    // reaches it: 99 to 100 crosses 100, and 100 to 101 does not.
    bool Crosses(int mark) const { return from < mark && mark <= to; }
    // How many multiples of the step lie on the way: from 74 to 150 by 75 it is 2 - 0 = 2, from 75
    // to 149 it is 1 - 1 = 0.
    int Steps(int step) const { return to / step - from / step; }
};

void SendSteps(const Way& way, int step, const char* name, AnalyzeMgr::AnalyticsPlatform platform) {
    // One event for each multiple, so passing two of them sends the same name twice. A number that
    // went down gives a negative count, and nothing is sent.
    for (int i = way.Steps(step); i > 0; --i) Send(name, platform);
}

void SendLevel100() {
    struct {
        const char *country, *name;
        AnalyzeMgr::AnalyticsPlatform platform;
    } constexpr Countries[] = {
        {"US", "us", WithAttribution}, {"DE", "de", WithAttribution}, {"FR", "fr", WithAttribution},
        {"GB", "uk", WithAttribution}, {"AU", "au", WithFirebase},    {"CA", "ca", WithFirebase},
    };
    if (LocaleManager::IsNotInIrIqSy()) Send("zqt_7r_level_100");
    Device::SocialNetwork::Instance().LogEvent("fb_mobile_level_achieved");
    // A country outside the list gets no event of its own. The ending is not always the country's
    // code: GB sends zqt_7r_level_100_uk.
    for (const auto& [country, name, platform] : Countries) {
        if (LocaleManager::GetCountry() == country) Send(fmt::format("zqt_7r_level_100_{}", name), platform);
    }
}

}  // namespace

void Milestones::SendLevelZqtEvent(int oldLevel, int newLevel) {
    if (PlayDays() > SevenDays) return;
    Way way{oldLevel, newLevel};
    if (way.Crosses(100)) SendLevel100();
    for (int level : {130, 180, 300}) {
        if (way.Crosses(level)) Send(fmt::format("zqt_7r_level_{}", level));
    }
    SendSteps(way, 75, "zqt_7r_level_75_every", All);
    if (LocaleManager::IsInUs()) {
        SendSteps(way, 100, "zqt_7r_level_100_every_us", WithAttribution);
        SendSteps(way, 150, "zqt_7r_level_150_every_us", WithAttribution);
        SendSteps(way, 200, "zqt_7r_level_200_every_us", WithFirebase);
    }
    // From here on the limits narrow, to three days and then to the first day. An event meant for
    // all seven days has to stand above this return.
    if (PlayDays() > ThreeDays) return;
    SendSteps(way, 60, "zqt_3r_level_60_every", All);
    if (!way.Crosses(25) || !IsFirstDay()) return;
    Send("zqt_1r_level_25");
    if (LocaleManager::IsInUs()) Send("zqt_1r_level_25_us", WithFirebase);
}

void Milestones::SendInterZqtEvent(int oldCount, int newCount) {
    if (PlayDays() > SevenDays) return;
    Way way{oldCount, newCount};
    // The order of the marks only sets the order of sending: from 5 to 10 ads, 7 goes out and then
    // 10.
    for (int count : {40, 60, 100, 7, 10}) {
        if (way.Crosses(count)) Send(fmt::format("zqt_7r_inter_{}", count));
    }
    if (way.Crosses(5) && PlayDays() <= ThreeDays) Send("zqt_3r_inter_5");
}

void Milestones::SendZqtGameCount() {
    constexpr int Level = 20;
    const auto& game = *Data::Play::Game::GameDataManager::Instance();
    // The second condition on the level leaves out a player who has been further and plays level
    // 20 again.
    if (IsFirstDay() && game.LevelId == Level && game.MaxLevelId <= Level) Send("zqt_1r_count_20");
}

void Milestones::Send2RWinEvent() {
    if (PlayDays() > ThreeDays) return;
    // From the total noted in Local to the total in the save. Until Local is brought up to date,
    // another call would send the same marks again.
    Way wins{Data::Analyze::AnalyzeDataManager::Instance()->Local.TotalWinCountGameStart,
             Store::StoreRoot::Inst->Analyze.TotalWinCount};
    for (int count : {20, 25, 30, 35, 40}) {
        // Only the mark 40 depends on the country here; 20 to 35 go out everywhere.
        if (wins.Crosses(count) && (count < 40 || LocaleManager::IsNotInIrIqSy())) Send(fmt::format("zqt_3r_win_{}", count));
    }
    if (wins.Crosses(40) && LocaleManager::IsInUs()) Send("zqt_3r_win_40_us", WithAttribution);
    if (!wins.Crosses(53)) return;
    if (LocaleManager::IsNotInIrIqSy()) Send("zqt_3r_win_53", WithAttribution);
    if (LocaleManager::IsInUs()) Send("zqt_3r_win_53_us", WithAttribution);
}

void Milestones::SendZqtGameWin() {
    const auto& game = *Data::Play::Game::GameDataManager::Instance();
    int level = game.LevelId;
    if (IsFirstDay()) {
        // This return also skips the levels 50 and 60 below. After the first day those two go by
        // the number of the level alone.
        if (level < game.MaxLevelId) return;  // an old one, played again
        if (level == 24 || level == 34 || level == 55) Send(fmt::format("zqt_1r_win_{}", level));
    }
    if (level == 50 && PlayDays() <= ThreeDays) Send("zqt_3r_level_50");
    if (level == 60 && PlayDays() <= SevenDays) Send("zqt_7r_level_60");
}

}  // namespace Platform::Analyze
