/*
 * Announces the points by message before it looks for a view, so the total does not depend on
 * whether the element can still be seen.
 */
#include "play/view/ScoreView.h"

#include "core/message/Messager.h"
#include "play/model/GameDataManager.h"
#include "play/view/ElementView.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewManager.h"

namespace View::Play {

void ShowScore(const Data::Play::Element::ElementData& element, Data::Play::Game::AddScoreReason reason) {
    constexpr float PopupDelay = 0.2f;
    if (!Data::Play::Game::GameDataManager::Instance()->CanAddScore) return;
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnAddScore, reason);
    if (auto* view = GridView::Instance()->GetElement(element)) {
        // The position is passed by value now; the popup, 0.2 seconds later, does not need the
        // view.
        Logic::Play::PlayViewManager::Instance()->PlayGetScorePfx(view->GetNode().Position(), reason, PopupDelay);
    }
}

}  // namespace View::Play
