/*
 * Turns the tree of a pass into a flat list of placed and clipped elements in drawing order.
 * Starting from the fixed roots, each group hands its children the room that is left and adds up
 * the heights they report, so one walk places everything. The list grows during the walk; elements
 * whose size or range is known only afterwards are reached again by index. The scroll bars take
 * their handles from the same ranges that the next pass uses to limit the offsets.
 */
#include "engine/core/text.h"
#include "engine/gui/gui_skin.h"
#include "engine/gui/gui_state.h"
#include "engine/scene/camera.h"
#include "engine/ui/label.h"

#include <algorithm>
#include <cmath>
#include <string_view>
#include <utility>

namespace quarrytide {

namespace {
constexpr size_t fewestAreaRows = 3, mostAreaRows = 10;
constexpr float rowHeightInLetters = 1.3f;
constexpr float letterWidth = 0.56f; // A share of the font size that is enough for a row of mixed characters.
constexpr float captionShare = 0.25f; // A label beside other controls takes this much, so that such rows line up.

Rect insetBy(const Rect& area, float margin)
{
    return {area.x + margin, area.y + margin, area.width - 2 * margin, area.height - 2 * margin};
}

Rect overlapOf(const Rect& a, const Rect& b)
{
    // Areas that don't meet give a size of 0, never a negative one.
    const float left = std::max(a.x, b.x), top = std::max(a.y, b.y);
    return {left, top, std::max(0.0f, std::min(a.x + a.width, b.x + b.width) - left),
        std::max(0.0f, std::min(a.y + a.height, b.y + b.height) - top)};
}

// Breaks a text at its line ends, and wherever a row is full. It measures nothing, since the text may be huge.
std::vector<std::string_view> rowsOf(std::string_view text, size_t charactersPerRow)
{
    std::vector<std::string_view> rows;
    std::string_view rest = text;
    for (size_t count = 0; !rest.empty();) {
        const bool endsLine = nextCharacter(rest) == '\n';
        if (!endsLine && ++count < charactersPerRow) continue;
        // The row is what was taken off since the last break, without the line end. "abcd", a line
        // end and "e" at three characters a row give "abc", "d" and "e". The rows point into the
        // given text and last no longer than it.
        rows.push_back(text.substr(0, text.size() - rest.size() - (endsLine ? 1 : 0)));
        text = rest;
        count = 0;
    }
    // Always adds a last row, so an empty text, or one that ends with a line end, has an empty row
    // for the caret.
    rows.push_back(text);
    return rows;
}

bool isGroup(const GuiElement& element)
{
    return element.kind == GuiKind::Vertical || element.kind == GuiKind::Horizontal;
}

// Walks the tree of a pass. Each step gets the room at its top left corner, and answers the height that it has used.
class GuiLayout {
public:
    std::vector<GuiElement> shown;

    void placeFixed(GuiElement& element, Vector2 origin)
    {
        const Rect place{
            origin.x + element.place.x, origin.y + element.place.y, element.place.width, element.place.height};
        show(element, place);
        if (element.kind != GuiKind::Window) return;

        Rect inside = insetBy(place, GuiSkin::padding());
        inside.y += GuiSkin::titleHeight();
        inside.height -= GuiSkin::titleHeight();
        // Fixed children count from the window's outer corner, not from the padded inside.
        windowOrigin = {place.x, place.y};
        placeColumn(element, inside);
    }

private:
    float placeAny(GuiElement& element, const Rect& room)
    {
        switch (element.kind) {
        case GuiKind::Space:
            return element.place.height;
        case GuiKind::Vertical:
        case GuiKind::Horizontal:
            return placeGroup(element, room);
        case GuiKind::ScrollView:
            return placeScrollView(element, room);
        case GuiKind::TextArea:
            return placeTextArea(element, room);
        default:
            const float height = heightOf(element, room.width);
            show(element, {room.x, room.y, room.width, height});
            return height;
        }
    }

    float placeGroup(GuiElement& group, const Rect& room)
    {
        // The box goes in before the children, to lie beneath them. Its height is known only after
        // them and is filled in by index, since the list may have moved.
        const size_t box = shown.size();
        if (group.isOn) show({.kind = GuiKind::Box}, room);
        const float margin = group.isOn ? GuiSkin::gap() : 0;
        const Rect inside = insetBy(room, margin);
        // With a gap of 4 and contents 40 high, a framed group is 48 high.
        const float height =
            2 * margin + (group.kind == GuiKind::Vertical ? placeColumn(group, inside) : placeRow(group, inside));
        if (group.isOn) shown[box].place.height = height;
        return height;
    }

    float placeColumn(GuiElement& group, const Rect& room)
    {
        float used = 0;
        for (GuiElement& child : group.children) {
            if (child.isFixed) {
                // A fixed child takes no room in the column.
                placeFixed(child, windowOrigin);
                continue;
            }
            if (used > 0) used += GuiSkin::gap();
            // Each child gets only what is left below the others, which is how a scroll view fills
            // the rest. Children of 20 and 30 with a gap of 4 use 54.
            used += placeAny(child, {room.x, room.y + used, room.width, room.height - used});
        }
        return used;
    }

    float placeRow(GuiElement& row, const Rect& room)
    {
        // Each child takes off a gap, one more than there are between them, so one is added first.
        // A width of 300, a gap of 4, a label of 76 and two groups leave 304 - 80 - 4 - 4 = 216,
        // or 108 for each group. Without groups the share is never computed.
        float rest = room.width + GuiSkin::gap();
        for (const GuiElement& child : row.children) rest -= ownWidthOf(child, room.width) + GuiSkin::gap();
        const auto groups = static_cast<float>(std::ranges::count_if(row.children, &isGroup));

        float x = room.x, height = 0;
        for (GuiElement& child : row.children) {
            const float width = isGroup(child) ? rest / groups : ownWidthOf(child, room.width);
            // At least as high as the buttons beside it.
            if (child.kind == GuiKind::Label) child.place.height = controlHeightOf(child);
            height = std::max(height, placeAny(child, {x, room.y, width, room.height}));
            x += width + GuiSkin::gap();
        }
        return height;
    }

    float placeScrollView(GuiElement& view, const Rect& room)
    {
        const size_t first = shown.size();
        show(view, room);
        // The contents are cut to the room, for drawing and for hits alike. A view inside another
        // shows only where both do.
        const Rect outerClip = std::exchange(clip, overlapOf(clip, room));
        // The width of the bar is set aside even when none is needed, so that texts don't wrap
        // anew when it appears.
        const float width = room.width - GuiSkin::scrollBarWidth();
        const float height = placeColumn(view, {room.x, room.y - std::round(view.offset), width, room.height});
        clip = outerClip;
        // Comes after the contents, so the bar lies on top of them, and with the outer clip
        // restored.
        addScrollBar(first, height - room.height);
        return room.height;
    }

    // Only the rows that can be seen become elements.
    float placeTextArea(GuiElement& area, const Rect& room)
    {
        const float fontSize = GuiSkin::fontSize(area.style), margin = GuiSkin::padding();
        const float rowHeight = std::round(fontSize * rowHeightInLetters);
        const float width = room.width - 2 * margin - GuiSkin::scrollBarWidth();
        const auto rows = rowsOf(area.text, static_cast<size_t>(std::max(1.0f, width / (fontSize * letterWidth))));
        const size_t rowsShown = std::clamp(rows.size(), fewestAreaRows, mostAreaRows);
        const size_t hidden = rows.size() - std::min(rows.size(), rowsShown);
        // Scrolling goes by whole rows. At a font size of 20 a row is 26 high; of 25 rows 10 show
        // and 15 are hidden, so an offset of 78 starts at row 3 and the range is 390.
        const size_t top = std::min(hidden, static_cast<size_t>(std::lround(area.offset / rowHeight)));

        const size_t first = shown.size();
        const float height = static_cast<float>(rowsShown) * rowHeight + 2 * margin;
        show(area, {room.x, room.y, room.width, height});
        const bool isFocused = GuiState::current().focused == area.id;
        for (size_t row = top; row < std::min(rows.size(), top + rowsShown); ++row) {
            // Typing changes only the end of the text, so the caret stands in the last row, and
            // shows only when that is in view.
            const bool hasCaret = isFocused && row + 1 == rows.size();
            show({.kind = GuiKind::TextRow, .text = std::string(rows[row]), .style = area.style, .isOn = hasCaret},
                {room.x + margin, room.y + margin + static_cast<float>(row - top) * rowHeight, width, rowHeight});
        }
        addScrollBar(first, static_cast<float>(hidden) * rowHeight);
        return height;
    }

    void addScrollBar(size_t viewIndex, float range)
    {
        // Contents that fit get no bar, and their range stays 0.
        if (range <= 0) return;
        GuiElement& view = shown[viewIndex];
        // Stored in the list itself, where the wheel and the next pass look it up.
        view.range = range;
        const Rect place = view.place;
        const float width = GuiSkin::scrollBarWidth();
        // show() may move the list, so "view" must not be used after this call.
        show({.kind = GuiKind::ScrollBar, .id = view.id, .offset = view.offset, .range = range},
            {place.x + place.width - width, place.y, width, place.height});
    }

    static float controlHeightOf(const GuiElement& element) { return GuiSkin::fontSize(element.style) * 2; }

    static float heightOf(const GuiElement& element, float width)
    {
        if (element.kind != GuiKind::Label)
            return element.place.height > 0 ? element.place.height : controlHeightOf(element);
        const float text = TextPicture::of(element.text, GuiSkin::textStyle(element), {width, 0})->layout.size.y;
        // An empty label still keeps the height of its font.
        return std::max({text, GuiSkin::fontSize(element.style), element.place.height});
    }

    static float ownWidthOf(const GuiElement& element, float rowWidth)
    {
        // Groups have no width of their own; placeRow() shares out the rest among them.
        if (isGroup(element)) return 0;
        TextStyle style = GuiSkin::textStyle(element);
        style.overflow = Overflow::Line;
        const float width = TextPicture::of(element.text, style, {})->layout.size.x + 4 * GuiSkin::padding();
        // In a row 400 wide, a label takes 100 to 200, and other controls 200 at most.
        return std::clamp(width, element.kind == GuiKind::Label ? rowWidth * captionShare : 0, rowWidth / 2);
    }

    void show(const GuiElement& element, const Rect& place)
    {
        // The values follow the order of the fields in GuiElement, so a field added there must be
        // matched here. The children are left out, as they get entries of their own.
        shown.push_back({element.kind, element.text, element.style, element.id, element.isOn, element.isFixed, place,
            clip, element.offset, element.range});
    }

    Rect clip{0, 0, static_cast<float>(Screen::width()), static_cast<float>(Screen::height())};
    Vector2 windowOrigin;
};
}

std::vector<GuiElement> GuiElement::layOut(std::vector<GuiElement> roots)
{
    GuiLayout layout;
    for (GuiElement& root : roots)
        if (root.isFixed) layout.placeFixed(root, {});
    return std::move(layout.shown);
}

Rect GuiElement::thumb() const
{
    // The handle is to the bar as the visible part is to the whole: a height of 200 and a range of
    // 300 give 200 * 200 / 500 = 80, and an offset of 150 puts it 60 down. It is never shorter
    // than twice its width. The range must be above 0, which addScrollBar() ensures for every bar.
    const float height = std::max(place.height * place.height / (place.height + range), 2 * place.width);
    const float share = std::clamp(offset / range, 0.0f, 1.0f);
    return {place.x, place.y + (place.height - height) * share, place.width, height};
}

}
