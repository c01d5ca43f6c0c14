#pragma once

#include "engine/draw/canvas.h"

#include <string_view>

struct SDL_Window;

namespace quarrytide {

// The program's one window, or a surface in memory that stands in for it. The player may resize it. Its canvas then
// keeps the shape that it was opened with, as large as it fits, between black bars.
class Window {
public:
    struct Options {
        int width = 0, height = 0; // 0 takes what fits the display's work area, up to 1920 x 1080.
        bool headless = false; // Draws in software and needs no display.
        std::string title = "Quarrytide";
        Pixels icon;
    };
    static bool open(const Options& options); // False when there is no display to open it on.
    static void close();
    static bool isOpen();

    static Canvas& canvas(); // Throws when no window is open.
    static SDL_Window* handle(); // None when headless.
    static void present(); // Shows what was drawn.
    // Copies what the canvas holds so far in this frame. Pixels of the canvas's size keep their memory.
    static void readInto(Pixels& pixels);
    static void saveScreenshot(const std::string& file); // Saves the next frame that is presented, as PNG.
    static std::string screenshotFailure(); // Why the last one couldn't be saved; otherwise empty.

    static void followSize(); // Fits the canvas to the window as it is now. Call it between frames.
    // From shares of the window's width and height to shares of the canvas. The bars lie below 0 and above 1.
    static Vector2 toCanvasShare(Vector2 windowShare);

    // The place of a new window: 16:9, in the middle of the work area, with room for a title bar and borders.
    static Rect placeIn(const Rect& workArea);
    // Whether an OpenGL driver of this name computes its pictures on the processor.
    static bool isSoftwareDriver(std::string_view name);
};

}
