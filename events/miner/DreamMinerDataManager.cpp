/*
 * Keeps the state of the mine and makes its lines when they are first asked for. Init must run
 * before the rest: it creates the treasure list, sets the first line and brings the random stream
 * back to the saved seed. GetTileData then extends lines_ through MakeLine, and AddDepth saves the
 * seed of the line that the player has reached. Lines and seeds are tied together by firstLine_,
 * so depth, firstLine_ and lines_ have to change in step.
 */
#include "events/miner/DreamMinerDataManager.h"

#include <algorithm>
#include <span>

#include "core/config/EventTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/store/StoreManager.h"
#include "engine/base/Random.h"
#include "events/activity/ActivityDataManager.h"

namespace Data::DreamMiner {

using Config::ConfDreamMinerChest;
using Config::ConfDreamMinerCommon;
using Config::ConfDreamMinerPool;
using Config::ConfDreamMinerTreasure;
using Message::MessageCmd;
using Message::Messager;
using UI::CommonReward::OneCommonReward;
using UI::CommonReward::RewardType;

namespace {

// A StartSeed with this value makes Init begin a new stream.
constexpr int NoSeed = -1;

const ConfDreamMinerCommon& Common() {
    // Stands in for a missing row, so callers need no null check.
    static const ConfDreamMinerCommon None;
    const auto* common = ConfDreamMinerCommon::Get(0);
    return common ? *common : None;
}

// The place that the number falls on when each is as wide as its weight; the first when it falls on none.
int PlaceOf(int drawn, std::initializer_list<int> weights) {
    // With weights 5, 3 and 2 the sums are 5, 8 and 10: a draw of 6 gives place 1, and a draw of 8
    // gives place 2.
    int place = 0, sum = 0;
    for (int weight : weights) {
        sum += weight;
        if (drawn < sum) return place;
        ++place;
    }
    return 0;
}

}  // namespace

void DreamMinerDataManager::Init() {
    if (!Saved().Treasures) Saved().Treasures.emplace();
    // Has to come before firstLine_ and PassLostGifts, which both read the depth.
    Saved().Depth = std::max(1, Saved().Depth);
    firstLine_ = Depth();
    PassLostGifts();
    if (Saved().StartSeed == NoSeed) {
        random_.ResetSeed();
        SaveSeed();
    } else {
        random_.SetSeed(Saved().StartSeed);
    }
}

void DreamMinerDataManager::ResetOnStart(bool isUnlockForDreamAlbum) {
    Store::DreamMinerData& saved = Saved();
    SetFuel(Common().StartFuel);
    // Sends Fuel() and not StartFuel, since SetFuel may have cut it to the maximum.
    Messager::Dispatch(MessageCmd::SetCurrentFuelOnClose, Fuel());
    saved.Depth = firstLine_ = 1;
    saved.OpenGiftCount = saved.TotalAddCoin = 0;
    saved.Treasures->clear();
    saved.IsOpening = saved.IsOperateOnEnter = false;
    saved.IsUnlockForDreamAlbum = isUnlockForDreamAlbum;
    ++saved.EventCount;
    SliderReward.clear();
    // The old lines must be gone before SaveSeed, which would otherwise save the seed of a line
    // from the last mine.
    lines_.clear();
    random_.ResetSeed();
    SaveSeed();
}

bool DreamMinerDataManager::Join() {
    using namespace Activity;
    if (!ActivityDataManager::Instance()->IsState(ActivityType::DreamMiner, ActivityState::Opening)) return false;
    return Saved().IsOpening = true;
}

void DreamMinerDataManager::AnswerEnterDlg(bool isUnlockForDreamAlbum) {
    Saved().IsOperateOnEnter = true;
    Saved().IsUnlockForDreamAlbum = isUnlockForDreamAlbum;
}

// --- the mine

void DreamMinerDataManager::AddDepth(int lines) {
    if (auto* store = Store::StoreManager::Instance()) store->SaveSoon();
    Saved().Depth += lines;
    // Comes after the new depth is set, because the line is looked up by it.
    SaveSeed();
}

// A restart continues with the line at the player's depth.
void DreamMinerDataManager::SaveSeed() {
    auto made = static_cast<std::size_t>(Depth() - firstLine_);
    Saved().StartSeed = made < lines_.size() ? lines_[made].Seed : random_.OldValue();
}

const DreamMinerTileData& DreamMinerDataManager::GetTileData(int tileId) {
    static const DreamMinerTileData None;
    int line = tileId / Columns - firstLine_;
    if (line < 0) return None;
    while (line >= static_cast<int>(lines_.size())) MakeLine();
    return lines_[static_cast<std::size_t>(line)].Tiles[static_cast<std::size_t>(tileId % Columns)];
}

// The order of the draws makes the mine what it is.
void DreamMinerDataManager::MakeLine() {
    constexpr int Middle = Columns / 2;  // where the digger stands: no gift lies there
    int number = firstLine_ + static_cast<int>(lines_.size());
    // The seed is taken before the first draw, so a stream set to it makes this same line again.
    Line line{.Seed = random_.OldValue(), .Tiles = {}};
    int giftColumn = IsGiftLine(number) ? random_.GetRandom(0, Columns) : -1;
    // A draw of 3 becomes 2, so the gift lies just left of the middle.
    if (giftColumn == Middle) --giftColumn;
    for (int column = 0; column < Columns; ++column) {
        DreamMinerTileData& tile = line.Tiles[static_cast<std::size_t>(column)];
        tile.TileId = number * Columns + column;
        tile.TileType = column == giftColumn ? DreamMinerTileType::Gift : DrawTile();
        if (column != giftColumn) tile.ItemType = DrawOre();
    }
    lines_.push_back(line);
}

DreamMinerTileType DreamMinerDataManager::DrawTile() {
    const auto& c = Common();
    int sum = c.SoilWeight + c.BrickWeight + c.BrickBrokenWeight + c.GraniteWeight;
    // The weights must stand in the order of the enum from Soil on. With 50, 30, 10 and 10, a draw
    // of 85 gives place 2, BrickBroken.
    int place = PlaceOf(random_.GetRandom(0, sum), {c.SoilWeight, c.BrickWeight, c.BrickBrokenWeight, c.GraniteWeight});
    return static_cast<DreamMinerTileType>(static_cast<int>(DreamMinerTileType::Soil) + place);
}

DreamMinerItemType DreamMinerDataManager::DrawOre() {
    const auto* pool = ConfDreamMinerPool::Get(0);
    if (!pool) return DreamMinerItemType::None;
    int sum = pool->EmptyWeight + pool->GoldWeight + pool->SilverWeight + pool->CopperWeight;
    // Here place 0 is None, so the empty weight has to come first.
    return static_cast<DreamMinerItemType>(
        PlaceOf(random_.GetRandom(0, sum), {pool->EmptyWeight, pool->GoldWeight, pool->SilverWeight, pool->CopperWeight}));
}

// At least 1, because StartDig divides by it.
int DreamMinerDataManager::LinesPerFuel() const { return std::max(1, Common().LinesPerFuel); }

int DreamMinerDataManager::GetDigLineCount() const {
    int toGift = GetGiftDepth(OpenGiftCount() + 1) - Depth() + 1;
    return std::max(0, std::min(Fuel() * LinesPerFuel(), toGift));
}

void DreamMinerDataManager::AddCoin(int count) {
    Saved().TotalAddCoin += count;
    FlyCoin += count;
}

// --- gifts

int DreamMinerDataManager::GetGiftDepth(int gift) const {
    int last = ConfDreamMinerChest::Data.Count();
    const auto* row = ConfDreamMinerChest::Get(std::min(gift, last));
    // Past the table, gifts follow at a fixed distance. With 10 rows, a last depth of 50, a loop
    // of 8 and 2 lines per fuel, gift 12 lies at (50 + 16) * 2 = 132.
    int behind = std::max(0, gift - last) * Common().ChestLoopDepth;
    return ((row ? row->Depth : 0) + behind) * LinesPerFuel();
}

// Every gift of the mine counts, not only the next one: lines are made some way ahead.
bool DreamMinerDataManager::IsGiftLine(int line) const {
    int last = ConfDreamMinerChest::Data.Count();
    for (int gift = 1; gift <= last; ++gift) {
        if (GetGiftDepth(gift) == line) return true;
    }
    // In the same example the last row lies at 100 and the loop is 16 lines, so 116 and 132 hold
    // gifts.
    int behind = line - GetGiftDepth(last), loop = Common().ChestLoopDepth * LinesPerFuel();
    return behind > 0 && loop > 0 && behind % loop == 0;
}

// An update may move gifts above the player. He could not dig on if he had to open them first.
void DreamMinerDataManager::PassLostGifts() {
    // The second test ends the loop when gifts no longer get deeper, as with a loop depth of 0.
    // Gifts passed here count as opened but grant nothing.
    auto isLost = [this](int gift) { return GetGiftDepth(gift) < Depth() && GetGiftDepth(gift) < GetGiftDepth(gift + 1); };
    while (isLost(OpenGiftCount() + 1)) AddOpenGiftCount();
}

bool DreamMinerDataManager::HoldsTreasure(int gift) const {
    int found = static_cast<int>(Treasures().size()), due = 0;
    // Counts what is due up to this gift instead of looking for an exact match, so a treasure
    // missed with a passed gift comes with a later one.
    for (const auto& [id, treasure] : ConfDreamMinerTreasure::Data) due += treasure.ChestCount <= gift;
    return found < std::min(due, TreasureCount);
}

DreamMinerGiftData DreamMinerDataManager::GetGiftData(int gift) const {
    constexpr int Items[] = {2, 3, 4, 5};  // the special bullets
    if (HoldsTreasure(gift)) return {.IsTreasure = true, .TreasureId = static_cast<int>(Treasures().size()) + 1, .Reward = {}};
    const auto* row = ConfDreamMinerChest::Get(gift);
    // Draws from the engine's generator and not from random_, so opening gifts does not change the
    // mine.
    int item = Items[Engine::RandomInt(0, static_cast<int>(std::size(Items)))];
    int count = row ? row->RewardCount : Common().RewardLoopCount;
    return {.Reward = std::make_shared<OneCommonReward>(RewardType::None, Config::ConfigIdCount{item, count})};
}

// --- fuel

int DreamMinerDataManager::FuelMax() {
    constexpr int UsualMax = 30;
    return ConfDreamMinerCommon::Get(0) ? Common().FuelMax : UsualMax;
}

void DreamMinerDataManager::SetFuel(int value) { Saved().Fuel = std::min(value, FuelMax()); }

bool DreamMinerDataManager::AddFuel(int value) {
    int before = Fuel();
    SetFuel(before + value);
    // True only on reaching the maximum: with 30, going from 28 by 5 is true, and adding to a full
    // tank is false.
    return before < FuelMax() && Fuel() == FuelMax();
}

bool DreamMinerDataManager::SubFuel(int value) {
    // A negative value would add fuel, so it is refused as well.
    if (value < 0 || value > Fuel()) {
        Log::D::Error("[DreamMinerDataManager] sub fuel error : curFuel {0} , subValue {1}", Fuel(), value);
        return false;
    }
    Saved().Fuel -= value;
    return true;
}

bool DreamMinerDataManager::NeedPopMaxWindow() const {
    return Saved().TodayStartFuel == 0 && Saved().NeedPopToday && Fuel() >= FuelMax();
}

void DreamMinerDataManager::OnCrossDay() {
    // Noted on any day; NeedPopMaxWindow asks later whether it was 0.
    Saved().TodayStartFuel = Fuel();
    Saved().NeedPopToday = true;
}

}  // namespace Data::DreamMiner
