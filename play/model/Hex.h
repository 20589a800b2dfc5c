#pragma once

#include <array>
#include <cstdint>
#include <cstdlib>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "play/model/PlayDefine.h"

// A cell of the board. The board is packed in rows, every odd row half a cell to
// the right. Hex addresses a cell by cube coordinates (x + y + z = 0, z is the
// row counted from the bottom), in which directions, distances and turns are
// plain sums; it converts to column and row, to board space and to the 64-bit
// key under which the grid stores the cell.
namespace Utils {

enum class HexDir { Left, LeftUp, RightUp, Right, RightDown, LeftDown, None };

class Hex {
public:
    int X = 0, Y = 0, Z = 0;

    constexpr Hex() = default;
    constexpr Hex(int x, int y, int z) : X(x), Y(y), Z(z) {
        if (x + y + z != 0) ThrowNotACell();
    }

    friend constexpr Hex operator+(Hex a, Hex b) { return {a.X + b.X, a.Y + b.Y, a.Z + b.Z}; }
    friend constexpr Hex operator-(Hex a, Hex b) { return {a.X - b.X, a.Y - b.Y, a.Z - b.Z}; }
    friend constexpr Hex operator*(Hex a, int k) { return {a.X * k, a.Y * k, a.Z * k}; }
    friend constexpr Hex operator*(int k, Hex a) { return a * k; }
    friend constexpr bool operator==(Hex a, Hex b) { return a.X == b.X && a.Z == b.Z; }
    std::string ToString() const;

    // --- the cell key: four decimal digits for each coordinate, the first of them 1
    // when it is positive. Exact up to 999; never negative.
    constexpr std::int64_t GetKey() const { return CalcHashCode(X, Y, Z); }
    static constexpr std::int64_t CalcHashCode(int x, int y, int z) { return Block(x) * 100000000 + Block(y) * 10000 + Block(z); }
    static constexpr Hex GetHexByKey(std::int64_t key) {
        int x = FromBlock(key / 100000000), z = GetHexZByKey(key);
        return {x, -x - z, z};
    }
    static constexpr int GetHexZByKey(std::int64_t key) { return FromBlock(key % 10000); }

    // --- column and row
    static constexpr Engine::IntPair HexToVec(int x, [[maybe_unused]] int y, int z) { return {x + (z >> 1), z}; }
    static constexpr Hex VecToHex(int x, int y) { return {x - (y >> 1), (y >> 1) - x - y, y}; }
    static constexpr int GetHexY(int hexX, int hexZ) { return -hexX - hexZ; }  // for whoever stores only two of the three

    // --- around the cell. The orders are fixed: rules draw from these lists.
    std::array<Hex, 6> GetNeighbor() const;
    std::array<Hex, 2> GetNeighborForDown() const;
    std::array<Hex, 4> GetNeighborForLeftRightAndDown() const;
    // The cells within so many steps; with isEqual only those exactly so far away.
    std::vector<Hex> GetRange(int range, bool hasMe, bool isEqual) const;

    static Hex GetDir(HexDir dir);   // the unit step; none for None
    static HexDir GetDir(Hex step);  // None when it is no unit step
    int GetLength() const { return (std::abs(X) + std::abs(Y) + std::abs(Z)) / 2; }
    static int Distance(Hex a, Hex b) { return (a - b).GetLength(); }
    int DistanceTo(Hex b) const { return Distance(*this, b); }

    // A sixth of a turn; left is counter-clockwise.
    constexpr Hex RotateLeft() const { return {-Z, -X, -Y}; }
    constexpr Hex RotateRight() const { return {-Y, -Z, -X}; }
    constexpr Hex RotateLeftAround(Hex center) const { return center + (*this - center).RotateLeft(); }
    constexpr Hex RotateRightAround(Hex center) const { return center + (*this - center).RotateRight(); }

    // --- board space
    static Engine::Vec2 GetViewPosByHex(int x, [[maybe_unused]] int y, int z) {
        return {(z * 0.5f + x) * ColumnWidth(), GetPosY(z)};
    }
    static Engine::Vec3 GetViewPos3ByHex(int x, int y, int z, float depth) { return {GetViewPosByHex(x, y, z), depth}; }
    static Engine::Vec2 GetViewPosByVector2(int x, int y) {
        Hex hex = VecToHex(x, y);
        return GetViewPosByHex(hex.X, hex.Y, hex.Z);
    }
    static float GetPosY(int hexZ) { return Logic::Play::PlayDefine::InnerRadius * 1.5f * hexZ; }
    static int GetHexX(float posX, int hexZ) { return static_cast<int>(std::floor(posX / ColumnWidth() - hexZ * 0.5f + 0.5f)); }
    static int GetHexZByViewY(float y) { return static_cast<int>(2 * y / 3 / Logic::Play::PlayDefine::InnerRadius + 0.5f); }

private:
    static float ColumnWidth() { return Logic::Play::PlayDefine::InnerRadius * 1.7320508f; }
    static constexpr std::int64_t Block(int value) { return value > 0 ? 1000 + value : -value; }
    static constexpr int FromBlock(std::int64_t block) { return static_cast<int>(block >= 1000 ? block - 1000 : -block); }
    [[noreturn]] static void ThrowNotACell();
};

// The six unit steps and what a direction turns into at a wall.
class HexDirPreset {
public:
    static constexpr Hex Left{-1, 1, 0}, UpLeft{-1, 0, 1}, UpRight{0, -1, 1};
    static constexpr Hex Right{1, -1, 0}, DownRight{1, 0, -1}, DownLeft{0, 1, -1};
    static constexpr std::array<Hex, 6> Directions{Left, UpLeft, UpRight, Right, DownRight, DownLeft};

    static HexDir GetReflexHexByX(HexDir dir);
    static HexDir GetReflexHexByY(HexDir dir);
    static HexDir GetOppositeDir(HexDir dir);
};

}  // namespace Utils

template <>
struct std::hash<Utils::Hex> {
    std::size_t operator()(Utils::Hex hex) const noexcept {
        return static_cast<std::size_t>(hex.Z) * 1024 + static_cast<std::size_t>(hex.X);
    }
};
