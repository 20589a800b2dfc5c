#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "play/flow/StateBase.h"
#include "play/model/GridData.h"
#include "play/model/PlayLevelConfig.h"
#include "play/model/PlayTypes.h"
#include "play/shot/ShotTracer.h"

// What the states of a level are entered with. Records are used again and still
// hold their last values: whoever takes one sets every field.
namespace Logic::Play::PlayState::StateData {

using Data::Play::Config::PlayLevelConfig;
using Data::Play::Game::GameFrom;
using Data::Play::Game::GameType;
using Data::Play::Panel::PanelDataType;

class StateDataFactory {
public:
    template <std::derived_from<StateDataBase> Record>
    static ::Pool::Ref<Record> Pop() {
        ::Pool::Ref<Record> record = pool_.Pop<Record>();
        return record ? record : ::Pool::Make<Record>();
    }
    static void Push(::Pool::Ref<StateDataBase> record) { pool_.Push(std::move(record)); }

private:
    static inline ::Pool::TypePool<StateDataBase> pool_{32};
};

// A shot. The points are in the world; only where one lies from the other counts.
struct ShootStateData : StateDataBase {
    Engine::Vec3 StartPos;  // the launcher
    Engine::Vec3 TouchPos;
    Engine::Vec3 EndPos;       // of a recorded shot: x and y of the cell where it landed
    bool IsHelpShoot = false;  // aim assist corrected it
};

struct EliminateStateData : StateDataBase {
    ::Pool::Ref<Data::Play::Element::ElementData> UseData;  // the bullet, attached or dead
};

struct EliminateStateManyData : StateDataBase {
    Data::Play::Grid::ElementList UseData;
};

struct EliminateBombData : StateDataBase {
    ShotPath Path;  // of the bomb
};

struct GameEndStateData : StateDataBase {};  // the player leaves

struct GameStartStateData : StateDataBase {
    PlayLevelConfig Config;
    GameFrom From = GameFrom::None;
    GameType Type = GameType::None;
    int Random = 0;  // seed of a recorded game
};

struct GameStartListStateData : StateDataBase {  // a run of the daily challenge
    std::vector<PlayLevelConfig> Configs;
    std::vector<int> Ids;  // of its stages
    GameFrom From = GameFrom::None;
    GameType Type = GameType::None;
    int Random = 0;
};

struct SwitchItemStateData : StateDataBase {
    PanelDataType Type = PanelDataType::None;  // what the launcher shoots next
};

struct ChargeItemStateData : StateDataBase {
    PanelDataType Type = PanelDataType::None;  // bomb or laser
};

struct AddBulletStateData : StateDataBase {
    Data::Play::BulletRararaType BulletRararaType = Data::Play::BulletRararaType::None;
};

struct AddMoveStateData : StateDataBase {
    AddMoveType Type = AddMoveType::None;
};

}  // namespace Logic::Play::PlayState::StateData
