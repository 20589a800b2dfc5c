/*
 * Brings pictures to the graphics card through OpenGL. Upload decides whether anything must be
 * sent, calls the load function, halves the result as often as asked, lets MakeRoom allocate and
 * bind the texture, and fills its levels from the largest down. What was sent is remembered, so
 * further calls do nothing until Refresh or until fewer halvings are wanted. Uploading needs a
 * current OpenGL context, and so does destroying a texture that was uploaded.
 */
#include "engine/draw/Texture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstdint>

#include "engine/base/Log.h"
#include "engine/base/SlowWork.h"

namespace Engine {
namespace {

constexpr int SmallestLevel = 2;  // pictures stay smooth down to a quarter of their size

// Four pixels become one.
Pixels Halve(const Pixels& from) {
    // Picks every second channel, which leaves 8 free bits above each. Four pixels can then be
    // added at once without one channel spilling into the next, as the highest sum is 4 * 255 + 2
    // = 1022.
    constexpr std::uint32_t Even = 0x00FF00FF;
    // An odd last row or column is left out: 5 pixels become 2.
    int width = from.width / 2, height = from.height / 2;
    std::vector<std::byte> bytes(static_cast<std::size_t>(width * height) * 4);
    auto* into = reinterpret_cast<std::uint32_t*>(bytes.data());
    for (int y = 0; y < height; ++y) {
        const auto* upper =
            reinterpret_cast<const std::uint32_t*>(from.bytes.data()) + static_cast<std::ptrdiff_t>(2 * y) * from.width;
        const std::uint32_t* lower = upper + from.width;
        for (int x = 0; x < width; ++x) {
            std::uint32_t a = upper[2 * x], b = upper[2 * x + 1], c = lower[2 * x], d = lower[2 * x + 1];
            // The 2 added to each channel rounds to the nearest: 255, 255, 0 and 0 give 512, and a
            // quarter of that is 128.
            std::uint32_t even = (a & Even) + (b & Even) + (c & Even) + (d & Even) + 0x00020002;
            std::uint32_t odd = (a >> 8 & Even) + (b >> 8 & Even) + (c >> 8 & Even) + (d >> 8 & Even) + 0x00020002;
            *into++ = (even >> 2 & Even) | (odd >> 2 & Even) << 8;
        }
    }
    return Pixels::Own(width, height, std::move(bytes));
}

// Halvings already done count against the levels: a large picture gets 3 levels unhalved and 1
// after two halvings. A short side ends the chain early, so 3 x 100 gets 2.
int LevelsOf(const Pixels& pixels, int halvings) {
    int levels = 1;
    while (levels <= SmallestLevel - halvings && std::min(pixels.width, pixels.height) >> levels > 0) ++levels;
    return levels;
}

}  // namespace

// The span points into the vector held by owner, so the bytes live as long as any copy of the
// result.
Pixels Pixels::Own(int width, int height, std::vector<std::byte> bytes) {
    auto owner = std::make_shared<std::vector<std::byte>>(std::move(bytes));
    return {width, height, *owner, owner};
}

Texture::Texture(int width, int height, std::function<Pixels()> load, Edge edge)
    : width_(width), height_(height), edge_(edge), load_(std::move(load)) {}

// Members are initialised in the order of the class, so load_ takes the pixels after the others
// have read them. It keeps them for later uploads.
Texture::Texture(Pixels pixels, Edge edge)
    : width_(pixels.width),
      height_(pixels.height),
      edge_(edge),
      holdsDistances_(pixels.channels == 1),
      load_([pixels = std::move(pixels)] { return pixels; }) {}

Texture::~Texture() {
    if (name_ != 0) glDeleteTextures(1, &name_);
}

// The last one sent ahead comes out first.
std::shared_ptr<Texture> Texture::TakeAhead() {
    if (ahead_.empty()) return nullptr;
    auto texture = std::move(ahead_.back());
    ahead_.pop_back();
    return texture;
}

void Texture::Upload(int halvings) {
    if (!isSharp_) halvings = 0;
    // More detail than asked for is good enough: after an upload with 1 halving, a call with 2
    // returns here and a call with 0 loads again.
    if (isCurrent_ && halvings >= halvings_) return;
    // Set before loading, so a load that throws is not repeated on every call.
    isCurrent_ = true;
    halvings_ = halvings;

    Pixels pixels;
    try {
        pixels = load_();
    } catch (const std::exception& error) {
        LogError("A picture of {} x {} cannot be read: {}", width_, height_, error.what());
        // Static because these pixels have no owner to keep the bytes alive.
        static constexpr std::byte Nothing[4] = {};
        pixels = {1, 1, Nothing, nullptr};
        halvings_ = 0;
    }
    for (int i = 0; i < halvings_; ++i) pixels = Halve(pixels);

    // Rows are packed. The default alignment of 4 would misread pictures of one byte a pixel whose
    // width is no multiple of 4.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    const bool isColor = pixels.channels == 4;
    const int levels = isColor ? LevelsOf(pixels, halvings_) : 1;
    MakeRoom({pixels.width, pixels.height}, levels, isColor);
    for (int level = 0; level < levels; ++level) {
        if (level > 0) pixels = Halve(pixels);
        glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, pixels.width, pixels.height, isColor ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE,
                        pixels.bytes.data());
    }
}

// Said once for all levels: a driver that has to guess how many will come keeps every picture twice.
void Texture::MakeRoom(IntPair size, int levels, bool isColor) {
    if (name_ != 0 && room_ == size) {
        glBindTexture(GL_TEXTURE_2D, name_);
        return;
    }
    if (name_ == 0) OnSlowWork(fmt::format("a texture of {} x {}", width_, height_));
    // Storage from glTexStorage2D cannot change its size, so another size needs a new texture, and
    // Name() may differ after an upload. Deleting 0 does nothing.
    glDeleteTextures(1, &name_);
    room_ = size;
    glGenTextures(1, &name_);
    glBindTexture(GL_TEXTURE_2D, name_);
    glTexStorage2D(GL_TEXTURE_2D, levels, isColor ? GL_RGBA8 : GL_R8, size.x, size.y);
    const GLint wrap = edge_ == Edge::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, isColor ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
}

}  // namespace Engine
