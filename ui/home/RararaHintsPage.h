#pragma once

#include <string>
#include <vector>

#include "engine/ui/Image.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/label/LangText.h"
#include "ui/framework/widget/LoopView.h"

namespace UI {

class RararaHintsUI;

// The help page of the level and of the map: every special bubble with its picture, its
// name and what it does, in a list that scrolls.
namespace RararaHints {

struct RararaHints {
    std::string ImageName, NameKey, DescriptionKey;
};

struct RararaHintsDefine {
    static inline std::vector<RararaHints> RararaHintsList;  // in the order of the table

    static void Init();
};

class RararaHintsItem : public Engine::Component {
public:
    void Enter(int index);  // of the list

    template <class V>
    void Fields(V& v) {
        v("picture", picture_);
        v("name", name_);
        v("description", description_);
        v("picSize", picSize_);
    }

private:
    Engine::Handle<Engine::Image> picture_;
    Engine::Handle<Extension::LangText> name_, description_;
    float picSize_ = 125;  // 125 shows pictures as large as they were drawn
};

// Comes to rest with some free room below the last bubble.
class RararaHintsLoopView : public Extension::LoopView::VerticalLoopView {
public:
    template <class V>
    void Fields(V& v) {
        VerticalLoopView::Fields(v);
        v("endOffset", endOffset_);
    }

protected:
    int InternalCalculateViewItemCount() const override;
    Extension::LoopView::Vec2 InternalCalculateOffset(const Extension::LoopView::Rect& view,
                                                      const Extension::LoopView::Rect& content,
                                                      Extension::LoopView::Vec2 delta) const override;

private:
    float endOffset_ = 0;
};

class RararaHintsPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    RararaHintsUI* ui_ = nullptr;
};

}  // namespace RararaHints
}  // namespace UI
