#include "shell/startup/loading_picture.h"

#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/core/numbers.h"
#include "engine/core/per_run.h"
#include "engine/draw/window.h"
#include "engine/files/packaged_text.h"

#include <future>

namespace quarrytide {

namespace {
// A screen that is narrower than the picture shows its middle.
Pixels cutFor(const Pixels& whole, int width, int height)
{
    const float scale = std::max(static_cast<float>(width) / static_cast<float>(whole.width),
        static_cast<float>(height) / static_cast<float>(whole.height));
    const int shownWidth = roundToInt(static_cast<float>(width) / scale),
              shownHeight = roundToInt(static_cast<float>(height) / scale);
    Pixels shown =
        whole.part((whole.width - shownWidth) / 2, (whole.height - shownHeight) / 2, shownWidth, shownHeight);
    const bool fits = shownWidth == width && shownHeight == height;
    return fits ? std::move(shown) : shown.scaled(width, height);
}

std::optional<Pixels> readPicture()
{
    const auto file = PackagedText::read(LoadingPicture::FILE);
    return file ? Pixels::decode(*file) : std::nullopt;
}

PerRun<std::future<std::optional<Pixels>>> ahead;

Pixels loadingPictureFor(int width, int height)
{
    if (const auto whole = ahead->valid() ? ahead->get() : readPicture()) return cutFor(*whole, width, height);
    logError("The loading screen has lost its picture");
    return {width, height, packed(Color::hex(0x1c7ccb))};
}
}

void LoadingPicture::readAhead()
{
    if (ahead->valid() || !Window::isOpen()) return;
    const auto reading = std::make_shared<std::packaged_task<std::optional<Pixels>()>>(&readPicture);
    *ahead = reading->get_future();
    forget(onWorker([reading] { (*reading)(); }));
}

void LoadingPicture::draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor)
{
    const Rect place = rect();
    const int width = roundToInt(place.width * toPixels.right.x), height = roundToInt(place.height * toPixels.up.y);
    if (width <= 0 || height <= 0) return;
    if (!picture || picture->size() != Vector2(width, height))
        picture = Picture::ready("Loading picture", loadingPictureFor(width, height));
    canvas.draw(*picture, place, toPixels, {.color = finalColor});
}

}
