#pragma once

#include <functional>

#include "engine/ui/Selectable.h"
#include "ui/framework/label/LangText.h"

namespace Store {
class StoreRoot;
}

namespace UI::Other {

// One of two copies of the progress that the player chooses from: where it lies, how far it goes and what
// it owns.
class CloudProgressDataUI : public Engine::Component {
public:
    void Init(std::function<void()> callback);  // when it is clicked
    void SetCanClick(bool canClick) { canClick_ = canClick; }
    void SetSelect(const Store::StoreRoot& save, bool isSelected, bool isCloud);
    static bool IsAdFree(const Store::StoreRoot& save);  // whoever chooses it sees no ads

    template <class V>
    void Fields(V& v) {
        v("button", btn_);
        v("noSelect", noSelect_);
        v("selected", selected_);
        v("source", source_);
        v("levelText", levelText_);
        v("levelNum", levelNum_);
        v("coinText", coinText_);
        v("coinNum", coinNum_);
        v("adFree", adFreeGo_);
    }

private:
    Engine::Handle<Engine::Button> btn_;
    Engine::Handle<Engine::Node> noSelect_, selected_, adFreeGo_;
    Engine::Handle<Extension::LangText> source_, levelText_, levelNum_, coinText_, coinNum_;
    bool canClick_ = true;
};

}  // namespace UI::Other
