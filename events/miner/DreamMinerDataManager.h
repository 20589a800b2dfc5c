#pragma once

#include <array>
#include <map>
#include <memory>
#include <vector>

#include "core/random/RandomSystem.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/DreamMinerData.h"
#include "core/utils/Singleton.h"
#include "progress/reward/CommonReward.h"

namespace Data::DreamMiner {

enum class DreamMinerTileType { None, Soil, Brick, BrickBroken, Granite, Gift };  // all break with one dig
enum class DreamMinerItemType { None, GoldOre, SilverOre, CopperOre };

struct DreamMinerTileData {
    int TileId = 0;  // line * 7 + column; lines count downwards, columns from the left
    DreamMinerTileType TileType = DreamMinerTileType::None;
    DreamMinerItemType ItemType = DreamMinerItemType::None;
};

// What a gift held: a treasure, or an item.
struct DreamMinerGiftData {
    bool IsTreasure = false;
    int TreasureId = 0;
    std::shared_ptr<UI::CommonReward::OneCommonReward> Reward;
};

// A mine under the map. Won levels bring the fuel to dig in it. The shaft has no end: its
// lines are made one after another from a stream whose state at the player's depth is
// saved, so that the same mine is there after a restart. Digging itself: DreamMinerHandler.
class DreamMinerDataManager : public Utils::Singleton<DreamMinerDataManager> {
public:
    using ManyCommonReward = UI::CommonReward::ManyCommonReward;

    static constexpr int Columns = 7;
    static constexpr int TreasureCount = 5;  // in a set
    static constexpr int CardMark = 3;       // treasures at which the gift bar brings a card, to players with an album

    // --- on its way to the level map
    int CanFlyStarCount = 0;                                 // fuel that was won, and has not yet flown to the map's icon
    int FlyCoin = 0;                                         // coins found since the map was shown; for pages that want to tell
    std::shared_ptr<ManyCommonReward> GroupCollectedReward;  // of the set that was finished
    // Of the gift bar, by the number of treasures that earned it: granted and not yet shown.
    std::map<int, std::shared_ptr<UI::CommonReward::OneCommonReward>> SliderReward;

    void Init();
    void ResetOnStart(bool isUnlockForDreamAlbum);  // a round begins: another mine, with the fuel of the start

    // --- the round
    bool IsOpening() const { return Saved().IsOpening; }  // the player takes part
    bool Join();                                          // ... from now on; false when no round runs
    void Leave() { Saved().IsOpening = false; }
    bool HasOperateDreamMinerEnterDlg() const { return Saved().IsOperateOnEnter; }  // its first dialog was answered
    bool CanShowDreamMinerIcon() const { return Saved().IsOperateOnEnter; }
    void AnswerEnterDlg(bool isUnlockForDreamAlbum);
    bool IsUnlockForDreamAlbum() const { return Saved().IsUnlockForDreamAlbum; }  // some rewards are cards then
    int& ThemeId() { return Saved().ThemeId; }                                    // what its treasures look like
    int EventCount() const { return Saved().EventCount; }
    int TotalAddCoin() const { return Saved().TotalAddCoin; }
    void AddCoin(int count);

    // --- the mine
    int Depth() const { return Saved().Depth; }  // the next line to dig, from 1 on
    void AddDepth(int lines);
    const DreamMinerTileData& GetTileData(int tileId);  // of a line that was not dug before the game was started: an empty one
    int LinesPerFuel() const;
    int GetDigLineCount() const;  // of the next dig: it stops at a gift. 0 without fuel

    // --- gifts, counted from 1
    int OpenGiftCount() const { return Saved().OpenGiftCount; }
    void AddOpenGiftCount() { ++Saved().OpenGiftCount; }
    int GetGiftDepth(int gift) const;  // its line
    DreamMinerGiftData GetGiftData(int gift) const;
    const std::vector<int>& Treasures() const { return *Saved().Treasures; }  // found in this round
    void AddTreasure(int id) { Saved().Treasures->push_back(id); }
    bool HasAllTreasures() const { return static_cast<int>(Treasures().size()) == TreasureCount; }

    // --- fuel
    int Fuel() const { return Saved().Fuel; }
    static int FuelMax();
    void SetFuel(int value);
    bool AddFuel(int value);  // true when that has filled the tank
    bool SubFuel(int value);  // false when there is not so much
    bool CanAddFuel() const { return Saved().IsOpening; }

    // The notice that the tank is full comes once on a day that began with an empty one.
    bool& NeedPopToday() { return Saved().NeedPopToday; }
    bool NeedPopMaxWindow() const;
    void OnCrossDay();

private:
    struct Line {
        int Seed = 0;  // of the stream, before the line was made
        std::array<DreamMinerTileData, Columns> Tiles;
    };

    void MakeLine();
    DreamMinerTileType DrawTile();
    DreamMinerItemType DrawOre();
    bool IsGiftLine(int line) const;
    void PassLostGifts();
    bool HoldsTreasure(int gift) const;
    void SaveSeed();
    static Store::DreamMinerData& Saved() { return Store::StoreRoot::Inst->DreamMiner; }

    NewRandom::RandomSystem random_;
    std::vector<Line> lines_;  // made since the game or the round began
    int firstLine_ = 1;        // number of the first of them
};

}  // namespace Data::DreamMiner
