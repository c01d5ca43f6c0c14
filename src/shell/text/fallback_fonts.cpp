/*
 * Gives the game's fonts their fallbacks and measures which characters a chain of fonts covers.
 * Each config becomes a task that runs loadFont, which collects the default font plus one system
 * font per family and stores them in the base font. A system font is looked up by name in
 * fontsCache first and otherwise sought among the file paths in systemFontsCache. Both caches
 * belong to the manager, so all configs share the result of a search.
 */
#include "shell/text/fallback_fonts.h"

#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/core/waits.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>

namespace quarrytide {

const std::vector<FontFamily> FallbackFonts::defaultFontsCJK{
    {"PingFang", "NotoSansCJK"}, {"AppleSDGothicNeo", "AppleMyungjo"}};

// ---- Loading --------------------------------------------------------------------------------------------------------

Own<ILoadingTaskV2> FallbackFontManager::createFontLoadingTask(
    std::vector<FontFallbackConfig> configs, const std::vector<FontFamily>& fallbackFonts)
{
    // One subtask for each font. The shared fallbackFonts overwrite whatever fontVariations a
    // config brought along.
    std::vector<Own<ILoadingTaskV2>> tasks;
    for (FontFallbackConfig& config : configs) {
        config.fontVariations = fallbackFonts;
        tasks.push_back(createFontLoadingTask(config));
    }
    return LoadingTaskV2::create("FallbackFontManager", tasks);
}

Own<ILoadingTaskV2> FallbackFontManager::createFontLoadingTask(const FontFallbackConfig& fontConfig)
{
    // The config is captured by value because the task may run after the caller's reference has
    // ended.
    return LoadingTaskV2::create(
        "FontLoading." + fontConfig.baseFont->name(), [self = this, fontConfig] { return self->loadFont(fontConfig); });
}

Task<> FallbackFontManager::loadFont(FontFallbackConfig fontConfig)
{
    // A font counts as registered once its fallbacks are set, so a later request for it keeps them
    // and only logs.
    if (std::ranges::find(mainFonts, fontConfig.baseFont) != mainFonts.end()) {
        logWarning("Font already registered: " + fontConfig.baseFont->name());
        co_return;
    }
    fontConfig.baseFont->fallbacks = co_await getFallbackFonts(fontConfig);
    mainFonts.push_back(fontConfig.baseFont);
}

Task<std::vector<Own<Font>>> FallbackFontManager::getFallbackFonts(FontFallbackConfig fontConfig)
{
    std::vector<Own<Font>> fonts;
    // Order matters here, since it becomes the order of the fallbacks: the default font comes
    // before the system's. A null default is skipped, and a family without a match adds nothing.
    if (fontConfig.defaultFont) fonts.push_back(fontConfig.defaultFont);
    for (const FontFamily& family : fontConfig.fontVariations)
        if (const auto font = co_await getSystemFont(family)) fonts.push_back(font);
    co_return fonts;
}

// ---- The system's fonts ---------------------------------------------------------------------------------------------

Task<Own<Font>> FallbackFontManager::getSystemFont(FontFamily names)
{
    for (const std::string& name : names)
        if (const auto font = co_await getSystemFont(name)) co_return font;
    logWarning(fmt::format("Font from set not found: {}", fmt::join(names, ", ")));
    co_return nullptr;
}

Task<Own<Font>> FallbackFontManager::getSystemFont(std::string name)
{
    // A null entry counts as known too, so a name that the system lacks is searched for only once.
    if (const auto known = fontsCache.find(name); known != fontsCache.end()) co_return known->second;
    Own<Font> font;
    for (const std::string& path : co_await getSystemFontsNames()) {
        // The name may stand anywhere in the path. A matching file that fails to load doesn't end
        // the search; the next match gets its turn.
        if (path.find(name) == std::string::npos) continue;
        font = Font::load(path);
        if (font) break;
    }
    fontsCache[name] = font;
    co_return font;
}

Task<std::vector<std::string>> FallbackFontManager::getSystemFontsNames()
{
    if (!systemFontsRead) {
        // The flag and the list are both set before the wait, so a caller that arrives during that
        // frame gets the full list.
        systemFontsRead = true;
        systemFontsCache = Font::systemFiles();
        co_await nextFrame();
    }
    co_return systemFontsCache;
}

// ---- Coverage -------------------------------------------------------------------------------------------------------

std::string FontFallbackStatistics::text() const
{
    return fmt::format("{}: Missing {}/{}", font->name(), missingGlyphs, foundGlyphs + missingGlyphs);
}

Task<FontReport> FallbackFontManager::getFallbackStatistics(Own<Font> mainFont, std::string glyphs)
{
    std::vector<Own<Font>> fonts{mainFont};
    fonts.insert(fonts.end(), mainFont->fallbacks.begin(), mainFont->fallbacks.end());
    return getFallbackStatistics(std::move(fonts), std::move(glyphs));
}

Task<FontReport> FallbackFontManager::getFallbackStatistics(std::vector<Own<Font>> fonts, std::string glyphs)
{
    // A wait comes at index 0 and then after every 500 characters: 1200 characters take three
    // waits per font, at 0, 500 and 1000.
    constexpr size_t perFrame = 500;
    FontReport report;
    std::u32string left;
    // Repeated characters are dropped first, so that the counts are of distinct ones.
    for (const char32_t character : characters(glyphs))
        if (left.find(character) == std::u32string::npos) left += character;
    for (const auto& font : fonts) {
        std::u32string missing;
        for (size_t i = 0; i < left.size(); ++i) {
            if (!hasCharacter(font, left[i])) missing += left[i];
            if (i % perFrame != 0) continue;
            logInfo(fmt::format("Processed glyphs: {}/{}", i, left.size()));
            co_await nextFrame();
        }
        report.fallbackStatistics.push_back(
            {font, static_cast<int>(left.size() - missing.size()), static_cast<int>(missing.size())});
        // The next font sees only the remainder. Of 10 characters, a first font with 7 reports 7
        // found and 3 missing; a second that has 2 of those reports 2 and 1, and one character
        // ends up in missingGlyphs.
        left = missing;
    }
    std::ranges::sort(left);
    report.missingGlyphs = utf8(left);
    co_return report;
}

}
