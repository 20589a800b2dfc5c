/*
 * Draws an outline as a grid of bytes that tell how far each pixel is from the nearest edge, and
 * on which side. Tracer breaks the curves into short straight lines; from these come the squared
 * distances and, row by row, the crossings that decide what is inside. DrawGlyph joins both into
 * one value per pixel. Lines are in pixels with y upwards while rows count downwards, and Frame
 * converts between the two.
 */
#include "engine/text/GlyphPicture.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>

#include "engine/base/Math.h"

namespace Engine {
namespace {

struct Line {
    Vec2 from, to;
};

// Outline units are 64ths of a pixel: 96 becomes 1.5.
Vec2 PointOf(const FT_Vector* at) { return {static_cast<float>(at->x) / 64, static_cast<float>(at->y) / 64}; }

// The outline as straight lines, short enough to look round.
class Tracer {
public:
    static std::vector<Line> Trace(FT_Outline& outline) {
        // Shift and delta stay zero, so points arrive unchanged. The calls are plain C functions,
        // so the tracer travels as the user pointer; their result of 0 lets FreeType go on.
        FT_Outline_Funcs calls{};
        calls.move_to = [](const FT_Vector* to, void* self) { return static_cast<Tracer*>(self)->Move(PointOf(to)); };
        calls.line_to = [](const FT_Vector* to, void* self) { return static_cast<Tracer*>(self)->LineTo(PointOf(to)); };
        calls.conic_to = [](const FT_Vector* a, const FT_Vector* to, void* self) {
            auto* tracer = static_cast<Tracer*>(self);
            // Copied, because at_ moves with each step that Curve draws.
            Vec2 start = tracer->at_, bend = PointOf(a), end = PointOf(to);
            return tracer->Curve([=](float t) { return Mix(Mix(start, bend, t), Mix(bend, end, t), t); });
        };
        calls.cubic_to = [](const FT_Vector* a, const FT_Vector* b, const FT_Vector* to, void* self) {
            auto* tracer = static_cast<Tracer*>(self);
            Vec2 start = tracer->at_, first = PointOf(a), second = PointOf(b), end = PointOf(to);
            return tracer->Curve([=](float t) {
                Vec2 middle = Mix(first, second, t);
                return Mix(Mix(Mix(start, first, t), middle, t), Mix(middle, Mix(second, end, t), t), t);
            });
        };
        Tracer tracer;
        FT_Outline_Decompose(&outline, &calls, &tracer);
        return std::move(tracer.lines_);
    }

private:
    int Move(Vec2 to) {
        at_ = to;
        return 0;
    }
    int LineTo(Vec2 to) {
        // A line without length is left out, as SquaredDistances divides by the squared length.
        if (!(to == at_)) lines_.push_back({at_, to});
        return Move(to);
    }
    template <class Point>
    int Curve(Point point) {
        // Two chords estimate the length. At 20 pixels the curve gets 10 steps of about 2 pixels;
        // from 32 pixels on it stays at 16.
        float length = (point(0.5f) - point(0)).Length() + (point(1) - point(0.5f)).Length();
        int steps = std::clamp(static_cast<int>(length / 2), 2, 16);
        for (int i = 1; i <= steps; ++i) LineTo(point(static_cast<float>(i) / static_cast<float>(steps)));
        return 0;
    }

    std::vector<Line> lines_;
    Vec2 at_;
};

// The pixels of a glyph, from the upper left; y of the outline runs upwards.
struct Frame {
    int left, top, width, height;

    float MiddleX(int x) const { return static_cast<float>(left + x) + 0.5f; }
    float MiddleY(int y) const { return static_cast<float>(top - y) - 0.5f; }
};

constexpr float Reach = GlyphMargin;  // a line matters only so far

Frame FrameOf(FT_Outline& outline) {
    FT_BBox box;
    FT_Outline_Get_CBox(&outline, &box);
    // Rounds outwards to whole pixels before the margin is added: an xMin of -70 gives -2 and then
    // -14, an xMax of 130 gives 3 and then 15.
    int left = static_cast<int>(box.xMin >> 6) - GlyphMargin, right = static_cast<int>((box.xMax + 63) >> 6) + GlyphMargin;
    int bottom = static_cast<int>(box.yMin >> 6) - GlyphMargin, top = static_cast<int>((box.yMax + 63) >> 6) + GlyphMargin;
    return {left, top, right - left, top - bottom};
}

// From the middle of each pixel to the nearest line.
std::vector<float> SquaredDistances(const std::vector<Line>& lines, const Frame& frame) {
    // Starts at the full reach, so pixels that no line comes near end up at exactly 0 or 255.
    std::vector<float> nearest(static_cast<std::size_t>(frame.width * frame.height), Reach * Reach);
    for (const Line& line : lines) {
        Vec2 way = line.to - line.from;
        float perLength = 1 / (way.x * way.x + way.y * way.y);
        // Just the pixels within reach of the line are visited. The extra pixels at the ends make
        // up for casts that round towards zero.
        int firstX = std::max(0, static_cast<int>(std::min(line.from.x, line.to.x) - Reach) - frame.left - 1);
        int lastX = std::min(frame.width - 1, static_cast<int>(std::max(line.from.x, line.to.x) + Reach) - frame.left + 1);
        int firstY = std::max(0, frame.top - static_cast<int>(std::max(line.from.y, line.to.y) + Reach) - 2);
        int lastY = std::min(frame.height - 1, frame.top - static_cast<int>(std::min(line.from.y, line.to.y) - Reach) + 1);
        for (int y = firstY; y <= lastY; ++y) {
            float* row = &nearest[static_cast<std::size_t>(y * frame.width)];
            float dy = frame.MiddleY(y) - line.from.y;
            for (int x = firstX; x <= lastX; ++x) {
                float dx = frame.MiddleX(x) - line.from.x;
                // The nearest point of the line, held between its ends. For a line from (0,0) to
                // (4,0) and a pixel at (6,3), 1.5 becomes 1, and the squared distance is 4 + 9 =
                // 13.
                float along = Clamp01((dx * way.x + dy * way.y) * perLength);
                float offX = dx - way.x * along, offY = dy - way.y * along;
                row[x] = std::min(row[x], offX * offX + offY * offY);
            }
        }
    }
    return nearest;
}

// Where the outline crosses a row, from the left, and which way it runs there.
struct Crossing {
    float x;
    int turn;
};

void FindCrossings(const std::vector<Line>& lines, float level, std::vector<Crossing>& crossings) {
    crossings.clear();
    for (const Line& line : lines) {
        // A point exactly on the level counts as below it, so an outline that passes through a
        // corner there crosses once, not twice. Level lines drop out too, which keeps the division
        // below from zero.
        if ((line.from.y <= level) == (line.to.y <= level)) continue;
        float part = (level - line.from.y) / (line.to.y - line.from.y);
        crossings.push_back({line.from.x + (line.to.x - line.from.x) * part, line.to.y > line.from.y ? 1 : -1});
    }
    // Lines come in the order of the outline, but DrawGlyph takes crossings from the left.
    std::ranges::sort(crossings, {}, &Crossing::x);
}

}  // namespace

GlyphPicture DrawGlyph(FT_Outline& outline) {
    GlyphPicture picture;
    const std::vector<Line> lines = Tracer::Trace(outline);
    // Without distances, Font::Draw treats the letter as a blank.
    if (lines.empty()) return picture;

    const Frame frame = FrameOf(outline);
    picture.width = frame.width;
    picture.height = frame.height;
    picture.left = static_cast<float>(frame.left);
    picture.top = static_cast<float>(frame.top);
    const std::vector<float> nearest = SquaredDistances(lines, frame);
    picture.distances.resize(nearest.size());
    std::vector<Crossing> crossings;
    for (int y = 0; y < frame.height; ++y) {
        FindCrossings(lines, frame.MiddleY(y), crossings);
        // A hole whose outline runs the other way brings the count back to 0 and so lies outside.
        int turns = 0;  // a pixel is inside when the outline runs around it
        // Not reset within a row: pixels and crossings both go to the right, so each crossing is
        // counted once.
        std::size_t next = 0;
        for (int x = 0; x < frame.width; ++x) {
            while (next < crossings.size() && crossings[next].x <= frame.MiddleX(x)) turns += crossings[next++].turn;
            auto at = static_cast<std::size_t>(y * frame.width + x);
            float distance = std::sqrt(nearest[at]) / Reach;
            // With a reach of 12, a pixel 6 inside gives 191, one 6 outside gives 64, and one on
            // the line gives 128.
            picture.distances[at] = static_cast<std::byte>(std::lround(127.5f + (turns != 0 ? distance : -distance) * 127.5f));
        }
    }
    return picture;
}

}  // namespace Engine
