/*
 * Chooses how many columns a page of cards gets and at what scale they are drawn, then places
 * them. The cards are counted from the table's children, so arrange has to run after they are
 * added.
 */
#include "popups/pieces/card_page.h"

#include "engine/ui/panel.h"
#include "popups/pieces/required_item.h"

#include <algorithm>

namespace quarrytide {

namespace {
struct CardRows {
    int columns;
    float scale;
};

// The rows that cover most of the page. A hole in the last row counts against them.
CardRows largestRows(const CardPage& page, int cards)
{
    const Vector2 card = RequiredItem::SIZE + page.list.table->padding * 2;
    const Rect room = page.list.view->panel()->rect();
    // This stands if no grid fits at the smallest scale or above.
    CardRows best{page.columns, page.smallest};
    float bestCover = 0;
    for (int columns = 1; columns <= page.columns; ++columns) {
        const int rows = (cards + columns - 1) / columns;
        const float fitting = std::min(
            room.width / (card.x * static_cast<float>(columns)), room.height / (card.y * static_cast<float>(rows)));
        const float scale = std::min(fitting, page.largest);
        // Three cards of 200x200 in a room of 600x400 reach scale 1 in two columns as well as in
        // three, but cover 0.75 against 1, so three columns win.
        const float cover = scale * static_cast<float>(cards) / static_cast<float>(columns * rows);
        if (scale < page.smallest || cover <= bestCover) continue;
        best = {columns, scale};
        bestCover = cover;
    }
    return best;
}
}

void CardPage::arrange() const
{
    const auto cards = list.table->object();
    const CardRows rows = largestRows(*this, static_cast<int>(cards->children().size()));
    list.table->columns = rows.columns;
    cards->setLocalScale({rows.scale, rows.scale, 1});
    list.table->reposition();
    list.view->contentPivot = list.view->shouldMove() ? Pivot::Top : Pivot::Center;
    list.refresh();
}

}
