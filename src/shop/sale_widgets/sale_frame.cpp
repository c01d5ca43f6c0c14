/*
 * Divides the inside of a pop-up into places for a sale and fills them on request. The constructor
 * cuts the places once, and the add methods only read them, so a pop-up can leave out what it
 * doesn't need. The tiles of a row are separate calls that must all be given the same count to
 * line up. Their amounts start empty for the pop-up to fill.
 */
#include "shop/sale_widgets/sale_frame.h"

#include "shell/layouts/motion.h"
#include "shell/widgets/backward_timer.h"
#include "shop/market/offer_card.h"
#include "world/art/hud/icons.h"

#include <algorithm>

namespace quarrytide {

SaleFrame::SaleFrame(const Ref<SceneObject>& root, const LayoutText& title, unsigned color)
    : SaleFrame(PopUpFrame(root, {1380, 820}, title, color))
{
}

SaleFrame::SaleFrame(const PopUpFrame& frame)
    : ribbon(frame.title->object()->parent()->component<Sprite>())
    , stage(frame.inside)
    , pitch(stage)
    , goods(stage)
    , countdown(stage)
    , button(stage)
{
    // Each cut shrinks goods, so the order is the layout. The stage goes first to get the whole
    // height below the top margin, and the button is cut from the bottom before the countdown,
    // which puts it lowest. What is left of goods is the room for the tiles.
    goods.top(8);
    stage = goods.left(560, 28);
    pitch = goods.top(130, 14);
    button = goods.bottom(128, 22);
    countdown = goods.bottom(60, 26);
}

SaleFrame SaleFrame::layer(const std::string& name) const
{
    SaleFrame copy = *this;
    const auto parent = SceneObject::create(name, object());
    // Pointers make the loop change the members of the copy itself. The areas stay as they are,
    // and the ribbon is still the original frame's.
    for (Place* place : {&copy.stage, &copy.pitch, &copy.goods, &copy.countdown, &copy.button}) place->parent = parent;
    return copy;
}

Place SaleFrame::sticker() const
{
    return stage.inset(-44).top(210).left(210);
}

void SaleFrame::addStage(SaleBackgroundState ground, const Own<Picture>& heap, std::optional<SaleHeroState> hero) const
{
    const Ref<SceneObject> centre = SaleBackground::addTo(stage, ground)->object();
    // Takes the middle of the square, while Place wants its corner: (124, 22) with a side of 350
    // gives (-51, -153).
    const auto square = [&](float x, float y, float side) {
        return Place(centre, {x - side / 2, y - side / 2, side, side});
    };
    if (hero) SaleHero::addTo(square(124, 22, 350), *hero);
    const Place place = hero ? square(-66, -112, 390) : square(0, -34, 500);
    place.picture(heap)->object()->addComponent<Floating>()->height = 5;
}

void SaleFrame::addPitch(const LayoutText& text) const
{
    pitch.inset(16, 0).label(text, {.size = 40, .color = CandyLabel::LabelColor::PopUpHighlightColor});
}

SaleFrame::Tile SaleFrame::addTile(int index, int count) const
{
    constexpr float gap = 12, widestTile = 220;
    // Two tiles want 2 * 232 - 12 = 452. A row that would outgrow goods is held to its width, so
    // its tiles get narrower.
    const float width = std::min(goods.area.width, static_cast<float>(count) * (widestTile + gap) - gap);
    const Place place = goods.middle(width, goods.area.height).column(index, count, gap);
    const auto ground = SaleContentBackground::addTo(place, SaleContentBackgroundState::Beige2)->object();
    ground->setName("Tile");

    Place inside = Place(ground, {}).middle(place.area.width - 16, place.area.height - 36);
    const auto amount =
        inside.bottom(56).inset(8, 0).label("", {.size = 44, .color = CandyLabel::LabelColor::SceneLabelColor});
    amount->object()->setName("Amount");
    const float side = std::min(inside.area.width, inside.area.height);
    return {inside.middle(side, side), amount};
}

SaleFrame::Tile SaleFrame::addTile(int index, int count, const Own<Picture>& picture) const
{
    const Tile tile = addTile(index, count);
    tile.picture.picture(picture);
    return tile;
}

Ref<GGButton> SaleFrame::Tile::addInfoButton() const
{
    // The picture's parent is the tile's ground, so this is the corner of the whole tile, pushed
    // out by 10.
    return OfferCard::addInfoButton(Place::within(picture.parent->component<Widget>()).inset(-10).top(60).right(60));
}

Ref<BackwardTimer> SaleFrame::addCountdown(const LayoutText& caption) const
{
    const auto whole = countdown.widget<Widget>("Countdown");
    Place line = Place::within(whole);
    line.left(line.area.width * 0.43f, 40).label(caption, {.size = 34, .align = TextAlign::Right});

    const auto plate = line.left(240).picture(StockArt::darkPlate());
    Place inside = Place::within(plate);
    // The icon is 76 wide in a strip of 36, so it juts out by 20 on both sides.
    inside.left(36).middle(76, 76).picture(Icons::of(Icon::Timer));
    const auto timer = whole->object()->addComponent<BackwardTimer>();
    timer->timerLabel = inside.inset(14, 6).label("", {.size = 36, .color = CandyLabel::LabelColor::SceneLabelColor});
    timer->timerLabel->object()->setName("TimeLeft");
    return timer;
}

Ref<CandyButton> SaleFrame::addBuyButton() const
{
    const auto buy = button.middle(420, button.area.height).moneyButton();
    buy->object()->setName("BuyButton");
    buy->object()->addComponent<Beckoning>();
    return buy;
}

}
