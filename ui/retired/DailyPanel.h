#pragma once

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Image.h"
#include "ui/framework/label/LangText.h"

namespace UI {

namespace DailySign {

enum class SignState { None, Finish, Opening, UnOpen };  // signed, today's, still to come

}  // namespace DailySign

namespace Other {

// A day of the daily sign-in: the coins that it brought, today's chest, or a secret. The
// days are dealt one after another; today's then turns over.
class DailyPanel : public Engine::Component {
public:
    using SignState = DailySign::SignState;

    void Init(int day, SignState state);  // 1 to 7
    void Close();

    template <class V>
    void Fields(V& v) {
        v("finish", finish_);
        v("opening", opening_);
        v("unOpen", unOpen_);
        v("coin", coin_);
        v("tick", tick_);
        v("unknown", unknown_);
        v("star", star_);
        v("chest", chest_);
        v("itemName", itemName_);
        v("addNum", addNum_);
        v("dayName", dayName_);
        v("light", light_);
        v("light2", light2_);
        v("max", max_);
        v("maxText", maxText_);
    }

private:
    Engine::Routine Enter();
    void UpdateItem(SignState state);

    int day_ = 0;
    SignState state_ = SignState::None;
    Engine::Handle<Engine::Image> finish_, opening_, unOpen_, coin_, tick_, unknown_, star_, chest_;
    Engine::Handle<Extension::LangText> itemName_, addNum_, dayName_, maxText_;
    Engine::Handle<Engine::Node> light_, light2_;
    Engine::Handle<Engine::Node> max_;  // all coins of its level were collected
};

}  // namespace Other
}  // namespace UI
