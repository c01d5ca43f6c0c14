#pragma once

#include "shell/layouts/place.h"

namespace quarrytide {

class CurrencyPrizesViewer;
class MergeItemSpriteViewer;

// What the rows of all shops are laid out from: an upright card with a coloured head, a picture and a button.
//
//     const OfferCard card(root, Palette::orange);
//     row->itemName = card.addTitle();
//     row->itemSprite = card.addItemViewer();
//     row->buyButton = card.button.moneyButton();
class OfferCard {
public:
    static constexpr float WIDTH = 272, HEIGHT = 480;

    OfferCard(const Ref<SceneObject>& root, unsigned color, float width = WIDTH);

    static Own<Picture> background(unsigned color); // For states that change the colour of `body`.
    static ListParts addShelf(const Place& place); // A sunken strip for cards.
    // Puts the cards of a strip in their places and scrolls to the first. When all fit, they stand in the middle.
    static void arrange(const ListParts& strip);
    static void arrangeShelf(const ListParts& shelf); // Also lets a few cards fill the whole shelf.
    static void widen(const Ref<SceneObject>& card, int by); // Up to a limit. Its button and picture grow a little.
    // The hidden row of prizes from which a shop's purchases fly.
    static Ref<CurrencyPrizesViewer> addFlightRow(const Place& place);
    static Ref<MergeItemSpriteViewer> addItemViewer(const Place& place);
    static Ref<GGButton> addInfoButton(const Place& place);

    Ref<Sprite> body;
    Place head, picture, footnote, button; // From the top down. The footnote is one line.

    Ref<CandyLabel> addTitle(const LayoutText& text = "") const;
    Ref<MergeItemSpriteViewer> addItemViewer() const { return addItemViewer(picture.inset(8)); }
    Ref<CandyLabel> addAmount() const; // Large digits at the foot of the picture.
    Ref<CandyLabel> addAmountBelow() const; // The same in place of the footnote, for a card without a stock.
    Ref<Sprite> addLargePicture() const; // An empty sprite that takes the footnote's room as well.
    // The number of offers left, as the footnote. Its object's parent holds the whole line.
    Ref<CandyLabel> addQuantityLeft() const;
    Ref<GGButton> addInfoButton() const; // In the upper right corner of the picture.
    Ref<SceneObject> addAttention() const; // In the upper left corner of the picture.
    Ref<CandyButton> addUnavailableButton() const; // It reads "Out of stock".

private:
    Place corner(bool right) const;
};

}
