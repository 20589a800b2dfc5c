#pragma once

#include <memory>
#include <stdexcept>
#include <string>

#include "content/tools/sheet/ContactSheet.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Template.h"

// The game's screen with nothing on it but dusk. Things are put up here, and pictures
// of them are taken with the game's own renderer. One for each run of the program.
class Stage {
public:
    static constexpr float Width = 10.8f;  // world units
    static constexpr int Moments = 8;      // a row of the sheet

    explicit Stage(Engine::IntPair screen = {1080, 1920});

    // A built-in resource; throws when there is none.
    template <class T>
    std::shared_ptr<T> Load(const std::string& path) const {
        auto found = Engine::Resources::Load<T>(path);
        if (!found) throw std::runtime_error("there is no " + path + ", or it cannot be read");
        return found;
    }
    // Pages fill the screen, everything else stands in its middle.
    Engine::Node& Show(const std::string& templatePath);
    void ShowBubbles();  // a pale board with a hole in the middle
    void ShowHome();     // the two places that rewards fly to

    void Wait(float seconds);
    // A square of so many units around a place; one wider than the screen is all of the screen.
    Engine::Pixels Picture(float width, Engine::Vec2 middle = {}) const;
    Engine::Pixels WholePicture() const;  // in the size of the screen
    // Lets so many seconds pass, and adds a row of pictures of them.
    void Film(ContactSheet& sheet, float seconds, float width, Engine::Vec2 middle = {});

private:
    Engine::IntPair screen_;
    Engine::Node* services_ = nullptr;
};
