/*
 * Builds config packs byte by byte in memory, loads them through ConfigLoader and checks the
 * tables and the log lines that come out. A pack is a run of blocks, each with a table name, a row
 * count, a length in bytes and then the rows. The fixture collects the engine's log, so a test can
 * tell a silent load from one that complains. The tables are static, so a second load in a test
 * works on what the first one left.
 */
#include <gmock/gmock.h>

#include "core/config/AllTables.h"
#include "core/config/ConfigLoader.h"
#include "core/log/Log.h"
#include "engine/resource/ByteStream.h"

using namespace Config;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class ConfigTest : public testing::Test {
protected:
    ConfigTest() {
        Configs::Init();
        Log::D::IsDebug = true;
        // Added after Init, so nothing that Init logs is collected. The lambda holds this, hence
        // the destructor takes the listener away before log is gone.
        listener_ = Engine::AddLogListener([this](const Engine::LogLine& line) { log.push_back(line.text); });
    }
    ~ConfigTest() override { Engine::RemoveLogListener(listener_); }

    // A block whose header may lie about its rows.
    static void Block(Engine::ByteWriter& pack, std::string_view name, int rowCount, const Engine::ByteWriter& rows) {
        pack.WriteText(name);
        pack.Write<int>(rowCount);
        pack.Write<int>(static_cast<int>(rows.Bytes().size()));
        pack.Put(rows.Bytes());
    }
    static void Item(Engine::ByteWriter& rows, int id, std::string_view name) {
        rows.Write<int>(id);
        rows.WriteText(name);
        rows.WriteText("");
        rows.Write<int>(99);
    }
    static std::vector<std::string> ItemNames() {
        std::vector<std::string> names;
        // The tests expect the order of the rows here, not of the ids: 7 then 3 gives rainbow,
        // laser.
        for (const auto& [id, item] : ConfItem::Data) names.push_back(item.Name);
        return names;
    }

    std::vector<std::string> log;

private:
    int listener_;
};

}  // namespace

TEST_F(ConfigTest, ReadsAllRowsWhateverTheHeaderCounts) {
    // One count is right and the others are too small, negative or enormous, yet both rows are
    // read each time. Loading item four times also shows that a load replaces the rows, since ids
    // that came back would be reported.
    for (int rowCount : {2, 0, -1, 2'000'000'000}) {
        Engine::ByteWriter rows, pack;
        Item(rows, 7, "rainbow");
        Item(rows, 3, "laser");
        Block(pack, "item", rowCount, rows);
        ConfigLoader::LoadConfig(pack.Bytes(), "config.bytes");
        EXPECT_THAT(ItemNames(), ElementsAre("rainbow", "laser"));
        EXPECT_EQ(ConfItem::Get(3)->Max, 99);
        EXPECT_EQ(ConfItem::Get(4), nullptr);
    }
    EXPECT_TRUE(log.empty());
}

TEST_F(ConfigTest, ReadsEveryKindOfColumn) {
    Engine::ByteWriter rows, pack;
    rows.Write<int>(1);
    for (int number : {2, 3, 4, 5}) rows.Write<int>(number);
    rows.WriteText("chest");
    rows.WriteText("Gold");
    rows.Write<int>(2);
    for (int number : {0, 0, 0, 0}) rows.Write<int>(number);
    rows.WriteText("");
    rows.WriteText("gold");  // another letter case is no member
    Block(pack, "sign", 2, rows);

    Engine::ByteWriter tasks;
    tasks.Write<int>(5);
    tasks.Write<int>(2), tasks.Write<int>(10), tasks.Write<int>(11);
    // Two entries, each led by a flag byte: 0 leaves the entry empty, and 255 shows that a value
    // other than 1 also means present, here with id 1 and count 50.
    tasks.Write<int>(2), tasks.Write<std::uint8_t>(0), tasks.Write<std::uint8_t>(255), tasks.Write<int>(1), tasks.Write<int>(50);
    tasks.Write<int>(0);
    tasks.Write<std::uint8_t>(0);
    Block(pack, "dailytask", 1, tasks);
    ConfigLoader::LoadConfig(pack.Bytes(), "config.bytes");

    EXPECT_EQ(ConfSign::Get(1)->ChestKelvor, UI::CommonReward::ChestKelvorType::Gold);
    EXPECT_EQ(ConfSign::Get(2)->ChestKelvor, UI::CommonReward::ChestKelvorType::None);
    const ConfDailyTask* task = ConfDailyTask::Get(5);
    ASSERT_TRUE(task);
    EXPECT_THAT(task->Task, ElementsAre(10, 11));
    EXPECT_THAT(task->Reward, ElementsAre(ConfigIdCount{}, ConfigIdCount{1, 50}));
    EXPECT_FALSE(task->TotalReward);
    EXPECT_TRUE(log.empty());
}

TEST_F(ConfigTest, KeepsWhatIsSoundInADamagedPack) {
    Engine::ByteWriter unknown, cut, twice, huge, pack;
    unknown.Write<int>(1);
    // The last two bytes are too few for the int id of a third row, so the two whole rows are kept
    // and the rest is reported.
    Item(cut, 1, "black hole"), Item(cut, 2, "filler"), cut.Write<short>(3);
    Item(twice, 1, "one"), Item(twice, 2, "two"), Item(twice, 1, "one again"), Item(twice, 3, "three");
    huge.Write<int>(1);
    huge.Write<int>(2'000'000'000);  // a list of levels longer than the pack

    Block(pack, "nosuchtable", 1, unknown);
    Block(pack, "item", 3, cut);
    Block(pack, "guide", 1, huge);
    pack.WriteText("music");  // and the end of the file
    ConfigLoader::LoadConfig(pack.Bytes(), "config.bytes");
    EXPECT_THAT(ItemNames(), ElementsAre("black hole", "filler"));
    EXPECT_EQ(ConfGuide::Get(1), nullptr);
    EXPECT_THAT(log, ElementsAre("[ConfigLoader] Config nosuchtable cannot load, length 4", HasSubstr("[item]"),
                                 HasSubstr("[guide]"), HasSubstr("config.bytes is damaged")));

    log.clear();
    Engine::ByteWriter next;
    // Id 1 comes back in third place and ends the reading, so neither "one again" nor the sound
    // row 3 arrives.
    Block(next, "item", 4, twice);  // a later block replaces the table
    ConfigLoader::LoadConfig(next.Bytes(), "config.bytes");
    EXPECT_THAT(ItemNames(), ElementsAre("one", "two"));
    EXPECT_THAT(log, ElementsAre(HasSubstr("[item]")));
}

TEST_F(ConfigTest, APackThatEndsBetweenTwoRowsIsNoticed) {
    Engine::ByteWriter rows, pack;
    Item(rows, 1, "one");
    std::size_t row = rows.Bytes().size();
    Item(rows, 2, "two");
    Block(pack, "item", 2, rows);
    // "one" and "two" are equally long, so cutting the size of the first row removes exactly the
    // second, while the header still promises both.
    ConfigLoader::LoadConfig(std::span(pack.Bytes()).first(pack.Bytes().size() - row), "config.bytes");
    EXPECT_THAT(ItemNames(), ElementsAre("one"));
    EXPECT_THAT(log, ElementsAre("[ConfigLoader] config.bytes is damaged: it ends inside the table item"));
}
