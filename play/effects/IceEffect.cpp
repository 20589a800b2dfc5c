/*
 * Breaks ice and puts the element inside it in its place. Execute makes the exchange in the grid
 * at once and notes colour and obstacle for later. ExecuteView creates the freed element's view
 * hidden and shows it when the ice view is removed after the delay.
 */
#include "play/effects/IceEffect.h"

#include "play/effects/EffectView.h"
#include "play/model/ElementKinds.h"
#include "play/model/GridData.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayEffect {

using Data::Play::Grid::GridData;

void IceEffect::Execute(ElementData* element) {
    auto* ice = dynamic_cast<Data::Play::Element::IceData*>(element);
    if (!ice || !ice->Data) return;
    GridData& grid = *GridData::Instance();
    ice_ = ice;
    // Taking the element out empties the ice, so a second hit on the same ice ends at the check
    // above.
    freed_ = std::exchange(ice->Data, nullptr);
    freed_->SetPos(ice->PosX, ice->PosY);
    freed_->SetMonsterType(ice->MonsterType);
    if (freed_->MonsterData && ice->MonsterData) freed_->MonsterData->Copy(*ice->MonsterData);
    freed_->SetLinkSelfForPos(grid.IsLinkSelfCell(ice->PosY));

    // The ice is unlinked and reported while it is still in the grid. It has to be out before the
    // freed element is added, as both have the same position.
    grid.RemoveLinkCell(*ice);
    PlayManager::Instance()->UpdateBeforeEliminate(*ice);
    grid.RemoveElement(*ice);
    grid.AddElement(*freed_, false);
    grid.UpdateAfterAddElement(*freed_);
    color_ = freed_->Color;
    obstacle_ = freed_->ObstacleType;
}

// The freed element is there from now on, and shows when the ice breaks. It looks as it
// did then, whatever the rules have done with it since.
float IceEffect::ExecuteView(float delay) {
    if (!ice_) return delay;
    GridView& board = *GridView::Instance();
    ElementView* freed = board.AddElement(*freed_, true);
    // The new view may show an obstacle gained since Execute, so it is taken off. The pointer is
    // cleared last, so the view does not hold on to a recycled object.
    if (obstacle_ == Data::Play::ObstacleType::None) {
        freed->SetObstacleSprite("");
        board.RecycleObstacle(freed->ObstacleObj.Get());
        freed->SetObstacleObj(nullptr);
    }
    freed->SetCurColor(color_);
    freed->SetPositionLogic(ice_->HexPos.X, ice_->HexPos.Y, ice_->HexPos.Z);

    ElementView* ice = board.GetElement(*ice_);
    // Without a view of the ice there is nothing to wait for, and the freed element stays visible.
    if (!ice) {
        board.RemoveElement(*ice_);
        return delay;
    }
    freed->GetNode().SetActive(false);
    ice->KillTween(false);
    ice->After(delay, [ice = ice_, element = freed_] {
        ShowPfx(PfxType::IceBrokenPfx, GridView::Instance()->GetWorldPos(*ice));
        GridView::Instance()->RemoveElement(*ice);
        ElementView* view = GridView::Instance()->GetElement(*element);
        if (view) view->GetNode().SetActive(true);  // a quicker hit may have taken it
    });
    return delay;
}

}  // namespace Logic::Play::PlayEffect
