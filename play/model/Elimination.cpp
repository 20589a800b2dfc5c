// What the rules of PlayManager share when elements leave the board.

#include "core/config/LevelTables.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayManager.h"
#include "play/view/PlayViewManager.h"
#include "progress/unlock/UnlockDataManager.h"

namespace Logic::Play {

using namespace Data::Play;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::ElementGroupData;
using Data::Play::Grid::GridData;
using Utils::Hex;
using Utils::HexDir;
using ElementRef = ::Pool::Ref<ElementData>;

namespace {

// The cast gives null when the element carries no creature or a different one, so both cases count
// as not open.
bool IsOpenPufferFish(const ElementData& element) {
    auto* fish = dynamic_cast<const Monster::PufferFishMonsterData*>(element.MonsterData.Get());
    return fish && fish->Opening;
}

// The order matters. UpdateBeforeEliminate picks the registries by the element's current kind and
// creature, so it runs while these are unchanged. RemoveElement finds the colour groups to leave
// through the element's group ids, so those are cleared last. The element outlives its cell
// because the grid keeps a reference until RecycleRemoved.
void TakeOffBoard(ElementData& element) {
    PlayManager::Instance()->UpdateBeforeEliminate(element);
    element.IsDead = true;
    GridData::Instance()->RemoveElement(element);
    GridData::Instance()->RemoveLinkCell(element);
    element.ClearEliminateGroupId();
}

// The set entry goes first: once the creature type is None, UpdateBeforeEliminate no longer looks
// in SlimeRararas for this element, and the entry would stay behind.
void StripSlime(ElementData& element) {
    GridData::Instance()->SlimeRararas.Remove(&element);
    element.SetMonsterType(MonsterType::None);
}

// The first removal of a round counts for the combo and charges the laser.
EliminateResult CountRemoval() {
    auto& game = *GameDataManager::Instance();
    // Until EliminateRound is cleared again, later removals end here, so five removals in one
    // round raise the combo by one, not by five.
    if (game.EliminateRound) return EliminateResult::Eliminate;
    game.EliminateRound = true;
    game.AddComboCount(1);
    game.SetUnComboCount(0);
    // Without an unlock manager the laser counts as unlocked and still gains energy.
    if (const auto* unlocks = Data::Unlock::UnlockDataManager::Instance(); !unlocks || !unlocks->LaserLock())
        game.AddLaserEnergy(1);
    return EliminateResult::FirstEliminate;
}

// The shot bullet drives a chain or octopus on in its own direction; anything else
// leaves it the direction that the level gave it, if it gave one.
HexDir FireDir(const Element::AimedData& element, const ElementData* killer) {
    if (!killer) return element.InitDir;
    // The direction points from the killer to the element, so the effect carries on along the line
    // of the hit.
    HexDir away = Hex::GetDir(element.HexPos - killer->HexPos);
    HexDir first = element.InitDir, second = away;
    // After the swap the direction of the hit comes first and the level's own is only the fallback
    // for None.
    if (killer->WaitType == WaitType::Use) std::swap(first, second);
    return first != HexDir::None ? first : second;
}

// The state and the direction are set before queueing, because AddEffectElement takes only
// elements that answer CanEffect or CanOpenEffectNearby. The cast to AimedData is limited to the
// two kinds that have a direction.
void Arm(ElementData& element, const ElementData* killer) {
    element.ElementState = ElementState::CanEffect;
    auto kind = element.GetElementType();
    if (kind == ElementType::DirectChain || kind == ElementType::Octopus) {
        auto& aimed = static_cast<Element::AimedData&>(element);
        aimed.Dir = FireDir(aimed, killer);
    }
    GridData::Instance()->AddEffectElement(element);
}

void AddGroupIds(const ElementData& element, GroupIds& ids) {
    for (const auto& [color, id] : element.ElementGroupId) ids.Add(id);
}

template <class Visit>
void ForEachMember(const ElementGroupData& group, Visit visit) {
    for (const auto& row : group.GetElements()) {
        for (const auto& [cell, element] : row.Elements) visit(*element);
    }
}

}  // namespace

// One hit does one thing, tried in this order: take off a cover, arm an effect, remove the
// element. A hit that ends at a cover or at an effect leaves the element on its cell and does not
// touch the combo.
EliminateResult PlayManager::EliminateElement(ElementData& element, ElementData* killer, bool canEliminateEffect, bool ignoreBuff,
                                              bool dealBuff) {
    if (element.IsDead || !element.CanDestroy) return EliminateResult::None;
    if (element.MonsterType == MonsterType::RandomPaint) ignoreBuff = true;
    // An open puffer fish goes at once whatever covers it, and starts no buff effect of its own.
    if (IsOpenPufferFish(element)) {
        ignoreBuff = true;
        dealBuff = false;
    }

    EliminateResult cover = ignoreBuff ? EliminateResult::Eliminate : element.CheckEliminateForBuff();
    switch (cover) {
        case EliminateResult::CoverObstacleType: element.SetObstacleType(ObstacleType::None); return cover;
        // The stronger cover is only lowered to the simple one, so it takes another hit to clear
        // the cell's cover and one more to reach the element.
        case EliminateResult::CoverObstacleType2: element.SetObstacleType(ObstacleType::Cover); return cover;
        case EliminateResult::CoverSlime: StripSlime(element); return cover;
        default: break;
    }

    // An element that is already armed waits for its effect; only callers that pass
    // canEliminateEffect may remove it before that.
    if (element.CanEffect() && !canEliminateEffect) return EliminateResult::None;
    bool opensEffect = element.CanOpenEffectInHit() || element.CanOpenEffectInEliminate();
    if (opensEffect && !element.Forbid) {
        Arm(element, killer);
        return EliminateResult::Effect;
    }

    bool isPlain = element.CanEliminate() || element.CanEffect();
    // The letter is read from the smoke while the element is still whole and on the board.
    if (isPlain) DealWord(element);
    TakeOffBoard(element);
    EliminateResult result = CountRemoval();
    if (dealBuff) {
        AddBuffEffect(element);
    } else if (isPlain) {
        DealPuzzleByEliminateNoEffect(&element);
    }
    return result;
}

void PlayManager::AfterEliminateElement(std::span<const ElementRef> elements, ResultMap& results) {
    for (const ElementRef& element : elements) AfterEliminateElement(*element, results);
}

// Clears smoke and slime from the cells around a removed element. The results map is shared by the
// whole batch: a smoke cell that touches two removed elements is handled for the first and skipped
// for the second, and elements that already have a result are left alone. Smoke is tested first,
// so a slime under smoke keeps its slime this time.
void PlayManager::AfterEliminateElement(const ElementData& element, ResultMap& results) {
    auto& grid = *GridData::Instance();
    for (Hex cell : element.HexPos.GetNeighbor()) {
        std::int64_t key = grid.GetHexCellKeyAt(cell.X, cell.Y, cell.Z);
        ElementData* neighbor = grid.GetCellElement(key, true);
        if (!neighbor || neighbor->IsDead || results.Has(neighbor)) continue;
        if (neighbor->ObstacleType == ObstacleType::Smoke) {
            DealWord(*neighbor);
            neighbor->SetObstacleType(ObstacleType::None);
            results.Set(neighbor, EliminateResult::SmokeObstacleType);
        } else if (neighbor->MonsterType == MonsterType::Slime) {
            StripSlime(*neighbor);
            results.Set(neighbor, EliminateResult::CoverSlime);
        }
    }
}

// Covers, armed effects, letters, buffs and the combo are all passed over; what cannot be
// destroyed still stays. Pots are counted even here, because TakeOffBoard goes through
// UpdateBeforeEliminate.
EliminateResult PlayManager::DealBlackHole(ElementData& element) {
    if (element.IsDead || !element.CanDestroy) return EliminateResult::None;
    TakeOffBoard(element);
    return EliminateResult::BlackHoleAbsorb;
}

void PlayManager::UpdateBeforeEliminate(ElementData& element) {
    GridData::Instance()->UpdateBeforeEliminate(element);
    auto kind = element.GetElementType();
    if (kind == ElementType::Pot || kind == ElementType::BigPot) ++GameDataManager::Instance()->PotCount;
}

void PlayManager::AddBuffEffect(ElementData& element) {
    auto& play = *PlayDataManager::Instance();
    if (element.MonsterType == MonsterType::RandomPaint) play.AddBuffEffect(element, BuffEffect::RandomPaint);
    if (element.BuffType == BuffType::ElfBomb) play.AddBuffEffect(element, BuffEffect::ElfBomb);
    if (element.BuffType == BuffType::Elf) play.AddBuffEffect(element, BuffEffect::Elf);
}

void PlayManager::DealPuzzleByEliminateNoEffect(const ElementData* element) {
    auto* puzzle = dynamic_cast<const Element::PuzzleData*>(element);
    if (puzzle) GameDataManager::Instance()->AddPuzzle(puzzle->Puzzle, 1);
}

void PlayManager::DealWord(ElementData& element) {
    auto* smoke = dynamic_cast<const Obstacle::SmokeData*>(element.ObstacleData.Get());
    auto& game = *GameDataManager::Instance();
    const auto* info = ::Config::ConfWordInfo::Get(game.WordId);
    if (!smoke || !smoke->HasWord() || !info) return;

    char letter = static_cast<char>('a' + smoke->Word);
    // Word is an offset from 'a', so 4 stands for 'e'.
    int first = static_cast<int>(info->Word.find(letter));  // -1 when the word does not have it
    auto* view = PlayViewManager::Instance();
    // GetWordIsTrue answers true for -1 as well, so a letter that the word lacks and one that was
    // found before both end as an error. Testing the first place is enough, since all places of a
    // letter are set together.
    if (game.GetWordIsTrue(first)) {
        if (view) view->AddErrorWordInfo(element, smoke->Word);
        return;
    }
    // Fills each place of the letter: in "apple" a 'p' is first found at 1 and sets places 1 and
    // 2.
    for (int place = first; place < static_cast<int>(info->Word.size()); ++place) {
        if (info->Word[place] == letter) game.SetWord(place, true);
    }
    game.HasWordList.Remove(smoke->Word);
    if (view) view->AddWordInfo(element, smoke->Word);
}

GroupIds PlayManager::GetCellGroupIds(const ElementData& element) {
    GroupIds ids;
    AddGroupIds(element, ids);
    return ids;
}

// Adds to the elements' own groups those of all fellow members, because a member with several
// colours also sits in other groups. The walk goes over own while ids grows, so it stops after
// this one step.
GroupIds PlayManager::GetCellGroupIds(std::span<const ElementRef> elements) {
    GroupIds own;
    for (const ElementRef& element : elements) AddGroupIds(*element, own);
    GroupIds ids = own;
    for (int id : own) {
        if (auto* group = GridData::Instance()->GetCellGroup(id)) {
            ForEachMember(*group, [&](const ElementData& member) { AddGroupIds(member, ids); });
        }
    }
    return ids;
}

// Dissolves the groups and deals their members anew, so that a group cut in two becomes two.
// Gather the ids before elements leave the board and call this afterwards. All groups are emptied
// before the first DealGroup, or members would join remains of the old ones. A member listed twice
// does no harm, as Join ignores two equal groups.
void PlayManager::ReGroup(const GroupIds& ids) {
    auto& grid = *GridData::Instance();
    std::vector<ElementData*> members;
    for (int id : ids) {
        ElementGroupData* group = grid.GetCellGroup(id);
        if (!group) continue;
        ForEachMember(*group, [&](ElementData& member) {
            member.RemoveEliminateGroupId(group->Type);
            members.push_back(&member);
        });
        grid.ClearCellGroup(id);
    }
    for (ElementData* member : members) grid.DealGroup(*member, false);
}

}  // namespace Logic::Play
