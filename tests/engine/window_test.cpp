/*
 * Feeds SDL events to the program and checks what the game makes of them: pointer positions,
 * touches, keys, pauses and the picture's size. The fixture opens a window on SDL's dummy driver,
 * and its helper pushes an event, has the queue read and runs one frame, so a test can look at the
 * result straight away. The search for hidden presses, the placing of new windows and the check
 * for software drivers are tested without a window.
 */
#include "engine/draw/texture_store.h"
#include "engine/draw/window.h"
#include "engine/program/hidden_presses.h"
#include "engine/program/real_time.h"
#include "engine/program/window_events.h"
#include "engine/ui/sprite.h"
#include "kit/game_test.h"

#include <SDL.h>

namespace quarrytide {
namespace {

struct WindowEvents : GameTest {
    WindowEvents()
    {
        // SDL looks at this variable when its video part starts, so it has to be set before the
        // window opens. The destructor shuts that part down too, so that a later start reads the
        // variable afresh.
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
    // A point stands for its middle: (100 + 0.5) x 2 = 201, and counted from the bottom 800 - 0.5
    // x 2 = 799.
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
    // SDL gives a finger's place as a share of the window from the top left: 0.25 x 1600 = 400,
    // and (1 - 0.25) x 800 = 600.
    EXPECT_EQ(Input::touches().front().position, (Vector2{400, 600}));
}

TEST_F(WindowEvents, ResizeThePictureAndKeepItsShapeAndItsTaps)
{
    EXPECT_TRUE(SDL_GetWindowFlags(Window::handle()) & SDL_WINDOW_RESIZABLE);
    const auto root = SceneObject::create("Root");
    root->addComponent<Camera>()->clears = true;
    const auto sprite = root->addComponent<Sprite>();
    sprite->setSize(1080, 1080);
    sprite->picture =
        Picture::painted("Square", {1, 1}, [](Painter& painter) { painter.fill(Shape::box(painter.box()), Color()); });

    SDL_SetWindowSize(Window::handle(), 1400, 600); // The picture is 1200 wide, between bars of 100.
    send(button(SDL_MOUSEBUTTONDOWN, 0));
    EXPECT_EQ(Window::canvas().width(), 1200);
    EXPECT_EQ(Screen::width(), 1600) << "The game goes on counting as it began";
    // The press at x = 100 falls just where the left bar ends, so it counts as the left edge of
    // the picture, in the 1600 x 800 pixels the game knows.
    EXPECT_NEAR(Input::mousePosition().x, 0, 1);
    EXPECT_NEAR(Input::mousePosition().y, 800, 1);

    step(3);
    const Pixels seen = Window::canvas().read();
    // The square is as high as the picture, 600 pixels, and centred in a width of 1200, so it runs
    // from column 300 to 900.
    EXPECT_EQ(seen.at(299, 300) & 0xffffff, 0u);
    EXPECT_EQ(seen.at(301, 300) & 0xffffff, 0xffffffu) << "The square is painted anew, with a sharp edge";
    EXPECT_EQ(seen.at(898, 597) & 0xffffff, 0xffffffu);
}

TEST_F(WindowEvents, DrawNothingWhileTheWindowIsMinimised)
{
    SDL_Event window{.type = SDL_WINDOWEVENT};
    window.window.event = SDL_WINDOWEVENT_MINIMIZED;
    // This number grows when a frame is drawn, so it tells whether the steps below painted
    // anything.
    const uint32_t before = TextureStore::frame();
    send(window);
    step(5);
    EXPECT_EQ(TextureStore::frame(), before);
    window.window.event = SDL_WINDOWEVENT_MAXIMIZED;
    SDL_HideWindow(Window::handle());
    send(window); // A maximised window reports this while it is being minimised, too.
    EXPECT_EQ(TextureStore::frame(), before);
    SDL_ShowWindow(Window::handle());
    send(window);
    EXPECT_GT(TextureStore::frame(), before);
}

TEST(HiddenPresses, AreFoundAndNoOtherPressIsLost)
{
    constexpr uint32_t left = SDL_BUTTON_LMASK, middle = SDL_BUTTON_MMASK, right = SDL_BUTTON_RMASK;
    const struct {
        const char* when;
        std::vector<std::pair<uint32_t, uint32_t>> frames; // what SDL takes for held, and what the display does
        const char* heard;
    } cases[] = {
        {"SDL reports the release", {{left, 0}, {left, left}, {left, 0}, {0, 0}}, ".P.."},
        {"the window manager takes it", {{left, 0}, {left, left}, {left, 0}, {left, 0}, {left, 0}}, ".P.!."},
        {"the display has told SDL only of the first click", {{left, right}, {left, right}, {left, right}}, "..."},
        {"another button hangs", {{middle, 0}, {middle | right, right}, {middle | right, right}}, "..."},
    };
    for (const auto& [when, frames, heard] : cases) {
        HiddenPresses presses;
        std::string found;
        for (const auto& [heldForSdl, held] : frames) {
            // A press is hidden when SDL takes the button for held, the display had it released in
            // the frame before, and now has it held: {left, 0} and then {left, left} give P. If
            // SDL still holds the button in the second frame after the display let go again, the
            // release is lost. The second case marks that once with an exclamation mark and then
            // stays quiet.
            const auto [pressed, isLost] = presses.search(heldForSdl, held);
            found += isLost ? '!' : pressed != 0 ? 'P' : '.';
        }
        EXPECT_EQ(found, heard) << "When " << when;
    }
    HiddenPresses quick; // The release and the next press are reported in one frame.
    quick.search(left, 0);
    // Once SDL has reported the release, the press that follows is an ordinary one. Finding it
    // here as well would count it twice.
    quick.released(left);
    EXPECT_EQ(quick.search(left, left).pressed, 0u);
}

TEST(NewWindows, FitTheWorkAreaWithTheirFrame)
{
    for (const Rect area :
        {Rect{0, 0, 1600, 900}, {0, 32, 1366, 736}, {72, 27, 1848, 1053}, {0, 0, 1080, 1920}, {0, 0, 3840, 2160}}) {
        const Rect place = Window::placeIn(area);
        constexpr float titleBar = 40;
        EXPECT_GE(place.y - titleBar, area.y) << area.width;
        // The same 40 units are kept free below as above. The shape must be exactly 16 to 9, so on
        // the area 1080 wide the height stays below 607.5.
        EXPECT_LE(place.y + place.height + titleBar, area.y + area.height) << area.width;
        EXPECT_GT(place.x, area.x);
        EXPECT_LT(place.x + place.width, area.x + area.width);
        EXPECT_EQ(place.width * 9, place.height * 16);
        EXPECT_LE(place.width, 1920);
    }
}

TEST(NewWindows, TellAGraphicsCardFromItsImitation)
{
    EXPECT_TRUE(Window::isSoftwareDriver("llvmpipe (LLVM 15.0.6, 256 bits)"));
    // Both names contain LLVM, so that word alone must not decide.
    EXPECT_FALSE(Window::isSoftwareDriver("Some Graphics Card (LLVM 15.0.6, DRM 3.49)"));
}

struct Keyboard : Component {
    bool isHere = true;
    void focused(bool focus) override { isHere = focus; }
};

TEST_F(WindowEvents, TellTheGameWhenItsWindowOpensBehindAnother)
{
    const auto keyboard = SceneObject::create("keyboard")->addComponent<Keyboard>();
    // The end is asked for first, so that playInRealTime() returns instead of playing on.
    FrameLoop::quit();
    playInRealTime();
    EXPECT_FALSE(keyboard->isHere);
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
    // The first press has to be over before the repeat is sent, or the check could not tell the
    // two apart.
    step();
    key.key.repeat = 1;
    send(key);
    EXPECT_FALSE(Input::keyWentDown("Escape"));

    send({.type = SDL_QUIT});
    EXPECT_TRUE(FrameLoop::hasEnded());
}

}
}
