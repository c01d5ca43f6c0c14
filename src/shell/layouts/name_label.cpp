/*
 * Makes a one-line label for a player's name and gives it a rewrite function that cuts the text to
 * the width of the place.
 */
#include "shell/layouts/name_label.h"

#include "engine/core/text.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr float smallestNameShare = 0.75f; // The share of the font size to which a name may shrink.
constexpr size_t longestName = 64; // No label has room for more, so nothing beyond is measured.

std::string cutToWidth(const std::string& name, const TextStyle& style, float width)
{
    std::u32string letters = characters(utf16Part(name, 0, longestName));
    // Line breaks, tabs and other control characters become spaces, or the name could leave its
    // line.
    std::ranges::replace_if(letters, [](char32_t letter) { return letter < U' '; }, U' ');

    std::string shown = utf8(letters) + (utf16Length(name) > longestName ? "…" : "");
    // Measures with the ellipsis included and drops one character at a time. An empty list ends
    // the loop, even if the ellipsis alone is too wide.
    while (!letters.empty() && TextLayout::of(shown, style, {}).size.x > width) {
        letters.pop_back();
        shown = utf8(letters) + "…";
    }
    return shown;
}
}

Ref<CandyLabel> layOutNameLabel(const Place& place, const TextLook& look)
{
    const auto name = place.middle(place.area.width, look.size * 1.35f).label("", look);
    name->object()->setName("Name");
    const auto label = name->uilabel();
    label->style.codes = TextCodes::None;

    TextStyle smallest = label->style;
    // Cutting is measured at the smallest size: a label of size 36 loses letters when the name is
    // too wide even at 27.
    smallest.size *= smallestNameShare;
    smallest.overflow = Overflow::Line;
    label->rewrite = [smallest, width = place.area.width](
                         const std::string& text) { return cutToWidth(text, smallest, width); };
    return name;
}

}
