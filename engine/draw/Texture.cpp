#include "engine/draw/Texture.h"

#include <epoxy/gl.h>

#include "engine/base/Log.h"

namespace Engine {

Pixels Pixels::Own(int width, int height, std::vector<std::byte> bytes) {
    auto owner = std::make_shared<std::vector<std::byte>>(std::move(bytes));
    return {width, height, *owner, owner};
}

Texture::Texture(int width, int height, std::function<Pixels()> load, Edge edge)
    : width_(width), height_(height), edge_(edge), load_(std::move(load)) {}

Texture::Texture(Pixels pixels, Edge edge)
    : width_(pixels.width), height_(pixels.height), edge_(edge), holdsDistances_(pixels.channels == 1),
      load_([pixels = std::move(pixels)] { return pixels; }) {}

Texture::~Texture() {
    if (name_ != 0) glDeleteTextures(1, &name_);
}

unsigned Texture::Upload() {
    if (isCurrent_) return name_;
    isCurrent_ = true;

    Pixels pixels;
    try {
        pixels = load_();
    } catch (const std::exception& error) {
        LogError("A picture of {} x {} cannot be read: {}", width_, height_, error.what());
        static constexpr std::byte Nothing[4] = {};
        pixels = {1, 1, Nothing, nullptr};
    }
    // Distances change while letters are added, everything else never.
    if (pixels.channels == 4) load_ = nullptr;

    bool isNew = name_ == 0;
    if (isNew) glGenTextures(1, &name_);
    glBindTexture(GL_TEXTURE_2D, name_);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    GLenum format = pixels.channels == 1 ? GL_RED : GL_RGBA;
    if (!isNew) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, pixels.width, pixels.height, format, GL_UNSIGNED_BYTE, pixels.bytes.data());
        return name_;
    }
    glTexImage2D(GL_TEXTURE_2D, 0, pixels.channels == 1 ? GL_R8 : GL_RGBA8, pixels.width, pixels.height, 0, format,
                 GL_UNSIGNED_BYTE, pixels.bytes.data());
    GLint wrap = edge_ == Edge::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return name_;
}

}  // namespace Engine
