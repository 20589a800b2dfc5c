#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Routine.h"

namespace Platform::AbTest {

// Which variant of the game this player gets.
class AbTestMgr : public Utils::Singleton<AbTestMgr> {
public:
    Engine::OrderedMap<std::string, std::int64_t> Values;  // by experiment

    static Engine::Routine ShowDebugTool();  // there is none in a game for players: it takes a frame
    void Init();
    Engine::Routine InitSuccess();  // ends when the values are here, however long that takes

    static const std::string& GetGroupId();  // known from the first moment on

    // They note that the player has met an experiment. Only that of the tracking guide wants to know.
    static void StainAttExperiment();
    static void StainDefaultExperimentAfterInit() {}
    static void StainDefaultExperimentByKey(std::string_view /*key*/) {}

private:
    bool isInited_ = false;
};

}  // namespace Platform::AbTest
