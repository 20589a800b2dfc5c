#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "core/config/AllTables.h"
#include "core/message/Messager.h"
#include "core/store/StoreRoot.h"
#include "tests/engine/EngineTest.h"

// A player on a phone without a window: the save of a new one, small tables, and all
// data managers on top. What a test puts into a table is gone afterwards.
class ProgressTest : public EngineTest {
protected:
    ProgressTest();
    ~ProgressTest() override;

    // The game ends and is started again: only what was saved counts.
    static void Restart();
    static void NextDay(int days = 1);

    // A row of a table: Add<ConfItem>(20).Max = 50;
    template <class Row>
    static Row& Add(int id) {
        Row& row = Row::Data[id];
        row.ID = id;
        return row;
    }

    // Stages that the play controller was asked for. Those below 0 do not exist.
    static inline std::vector<int> Played;
    static Config::ConfCommon& Common() { return *Config::ConfCommon::Data.Find(0); }
    static Store::StoreRoot& Saved() { return *Store::StoreRoot::Inst; }
    static int Bag(int item);

private:
    static void Create();
    static void Destroy();
    std::string folder_;
};
