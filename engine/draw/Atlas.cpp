/*
 * Turns an atlas file into sprites that share one texture per page, and finds them again by name.
 * Read sets up the textures with a callback for their pixels, makes the sprites and then judges
 * each page as a whole. FromText takes "path:sprite" apart and goes through At for the atlas and
 * Find for the sprite.
 */
#include "engine/draw/Atlas.h"

#include <algorithm>
#include <set>

#include "engine/resource/Resources.h"

namespace Engine {
namespace {

Pixels ReadPage(const AtlasFile& file, std::size_t page) {
    AssetBytes bytes = file.Pixels(page);
    return {file.pages[page].width, file.pages[page].height, bytes.bytes, bytes.owner};
}

Sprite MakeSprite(const AtlasFile::Sprite& from, const TextureRef& page) {
    Sprite sprite;
    sprite.name = from.name;
    sprite.texture = page;
    sprite.size = from.size;
    sprite.pivot = from.pivot;
    sprite.border = {from.border.left, from.border.bottom, from.border.right, from.border.top};
    sprite.drawn = from.part;
    auto width = static_cast<float>(page->Width()), height = static_cast<float>(page->Height());
    // From pixels to parts of the page: x = 256 on a page 1024 wide becomes 0.25.
    sprite.area = {static_cast<float>(from.x) / width, static_cast<float>(from.y) / height,
                   static_cast<float>(from.width) / width, static_cast<float>(from.height) / height};
    return sprite;
}

// One picture that fills its only page repeats beyond its edges.
Texture::Edge EdgeOf(const AtlasFile& file) {
    bool repeats = file.pages.size() == 1 && file.sprites.size() == 1 && file.sprites[0].width == file.pages[0].width &&
                   file.sprites[0].height == file.pages[0].height;
    return repeats ? Texture::Edge::Repeat : Texture::Edge::Clamp;
}

}  // namespace

// A page counts as sharp when at most a fifth of it is soft already.
std::shared_ptr<Atlas> Atlas::Read(const AssetBytes& source) {
    auto file = std::make_shared<const AtlasFile>(AtlasFile::Read(source));
    std::vector<TextureRef> pages;
    for (std::size_t page = 0; page < file->pages.size(); ++page) {
        // The callback holds a share of the file, which therefore outlives this function for as
        // long as the callback does.
        pages.push_back(std::make_shared<Texture>(
            file->pages[page].width, file->pages[page].height, [file, page] { return ReadPage(*file, page); }, EdgeOf(*file)));
    }
    auto atlas = std::make_shared<Atlas>();
    atlas->sprites_.reserve(file->sprites.size());
    std::vector<float> softness(pages.size());
    for (const AtlasFile::Sprite& sprite : file->sprites) {
        auto page = static_cast<std::size_t>(sprite.page);
        atlas->sprites_.push_back(MakeSprite(sprite, pages[page]));
        float area = static_cast<float>(sprite.width) * static_cast<float>(sprite.height);
        // The sum falls below 0 when the soft area is less than a quarter of the rest: 90 soft and
        // 410 other give 90 - 102.5 = -12.5.
        softness[page] += AtlasFile::IsSoft(sprite.width, sprite.part) ? area : -area / 4;
    }
    for (std::size_t page = 0; page < pages.size(); ++page) {
        if (softness[page] < 0) pages[page]->SetSharp();
    }
    return atlas;
}

std::shared_ptr<Atlas> Atlas::At(std::string_view path) {
    auto atlas = Resources::Load<Atlas>(path);
    // A path without a slash is passed on whole, since npos + 1 is 0.
    if (!atlas && OnMissing) atlas = OnMissing(path.substr(path.rfind('/') + 1));
    return atlas ? atlas : Resources::Need<Atlas>(path);
}

bool FromText(std::string_view text, SpriteRef& sprite) {
    std::size_t colon = text.rfind(':');
    if (text.empty()) return sprite = nullptr, true;
    // The last colon counts, so the path may contain others. On this failure the sprite keeps its
    // old value.
    if (colon == text.npos || colon == 0) return false;
    auto atlas = Atlas::At(text.substr(0, colon));
    sprite = atlas ? atlas->Find(text.substr(colon + 1)) : nullptr;
    return sprite || !atlas;  // a lost atlas has been reported, not each of its sprites
}

void Atlas::SendAhead() const {
    // Many sprites share a page; the set sends each page once.
    std::set<TextureRef> pages;
    for (const Sprite& sprite : sprites_) pages.insert(sprite.texture);
    for (const TextureRef& page : pages) Texture::SendAhead(page);
}

SpriteRef Atlas::Find(std::string_view name) const {
    // The search needs the sprites sorted by name. Read keeps the order in which AtlasFile lists
    // them.
    auto found = std::lower_bound(sprites_.begin(), sprites_.end(), name,
                                  [](const Sprite& sprite, std::string_view name) { return sprite.name < name; });
    if (found == sprites_.end() || found->name != name) return nullptr;
    // The sprite lies inside the atlas, so the atlas goes along. It must be owned by a shared_ptr,
    // or shared_from_this throws.
    return {shared_from_this(), &*found};
}

}  // namespace Engine
