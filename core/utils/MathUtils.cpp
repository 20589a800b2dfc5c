/*
 * Computes points, distances and angles for lines given by two points. Upright lines have no slope
 * and are handled apart, before a Slope is made. Moving along a line works through height: the
 * distance becomes a change in y, and the x is then found from the new y. LineInterCircle builds
 * on these pieces, starting from the point of the line nearest to the center.
 */
#include "core/utils/MathUtils.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Utils {

namespace {

constexpr float Upright = 0.000001f;

bool IsUpright(Engine::Vec2 line1, Engine::Vec2 line2, float limit = Upright) { return std::abs(line1.x - line2.x) < limit; }

// y = slope * x + offset, for a line that is not upright.
struct Slope {
    // Divides by the difference in x, so callers rule out upright lines first. Through (0, 1) and
    // (2, 5) the slope is 2 and the offset 1.
    Slope(Engine::Vec2 p, Engine::Vec2 q) : slope((q.y - p.y) / (q.x - p.x)), offset((p.y * q.x - p.x * q.y) / (q.x - p.x)) {}
    float slope, offset;
};

// How much y changes over a distance along the line.
float Rise(Engine::Vec2 line1, Engine::Vec2 line2, float distance) {
    // The share of the line's length that goes into height: for (0, 0) to (3, 4), a distance of 10
    // changes y by 4 / 5 * 10 = 8.
    return std::abs(line1.y - line2.y) / (line1 - line2).Length() * distance;
}

Engine::Vec2 AtHeight(Engine::Vec2 line1, Engine::Vec2 line2, float y) {
    return {MathUtils::GetThreeXByTwoPoint(line1.x, line1.y, line2.x, line2.y, y), y};
}

}  // namespace

float MathUtils::GetThreeXByTwoPoint(float x1, float y1, float x2, float y2, float y3) {
    if (std::abs(y1 - y2) < 0.00001f) return 0;
    // Scales the x difference by the share of height, counted from the second point: for (0, 0),
    // (4, 2) and y3 = 1 it gives -4 * -1 / -2 + 4 = 2.
    return (x1 - x2) * (y3 - y2) / (y1 - y2) + x2;
}

float MathUtils::GetThreeYByTwoPoint(float x1, float y1, float x2, float y2, float x3) {
    if (std::abs(x1 - x2) < 0.00001f) return 0;
    return (y1 - y2) * (x3 - x2) / (x1 - x2) + y2;
}

float MathUtils::GetMinDistance(Vec2 line1, Vec2 line2, Vec2 point) {
    if (IsUpright(line1, line2)) return std::abs(point.x - line1.x);
    Slope line(line1, line2);
    return std::abs(line.slope * point.x - point.y + line.offset) / std::sqrt(line.slope * line.slope + 1);
}

Engine::Vec2 MathUtils::GetMinDistancePoint(Vec2 line1, Vec2 line2, Vec2 point) {
    if (IsUpright(line1, line2)) return {line1.x, point.y};
    auto [k, c] = Slope(line1, line2);
    float scale = k * k + 1;
    // The foot of the perpendicular. For the line y = x and the point (2, 0), k is 1 and c is 0,
    // which gives (1, 1).
    return {(point.x + k * point.y - k * c) / scale, (c + k * point.x + k * k * point.y) / scale};
}

Engine::Vec2 MathUtils::GetSmallYPointByDis(Vec2 line1, Vec2 line2, Vec2 point, float distance) {
    return AtHeight(line1, line2, point.y - Rise(line1, line2, distance));
}

Engine::Vec2 MathUtils::GetBigYPointByDis(Vec2 line1, Vec2 line2, Vec2 point, float distance) {
    return AtHeight(line1, line2, point.y + Rise(line1, line2, distance));
}

Engine::Vec2 MathUtils::GetNewPointByDis(Vec2 line1, Vec2 line2, Vec2 point, float distance) {
    // True only for equal heights. Such a line is followed along x, since a height cannot tell its
    // points apart.
    if (std::abs(line1.y - line2.y) < std::numeric_limits<float>::denorm_min()) {
        return {line1.x >= line2.x ? point.x - distance : point.x + distance, point.y};
    }
    return line1.y > line2.y ? GetSmallYPointByDis(line1, line2, point, distance)
                             : GetBigYPointByDis(line1, line2, point, distance);
}

Engine::Vec2 MathUtils::LineInterCircle(Vec2 line1, Vec2 line2, Vec2 center, float radius, bool small) {
    float away = GetMinDistance(line1, line2, center);
    Vec2 foot = GetMinDistancePoint(line1, line2, center);
    // Half the chord, by Pythagoras: radius 5 and distance 3 give 4. A line beyond the radius
    // would make the root NaN.
    float half = std::sqrt(radius * radius - away * away);
    if (IsUpright(line1, line2, 0.00001f)) return {foot.x, small ? foot.y - half : foot.y + half};
    return small ? GetSmallYPointByDis(line1, line2, foot, half) : GetBigYPointByDis(line1, line2, foot, half);
}

float MathUtils::GetAngle(Vec2 start1, Vec2 end1, Vec2 start2, Vec2 end2) {
    Vec2 a = end1 - start1, b = end2 - start2;
    // Rounding can carry the cosine of equal directions beyond 1.
    float cosine = std::clamp((a.x * b.x + a.y * b.y) / (a.Length() * b.Length()), -1.0f, 1.0f);
    return std::acos(cosine) * 180 / 3.1415927f;
}

Engine::Vec2 MathUtils::GetPointByTwoLine(Vec2 a1, Vec2 a2, Vec2 b1, Vec2 b2) {
    // Each line becomes ay * x + ax * y + a = 0, and the pair is solved by determinants. The
    // diagonals (0, 0)-(2, 2) and (0, 2)-(2, 0) have det -8 and cross at (1, 1).
    float ay = a2.y - a1.y, ax = a1.x - a2.x, by = b2.y - b1.y, bx = b1.x - b2.x;
    float det = ay * bx - ax * by;
    if (std::abs(det) < 0.000001f) return {1000000, 1000000};
    float b = b1.y * b2.x - b1.x * b2.y, a = a1.y * a2.x - a1.x * a2.y;
    return {(ax * b - a * bx) / det, (a * by - ay * b) / det};
}

}  // namespace Utils
