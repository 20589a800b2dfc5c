#pragma once

#include "core/config/CommonTable.h"
#include "core/config/DailyTables.h"
#include "core/config/DeviceTables.h"
#include "core/config/EventTables.h"
#include "core/config/ItemTables.h"
#include "core/config/LevelTables.h"
#include "core/config/ShopTables.h"
#include "engine/base/TypeName.h"

// Every table, for whoever packs, checks or registers them all. Only the few
// sources that do so include this header.
namespace Config {

template <class... Rows>
struct TableList {
    // Calls `function.template operator()<Row>()` for each table.
    template <class Function>
    static void ForEach(Function function) {
        (function.template operator()<Rows>(), ...);
    }
};

using CoreTables = TableList<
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
    ConfBadDevice, ConfCommon>;

// These come in a pack of their own.
using StageTables = TableList<ConfSpecialInsertStage, ConfSpecialStage, ConfStage, ConfSkipStage, ConfStageAnalyze>;

// "ConfItem" is "item" in the packs.
template <class Row>
std::string TableName() {
    std::string name(Engine::TypeName<Row>().substr(4));
    for (char& letter : name) letter = letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
    return name;
}

}  // namespace Config
