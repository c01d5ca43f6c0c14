/*
 * Wires up a shower completely, since startFly and its routines read these fields without setting
 * any of them.
 */
#include "economy/spare/coins_fly_animation.h"
#include "engine/ui/panel.h"
#include "world/art/hud/icons.h"
#include "world/board_view/table_sprite.h"
#include "world/feedback/flying_prizes.h"

namespace quarrytide {

Ref<CoinsFlyAnimation> CoinsFlyAnimation::addTo(
    Ref<Panel> zone, Ref<ConsumableAutoUpdate> counter, Ref<SceneObject> from, Ref<SceneObject> to)
{
    // The component sits on the zone's own object, so hiding the zone also ends the shower.
    const auto shower = zone->object()->addComponent<CoinsFlyAnimation>();
    shower->animationZone = zone;
    shower->prefabTableSprite = Template(TableSprite::TEMPLATE);
    shower->coinsClip = FlyingPrizes::flightClip(Icon::Banknotes);
    shower->soundCollectCoins = "SoundCoins";
    shower->coinsQuantity = counter;
    shower->coinsFlyFrom = from;
    shower->coinsFlyTo = to;
    return shower;
}

}
