#include <gmock/gmock.h>

#include "autoplay/ViewCheck.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "play/flow/AddCmd.h"
#include "play/level/AllFrogEffectCmd.h"
#include "play/level/AllPacMoveCmd.h"
#include "play/model/GameDataManager.h"
#include "play/view/BgView.h"
#include "tests/view/ViewTest.h"

namespace {

using namespace Logic::Play;
using Data::Play::ItemColor;
using Data::Play::Grid::ElementList;
using Engine::Resources;

struct Loss {
    const char* name;
    const char* file;               // below Prefab/View
    const char* instead = nullptr;  // what stands in it; none: it is gone
    const char* reason = "it is missing";
    std::size_t lines = 1;  // a template that is built on it is reported too
};
constexpr Loss Losses[] = {
    {"Hub", "Common/PlayView.xml"},
    {"Board", "Play/GridView.xml"},
    {"PartOfTheBoard", "Play/AimPiece.xml", nullptr, "it is missing", 2},
    {"Background", "Play/BgView.xml"},
    {"Target", "Play/TargetView.xml"},
    {"Range", "Play/RangeView.xml"},
    {"TopLine", "Play/TopLineView.xml"},
    {"Bubble", "Play/ColorView.xml"},
    {"Frog", "Play/FrogView.xml"},
    {"PacMan", "Play/PacManView.xml"},
    {"Buff", "Play/BuffView/ElfView.xml"},
    {"Cover", "Play/ObstacleView/SmokeView.xml"},
    {"Creature", "Play/MonsterView/GhostView.xml"},
    {"Burst", "Pfx/MatchGreen.xml"},
    {"Torn", "Play/BoomView.xml", "<Copy templ", "Error parsing"},
    {"WithoutItsView", "Play/BoomView.xml", "<Node/>", "its view is not on its root"},
};

class LostTemplateTest : public ViewTest, public testing::WithParamInterface<Loss> {
protected:
    LostTemplateTest() {
        ShownBoard("R").Hub.GetNode().Destroy();  // opens the package, which is then exchanged
        auto whole = Engine::PackFile::Open(WholePack());
        Engine::PackWriter pack;
        auto add = [&](std::string_view path, std::span<const std::byte> bytes) {
            pack.Add(std::string(path), {bytes.begin(), bytes.end()});
        };
        for (std::string_view path : whole->Paths()) {
            if (path != File() && !path.starts_with("Sound/")) add(path, whole->Read(path).bytes);
        }
        if (GetParam().instead) add(File(), std::as_bytes(std::span(std::string_view(GetParam().instead))));
        std::string file = testing::TempDir() + "LostTemplateTest";
        pack.Write(file);
        Resources::Open(file);
    }
    ~LostTemplateTest() override { Resources::Open(WholePack()); }

    static std::string WholePack() { return Engine::Files::InPackage("BuiltIn.pack"); }
    static std::string File() { return std::string("Prefab/View/") + GetParam().file; }
};

TEST_P(LostTemplateTest, IsReportedOnceAndTheBoardPlaysOn) {
    ShownBoard board("R+Elf R+Smoke B+Ghost Boom Steel Steel G\n Steel . . . Frog .\nPacMan:Right Y . . . . .");
    Data::Play::Game::GameDataManager::Instance()->ColorsInThisGame = {ItemColor::Red};
    Utils::Hex cell = board.At(0, 0).HexPos;
    board.View.DrawLine(std::vector<Engine::Vec3>{{0, 0}, {5, 3}, {0, 6}}, ItemColor::Red);
    board.View.ShowTarget(cell, ItemColor::Red);
    board.View.ShowTargetRange({&cell, 1});
    board.View.HideLine();
    View::Play::BgView::Instance()->MoveBg(2, 0.5f);
    for (int turn = 0; turn < 4; ++turn) AddCmd<PlayCmd::AllFrogEffectCmd>(ElementList{&board.At(4, 1)});
    AddCmd<PlayCmd::AllPacMoveCmd>(ElementList{&board.At(0, 0)});
    auto& popped = board.At(6, 2);
    Data::Play::Grid::GridData::Instance()->RemoveElement(popped);
    board.Hub.DealEliminateResult(popped, Data::Play::EliminateResult::Eliminate, 0);
    for (int frame = 0; frame < 6 * 60; ++frame) {
        PlayManager::Instance()->UpdateCmd();
        Frames(1, 1.0f / 60);
    }

    EXPECT_THAT(View::Play::CompareViewsWithRules(), testing::IsEmpty());
    std::vector<std::string> lines = TakeLines();
    ASSERT_THAT(lines, testing::SizeIs(GetParam().lines));
    EXPECT_THAT(lines[0], testing::StartsWith(File() + ": " + GetParam().reason));
}

INSTANTIATE_TEST_SUITE_P(, LostTemplateTest, testing::ValuesIn(Losses), [](const auto& info) { return info.param.name; });

}  // namespace
