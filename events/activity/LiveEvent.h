#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "analytics/Reports.h"
#include "core/message/MessageCmd.h"
#include "core/store/SavedEnums.h"
#include "engine/draw/Sprite.h"
#include "guide/GuideDefine.h"
#include "play/model/PlayTypes.h"
#include "ui/framework/PageArgs.h"
#include "ui/framework/UIType.h"
#include "ui/home/icon/GameLevelDefine.h"

namespace Data::Activity {

// All that others need to know of a timed event: one record for each, filled in the event's own
// folder (events/miner/MinerEvent.cpp) and listed in LiveEvent.cpp. The map, its pop-ups, the
// levels, the dialog before them and the downloads walk over the records. When the event comes
// and goes is up to its case (ActivityBase).
//
// What an event has not stays empty: the contest has a tab and no icon, the hat no page behind
// its start page.
struct LiveEvent {
    using Reports = Platform::Analyze::DlgShow;

    ActivityType Type;
    bool (*HasManager)();                        // for its record; start/DataManager.cpp makes it
    int (*UnlockLevel)();                        // the level that opens it to the player; -1 when its table is missing
    std::vector<std::string> (*Bundles)() = {};  // what it shows is downloaded before it can begin
    std::optional<Message::MessageCmd> BundleHasCome = {};

    // --- the player. Only a running event can be joined: who answers its start page later stays out.
    bool (*IsAnswered)() = [] { return true; };  // the start page: from then on the map shows the icon
    void (*Answer)() = {};
    bool (*IsJoined)() = {};
    bool (*Join)() = {};  // false when it can't be joined

    // --- its icon on the map, and the pieces of won levels that fly there. The first that run have room.
    UI::GameLevel::IconType Icon{};
    std::optional<Message::MessageCmd> ShowIcon = {};  // looks anew whether it is there: every icon needs it
    std::optional<Message::MessageCmd> HideIcon = {};  // with false, when it goes
    const char* IconPlace = "";                        // its name among the places of the page
    int& (*Pieces)() = {};                             // won, and not yet flown
    std::optional<Message::MessageCmd> PiecesArrived = {};
    Engine::SpriteRef (*PieceSprite)() = [] { return Engine::SpriteRef(); };  // the jigsaw's are cut from its picture
    float PieceJoy = 0;  // seconds for which the icon celebrates longer than others

    // --- in main levels: pieces hang on the boards, and are counted at the top in place of the goals
    Play::PuzzleType LevelPiece{};
    const char* LevelPieceIcon = "";
    bool (*Collects)() = {};                    // the player takes part, and is not done
    int (*PiecesInLevel)() = [] { return 1; };  // in the next one
    void (*PiecesWon)(int count) = {};          // with a level
    void (*LevelWon)() = {};                    // also while the event does not run

    // --- its start page. It comes by itself, and from the dialog before a level.
    Guide::GuideRank Rank{};
    Guide::GuideForbidGameLevelReason Forbids{};  // while it is there
    UI::Core::UIType StartPage{};
    UI::PageArgs (*StartArgs)(UI::Action join, UI::Action close) = {};
    std::optional<Reports::DlgNameEnum> StartReport = {};  // when it comes by itself
    void (*Open)(Reports::TimingEnum timing) = {};         // the page behind it, if there is one
    UI::Core::UIType MainPage{}, RulesPage{};

    // --- in the dialog before a level: how far it is, or an invitation
    bool ComesFirst = false;  // lasts for hours only: goes before all others, and invites who has not met it yet
    const char* Board = "";
    struct Words {
        const char *Title, *Invitation;  // text keys
        const char* Picture;             // beside the invitation; none: the hat
    };
    Words (*GetWords)() = {};
    bool (*IsWorthALook)() = [] { return true; };
    std::optional<Reports::DlgNameEnum> InvitedReport = {};
    Platform::Analyze::BtnClick::TimingEnum StartButton = Platform::Analyze::BtnClick::TimingEnum::TimingVoid;

    bool HasContent() const;  // all of it has been downloaded
    int CountPresentBundles() const;
};

std::span<const LiveEvent* const> LiveEvents();  // in the order of their icons, from the top
const LiveEvent* FindLiveEvent(ActivityType type);
const LiveEvent* FindLiveEvent(Play::PuzzleType piece);  // whose it is; none for None
bool RunsWithContent(ActivityType type);                 // and can be shown
std::vector<const LiveEvent*> CollectingEvents();  // those whose pieces belong on the boards now, in the order of the pieces

// --- for the records

template <class Manager>
bool IsMade() {
    return Manager::Instance();
}

template <class Table>
int UnlockLevelOf() {
    const Table* common = Table::Get(0);
    return common ? common->UnlockLevel : -1;
}

UI::PageArgs StartThen(UI::Action join, UI::Action close);  // what most start pages take

template <class Table>
std::vector<std::string> BundlesOf() {
    std::vector<std::string> bundles;
    for (const auto& [id, bundle] : Table::Data) bundles.push_back(bundle.Res);
    return bundles;
}

}  // namespace Data::Activity
