/*
 * Asks whether to open a chest and reports the opening. startRoute and startRouteAsync both go
 * through showChestPopUp, whose answer goes on to onRouteEnd; the first just does not wait for it.
 * The base class calls initInnerPart for the list while the pop-up is set up, and onProduced for
 * the event after a production.
 */
#include "popups/contents/open_chest_route.h"

#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/rules/controllers_extensions.h"
#include "board/rules/merge_rules.h"
#include "data/translations/translation.h"
#include "popups/contents/info_content_overview_pop_up.h"
#include "runtime/routes/call_after.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

void OpenChestRoute::startRoute(
    Ref<MergeGameRunner> gameRunner, Ref<CellContentRenderer> referencedRenderer, EndCallback onRouteEnd)
{
    forget(startRouteAsync(gameRunner, referencedRenderer, std::move(onRouteEnd)));
}

Task<> OpenChestRoute::startRouteAsync(
    Ref<MergeGameRunner> gameRunner, Ref<CellContentRenderer> referencedRenderer, EndCallback onRouteEnd)
{
    return callAfter(make<OpenChestRoute>(gameRunner, referencedRenderer)->showChestPopUp(), std::move(onRouteEnd));
}

Task<bool> OpenChestRoute::showChestPopUp()
{
    // showPopUp reads the item's size, so a missing chest has to end here. The false still goes on
    // to onRouteEnd.
    if (!content || !content->item) {
        logError("ShowChestPopUp content == null ");
        return finishedTask(false);
    }
    return showPopUp({.title = Translation::_("Open chest"),
        .question = Translation::_("Want to open this chest?"),
        .button = Translation::_("Open")});
}

void OpenChestRoute::initButtons()
{
    popUp->chestInfo->object()->setActive(true);
    popUp->chestInfo->signalOnClick.AddListener(this, [this] { showChestInfoPopUp(); });
    // The base announces the pop-up to listeners. As it runs last, they find the info button
    // active.
    ContentOverviewRoute::initButtons();
}

void OpenChestRoute::showChestInfoPopUp() const
{
    InfoContentOverviewPopUp::createPopUp(GameScene::activeScene(), gameRunner, content->item);
}

void OpenChestRoute::initInnerPart()
{
    const auto electors = gameRunner->getController<IElectorsController>();
    std::vector<const MergeItem*> items;
    for (const MergeProducedItems& set : content->item->producedItemsSets->producedSets)
        for (const ItemProbabilityPair& pair : set.probabilityPairs) {
            if (!pair.item)
                logError(content->item->displayName.untranslated() + " - Has null item producedItemsSets");
            else if (!MergeRules::isDullItem(pair.item))
                std::ranges::copy(electors->getElectorItemsWithoutDuplicates(pair.item), std::back_inserter(items));
        }
    // Each pair's items come without duplicates, but an item of two pairs stands in the list twice
    // and so gets two rows.
    popUp->initInnerPart(items, OrderStatus::Clear);
}

Task<> OpenChestRoute::onProduced(Own<MergeCell> cell)
{
    const MergeItem* chest = content->item;
    ControllersExtensions::registerFireEvent(*gameRunner, {TableEventType::ChestOpen, chest->level, chest, cell});
    // Nothing is awaited here, so it is this statement that makes the method a coroutine.
    co_return;
}

}
