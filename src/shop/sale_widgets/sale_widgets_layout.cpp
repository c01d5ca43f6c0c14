/*
 * Draws the pictures of the sales' pop-ups that have several looks, and the sticker with its
 * texts. Both kinds of addTo() go through addLooks(), which finds a state's picture by the
 * pictureOf() overload for its enum, and then put their own component on the sprite's object. The
 * pictures of the states are made up front, so a later change of style only switches the state.
 */
#include "shell/layouts/place.h"
#include "shop/sale_widgets/sale_decoration.h"
#include "shop/sale_widgets/sale_sticker.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/art/hud/sale_art.h"

namespace quarrytide {

namespace {

constexpr auto saleEdgedText = CandyLabel::LabelColor::SceneLabelColor;

Own<Picture> pictureOf(SaleBackgroundState state)
{
    using enum SaleBackgroundState;
    if (state == BlueAndYellowShop) return SaleArt::stage(Palette::blue, 0xffd230);
    if (state == BurgundyScene) return SaleArt::stage(SaleArt::burgundy, 0xffa860);
    return state == PurpleScene ? SaleArt::stage(SaleArt::purple, 0xe0a8ff) : SaleArt::stage(0x2fae78, 0xb4e860);
}

Own<Picture> pictureOf(SaleContentBackgroundState state)
{
    // The states count from 1, so Beige2 (3) reads index 2, the sand colour. A new state needs its
    // colour at the matching position, or the index runs past the array.
    constexpr unsigned colors[] = {0xc8e8fc, 0xfff0cc, Palette::sand, 0xecd4a8};
    return StockArt::plate(colors[static_cast<int>(state) - 1]);
}

Own<Picture> pictureOf(SaleHeroState state)
{
    if (state == SaleHeroState::Dog) return SaleArt::dog();
    return HeroPortraits::figure(state == SaleHeroState::Heroine ? HeroType::Designer : HeroType::Farmer);
}

Own<Picture> pictureOf(SaleStickerState state)
{
    constexpr unsigned colors[] = {Palette::red, 0xffc62a, 0xffa020};
    return SaleArt::sticker(colors[static_cast<int>(state) - 1]);
}

// One sprite takes the picture of each state.
template <class State>
Ref<StateLayout> addLooks(const Place& place, State first)
{
    const auto sprite = place.picture(pictureOf(first));
    const auto layout = sprite->object()->template addComponent<StateLayout>();
    for (const State state : enumValues<State>()) layout->add(state, {StateLayoutNode(sprite).with(pictureOf(state))});
    layout->rebuildCache();
    layout->setState(first);
    return layout;
}

}

template <class State>
Ref<SaleDecoration<State>> SaleDecoration<State>::addTo(const Place& place, State state)
{
    const Ref<StateLayout> looks = addLooks(place, state);
    const auto decoration = looks->object()->addComponent<SaleDecoration>();
    decoration->layout = looks;
    return decoration;
}

// addTo() is defined in this source file, so other files can link only to the kinds instantiated
// here. A new kind of decoration needs its own line.
template class SaleDecoration<SaleBackgroundState>;
template class SaleDecoration<SaleContentBackgroundState>;
template class SaleDecoration<SaleHeroState>;

Ref<SaleSticker> SaleSticker::addTo(const Place& square, const LayoutText& footnote)
{
    const Ref<StateLayout> looks = addLooks(square, SaleStickerState::Red);
    const auto sticker = looks->object()->addComponent<SaleSticker>();
    sticker->object()->setName("Sticker");
    sticker->layout = looks;

    const float side = square.area.width;
    Place text = Place(sticker->object(), {}).middle(side * 0.7f, side * 0.62f);
    const bool isAlone = footnote.text.empty();
    // In a square of 210 the text area is 147 by 130.2. Alone, the number sits in the middle in
    // 126 by 84. With a footnote it takes the top 84 and leaves 46.2 below.
    const Place number = isAlone ? text.middle(side * 0.6f, side * 0.4f) : text.top(side * 0.4f);
    sticker->discountLabel = number.label("", {.size = side * 0.36f, .color = saleEdgedText});
    if (!isAlone) text.inset(side * 0.075f, 0).label(footnote, {.size = side * 0.17f, .color = saleEdgedText});
    return sticker;
}

}
