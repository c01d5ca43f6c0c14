#pragma once

#include "engine/draw/canvas.h"

struct SDL_Window;

namespace quarrytide {

// The program's one window, or a surface in memory that stands in for it. Its size is fixed after the start.
class Window {
public:
    struct Options {
        int width = 0, height = 0; // 0: as large as the display allows, up to 1920 x 1080
        bool headless = false; // draws in software and needs no display
        std::string title = "Quarrytide";
    };
    static bool open(const Options& options); // false when there is no display to open it on
    static void close();
    static bool isOpen();

    static Canvas& canvas(); // throws when no window is open
    static SDL_Window* handle(); // none when headless
    static void present(); // shows what was drawn
    static void saveScreenshot(const std::string& file); // of the next frame that is presented, as PNG
};

}
