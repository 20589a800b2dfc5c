#include "engine/resource/AtlasFile.h"

#include "engine/resource/ByteStream.h"

namespace Engine {
namespace {

constexpr std::size_t SmallestPage = 8;
constexpr std::size_t SmallestSprite = 4 + 5 * 4 + 12 * 4;

template <class... Floats>
void ReadFloats(ByteReader& reader, Floats&... values) {
    ((values = reader.Read<float>()), ...);
}
template <class... Floats>
void WriteFloats(ByteWriter& writer, Floats... values) {
    (writer.Write<float>(values), ...);
}

}  // namespace

AtlasFile AtlasFile::Read(const AssetBytes& source) {
    AtlasFile atlas;
    atlas.owner = source.owner;
    ByteReader reader(source.bytes);

    atlas.pages.resize(reader.ReadCount(SmallestPage));
    for (Page& page : atlas.pages) {
        page.width = reader.Read<std::uint16_t>();
        page.height = reader.Read<std::uint16_t>();
        page.pixels = reader.Take(std::size_t{4} * page.width * page.height);
    }
    atlas.sprites.resize(reader.ReadCount(SmallestSprite));
    for (Sprite& sprite : atlas.sprites) {
        sprite.name = reader.ReadText();
        for (int* value : {&sprite.page, &sprite.x, &sprite.y, &sprite.width, &sprite.height}) *value = reader.Read<std::int32_t>();
        ReadFloats(reader, sprite.size.x, sprite.size.y, sprite.part.x, sprite.part.y, sprite.part.width, sprite.part.height,
                   sprite.pivot.x, sprite.pivot.y);
        ReadFloats(reader, sprite.border.left, sprite.border.bottom, sprite.border.right, sprite.border.top);

        bool onPage = sprite.page >= 0 && static_cast<std::size_t>(sprite.page) < atlas.pages.size();
        if (!onPage) throw std::runtime_error("a sprite lies on no page");
        const Page& page = atlas.pages[static_cast<std::size_t>(sprite.page)];
        bool inside = sprite.x >= 0 && sprite.width >= 0 && sprite.width <= page.width && sprite.x <= page.width - sprite.width &&
                      sprite.y >= 0 && sprite.height >= 0 && sprite.height <= page.height && sprite.y <= page.height - sprite.height;
        if (!inside) throw std::runtime_error("a sprite lies outside its page");
    }
    return atlas;
}

std::vector<std::byte> AtlasFile::Write() const {
    ByteWriter writer;
    writer.Write<std::uint32_t>(static_cast<std::uint32_t>(pages.size()));
    for (const Page& page : pages) {
        writer.Write<std::uint16_t>(static_cast<std::uint16_t>(page.width));
        writer.Write<std::uint16_t>(static_cast<std::uint16_t>(page.height));
        writer.Put(page.pixels);
    }
    writer.Write<std::uint32_t>(static_cast<std::uint32_t>(sprites.size()));
    for (const Sprite& sprite : sprites) {
        writer.WriteText(sprite.name);
        for (int value : {sprite.page, sprite.x, sprite.y, sprite.width, sprite.height}) writer.Write<std::int32_t>(value);
        WriteFloats(writer, sprite.size.x, sprite.size.y, sprite.part.x, sprite.part.y, sprite.part.width, sprite.part.height,
                    sprite.pivot.x, sprite.pivot.y);
        WriteFloats(writer, sprite.border.left, sprite.border.bottom, sprite.border.right, sprite.border.top);
    }
    return writer.Release();
}

}  // namespace Engine
