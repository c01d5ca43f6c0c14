/*
 * Copies, scales, turns and fills 32-bit pixels on the processor, within the clip box. copy()
 * handles upright boxes and picks source pixels with Scaling, while copyTurned() follows each
 * target row back through the source with SlantedLine. Rows that need tinting or blending go
 * through mixRow(), four pixels at a time. A pixel has alpha in its top byte, then red, green and
 * blue, and its colours aren't multiplied by alpha beforehand.
 */
#include "engine/draw/blitter.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <cstring>
#include <span>
#include <utility>
#include <vector>

namespace quarrytide {

namespace {
// Four pixels are mixed at once. Their blue and red parts fill one set of lanes, green and alpha another.
using FourPixels = uint32_t __attribute__((vector_size(16)));
using Lanes = uint16_t __attribute__((vector_size(16)));

// On a little-endian processor a pixel 0xAARRGGBB fills two lanes, GGBB and AARR. The mask leaves
// BB and RR, each with eight free bits above it for products.
Lanes blueAndRed(FourPixels pixels)
{
    return Lanes(pixels) & 255;
}

Lanes greenAndAlpha(FourPixels pixels)
{
    return Lanes(pixels) >> 8;
}

FourPixels joined(Lanes blueRed, Lanes greenAlpha)
{
    // Blue and red must not exceed 255 here, or they would spill into green and alpha.
    return FourPixels(blueRed | greenAlpha << 8);
}

// The factors of a colour times 128, laid out as the lanes are.
struct LaneFactors {
    explicit LaneFactors(const Color& color)
    {
        const auto fixed = [](float factor) {
            // The clamp limits the result to 256, and 255 * 256 = 65280 still fits a lane.
            return static_cast<uint32_t>(std::clamp(factor, 0.f, 2.f) * 128 + 0.5f);
        };
        blueRed = Lanes(FourPixels{} + (fixed(color.b) | fixed(color.r) << 16));
        // Alpha stops at a factor of 1, so a tint can fade a picture but not make it more opaque.
        greenAlpha = Lanes(FourPixels{} + (fixed(color.g) | fixed(std::min(color.a, 1.0f)) << 16));
    }
    FourPixels appliedTo(FourPixels pixels) const
    {
        const auto times = [](Lanes parts, Lanes factors) {
            // A part of 200 at a factor of 0.5 gives 200 * 64 >> 7 = 100. At a factor of 2 it
            // gives 400, which the minimum cuts to 255 for joined().
            return __builtin_elementwise_min(parts * factors >> 7, Lanes{} + 255);
        };
        return joined(times(blueAndRed(pixels), blueRed), times(greenAndAlpha(pixels), greenAlpha));
    }

    Lanes blueRed, greenAlpha;
};

FourPixels laidOver(FourPixels below, FourPixels above)
{
    const FourPixels alphas = above >> 24;
    // Puts each pixel's alpha into both of its lanes, so that it weighs all four parts.
    const auto alpha = Lanes(alphas | alphas << 16), rest = 255 - alpha;
    const auto mixed = [&](Lanes under, Lanes over) {
        // The largest sum is 255 * 255 + 128 = 65153, so no lane overflows. For example, 200 over
        // 100 at alpha 128 gives 25600 + 12700 + 128 = 38428, and (38428 + 150) >> 8 = 150.
        const Lanes sum = over * alpha + under * rest + 128;
        return (sum + (sum >> 8)) >> 8; // divided by 255
    };
    // With the upper alpha part set to 255, the alpha lane yields alpha + under * rest / 255. An
    // opaque target thus stays opaque.
    return joined(
        mixed(blueAndRed(below), blueAndRed(above)), mixed(greenAndAlpha(below), greenAndAlpha(above | 0xff000000)));
}

// The pixels of one source row: as they lie, all alike, or picked by a table of columns.
struct PlainRow {
    const uint32_t* pixels;
    uint32_t one(int x) const { return pixels[x]; }
    FourPixels four(int x) const
    {
        FourPixels all;
        // A row may start at any pixel, while FourPixels wants an alignment of 16 bytes, so the
        // pixels are copied instead of read through a cast pointer.
        std::memcpy(&all, pixels + x, sizeof all);
        return all;
    }
};
struct OneColorRow {
    uint32_t pixel;
    uint32_t one(int) const { return pixel; }
    FourPixels four(int) const { return FourPixels{} + pixel; }
};
struct ScaledRow {
    const uint32_t* pixels;
    const int* columns;
    uint32_t one(int x) const { return pixels[columns[x]]; }
    FourPixels four(int x) const { return FourPixels{one(x), one(x + 1), one(x + 2), one(x + 3)}; }
};

void copyRow(uint32_t* target, const ScaledRow row, int count)
{
    int x = 0;
    for (; x + 4 <= count; x += 4) {
        const FourPixels pixels = row.four(x);
        std::memcpy(target + x, &pixels, sizeof pixels);
    }
    for (; x < count; ++x) target[x] = row.one(x);
}

// Mixing every pixel is quicker than asking which ones need it: the processor can't foresee an item's outline.
template <class Row>
void mixRow(uint32_t* target, const Row row, int count, const LaneFactors* tint)
{
    int x = 0;
    for (; x + 4 <= count; x += 4) {
        FourPixels above = row.four(x);
        if (tint) above = tint->appliedTo(above);
        above = laidOver(PlainRow{target}.four(x), above);
        std::memcpy(target + x, &above, sizeof above);
    }
    for (; x < count; ++x) {
        // Up to three pixels are left for this loop: of 10, two rounds above take 8. One with
        // alpha 0 wouldn't change the target.
        if (row.one(x) >> 24 == 0) continue;
        const FourPixels above{row.one(x)};
        target[x] = laidOver(FourPixels{target[x]}, tint ? tint->appliedTo(above) : above)[0];
    }
}

// A picture's rows are too short for the processor to notice in time which memory is needed next.
void fetchSoon(const uint32_t* pixels, int count)
{
    constexpr int pixelsPerCacheLine = 16;
    for (int x = 0; x < count; x += pixelsPerCacheLine) __builtin_prefetch(pixels + x);
}

// Finds the pixel of the source that lies under the middle of a pixel of the target, without dividing each time.
class Scaling {
public:
    // The step is the source length per target pixel in units of 2^-32. It is rounded down, which
    // keeps the last pixel's answer below sourceLength. The target length must not be 0.
    Scaling(int sourceLength, int targetLength)
        : step((int64_t{sourceLength} << 32) / targetLength)
    {
    }
    // Half a step leads to the pixel's middle. With 4 pixels spread over 8, the step is 0.5, and
    // pixel 5 lies at 2.5 + 0.25 = 2.75, in source pixel 2.
    int sourceOf(int pixel) const { return static_cast<int>((pixel * step + step / 2) >> 32); }

private:
    int64_t step;
};

PixelBox boundsOfTurned(const PixelBox& box, const Transform2& transform)
{
    const Vector2 half{static_cast<float>(box.width) / 2, static_cast<float>(box.height) / 2};
    const Vector2 middle = transform.apply(Vector2{static_cast<float>(box.x), static_cast<float>(box.y)} + half);
    const auto reach = [&](float Vector2::* axis) {
        // A box of 10 by 4 after a quarter turn reaches 2 + 2 = 4 across and 5 + 2 = 7 down from
        // its middle. The added 2 make up for the fractions that the casts cut off. A box that is
        // somewhat too large does no harm, since stepsWithin() trims each row.
        return static_cast<int>(std::abs(transform.right.*axis) * half.x + std::abs(transform.up.*axis) * half.y) + 2;
    };
    const int across = reach(&Vector2::x), down = reach(&Vector2::y);
    return {static_cast<int>(middle.x) - across, static_cast<int>(middle.y) - down, 2 * across, 2 * down};
}

// A slanted line through a part of the source, counted in 65536ths of a pixel from that part's top left.
class SlantedLine {
public:
    SlantedLine(const Blitter::Source& source, const PixelBox& part, Vector2 first, Vector2 step)
        : pixels(source.pixels + ptrdiff_t{part.y} * source.stride + part.x)
        , stride(source.stride)
        , x{fixed(first.x - static_cast<float>(part.x)), fixed(step.x), part.width}
        , y{fixed(first.y - static_cast<float>(part.y)), fixed(step.y), part.height}
    {
    }

    // Of so many steps, answers the first that lies within the part and the one after the last.
    std::pair<int, int> stepsWithin(int count) const
    {
        int64_t begin = 0, end = count;
        // Both axes narrow the same range, so what remains lies within the part on each. gather()
        // checks nothing and relies on this.
        x.narrow(begin, end), y.narrow(begin, end);
        return begin < end ? std::pair<int, int>(begin, end) : std::pair(0, 0);
    }

    void gather(int firstStep, std::span<uint32_t> line) const
    {
        int64_t column = x.first + firstStep * x.step, row = y.first + firstStep * y.step;
        for (uint32_t& pixel : line) {
            pixel = pixels[(row >> 16) * stride + (column >> 16)];
            column += x.step, row += y.step;
        }
    }

private:
    struct Axis {
        int64_t first, step, pixelCount;

        void narrow(int64_t& begin, int64_t& end) const
        {
            // The largest place that still falls into the last pixel: 196607 for 3 pixels.
            const int64_t last = (pixelCount << 16) - 1;
            const int64_t place = step < 0 ? last - first : first, pace = std::abs(step); // Mirrored, it runs forward.
            // A line that starts past the end, or stands still outside, never gets in. The 0
            // lasts, because end can only shrink afterwards.
            if (place > last || (pace == 0 && place < 0)) end = 0;
            if (pace == 0) return;
            // Rounds up to the first step at 0 or beyond. From -100000 at a pace of 65536 this is
            // 165535 / 65536 = 2, which lies at 31072.
            if (place < 0) begin = std::max(begin, (pace - 1 - place) / pace);
            // In the same example with 3 pixels, 296607 / 65536 + 1 = 5, so steps 2 to 4 remain.
            end = std::min(end, (last - place) / pace + 1);
        }
    };
    static int64_t fixed(float value) { return static_cast<int64_t>(value * 65536.0); }

    const uint32_t* pixels;
    int64_t stride;
    Axis x, y;
};
}

PixelBox PixelBox::sharedWith(const PixelBox& other) const
{
    const int left = std::max(x, other.x), top = std::max(y, other.y);
    // Boxes that don't meet give a negative size: 0 to 10 and 15 to 20 give 10 - 15 = -5. Callers
    // therefore ask empty() before they use the result.
    return {left, top, std::min(x + width, other.x + other.width) - left,
        std::min(y + height, other.y + other.height) - top};
}

void Blitter::copy(const Source& source, const PixelBox& from, const PixelBox& to, const Color& factors) const
{
    const PixelBox seen = to.sharedWith(clip);
    if (seen.empty() || from.empty()) return;
    const LaneFactors laneFactors(factors);
    const LaneFactors* tint = factors == Color() ? nullptr : &laneFactors;
    const bool replaces = source.opaque && !tint;

    const Scaling across(from.width, to.width), down(from.height, to.height);
    // No table is needed at equal widths, and the empty vector is what tells the loop below so.
    std::vector<int> columns(from.width == to.width ? 0 : static_cast<size_t>(seen.width));
    // Counts from the left edge of the whole target box, not of its visible part, so clipping
    // doesn't shift the picture. With to.x at 10 and seen.x at 14, the first entry is for pixel 4.
    for (size_t x = 0; x < columns.size(); ++x) columns[x] = across.sourceOf(seen.x - to.x + static_cast<int>(x));

    const auto rowAt = [&](int y) {
        return source.pixels + ptrdiff_t{from.y + down.sourceOf(y - to.y)} * source.stride + from.x;
    };
    const auto lineAt = [&](int y) { return target + ptrdiff_t{y} * stride + seen.x; };
    for (int y = seen.y, end = seen.y + seen.height; y < end; ++y) {
        if (const int coming = y + 2; coming < end) {
            fetchSoon(rowAt(coming), from.width);
            fetchSoon(lineAt(coming), seen.width);
        }
        const uint32_t* row = rowAt(y);
        uint32_t* line = lineAt(y);
        if (columns.empty() && replaces)
            std::copy_n(row + (seen.x - to.x), seen.width, line);
        else if (columns.empty())
            mixRow(line, PlainRow{row + (seen.x - to.x)}, seen.width, tint);
        else if (replaces)
            copyRow(line, ScaledRow{row, columns.data()}, seen.width);
        else
            mixRow(line, ScaledRow{row, columns.data()}, seen.width, tint);
    }
}

void Blitter::copyTurned(
    const Source& source, const PixelBox& from, const Transform2& toTarget, const Color& factors) const
{
    const PixelBox seen = boundsOfTurned(from, toTarget).sharedWith(clip);
    if (seen.empty() || from.empty()) return;
    const LaneFactors laneFactors(factors);
    const LaneFactors* tint = factors == Color() ? nullptr : &laneFactors;
    // Without the offset, undo() turns a direction back: this is how far the place in the source
    // moves for one target pixel to the right.
    const Vector2 step = Transform2{toTarget.right, toTarget.up, {}}.undo({1, 0});
    std::vector<uint32_t> line(static_cast<size_t>(seen.width));
    for (int y = seen.y; y < seen.y + seen.height; ++y) {
        // Each row starts anew from the middle of its first pixel, so the rounding of the step
        // adds up along one row only.
        const Vector2 first = toTarget.undo({static_cast<float>(seen.x) + 0.5f, static_cast<float>(y) + 0.5f});
        const SlantedLine slanted(source, from, first, step);
        const auto [begin, end] = slanted.stepsWithin(seen.width);
        // The gathered pixels start at the front of line, so the target has to move on by begin
        // instead.
        slanted.gather(begin, std::span(line).first(static_cast<size_t>(end - begin)));
        mixRow(target + ptrdiff_t{y} * stride + seen.x + begin, PlainRow{line.data()}, end - begin, tint);
    }
}

void Blitter::fill(const PixelBox& area, uint32_t pixel) const
{
    const PixelBox seen = area.sharedWith(clip);
    if (seen.empty()) return;
    for (int y = seen.y; y < seen.y + seen.height; ++y) {
        uint32_t* line = target + ptrdiff_t{y} * stride + seen.x;
        // An opaque colour hides what is below, so it can be written without mixing.
        if (pixel >> 24 == 255)
            std::fill_n(line, seen.width, pixel);
        else
            mixRow(line, OneColorRow{pixel}, seen.width, nullptr);
    }
}

}
