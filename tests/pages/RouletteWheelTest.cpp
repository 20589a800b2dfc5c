#include "tests/pages/PagesTest.h"
#include "ui/events/roulette/RouletteWheel.h"

class RouletteWheelTest : public PagesTest {};

// Its page is kept when it closes; a wheel that turned on in there would tick through the whole game.
TEST_F(RouletteWheelTest, RestsWhileItsPageIsClosed) {
    Engine::Node* page = Engine::Template::Make("Prefab/UI/LuckyRoulette/LuckyRouletteMainUI", canvas);
    UI::RouletteWheel& wheel = *page->AllBelow<UI::RouletteWheel>().front();
    wheel.Show({});
    float start = wheel.Angle();
    Wait(1);
    EXPECT_NE(wheel.Angle(), start);

    page->Get<Engine::Canvas>()->SetEnabled(false);
    float closed = wheel.Angle();
    Wait(1);
    EXPECT_EQ(wheel.Angle(), closed);
}
