#pragma once

#include <functional>
#include <vector>

#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "events/chest/LevelChestDataManager.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/label/LangText.h"

namespace UI::GameLevel {

// A level on the map: its number, stars and mood, and the chest or wheel that waits there.
// The map uses the same few of them for all levels.
class GameLevelItem : public Engine::Component {
public:
    using OnClick = std::function<void(int level)>;

    void Enter(OnClick callback);
    void Exit() { callback_ = nullptr; }
    void Refresh(int level, Engine::Vec2 place);  // also a level that doesn't exist: then there is nothing

    template <class V>
    void Fields(V& v) {
        v("content", content_);
        v("number", indexText_);
        v("button", button_);
        v("top", top_);
        v("bottom", bottom_);
        v("skull", skull_);
        v("select", select_);
        v("starContent", starContent_);
        v("stars", stars_);
        v("chest", chestAni_);
        v("roulette", rouletteAnimation_);
    }

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override { events_.Release(); }

private:
    using LevelChestType = Data::LevelChest::LevelChestType;

    void ShowMood();
    void ShowChest(bool isShown, LevelChestType type);
    void SetChestShow();
    void PlayChestAppearAni(int level, LevelChestType type);
    void SetOpenChestShow(bool canShow);

    Engine::Handle<Engine::Node> content_;
    Engine::Handle<Extension::LangText> indexText_;
    Engine::Handle<Engine::Button> button_;
    Engine::Handle<Engine::Image> top_, bottom_;
    Engine::Handle<Engine::Node> skull_, select_, starContent_;
    std::vector<Engine::Handle<Engine::Image>> stars_;
    Engine::Handle<Engine::ClipPlayer> chestAni_;
    Engine::Handle<Engine::ClipPlayer> rouletteAnimation_;

    Core::PageEvents events_;
    OnClick callback_;
    int levelIndex_ = 0;
    bool canShowChest_ = false;
};

}  // namespace UI::GameLevel
