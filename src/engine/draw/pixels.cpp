/*
 * Stores images as 32-bit pixels, with alpha in the highest byte and then red, green and blue, and
 * cuts, tints, scales, turns, saves and decodes them. Scaling and turning mix neighbours as floats
 * and limit each color to its alpha, so they need premultiplied pixels. Tinting with an alpha
 * factor, saving and decoding deal in straight alpha. Nothing in a picture records which form it
 * has; callers keep track and convert with premultiply() and unpremultiply().
 */
#include "engine/draw/pixels.h"

#include <SDL.h>
#include <SDL_image.h>
#include <zlib.h>

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <fstream>
#include <memory>
#include <span>
#include <sys/mman.h>

namespace quarrytide {

namespace {
// Fresh memory comes a page at a time. With small pages, getting a picture of the screen's size takes longer than
// painting it. A system without large pages declines, which does no harm.
void askForLargePages(void* memory, size_t bytes)
{
    constexpr size_t largePage = size_t(2) << 20;
    // Moves the start up to the next boundary of 2 MiB and takes the skipped bytes off. Where no
    // whole large page fits, nothing is asked for.
    if (std::align(largePage, largePage, memory, bytes)) madvise(memory, bytes - bytes % largePage, MADV_HUGEPAGE);
}

uint32_t toByte(float part)
{
    return static_cast<uint32_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
}

// The weights with which the pixels of a row or column make up one pixel of the scaled row.
struct Window1D {
    // Weight i belongs to source pixel first + i.
    int first = 0;
    std::vector<float> weights;
};

// Is 1 at zero and 0 at the other whole numbers. Between 1 and 2 it is negative, which sharpens
// but can push sums out of range; packedParts() brings them back.
float catmullRom(float x)
{
    x = std::abs(x);
    if (x < 1) return 1.5f * x * x * x - 2.5f * x * x + 1;
    if (x < 2) return -0.5f * x * x * x + 2.5f * x * x - 4 * x + 2;
    return 0;
}

std::vector<Window1D> scalingWindows(int from, int to)
{
    std::vector<Window1D> windows(static_cast<size_t>(to));
    const float ratio = static_cast<float>(from) / static_cast<float>(to);
    // When shrinking, the curve is widened so that every source pixel counts; when enlarging, it
    // keeps its width.
    const float reach = std::max(ratio, 1.0f);
    for (int i = 0; i < to; ++i) {
        // Matches the middles of pixels. From 400 to 100, result pixel 0 is centred at 1.5 and
        // draws on source pixels 0 to 9, as those before the border are cut off.
        const float centre = (static_cast<float>(i) + 0.5f) * ratio - 0.5f;
        const int first = std::max(0, static_cast<int>(std::ceil(centre - 2 * reach)));
        const int last = std::min(from - 1, static_cast<int>(std::floor(centre + 2 * reach)));
        auto& window = windows[static_cast<size_t>(i)];
        window.first = first;
        float sum = 0;
        for (int j = first; j <= last; ++j) {
            window.weights.push_back(catmullRom((static_cast<float>(j) - centre) / reach));
            sum += window.weights.back();
        }
        // Makes the weights add up to 1, also at the borders, so an even color stays as it is.
        for (float& weight : window.weights) weight /= sum;
    }
    return windows;
}

// The four parts of a pixel in the order of its bytes, with alpha last. The processor works on all of them at once.
using Parts = float __attribute__((ext_vector_type(4)));
using PartBytes = uint8_t __attribute__((ext_vector_type(4)));
// The casts below rely on this order of bytes: blue, green, red, and alpha last.
static_assert(std::endian::native == std::endian::little);

Parts unpacked(uint32_t pixel)
{
    return __builtin_convertvector(std::bit_cast<PartBytes>(pixel), Parts);
}

uint32_t packedParts(Parts parts)
{
    // Colors are limited to alpha, not to 255. A brighter one could overflow into the neighbouring
    // part when the painter adds pixels.
    const Parts alpha = std::clamp<float>(parts.w, 0, 255);
    parts = __builtin_elementwise_min(__builtin_elementwise_max(parts, Parts(0)), alpha);
    // Adding a half before the cut to whole numbers rounds them.
    return std::bit_cast<uint32_t>(__builtin_convertvector(parts + 0.5f, PartBytes));
}

void scaleRow(const Parts* row, const std::vector<Window1D>& columns, Parts* scaled)
{
    for (const auto& [first, weights] : columns) {
        // Sums stay unlimited and unrounded until the rows have been mixed too.
        Parts sum = 0;
        for (size_t i = 0; i < weights.size(); ++i) sum += row[static_cast<size_t>(first) + i] * weights[i];
        *scaled++ = sum;
    }
}
}

uint32_t packed(const Color& color)
{
    return toByte(color.a) << 24 | toByte(color.r) << 16 | toByte(color.g) << 8 | toByte(color.b);
}

Pixels::Pixels(int width, int height, uint32_t fill)
    : width(std::max(width, 0))
    , height(std::max(height, 0))
{
    // The argument is worked out first, so large pages are asked for before the fill touches the
    // memory.
    data.assign(reserve(), fill);
}

size_t Pixels::reserve()
{
    const size_t count = static_cast<size_t>(width) * static_cast<size_t>(height);
    data.reserve(count);
    askForLargePages(data.data(), count * sizeof data[0]);
    return count;
}

Color Pixels::color(int x, int y) const
{
    const uint32_t pixel = at(x, y);
    // The parts are taken as stored, so a premultiplied pixel gives a premultiplied color.
    return Color::hex(pixel & 0xffffff, static_cast<float>(pixel >> 24) / 255);
}

bool Pixels::opaque() const
{
    // Alpha is the highest byte, so one comparison is enough. An empty picture counts as opaque.
    return std::ranges::all_of(data, [](uint32_t pixel) { return pixel >= 0xff000000; });
}

Pixels Pixels::part(int x, int y, int partWidth, int partHeight) const
{
    Pixels result(partWidth, partHeight);
    // The part may reach beyond the picture; what lies outside keeps the fill of the new one. An x
    // of -1 puts the first column of the picture into column 1.
    const int left = std::max(x, 0), right = std::min(x + partWidth, width);
    for (int row = std::max(y, 0); row < std::min(y + partHeight, height) && left < right; ++row)
        std::copy_n(&data[static_cast<size_t>(row) * static_cast<size_t>(width) + static_cast<size_t>(left)],
            right - left, &result.at(left - x, row - y));
    return result;
}

Pixels Pixels::mirrored(bool inX, bool inY) const
{
    Pixels result(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) result.at(x, y) = at(inX ? width - 1 - x : x, inY ? height - 1 - y : y);
    return result;
}

void Pixels::multiply(const Color& factors)
{
    // With 256 possible values for each of four parts, tables spare the float arithmetic for each
    // pixel. Factors above 1 stop at 255.
    std::array<std::array<uint8_t, 256>, 4> table;
    const float all[] = {factors.a, factors.r, factors.g, factors.b};
    for (size_t part = 0; part < 4; ++part)
        for (size_t value = 0; value < 256; ++value)
            table[part][value] = static_cast<uint8_t>(toByte(static_cast<float>(value) / 255 * all[part]));
    for (uint32_t& pixel : data)
        pixel = static_cast<uint32_t>(table[0][pixel >> 24]) << 24
            | static_cast<uint32_t>(table[1][pixel >> 16 & 255]) << 16
            | static_cast<uint32_t>(table[2][pixel >> 8 & 255]) << 8 | table[3][pixel & 255];
}

void Pixels::makeGrey()
{
    for (uint32_t& pixel : data) {
        // The weights add up to 256, so white and greys keep their lightness. The result is at
        // most the brightest part, so premultiplied pixels remain valid.
        const uint32_t light = ((pixel >> 16 & 255) * 77 + (pixel >> 8 & 255) * 150 + (pixel & 255) * 29) >> 8;
        pixel = (pixel & 0xff000000) | light * 0x010101;
    }
}

void Pixels::premultiply()
{
    // Must run once only: a second time would darken translucent pixels again.
    for (uint32_t& pixel : data) {
        const uint32_t alpha = pixel >> 24;
        if (alpha == 255) continue;
        const auto times = [alpha](uint32_t part) { return (part * alpha + 127) / 255; };
        pixel = alpha << 24 | times(pixel >> 16 & 255) << 16 | times(pixel >> 8 & 255) << 8 | times(pixel & 255);
    }
}

void Pixels::unpremultiply()
{
    for (uint32_t& pixel : data) {
        const uint32_t alpha = pixel >> 24;
        // A transparent pixel has no color to bring back, and would divide by zero.
        if (alpha == 255 || alpha == 0) continue;
        // Some precision is lost on the way: at alpha 128, a part of 200 becomes 100 and comes
        // back as 199.
        const auto over = [alpha](uint32_t part) { return std::min(255u, (part * 255 + alpha / 2) / alpha); };
        pixel = alpha << 24 | over(pixel >> 16 & 255) << 16 | over(pixel >> 8 & 255) << 8 | over(pixel & 255);
    }
}

Pixels Pixels::scaled(int newWidth, int newHeight) const
{
    if (newWidth == width && newHeight == height) return *this;
    Pixels result(newWidth, newHeight);
    if (empty() || result.empty()) return result;

    // Rows are first scaled in width. Only as many of them are kept as one row of the result is mixed from.
    const auto columns = scalingWindows(width, newWidth), rows = scalingWindows(height, newHeight);
    // The largest window decides how many narrowed rows must be at hand at once.
    size_t keptRows = 0;
    for (const Window1D& window : rows) keptRows = std::max(keptRows, window.weights.size());
    std::vector<Parts> source(static_cast<size_t>(width)), narrow(keptRows * columns.size()), sums(columns.size());
    // Rows take turns in the slots: with 4 kept, row 6 goes into slot 2 and replaces row 2, which
    // no window needs any more.
    const auto narrowRow = [&](int y) { return &narrow[static_cast<size_t>(y) % keptRows * columns.size()]; };

    int nextRow = 0;
    for (int y = 0; y < newHeight; ++y) {
        // Windows move only downwards, so each source row is unpacked and narrowed at most once.
        const auto& [first, weights] = rows[static_cast<size_t>(y)];
        for (; nextRow < first + std::ssize(weights); ++nextRow) {
            std::ranges::transform(std::span(data).subspan(static_cast<size_t>(nextRow) * source.size(), source.size()),
                source.begin(), unpacked);
            scaleRow(source.data(), columns, narrowRow(nextRow));
        }
        std::ranges::fill(sums, Parts(0));
        for (int row = first; const float weight : weights) {
            const Parts* parts = narrowRow(row++);
            for (Parts& sum : sums) sum += *parts++ * weight;
        }
        // Rounding happens once, after both directions.
        std::ranges::transform(sums, &result.at(0, y), packedParts);
    }
    return result;
}

Pixels Pixels::transformed(const Transform2& change) const
{
    const float halfWidth = static_cast<float>(width) / 2, halfHeight = static_cast<float>(height) / 2;
    // Half the width and height of the box around the changed picture. A square of 10 turned by 45
    // degrees reaches 7.07 and gets a result of 18 by 18.
    const float reachX = std::abs(change.right.x) * halfWidth + std::abs(change.up.x) * halfHeight;
    const float reachY = std::abs(change.right.y) * halfWidth + std::abs(change.up.y) * halfHeight;
    Pixels result(2 * static_cast<int>(std::ceil(reachX)) + 2, 2 * static_cast<int>(std::ceil(reachY)) + 2);
    // The shift is dropped, because the result is centred on the picture's middle and callers
    // place it themselves.
    const Transform2 linear{change.right, change.up, {}};
    const Pixels framed = part(-1, -1, width + 2, height + 2); // so that edges fade out
    for (int y = 0; y < result.height; ++y)
        for (int x = 0; x < result.width; ++x) {
            // Goes from each result pixel back to its source, so no gaps arise. The change must
            // therefore be one that can be undone.
            const Vector2 source = linear.undo({static_cast<float>(x) + 0.5f - static_cast<float>(result.width) / 2,
                static_cast<float>(result.height) / 2 - static_cast<float>(y) - 0.5f});
            // The frame adds 1 and the middle of a pixel takes off a half, which leaves 0.5.
            const float column = source.x + halfWidth + 0.5f, row = halfHeight - source.y + 0.5f;
            // Tested before the conversion, which would turn -0.5 into 0.
            if (column < 0 || row < 0) continue;
            const int left = static_cast<int>(column), top = static_cast<int>(row);
            if (left + 1 >= framed.width || top + 1 >= framed.height) continue;
            const float right = column - static_cast<float>(left), low = row - static_cast<float>(top);
            const Parts a = unpacked(framed.at(left, top)), b = unpacked(framed.at(left + 1, top)),
                        c = unpacked(framed.at(left, top + 1)), d = unpacked(framed.at(left + 1, top + 1));
            Parts mixed;
            // The four neighbours are weighted by nearness, and their weights add up to 1.
            for (size_t i = 0; i < 4; ++i)
                mixed[i] = (a[i] * (1 - right) + b[i] * right) * (1 - low) + (c[i] * (1 - right) + d[i] * right) * low;
            result.at(x, y) = packedParts(mixed);
        }
    return result;
}

namespace {
std::string bigEndian(uint32_t number)
{
    std::string bytes;
    // PNG wants the highest byte first: 258 becomes 0, 0, 1, 2.
    for (const int shift : {24, 16, 8, 0}) bytes += static_cast<char>(number >> shift & 255);
    return bytes;
}

std::string pngChunk(const std::string& typeAndContent)
{
    // The checksum covers the four letters of the type, while the length below leaves them out.
    const auto sum = crc32(0, reinterpret_cast<const Bytef*>(typeAndContent.data()), uInt(typeAndContent.size()));
    return bigEndian(static_cast<uint32_t>(typeAndContent.size() - 4)) + typeAndContent
        + bigEndian(static_cast<uint32_t>(sum));
}

// Red, green, blue and alpha. Each byte is stored as what it adds to the one above it.
std::string pngRows(const Pixels& pixels)
{
    // Each row starts with this byte, which names the way its bytes are stored.
    constexpr char relativeToRowAbove = 2;
    std::string rows;
    rows.reserve(static_cast<size_t>(pixels.height) * (static_cast<size_t>(pixels.width) * 4 + 1));
    for (int y = 0; y < pixels.height; ++y) {
        rows += relativeToRowAbove;
        for (int x = 0; x < pixels.width; ++x) {
            // The first row has nothing above it and is stored as it is.
            const uint32_t pixel = pixels.at(x, y), above = y == 0 ? 0 : pixels.at(x, y - 1);
            // Differences wrap around at 256: 10 below 250 is stored as 16, and a reader adding it
            // gets 10 again.
            const auto added = [&](int shift) { return static_cast<char>((pixel >> shift) - (above >> shift)); };
            rows.append({added(16), added(8), added(0), added(24)});
        }
    }
    return rows;
}
}

// These are pictures to look at and to work with, so they are packed quickly rather than well.
bool Pixels::savePng(const std::string& file) const
{
    if (empty()) return false;
    const std::string rows = pngRows(*this);
    // Room for the worst case, so packing can't run out of it; the string is cut to the true size
    // afterwards.
    uLongf size = compressBound(rows.size());
    std::string packedRows(size, '\0');
    compress2(reinterpret_cast<Bytef*>(packedRows.data()), &size, reinterpret_cast<const Bytef*>(rows.data()),
        rows.size(), Z_BEST_SPEED);
    packedRows.resize(size);

    // Eight bits a part, color type 6 for red, green, blue and alpha, the standard packing and
    // filters, and no interlacing.
    const std::string colorsWithAlpha{8, 6, 0, 0, 0};
    std::ofstream png(file, std::ios::binary);
    png << "\x89PNG\r\n\x1a\n"
        << pngChunk("IHDR" + bigEndian(uint32_t(width)) + bigEndian(uint32_t(height)) + colorsWithAlpha)
        << pngChunk("IDAT" + packedRows) << pngChunk("IEND");
    // Flushing first makes late write errors show in the result, as does a file that couldn't be
    // opened.
    return static_cast<bool>(png.flush());
}

namespace {
constexpr uint32_t longestDecodedSide = 2560;

uint32_t bigEndianAt(std::string_view bytes, size_t at, size_t length)
{
    uint32_t number = 0;
    // Bytes beyond the end are left out, so a read past it gives 0 rather than failing.
    for (const char byte : bytes.substr(std::min(at, bytes.size()), length))
        number = number << 8 | static_cast<uint8_t>(byte);
    return number;
}

// A JPEG is a row of segments, each with a marker and its length. The one that starts the frame holds the size.
std::optional<uint32_t> longerSideOfJpeg(std::string_view bytes)
{
    // Skips the two bytes that open the file. A length counts itself but not the marker: a segment
    // at 2 with a length of 16 leads to 20. At the end of the bytes the read gives 0 and the loop
    // stops.
    for (size_t at = 2; bigEndianAt(bytes, at, 1) == 0xff; at += 2 + bigEndianAt(bytes, at + 2, 2)) {
        const uint32_t marker = bigEndianAt(bytes, at + 1, 1);
        // After marker, length and one byte of precision come the height at 5 and the width at 7.
        if (marker >= 0xc0 && marker <= 0xc2)
            return std::max(bigEndianAt(bytes, at + 5, 2), bigEndianAt(bytes, at + 7, 2));
        const bool mayPrecedeFrame = marker == 0xc4 || marker == 0xdb || marker == 0xdd || marker == 0xfe
            || (marker >= 0xe0 && marker <= 0xef); // Tables, comments and the data of applications.
        if (!mayPrecedeFrame) break;
    }
    return std::nullopt;
}

// What the file's header declares, or none for a file that is neither a PNG nor a JPEG.
std::optional<uint32_t> declaredLongerSide(std::string_view bytes)
{
    // The signature takes 8 bytes and the chunk's length 4, so the type stands at 12, followed by
    // width and height.
    if (bytes.starts_with("\x89PNG") && bytes.find("IHDR") == 12)
        return std::max(bigEndianAt(bytes, 16, 4), bigEndianAt(bytes, 20, 4));
    return bytes.starts_with("\xff\xd8") ? longerSideOfJpeg(bytes) : std::nullopt;
}
}

std::optional<Pixels> Pixels::decode(std::string_view bytes)
{
    // A tiny file can declare a huge picture, so the size is checked before anything is unpacked.
    const auto side = declaredLongerSide(bytes);
    if (!side || *side > longestDecodedSide) return {};

    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    // The 1 hands the source over to be closed, also when loading fails.
    SDL_Surface* loaded = source ? IMG_Load_RW(source, 1) : nullptr;
    if (!loaded) return {};
    Pixels result(loaded->w, loaded->h);
    // This surface has no pixels of its own but writes into the result, so the copy below converts
    // the format on the way.
    SDL_Surface* target = SDL_CreateRGBSurfaceWithFormatFrom(
        result.data.data(), result.width, result.height, 32, result.width * 4, SDL_PIXELFORMAT_ARGB8888);
    // Otherwise translucent pixels would be blended with the empty result instead of copied with
    // their alpha.
    SDL_SetSurfaceBlendMode(loaded, SDL_BLENDMODE_NONE);
    const bool isCopied = target && SDL_BlitSurface(loaded, nullptr, target, nullptr) == 0;
    // Frees only the wrapper; the pixels belong to the result.
    SDL_FreeSurface(target);
    SDL_FreeSurface(loaded);
    if (!isCopied) return {};
    return result;
}

}
