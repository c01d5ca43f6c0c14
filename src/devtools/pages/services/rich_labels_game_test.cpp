/*
 * Starts font checks from buttons and shows their result as text. Both tasks can outlive the draw
 * that starts them and replace the whole output when they finish, so the last to finish is the one
 * shown.
 */
#include "devtools/pages/services/rich_labels_game_test.h"

#include "engine/draw/font.h"
#include "shell/text/fallback_fonts.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace quarrytide {

namespace {
std::string fileNameOf(const Own<Font>& font)
{
    // "fonts/Main.ttf" gives "Main.ttf". Without a slash rfind answers npos, and npos + 1 wraps to
    // 0, so the whole name stays.
    return font->name().substr(font->name().rfind('/') + 1);
}
}

void RichLabelsGameTest::drawWidget()
{
    Header("Tools");
    if (Button("Show system fonts")) forget(showSystemFonts());
    currentFont = Dropdown("Font", currentFont, FallbackFontManager::Instance().mainFonts, &fileNameOf);
    if (currentFont) {
        Header("Test font");
        Label("Test glyphs");
        testGlyphs = TextArea(testGlyphs);
        if (Button("Show missing")) forget(showMissing(*currentFont));
    }
    Header("Output");
    TextArea(output);
}

Task<> RichLabelsGameTest::showSystemFonts()
{
    const auto names = co_await FallbackFontManager::Instance().getSystemFontsNames();
    output = fmt::format("{}", fmt::join(names, "\n"));
}

// The font comes by value, so another choice in the dropdown doesn't affect a running task.
Task<> RichLabelsGameTest::showMissing(Own<Font> font)
{
    const FontReport report = co_await FallbackFontManager::Instance().getFallbackStatistics(font, testGlyphs);
    Texts lines;
    for (const FontFallbackStatistics& statistics : report.fallbackStatistics) lines.push_back(statistics.text());
    output = fmt::format("{}\n\nMissing:\n{}", fmt::join(lines, "\n"), report.missingGlyphs);
}

}
