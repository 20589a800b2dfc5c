/*
 * Removes a rabbit or a dead frog that was hit and scores it as one destroyed element. The rabbit
 * also draws one of the Prizes, adds it to the game's AddBulletType list and keeps it in bullet_
 * for the view.
 */
#include "play/effects/CreatureEffects.h"

#include "core/random/RandomDefine.h"
#include "play/effects/Blast.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"

namespace Logic::Play::PlayEffect {

using Data::Play::BulletRararaType;
using Data::Play::Game::AddScoreReason;
using Data::Play::Game::GameDataManager;

namespace {

constexpr BulletRararaType Prizes[] = {BulletRararaType::BlackHoleBomb, BulletRararaType::LaserBomb,
                                       BulletRararaType::RainbowBomb};

}  // namespace

void RabbitEffect::Execute(ElementData* element) {
    // Cleared first, because the view takes None to mean that no bullet was won.
    bullet_ = BulletRararaType::None;
    if (!dynamic_cast<Data::Play::Element::RabbitData*>(element) || !RemoveOwn(*element, "")) return;
    bullet_ = Prizes[Data::Random::RandomDefine::GetPlayIndex("", std::size(Prizes))];
    GameDataManager::Instance()->AddBulletType.push_back(bullet_);
    ScoreDestroyed(1);
}

void FrogDeadEffect::Execute(ElementData* element) {
    if (!RemoveOwn(*element, "error element : {0}", true)) return;
    auto& game = *GameDataManager::Instance();
    game.AddScore(game.CalcScore(1, AddScoreReason::Destroy));
}

}  // namespace Logic::Play::PlayEffect
