/*
 * Joins the rules to the board's view: it passes results on to PlayViewManager, announces points
 * and puts pushed pictures back. Where an element has no picture, the score number and the move
 * back are left out.
 */
#include "play/effects/ShowResult.h"

#include "core/message/Messager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataDefine.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"

namespace Logic::Play {

using Data::Play::ItemColor;
using Data::Play::Game::AddScoreReason;
using View::Play::GridView;

namespace {

constexpr float SecondsPerCell = 0.05f;

}  // namespace

float ShowResult(ElementData& element, EliminateResult result, float delay, AddScoreReason reason, ItemColor color,
                 float smokeDelay, std::function<void()> then) {
    if (Data::Play::PlayDataDefine::IsEliminateResult(result)) {
        // Holds the element by a pool reference, since this runs later. The points come before the
        // caller's own callback.
        then = [removed = ::Pool::Ref<ElementData>(&element), reason, then = std::move(then)] {
            ShowScore(*removed, reason);
            if (then) then();
        };
    }
    return PlayViewManager::Instance()->DealEliminateResult(element, result, delay, color, std::move(then), smokeDelay);
}

void ShowScore(const ElementData& element, AddScoreReason reason, float delay) {
    if (!Data::Play::Game::GameDataManager::Instance()->CanAddScore) return;
    // The panel hears of the points even when the element has no view; only the number needs a
    // place on the board.
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnAddScore, reason);
    if (!GridView::Instance()->GetElement(element)) return;
    PlayViewManager::Instance()->PlayGetScorePfx(GridView::Instance()->GetWorldPos(element), reason, delay);
}

void SettleIn(Utils::Hex cell, const ElementData& element) {
    auto* view = GridView::Instance()->GetElement(element);
    if (view && element.HexPos == cell) view->SetPositionLogic(cell.X, cell.Y, cell.Z);
}

float WaveDelay(Utils::Hex center, Utils::Hex cell) {
    // Four cells at a view speed of 2 take 0.05 * 4 / 2 = 0.1 seconds.
    return SecondsPerCell * Utils::Hex::Distance(center, cell) / View::Play::PlayViewDefine::ViewSpeed;
}

}  // namespace Logic::Play
