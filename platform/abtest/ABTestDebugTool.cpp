/*
 * Shows a panel that overrides the player's group and country, and surveys which groups get which
 * variants. Show makes the panel, fills it through Open and runs until the node is gone, which
 * Enter brings about. Calculate restarts the library through ABTestManager once for each surveyed
 * group and gathers the answers into one list. Both work on the settings that ABTestManager shares
 * with the rest of the game.
 */
#include "platform/abtest/ABTestDebugTool.h"

#include <fmt/format.h>

#include "engine/base/OrderedMap.h"
#include "engine/base/Random.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "platform/abtest/ABTestManager.h"
#include "platform/abtest/OlderGroup.h"

namespace Varnholt::Orvik::ABTest::Runtime {
namespace {

constexpr int GroupIdMax = 1000000000;
constexpr int SurveyedGroups = 100;

bool HasAnswer() { return ABTestManager::IsInited(); }

}  // namespace

Engine::Routine ABTestDebugTool::Show(std::string configPath, std::string country) {
    Engine::Node* node = Engine::Template::Make("ABTest/ABTestDebugTool");
    if (!node) co_return;
    Engine::Scene::KeepOnLoad(*node);
    Engine::Handle<Engine::Node> shown = node;
    // Before Open, so that the overrides made from the panel log no error about release mode.
    ABTestManager::ForceSetDebugMode();
    node->Get<ABTestDebugTool>()->Open(configPath, country);
    while (shown) co_await Engine::NextFrame();
}

void ABTestDebugTool::Open(const std::string& configPath, const std::string& country) {
    std::string group = ABTestManager::GetPlayerId();
    current_->SetText("当前ID：" + group);
    id_->SetText(group);
    country_->SetText(country.empty() ? ABTestManager::GetCountry() : country);
    enter_->Clicked.Add([this] { Enter(); });
    random_->Clicked.Add([this] { id_->SetText(std::to_string(Engine::RandomInt(0, GroupIdMax))); });
    zero_->Clicked.Add([this] { id_->SetText("0"); });
    // Appends a digit and does not add: "12" becomes "121".
    plus_->Clicked.Add([this] { id_->SetText(id_->Text() + "1"); });
    calculate_->GetNode().SetActive(!configPath.empty());
    calculate_->Clicked.Add([this] {
        // A second press drops the survey under way, so that two of them don't restart the library
        // in turns.
        StopRoutines();
        StartRoutine(Calculate());
    });
}

void ABTestDebugTool::Enter() {
    ABTestManager::ForceSetPlayerId(id_->Text());
    ABTestManager::ForceSetCountry(country_->Text());
    GetNode().Destroy();
}

// The library answers for one group at a time, and only when it starts. The player's own group comes back at the end.
Engine::Routine ABTestDebugTool::Calculate() {
    // A copy, because Release empties the settings that the reference points to.
    const ABTestSettings own = ABTestManager::GetAbTestSettings();
    const std::string ownGroup = ABTestManager::GetPlayerId();
    // Has no callbacks, so what the library reports during the survey is not passed on.
    const ABTestSettings survey{.ProductId = own.ProductId, .IsDebug = true, .IsShowLog = true, .StainingEnabled = true};
    auto start = [&](const std::string& group, const ABTestSettings& settings) {
        ABTestManager::ForceSetPlayerId(group);
        ABTestManager::Release();
        ABTestManager::Init(settings);
    };
    Engine::OrderedMap<std::string, std::string> groups;  // by experiment and variant
    for (int group = 0; group < SurveyedGroups; ++group) {
        start(std::to_string(group), survey);
        co_await Engine::Until(&HasAnswer);
        for (const auto& [experiment, value] : ABTestManager::GetAllExperiments()) {
            std::string line = fmt::format("[{}]-({}):", experiment, value.ToText());
            std::string& ids = groups[line];
            // If groups 3 and 17 both get 2 for new_att_guide, the line reads
            // "[new_att_guide]-(2):3 17".
            ids += (ids.empty() ? "" : " ") + std::to_string(group);
        }
        // Init would otherwise hand that cache to the library as older data, and one group's
        // answer could colour the next one's.
        TakeOlderGroup();  // each start may leave a cache for the next one
    }
    start(ownGroup, own);
    std::string text;
    for (const auto& [line, ids] : groups) text += line + ids + "\n";
    list_->SetText(text);
}

}  // namespace Varnholt::Orvik::ABTest::Runtime
