#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/utils/Singleton.h"
#include "engine/base/Fields.h"
#include "engine/scene/Routine.h"

namespace Platform::AbTest {

// Which variant of the game this player gets.
class AbTestMgr : public Utils::Singleton<AbTestMgr> {
public:
    // By the names that the experiments have outside the game.
    struct Experiments {
        std::int64_t new_att_guide = 0;                                   // 2: the newer page before the question about tracking
        std::int64_t new_user_ad_interstitial = 0;                        // always 0 in the end
        std::int64_t first_session_level = 0, first_session_cd = 0;       // ads between screens: from which level on, and
        std::int64_t unfirst_session_level = 5, unfirst_session_cd = 60;  // how many seconds apart
        FIELDS(new_att_guide, new_user_ad_interstitial, first_session_level, first_session_cd, unfirst_session_level,
               unfirst_session_cd)
    };
    Experiments Values;
    std::string StainedTag, AllTag;  // the experiments that the player has met, and all of them

    static Engine::Routine ShowDebugTool();  // there is none in a game for players: it takes a frame
    void Init();
    Engine::Routine InitSuccess();  // ends when the values are here, or have not come for too long
    void SetData();

    static const std::string& GetGroupId();  // known from the first moment on
    static bool IsNewUserAdInterstitialEnabled();

    // They note that the player has met an experiment. Only that of the tracking guide wants to know.
    static void StainAttExperiment();
    static void StainDefaultExperimentAfterInit() {}
    static void StainDefaultExperimentByKey(std::string_view /*key*/) {}
};

}  // namespace Platform::AbTest
