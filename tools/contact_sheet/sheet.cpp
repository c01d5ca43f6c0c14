/*
 * Lays out chains of pictures in rows and paints them into one image of a fixed pixel width. Each
 * entry is first rendered to a card on its own thread, then the cards get their places, and only
 * then is the height known that the painter needs. Cards point back to the sheet's entries, and
 * the rows point to the cards, so neither list may change while a sheet is painted.
 */
#include "sheet.h"

#include <algorithm>
#include <cmath>
#include <future>

namespace quarrytide {

namespace {
constexpr float sheetPixels = 1600, captionHeight = 24, titleHeight = 22, chainGap = 24;

// An entry's pixels without the empty rows on top, and its place from the sheet's top left.
struct Card {
    const Sheet::Entry* entry;
    std::string title; // On the first card of a chain.
    Pixels pixels;
    Vector2 size;
    float left = 0, bottom = 0;
};

// Premultiplying turns fully transparent pixels into 0, so the first other pixel marks the top row
// to keep: index 1250 at a width of 100 is row 12. A blank picture keeps its last row. Only the
// top is cut, so a ground measured from the bottom left still fits.
Card cardOf(const Sheet::Entry& entry, float scale)
{
    const Vector2 size = entry.picture->size();
    Pixels pixels = entry.picture->pixels(std::lround(size.x * scale), std::lround(size.y * scale));
    pixels.premultiply();
    const auto firstShown = std::ranges::find_if(pixels.data, [](uint32_t pixel) { return pixel != 0; });
    const int top = std::min<int>((firstShown - pixels.data.begin()) / pixels.width, pixels.height - 1);
    const int height = pixels.height - top;
    return {&entry, {}, pixels.part(0, top, pixels.width, height), {size.x, height / scale}};
}

float stepOf(const Card& card)
{
    return card.entry->ground.empty() ? card.size.x : card.size.x - 40; // Cells may overlap a little.
}

// Fills rows from the left, and keeps a chain in one row where it can. Answers the sheet's height.
float arrange(std::vector<std::vector<Card>>& chains, float width)
{
    std::vector<Card*> row;
    float left = 0, height = 0;
    // Aligns the row's cards at their bottoms, counted down from the sheet's top. If the first
    // row's tallest card is 200, the height becomes 246 and the bottom 206, which leaves 6 above
    // that card. An empty row adds nothing.
    const auto endRow = [&] {
        float tallest = 0;
        for (const Card* card : row) tallest = std::max(tallest, card->size.y);
        if (!row.empty()) height += tallest + captionHeight + titleHeight;
        for (Card* card : std::exchange(row, {})) card->bottom = height - captionHeight - titleHeight + 6;
        left = 0;
    };
    for (auto& chain : chains) {
        float length = 0;
        for (const Card& card : chain) length += stepOf(card);
        if (left + length > width) endRow();
        for (Card& card : chain) {
            // Breaks a chain that is longer than a whole row.
            if (left + stepOf(card) > width) endRow();
            // Spreads the overlap over both sides: a card 240 wide at 300 starts at 280, and the
            // next step begins at 500.
            card.left = left - (card.size.x - stepOf(card)) / 2;
            left += stepOf(card);
            row.push_back(&card);
        }
        left += chainGap;
    }
    endRow();
    return height + 6;
}

void paintCard(Painter& painter, const Card& card)
{
    // The painter's y points up, while bottom counts down from the top.
    const Vector2 corner{card.left, painter.size().y - card.bottom};
    if (!card.entry->ground.empty())
        painter.fill(Shape::polygon(card.entry->ground).grown(-3).moved(corner), Color{1, 1, 1, 0.14f});
    painter.picture(card.pixels, {corner.x, corner.y, card.size.x, card.size.y});
    // Takes back the shift from arrange, so the caption spans the card's step.
    const float left = corner.x + (card.size.x - stepOf(card)) / 2;
    painter.text(
        card.entry->name, {left, corner.y - 20, stepOf(card), 22}, {.size = 15, .color = Color::hex(0x14301c)});
    painter.text(card.title, {left + 6, corner.y - 38, 400, 20}, {.size = 14, .align = TextAlign::Left});
}
}

// Empty chains are dropped, as paint puts the title on a chain's first card.
void Sheet::addChain(std::string title, std::vector<Entry> entries)
{
    if (!entries.empty()) chains.push_back({std::move(title), std::move(entries)});
}

Pixels Sheet::paint(float scale) const
{
    std::vector<std::vector<Card>> cards;
    for (const Chain& chain : chains) {
        std::vector<std::future<Card>> painting;
        for (const Entry& entry : chain.entries)
            painting.push_back(std::async(std::launch::async, [&entry, scale] { return cardOf(entry, scale); }));
        cards.emplace_back();
        // Waits in the order of the entries, whichever thread ends first.
        for (auto& card : painting) cards.back().push_back(card.get());
        cards.back().front().title = chain.title;
    }
    // A scale of 2 leaves 800 units for a row, still 1600 pixels.
    const float width = sheetPixels / scale, height = arrange(cards, width);
    Painter painter({width, height}, static_cast<int>(sheetPixels), std::lround(height * scale));
    painter.fill(Shape::box(painter.box()).grown(2), Color::hex(0x82c848));
    for (const auto& chain : cards)
        for (const Card& card : chain) paintCard(painter, card);
    return painter.finish();
}

}
