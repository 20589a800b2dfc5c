/*
 * Holds the pop-ups that lead the player on from the map: levels, the daily challenge and quest, a
 * wheel that was won, and tabs that open. The GuideManager functions at the end put check objects
 * into the lists for the return to the map, the start of the game, or both. Much can change
 * between that and the moment itself, so Check looks at the state afresh, and Open then shows the
 * page and tells whether that worked. The callbacks given to a page carry the sequence on or stop
 * it when the player answers.
 */
#include "core/config/DailyTables.h"
#include "core/message/Messager.h"
#include "events/activity/ActivityDataManager.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "events/chest/LevelChestDataManager.h"
#include "events/roulette/LuckyRouletteDataMgr.h"
#include "events/roulette/LuckyRouletteHandler.h"
#include "guide/GuideConfigDefine.h"
#include "guide/checks/PopupCheck.h"
#include "progress/handler/DailyChallengeHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/GameNavigationBarDefine.h"

// The way on: the next level, what waits beside the map today, and what has just opened.
namespace Logic::Guide {

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityType;
using Data::DailyChallenge::BackToDc;
using Data::DailyChallenge::DailyChallengeDataManager;
using Data::DreamAlbum::DreamAlbumDataManager;
using Data::Level::LevelDataManager;
using Data::Level::SpecialLevelDataMgr;
using Data::LuckyRoulette::LuckyRouletteDataMgr;
using Data::Task::DailyTaskDataManager;
using Data::Unlock::UnlockDataManager;
using Data::Unlock::UnlockState;
using Message::MessageCmd;
using Message::Messager;
using UI::GameNavigation::BottomNavigation;
using UI::GameNavigation::GameNavigationBarPage;
using enum GuideCheckType;

namespace GuideCheck {
namespace {

using enum DlgShow::DlgNameEnum;
using enum DlgShow::TimingEnum;

// A reference to the manager's own state: assigning to the result, as the tab table does, changes
// what is stored.
UnlockState& ChallengeState() { return UnlockDataManager::Instance()->DcUnlockState(); }

// --- levels

// The dialog of the next level: the level map opens it.
class GuideEnterLevelCheck : public PopupCheck {
public:
    explicit GuideEnterLevelCheck(GuideCheckType type)
        : PopupCheck(type, GuideRank::GuideEnterLevel, Reason::None, GuideId::EnterLevel) {}
    bool Check() override { return IsHomeIdle(); }

private:
    // The page is asked for by a message, so true says only that the message went out. Whoever
    // opens the page has to call one of the two callbacks.
    bool Open() override {
        Messager::Dispatch(MessageCmd::ShowEnterLevelPage, OnFollow(), OnClose());
        return true;
    }
};

// A level beside the map, offered behind another one.
class GuideSpecialLevelCheck : public PopupCheck {
public:
    GuideSpecialLevelCheck(GuideCheckType type, GuideRank rank, int level) : PopupCheck(type, rank), level_(level) {}
    bool Check() override {
        // A level is offered while its number lies above the last one answered: after 30, level 40
        // is offered; after 40 or 45 it is not. The map must also be the page that the navigation
        // bar shows.
        return LastAnswered() < level_ && IsHomeIdle() && GameNavigationBarPage::Instance()->IsPageOpening(UIType::GameLevel);
    }

protected:
    // Each kind of level keeps its own count, so an answer to one does not silence the other.
    virtual int LastAnswered() const = 0;
    // The level's number has to be in OfferLevel before the sequence stops, for whoever starts the
    // level to find it there.
    UI::Action OnPlay() {
        return While([this] {
            SpecialLevelDataMgr::Instance()->OfferLevel = level_;
            Stop();
        });
    }

    const int level_;
};

// The special level that belongs to the daily quest. Accepting goes through OnPlay of the base,
// while refusing notes the level and sets the skip mark; simply closing the page does neither.
class GuideBonusLevelCheck : public GuideSpecialLevelCheck {
public:
    GuideBonusLevelCheck(GuideCheckType type, int level) : GuideSpecialLevelCheck(type, GuideRank::GuideBonusLevelCheck, level) {}

private:
    int LastAnswered() const override { return SpecialLevelDataMgr::Instance()->LastDailyQuestSpecialLevelLoop(); }
    bool Open() override {
        GuideManager::Instance()->RemoveCheckByType<GuideBonusLevelCheck>();  // one such level is enough
        // Captures the number and not the check, so it can run without the object, which has just
        // been taken out of the manager's lists.
        UI::Action refuse = [level = level_] {
            auto& levels = *SpecialLevelDataMgr::Instance();
            levels.SetDailyQuestLevelSkip(true);
            levels.SetLastDailyQuestLevelLoop(level);
        };
        // Only a page that did open clears the skip mark and is reported. A failure leaves the
        // mark as it was.
        if (!OpenPage(UIType::BonusLevelEnter, {OnPlay(), OnClose(), refuse})) return false;
        SpecialLevelDataMgr::Instance()->SetDailyQuestLevelSkip(false);
        Report(DlgNameSpecialLevelDlg, TimingBonus);
        return true;
    }
};

// The special level with the word puzzle. It works like the bonus level, but has no skip mark, and
// the first one also announces that such levels are unlocked.
class GuideWordLevelCheck : public GuideSpecialLevelCheck {
public:
    GuideWordLevelCheck(GuideCheckType type, int level, bool isFirst)
        : GuideSpecialLevelCheck(type, GuideRank::GuideWordLevelCheck, level), isFirst_(isFirst) {}

private:
    int LastAnswered() const override { return SpecialLevelDataMgr::Instance()->LastWordSpecialLevelLoop(); }
    bool Open() override {
        GuideManager::Instance()->RemoveCheckByType<GuideWordLevelCheck>();
        // Sent before the page is tried, so it goes out even if the page does not open.
        if (isFirst_) Messager::Dispatch(MessageCmd::DailyPuzzleWordUnlock);
        UI::Action refuse = [level = level_] { SpecialLevelDataMgr::Instance()->SetLastWordLevelLoop(level); };
        if (!OpenPage(UIType::DailyPuzzleEnter, {OnPlay(), OnClose(), refuse})) return false;
        Report(DlgNameSpecialLevelDlg, TimingWord);
        return true;
    }

    // Found out when the check was made, not when it opens; the state of the word levels may have
    // changed by then.
    bool isFirst_;
};

// --- the daily challenge

class GuideDailyChallengeCheck : public PopupCheck {
public:
    // The type is BackToMain whichever list the check goes into, because CheckDailyChallenge may
    // put the same object into both.
    GuideDailyChallengeCheck()
        : PopupCheck(BackToMain, GuideRank::GuideDailyChallengeCheck, Reason::DailyChallengeGuide, GuideId::DailyChallenge) {
        AddBackToMain = true;
    }
    bool Check() override {
        return IsHomeIdle() && ChallengeState() == UnlockState::Unlock && DailyChallengeDataManager::Instance()->CanPopWindow();
    }

private:
    bool Open() override {
        // This and the report come before the attempt, so they happen even if no day can be
        // selected or the page stays shut.
        DailyChallengeDataManager::Instance()->FinishPopWindow();
        Report(DlgNameDcpopDlg);
        // The day is chosen first, since the page is opened for it. Without a day the page is not
        // tried, and Open fails.
        return Handler::DailyChallengeHandler::SelectLatestDay() &&
               OpenPage(UIType::DailyChallengeEnter, {OnFollow(), OnClose()});
    }
};

// A game of the challenge is over: back to its calendar.
class GuideDailyChallengeMainCheck : public PopupCheck {
public:
    explicit GuideDailyChallengeMainCheck(BackToDc backType)
        : PopupCheck(BackToMain, GuideRank::GuideDailyChallengeMainCheck, Reason::None, GuideId::DailyChallengeMain),
          backType_(backType) {}
    bool Check() override { return IsHomeIdle() && ChallengeState() == UnlockState::Unlock; }
    // Lifts the bar on touches that Open has set. OnException does the same, so that a sequence
    // which breaks off does not leave the screen dead; any further way out has to do it as well.
    void GuideDone() override { AllowTouches(); }
    void OnException() override { AllowTouches(); }

private:
    bool Open() override {
        // Touches are barred before the bar starts to move, so that the player cannot interfere on
        // the way to the calendar.
        UI::UIManager::Instance()->AddForbidInputReason(UI::ForbidInputReason::DcStampCoin);
        DailyChallengeDataManager::Instance()->FinishPopWindow();
        // The wait is as long as the bar takes to move a page, so the sequence does not go on
        // while the screen is still turning.
        auto quit = OnClose(UI::GameNavigation::GameNavigationBarDefine::MovePageTime);
        return GameNavigationBarPage::Instance()->MoveToIndex(BottomNavigation::DailyChallenge, {backType_, OnFollow(), quit});
    }
    static void AllowTouches() { UI::UIManager::Instance()->RemoveForbidInputReason(UI::ForbidInputReason::DcStampCoin); }

    BackToDc backType_;
};

// --- the daily quest

class GuideDailyTaskCheck : public PopupCheck {
public:
    // The limit is inclusive: with 30 as the next level the quest is still shown, with 31 no more.
    static constexpr int LastLevel = 30;  // later nobody needs to be told

    explicit GuideDailyTaskCheck(GuideCheckType type)
        : PopupCheck(type, GuideRank::GuideDailyTaskCheck, Reason::DailyTaskGuide, GuideId::DailyTask) {}
    bool Check() override {
        auto& quest = *DailyTaskDataManager::Instance();
        // Only the very first quest counts as new: unlocked, with index 1, and not done yet.
        bool isNew = !quest.IsDailyTaskLock() && quest.DailyTaskIndex() == 1 && !quest.DailyTaskDone();
        bool isSeen = IsOpen(UIType::DailyQuest);  // yesterday's may still be on its way out
        return isNew && quest.DailyTaskNeedCheck() && LevelDataManager::Instance()->NextLevelId() <= LastLevel && IsHomeIdle() &&
               !isSeen;
    }

private:
    bool Open() override {
        auto& quest = *DailyTaskDataManager::Instance();
        Report(DlgNameQuestDailyDlg);
        bool isOpen = OpenPage(UIType::DailyQuest, {OnFollow(), OnClose()});
        // Both are written whether the page opened or not. With the second cleared, Check stays
        // false until something sets it again, so a failed page is not tried over and over.
        quest.SetDailyTaskUnlockState(UnlockState::Unlock);
        quest.DailyTaskNeedCheck() = false;
        return isOpen;
    }
};

// --- the wheel that was won on the map and not opened yet

class GuideLuckyRouletteCheck : public PopupCheck {
public:
    GuideLuckyRouletteCheck() : PopupCheck(EnterGame, GuideRank::LuckyRoulette, Reason::None, GuideId::Roulette) {}
    bool Check() override { return LuckyRouletteDataMgr::Instance()->CanOpenRoulette(); }

private:
    bool Open() override {
        using Data::LevelChest::LevelChestDataManager;
        auto& chests = *LevelChestDataManager::Instance();
        // The wheel belongs to the last level whose chest was opened. If that level has no
        // configuration, or lies below the one that unlocks the chests, there is nothing to show.
        int level = chests.LastOpenLevel();
        const auto* range = LevelChestDataManager::GetConfig(level);
        if (!range || level < chests.GetUnlockLevel()) return false;
        // The wheel is prepared from the level's range and chest type before its page opens, so
        // the page finds it ready.
        Handler::LuckyRouletteHandler::PrepareRoulette(*range, chests.GetLevelChestType(level));
        return OpenPage(UIType::LuckyRoulette, {OnClose()});
    }
};

// --- tabs that open. Until the player has used one, its tutorial comes again.

struct Tab {
    UIType page;
    // Identifies the check. At the start of the game the tabs share one rank, and this still tells
    // them apart.
    int id;
    // Counts on the return to the map only; at the start of the game GuideWebViewEnter takes its
    // place.
    GuideRank rank;
    // Only referred to, so the configuration has to live as long as the table.
    const GuideGroupConfig& tutorial;
    // Plain function pointers: the lambdas in the table capture nothing and fetch the manager at
    // each call, so the table can be built before there are managers.
    UnlockState (*get)();
    void (*set)(UnlockState state);
};

// The checks keep references to these rows, so the table must stay where it is for the whole run.
// What differs between the tabs stands here, and the class below treats them alike.
const Tab Tabs[] = {
    {UIType::DreamAlbumMain, GuideId::AlbumTab, GuideRank::GuideDreamAlbumUnlock, GuideConfigDefine::DreamAlbumUnlock,
     [] { return DreamAlbumDataManager::Instance()->DreamAlbumUnlock(); },
     [](UnlockState state) { DreamAlbumDataManager::Instance()->DreamAlbumUnlock() = state; }},
    {UIType::DailyChallenge, GuideId::ChallengeTab, GuideRank::GuideDailyChallengeUnlock, GuideConfigDefine::DailyChallengeUnlock,
     [] { return ChallengeState(); },
     [](UnlockState state) {
         // The challenge needs more than its state: it is marked as entered by the dialog, and its
         // daily pop-up is finished, as the tutorial leads to the same place.
         ChallengeState() = state;
         Handler::DailyChallengeHandler::SetIsEnterByDialog(true);
         DailyChallengeDataManager::Instance()->FinishPopWindow();
     }},
    {UIType::WeeklyContestMain, GuideId::ContestTab, GuideRank::GuideWeeklyContestUnlock, GuideConfigDefine::WeeklyContestUnlock,
     [] { return ActivityDataManager::Instance()->GetActivityUnlock(ActivityType::WeeklyRank); },
     [](UnlockState state) { ActivityDataManager::Instance()->SetActivityUnlock(ActivityType::WeeklyRank, state); }},
};

// It leads away from the map, and what has not come by then waits for another start: events, and what was paid for, go
// first there.
class GuideTabUnlockCheck : public PopupCheck {
public:
    GuideTabUnlockCheck(GuideCheckType type, const Tab& tab)
        : PopupCheck(type, type == EnterGame ? GuideRank::GuideWebViewEnter : tab.rank, Reason::None, tab.id), tab_(tab) {}
    bool Check() override {
        // CanGuide is a tutorial that has not begun; PreUnlock is one that Open has begun and
        // nobody has completed. Both pass, so a tutorial that was broken off starts over.
        return IsHomeIdle() && (tab_.get() == UnlockState::CanGuide || tab_.get() == UnlockState::PreUnlock);
    }

private:
    bool Open() override {
        // Written before the tutorial is added, so the tab is already marked as begun if the game
        // ends on the way. No page opens here; the added group takes over.
        tab_.set(UnlockState::PreUnlock);
        GuideManager::Instance()->AddGuideGroup(tab_.tutorial);
        return true;
    }

    const Tab& tab_;
};

}  // namespace
}  // namespace GuideCheck

using namespace GuideCheck;

// The moment is part of a check's type, so each list gets an object of its own. Nothing is tested
// yet, as Check does that when the moment comes.
void GuideManager::CheckEnterLevel() {
    for (GuideCheckType moment : {BackToMain, EnterGame}) AddCheck(moment, std::make_shared<GuideEnterLevelCheck>(moment));
}

// Adds the level without asking whether it was answered before; Check compares the numbers later.
void GuideManager::CheckBonusLevel(int levelId) {
    for (GuideCheckType moment : {BackToMain, EnterGame})
        AddCheck(moment, std::make_shared<GuideBonusLevelCheck>(moment, levelId));
}

void GuideManager::CheckWordLevel(int levelId) {
    // Read once, so that both checks agree on whether this is the first word level.
    bool isFirst = LevelDataManager::Instance()->WordSpecialLevelState() == UnlockState::Lock;
    for (GuideCheckType moment : {BackToMain, EnterGame})
        AddCheck(moment, std::make_shared<GuideWordLevelCheck>(moment, levelId, isFirst));
}

void GuideManager::CheckDailyChallenge() {
    auto& calendar = *DailyChallengeDataManager::Instance();
    // If the dialog is open already, the player has it in front of him, and it counts as shown
    // before the next line asks.
    if (IsOpen(UIType::DailyChallengeEnter)) calendar.FinishPopWindow();
    if (!calendar.CanPopWindow() || ChallengeState() == UnlockState::Lock) return;
    auto check = std::make_shared<GuideDailyChallengeCheck>();
    // A tab that can be guided may be unlocked by its tutorial before the next return to the map,
    // so the check waits in both lists. One that is unlocked already waits for the next start
    // only. Check demands Unlock in either case.
    if (ChallengeState() == UnlockState::CanGuide) AddCheck(BackToMain, check);
    AddCheck(EnterGame, check);
}

void GuideManager::CheckDailyChallengeMain(BackToDc backType) {
    // Only a locked challenge is turned away here. In the states between, the check is added, and
    // it passes if the challenge is unlocked by the time of the return.
    if (ChallengeState() == UnlockState::Lock) return;
    AddCheck(BackToMain, std::make_shared<GuideDailyChallengeMainCheck>(backType));
}

void GuideManager::CheckDailyTask() {
    // An open page means that the quest has been seen, and Check of every quest pop-up fails from
    // now on.
    if (IsOpen(UIType::DailyQuest)) DailyTaskDataManager::Instance()->DailyTaskNeedCheck() = false;
    if (!DailyTaskDataManager::Instance()->IsDailyTaskUnlock()) {
        AddCheck(BackToMain, std::make_shared<GuideDailyTaskCheck>(BackToMain));
    }
    // The limit is tested here for the start of the game alone; for the return to the map Check
    // applies it.
    if (LevelDataManager::Instance()->NextLevelId() > GuideDailyTaskCheck::LastLevel) return;
    AddCheck(EnterGame, std::make_shared<GuideDailyTaskCheck>(EnterGame));
}

void GuideManager::CheckLuckyRouletteInit() {
    // Check asks the same again at the start, as the wheel may have been used in between.
    if (!LuckyRouletteDataMgr::Instance()->CanOpenRoulette()) return;
    AddCheck(EnterGame, std::make_shared<GuideLuckyRouletteCheck>());
}

void GuideManager::CheckTabUnlocks() {
    for (const Tab& tab : Tabs) {
        // Locked tabs get their checks too: they may become ready before the moment comes, and
        // until then Check holds them back.
        if (tab.get() == UnlockState::Unlock) continue;
        for (GuideCheckType moment : {BackToMain, EnterGame})
            AddCheck(moment, std::make_shared<GuideTabUnlockCheck>(moment, tab));
    }
}

}  // namespace Logic::Guide
