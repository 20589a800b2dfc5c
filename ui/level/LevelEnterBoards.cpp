/*
 * Turns the state of five events into bars, counters and pictures. Init does what is needed once,
 * such as locking a bar against dragging; Show first switches the board on through the base class,
 * then reads the event's data and config tables and writes the widgets. Several config rows are
 * checked for null and have a fallback or leave the widget alone. The boards keep no event data
 * between two showings; only the mine's board holds a state of its own, the callback for its
 * button.
 */
#include "ui/level/LevelEnterBoards.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/config/ItemTables.h"
#include "core/resource/ResManager.h"
#include "core/utils/KelvorPlayAnimation.h"
#include "events/flower/FortuneFlowerDataManager.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "events/gift/MagicGiftDataMgr.h"
#include "events/gift/MagicGiftHandler.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"
#include "events/miner/DreamMinerDataManager.h"
#include "events/miner/DreamMinerHandler.h"
#include "events/race/UnicornRaceDataManager.h"
#include "ui/events/flower/FortuneFlowerViewDefine.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/widget/ButtonExtension.h"

using Data::DreamMiner::DreamMinerDataManager;
using Data::FortuneFlower::FlowerType;
using Data::FortuneFlower::FortuneFlowerDataManager;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Data::MagicGift::MagicGiftDataMgr;
using Data::UnicornRace::UnicornRaceDataManager;
using Resource::ResManager;

namespace UI::LevelEnter {
namespace {

// An empty total gives 0 instead of a division by zero. The result isn't limited: 5 of 4 gives
// 1.25.
float Part(int done, int all) { return all > 0 ? static_cast<float>(done) / static_cast<float>(all) : 0; }

std::string CountOf(int done, int all) { return fmt::format("{}/{}", done, all); }

}  // namespace

// --- the race

void LevelEnterUnicornBoard::Init() {
    if (uiRes_) uiRes_->Load();
}

void LevelEnterUnicornBoard::Show() {
    constexpr int Racers[] = {0, 1, UnicornRaceDataManager::Player, 2, 3};  // row by row
    LevelEnterBaseBoard::Show();
    auto& race = *UnicornRaceDataManager::Instance();
    // Index 0 is for place 1. A rank outside 1 to 5 is left out, and of two equal ranks the later
    // row wins; both leave a gap.
    std::array<UnicornRace::UnicornBoardItem*, std::size(Racers)> byPlace{};
    for (std::size_t row = 0; row < std::min(rows_.size(), std::size(Racers)); ++row) {
        int racer = Racers[row], place = race.GetRankByIndex(racer);
        rows_[row]->ShowItem(racer, race.GetNameByIndex(racer), race.GetProgressByIndex(racer), place);
        if (place >= 1 && place <= static_cast<int>(byPlace.size()))
            byPlace[static_cast<std::size_t>(place) - 1] = rows_[row].Get();
    }
    // With a gap there is no full order, so the rows stay as they are.
    if (std::ranges::find(byPlace, nullptr) != byPlace.end()) return;
    // Each row goes in front of those before it, so place 5 ends as the first sibling and place 1
    // as the last of the five.
    for (auto* row : byPlace) row->GetNode().SetSiblingIndex(0);
}

// --- the mine

void LevelEnterMinerBoard::Init() {
    fuel_->SetCanDrag(false);
    fillingText_->Lang("3100");
    goText_->Lang("3101");
    Extension::ButtonExtension::AddListener(go_.Get(), [this] { OnClickGoDig(); });
}

void LevelEnterMinerBoard::Show() {
    constexpr int UsualTank = 30;
    LevelEnterBaseBoard::Show();
    const auto* common = Config::ConfDreamMinerCommon::Get(0);
    // Without the config row a tank of 30 is assumed, so 15 units of fuel fill half the bar.
    int fuel = DreamMinerDataManager::Instance()->Fuel(), tank = common ? common->FuelMax : UsualTank;
    fuel_->SetProgress(Part(fuel, tank));
    full_->SetActive(fuel >= tank);
    filling_->SetActive(fuel < tank);
}

void LevelEnterMinerBoard::OnClickGoDig() {
    using namespace Platform::Analyze;
    // The member is emptied before the call, so each callback set runs at most once; a later tap
    // still opens the mine.
    if (auto call = std::exchange(clickCallBack_, {})) call();
    Handler::DreamMinerHandler::OpenMainWindow(false, DlgShow::TimingEnum::TimingClick);
    UIManager::Instance()->ClosePage(UIType::MagicGiftLevelEnter);
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameGoDig, BtnClick::SourceEnum::SourceMainStageDlg,
                             BtnClick::TimingEnum::TimingVoid);
}

// --- the jigsaw

void LevelEnterJigsawBoard::Init() { pieces_->SetCanDrag(false); }

void LevelEnterJigsawBoard::Show() {
    LevelEnterBaseBoard::Show();
    const auto* common = Config::ConfJigsawCommon::Get(0);
    const auto& jigsaw = *JigsawPuzzleDataMgr::Instance();
    // The reward for the whole picture is looked up as an item group, the one half way as a single
    // item. If a row is missing, that image keeps the sprite it has.
    const auto* forAll = Config::ConfItemGroup::Get(jigsaw.WholePictureReward());
    const auto* halfWay = Config::ConfItem::Get(jigsaw.HalfwayReward().Id);
    if (halfWay) ResManager::LoadCommonUISprite(rewards_[0].Get(), halfWay->Icon);
    if (forAll) ResManager::LoadCommonUISprite(rewards_[1].Get(), forAll->Icon);

    int pieces = static_cast<int>(Handler::JigsawPuzzleHandler::GetCollectedPieces().size());
    pieces_->SetProgress(Part(pieces, JigsawPuzzleDataMgr::PieceCount));
    count_->SetText(CountOf(pieces, JigsawPuzzleDataMgr::PieceCount));
    // Without the config row the first mark stays hidden, however many pieces there are.
    marks_[0]->SetActive(common && pieces >= common->RewardProgress);
    marks_[1]->SetActive(pieces >= JigsawPuzzleDataMgr::PieceCount);
}

// --- the hat

void LevelEnterMagicGiftBoard::Init() { wins_->SetCanDrag(false); }

void LevelEnterMagicGiftBoard::Show() {
    constexpr int LastStep = 5;
    using Handler::MagicGiftHandler;
    LevelEnterBaseBoard::Show();
    int wins = MagicGiftDataMgr::Instance()->WinCount();
    // Goes down from the last step until the wins cover all steps before it. If the totals were 1,
    // 3, 6 and 10, 4 wins would give step 3, with 1 win done of the 3 it needs.
    int step = LastStep;  // the one that fills now
    while (step > 1 && wins < MagicGiftHandler::GetAllProgressById(step - 1)) --step;
    int need = MagicGiftHandler::GetMagicProgress(step);
    // The limit matters when there are more wins than the last step needs.
    int done = std::min(need, step > 1 ? wins - MagicGiftHandler::GetAllProgressById(step - 1) : wins);

    // A finished step shows a full bar, also when need is 0, where Part would give 0.
    wins_->SetProgress(done < need ? Part(done, need) : 1);
    count_->SetText(CountOf(done, need));
    from_->SetText(std::to_string(step - 1));
    to_->SetText(std::to_string(step));
    // The hat is that of the last finished step: while step 3 fills it is cap2, and cap5 comes
    // only when the last step is done.
    hat_->SetSkin(fmt::format("cap{}", done < need ? step - 1 : step));
    Utils::KelvorPlayAnimation::PlayAnimation(*hat_, 0, "idle", true);
}

// --- the flower

void LevelEnterFlowerBoard::Init() { drops_->SetCanDrag(false); }

void LevelEnterFlowerBoard::Show() {
    constexpr int UsualMiddle = 15;
    LevelEnterBaseBoard::Show();
    auto& data = *FortuneFlowerDataManager::Instance();
    FlowerType type = data.CurFlowerType();
    const char* name = type == FlowerType::Rose ? "RoseStage" : type == FlowerType::SunFlower ? "SunFlowerStage" : "LilyStage";
    // Levels count from 0 and pictures from 1, so a rose at level 0 uses RoseStage1.
    ResManager::LoadSpriteFromPool("Atlas/NewCommonUI", flower_.Get(), name + std::to_string(data.GetCurLevel() + 1));

    const auto* middleRow = Config::ConfFortuneFlower::Get(1);
    int middle = middleRow ? middleRow->TargetLevel : UsualMiddle;
    // The bar covers one half at a time. With a middle of 15 and a maximum of 40, a progress of 20
    // shows 5/25; a progress of exactly 15 starts the second half at 0/25.
    bool isFirstHalf = data.Progress() < middle;
    int goal = isFirstHalf ? middle : Handler::FortuneFlowerHandler::GetMaxTargetLevel() - middle;
    int drops = std::min(goal, isFirstHalf ? data.Progress() : data.Progress() - middle);

    std::string icon = FortuneFlower::FortuneFlowerViewDefine::GetProgressIconName(type);
    for (int i = 0; i < 2; ++i) {
        // The left end is always reached, the right one only when the half is full. The sizes are
        // 1 and 2 in the first half, 2 and 3 in the second.
        bool isReached = i == 0 || drops >= goal;
        ResManager::LoadFortuneFlowerSprite(sizes_[static_cast<std::size_t>(i)].Get(),
                                            icon + (isReached ? "" : "Disabled") + std::to_string(i + (isFirstHalf ? 1 : 2)));
    }
    count_->SetText(CountOf(drops, goal));
    drops_->SetProgress(Part(drops, goal));
    // Stays last, after every read of the progress, so nothing it changes can affect what is drawn
    // this time.
    Handler::FortuneFlowerHandler::FinishAddLevelProgress();
}

}  // namespace UI::LevelEnter
