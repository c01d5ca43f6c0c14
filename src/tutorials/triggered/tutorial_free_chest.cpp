/*
 * Leads the player from the market button through the Special tab to the free chest, with other
 * buttons on the way disabled. The run is planned at once if its conditions already hold, or else
 * by a trigger that checks them again whenever experience changes. The whole lesson happens in
 * step 0, which opens the market itself through marketRoute; popUp() depends on that route, so it
 * can't be used earlier. The run ends by finish() on a tap on the chest, or by skip() when the
 * market closes first.
 */
#include "tutorials/triggered/tutorial_free_chest.h"

#include "backend/player/merge_api.h"
#include "board/controllers/i_experience_controller.h"
#include "board/game/merge_game_runner.h"
#include "catalogue/records/player_chain_tasks.h"
#include "catalogue/task_lists/main_merge_move_tasks_list.h"
#include "engine/core/waits.h"
#include "engine/input/collider.h"
#include "popups/market/market_offers_container.h"
#include "popups/market/market_pop_up.h"
#include "popups/market/market_quantity_auto_update.h"
#include "popups/market/market_route.h"
#include "services/analytics/first_session_event.h"
#include "shell/widgets/candy_button.h"
#include "shop/market/i_purchase_row_piece.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "world/composition/merge_world_scene_base.h"

#include <algorithm>

namespace quarrytide {

PerRun<TriggersHelper> Tutorial_FreeChest::triggerHelper;

Own<TutorialProgress> Tutorial_FreeChest::tutorialId()
{
    return TutorialManager::Instance().TutorialFreeChest;
}

Tutorial_FreeChest::Tutorial_FreeChest()
    : TriggeredTutorial(tutorialId(), activeMainWorld())
{
    secureTriggerClear(*triggerHelper);
}

// ---- The trigger ----------------------------------------------------------------------------------------------------

bool Tutorial_FreeChest::canSetTrigger()
{
    const bool knowsTheMarket = TutorialManager::Instance().TutorialCurrency->isFinished(); // A retired tutorial.
    // Marked before isDue looks at the progress, so that it judges the finished state.
    if (knowsTheMarket && !tutorialId()->isFinished()) tutorialId()->markAsFinished();
    return !triggerHelper->isTriggerSet() && isDue(*tutorialId());
}

void Tutorial_FreeChest::createTutorialTrigger()
{
    if (triggerHelper->isTriggerSet()) return;
    // A player who already qualifies needs no trigger, and none is set on this path.
    if (isNeeded()) return planRun();

    *triggerHelper = initiateTrigger();
    if (const auto world = activeWorld())
        world->manager->getController<IExperienceController>()->experience().subscribe(
            triggerHelper->triggerContext, [] { triggerFired(); });
}

bool Tutorial_FreeChest::checkConditions()
{
    const auto world = activeWorld();
    if (!world || world->manager->currentPlayerLevel() < TargetLevel) return false;
    // This may create the task record for a player who has none, so the check isn't a pure read.
    // At level 4 the result depends on chain 700 being among the completed ones; at level 3 the
    // method has returned before getting here.
    const auto tasks = PlayerChainTasksExtensions::getOrCreateChainTasks(
        *MergeApi::Instance().currentPlayer(), MainMergeMoveTasksList::TASKS_ID);
    return std::ranges::count(tasks->completedChains, REQUIRED_CHAIN) > 0;
}

bool Tutorial_FreeChest::isNeeded()
{
    return !tutorialId()->isFinished() && checkConditions();
}

void Tutorial_FreeChest::planRun()
{
    // The same test runs again when the tutorial's turn comes, since the answer can change while
    // it waits.
    tutorialId()->startsOnlyIf(&isNeeded);
    make<Tutorial_FreeChest>()->runTutorial();
}

void Tutorial_FreeChest::triggerFired()
{
    // Experience changes often. Returning here leaves the trigger armed for the next change.
    if (!isNeeded()) return;
    planRun();
    onTriggerFired(*triggerHelper);
}

void Tutorial_FreeChest::freeChestWasBought()
{
    // A running lesson is left to end through its own listener on the chest button.
    // onTutorialFinished logs the same analytics step, so going on here would log it twice.
    if (tutorialId()->isFinished() || tutorialId()->currentStatus == TutorialCurrentStatus::Running) return;
    tutorialId()->markAsFinished();
    FirstSession::logFirstSessionStep(FirstSessionEvent::close_market_tutorial);
}

// ---- The lesson -----------------------------------------------------------------------------------------------------

void Tutorial_FreeChest::onStart()
{
    appendMessages();
    mergeMap().blockAllPointers(context(), true);
    freezeBoard();
}

Task<> Tutorial_FreeChest::performStepAction(int step)
{
    // Two steps are declared, but step 1 has nothing to do.
    if (step != 0) co_return;
    FirstSession::logFirstSessionStep(FirstSessionEvent::click_banknotes_tier_2);
    if (!scene) co_return skipForLackOfScene();

    co_await secureMarketClick();
    // The market can outlive the tutorial, so the callback holds a reference that it can test
    // instead of a bare this.
    const auto onClosed = [self = Ref(this)](bool) {
        if (self) self->onMarketClosed();
    };
    marketRoute = MarketRoute::startRoute(
        {RefererCategory::IngredientsPopUp, {}}, ItemsTabs::Banknotes, scene->inGameEventInfo(), onClosed, false);
    co_await inStep(marketRoute->onMarketInitialized.task());
    if (!popUp()) co_return skip();

    co_await secureSpecialTabClick();
    // The tab's own listener was needed for the tap that opened it. From now on further taps on it
    // do nothing.
    popUp()->specialButton->signalOnClick.RemoveAllListeners();
    popUp()->scrollViewCollider->setEnabled(false);
    marketRoute->autoClose = true;
    // Points at the chest at once, then again after each change of stock. The loop has no exit of
    // its own and relies on inStep to stop it when the step is over.
    for (;; co_await inStep(newStock())) appendArrowAndAnimate();
}

Task<> Tutorial_FreeChest::secureMarketClick()
{
    const auto button = scene->marketButton();
    // Held for the whole tutorial, not just the step: the tap must not open the market, because
    // performStepAction opens it with its own route and callback.
    takeOver(context(), button);
    co_await singleOut(scene->marketQuantityAutoUpdate->object());
    appendArrow(stepContext(), button->object(), ABOVE_HUD_BUTTON);
    dimBehindTopPanel(/* takesTaps */ false);
    scene->hideAllItemsOnUiPanel(stepContext()); // The lifted button is none of them.
    showNextMessage(FreeChestTutorialInfos::ClickMarket);
    // The message must be showing by now. With these offsets it runs from 945 left of the button's
    // left edge to 175 left of its right edge, which makes it 770 wider than the button. Its
    // bottom is level with the button's, and its top is 84 higher.
    anchorMessage(button->object(), BESIDE_MARKET_BUTTON);

    co_await inStep(nextTap(context(), button));
    resetStepContext();
    showNextMessage(FreeChestTutorialInfos::None);
}

Task<> Tutorial_FreeChest::secureSpecialTabClick()
{
    disableOtherButtons();
    const auto arrow = appendArrow(context(), popUp()->specialButton->object(), ABOVE_TAB);
    // The arrow hides while the Special tab is open and returns if another tab comes up.
    popUp()->currentTab.subscribe(context(), [arrow](ItemsTabs tab) {
        if (arrow) arrow->object()->setActive(tab != ItemsTabs::Special);
    });
    // The tab button isn't taken over, so its own listener still handles this tap.
    co_await inStep(nextTap(context(), popUp()->specialButton));
}

void Tutorial_FreeChest::disableOtherButtons() const
{
    const auto market = popUp();
    // Unlike takeOver, this keeps nothing to put back.
    for (const auto& tab :
        {market->banknotesButton, market->ingredientsButton, market->chestButton, market->bundlesButton})
        tab->signalOnClick.RemoveAllListeners();
}

// New stock replaces all cards, and the list begins at its left end again.
Task<> Tutorial_FreeChest::newStock()
{
    const Completion<> shown;
    // Without skipInitial the current tab would complete the wait immediately, and the loop in
    // performStepAction would add an arrow on every frame.
    popUp()->currentTab.subscribe(stepContext(), [shown] { shown.set(); }, /* skipInitial */ true);
    stepContext()->registerSubscription([shown] { shown.set(); });
    co_await shown;
    co_await nextFrame(); // The tab comes before its cards.
}

void Tutorial_FreeChest::appendArrowAndAnimate()
{
    Ref<CandyButton> chestButton;
    // The chest is found by a part of its item ID, and the last match wins. Rows can lack a
    // button, so the others are checked before their listeners are removed.
    for (const auto& row : popUp()->instantiatedOffers) {
        if (row->itemID.find(MarketOffersContainer::FreeChest) != std::string::npos)
            chestButton = row->currentButton;
        else if (row->currentButton)
            row->currentButton->signalOnClick.RemoveAllListeners();
    }
    if (!chestButton) return; // The player can still close the market.

    appendArrow(stepContext(), chestButton->object(), LEFT_OF_CARD_BUTTON);
    popUp()->animateScroll(SCROLL_SECONDS, chestButton->object());
    // The button keeps its other listeners; finish() is added to them.
    chestButton->signalOnClick.AddListener(context(), [this] { finish(); });
}

// A market that goes down with the scene teaches nothing.
void Tutorial_FreeChest::onMarketClosed()
{
    // After a finish the market closes as well, and that must not count as a skip.
    if (!isFinished() && mergeMap().isMergeMapAvailable()) skip();
}

Ref<MarketPopUp> Tutorial_FreeChest::popUp() const
{
    return marketRoute->connectedPopUp;
}

void Tutorial_FreeChest::onTutorialFinished()
{
    FirstSession::logFirstSessionStep(FirstSessionEvent::close_market_tutorial);
}

}
