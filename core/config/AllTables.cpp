/*
 * Builds two fixed lists of tables, one for the core pack and one for the stages, from nothing but
 * lists of row types. Each entry joins the type's name, the address of its Data and a function
 * that makes an empty row and describes its fields. The order of the types is the order of the
 * tables.
 */
#include "core/config/AllTables.h"

#include "core/config/Table.h"
#include "engine/base/TypeName.h"

namespace Config {
namespace {

// Calls the row's own Fields to fill in the description. The pointer to the row is taken before
// its owner is moved and used afterwards, so the move must leave the row where it is.
template <class Row>
NewRow MakeRow() {
    AnyRows::Owned owned = Rows<Row>::NewRow();
    Row& row = *static_cast<Row*>(owned.get());
    NewRow made(std::move(owned));
    row.Fields(made);
    return made;
}

// Each different list of types gets an array of its own, with one entry for each type.
template <class... Row>
constexpr Table Tables[] = {{Engine::TypeName<Row>(), &Row::Data, MakeRow<Row>}...};

constexpr std::span<const Table> Core =
    Tables<ConfCommon,  // nothing goes without it, and a pack that is cut short keeps its first table
           ConfItem, ConfItemGroup, ConfReplayStage, ConfDcStage, ConfGuide, ConfElementHint, ConfWordInfo, ConfLoadingTip,
           ConfSign, ConfDailyTask, ConfTaskBank, ConfLevelChestCommon, ConfLevelChest, ConfLevelChestTest, ConfRouletteReward,
           ConfAndroidShop, ConfIosShop, ConfShopOffer, ConfSpecialOfferBundle, ConfHalloweenOffer, ConfThanksGivingOffer,
           ConfChristmasOffer, ConfValentineDayOffer, ConfEasterOffer, ConfPatrickOffer, ConfDoubleCoinsOffer,
           ConfSuperDiscountOffer, ConfNormalCDActivity, ConfDreamAlbumCommon, ConfDreamAlbumItem, ConfDreamAlbumGroup,
           ConfDreamAlbumGroupUnlock, ConfDreamAlbumPool, ConfDreamMinerCommon, ConfDreamMinerChest, ConfDreamMinerPool,
           ConfDreamMinerTreasure, ConfDreamMinerBundle, ConfFortuneFlowerCommon, ConfFortuneFlower, ConfFortuneFlowerRes,
           ConfFortuneFlowerBundle, ConfJigsawCommon, ConfJigsawRound, ConfJigsawIcon, ConfJigsawPieces, ConfJigsawRate,
           ConfJigsawBundle, ConfMagicGiftCommon, ConfMagicGift, ConfMagicGiftBundle, ConfFriendsTreasureCommon,
           ConfFriendsTreasureFixed, ConfFriendsTreasureLoop, ConfFriendsTreasurePush, ConfUnicornCommon, ConfUnicornRace,
           ConfUnicornRaceAI, ConfUnicornRaceBundle, ConfAIInfo, ConfWeeklyRankCommon, ConfWeeklyAICreate, ConfNewAIInfo,
           ConfAIType, ConfRankReward, ConfRankEnd, ConfRankNormal, ConfSound, ConfMusic, ConfFlyPfx, ConfPushRules,
           ConfBadDevice>;

constexpr std::span<const Table> Stage =
    Tables<ConfSpecialInsertStage, ConfSpecialStage, ConfStage, ConfSkipStage, ConfStageAnalyze>;

}  // namespace

// The span refers to a constant array that lasts for the whole run, so callers may keep it.
std::span<const Table> CoreTables() { return Core; }
std::span<const Table> StageTables() { return Stage; }

}  // namespace Config
