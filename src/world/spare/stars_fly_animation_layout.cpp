/*
 * Puts the flight on the zone's own object, where its routines and tweens then run, and supplies
 * the trail's sprite template and twinkle clip.
 */
#include "engine/ui/panel.h"
#include "world/board_view/table_sprite.h"
#include "world/feedback/flying_prizes.h"
#include "world/spare/stars_fly_animation.h"

namespace quarrytide {

Ref<StarsFlyAnimation> StarsFlyAnimation::addTo(Ref<Panel> zone)
{
    const auto flight = zone->object()->addComponent<StarsFlyAnimation>();
    flight->animationZone = zone;
    flight->prefabTableSprite = Template(TableSprite::TEMPLATE);
    flight->starsClip = FlyingPrizes::twinkleClip();
    return flight;
}

}
