/*
 * Opens the workers pop-up and flies a hired worker to its counter; the offer itself comes from
 * the route.
 */
#include "popups/workers/workers_pop_up.h"

#include "economy/rewards/currency_prizes_viewer.h"

namespace quarrytide {

Task<bool> WorkersPopUp::createPopUp(Ref<GameScene> parent, Fill<WorkersPopUp> callback)
{
    return show<WorkersPopUp>(parent, std::move(callback));
}

Task<> WorkersPopUp::workerFly(const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage)
{
    // Both arguments are passed on by reference, so the caller should keep them alive until the
    // task ends.
    return prizeViewer->showFlyAnimationAndHide(benefit, worldIconStorage, DestinationPositions::Default);
}

}
