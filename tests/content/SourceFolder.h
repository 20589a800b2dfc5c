/*
 * Gives a test an empty folder under the temporary directory and a Workshop that works in it, and
 * deletes the folder again afterwards. The path is made of the suite and test name, so two tests
 * do not share files.
 */
#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string_view>

#include "content/compiler/Workshop.h"

// A source folder of its own for each test, filled with the files that the test names.
class SourceFolder : public testing::Test {
protected:
    SourceFolder() : folder_(NameOfTest()), workshop_(folder_, folder_ / "cache") { std::filesystem::remove_all(folder_); }
    ~SourceFolder() override { std::filesystem::remove_all(folder_); }

    void Write(const std::filesystem::path& file, std::string_view text) {
        std::filesystem::create_directories((folder_ / file).parent_path());
        std::ofstream(folder_ / file) << text;
    }

    static std::filesystem::path NameOfTest() {
        const auto& test = *testing::UnitTest::GetInstance()->current_test_info();
        return std::filesystem::path(testing::TempDir()) / test.test_suite_name() / test.name();
    }

    // Has to stand before workshop_, because members are initialized in the order of their
    // declaration and the workshop takes this path.
    const std::filesystem::path folder_;
    Content::Workshop workshop_;
};
