/*
 * Walks the player through a royal bundle, starting from a tap on the market button. Once the
 * player's level is high enough, startTutorial() swaps the button's listeners for one that makes
 * the tutorial. The single step then awaits its stages in turn: market, card, bundle window, two
 * chests, finished bundle. Locks that must last the whole lesson hang on context(), while the
 * arrows and tap listeners of one stage hang on stepContext(), which is reset between stages. The
 * last stage only sets up listeners, and endWithBundle() completes the step.
 */
#include "tutorials/triggered/tutorial_royal_bundle.h"

#include "board/controllers/i_experience_controller.h"
#include "board/game/merge_game_runner.h"
#include "engine/core/waits.h"
#include "engine/input/collider.h"
#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "popups/market/market_pop_up.h"
#include "popups/market/market_route.h"
#include "shell/widgets/candy_button.h"
#include "shop/build_bundle/build_bundle_main_pop_up_route.h"
#include "shop/build_bundle/build_bundle_manager.h"
#include "shop/build_bundle/build_bundle_one_chest_row.h"
#include "shop/build_bundle/bundle_chest_chosen_pop_up_route.h"
#include "shop/market/i_purchase_row_piece.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/composition/merge_world_scene_base.h"

#include <algorithm>
#include <utility>

namespace quarrytide {

namespace {
bool isRoyalBundleRow(const Ref<IPurchaseRowPiece>& row)
{
    return row->itemID.find("RoyalBundle") != std::string::npos && row->currentButton;
}
}

PerRun<TriggersHelper> Tutorial_RoyalBundle::triggerHelper;
PerRun<bool> Tutorial_RoyalBundle::isTrigerStartSet;

Own<TutorialProgress> Tutorial_RoyalBundle::tutorialId()
{
    return TutorialManager::Instance().Tutorial_RoyalBundle;
}

Tutorial_RoyalBundle::Tutorial_RoyalBundle()
    : TriggeredTutorial(tutorialId(), activeWorld())
{
    secureTriggerClear(*triggerHelper);
}

BuildBundleManager& Tutorial_RoyalBundle::manager()
{
    return BuildBundleManager::Instance();
}

Ref<MarketPopUp> Tutorial_RoyalBundle::popUp() const
{
    return marketRoute->connectedPopUp;
}

// ---- The trigger ----------------------------------------------------------------------------------------------------

void Tutorial_RoyalBundle::createTutorialTrigger()
{
    if (triggerHelper->isTriggerSet()) return;
    // At level 5 or above the button is taken over at once and no trigger is set. At level 4 the
    // subscription waits, and the change to 5 leads to startTutorial().
    if (checkConditions()) return startTutorial();

    *triggerHelper = initiateTrigger();
    if (const auto world = activeWorld())
        world->manager->getController<IExperienceController>()->currentLevel().subscribe(
            triggerHelper->triggerContext, [] { triggerFired(); });
}

bool Tutorial_RoyalBundle::checkConditions()
{
    const auto world = activeWorld();
    return world && world->manager->currentPlayerLevel() >= FIRST_LEVEL;
}

void Tutorial_RoyalBundle::triggerFired()
{
    if (!checkConditions()) return;
    // The free chest's tutorial waits for a tap on the same button. The first move after its end arms this one again.
    if (TutorialManager::Instance().TutorialFreeChest->currentStatus == TutorialCurrentStatus::Running)
        return triggerHelper->clear();
    startTutorial();
}

void Tutorial_RoyalBundle::startTutorial()
{
    const auto world = activeWorld();
    // The flag is read and set in one go, and only if there is a world. A second call finds it
    // true and returns; otherwise it would save the tutorial's own listener as the button's held
    // ones.
    if (!world || std::exchange(*isTrigerStartSet, true)) return;

    const auto button = world->marketButton();
    // Moves the button's own listeners aside, so the next tap starts the lesson instead of opening
    // the market. The handler puts them back first, because doing so after takeOver() would
    // overwrite whatever that did to the signal.
    const SignalVoid held = std::exchange(button->signalOnClick, {});
    button->signalOnClick.AddListener(button, [button, held] {
        button->signalOnClick = held;
        const auto tutorial = make<Tutorial_RoyalBundle>();
        takeOver(tutorial->context(), button); // A double tap would open the market on another tab.
        tutorial->runTutorial();
        onTriggerFired(*triggerHelper);
        *isTrigerStartSet = false;
    });
}

// ---- The way through the pop-ups ------------------------------------------------------------------------------------

template <class Route>
Task<decltype(Route::currentPopUp)> Tutorial_RoyalBundle::open(BuildBundleParams bundle, std::function<void()> onClosed)
{
    // The pop-up is read from the route only after initialisation. It may be null, so each caller
    // tests it before use.
    const auto route = Route::startRouteAndGet(scene, scene->manager, &manager(), onClosed, bundle);
    co_await inStep(route->onInitialized.task());
    co_return route->currentPopUp;
}

// A tutorial that gives up halfway leaves a pop-up that can be closed.
template <class Window>
void Tutorial_RoyalBundle::holdOpen(Ref<Window> window)
{
    window->canClose = false;
    window->tutorialPanel->object()->setActive(true);
    context()->registerSubscription([window] {
        if (window) window->canClose = true;
    });
}

Task<> Tutorial_RoyalBundle::performStepAction(int)
{
    if (!scene) co_return skipForLackOfScene();
    co_await secureOnMarketClick();
    if (popUp()) co_await waitOfferClick();
    // Reached also without a market or a royal card: the card's stage is then skipped or left
    // early, and the lesson goes on with the bundle window.
    co_await secureBuildBundleClick();

    const auto choice = co_await open<BundleChestChosenPopUpRoute>({});
    if (!choice || choice->chestsForChoose.empty()) co_return skip();
    co_await secureBuildBundleChooseClick(choice);
    // The rows were made anew for the second slot. Without any, no tap could complete the next
    // stage's wait.
    if (choice->chestsForChoose.empty()) co_return skip();
    co_await endSecondChooseChest(choice, co_await secureBuildBundleChooseSecondClick(choice));
}

Task<> Tutorial_RoyalBundle::secureOnMarketClick()
{
    co_await waitUntilPopUpsAreGone();
    marketRoute = MarketRoute::startRoute(
        {RefererCategory::RoyalBundle, {}}, ItemsTabs::Bundles, scene->inGameEventInfo(), {}, false);
    co_await inStep(marketRoute->onMarketInitialized.task());
}

Task<> Tutorial_RoyalBundle::waitOfferClick()
{
    // Comes before the search, so the market stays locked for the rest of the lesson even if no
    // royal card is found.
    lockMarket();
    const auto found = std::ranges::find_if(popUp()->instantiatedOffers, &isRoyalBundleRow);
    if (found == popUp()->instantiatedOffers.end()) co_return;
    const Ref<GGButton> button = (*found)->currentButton;

    marketRoute->autoClose = true;
    // Set by a tap, by a change of the tab or by the end of the step, so the wait below can't hang
    // on a card that is gone.
    const Completion<> tapped;
    button->signalOnClick.AddListener(stepContext(), [tapped] { tapped.set(); });
    stepContext()->registerSubscription([tapped] { tapped.set(); });
    // New stock replaces the card, and nobody could tap it any more.
    popUp()->currentTab.subscribe(stepContext(), [tapped] { tapped.set(); }, /* skipInitial */ true);

    // A mask inside the card would count as a part of it, and push the whole list out of sight.
    const auto overlay = common().getOverlayRoot(context())->object();
    co_await appendMask(stepContext(), overlay, button->object(), SINGLE_WINDOW, true);
    // The mask may wait up to about two seconds for the card to rest, and the button can vanish
    // meanwhile.
    if (button) appendArrow(stepContext(), button->object(), RIGHT_OF_BUTTON);
    showNextMessage(RoyalBundleMessages::OpenOnMarket);
    co_await inStep(tapped.task());
    resetStepContext();
}

Task<> Tutorial_RoyalBundle::secureBuildBundleClick()
{
    showNextMessage(RoyalBundleMessages::None);
    const auto bundle = co_await open<BuildBundleMainPopUpRoute>({});
    if (!bundle) co_return;
    holdOpen(bundle);
    takeOver(context(), bundle->slotsRowFirst->chestButton);
    takeOver(context(), bundle->slotsRowSecond->chestButton);
    takeOver(context(), bundle->chooseButton);
    // Listens before the mask is awaited, so a tap made while the window slides in counts too.
    const auto tapped = nextTap(stepContext(), bundle->chooseButton);

    const auto button = bundle->chooseButton->object();
    co_await appendMask(stepContext(), bundle->tutorialPanel->object(), button, SINGLE_WINDOW, true);
    appendArrow(stepContext(), button, RIGHT_OF_BUTTON);
    showNextMessage(RoyalBundleMessages::OpenChoosePopUp);
    co_await inStep(tapped);
    resetStepContext();
    showNextMessage(RoyalBundleMessages::None);
    bundle->hide();
}

void Tutorial_RoyalBundle::holdStill(Ref<ScrollView> list)
{
    // Only sideways movement stops. The reset after the first choice gives it back, so the list
    // can be scrolled for the second.
    list->movesX = false;
    stepContext()->registerSubscription([list] {
        if (list) list->movesX = true;
    });
}

Task<> Tutorial_RoyalBundle::secureBuildBundleChooseClick(Ref<BundleChestChosenPopUp> choice)
{
    holdOpen(choice);
    takeOver(context(), choice->confirmButton);
    takeOver(context(), choice->firstSlot.slot->chestButton);
    takeOver(context(), choice->secondSlot.slot->chestButton);
    // Held for the step only, since onSlotClick() replaces these rows; the three buttons above
    // stay taken over until the tutorial ends.
    for (const auto& row : choice->chestsForChoose) takeOver(stepContext(), row->chestButton);
    holdStill(choice->chestsScrollView); // The first chest stays under the arrow.
    const auto first = choice->chestsForChoose.front();
    const auto tapped = nextTap(stepContext(), first->chestButton);

    co_await appendMask(stepContext(), choice->tutorialPanel->object(), first->object(), SINGLE_WINDOW, true);
    appendArrow(stepContext(), first->object(), ON_CHEST);
    showNextMessage(RoyalBundleMessages::SelectFirstChest);
    co_await inStep(tapped);
    resetStepContext();
    // The tapped button was taken over, so the choice is made here by hand. It must precede
    // onSlotClick(), which turns to the second slot and replaces the rows.
    choice->onChestButtonClick(first->currentId);
    choice->onSlotClick(choice->secondSlot.id); // It makes the rows anew.
}

Task<int> Tutorial_RoyalBundle::secureBuildBundleChooseSecondClick(Ref<BundleChestChosenPopUp> choice)
{
    // Index 2 is the third row, the middle one of five. With two rows or fewer the stage goes on
    // without a mask. The mask hangs on context(), so it outlasts the reset and the pause after
    // the choice.
    constexpr size_t middleRow = 2;
    const auto rows = choice->chestsForChoose;
    if (rows.size() > middleRow)
        co_await appendMask(context(), choice->tutorialPanel->object(), rows[middleRow]->object(), WIDE_WINDOW, false);

    const Completion<int> chosen;
    for (const auto& row : rows) {
        row->chestButton->signalOnClick.AddListener(stepContext(), [chosen, id = row->currentId] { chosen.set(id); });
        appendArrow(stepContext(), row->object(), ON_CHEST);
    }
    // Releases the wait with 0 if the step ends before a tap.
    stepContext()->registerSubscription([chosen] { chosen.set(0); });
    showNextMessage(RoyalBundleMessages::SelectSecondChest);
    const int id = co_await inStep(chosen.task());
    resetStepContext();
    co_return id;
}

Task<> Tutorial_RoyalBundle::endSecondChooseChest(Ref<BundleChestChosenPopUp> choice, int id)
{
    choice->onChestButtonClick(id);
    co_await inStep(realDelay(PAUSE_AFTER_CHOICE));
    showNextMessage(RoyalBundleMessages::None);
    choice->hide();
    co_await showFinishedBundle(choice->getCurrentParams());
}

Task<> Tutorial_RoyalBundle::showFinishedBundle(BuildBundleParams bundle)
{
    // Owns the tutorial, because the pop-up can call it after the lesson has ended. The button
    // listeners below are tied to context(), so they capture a plain this.
    const std::function<void()> onClosed = [self = ownOf(*this)] { self->endWithBundle(true); };
    const auto finished = co_await open<BuildBundleMainPopUpRoute>(bundle, onClosed);
    if (!finished) co_return skip();

    setOverlayDepth(GameScene::NextDepth());
    addEndTutorialListener(finished->buyButton, true);
    addEndTutorialListener(finished->slotsRowFirst->chestButton, false);
    addEndTutorialListener(finished->slotsRowSecond->chestButton, false);
    // The coroutine returns here, but the step goes on until a button or the closing window calls
    // endWithBundle().
    showNextMessage(RoyalBundleMessages::ShowBuildedBundle);
}

void Tutorial_RoyalBundle::addEndTutorialListener(const Ref<GGButton>& button, bool refreshesMarket)
{
    button->signalOnClick.AddListener(context(), [this, refreshesMarket] { endWithBundle(refreshesMarket); });
}

// The bundle's flow calls this again after a purchase, when the tutorial has long ended.
void Tutorial_RoyalBundle::endWithBundle(bool refreshesMarket)
{
    if (refreshesMarket && popUp()) popUp()->refreshInstantiatedOffers();
    moveToNextStep();
}

// ---- Confining the player -------------------------------------------------------------------------------------------

// Until the lesson ends, the market can't be closed or scrolled, and none of its buttons does what it is there for. A
// quick second tap would open another window over the lesson.
void Tutorial_RoyalBundle::lockMarket()
{
    const auto market = popUp();
    const auto setUsable = [market](bool isUsable) {
        if (!market || !market->scrollViewCollider) return;
        market->canBeClosed = isUsable;
        market->scrollViewCollider->setEnabled(isUsable);
    };
    setUsable(false);
    context()->registerSubscription([setUsable] { setUsable(true); });

    for (const auto& button : {market->banknotesButton, market->ingredientsButton, market->chestButton,
             market->specialButton, market->bundlesButton, Ref<GGButton>(market->refreshButton)})
        takeOver(context(), button);
    lockCards();
    market->currentTab.subscribe(context(), [this] { forget(lockNewStock()); }, /* skipInitial */ true);
}

void Tutorial_RoyalBundle::lockCards()
{
    const auto& cards = popUp()->instantiatedOffers;
    // The first card marks the whole stock. For cards A and B the first call stores A and locks
    // both; a repeated announcement finds A again and returns; new stock led by C is locked anew.
    if (cards.empty() || std::exchange(firstLockedCard, cards.front()) == cards.front()) return;
    for (const auto& row : cards)
        for (const Ref<GGButton>& button : {Ref<GGButton>(row->currentButton), row->currentInfoButton})
            if (button) takeOver(context(), button);
}

// The market announces new stock just before it lays the cards out, and sometimes twice. It binds its button for more
// anew.
Task<> Tutorial_RoyalBundle::lockNewStock()
{
    co_await endOfFrame();
    if (isFinished() || !popUp()) co_return;
    popUp()->refreshButton->signalOnClick.RemoveAllListeners();
    lockCards();
}

// The mask only dims: taps pass through it.
Task<> Tutorial_RoyalBundle::appendMask(
    Context stage, Ref<SceneObject> maskParent, Ref<SceneObject> target, MaskSize size, bool awaitForInit)
{
    constexpr int belowMessages = -1;
    constexpr float fadeDelay = 0.5f, fadeSeconds = 0.5f;
    setOverlayDepth(GameScene::NextDepth());
    const auto maskOverlay = common().appendUIMask(stage, maskParent, true);
    maskOverlay->maskWidgetCollider->setEnabled(false);
    maskOverlay->setDepth(belowMessages);
    // The dimming starts after 0.5 seconds and is complete after 1, whether or not the target has
    // arrived.
    maskOverlay->smoothBlend(fadeDelay, fadeSeconds);

    if (awaitForInit) co_await waitUntilArrived(target);
    // The position is read after the wait, or the window would open at a place the target only
    // slid through. Mask and target may both be gone by now.
    if (maskOverlay && target) maskOverlay->setWidgetPositionAndSize(target->worldPosition(), size);
}

// The target slides in with its pop-up. One that never moves, or never rests, isn't waited for beyond the limit.
Task<> Tutorial_RoyalBundle::waitUntilArrived(Ref<SceneObject> target)
{
    constexpr double glanceMilliseconds = 50, limitMilliseconds = 2000;
    const Task<bool> limit = realDelay(limitMilliseconds);
    // Looks every 50 milliseconds and returns at the first rest after a movement: still, moving,
    // moving, still ends at the fourth look. A target that was at rest from the start uses up the
    // whole 2000 milliseconds, about 40 looks, as rest alone could mean that the slide hasn't
    // begun.
    for (bool hasMoved = false; target && !limit.done();) {
        const Vector3 before = target->worldPosition();
        co_await inStep(realDelay(glanceMilliseconds));
        const bool isMoving = target && target->worldPosition() != before;
        if (hasMoved && !isMoving) co_return;
        hasMoved |= isMoving;
    }
}

}
