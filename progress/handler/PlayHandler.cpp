#include "progress/handler/PlayHandler.h"

#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "progress/bullet/BulletDataManager.h"

namespace Handler {

void PlayHandler::DoGameEnd() {
    Data::Play::PlayDataManager::Instance()->IsGameEnd = true;
    auto& bullets = *Data::Bullet::BulletDataManager::Instance();
    bullets.IsBulletFlying = bullets.IsUsingBullet = false;
}

void PlayHandler::ReplayLevel(Data::Play::Game::GameFrom from) {
    const auto& game = *Data::Play::Game::GameDataManager::Instance();
    Logic::LogicManager::Instance()->PlayByConfig(game.GameType, from, game.LevelId);
}

}  // namespace Handler
