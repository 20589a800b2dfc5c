#include "play/effects/ShowResult.h"

#include "core/message/Messager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataDefine.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"

namespace Logic::Play {

using Data::Play::ItemColor;
using Data::Play::Game::AddScoreReason;
using View::Play::GridView;

namespace {

constexpr float SecondsPerCell = 0.05f;
constexpr float ScoreDelay = 0.2f;

void ShowScore(const ElementData& element, AddScoreReason reason) {
    if (!Data::Play::Game::GameDataManager::Instance()->CanAddScore) return;
    Message::Messager::Dispatch(Message::MessageCmd::PanelViewOnAddScore, reason);
    if (!GridView::Instance()->GetElement(element)) return;
    PlayViewManager::Instance()->PlayGetScorePfx(GridView::Instance()->GetWorldPos(element), reason, ScoreDelay);
}

}  // namespace

float ShowResult(ElementData& element, EliminateResult result, float delay, AddScoreReason reason, ItemColor color,
                 float smokeDelay) {
    std::function<void()> callback;
    if (Data::Play::PlayDataDefine::IsEliminateResult(result)) {
        callback = [removed = ::Pool::Ref<ElementData>(&element), reason] { ShowScore(*removed, reason); };
    }
    return PlayViewManager::Instance()->DealEliminateResult(element, result, delay, color, std::move(callback), smokeDelay);
}

float WaveDelay(Utils::Hex center, Utils::Hex cell) {
    return SecondsPerCell * Utils::Hex::Distance(center, cell) / View::Play::PlayViewDefine::ViewSpeed;
}

}  // namespace Logic::Play
