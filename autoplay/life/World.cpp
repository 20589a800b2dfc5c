/*
 * Decides from a life's seed and its count of sittings when the next sitting is and what the phone
 * meets in it. PassTime moves the diary on: the true time, the clock's error and the phone in
 * hand. Arrange then reads these, draws the network and the outcomes, and hands them to the
 * phone's file, the current profile and the network layer. Both reseed the dice first, with
 * different numbers, so Arrange gives the same result however many draws PassTime made.
 */
#include "autoplay/life/World.h"

#include <utility>

#include "device/Profile.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/net/Http.h"
#include "engine/time/Clock.h"

namespace Game {

using namespace Engine;

namespace {

constexpr std::int64_t MsPerMinute = 60'000;

// Who it is: the phone for life, how often it is used to pay, at once or at the kiosk next door, and what else the game is played
// on, from which sitting. The first phone is the usual one.
struct Birth {
    const char* phone;
    // Together at most 90, as Arrange gives the rest of 90 to "cancel" and a fixed 10 to "6".
    int pays, paysLater;  // percent
    const char* tablet = nullptr;
    int tabletBought = 0;
};
constexpr Birth Births[] = {
    {"{}", 50, 25, R"({"screenWidth": 1536, "screenHeight": 2048, "dotsPerInch": 264})", 20},
    {R"({"country": "DE", "screenHeight": 2400, "notchHeight": 90})", 0, 0, "{}", 3},
    {R"({"country": "IN", "screenWidth": 720, "screenHeight": 1280,
         "attribution": {"af_status": "Non-organic", "campaign": "dusk_minigameH5_us"}})",
     0, 0},
    {R"({"country": "BR", "screenWidth": 1536, "screenHeight": 2048, "dotsPerInch": 264})", 5, 80},
    {R"({"country": "FR", "screenHeight": 2160, "androidLevel": 27, "memoryMegabytes": 2048})", 50, 25,
     R"({"country": "FR", "screenHeight": 2400, "notchHeight": 90})", 3},
};

// The game's next version: the sittings from which the server tells of it, and from which it is installed.
constexpr const char *Version = "1.2.0", *NextVersion = "1.3.0";
// Between sittings 40 and 69 the server already names 1.3.0 while the phone still runs 1.2.0.
constexpr int Announced = 40, Installed = 70;

// Four spans make a round of 48 sittings: the tablet is cut off in 12 to 23, the phone in 36 to
// 47, and neither in the other two. A life without a tablet has no such spans.
constexpr int OfflineFor = 12;  // sittings: of two phones one has no network then, and after that the other
constexpr const char *Phone = "data", *Tablet = "tablet";

// Seed 1 is the first birth, and with five of them seed 6 is the first again.
const Birth& BirthOf(const Diary& diary) { return Births[static_cast<std::size_t>(diary.Life.Seed - 1) % std::size(Births)]; }

bool HasTablet(const Diary& diary) {
    const Birth& birth = BirthOf(diary);
    return birth.tablet && diary.Life.Sittings >= birth.tabletBought && !diary.Life.JustPlays();
}

// The members of the phone that are not always the same.
struct Circumstances {
    std::string applicationVersion;
    bool reachable = true, mayNotify = true;
    Device::Answer rewardedAd, interstitial, purchase, review, permission, socialLogin, backend, webView;
    float pendingPurchaseSeconds = 0;
    int unreadReplies = 0;
    std::string serverFolder = "../server";
    FIELDS(applicationVersion, reachable, mayNotify, rewardedAd, interstitial, purchase, review, permission, socialLogin, backend,
           webView, pendingPurchaseSeconds, unreadReplies, serverFolder)
};

}  // namespace

// The error is in minutes and is added to the true time; PassTime takes it off again.
DateTime World::PhoneTime() const { return diary_.Life.Now.AddMs(diary_.Life.ClockError * MsPerMinute); }

bool World::PassTime(bool isLeftOpen) {
    auto& life = diary_.Life;
    // The clock runs on the phone's time. With an error of 120 minutes it shows 14:00 when it is
    // 12:00, so the old error must come off before a new one is drawn below.
    life.Now = Clock::Now().AddMs(-life.ClockError * MsPerMinute);
    ++life.Sittings;
    // The factor 2 leaves the odd number after each to Arrange. Neighbouring seeds lie 7919 apart,
    // so their numbers do not meet within the first 3958 sittings.
    dice_.Reseed(life.Seed * 7919 + life.Sittings * 2);
    // Such a life has one sitting a day, in the evening, and leaves here before the clock or the
    // phone can change.
    if (life.JustPlays()) {
        life.Now = life.Now.Date().AddDays(1).AddSeconds(dice_.Draw(19 * 3600, 22 * 3600));
        return life.Day() <= life.Days;
    }
    // Another sitting on the same day: begun before 20:00 and at most four hours later, it cannot
    // slip past midnight.
    if (life.Now.Hour() < 20 && (life.IsNew() || dice_.Happens(life.HasHolidays() ? 80 : 50))) {
        life.Now = life.Now.AddSeconds(dice_.Draw(1200, 4 * 3600));
    } else {
        // After a closed game the next sitting is tomorrow in 85 of 100 cases, in 2 to 4 days in
        // 12, and later in 3. After one left open these are 50, 40 and 10.
        int away = dice_.Happens(isLeftOpen ? 50 : 85) ? 1 : dice_.Happens(80) ? dice_.Draw(2, 4) : dice_.Draw(5, 25);
        life.Now = life.Now.Date().AddDays(away).AddSeconds(dice_.Draw(6 * 3600, 22 * 3600));
    }
    // Somebody travels, or cheats; most soon put it right.
    if (life.ClockError != 0 ? dice_.Happens(60) : dice_.Happens(5)) {
        // Half of the errors are whole hours, as between time zones, the others whole days: two
        // days are 2880 minutes.
        life.ClockError = life.ClockError != 0 ? 0 : dice_.Happens(50) ? dice_.Draw(-12, 12) * 60 : dice_.Draw(-3, 9) * 24 * 60;
        diary_.Note(fmt::format("the clock is wrong by {} minutes", life.ClockError));
    }
    life.Phone = HasTablet(diary_) && dice_.Happens(40) ? Tablet : Phone;
    return life.Day() <= life.Days;
}

void World::Arrange() {
    // The draws below depend on their order: one more in the middle changes all that follow it,
    // for every seed.
    dice_.Reseed(diary_.Life.Seed * 7919 + diary_.Life.Sittings * 2 + 1);
    Clock::SetNow(PhoneTime());
    Circumstances now;
    now.applicationVersion = diary_.Life.Sittings < Installed ? Version : NextVersion;
    bool isOnTablet = diary_.Life.Phone == Tablet;
    bool isCutOff = HasTablet(diary_) && (diary_.Life.Sittings / OfflineFor) % 4 == (isOnTablet ? 1 : 3);
    now.reachable = !isCutOff && dice_.Happens(90);
    now.mayNotify = dice_.Happens(80);
    // Values in braces are worked out from left to right, so the seconds are drawn before the
    // outcome.
    now.rewardedAd = {dice_.Happens(90) ? 1.0f : 8.0f,
                      Outcome({{"watched", 75}, {"skipped", 12}, {"fail", 7}, {"broken", 3}, {"silent", 3}})};
    now.interstitial = {1, Outcome({{"closed", 85}, {"fail", 9}, {"broken", 3}, {"silent", 3}})};
    const Birth& birth = BirthOf(diary_);
    now.purchase = {
        0.2f,
        Outcome({{"cancel", 90 - birth.pays - birth.paysLater}, {"buy", birth.pays}, {"pending", birth.paysLater}, {"6", 10}})};
    constexpr int Days = 3 * 24 * 3600;
    // Some late payments come within a minute and a half, so that a sitting can see them; the
    // others may take up to three days.
    now.pendingPurchaseSeconds = static_cast<float>(dice_.Happens(40) ? dice_.Draw(3, 90) : dice_.Draw(90, Days));
    now.review = {0.5f, Outcome({{"reviewed", 70}, {"fail", 30}})};
    now.permission = {0.5f, Outcome({{"allow", 60}, {"refuse", 40}})};
    now.socialLogin = {0.5f, Outcome({{"accept", 60}, {"cancel", 20}, {"fail", 20}})};
    now.backend = {dice_.Happens(80) ? 0.2f : 5.0f, Outcome({{"answer", 85}, {"fail", 15}})};
    now.webView = {1, Outcome({{"win", 40}, {"skip", 30}, {"back", 20}, {"fail", 10}})};
    now.unreadReplies = dice_.Happens(10) ? 1 : 0;
    std::string text = WriteJson(now);
    // The tablet's text is there whenever it is needed, as PassTime picks the tablet only if
    // HasTablet agrees.
    Json phone = Json::Parse(isOnTablet ? birth.tablet : birth.phone);
    const Json today = Json::Parse(text);
    // What the phone keeps for life comes first, and today's members are laid over it.
    for (const auto& [member, value] : *today.As<Json::Members>()) phone.Set(member, value);
    if (diary_.Life.Sittings < 2) phone.Set("attribution", Json::Parse("{}"));  // it takes a while to be found out
    Files::Write(fmt::format("{}/{}/phone.json", folder_, diary_.Life.Phone), phone.Text());
    if (diary_.Life.Sittings == Announced) {
        // Doubled braces are single ones in the result: {"MinVersion": "1.3.0"}.
        Files::Write(folder_ + "/server/VersionUpdate/manifest.json", fmt::format(R"({{"MinVersion": "{}"}})", NextVersion));
    }
    // Only today's members go to the profile, without the birth's country or screen.
    ReadJson(text, Device::Profile::Current());
    Http::SetReachable(now.reachable);
    diary_.Note(fmt::format("network {}, advertisements {} and {}, store {}, backend {}", now.reachable, now.rewardedAd.outcome,
                            now.interstitial.outcome, now.purchase.outcome, now.backend.outcome));
}

// Takes the shares off a lot from 1 to 100 until nothing is left. For an interstitial a lot of 90
// leaves 5 after "closed" and falls below zero at "fail". A share of 0 is never chosen, and if the
// shares make less than 100, the first outcome gets the rest.
const char* World::Outcome(std::initializer_list<std::pair<const char*, int>> lots) {
    int lot = dice_.Draw(1, 100);
    for (auto [outcome, percent] : lots) {
        lot -= percent;
        if (lot <= 0) return outcome;
    }
    return std::data(lots)->first;
}

}  // namespace Game
