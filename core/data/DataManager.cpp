/*
 * Creates the data managers in the order of one list and, on a reload, replaces those that have a
 * destroy function.
 */
#include "core/data/DataManager.h"

#include <ranges>

#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/currency/CurrencyDataManager.h"

namespace Data {
namespace {

struct Manager {
    void (*create)();
    void (*destroy)();  // none: lives for the whole run
};

template <class T>
constexpr Manager Of{[] { T::Create(); }, [] { T::Destroy(); }};

constexpr Manager Managers[] = {
    {[] { Play::PlayDataManager::Create(); }, nullptr},
    Of<Play::Game::GameDataManager>,
    Of<Bullet::BulletDataManager>,
    Of<Currency::CurrencyDataManager>,
};

}  // namespace

void DataManager::Create() {
    for (const Manager& manager : Managers) manager.create();
}

void DataManager::Reload() {
    // Backwards, so that a manager goes before those that were created ahead of it.
    for (const Manager& manager : std::views::reverse(Managers)) {
        if (manager.destroy) manager.destroy();
    }
    for (const Manager& manager : Managers) {
        // An entry without destroy still exists here and must not be created twice.
        if (manager.destroy) manager.create();
    }
    // Comes last, when the replaced managers exist again.
    Play::PlayDataManager::Instance()->Reload();
}

}  // namespace Data
