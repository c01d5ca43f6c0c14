/*
 * Fits the packaged island picture to the screen and supplies the game's name as a picture.
 * readAhead starts both reads on workers and keeps their futures in islandAhead and nameAhead;
 * draw collects the island and gameName the name. Collecting empties the future, so a later
 * readAhead can start afresh. A picture that nobody started to read is read on the spot.
 */
#include "shell/startup/loading_picture.h"

#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/core/numbers.h"
#include "engine/core/per_run.h"
#include "engine/draw/art.h"
#include "engine/draw/window.h"
#include "engine/files/packaged_text.h"

#include <future>

namespace quarrytide {

namespace {
// A screen that is narrower than the picture shows its middle.
Pixels cutFor(const Pixels& whole, int width, int height)
{
    // The larger ratio covers the screen in both directions. A picture of 2000x1000 on a screen of
    // 1000x1000 gives max(0.5, 1) = 1, so the middle 1000x1000 is cut out from x = 500 and needs
    // no scaling.
    const float scale = std::max(static_cast<float>(width) / static_cast<float>(whole.width),
        static_cast<float>(height) / static_cast<float>(whole.height));
    const int shownWidth = roundToInt(static_cast<float>(width) / scale),
              shownHeight = roundToInt(static_cast<float>(height) / scale);
    Pixels shown =
        whole.part((whole.width - shownWidth) / 2, (whole.height - shownHeight) / 2, shownWidth, shownHeight);
    const bool fits = shownWidth == width && shownHeight == height;
    return fits ? std::move(shown) : shown.scaled(width, height);
}

constexpr auto nameInArt = "Loading: logo";

std::optional<Pixels> readPicture(const char* name)
{
    const auto file = PackagedText::read(name);
    return file ? Pixels::decode(*file) : std::nullopt;
}

using Reading = std::future<std::optional<Pixels>>;
PerRun<Reading> islandAhead, nameAhead;

void startReading(Reading& ahead, const char* name)
{
    if (ahead.valid()) return;
    // A packaged_task can't be copied. The shared pointer makes the lambda copyable and keeps the
    // task alive until it has run.
    const auto reading =
        std::make_shared<std::packaged_task<std::optional<Pixels>()>>([name] { return readPicture(name); });
    ahead = reading->get_future();
    forget(onWorker([reading] { (*reading)(); }));
}

std::optional<Pixels> finishReading(Reading& ahead, const char* name)
{
    // get() waits for a worker that is still reading.
    return ahead.valid() ? ahead.get() : readPicture(name);
}

Pixels loadingPictureFor(int width, int height)
{
    if (const auto whole = finishReading(*islandAhead, LoadingPicture::FILE)) return cutFor(*whole, width, height);
    logError("The loading screen has lost its picture");
    return {width, height, packed(Color::hex(0x1c7ccb))};
}
}

void LoadingPicture::readAhead()
{
    if (!Window::isOpen()) return;
    startReading(*islandAhead, FILE);
    if (!Art::find(nameInArt)) startReading(*nameAhead, NAME_FILE);
}

Own<Picture> LoadingPicture::gameName()
{
    if (const auto known = Art::find(nameInArt)) return known;
    auto name = finishReading(*nameAhead, NAME_FILE);
    if (!name) logError("The loading screen has lost the game's name");
    // A lost name is stored as a single pixel, so that later calls find it in Art and don't read
    // and log again.
    Art::add(Picture::of(nameInArt, name ? std::move(*name) : Pixels(1, 1)));
    return Art::get(nameInArt);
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
