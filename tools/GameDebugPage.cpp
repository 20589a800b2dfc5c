/*
 * Writes numbers over the elements of the board whenever a message asks for them. Each handler
 * first hides the labels of both sets, then walks the grid and places labels through Labels::Show,
 * so that one sort of number is seen at a time. Labels are hidden and used again instead of being
 * destroyed. Init has to come before the first message, since new labels are copied from the
 * originals it sets.
 */
#include "tools/GameDebugPage.h"

#include <fmt/format.h>

#include <functional>

#include "play/model/GridData.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"
#include "ui/bindings/GameDebugUI.h"
#include "ui/framework/label/LangText.h"

namespace UI::GameDebug {

using Data::Play::Grid::GridData;
using Extension::LangText;
using Message::MessageCmd;

namespace {

constexpr float Above = 0.16f;  // of the middle, in the world

template <class Visit>
void ForEachElement(Visit visit) {
    for (const auto& [z, row] : GridData::Instance()->GridElems()) {
        for (const auto& [key, element] : row) visit(*element);
    }
}

// One id on each line, without its colour: the ids 3 and 7 give "3", a line break and "7". An
// element without groups gives "-1".
std::string ColorGroups(const Data::Play::Element::ElementData& element) {
    if (element.ElementGroupId.IsEmpty()) return "-1";
    std::string ids;
    for (const auto& [color, id] : element.ElementGroupId) ids += fmt::format("{}{}", ids.empty() ? "" : "\n", id);
    return ids;
}

}  // namespace

// Keeps the labels and only sets the count back, so the next Show starts again with the first one.
void GameDebugPage::Labels::Hide() {
    for (LangText* label : made) label->GetNode().SetActive(false);
    shown = 0;
}

// The first `shown` labels are in use and those after them are spare. With 30 made and 12 shown,
// the next call takes number 12, counted from 0; a copy is made only when all 30 are in use.
void GameDebugPage::Labels::Show(const ElementData& over, Engine::Vec3 offset, std::string_view text) {
    const auto* view = View::Play::GridView::Instance()->GetElement(over);
    // An element that is not on view gets no label and uses up none.
    if (!view || !view->GetNode().IsActiveInTree()) return;
    if (shown == made.size()) {
        made.push_back(Engine::Node::Copy(original->GetNode(), original->GetNode().Parent())->Get<LangText>());
    }
    LangText& label = *made[shown++];
    Engine::Vec3 place = view->GetNode().Position() + offset;
    // Only x and y follow the element. The label keeps its own z, and with it its depth.
    label.GetNode().SetPosition({place.XY(), label.GetNode().Position().z});
    label.SetText(text);
    label.GetNode().SetActive(true);
}

void GameDebugPage::Init() {
    ui_ = Get<GameDebugUI>();
    positions_.original = ui_->PositionTextText;
    groups_.original = ui_->GroupTextText;
}

void GameDebugPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    // Set after the base has prepared, so that this value is the one that stands.
    IsShowAnim = false;
}

void GameDebugPage::AddEvent() {
    events_.Hear(MessageCmd::OnUpdateHexPos, this, &GameDebugPage::ShowPositions);
    events_.Hear(MessageCmd::OnUpdateGroupId, this, &GameDebugPage::ShowGroups);
    events_.Hear(MessageCmd::OnUpdateFollowNum, this, &GameDebugPage::ShowFollowers);
    events_.Hear(MessageCmd::GamePlayHide, this, &GameDebugPage::Hide);
}

void GameDebugPage::Clear() {
    GamePage::Clear();
    Hide();
}

void GameDebugPage::Hide() {
    positions_.Hide();
    groups_.Hide();
}

void GameDebugPage::ShowPositions() {
    Hide();
    ForEachElement([this](const ElementData& element) {
        auto [x, y, z] = element.HexPos;
        positions_.Show(element, {0, Above}, fmt::format("{}\n{}\n{}", x, y, z));
    });
}

void GameDebugPage::ShowGroups() {
    Hide();
    ForEachElement([this](const ElementData& element) {
        // The switch is read when the message comes. Changing it alone does not alter labels that
        // are already shown.
        groups_.Show(element, {}, ShowGroupId ? ColorGroups(element) : std::to_string(element.LinkGroupId));
    });
}

void GameDebugPage::ShowFollowers() {
    Hide();
    ForEachElement([this](const ElementData& element) {
        // The label stands over the follower, but the number is how many followers the element
        // has: three followers each show "3". A follower of two elements gets two labels in one
        // place.
        for (const auto& [key, follower] : element.Follow) groups_.Show(*follower, {}, std::to_string(element.Follow.Count()));
    });
}

}  // namespace UI::GameDebug
