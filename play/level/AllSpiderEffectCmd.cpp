/*
 * Makes one spider, drawn at random, jump onto a bubble in reach and leave a lock behind. The
 * logic swaps the monster types and the grid's lists, and records the jump in from_ and to_. The
 * view shows the lock at once and the spider after the flight. Without a bubble to land on both
 * stay null, and the view merely lets its time pass.
 */
#include "play/level/AllSpiderEffectCmd.h"

#include <algorithm>

#include "core/random/RandomDefine.h"
#include "play/effects/EffectView.h"
#include "play/effects/Targets.h"
#include "play/shot/Match.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using namespace PlayEffect;
using Data::Random::RandomDefine;
using Grid::GridData;
using Utils::Hex;
using View::Play::HolderId;

namespace {

constexpr float FlyTime = 1.5f;

GridData& Grid() { return *GridData::Instance(); }

bool IsLockOrSpiderAt(Hex cell) {
    ElementData* element = ElementIn(cell);
    return element && (element->MonsterType == MonsterType::Lock || element->MonsterType == MonsterType::Spider);
}

// One large enough group is sufficient, so a bubble with several colours qualifies through any of
// them. An id whose group is gone is skipped.
bool CanBeCleared(const ElementData& bubble) {
    for (const auto& [color, id] : bubble.ElementGroupId) {
        auto* group = Grid().GetCellGroup(id);
        if (group && group->GetCount() >= LeastMatch) return true;
    }
    return false;
}

bool CanLandOn(const ElementData& element) {
    if (element.GetElementType() != ElementType::Color || element.MonsterType != MonsterType::None) return false;
    auto neighbors = element.HexPos.GetNeighbor();
    return std::none_of(neighbors.begin(), neighbors.end(), IsLockOrSpiderAt) && CanBeCleared(element);
}

// The list must not be empty.
ElementRef DrawOne(const ElementList& elements) {
    return elements[RandomDefine::GetPlayRandom("", 0, static_cast<int>(elements.size()))];
}

}  // namespace

void AllSpiderEffectCmd::Clear() {
    TimedCmd::Clear();
    spiders_.clear();
    from_ = to_ = nullptr;
}

void AllSpiderEffectCmd::OnExecute() {
    ElementList bubbles = ElementsIn(RowsInReach());
    // This runs before the jump, so the spiders still count where they sit and the bubbles right
    // beside them are ruled out.
    std::erase_if(bubbles, [](const ElementRef& element) { return !CanLandOn(*element); });
    if (!bubbles.empty()) {
        from_ = DrawOne(spiders_);
        to_ = DrawOne(bubbles);
        // The lists of spiders and locks must change together with the monster types, or the grid
        // would look for them in the wrong place.
        Grid().SpiderRararas.Remove(from_);
        from_->SetMonsterType(MonsterType::Lock);
        Grid().LockRararas.push_back(from_);
        to_->SetMonsterType(MonsterType::Spider);
        Grid().SpiderRararas.Add(to_);
    }
    LogicDone();
}

void AllSpiderEffectCmd::OnViewExecute() {
    during_ = FlyTime / PlayViewDefine::ViewSpeed;
    if (!from_) return;
    auto& board = *GridView::Instance();
    auto* from = board.GetElement(*from_);
    auto* to = board.GetElement(*to_);
    if (from) {
        board.RecycleMonster(from->MonsterObj.Get());
        // The lock takes the spider's place at the start of the flight, not at its end.
        board.AddMonster(MonsterType::Lock, *from);
    }
    if (!to) return;
    // A picture that was made after the jump has the spider already.
    board.RecycleMonster(to->MonsterObj.Get());
    to->SetMonsterObj(nullptr);
    // Without a picture of the start there is no flight, but the spider still appears on its new
    // bubble after the same time.
    if (from) {
        ShowPfx(PfxType::RainbowFlyPfx, from->GetNode().LocalPosition(),
                {.TargetPos = to->GetNode().LocalPosition(),
                 .Parent = &board.GetHolder(HolderId::Effect),
                 .Duration = during_,
                 .IsLocalMove = true});
    }
    to->After(during_, [to] { GridView::Instance()->AddMonster(MonsterType::Spider, *to); });
}

}  // namespace Logic::Play::PlayCmd
