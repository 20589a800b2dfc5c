#pragma once

namespace Platform::Analyze {

// Events without values that tell how well a new player stays: reached levels, games, wins
// and ads between screens within the first days. Only the country and the days of play
// decide; what was sent before is not remembered.
class Milestones {
public:
    static void SendLevelZqtEvent(int oldLevel, int newLevel);  // a main level is started for the first time
    static void SendInterZqtEvent(int oldCount, int newCount);  // ads between screens
    static void SendZqtGameCount();                             // after every game, like the next
    static void Send2RWinEvent();
    static void SendZqtGameWin();  // a main level was won
};

}  // namespace Platform::Analyze
