/*
 * SVG drawings written by each test are turned into atlases, and single pixels, sizes and names of
 * the result are compared with values worked out by hand. An atlas takes the whole way: drawings
 * are read, packed into assets, written to a pack file and read back as the game's AtlasFile. The
 * last test stops earlier and looks at the message with which a bad drawing is refused.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "content/compiler/AtlasMaker.h"
#include "tests/content/SourceFolder.h"

using namespace Content;
using testing::HasSubstr;

namespace {

class PictureTest : public SourceFolder {
protected:
    // All assets that MakeAtlas returns go into the pack, though only the atlas itself is read
    // back here.
    Engine::AtlasFile Pack(const std::vector<Drawing>& drawings) {
        Engine::PackWriter writer;
        for (PackedAsset& asset : MakeAtlas(workshop_, "Atlas/Test.spriteatlas", drawings)) writer.Add(asset.path, asset.stored);
        writer.Write(folder_ / "test.pack");
        return Engine::AtlasFile::Read(Engine::PackFile::Open(folder_ / "test.pack")->Read("Atlas/Test.spriteatlas"));
    }
    std::vector<Drawing> Read(const char* file) { return ReadDrawings(workshop_, file); }
    // Reads and also renders, since a mistake may show in either step. Only the first problem is
    // returned, and "none" if there is none.
    std::string ProblemOf(const char* file) {
        try {
            for (const Drawing& drawing : Read(file)) Render(workshop_, drawing);
        } catch (const std::exception& problem) {
            return problem.what();
        }
        return "none";
    }
};

// The colour comes back as 0xRRGGBBAA, with the first byte on top. x and y count from the sprite's
// corner on the page, four bytes to a pixel. They may be negative or beyond the sprite to look at
// what surrounds it, but nothing checks that they stay on the page.
std::uint32_t PixelAt(const Engine::AtlasFile& atlas, const Engine::AtlasFile::Sprite& sprite, int x, int y) {
    auto pixels = atlas.Pixels(static_cast<std::size_t>(sprite.page));
    int width = atlas.pages[static_cast<std::size_t>(sprite.page)].width;
    const auto* at = pixels.bytes.data() + 4 * ((sprite.y + y) * width + sprite.x + x);
    return std::to_integer<std::uint32_t>(at[0]) << 24 | std::to_integer<std::uint32_t>(at[1]) << 16 |
           std::to_integer<std::uint32_t>(at[2]) << 8 | std::to_integer<std::uint32_t>(at[3]);
}

}  // namespace

TEST_F(PictureTest, AFamilyShareADrawingAndAPiece) {
    Write("Shared/Square.svg", "<svg><rect x='10' y='20' width='6' height='4' fill='#00f'/></svg>");
    // The two sprite lines make two sprites of one drawing, each with its own value for $color.
    // The included square brings its own colour and is the same in both.
    Write("Play/Tile.svg", R"(
        <?sprite TileRed color="#f00"?>
        <?sprite TileGreen color="#0f0"?>
        <svg xmlns="http://www.w3.org/2000/svg" width="40" height="30">
            <rect x="10" y="10" width="6" height="10" fill="$color"/><?include ../Shared/Square.svg?>
        </svg>)");
    auto atlas = Pack(Read("Play/Tile.svg"));
    ASSERT_EQ(atlas.sprites.size(), 2u);
    // TileGreen is written second but comes first in the atlas.
    const auto& green = atlas.sprites[0];
    EXPECT_EQ(green.name, "TileGreen");
    // The full 40 by 30 size is kept beside the cut part. Drawn are x 10 to 16 and y 10 to 24,
    // with the clear pixel 9 to 17 and 9 to 25. That is 8 by 16, and its lower edge lies 30 - 25 =
    // 5 above the bottom.
    EXPECT_EQ(green.size, Engine::Vec2(40, 30));
    // Cut to what is drawn and one clear pixel around it; measured from the lower left.
    EXPECT_EQ(green.part, Engine::Rect(9, 5, 8, 16));
    // Pixels are counted from the upper left of the part. Row 0 is the clear margin, row 1 is y 10
    // in the tile's own rectangle, and row 12 is y 21, inside the blue square.
    EXPECT_EQ(PixelAt(atlas, green, 0, 0), 0x00000000u);
    EXPECT_EQ(PixelAt(atlas, green, 1, 1), 0x00ff00ffu);
    EXPECT_EQ(PixelAt(atlas, green, 1, 12), 0x0000ffffu);
    EXPECT_EQ(PixelAt(atlas, atlas.sprites[1], 1, 1), 0xff0000ffu);
}

TEST_F(PictureTest, APuppetIsCutWhereItWasDrawn) {
    Write("Play/Owl.svg", R"svg(
        <svg xmlns="http://www.w3.org/2000/svg" width="100" height="80" viewBox="-50 -60 100 80" data-parts="yes">
            <defs><linearGradient id="blue"><stop stop-color="#00f"/></linearGradient></defs>
            <g id="wing"><rect x="-20" y="-10" width="10" height="5" fill="#f00"/></g>
            <g id="body"><rect x="0" y="0" width="10" height="10" fill="url(#blue)"/></g>
        </svg>)svg");
    auto atlas = Pack(Read("Play/Owl.svg"));
    ASSERT_EQ(atlas.sprites.size(), 2u);
    const auto& [body, wing] = std::tie(atlas.sprites[0], atlas.sprites[1]);
    EXPECT_EQ(body.name, "Owl/body");
    // The pivot is the origin of the viewBox: 50 of 100 from the left, and 60 of 80 from the top,
    // which is 0.25 from below.
    EXPECT_EQ(body.pivot, Engine::Vec2(0.5f, 0.25f));
    // In the picture the body covers x 50 to 60 and y 60 to 70. With the margin that is 49 to 61
    // and 59 to 71, and 80 - 71 = 9.
    EXPECT_EQ(body.part, Engine::Rect(49, 9, 12, 12));
    // The wing covers x 30 to 40 and y 50 to 55, so with the margin its lower edge is at 56, and
    // 80 - 56 = 24.
    EXPECT_EQ(wing.part, Engine::Rect(29, 24, 12, 7));
    // The gradient is defined outside the body's group, so cutting out a part must not lose what
    // the part refers to.
    EXPECT_EQ(PixelAt(atlas, body, 5, 5), 0x0000ffffu);
}

TEST_F(PictureTest, ARepeatingPictureFillsItsPage) {
    Write("Sky.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='64' height='32'><circle cx='32' cy='16' r='5'/></svg>");
    Engine::PackWriter writer;
    for (PackedAsset& asset : MakeRepeating(workshop_, "Sky.spriteatlas", Read("Sky.svg")[0]))
        writer.Add(asset.path, asset.stored);
    writer.Write(folder_ / "test.pack");
    auto atlas = Engine::AtlasFile::Read(Engine::PackFile::Open(folder_ / "test.pack")->Read("Sky.spriteatlas"));
    // The circle alone would be cut to about 12 pixels. A picture that repeats keeps its full size
    // and gets no border on its page, or there would be gaps between the copies.
    EXPECT_EQ(atlas.sprites.at(0).width, 64);
    EXPECT_EQ(atlas.pages.at(0).height, 32);
    EXPECT_EQ(PixelAt(atlas, atlas.sprites[0], 32, 16), 0x000000ffu);
}

// Packed side by side without overlapping, and each edge repeated around the picture.
TEST_F(PictureTest, ManyPicturesShareThePages) {
    std::vector<Drawing> drawings;
    for (int i = 0; i < 60; ++i) {
        // Widths run from 40 to at most 339 and heights from 30 to at most 429, in mixed order.
        // Box10 is 40 + 370 % 300 = 110 wide and 30 + 530 % 400 = 160 high.
        int width = 40 + i * 37 % 300, height = 30 + i * 53 % 400;
        drawings.push_back({fmt::format("Box{}", i), "Boxes.svg",
                            fmt::format("<svg xmlns='http://www.w3.org/2000/svg' width='{}' height='{}' data-border='4 8'>"
                                        "<rect width='999' height='999' fill='#{:02x}40ff'/></svg>",
                                        width, height, i * 4)});
    }
    auto atlas = Pack(drawings);
    ASSERT_EQ(atlas.sprites.size(), 60u);
    for (const auto& sprite : atlas.sprites) {
        // The number in the name gives the colour back: Box7 has red 7 * 4 = 0x1c, so 0x1c40ffff.
        // The highest, 59 * 4 = 236, still fits in two hex digits.
        auto color = static_cast<std::uint32_t>(std::stoi(sprite.name.substr(3)) * 4) << 24 | 0x0040ffffu;
        // -2 and width + 1 are both the second pixel outside the picture. A neighbour that came
        // too close would show its own colour there.
        for (int x : {-2, 0, sprite.width + 1}) {
            for (int y : {-2, 0, sprite.height + 1}) EXPECT_EQ(PixelAt(atlas, sprite, x, y), color) << sprite.name;
        }
        // Of data-border='4 8' the second number is the one for the top.
        EXPECT_EQ(sprite.border.top, 8);
    }
}

TEST_F(PictureTest, AMistakeNamesItsFileAndReason) {
    struct Case {
        const char* svg;
        const char* problem;
    };
    for (const Case& each :
         {Case{"<svg width='9' height='9'>\n\n<g></svg>", "Bad.svg:3: error"},
          Case{"<svg xmlns='http://www.w3.org/2000/svg' height='9'/>", "needs a width and a height"},
          Case{"<?sprite A?><svg width='9' height='9' fill='$base'/>", "gives a value to $base"},
          Case{"<svg width='9' height='9'><?include Lost.svg?></svg>", "Bad.svg:1: error: there is no Lost.svg"},
          Case{"<svg width='9' height='9'>\n<?include Bad.svg?></svg>", "Bad.svg:2: error: Bad.svg includes itself"},
          Case{"<svg width='9' height='9'>\n<g fill='url(#glow)'/></svg>", "Bad.svg:2: error: nothing has the id glow"},
          Case{"<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'><image href='a.png'/></svg>", "nothing of Bad can"},
          Case{"<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9' data-border='5'/>", "wider than the picture"}}) {
        // Every case overwrites the same file while workshop_ lives on, so the text must be read
        // anew each time.
        Write("Bad.svg", each.svg);
        EXPECT_THAT(ProblemOf("Bad.svg"), HasSubstr(each.problem));
    }
}
