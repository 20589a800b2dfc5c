/*
 * Checks what the engine keeps on disk, together with the reading of UTF-8 text and version
 * numbers. FilesTest gives each test an empty data folder and reloads the preferences, so nothing
 * set by an earlier test remains in memory. Calling Reload in the middle of a test stands for a
 * new start of the game: what is found afterwards has come from the file.
 */
#include <gmock/gmock.h>
#include <sys/stat.h>

#include <filesystem>

#include "engine/base/Unicode.h"
#include "engine/base/Version.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"

using namespace Engine;
using testing::HasSubstr;

namespace {

class FilesTest : public testing::Test {
protected:
    FilesTest() {
        std::filesystem::remove_all(folder_);
        Files::SetDataDirectory(folder_);
        Preferences::Reload();
    }
    ~FilesTest() override { std::filesystem::remove_all(folder_); }

    std::string folder_ = testing::TempDir() + "FilesTest";
};

}  // namespace

TEST_F(FilesTest, AFailedWriteLeavesTheOldFileAndSaysWhy) {
    std::string path = Files::InData("a/b");
    Files::Write(path, "old");
    // Write puts the text into a ".new" file first. With a folder of that name it fails there,
    // before the old file is touched.
    std::filesystem::create_directory(path + ".new");  // in the way of the unfinished file
    try {
        Files::Write(path, "new");
        FAIL();
    } catch (const FileError& error) {
        EXPECT_THAT(error.what(), HasSubstr(path));
    }
    EXPECT_EQ(Files::Read(path), "old");
    EXPECT_THROW(Files::Read(Files::InData("a")), FileError);
    EXPECT_THROW(Files::Read(Files::InData("none")), FileError);
}

TEST_F(FilesTest, PreferencesOutliveTheRun) {
    Preferences::SetInt("level", 7);
    Preferences::SetText("name", "Zoë");
    Preferences::SetText("gone", "x");
    Preferences::Remove("gone");
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("level"), 7);
    EXPECT_EQ(Preferences::GetText("name"), "Zoë");
    EXPECT_FALSE(Preferences::Has("gone"));
    // The entry holds text that is no number, so the fallback is returned.
    EXPECT_EQ(Preferences::GetInt("name", 3), 3);
}

TEST_F(FilesTest, SecretsLieEncryptedOnTheDisk) {
    Preferences::SetText("token", "plain from an older version");
    EXPECT_EQ(Preferences::GetText("token"), "plain from an older version");
    Preferences::SetSecret("token", "tok-123");
    Preferences::Reload();
    // GetText reads plain and encrypted entries alike; callers need not know which one they have.
    EXPECT_EQ(Preferences::GetText("token"), "tok-123");
    EXPECT_THAT(Files::Read(Files::InData("Preferences")), Not(HasSubstr("tok-123")));

    Files::Write(Files::InData("InstallationKey"), std::string(32, 'k'));  // of another installation
    // The key is taken from the file again without a Reload. A value it cannot decrypt counts as
    // absent and does not throw.
    EXPECT_EQ(Preferences::GetText("token", "none"), "none");
}

TEST(Unicode, CountsUnitsAndReplacesWhatIsBroken) {
    // One unit each for the first two letters and a surrogate pair for the third.
    EXPECT_EQ(ToUtf16("a冠🫧").size(), 4u);
    EXPECT_EQ(ToUtf8(ToUtf16("a冠🫧")), "a冠🫧");
    // In turn: a byte that UTF-8 never uses, an overlong zero, a letter cut short, an encoded
    // surrogate, and a value above U+10FFFF.
    for (const char* broken : {"\xFF", "\xC0\x80", "\xE5\x86", "\xED\xA0\x80", "\xF4\x90\x80\x80"}) {
        EXPECT_EQ(ToUtf16(broken).front(), 0xFFFD) << broken;
    }
    EXPECT_EQ(ToUtf8(std::u16string(1, 0xD83E)), "\uFFFD");
}

TEST(Version, ComparesFromTheLeft) {
    auto version = [](const char* text) { return Version::Parse(text).value(); };
    // A part that is absent ranks below a zero. Parts compare as numbers, so 10 comes after 2.
    EXPECT_LT(version("1.2"), version("1.2.0"));
    EXPECT_LT(version("1.2.0"), version("1.10.0"));
    EXPECT_EQ(version("1.2.3.4").Text(), "1.2.3.4");
    // Two to four parts are accepted, without signs, and each has to fit its number type.
    for (const char* none : {"", "1", "1.", "1.x", "1.2.3.4.5", "-1.2", "99999999999.1"})
        EXPECT_FALSE(Version::Parse(none)) << none;
}
