/*
 * Moves between the level editor's scene and the game's pages. LoadFromLevelEditor takes a level
 * from the editor and brings the pages back, LoadLevelEditor hides them behind the editor, and
 * LevelEditorReplay restarts the level. LevelInEditor holds the editor's level in between.
 */
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "play/flow/LogicManager.h"
#include "play/model/PlayDataManager.h"
#include "ui/effects/PfxManager.h"
#include "ui/home/GameNavigation.h"

// The ways from a level editor into the game and back.
namespace Logic {

using UI::UIManager;
using UI::UIType;

namespace {

constexpr const char* EditorScene = "Scene/LevelEditor";

// Switches the node that holds the whole canvas, so the pages vanish without being closed.
void ShowPages(bool isShown) { UIManager::Instance()->UICanvas()->GetNode().SetActive(isShown); }

}  // namespace

void LogicManager::LoadFromLevelEditor(std::string config, bool openLevel) {
    using namespace UI::GameNavigation;
    // Stored before the page opens and the message goes out, so both find the new level.
    LevelInEditor = std::move(config);
    ShowPages(true);
    // Closed in either case; with openLevel it is opened afresh on the game level, otherwise it
    // stays closed.
    UIManager::Instance()->ClosePage(UIType::GameNavigationBar);
    if (openLevel) {
        UIManager::Instance()->OpenPage(UIType::GameNavigationBar, {BottomNavigationFrom::None, BottomNavigation::GameLevel,
                                                                    std::any(), GameLevelFrom::None});
    }
    Message::Messager::Dispatch(Message::MessageCmd::OnEnterByLevelEditor);
}

void LogicManager::LoadLevelEditor() {
    // Beside the game's own scene. Without it the pages stay: nothing would bring them back.
    if (!Engine::Template::Make(EditorScene)) return Log::D::Error("There is no scene {0}", EditorScene);
    // Cleared only once the scene exists, so a failed load leaves the former level in place.
    LevelInEditor.clear();
    View::Effect::Pfx::PfxManager::Instance()->ClearAllPfx();
    ShowPages(false);
}

void LogicManager::LevelEditorReplay() {
    // Marks the running level as over before the replay; while this is set, IsOffered refuses to
    // sell more moves for it.
    Data::Play::PlayDataManager::Instance()->IsGameEnd = true;
    ReplayGame(GameFrom::None, false);
}

}  // namespace Logic
