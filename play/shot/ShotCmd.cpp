/*
 * Carries a shot along its traced path: it books the move, turns the creatures beside it, sends
 * nodes flying and times the effects on what was passed. path_ has to be traced before anything
 * here reads it, and passed_ filled before ShowPassed. ForEachStretch turns the path into times
 * for Fly and the total flight; TimeAt uses the same stretch times, so effects keep pace with the
 * flying node.
 */
#include "play/shot/ShotCmd.h"

#include <algorithm>

#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "play/view/element/TurningViews.h"
#include "progress/record/AnalyzeDataManager.h"

namespace Logic::Play::PlayCmd {

using Data::Play::ElementType;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Engine::Vec2;
using Engine::Vec3;
using Utils::Hex;
using View::Play::GridView;
using View::Play::Element::AimedView;

namespace {

constexpr float SecondsPerUnit = 0.03f;
constexpr float LongestFrame = 1 / 30.0f;

}  // namespace

void ShotCmd::CountMove() {
    auto& play = *Data::Play::PlayDataManager::Instance();
    auto& game = *GameDataManager::Instance();
    play.ChangeMove(play.IsPreShow, -1, false);
    game.AddRealMove(play.IsPreShow, 1);
    Data::Analyze::AnalyzeDataManager::Instance()->AddRealMove(1);
    goalCount_ = GridData::Instance()->GetGoalCount(game.GamePlayMode);
}

void ShotCmd::CountRebounds() const {
    // The first and last points are the launcher and the end, so four points mean two rebounds. A
    // path of the launcher alone would give -1, hence the floor at 0.
    int turns = static_cast<int>(path_.BallPoints.size()) - 2;
    Data::Analyze::AnalyzeDataManager::Instance()->SetRebound(std::max(turns, 0));
}

void ShotCmd::EndAim() {
    GridView::Instance()->UpdateForShoot();
    GridView::Instance()->HideLine();
}

void ShotCmd::FindAimed(Hex cell, bool withOctopuses) {
    for (Hex beside : cell.GetNeighbor()) {
        ElementData* element = GridData::Instance()->ElementAt(beside);
        if (!element) continue;
        bool isAimed = element->IsSameElementType(ElementType::DirectChain) ||
                       (withOctopuses && element->IsSameElementType(ElementType::Octopus));
        // Turns pile up over several calls until Clear. The direction runs from the cell to its
        // neighbour, which makes the creature look away.
        if (isAimed) turns_.push_back({element, Hex::GetDir(beside - cell)});
    }
}

void ShotCmd::TurnAimed() {
    for (const Turn& turn : turns_) {
        if (auto* view = GridView::Instance()->GetElement<AimedView>(*turn.creature)) {
            view->RotateDir(turn.dir, AimedView::RotateTime, false, false);
        }
    }
}

float ShotCmd::FlightTime(Vec3 from, Vec3 to) {
    return (to - from).XY().Length() * SecondsPerUnit / View::Play::PlayViewDefine::ViewSpeed;
}

void ShotCmd::ForEachStretch(const std::function<void(const Vec3&, float, float)>& visit) const {
    float start = 0;
    // With fewer than two points nothing is visited, so Fly returns an empty tween and the total
    // time is 0.
    for (std::size_t i = 1; i < path_.BallPoints.size(); ++i) {
        float time = FlightTime(path_.BallPoints[i - 1], path_.BallPoints[i]);
        visit(path_.BallPoints[i], start, time);
        start += time;
    }
}

// It leaves in the very frame in which the finger lets go.
Engine::Tween ShotCmd::Fly(Engine::Node& node, const std::function<Vec3(Vec3)>& place) const {
    // The first stretch starts this far in and the later ones wait that much less. With a frame of
    // 0.02 s and stretches of 0.2 and 0.3 s, the second gets a delay of 0.18 s. The cap keeps a
    // slow frame from swallowing much of the flight.
    float ahead = std::min(Engine::Clock::FrameTime(), LongestFrame);
    Engine::Tween stretch;
    ForEachStretch([&](Vec3 to, float start, float time) {
        stretch = Engine::MoveLocalTo(node, Vec3(place(to).XY(), node.LocalPosition().z), time);
        if (start > 0) {
            stretch.SetDelay(std::max(start - ahead, 0.0f));
        } else {
            stretch.GoTo(std::min(ahead, time / 2));
        }
    });
    return stretch;
}

float ShotCmd::FlightTime() const {
    float sum = 0;
    ForEachStretch([&](Vec3, float, float time) { sum += time; });
    return sum;
}

// It passes where its line first comes as close as half a cell.
float ShotCmd::TimeAt(const ElementData& element) const {
    Vec2 place = Hex::GetViewPosByVector2(element.PosX, element.PosY);
    float start = 0;
    for (std::size_t i = 1; i < path_.LinePoints.size(); ++i) {
        Vec2 from = path_.LinePoints[i - 1].XY(), way = path_.LinePoints[i].XY() - from, there = place - from;
        float length = std::max(way.Length(), 0.0001f);
        // The nearest point of the stretch, as a share of it: for way (0, 4) and there (0.3, 1) it
        // is 4 / 16 = 0.25.
        float along = std::clamp((there.x * way.x + there.y * way.y) / (length * length), 0.0f, 1.0f);
        float time = FlightTime(path_.BallPoints[i - 1], path_.BallPoints[i]);
        if ((there - way * along).Length() <= PlayDefine::RararaScale / 2) return start + time * along;
        start += time;
    }
    // It never came that close, so the time of the whole flight is used.
    return start;
}

// Each as the shot comes past it, with what that did to its neighbours.
void ShotCmd::ShowPassed() const {
    // Results still to be shown. Each goes with the first passed element within one cell of it;
    // removing it here keeps a later one from showing it again.
    ResultMap left = passed_;
    for (const auto& passed : path_.Passed) {
        float delay = TimeAt(*passed);
        for (const auto& [element, result] : passed_) {
            if (Hex::Distance(element->HexPos, passed->HexPos) > 1 || !left.Has(element)) continue;
            PlayViewManager::Instance()->DealEliminateResult(*element, result, delay);
            left.Remove(element);
        }
    }
}

void ShotCmd::Clear() {
    TimedCmd::Clear();
    path_.Passed.clear();
    passed_.Clear();
    turns_.clear();
}

}  // namespace Logic::Play::PlayCmd
