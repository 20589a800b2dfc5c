/*
 * Sets up a level in two parts. OnExecute prepares the seed, the game data and an empty grid
 * within one call; OnLogicUpdate then works through a table of steps that fill the board, the
 * launcher and the event pieces. Most results go into the shared GameDataManager and GridData,
 * where later steps read them, so the order of calls matters. The last step sums up the board,
 * reports the start, creates the BoardEntry for the view and ends the logic. Recorded games take
 * their seed, extra moves and event pieces from GameRecord instead of working them out anew.
 */
#include "play/level/GameStartByConfigCmd2.h"

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "core/config/CommonTable.h"
#include "core/config/DailyTables.h"
#include "core/config/ItemIds.h"
#include "core/config/LevelTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/random/RandomDefine.h"
#include "guide/GuideManager.h"
#include "play/flow/LogicManager.h"
#include "play/level/BoardEntry.h"
#include "play/level/EventPieces.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayDefine.h"
#include "play/view/PlayViewManager.h"
#include "progress/booster/BoosterDataManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/guide/GuideDataManager.h"
#include "progress/handler/PlayHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/sign/SignDataManager.h"
#include "progress/timer/TimerDataManager.h"
#include "progress/unlock/UnlockDataManager.h"
#include "tools/GameRecord.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using ::Config::ConfDcStage;
using Data::Analyze::AnalyzeDataManager;
using Data::Booster::BoosterDataManager;
using Data::Level::LevelDataManager;
using Data::Level::LevelMode;
using Data::Level::SpecialLevelDataMgr;
using Data::Random::RandomDefine;
using Data::Sign::SignDataManager;
using Data::SpecialLevel::SpecialLevelDataDefine;
using Data::Task::DailyTaskDataManager;
using Game::GameDataManager;
using Game::GameFrom;
using Game::GamePlayMode;
using Game::GameType;
using Grid::GridData;
using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using Platform::Analyze::GameCreate;

namespace {

constexpr int AlwaysByBoard = 100;  // percent
constexpr int FirstWord = 0;
constexpr int FirstWordFound[] = {2, 3};  // letters that the first word gives away

// May be null when the level has no row, so callers check it.
const ::Config::ConfStage* StageRow() {
    return LevelDataManager::Instance()->GetConfig(LevelDataManager::Instance()->GetIndexLevel());
}

// How often the next bullet is chosen by reading the board: the first bound above the level decides.
int IdentifyRate(int level) {
    const auto* common = ::Config::ConfCommon::Get(0);
    if (!common) return AlwaysByBoard;
    const auto& bounds = common->BoardRecoLevel;
    // The bounds must ascend, and a level equal to a bound belongs to the next place. With bounds
    // 10 and 20, level 9 takes percentage 0, level 10 takes percentage 1 and level 20 takes
    // percentage 2. A place without a percentage falls back to reading the board every time.
    std::size_t place = std::upper_bound(bounds.begin(), bounds.end(), level) - bounds.begin();
    return place < common->BoardRecoPercent.size() ? common->BoardRecoPercent[place] : AlwaysByBoard;
}

bool IsRecorded(int level) {
    for (const auto& [id, range] : ::Config::ConfReplayStage::Data) {
        // Both ends of the range belong to it.
        if (range.StageMin <= level && level <= range.StageMax) return true;
    }
    return false;
}

int MovesOfRun(const std::vector<int>& stages) {
    // The column depends on the place in the run, not on the stage: for stages 7 and 9 the sum is
    // Move1 of row 7 plus Move2 of row 9. From the fifth place on, Move1 is used again.
    constexpr int ConfDcStage::*Moves[] = {&ConfDcStage::Move1, &ConfDcStage::Move2, &ConfDcStage::Move3, &ConfDcStage::Move4};
    int moves = 0;
    for (std::size_t i = 0; i < stages.size(); ++i) {
        const auto* stage = ConfDcStage::Get(stages[i]);
        // A stage without a row adds no moves but doesn't stop the others from being counted.
        if (stage) moves += stage->*Moves[i < std::size(Moves) ? i : 0];
        else Log::D::Error("error dc stage : {0}", stages[i]);
    }
    return moves;
}

// "1|2|3" for a full run; a shorter one ends in a bar.
std::string NameOfRun(const std::vector<Data::Play::Config::PlayLevelConfig>& levels) {
    std::string name;
    for (const auto& level : levels) name += std::to_string(level.Id) + '|';
    // Only these two lengths count as full. Two levels give "1|2|", and an empty list stays an
    // empty name because nothing is popped.
    if (levels.size() == 3 || levels.size() == 4) name.pop_back();
    return name;
}

int DailyQuestId() {
    const auto& tasks = *DailyTaskDataManager::Instance();
    const auto* group = ::Config::ConfDailyTask::Get(tasks.DailyTaskGroup());
    // The task index counts from 1, the list from 0. Index 0 becomes -1 and, like an index past
    // the end or a missing group, answers -1 for no quest.
    int place = tasks.DailyTaskIndex() - 1;
    return group && place >= 0 && place < static_cast<int>(group->Task.size()) ? group->Task[place] : -1;
}

GameCreate::SourceEnum SourceOf(GameFrom from) {
    using enum GameCreate::SourceEnum;
    switch (from) {
        case GameFrom::NewUser: return SourceNew;
        case GameFrom::LevelEnter: return SourceLevelEnter;
        case GameFrom::Setting: return SourceSettingRetry;
        case GameFrom::WinNext: return SourceWinNext;
        case GameFrom::FailRetry: return SourceFailRetry;
        case GameFrom::WinRetry: return SourceWinRetry;
        case GameFrom::Dc: return SourceDcDlg;
        case GameFrom::BonusLevel: return SourceBonusLevelDlg;
        case GameFrom::DailyPuzzle: return SourceWordDlg;
        // Sources without a counterpart here, such as Sign, are reported as none.
        default: return SourceNone;
    }
}

}  // namespace

GameStartByConfigCmd2::GameStartByConfigCmd2() = default;
GameStartByConfigCmd2::~GameStartByConfigCmd2() = default;

// A single level has no stage ids; they are read only when the moves of a run are summed.
void GameStartByConfigCmd2::Init(PlayLevelConfig config, int random, GameFrom from, GameType type) {
    Init({}, {std::move(config)}, random, from, type);
}

// There must be at least one config, since OnExecute and CountMoves read the first one unchecked.
// For a run the ids and configs should be in playing order, as MovesOfRun goes by position.
void GameStartByConfigCmd2::Init(std::vector<int> ids, std::vector<PlayLevelConfig> configs, int random, GameFrom from,
                                 GameType type) {
    ids_ = std::move(ids);
    levels_ = std::move(configs);
    random_ = random;
    from_ = from;
    type_ = type;
}

void GameStartByConfigCmd2::Clear() {
    board_.Clear();
    pieces_.clear();
    levels_.clear();
    ids_.clear();
    // The next use has to begin with BuildRows again.
    step_ = 0;
    entry_ = nullptr;
}

void GameStartByConfigCmd2::OnExecute() {
    LogicManager::Instance()->SetCanShoot(true);
    Messager::Dispatch(MessageCmd::GameLevelSetOperate, false);
    if (auto* guide = Guide::GuideManager::Instance()) guide->BreakGuide(false);

    int height = 0;
    // The levels of a run share one grid: rows of 10, 12 and 8 make a height of 30, while the
    // width is that of the first level.
    for (const PlayLevelConfig& level : levels_) height += level.Row;
    PlayDefine::ChangeGridXy(levels_.front().Col, height);
    // ChangeGridXy comes before the grid starts, because GridX and GridY are read there. SetLevel
    // follows StartGame, which reloads the game data that SetLevel fills in, and the check for a
    // word needs the play mode that SetLevel may have taken from a special level's row.
    StartGame();
    SetLevel();
    GridData::Instance()->StartGame(PlayDefine::GridX, PlayDefine::GridY, IsRun() || levels_.front().IsLastLarge);
    if (GameDataManager::Instance()->GamePlayMode == GamePlayMode::Word) SetWord();
    board_.Start(levels_, IsRun());
}

void GameStartByConfigCmd2::StartGame() {
    auto& game = *GameDataManager::Instance();
    Handler::PlayHandler::DoGameStart();
    auto& record = *GameRecord::Instance();
    // A recorded game gets its old seed back; any other draws a new one. Either way the seed is
    // set before the first random choice, which may be the word in SetWord, and is noted in the
    // record so that the game can be repeated.
    if (record.IsInRecord) RandomDefine::SetPlayRandomSeed(random_);
    else random_ = RandomDefine::ReSetPlayRandom();
    record.Random = random_;

    game.Reload();
    int level = LevelDataManager::Instance()->GetIndexLevelView();
    int brought = type_ == GameType::Main ? Handler::PlayHandler::ExtraMovesFor(level) : 0;
    // GameStartAddMoveCmd later adds these and GameStartEffectCmd checks whether there are any.
    // They are not part of TotalMove.
    game.ExtraMoves = record.IsInRecord ? record.Moves : brought;
    game.ColorsInThisGame.clear();
    game.Round = 1;
    game.From = from_;
    game.MaxLevelId = LevelDataManager::Instance()->NextLevelId();
    game.IsSkipGameEnd = false;
    game.AddMoveCountByCoin = 0;
    game.SetGameType(type_);
    DailyTaskDataManager::Instance()->UpdateForGameStart(type_);

    auto& boosters = *BoosterDataManager::Instance();
    // The chosen boosters must be handed over before ClearBooster empties the choice;
    // GameStartEffectCmd carries them out from here.
    game.GameStartEffect = boosters.BoosterUseDic;
    boosters.ClearBooster();
}

void GameStartByConfigCmd2::SetLevel() {
    auto& game = *GameDataManager::Instance();
    const auto& levels = *LevelDataManager::Instance();
    int index = levels.GetIndexLevel();
    bool isMain = type_ == GameType::Main;
    game.LevelId = index;
    game.ViewLevelId = levels.GetIndexLevelView();
    game.LevelIdStr = IsRun() ? NameOfRun(levels_) : std::to_string(index);
    if (type_ == GameType::Special) {
        const auto& special = *SpecialLevelDataMgr::Instance();
        // A special level replaces both ids set above. Without a row the ids still change, but the
        // play mode stays as it was.
        game.LevelId = game.ViewLevelId = special.LevelId;
        if (const auto* row = special.GetConfig(special.LevelId)) game.GamePlayMode = static_cast<GamePlayMode>(row->Type);
    }
    // The tables for the rate and for recording go by main level numbers, so other games don't
    // consult them.
    game.BoardIdentifyRate = isMain ? IdentifyRate(index) : AlwaysByBoard;
    game.CanRecord = isMain && IsRecorded(index);
    game.TotalMove = CountMoves();
    AnalyzeDataManager::Instance()->AddLimitMove(game.TotalMove);

    // Only main and test levels look up a difficulty; it is passed to BoardEntry when the view
    // starts.
    if (!isMain && type_ != GameType::Test) {
        mode_ = LevelMode::Easy;
    } else if (const auto* row = StageRow()) {
        mode_ = row->DifficultLv;
    } else {
        Log::D::Error("error id : {0}", index);
    }
}

int GameStartByConfigCmd2::CountMoves() const {
    // A level without its row, or with one that lets nobody shoot, is played with the moves that it brings along itself.
    auto movesOf = [this](const auto* row) { return row && row->Move > 0 ? row->Move : levels_.front().Move; };
    // Example: a main level whose row says 0 moves and whose config says 30 is played with 30.
    // Runs don't use this fallback; their moves come from the rows of their stages alone.
    switch (type_) {
        case GameType::Main: return movesOf(StageRow());
        case GameType::Test: return levels_.front().Move;
        case GameType::Dc: return MovesOfRun(ids_);
        case GameType::Special:
            return movesOf(SpecialLevelDataMgr::Instance()->GetConfig(SpecialLevelDataMgr::Instance()->LevelId));
        default: return movesOf(::Config::ConfSign::Get(SignDataManager::Instance()->SignDay()));
    }
}

// The word that was asked for; without one the first, and after it one by chance.
void GameStartByConfigCmd2::SetWord() {
    auto& game = *GameDataManager::Instance();
    int count = ::Config::ConfWordInfo::Data.Count();
    int id = SpecialLevelDataDefine::SpecialWordTest;
    bool isFirst = false;
    // An id outside 0 to count - 1 means that no particular word was asked for.
    if (id < 0 || id >= count) {
        isFirst = !SpecialLevelDataMgr::Instance()->FirstWordDone();
        id = isFirst ? FirstWord : RandomDefine::GetPlayIndex("", count);
    }
    game.WordId = id;
    const auto* word = ::Config::ConfWordInfo::Get(id);
    if (!word) return Log::D::Error("error wordInfo, {0}", id);
    // The word needs its length before single letters can be marked as found.
    game.InitWord(static_cast<int>(word->Word.size()));
    for (int letter : FirstWordFound) {
        if (isFirst) game.SetWord(letter, true);
    }
}

void GameStartByConfigCmd2::OnLogicUpdate() {
    constexpr bool (GameStartByConfigCmd2::*Steps[])() = {
        &GameStartByConfigCmd2::BuildRows,   &GameStartByConfigCmd2::CompleteBoard, &GameStartByConfigCmd2::FillLauncher,
        &GameStartByConfigCmd2::PlacePieces, &GameStartByConfigCmd2::FinishLogic,
    };
    // At most one step runs per update, and a step that answers false is called again on the next
    // one, which lets BuildRows spread over several frames. There is no entry after FinishLogic,
    // so updates have to end with its LogicDone.
    if ((this->*Steps[step_])()) ++step_;
}

bool GameStartByConfigCmd2::CompleteBoard() {
    auto& grid = *GridData::Instance();
    // The coin limit and the three updates of the grid below need the finished board.
    board_.Complete();
    GameDataManager::Instance()->CoinMax = board_.CoinMax;
    auto& play = *PlayDataManager::Instance();
    // Sets the plain number of moves; those brought along are added by a command of their own.
    play.ChangeMove(play.IsPreShow, GameDataManager::Instance()->TotalMove, true);
    grid.UpdateMin();
    grid.UpdateColorCount();
    grid.UpdateGroup();
    return true;
}

bool GameStartByConfigCmd2::FillLauncher() {
    board_.FillLauncher();
    // Comes after the launcher is filled, since the rainbow is refreshed with the colour that the
    // panel then has in use.
    GridData::Instance()->RefreshRainbow(Panel::PanelData::Instance()->GetUseRararaColor(), true);
    return true;
}

bool GameStartByConfigCmd2::PlacePieces() {
    const auto& record = *GameRecord::Instance();
    auto& pieces = GameDataManager::Instance()->EventPieces;
    // The list goes into the game data before it is placed. A recorded game repeats its own list,
    // as the events running now may ask for other pieces.
    pieces = record.IsInRecord ? record.Pieces : EventPieces::Wanted();
    pieces_ = EventPieces::Place(pieces);
    // Has to wait for the pieces, which are the last elements put on the board here.
    GridData::Instance()->UpdateLinkGroup();
    return true;
}

bool GameStartByConfigCmd2::FinishLogic() {
    auto& game = *GameDataManager::Instance();
    const auto& grid = *GridData::Instance();
    const auto& unlock = *Data::Unlock::UnlockDataManager::Instance();
    game.TotalGoal = game.TotalRarara = board_.BubbleCount;
    game.TotalElement = board_.ElementCount;
    // Lines count from 0, so a highest line of 29 means 30 rows.
    game.TotalRow = grid.MaxLine + 1;
    game.RealRow = grid.GridElems().Count();
    game.BombLock = unlock.BombLock();
    game.LaserLock = unlock.LaserLock();
    game.DailyQuestCount = -1;
    game.DailyQuestId = DailyQuestId();
    Data::Bullet::BulletDataManager::Instance()->UpdateForGameStart(Data::Currency::CurrencyDataManager::Instance()->CoinNum());
    Data::Timer::TimerDataManager::Instance()->StartGameTimer();
    // Reads TotalElement, the level id and the play mode from the game data, so it must follow the
    // assignments above.
    Report();
    GameRecord::Instance()->StartNewGame();
    // Other games have levels of their own, with the same numbers.
    Data::Guide::GuideDataManager::Instance()->UpdateFromGameStart(game.GameType == GameType::Main ? game.LevelId : -1);
    // Made before LogicDone, as OnViewExecute uses it without a check. Without a PlayViewManager
    // there is no view to scroll, and the entry stays null.
    if (PlayViewManager::Instance()) entry_ = std::make_unique<BoardEntry>(board_, pieces_, IsRun());
    LogicDone();
    return true;
}

void GameStartByConfigCmd2::Report() const {
    const auto& game = *GameDataManager::Instance();
    auto& analyze = *AnalyzeDataManager::Instance();
    // Three stars or more.
    bool hasAllStars = LevelDataManager::Instance()->GetStarNum(game.LevelId) > 2;
    analyze.AddTotalElement(game.TotalElement);
    analyze.UpdateForGameStart(game.LevelId, hasAllStars, type_, game.GamePlayMode);
    AnalyzeMgr::SendGameCreate(SourceOf(from_));
}

}  // namespace Logic::Play::PlayCmd
