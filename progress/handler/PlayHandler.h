#pragma once

#include <functional>
#include <string>
#include <vector>

#include "play/model/PlayTypes.h"
#include "progress/booster/BoosterDataDefine.h"

namespace Data::Level {
enum class SpecialLevelType;
}

namespace Handler {

// Every game starts here, and here its end counts for the player's progress: main
// levels, bonus and word levels, the sign-in level, the daily challenge. Each start ends
// in one call of the play controller. A level that does not exist starts nothing, and
// the map is as it was.
//
// The end of each game is saved, whatever its kind, once all that belongs to it has happened.
class PlayHandler {
public:
    using GameFrom = Data::Play::Game::GameFrom;
    using GameStartEffect = Data::Booster::BoosterDataDefine::GameStartEffect;
    using BoosterCurrencyType = Data::Booster::BoosterCurrencyType;

    // The next level's dialog, asked for from elsewhere than the map; none when a level was tapped meanwhile.
    static void OfferNextLevel(const std::string& from);

    // --- main levels. The player sees viewLevelId and plays the stage of levelId; both are the same today.
    // The callback comes when the way is free: at once, or after an ad.
    static void OnClickPlayLevel(int levelId, GameFrom from, int viewLevelId, std::function<void()> successCallback);
    static bool PlayLevel(int levelId, GameFrom from, int viewLevelId);
    static int ExtraMovesFor(int viewLevelId);  // that the player brings along: none to a level that he has won
    static void RecordLevel(int levelId, int random, int viewLevelId);  // a recorded game, with its seed

    // --- special levels. With needInsert one that is offered for some days comes first.
    static bool PlayDailyQuestSpecialLevel(GameFrom from, bool needInsert);
    static bool PlayWordSpecialLevel(GameFrom from, int wordId, bool needInsert);  // -1: any word
    static bool PlaySpecialLevel(int levelId, Data::Level::SpecialLevelType type, GameFrom from, int insertLevelConfigId);

    static void PlaySignLevel(int signDay, GameFrom from);

    // --- the daily challenge, for the day selected in its calendar. False when nothing starts now;
    // a past day may still start after an ad.
    static bool OnClickPlayDc(std::function<void()> enterGameCall);
    static bool PlayDcLevelByPool(bool ignoreFirst);
    static bool PlayDcLevel(const std::vector<int>& rows, GameFrom from);
    static std::vector<int> GetRandomLevelList(int pool);  // four rows of the stage table; none when the pool has none

    static void ReplayLevel(GameFrom from);  // the kind of game played last, again

    // --- boosters for the next level
    static void AddBooster(GameStartEffect booster, BoosterCurrencyType currency);
    static void AddMagicGiftBooster();

    // --- for the commands that start and end games
    static void DoGameStart();
    static void DoGameEnd();                       // of every game, however it ended
    static void DoGameWin();                       // of a main level, after DoGameEnd
    static void CheckActivityUnlock(int levelId);  // events that open with this level
};

}  // namespace Handler
