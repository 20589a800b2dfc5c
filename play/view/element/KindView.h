#pragma once

#include "play/model/ElementKinds.h"
#include "play/view/ElementView.h"

namespace View::Play::Element {

// A view that knows the class of its element. `Data` hides that of the base, which
// holds the same element; it is none for an element of another class.
template <class KindData>
class KindView : public ElementView {
public:
    ::Pool::Ref<KindData> Data;

    void Init(ElementData& data) override {
        Data = dynamic_cast<KindData*>(&data);
        ElementView::Init(data);
    }
    void SetData(ElementData& data) override {
        Data = dynamic_cast<KindData*>(&data);
        ElementView::SetData(data);
    }
    void Clear() override {
        ElementView::Clear();
        Data = nullptr;
    }
};

}  // namespace View::Play::Element
