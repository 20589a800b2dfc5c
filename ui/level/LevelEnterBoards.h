#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "ui/events/race/UnicornBoardItem.h"
#include "ui/framework/BaseUI.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/PelixSlider.h"

// What the dialog before a level shows of the event that the player takes part in: how far
// the race, the mine, the jigsaw, the hat or the flower has come. Each board is a template of
// its own; it reads everything anew whenever it is shown.
namespace UI::LevelEnter {

class LevelEnterBaseBoard : public Engine::Component {
public:
    virtual void Init() {}  // once, when it has been made
    virtual void Show() { GetNode().SetActive(true); }
    void Hide() { GetNode().SetActive(false); }
};

// The five racers. Once all have a place they stand in its order.
class LevelEnterUnicornBoard : public LevelEnterBaseBoard {
public:
    void Init() override;
    void Show() override;

    template <class V>
    void Fields(V& v) {
        v("rows", rows_);
        v("res", uiRes_);
    }

private:
    std::vector<Engine::Handle<UnicornRace::UnicornBoardItem>> rows_;  // the player's is the middle one
    Engine::Handle<Core::BaseUIRes> uiRes_;
};

// The fuel of the mine. With a full tank a button leads there.
class LevelEnterMinerBoard : public LevelEnterBaseBoard {
public:
    void Init() override;
    void Show() override;
    void SetCallBack(std::function<void()> callBack) { clickCallBack_ = std::move(callBack); }  // before it goes there

    template <class V>
    void Fields(V& v) {
        v("fuel", fuel_);
        v("filling", filling_);
        v("full", full_);
        v("go", go_);
        v("fillingText", fillingText_);
        v("goText", goText_);
    }

private:
    void OnClickGoDig();

    Engine::Handle<Extension::PelixSlider> fuel_;
    Engine::Handle<Engine::Node> filling_, full_;  // one of the two shows
    Engine::Handle<Engine::Button> go_;
    Engine::Handle<Extension::LangText> fillingText_, goText_;
    std::function<void()> clickCallBack_;
};

// The pieces of the picture, and the two rewards on the way.
class LevelEnterJigsawBoard : public LevelEnterBaseBoard {
public:
    void Init() override;
    void Show() override;

    template <class V>
    void Fields(V& v) {
        v("pieces", pieces_);
        v("count", count_);
        v("rewards", rewards_);
        v("marks", marks_);
    }

private:
    Engine::Handle<Extension::PelixSlider> pieces_;
    Engine::Handle<Extension::LangText> count_;
    std::vector<Engine::Handle<Engine::Image>> rewards_;  // half way, and for all pieces
    std::vector<Engine::Handle<Engine::Node>> marks_;     // on those that are earned
};

// The wins in a row that fill the next hat.
class LevelEnterMagicGiftBoard : public LevelEnterBaseBoard {
public:
    void Init() override;
    void Show() override;

    template <class V>
    void Fields(V& v) {
        v("wins", wins_);
        v("count", count_);
        v("from", from_);
        v("to", to_);
        v("hat", hat_);
    }

private:
    Engine::Handle<Extension::PelixSlider> wins_;
    Engine::Handle<Extension::LangText> count_, from_, to_;  // the steps at both ends of the bar
    Engine::Handle<Engine::UiSkeletonPlayer> hat_;
};

// The drops that the flower needs for its next size.
class LevelEnterFlowerBoard : public LevelEnterBaseBoard {
public:
    void Init() override;
    void Show() override;

    template <class V>
    void Fields(V& v) {
        v("drops", drops_);
        v("count", count_);
        v("sizes", sizes_);
        v("flower", flower_);
    }

private:
    Engine::Handle<Extension::PelixSlider> drops_;
    Engine::Handle<Extension::LangText> count_;
    std::vector<Engine::Handle<Engine::Image>> sizes_;  // at both ends of the bar
    Engine::Handle<Engine::Image> flower_;              // as it is now
};

}  // namespace UI::LevelEnter
