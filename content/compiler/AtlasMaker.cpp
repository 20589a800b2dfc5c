/*
 * Packs drawings into the pages of an atlas. Boxes go tallest first onto skylines, several page
 * widths are tried, and the cheapest arrangement wins. MakeAtlas stores the head and each page in
 * the workshop's cache under keys made from all the drawings, and renders only when one of them
 * has to be made. Pages are filled from the head, where sprites are found by name, which is why
 * names must be unique and sorted.
 */
#include "content/compiler/AtlasMaker.h"

#include <algorithm>
#include <cstring>
#include <map>
#include <numeric>
#include <optional>

#include "content/compiler/Problem.h"

namespace Content {
namespace {

using Engine::AtlasFile;

constexpr std::uint64_t AtlasVersion = 2;  // raise it when the same pictures would be packed in another way
constexpr int LargestPage = 2048;
constexpr int WorthAPage = 400'000;  // pixels
constexpr int Bleed = 2;             // the edge of each picture is repeated around it, so that a neighbour never shines in

// The upper outline of what is packed already. Each new box goes where it lies lowest.
class Skyline {
public:
    Skyline(int width, int height) : width_(width), height_(height), steps_{{0, 0, width}} {}

    struct Place {
        int x, y;
    };
    // Tries the left edge of each step. The strict comparison keeps the leftmost place when
    // several are equally low. If nothing fits, the outline stays as it was and the caller gets
    // nothing.
    std::optional<Place> Add(int width, int height) {
        std::optional<Place> best;
        for (std::size_t i = 0; i < steps_.size(); ++i) {
            int x = steps_[i].x;
            // Steps run from left to right, so all later ones would stick out too.
            if (x + width > width_) break;
            int y = Top(i, width);
            if (y + height <= height_ && (!best || y < best->y)) best = {x, y};
        }
        if (best) Cover(*best, width, height);
        return best;
    }

private:
    // Steps lie side by side without gaps and together span the whole width. Top and Cover rely on
    // that.
    struct Step {
        int x, y, width;
    };

    // A box rests on the highest step below it; the room under it is lost.
    int Top(std::size_t first, int width) const {
        int top = 0;
        int end = steps_[first].x + width;
        for (std::size_t i = first; i < steps_.size() && steps_[i].x < end; ++i) top = std::max(top, steps_[i].y);
        return top;
    }

    // place.x is the start of a step, as Add tries no other places. Steps wholly under the box
    // vanish, and one that reaches beyond it keeps its right part. On a flat outline 100 wide, a
    // box of 30 by 20 at 0 leaves {0, 20, 30} and {30, 0, 70}.
    void Cover(Place place, int width, int height) {
        std::vector<Step> steps;
        int end = place.x + width;
        for (const Step& step : steps_) {
            int stepEnd = step.x + step.width;
            if (step.x < place.x) steps.push_back(step);
            if (step.x == place.x) steps.push_back({place.x, place.y + height, width});
            if (stepEnd > end) steps.push_back({std::max(step.x, end), step.y, stepEnd - std::max(step.x, end)});
        }
        steps_ = std::move(steps);
    }

    int width_, height_;
    std::vector<Step> steps_;
};

using Pictures = std::vector<const Picture*>;

AtlasFile ArrangeOn(int pageWidth, const Pictures& pictures) {
    std::vector<std::size_t> order(pictures.size());
    std::iota(order.begin(), order.end(), 0);
    // Tallest first, the wider first among equals. The stable sort keeps the given order for the
    // rest, so the same pictures give the same atlas.
    std::ranges::stable_sort(order, std::greater(),
                             [&](std::size_t i) { return std::pair(pictures[i]->height, pictures[i]->width); });

    AtlasFile atlas;
    std::vector<Skyline> skylines;
    for (std::size_t i : order) {
        int width = pictures[i]->width + 2 * Bleed;
        int height = pictures[i]->height + 2 * Bleed;
        std::optional<Skyline::Place> place;
        std::size_t page = 0;
        // Starts again at the first page for each box, so small late ones can fill room that
        // earlier pages still have.
        while (true) {
            if (page == skylines.size()) {
                skylines.emplace_back(pageWidth, LargestPage);
                atlas.pages.push_back({pageWidth, 0});
            }
            if ((place = skylines[page].Add(width, height))) break;
            ++page;
        }
        AtlasFile::Sprite sprite = pictures[i]->info;
        sprite.page = static_cast<int>(page);
        // The sprite leaves out the repeated edge: a box at 0 holds its picture at 2.
        sprite.x = place->x + Bleed;
        sprite.y = place->y + Bleed;
        sprite.width = pictures[i]->width;
        sprite.height = pictures[i]->height;
        // A page is only as high as its lowest box reaches, not LargestPage.
        atlas.pages[page].height = std::max(atlas.pages[page].height, place->y + height);
        atlas.sprites.push_back(sprite);
    }
    return atlas;
}

// The page width that wastes least.
AtlasFile ArrangeTightly(const Pictures& pictures) {
    int widest = 0;
    for (const Picture* picture : pictures) widest = std::max(widest, picture->width + 2 * Bleed);
    std::optional<AtlasFile> best;
    // Pairs compare their first part first: fewer pages win, and pixels decide between equal
    // numbers of pages.
    auto cost = [](const AtlasFile& atlas) {
        long pixels = 0;
        for (const auto& page : atlas.pages) pixels += static_cast<long>(page.width) * page.height;
        return std::pair(atlas.pages.size(), pixels);
    };
    // A widest box of 300 tries 2048, 1024 and 512. On equal cost the wider page stays.
    for (int width = LargestPage; width >= std::max(widest, 64); width /= 2) {
        AtlasFile atlas = ArrangeOn(width, pictures);
        if (!best || cost(atlas) < cost(*best)) best = std::move(atlas);
    }
    return std::move(*best);
}

// A small window keeps sharp pictures at half their size, but only by whole pages: many soft ones get their own.
AtlasFile Arrange(const std::vector<Picture>& pictures) {
    Pictures sharp, soft;
    long sharpPixels = 0, softPixels = 0;
    for (const Picture& picture : pictures) {
        const bool isSoft = AtlasFile::IsSoft(picture.width, picture.info.part);
        (isSoft ? soft : sharp).push_back(&picture);
        (isSoft ? softPixels : sharpPixels) += static_cast<long>(picture.width) * picture.height;
    }
    // Both groups must be large enough. With 3,000,000 sharp and 100,000 soft pixels, all share
    // pages.
    const bool isWorthIt = std::min(sharpPixels, softPixels) >= WorthAPage;
    if (!isWorthIt) sharp.insert(sharp.end(), soft.begin(), soft.end());

    AtlasFile atlas = ArrangeTightly(sharp);
    if (isWorthIt) {
        AtlasFile others = ArrangeTightly(soft);
        // The soft pages were counted from 0. Behind three sharp pages, page 0 becomes 3. This
        // must happen before the pages are joined, which changes the size added here.
        for (AtlasFile::Sprite& sprite : others.sprites) sprite.page += static_cast<int>(atlas.pages.size());
        atlas.pages.insert(atlas.pages.end(), others.pages.begin(), others.pages.end());
        atlas.sprites.insert(atlas.sprites.end(), others.sprites.begin(), others.sprites.end());
    }
    // MakeAtlas looks sprites up with a binary search by name.
    std::ranges::sort(atlas.sprites, {}, &AtlasFile::Sprite::name);
    return atlas;
}

// Copies a picture of four bytes per pixel together with its repeated edge. Rows outside it are
// clamped, so -2 and -1 repeat row 0, and the inner loop repeats the first and last pixel of each
// row to the sides. ArrangeOn has reserved exactly this room.
void Draw(Bytes& page, int pageWidth, const AtlasFile::Sprite& sprite, const Picture& picture) {
    for (int y = -Bleed; y < sprite.height + Bleed; ++y) {
        int rowIndex = std::clamp(y, 0, sprite.height - 1);
        const std::byte* row = picture.pixels.data() + std::size_t{4} * static_cast<std::size_t>(rowIndex * sprite.width);
        std::byte* target = page.data() + std::size_t{4} * static_cast<std::size_t>((sprite.y + y) * pageWidth + sprite.x);
        std::memcpy(target, row, std::size_t{4} * static_cast<std::size_t>(sprite.width));
        for (int x = 1; x <= Bleed; ++x) {
            std::memcpy(target - 4 * x, row, 4);
            std::memcpy(target + 4 * (sprite.width + x - 1), row + 4 * (sprite.width - 1), 4);
        }
    }
}

void RefuseTwins(const std::vector<Drawing>& drawings) {
    std::map<std::string, const Drawing*> known;
    for (const Drawing& drawing : drawings) {
        auto [twin, fresh] = known.emplace(drawing.name, &drawing);
        if (!fresh)
            throw Problem(drawing.file, 0,
                          fmt::format("{} has a picture named {} too", twin->second->file.string(), drawing.name));
    }
}

}  // namespace

std::vector<PackedAsset> MakeAtlas(Workshop& workshop, const std::string& path, const std::vector<Drawing>& drawings) {
    RefuseTwins(drawings);
    Hash key = Hash().Add("atlas").Add(AtlasVersion);
    // One changed drawing gives a new key for the head and for all pages, as it may move every
    // other picture.
    for (const Drawing& drawing : drawings) key.Add(KeyOf(drawing).Text());

    // Rendered only when a picture of the atlas has changed.
    std::vector<Picture> pictures;
    // Shared by the head and the pages, so the pictures are rendered at most once per call. They
    // are taken over only when all have succeeded.
    auto render = [&] {
        if (!pictures.empty()) return;
        std::vector<Picture> rendered(drawings.size());
        bool good = workshop.ForEach(drawings.size(), [&](std::size_t i) { rendered[i] = Render(workshop, drawings[i]); });
        if (!good) throw Problem(path, 0, "not all of its pictures can be drawn");
        pictures = std::move(rendered);
    };

    Stored head = workshop.Cached(key, Workshop::Keep::Plain, [&] {
        render();
        return Arrange(pictures).Write();
    });
    // Read from the stored bytes even when just arranged, so a cached head and a new one take the
    // same path. It must come before head is moved away.
    AtlasFile atlas = AtlasFile::Read({path, head.bytes, nullptr, nullptr});

    std::vector<PackedAsset> packed(1 + atlas.pages.size());
    packed[0] = {path, std::move(head)};
    for (std::size_t page = 0; page < atlas.pages.size(); ++page) {
        // Works on a copy of the key, so each page adds its number to the same start.
        Stored pixels = workshop.Cached(Hash(key).Add(page), Workshop::Keep::Compressed, [&] {
            render();
            auto [width, height] = atlas.pages[page];
            Bytes bytes(std::size_t{4} * static_cast<std::size_t>(width * height));
            for (const Picture& picture : pictures) {
                // Finds an entry for each picture, because the head was arranged from the same
                // drawings.
                auto sprite = std::ranges::lower_bound(atlas.sprites, picture.info.name, {}, &AtlasFile::Sprite::name);
                if (sprite->page == static_cast<int>(page)) Draw(bytes, width, *sprite, picture);
            }
            return bytes;
        });
        packed[page + 1] = {AtlasFile::PagePath(path, page), std::move(pixels)};
    }
    return packed;
}

std::vector<PackedAsset> MakeRepeating(Workshop& workshop, const std::string& path, Drawing drawing) {
    drawing.keepsMargin = true;
    Picture picture = Render(workshop, drawing);
    AtlasFile atlas;
    // The page is exactly the picture, with no repeated edge around it, since a border would show
    // at each repetition.
    atlas.pages = {{picture.width, picture.height}};
    atlas.sprites = {picture.info};
    atlas.sprites[0].width = picture.width;
    atlas.sprites[0].height = picture.height;
    Bytes head = atlas.Write();
    // Taken before the move, after which head may be empty.
    std::size_t size = head.size();
    return {{path, {std::move(head), size}}, {AtlasFile::PagePath(path, 0), Engine::PackWriter::Compress(picture.pixels)}};
}

}  // namespace Content
