/*
 * Checks how texts of another language are measured against the English ones, and whether the
 * fonts can show them. Each test writes small text files into a source folder and packs them. A
 * missing translation is only told on stderr, a wrong one throws out of PackTexts, and a letter
 * without a font is added to the workshop's problems.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "content/compiler/Steps.h"
#include "engine/resource/TextTable.h"
#include "tests/content/SourceFolder.h"

using namespace Content;
using testing::HasSubstr;

class LanguageTest : public SourceFolder {};

TEST_F(LanguageTest, WhatALanguageLacksIsToldAndStaysEnglish) {
    Write("texts/en/level.txt", "1 = Level {0}\n3 = Play\n");
    Write("texts/de/level.txt", "3 = Spielen\n");
    Package package;
    testing::internal::CaptureStderr();
    PackTexts(workshop_, package);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "texts/de: shown in English: 1\n");

    package.Write(folder_ / "package");
    // Takes the first bundle it meets, whatever its name, and returns from inside the loop; the
    // end of the test is reached only when there is none.
    for (const auto& file : std::filesystem::directory_iterator(folder_ / "package/AssetBundle")) {
        if (file.path().extension() != ".bundle") continue;
        auto german = Engine::TextTable::Read(Engine::PackFile::Open(file.path())->Read("Locale/LanguageSource/de"));
        EXPECT_EQ(*german->Find("3"), "Spielen");
        EXPECT_EQ(*german->Find("1"), "Level {0}");
        return;
    }
    FAIL() << "no bundle";
}

TEST_F(LanguageTest, ATranslationFitsItsEnglishText) {
    Write("texts/en/level.txt", "1 = {0} of {1}\n");
    struct Case {
        const char* text;
        const char* problem;
    };
    for (const Case& each : {Case{"1 = {1} von {2}", "level.txt:1: error: not the values of the English \"{0} of {1}\""},
                             Case{"1 = {0 von {1}", "level.txt:1: error: braces hold"},
                             Case{"1 = {0 eins|#} von {1}", "level.txt:1: error: braces hold"},
                             Case{"1 = {0|eins|zwei|#} von {1}", "level.txt:1: error: braces hold"},
                             Case{"1 = {1|eins|#} von {0}\n2 = Neu", "level.txt:2: error: there is no English text 2"}}) {
        Write("texts/de/level.txt", each.text);
        Package package;
        try {
            PackTexts(workshop_, package);
            // Does not end the test, so the remaining cases still run and the message shows which
            // text got through.
            ADD_FAILURE() << each.text;
        } catch (const std::exception& problem) {
            EXPECT_THAT(problem.what(), HasSubstr(each.problem));
        }
    }
}

TEST_F(LanguageTest, ALetterThatNoFontHasIsTold) {
    Write("fonts.txt", "Text /usr/share/fonts/truetype/quicksand/Quicksand-Medium.ttf\n");
    Write("texts/de/fine.txt", "# \U0001F989\n1 = Süße Träume\n");
    Write("texts/de/owl.txt", "2 = Eule\n3 = Eule \U0001F989\n");
    Package package;
    PackFonts(workshop_, package);
    EXPECT_THAT(workshop_.Problems(),
                testing::ElementsAre("texts/de/owl.txt:2: error: no font of fonts.txt has \"\U0001F989\" (U+1F989)"));
}
