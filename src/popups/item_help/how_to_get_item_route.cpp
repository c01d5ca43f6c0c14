/*
 * Passes the request straight on to HowToGetItemPopUp, so that callers can start it without
 * including the pop-up's own header.
 */
#include "popups/item_help/how_to_get_item_route.h"

#include "popups/item_help/how_to_get_item_pop_up.h"

namespace quarrytide {

void HowToGetItemRoute::startRoute(Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene,
    const MergeItem* itemToShowInfo, std::function<void()> callback)
{
    HowToGetItemPopUp::createPopUp(gameRunner, scene, itemToShowInfo, std::move(callback));
}

}
