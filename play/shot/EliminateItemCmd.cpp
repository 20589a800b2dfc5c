/*
 * Applies what a launcher item does to the rules of the game. Each item empties its energy and
 * notes its use, then hands over to one shared step that hits the stored elements, settles the
 * board, scores and counts the move. The results gathered there are kept for the view step.
 */
#include "play/shot/EliminateItemCmd.h"

#include "play/model/GameDataManager.h"
#include "play/model/PlayDataFactory.h"
#include "progress/record/AnalyzeDataManager.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Data::Analyze::AnalyzeDataManager;
using Game::GameDataManager;
using Panel::PanelDataType;

void EliminateItemCmd::Init(Grid::ElementSet elements, ShotPath path) {
    elements_ = std::move(elements);
    path_ = std::move(path);
    // Without a target the former centre stays.
    if (path_.Target) GameDataManager::Instance()->CenterHex = *path_.Target;
}

void EliminateItemCmd::Destroy(ElementData* killer, Blast passed) {
    Blast blast;
    for (const auto& element : elements_) Record(results_, *element, blast.Hit(*element, killer));
    // What the bomb passed is settled before the main blast, into the same results.
    passed.Settle(results_);
    blast.Settle(results_);
    ScoreDestroyed(blast.Removed, blast.Colors);
    CountMove();
    // Read after both have settled, so that effects they set off are counted in.
    hasEffect_ = !Grid::GridData::Instance()->ListEffect.empty();
    LogicDone();
}

void EliminateItemCmd::Clear() {
    ShotCmd::Clear();
    elements_.Clear();
    results_.Clear();
}

void EliminateBombCmd::OnExecute() {
    auto& game = *GameDataManager::Instance();
    game.SetBombEnergy(0);
    game.ShootType = Game::ShootType::Bomb;
    CountRebounds();
    AnalyzeDataManager::Instance()->UpdateForUseProp(PanelDataType::Bomb);

    auto bomb = PlayDataFactory::CreateElementByPool(ElementType::Boom, 0, 0, 0);  // never on the board
    if (path_.Target) bomb->SetHexPos(*path_.Target);
    Blast passed;
    for (const auto& element : path_.Passed) Record(passed_, *element, passed.Hit(*element, bomb));
    if (path_.Target) FindAimed(*path_.Target, false);
    Destroy(bomb, std::move(passed));
    // It is the killer in every hit above, so it goes back to the pool only now.
    PlayDataFactory::PushElement(std::move(bomb));
}

void EliminateLaserCmd::OnExecute() {
    auto& game = *GameDataManager::Instance();
    game.SetLaserEnergy(0);
    game.ShootType = Game::ShootType::Laser;
    AnalyzeDataManager::Instance()->UpdateForUseProp(PanelDataType::Laser);
    Destroy(nullptr);
}

}  // namespace Logic::Play::PlayCmd
