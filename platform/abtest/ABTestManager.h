#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/files/Json.h"
#include "engine/scene/Routine.h"
#include "platform/LibraryReports.h"

// The way into the phone's library of A/B tests. It puts every player into a group and says
// which variant of each experiment that group gets.
namespace Varnholt::Orvik::ABTest::Runtime {

// Where the variants come from: the file that is shipped with the game, or a server.
struct ABTestResultMode {
    static constexpr int ModeLocal = 1, ModeRemote = 2;

    static ABTestResultMode CreateLocalMode() { return {ModeLocal, 0}; }
    static ABTestResultMode CreateRemoteMode(std::int64_t waitTimeMS) { return {ModeRemote, waitTimeMS}; }
    bool IsRemoteMode() const { return Mode == ModeRemote; }

    int Mode = ModeLocal;
    std::int64_t WaitTimeMS = 0;
};

struct ABTestSettings {
    std::string ProductId;
    bool IsDebug = false, IsShowLog = false;
    bool StainingEnabled = false;  // the library notes which experiments the player has met
    ABTestResultMode ResultMode = {};

    std::function<void(bool isRemote)> OnInitResult = {};
    // What the library wants to report.
    Platform::LibraryReports::SendEvent SendEvent = {};
    Platform::LibraryReports::SetProperty SetUserProperty = {}, SetEventProperty = {};

    std::string SerializeToJSON() const;
};

class ABTestManager {
public:
    // The answer comes later, as OnInitResult. What an older version of the library has kept goes to the new one first.
    static void Init(const ABTestSettings& settings);
    static void Release();
    static bool IsInited();
    static const ABTestSettings& GetAbTestSettings();

    // Known before Init, too.
    static std::string GetPlayerId();  // the number of the group
    static std::string GetCountry();

    static void SetAfParams(const std::string& afStatus, const std::string& mediaSource, const std::string& campaignId);
    static void StainExperiment(const std::string& experiment);  // the player has met it
    static std::string GetStainedTag();                          // what he has met, and
    static std::string GetAllTag();                              // everything, each with its variant
    static Engine::Json GetExperimentValue(const std::string& experiment);
    static Engine::Json::Members GetAllExperiments();

    // For whoever tests the game. In a released game they work too, and say that they should not.
    static void ForceSetPlayerId(const std::string& id);
    static void ForceSetCountry(const std::string& country);
    static void ForceSetDebugMode();
    // Ends when the tool is closed. It lists which group gets what if it is given the path of the configuration.
    static Engine::Routine ShowDebugTool(std::string configPath, std::string country);
};

}  // namespace Varnholt::Orvik::ABTest::Runtime
