/*
 * Turns what happens in the game into typed reports and hands them to the phone's analytics
 * library. Callers pass what they know; the rest is read from the play, save and config singletons
 * while the report is built. HasClient sets the library up on first use and keeps the class quiet
 * without a phone, while HasGame also demands the game and analytics managers. Typed reports pass
 * through Send, events of free names go straight to the library. Create starts the outside
 * services and the attribution, whose answer is kept and passed on to those waiting.
 */
#include "analytics/AnalyzeMgr.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>
#include <vector>

#include "analytics/AFConversionDataListener.h"
#include "analytics/AnalyticsLibrary.h"
#include "analytics/Milestones.h"
#include "analytics/OvexMgr.h"
#include "core/config/DailyTables.h"
#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "core/log/Log.h"
#include "core/resource/BundleManager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/CommonData.h"
#include "core/store/records/DailyChallengeData.h"
#include "core/store/records/DreamAlbumData.h"
#include "core/store/records/DreamMinerData.h"
#include "core/store/records/FortuneFlowerData.h"
#include "core/store/records/JigsawPuzzleData.h"
#include "core/store/records/MagicGiftData.h"
#include "core/store/records/OneActivityData.h"
#include "core/store/records/UnicornRaceData.h"
#include "core/store/records/WeeklyRankData.h"
#include "device/services/AppServices.h"
#include "device/services/Identity.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityDataManager.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "events/race/UnicornRaceDataManager.h"
#include "platform/account/AbstractAndroidAuth.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "platform/device/LauncherDefine.h"
#include "platform/push/PushMgr.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PanelData.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/sign/SignDataManager.h"
#include "progress/timer/TimerDataManager.h"

namespace Platform::Analyze {

using Data::Activity::ActivityType;
using Data::Analyze::AnalyzeDataManager;
using Data::Currency::CurrencyDataManager;
using Data::Level::LevelDataManager;
using Data::Play::BulletRararaType;
using Data::Play::Game::GameDataManager;
using Data::Play::Game::GamePlayMode;
using Data::Play::Game::GameType;
using Data::Play::Game::ShootType;
using Data::Task::DailyTaskDataManager;
using Device::SocialNetwork;
using Varnholt::Orvik::Analytics::Runtime::AFConversionDataListener;
using Varnholt::Orvik::Analytics::Runtime::AnalyticsPlatform;
using Varnholt::Orvik::Analytics::Runtime::AndroidClassName;
using Varnholt::Orvik::Analytics::Runtime::GameAnalytics;

namespace {

// --- the phone's library

// Set up by the first event, which comes before Create. Rules that run without a phone report nothing.
bool HasClient() {
    static bool isInit = false;
    if (!Device::Calls::HasClass(AndroidClassName)) return false;
    // The flag is set before Init runs, so a call that comes back here from within Init would not
    // start it twice.
    if (!std::exchange(isInit, true)) GameAnalytics::Init();
    return true;
}

template <class Report>
void Send(const Report& report) {
    // The report is already built when this check is made, since the caller evaluates its fields.
    // Events that read the game's managers therefore test HasGame first, while those made only of
    // their arguments can come straight here.
    if (HasClient()) GameAnalytics::SendEvent(report, AnalyticsPlatform::Varnholt);
}

// False while the save is being replaced: what an event would say of the game is not there then.
bool HasGame() { return HasClient() && GameDataManager::Instance() && AnalyzeDataManager::Instance(); }

// Create also hands this to Initialise as its callback, so it asks again whether the network is
// initialised and logs an error when it is not.
void ActivateSocialNetwork() {
    SocialNetwork& network = SocialNetwork::Instance();
    if (network.IsInitialised()) network.ActivateApp();
    else Log::D::Error("[AnalyzeMgr] Failed to Initialize the Facebook SDK");
}

// Errors go to the crash reporter, once it is ready.
void StartCrashReports() {
    // Nothing is hooked up until the dependency check reports Available. The user id is set before
    // the log listener is added, so errors forwarded from here already go out under that id.
    Device::AppServices::CheckDependencies([](int status) {
        if (status != Device::AppServices::Available) return;
        Device::AppServices::SetUserId(AnalyzeMgr::GetUuid());
        Engine::AddLogListener([](const Engine::LogLine& line) {
            // Lines of other kinds reach this point too and are dropped. An error goes out as one
            // string holding its text and its stack.
            if (line.kind != Engine::LogKind::Error) return;
            Device::AppServices::Report("Msg:" + line.text + ",Stack:" + line.stack);
        });
    });
}

// --- where the install came from

struct Attribution {
    // The parsed fields and the raw answer are kept side by side, and each new answer replaces
    // both.
    AnalyzeMgr::AfData data;
    Engine::Json dict;
    // Set once the listener has delivered an answer. Until then a request goes into one of the
    // lists below, one for each form of the answer; afterwards it is served at once.
    bool hasAnswer = false;
    std::vector<std::function<void(const AnalyzeMgr::AfData&)>> waitingForData;
    std::vector<std::function<void(const Engine::Json&)>> waitingForDict;
};

// A null answer gives a record of empty strings. Each field is looked up on its own, so a partial
// answer fills what it can and leaves the rest empty.
AnalyzeMgr::AfData ParseAfData(const Engine::Json& dict) {
    if (dict.IsNull()) return {};
    // A missing key and a value that is not a string both come out as an empty string; numbers are
    // not converted.
    auto text = [&](const char* key) {
        const Engine::Json* value = dict.Find(key);
        const std::string* words = value ? value->As<std::string>() : nullptr;
        return words ? *words : std::string();
    };
    // Presence alone picks the key for CampaignId. If campaign_id is there but holds a number, the
    // field stays empty even when af_c_id holds a string.
    return {.AfStatus = text("af_status"),
            .CampaignId = text(dict.Find("campaign_id") ? "campaign_id" : "af_c_id"),
            .MediaSource = text("media_source"),
            .Campaign = text("campaign"),
            .AfAdSet = text("af_adset"),
            .AfAd = text("af_ad")};
}

// Built on first use. The first call that finds a client reads the kept answer and registers the
// listener; calls before that return the empty record.
Attribution& GetAttribution() {
    static Attribution attribution;
    static bool isInit = false;
    // The client test must come first: the short circuit leaves isInit false while there is no
    // phone, so a later call can still do the set-up.
    if (!HasClient() || std::exchange(isInit, true)) return attribution;

    attribution.dict = AFConversionDataListener::GetData();
    attribution.data = ParseAfData(attribution.dict);
    // No capture is needed because attribution is static, which also lets the lambda outlive this
    // call inside the listener.
    auto onAnswer = [](const Engine::Json& dict) {
        attribution.data = ParseAfData(dict);
        attribution.dict = dict;
        // Each list is swapped for an empty one before its callbacks run, so a callback is called
        // once, and one that registers another does not change the list being walked. Both forms
        // of the answer are stored beforehand, so a callback that asks GetAfData sees the new one.
        for (const auto& callback : std::exchange(attribution.waitingForData, {})) callback(attribution.data);
        for (const auto& callback : std::exchange(attribution.waitingForDict, {})) callback(attribution.dict);
        attribution.hasAnswer = true;
    };
    // A kept answer that has members is told at once, so onAnswer may run inside this call and set
    // hasAnswer before it returns. No failure action is given, so a failure leaves the record as
    // it is.
    AFConversionDataListener::SetListener(onAnswer, nullptr);
    return attribution;
}

// --- what several events say of the game

int LevelIdOf(GameType type) {
    // Sign games are numbered by day above a million, which keeps them apart from level ids below
    // it: sign day 7 gives 1000007. A Dc game asks its own manager, and the other types use the
    // current LevelId.
    constexpr int FirstSignLevel = 1'000'000;
    if (type == GameType::Sign) return FirstSignLevel + Data::Sign::SignDataManager::Instance()->SignDay();
    if (type == GameType::Dc) return Data::DailyChallenge::DailyChallengeDataManager::Instance()->GetSelectLevelIdForEvent();
    return GameDataManager::Instance()->LevelId;
}

// All events name a game's kind alike, each with words of its own class.
template <class Mode>
Mode ModeOf(GameType type) {
    // The type is a parameter because SendGameEnd reports the one its caller passes, while the
    // play mode is read here. The mode matters only for Special games, and a Special game of
    // another mode is named a main level.
    GamePlayMode mode = GameDataManager::Instance()->GamePlayMode;
    if (type == GameType::Dc) return Mode::ModeDcGame;
    if (type == GameType::Sign) return Mode::ModeDailyBonus;
    if (type == GameType::Special && mode == GamePlayMode::SavePot) return Mode::ModeBonusLevel;
    if (type == GameType::Special && mode == GamePlayMode::Word) return Mode::ModeWordLevel;
    return Mode::ModeMainLevel;
}

// This event groups games differently from ModeOf: a Sign game counts as ModeDcGame and not as a
// daily bonus, and whatever is left falls under ModeMainStage.
GameOutmove::ModeEnum OutMoveMode() {
    using enum GameOutmove::ModeEnum;
    const auto& game = *GameDataManager::Instance();
    if (game.GameType == GameType::Dc || game.GameType == GameType::Sign) return ModeDcGame;
    if (game.GameType == GameType::Special && game.GamePlayMode == GamePlayMode::SavePot) return ModeBonusLevel;
    if (game.GameType == GameType::Special && game.GamePlayMode == GamePlayMode::Word) return ModeWordLevel;
    return ModeMainStage;
}

// Which shot the round was, in the words of its event.
std::string RararaInfo() {
    using enum RoundEnd::RararaInfoEnum;
    const auto& game = *GameDataManager::Instance();
    const auto& panel = *Data::Play::Panel::PanelData::Instance();
    // The shot type decides first. Only None leaves the switch by its break, and then the panel's
    // type is asked; if that matches nothing either, the text is empty.
    switch (game.ShootType) {
        case ShootType::Color: return WordOf(RararaInfoNormal);
        case ShootType::Bomb: return WordOf(game.CoinBomb ? RararaInfoBombCoin : RararaInfoBomb);
        case ShootType::Laser: return WordOf(game.CoinLaser ? RararaInfoRocketCoin : RararaInfoRocket);
        case ShootType::BlackHoleBomb: return WordOf(RararaInfoBulletBlackhole);
        case ShootType::ChainBomb: return WordOf(RararaInfoBulletCharger);
        case ShootType::RainbowBomb: return WordOf(RararaInfoBulletRainbow);
        case ShootType::LaserBomb: return WordOf(RararaInfoBulletLaser);
        case ShootType::None: break;
    }
    if (panel.IsRararaType()) return WordOf(RararaInfoNormal);
    if (panel.IsBombType()) return WordOf(RararaInfoBomb);
    return panel.IsLaserType() ? WordOf(RararaInfoRocket) : "";
}

int TargetPercent() {
    const auto& game = *GameDataManager::Instance();
    const auto* grid = Data::Play::Grid::GridData::Instance();
    // Without a grid nothing counts as left, which reads as 100 percent on a level that has goals.
    auto left = static_cast<float>(grid ? grid->GetGoalCount(game.GamePlayMode) : 0);
    // Adding 0.5 before floor rounds to the nearest whole: 1 goal left of 3 gives 66.67, then
    // 67.17, then 67. With TotalGoal at 0 the float division gives NaN when nothing is left and
    // infinity otherwise, and the two tests below catch these.
    float percent = std::floor(100.0f - left * 100.0f / static_cast<float>(game.TotalGoal) + 0.5f);
    if (std::isnan(percent)) return 0;  // a level without goals
    // Casting an infinite float to int is undefined in C++, so this case gets a fixed value. It
    // arises when goals are left although TotalGoal is 0.
    return std::isinf(percent) ? std::numeric_limits<int>::min() : static_cast<int>(percent);
}

int BundleCode() {
    auto* bundles = Bundle::Runtime::BundleManager::Instance();
    // Reports go out with 0 when there is no bundle manager.
    return bundles ? bundles->BundleCode() : 0;
}

int GameTimeMs() { return Data::Timer::TimerDataManager::Instance()->GetGameTimeS() * 1000; }

const Store::AnalyzeData& Counters() { return Store::StoreRoot::Inst->Analyze; }

const Config::ConfTaskBank* QuestTask(int groupId, int index) {
    // The index counts from 1, so index 1 reads Task[0]. An unknown group or an index outside the
    // list gives null, and callers must test the result before they build a report.
    const auto* group = Config::ConfDailyTask::Get(groupId);
    if (!group || index < 1 || index > static_cast<int>(group->Task.size())) return nullptr;
    return Config::ConfTaskBank::Get(group->Task[static_cast<std::size_t>(index) - 1]);
}

// --- the reviews of live events: nothing is sent of one that does not run

const Data::Activity::OneActivityData* Running(ActivityType type, bool isOpening) {
    // The manager is asked only when the event's own state says that it is open. Null means that
    // the review is skipped; otherwise the activity found supplies the report's Round.
    return isOpening ? Data::Activity::ActivityDataManager::Instance()->GetSimpleActivity(type) : nullptr;
}

void SendUnicornReview() {
    using Data::UnicornRace::RaceState;
    constexpr int UsualLevel = 15;  // flags that reach the target
    auto& data = *Data::UnicornRace::UnicornRaceDataManager::Instance();
    // A race that is open but still in WaitOpen counts as not running.
    const auto* activity = Running(ActivityType::Race, data.IsOpening() && data.State() != RaceState::WaitOpen);
    if (!activity) return;
    const auto& race = Store::StoreRoot::Inst->UnicornRace;
    const auto* row = Config::ConfUnicornRace::Get(race.RaceId);
    // Level takes the saved target when it is at least 1, else the level of the race's table row,
    // else UsualLevel when there is no row. RankCount is the saved Turn plus one, so a Turn of 2
    // is reported as 3.
    Send(UnicornReview{.Progress = race.Process,
                       .Rank = data.GetSelfRank(),
                       .RankCount = race.Turn + 1,
                       .RankEndCount = race.Top3Count,
                       .RankCountTotal = race.TurnTotal,
                       .RankEndCountTotal = race.Top3CountTotal,
                       .TopCount = race.Top1CountTotal,
                       .EventCount = race.ActivityCount,
                       .Round = activity->Id,
                       .Level = race.TarGetLevel >= 1 ? race.TarGetLevel : (row ? row->Level : UsualLevel)});
}

void SendDreamMinerReview() {
    const auto& miner = Store::StoreRoot::Inst->DreamMiner;
    const auto* activity = Running(ActivityType::DreamMiner, miner.IsOpening);
    if (!activity) return;
    // The save may hold no treasure list at all, which is reported as 0 treasures.
    Send(MinerReview{.ProgressTotal = miner.Depth,
                     .CoinTotal = miner.TotalAddCoin,
                     .TreasuresTotal = miner.Treasures ? static_cast<int>(miner.Treasures->size()) : 0,
                     .EventCount = miner.EventCount,
                     .Round = activity->Id});
}

void SendJigsawPuzzleReview() {
    const auto& jigsaw = Store::StoreRoot::Inst->JigsawPuzzle;
    const auto* activity = Running(ActivityType::JigsawPuzzle, jigsaw.IsOpening);
    if (!activity) return;
    Send(JigsawReview{.PuzzleTotal = jigsaw.TotalPuzzleCount, .EventCount = jigsaw.EventCount, .Round = activity->Id});
}

void SendFlowerReview() {
    const auto& flower = Store::StoreRoot::Inst->FortuneFlower;
    const auto* activity = Running(ActivityType::FortuneFlower, flower.IsOpening);
    if (!activity) return;
    // The row at Count - 1 caps the progress: with a TargetLevel of 50 there, a saved 60 is
    // reported as 50. If no such row is found, the saved number is sent as it stands.
    const auto* last = Config::ConfFortuneFlower::Get(Config::ConfFortuneFlower::Data.Count() - 1);
    Send(FlowerReview{.CoinCount = flower.CollectCoinCount,
                      .CoinValue = flower.CollectCoinValue,
                      .ChestTotal = flower.CollectChestTotal,
                      .Round = activity->Id,
                      .EventCount = flower.EventCount,
                      .ProgressTotal = last ? std::min(flower.Progress, last->TargetLevel) : flower.Progress});
}

void SendMagicGiftReview() {
    constexpr int Most = 43;  // that a report counts
    const auto& gift = Store::StoreRoot::Inst->MagicGift;
    const auto* activity = Running(ActivityType::MagicGift, gift.IsOpening);
    // A saved total of 50 is reported as 43, while 20 stays 20.
    if (activity) Send(MagicGiftReview{.ProgressTotal = std::min(gift.ProgressTotal, Most), .Round = activity->Id});
}

AppStartReview::ProgressStateEnum WhereProgressIsKept() {
    using State = AppStartReview::ProgressStateEnum;
    // Apple is asked first, so a player logged in to both is reported as ProgressState3. A missing
    // account manager is treated like no login.
    const auto* accounts = Auth::Data::AbstractAuthDataManager::Instance();
    if (accounts && accounts->AlreadyLoginApple()) return State::ProgressState3;
    return accounts && accounts->AlreadyLoginFacebook() ? State::ProgressState2 : State::ProgressState1;
}

void SendAppStartReview() {
    const Store::StoreRoot& saved = *Store::StoreRoot::Inst;
    auto& bullets = *Data::Bullet::BulletDataManager::Instance();
    auto& currency = *CurrencyDataManager::Instance();
    // Only the kinds listed in the loop are added up; a new kind must be named there to be
    // counted.
    int bulletSum = 0;
    for (auto type : {BulletRararaType::RararaFiller, BulletRararaType::RainbowBomb, BulletRararaType::LaserBomb,
                      BulletRararaType::BlackHoleBomb}) {
        bulletSum += bullets.GetBulletCountByType(type);
    }
    // Login is a difference of day numbers: a last login on day 20000 and a start on day 20003
    // give 3. It relies on LastLogin still holding the earlier visit, so the save must not be
    // stamped with today before this report is built.
    Send(AppStartReview{.Login = Engine::Clock::Now().DaysSince1970() - saved.Analyze.LastLogin.DaysSince1970(),
                        .MaxStar = LevelDataManager::Instance()->TotalStar(),
                        .Coin = currency.CoinNum(),
                        .BulletSum = bulletSum,
                        .DcMedal = saved.DailyChallenge.TotalMedalCount,
                        .DcCrown = saved.DailyChallenge.TotalCrownCount,
                        .DcTrophy = saved.DailyChallenge.TotalTrophyCount,
                        .ProgressState = static_cast<int>(WhereProgressIsKept()),
                        .PushState = Push::PushMgr::IsPermissionEnabled(),
                        .TotalCount = saved.Analyze.TotalCount,
                        .LevelMax = LevelDataManager::Instance()->CurLevelId(),
                        .AdRemove = currency.CheckRemoveAdRights() ? "1" : "0"});
}

}  // namespace

// --- set-up

void AnalyzeMgr::Create() {
    if (!HasClient()) return;
    SocialNetwork& network = SocialNetwork::Instance();
    // A network that is ready is activated right away; otherwise the activation waits for the
    // callback of Initialise.
    if (network.IsInitialised()) network.ActivateApp();
    else network.Initialise(ActivateSocialNetwork);
    StartCrashReports();
    Ovex::OvexMgr::Instance()->GetOvexAsync(GameAnalytics::SetOVEX);
    // Called for its side effect: the kept answer is read and the listener registered now, not
    // when somebody first asks for the data.
    GetAttribution();
}

std::string AnalyzeMgr::GetUuid() { return HasClient() ? GameAnalytics::GetUUID() : ""; }

// The reference points into static storage, and its fields change when a new answer arrives. Copy
// the record to keep a snapshot.
const AnalyzeMgr::AfData& AnalyzeMgr::GetAfData() { return GetAttribution().data; }

void AnalyzeMgr::GetAfDataAsync(std::function<void(const AfData&)> callback) {
    // Fetched before the callback is tested, so even a call with an empty callback starts the
    // attribution.
    Attribution& attribution = GetAttribution();
    if (!callback) return;
    // With an answer at hand the callback runs inside this call; otherwise it is kept and called
    // once when the answer comes. Callers must be ready for both.
    if (attribution.hasAnswer) callback(attribution.data);
    else attribution.waitingForData.push_back(std::move(callback));
}

// Hands out the raw answer and has its own waiting list. A lambda with an auto parameter could fit
// both overloads, so callers should spell out the parameter type.
void AnalyzeMgr::GetAfDataAsync(std::function<void(const Engine::Json&)> callback) {
    Attribution& attribution = GetAttribution();
    if (!callback) return;
    if (attribution.hasAnswer) callback(attribution.dict);
    else attribution.waitingForDict.push_back(std::move(callback));
}

// --- events of any name

void AnalyzeMgr::SendEvent(const std::string& eventName, const Args& args, AnalyticsPlatform platform) {
    // Goes past Send because the platform is the caller's choice here, while Send is fixed to
    // AnalyticsPlatform::Varnholt.
    if (HasClient()) GameAnalytics::SendEvent(eventName, args, platform);
}

void AnalyzeMgr::SendEventCheckZqt(const std::string& eventName, const Args& args) {
    SendEvent(eventName, args, AnalyticsPlatform::Default);
}

void AnalyzeMgr::SetUserProperty(const std::string& key, const std::string& value) {
    if (HasClient()) GameAnalytics::SetUserProperty(key, value);
}

void AnalyzeMgr::SetEventProperty(const std::string& key, const std::string& value) {
    if (HasClient()) GameAnalytics::SetEventProperty(key, value);
}

// --- screens, dialogs, buttons

void AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum name, ScrShow::SourceEnum source) {
    Send(ScrShow{.ScrName = WordOf(name), .Source = WordOf(source)});
}

void AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum name, DlgShow::SourceEnum source, DlgShow::TimingEnum timing) {
    // Only turns the enum into its word. The report is built in the overload below, which also
    // accepts timings that have no enum value.
    SendDlgShow(name, source, WordOf(timing));
}

void AnalyzeMgr::SendDlgShow(DlgShow::DlgNameEnum name, DlgShow::SourceEnum source, std::string_view timing) {
    Send(DlgShow{.DlgName = WordOf(name), .Source = WordOf(source), .Timing = std::string(timing)});
}

void AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum name, BtnClick::SourceEnum source, BtnClick::TimingEnum timing) {
    SendBtnClick(name, source, WordOf(timing));
}

void AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum name, BtnClick::SourceEnum source, std::string_view timing) {
    // The timing is copied into the report, so the caller's text need only live until this call
    // returns.
    Send(BtnClick{.BtnName = WordOf(name), .Source = WordOf(source), .Timing = std::string(timing)});
}

// --- games

void AnalyzeMgr::SendGameCreate(GameCreate::SourceEnum source) {
    if (!HasGame()) return;
    const auto& game = *GameDataManager::Instance();
    const Store::AnalyzeData& counters = Counters();
    int levelId = LevelIdOf(game.GameType);
    // The play counts and stars of a level are reported for main levels only; the other types send
    // 0 for them.
    bool isMain = game.GameType == GameType::Main;
    bool isNumbered = isMain || game.GameType == GameType::Sign;
    int playTimes = isMain ? counters.PlayTimes.Get(levelId) : 0;
    // LevelIdDc holds the number for Main and Sign games and LevelIdStr for Dc games. It stays
    // empty for the other types.
    Send(GameCreate{.Source = WordOf(source),
                    .PlayTimes = playTimes,
                    .Play3starTimes = isMain ? counters.PlayTimes3Star.Get(levelId) : 0,
                    .LevelId = levelId,
                    .Star = isMain ? LevelDataManager::Instance()->GetStarNum(levelId) : 0,
                    .PlayCount = counters.PlayCountDay,
                    .GameId = game.GameId,
                    .Mode = WordOf(ModeOf<GameCreate::ModeEnum>(game.GameType)),
                    .LevelIdDc = isNumbered                      ? std::to_string(levelId)
                                 : game.GameType == GameType::Dc ? game.LevelIdStr
                                                                 : "",
                    .Addmoves = CurrencyDataManager::Instance()->GetCurrency(Config::Items::ExtraMoves),
                    .BundleId = BundleCode()});
    // The first play of a main level also sends a milestone. The test against 1 needs the play to
    // be counted before this event is sent. For level 12 the arguments are 11 and 12.
    if (isMain && playTimes == 1) Milestones::SendLevelZqtEvent(levelId - 1, levelId);
}

void AnalyzeMgr::SendRoundEnd() {
    if (!HasGame()) return;
    const auto& game = *GameDataManager::Instance();
    const auto& round = AnalyzeDataManager::Instance()->Local;
    // Clean is the sum of three counts: 6 matched, 3 destroyed and 4 fallen give 13. They are read
    // as they stand, so this must run before they are cleared for the next round. The wait is
    // multiplied before the cast, so 1.25 seconds become 1250 and not 1000.
    Send(RoundEnd{.Round = game.Round,
                  .WaitTime = static_cast<int>(Data::Timer::TimerDataManager::Instance()->WaitTimeS * 1000),
                  .RararaInfo = RararaInfo(),
                  .Match = round.MatchCountRound,
                  .Destroy = round.DestroyCountRound,
                  .Clean = round.MatchCountRound + round.DestroyCountRound + round.FallCountRound,
                  .LevelId = LevelIdOf(game.GameType),
                  .Drop = round.FallCountRound,
                  .GameId = game.GameId,
                  .Mode = WordOf(ModeOf<RoundEnd::ModeEnum>(game.GameType)),
                  .TargetPercent = TargetPercent()});
}

void AnalyzeMgr::SendGameOutMove() {
    if (!HasGame()) return;
    const auto& game = *GameDataManager::Instance();
    int levelId = LevelIdOf(game.GameType);
    // Special games send LevelIdStr here, whereas SendGameCreate leaves the field empty for them.
    bool isNumbered = game.GameType != GameType::Dc && game.GameType != GameType::Special;
    Send(GameOutmove{.LevelId = levelId,
                     .PlayCount = Counters().PlayCountDay,
                     .Time = GameTimeMs(),
                     .Moves = game.RealMove,
                     .TargetPercent = TargetPercent(),
                     .Continue = game.AddMoveCount,
                     .PlayTimes = Counters().PlayTimes.Get(levelId),
                     .GameId = game.GameId,
                     .LevelIdDc = isNumbered ? std::to_string(levelId) : game.LevelIdStr,
                     .Mode = WordOf(OutMoveMode())});
}

// The caller's gameType decides the level id, the mode and whether the fields for main levels are
// filled; the type held by the game manager is not read here.
void AnalyzeMgr::SendGameEnd(GameEnd::TypeEnum type, bool isWin, int, GameType gameType) {
    if (!HasGame()) return;
    const auto& game = *GameDataManager::Instance();
    int levelId = LevelIdOf(gameType);
    int wins = AnalyzeDataManager::Instance()->GetWinTimes(game.LevelId);
    bool isMain = gameType == GameType::Main;
    // FirstWin is 0 while the level has no win, 1 for the win that brings the count to 1, and 2
    // otherwise, such as a loss on a level won before. This needs a win to be counted before the
    // event is sent.
    Send(GameEnd{.Type = WordOf(type),
                 .Time = GameTimeMs(),
                 .Star = isMain ? LevelDataManager::Instance()->GetNowStarNum(levelId, game.Score) : 0,
                 .Moves = game.RealMove,
                 .Combo = game.MaxComboCount,
                 .TargetPercent = TargetPercent(),
                 .LevelId = levelId,
                 .PlayCount = Counters().PlayCountDay,
                 .PlayTimes = isMain ? Counters().PlayTimes.Get(levelId) : 1,
                 .FirstWin = wins == 0 ? 0 : (isWin && wins == 1 ? 1 : 2),
                 .Continue = game.AddMoveCount,
                 .GameId = game.GameId,
                 .Mode = WordOf(ModeOf<GameEnd::ModeEnum>(gameType)),
                 .BundleId = BundleCode()});
    // The milestones follow the game's own report. The first two are called after every reported
    // game, the last only after a won main level.
    Milestones::SendZqtGameCount();
    Milestones::Send2RWinEvent();
    if (isWin && isMain) Milestones::SendZqtGameWin();
}

void AnalyzeMgr::SendPropUse(GamePropUse::TypeEnum type) {
    if (!HasGame()) return;
    const auto& game = *GameDataManager::Instance();
    const auto& fired = AnalyzeDataManager::Instance()->Local;
    // The type names the prop, but the fire counts do not depend on it: each report carries the
    // whole set as it stands in Local.
    Send(GamePropUse{.Type = WordOf(type),
                     .BombFire = fired.BombFireCountGame,
                     .RocketFire = fired.LaserFireCountGame,
                     .LevelId = LevelIdOf(game.GameType),
                     .GameId = game.GameId,
                     .BulletLaserFire = fired.LaserBombFireGame,
                     .Mode = WordOf(ModeOf<GamePropUse::ModeEnum>(game.GameType)),
                     .BulletChargerFire = fired.RararaFillerFireGame,
                     .BulletBlackholeFire = fired.BlackHoleFireGame,
                     .BulletRainbowFire = fired.RainbowBombFireGame});
}

// --- what the player gains, spends and pays

void AnalyzeMgr::SendNewItemChangeEvent(NewItemChange::TypeEnum type, NewItemChange::TimingEnum timing, int itemId, int count,
                                        int duration, NewItemChange::SourceEnum source, NewItemChange::EventTypeEnum eventType) {
    if (!HasGame()) return;
    const auto& game = *GameDataManager::Instance();
    // Every id that IsCoins accepts is reported as Items::Coins, so changes of coins are found
    // under a single id.
    Send(NewItemChange{.Type = WordOf(type),
                       .Timing = WordOf(timing),
                       .ItemId = std::to_string(Config::Items::IsCoins(itemId) ? Config::Items::Coins : itemId),
                       .ItemNumber = count,
                       .ItemDuration = duration,
                       .LevelMax = LevelDataManager::Instance()->CurLevelId(),
                       .PlayCount = Counters().PlayCountDay,
                       .GameId = game.GameId,
                       .LevelId = LevelIdOf(game.GameType),
                       .Source = WordOf(source),
                       .EventType = WordOf(eventType)});
}

void AnalyzeMgr::SendEventItemBtnClick(std::string_view productId, std::string_view payId, ItemBtnClick::OriginalSourceEnum from,
                                       ItemBtnClick::BtnNameEnum button, ItemBtnClick::SourceEnum source) {
    // The product id fills both ItemName and ItemId; no display name is looked up.
    Send(ItemBtnClick{.Source = WordOf(source),
                      .BtnName = WordOf(button),
                      .OriginalSource = WordOf(from),
                      .ItemName = std::string(productId),
                      .PayId = std::string(payId),
                      .ItemId = std::string(productId),
                      .SesId = Logic::LauncherDefine::SessionId()});
}

void AnalyzeMgr::SendEventOrderPay(std::string_view productId, std::string_view payId, OrderPay::OriginalSourceEnum from,
                                   OrderPay::PayResultEnum result, std::string_view orderId, OrderPay::BuySourceEnum source,
                                   bool isDescribed, OrderPay::OrderTypeEnum orderType) {
    // An order that the caller marks as not described is dropped without a report. For the others
    // the amount is a constant 0 and the currency "none", so this event carries no price.
    if (!isDescribed) return;
    Send(OrderPay{.OriginalSource = WordOf(from),
                  .ItemName = std::string(productId),
                  .OrderType = WordOf(orderType),
                  .PayResult = WordOf(result),
                  .PayId = std::string(payId),
                  .OrderId = std::string(orderId),
                  .ItemId = std::string(productId),
                  .OrderAmount = 0,
                  .CurrencyType = "none",
                  .SesId = Logic::LauncherDefine::SessionId(),
                  .BuySource = WordOf(source)});
}

void AnalyzeMgr::SendAdShowTimingEvent(AdShowTiming::PlacementEnum placement, AdShowTiming::PlacementTypeEnum type,
                                       AdShowTiming::PositionEnum position, std::string_view showId) {
    SendAdShowTimingEvent(placement, type, WordOf(position), showId);
}

void AnalyzeMgr::SendAdShowTimingEvent(AdShowTiming::PlacementEnum placement, AdShowTiming::PlacementTypeEnum type,
                                       std::string_view position, std::string_view showId) {
    Send(AdShowTiming{.AdShowId = std::string(showId),
                      .Placement = WordOf(placement),
                      .Position = std::string(position),
                      .PlacementType = WordOf(type)});
}

void AnalyzeMgr::SendCardState(int cardId, bool isNew) {
    if (!HasGame()) return;
    const auto& album = Store::StoreRoot::Inst->DreamAlbum;
    Engine::OrderedMap<int, int> kinds;  // different cards that the player has of each group
    int all = 0;
    // The bag is counted in full first, because the text below needs the final number for each
    // group. A card held three times adds 1 to its group and 3 to all. Cards without a table row
    // or with a count below 1 are passed over.
    if (album.DreamAlbumPhotoBag) {
        for (const auto& [card, count] : *album.DreamAlbumPhotoBag) {
            const auto* row = Config::ConfDreamAlbumItem::Get(card);
            if (!row || count < 1) continue;
            ++kinds[row->GroupId];
            all += count;
        }
    }
    // The groups that have opened so far. A comma at the end says that more will follow.
    std::string progress;
    int place = 0;
    if (album.DreamAlbumGroupDict) {
        for (const auto& [group, state] : *album.DreamAlbumGroupDict) {
            // The place counts the groups written so far, this one included. With three groups in
            // the table, two open ones holding 2 and 1 kinds give "2,1,", and a third with 4 makes
            // it "2,1,4".
            bool isLast = ++place >= Config::ConfDreamAlbumGroup::Data.Count();
            progress += std::to_string(kinds.Get(group)) + (isLast ? "" : ",");
        }
    }
    // DuplicateId is -1 for a new card and repeats the card's id for one the player already had.
    Send(CardState{.CardId = cardId, .CardProgress = all, .AlbumProgress = progress, .DuplicateId = isNew ? -1 : cardId});
}

// --- daily quests

void AnalyzeMgr::SendQuestGroupStart(int groupId) {
    if (!HasGame()) return;
    Send(QuestDailyGroupStart{.GroupId = groupId, .GroupCount = DailyTaskDataManager::Instance()->DailyTaskGroupTotal()});
}

void AnalyzeMgr::SendQuestGroupEnd(int groupId) {
    if (!HasGame()) return;
    auto& quest = *DailyTaskDataManager::Instance();
    Send(QuestDailyGroupEnd{
        .GroupCount = quest.DailyTaskGroupTotal(), .GroupId = groupId, .QuestPlayCount = quest.DailyGroupPlayCount()});
}

void AnalyzeMgr::SendQuestStart(int groupId, int index) {
    // Only config tables are read here, so this event does not ask for HasGame as SendQuestEnd
    // does.
    const Config::ConfTaskBank* task = QuestTask(groupId, index);
    if (task) Send(QuestDailyTaskStart{.QuestId = task->ID, .QuestCount = index, .GroupId = groupId});
}

void AnalyzeMgr::SendQuestEnd(int groupId, int index) {
    // HasGame is part of the lookup because the play count below comes from a game manager. A task
    // that is not found ends the call in the same way.
    const Config::ConfTaskBank* task = HasGame() ? QuestTask(groupId, index) : nullptr;
    if (!task) return;
    Send(QuestDailyTaskEnd{.QuestId = task->ID,
                           .QuestCount = index,
                           .GroupId = groupId,
                           .QuestPlayCount = DailyTaskDataManager::Instance()->DailyTaskPlayCount()});
}

// --- live events

void AnalyzeMgr::SendEventReview() {
    // One check covers all the reviews below, which read the save without testing it themselves.
    // Each then decides on its own whether its event runs, so a call may send several reports or
    // none.
    if (!HasGame()) return;
    SendUnicornReview();
    SendDreamMinerReview();
    SendJigsawPuzzleReview();
    SendFlowerReview();
    SendMagicGiftReview();
}

void AnalyzeMgr::SendRankReview(std::int64_t start) {
    constexpr std::int64_t Week = 604800;  // seconds
    if (!HasGame()) return;
    using Data::WeeklyRank::WeeklyRankDataManager;
    const auto& contest = Store::StoreRoot::Inst->WeeklyRank;
    std::int64_t first = Data::WeeklyRank::WeeklyRankDefine::FirstRoundTime().SecondsSince1970();
    // Rounds are weeks since the first one, counted from 1. A start 1300000 seconds after it gives
    // 1300000 / 604800 = 2 and so Round 3; a start before it is held at 0 and gives Round 1. The
    // difference is taken in 64 bits, and only the number of weeks is cast to int.
    Send(RankReview{.Gold = contest.GoldTotal,
                    .Silver = contest.SilverTotal,
                    .Bronze = contest.BronzeTotal,
                    .Round = 1 + static_cast<int>(std::max<std::int64_t>(start - first, 0) / Week),
                    .Rank = WeeklyRankDataManager::Instance()->GetSelfRank(),
                    .Level = contest.Process,
                    .UsernameState = WeeklyRankDataManager::UserName()});
}

void AnalyzeMgr::SendUserNameReview(std::string_view userName) { Send(UsernameReview{.UsernameState = std::string(userName)}); }

void AnalyzeMgr::SendEndlessTreasureReview(int round, int progress) {
    Send(EndlesstreasureReview{.Round = round, .ProgressTotal = progress});
}

// --- the start, downloads, services

void AnalyzeMgr::SendPerfMonitor(int totalTime, std::string_view step) {
    // Remembers the total of the previous step for as long as the process lives. Steps must be
    // reported in the order they happen, or CostTime turns negative.
    static int lastTotalTime = 0;
    const auto* env = Data::EnvDataManager::Instance();
    // Without the environment data the session counts as the first.
    bool isFirst = !env || env->IsFirstSession();
    // The exchange gives back the old total and stores the new one: totals of 1200 and then 3000
    // give costs of 1200 and 1800. This happens while the report is built, so the stored total
    // moves on even when there is no client to send to.
    Send(PerfMonitor{.Type = "app_start",
                     .Step = std::string(step),
                     .CostTime = totalTime - std::exchange(lastTotalTime, totalTime),
                     .TotalTime = totalTime,
                     .FirstSes = isFirst ? "true" : "false"});
}

void AnalyzeMgr::SendReview() {
    if (Counters().SendReview) return;
    // The report needs more than one live day. On the first day FinishReview is still called,
    // though nothing was sent.
    if (HasGame() && Store::StoreRoot::Inst->Common.LiveDays > 1) SendAppStartReview();
    AnalyzeDataManager::Instance()->FinishReview();
}

void AnalyzeMgr::SendHotSwapBegin(std::string_view bundle, bool isConnected) {
    using enum GameHotswap::TimingEnum;
    // At the beginning neither the time nor the result is known, so both go out as -1;
    // SendHotSwapEnd reports the real ones.
    Send(GameHotswap{.Timing = WordOf(isConnected ? TimingCheck : TimingOffline),
                     .CostTime = -1,
                     .Result = -1,
                     .Bundle = std::string(bundle)});
}

void AnalyzeMgr::SendHotSwapEnd(std::string_view bundle, int bundleCode, int time, bool isSuccess) {
    // Timing carries the bundle code as text here and not one of the timing words. The bool turns
    // into 1 for success and 0 for failure, which sets both apart from the -1 of the beginning.
    Send(GameHotswap{.Timing = std::to_string(bundleCode), .CostTime = time, .Result = isSuccess, .Bundle = std::string(bundle)});
}

void AnalyzeMgr::SendPushClick(std::string_view pushId, std::string_view textKey, std::string_view date) {
    Send(PushClick{.Date = std::string(date), .TxtKey = std::string(textKey), .PushId = std::string(pushId)});
}

void AnalyzeMgr::SendLoginState(LoginReview::LoginStateEnum state, LoginReview::PlatformEnum platform) {
    // The state goes out as the enum's number and the platform as its word, so renumbering
    // LoginStateEnum would change the meaning of the reports.
    Send(LoginReview{.LoginState = static_cast<int>(state), .Platform = WordOf(platform)});
}

void AnalyzeMgr::SendAuthInfo() {
    auto* cloud = Data::CloudStore::CloudStoreDataManager::Instance();
    // The flag is set before the ids are asked for, so further calls do nothing while it stays
    // set. Without the cloud manager nothing is marked, and a later call can still do the work.
    if (cloud && !std::exchange(cloud->SendAuthInfo, true)) Auth::AbstractAndroidAuth::GenerateDevicesId();
}

// Sent as the enum's number, so the values of RateShowEnum must keep their meaning.
void AnalyzeMgr::SendRateState(RateState::RateShowEnum value) { Send(RateState{.RateShow = static_cast<int>(value)}); }

void AnalyzeMgr::SendQuestionnaireShow(int answer1, int answer2, int answer3) {
    // An answer outside 1 to most becomes 1. For the first question 3 stays 3, while 0 and 4 both
    // become 1 and cannot be told from a real 1 in the report.
    auto known = [](int answer, int most) { return answer >= 1 && answer <= most ? answer : 1; };
    Send(QuestionnaireShow{.NewQ1 = known(answer1, 3), .NewQ2 = known(answer2, 5), .NewQ3 = known(answer3, 2)});
}

void AnalyzeMgr::SendMiniGameReview(MinigameReview::QuitStateEnum quitState) {
    Send(MinigameReview{.QuitState = WordOf(quitState)});
}

void AnalyzeMgr::SendMiniGameState(MinigameState::DownloadStateEnum state) {
    Send(MinigameState{.DownloadState = WordOf(state)});
}

void AnalyzeMgr::SendLevelLockEvent(bool isLock, int level) {
    using enum LevelLock::TypeEnum;
    Send(LevelLock{.Type = WordOf(isLock ? TypeLock : TypeUnlock), .LevelId = level});
}

void AnalyzeMgr::SendTimeCheck(int minutes) {
    constexpr int FirstCounted = 10;
    // Ten minutes already count, nine do not. No event is sent from here; the time is only passed
    // on to the manager.
    if (minutes >= FirstCounted) AnalyzeDataManager::Instance()->AddTime10Monitor();
}

}  // namespace Platform::Analyze
