#pragma once

#include <string>
#include <vector>

#include "play/model/ElementData.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {
class GameDebugUI;
}
namespace UI::Extension {
class LangText;
}

namespace UI::GameDebug {

// For testers: writes over the elements of the board what the rules know of them, each time
// it is asked to by a message: OnUpdateHexPos, OnUpdateGroupId or OnUpdateFollowNum.
class GameDebugPage : public GamePage {
public:
    static inline bool ShowGroupId = true;  // the ids of colour groups, or else of clusters

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }
    void Clear() override;

private:
    using ElementData = Data::Play::Element::ElementData;

    // Labels made so far. They are copies of the first one, and shown anew with every message.
    struct Labels {
        Extension::LangText* original = nullptr;
        std::vector<Extension::LangText*> made{};
        std::size_t shown = 0;

        void Hide();
        void Show(const ElementData& over, Engine::Vec3 offset, std::string_view text);
    };
    void Hide();
    void ShowPositions();
    void ShowGroups();
    void ShowFollowers();

    GameDebugUI* ui_ = nullptr;
    Core::PageEvents events_;
    Labels positions_, groups_;
};

}  // namespace UI::GameDebug
