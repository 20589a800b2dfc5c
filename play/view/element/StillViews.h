#pragma once

#include "play/view/element/KindView.h"

// Elements that only look at their data once, when they appear.
namespace View::Play::Element {

class CoinView : public KindView<Data::Play::Element::CoinData> {
public:
    void Init(ElementData& data) override;  // shows what it is worth
};

class BoardView : public KindView<Data::Play::Element::BoardData> {
public:
    void Init(ElementData& data) override;  // lies along its line
};

// A piece of an event's collection. The template says of which.
class PuzzleView : public KindView<Data::Play::Element::PuzzleData> {
public:
    void Init(ElementData& data) override;

    template <class V>
    void Fields(V& v) {
        KindView::Fields(v);
        v("puzzle", puzzle_);
    }

private:
    Data::Play::PuzzleType puzzle_{};
};

// An element of seven cells, each of which has a view: that of the centre shows all of it.
template <class KindData>
class SevenCellView : public KindView<KindData> {
public:
    void Init(ElementView::ElementData& data) override {
        KindView<KindData>::Init(data);
        if (this->Data->Center != data.HexPos) this->HideRender();
    }
};

class SevenCellCoinView : public SevenCellView<Data::Play::Element::SevenCellCoinData> {};

}  // namespace View::Play::Element
