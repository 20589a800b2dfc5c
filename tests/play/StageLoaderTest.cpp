/*
 * Builds small level files byte by byte, or as scrambled JSON text, feeds them to the two stage
 * loaders and checks both the parsed level and what is logged. File() gives the one good binary
 * file; the other binary tests derive from it by another argument, one changed byte or a cut, so
 * its layout and the offset constants must move together. The fixture gathers log lines in logged
 * through a listener. That text tells a clean read, which logs nothing, from a refused one, which
 * names its level.
 */
#include <gmock/gmock.h>

#include "core/log/Log.h"
#include "core/utils/Scramble.h"
#include "play/model/PlayStageLoader.h"

namespace Data::Play::Config {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

using Bytes = std::vector<std::byte>;

// Narrows each int to its low byte, so 255 is stored as 0xFF. Whether that comes back as 255 or as
// -1 is up to the field that reads it: bullets give 255, cells give -1.
void Add(Bytes& bytes, std::initializer_list<int> values) {
    for (int value : values) bytes.push_back(static_cast<std::byte>(value));
}

// Little-endian, four bytes: 35 becomes 35, 0, 0, 0. A negative value keeps its two's complement
// bits, which is how File(-1) gets a row count of -1.
void AddInt(Bytes& bytes, int value) { Add(bytes, {value & 255, (value >> 8) & 255, (value >> 16) & 255, value >> 24 & 255}); }

// Offsets into the file that File() writes. The header takes four ints, so items start at 16; a
// count byte and two items of nine bytes put the index at 35; its count, level number and offset
// put the level at 47. A field added in front of any of them must be counted here too.
constexpr int ItemsAt = 16, IndexAt = ItemsAt + 1 + 2 * 9, LevelAt = IndexAt + 4 + 8;

// Two items, and level 5 of two rows and three columns.
Bytes File(int rows = 2, int lastItem = 1) {
    // Both parameters only change values, never the length, so the constants above hold for each
    // variant.
    Bytes bytes;
    for (int value : {2, IndexAt, 1, ItemsAt}) AddInt(bytes, value);  // the sections in reverse order
    Add(bytes, {2});
    Add(bytes, {1, 1, 4, 0, 0, 0, 0, 0, 9});   // a blue bubble
    Add(bytes, {1, 11, 0, 3, 4, 1, 2, 5, 0});  // an arrow with everything
    for (int value : {1, 5, LevelAt}) AddInt(bytes, value);

    // Level number, rows, columns and moves. The tests patch these by distance from LevelAt:
    // columns at +8, and the IsLastLarge byte behind the four ints at +16.
    for (int value : {5, rows, 3, 20}) AddInt(bytes, value);
    Add(bytes, {0});
    AddInt(bytes, 0);
    Add(bytes, {2, 1, 128});  // colour range
    Add(bytes, {0});          // targets
    Add(bytes, {2, 0, 255});  // bullets
    // Rows alternate between three cells and two, so two rows need 3 + 2 = 5 cells.
    AddInt(bytes, 5);
    Add(bytes, {255, 0, 1, 255, lastItem});
    // A two-byte count of 1, then the row number 2, then three values, of which 255 is read as -1.
    Add(bytes, {1, 0, 2, 3, 1, 0, 255});  // buffs of row 2
    Add(bytes, {0, 0, 255, 255, 0, 0});   // no covers, a negative count of creatures, no tags
    return bytes;
}

class StageLoaderTest : public testing::Test {
protected:
    // IsDebug is global, so the destructor has to put it back for later tests. The listener
    // captures this and must be removed before the fixture goes.
    StageLoaderTest() {
        Log::D::IsDebug = true;
        listener_ = Engine::AddLogListener([this](const Engine::LogLine& line) { logged += line.text + '\n'; });
    }
    ~StageLoaderTest() override {
        Engine::RemoveLogListener(listener_);
        Log::D::IsDebug = false;
    }
    std::string logged;

private:
    int listener_;
};

TEST_F(StageLoaderTest, ReadsALevelAndItsItems) {
    PlayStageBinLoader loader(File());
    PlayLevelConfig level = loader.GetLevelConfig(5);
    EXPECT_EQ(level.Row, 2);
    EXPECT_EQ(level.Move, 20);
    EXPECT_FALSE(level.IsLastLarge);
    EXPECT_THAT(level.ColorRange, ElementsAre(ItemColor::Red, ItemColor::Orange));
    EXPECT_THAT(level.Bullet, ElementsAre(0, 255));
    EXPECT_THAT(level.Element, ElementsAre(-1, 0, 1, -1, 1));
    EXPECT_THAT(level.Buff.Get(2), ElementsAre(1, 0, -1));
    EXPECT_TRUE(level.Monster.IsEmpty());

    const ItemDesc* arrow = loader.GetItemDesc(1);
    EXPECT_EQ(arrow->Element, ElementType::Arrow);
    EXPECT_EQ(arrow->Sub, SubType::ArrowRightUpNoMove);
    EXPECT_EQ(arrow->Buff, BuffType::LeftRotate);
    EXPECT_EQ(arrow->Monster, MonsterType::Lock);
    EXPECT_EQ(arrow->Obstacle, ObstacleType::Smoke);
    EXPECT_EQ(arrow->Tag, TagType::NormalTag5);
    EXPECT_TRUE(PlayStageBinLoader::HasAllStages(File()));
    EXPECT_EQ(loader.GetItemDesc(0)->Color, ItemColor::Blue);
    // Checked before the lookups below, because the missing level 6 does write a line.
    EXPECT_EQ(logged, "");

    // Indices run from 0 to 1 here; one past the end and a negative one both give null.
    EXPECT_FALSE(loader.GetItemDesc(2) || loader.GetItemDesc(-1));
    EXPECT_TRUE(loader.GetLevelConfig(6).IsMissing());
    EXPECT_THAT(logged, HasSubstr("没有找到关卡, 6"));
}

TEST_F(StageLoaderTest, RefusesLevelsThatCannotBeBuilt) {
    // Overwrites one byte of a fresh copy. For a small int such as the column count 3 that
    // replaces the whole value, as its upper bytes are zero.
    auto changed = [](int place, int value) {
        Bytes file = File();
        file[place] = static_cast<std::byte>(value);
        return file;
    };
    // Arrow is the start of the second item: 16 + 1 + 9 = 26.
    constexpr int Arrow = ItemsAt + 1 + 9, Columns = LevelAt + 8, IsLastLarge = LevelAt + 16;
    // Three kinds of refusal: impossible sizes, contents that do not fit the sizes, and codes that
    // name nothing. File(2, 7) has a cell that asks for item 7 where only 0 and 1 exist; the 99s
    // spoil fields of the arrow, which a cell does use.
    const Bytes files[] = {
        // clang-format off
        File(0), File(-1), File(1'000'000), changed(Columns, 0),
        File(1), changed(Columns, 2), changed(IsLastLarge, 1),  // cells, or the row of buffs, lie outside
        File(2, 7), changed(Arrow + 1, 99), changed(Arrow + 4, 99), changed(Arrow + 5, 99), changed(Arrow + 6, 99),
        // clang-format on
    };
    for (const Bytes& file : files) {
        logged.clear();
        EXPECT_TRUE(PlayStageBinLoader(file).GetLevelConfig(5).IsMissing());
        EXPECT_THAT(logged, HasSubstr("Level 5 cannot be used"));
        EXPECT_FALSE(PlayStageBinLoader::HasAllStages(file));
    }
}

TEST_F(StageLoaderTest, ADamagedFileIsNeverReadBeyondItsEnd) {
    Log::D::IsDebug = false;
    Bytes whole = File();
    // Each shorter length is tried from the empty file on. Even the loss of the very last byte
    // must make the level missing.
    for (std::size_t length = 0; length < whole.size(); ++length) {
        PlayStageBinLoader loader(Bytes(whole.begin(), whole.begin() + length));
        EXPECT_TRUE(loader.GetLevelConfig(5).IsMissing()) << length;
    }
    // No result is expected here, since some bytes may become 255 and still leave a usable level.
    // The loop shows a bad read only by a crash or a sanitizer report.
    for (std::size_t place = 0; place < whole.size(); ++place) {
        Bytes damaged = whole;
        damaged[place] = std::byte{0xFF};
        PlayStageBinLoader(damaged).GetLevelConfig(5);  // the sanitizers watch
    }
}

TEST_F(StageLoaderTest, ReadsTheOlderText) {
    // Each level is itself JSON inside a string, so level 4 can be broken while the text around it
    // still parses. The first item answers to index 0 although its Item is 1.
    std::string text = R"({"Desc": [{"Item": 1, "Element": 1, "Color": 2}], "Level": {
        "3": "{\"Row\": 1, \"Col\": 2, \"Element\": [0, -1, -1], \"Buff\": {\"0\": [0, 0]}}", "4": "{\"Row\": "}})";
    PlayStageJsonLoader loader(Utils::Scramble(text, PlayStageJsonLoader::Secret()));
    PlayLevelConfig level = loader.GetLevelConfig(3);
    EXPECT_THAT(level.Element, ElementsAre(0, -1, -1));  // an empty cell too many does no harm
    // The text does not mention this field, so true is what its absence means.
    EXPECT_TRUE(level.IsLastLarge);
    EXPECT_EQ(loader.GetItemDesc(0)->Color, ItemColor::Yellow);
    EXPECT_EQ(logged, "");
    EXPECT_TRUE(loader.GetLevelConfig(4).IsMissing());
    EXPECT_TRUE(loader.GetLevelConfig(5).IsMissing());
    EXPECT_TRUE(PlayStageJsonLoader("no such thing").GetLevelConfig(3).IsMissing());
    EXPECT_THAT(logged, HasSubstr("Decode config failed"));
}

}  // namespace
}  // namespace Data::Play::Config
