#pragma once

#include "engine/scene/Node.h"
#include "engine/ui/Selectable.h"
#include "ui/framework/PageEvents.h"

namespace UI::GameLevel {

class GameLevelPage;

// An icon beside the level map: the way to an event, an offer or a service. The map makes
// it when it is first needed and keeps it. It listens only while it is shown, and a tap
// counts only while the map may be touched.
class GameLevelBaseIcon : public Engine::Component {
public:
    void Init(GameLevelPage& map);  // once
    virtual void Show() { GetNode().SetActive(true); }
    void Hide() { GetNode().SetActive(false); }
    virtual void UpdateTimer() {}  // in every frame of the map, also while it is hidden

    template <class V>
    void Fields(V& v) {
        v("button", button_);
    }

protected:
    virtual void OnInit() {}
    virtual void AddEvent() {}  // it is shown; what goes into events_ is released when it hides
    virtual void OnClickBtn() {}

    void OnEnable() override { AddEvent(); }
    void OnDisable() override { events_.Release(); }

    GameLevelPage* map_ = nullptr;
    Core::PageEvents events_;

private:
    Engine::Handle<Engine::Button> button_;
};

}  // namespace UI::GameLevel
