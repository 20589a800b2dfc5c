/*
 * The content tools are started as separate programs through the shell, and their exit status,
 * error output and pictures are checked. Run works inside the test's own folder, so files that a
 * command names are the ones the test wrote or will read. The last test starts no program: it asks
 * the package directly which names lead nowhere.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <set>

#include "content/compiler/Steps.h"
#include "engine/draw/Png.h"
#include "engine/files/Files.h"
#include "tests/content/SourceFolder.h"

using testing::HasSubstr;

namespace {

// Starts the programs of content/tools.
class ToolTest : public SourceFolder {
protected:
    bool Run(const std::string& command) {
        // Creates the folder, which the cd below needs, and empties what the last command said.
        Write("said", "");
        // The command begins with the name of the tool, which is looked up in the content folder
        // beside the package. Only the error output goes to the file "said"; status 0 counts as
        // success.
        return std::system(
                   fmt::format("cd '{}' && '{}'/content/{} 2> said", folder_.string(), Engine::Files::InPackage(".."), command)
                       .c_str()) == 0;
    }
    std::string Said() { return workshop_.Read("said"); }

    // Of one row of the picture at most. What lies behind everything has a few.
    std::size_t MostColors(const char* file) const {
        Engine::Pixels picture = Engine::ReadPng(folder_ / file);
        // Reads the four bytes of a pixel as one number, which is enough to tell colours apart.
        const auto* row = reinterpret_cast<const std::uint32_t*>(picture.bytes.data());
        std::size_t most = 0;
        for (int y = 0; y < picture.height; ++y, row += picture.width)
            most = std::max(most, std::set(row, row + picture.width).size());
        return most;
    }
};

}  // namespace

TEST_F(ToolTest, TheSheetDrawsEveryKindOfContent) {
    // A background alone stays far below 50 colours in a row, so the limit shows that something
    // was really drawn, not just that a file was made.
    for (std::string what : {"atlas Effects", "puppet Coin", "clip PfxBomb", "particles StarBurst", "effect BombBoomPfx",
                             "template Prefab/UI/ConfirmExitUI"}) {
        ASSERT_TRUE(Run("sheet " + what + " out.png")) << Said();
        EXPECT_GT(MostColors("out.png"), 50u) << what;
    }
    EXPECT_FALSE(Run("sheet puppet Nobody out.png"));
    EXPECT_THAT(Said(), HasSubstr("there is no Motion/Nobody"));
}

TEST_F(ToolTest, TheProofreaderNamesEveryMistake) {
    Write("particles/Snow.particles", "<particles life='1'\n  darg='2'/>");
    Write("motion/Bad.clip", "<clip>\n<keys x='0: 1'/>\n<keys y='0: 1 Liner'/></clip>");
    // Has no fault of its own. 'Lost' becomes a mistake only in Pop.xml, which plays this clip and
    // has no node of that name.
    Write("motion/Jump.clip", "<clip><keys node='Lost' x='0: 1'/></clip>");
    Write("motion/Owl.skeleton", "<skeleton drawing='Atlas/Play:Owl'>\n<part name='eye' on='head'/></skeleton>");
    // Likewise fine alone, but it has no animation "fly", which Pop.xml asks for.
    Write("motion/Bat.skeleton", "<skeleton drawing='Atlas/Play:Bat'/>");
    Write("templates/Pop.xml", R"(<Node>
        <ClipPlayer clips="Motion/Jump" sped="2"/>
        <SkeletonPlayer skeleton="Motion/Bat" animation="fly"/></Node>)");
    // The texts are packed in spite of their mistakes; the proofreader then reads the written
    // pack.
    Content::Package package;
    Content::PackWrittenFiles(workshop_, package);
    package.Write(folder_ / "package");

    EXPECT_FALSE(Run("proofread package/BuiltIn.pack"));
    for (const char* mistake : {"Snow.particles: line 2: <particles> has no 'darg'", "Bad.clip: line 3: there is no ease 'Liner'",
                                "Owl.skeleton: line 2: there is no part 'head'", "Pop.xml, line 2, ClipPlayer: it has no member",
                                "Pop.xml: the clip Jump moves 'Lost'", "Pop.xml: no animation 'fly'"}) {
        EXPECT_THAT(Said(), HasSubstr(mistake));
    }
}

TEST_F(ToolTest, WhatIsNamedMustExist) {
    // The sound is named by a number inside an event, the clips by a list of paths. Motion/Jump
    // exists and must not be reported; Motion/Lost must be.
    Write("motion/Jump.clip", "<clip>\n<event call='PlaySfx' number='530'/></clip>");
    Write("templates/Pop.xml", "<Node>\n<ClipPlayer clips='Motion/Jump, Motion/Lost'/></Node>");
    Content::Package package;
    Content::PackWrittenFiles(workshop_, package);
    std::vector<std::string> missing;
    for (const auto& problem : package.Names().Missing()) missing.push_back(problem.what());
    // The order is checked too: the template's problem comes before the clip's.
    EXPECT_THAT(missing, testing::ElementsAre("templates/Pop.xml:2: error: there is no Motion/Lost",
                                              "motion/Jump.clip:2: error: there is no sound 530"));
}
