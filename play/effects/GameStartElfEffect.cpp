/*
 * Gives up to three elements the elf buff, then shows stars that bring the elves. Execute draws
 * one element from each band of rows and makes up for bands that had none from what is left over.
 * The buff is in the data at once, while ExecuteView puts the picture on the board when the star
 * lands. Both share chosen_, which has to be empty before Execute because its size tells how many
 * are missing.
 */
#include "play/effects/GameStartElfEffect.h"

#include <algorithm>

#include "core/random/RandomDefine.h"
#include "core/utils/TakeAt.h"
#include "engine/base/Random.h"
#include "play/effects/EffectView.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayEffect {

using Data::Play::BuffType;
using Data::Play::ElementType;

namespace {

constexpr int ElfCount = 3;  // of elves, and of the bands of rows that get one each

// Seconds, at any speed of the view.
constexpr float BurstTime = 1.5f, FirstStar = 0.78f, StarTime = 0.67f, StarPause = 0.1f;

}  // namespace

void GameStartElfEffect::Execute(ElementData*) {
    ElementList bubbles, others;  // not taken yet, of all bands
    Rows sight = RowsInSight();
    // Whole rows per band: for rows 2 to 13 the height is 11 / 3 = 3, and the bands are 2 to 4, 5
    // to 7 and 8 to 10. Rows above the last band give no candidates.
    int height = (sight.Max - sight.Min) / ElfCount;
    for (int band = 0; band < ElfCount; ++band) {
        // What is added from these sizes on belongs to this band. The draw is limited to that
        // part, while leftovers of lower bands stay in the lists.
        std::size_t oldBubbles = bubbles.size(), oldOthers = others.size();
        int lowest = sight.Min + band * height;
        for (const ElementRef& element : ElementsIn({lowest, lowest + height - 1})) {
            // An element that has a buff already or cannot be destroyed gets no elf.
            if (element->BuffType != BuffType::None || !element->CanDestroy) continue;
            (element->IsSameElementType(ElementType::Color) ? bubbles : others).push_back(element);
        }
        // Other elements get their turn when the band has no colour bubble. An empty band settles
        // nothing.
        if (bubbles.size() > oldBubbles) SettleOnSome(bubbles, 1, oldBubbles);
        else if (others.size() > oldOthers) SettleOnSome(others, 1, oldOthers);
    }

    // Bubbles go first again. If one elf has settled, two are missing; with one bubble and four
    // others left, the bubble is taken and then one of the others. If none is missing, a count of
    // 0 makes SettleOnSome do nothing.
    int missing = ElfCount - static_cast<int>(chosen_.size());
    for (ElementList* rest : {&bubbles, &others}) {
        int count = static_cast<int>(rest->size());
        if (missing < count) return SettleOnSome(*rest, missing);
        SettleOnAll(*rest);
        missing -= count;
    }
}

void GameStartElfEffect::SettleOnAll(const ElementList& elements) {
    for (const ElementRef& element : elements) Settle(*element);
}

void GameStartElfEffect::SettleOnSome(ElementList& elements, int count, std::size_t from) {
    for (int i = 0; i < count; ++i) {
        // Measured afresh in each round because TakeAt shortens the list, so nothing is drawn
        // twice. The caller must not ask for more than there are from that index on.
        int left = static_cast<int>(elements.size() - from);
        std::size_t index = from + Data::Random::RandomDefine::GetPlayIndex("", left);
        Settle(*Utils::TakeAt(elements, index));
    }
}

void GameStartElfEffect::Settle(ElementData& element) {
    element.SetBuffType(BuffType::Elf);
    chosen_.push_back(&element);
}

void GameStartElfEffect::Reset() {
    GameStartEffect::Reset();
    chosen_.clear();
}

// Out of a burst, a star flies to each of them and leaves an elf there.
float GameStartElfEffect::ExecuteView(float delay) {
    Keep(ShowPfx(PfxType::GameStartStarBoomPfx, {}, {.Duration = BurstTime, .DelayTime = delay}));
    float start = delay + FirstStar;
    for (const ElementRef& element : chosen_) {
        // An element without a view is skipped before start moves on, so the stars keep their even
        // spacing.
        if (!GridView::Instance()->GetElement(*element)) continue;
        Vec3 target = GridView::Instance()->GetWorldPos(*element);
        // It starts near the middle, at the depth of the target, so the way has no part in z.
        Vec3 from{Engine::RandomFloat(-1, 1), Engine::RandomFloat(-1, 1), target.z};
        auto way = PfxDataFactory::Pop<PfxData::RandomPosPfxData>();
        way->Dir = target - from;
        Keep(ShowPfx(PfxType::GameStartStarFlyPfx, from,
                     {.TargetPos = target, .Duration = StarTime, .DelayTime = start, .Ease = Ease::InQuart}, way));
        Keep(ShowPfx(PfxType::GameStartStarArrivePfx, target, {.DelayTime = start + StarTime, .Ease = Ease::InBack}));
        // The view is looked up again, since it may have gone while the star was flying.
        After(start + StarTime, [element] {
            ElementView* view = GridView::Instance()->GetElement(*element);
            if (!view) return;
            view->SetBuffSprite(PlayViewDefine::GetBuffImg(BuffType::Elf));
            GridView::Instance()->AddBuff(BuffType::Elf, *view);
        });
        start += StarPause;
    }
    // start is already one pause past the last star. With three stars and delay 0, the last lands
    // at 0.98 + 0.67 = 1.65 and this returns 1.75.
    return start + StarTime;
}

}  // namespace Logic::Play::PlayEffect
