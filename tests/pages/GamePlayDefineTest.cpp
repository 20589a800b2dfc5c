/*
 * Checks how GamePlayDefine builds its hints per level from the table, and how a cloud layer takes
 * its offsets from the clouds. Both work on static data or plain structs, so no page is opened;
 * the fixture puts the static data back.
 */
#include "core/config/LevelTables.h"
#include "tests/pages/PagesTest.h"
#include "ui/home/GameLevelCloudItem.h"
#include "ui/level/GamePlayDefine.h"

using UI::GamePlay::GamePlayDefine;

namespace {

class GamePlayDefineTest : public PagesTest {
protected:
    ~GamePlayDefineTest() override {
        Config::ConfElementHint::Data.Clear();
        GamePlayDefine::NewElementDic.clear();
        GamePlayDefine::AngleNum = angleNum_;
    }

private:
    // Read when the fixture is built, before a test can call Init, so that the destructor can
    // restore it.
    int angleNum_ = GamePlayDefine::AngleNum;
};

}  // namespace

TEST_F(GamePlayDefineTest, ALevelKeepsItsFirstHint) {
    int id = 0;
    // Frog comes first and keeps level 7; Bat, the fourth row, only causes a log line. The two
    // rows with level -1 give neither a hint nor a line.
    for (auto [icon, level] : {std::pair{"Frog", 7}, {"Ice", -1}, {"Owl", -1}, {"Bat", 7}}) {
        Config::ConfElementHint row;
        row.ID = ++id;
        row.Icon = icon;
        row.ElementLevel = level;
        Config::ConfElementHint::Data.Set(id, row);
    }
    GamePlayDefine::Init();
    ASSERT_EQ(GamePlayDefine::NewElementDic.size(), 1u);
    EXPECT_EQ(GamePlayDefine::NewElementDic.at(7).ElementIcon, "Frog");
    EXPECT_THAT(TakeLines(), testing::ElementsAre(testing::HasSubstr("hint 4 is the second one for level 7")));
}

TEST_F(GamePlayDefineTest, CloudsBeginWhereTheyStand) {
    GamePlayDefine::CloudMove layer{.CloudList = {}, .OffsetY = {1}};
    // With no clouds the offsets stay untouched.
    layer.CalcOffsetY();
    EXPECT_THAT(layer.OffsetY, testing::ElementsAre(1));
    for (float y : {800, 1600}) {
        Engine::Node* cloud = Engine::Node::Create("Cloud");
        cloud->SetLocalPosition({0, y, 0});
        layer.CloudList.emplace_back(cloud->Add<UI::GameLevel::GameLevelCloudItem>());
    }
    // The old entry is replaced by one for each cloud: 800 / 3200 = 0.25 and 1600 / 3200 = 0.5.
    layer.CalcOffsetY();
    EXPECT_THAT(layer.OffsetY, testing::ElementsAre(0.25f, 0.5f));
}
