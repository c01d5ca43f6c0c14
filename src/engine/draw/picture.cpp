/*
 * Creates pictures from a paint function or from given pixels, and renders them at the size asked
 * for. The factories settle which way pixels() takes later: painting anew, stretching, slicing or
 * tiling. Inside, pixels that get mixed are premultiplied; what pixels() returns has straight
 * alpha.
 */
#include "engine/draw/picture.h"

#include "engine/draw/texture_store.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

Picture::Picture(std::string name, Vector2 size, Paint paint, bool resizes)
    : ownName(std::move(name))
    , ownSize(size)
    , paint(std::move(paint))
    , resizes(resizes)
{
}

Picture::~Picture()
{
    // Runs while the members still exist, so the store can still reach them.
    TextureStore::drop(*this);
}

Own<Picture> Picture::painted(std::string name, Vector2 size, Paint paint)
{
    return make<Picture>(std::move(name), size, std::move(paint), false);
}

Own<Picture> Picture::resizing(std::string name, Vector2 size, Paint paint)
{
    return make<Picture>(std::move(name), size, std::move(paint), true);
}

Own<Picture> Picture::of(std::string name, Pixels pixels, Slices slices)
{
    const Vector2 size{static_cast<float>(pixels.width), static_cast<float>(pixels.height)};
    auto picture = make<Picture>(std::move(name), size, Paint(), false);
    picture->fixed = std::move(pixels);
    // Done once here, as slicing, tiling and scaling all mix these pixels.
    picture->fixed.premultiply();
    picture->slices = slices;
    return picture;
}

Own<Picture> Picture::ready(std::string name, Pixels pixels)
{
    const Vector2 size{static_cast<float>(pixels.width), static_cast<float>(pixels.height)};
    auto picture = make<Picture>(std::move(name), size, Paint(), false);
    // These stay exactly as given, without premultiplying, and isReady makes pixels() return
    // nothing for them.
    picture->fixed = std::move(pixels);
    picture->isReady = true;
    return picture;
}

Pixels Picture::pixels(int width, int height, Vector2 place, PictureMode mode) const
{
    if (isReady) return {};
    // A place without a size stands for the picture's own size.
    if (place.x <= 0 || place.y <= 0) place = ownSize;
    // A resizing picture is painted in units of the place, whatever the mode. Other painted ones
    // keep their own units and are stretched by the canvas, even when slices are asked for.
    if (resizes || (paint && mode != PictureMode::Tiled)) {
        Painter painter(resizes ? place : ownSize, width, height);
        paint(painter);
        return painter.finish();
    }
    Pixels result = mode == PictureMode::Sliced ? sliced(width, height, place)
        : mode == PictureMode::Tiled            ? tiled(width, height, place)
                                                : fixed.scaled(width, height);
    result.unpremultiply();
    return result;
}

Pixels Picture::sliced(int width, int height, Vector2 place) const
{
    const float scaleX = static_cast<float>(width) / place.x, scaleY = static_cast<float>(height) / place.y;
    // Where the parts begin, in the picture and in the result. Corners give way when the place is too small.
    const auto cuts = [](float before, float after, float whole, int length, float scale) {
        // Corners of 10 and 10 pixels in a length of 10 get a share of a half, so each shrinks to
        // 5 and nothing is left between them. The inner maximum prevents a division by zero.
        const float share = std::min(1.0f, static_cast<float>(length) / std::max(1.0f, (before + after) * scale));
        const auto pixel = [](float value) { return static_cast<int>(std::lround(value)); };
        return std::array{std::array{0, pixel(before), pixel(whole - after), pixel(whole)},
            std::array{0, pixel(before * scale * share), length - pixel(after * scale * share), length}};
    };
    const auto columns = cuts(slices.left, slices.right, ownSize.x, width, scaleX);
    const auto rows = cuts(slices.top, slices.bottom, ownSize.y, height, scaleY);
    Pixels result(width, height);
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column) {
            const int left = columns[1][column], top = rows[1][row];
            // Each of the nine parts is cut out before scaling, so no color leaks in from its
            // neighbours.
            const Pixels part = fixed
                                    .part(columns[0][column], rows[0][row], columns[0][column + 1] - columns[0][column],
                                        rows[0][row + 1] - rows[0][row])
                                    .scaled(columns[1][column + 1] - left, rows[1][row + 1] - top);
            for (int y = 0; y < part.height; ++y)
                std::copy_n(&part.data[static_cast<size_t>(y) * static_cast<size_t>(part.width)], part.width,
                    &result.at(left, top + y));
        }
    return result;
}

Pixels Picture::tiled(int width, int height, Vector2 place) const
{
    const auto length = [](float own, float whole, int pixels) {
        return std::max(1, static_cast<int>(std::lround(own * static_cast<float>(pixels) / whole)));
    };
    // A picture 50 wide in a place of 200 that covers 400 pixels gets tiles of 100. At least one
    // pixel is needed for the remainders below.
    const int tileWidth = length(ownSize.x, place.x, width), tileHeight = length(ownSize.y, place.y, height);
    Pixels tile;
    if (paint) {
        Painter painter(ownSize, tileWidth, tileHeight);
        paint(painter);
        tile = painter.finish();
        // Brings the painted tile into the same form as the fixed one, because pixels() undoes it
        // for both.
        tile.premultiply();
    } else {
        tile = fixed.scaled(tileWidth, tileHeight);
    }
    Pixels result(width, height);
    // Rows are counted from the bottom, so a cut tile ends up at the top. With a height of 25 and
    // tiles of 10, row 24 shows tile row 9 and row 0 shows tile row 5.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            result.at(x, y) = tile.at(x % tileWidth, tileHeight - 1 - (height - 1 - y) % tileHeight);
    return result;
}

}
