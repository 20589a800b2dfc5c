/*
 * Shows the hex bomb as a fast wave and the black-hole bullet as a pull on each removed element.
 * Swallow starts one effect per shown piece, and its end callback does the score, the event piece
 * and the removal of the view.
 */
#include "play/effects/BombEffects.h"
#include "play/effects/EffectView.h"
#include "play/model/PlayDataDefine.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayEffect {

namespace {

constexpr float HexBombCellsPerSecond = 30;
constexpr float LongestWait = 0.2f;
constexpr float SwallowPause = 0.3f, SwallowTime = 1.5f;

}  // namespace

float HexBombEffect::ExecuteView(float delay) {
    ShowOwn(delay);
    float end = ShowWave(delay, 1 / (HexBombCellsPerSecond * PlayViewDefine::ViewSpeed));
    // With no results end is 0, so delay counts instead. The wait is cut at 0.2 s while the wave
    // plays on: an end of 0.35 still returns 0.2.
    return std::min(std::max(delay, end), LongestWait);
}

float SuperBoomEffect::ExecuteView(float delay) {
    ShowOwn(delay);
    float start = delay + SwallowPause;
    // Shared, because the callbacks run after this method has returned and must all go on from the
    // same count.
    auto pieces = std::make_shared<int>(oldPuzzle_);
    for (const auto& [element, result] : results_) {
        bool isGone = Data::Play::PlayDataDefine::IsEliminateResult(result);
        ElementList shown = isGone ? ShownPieces(*element) : ElementList();
        // For elements that stay, and for removed ones without pieces to pull in.
        if (shown.empty()) ShowResult(*element, result, start, AddScoreReason::BlackHole);
        // Only the first piece shows the score, so an element of several pieces shows it once.
        for (const ElementRef& piece : shown) Swallow(*piece, start, piece == shown.front(), pieces);
    }
    // The time at which swallowing starts, not ends: a delay of 0.2 returns 0.5.
    return start;
}

void SuperBoomEffect::Swallow(ElementData& element, float delay, bool scores, const std::shared_ptr<int>& pieces) const {
    GridView& board = *GridView::Instance();
    auto hole = PfxDataFactory::Pop<PfxData::BlackHolePfxData>();
    hole->Vec3 = board.GetWorldPos(element);
    // The data comes from a pool and could still hold an earlier path.
    hole->ColorPath.clear();
    hole->View = board.GetElement(element);
    auto end = [swallowed = ElementRef(&element), scores, pieces](Engine::Node&) {
        if (scores) ShowScore(*swallowed, AddScoreReason::BlackHole);
        // The count moves on only when a piece was dealt with: from 4, the first shows 5 and the
        // next 6.
        if (PlayViewManager::Instance()->DealPuzzleViewNoEffect(swallowed, *pieces + 1)) ++*pieces;
        // Last, since the steps before it still deal with the swallowed element.
        GridView::Instance()->RemoveElement(*swallowed);
    };
    ShowPfx(PfxType::BlackHolePfx, board.GetWorldPos(*own_),
            {.Parent = &board.GetHolder(View::Play::HolderId::Effect),
             .Duration = SwallowTime / PlayViewDefine::ViewSpeed,
             .DelayTime = delay,
             .Callback = end,
             .CallbackOnStart =
                 [view = hole->View](Engine::Node&) {
                     // Runs after the delay, by which time the view may be gone.
                     if (view) view->SetLayer(InFrontOrder);
                 }},
            hole);
    PlayViewManager::Instance()->ShowLetters(element, delay, hole->Vec3);
}

}  // namespace Logic::Play::PlayEffect
