#pragma once

#include "engine/base/Math.h"

// Lines, distances and circles in the plane, for shots and aim lines. A line is
// given by two of its points and has no ends.
namespace Utils {

class MathUtils {
public:
    using Vec2 = Engine::Vec2;

    // The x of the line at a height, and the y at a place; 0 when the line runs level, or upright.
    static float GetThreeXByTwoPoint(float x1, float y1, float x2, float y2, float y3);
    static float GetThreeYByTwoPoint(float x1, float y1, float x2, float y2, float x3);

    static float GetDistance(float x1, float y1, float x2, float y2) { return (Vec2{x1, y1} - Vec2{x2, y2}).Length(); }
    static float GetMinDistance(Vec2 line1, Vec2 line2, Vec2 point);
    static Vec2 GetMinDistancePoint(Vec2 line1, Vec2 line2, Vec2 point);  // the nearest one on the line

    // The point on the line so far from one on it: towards lower y, towards higher y,
    // or in the direction from line1 to line2.
    static Vec2 GetSmallYPointByDis(Vec2 line1, Vec2 line2, Vec2 point, float distance);
    static Vec2 GetBigYPointByDis(Vec2 line1, Vec2 line2, Vec2 point, float distance);
    static Vec2 GetNewPointByDis(Vec2 line1, Vec2 line2, Vec2 point, float distance);

    static bool IsCircleIntersectLine(Vec2 line1, Vec2 line2, Vec2 center, float radius) {  // touching counts
        return radius >= GetMinDistance(line1, line2, center);
    }
    // Where the line crosses the circle, at the lower or the higher y. It must cross.
    static Vec2 LineInterCircle(Vec2 line1, Vec2 line2, Vec2 center, float radius, bool small);

    // Between two vectors, 0 to 180 degrees.
    static float GetAngle(Vec2 start1, Vec2 end1, Vec2 start2, Vec2 end2);
    // Where two lines cross; (1000000, 1000000) when they are parallel.
    static Vec2 GetPointByTwoLine(Vec2 a1, Vec2 a2, Vec2 b1, Vec2 b2);
};

}  // namespace Utils
