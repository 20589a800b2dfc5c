/*
 * Builds a random board, fills the launcher and then shows the board from its top before scrolling
 * down. The logic is finished within OnExecute, which keeps the bubbles in bubbles_ so that the
 * view can create their counterparts afterwards. The scrolling is a routine, and OnViewUpdate ends
 * the command once that routine no longer runs. Every random choice comes after the seed has been
 * drawn and noted in the record.
 */
#include "play/level/GameStartCmd.h"

#include "core/message/Messager.h"
#include "core/random/RandomDefine.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataFactory.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayDefine.h"
#include "play/model/RararaGenerator.h"
#include "play/view/BgView.h"
#include "play/view/GridView.h"
#include "progress/handler/PlayHandler.h"
#include "tools/GameRecord.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Data::Random::RandomDefine;
using Game::GameDataManager;
using Generator::RararaGenerator;
using Grid::GridData;
using Message::MessageCmd;
using Message::Messager;
using View::Play::BgView;
using View::Play::GridView;

namespace {

constexpr int Moves = 25;
constexpr float TopTime = 1;      // seconds for which the top of the board is shown
constexpr float LineTime = 0.1f;  // ... and for each line that it then scrolls

}  // namespace

void GameStartCmd::OnExecute() {
    auto& game = *GameDataManager::Instance();
    auto& grid = *GridData::Instance();
    auto& play = *PlayDataManager::Instance();
    Handler::PlayHandler::DoGameStart();
    auto& record = *GameRecord::Instance();
    record.Random = RandomDefine::ReSetPlayRandom();
    game.ColorsInThisGame.clear();
    game.Reload();
    game.Round = 1;
    grid.StartGame(PlayDefine::GridX, PlayDefine::GridY, true);
    FillBoard();
    play.ChangeMove(play.IsPreShow, Moves, true);
    // Groups and colour counts are worked out from the full board, and FillLauncher comes after
    // them because it asks the grid which colours it has.
    grid.UpdateGroup();
    grid.UpdateLinkGroup();
    grid.UpdateColorCount();
    FillLauncher();
    record.StartNewGame();
    LogicDone();
}

void GameStartCmd::FillBoard() {
    auto& grid = *GridData::Instance();
    for (int x = 0; x < grid.XSpan; ++x) {
        for (int y = grid.MaxLine; y >= 0; --y) {
            if (x == grid.XSpan - 1 && y % 2 == 1) continue;
            // Each colour is a single bit, so a draw of 3 gives 1 << 3 = 8. Starting at 1 leaves
            // out bit 0. The draws go column by column from the highest line down; another loop
            // order would give another board for the same seed.
            auto color = static_cast<ItemColor>(1 << RandomDefine::GetPlayRandom("", 1, 8));  // any but red
            auto bubble = PlayDataFactory::CreateElement(ElementType::Color, x, y, 0, color);
            GameDataManager::Instance()->AddColor(color);
            grid.AddElement(*bubble, x, y, true);
            bubbles_.push_back(bubble);
        }
    }
}

void GameStartCmd::FillLauncher() const {
    const auto& colors = GridData::Instance()->GetHasColors();
    // The bubble in use is generated before the one waiting, which fixes the order of the random
    // draws.
    for (WaitType place : {WaitType::Use, WaitType::Pre}) {
        Panel::PanelData::Instance()->AddRararaData(RararaGenerator::Instance()->Generate(0, colors), place);
    }
}

void GameStartCmd::OnViewExecute() {
    auto& board = *GridView::Instance();
    board.StartGame();
    BgView::Instance()->StartGame();
    // All lines are made visible before the bubbles are added; 1 is added because lines count from
    // 0.
    board.SetVisibleLine(GridData::Instance()->MaxLine + 1);
    for (const auto& bubble : bubbles_) board.AddElement(*bubble);
    board.ShowTopLine();
    scroll_ = LogicManager::Instance()->StartRoutine(ScrollIn(GridData::Instance()->MinLine));
    Messager::Dispatch(MessageCmd::PanelViewOnLaserEnergyUpdate);
    Messager::Dispatch(MessageCmd::PanelViewOnBombEnergyUpdate);
}

// The line is passed by value, so it stays valid while the routine is suspended.
Engine::Routine GameStartCmd::ScrollIn(int minLine) const {
    auto scroll = [](int line, float time) {
        GridView::Instance()->MoveGrid(static_cast<float>(line), time);
        BgView::Instance()->MoveBg(static_cast<float>(line), time);
    };
    int top = GridData::Instance()->MaxLine - PlayDefine::MaxLineVisible;
    GridView::Instance()->InitDisToRoundGo();
    // A time of 0 makes this a jump, so the top is there at once before the pause.
    scroll(top + 1, 0);
    co_await Engine::Seconds(TopTime);
    float time = std::max(0.0f, (top - minLine) * LineTime);
    scroll(minLine, time);
    co_await Engine::Seconds(time);
    Messager::Dispatch(MessageCmd::PanelViewOnGameStart);
}

void GameStartCmd::OnViewUpdate() {
    // Also true after Break has stopped the routine.
    if (!scroll_.IsRunning()) Done();
}

}  // namespace Logic::Play::PlayCmd
