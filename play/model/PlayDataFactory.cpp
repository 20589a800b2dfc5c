/*
 * Builds elements from the kind table and sets what they share: place, birth round and, where the
 * kind has one, colour. Both create methods and the copy end in one helper; they differ in whether
 * the maker is given the pool. PushElement feeds that same pool.
 */
#include "play/model/PlayDataFactory.h"

#include "play/model/ElementKinds.h"

namespace Data::Play {

using namespace Element;
using ElementRef = ::Pool::Ref<ElementData>;

namespace {

::Pool::TypePool<ElementData> pool{32};

ElementRef Create(ElementType kind, int x, int y, int birthRound, ItemColor color, bool fromPool) {
    const Kind& row = KindOf(kind);
    if (!row.Make) return nullptr;
    ElementRef element = row.Make(fromPool ? &pool : nullptr);
    element->SetPos(x, y);
    element->BirthRound = birthRound;
    if (row.Is(Kind::Colored)) element->Color = color;
    // Of the kinds built as BoardData only Board1 sets the flag; for all others the cast gives
    // null and nothing happens.
    if (auto* board = dynamic_cast<BoardData*>(element.Get())) board->IsFirstGroup = kind == ElementType::Board1;
    return element;
}

}  // namespace

ElementRef PlayDataFactory::CreateElement(ElementType kind, int x, int y, int birthRound, ItemColor color) {
    return Create(kind, x, y, birthRound, color, false);
}

ElementRef PlayDataFactory::CreateElementByPool(ElementType kind, int x, int y, int birthRound, ItemColor color) {
    return Create(kind, x, y, birthRound, color, true);
}

ElementRef PlayDataFactory::CopyElement(const ElementData& element) {
    ElementType kind = element.GetElementType();
    if (kind == ElementType::Board) kind = ElementType::Board1;  // the copy takes the group
    // Comes by way of the pool, whichever way the original was made.
    ElementRef copy = CreateElementByPool(kind, element.PosX, element.PosY, element.BirthRound, element.Color);
    copy->Copy(element);
    return copy;
}

void PlayDataFactory::PushElement(ElementRef element) { pool.Push(std::move(element)); }

}  // namespace Data::Play
