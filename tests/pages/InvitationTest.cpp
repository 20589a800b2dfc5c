#include "tests/pages/PagesTest.h"

using UI::UIType;

using InvitationTest = PagesTest;

// Another save closes it, and a guide that opened it goes on only with an answer.
TEST_F(InvitationTest, IsAnsweredOnceWhoeverClosesIt) {
    int refusals = 0;
    UI::Action follow = [] { ADD_FAILURE(); }, refuse = [&] { ++refusals; };
    for (UIType page : {UIType::DailyPuzzleEnter, UIType::BonusLevelEnter}) {
        refusals = 0;
        ASSERT_TRUE(Pages().OpenPage(page, {follow, refuse}));
        Wait(1);
        Pages().ClosePage(page);
        Wait(1);
        EXPECT_EQ(refusals, 1);
    }
}
