/*
 * Carries out the rules of a scholar sheep in two steps. The first removes the sheep, registers a
 * buff for its element and scores it. The second picks up to three uncovered elements, puts smoke
 * on them and gives each a letter, or -1 in a level without a word. Candidates and letters are
 * gathered once at its start and then drawn from, so later clouds take account of earlier ones.
 * The choice stays in the effect's fields for its view until Reset.
 */
#include "play/effects/ScholarSheepEffects.h"

#include <algorithm>

#include "core/config/LevelTables.h"
#include "core/random/RandomDefine.h"
#include "core/utils/TakeAt.h"
#include "play/effects/Blast.h"
#include "play/effects/Targets.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;
using Data::Play::ObstacleType;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Data::Random::RandomDefine;
using Utils::Hex;

namespace {

constexpr int Clouds = ScholarSheepEffect::Clouds;

template <class T>
int Count(const std::vector<T>& list) {
    return static_cast<int>(list.size());
}

// One neighbour that is a cell of the grid and empty is enough. A null key means there is no such
// cell, so the edge of the board alone doesn't expose an element.
bool IsExposed(const ElementData& element) {
    const GridData& grid = *GridData::Instance();
    auto cells = element.HexPos.GetNeighbor();
    return std::any_of(cells.begin(), cells.end(), [&](Hex cell) {
        std::int64_t key = grid.GetHexCellKeyAt(cell.X, cell.Y, cell.Z);
        return !GridData::IsCellKeyNull(key) && !grid.HasCellElement(key);
    });
}

// Where clouds may settle: uncovered elements with a free cell beside them, up to the
// first that completes three colour groups.
class Places {
public:
    ElementList Elements;

    Places() {
        for (const ElementRef& element : ElementsIn({GridData::Instance()->MinLine, RowsInSight().Max})) {
            if (element->ObstacleType != ObstacleType::None || !IsExposed(*element)) continue;
            if (element->IsSameElementType(ElementType::ScholarSheep)) continue;
            Elements.push_back(element);
            AddGroups(*element);
            // The scan starts at the lowest line and may end here. Groups 4, 4, 7, 9 on successive
            // elements leave four candidates. AddGroups stops at three groups, so the equality
            // can't be jumped over.
            if (Count(groups_) == Clouds) return;
        }
    }

    // From a group that no cloud has taken yet, then from the others; none when all are covered.
    ElementRef Draw() {
        // Each group is taken out before it is tried, so it gets at most one cloud here. The cloud
        // may land on any uncovered member, even one that the scan didn't collect.
        while (!groups_.empty()) {
            int id = Utils::TakeAt(groups_, RandomDefine::GetPlayIndex("SmokeBarEffect", Count(groups_)));
            ElementList open = OpenMembers(id);
            if (!open.empty()) return open[RandomDefine::GetPlayIndex("SmokeBarEffect", Count(open))];
        }
        while (!Elements.empty()) {
            ElementRef element = Utils::TakeAt(Elements, RandomDefine::GetPlayRandom("SmokeBarEffect", 0, Count(Elements)));
            if (element->ObstacleType == ObstacleType::None) return element;
        }
        return nullptr;
    }

private:
    void AddGroups(const ElementData& element) {
        if (!element.IsSameElementType(ElementType::Color) && !element.IsSameElementType(ElementType::Mirror)) return;
        for (const auto& [color, id] : element.ElementGroupId) {
            bool isKnown = std::find(groups_.begin(), groups_.end(), id) != groups_.end();
            if (!isKnown && Count(groups_) < Clouds) groups_.push_back(id);
        }
    }
    static ElementList OpenMembers(int id) {
        ElementList open;
        const auto* group = GridData::Instance()->GetCellGroup(id);
        if (!group) return open;
        for (const auto& row : group->GetElements()) {
            for (const auto& [cell, element] : row.Elements) {
                if (element->ObstacleType == ObstacleType::None) open.push_back(element);
            }
        }
        return open;
    }

    std::vector<int> groups_;
};

// One cloud may bring a letter that the word still needs; the others bring letters that
// it doesn't.
class Letters {
public:
    Letters() {
        const auto& game = *GameDataManager::Instance();
        const auto* info = ::Config::ConfWordInfo::Get(game.WordId);
        if (!info) return;
        for (std::size_t place = 0; place < std::min(info->Word.size(), game.WordList.size()); ++place) {
            int letter = info->Word[place] - 'a';
            // A letter that is missing twice goes in twice and is twice as likely to be drawn: an
            // unfilled "apple" gives 0, 15, 15, 11, 4.
            if (!game.WordList[place] && !game.HasWordList.Has(letter)) needed_.push_back(letter);
        }
        for (int letter = 0; letter < 26; ++letter) {
            if (std::find(needed_.begin(), needed_.end(), letter) == needed_.end()) others_.push_back(letter);
        }
    }

    // The chance of a needed one, in percent. -1 without a word.
    int Draw(int chance) {
        if (others_.empty()) return -1;
        // Once a needed letter is placed, no number is drawn for the chance any more; with nothing
        // needed, one still is.
        bool isNeeded = !isPlaced_ && RandomDefine::GetPlayRandom("", 0, 100) < chance && !needed_.empty();
        const std::vector<int>& letters = isNeeded ? needed_ : others_;
        int letter = letters[RandomDefine::GetPlayIndex("", Count(letters))];
        if (isNeeded) GameDataManager::Instance()->HasWordList.Add(letter);
        isPlaced_ |= isNeeded;
        return letter;
    }

private:
    std::vector<int> needed_, others_;
    bool isPlaced_ = false;
};

}  // namespace

void ScholarSheepEffect::Execute(ElementData* element) {
    if (!RemoveOwn(*element, "error ScholarSheep")) return;
    Data::Play::PlayDataManager::Instance()->AddBuffEffect(*element, Data::Play::BuffEffect::ScholarSheep);
    ScoreDestroyed(1);
}

void ScholarSheepSmokeEffect::Execute(ElementData* element) {
    sheep_ = element;
    Places places;
    Letters letters;
    int count = Count(places.Elements);
    // The count is read before any draw, because Draw takes elements out of the list. Three or
    // fewer candidates all get smoke without a draw.
    bool takesAll = count <= Clouds;
    int clouds = std::min(count, Clouds);
    for (int i = 0; i < clouds; ++i) {
        ElementRef target = takesAll ? places.Elements[i] : places.Draw();
        if (!target) continue;
        // Must come before the letter, which is written into the smoke's data, and before the next
        // draw, which skips covered elements.
        target->SetObstacleType(ObstacleType::Smoke);
        // Three clouds have chances of 34, 68 and 102, two have 50 and 100. So the last one brings
        // a needed letter if none came before and one is missing.
        int letter = letters.Draw((i + 1) * ((100 + clouds - 1) / clouds));
        static_cast<Data::Play::Obstacle::SmokeData&>(*target->ObstacleData).Word = letter;
        clouds_.Set(target, letter);
    }
}

// Execute only adds to the clouds, so they must be cleared before the next sheep.
void ScholarSheepSmokeEffect::Reset() {
    sheep_ = nullptr;
    clouds_.Clear();
}

}  // namespace Logic::Play::PlayEffect
