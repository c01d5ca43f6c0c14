/*
 * Opens a window or a surface in memory, with a renderer and a canvas on it, and keeps the canvas
 * at its first shape while the window changes. open() chooses between graphics card and software,
 * then stores an OpenWindow that the other functions share. followSize() works out which part of
 * the window the canvas takes and makes it SDL's viewport; paintBars() and toCanvasShare() go by
 * that part. A frame ends in present(): first a screenshot if one is wanted, then the black bars,
 * then the canvas is shown.
 */
#include "engine/draw/window.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"

#include <SDL.h>

#include <algorithm>
#include <cerrno>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <fmt/format.h>

namespace quarrytide {

namespace {
// At most one of window and surface is set: the surface is for a headless run.
struct OpenWindow {
    SDL_Window* window = nullptr;
    SDL_Surface* surface = nullptr;
    SDL_Renderer* renderer = nullptr;
    std::unique_ptr<Canvas> canvas;
    Vector2 shape; // The size that was asked for at the start.
    SDL_Point size{}; // Its size now.
    SDL_Rect picture{}; // The part of it that the canvas takes.
    std::string screenshot; // to be saved with the next frame
    std::string screenshotFailure;

    ~OpenWindow()
    {
        // The canvas goes first because it draws with the renderer, and the renderer goes before
        // what it draws on. Half-opened windows end here too, so each pointer may be null;
        // SDL_FreeSurface takes null.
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
constexpr int smallestWidth = 480, smallestHeight = 270;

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

// Without a graphics card OpenGL still works, but at several times the cost of the library's own software renderer.
bool hasGraphicsCard()
{
    // The driver tells its name only inside a context, so a hidden window of one pixel is opened
    // for it. SDL's video system has to be running by then.
    SDL_Window* probe = SDL_CreateWindow("", 0, 0, 1, 1, SDL_WINDOW_HIDDEN | SDL_WINDOW_OPENGL);
    if (!probe) return false;
    const SDL_GLContext context = SDL_GL_CreateContext(probe);
    constexpr unsigned glRenderer = 0x1F01;
    const auto glGetString = reinterpret_cast<const char* (*)(unsigned)>(SDL_GL_GetProcAddress("glGetString"));
    const char* answer = context && glGetString ? glGetString(glRenderer) : nullptr;
    // Copied, because the driver's string needn't outlive the context. It stays empty when there
    // is no context, and that counts as no graphics card.
    const std::string driver = answer ? answer : "";
    if (context) SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(probe);
    logInfo("OpenGL driver: " + driver);
    return !driver.empty() && !Window::isSoftwareDriver(driver);
}

SDL_Renderer* createRenderer(SDL_Window* window, bool accelerated)
{
    if (accelerated)
        if (SDL_Renderer* renderer =
                SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC))
            return renderer;
    logInfo("The game draws in software");
    // Otherwise the finished picture would still go through OpenGL. Only X11 can show it without.
    if (SDL_GetCurrentVideoDriver() == std::string_view("x11")) SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    return SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE);
}

SDL_Rect firstPlace(const Window::Options& options)
{
    // One size alone isn't enough here, unlike in memory, where each missing one is filled in by
    // itself.
    if (options.width > 0 && options.height > 0)
        return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width, options.height};
    SDL_Rect usable{0, 0, fullWidth, fullHeight};
    SDL_GetDisplayUsableBounds(0, &usable);
    const Rect place = Window::placeIn({static_cast<float>(usable.x), static_cast<float>(usable.y),
        static_cast<float>(usable.w), static_cast<float>(usable.h)});
    return {roundToInt(place.x), roundToInt(place.y), roundToInt(place.width), roundToInt(place.height)};
}

void setIcon(SDL_Window* window, Pixels icon)
{
    if (icon.empty()) return;
    // The surface only borrows the icon's pixels; SDL makes its own copy for the window, so both
    // may go afterwards.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
        icon.data.data(), icon.width, icon.height, 32, icon.width * 4, SDL_PIXELFORMAT_ARGB8888);
    SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

bool openOnDisplay(OpenWindow& open, const Window::Options& options)
{
    // SDL reads this when the video system starts, so it has to be set before.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland");
    SDL_SetHint(SDL_HINT_APP_NAME, options.title.c_str()); // The desktop names who keeps its screen awake.
    if (!hasDisplay() || SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    const bool accelerated = hasGraphicsCard();
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, accelerated ? "linear" : "nearest"); // Smoothing is dear in software.
    const SDL_Rect place = firstPlace(options);
    open.window = SDL_CreateWindow(options.title.c_str(), place.x, place.y, place.w, place.h,
        SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | (accelerated ? SDL_WINDOW_OPENGL : 0));
    if (!open.window) return false;
    open.shape = {static_cast<float>(place.w), static_cast<float>(place.h)};
    SDL_SetWindowMinimumSize(open.window, smallestWidth, smallestHeight);
    setIcon(open.window, options.icon);
    open.renderer = createRenderer(open.window, accelerated);
    return open.renderer != nullptr;
}
}

bool Window::open(const Options& options)
{
    close();
    // Built aside and stored only when complete: after a failure isOpen() is false, and the
    // destructor frees what was made.
    auto open = std::make_unique<OpenWindow>();
    const bool opened = options.headless ? openInMemory(*open, options.width > 0 ? options.width : fullWidth,
                                               options.height > 0 ? options.height : fullHeight)
                                         : openOnDisplay(*open, options);
    if (!opened) return false;
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(open->renderer, &width, &height);
    open->canvas = std::make_unique<Canvas>(open->renderer, open->surface, width, height);
    open->size = {width, height};
    open->picture = {0, 0, width, height};
    openWindow() = std::move(open);
    followSize(); // The window manager may have had its own idea already.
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
    // Null also for an open headless one, which is how followSize() knows that there is nothing to
    // follow.
    return isOpen() ? openWindow()->window : nullptr;
}

namespace {
// Clearing the canvas has covered the whole window.
void paintBars(const OpenWindow& open)
{
    const auto [left, top, width, height] = open.picture;
    if (width == open.size.x && height == open.size.y) return;
    // In a window of 1920 x 1200 with a picture of 1920 x 1080 at top 60, the side bars are empty,
    // and two of 60 rows remain, at 0 and 1140.
    const SDL_Rect bars[] = {{0, 0, left, open.size.y}, {left + width, 0, open.size.x - left - width, open.size.y},
        {0, 0, open.size.x, top}, {0, top + height, open.size.x, open.size.y - top - height}};
    open.canvas->unclip();
    // The canvas's viewport would shift and cut the bars, so the whole window is used until the
    // last line sets it back.
    SDL_RenderSetViewport(open.renderer, nullptr);
    SDL_SetRenderDrawColor(open.renderer, 0, 0, 0, 255);
    for (const SDL_Rect& bar : bars)
        if (!SDL_RectEmpty(&bar)) SDL_RenderFillRect(open.renderer, &bar);
    SDL_RenderSetViewport(open.renderer, &open.picture);
}

void save(OpenWindow& open, const std::string& file)
{
    open.screenshotFailure.clear();
    if (open.canvas->read().savePng(file)) return;
    open.screenshotFailure = fmt::format("Can't write {}: {}", file, std::strerror(errno));
    logError(open.screenshotFailure);
}
}

void Window::saveScreenshot(const std::string& file)
{
    if (!isOpen()) return logError("There is no window to take a screenshot of");
    openWindow()->screenshot = file; // what a display has shown can't be read back
}

std::string Window::screenshotFailure()
{
    return isOpen() ? openWindow()->screenshotFailure : "";
}

void Window::readInto(Pixels& pixels)
{
    const int width = canvas().width(), height = canvas().height();
    if (pixels.width != width || pixels.height != height) pixels = Pixels(width, height);
    SDL_RenderReadPixels(openWindow()->renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, pixels.data.data(), width * 4);
}

void Window::present()
{
    if (!isOpen()) return;
    // The name is taken out first, so a failed save isn't repeated with each frame. Saving comes
    // before the canvas is presented, while the renderer still holds the frame.
    if (const std::string file = std::exchange(openWindow()->screenshot, {}); !file.empty()) save(*openWindow(), file);
    paintBars(*openWindow());
    openWindow()->canvas->present();
}

void Window::followSize()
{
    if (!handle()) return;
    OpenWindow& open = *openWindow();
    SDL_GetRendererOutputSize(open.renderer, &open.size.x, &open.size.y);
    // The tighter side decides: a shape of 1600 x 900 in 3200 x 2000 pixels gives min(2, 2.22), so
    // the picture is 3200 x 1800 with 100 rows above and below.
    const float scale =
        std::min(static_cast<float>(open.size.x) / open.shape.x, static_cast<float>(open.size.y) / open.shape.y);
    // At least 1, so that toCanvasShare() never divides by zero.
    const int width = std::max(1, roundToInt(open.shape.x * scale)),
              height = std::max(1, roundToInt(open.shape.y * scale));
    open.picture = {(open.size.x - width) / 2, (open.size.y - height) / 2, width, height};
    SDL_RenderSetViewport(open.renderer, &open.picture);
    open.canvas->resize(width, height);
}

Vector2 Window::toCanvasShare(Vector2 windowShare)
{
    if (!isOpen()) return windowShare;
    // With 1200 rows, a picture of 1080 and 60 above it, 0.5 stays 0.5, while 0 becomes -60 /
    // 1080, about -0.06.
    const auto share = [](float ofWindow, int window, int begin, int length) {
        return (ofWindow * static_cast<float>(window) - static_cast<float>(begin)) / static_cast<float>(length);
    };
    const OpenWindow& open = *openWindow();
    return {share(windowShare.x, open.size.x, open.picture.x, open.picture.w),
        share(windowShare.y, open.size.y, open.picture.y, open.picture.h)};
}

Rect Window::placeIn(const Rect& workArea)
{
    // Nobody knows the frame's size before the window shows, nor whether it will push the window down.
    constexpr float border = 16, titleBar = 48;
    // Whole units keep the size in whole pixels and exactly 16:9. A work area of 1920 x 1080 at 0,
    // 0 gives min(118, 109.3), so 109 and a window of 1744 x 981 at 88, 49. The clamp allows 30 to
    // 120 units, so in a very small work area the window stays 480 x 270 and may stick out.
    const float unit =
        std::floor(std::clamp(std::min((workArea.width - 2 * border) / 16, (workArea.height - 2 * titleBar) / 9),
            smallestWidth / 16.f, fullWidth / 16.f));
    const Vector2 centre = workArea.centre();
    return {std::floor(centre.x - 8 * unit), std::floor(centre.y - 4.5f * unit), 16 * unit, 9 * unit};
}

bool Window::isSoftwareDriver(std::string_view name)
{
    constexpr std::string_view known[] = {"llvmpipe", "softpipe", "swrast", "Software Rasterizer"};
    // A part of the name is enough, as drivers add details to it; upper and lower case must match.
    return std::ranges::any_of(known, [name](std::string_view part) { return name.find(part) != name.npos; });
}

}
