/*
 * Builds a scrolling list of hints from a config table. Init copies the table into a static list,
 * and Prepare gives the loop view its length together with the functions that create, refill and
 * destroy rows. Rows are reused: scrolling calls Enter again with another index, so Enter has to
 * set everything a row shows.
 */
#include "ui/home/RararaHintsPage.h"

#include <algorithm>

#include "core/config/LevelTables.h"
#include "core/resource/ResManager.h"
#include "ui/bindings/RararaHintsUI.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/widget/ButtonExtension.h"

using Resource::ResManager;
using UI::Extension::LoopView::LoopViewItem;
using UI::Extension::LoopView::Rect;
using UI::Extension::LoopView::Vec2;

namespace UI::RararaHints {

void RararaHintsDefine::Init() {
    // The list is static and outlives the page, so without clearing it a second Init would double
    // the hints.
    RararaHintsList.clear();
    for (const auto& [id, row] : Config::ConfElementHint::Data) {
        RararaHintsList.push_back({row.Icon, row.ElementName, row.ElementInfo});
    }
}

void RararaHintsItem::Enter(int index) {
    constexpr float FullSize = 125;
    // An index outside the list throws here instead of reading past its end.
    const RararaHints& hint = RararaHintsDefine::RararaHintsList.at(static_cast<std::size_t>(index));
    ResManager::LoadSpriteFromPool("Atlas/RararaHints", picture_.Get(), hint.ImageName);
    // The native size comes from the picture just loaded, so this must follow the load; the scale
    // then shrinks or enlarges it. A picSize_ of 100 gives 0.8.
    picture_->SetNativeSize();
    picture_->GetNode().SetLocalScale(picSize_ / FullSize);
    name_->Lang(hint.NameKey);
    description_->Lang(hint.DescriptionKey);
}

int RararaHintsLoopView::InternalCalculateViewItemCount() const {
    constexpr int Fewest = 7;  // a tall phone needs more
    return std::max(Fewest, VerticalLoopView::InternalCalculateViewItemCount());
}

// Returns the push that brings content back into view, with y pointing up. A top edge at 950 under
// a view top of 1000 gives 50. A bottom edge at 30 over a view bottom of 0, with endOffset_ 80,
// also gives 50 and so rests at 80. The top is tested first, so a short list hangs from the top.
Vec2 RararaHintsLoopView::InternalCalculateOffset(const Rect& view, const Rect& content, Vec2 delta) const {
    float viewTop = view.y + view.height, top = content.y + content.height + delta.y, bottom = content.y + delta.y;
    if (top < viewTop) return {0, viewTop - top};
    if (bottom > view.y) return {0, view.y - bottom + endOffset_};
    return {};
}

void RararaHintsPage::Init() {
    RararaHintsDefine::Init();
    ui_ = Get<RararaHintsUI>();
    Extension::ButtonExtension::AddListener(ui_->CloseBtn, [this] { UIManager::Instance()->ClosePage(UIType); });
    ui_->HeadTextText->Lang("477");
}

void RararaHintsPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    ui_->LoopViewVHintsLoopView->Initialize({
        .TotalCount = static_cast<int>(RararaHintsDefine::RararaHintsList.size()),
        .CreateItem =
            [this](int index) {
                auto* row = ResManager::Load<Engine::Node>("Prefab/UI/RararaHints/RararaHintsItem",
                                                           ui_->LoopViewVHintsLoopView->Content.Get());
                auto* item = row->Get<RararaHintsItem>();
                item->Enter(index);
                // UpdateItem casts the second value back to RararaHintsItem without a check, so it
                // must stay this type.
                return LoopViewItem{row, item};
            },
        .DeleteItem = [](const LoopViewItem& row) { row.Obj->Destroy(); },
        .UpdateItem = [](int index, const LoopViewItem& row) { static_cast<RararaHintsItem*>(row.Param)->Enter(index); },
    });
}

}  // namespace UI::RararaHints
