/*
 * Paints a label's text anew and scans the pixels row by row for the outermost painted ones, which
 * it turns into points in the label's own units. The pictures of an illustrated label go through
 * the same scan, each with its own place.
 */
#include "kit/painted_text.h"

#include "tutorials/widgets/illustrated_label.h"

#include <cmath>

namespace quarrytide {

namespace {
Pixels paint(const TextPicture& text, LetterEdges edges)
{
    const Vector2 size = text.picture->size();
    Painter painter(size, static_cast<int>(std::ceil(size.x)), static_cast<int>(std::ceil(size.y)));
    // This is a copy, so dropping the outline leaves the label as it was.
    TextStyle style = text.style;
    if (edges == LetterEdges::Ignored) style.outlineWidth = 0;
    text.layout.paint(painter, {text.margin, text.margin}, style);
    return painter.finish();
}

void addEnds(std::vector<Vector2>& ends, const Pixels& pixels, const Rect& place)
{
    // The top byte decides: a pixel counts from 128 of 255 on, so faint, smoothed edges don't.
    const auto isPainted = [](uint32_t pixel) { return pixel >> 24 >= 128; };
    const Vector2 step{
        place.width / static_cast<float>(pixels.width), place.height / static_cast<float>(pixels.height)};
    for (int y = 0; y < pixels.height; ++y) {
        const auto row = pixels.data.begin() + static_cast<ptrdiff_t>(y) * pixels.width, end = row + pixels.width;
        const auto first = std::find_if(row, end, isPainted);
        if (first == end) continue;
        // base() gives the place after the last painted pixel, so painted pixels 3 to 5 yield the
        // ends 3 and 6.
        const auto last = std::find_if(std::reverse_iterator(end), std::reverse_iterator(first), isPainted).base();
        // Rows count downwards and heights upwards. With ten rows on a place of height 10, row 0
        // lies at 9.5.
        const float height = place.y + place.height - (static_cast<float>(y) + 0.5f) * step.y;
        for (const auto pixel : {first, last})
            ends.push_back({place.x + static_cast<float>(pixel - row) * step.x, height});
    }
}
}

std::vector<Vector2> paintedEnds(Label& label, LetterEdges edges)
{
    std::vector<Vector2> ends;
    const TextPicture& text = label.printed();
    if (text.layout.pieces.empty()) return ends;
    const Rect block = label.printedRect();
    const Vector2 size = text.picture->size();
    addEnds(ends, paint(text, edges), {block.x - text.margin, block.y - text.margin, size.x, size.y});
    if (auto* illustrated = dynamic_cast<IllustratedLabel*>(&label))
        for (const auto& [picture, place] : illustrated->items()) addEnds(ends, picture->pixels(64, 64), place);
    return ends;
}

}
