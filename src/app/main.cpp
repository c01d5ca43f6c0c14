#include "engine/core/waits.h"
#include "engine/draw/window.h"
#include "engine/files/files.h"
#include "engine/program/real_time.h"
#include "engine/scene/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scenes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/stock_art.h"
#include "services/analytics/analytics_log.h"
#include "services/bridge/desk_services.h"

#include <charconv>
#include <cstdio>
#include <cstring>

using namespace quarrytide;

namespace {
constexpr const char* usage = R"(Usage: ./play [options]
  --headless          play without a window
  --frames N          end after N frames
  --screenshot FILE   save the last of them as a PNG picture
  --data DIR          keep the game's files in this folder
  --help              show this
)";

struct Options {
    bool headless = false;
    int frames = 0;
    std::string screenshot;
    std::string data = Files::playersFolder();
    bool help = false;
};

bool readNumber(const char* text, int& number)
{
    const char* end = text + std::strlen(text);
    return std::from_chars(text, end, number).ptr == end && number > 0;
}

std::optional<Options> readOptions(int count, char** arguments)
{
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string_view name = arguments[i];
        const char* value = i + 1 < count ? arguments[i + 1] : nullptr;
        if (name == "--headless")
            options.headless = true;
        else if (name == "--help")
            options.help = true;
        else if (name == "--frames" && value && readNumber(value, options.frames))
            ++i;
        else if (name == "--screenshot" && value)
            options.screenshot = arguments[++i];
        else if (name == "--data" && value)
            options.data = arguments[++i];
        else
            return {};
    }
    if (!options.screenshot.empty() && options.frames == 0) return {};
    return options;
}

Task<> endAfter(int count, std::string screenshot)
{
    co_await frames(count);
    if (!screenshot.empty()) Window::saveScreenshot(screenshot);
    FrameLoop::quit();
}

void layOutTitle(Ref<SceneObject> root)
{
    const auto camera = root->addComponent<Camera>();
    camera->clears = true;
    camera->clearColor = Color::hex(0x4fa3c7);

    const auto island = SceneObject::create("Island", root)->addComponent<Sprite>();
    island->picture = StockArt::emoji("🏝");
    island->setSize(420, 420);
    island->object()->move({0, 90});

    const auto name = SceneObject::create("Name", root)->addComponent<Label>();
    name->text = "Quarrytide";
    name->style.size = 120;
    name->style.outline = Color::hex(Palette::night);
    name->style.outlineWidth = 10;
    name->setSize(1200, 180);
    name->object()->move({0, -220});
}

int play(const Options& options)
{
    if (!Files::usePersistentFolder(options.data)) return 1;
    if (!Window::open({.headless = options.headless})) {
        std::fputs("There is no display to open a window on; --headless plays without one.\n", stderr);
        return 1;
    }
    AnalyticsLog::start();
    Screen::setSize(Window::canvas().width(), Window::canvas().height());

    useDeskServices();

    Scenes::add("TitleScene", layOutTitle);
    Scenes::load("TitleScene");

    if (options.frames > 0) forget(endAfter(options.frames, options.screenshot));
    playInRealTime();
    FrameLoop::endRun();
    Window::close();
    return 0;
}
}

int main(int count, char** arguments)
{
    const auto options = readOptions(count, arguments);
    if (!options) {
        std::fputs(usage, stderr);
        return 2;
    }
    if (options->help) {
        std::fputs(usage, stdout);
        return 0;
    }
    return play(*options);
}
