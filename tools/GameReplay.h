#pragma once

#include <string>
#include <vector>

#include "core/utils/Singleton.h"
#include "guide/actions/ShownEffect.h"
#include "tools/RecordFile.h"

namespace Logic {

// Plays recorded games again with the real rules, turn by turn at the pace of that time, as if
// the player touched the screen: a finger shows each shot before it is taken. A turn whose time
// has come waits until the level is ready for it. When that never comes, when a level is missing
// or nothing can be played, the replay stops and says why.
//
// What is won belongs to the present player: testers have a save of their own.
class GameReplay : public Utils::Singleton<GameReplay> {
public:
    static constexpr int EveryLevel = -1;

    void Init();
    void Release();

    // The games of one level or of all, one player's or everybody's.
    void StartRecord(const std::vector<RecordedPlayer>& players, int level = EveryLevel, const std::string& userId = {});
    void ExitRecord();
    bool IsEnd() const { return isEnd_; }
    const std::string& Message() const { return message_; }  // why it has stopped; empty: it runs, or has played all

    // --- which one is played: they go round
    void NextPlayCount() { ChangePlayCount(1); }
    void LastPlayCount() { ChangePlayCount(-1); }
    void NextUser() { ChangeUser(1); }
    void LastUser() { ChangeUser(-1); }
    std::string GetPlayCountProgress() const;  // "2/5"; empty when there is none
    std::string GetUserProgress() const;
    std::string GetUserId() const;

    float GetTurnTime() const { return turnTime_; }  // seconds from the last turn to the next one
    float GetTimeLeft() const;

private:
    static bool CheckMsg(const RecordedPlayer& player, std::size_t playCount);
    const RecordedGame& Game() const { return players_[user_].Games[playCount_]; }
    void ChangePlayCount(int step);
    void ChangeUser(int step);
    void GoTo(std::size_t user, std::size_t playCount);
    void Stop(std::string message);

    void Tick();
    void NextTurn();
    void Next();
    void Play(const RoundMsg& turn);
    void StartLevel(const RoundMsg& start);
    void Shoot(const RoundMsg& turn);
    void ShowShootLine(const RoundMsg& turn);
    void HideShootLine();

    std::vector<RecordedPlayer> players_;  // what was chosen; each has a game
    std::size_t user_ = 0, playCount_ = 0, index_ = 0;
    bool isEnd_ = true;
    std::string message_;
    float time_ = 0, turnTime_ = 0;
    float lateness_ = 0;  // seconds for which the turn could have been played, but for the level
    Guide::Actions::ShownEffect finger_;
};

}  // namespace Logic
