/*
 * Draws shapes, pictures and letters in software onto a premultiplied canvas. Shapes go through
 * sweep(), which turns the distance from an edge into coverage; pictures are first scaled, tinted,
 * turned, rimmed and shadowed as images of their own and then set onto the canvas. Except for long
 * even stretches, everything ends in cover(), which applies the clip mask and blends. Later calls
 * lie above earlier ones, and finish() comes last because it takes the canvas away.
 */
#include "engine/draw/painter.h"

#include "engine/core/text.h"
#include "engine/draw/hurry.h"
#include "engine/draw/own_emoji.h"

#include <algorithm>
#include <cmath>
#include <span>

namespace quarrytide {

namespace {
// So many pixels take a few milliseconds.
constexpr int mostComputedInHurry = 12'000, mostScaledInHurry = 150'000;
constexpr int shortestStretch = 4; // Fewer pixels are quicker to cover one by one.

// Four parts of a pixel times a share from 0 to 256, two at a time.
uint32_t timesShare(uint32_t pixel, uint32_t share)
{
    // Each part has eight empty bits above it, and 255 * 256 still fits into sixteen, so the two
    // products can't spill into each other. A share of 256 gives back the pixel exactly.
    const uint32_t low = ((pixel & 0x00ff00ff) * share >> 8) & 0x00ff00ff;
    // These parts are shifted down before multiplying, so the product already lands in their old
    // place and needs no shift back.
    const uint32_t high = (pixel >> 8 & 0x00ff00ff) * share & 0xff00ff00;
    return low | high;
}

// What is opaque stays so.
uint32_t over(uint32_t below, uint32_t above)
{
    // Both pixels are premultiplied. Taking 256 - alpha leaves the lower pixel exact under a
    // transparent one, and an opaque one opaque: under alpha 128, 255 * 128 >> 8 is 127, and 127 +
    // 128 is 255.
    const uint32_t alpha = above >> 24;
    return alpha == 255 ? above : above + timesShare(below, 256 - alpha);
}

// Lays one color over a stretch of a row. What lies below is mostly even too, and is then mixed only once.
void coverStretch(std::span<uint32_t> pixels, float coverage, uint32_t premultiplied)
{
    const auto share = static_cast<uint32_t>(coverage * 256 + 0.5f);
    const uint32_t above = share >= 256 ? premultiplied : timesShare(premultiplied, share);
    // Comparing the stretch with itself moved by one pixel tells whether it is even. The stretch
    // must not be empty, as its first pixel is read.
    if (above >> 24 == 255 || std::ranges::equal(pixels.subspan(1), pixels.first(pixels.size() - 1)))
        std::ranges::fill(pixels, over(pixels.front(), above));
    else
        for (uint32_t& pixel : pixels) pixel = over(pixel, above);
}

uint32_t premultipliedColor(const Color& color)
{
    return packed({color.r * color.a, color.g * color.a, color.b * color.a, color.a});
}

// How far each pixel lies from the picture, for a rim around it.
std::vector<float> distancesFrom(const Pixels& picture)
{
    const int width = picture.width, height = picture.height;
    constexpr float far = 1e9f;
    // Squared distances can be found along columns first and then along rows, which gives the same
    // as a search in both directions at once. The result has the order of the picture's data.
    std::vector<float> squared(picture.data.size());
    std::vector<float> column(static_cast<size_t>(std::max(width, height))), result(column.size()),
        ends(column.size() + 1);
    std::vector<int> lowest(column.size());
    // The lower envelope of parabolas: exact, and linear in the number of pixels.
    const auto pass = [&](int count) {
        // Parabola lowest[k] is the lowest one between ends[k] and ends[k + 1]; k is the last one
        // found so far.
        int k = 0;
        lowest[0] = 0;
        ends[0] = -far, ends[1] = far;
        const auto meet = [&](int a, int b) {
            const auto x = static_cast<float>(a), y = static_cast<float>(b);
            // Where the parabolas over a and b cross. Two of height 0 over 2 and 6 give (36 - 4) /
            // 8 = 4, halfway between them.
            return (column[static_cast<size_t>(b)] + y * y - column[static_cast<size_t>(a)] - x * x) / (2 * (y - x));
        };
        for (int i = 1; i < count; ++i) {
            // If the new parabola gets below the last one before that one's span even begins, the
            // last one is hidden everywhere and is dropped.
            float at = meet(lowest[static_cast<size_t>(k)], i);
            while (k > 0 && at <= ends[static_cast<size_t>(k)]) at = meet(lowest[static_cast<size_t>(--k)], i);
            lowest[static_cast<size_t>(++k)] = i;
            ends[static_cast<size_t>(k)] = at, ends[static_cast<size_t>(k) + 1] = far;
        }
        // The spans are in order, so j moves only forwards and the whole walk stays linear.
        for (int i = 0, j = 0; i < count; ++i) {
            while (ends[static_cast<size_t>(j) + 1] < static_cast<float>(i)) ++j;
            const int from = lowest[static_cast<size_t>(j)];
            result[static_cast<size_t>(i)] =
                column[static_cast<size_t>(from)] + static_cast<float>((i - from) * (i - from));
        }
    };
    const auto index = [width](int x, int y) {
        return static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x);
    };
    for (int x = 0; x < width; ++x) {
        for (int y = 0; y < height; ++y) {
            const float alpha = static_cast<float>(picture.at(x, y) >> 24) / 255;
            // A half covered pixel counts as half a pixel away, which keeps the rim smooth. Empty
            // pixels get a large but finite height, because meet() subtracts heights and
            // infinities would give no number.
            column[static_cast<size_t>(y)] = alpha < 0.02f ? 1e6f : (1 - alpha) * (1 - alpha);
        }
        pass(height);
        for (int y = 0; y < height; ++y) squared[index(x, y)] = result[static_cast<size_t>(y)];
    }
    // The second pass needs the squares of the first, so the root is taken only here at the end.
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) column[static_cast<size_t>(x)] = squared[index(x, y)];
        pass(width);
        for (int x = 0; x < width; ++x) squared[index(x, y)] = std::sqrt(result[static_cast<size_t>(x)]);
    }
    return squared;
}

Pixels rimmed(const Pixels& picture, const Color& color, float width)
{
    // The rim's soft edge reaches half a pixel beyond its width, so a width of 2.5 gets a margin
    // of 4.
    const int margin = static_cast<int>(std::ceil(width)) + 1;
    Pixels result = picture.part(-margin, -margin, picture.width + 2 * margin, picture.height + 2 * margin);
    const auto distances = distancesFrom(result);
    const uint32_t rim = premultipliedColor(color);
    for (size_t i = 0; i < result.data.size(); ++i) {
        // With a width of 3, a pixel at distance 2.5 is covered fully, one at 3 by half and one at
        // 3.5 not at all.
        const float cover = std::clamp(width + 0.5f - distances[i], 0.0f, 1.0f);
        // The picture goes over the rim, so the rim's color shows through wherever the picture is
        // translucent.
        result.data[i] = over(timesShare(rim, static_cast<uint32_t>(cover * 256)), result.data[i]);
    }
    return result;
}

Pixels shadowOf(const Pixels& picture, const Color& color, float softness)
{
    // Each of the two passes spreads the shadow by one radius, so a margin of three radii holds
    // all of it. A softness of 8 gives a radius of 4 and a margin of 12.
    const int radius = std::max(1, static_cast<int>(softness / 2)), margin = 3 * radius;
    Pixels result = picture.part(-margin, -margin, picture.width + 2 * margin, picture.height + 2 * margin);
    std::vector<uint32_t> alpha;
    for (const uint32_t pixel : result.data) alpha.push_back(pixel >> 24);
    // Averages along lines in place. The step leads to the next value within a line and lineStep
    // to the next line, so the same code serves rows and columns.
    const auto blur = [&](int length, int lines, int step, int lineStep) {
        std::vector<uint32_t> line(static_cast<size_t>(length));
        for (int l = 0; l < lines; ++l) {
            const auto at = [&](int i) -> uint32_t& { return alpha[static_cast<size_t>(l * lineStep + i * step)]; };
            // Old values are still needed when they leave the window, after their places have been
            // overwritten.
            for (int i = 0; i < length; ++i) line[static_cast<size_t>(i)] = at(i);
            uint32_t sum = 0;
            // Starting before the line fills the window first. From then on one value enters and
            // one leaves, so the cost doesn't depend on the radius.
            for (int i = -radius; i < length; ++i) {
                if (i + radius < length) sum += line[static_cast<size_t>(i + radius)];
                if (i - radius - 1 >= 0) sum -= line[static_cast<size_t>(i - radius - 1)];
                if (i >= 0) at(i) = sum / static_cast<uint32_t>(2 * radius + 1);
            }
        }
    };
    // One pass of averages gives a straight ramp at an edge; the second rounds it off.
    for (int pass = 0; pass < 2; ++pass) {
        blur(result.width, result.height, 1, result.width);
        blur(result.height, result.width, result.width, 1);
    }
    const uint32_t pixel = premultipliedColor(color);
    // Maps an alpha of 0 to 255 onto a share of 0 to 256: 127 stays 127, and 255 becomes 256,
    // which keeps the color exact.
    for (size_t i = 0; i < alpha.size(); ++i) result.data[i] = timesShare(pixel, alpha[i] + (alpha[i] >> 7));
    return result;
}
}

Painter::Painter(Vector2 size, int width, int height)
    : units(size)
    , scale{static_cast<float>(width) / size.x, static_cast<float>(height) / size.y}
    , canvas(width, height)
{
}

// Gives the middle of a pixel and turns y around, as rows count from the top. At one pixel a unit
// and a height of 100, row 0 lies at 99.5.
Vector2 Painter::toUnits(int x, int y) const
{
    return {(static_cast<float>(x) + 0.5f) / scale.x, units.y - (static_cast<float>(y) + 0.5f) / scale.y};
}

// Blends one pixel. It must lie on the canvas, so callers crop first, and the coverage must be
// between 0 and 1.
void Painter::cover(int x, int y, float coverage, uint32_t premultiplied)
{
    uint32_t share = static_cast<uint32_t>(coverage * 256 + 0.5f);
    uint32_t& pixel = canvas.at(x, y);
    // The mask has one byte for each canvas pixel in the same order, so the pixel's position in
    // the data finds it. A mask of 255 leaves the share as it is.
    if (!mask.empty()) share = share * mask[static_cast<size_t>(&pixel - canvas.data.data())] / 255;
    if (share == 0) return;
    pixel = over(pixel, share >= 256 ? premultiplied : timesShare(premultiplied, share));
}

// Visits the pixels near and inside a shape. Where the edge is far away, whole stretches share one coverage.
template <class Coverage>
void Painter::sweep(const Shape& shape, const Paint& paint, float softness, const Coverage& coverage)
{
    // Farther from the edge than this, coverage no longer changes: it is constant outside and
    // constant inside. The long stretches below rely on that.
    const float reach = softness + pixelSize();
    const Rect& bounds = shape.bounds();
    const int left = std::max(0, static_cast<int>(std::floor((bounds.x - reach) * scale.x)));
    const int right = std::min(canvas.width, static_cast<int>(std::ceil((bounds.x + bounds.width + reach) * scale.x)));
    const int top = std::max(0, static_cast<int>(std::floor((units.y - bounds.y - bounds.height - reach) * scale.y)));
    const int low = std::min(canvas.height, static_cast<int>(std::ceil((units.y - bounds.y + reach) * scale.y)));
    const Vector2 centre = bounds.centre();
    // Half the diagonal over the root of two. A square of side 10 gets 5, so the second color is
    // reached at the middle of its sides and holds in the corners.
    const float radius = Vector2{bounds.width, bounds.height}.length() / 2 / 1.41421356f;

    for (int y = top; y < low; ++y) {
        // Runs from 0 at the top of the shape to 1 at its bottom. Soft edges reach beyond both,
        // hence the clamp.
        const float fromTop = (bounds.y + bounds.height - toUnits(0, y).y) / bounds.height;
        uint32_t color = premultipliedColor(paint.first.mixedWith(paint.second, std::clamp(fromTop, 0.0f, 1.0f)));
        for (int x = left; x < right;) {
            const Vector2 point = toUnits(x, y);
            const float distance = shape.distance(point), share = coverage(distance);
            // Distances may be up to twice too large where shapes are stretched, so only half of it counts.
            const int alike = std::abs(distance) <= reach
                ? 1
                : std::max(1, static_cast<int>((std::abs(distance) - reach) / 2 * scale.x));
            // At a distance of 21 with a reach of 1 and 2 pixels a unit, 20 pixels share this
            // coverage. A stretch has at least one pixel, so the loop advances.
            const int end = std::min(right, x + alike);
            if (share <= 0) {
                x = end;
                continue;
            }
            // A radial color or a mask can differ from pixel to pixel, so those go one by one.
            if (end - x >= shortestStretch && !paint.radial && mask.empty()) {
                coverStretch({&canvas.at(x, y), static_cast<size_t>(end - x)}, share, color);
                x = end;
                continue;
            }
            for (; x < end; ++x) {
                if (paint.radial) {
                    const float away = (toUnits(x, y) - centre).length() / radius;
                    color = premultipliedColor(paint.first.mixedWith(paint.second, std::min(away, 1.0f)));
                }
                cover(x, y, share, color);
            }
        }
    }
}

// The edge is smoothed over one pixel: coverage is a half on the edge itself, and full or none
// half a pixel to either side.
void Painter::fill(const Shape& shape, const Paint& paint)
{
    const float pixels = (scale.x + scale.y) / 2;
    sweep(shape, paint, 0, [pixels](float distance) { return std::clamp(0.5f - distance * pixels, 0.0f, 1.0f); });
}

void Painter::fill(const Rect& area, const std::function<Color(Vector2 point)>& colorAt)
{
    const auto pixel = [](float at, int length) { return std::clamp(static_cast<int>(std::lround(at)), 0, length); };
    // The area is rounded to whole pixels, so its borders are hard, and then cropped to the
    // canvas.
    const int left = pixel(area.x * scale.x, canvas.width),
              right = pixel((area.x + area.width) * scale.x, canvas.width);
    const int top = pixel((units.y - area.y - area.height) * scale.y, canvas.height);
    const int low = pixel((units.y - area.y) * scale.y, canvas.height);
    // Checked before any color is computed. An area of 110 by 110 pixels is already over the
    // limit.
    if ((right - left) * (low - top) > mostComputedInHurry) Hurry::refuseSlowWork();
    for (int y = top; y < low; ++y)
        for (int x = left; x < right; ++x)
            if (const Color color = colorAt(toUnits(x, y)); color.a > 0) cover(x, y, 1, premultipliedColor(color));
}

void Painter::stroke(const Shape& shape, const Paint& paint, float width)
{
    const float pixels = (scale.x + scale.y) / 2;
    // Passing the width as softness makes sweep() look at each pixel across the whole stroke. The
    // first factor fades at the shape's edge and the second at a depth of one width inside it.
    sweep(shape, paint, width, [=](float distance) {
        const float outer = std::clamp(0.5f - distance * pixels, 0.0f, 1.0f);
        return outer * std::clamp(0.5f + (distance + width) * pixels, 0.0f, 1.0f);
    });
}

void Painter::shadow(const Shape& shape, const Color& color, float softness, Vector2 offset)
{
    // Coverage is 0 at one softness outside the edge, a half on the edge and 1 at one softness
    // inside, with a curve that starts and ends gently.
    sweep(shape.moved(offset), color, softness, [softness](float distance) {
        const float inside = std::clamp(0.5f - distance / (2 * softness), 0.0f, 1.0f);
        return inside * inside * (3 - 2 * inside);
    });
}

void Painter::clip(const Shape& shape, const std::function<void()>& paint)
{
    Painter inner(units, canvas.width, canvas.height);
    // The shape is painted under the current mask, so a clip within a clip shows only what lies
    // inside both.
    inner.mask = mask;
    inner.fill(shape, Color{});
    std::vector<uint8_t> inside;
    inside.reserve(inner.canvas.data.size());
    for (const uint32_t pixel : inner.canvas.data) inside.push_back(static_cast<uint8_t>(pixel >> 24));
    // The outer mask waits in the local variable while paint() runs and is swapped back after it.
    std::swap(mask, inside);
    paint();
    std::swap(mask, inside);
}

// Left and top may be negative: with a left of -5, copying starts at the picture's column 5.
// Pixels that are wholly zero are skipped.
void Painter::set(const Pixels& picture, int left, int top)
{
    for (int y = std::max(0, -top); y < std::min(picture.height, canvas.height - top); ++y)
        for (int x = std::max(0, -left); x < std::min(picture.width, canvas.width - left); ++x)
            if (const uint32_t pixel = picture.at(x, y)) cover(left + x, top + y, 1, pixel);
}

void Painter::picture(const Pixels& premultiplied, const Rect& place, const Stamp& stamp)
{
    if (premultiplied.empty()) return;
    const auto ownWidth = static_cast<float>(premultiplied.width), ownHeight = static_cast<float>(premultiplied.height);
    // The tighter direction decides. A picture of 100 by 50 in a place of 40 by 40 is shrunk by
    // 0.4 to 40 by 20.
    const float fit = std::min(place.width / ownWidth, place.height / ownHeight);
    const auto pixels = [](float length) { return std::max(1, static_cast<int>(std::lround(length))); };
    const int width = pixels(ownWidth * fit * scale.x), height = pixels(ownHeight * fit * scale.y);
    // The source counts by half its pixels, since shrinking a huge picture is slow even when the
    // result is small.
    if (std::max(width * height, premultiplied.width * premultiplied.height / 2) > mostScaledInHurry)
        Hurry::refuseSlowWork();
    Pixels image = premultiplied.scaled(width, height);
    // Grey comes before the tint, which it would otherwise wipe out.
    if (stamp.grey) image.makeGrey();
    if (stamp.mirrored) image = image.mirrored(true, false);
    if (stamp.color != Color()) {
        // The tint may change alpha too. On premultiplied pixels that would leave colors brighter
        // than their alpha allows.
        image.unpremultiply();
        image.multiply(stamp.color);
        image.premultiply();
    }
    if (stamp.turned != 0) image = image.transformed(Transform2::turned(stamp.turned));
    const float average = (scale.x + scale.y) / 2;
    // The rim is added after tint and turn, so it keeps its own color and follows the turned
    // outline.
    if (stamp.edgeWidth > 0) image = rimmed(image, stamp.edge, stamp.edgeWidth * average);

    // The image and its shadow differ in size by their margins but share a middle, so centring
    // each of them lines them up.
    const Vector2 centre{place.centre().x * scale.x, (units.y - place.centre().y) * scale.y};
    const auto setCentred = [&](const Pixels& layer, Vector2 offset) {
        set(layer, static_cast<int>(std::lround(centre.x + offset.x * scale.x - static_cast<float>(layer.width) / 2)),
            static_cast<int>(std::lround(centre.y - offset.y * scale.y - static_cast<float>(layer.height) / 2)));
    };
    // The shadow goes below, and is cast by the image together with its rim.
    if (stamp.shadow.a > 0)
        setCentred(shadowOf(image, stamp.shadow, stamp.shadowSoftness * average), stamp.shadowOffset);
    setCentred(image, {});
}

void Painter::emoji(std::string_view glyph, const Rect& place, const Stamp& stamp)
{
    // The first character that has a glyph is drawn and the rest are ignored.
    for (const char32_t character : characters(glyph))
        if (const auto pixels = OwnEmoji::glyph(character)) return picture(*pixels, place, stamp);
    fill(Shape::box(place, place.width / 8), Color::hex(0xff00ff)); // nobody has this glyph
}

void Painter::text(const std::string& text, const Rect& place, const TextStyle& style)
{
    const TextLayout layout = TextLayout::of(text, style, {place.width, place.height});
    // The room left beside the text. With a slack of 40, centred text starts 20 in and
    // right-aligned text 40.
    const float slack = place.width - layout.size.x;
    const float left = style.align == TextAlign::Left ? 0 : style.align == TextAlign::Right ? slack : slack / 2;
    layout.paint(*this, {place.x + left, place.y + (place.height - layout.size.y) / 2}, style);
}

void Painter::letters(
    const std::string& text, const Font& font, float size, Vector2 pen, const Color& color, float outline)
{
    const float average = (scale.x + scale.y) / 2;
    // An outline that is wanted gets at least one pixel, so it doesn't vanish on small canvases.
    const int rim = outline > 0 ? std::max(1, static_cast<int>(std::lround(outline * average))) : 0;
    const TextMask letters = font.mask(text, size * average, rim);
    // The pen stands on the baseline; the mask starts further left by its overhang and further up
    // by its baseline.
    const int left = static_cast<int>(std::lround(pen.x * scale.x)) - letters.overhang;
    const int top = static_cast<int>(std::lround((units.y - pen.y) * scale.y)) - letters.baseline;
    const uint32_t pixel = premultipliedColor(color);
    // Advances with every pixel of the mask, including those off the canvas, or the following ones
    // would be read from the wrong place.
    const uint8_t* coverage = letters.coverage.data();
    for (int y = 0; y < letters.height; ++y)
        for (int x = 0; x < letters.width; ++x, ++coverage) {
            const int column = left + x, row = top + y;
            if (*coverage && column >= 0 && column < canvas.width && row >= 0 && row < canvas.height)
                cover(column, row, static_cast<float>(*coverage) / 255, pixel);
        }
}

void Painter::emojiLine(std::u32string_view glyphs, Vector2 pen, float size, float alpha)
{
    for (const char32_t glyph : glyphs) {
        // At size 20, each emoji gets a box of 22 that starts 1 after the pen and 4 below it, and
        // the pen moves on by 24. Going through emoji() lets the game's own pictures appear here
        // too.
        emoji(utf8({&glyph, 1}), {pen.x + 0.05f * size, pen.y - 0.2f * size, 1.1f * size, 1.1f * size},
            {.color = {1, 1, 1, alpha}});
        pen.x += 1.2f * size;
    }
}

Pixels Painter::finish()
{
    // Blending needed premultiplied colors; callers get straight ones.
    canvas.unpremultiply();
    return std::exchange(canvas, {});
}

}
