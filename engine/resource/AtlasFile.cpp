/*
 * Turns the bytes of an atlas into pages and sprites and back, and fetches the pixels of a page
 * when asked. Read and Write go through the same fields in the same order, so a change to one of
 * them or to VisitNumbers changes the file format. A sprite that Read lets through lies on a page
 * that exists.
 */
#include "engine/resource/AtlasFile.h"

#include <fmt/format.h>

#include "engine/resource/ByteStream.h"

namespace Engine {
namespace {

constexpr std::size_t PageBytes = 2 * sizeof(std::int32_t);
// 68 bytes without the name, whose length and letters come on top. ReadCount needs only a lower
// bound, but it must follow the lists in VisitNumbers.
constexpr std::size_t SpriteBytes = 5 * sizeof(std::int32_t) + 12 * sizeof(float);

// One list of the numbers of a sprite, for reading and writing alike.
template <class Sprite, class Visit>
void VisitNumbers(Sprite& sprite, Visit visit) {
    visit(sprite.page, sprite.x, sprite.y, sprite.width, sprite.height);
    visit(sprite.size.x, sprite.size.y, sprite.part.x, sprite.part.y, sprite.part.width, sprite.part.height);
    visit(sprite.pivot.x, sprite.pivot.y);
    visit(sprite.border.left, sprite.border.bottom, sprite.border.right, sprite.border.top);
}

bool LiesOn(const AtlasFile::Page& page, const AtlasFile::Sprite& sprite) {
    // Subtracts instead of adding x and width, which could overflow in a damaged file. On a page
    // 256 wide, a sprite 64 wide may start at 192 at most.
    return sprite.x >= 0 && sprite.y >= 0 && sprite.width >= 0 && sprite.height >= 0 &&  //
           sprite.width <= page.width && sprite.x <= page.width - sprite.width && sprite.height <= page.height &&
           sprite.y <= page.height - sprite.height;
}

}  // namespace

AtlasFile AtlasFile::Read(const AssetBytes& source) {
    AtlasFile atlas;
    // Path and pack are kept for Pixels, so the atlas also keeps its pack alive.
    atlas.path_ = source.path;
    atlas.pack_ = source.pack;
    ByteReader reader(source.bytes);

    atlas.pages.resize(reader.ReadCount(PageBytes));
    for (Page& page : atlas.pages) {
        page.width = reader.Read<std::int32_t>();
        page.height = reader.Read<std::int32_t>();
    }
    atlas.sprites.resize(reader.ReadCount(SpriteBytes));
    for (Sprite& sprite : atlas.sprites) {
        sprite.name = reader.ReadText();
        VisitNumbers(sprite, [&](auto&... numbers) { ((numbers = reader.Read<std::decay_t<decltype(numbers)>>()), ...); });
        bool onPage = sprite.page >= 0 && static_cast<std::size_t>(sprite.page) < atlas.pages.size() &&
                      LiesOn(atlas.pages[static_cast<std::size_t>(sprite.page)], sprite);
        if (!onPage) throw std::runtime_error("a sprite lies outside its page");
    }
    return atlas;
}

std::vector<std::byte> AtlasFile::Write() const {
    ByteWriter writer;
    writer.Write<std::uint32_t>(static_cast<std::uint32_t>(pages.size()));
    for (const Page& page : pages) {
        writer.Write<std::int32_t>(page.width);
        writer.Write<std::int32_t>(page.height);
    }
    writer.Write<std::uint32_t>(static_cast<std::uint32_t>(sprites.size()));
    for (const Sprite& sprite : sprites) {
        writer.WriteText(sprite.name);
        VisitNumbers(sprite, [&](auto&... numbers) { (writer.Write<std::decay_t<decltype(numbers)>>(numbers), ...); });
    }
    return writer.Release();
}

AssetBytes AtlasFile::Pixels(std::size_t page) const {
    if (!pack_) throw std::runtime_error("it has no pixels");
    const std::string path = PagePath(path_, page);
    try {
        AssetBytes pixels = pack_->Read(path);
        const Page& size = pages.at(page);
        const auto count = static_cast<std::size_t>(size.width) * static_cast<std::size_t>(size.height);
        // At 4 bytes a pixel, a page of 256 by 128 must have 131072 bytes.
        if (pixels.bytes.size() != 4 * count) throw std::runtime_error("it has not as many pixels as it should");
        return pixels;
    } catch (const std::exception& error) {
        // Puts the path of the page before the reason, also before those thrown just above.
        throw std::runtime_error(fmt::format("{}: {}", path, error.what()));
    }
}

std::string AtlasFile::PagePath(std::string_view atlasPath, std::size_t page) { return fmt::format("{}/{}", atlasPath, page); }

}  // namespace Engine
