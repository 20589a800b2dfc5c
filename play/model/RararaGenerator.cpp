/*
 * Hands out bullets: while the level's own sequence lasts, both Generate overloads take from its
 * front unless told to skip it. After that they take a Color element from the pool, and it is red,
 * without a draw, when there is no colour to choose from.
 */
#include "play/model/RararaGenerator.h"

#include "core/random/RandomDefine.h"
#include "play/model/PlayDataFactory.h"

namespace Data::Play::Generator {

using Random::RandomDefine;

RararaGenerator::Bullet RararaGenerator::GenerateQueue() {
    Bullet bullet = std::move(bullets_.front());
    bullets_.pop_front();
    return bullet;
}

RararaGenerator::Bullet RararaGenerator::Generate(int birthRound, std::span<const ItemColor> colors, bool ignoreQueue) {
    if (!ignoreQueue && HasBulletInQueue()) return GenerateQueue();
    ItemColor color =
        colors.empty() ? ItemColor::Red : colors[RandomDefine::GetPlayIndex("Generate", static_cast<int>(colors.size()))];
    return PlayDataFactory::CreateElementByPool(ElementType::Color, 0, 0, birthRound, color);
}

RararaGenerator::Bullet RararaGenerator::Generate(int birthRound, const Engine::OrderedMap<ItemColor, int>& weights,
                                                  bool ignoreQueue) {
    if (!ignoreQueue && HasBulletInQueue()) return GenerateQueue();
    ItemColor chosen = weights.IsEmpty() ? ItemColor::Red : ItemColor::None;
    int total = 0;
    for (const auto& [color, weight] : weights) total += weight;
    int draw = weights.IsEmpty() ? 0 : RandomDefine::GetPlayIndex("Generate", total);
    // Walks the weights until the draw falls below zero. Weights 3, 1 and 2 make a total of 6: a
    // draw of 0 to 2 picks the first colour, 3 the second, 4 or 5 the third. An entry of weight 0
    // is passed over.
    for (const auto& [color, weight] : weights) {
        draw -= weight;
        if (draw >= 0) continue;
        chosen = color;
        break;
    }
    return PlayDataFactory::CreateElementByPool(ElementType::Color, 0, 0, birthRound, chosen);
}

}  // namespace Data::Play::Generator
