/*
 * Packs are written to a temporary file by PackWriter and read back, first through PackFile, which
 * gives plain bytes, then through AssetPack, which makes typed assets of them and shares them. The
 * tests take their pack from WrittenPack, so the paths and contents they expect are the ones added
 * there. Damage is tried on a copy with another name.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/resource/AssetPack.h"
#include "engine/resource/PackFile.h"
#include "engine/resource/RawBytes.h"
#include "engine/text/Font.h"

using namespace Engine;

namespace {

// The result is a copy that owns its bytes, so a temporary string may be passed in.
std::vector<std::byte> Bytes(std::string_view text) {
    auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
}

// Covers three ways an entry can be stored: plain, compressed and empty. The file name is the same
// on each call, so a later call overwrites the earlier pack.
std::string WrittenPack() {
    PackWriter writer;
    writer.Add("Config/Core/config.bytes", Bytes("tables"));
    writer.Add("Atlas/Play.spriteatlas", PackWriter::Compress(Bytes(std::string(10000, 'x'))));
    writer.Add("Empty.bytes", Bytes(""));
    std::string file = testing::TempDir() + "written.pack";
    writer.Write(file);
    return file;
}

std::string Content(const std::string& file) {
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

}  // namespace

TEST(PackFile, GivesBackWhatWasPacked) {
    auto pack = PackFile::Open(WrittenPack());
    EXPECT_EQ(pack->Read("Config/Core/config.bytes").Text(), "tables");
    EXPECT_EQ(pack->Read("Atlas/Play.spriteatlas").Text(), std::string(10000, 'x'));
    EXPECT_EQ(pack->Read("Empty.bytes").Text(), "");
    EXPECT_FALSE(pack->Has("Config/Core/config"));
}

// Cut anywhere, or with any byte of its head changed, a pack is refused or read
// within its bounds; the sanitizers watch over the latter.
TEST(PackFile, SurvivesEveryDamage) {
    std::string good = Content(WrittenPack());
    std::string file = testing::TempDir() + "damaged.pack";
    // True means that the pack opened and each path it lists could be read. A refusal has to come
    // as a std::exception; anything else ends the test program.
    auto readAll = [&](const std::string& content) {
        std::ofstream(file, std::ios::binary | std::ios::trunc) << content;
        try {
            auto pack = PackFile::Open(file);
            for (auto path : pack->Paths()) pack->Read(path);
            return true;
        } catch (const std::exception&) {
            return false;
        }
    };
    ASSERT_TRUE(readAll(good));
    for (std::size_t size = 0; size < good.size(); size += 3) EXPECT_FALSE(readAll(good.substr(0, size))) << size;
    for (std::size_t i = 0; i < good.size(); ++i) {
        std::string bad = good;
        // Flipping all eight bits makes sure that the byte differs from before. The result is not
        // looked at, since either outcome is allowed.
        bad[i] = static_cast<char>(bad[i] ^ 0xff);
        readAll(bad);
    }
}

TEST(AssetPack, SharesAnAssetUntilItIsReleased) {
    auto pack = AssetPack::Open(WrittenPack());
    auto first = pack->Load<RawBytes>("Config/Core/config.bytes");
    EXPECT_EQ(pack->Load<RawBytes>("Config/Core/config.bytes"), first);

    pack->ReleaseUnused();
    EXPECT_EQ(pack->Load<RawBytes>("Config/Core/config.bytes"), first);
    // Release makes the pack forget the asset although first still holds it. Because first keeps
    // the old object alive, the new one cannot get the same address, and the comparison below
    // means something.
    pack->Release(first.get());
    EXPECT_NE(pack->Load<RawBytes>("Config/Core/config.bytes"), first);

    EXPECT_EQ(pack->Load<RawBytes>("Config/Missing.bytes"), nullptr);
    pack = nullptr;
    EXPECT_EQ(first->Text(), "tables");
}

TEST(AssetPack, ReportsADamagedAssetOnceByItsName) {
    auto pack = AssetPack::Open(WrittenPack());
    std::vector<std::string> lines;
    int listener = AddLogListener([&](const LogLine& line) { lines.push_back(line.text); });

    // "tables" is there but cannot be read as a font. The failure has to be remembered through
    // ReleaseUnused, or the second Load would add a second line.
    EXPECT_EQ(pack->Load<Font>("Config/Core/config.bytes"), nullptr);
    pack->ReleaseUnused();
    EXPECT_EQ(pack->Load<Font>("Config/Core/config.bytes"), nullptr);

    RemoveLogListener(listener);
    EXPECT_EQ(lines, std::vector<std::string>{"Config/Core/config.bytes: it is no font"});
}
