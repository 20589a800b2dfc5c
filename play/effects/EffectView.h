#pragma once

#include <functional>

#include "core/sound/SoundManager.h"
#include "play/effects/ShowResult.h"
#include "play/effects/Targets.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "ui/effects/PfxInfo.h"

// What the view phases of effects have in common.
namespace Logic::Play::PlayEffect {

using Data::Play::ItemColor;
using Data::Play::Game::AddScoreReason;
using Engine::Ease;
using Engine::Vec3;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataBase;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxOptions;
using View::Play::ElementView;
using View::Play::GridView;
using View::Play::PlayViewDefine;
namespace PfxData = View::Effect::Pfx::PfxData;
using PfxRef = PlayViewManager::PfxRef;

constexpr int InFrontOrder = 250;  // of elements that leave their cells: in front of all that stay

// Shows an effect among those of the board.
PfxRef ShowPfx(PfxType kind, Vec3 place, PfxOptions options = {}, ::Pool::Ref<PfxDataBase> data = {});
Vec3 LauncherPlace();  // in the world; the zero point without a screen
inline float LauncherLine() { return LauncherPlace().y; }
Vec3 PlaceOf(Utils::Hex cell);                  // in the world
Vec3 LocalPlaceOf(const ElementData& element);  // below the board's holders, of its picture or else its cell
// What has a picture of it: itself, or pieces of a big element.
ElementList ShownPieces(ElementData& element);

// Degrees by which a picture that points up is turned to point from one place to another.
float AngleTo(Vec3 from, Vec3 to);

// A straight way across a cell and one unit beyond it.
struct Beam {
    Vec3 End;
    float Time;
    float Angle;
};
Beam BeamAcross(Vec3 from, Utils::Hex cell, float unitsPerSecond);

// Flies an element's picture to a place in board space. Returns when it arrives.
float FlyTo(ElementView& view, Vec3 place, float delay, std::function<void()> onArrive);

}  // namespace Logic::Play::PlayEffect
