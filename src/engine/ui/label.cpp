/*
 * Lays texts out, paints them as pictures and shares these between labels. The label's measuring
 * and drawing go through printed(), which asks for a new picture only when the wanted text, style
 * or box differs from the one it holds. layOut() writes the measured size back into the widget
 * when it follows its text.
 */
#include "engine/ui/label.h"

#include "engine/core/numbers.h"

#include <cmath>
#include <unordered_map>

namespace quarrytide {

// ---- Pictures of texts --------------------------------------------------------------------------------------------

namespace {
constexpr size_t textsKept = 1500;

size_t hashOf(const std::string& text, const TextStyle& style, Vector2 box)
{
    size_t hash = std::hash<std::string>()(text);
    for (const float part : {style.size, style.color.r, style.color.g, style.color.b, style.outlineWidth, box.x, box.y})
        hash = hash * 31 + std::hash<float>()(part);
    return hash;
}
}

Own<TextPicture> TextPicture::of(const std::string& text, const TextStyle& style, Vector2 box)
{
    // Never destroyed, so no picture is torn down while the program exits.
    static auto& known = *new std::unordered_map<size_t, Own<TextPicture>>;
    auto& found = known[hashOf(text, style, box)];
    // The hash covers just part of the style and can collide, so isOf() decides. Texts with the
    // same hash take turns in one entry; labels keep the picture they hold.
    if (found && found->isOf(text, style, box)) return found;

    const auto made = make<TextPicture>();
    made->text = text;
    made->style = style;
    made->box = box;
    made->layout = TextLayout::of(text, style, box);
    // With a font size of 30 and an outline of 2, it is 2 + 4.5, rounded up to 7.
    made->margin = std::ceil(style.outlineWidth + made->layout.fontSize * 0.15f);
    const Vector2 size = made->layout.size + Vector2{2 * made->margin, 2 * made->margin};
    // The painter captures copies, not `made`, which would keep itself alive through its own
    // picture.
    made->picture =
        Picture::painted("Text", size, [layout = made->layout, style, margin = made->margin](Painter& painter) {
            layout.paint(painter, {margin, margin}, style);
        });
    // Stored before the clean-up: `made` is a second owner, so the new entry survives it. Pictures
    // in use stay too, so the map can outgrow the limit.
    found = made;
    if (known.size() > textsKept)
        std::erase_if(known, [](const auto& entry) { return entry.second.shared().use_count() == 1; });
    return made;
}

// ---- Labels -------------------------------------------------------------------------------------------------------

TextStyle Label::fullStyle() const
{
    TextStyle full = style;
    full.color = color.withAlpha(1); // alpha fades the whole picture
    // Later cases win: following the height overrides following the width, and a frozen font size
    // overrides both.
    if (widthFollowsText) full.overflow = Overflow::Line;
    if (heightFollowsText) full.overflow = Overflow::Free;
    if (keepsFontSize && frozenSize > 0) {
        full.size = frozenSize;
        full.overflow = Overflow::Clamp;
    }
    return full;
}

const TextPicture& Label::printed()
{
    // The result is kept until `text` changes, so other data that `rewrite` reads doesn't refresh
    // it.
    if (rewrite && rewrittenText != text) {
        rewrittenText = text;
        rewritten = rewrite(text);
    }
    const std::string& wanted = rewrite ? rewritten : text;
    const TextStyle full = fullStyle();
    // A side that follows the text counts as 0. Otherwise the size that layOut() writes back would
    // ask for yet another picture.
    const Vector2 box{
        widthFollowsText ? 0 : static_cast<float>(width), heightFollowsText ? 0 : static_cast<float>(height)};
    if (!shown || !shown->isOf(wanted, full, box)) shown = TextPicture::of(wanted, full, box);
    return *shown;
}

Vector2 Label::printedSize()
{
    return printed().layout.size;
}
float Label::printedFontSize()
{
    return printed().layout.fontSize;
}

bool Label::isCutOff()
{
    return printed().layout.isCutOff;
}

Rect Label::printedRect()
{
    const Rect box = rect();
    const Vector2 size = printedSize();
    const float across = style.align == TextAlign::Left ? 0 : style.align == TextAlign::Right ? 1 : 0.5f;
    return {box.x + (box.width - size.x) * across, box.y + (box.height - size.y) * shareOf(pivot).y, size.x, size.y};
}

void Label::layOut()
{
    const TextLayout& layout = printed().layout;
    // A text without lines doesn't freeze the size; the first one with a line does.
    if (keepsFontSize && frozenSize == 0 && layout.lines > 0) frozenSize = layout.fontSize;
    if (widthFollowsText) width = roundToInt(std::ceil(layout.size.x));
    if (heightFollowsText) height = roundToInt(std::ceil(layout.size.y));
    // Comes last, so that the base class works with the new size.
    Widget::layOut();
}

void Label::draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor)
{
    const TextPicture& text = printed();
    if (text.layout.pieces.empty()) return;
    const Rect block = printedRect();
    const float margin = text.margin;
    // White, because the colour is already painted into the picture; just the alpha is applied
    // here. The rectangle grows by the margin to match the picture's size.
    canvas.draw(*text.picture,
        {block.x - margin, block.y - margin, block.width + 2 * margin, block.height + 2 * margin}, toPixels,
        {.color = {1, 1, 1, finalColor.a}});
}

}
