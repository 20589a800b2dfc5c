#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/Math.h"

namespace Engine {

// Rows from top to bottom. A colour picture has 4 bytes a pixel, red first,
// colour multiplied by alpha; a picture of distances, as letters use, has 1.
struct Pixels {
    int width = 0;
    int height = 0;
    std::span<const std::byte> bytes;
    std::shared_ptr<const void> owner;  // of the bytes
    int channels = 4;

    static Pixels Own(int width, int height, std::vector<std::byte> bytes);
};

// A picture on the graphics card. Its pixels are asked for when it is first
// drawn and let go once they are there, so textures can be made, and sprites cut
// from them, without a window. They are asked for again when they change, or when
// a larger window needs more of them. A load that throws gives one log line and an
// empty picture.
class Texture {
public:
    enum class Edge { Clamp, Repeat };

    Texture(int width, int height, std::function<Pixels()> load, Edge edge = Edge::Clamp);
    explicit Texture(Pixels pixels, Edge edge = Edge::Clamp);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return width_; }
    int Height() const { return height_; }
    bool HoldsDistances() const { return holdsDistances_; }
    // It has a pixel for every canvas unit, more than a small window can show.
    void SetSharp() { isSharp_ = true; }

    // The pixels have changed.
    void Refresh() { isCurrent_ = false; }
    // To the graphics card with one of the next pictures, whether something shows it or
    // not. While the game loads, so that no frame of it has to wait later.
    static void SendAhead(std::shared_ptr<Texture> texture) { ahead_.push_back(std::move(texture)); }
    static std::shared_ptr<Texture> TakeAhead();  // for the painter: one a picture, or none
    // Sends the pixels when needed. A sharp picture may be halved so many times to save memory.
    void Upload(int halvings);
    unsigned Name() const { return name_; }  // in OpenGL, once uploaded
    IntPair SizeSent() const { return room_; }

private:
    void MakeRoom(IntPair size, int levels, bool isColor);  // on the graphics card, and binds it

    int width_;
    int height_;
    Edge edge_;
    bool holdsDistances_ = false;
    bool isSharp_ = false;
    bool isCurrent_ = false;
    int halvings_ = 0;  // of what is there
    std::function<Pixels()> load_;
    unsigned name_ = 0;
    IntPair room_;  // what was asked for on the graphics card: halved, it may be less than the size
    static inline std::vector<std::shared_ptr<Texture>> ahead_;
};

using TextureRef = std::shared_ptr<Texture>;

}  // namespace Engine
