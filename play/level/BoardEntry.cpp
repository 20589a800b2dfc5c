/*
 * Runs the opening of a level on two tracks. The constructor records the look of each element,
 * sorted from the top row down; Update, called every frame, turns these records into views and
 * drops those no longer needed, while the Open routine moves the grid and shows the banners. The
 * tracks meet in the position of the grid, which tells Update which rows are due. Update returns
 * true only when the routine has ended and the last view has been made.
 */
#include "play/level/BoardEntry.h"

#include <algorithm>
#include <cmath>

#include "core/message/Messager.h"
#include "engine/draw/Camera.h"
#include "play/flow/LogicManager.h"
#include "play/level/BoardBuilder.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayDefine.h"
#include "play/shot/BoardPlace.h"
#include "play/view/BgView.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "tools/GameRecord.h"
#include "ui/effects/PfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/home/Loading.h"
#include "ui/level/GamePlayDefine.h"

namespace Logic::Play {

using namespace Data::Play;
using Data::Level::LevelMode;
using Game::GameDataManager;
using Game::GamePlayMode;
using Game::GameType;
using Grid::GridData;
using Message::MessageCmd;
using Message::Messager;
using UI::UIManager;
using UI::UIType;
using UI::Loading::Loading;
using Utils::Hex;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::PfxData::GoalPfxData;
using View::Effect::Pfx::PfxData::NewElementPfxData;
using View::Play::BgView;
using View::Play::ColorView;
using View::Play::ElementView;
using View::Play::GridView;
using View::Play::HolderId;
using View::Play::PlayViewDefine;

namespace {

constexpr int CoveredRowsInAFrame = 5;  // while the loading page covers the board

// Seconds of the opening.
constexpr int RevealLines = 3;
constexpr float RevealTime = 1.6f;  // the top of the board comes down,
// Counted from the start of the reveal, which takes 1.6 of these 1.8 seconds, so the top stands
// still for about 0.2.
constexpr float TopTime = 1.8f;     // and stands
constexpr float BigCoinTopTime = 2, BigCoinTime = 2.5f;
constexpr float LeastTime = 1.5f;  // from the scroll on
constexpr float LastTime = 0.3f;
constexpr float GoalTime = 1.5f, NewElementTime = 4.35f;

// Seconds for each line of the scroll: tall boards go by faster.
float LineTime(int lines) { return (lines > 15 ? 0.04f : lines <= 7 ? 0.16f : 0.08f) / PlayViewDefine::ViewSpeed; }

void Scroll(int line, float time, bool force) {
    GridView::Instance()->MoveGrid(static_cast<float>(line), time, {}, force);
    BgView::Instance()->MoveBg(static_cast<float>(line), time);
}

// Where the middle of a row lies now.
bool IsAboveScreen(int row) {
    // The upper edge is y plus height, as y grows upwards here.
    Engine::Rect screen = Engine::Camera::View();
    return GridView::Instance()->GetWorldPosY(row) >= screen.y + screen.height;
}
bool IsBelowScreen(int row) { return GridView::Instance()->GetWorldPosY(row) < Engine::Camera::View().y; }

const char* GoalKey(const GameDataManager& game) {
    switch (game.GameType) {
        case GameType::Sign: return "76";
        case GameType::Dc: return "535";
        case GameType::Special:
            if (game.GamePlayMode == GamePlayMode::SavePot) return "536";
            if (game.GamePlayMode == GamePlayMode::Word) return "526";
            return "4";
        default: return "4";
    }
}

}  // namespace

BoardEntry::BoardEntry(const BoardBuilder& board, const ElementList& pieces, bool isRun)
    : bigElements_(board.BigElements),
      isRun_(isRun),
      startLine_(BoardPlace::ViewLine()),
      lastRow_(GridData::Instance()->MaxLine) {
    // Colour and buff are copied now because the elements themselves may change before their views
    // are made.
    for (const ElementList* elements : {&board.Cells, &pieces}) {
        for (const ElementRef& element : *elements) looks_.push_back({element, element->Color, element->BuffType});
    }
    // MakeRow needs the elements of a row side by side, and ClearRows needs the rows to descend.
    // The stable sort also keeps the order of building within a row.
    std::stable_sort(looks_.begin(), looks_.end(),
                     [](const Look& a, const Look& b) { return a.Element->PosY > b.Element->PosY; });
}

// With startLine_ at 4 and MaxLineVisible at 12, rows from 17 up are hidden.
int BoardEntry::FirstHiddenRow() const { return startLine_ + PlayDefine::MaxLineVisible + 1; }

void BoardEntry::Start(LevelMode mode) {
    preload_.Start();
    opening_ = LogicManager::Instance()->StartRoutine(Open(mode));
}

void BoardEntry::Break() {
    // The routine is stopped first, so that it cannot start another scroll or banner after these
    // have been cleared. Views made so far stay.
    opening_.Stop();
    PfxManager::Instance()->RemoveEffect(banner_);
    GridView::Instance()->ClearMoveGrid();
    BgView::Instance()->ClearMoveBg();
}

bool BoardEntry::Update() {
    preload_.Update();
    MakeRows();
    // Nothing is dropped while the page covers the board. Rows are made before any are cleared, as
    // clearing only reaches what has been made.
    if (isPageClosed_) ClearRows(false);
    if (opening_.IsRunning() || HasMore()) return false;
    ClearRows(true);
    // The grid gets the same limit by which ClearRows has just dropped the views, so the two agree
    // on what is shown.
    GridView::Instance()->SetVisibleLine(FirstHiddenRow());
    return true;
}

void BoardEntry::MakeRows() {
    int rows = 0;
    // Under the page, five rows a frame. After that, rows are made until the last one lies below
    // the screen, so at least one is ready before it scrolls in.
    auto isDue = [&] { return isPageClosed_ ? !IsBelowScreen(lastRow_) : rows++ < CoveredRowsInAFrame; };
    while (HasMore() && isDue()) MakeRow();
    // The page goes when more than two screens of rows stand ready, or the whole board. With 12
    // visible lines and a MaxLine of 60, that is once row 35 is made.
    if (!HasMore() || GridData::Instance()->MaxLine - lastRow_ > 2 * PlayDefine::MaxLineVisible) ClosePage();
}

void BoardEntry::MakeRow() {
    lastRow_ = looks_[made_].Element->PosY;
    // A row is finished in one go, so lastRow_ never names a row that is only half there.
    for (; HasMore() && looks_[made_].Element->PosY == lastRow_; ++made_) {
        const Look& look = looks_[made_];
        ElementView* view = GridView::Instance()->AddElement(*look.Element, true);
        if (view && !isRun_) Dress(look, *view);
    }
    if (!HasMore()) GridView::Instance()->RefreshRainbow();
}

void BoardEntry::Dress(const Look& look, ElementView& view) {
    auto* bubble = dynamic_cast<ColorView*>(&view);
    // The view is made from the element as it is now. Only where that differs from the recorded
    // look is it put back.
    if (bubble && look.Element->Color != look.Color) {
        bubble->SetSkinByColor(look.Color);
        bubble->SetCurColor(look.Color);
    }
    if (look.Element->BuffType != look.Buff) {
        // The present buff's view is given back before the recorded one is added, or the bubble
        // would show both.
        GridView::Instance()->RecycleBuff(view.BuffObj.Get());
        GridView::Instance()->AddBuff(look.Buff, view);
    }
}

// Above the screen, or above all rows that play begins with.
void BoardEntry::ClearRows(bool all) {
    // cleared_ follows made_ from the top. The first row that must stay ends the search, since all
    // later ones lie lower. Rows in sight when play begins are kept in either case.
    for (; cleared_ < made_; ++cleared_) {
        auto& element = *looks_[cleared_].Element;
        if (element.PosY < FirstHiddenRow() || !(all || IsAboveScreen(element.PosY))) return;
        GridView::Instance()->RemoveElementView(element);
    }
}

void BoardEntry::ClosePage() {
    // MakeRows calls this every frame once its condition holds; only the first call goes on.
    if (std::exchange(isPageClosed_, true)) return;
    // A level that was on its way when the save was replaced leaves the screen to the new set-up.
    if (Loading::CanClose() && Loading::Instance()->IsDone()) Loading::Close();
}

Engine::Routine BoardEntry::Open(LevelMode mode) {
    const auto& grid = *GridData::Instance();
    if (UIManager::Instance()->CheckPageIsOpening(UIType::LoadingCloud)) Messager::Dispatch(MessageCmd::CloseLoadCloud);
    UIManager::Instance()->ClosePage(UIType::GameNavigationBar);

    // The line at which the top row is the uppermost visible one: rows 0 to 59 with 12 visible and
    // no offset give 48, showing 48 to 59. A board that is lower than this needs stays at
    // startLine_, and the scroll has no length.
    int highest = grid.MaxLine - grid.MinLine - PlayDefine::MaxLineVisible + 1 + PlayViewDefine::GetMoveGridOffset();
    int top = std::max(startLine_, highest);
    // A jump without time to three lines below the top, from which the next call moves up to it.
    Scroll(top - RevealLines, 0, false);
    Scroll(top, RevealTime, false);
    co_await Engine::NextFrame();

    if (isRun_) ShowBigCoins();
    co_await Engine::Seconds(isRun_ ? BigCoinTopTime : TopTime);

    int lines = top - startLine_;
    float time = lines * LineTime(lines);
    Scroll(startLine_, time, true);
    LogicManager::Instance()->AddForbidOperate(ForbidOperateReason::GameStart);
    co_await Engine::Seconds(time / 3);

    ShowBanner(mode);
    co_await Engine::Seconds(time / 2);

    Messager::Dispatch(MessageCmd::PanelViewOnGameStart);
    if (GameDataManager::Instance()->GamePlayMode == GamePlayMode::Word) {
        UIManager::Instance()->OpenPage(UIType::DailyPuzzleGamePlay);
    }
    // Five sixths of the scroll have been waited for by now (a third and a half). The rest fills
    // up to 1.5 seconds: a scroll of 1.2 has used 1.0 and waits 0.5 more. Long scrolls still wait
    // 0.3.
    co_await Engine::Seconds(std::max(LastTime, LeastTime - time * 5 / 6));

    // The game may have ended during the waits; then neither aiming nor recording may start.
    if (PlayDataManager::Instance()->IsGameEnd) co_return;
    Messager::Dispatch(MessageCmd::CalcAngle);
    GameRecord::Instance()->SetCanStart(true);
}

void BoardEntry::ShowBigCoins() const {
    for (const auto& element : bigElements_) {
        // Big elements of other kinds get no effect.
        auto* coin = dynamic_cast<const Element::SevenCellCoinData*>(element.Get());
        if (!coin) continue;
        PfxManager::Instance()->ShowEffect(
            PfxInfoFactory::Pop(PfxType::BigCoinShow, Hex::GetViewPos3ByHex(coin->Center.X, coin->Center.Y, coin->Center.Z, 0),
                                {.Parent = &GridView::Instance()->GetHolder(HolderId::Effect),
                                 .Duration = BigCoinTime,
                                 .IsLocalMove = true,
                                 .IsPlayEffect = true}));
    }
}

// What is new in this level, or else what is to do.
void BoardEntry::ShowBanner(LevelMode mode) {
    const auto& game = *GameDataManager::Instance();
    const auto& hints = UI::GamePlay::GamePlayDefine::NewElementDic;
    // The table is keyed by level number alone, so the game type is checked too: other modes with
    // the same number show their goal.
    if (auto hint = hints.find(game.LevelId); game.GameType == GameType::Main && hint != hints.end()) {
        auto data = PfxDataFactory::Pop<NewElementPfxData>();
        data->ElementIcon = hint->second.ElementIcon;
        data->ElementNameKey = hint->second.ElementNameKey;
        data->ElementInfoKey = hint->second.ElementInfoKey;
        // Kept in banner_ so that Break can remove it before its time is up.
        banner_ = PfxInfoFactory::Pop(PfxType::NewElementPfx, {}, {.Duration = NewElementTime, .IsPlayEffect = true});
        banner_->Data = data;
    } else {
        auto data = PfxDataFactory::Pop<GoalPfxData>();
        data->Diff = mode;
        data->Text = GoalKey(game);
        banner_ = PfxInfoFactory::Pop(PfxType::GoalPfx, {}, {.Duration = GoalTime, .IsPlayEffect = true, .IgnoreScale = true});
        banner_->Data = data;
    }
    PfxManager::Instance()->ShowEffect(banner_);
}

}  // namespace Logic::Play
