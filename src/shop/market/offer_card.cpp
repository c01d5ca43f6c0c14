/*
 * Lays out a shop card and later fits finished cards to their shelf. The constructor cuts the card
 * into head, picture, footnote and button, and the add methods fill these places. arrangeShelf
 * then measures the shelf, widens the cards through widen and spreads what is left as gaps. widen
 * finds the parts by the object names given here, and passes over a part it doesn't find, so a
 * renamed part silently keeps its old size or place.
 */
#include "shop/market/offer_card.h"

#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/panel.h"
#include "shell/layouts/motion.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/shop_art.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

namespace {
constexpr float shelfPadding = 6; // on each side of a card
constexpr int widestCard = 480, buttonWidth = OfferCard::WIDTH - 40;

Ref<CandyLabel> addCardAmount(const Place& place)
{
    const auto amount = place.label("", {.size = 46, .color = CandyLabel::LabelColor::SceneLabelColor});
    amount->object()->setName("Amount");
    return amount;
}

// Signs in the corners of a picture keep to the card's corners.
void moveOutwards(SceneObject& sign, int by)
{
    // Positions count from the card's middle, so the sign of x tells the side. A sign at x = 0
    // goes to the left.
    const Vector2 place = sign.localPosition();
    sign.move({place.x + static_cast<float>(place.x > 0 ? by : -by), place.y});
}

// The picture takes the card's whole height once it has the width.
void growInWiderCard(const SceneObject& card, int spareWidth)
{
    // The width is set from the base of 232, not added to the current one, so widening a card
    // twice doesn't add up wrongly. A spare width of 100 gives 232 + 77 = 309, since a button
    // grows by a third at most.
    const int newWidth = buttonWidth + std::min(spareWidth, buttonWidth / 3);
    for (const auto& button : card.componentsInChildren<CandyButton>(true))
        for (const auto& part : {button->object(), button->label->object()->parent()})
            part->component<Widget>()->width = newWidth;
    if (const auto item = card.find("Item")) {
        // The same 100 would give 1.37 for the picture, but the limit keeps it at 1.07.
        const float wider = 1 + static_cast<float>(spareWidth) / OfferCard::WIDTH, scale = std::min(wider, 1.07f);
        item->setLocalScale({scale, scale, 1});
    }
}

// The shelf's width less that of its cards. It is negative when the cards are wider than the
// shelf.
float widthBesideCards(const ListParts& shelf)
{
    const auto cards = shelf.table->object();
    float width = shelf.view->panel()->rect().width;
    for (const auto& card : cards->children()) width -= boundsOfWidgets(*card, *cards).width;
    return width;
}
}

OfferCard::OfferCard(const Ref<SceneObject>& root, unsigned color, float width)
    : body(Place(root, {}).middle(width, HEIGHT).picture(background(color)))
    , head(root, {})
    , picture(head)
    , footnote(head)
    , button(head)
{
    body->object()->setName("Card");
    // Each cut below takes its strip out of `rest`, so the order decides the layout: the head from
    // the top, then a bare margin of 20, the button and the footnote from the bottom. The picture
    // gets what remains.
    Place rest = Place(root, {}).middle(width, HEIGHT);
    head = rest.top(ShopArt::CARD_HEAD, 8).inset(18, 9);
    rest.bottom(20);
    button = rest.bottom(96, 4).middle(buttonWidth, 96);
    footnote = rest.bottom(40, 4).middle(WIDTH - 72, 40);
    picture = rest.inset(28, 0);
}

Own<Picture> OfferCard::background(unsigned color)
{
    return ShopArt::card(color);
}

ListParts OfferCard::addShelf(const Place& place)
{
    place.picture(ShopArt::shelf());
    const ListParts strip = place.inset(10, 4).strip();
    strip.table->padding = {shelfPadding, 0};
    return strip;
}

void OfferCard::arrange(const ListParts& strip)
{
    // The cards need their places first, so that shouldMove() judges the new layout and not the
    // old one.
    strip.table->reposition();
    strip.view->contentPivot = strip.view->shouldMove() ? Pivot::Left : Pivot::Center;
    strip.refresh();
}

void OfferCard::widen(const Ref<SceneObject>& card, int by)
{
    const auto body = card->find("Card");
    if (!body) return;
    // A card of 272 can gain 208 at most before it reaches the limit. A negative `by`, from a
    // shelf that is too full, leaves the card as it is.
    const int wider = std::min(by, widestCard - body->component<Widget>()->width);
    if (wider <= 0) return;
    for (const char* part : {"Card", "Name"})
        if (const auto found = card->find(part)) found->component<Widget>()->width += wider;
    // The card grows on both sides of its middle, so a corner moves by half the gain.
    for (const char* sign : {"InfoButton", "Attention"})
        if (const auto found = card->find(sign)) moveOutwards(*found, wider / 2);
    // Read after the loop above, so this is the body's new width. The difference to WIDTH is the
    // whole gain so far, not just that of this call.
    growInWiderCard(*card, body->component<Widget>()->width - static_cast<int>(WIDTH));
}

void OfferCard::arrangeShelf(const ListParts& shelf)
{
    const auto& cards = shelf.table->object()->children();
    // Gaps count the two ends of the shelf as well. An empty shelf has one gap and skips the loop,
    // so nothing is divided by zero.
    const auto count = static_cast<float>(cards.size()), gaps = count + 1;
    // Reserves 24 for each gap. On a shelf of 1000 with two cards of 272, 456 is free; less 72 for
    // three gaps that leaves 384, so each card gains 192.
    const float spare = widthBesideCards(shelf) - gaps * shelfPadding * 4;
    for (const auto& card : cards) widen(card, static_cast<int>(spare / count));
    // Measured again, because the cards have grown and may have hit their limit. In the same
    // example 72 is left, which is 24 a gap and 12 on each side of a card. A full shelf keeps the
    // usual padding and scrolls.
    shelf.table->padding.x = std::max(shelfPadding, widthBesideCards(shelf) / gaps / 2);
    arrange(shelf);
}

Ref<CurrencyPrizesViewer> OfferCard::addFlightRow(const Place& place)
{
    const auto row = CurrencyPrizesViewer::addTo(place.middle(WIDTH, 200));
    row->object()->setActive(false);
    return row;
}

Ref<MergeItemSpriteViewer> OfferCard::addItemViewer(const Place& place)
{
    // A square on the shorter side keeps the viewer within the place.
    const float side = std::min(place.area.width, place.area.height);
    return ItemViewers::addTo(place.middle(side, side));
}

Ref<GGButton> OfferCard::addInfoButton(const Place& place)
{
    const auto info = place.roundButton(StockArt::info());
    info->object()->setName("InfoButton");
    return info;
}

Ref<CandyLabel> OfferCard::addTitle(const LayoutText& text) const
{
    const auto title = head.inset(0, 5).label(text, {.size = 31, .color = CandyLabel::LabelColor::SceneLabelColor});
    title->object()->setName("Name");
    return title;
}

Ref<CandyLabel> OfferCard::addAmount() const
{
    const auto amount = addCardAmount(Place(picture).bottom(54).inset(-4, 0));
    amount->uilabel()->style.align = TextAlign::Right;
    return amount;
}

Ref<CandyLabel> OfferCard::addAmountBelow() const
{
    // Reaches 12 beyond the footnote on both sides. The lower edge stays, so the extra height goes
    // up into the picture's room.
    return addCardAmount(Place(footnote.parent, {footnote.area.x - 12, footnote.area.y, footnote.area.width + 24, 58}));
}

Ref<Sprite> OfferCard::addLargePicture() const
{
    const Rect& top = picture.area;
    // Heights count upwards, so area.y is the lower edge. The sprite spans from the footnote's
    // foot to the picture's top.
    const float bottom = footnote.area.y;
    const auto sprite = Place(picture.parent, {top.x - 10, bottom, top.width + 20, top.y + top.height - bottom})
                            .widget<Sprite>("Picture");
    sprite->fixedAspect = true;
    return sprite;
}

Ref<CandyLabel> OfferCard::addQuantityLeft() const
{
    const auto plate = footnote.picture(StockArt::inset(0xf0dcb4));
    plate->object()->setName("Stock");
    Place line = Place::within(plate).inset(18, 4);
    // The number is cut from the right end first, and the words then get the rest of the line.
    const auto quantity = line.right(40).label("", {.size = 28});
    quantity->object()->setName("Left");
    line.label(_("In stock:"), {.size = 25});
    return quantity;
}

Ref<GGButton> OfferCard::addInfoButton() const
{
    return addInfoButton(corner(true));
}

Ref<SceneObject> OfferCard::addAttention() const
{
    const auto mark = corner(false).picture(HudArt::attention())->object();
    mark->setName("Attention");
    mark->addComponent<Beckoning>()->by = 0.18f;
    return mark;
}

Ref<CandyButton> OfferCard::addUnavailableButton() const
{
    return button.button(_("Out of stock"), {.color = Palette::grey, .size = 30});
}

Place OfferCard::corner(bool right) const
{
    constexpr float side = 60;
    // Works on a copy, so cutting the strip leaves the card's own picture whole. The negative
    // inset lets the signs stand 14 beyond the picture, which is still 14 inside the card's edge.
    Place top = Place(picture).top(side).inset(-14, 0);
    return right ? top.right(side) : top.left(side);
}

}
