#include "engine/draw/blitter.h"

#include <algorithm>
#include <cstring>
#include <vector>

namespace quarrytide {

namespace {
// Four pixels are mixed at once. Their blue and red parts fill one set of lanes, green and alpha another.
using FourPixels = uint32_t __attribute__((vector_size(16)));
using Lanes = uint16_t __attribute__((vector_size(16)));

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
    return FourPixels(blueRed | greenAlpha << 8);
}

// The factors of a colour times 128, laid out as the lanes are.
struct LaneFactors {
    explicit LaneFactors(const Color& color)
    {
        const auto fixed = [](float factor) {
            return static_cast<uint32_t>(std::clamp(factor, 0.f, 2.f) * 128 + 0.5f);
        };
        blueRed = Lanes(FourPixels{} + (fixed(color.b) | fixed(color.r) << 16));
        greenAlpha = Lanes(FourPixels{} + (fixed(color.g) | fixed(std::min(color.a, 1.0f)) << 16));
    }
    FourPixels appliedTo(FourPixels pixels) const
    {
        const auto times = [](Lanes parts, Lanes factors) {
            return __builtin_elementwise_min(parts * factors >> 7, Lanes{} + 255);
        };
        return joined(times(blueAndRed(pixels), blueRed), times(greenAndAlpha(pixels), greenAlpha));
    }

    Lanes blueRed, greenAlpha;
};

FourPixels laidOver(FourPixels below, FourPixels above)
{
    const FourPixels alphas = above >> 24;
    const auto alpha = Lanes(alphas | alphas << 16), rest = 255 - alpha;
    const auto mixed = [&](Lanes under, Lanes over) {
        const Lanes sum = over * alpha + under * rest + 128;
        return (sum + (sum >> 8)) >> 8; // divided by 255
    };
    return joined(
        mixed(blueAndRed(below), blueAndRed(above)), mixed(greenAndAlpha(below), greenAndAlpha(above | 0xff000000)));
}

// The pixels of one source row, as they lie or picked by a table of columns.
struct PlainRow {
    const uint32_t* pixels;
    uint32_t one(int x) const { return pixels[x]; }
    FourPixels four(int x) const
    {
        FourPixels all;
        std::memcpy(&all, pixels + x, sizeof all);
        return all;
    }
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

template <class Row>
void mixRow(uint32_t* target, const Row row, int count, const LaneFactors* tint)
{
    int x = 0;
    for (; x + 4 <= count; x += 4) {
        FourPixels above = row.four(x);
        if (__builtin_reduce_or(above) >> 24 == 0) continue;
        if (tint) above = tint->appliedTo(above);
        if (__builtin_reduce_and(above) >> 24 != 255) above = laidOver(PlainRow{target}.four(x), above);
        std::memcpy(target + x, &above, sizeof above);
    }
    for (; x < count; ++x) {
        const FourPixels above{row.one(x)};
        target[x] = laidOver(FourPixels{target[x]}, tint ? tint->appliedTo(above) : above)[0];
    }
}

// Finds the pixel of the source that lies under the middle of a pixel of the target, without dividing each time.
class Scaling {
public:
    Scaling(int sourceLength, int targetLength)
        : step((int64_t{sourceLength} << 32) / targetLength)
    {
    }
    int sourceOf(int pixel) const { return static_cast<int>((pixel * step + step / 2) >> 32); }

private:
    int64_t step;
};
}

PixelBox PixelBox::sharedWith(const PixelBox& other) const
{
    const int left = std::max(x, other.x), top = std::max(y, other.y);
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
    std::vector<int> columns(from.width == to.width ? 0 : static_cast<size_t>(seen.width));
    for (size_t x = 0; x < columns.size(); ++x) columns[x] = across.sourceOf(seen.x - to.x + static_cast<int>(x));

    for (int y = seen.y; y < seen.y + seen.height; ++y) {
        const ptrdiff_t sourceRow = from.y + down.sourceOf(y - to.y);
        const uint32_t* row = source.pixels + sourceRow * source.stride + from.x;
        uint32_t* line = target + ptrdiff_t{y} * stride + seen.x;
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

}
