#pragma once

#include "data/loading/loading_task_v2.h"
#include "engine/draw/font.h"
#include "runtime/app/manager.h"

#include <map>

namespace quarrytide {

// Names of one font family; the first one that the system has is taken.
using FontFamily = std::vector<std::string>;

struct FallbackFonts {
    static const std::vector<FontFamily> defaultFontsCJK; // Chinese and Japanese, then Korean
};

// One of the game's fonts, and where it finds the characters that it lacks.
struct FontFallbackConfig {
    Own<Font> baseFont;
    Own<Font> defaultFont; // ships with the game; asked first
    std::vector<FontFamily> fontVariations;
};

// How much of a set of characters a font covers. Each font is asked only for what the ones before it lack.
struct FontFallbackStatistics {
    Own<Font> font;
    int foundGlyphs = 0, missingGlyphs = 0;
    std::string text() const;
};
struct FontReport {
    std::vector<FontFallbackStatistics> fallbackStatistics;
    std::string missingGlyphs; // that no font has, sorted
};

// Gives the game's fonts, once a run, the system's fonts to fall back on. What isn't there is logged and left out.
class FallbackFontManager : public Singleton<FallbackFontManager> {
public:
    Own<ILoadingTaskV2> createFontLoadingTask(
        std::vector<FontFallbackConfig> configs, const std::vector<FontFamily>& fallbackFonts);
    Own<ILoadingTaskV2> createFontLoadingTask(const FontFallbackConfig& fontConfig);
    Task<> loadFont(FontFallbackConfig fontConfig);
    Task<std::vector<Own<Font>>> getFallbackFonts(FontFallbackConfig fontConfig);

    Task<Own<Font>> getSystemFont(FontFamily names);
    Task<Own<Font>> getSystemFont(std::string name);
    Task<std::vector<std::string>> getSystemFontsNames(); // the paths of the system's font files

    static bool hasCharacter(const Own<Font>& font, char32_t character) { return font->has(character); }
    Task<FontReport> getFallbackStatistics(Own<Font> mainFont, std::string glyphs);
    Task<FontReport> getFallbackStatistics(std::vector<Own<Font>> fonts, std::string glyphs);

    std::vector<Own<Font>> mainFonts; // that have their fallbacks

private:
    std::map<std::string, Own<Font>> fontsCache; // by name; none for one that the system lacks
    std::vector<std::string> systemFontsCache;
    bool systemFontsRead = false;
};

}
