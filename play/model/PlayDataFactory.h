#pragma once

#include "core/pool/Pool.h"
#include "play/model/PlayTypes.h"

namespace Data::Play::Element {
class ElementData;
}

namespace Data::Play {

// The one way to make an element. Each kind has its class; elements that left
// the board are used again once nobody holds them any more.
class PlayDataFactory {
public:
    // None for a kind that has no element. Only kinds that have a colour take it.
    static ::Pool::Ref<Element::ElementData> CreateElement(ElementType kind, int x, int y, int birthRound,
                                                           ItemColor color = ItemColor::None);
    static ::Pool::Ref<Element::ElementData> CreateElementByPool(ElementType kind, int x, int y, int birthRound,
                                                                 ItemColor color = ItemColor::None);
    // A second element like the first, boards included.
    static ::Pool::Ref<Element::ElementData> CopyElement(const Element::ElementData& element);
    static void PushElement(::Pool::Ref<Element::ElementData> element);
};

}  // namespace Data::Play
