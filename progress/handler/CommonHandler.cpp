/*
 * Grants rewards and carries out the rules for entering the game, a new day, a changed time and
 * the level map. Rewards are sorted by item id into the managers that hold them, and the cards
 * drawn with them are put into the reward for a page to show. A new day comes in two steps:
 * OnCrossDay when the date changes, then CheckSkipStage and EnterGame when BeginDay runs. The
 * guide and page managers may be absent and are tested before use; the data managers are not and
 * must exist.
 */
#include "progress/handler/CommonHandler.h"

#include <algorithm>

#include "core/config/CommonTable.h"
#include "core/config/ItemIds.h"
#include "core/config/ItemTables.h"
#include "core/config/LevelTables.h"
#include "core/locale/LocaleManager.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/native/NativeUtils.h"
#include "core/store/StoreManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/LevelStageData.h"
#include "core/store/records/OtherData.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/LiveEvent.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/album/DreamAlbumHandler.h"
#include "events/album/DreamAlbumViewManager.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "events/miner/DreamMinerDataManager.h"
#include "events/pet/PetActivityDataManager.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/treasure/FriendsTreasureDataManager.h"
#include "guide/GuideManager.h"
#include "platform/update/VersionUpdateManager.h"
#include "play/model/PlayDataManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/cmd/EventCmds.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "progress/record/RateUsDataManager.h"
#include "progress/record/SurveyDataManager.h"
#include "progress/reward/ShowReward.h"
#include "progress/sign/SignDataManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "ui/home/GameNavigation.h"

namespace Handler {

using namespace Platform::Analyze;
using namespace UI::CommonReward;
using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityType;
using Data::Bullet::BulletDataManager;
using Data::Currency::CurrencyDataManager;
using Data::Level::LevelDataManager;
using Data::Level::SpecialLevelDataMgr;
using Data::Sign::SignDataManager;
using Data::Survey::SurveyDataManager;
using Data::Task::DailyTaskDataManager;
using Data::Unlock::UnlockDataManager;
using Data::Unlock::UnlockState;
using Logic::Guide::GuideManager;
using Message::MessageCmd;
using Message::Messager;
using UI::UIType;

namespace {

using Config::Items::ExtraMoves;

// Not saved, so the rhythm of the loading tips begins anew with each start.
int levelEntries = 0;  // since the game was started

void ClosePages(std::initializer_list<UIType> types) {
    auto* pages = UI::UIManager::Instance();
    for (UIType type : types) {
        if (pages) pages->ClosePage(type);
    }
}

// Those bought beyond the limit stay.
void AddExtraMoves(int num) {
    // With room for two, a reward of five adds two. Whoever already holds more than the limit gets
    // 0 and loses nothing.
    int room = std::max(0, CommonRewardDefine::MostExtraMoves - CurrencyDataManager::Instance()->GetCurrency(ExtraMoves));
    int added = std::min(num, room);
    // Goes straight to the bag: by way of DoReward, an extra move would lead back into this
    // function without end.
    CommonHandler::AddPushReward(ExtraMoves, added);
    Messager::Dispatch(MessageCmd::SetAddMoveNum, added);
    DailyTaskDataManager::Instance()->NewAddMoveNum = added;
}

void DrawCards(CommonReward& reward, CommonHandler::TimingEnum timing, CommonHandler::EventTypeEnum eventType) {
    // The results stay in the reward, so a page that is given the same reward later can show the
    // cards.
    reward.DrawCardResults = DreamAlbumHandler::DoDrawCard(timing, eventType);
    if (auto* cards = Logic::DreamAlbum::DreamAlbumViewManager::Instance()) cards->SetShowCardList(reward.DrawCardResults);
}

}  // namespace

// --- rewards

void CommonHandler::DoReward(int id, int num) {
    // The order of the tests decides where an item goes: coins, bullets and extra moves have their
    // own rules, and whatever matches none of the tests is counted in the bag.
    if (auto* store = Store::StoreManager::Instance()) store->SaveSoon();
    if (Config::Items::IsCoins(id)) {
        CurrencyDataManager::Instance()->AddCoinNum(num);
    } else if (Config::Items::IsBullet(id)) {
        BulletDataManager::Instance()->AddBulletsCountByType(BulletDataManager::OfItem(id), num);
    } else if (id == ExtraMoves) {
        AddExtraMoves(num);
    } else if (CommonRewardDefine::IsTimeLimitItem(id)) {
        // For these items the number means minutes, not pieces.
        CurrencyDataManager::Instance()->AddCurrencyTime(id, num);
    } else {
        CurrencyDataManager::Instance()->AddCurrency(id, num);
    }
}

// Sends no item events itself; callers who need them use the overload with source and timing.
void CommonHandler::DoReward(CommonReward& reward) {
    for (auto [id, num] : reward.Items()) DoReward(id, num);
    DrawCards(reward, TimingEnum::TimingWin, EventTypeEnum::EventTypeNone);
}

void CommonHandler::DoReward(CommonReward& reward, SourceEnum source, TimingEnum timing, EventTypeEnum eventType) {
    for (auto [id, num] : reward.Items()) {
        DoReward(id, num);
        AnalyzeMgr::SendNewItemChangeEvent(NewItemChange::TypeEnum::TypeReward, timing, id, num, 0, source, eventType);
    }
    // Cards are drawn once for the whole reward, after all its items, not once for each item.
    DrawCards(reward, timing, eventType);
}

void CommonHandler::AddPushReward(int rewardId, int num) { CurrencyDataManager::Instance()->AddCurrency(rewardId, num); }

// For a page that counts up the moves of the last reward. None does at present.
void CommonHandler::ClearNewAddMove() { DailyTaskDataManager::Instance()->NewAddMoveNum = 0; }

// --- the game's life

void CommonHandler::EnterGame() {
    auto* guide = GuideManager::Instance();
    auto& levels = *LevelDataManager::Instance();
    Data::Activity::PetActivityDataManager::Instance()->UpdateForGameWin(levels.NextLevelId());
    // Has to follow the update of the unlock states, which BeginDay does before it calls this
    // function.
    CheckSignUnlock();
    if (guide && UnlockDataManager::Instance()->DcUnlockState() != UnlockState::Lock) guide->CheckDailyChallenge();
    if (!Locale::LocaleManager::IsInIndia()) levels.NeedRewardAd() = false;

    const auto* common = Config::ConfCommon::Get(0);
    if (!common) return;
    // Bonus and word levels are offered at the same place of every hundred levels. An
    // offer that was missed comes again; a save without a memory of them begins with the next.
    auto lastPlace = [current = levels.CurLevelId()](int loop) {
        // With a loop of 40, level 250 gives 240. Level 230 has not reached 240 yet and gives 140,
        // and level 30 gives 0 instead of -60.
        int level = loop + current / 100 * 100;
        return level > current ? std::max(0, level - 100) : level;  // 0: none was offered yet
    };
    auto& special = *SpecialLevelDataMgr::Instance();
    int bonus = lastPlace(common->PotLevelLoop), word = lastPlace(common->WordLevelLoop);
    int lastBonus = special.LastDailyQuestSpecialLevelLoop(), lastWord = special.LastWordSpecialLevelLoop();
    // With 140 remembered and 240 due, the guide is asked to check the offer. Without a guide
    // manager the memory stays as it is, so a later call can still make the offer.
    if (lastBonus < 0) special.SetLastDailyQuestLevelLoop(bonus);
    else if (lastBonus < bonus && guide) guide->CheckBonusLevel(bonus);
    if (lastWord < 0) special.SetLastWordLevelLoop(word);
    else if (lastWord < word && guide) guide->CheckWordLevel(word);
}

void CommonHandler::OnCrossDay(int /*days*/) {
    // Only a note for CheckSkipStage, which does the work when the day of play begins.
    Store::StoreRoot::Inst->LevelStage.CheckSkipStage = true;
    LevelDataManager::Instance()->OnCrossDay();
    auto& race = *Data::UnicornRace::UnicornRaceDataManager::Instance();
    race.UpdateForCrossDay();
    Data::DreamMiner::DreamMinerDataManager::Instance()->OnCrossDay();
    SpecialLevelDataMgr::Instance()->OnCrossDay();
    Data::DreamAlbum::DreamAlbumDataManager::Instance()->UpdateForCrossDay();
    Data::WeeklyRank::WeeklyRankDataManager::Instance()->UpdateRobot();
    Data::FriendsTreasure::FriendsTreasureDataManager::Instance()->OnCrossDay();
    // What follows concerns the race alone and is left out while no such event is found. Steps for
    // every new day belong above this line.
    if (!ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::Race)) return;
    // One day is added however many have passed, since days without the game are not lived ones.
    race.AddLiveDay(1);
    race.NeedOpenStartDialog() = true;
}

void CommonHandler::DoChangeTime() {
    if (auto* events = Logic::Activity::ActivityManager::Instance()) {
        events->ReCheckWaitOpen();
        events->ReCheckWaitEnd();
        auto* guide = GuideManager::Instance();
        // The types that this check returns have their guide checks cleared, so that the guide can
        // look at them again.
        for (ActivityType type : events->ReCheckWaitStart()) {
            if (guide) guide->ClearCheckByActivityType(type);
        }
    }
    // Comes last, so listeners find the events already checked against the new time.
    Messager::Dispatch(MessageCmd::OnTimeChange);
}

void CommonHandler::CheckSkipStage() {
    Store::LevelStageData& saved = Store::StoreRoot::Inst->LevelStage;
    // Taking the flag away lets the rest run once for each OnCrossDay, however often the game is
    // started that day.
    if (!std::exchange(saved.CheckSkipStage, false)) return;
    auto& levels = *LevelDataManager::Instance();
    levels.SkipLevel = false;
    saved.LastSeeLevel = levels.NextLevelId();
    // A save without a true level yet begins with the player's next level.
    if (saved.NextTrueLevel < 1) saved.NextTrueLevel = levels.NextLevelId();
    saved.LastTrueLevel = saved.NextTrueLevel;
    for (const auto& [id, skip] : Config::ConfSkipStage::Data) {
        // The upper bound is excluded. With a true level of 50, a row from 40 to 60 with stage 80
        // matches: 80 becomes the next true level and is the one looked up at the following check.
        // Without a match the true level stays and SkipLevel remains false.
        if (saved.LastTrueLevel < skip.MinStageID || saved.LastTrueLevel >= skip.MaxStageID) continue;
        saved.NextTrueLevel = skip.StageID;
        levels.SkipLevel = true;
        return;
    }
}

void CommonHandler::CheckSignUnlock() {
    auto& sign = *SignDataManager::Instance();
    // Both sides are asked: the unlock manager must have reached CanGuide while the sign data is
    // still locked, so a later call does not unlock it again.
    if (UnlockDataManager::Instance()->SignUnlockState() != UnlockState::CanGuide || !sign.IsLock()) return;
    sign.Unlock();
}

// --- the store's rating, the survey

void CommonHandler::DoRateUsState() {
    NativeUtil::NativeUtils::ReviewInApp([](NativeUtil::EReviewResult result) {
        bool isShown = result == NativeUtil::EReviewResult::Success;
        // The report counts from 0: there the question was shown.
        AnalyzeMgr::SendRateState(isShown ? RateState::RateShowEnum::RateShow0 : RateState::RateShowEnum::RateShow1);
    });
}

void CommonHandler::FinishRateUs() { Data::RateUs::RateUsDataManager::Instance()->FinishRateUs(); }

std::string CommonHandler::GetQuestion() { return SurveyDataManager::Instance()->DistributeQuestion(); }

void CommonHandler::TryGetSurveyReward(std::function<void()> callback) {
    if (!SurveyDataManager::Instance()->IsAnswered()) return GetSurveyReward(std::move(callback));
    if (callback) callback();  // nothing is shown that could call later
}

void CommonHandler::GetSurveyReward(std::function<void()> callback) {
    constexpr int SurveyGroup = 10005;
    constexpr float Delay = 1.5f;
    const auto* group = Config::ConfItemGroup::Get(SurveyGroup);
    if (!group) {
        Log::D::Error("error itemGroupId : {0}", SurveyGroup);
        // No page will open to call back, so the caller is released here.
        if (callback) callback();
        return;
    }
    SurveyDataManager::Instance()->SetQuestion();
    auto reward = std::make_shared<ManyCommonReward>(RewardType::None, group->Reward);
    // Granted before the page opens, so the reward does not depend on how the page ends. This also
    // fills in the drawn cards that ShowReward gets with the same object.
    DoReward(*reward);
    AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum::DlgNameRewardDlg, DlgShow::SourceEnum::SourceMainScr,
                            DlgShow::TimingEnum::TimingAuto);
    // The callback now belongs to the page and must not be used here any more.
    ShowReward({.Reward = reward, .Type = ChestKelvorType::Gift, .CallBack = std::move(callback), .Delay = Delay});
}

// --- around levels and their map

void CommonHandler::DoSign() {
    const auto& sign = *SignDataManager::Instance();
    bool isOpen = UnlockDataManager::Instance()->SignUnlockState() != UnlockState::Lock;
    // The sign level starts only between games, when signing is unlocked and still possible today.
    if (!isOpen || !sign.CanSign() || !Data::Play::PlayDataManager::Instance()->IsGameEnd) return;
    ClosePages({UIType::MagicGiftLevelEnter});
    PlayHandler::PlaySignLevel(sign.SignDay(), Data::Play::Game::GameFrom::Sign);
}

void CommonHandler::DoCheckLevel() { LevelDataManager::Instance()->DealLockForOnce10(); }

// True for the first, fourth and seventh entry and so on, as the count is compared before it
// grows.
bool CommonHandler::CheckCanShowLoadingTipOnEnterLevel() { return levelEntries++ % 3 == 0; }

void CommonHandler::FinishShowLoadingTip() {
    int& tip = Store::StoreRoot::Inst->Other.CurLoadingTipID;
    // With 5 tips, number 4 is followed by 0. An empty table would mean a division by zero, so
    // there the number just counts on.
    int count = Config::ConfLoadingTip::Data.Count();
    tip = count > 0 ? (tip + 1) % count : tip + 1;
}

// For whoever gives the map back to the player without leaving it. Our pages close, and the bar asks by itself.
void CommonHandler::CheckGameLevelGuide() {
    using UI::GameNavigation::GameNavigationBarPage;
    auto* bar = GameNavigationBarPage::Instance();
    // Nothing is closed unless the bar exists, is open and allows a check; the pages must go
    // before the guide starts on the map.
    if (!bar || !GameNavigationBarPage::IsOpening() || !bar->CanCheckGuide()) return;
    ClosePages({UIType::DailyQuest, UIType::FeedBack, UIType::MagicGiftLevelEnter});
    if (auto* guide = GuideManager::Instance()) guide->GuideForBackMain();
}

void CommonHandler::CheckActivityProgressCanFly() {
    // Taken from the pool before it is known whether there is anything to show. An event without a
    // Pieces function counts as 0, and a command that stays empty goes back to the pool instead of
    // into the queue.
    auto cmd = Logic::Cmd::DataCmdFactory::PopCmd<Logic::Cmd::DataCmd::ActivityFlySubjectCmd>();
    for (const auto* event : Data::Activity::LiveEvents()) {
        if (int won = event->Pieces ? event->Pieces() : 0; won > 0) cmd->Won.push_back({event, won});
    }
    if (cmd->Won.empty()) return Logic::Cmd::DataCmdFactory::PushCmd(cmd);
    Logic::Cmd::CmdManager::Instance()->AddCmd(cmd, false);
}

void CommonHandler::InitViewCoinNum() {
    auto& purse = *CurrencyDataManager::Instance();
    // Lets as many coins arrive as the player owns: with 100 coins and 30 on their way, none are
    // left on their way and the counters show 100 without counting up.
    purse.AddViewCoinNum(purse.CoinNum());
}

bool CommonHandler::DoGotoUpdate() {
    VersionUpdate::VersionUpdateManager::GotoUpdate();
    // A fixed answer, which does not tell whether the update page was reached.
    return true;
}

}  // namespace Handler
