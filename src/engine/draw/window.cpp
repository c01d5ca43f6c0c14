#include "engine/draw/window.h"

#include "engine/core/log.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>

namespace quarrytide {

namespace {
struct OpenWindow {
    SDL_Window* window = nullptr;
    SDL_Surface* surface = nullptr;
    SDL_Renderer* renderer = nullptr;
    std::unique_ptr<Canvas> canvas;
    std::string screenshot; // to be saved with the next frame

    ~OpenWindow()
    {
        canvas.reset();
        if (renderer) SDL_DestroyRenderer(renderer);
        if (window) SDL_DestroyWindow(window);
        SDL_FreeSurface(surface);
    }
};
std::unique_ptr<OpenWindow>& openWindow()
{
    static auto& open = *new std::unique_ptr<OpenWindow>;
    return open;
}

constexpr int fullWidth = 1920, fullHeight = 1080;

bool openInMemory(OpenWindow& open, int width, int height)
{
    open.surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
    open.renderer = open.surface ? SDL_CreateSoftwareRenderer(open.surface) : nullptr;
    return open.renderer != nullptr;
}

// Without a display the library would draw into the void.
bool hasDisplay()
{
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY") || std::getenv("SDL_VIDEODRIVER");
}

bool openOnDisplay(OpenWindow& open, const Window::Options& options)
{
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland");
    if (!hasDisplay() || SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    int width = options.width, height = options.height;
    SDL_Rect usable{0, 0, fullWidth, fullHeight};
    if (width <= 0 || height <= 0) {
        SDL_GetDisplayUsableBounds(0, &usable);
        width = std::min({fullWidth, usable.w, usable.h * 16 / 9});
        height = width * 9 / 16;
    }
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    open.window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
        SDL_WINDOW_SHOWN | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!open.window) return false;
    open.renderer = SDL_CreateRenderer(open.window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    if (!open.renderer) open.renderer = SDL_CreateRenderer(open.window, -1, SDL_RENDERER_SOFTWARE);
    return open.renderer != nullptr;
}
}

bool Window::open(const Options& options)
{
    close();
    auto open = std::make_unique<OpenWindow>();
    const bool opened = options.headless ? openInMemory(*open, options.width > 0 ? options.width : fullWidth,
                                               options.height > 0 ? options.height : fullHeight)
                                         : openOnDisplay(*open, options);
    if (!opened) return false;
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(open->renderer, &width, &height);
    open->canvas = std::make_unique<Canvas>(open->renderer, open->surface, width, height);
    openWindow() = std::move(open);
    return true;
}

void Window::close()
{
    openWindow().reset();
}
bool Window::isOpen()
{
    return openWindow() != nullptr;
}

Canvas& Window::canvas()
{
    if (!isOpen()) throw NothingThere(typeid(Window));
    return *openWindow()->canvas;
}

SDL_Window* Window::handle()
{
    return isOpen() ? openWindow()->window : nullptr;
}

namespace {
void save(const std::string& file)
{
    if (!Window::canvas().read().savePng(file)) logError("The screenshot can't be written: " + file);
}
}

void Window::saveScreenshot(const std::string& file)
{
    if (!isOpen()) return logError("There is no window to take a screenshot of");
    openWindow()->screenshot = file; // what a display has shown can't be read back
}

void Window::present()
{
    if (!isOpen()) return;
    if (const std::string file = std::exchange(openWindow()->screenshot, {}); !file.empty()) save(file);
    openWindow()->canvas->present();
}

}
