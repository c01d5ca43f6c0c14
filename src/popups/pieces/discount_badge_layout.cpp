/*
 * Draws the medallion and an empty label on it, both scaled by the place's width: a side of 100
 * gives a label of 76x40.
 */
#include "popups/pieces/discount_badge.h"

#include "shell/layouts/place.h"
#include "world/art/hud/hud_art.h"

namespace quarrytide {

Ref<CandyLabel> DiscountBadge::addTo(const Place& place)
{
    const auto badge = place.picture(HudArt::medallion(Palette::red));
    badge->object()->setName("Discount");
    const float side = place.area.width;
    return Place::within(badge)
        .middle(side * 0.76f, side * 0.4f)
        .label("", {side * 0.28f, CandyLabel::LabelColor::SceneLabelColor});
}

}
