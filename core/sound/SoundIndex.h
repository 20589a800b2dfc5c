/*
 * Gives the sounds and the music their numbers. Callers pass the enum, and SoundManager casts it
 * to the int under which it looks up the path of a clip. A number without a row in the table logs
 * an error and plays nothing.
 */
#pragma once

// The ids of the tables `sound` and `music`: two spaces, 101 is one thing in each.
namespace Sound {

// The numbers have gaps and must match the rows, so append or insert with an explicit value.
// ElementPop1 to ElementPop8 must stay eight in a row: PopScale adds 0 to 7 to the first, so step
// 4 gives 114, ElementPop5.
enum class SoundIndex {
    // clang-format off
    CommonClick = 0, CommonError = 1, ElementJump = 3, GamePlayGameOver = 4, GamePlayShoot = 6, GamePlayRebound = 7,
    GamePlaySwitch = 8, GamePlayItemRocket = 9, BombBoom = 11, ElementBlackBreak = 18, ElementPlace = 19,
    GamePlayStart1 = 26, GamePlayStart2 = 27, ElementDrop = 28, GamePlayWin1 = 29, GamePlayWin2 = 30,
    GamePlayWin3 = 31, RainbowBreak = 32, BlackHole = 34, FrogThrow = 35, GetCoin = 39, CommonItemReward = 40,
    BitBucket = 41, CommonChestOpen1 = 44, ElementBird = 45, ElementSheepBreak = 46, PetLevelUp = 48, PetFeed = 49,
    RouletteStop = 50, LevelChestShow = 52, ElementMonkey = 53, ElementBat = 54, ElementGear = 55, LevelUnlockShow = 58,
    TreasureGet1 = 60, TreasureGet2 = 61, TreasureGet3 = 62, TreasureGet4 = 63, TreasureGet5 = 64, MineCoin = 65,
    MineOpenChest = 66, FrogDeath = 67, FlowerLevelUp = 68, GamePlayOutMove = 69, GamePlayRevival = 70,
    ElementPlaneTurn = 75, ElementOwl = 76, ElementPiranhaDead = 77, ElementOctopus = 78, ElementFrog = 79,
    ElementCloudLambShake = 80, ElementCloud = 81, ElementGhost = 82, JigsawPieces = 83, ElementFrogThrow = 87,
    ElementDrop2 = 88, ElementDrop3 = 89, ElementCloudLambThrow = 91,
    RouletteTick = 100, XmasBgm = 101, ElementPeacockActive = 102,
    ElementPufferFishActive = 103, ElementPufferFishDisable = 104, ElementRabbitActive = 105, ElementSlimeClone = 106,
    // clang-format on
    ElementSlimeDead = 107,
    // clang-format off
    ElementPop1 = 110, ElementPop2, ElementPop3, ElementPop4, ElementPop5, ElementPop6, ElementPop7, ElementPop8,
    GamePlayWonderful = 127, MineCrumble = 128, GamePlayItemReady = 132, GamePlayLastMoves = 133,
    // clang-format on
    None = 9999,  // no sound
};

// A type of its own, so the compiler refuses a sound where music is meant: as plain numbers, 100
// would also be RouletteTick.
enum class MusicIndex {
    MapBgm = 100,   // home screens
    GameBgm = 101,  // levels
};

}  // namespace Sound
