#pragma once

#include <bit>

#include "play/model/PlayTypes.h"

namespace Data::Play::Element {
class ElementData;
}

namespace Data::Play {

// The basic colours of a colour value, walked from red to orange.
class Colors {
public:
    class iterator {
    public:
        explicit iterator(unsigned left) : left_(left) {}
        ItemColor operator*() const { return static_cast<ItemColor>(left_ & -left_); }
        iterator& operator++() {
            left_ &= left_ - 1;
            return *this;
        }
        bool operator==(const iterator&) const = default;

    private:
        unsigned left_;
    };

    explicit Colors(ItemColor color) : bits_(static_cast<unsigned>(color) & 255) {}
    iterator begin() const { return iterator(bits_); }
    iterator end() const { return iterator(0); }
    int Count() const { return std::popcount(bits_); }

private:
    unsigned bits_;
};

// Numbers and small questions about colours, results and kinds that all rules share.
class PlayDataDefine {
public:
    static constexpr float HelpAngles = 3;  // degrees by which aim assist corrects at most
    static constexpr float HelpMs = 400;    // how long the last good aim counts
    static constexpr ItemColor RandomColor[] = {ItemColor::Red, ItemColor::Yellow, ItemColor::Blue, ItemColor::Green};

    // Where a level's colour range has the colour that stands for this one; -1 for none.
    static int DoubleColorTemplate(ItemColor color);

    static bool HasSameColor(ItemColor a, ItemColor b) { return (a & b) != ItemColor::None; }
    static Colors GetColors(ItemColor color) { return Colors(color); }
    static Colors GetSameColor(ItemColor a, ItemColor b) { return Colors(a & b); }
    static ItemColor GetFirstColor(ItemColor color) { return *Colors(color).begin(); }

    static bool IsEliminateResult(EliminateResult result);      // it left the board
    static bool IsHelpEliminateResult(EliminateResult result);  // it only lost a cover
    static bool IsKillSelfElementByEffect(ElementType kind);    // its effect takes it off the board
    static bool IsEliminateMove(const Element::ElementData& element);
};

}  // namespace Data::Play
