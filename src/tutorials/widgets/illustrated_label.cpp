/*
 * Draws board items inside a line of text by letting the text layout reserve their places. The
 * rewrite step turns each known placeholder into its emoji symbol, makes that symbol large and
 * transparent, and stores the item's picture under it. After layout, items looks up the printed
 * pieces by the same symbols, and draw paints the pictures over the gaps. The text must therefore
 * have been rewritten before items can find a picture.
 */
#include "tutorials/widgets/illustrated_label.h"

#include "board/model/items_list.h"
#include "engine/draw/canvas.h"
#include "world/art/items/item_pictures.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
struct Illustration {
    const char* placeholder;
    const char* item;
};

// The placeholder is what a text contains, and the item is the serialization id whose icon is
// drawn instead.
constexpr Illustration illustrations[] = {
    {":tophat:", "mayor-hero:0"},
    {":ear_of_rice:", "wheat-crops-tutorial:0"},
    {":lemon:", "wheat-crops-tutorial:1"},
    {":bread:", "wheat-crops-tutorial:2"},
    {":custard:", "wheat-crops-tutorial:3"},
    {":crown:", "tape-item:2"},
    {":prince:", "tape-item:3"},
    {":gem:", "gold-item:0"},
    {":chopsticks:", "chicken-animal-factory:0"},
    {":wood:", "chicken-animal-factory:1"},
    {":3rd_place_medal:", "bonus-worker:3"},
    {":1rd_place_medal:", "bonus-worker:4"},
    {":sports_medal:", "chicken-animal-factory:3"},
    {":toolbox:", "special-chest:0"},
    {":bus:", "population-buildings:0"},
};

constexpr int ITEM_SIZE_PERCENT = 160;
constexpr float ITEM_BELOW_BASELINE = 0.3f; // As a share of its size.

// The last code with this beginning that stands before a place in the text.
std::string codeInForce(const std::string& text, size_t place, const char* beginning, const char* otherwise)
{
    // For "<#ff0000>Merge X" and the beginning "<#", this returns "<#ff0000>"; without such a
    // code, the given default applies.
    const size_t start = text.rfind(beginning, place);
    return start == std::string::npos ? otherwise : text.substr(start, text.find('>', start) - start + 1);
}

// Restores colour and size after each symbol. With X as the symbol, "<#ff0000>X" becomes
// "<#ff0000><#ffffff00><size=160%>X<#ff0000><size=100%>". A later symbol then finds the restored
// codes, not the invisible ones.
std::string withRoomAround(std::string text, const std::string& symbol)
{
    for (size_t place = text.find(symbol); place != std::string::npos; place = text.find(symbol, place)) {
        const std::string room = fmt::format("<#ffffff00><size={}%>{}{}{}", ITEM_SIZE_PERCENT, symbol,
            codeInForce(text, place, "<#", "<#ffffff>"), codeInForce(text, place, "<size=", "<size=100%>"));
        text.replace(place, symbol.size(), room);
        // The inserted text contains the symbol itself, so without this step the search would find
        // it again forever.
        place += room.size();
    }
    return text;
}
}

IllustratedLabel::IllustratedLabel()
{
    rewrite = [this](const std::string& source) { return leaveRoomForItems(source); };
}

std::string IllustratedLabel::leaveRoomForItems(const std::string& source)
{
    const auto emoji = RichLabelsManager::Instance().emojiDatabase();
    std::string result = emoji->replaceEmoji(source);
    for (const auto& [placeholder, item] : illustrations) {
        // The placeholder goes through the same conversion as the text, so both hold the same
        // characters.
        const std::string symbol = emoji->replaceEmoji(placeholder);
        if (result.find(symbol) == std::string::npos) continue;
        result = withRoomAround(result, symbol);
        // Entries from earlier texts may remain: items only returns pictures whose symbol is
        // printed now.
        itemsBySymbol.set(symbol, ItemPictures::icon(*ItemListBuilder::getItemBySerializationId(item)));
    }
    return result;
}

std::vector<IllustratedLabel::Item> IllustratedLabel::items()
{
    std::vector<Item> items;
    const Rect block = printedRect();
    for (const TextLayout::Piece& piece : printed().layout.pieces) {
        const Own<Picture>* picture = itemsBySymbol.get(piece.text);
        if (!picture) continue;
        // The picture is a square as wide as its symbol. At a width of 40 and a baseline of 100,
        // its y is block.y + 88.
        const float side = piece.width;
        items.push_back(
            {*picture, {block.x + piece.x, block.y + piece.baseline - side * ITEM_BELOW_BASELINE, side, side}});
    }
    return items;
}

void IllustratedLabel::draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor)
{
    UIRichLabel::draw(canvas, toPixels, finalColor);
    // White keeps the picture's own colours, whatever the text's colour is, while the alpha lets
    // it fade with the label.
    for (const auto& [picture, place] : items())
        canvas.draw(*picture, place, toPixels, {.color = {1, 1, 1, finalColor.a}});
}

}
