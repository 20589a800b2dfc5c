#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/scene/Object.h"

namespace UI::GameLevel {
class GameLevelCloudItem;
}

namespace UI::GamePlay {

// What the banner of a level says about the element that it introduces.
struct NewElementHint {
    std::string ElementIcon;  // in "Atlas/RararaHints"
    std::string ElementNameKey, ElementInfoKey;
};

// What the display of a level and the play commands behind it must agree on.
struct GamePlayDefine {
    static constexpr float PreToUseTime = 0.1f;  // seconds that bullets take to move up in a launcher short of colours,
    static constexpr float MoveTime = 0.2f;      // and in a filled one
    static constexpr std::string_view NoGameEndCmdName = "NoGameEndCmd";  // the command with which a game goes on

    // Shots that the choice of the next bullet traces in one frame. It decides when the bullet comes, never which.
    static inline int AngleNum = 5;
    static inline std::unordered_map<int, NewElementHint> NewElementDic;  // by level

    static void Init();  // when the phone is known and the tables are loaded, before the first level is built

    // One layer of the clouds that drift behind the level map.
    struct CloudMove {
        std::vector<Engine::Handle<GameLevel::GameLevelCloudItem>> CloudList;
        int MoveSmooth = 0;          // how far the map is dragged for one cycle
        std::vector<float> OffsetY;  // where each cloud begins, in cycles
        float AlphaRate = 0;         // how fast a cloud fades below the middle of the screen

        void CalcOffsetY();  // from where the clouds stand now
    };
};

}  // namespace UI::GamePlay
