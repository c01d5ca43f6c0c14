/*
 * Lays a coloured stage, and if wanted a sign, into a place and returns the room left on it.
 */
#include "shell/layouts/showcase.h"

#include "world/art/hud/orders_art.h"
#include "world/art/hud/sale_art.h"

namespace quarrytide {

const Showcase Showcase::meadow{0x58b8f8, 0x8ccf4c};
const Showcase Showcase::evening{0xf8a860, 0xe8c078};
const Showcase Showcase::violet{0xa678e4, 0xffd45c};
const Showcase Showcase::rose{0x6cc4f0, 0xf8a8c4};

Place Showcase::addTo(const Place& place) const
{
    place.inset(4).picture(SaleArt::plainStage(wall, floor))->object()->setName("Showcase");
    // Content stays 14 units away from the edge of the stage, which itself is inset by 4.
    return place.inset(18);
}

Place Showcase::addSign(const Place& window)
{
    // Cuts from a copy, so the caller's window keeps its full area.
    const auto sign = Place(window).bottom(OrdersArt::SIGN_HEIGHT).picture(OrdersArt::sign());
    sign->object()->setName("Sign");
    return Place::within(sign).inset(36, 12);
}

}
