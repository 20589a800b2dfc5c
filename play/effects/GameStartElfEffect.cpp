#include "play/effects/GameStartElfEffect.h"

#include <algorithm>

#include "core/random/RandomDefine.h"

namespace Logic::Play::PlayEffect {

using Data::Play::BuffType;
using Data::Play::ElementType;

namespace {

constexpr int ElfCount = 3;  // of elves, and of the bands of rows that get one each

}  // namespace

void GameStartElfEffect::Execute(ElementData*) {
    ElementList bubbles, others;  // not taken yet, of all bands
    Rows sight = RowsInSight();
    int height = (sight.Max - sight.Min) / ElfCount;
    for (int band = 0; band < ElfCount; ++band) {
        std::size_t oldBubbles = bubbles.size(), oldOthers = others.size();
        int lowest = sight.Min + band * height;
        for (const ElementRef& element : ElementsIn({lowest, lowest + height - 1})) {
            if (element->BuffType != BuffType::None || !element->CanDestroy) continue;
            (element->IsSameElementType(ElementType::Color) ? bubbles : others).push_back(element);
        }
        if (bubbles.size() > oldBubbles) SettleOnSome(bubbles, 1, oldBubbles);
        else if (others.size() > oldOthers) SettleOnSome(others, 1, oldOthers);
    }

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
        int left = static_cast<int>(elements.size() - from);
        std::size_t index = from + Data::Random::RandomDefine::GetPlayIndex("", left);
        Settle(*elements[index]);
        elements[index] = elements.back();
        elements.pop_back();
    }
}

void GameStartElfEffect::Settle(ElementData& element) {
    element.SetBuffType(BuffType::Elf);
    chosen_.push_back(&element);
}

}  // namespace Logic::Play::PlayEffect
