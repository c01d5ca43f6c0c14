/*
 * Measures text and renders it to coverage masks with SDL_ttf, and cuts colour emoji out of a font
 * of their own. A font holds the bytes of its file and opens them anew for each size; has(),
 * width() and mask() get theirs from sized(), which keeps the last used ones. These three and
 * Emoji::glyph() hold one lock for all fonts, because they share the library and fill caches even
 * though they look like mere questions. Fallbacks matter to fontFor() alone: width() and mask()
 * use the font they are called on.
 */
#include "engine/draw/font.h"

#include "engine/core/log.h"
#include "engine/core/text.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <mutex>

namespace quarrytide {

namespace {
constexpr const char* fontFolder = "/usr/share/fonts";
constexpr const char* textFile = "/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf";
constexpr const char* cyrillicFile = "/usr/share/fonts/truetype/comfortaa/Comfortaa-Bold.ttf";
constexpr const char* eastAsianFile = "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc";
constexpr const char* fallbackFile = "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf";
constexpr const char* emojiFile = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";

constexpr float measuringSize = 128; // widths are measured at this size and scaled
constexpr float bolderBy = 0.012f; // of the size, on each side of a stroke: the library's bold clogs dense letters
constexpr size_t sizesKept = 24, widthsKept = 4096, emojiKept = 400;

// Painters work on several threads, and the font library on one at a time.
std::recursive_mutex& fontLibrary()
{
    // Never destroyed, so that a thread that still draws while the program ends finds it alive.
    static auto& mutex = *new std::recursive_mutex;
    return mutex;
}

bool startFonts()
{
    static const bool started = TTF_Init() == 0;
    if (!started) logError(std::string("Fonts can't be drawn: ") + TTF_GetError());
    return started;
}

// A point is 1/72 inch, so 8 points at 9 times the pixels give just that size: 128 pixels become a
// resolution of 1152, and 8 / 72 * 1152 is 128. Sizes thus come in steps of a ninth of a pixel.
TTF_Font* openFont(const std::string& bytes, float pixels)
{
    // A size in points times a resolution: so it may have fractions.
    const auto resolution = static_cast<unsigned>(std::lround(pixels * 9));
    // The library reads from these bytes for as long as the font is open. They must neither move
    // nor die before it is closed.
    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    return source ? TTF_OpenFontDPIRW(source, 1, 8, resolution, resolution) : nullptr;
}

std::string contents(const std::string& file)
{
    std::error_code error;
    const auto size = std::filesystem::file_size(file, error);
    // A file without a readable size gives an empty string, which load() reports as unreadable.
    std::string bytes(error ? 0 : size, '\0');
    std::ifstream(file, std::ios::binary).read(bytes.data(), std::ssize(bytes));
    return bytes;
}

// Each pixel takes on a share of what its neighbours cover. A pass grows the strokes by up to one pixel.
void thicken(TextMask& mask, float pixels)
{
    // The last pass is a partial one: 1.5 pixels make one pass at full strength and one at half.
    for (; pixels > 0; --pixels) {
        // The copy is made anew for each pass. Without it, a pixel that was just thickened would
        // spread on to the next one in the same pass.
        const auto at = [&mask, before = mask.coverage](int x, int y) -> float {
            return before[static_cast<size_t>(
                std::clamp(y, 0, mask.height - 1) * mask.width + std::clamp(x, 0, mask.width - 1))];
        };
        auto pixel = mask.coverage.begin();
        for (int y = 0; y < mask.height; ++y)
            for (int x = 0; x < mask.width; ++x) {
                const float around = std::max({at(x - 1, y), at(x + 1, y), at(x, y - 1), at(x, y + 1)});
                *pixel++ = static_cast<uint8_t>(std::min(255.0f, at(x, y) + std::min(pixels, 1.0f) * around));
            }
    }
}

// The rows above the baseline in a rendered text. The library makes room for letters that rise above the font's ascent.
int riseOf(TTF_Font* font, const std::string& text)
{
    int rise = TTF_FontAscent(font);
    for (const char32_t character : characters(text))
        if (int top = 0; TTF_GlyphMetrics32(font, character, nullptr, nullptr, nullptr, &top, nullptr) == 0)
            rise = std::max(rise, top);
    return rise;
}
}

// The size is kept in the ninths to which openFont() rounds, so that sizes that open alike share
// one entry. The font is null if it couldn't be opened.
struct Font::Sized {
    int ninths, outline;
    std::shared_ptr<TTF_Font> font;
};

Font::Font(std::string name, std::string fileBytes, Weight weight)
    : ownName(std::move(name))
    , bytes(std::move(fileBytes))
    , weight(weight)
{
    TTF_Font* font = sized(measuringSize, 0).font.get();
    // The measures then stay at their defaults, 1 and 0.25, so that lines still have a height.
    if (!font) return;
    top = static_cast<float>(TTF_FontAscent(font)) / measuringSize;
    // The library counts the descent as negative, below the baseline; here it is a positive depth.
    bottom = static_cast<float>(-TTF_FontDescent(font)) / measuringSize;
}

// It stands here because Sized is complete only in this file. Members die in reverse order, so the
// sizes close their fonts before the bytes go.
Font::~Font() = default;

Own<Font> Font::load(const std::string& file, Weight weight)
{
    if (!startFonts()) return {};
    std::string bytes = contents(file);
    TTF_Font* probe = bytes.empty() ? nullptr : openFont(bytes, measuringSize);
    if (!probe) {
        logError("Font can't be read: " + file);
        return {};
    }
    // The probe reads from the local string, so it must be closed before that string moves into
    // the font.
    TTF_CloseFont(probe);
    return make<Font>(std::filesystem::path(file).stem().string(), std::move(bytes), weight);
}

Own<Font> Font::standard()
{
    static const Own<Font>& font = *new Own<Font>([] {
        std::vector fonts{load(textFile), load(cyrillicFile, Weight::Bolder), load(eastAsianFile, Weight::Bolder),
            load(fallbackFile)};
        std::erase(fonts, nullptr);
        // Each font falls back on those after it: of A, B and C, A gets B and C, B gets C, and C
        // gets none. No font can reach itself this way, so the recursion in fontFor() ends.
        for (auto each = fonts.begin(); each != fonts.end(); ++each) (*each)->fallbacks.assign(each + 1, fonts.end());
        // A font without bytes stands in when no file could be read. Its mask() draws boxes.
        return fonts.empty() ? make<Font>("No font", "") : fonts.front();
    }());
    return font;
}

std::vector<std::string> Font::systemFiles()
{
    std::vector<std::string> files;
    std::error_code failure;
    // Errors land in the code instead of being thrown. A missing folder gives an empty list, and
    // an error on the way ends the walk with the files found so far.
    for (auto file = std::filesystem::recursive_directory_iterator(fontFolder, failure);
        !failure && file != std::filesystem::recursive_directory_iterator(); file.increment(failure)) {
        const auto ending = file->path().extension();
        if (ending == ".ttf" || ending == ".otf" || ending == ".ttc") files.push_back(file->path().string());
    }
    std::ranges::sort(files);
    return files;
}

// The reference holds only until the next call, which may shift or drop entries. A font pointer
// taken from it lasts until its entry is dropped.
const Font::Sized& Font::sized(float pixels, int outline) const
{
    const int ninths = static_cast<int>(std::lround(pixels * 9));
    const auto place =
        std::ranges::find_if(sizes, [&](const Sized& s) { return s.ninths == ninths && s.outline == outline; });
    if (place != sizes.end()) {
        // Moves the hit to the front and keeps the order of the rest: A B C becomes C A B. So the
        // last entry is the one unused for longest, and the one to drop.
        std::rotate(sizes.begin(), place, place + 1);
        return sizes.front();
    }
    if (sizes.size() >= sizesKept) sizes.pop_back();
    TTF_Font* font = bytes.empty() ? nullptr : openFont(bytes, pixels);
    if (font) {
        TTF_SetFontHinting(font, TTF_HINTING_LIGHT);
        TTF_SetFontOutline(font, outline);
    }
    // A shared_ptr calls its own deleter even for a null pointer, hence the test. Failures are
    // stored too, so that a size that can't be opened isn't tried on each call.
    sizes.insert(sizes.begin(), {ninths, outline, {font, [](TTF_Font* old) { old ? TTF_CloseFont(old) : void(); }}});
    return sizes.front();
}

bool Font::has(char32_t character) const
{
    const std::scoped_lock lock(fontLibrary());
    const auto [place, fresh] = known.try_emplace(character, false);
    if (fresh) {
        TTF_Font* font = sized(measuringSize, 0).font.get();
        place->second = font && TTF_GlyphIsProvided32(font, character) != 0;
    }
    return place->second;
}

const Font& Font::fontFor(char32_t character) const
{
    if (has(character)) return *this;
    // A fallback answers with itself when it finds nothing, so its answer counts only if that font
    // really has the character.
    for (const auto& fallback : fallbacks)
        if (fallback)
            if (const Font& found = fallback->fontFor(character); found.has(character)) return found;
    return *this;
}

float Font::width(std::string_view text) const
{
    const std::scoped_lock lock(fontLibrary());
    // Cleared before the new entry goes in, since clearing afterwards would leave the place
    // dangling.
    if (widths.size() > widthsKept) widths.clear();
    const auto [place, fresh] = widths.try_emplace(std::string(text), 0.0f);
    if (fresh) {
        TTF_Font* font = sized(measuringSize, 0).font.get();
        int width = 0;
        // The key is measured, not the view, because the library needs a terminating zero.
        if (font) TTF_SizeUTF8(font, place->first.c_str(), &width, nullptr);
        // A text 320 pixels wide at the measuring size gives 2.5, which is 50 pixels at size 20.
        // Without a font each character counts 0.6, about the step of the boxes in mask().
        place->second =
            font ? static_cast<float>(width) / measuringSize : 0.6f * static_cast<float>(characters(text).size());
    }
    return place->second;
}

TextMask Font::mask(const std::string& text, float pixels, int outline) const
{
    const std::scoped_lock lock(fontLibrary());
    TTF_Font* font = sized(pixels, outline).font.get();
    SDL_Surface* surface = font ? TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255}) : nullptr;
    TextMask mask;
    if (!surface) { // a box for each character shows that something is missing
        // At 20 pixels a box takes 12 columns, the last of them blank. The minimum of 2 leaves one
        // column filled and one blank at tiny sizes.
        const int step = std::max(2, static_cast<int>(0.6f * pixels)),
                  height = std::max(2, static_cast<int>(0.7f * pixels));
        mask = {step * static_cast<int>(characters(text).size()), height, height, 0, {}};
        // The width is a multiple of the step, so the remainder is the column within a box in each
        // row.
        for (int i = 0; i < mask.width * mask.height; ++i) mask.coverage.push_back(i % step == step - 1 ? 0 : 255);
        return mask;
    }
    mask = {surface->w, surface->h, riseOf(font, text) - outline, outline, {}};
    mask.coverage.reserve(static_cast<size_t>(mask.width) * static_cast<size_t>(mask.height));
    // Rows are found by the pitch, as the library may pad them. The text is plain white, so only
    // the alpha in the top byte tells something.
    for (int y = 0; y < surface->h; ++y) {
        const auto* row =
            reinterpret_cast<const uint32_t*>(static_cast<const char*>(surface->pixels) + y * surface->pitch);
        for (int x = 0; x < surface->w; ++x) mask.coverage.push_back(static_cast<uint8_t>(row[x] >> 24));
    }
    SDL_FreeSurface(surface);
    if (weight == Weight::Bolder) thicken(mask, bolderBy * pixels);
    return mask;
}

// ---- Emoji --------------------------------------------------------------------------------------------------------

namespace {
TTF_Font* emojiFont()
{
    // Opened once and kept. A failure is remembered as well, so it is logged a single time.
    static TTF_Font* const font = [] {
        TTF_Font* opened = startFonts() ? TTF_OpenFont(emojiFile, 109) : nullptr;
        if (!opened) logError(std::string("Font can't be read: ") + emojiFile);
        return opened;
    }();
    return font;
}

Pixels emojiPixels(char32_t character)
{
    TTF_Font* font = emojiFont();
    if (!font || !TTF_GlyphIsProvided32(font, character)) return {};
    SDL_Surface* surface = TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255});
    if (!surface) return {};
    // The bounds start inside out. If no pixel is visible they stay so, and right < left tells
    // that the glyph is blank.
    int left = surface->w, right = -1, top = surface->h, low = -1;
    Pixels all(surface->w, surface->h);
    for (int y = 0; y < surface->h; ++y) {
        const auto* row =
            reinterpret_cast<const uint32_t*>(static_cast<const char*>(surface->pixels) + y * surface->pitch);
        for (int x = 0; x < surface->w; ++x) {
            all.at(x, y) = row[x];
            if (row[x] >> 24 == 0) continue;
            left = std::min(left, x), right = std::max(right, x);
            top = std::min(top, y), low = std::max(low, y);
        }
    }
    SDL_FreeSurface(surface);
    if (right < left) return {};
    all.premultiply();
    return all.part(left, top, right - left + 1, low - top + 1);
}
}

std::shared_ptr<const Pixels> Emoji::glyph(char32_t character)
{
    const std::scoped_lock lock(fontLibrary());
    static auto& glyphs = *new std::unordered_map<char32_t, std::shared_ptr<const Pixels>>;
    // This drops only the cache's share; pictures that were handed out live on with their holders.
    // A character that the font lacks stays in the map as null, and isn't looked up again until
    // then.
    if (glyphs.size() > emojiKept) glyphs.clear();
    const auto [place, fresh] = glyphs.try_emplace(character);
    if (fresh)
        if (Pixels pixels = emojiPixels(character); !pixels.empty())
            place->second = std::make_shared<const Pixels>(std::move(pixels));
    return place->second;
}

bool Emoji::isEmoji(char32_t character)
{
    if (character >= 0x1F000 && character < 0x1FB00) return true;
    if (character < 0x2190 || character > 0x3300) return false;
    // Must stay in ascending order for the binary search, and within the range that the line above
    // lets through.
    static constexpr std::array pictures = std::to_array<char32_t>({0x231A, 0x231B, 0x23E9, 0x23EA, 0x23EB, 0x23EC,
        0x23F0, 0x23F3, 0x25FD, 0x25FE, 0x2600, 0x2601, 0x2604, 0x260E, 0x2614, 0x2615, 0x2618, 0x2620, 0x2622, 0x2623,
        0x2638, 0x263A, 0x2648, 0x265F, 0x2660, 0x2663, 0x2665, 0x2666, 0x2668, 0x267B, 0x267E, 0x267F, 0x2692, 0x2693,
        0x2694, 0x2695, 0x2696, 0x2697, 0x2699, 0x269B, 0x269C, 0x26A0, 0x26A1, 0x26AA, 0x26AB, 0x26B0, 0x26B1, 0x26BD,
        0x26BE, 0x26C4, 0x26C5, 0x26C8, 0x26CE, 0x26CF, 0x26D1, 0x26D3, 0x26D4, 0x26E9, 0x26EA, 0x26F0, 0x26F1, 0x26F2,
        0x26F3, 0x26F4, 0x26F5, 0x26F7, 0x26F8, 0x26F9, 0x26FA, 0x26FD, 0x2702, 0x2705, 0x2708, 0x2709, 0x270A, 0x270B,
        0x270C, 0x270D, 0x270F, 0x2712, 0x2728, 0x2744, 0x274C, 0x274E, 0x2753, 0x2754, 0x2755, 0x2757, 0x2763, 0x2764,
        0x2795, 0x2796, 0x2797, 0x27B0, 0x27BF, 0x2B1B, 0x2B1C, 0x2B50, 0x2B55, 0x3030, 0x303D, 0x3297, 0x3299});
    return std::ranges::binary_search(pictures, character);
}

}
