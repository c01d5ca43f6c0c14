/*
 * Starts a flight for each purchase that has both a cached item and a sprite, towards the main
 * world's prize destination for coins. The flights share one set of parameters, in which only the
 * start and the picture change.
 */
#include "shop/spare/items_view_fly_animation.h"

#include "shell/spare/sale_items_view.h"
#include "shell/tween/tween_manager.h"
#include "shop/spare/item_fly_animation.h"
#include "world/composition/choose_level_scene.h"
#include "world/feedback/consumable_prize_destination.h"

namespace quarrytide {

void ItemsViewFlyAnimation::startFly(float scale, std::function<void()> callback) const
{
    const auto world = as<ChooseLevelScene>(GameScene::activeScene());
    // Leaving here drops the callback without a call, so a caller can't count on it to go on.
    if (!world || itemsView->purchaseItems.empty()) return;

    ItemFlyAnimation::Params params;
    params.flyTo = world->coinsPrizeDestination->destination();
    params.animationZone = animationZone;
    // The first entry sets the start size for all of them; front() needs the check for an empty
    // list above.
    params.startSize = itemsView->purchaseItems.front()->object()->componentInChildren<Widget>(true)->width;
    params.scale = scale;
    params.onAnimationEnd = std::move(callback);
    params.tween = object()->getOrAddComponent<UTweenManager>();
    for (const auto& entry : itemsView->purchaseItems) {
        const auto image = entry->object()->componentInChildren<Sprite>();
        if (!entry->cachedItem || !image) continue;
        params.flyFrom = entry->object();
        params.sprite = image->picture;
        ItemFlyAnimation::startFly(params);
    }
}

}
