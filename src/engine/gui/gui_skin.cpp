/*
 * Paints the interface elements that the last pass left behind and supplies the measures and text
 * styles for them. GuiSkin::paint goes through the shown elements in their order, so later ones
 * land on top, and gives them to a GuiPainter, which clips each one, picks its look by kind and
 * converts its place to canvas pixels. Rounded plates come from a picture cache and text from
 * TextPicture. Painting only reads the shared GuiState: the mouse, the press and the focus decide
 * highlights and the caret.
 */
#include "engine/gui/gui_skin.h"

#include "engine/core/clock.h"
#include "engine/core/numbers.h"
#include "engine/core/per_run.h"
#include "engine/draw/canvas.h"
#include "engine/draw/painter.h"
#include "engine/gui/gui_state.h"
#include "engine/scene/camera.h"
#include "engine/ui/label.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

namespace quarrytide {

namespace {
constexpr unsigned windowInk = 0x1B2333, titleInk = 0x111825, boxInk = 0x232D40, ruleInk = 0x46587A;
constexpr unsigned buttonInk = 0x35476A, setToggleInk = 0x2F8150, fieldInk = 0x0D121C, focusInk = 0x6FB1FF;
constexpr unsigned thumbInk = 0x6A7FA6;
constexpr size_t platesKept = 300;

// A rounded plate. Each size and colour has a picture of its own, so that it is drawn as a plain copy.
Picture& plateOf(int width, int height, const Color& color)
{
    static PerRun<std::map<std::tuple<int, int, uint32_t>, Own<Picture>>> plates;
    // The cache is emptied as a whole once it holds more than 300 plates; those still in use are
    // painted again on demand. This must come before the lookup, because clearing destroys the
    // pictures. A returned plate is therefore good only until a later call, and callers draw it at
    // once.
    if (plates->size() > platesKept) plates->clear();
    Own<Picture>& plate = (*plates)[{width, height, packed(color)}];
    if (!plate) {
        // Half the width is the upper limit, which gives a narrow plate fully round ends: with a
        // unit of 22 the radius is 7.7, but a plate 11 wide gets 5.5.
        const float radius = std::min(GuiSkin::unit() * 0.35f, static_cast<float>(width) / 2);
        plate = Picture::painted("GuiPlate", {static_cast<float>(width), static_cast<float>(height)},
            [color, radius](Painter& painter) { painter.fill(Shape::box(painter.box(), radius), color); });
    }
    return *plate;
}

class GuiPainter {
public:
    explicit GuiPainter(Canvas& canvas)
        : canvas(canvas)
    {
    }

    void paint(const GuiElement& element)
    {
        const Rect &place = element.place, &clip = element.clip;
        // Skips what lies wholly above or below its clip, such as rows scrolled out of view.
        // Touching the edge counts as outside: with a clip from 100 to 300, an element at 300 is
        // skipped and one at 299 is painted.
        if (place.y >= clip.y + clip.height || place.y + place.height <= clip.y) return;
        canvas.pushClip({onCanvas(clip), {}});
        // The cases in there return early, so the clip is pushed and popped out here, where the
        // two stay paired.
        paintInside(element);
        canvas.popClip();
    }

private:
    void paintInside(const GuiElement& element)
    {
        const Rect& place = element.place;
        const float padding = GuiSkin::padding();
        const Rect padded{place.x + padding, place.y, place.width - 2 * padding, place.height};
        switch (element.kind) {
        case GuiKind::Window:
            fill(place, windowInk);
            fill({place.x, place.y, place.width, GuiSkin::titleHeight()}, titleInk);
            return print(element, {place.x, place.y, place.width, GuiSkin::titleHeight()});
        case GuiKind::Box:
            return fill(place, boxInk);
        case GuiKind::Button:
        case GuiKind::Toggle:
            plate(place, lit(element, Color::hex(element.isOn ? setToggleInk : buttonInk)));
            return print(element, padded);
        case GuiKind::Label:
            if (element.style.bold) fill({place.x, place.y + place.height - 1, place.width, 1}, ruleInk);
            return print(element, place);
        case GuiKind::TextField:
            paintField(element);
            // The focus decides about a field's caret. A text row instead carries the answer in
            // its own isOn, as the focus is compared with the id of the whole area.
            return print(element, padded, state.focused == element.id);
        case GuiKind::TextArea:
            return paintField(element);
        case GuiKind::TextRow:
            return print(element, place, element.isOn);
        case GuiKind::ScrollBar:
            return paintThumb(element);
        default:
            return;
        }
    }

    void paintField(const GuiElement& field)
    {
        const Rect& place = field.place;
        // The frame is what the second, smaller fill leaves visible of the first: a rim 1 wide on
        // each side. The order of the two matters.
        fill(place, state.focused == field.id ? focusInk : ruleInk);
        fill({place.x + 1, place.y + 1, place.width - 2, place.height - 2}, fieldInk);
    }

    void paintThumb(const GuiElement& bar)
    {
        const Rect thumb = bar.thumb();
        // The visible thumb runs from 40% to 90% of the bar's width. A bar 20 wide shows it from 8
        // to 18.
        plate(
            {thumb.x + thumb.width * 0.4f, thumb.y, thumb.width * 0.5f, thumb.height}, lit(bar, Color::hex(thumbInk)));
    }

    // A control lights up under the mouse, and more while it is pressed.
    Color lit(const GuiElement& element, const Color& color) const
    {
        // During a press hovering counts for nothing, so other controls stay dark while the
        // pointer passes over them.
        if (state.press)
            return state.press->control == element.id ? color.mixedWith(Color::hex(focusInk), 0.5f) : color;
        return hovered == &element ? color.mixedWith({}, 0.12f) : color;
    }

    void print(const GuiElement& element, const Rect& box, bool hasCaret = false)
    {
        const TextStyle style = GuiSkin::textStyle(element);
        const auto text =
            TextPicture::of(element.text, style, {box.width, style.overflow == Overflow::Free ? 0 : box.height});
        const Vector2 size = text->layout.size;
        const float left = box.x + (style.align == TextAlign::Center ? (box.width - size.x) / 2 : 0);
        // Text is centred vertically whatever its alignment. Text taller than its box sticks out
        // evenly: 30 in a box of 20 starts 5 above it, and the clip cuts off what goes too far.
        const float top = box.y + (box.height - size.y) / 2, margin = text->margin;
        if (!text->layout.pieces.empty())
            canvas.draw(
                *text->picture, onCanvas({left - margin, top - margin, size.x + 2 * margin, size.y + 2 * margin}));
        // The caret shows for the first 0.6 of each second, at 12.3 but not at 12.7. It stands
        // after the end of the text and is drawn for empty text too.
        if (hasCaret && std::fmod(Clock::realSeconds(), 1.0) < 0.6)
            fill({left + size.x + 1, box.centre().y - style.size / 2, 2, style.size}, focusInk);
    }

    void plate(const Rect& place, const Color& color)
    {
        const Rect pixels = onCanvas(place);
        // Rounding comes first, so that the picture has exactly the size of its target. A plate
        // that rounds to nothing is dropped before a picture without an area is asked for.
        if (pixels.width < 1 || pixels.height < 1) return;
        canvas.draw(plateOf(roundToInt(pixels.width), roundToInt(pixels.height), color), pixels);
    }

    void fill(const Rect& place, unsigned ink) { canvas.fill(onCanvas(place), Color::hex(ink)); }

    // The screen keeps its first size, while the canvas follows the window.
    Rect onCanvas(const Rect& place) const
    {
        const auto screenHeight = static_cast<float>(Screen::height());
        const float scale = static_cast<float>(canvas.height()) / screenHeight;
        // Interface places count down from the top and canvas places up from the bottom, hence the
        // flip. With a screen 1080 high and a canvas 540 high, a place at y 100 with height 40
        // lands at (1080 - 100 - 40) * 0.5 = 470 with height 20.
        return {std::round(place.x * scale), std::round((screenHeight - place.y - place.height) * scale),
            std::round(place.width * scale), std::round(place.height * scale)};
    }

    Canvas& canvas;
    const GuiState& state = GuiState::current();
    // Looked up once per painter and compared by address, so a painter must not outlive the list
    // it paints. It is null where the mouse meets nothing, which matches no element.
    const GuiElement* const hovered = state.controlAt(state.mouse);
};
}

float GuiSkin::unit()
{
    // Rounded to a whole number: a height of 1080 gives 21.6 and so 22.
    return std::round(static_cast<float>(Screen::height()) * 0.02f);
}

float GuiSkin::fontSize(const GuiStyle& style)
{
    return style.fontSize > 0 ? static_cast<float>(style.fontSize) : unit();
}

TextStyle GuiSkin::textStyle(const GuiElement& element)
{
    const bool isCaption =
        element.kind == GuiKind::Window || element.kind == GuiKind::Button || element.kind == GuiKind::Toggle;
    TextStyle style;
    style.size = fontSize(element.style);
    style.color = element.style.textColor;
    style.codes = TextCodes::None;
    style.align = isCaption ? TextAlign::Center : TextAlign::Left;
    style.overflow = element.kind == GuiKind::Label ? Overflow::Free : Overflow::Shrink;
    if (element.style.bold) {
        // Bold is imitated by a thin, translucent outline in the text's own colour.
        style.outline = style.color.withAlpha(0.4f);
        style.outlineWidth = 1;
    }
    return style;
}

void GuiSkin::paint(Canvas& canvas)
{
    // The window in front hides all that lies at its place, so a window that it covers exactly isn't painted.
    const auto& shown = GuiElement::shown();
    // Searching from the back finds the window that is painted last. Without any window this is
    // the end, which the loop never dereferences, as it looks at the front only when it meets a
    // window.
    const auto front = std::ranges::find(shown.rbegin(), shown.rend(), GuiKind::Window, &GuiElement::kind);
    GuiPainter painter(canvas);
    bool isCovered = false;
    for (const GuiElement& element : shown) {
        // The answer holds for all that follows, up to the next window, so a covered window takes
        // its contents with it. The address check keeps the front window from counting as covered
        // by itself.
        if (element.kind == GuiKind::Window) isCovered = &element != &*front && element.place == front->place;
        if (!isCovered) painter.paint(element);
    }
}

}
