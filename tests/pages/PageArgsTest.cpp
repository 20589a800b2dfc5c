/*
 * Reads page arguments by index and type: one that is missing or null gives the default silently,
 * one of another type gives the default and a log line.
 */
#include "tests/pages/PagesTest.h"

class PageArgsTest : public PagesTest {};

TEST_F(PageArgsTest, OnlyAWrongKindOfArgumentIsAMistake) {
    int calls = 0;
    UI::PageArgs args{7, nullptr, "words", [&] { ++calls; }};
    EXPECT_EQ(args.Get<int>(0), 7);
    EXPECT_EQ(args.Get<int>(1, 5), 5);  // left out
    EXPECT_EQ(args.Get<std::string>(2), "words");
    args.Get<UI::Action>(3)();
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(args.Get<int>(9, 3), 3);  // there is none
    EXPECT_THAT(TakeLines(), testing::IsEmpty());

    // The int 7 is not converted to 7.0.
    EXPECT_EQ(args.Get<float>(0, 1.5f), 1.5f);
    EXPECT_THAT(TakeLines(),
                testing::ElementsAre(testing::AllOf(testing::HasSubstr("Argument 0 is int"), testing::HasSubstr("float"))));
}
