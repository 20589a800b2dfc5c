/*
 * Gives the view phases their common tools: starting effects, turning cells and elements into
 * places, and moving pictures. Places come in two kinds, world and board space, and must not be
 * mixed; FlyTo works in the local space of the view.
 */
#include "play/effects/EffectView.h"

#include <algorithm>
#include <cmath>

#include "core/utils/MathUtils.h"
#include "play/view/ElementView.h"
#include "ui/effects/PfxManager.h"

namespace Logic::Play::PlayEffect {

using Utils::Hex;

namespace {

constexpr float Pi = 3.1415927f;
constexpr float UnitsPerSecond = 5;  // of a flying element
constexpr float ShortestFlight = 0.3f, LongestFlight = 1;

// A view has room for three motions. The first place is always taken.
void SetTween(ElementView& view, Engine::Tween tween) {
    // The other two places are tried first, so that a running motion is not displaced while one of
    // them is free.
    if (!view.IsTween3Playing()) return view.SetTween3(tween);
    if (!view.IsTween2Playing()) return view.SetTween2(tween);
    view.SetTween(tween);
}

}  // namespace

PfxRef ShowPfx(PfxType kind, Vec3 place, PfxOptions options, ::Pool::Ref<PfxDataBase> data) {
    options.IsPlayEffect = true;
    PfxRef info = View::Effect::Pfx::Base::PfxInfoFactory::Pop(kind, place, options);
    info->Data = std::move(data);
    View::Effect::Pfx::PfxManager::Instance()->ShowEffect(info);
    return info;
}

Vec3 LauncherPlace() {
    auto* pages = UI::UIManager::Instance();
    Engine::Node* launcher = pages ? pages->QueryTransform("GamePlayRoundGoTrans") : nullptr;
    return launcher ? launcher->Position() : Vec3();
}

Vec3 PlaceOf(Hex cell) { return GridView::Instance()->GetWorldPos(Hex::GetViewPos3ByHex(cell.X, cell.Y, cell.Z, 0)); }

Vec3 LocalPlaceOf(const ElementData& element) {
    ElementView* view = GridView::Instance()->GetElement(element);
    return view ? view->GetNode().LocalPosition() : Vec3(Hex::GetViewPosByVector2(element.PosX, element.PosY));
}

ElementList ShownPieces(ElementData& element) {
    ElementList shown{&element};
    for (const auto& [key, piece] : element.Follow) {
        // Follow may hold the element itself, which is in the list already.
        if (piece != &element) shown.push_back(piece);
    }
    std::erase_if(shown, [](const ElementRef& piece) { return !GridView::Instance()->GetElement(*piece); });
    return shown;
}

// Up gives 0, and turning clockwise is negative: a target straight to the right gives -90.
float AngleTo(Vec3 from, Vec3 to) { return -std::atan2(to.x - from.x, to.y - from.y) * 180 / Pi; }

Beam BeamAcross(Vec3 from, Hex cell, float unitsPerSecond) {
    Vec3 across = PlaceOf(cell);
    Vec3 end = Utils::MathUtils::GetNewPointByDis(from.XY(), across.XY(), across.XY(), 1);
    // The time includes the extra unit beyond the cell: 9 units at 20 per second take (9 + 1) / 20
    // = 0.5 seconds.
    return {end, ((across - from).XY().Length() + 1) / unitsPerSecond, AngleTo(from, end)};
}

float FlyTo(ElementView& view, Vec3 place, float delay, std::function<void()> onArrive) {
    float distance = (place - view.GetNode().LocalPosition()).Length();
    // The limits apply after the view speed. At speed 1, 3 units take 0.6 seconds, 1 unit is
    // raised from 0.2 to 0.3, and 10 units are cut from 2 to 1.
    float time = std::clamp(distance / (UnitsPerSecond * PlayViewDefine::ViewSpeed), ShortestFlight, LongestFlight);
    SetTween(view, Engine::MoveLocalTo(view.GetNode(), place, time).SetDelay(delay).OnComplete(std::move(onArrive)));
    return delay + time;
}

}  // namespace Logic::Play::PlayEffect
