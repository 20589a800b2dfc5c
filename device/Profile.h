#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Fields.h"
#include "engine/base/OrderedMap.h"

// What kind of phone the game finds, and how people and services answer it when
// nobody is there to click. The game comes with one (content/settings/Phone.json);
// phone.json in the data directory changes single members of it:
//
//   { "country": "DE", "notchHeight": 90, "purchase": { "outcome": "cancel" } }
namespace Device {

// How one kind of question ends: after so many seconds, with one of the words given at its member.
struct Answer {
    float delay = 0.2f;
    std::string outcome;
    FIELDS(delay, outcome)
};

struct Profile {
    int screenWidth = 1080;  // pixels
    int screenHeight = 1920;
    int notchHeight = 0;
    float dotsPerInch = 330;  // a screen of 7 inches and more would be a tablet
    int androidLevel = 33;    // below 28: simple graphics
    int memoryMegabytes = 6144;
    std::string model = "Dusk One";
    std::string country = "US";
    std::string language;  // "de"; empty: that of whoever starts the phone
    std::string applicationId = "com.quillon.rarara";
    std::string applicationVersion = "1.0.0";
    bool reachable = true;
    bool hasAmplitudeControl = true;

    // Where the install came from, as the attribution service tells it; empty: it never answers.
    Engine::OrderedMap<std::string, std::string> attribution;
    // Tags of the player; what is missing is "UNKNOWN".
    std::string mediaSourceTag = "Organic", optCateTag = "UNKNOWN", optTag = "UNKNOWN", adValueTag = "UNKNOWN";
    std::string groupId = "100";  // of the experiments
    Engine::OrderedMap<std::string, std::int64_t> experiments;
    Engine::OrderedMap<std::string, double> prices;  // by product, in dollars
    double usualPrice = 0.99;

    bool hasAds = true;
    bool mayNotify = true;
    std::string openedNotification;  // its id: the game was started by a tap on it

    Answer rewardedAd{1, "watched"};     // watched, skipped; fail: it never begins, broken: it begins; silent: nothing is heard
    Answer interstitial{1, "closed"};    // closed, fail, broken, silent
    Answer purchase{1, "buy"};           // buy, cancel, pending, or the code of an error: "6"
    float pendingPurchaseSeconds = 60;   // until it is paid after all
    Answer review{0.5f, "reviewed"};     // reviewed, fail
    Answer permission{0.5f, "allow"};    // allow, refuse, fail
    Answer socialLogin{0.5f, "accept"};  // accept, cancel, fail
    Answer backend{0.2f, "answer"};      // answer, fail
    Answer webView{1, "play"};           // play: by the player; win, skip, back: it ends so by itself; fail: it does not load
    int unreadReplies = 0;               // from customer support

    std::string socialUser = "Robin";  // who signs in to the social network
    // Where the pretended server keeps accounts, saves and news, below the data directory or anywhere: two phones that
    // name the same folder share them. Empty: Phone/Server.
    std::string serverFolder;

    FIELDS(screenWidth, screenHeight, notchHeight, dotsPerInch, androidLevel, memoryMegabytes, model, country, language,
           applicationId, applicationVersion, reachable, hasAmplitudeControl, attribution, mediaSourceTag, optCateTag, optTag,
           adValueTag, groupId, experiments, prices, usualPrice, hasAds, mayNotify, openedNotification, rewardedAd, interstitial,
           purchase, pendingPurchaseSeconds, review, permission, socialLogin, backend, webView, unreadReplies, socialUser,
           serverFolder)

    static Profile& Current();
    // The usual phone, after a log line, when the player's file cannot be understood or names no phone.
    static Profile Read();
};

}  // namespace Device
