#pragma once

#include "core/config/ConfigIdCount.h"
#include "engine/ui/Image.h"

namespace UI::Extension {

class LangText;

// An item that can be won, and how many: coins as "200", others as "x3", what is lent for
// a time as "15m".
class RewardSlot : public Engine::Component {
public:
    void Show(Config::ConfigIdCount item);

    template <class V>
    void Fields(V& v) {
        v("icon", icon_);
        v("count", count_);
    }

private:
    Engine::Handle<Engine::Image> icon_;
    Engine::Handle<LangText> count_;
};

}  // namespace UI::Extension
