/*
 * Enters the component classes of the level pages, their dialogs and boards, together with a few
 * hint and race items, in the engine's class registry, each under a text name.
 */
#include "ui/level/LevelClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "ui/events/race/UnicornBoardItem.h"
#include "ui/home/RararaHintsPage.h"
#include "ui/level/BuyDialogs.h"
#include "ui/level/GamePlayPage.h"
#include "ui/level/LevelEnterBoards.h"
#include "ui/level/LevelOutMovePage.h"
#include "ui/level/LevelVictoryTestPage.h"
#include "ui/level/MagicGiftLevelEnterPage.h"

namespace UI {

// Each name is the class name without its namespace, so two classes of the same name in different
// namespaces would claim the same entry. The names are plain strings: renaming a class doesn't
// change them, and the compiler doesn't notice when the two differ.
void RegisterLevelClasses() {
    using Engine::RegisterComponent;
    RegisterComponent<GamePlay::GamePlayPage>("GamePlayPage");
    RegisterComponent<GetBulletByWatchAd::GetBulletByWatchAdPage>("GetBulletByWatchAdPage");
    RegisterComponent<GetPropsByCoin::GetPropsByCoinPage>("GetPropsByCoinPage");
    RegisterComponent<Level::LevelOutMovePage>("LevelOutMovePage");
    RegisterComponent<Level::LevelVictoryTestPage>("LevelVictoryTestPage");
    // Just the five concrete boards are entered here, not their common base LevelEnterBaseBoard.
    RegisterComponent<LevelEnter::LevelEnterFlowerBoard>("LevelEnterFlowerBoard");
    RegisterComponent<LevelEnter::LevelEnterJigsawBoard>("LevelEnterJigsawBoard");
    RegisterComponent<LevelEnter::LevelEnterMagicGiftBoard>("LevelEnterMagicGiftBoard");
    RegisterComponent<LevelEnter::LevelEnterMinerBoard>("LevelEnterMinerBoard");
    RegisterComponent<LevelEnter::LevelEnterUnicornBoard>("LevelEnterUnicornBoard");
    RegisterComponent<MagicGift::MagicGiftLevelEnterPage>("MagicGiftLevelEnterPage");
    RegisterComponent<RararaHints::RararaHintsItem>("RararaHintsItem");
    RegisterComponent<RararaHints::RararaHintsLoopView>("RararaHintsLoopView");
    RegisterComponent<RararaHints::RararaHintsPage>("RararaHintsPage");
    RegisterComponent<UnicornRace::UnicornBoardItem>("UnicornBoardItem");
}

}  // namespace UI
