#pragma once

#include "engine/ui/Selectable.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"
#include "ui/framework/label/LangText.h"

// The dialogs around the levels beside the map: bonus levels, in which chicks are saved from
// their eggs, and word levels. Which of the two a page belongs to is told by its id.
namespace UI::SpecialBonus {

// The parts that these dialogs share.
class SpecialLevelView : public Engine::Component {
public:
    Engine::Handle<Extension::LangText> Title, Text, PlayText;
    Engine::Handle<Engine::Button> Play, Close;  // a won level has no way but on

    template <class V>
    void Fields(V& v) {
        v("title", Title);
        v("text", Text);
        v("playText", PlayText);
        v("play", Play);
        v("close", Close);
    }
};

// Base of all of them. What a button leads to begins when the dialog has gone.
class SpecialLevelPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }
    void Clear() override;

    virtual void OnPlay() = 0;
    virtual void OnClose() {}

    bool IsWord() const;
    void CloseThen(Action next);
    bool PlayLevel() const;  // the next one of its kind
    void GoHome();

    SpecialLevelView* view_ = nullptr;
    Core::PageEvents events_;

private:
    Action clearCall_;
};

// The invitation. Opened with what to call when the player follows it, when he does not, and when he says so himself.
class SpecialEnterPage : public SpecialLevelPage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void OnPlay() override;
    void OnClose() override;

private:
    Action ok_, quit_, refuse_;
};

// Won: the coins that the level brought. A bonus level tells how large its bubbles were.
class SpecialVictoryPage : public SpecialLevelPage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void OnPlay() override;

private:
    Engine::Routine Splash();

    float innerRadius_ = 0;
};

// Lost: the level can be played again.
class SpecialLostPage : public SpecialLevelPage {
protected:
    void Init() override;
    void OnPlay() override;
    void OnClose() override;
};

}  // namespace UI::SpecialBonus
