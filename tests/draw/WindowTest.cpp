/*
 * Pushes mouse, key and window events into the queue of SDL and checks what the game sees of them
 * a frame later. Mouse and Tell only queue an event; Look runs one frame and writes down the
 * pointer, so each call uses up a frame. The window is 540 x 960 and the screen 1080 x 1920 with
 * its zero at the bottom: a click at 270, 0 becomes 540, 1920.
 */
#include <SDL.h>

#include "engine/app/Input.h"
#include "tests/draw/Picture.h"

using namespace Engine;

namespace {

// What the player does with the mouse, as the system reports it.
class WindowTest : public PictureTest {
protected:
    WindowTest() { Input::JoinFrame(); }

    static void Mouse(Uint32 type, int x, int y) {
        SDL_Event event{};
        event.type = type;
        // SDL_Event is a union, so the place has to go into the part that belongs to the type.
        if (type == SDL_MOUSEMOTION) {
            event.motion.x = x;
            event.motion.y = y;
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = x;
            event.button.y = y;
        }
        SDL_PushEvent(&event);
    }
    static void Tell(SDL_WindowEventID change) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = static_cast<Uint8>(change);
        SDL_PushEvent(&event);
    }
    static std::string Look() {
        Frames(1);
        const Pointer& pointer = Input::GetPointer();
        return fmt::format("{}{}{} {} {}", pointer.down ? "down " : "", pointer.held ? "held" : "free", pointer.up ? " up" : "",
                           pointer.position.x, pointer.position.y);
    }
};

TEST_F(WindowTest, AQuickTapIsSeenInTwoFrames) {
    Mouse(SDL_MOUSEBUTTONDOWN, 270, 0);
    Mouse(SDL_MOUSEMOTION, 300, 480);
    Mouse(SDL_MOUSEBUTTONUP, 300, 500);
    // All three events are waiting by now, but letting go is kept for the next frame, or the press
    // would never be seen as held. Until then the place is that of the press.
    EXPECT_EQ(Look(), "down held 540 1920");
    EXPECT_EQ(Look(), "free up 600 920");
    EXPECT_EQ(Look(), "free 600 920");
}

TEST_F(WindowTest, AnotherWindowTakesTheFingerAndTheClickThatComesBackIsNone) {
    Mouse(SDL_MOUSEBUTTONDOWN, 270, 480);
    EXPECT_EQ(Look(), "down held 540 960");
    Tell(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_EQ(Look(), "free 540 960") << "lost, not let go";
    Mouse(SDL_MOUSEBUTTONUP, 270, 480);
    EXPECT_EQ(Look(), "free 540 960");

    Tell(SDL_WINDOWEVENT_FOCUS_GAINED);
    // The first click after the focus returns is ignored as a whole, the second one counts.
    for (const char* click : {"free 540 960, free 540 960", "down held 540 960, free up 540 960"}) {
        Mouse(SDL_MOUSEBUTTONDOWN, 270, 480);
        std::string pressed = Look();
        Mouse(SDL_MOUSEBUTTONUP, 270, 480);
        EXPECT_EQ(pressed + ", " + Look(), click);
    }
}

TEST_F(WindowTest, PointsAreCountedInsideTheBars) {
    SDL_Window* window = SDL_GetWindowFromID(1);
    // At a height of 960 the picture is 540 wide, which leaves bars of (1000 - 540) / 2 = 230 on
    // both sides. A pointer at 230 is therefore at x = 0.
    SDL_SetWindowSize(window, 1000, 960);
    Mouse(SDL_MOUSEMOTION, 500, 480);
    EXPECT_EQ(Look(), "free 540 960");
    Mouse(SDL_MOUSEMOTION, 230, 960);
    EXPECT_EQ(Look(), "free 0 0");
    // The other tests count on 2 screen points for one of the window.
    SDL_SetWindowSize(window, 540, 960);
}

TEST_F(WindowTest, KeysGoDownForOneFrame) {
    for (Uint8 repeat : {0, 1, 1}) {  // held down, the system reports it again and again
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = SDLK_ESCAPE;
        event.key.repeat = repeat;
        SDL_PushEvent(&event);
        Frames(1);
        EXPECT_EQ(Input::WentDown(Key::Back), repeat == 0);
    }
}

TEST_F(WindowTest, MinimisedItPausesAndNothingElseResumes) {
    struct Change {
        SDL_WindowEventID event;
        bool isPaused;
    };
    auto follow = [](std::initializer_list<Change> changes) {
        for (auto [change, isPaused] : changes) {
            Tell(change);
            Frames(1);
            EXPECT_EQ(Application::IsPaused(), isPaused);
        }
    };
    follow({{SDL_WINDOWEVENT_MINIMIZED, true}, {SDL_WINDOWEVENT_MAXIMIZED, false}, {SDL_WINDOWEVENT_RESTORED, false}});
    Application::Pause();  // a question of the phone is open
    // Window events must not end a pause that the application itself asked for; only Resume does
    // so here.
    follow({{SDL_WINDOWEVENT_MAXIMIZED, true}, {SDL_WINDOWEVENT_RESTORED, true}});
    Application::Resume();
    follow({{SDL_WINDOWEVENT_EXPOSED, false}});
}

}  // namespace
