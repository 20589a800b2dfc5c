/*
 * Starts games of each kind from the map, the daily challenge or a replay, and does the
 * bookkeeping when they start, end and are won. A tap first hides the map behind the cloud, and
 * only when that covers the screen is LogicManager asked to play; a refusal there brings the map
 * back. The Play methods record the entered level only after LogicManager has accepted it.
 * DoGameStart, DoGameEnd and DoGameWin then pass the outcome on to the shared data managers, in an
 * order that matters because later steps read what earlier ones changed.
 */
#include "progress/handler/PlayHandler.h"

#include <algorithm>
#include <vector>

#include "core/config/CommonTable.h"
#include "core/config/DailyTables.h"
#include "core/config/ItemIds.h"
#include "core/config/LevelTables.h"
#include "core/delay/DelayViewManager.h"
#include "core/message/Messager.h"
#include "core/store/StoreManager.h"
#include "engine/base/Random.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/LiveEvent.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "events/gift/MagicGiftDataMgr.h"
#include "events/pet/PetActivityDataManager.h"
#include "guide/GuideManager.h"
#include "platform/ad/AdMgr.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "progress/booster/BoosterDataManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/sign/SignDataManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/GameNavigation.h"
#include "ui/home/LoadingCloudPage.h"

namespace Handler {

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Activity::PetActivityDataManager;
using Data::Analyze::AnalyzeDataManager;
using Data::Booster::BoosterDataManager;
using Data::Currency::CurrencyDataManager;
using Data::DailyChallenge::DailyChallengeDataManager;
using Data::Level::LevelDataManager;
using Data::Level::SpecialLevelDataMgr;
using Data::Level::SpecialLevelType;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GamePlayMode;
using Data::Play::Game::GameType;
using Data::Unlock::UnlockDataManager;
using Data::Unlock::UnlockState;
using Delay::DelayViewManager;
using Logic::LogicManager;
using Logic::Guide::GuideManager;
using Message::MessageCmd;
using Message::Messager;
using UI::UIType;
using UI::Loading::LoadingCloudPage;

namespace {

constexpr float UntilCloud = 0.5f;  // seconds from the tap

// --- the way from the map into a level

void LeaveMap() {
    Messager::Dispatch(MessageCmd::GameLevelSetOperate, false);
    Messager::Dispatch(MessageCmd::GameLevelOpenBg);
}

void CloseCloud() {
    auto* pages = UI::UIManager::Instance();
    if (pages) pages->OpenPage(UIType::LoadingCloud, {CommonHandler::CheckCanShowLoadingTipOnEnterLevel()});
}

// Nothing has started behind the cloud.
void ReturnToMap() {
    constexpr int LevelRefused = 3200;
    Messager::Dispatch(MessageCmd::CloseLoadCloud);
    Messager::Dispatch(MessageCmd::GameLevelSetOperate, true);
    if (auto* flights = Logic::FlyPfx::FlyPfxManager::Instance()) flights->ShowToastPfxInfo(LevelRefused);
}

// Pages hear no finger while a game starts. When it does not, they do again.
template <class Start>
bool StartWithoutInput(Start start) {
    auto* pages = UI::UIManager::Instance();
    if (pages) pages->SetInputActive(false);
    bool isStarted = start();
    if (pages && !isStarted) pages->SetInputActive(true);
    return isStarted;
}

// The id is clamped, so a level past the end plays the last one: with MaxLevelId 500, 512 gives
// the stage of 500. The result can still be null, and callers check for that.
const Config::ConfStage* StageOf(int levelId) {
    const auto& levels = *LevelDataManager::Instance();
    return levels.GetConfig(std::clamp(levelId, LevelDataManager::MinLevelId, levels.MaxLevelId));
}

void CheckActivity(ActivityType type) {
    if (auto* events = Logic::Activity::ActivityManager::Instance()) events->CheckActivity(type);
}

}  // namespace

// The page that asks may have closed some seconds ago: the player has not waited, or is in another game by now.
void PlayHandler::OfferNextLevel(const std::string& from) {
    auto* pages = UI::UIManager::Instance();
    auto* home = UI::GameNavigation::GameNavigationBarPage::Instance();
    if (!home || !home->IsOnMap() || pages->CheckPageIsOpening(UIType::MagicGiftLevelEnter)) return;
    if (auto* guide = Logic::Guide::GuideManager::Instance(); guide && guide->HasGuide()) return;  // the map was quicker
    pages->OpenPage(UIType::MagicGiftLevelEnter, {from, LevelDataManager::Instance()->GetPlayId()});
}

// --- main levels

void PlayHandler::OnClickPlayLevel(int levelId, GameFrom from, int viewLevelId, std::function<void()> successCallback) {
    // Runs at once, or later when the ad was watched, so it captures by value. LeaveMap at its end
    // runs immediately, the cloud half a second later, and PlayLevel after a further CoverTime.
    auto enter = [=](bool afterAd) {
        if (successCallback) successCallback();
        if (auto* pages = UI::UIManager::Instance()) pages->ClosePage(UIType::MagicGiftLevelEnter);
        DelayViewManager::Instance()->Delay(UntilCloud, [=] {
            CloseCloud();
            Messager::Dispatch(MessageCmd::EnterLoadCloudMoveSagaMap);
            DelayViewManager::Instance()->Delay(LoadingCloudPage::CoverTime, [=] {
                if (!PlayLevel(levelId, from, viewLevelId)) ReturnToMap();
            });
            // Only a level opened by an ad needs this: the demand for an ad is cleared and the
            // level shown to the player is kept as the start of the unlocked stretch.
            if (!afterAd) return;
            auto& levels = *LevelDataManager::Instance();
            Platform::Analyze::AnalyzeMgr::SendLevelLockEvent(false, levelId);
            levels.NeedRewardAd() = false;
            levels.InterUnlockLevelStart() = viewLevelId;
        });
        LeaveMap();
    };
    bool isRemoveAd = CurrencyDataManager::Instance()->CheckRemoveAdRights();
    if (!LevelDataManager::Instance()->IsLevelLock(levelId, isRemoveAd)) return enter(false);
    // The map is left only in OnSuccess. When no ad is ready, nothing has been closed or blocked
    // yet, so the message is enough and there is nothing to undo.
    LogicManager::ShowRewardAd({
        .Tag = "level_lock",
        .OnSuccess = [=] { enter(true); },
        .OnNotReady = [](bool) { Messager::Dispatch(MessageCmd::NetworkError); },
        .CanFakeAd = false,
    });
}

// Two ids travel together: levelId chooses the stage, viewLevelId is the one remembered as
// entered. False means that nothing was started, and the caller must give the map back.
bool PlayHandler::PlayLevel(int levelId, GameFrom from, int viewLevelId) {
    const auto* stage = StageOf(levelId);
    if (!stage || !LogicManager::Instance()->PlayByConfig(GameType::Main, from, stage->StageID)) return false;
    // The build reads these in a later frame. A level that is refused changes nothing.
    AddMagicGiftBooster();
    LevelDataManager::Instance()->SetEnterLevel(viewLevelId);
    return true;
}

// Extra moves count only on the level that is next to be won; any other id is treated as won. With
// NextLevelId 12 and 5 moves in the bag, level 12 gets 5 and level 11 gets 0.
int PlayHandler::ExtraMovesFor(int viewLevelId) {
    bool isWon = viewLevelId != LevelDataManager::Instance()->NextLevelId();
    return isWon ? 0 : CurrencyDataManager::Instance()->GetCurrency(Config::Items::ExtraMoves);
}

// Takes the same clamped stage as PlayLevel but goes through RecordByConfig with the given random
// value, and adds no gift booster.
void PlayHandler::RecordLevel(int levelId, int random, int viewLevelId) {
    const auto* stage = StageOf(levelId);
    if (stage && LogicManager::Instance()->RecordByConfig(stage->StageID, random))
        LevelDataManager::Instance()->SetEnterLevel(viewLevelId);
}

// --- special levels

bool PlayHandler::PlayDailyQuestSpecialLevel(GameFrom from, bool needInsert) {
    constexpr int StageType = 2;
    auto& levels = *SpecialLevelDataMgr::Instance();
    // Zero means that no inserted level is used. It then selects the quest's own level, and is
    // handed on so that the entry is recorded without an insert.
    int insert = needInsert ? levels.GetCanInsertConfigId(StageType) : 0;
    int levelId = insert > 0 ? levels.GetInsertLevelId(insert) : levels.DailyQuestSpecialLevel();
    return PlaySpecialLevel(levelId, SpecialLevelType::DailyQuest, from, insert);
}

bool PlayHandler::PlayWordSpecialLevel(GameFrom from, int wordId, bool needInsert) {
    constexpr int StageType = 3;
    // Set before the start, so that the word is already there when the game is set up. ReplayLevel
    // passes -1 here.
    Data::SpecialLevel::SpecialLevelDataDefine::SpecialWordTest = wordId;
    auto& levels = *SpecialLevelDataMgr::Instance();
    int insert = needInsert ? levels.GetCanInsertConfigId(StageType) : 0;
    int levelId = insert > 0 ? levels.GetInsertLevelId(insert) : levels.WordSpecialLevel();
    return PlaySpecialLevel(levelId, SpecialLevelType::WordSheep, from, insert);
}

// Ids are not clamped as for main levels: one without a config is refused, and the entry data
// stays as it was.
bool PlayHandler::PlaySpecialLevel(int levelId, SpecialLevelType type, GameFrom from, int insertLevelConfigId) {
    auto& levels = *SpecialLevelDataMgr::Instance();
    const auto* stage = levels.GetConfig(levelId);
    if (!stage || !LogicManager::Instance()->PlayByConfig(GameType::Special, from, stage->StageID)) return false;
    levels.SetEnterSpecialLevel(levelId, type, insertLevelConfigId);
    return true;
}

void PlayHandler::PlaySignLevel(int signDay, GameFrom from) {
    const auto* day = Config::ConfSign::Get(signDay);
    // A day without a row does nothing and leaves the input alone. Its level goes to LogicManager
    // directly, without StageOf.
    if (day) StartWithoutInput([=] { return LogicManager::Instance()->PlayByConfig(GameType::Sign, from, day->Level); });
}

// --- the daily challenge

bool PlayHandler::OnClickPlayDc(std::function<void()> enterGameCall) {
    const auto& days = *DailyChallengeDataManager::Instance();
    int year = days.SelectYear, month = days.SelectMonth, day = days.SelectDay;
    // A day that was already won cannot be played again from here, and an invalid date is refused
    // before anything on screen changes.
    if (!days.IsValidDate(year, month, day) || days.GetOneDayCompleteData(year, month, day)) return false;
    auto enter = [=] {
        if (auto* pages = UI::UIManager::Instance()) pages->ClosePage(UIType::DailyChallenge);
        CloseCloud();
        LeaveMap();
        if (enterGameCall) enterGameCall();
        DelayViewManager::Instance()->Delay(LoadingCloudPage::CoverTime, [] {
            if (!PlayDcLevelByPool(false)) ReturnToMap();
        });
    };
    // Today needs no unlocking, an older day does. For a locked one, enter is handed to
    // UnlockOldLevel and may run later, so false can mean refused or not yet open.
    bool isOpen = days.IsToday(year, month, day) || days.GetOneDayUnlockData(year, month, day);
    if (isOpen) {
        enter();
    } else {
        LogicManager::UnlockOldLevel(enter);
    }
    return isOpen;
}

bool PlayHandler::PlayDcLevelByPool(bool ignoreFirst) {
    auto& days = *DailyChallengeDataManager::Instance();
    std::vector<int> rows(4, 1);  // every game is the same until a first day was won
    if (days.TotalFinishDay() > 0 || ignoreFirst) {
        // The pools take turns: after pool 1 comes 2, after anything else comes 1. The turn is
        // stored only once rows were found, so an empty pool does not use it up.
        int pool = days.LastPool == 1 ? 2 : 1;
        rows = GetRandomLevelList(pool);
        if (rows.empty()) return false;
        days.LastPool = pool;
        // Only pool 1 leaves its rows behind for the next comparison. They fit, because
        // GetRandomLevelList makes exactly one row for each entry of LastLv.
        if (pool == 1) std::ranges::copy(rows, days.LastLv.begin());
    }
    return PlayDcLevel(rows, GameFrom::Dc);
}

bool PlayHandler::PlayDcLevel(const std::vector<int>& rows, GameFrom from) {
    // Capturing by reference is possible because StartWithoutInput calls the start before it
    // returns.
    return StartWithoutInput([&] { return LogicManager::Instance()->PlayByConfigList(GameType::Dc, from, rows); });
}

// Draws one row for each entry of LastLv, and returns an empty list when the pool has none. The
// same row may come up in several places of one result, as each place is compared only with its
// own last row.
std::vector<int> PlayHandler::GetRandomLevelList(int pool) {
    const auto& days = *DailyChallengeDataManager::Instance();
    std::vector<int> choice = days.GetStageListByPool(pool), rows;
    if (choice.empty()) return rows;
    // Pools 1 and 4 must not repeat a row in the same place: if the last was 3 and the choice is 3
    // and 5, only 5 is taken. A single choice has to be let through, or the loop would not end; a
    // longer list needs at least one differing row for the same reason.
    bool mayRepeat = choice.size() == 1 || (pool != 1 && pool != 4);
    for (int last : days.LastLv) {
        int row = last;
        do {
            row = choice[static_cast<std::size_t>(Engine::RandomInt(0, static_cast<int>(choice.size())))];
        } while (row == last && !mayRepeat);
        rows.push_back(row);
    }
    return rows;
}

// Starts the same kind of game, not always the same content. A daily challenge draws new rows once
// a day was won, and from the other pool, while special levels may take an inserted one. Special
// games in other modes fall through to the main level.
void PlayHandler::ReplayLevel(GameFrom from) {
    const auto& game = *GameDataManager::Instance();
    const auto& levels = *LevelDataManager::Instance();
    if (game.GameType == GameType::Sign) {
        PlaySignLevel(Data::Sign::SignDataManager::Instance()->SignDay(), from);
    } else if (game.GameType == GameType::Dc) {
        PlayDcLevelByPool(false);
    } else if (game.GameType == GameType::Special && game.GamePlayMode == GamePlayMode::SavePot) {
        PlayDailyQuestSpecialLevel(from, true);
    } else if (game.GameType == GameType::Special && game.GamePlayMode == GamePlayMode::Word) {
        PlayWordSpecialLevel(from, -1, true);
    } else {
        PlayLevel(levels.GetIndexLevel(), from, levels.GetIndexLevelView());
    }
}

// --- boosters for the next level

void PlayHandler::AddBooster(GameStartEffect booster, BoosterCurrencyType currency) {
    auto& boosters = *BoosterDataManager::Instance();
    // The first entry wins: adding the same booster again changes neither it nor the currency it
    // was booked under.
    if (!boosters.BoosterUseDic.Has(booster)) boosters.AddUseBooster(booster, currency);
}

void PlayHandler::AddMagicGiftBooster() {
    using Data::MagicGift::HatType;
    // Leaving before ClearBooster keeps the boosters already chosen when the event is not open.
    if (!ActivityDataManager::Instance()->IsState(ActivityType::MagicGift, ActivityState::Opening)) return;
    // Clearing first keeps gifts from piling up when levels are started one after another. A hat
    // that is not in the table then adds nothing; Rare, for example, adds PaintThree.
    BoosterDataManager::Instance()->ClearBooster();
    constexpr std::pair<HatType, GameStartEffect> Gifts[] = {
        {HatType::Common, GameStartEffect::PaintOne},  {HatType::Advanced, GameStartEffect::PaintTwo},
        {HatType::Rare, GameStartEffect::PaintThree},  {HatType::Epic, GameStartEffect::PaintFour},
        {HatType::Legend, GameStartEffect::PaintFive},
    };
    HatType hat = Data::MagicGift::MagicGiftDataMgr::Instance()->GetCurrentHatType();
    for (auto [type, booster] : Gifts) {
        if (type == hat) AddBooster(booster, BoosterCurrencyType::MagicGift);
    }
}

// --- for the commands that start and end games

void PlayHandler::DoGameStart() {
    Data::Play::PlayDataManager::Instance()->IsGameEnd = false;
    // The main level's index drives these unlocks, whatever type of game is starting.
    int levelId = LevelDataManager::Instance()->GetIndexLevel();
    UnlockDataManager::Instance()->UpdateForLv(levelId);
    Data::Bullet::BulletDataManager::Instance()->UpdateForLv(levelId);
    CommonHandler::CheckSignUnlock();
}

void PlayHandler::DoGameEnd() {
    if (auto* store = Store::StoreManager::Instance()) store->SaveSoon();
    Data::Play::PlayDataManager::Instance()->IsGameEnd = true;
    if (auto* guide = GuideManager::Instance()) guide->UpdateFromGameEnd();
    auto& bullets = *Data::Bullet::BulletDataManager::Instance();
    // Both flags are dropped together, so a bullet cut off by the end of the game does not count
    // as in use in the next one.
    bullets.IsBulletFlying = bullets.IsUsingBullet = false;
}

void PlayHandler::DoGameWin() {
    const auto& game = *GameDataManager::Instance();
    int levelId = game.LevelId, viewLevelId = game.ViewLevelId;
    auto& levels = *LevelDataManager::Instance();
    auto& unlocks = *UnlockDataManager::Instance();
    auto& pet = *PetActivityDataManager::Instance();
    auto& wins = *AnalyzeDataManager::Instance();
    auto* guide = GuideManager::Instance();

    // Read before the win is booked, as the comparison further down must notice the change from
    // locked to unlocked.
    bool wasPetLocked = pet.FeedUnlockState() == UnlockState::Lock;
    // Comes first, because the steps below ask for NextLevelId and expect it to include this win.
    // The win count after it must be updated before GetWinTimes is asked at the end.
    levels.CompleteLevel(levelId, game.Score, false, viewLevelId);
    wins.UpdateForGameWinTimes(levels.LastEnterLevelId);
    unlocks.UpdateForGameWin(levels.NextLevelId());
    if (guide && unlocks.DcUnlockState() != UnlockState::Lock) guide->CheckDailyChallenge();
    if (guide) guide->CheckPushPermissionGuide(levels.NextLevelId());

    constexpr int NoFeed = -1;  // the pet's food is no item any more
    auto& bag = *CurrencyDataManager::Instance();
    // The balance before the win is subtracted from the one after it, so only what this win
    // brought is reported: 3 before and 5 after give 2.
    int feed = bag.GetCurrency(NoFeed);
    bag.UpdateForGameWin(levels.GetNowStarNum(levelId, game.Score), NoFeed);
    pet.AddTotalGetFeed(bag.GetCurrency(NoFeed) - feed);
    pet.UpdateForGameWin(levelId);
    if (auto* ads = Platform::Ad::AdMgr::Instance()) ads->SetBannerAllowed(true);
    // The pet's event is checked only at the win that ends the lock; at later wins wasPetLocked is
    // already false.
    if (wasPetLocked && pet.FeedUnlockState() != UnlockState::Lock) CheckActivity(ActivityType::FeedPet);
    CheckActivityUnlock(levelId);

    auto& contest = *Data::WeeklyRank::WeeklyRankDataManager::Instance();
    bool isContest = ActivityDataManager::Instance()->IsState(ActivityType::WeeklyRank, ActivityState::Opening);
    // Each win is worth one point, and both the event's state and the contest itself must be open.
    if (isContest && contest.IsOpening()) contest.AddProcess(1);
    Data::DreamAlbum::DreamAlbumDataManager::Instance()->UpdateForGameWin(levels.NextLevelId());

    const auto* common = Config::ConfCommon::Get(0);
    // Everything below is for the first win of this level only. A step that must follow each win
    // belongs above this line.
    if (!guide || !common || wins.GetWinTimes(viewLevelId) != 1) return;
    // Compares the last two digits: with a loop value of 20 and a start level of 30, level 20 is
    // too early, while 120 and 220 match. Loop values outside 0 to 99 would match no level.
    if (viewLevelId >= common->PotStartLevel && viewLevelId % 100 == common->PotLevelLoop) guide->CheckBonusLevel(viewLevelId);
    if (viewLevelId >= common->WordStartLevel && viewLevelId % 100 == common->WordLevelLoop) guide->CheckWordLevel(viewLevelId);
}

void PlayHandler::CheckActivityUnlock(int levelId) {
    auto& events = *ActivityDataManager::Instance();
    for (const auto* event : Data::Activity::LiveEvents()) {
        int needed = event->UnlockLevel();
        // A negative level means that winning levels does not unlock the event. Reaching the level
        // or passing it both count, so with 15 needed, 14 does nothing while 15 or 40 unlocks.
        // Events that have left Lock are skipped, so none is put back to CanGuide.
        if (needed < 0 || levelId < needed || events.GetActivityUnlock(event->Type) != UnlockState::Lock) continue;
        // The state is stored before the check, so that CheckActivity finds the event already
        // unlocked.
        events.SetActivityUnlock(event->Type, UnlockState::CanGuide);
        CheckActivity(event->Type);
    }
}

}  // namespace Handler
