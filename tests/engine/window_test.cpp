#include "engine/draw/window.h"
#include "engine/program/window_events.h"
#include "kit/game_test.h"

#include <SDL.h>

namespace quarrytide {
namespace {

struct WindowEvents : GameTest {
    WindowEvents()
    {
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        Window::open({.width = 800, .height = 400});
        Screen::setSize(1600, 800); // a display with two pixels a point
        send({});
    }
    ~WindowEvents() override
    {
        Window::close();
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        unsetenv("SDL_VIDEODRIVER");
    }
    void send(SDL_Event event)
    {
        SDL_PushEvent(&event);
        readWindowEvents();
        step();
    }
    static SDL_Event button(uint32_t type, uint32_t device)
    {
        SDL_Event event{.type = type};
        event.button.which = device;
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = 100;
        event.button.y = 0;
        return event;
    }
};

TEST_F(WindowEvents, ReportMouseAndFingersOnceInPixelsFromTheBottomLeft)
{
    send(button(SDL_MOUSEBUTTONDOWN, 0));
    EXPECT_TRUE(Input::mouseHeld());
    EXPECT_EQ(Input::mousePosition(), (Vector2{201, 799}));
    send(button(SDL_MOUSEBUTTONUP, 0));

    SDL_Event finger{.type = SDL_FINGERDOWN};
    finger.tfinger.fingerId = 5;
    finger.tfinger.x = 0.25f;
    finger.tfinger.y = 0.25f;
    send(finger);
    send(button(SDL_MOUSEBUTTONDOWN, SDL_TOUCH_MOUSEID)); // the same finger, as older programs want to see it
    EXPECT_FALSE(Input::mouseHeld());
    ASSERT_EQ(Input::touches().size(), 1u);
    EXPECT_EQ(Input::touches().front().position, (Vector2{400, 600}));
}

TEST_F(WindowEvents, PauseAndEndTheGame)
{
    SDL_Event window{.type = SDL_WINDOWEVENT};
    window.window.event = SDL_WINDOWEVENT_MINIMIZED;
    send(window);
    EXPECT_TRUE(FrameLoop::isPaused());
    window.window.event = SDL_WINDOWEVENT_RESTORED;
    send(window);
    EXPECT_FALSE(FrameLoop::isPaused());

    SDL_Event key{.type = SDL_KEYDOWN};
    key.key.keysym.sym = SDLK_ESCAPE;
    send(key);
    EXPECT_TRUE(Input::keyWentDown("Escape"));
    step();
    key.key.repeat = 1;
    send(key);
    EXPECT_FALSE(Input::keyWentDown("Escape"));

    send({.type = SDL_QUIT});
    EXPECT_TRUE(FrameLoop::hasEnded());
}

}
}
