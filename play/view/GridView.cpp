#include "play/view/GridView.h"

#include "play/model/GridData.h"
#include "play/view/element/ChangingViews.h"

namespace View::Play {

using Data::Play::Grid::GridData;

ElementView* GridView::GetElement(const ElementData& element) const {
    return elementViews_.Get(const_cast<ElementData*>(&element));
}

void GridView::RefreshRainbow() {
    for (const ElementRef& element : GridData::Instance()->Rainbows) {
        if (auto* rainbow = GetElement<Element::RainbowView>(*element)) rainbow->RefreshColorView();
        if (auto* mirror = GetElement<Element::MirrorView>(*element)) mirror->RefreshColorView();
    }
}

}  // namespace View::Play
