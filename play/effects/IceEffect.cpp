#include "play/effects/IceEffect.h"

#include "play/model/ElementKinds.h"
#include "play/model/GridData.h"

namespace Logic::Play::PlayEffect {

using Data::Play::Grid::GridData;

void IceEffect::Execute(ElementData* element) {
    auto* ice = dynamic_cast<Data::Play::Element::IceData*>(element);
    if (!ice || !ice->Data) return;
    GridData& grid = *GridData::Instance();
    ice_ = ice;
    freed_ = std::exchange(ice->Data, nullptr);
    freed_->SetPos(ice->PosX, ice->PosY);
    freed_->SetMonsterType(ice->MonsterType);
    if (freed_->MonsterData && ice->MonsterData) freed_->MonsterData->Copy(*ice->MonsterData);
    freed_->SetLinkSelfForPos(grid.IsLinkSelfCell(ice->PosY));

    grid.RemoveLinkCell(*ice);
    PlayManager::Instance()->UpdateBeforeEliminate(*ice);
    grid.RemoveElement(*ice);
    grid.AddElement(*freed_, false);
    grid.UpdateAfterAddElement(*freed_);
    color_ = freed_->Color;
    obstacle_ = freed_->ObstacleType;
}

}  // namespace Logic::Play::PlayEffect
