#pragma once

#include "engine/core/object.h"
#include "engine/draw/pixels.h"

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace quarrytide {

// How much of each pixel a piece of text covers, from 0 to 255.
struct TextMask {
    int width = 0, height = 0;
    int baseline = 0; // rows from the top
    int overhang = 0; // columns and rows that an outline adds on each side
    std::vector<uint8_t> coverage;
};

// A font file. Its glyphs are made when they are first needed. Measures are shares of the font size. Any thread may
// measure and draw letters.
class Font {
public:
    enum class Weight { AsItIs, Bolder }; // a thin font is made bolder to stand beside the game's own

    // None, and a line in the log, when the file can't be read.
    static Own<Font> load(const std::string& file, Weight weight = Weight::AsItIs);
    static Own<Font> standard(); // the game's own, with its fallbacks
    static std::vector<std::string> systemFiles(); // the machine's font files, sorted

    Font(std::string name, std::string bytes, Weight weight = Weight::AsItIs);
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    const std::string& name() const { return ownName; }
    std::vector<Own<Font>> fallbacks; // asked in order, each with its own, for characters that this font lacks

    bool has(char32_t character) const; // fallbacks aside
    const Font& fontFor(char32_t character) const; // this font when no fallback has the character either
    float width(std::string_view text) const;
    float ascent() const { return top; }
    float descent() const { return bottom; }
    TextMask mask(const std::string& text, float pixels, int outline) const;

private:
    struct Sized; // the font at one size
    const Sized& sized(float pixels, int outline) const;

    std::string ownName, bytes;
    Weight weight;
    mutable std::vector<Sized> sizes; // the last used one first
    mutable std::unordered_map<std::string, float> widths;
    mutable std::unordered_map<char32_t, bool> known;
    float top = 1, bottom = 0.25f;
};

// Colour emoji, as pictures of one size: premultiplied and without empty margins.
class Emoji {
public:
    static std::shared_ptr<const Pixels> glyph(char32_t character); // none when the font lacks it
    static bool isEmoji(char32_t character); // shown as a picture even where a text font has the character
};

}
