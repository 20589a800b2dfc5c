#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "play/model/Hex.h"
#include "play/model/PlayTypes.h"

namespace Data::Play::Element {
class ElementData;
}

namespace Logic {

// What somebody sees of the board in play and expects of a shot: the rows on the
// screen, as bits, so that judging one shot takes less than a microsecond. It knows
// matches, falls and blasts as a player does, not every detail of the rules.
class BoardSight {
public:
    using ItemColor = Data::Play::ItemColor;
    using Hex = Utils::Hex;

    // How much of what a shot sets off somebody foresees.
    struct Foresight {
        bool Falls = true, Effects = true;
    };

    void Look();  // anew, before each turn

    // What a bubble of the colour would be worth in a cell: one for each bubble that goes,
    // more for what the level asks for. Below one when it would only hang there.
    float Judge(Hex cell, ItemColor color, Foresight foresight) const;
    float JudgeBlast(std::span<const Hex> cells) const;  // for what destroys these cells at once

private:
    using ElementData = Data::Play::Element::ElementData;

    static constexpr int MostRows = 24;
    struct Rows : std::array<std::uint32_t, MostRows> {
        friend Rows operator&(const Rows& a, const Rows& b) {
            return Join(a, b, [](auto x, auto y) { return x & y; });
        }
        friend Rows operator|(const Rows& a, const Rows& b) {
            return Join(a, b, [](auto x, auto y) { return x | y; });
        }
        friend Rows operator-(const Rows& a, const Rows& b) {
            return Join(a, b, [](auto x, auto y) { return x & ~y; });
        }
        int Count() const;
        bool IsEmpty() const { return *this == Rows{}; }

    private:
        template <class Op>
        static Rows Join(const Rows& a, const Rows& b, Op op) {
            Rows result;
            for (int i = 0; i < MostRows; ++i) result[i] = op(a[i], b[i]);
            return result;
        }
    };
    // Something that does more than vanish when it is hit.
    struct Special {
        Rows place{}, reach{};
        bool isOneColor = false;  // reaches all bubbles of the shot's colour
        float worth = 0;          // of what cannot be foreseen cell by cell
    };

    void See(const ElementData& element);
    void SeeSpecial(const ElementData& element);
    void Mark(Rows& rows, Hex cell) const;
    Rows At(Hex cell) const;
    Rows Beside(const Rows& rows) const;  // the rows and all cells that touch them
    Rows Spread(Rows from, const Rows& through) const;
    // What has gone after these were hit, the worth of the rest added.
    Rows Explode(Rows hit, Rows armed, ItemColor color, float& worth) const;
    float Worth(const Rows& gone) const;
    float WorthWithFalls(const Rows& gone, const Rows& added) const;

    int firstRow_ = 0, topRow_ = 0, width_ = 0;
    std::array<Rows, 8> colors_;
    Rows all_, anchors_, covered_, firm_, answering_, holes_;
    Rows goals_, prizes_;
    std::vector<Special> specials_;
};

}  // namespace Logic
