/*
 * Ties each view class of the board to the string by which it is registered. All of it happens in
 * one call that keeps no state of its own, and a view class that is to be created by name needs
 * its own line here.
 */
#include "play/view/ViewClasses.h"

#include "engine/scene/ClassRegistry.h"
#include "play/view/BgView.h"
#include "play/view/GridView.h"
#include "play/view/IdleVariety.h"
#include "play/view/PlayViewManager.h"
#include "play/view/element/ChangingViews.h"
#include "play/view/element/CreatureViews.h"
#include "play/view/element/TurningViews.h"

namespace View::Play {

void RegisterViewClasses() {
    using Engine::RegisterComponent;
    // The string is separate from the class name: renaming the class in C++ does not change it,
    // and changing the string alone breaks whatever still uses the old one.
    RegisterComponent<Logic::Play::PlayViewManager>("PlayViewManager");
    RegisterComponent<GridView>("GridView");
    RegisterComponent<BgView>("BgView");
    RegisterComponent<LineView>("LineView");
    RegisterComponent<TargetView>("TargetView");

    RegisterComponent<IdleVariety>("IdleVariety");
    RegisterComponent<ElementView>("ElementView");
    RegisterComponent<ColorView>("ColorView");
    // The strings leave out the namespace, so classes from Element, Buff, Obstacle and Monster
    // share one set of names with those above. A new view needs a name that none of them has.
    RegisterComponent<Element::ArrowView>("ArrowView");
    RegisterComponent<Element::BigPotView>("BigPotView");
    RegisterComponent<Element::BoardView>("BoardView");
    RegisterComponent<Element::CoinView>("CoinView");
    RegisterComponent<Element::DirectChainView>("DirectChainView");
    RegisterComponent<Element::FrogView>("FrogView");
    RegisterComponent<Element::GearView>("GearView");
    RegisterComponent<Element::MirrorView>("MirrorView");
    RegisterComponent<Element::OctopusView>("OctopusView");
    RegisterComponent<Element::PacManView>("PacManView");
    RegisterComponent<Element::PainterView>("PainterView");
    RegisterComponent<Element::PeacockView>("PeacockView");
    // PotView and BigPotView are empty classes over the CrackingView template. They give each
    // instantiation a plain type to register; the template itself has no entry.
    RegisterComponent<Element::PotView>("PotView");
    RegisterComponent<Element::PuzzleView>("PuzzleView");
    RegisterComponent<Element::RabbitView>("RabbitView");
    RegisterComponent<Element::RainbowView>("RainbowView");
    RegisterComponent<Element::ScholarSheepView>("ScholarSheepView");
    RegisterComponent<Element::SevenCellCoinView>("SevenCellCoinView");
    // Built on SheepView like ScholarSheepView, and different from it only in the data type, so a
    // change to the sheep's acts reaches both.
    RegisterComponent<Element::SmokeBarView>("SmokeBarView");
    RegisterComponent<Element::StandInView>("StandInView");

    RegisterComponent<Buff::BuffView>("BuffView");
    RegisterComponent<Buff::CircleFlyView>("CircleFlyView");
    RegisterComponent<Obstacle::ObstacleView>("ObstacleView");
    RegisterComponent<Obstacle::SmokeView>("SmokeView");
    RegisterComponent<Monster::MonsterView>("MonsterView");
    RegisterComponent<Monster::DevilView>("DevilView");
    RegisterComponent<Monster::GhostView>("GhostView");
    RegisterComponent<Monster::PufferFishView>("PufferFishView");
    RegisterComponent<Monster::RandomPaintView>("RandomPaintView");
    RegisterComponent<Monster::SlimeView>("SlimeView");
    RegisterComponent<Monster::SpiderView>("SpiderView");
}

}  // namespace View::Play
