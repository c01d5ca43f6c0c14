/*
 * Draws one hero's order beside the strip of heroes, and the stock of ingredients on a second tab.
 * init connects the buttons, the timer and the controller, then passes the first hero to
 * updateCurrentObject, which hero changes, strip clicks and the end of the timer also go through.
 * That function refreshes the hero's cell, takes the current recipe and, unless the ingredients
 * are showing, lets updateHeroTab rebuild the tab. currentState, currentObject and currentRecipe
 * are the state these steps share. Clicks on the order's own buttons leave through signals that
 * carry the current hero.
 */
#include "popups/orders/orders_pop_up.h"

#include "board/controllers/i_experience_lock_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_orders_logic.h"
#include "board/model/items_list.h"
#include "board/model/merge_item.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/translations/translation.h"
#include "economy/records/orders_recipe.h"
#include "engine/ui/grid.h"
#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/table.h"
#include "features/work/item_timer.h"
#include "popups/item_help/how_to_get_item_pop_up.h"
#include "popups/item_help/how_to_get_item_route.h"
#include "popups/pieces/card_page.h"
#include "popups/pieces/hero_item.h"
#include "popups/pieces/ingredient_item.h"
#include "popups/pieces/required_item.h"
#include "popups/pieces/reward_item.h"
#include "services/ads/rewarded_video_manager.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/composition/world_icon_storage.h"
#include "world/iso/merge_table_camera_logic.h"

#include <algorithm>

namespace quarrytide {

Task<bool> OrdersPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<OrdersPopUp> callback)
{
    return show<OrdersPopUp>(parent, initThen(callback, params));
}

void OrdersPopUp::init(Params args)
{
    gameRunner = args.runner;
    ordersController = gameRunner->getController<IOrdersController>();
    heroes = std::move(args.heroes);
    // start and the ingredients' tab handle the two scroll views differently: this one keeps
    // automatic bounds off, the other turns them on.
    heroesScrollView->automaticBounds = false;
    connectButtons();
    timer->signalOnTimerUpdate.subscribe(context, [this] { onTimerUpdate(); });
    timer->signalOnTimeUp.subscribe(context, [this] { onTimerUp(); });
    ordersController->onHeroChange().subscribe(context, [this] { updateCurrentObject(currentObject); });

    // A hero named by the caller wins, and otherwise the first of the list is taken. With no hero
    // named and an empty list it stays null, and updateHeroTab then shows the None tab.
    currentObject = args.currentObject || heroes.empty() ? args.currentObject : heroes.front();
    updateCurrentObject(currentObject);
}

void OrdersPopUp::connectButtons()
{
    // The hero is read at the click and not when the button is connected, so the signal carries
    // whichever hero is shown by then. The signals are captured by reference and must be members
    // of this pop-up.
    const auto forward = [this](const Ref<CandyButton>& button, Signal<Hero>& signal) {
        button->signalOnClick.AddListener(this, [this, &signal] { signal.Invoke(currentObject); });
    };
    orderButton->signalOnClick.AddListener(this, &OrdersPopUp::onOrdersClick);
    ingredientButton->signalOnClick.AddListener(this, &OrdersPopUp::onIngredientsClick);
    forward(executeButton, signalOnExecuteButtonClick);
    forward(speedUpButton, signalOnSpeedUpButtonClick);
    forward(speedUpFreeButton, signalOnSpeedUpFreeButtonClick);
    forward(refreshRecipeVideoButton, signalOnRefreshRecipeButtonClick);
}

// The strip can be measured only now that it is alive. It begins where the selected hero is in sight.
void OrdersPopUp::start()
{
    // No hero of the strip was selected, so there is nothing to scroll to.
    if (!currentHeroButton) return;
    heroesTable->reposition();
    heroesScrollView->reset();
    const auto index = std::ranges::find(heroes, currentObject) - heroes.begin();
    // The hero's place in the strip from 0 to 1, with the hidden filler slots counted. The third
    // of 3 heroes gives 2 / 5 = 0.4 and the strip stays at its beginning, while the ninth of 11
    // gives 8 / 10 = 0.8 and it scrolls. The minimum of 6 slots also keeps the divisor at 5 or
    // more.
    const float share = static_cast<float>(index) / static_cast<float>(std::max(heroes.size(), MIN_HERO_SLOTS) - 1);
    if (share > 0.5f) heroesScrollView->setDragAmount({0, share});
    heroesScrollView->momentum = {0, -100};
}

bool OrdersPopUp::isBoardOpen() const
{
    return gameRunner && gameRunner->isOpen();
}

bool OrdersPopUp::showsHeroTab() const
{
    return currentState == OrdersTabs::Orders || currentState == OrdersTabs::OrdersWithRewardButton;
}

void OrdersPopUp::setTab(OrdersTabs tab)
{
    currentState = tab;
    tabsLayout->setState(tab);
    const bool isStockOnTop = tab == OrdersTabs::Ingredients;
    // Both panels always get different depths, with the selected tab's one above the other.
    heroesPanel->depth = myDepth + (isStockOnTop ? 1 : 2);
    ingredientScrollView->panel()->depth = myDepth + (isStockOnTop ? 2 : 1);
}

void OrdersPopUp::clearContainers()
{
    for (const auto& container : {ingredientTable->object(), rewardContainer->object(), heroesTable->object(),
             requiredProductContainer->object()})
        container->destroyChildren();
}

// ---- The hero's tab -----------------------------------------------------------------------------------------------

void OrdersPopUp::updateCurrentObject(Hero content)
{
    // Subscriptions and clicks can lead here late, so nothing is touched once the pop-up or the
    // board is gone.
    if (!exists() || !isBoardOpen()) return;
    // The refresh moves on an order whose time has come, and may call this function again.
    if (currentObject) gameRunner->triggerFeatureOnCellUpdated(gameRunner->getCell(currentObject));

    // Read after the refresh, so that an order which has just moved on shows its new recipe.
    const auto recipe = content ? ordersController->getCurrentRecipe(content) : nullptr;
    // Recipes are compared by content. While hero and recipe are the same, the recipe already held
    // is kept, along with a time set on it below.
    const bool isSameOrder = currentRecipe && currentObject->id == content->id && currentRecipe->equals(recipe);
    if (!isSameOrder) {
        currentObject = content;
        currentRecipe = recipe;
        const int64_t tutorialTime = gameRunner->mergeOrdersLogic->tutorialTime;
        // The tutorial's time replaces the recipe's own, and updateTimer shows it as long as the
        // order isn't running.
        if (recipe && tutorialTime != MergeOrdersLogic::NO_TUTORIAL_TIME) recipe->executionTime = tutorialTime;
    }
    // On the ingredients' tab the new hero and recipe are only remembered. onOrdersClick draws
    // them when the player comes back.
    if (currentState != OrdersTabs::Ingredients) updateHeroTab();
}

void OrdersPopUp::onOrdersClick()
{
    if (showsHeroTab()) return;
    // Leaving the Ingredients state first is what makes updateCurrentObject redraw the tab.
    currentState = OrdersTabs::None;
    updateCurrentObject(currentObject);
}

void OrdersPopUp::updateHeroTab()
{
    clearContainers();
    // The steps below read the recipe and the hero without testing them, so they can't run without
    // an order.
    if (!currentRecipe) return setTab(OrdersTabs::None);

    setOrdersLayout();
    updateButtons();
    updateHeroesRows();
    updateRequiredProducts();
    updateRewards();
    updateTimer();
    mainHero->picture = HeroPortraits::figure(currentObject->item->heroType);
    heroName->setText(Translation::_(currentObject->item->displayName));
    // Covers all heroes, so the mark on the tab can also speak for one that isn't shown.
    heroesStatus->setState(ordersController->getOrdersStatus(heroes));
}

void OrdersPopUp::setOrdersLayout()
{
    const auto locks = gameRunner->getController<IExperienceLockController>();
    // Without a lock controller the zone counts as locked, and the room for the refresh button
    // stays hidden.
    setTab(!locks || locks->isLocked(FogZone4ID) ? OrdersTabs::Orders : OrdersTabs::OrdersWithRewardButton);
}

void OrdersPopUp::updateButtons()
{
    using enum OrderStatus;
    if (MergeOrdersLogic::orderIsEmpty(currentObject)) {
        // The states serve here as keys of the button layout: UnSufficiently adds the video mark
        // to the refresh button, and WithQuantity shows the same widgets without it.
        buttonLayout->setState(GameRewardedVideo::Manager().isReadyToShow() ? UnSufficiently : WithQuantity);
        executeButton->setButtonText(Translation::_(execute_button_name));
    } else if (MergeOrdersLogic::orderIsRecharging(currentObject)) {
        buttonLayout->setState(InBlur);
    } else if (MergeOrdersLogic::orderInProgress(currentObject)) {
        buttonLayout->setState(InProgress);
        updateSpeedUpPrice();
    } else if (MergeOrdersLogic::orderCompleted(currentObject)) {
        buttonLayout->setState(Sufficiently);
        executeButton->setButtonText(Translation::_(collect_button_name));
    }
}

void OrdersPopUp::updateSpeedUpPrice()
{
    // The price is only asked for while the hero's timer runs. Otherwise the button keeps its last
    // amount.
    if (ItemTimer::runs(*currentObject))
        speedUpButton->setCoinsQuantity(gameRunner->mergeMechanics->getSpecialItemSpeedUpPrice(currentObject));
}

void OrdersPopUp::updateHeroesRows()
{
    const auto rows = heroesTable->object();
    const IconStorage& avatars = gameRunner->worldIconStorage->heroesAvatarStorage;
    for (const Hero& hero : heroes) {
        const auto item = HeroItem::instantiateHeroItem(rows, avatars.getIcon(hero->item->groupId),
            ordersController->getHeroStatus(hero), [this, hero] { updateCurrentObject(hero); });
        if (hero == currentObject) currentHeroButton = item->object();
    }
    // Hidden items fill the strip up to its minimum: 4 heroes get 2 fillers, and 6 or more get
    // none.
    for (size_t slot = heroes.size(); slot < MIN_HERO_SLOTS; ++slot) HeroItem::instantiateHeroItemHidden(rows);
    if (currentHeroButton) currentHeroButton->setLocalScale({IncreaseScale, IncreaseScale, 1});
    heroesTable->reposition();
    heroesScrollView->dragColliders(rows);
}

void OrdersPopUp::updateRequiredProducts()
{
    if (!currentRecipe || !ordersController) return;
    // This can also be called from outside, without clearContainers before it, so it removes its
    // own old rows.
    requiredProductContainer->object()->destroyChildren();
    // The amounts are marked as needed only before the order starts. Later the rows take the
    // InBlur look.
    const bool isOpenOrder = MergeOrdersLogic::orderIsEmpty(currentObject);
    for (const MergeItemQuantity& ingredient : currentRecipe->ingredients) {
        const auto row = requiredItem.instantiate<RequiredItem>(requiredProductContainer->object());
        row->init(ingredient, ordersController->getIngredientCount(ingredient.item()),
            isOpenOrder ? OrderStatus::WithQuantity : OrderStatus::InBlur);
        row->onHowToGetClick.AddListener(this, [this](const MergeItem* item) { showHowToGetInfo(item); });
    }
    requiredProductContainer->reposition();
}

void OrdersPopUp::updateRewards()
{
    // A resting hero has no order on show, and clearContainers has already emptied the row.
    if (MergeOrdersLogic::orderIsRecharging(currentObject)) return;
    for (const ProducedFixedItem& reward : currentRecipe->rewards->fixedItems)
        rewardItem.instantiate<RewardItem>(rewardContainer->object())
            ->init(*ItemListBuilder::getItem(reward.groupId, reward.level));
    rewardContainer->reposition();
}

OrderStatus OrdersPopUp::getProductStatus(const Own<OrdersRecipe>& recipe) const
{
    return ordersController->getProductStatus(currentObject, recipe);
}

Task<> OrdersPopUp::showHowToGetItem(const MergeItem* item, std::function<void()> callback)
{
    const std::vector<MergePoint> places = gameRunner->tableController->getItemLocations(item);
    // The first location is enough to point at. An item that isn't on the board, or whose cell has
    // no content, goes to the explanation instead, and only that path uses the callback.
    const auto content = places.empty() ? nullptr : contentOf(gameRunner->getCell(places.front()));
    if (!content) co_return HowToGetItemRoute::startRoute(gameRunner, GameScene::activeScene(), item, callback);

    co_await gameRunner->cameraLogic->focusCameraOnHero(content);
    // The board may have closed while the camera moved.
    if (isBoardOpen()) HowToGetItemPopUp::showArrow(gameRunner, content);
}

// ---- The countdown ------------------------------------------------------------------------------------------------

void OrdersPopUp::updateTimer()
{
    // The old countdown ends first, since the timer may still be running for the hero shown
    // before.
    timer->stopTimer();
    if (ItemTimer::runs(*currentObject))
        timer->startTimer(currentObject->lastItemRespawn, TimeFormatType::FullDigits);
    else
        timer->showTime(currentRecipe->executionTime, TimeFormatType::FullDigits);
}

void OrdersPopUp::onTimerUpdate()
{
    // The timer goes on ticking behind the ingredients' tab, where the order's buttons must not be
    // touched.
    if (!showsHeroTab() || !isBoardOpen()) return;
    if (!MergeOrdersLogic::orderInProgress(currentObject) || !ItemTimer::runs(*currentObject)) return;
    // Each tick renews the price until the rest of the time is free. Then the free button takes
    // over. A redraw through updateButtons sets InProgress again, and the next tick switches back.
    if (!ItemTimer::isFreeToFinish(*currentObject)) return updateSpeedUpPrice();
    buttonLayout->setState(OrderStatus::CompleteNowFree);
    speedUpFreeButton->setButtonText(Translation::_(free_button_name));
}

void OrdersPopUp::onTimerUp()
{
    // The refresh in updateCurrentObject is what moves the order on. On the other tab this waits
    // until the player returns to the orders.
    if (showsHeroTab()) updateCurrentObject(currentObject);
}

// ---- The ingredients' tab -----------------------------------------------------------------------------------------

void OrdersPopUp::onIngredientsClick()
{
    if (currentState == OrdersTabs::Ingredients || !isBoardOpen()) return;
    // The hero's rows are removed too, and updateHeroTab builds them anew later.
    clearContainers();
    setTab(OrdersTabs::Ingredients);
    updateIngredientsRows();
}

void OrdersPopUp::updateIngredientsRows()
{
    const IOrdersController::Stock& stock = ordersController->getIngredients();
    for (const MergeItemQuantity& ingredient : stock)
        ingredientItem.instantiate<IngredientItem>(ingredientTable->object())
            ->init(ingredient, OrderStatus::WithQuantity, {});
    emptyStockNote->setActive(stock.empty());

    // Automatic bounds are on while the cards are arranged, so that the bounds read below belong
    // to the new rows.
    ingredientScrollView->automaticBounds = true;
    CardPage{{ingredientScrollView, ingredientTable}, 4, 1.45f, 2.2f}.arrange();
    const Rect rows = ingredientScrollView->bounds();
    // Only the lower edge moves. With y at -1000 and a height of 1000, the bottom becomes -1030
    // and the height 1030, so the upper edge stays at 0 and a margin of 30 follows the last row.
    const float bottom = rows.y * minBoundFraction;
    ingredientScrollView->setBounds({rows.x, bottom, rows.width, rows.y + rows.height - bottom});
}

}
