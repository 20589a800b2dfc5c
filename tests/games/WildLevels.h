#pragma once

#include <vector>

#include "play/model/PlayStageLoader.h"

namespace GamesTest {

// A level file that has a level for every number, thrown together by chance: mostly
// bubbles, and among them every kind of element with any buff, cover and creature
// on it. Nobody would ship these, but the rules must get through them.
class WildLevels : public Data::Play::Config::IPlayStageLoader {
public:
    WildLevels();
    Data::Play::Config::PlayLevelConfig GetLevelConfig(int id) const override;
    const Data::Play::Config::ItemDesc* GetItemDesc(int index) const override { return &items_.at(index); }

private:
    using Indexes = std::vector<int>;  // in items_

    std::vector<Data::Play::Config::ItemDesc> items_{1};  // the first stands for nothing
    Indexes bubbles_, others_, bigOnes_, buffs_, covers_, creatures_;
};

}  // namespace GamesTest
