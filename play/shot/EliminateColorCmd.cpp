/*
 * Takes matched bubbles off the board in two steps. The logic step runs each stored match, passes
 * its counts on for the analysis record and ends at once; the view step plays the same matches and
 * sets how long the command lasts. Init has to come first, and the view step has to follow the
 * logic step, because it shows only what that one has stored.
 */
#include "play/shot/EliminateColorCmd.h"

#include <algorithm>

#include "progress/record/AnalyzeDataManager.h"

namespace Logic::Play::PlayCmd {

using Data::Play::ItemColor;
using Data::Play::Grid::ElementList;

namespace {

void Count(const Match& match) {
    const PoppedColors& colors = match.Colors;
    Data::Analyze::AnalyzeDataManager::Instance()->UpdateForMatch(match.Removed, colors.Red, colors.Yellow, colors.Blue,
                                                                  colors.Green);
}

}  // namespace

void EliminateColorCmd::Init(ElementList elements, Utils::Hex center, ItemColor color) {
    elements_ = std::move(elements);
    center_ = center;
    color_ = color;
}

void EliminateColorCmd::OnExecute() {
    match_.Run(elements_, nullptr);
    Count(match_);
    LogicDone();
}

void EliminateColorCmd::OnViewExecute() { during_ = match_.Show(center_, color_); }

void EliminateColorCmd::Clear() {
    TimedCmd::Clear();
    elements_.clear();
    match_.Clear();
}

void EliminateManyColorCmd::Init(const std::vector<ElementList>& elements, const std::vector<Utils::Hex>& centers,
                                 const std::vector<ItemColor>& colors) {
    // The three lists run in parallel, so centers and colors need an entry for each entry of
    // elements.
    for (std::size_t i = 0; i < elements.size(); ++i) parts_.push_back({elements[i], centers[i], colors[i]});
}

void EliminateManyColorCmd::OnExecute() {
    for (Part& part : parts_) {
        // The part's own colour goes along, so clones beside this group take it.
        part.match.Run(part.elements, nullptr, part.color);
        Count(part.match);
    }
    LogicDone();
}

void EliminateManyColorCmd::OnViewExecute() {
    during_ = 0;
    // The slowest part decides: parts of 0.3 and 0.5 seconds give 0.5.
    for (Part& part : parts_) during_ = std::max(during_, part.match.Show(part.center, part.color));
}

void EliminateManyColorCmd::Clear() {
    TimedCmd::Clear();
    parts_.clear();
}

}  // namespace Logic::Play::PlayCmd
