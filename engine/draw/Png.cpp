/*
 * Moves RGBA pictures between memory and PNG files through libpng's simplified API, and turns a
 * failure into an exception with the path and libpng's own message.
 */
#include "engine/draw/Png.h"

#include <fmt/format.h>
#include <png.h>

#include <stdexcept>

namespace Engine {

void WritePng(const std::string& path, const Pixels& pixels) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(pixels.width);
    image.height = static_cast<png_uint_32>(pixels.height);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    // A stride of 0 lets libpng take rows as packed, so the bytes must hold 4 for each pixel with
    // no gaps.
    if (!png_image_write_to_file(&image, path.c_str(), 0, pixels.bytes.data(), 0, nullptr)) {
        throw std::runtime_error(fmt::format("{} cannot be written: {}", path, image.message));
    }
}

Pixels ReadPng(const std::string& path) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_file(&image, path.c_str())) {
        throw std::runtime_error(fmt::format("{} cannot be read: {}", path, image.message));
    }
    // Set only now because opening the file fills in the format found there. libpng converts to
    // this one, so a 10 x 5 picture takes 200 bytes.
    image.format = PNG_FORMAT_RGBA;
    std::vector<std::byte> bytes(PNG_IMAGE_SIZE(image));
    if (!png_image_finish_read(&image, nullptr, bytes.data(), 0, nullptr)) {
        throw std::runtime_error(fmt::format("{} cannot be read: {}", path, image.message));
    }
    return Pixels::Own(static_cast<int>(image.width), static_cast<int>(image.height), std::move(bytes));
}

}  // namespace Engine
