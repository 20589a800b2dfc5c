#include "play/shot/ShotTracer.h"

#include <algorithm>
#include <cmath>

#include "core/config/CommonTable.h"
#include "core/log/Log.h"
#include "play/model/BoardRows.h"
#include "play/model/ElementKinds.h"

namespace Logic::Play {

using Data::Play::ElementType;
using Data::Play::Element::BoardData;
using Data::Play::Element::ElementData;
using Data::Play::Grid::GridData;
using Engine::Vec2;
using Utils::Hex;

namespace {

constexpr std::size_t MostPoints = 20;  // of a path; a shot that turns more often is given up
constexpr float MostColumns = 12;       // crossed in one row; beyond it a shot is as good as level
constexpr float FallDepth = 23;         // how far a shot that nothing stops is followed down
constexpr float BoardGap = 0.001f;      // what a board has thrown back has left it

float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

float ColumnWidth() { return Hex::GetViewPosByHex(1, -1, 0).x; }

Vec2 CenterOf(int column, int row) { return Hex::GetViewPosByVector2(column, row); }

int ColumnAt(float x, int row) { return Hex::GetHexX(x, row) + (row >> 1); }

bool IsColored(const ElementData* element) {
    return element && element->HasColor() && element->Color != Data::Play::ItemColor::None;
}

// One shot on its way. It crosses the board row by row, upwards at first and down
// again once the ceiling has thrown it back, and looks only at the cells between the
// columns where it enters and leaves a row. It rests in the last free cell that it
// touched before the first thing in its way.
class Flight {
public:
    Flight(Vec2 from, Vec2 through, ShotPath& path, bool canReflect, bool canPass)
        : path_(path), canReflect_(canReflect), canPass_(canPass), row_(grid_.MinLine - 1) {
        Aim(from, through - from);
        path.Target.reset();
        path.FinalElementPos.reset();
        path.Passed.clear();
        path.BallPoints.assign(1, from);
        path.LinePoints.assign(1, from);
    }
    void Run() {
        while (CrossRow()) {
        }
    }

private:
    enum class Next { Column, Row, Turn, End };

    // --- the ray: a point and how far it moves to the right for each step up
    void Aim(Vec2 from, Vec2 direction) {
        from_ = from;
        slope_ = direction.x / direction.y;
        lean_ = 1 + slope_ * slope_;
        isRight_ = direction.x >= 0;
        isUp_ = direction.y > 0;
    }
    Vec2 Direction() const { return isUp_ ? Vec2{slope_, 1} : Vec2{-slope_, -1}; }
    float XAt(float y) const { return from_.x + (y - from_.y) * slope_; }
    bool IsBeyond(float y, float other) const { return isUp_ ? y > other : y < other; }
    bool IsBehindWall(float x) const { return isRight_ ? x > rightWall_ : x < 0; }
    Vec2 WallPoint() const {
        float x = isRight_ ? rightWall_ : 0;
        return {x, from_.y + (x - from_.x) / slope_};
    }

    bool CrossRow();
    Next Enter(int column, float exit);
    void EnterEdge(int column);
    void SetTarget(int column, Vec2 lineEnd);
    bool Passes(ElementData* element);
    std::optional<int> CatcherAtCeiling(int column, float exit) const;
    bool Blocks(int column) const;
    bool MeetBoard(const BoardData& board, Vec2 center);

    void AddPoint(Vec2 point) {
        path_.BallPoints.push_back(point);
        path_.LinePoints.push_back(point);
    }
    bool BounceOffWall();
    bool BounceOffCeiling(Vec2 point);
    void Land(int column);
    void EndAtTarget();
    void FallOut();

    const GridData& grid_ = *GridData::Instance();
    const int topLine_ = RowsInReach().Max;
    const float radius_ = PlayDefine::RararaScale / 2;
    const float rightWall_ = PlayDefine::RararaScale * (PlayDefine::GridX - 1);

    ShotPath& path_;
    const bool canReflect_, canPass_;

    Vec2 from_;
    float slope_ = 0, lean_ = 1;
    bool isRight_ = true, isUp_ = true;
    int row_;
    Vec2 lineEnd_;  // where the ray leaves the target
    // A board may send the shot any way, even level and backwards. From then on heights
    // no longer tell what came first.
    bool hasMetBoard_ = false;
    std::size_t pointsBeforeTarget_ = 1;
};

// False when the flight has ended.
bool Flight::CrossRow() {
    if (path_.BallPoints.size() > MostPoints) {
        Log::D::Error("too much point");
        return false;
    }
    float middle = Hex::GetPosY(row_);
    float bottom = middle - radius_, top = row_ == topLine_ ? middle : middle + radius_;
    float entry = XAt(isUp_ ? std::max(bottom, from_.y) : hasMetBoard_ ? std::min(top, from_.y) : top);
    float exit = XAt(isUp_ ? top : bottom);
    if (!(std::abs(exit - entry) < MostColumns * ColumnWidth())) {
        Log::D::Error("异常射线,回放期间无视");
        path_.Target.reset();
        return false;
    }
    if (IsBehindWall(entry)) return BounceOffWall();

    int column = ColumnAt(entry, row_), last = ColumnAt(exit, row_);
    int step = column <= last ? 1 : -1;
    for (Next next = Next::Column; next == Next::Column && column != last + step; column += step) {
        next = Enter(column, exit);
        if (next == Next::Turn) return true;
        if (next == Next::End) return false;
    }

    if (IsBehindWall(exit)) return BounceOffWall();
    if (isUp_ && row_ == topLine_) return BounceOffCeiling({exit, middle});
    row_ += isUp_ ? 1 : -1;
    if (row_ >= grid_.MinLine) return true;
    FallOut();
    return false;
}

Flight::Next Flight::Enter(int column, float exit) {
    int width = grid_.XSpan - (row_ & 1);
    if (column < 0 || column >= width) {
        if ((column < 0) == isRight_) return Next::Column;  // not on the board yet
        EnterEdge(column < 0 ? 0 : width - 1);
        return Next::Row;
    }

    ElementData* element = grid_.ElementAt(column, row_);
    Vec2 center = CenterOf(column, row_);
    if (element && element->GetElementType() == ElementType::Board) {
        if (MeetBoard(static_cast<const BoardData&>(*element), center)) return Next::Turn;
    } else {
        float aside = XAt(center.y) - center.x;
        float reach = radius_ * radius_ * lean_ - aside * aside;
        if (reach < 0) return Next::Column;
        float half = std::sqrt(reach);
        float leave = center.y + ((isUp_ ? half : -half) - aside * slope_) / lean_;
        if (hasMetBoard_ && !IsBeyond(leave, from_.y)) return Next::Column;  // behind it
        if (!Passes(element)) {
            Land(column);
            return Next::End;
        }
        SetTarget(column, {XAt(leave), leave});
    }
    std::optional<int> catcher = isUp_ && row_ == topLine_ ? CatcherAtCeiling(column, exit) : std::nullopt;
    if (!catcher) return Next::Column;
    Land(*catcher);
    return Next::End;
}

// In the corner between a row and the wall the shot is in the row's last cell, touched or not.
void Flight::EnterEdge(int column) {
    if (Passes(grid_.ElementAt(column, row_))) SetTarget(column, CenterOf(column, row_));
}

void Flight::SetTarget(int column, Vec2 lineEnd) {
    path_.Target = Hex::VecToHex(column, row_);
    lineEnd_ = lineEnd;
    pointsBeforeTarget_ = path_.BallPoints.size();
}

// Whether nothing is in the way. What is flown through is noted once.
bool Flight::Passes(ElementData* element) {
    if (!element) return true;
    if (!element->CanPass || !canPass_) return false;
    auto& passed = path_.Passed;
    if (std::find(passed.begin(), passed.end(), element) == passed.end()) passed.push_back(element);
    return true;
}

bool Flight::Blocks(int column) const {
    const ElementData* element = grid_.ElementAt(column, row_);
    return element && !(element->CanPass && canPass_);
}

// Under the ceiling a shot stays beside what it would touch next, or has just touched.
// Of what stands on both sides, one with a colour counts first: a rainbow bullet takes it.
std::optional<int> Flight::CatcherAtCeiling(int column, float exit) const {
    int step = isRight_ ? 1 : -1, ahead = column + step, behind = column - step;
    float away = (exit - CenterOf(behind, row_).x) * step;
    bool isAhead = Blocks(ahead);
    if (!isAhead && !(away <= 2 * radius_ && Blocks(behind))) return std::nullopt;
    bool isBehind = !isAhead || (!IsColored(grid_.ElementAt(ahead, row_)) && IsColored(grid_.ElementAt(behind, row_)));
    return isBehind ? behind : ahead;
}

// A board throws shots back like a mirror: the nearest side of the bar that it forms
// from its end, where the shot comes from, up to this cell.
bool Flight::MeetBoard(const BoardData& board, Vec2 center) {
    Hex step = Hex::GetDir(board.Dir);
    Vec2 along = board.Dir == Utils::HexDir::Left ? Vec2{-1, 0} : board.GetVecDir().XY() / ColumnWidth(),
         across{-along.y, along.x};
    Vec2 direction = Direction(), start = from_ - center;
    int ahead = Dot(direction, along) < 0 ? -1 : 1;
    float half = PlayDefine::BoardWidth / 2, length = half;
    Hex cell = Hex::VecToHex(ColumnAt(center.x, row_), row_);
    while (grid_.ElementAt(cell = cell - step * ahead) == &board) length += ColumnWidth();

    auto timeTo = [&](Vec2 axis, float size) {
        float speed = Dot(direction, axis);
        return (std::copysign(size, -speed) - Dot(start, axis)) / speed;
    };
    float toEnd = timeTo(along, length), toSide = timeTo(across, half);
    float time = std::max(toEnd, toSide);
    Vec2 normal = toEnd > toSide ? along : across, hit = from_ + direction * time;
    bool isHit =
        time > BoardGap && Dot(hit - center, along) * ahead <= half && std::abs(Dot(hit - center, across)) <= half + BoardGap;
    if (!isHit || hit.x < 0 || hit.x > rightWall_ || hit.y > Hex::GetPosY(topLine_)) return false;  // wall and ceiling come first
    AddPoint(hit);
    Aim(hit, direction - normal * (2 * Dot(direction, normal)));
    hasMetBoard_ = true;
    // A long board is met in other rows than the one in which it was found.
    float rows = (hit.y + (isUp_ ? -radius_ : radius_)) / Hex::GetPosY(1);
    row_ = std::clamp(static_cast<int>(isUp_ ? std::ceil(rows) : std::floor(rows)), grid_.MinLine - 1, topLine_);
    return true;
}

bool Flight::BounceOffWall() {
    Vec2 wall = WallPoint();
    float onwards = 2 * wall.y - from_.y;
    if (IsBeyond(wall.y, onwards)) Log::D::Error("start : {0}, {1}", wall.y, onwards);
    AddPoint(wall);
    Vec2 direction = Direction();
    Aim(wall, {-direction.x, direction.y});
    return canReflect_;
}

bool Flight::BounceOffCeiling(Vec2 point) {
    AddPoint(point);
    if (!canReflect_) {
        EndAtTarget();
        return false;
    }
    if (!hasMetBoard_) lineEnd_ = point;
    Aim(point, {slope_, -1});
    return true;
}

// What stands in this column of the row ended the flight.
void Flight::Land(int column) {
    path_.FinalElementPos = grid_.ElementAt(column, row_)->HexPos;
    if (hasMetBoard_ || IsBeyond(Hex::GetPosY(row_), path_.BallPoints.back().y)) EndAtTarget();
}

// When the last bounce came after the target, it is left out.
void Flight::EndAtTarget() {
    if (!path_.Target) return;
    std::size_t kept = path_.LinePoints.size();
    if (hasMetBoard_) {
        kept = pointsBeforeTarget_;
    } else if (!IsBeyond(lineEnd_.y, path_.LinePoints.back().y)) {
        --kept;
    }
    path_.BallPoints.resize(kept);
    path_.LinePoints.resize(kept);
    path_.BallPoints.push_back(Hex::GetViewPosByHex(path_.Target->X, path_.Target->Y, path_.Target->Z));
    path_.LinePoints.push_back(lineEnd_);
}

// Past the lowest row nothing but the walls is left.
void Flight::FallOut() {
    float end = path_.BallPoints.back().y - FallDepth;
    while (slope_ != 0 && WallPoint().y > end) BounceOffWall();
    AddPoint({XAt(end), end});
    path_.Target.reset();
}

}  // namespace

const ElementData* ShotPath::ColoredStop() const {
    const ElementData* stop = FinalElementPos ? GridData::Instance()->ElementAt(*FinalElementPos) : nullptr;
    return IsColored(stop) ? stop : nullptr;
}

void ShotTracer::Trace(Engine::Vec3 from, Engine::Vec3 through, ShotPath& path, bool canReflect, bool canPass) {
    Flight(from.XY(), through.XY(), path, canReflect, canPass).Run();
}

std::vector<Hex> ShotTracer::GetTargetCellForLaser(Engine::Vec3 touchPos, Engine::Vec3 startPos) {
    const GridData& grid = *GridData::Instance();
    const auto* common = Config::ConfCommon::Get(0);
    Vec2 from = BoardPlace::Launcher().XY(), direction = (touchPos - startPos).XY();
    float slope = direction.x / direction.y;
    float reach = ((common ? common->RocketRange : 0) + PlayDefine::RararaScale / 2) * std::sqrt(1 + slope * slope);

    std::vector<Hex> cells;
    for (int row = grid.MinLine - 1, top = RowsInReach().Max; row <= top; ++row) {
        float x = from.x + std::max(Hex::GetPosY(row) - from.y, 0.0f) * slope;
        auto scan = [&](int column, int step) {
            for (; grid.GetCellKeyAt(column, row, true) != -1; column += step) {
                if (std::abs(CenterOf(column, row).x - x) > reach) return;
                if (grid.ElementAt(column, row)) cells.push_back(Hex::VecToHex(column, row));
            }
        };
        int right = ColumnAt(x, row);
        if (x >= CenterOf(right, row).x) ++right;
        scan(right - 1, -1);
        scan(right, 1);
    }
    return cells;
}

}  // namespace Logic::Play
