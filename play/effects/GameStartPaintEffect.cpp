/*
 * Repaints the visible part of several colour groups and records which bubbles each elf will have
 * to show. The colour is settled first, because ChooseGroups leaves out groups that have it
 * already. Execute then paints group by group, files the bubbles in painted_ under one drawn
 * target, and has the groups formed again at the end.
 */
#include "play/effects/GameStartPaintEffect.h"

#include <algorithm>

#include "core/random/RandomDefine.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataDefine.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ItemColor;
using Data::Play::PlayDataDefine;
using Data::Play::Grid::ElementGroupData;
using Data::Play::Grid::GridData;

namespace {

struct Entry {
    int id, count;
};

int CountInSight(const ElementGroupData& group, bool onlySingleColor) {
    Rows rows = RowsInSight();
    return group.GetCount(rows.Min, rows.Max, onlySingleColor);
}

// On a tie the group met first wins; with nothing in sight the result is None.
ItemColor ColorOfLargestGroup() {
    ItemColor color = ItemColor::None;
    int most = 0;
    for (const auto& [id, group] : GridData::Instance()->CellGroup) {
        int count = CountInSight(*group, false);
        if (count <= most) continue;
        most = count;
        color = group->Type;
    }
    return color;
}

// A two-colour bubble is entered in a group for each of its colours, so two groups can overlap.
bool SharesBubble(const ElementGroupData& group, const GroupIds& chosen) {
    ElementList members = MembersIn(group, RowsInSight());
    return std::any_of(members.begin(), members.end(), [&](const ElementRef& member) {
        for (const auto& [color, id] : member->ElementGroupId) {
            if (chosen.Has(id)) return true;
        }
        return false;
    });
}

// The largest first. Groups of nothing but two-colour bubbles only help out, and only
// where they share no bubble with a group that is painted anyway.
std::vector<Entry> ChooseGroups(ItemColor color, int wanted) {
    std::vector<Entry> entries;
    GroupIds chosen;
    auto add = [&](int id, int count) {
        entries.push_back({id, count});
        chosen.Add(id);
    };
    const auto& groups = GridData::Instance()->CellGroup;
    for (const auto& [id, group] : groups) {
        // Two-colour bubbles are not counted here, so a group made up of them comes to 0 and waits
        // for the second round.
        int count = group->Type == color ? 0 : CountInSight(*group, true);
        if (count > 0) add(id, count);
    }
    if (static_cast<int>(entries.size()) < wanted) {
        for (const auto& [id, group] : groups) {
            int count = group->Type == color || chosen.Has(id) ? 0 : CountInSight(*group, false);
            // add extends chosen at once, so later groups are also checked against the helpers
            // just taken.
            if (count > 0 && !SharesBubble(*group, chosen)) add(id, count);
        }
    }
    // If 3 are wanted and the rounds found 4, 2 and then 5, 1, the result is 5, 4, 2. Equal counts
    // keep the order in which they were added.
    std::stable_sort(entries.begin(), entries.end(), [](Entry a, Entry b) { return a.count > b.count; });
    if (static_cast<int>(entries.size()) > wanted) entries.resize(wanted);
    return entries;
}

}  // namespace

void GameStartPaintEffect::Execute(ElementData*) {
    color_ = PlayDataDefine::GetFirstColor(Data::Play::Panel::PanelData::Instance()->GetUseRararaColor());
    if (color_ == ItemColor::None) color_ = ColorOfLargestGroup();

    GroupIds touched;
    for (Entry entry : ChooseGroups(color_, elfCount_)) {
        ElementList members = MembersIn(*GridData::Instance()->GetCellGroup(entry.id), RowsInSight());
        for (const ElementRef& member : members) {
            // The ids are taken before the colour changes, and also from forbidden bubbles. They
            // include the second group of a two-colour bubble.
            for (int id : PlayManager::GetCellGroupIds(*member)) touched.Add(id);
            if (member->Forbid) continue;
            member->Color = color_;
            member->IsDoubleColor = false;
        }
        // There is at least one member to draw from, since groups with none in sight were not
        // chosen.
        int index = Data::Random::RandomDefine::GetPlayIndex("", static_cast<int>(members.size()));
        ElementList& shown = painted_[members[index]];  // two groups may share the bubble that an elf flies to
        for (const ElementRef& member : members) {
            // A bubble that both groups share is entered once, so it is not shown twice.
            if (std::ranges::find(shown, member) == shown.end()) shown.push_back(member);
        }
    }
    // This waits until the loop is done, because the entries are looked up by their old group ids.
    PlayManager::ReGroup(touched);
}

}  // namespace Logic::Play::PlayEffect
