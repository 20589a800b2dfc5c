#pragma once

#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/MeshEffect.h"
#include "ui/framework/label/LangText.h"

namespace UI::UnicornRace {

// A racer on the small board of the dialog before a level: the place, the name, and how far
// it has come. The player's stands out.
class UnicornBoardItem : public Engine::Component {
public:
    void ShowItem(int index, const std::string& raceName, int curLevel, int rank);  // the index as the race counts them

    template <class V>
    void Fields(V& v) {
        v("rankBg", rankBg_);
        v("medal", medal_);
        v("nameText", nameText_);
        v("progressText", progressText_);
        v("nameOutline", nameOutline_);
        v("progressOutline", progressOutline_);
    }

private:
    Engine::Handle<Engine::Image> rankBg_, medal_;
    Engine::Handle<Extension::LangText> nameText_, progressText_;
    Engine::Handle<Engine::Outline> nameOutline_, progressOutline_;
};

}  // namespace UI::UnicornRace
