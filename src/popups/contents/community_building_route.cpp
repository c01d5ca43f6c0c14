/*
 * Shows what a community building gives and, when it is collected, empties the building and grants
 * its energy. Both start functions create a route and run the end callback after its pop-up.
 * initInnerPart() fills the pop-up with the items to expect, and onProduced() deals with what
 * remains after the items have been produced.
 */
#include "popups/contents/community_building_route.h"

#include "board/controllers/i_energy_controller.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell_content.h"
#include "board/tables/table_ids.h"
#include "data/translations/translation.h"
#include "economy/records/transaction_benefit.h"
#include "runtime/routes/call_after.h"

#include <algorithm>

namespace quarrytide {

void CommunityBuildingRoute::startRoute(
    Ref<MergeGameRunner> gameRunner, Ref<CellContentRenderer> referencedRenderer, EndCallback onRouteEnd)
{
    forget(startRouteAsync(gameRunner, referencedRenderer, std::move(onRouteEnd)));
}

Task<> CommunityBuildingRoute::startRouteAsync(
    Ref<MergeGameRunner> gameRunner, Ref<CellContentRenderer> referencedRenderer, EndCallback onRouteEnd)
{
    const auto route = make<CommunityBuildingRoute>(gameRunner, referencedRenderer);
    return callAfter(route->showCommunityBuildingPopUp(), std::move(onRouteEnd));
}

Task<bool> CommunityBuildingRoute::showCommunityBuildingPopUp()
{
    if (!content) return finishedTask(false); // The building has left the board while the route waited for its turn.
    return showPopUp({.title = Translation::_("Collect bonus"),
        .question = Translation::_("Want to collect bonus?"),
        .button = Translation::_("Collect")});
}

void CommunityBuildingRoute::initInnerPart()
{
    const auto electors = gameRunner->getController<IElectorsController>();
    std::vector<const MergeItem*> items;
    for (const ProducedFixedItem& fixed : content->item->producedItems->fixedItems) {
        const MergeItem* item = ItemListBuilder::getItem(fixed.groupId, fixed.level);
        // The electors controller may give several items for one fixed item. The lists are joined
        // in the order of the fixed items.
        std::ranges::copy(electors->getElectorItemsWithoutDuplicates(item), std::back_inserter(items));
    }
    // This entry only shows the energy in the pop-up; tryAddEnergy() is what grants it.
    if (content->item->producedInfinityEnergy > 0) items.push_back(ItemListBuilder::getItem("infinity-enegry-item", 0));
    popUp->initInnerPart(items, OrderStatus::ItemQuantity);
}

Task<> CommunityBuildingRoute::onProduced(Own<MergeCell>)
{
    // This is set before the wait for the energy's flight, so the building already counts as empty
    // while the animation runs.
    content->remainingItems = 0;
    return tryAddEnergy();
}

Task<> CommunityBuildingRoute::tryAddEnergy()
{
    const int duration = content->item->producedInfinityEnergy;
    if (duration < 1) co_return;
    gameRunner->getController<IEnergyController>()->addUnlimitedEnergy(duration);
    // The energy has been added by now and doesn't depend on the animation. The 1 is the amount
    // passed for the flight, not the duration.
    co_await popUp->launchFlyAnimation(TransactionBenefit::energyBenefit(1, MAIN_TABLE_ID));
}

}
