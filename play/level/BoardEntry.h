#pragma once

#include <vector>

#include "core/config/TableEnums.h"
#include "engine/scene/Routine.h"
#include "play/level/EffectPreload.h"
#include "play/model/GridData.h"
#include "ui/effects/PfxInfo.h"

namespace View::Play {
class ElementView;
}

namespace Logic::Play {

class BoardBuilder;

// How a new board comes into sight: its top is shown, then it scrolls down to where
// play begins, and banners say what the level is about. A board may be much taller
// than the screen, so views are made row by row just ahead of the scroll, and are
// dropped again above the screen.
//
// The rules are ahead by then and boosters have changed bubbles already. Each view
// shows what its element was when the board was built; the boosters' own views
// change it later.
class BoardEntry {
public:
    using ElementList = Data::Play::Grid::ElementList;

    // As soon as the board stands.
    BoardEntry(const BoardBuilder& board, const ElementList& pieces, bool isRun);

    void Start(Data::Level::LevelMode mode);
    bool Update();  // every frame; true when all has been shown
    void Break();

    static constexpr float BannerTime = 0.2f;  // seconds that the goal still stands when all has been shown

private:
    using ElementRef = ::Pool::Ref<Data::Play::Element::ElementData>;
    struct Look {
        ElementRef Element;
        Data::Play::ItemColor Color;
        Data::Play::BuffType Buff;
    };

    // --- views, from the top row down
    bool HasMore() const { return made_ < looks_.size(); }
    int FirstHiddenRow() const;  // when play begins
    void MakeRows();
    void MakeRow();
    static void Dress(const Look& look, View::Play::ElementView& view);
    void ClearRows(bool all);
    void ClosePage();

    // --- the scroll
    Engine::Routine Open(Data::Level::LevelMode mode);
    void ShowBigCoins() const;
    void ShowBanner(Data::Level::LevelMode mode);

    std::vector<Look> looks_;  // the highest row first
    std::vector<::Pool::Ref<Data::Play::Element::BigElementData>> bigElements_;
    bool isRun_;
    int startLine_;                       // at the foot of the view when play begins
    int lastRow_;                         // that has views
    std::size_t made_ = 0, cleared_ = 0;  // how many looks have got views, and how many of these are gone
    bool isPageClosed_ = false;           // nothing covers the board any more

    EffectPreload preload_;
    Engine::RoutineHandle opening_;
    ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo> banner_;
};

}  // namespace Logic::Play
