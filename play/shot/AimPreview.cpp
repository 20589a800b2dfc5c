#include "core/config/CommonTable.h"
#include "play/effects/Targets.h"
#include "play/flow/LogicManager.h"
#include "play/model/ElementKinds.h"
#include "play/model/PanelData.h"
#include "play/view/GridView.h"
#include "play/view/element/TurningViews.h"

// What the aim shows while the finger moves: the way of the shot, where it lands, and
// the cells that its effects would reach.
namespace View::Play {

using namespace Data::Play;
using namespace Logic::Play::PlayEffect;
using Data::Play::Element::ArrowData;
using Data::Play::Grid::GridData;
using Data::Play::Panel::PanelData;
using Engine::Vec3;
using Logic::Play::PlayDefine;
using Logic::Play::ShotPath;
using Logic::Play::ShotTracer;
using Utils::Hex;

namespace {

constexpr float PassedAlpha = 0.5f;
constexpr int HexBombRange = 3;

// Cells to be marked. All but lines may begin below the rows in play.
class Reach {
public:
    std::vector<Hex> Cells;

    void Add(std::span<const Hex> cells) {
        for (Hex cell : cells) {
            if (IsCell(cell, true)) Cells.push_back(cell);
        }
    }
    void AddRow(int z) {
        for (int x = 0; x < GridData::Instance()->XSpan - (z & 1); ++x) Cells.push_back(Hex::VecToHex(x, z));
    }
    void AddLine(Hex from, Hex step, int length = PlayDefine::MaxLineVisible) {
        int top = RowsInSight().Max;
        for (Hex cell = from + step; length > 0 && cell.Z <= top && IsCell(cell); cell = cell + step, --length) {
            Cells.push_back(cell);
        }
    }
    void AddColored(const std::function<bool(const ElementData&)>& test) {
        for (const ElementRef& element : ElementsIn(RowsInSight())) {
            if (element->HasColor() && test(*element)) Cells.push_back(element->HexPos);
        }
    }
    // What the element would do if the shot landed in the target cell.
    void AddEffect(const ElementData& element, const ShotPath& path);

private:
    void AddLikeHit(const ShotPath& path);
};

void Reach::AddEffect(const ElementData& element, const ShotPath& path) {
    if (element.Forbid || element.MonsterType == MonsterType::RandomPaint) return;
    Hex own = element.HexPos, target = *path.Target;
    switch (element.GetElementType()) {
        case ElementType::HorLine: return AddRow(own.Z);
        case ElementType::BulletLaserBomb: return AddRow(target.Z);
        case ElementType::Arrow: return AddLine(own, Hex::GetDir(static_cast<const ArrowData&>(element).Dir));
        case ElementType::DirectChain:
        case ElementType::Octopus: return AddLine(own, own - target);
        case ElementType::Boom: return Add(own.GetNeighbor());
        case ElementType::BulletBlackHoleBomb: return Add(target.GetNeighbor());
        case ElementType::HexBomb:
            for (Hex step : Utils::HexDirPreset::Directions) AddLine(own, step, HexBombRange);
            return;
        case ElementType::SameBomb: {
            ItemColor color = PanelData::Instance()->GetUseRararaColor();
            return AddColored([=](const ElementData& one) { return one.ElementGroupId.Has(color); });
        }
        case ElementType::BulletRainbowBomb: return AddLikeHit(path);
        default: return;
    }
}

// The rainbow bullet takes the colour of what stops it.
void Reach::AddLikeHit(const ShotPath& path) {
    const ElementData* hit = path.FinalElementPos ? GridData::Instance()->ElementAt(*path.FinalElementPos) : nullptr;
    if (!hit || !hit->HasColor() || hit->Color == ItemColor::None) return;
    AddColored([=](const ElementData& one) {
        return hit->IsDoubleColor ? one.Color == hit->Color : (one.Color & hit->Color) == hit->Color;
    });
}

// The line of the path lies in the world then.
void Trace(Vec3 touchPos, Vec3 startPos, ShotPath& path, bool canReflect = true) {
    ShotTracer::GetTargetCell(touchPos, startPos, path, canReflect, true);
    for (Vec3& point : path.LinePoints) point = GridView::Instance()->GetWorldPos(point);
}

}  // namespace

void GridView::ShowWay(ItemColor color) {
    DrawLine(path_.LinePoints, color);
    ShowFade(path_.Passed, PassedAlpha);
    if (path_.Target) {
        ShowTarget(*path_.Target, color);
    } else {
        target_->GetNode().SetActive(false);
    }
}

void GridView::DragOnScreen(Vec3 touchPos, Vec3 startPos) {
    Trace(touchPos, startPos, path_);
    ShowWay(PanelData::Instance()->GetUseRararaColor());
    if (!path_.Target) {
        HideTargetRange();
        return CalmDistantAimed(std::nullopt);
    }
    Hex target = *path_.Target;
    Logic::LogicManager::Instance()->CheckShootHelp(startPos, touchPos, target);

    Reach reach;
    for (Hex cell : target.GetNeighbor()) {
        const ElementData* element = ElementIn(cell);
        if (!element || !element->CanOpenEffectInHit() || element->Forbid) continue;
        reach.AddEffect(*element, path_);
        if (auto* creature = GetElement<Element::AimedView>(*element)) TurnToAim(*creature, Hex::GetDir(cell - target));
    }
    if (const ElementData* bullet = PanelData::Instance()->GetUseRarara()) reach.AddEffect(*bullet, path_);
    ShowTargetRange(reach.Cells);
    CalmDistantAimed(target);
}

void GridView::DragOnScreenForBomb(Vec3 touchPos, Vec3 startPos) {
    Trace(touchPos, startPos, path_);
    ShowWay(ItemColor::None);
    const auto* common = ::Config::ConfCommon::Get(0);
    Reach reach;
    if (path_.Target && common) reach.Add(path_.Target->GetRange(common->BombRange, false, false));
    ShowTargetRange(reach.Cells);
}

void GridView::DragOnScreenForLaser(Vec3 touchPos, Vec3 startPos) {
    Trace(touchPos, startPos, path_, false);
    DrawLine(path_.LinePoints, ItemColor::None);
    ShowTargetRange(ShotTracer::GetTargetCellForLaser(touchPos, startPos));
}

void GridView::DragOnScreenForGuide(Vec3 touchPos, Vec3 startPos) {
    Trace(touchPos, startPos, path_);
    const ElementData* bullet = PanelData::Instance()->GetUseRarara();
    bool isBubble = bullet && bullet->IsSameElementType(ElementType::Color);
    DrawLine(path_.LinePoints, isBubble ? bullet->Color : ItemColor::None);
}

void GridView::ShowHelpLineForGuide(Vec3 touchPos, Vec3 startPos) {
    Trace(touchPos, startPos, path_);
    DrawHelpLine(path_.LinePoints);
}

}  // namespace View::Play
