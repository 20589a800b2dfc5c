#include "play/shot/MoveGridCmd.h"

#include <algorithm>

#include "play/flow/LogicManager.h"
#include "play/model/ElementKinds.h"
#include "play/model/PlayDataFactory.h"
#include "play/shot/BoardPlace.h"
#include "play/shot/Locks.h"
#include "play/view/BgView.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Element::SevenCellCoinData;
using Grid::GridData;
using Utils::HexDirPreset;
using View::Play::GridView;
using View::Play::PlayViewDefine;

namespace {

constexpr float SecondsPerLine = 0.08f;
constexpr float LeastTime = 0.2f, DownTime = 0.1f;  // at any speed

// What is shown of the element in one of its cells; none when another cell shows it.
ElementData* ShownIn(ElementData& element, std::int64_t cell, bool isUp) {
    if (!element.IsBigElement()) return &element;
    if (auto* coin = dynamic_cast<SevenCellCoinData*>(&element)) {  // one picture for all cells
        Utils::Hex from = coin->Center + (isUp ? HexDirPreset::DownLeft : HexDirPreset::UpLeft);
        if (from.GetKey() != cell) return nullptr;
        return isUp ? coin->GetLittleData(coin->Center.GetKey()) : coin;
    }
    auto& big = static_cast<Element::BigElementData&>(element);
    return big.IsManyLittle ? big.GetLittleData(cell) : nullptr;
}

}  // namespace

void MoveGridCmd::OnExecute() {
    auto& grid = *GridData::Instance();
    needMove_ = grid.NeedMove();
    if (needMove_) {
        viewLine_ = BoardPlace::ViewLine();
        isUp_ = grid.CurMinLine < viewLine_;
        lines_ = std::abs(viewLine_ - grid.CurMinLine);
        if (GridView::Instance()) RecordRows();
    }
    grid.CurMinLine = minLine_;
    grid.UpdateColorCount();
    canHurry_ = IsTurnOver();
    LogicDone();
}

// The rows that come into view, from the top down, or the one that leaves it.
void MoveGridCmd::RecordRows() {
    int highest = viewLine_ + PlayDefine::MaxLineVisible + (isUp_ ? 1 : 2);
    int count = isUp_ ? lines_ + 2 : 1;
    for (int z = highest; z > highest - count; --z) {
        const auto* row = GridData::Instance()->GetElementsDict(z);
        if (!row) continue;
        for (const auto& [key, element] : *row) {
            ElementData* shown = ShownIn(*element, key, isUp_);
            if (!shown) continue;
            // What has flown there comes by itself, but only once: it loses its view when it leaves.
            if (std::exchange(shown->IsMoving, false) && isUp_) continue;
            rows_.push_back({shown, PlayDataFactory::CopyElement(*shown)});
        }
    }
}

void MoveGridCmd::OnViewExecute() {
    auto& board = *GridView::Instance();
    float time = 0;
    if (needMove_) {
        time = Scroll();
    } else {
        board.SetVisibleLine(minLine_ + PlayDefine::MaxLineVisible + 1);
    }
    during_ = canHurry_ ? board.CombineMoveTime : std::max(board.CombineMoveTime, time);
    board.SetCombineMoveTime(0);
}

float MoveGridCmd::Scroll() {
    auto& board = *GridView::Instance();
    float time = isUp_ ? std::max(SecondsPerLine / PlayViewDefine::ViewSpeed * lines_, LeastTime) : DownTime;
    board.SetVisibleLine(viewLine_ + PlayDefine::MaxLineVisible + 1);
    board.MoveGrid(static_cast<float>(viewLine_), time);
    View::Play::BgView::Instance()->MoveBg(static_cast<float>(viewLine_), time);
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::MoveGrid, time);
    if (isUp_) {
        ShowRows();
    } else {
        for (const Shown& shown : rows_) board.RemoveElementView(*shown.live);
    }
    return time;
}

// What has a view already keeps it: a pac-man may have walked ahead of its row.
void MoveGridCmd::ShowRows() {
    auto& board = *GridView::Instance();
    for (const auto& [live, copy] : rows_) {
        auto* view = board.GetElement(*live) ? nullptr : board.AddElement(*copy, false, false);
        if (!view) continue;
        view->SetPositionLogic(copy->PosX, copy->PosY);
        view->SetData(*live);
        view->SetCurColor(copy->Color);
        board.OnlyAddView(*view, true);  // also when the rules have moved it out of sight again
    }
}

void MoveGridCmd::Clear() {
    TimedCmd::Clear();
    for (Shown& shown : rows_) PlayDataFactory::PushElement(std::move(shown.copy));
    rows_.clear();
}

}  // namespace Logic::Play::PlayCmd
