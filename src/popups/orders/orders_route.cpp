/*
 * Runs the orders pop-up over an open board. startRouteAsync shows the pop-up, initButtons ties
 * its signals to the handlers, and these change orders through the board's MergeOrdersLogic.
 * Handlers that wait for another pop-up, a price or the camera check the state again afterwards,
 * because the board or the pop-up may have closed and the order may have moved on. Finished orders
 * go through collect, which hides the pop-up and leaves the rewards to a task of its own.
 */
#include "popups/orders/orders_route.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_orders_logic.h"
#include "board/model/merge_item.h"
#include "features/work/item_timer.h"
#include "features/work/speed_up_payment.h"
#include "popups/orders/ingredients_pop_up_route.h"
#include "popups/rv_operation/rv_operation_refresh_order_route.h"
#include "services/ads/rewarded_video_manager.h"
#include "shop/market/purchases_history_manager.h"
#include "shop/monetization/monetization_manager.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/merge_table_camera_logic.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace quarrytide {

namespace {
// An item that serializes to "x" gives "refresh_x". The price lookup and the purchase record must
// build the same id, or the count is lost.
std::string refreshOfferId(const MergeCellContent& hero)
{
    return fmt::format(OrdersRoute::HERO_REFRESH_RECIPE_ID, hero.item->serializeId());
}
}

OrdersRoute::OrdersRoute(Ref<GameScene> scene, Ref<MergeGameRunner> gameRunner, Own<InGameEventInfo> eventInfo)
    : scene(scene)
    , gameRunner(gameRunner)
    , eventInfo(eventInfo ? eventInfo : make<InGameEventInfo>())
{
}

Task<> OrdersRoute::startRouteAsync(
    Hero content, Ref<GameScene> scene, Own<InGameEventInfo> eventInfo, std::function<void()> callback)
{
    if (const auto world = as<MergeWorldSceneBase>(scene); world && world->manager && world->manager->isOpen())
        co_await make<OrdersRoute>(scene, world->manager, eventInfo)->showOrdersPopUp(content);
    if (callback) callback();
}

void OrdersRoute::startRoute(
    Hero content, Ref<GameScene> scene, Own<InGameEventInfo> eventInfo, std::function<void()> callback)
{
    forget(startRouteAsync(content, scene, eventInfo, std::move(callback)));
}

// ---- The pop-up ---------------------------------------------------------------------------------------------------

Task<std::monostate> OrdersRoute::showOrdersPopUp(Hero content)
{
    return openPopUp(scene,
        OrdersPopUp::Params{
            .runner = gameRunner, .heroes = mergeOrdersLogic().getHeroes(), .currentObject = std::move(content)});
}

void OrdersRoute::initButtons()
{
    onTap(popUp->signalOnRefreshRecipeButtonClick, &OrdersRoute::refreshRecipe);
    onTap(popUp->signalOnExecuteButtonClick, &OrdersRoute::onButtonClick);
    onTap(popUp->signalOnSpeedUpFreeButtonClick, &OrdersRoute::onSpeedUpFreeClick);
    onTap(popUp->signalOnSpeedUpButtonClick, &OrdersRoute::speedUp);
    onTap(popUp->onHowToGetItemSignal, &OrdersRoute::showHowToGetItem);

    // The pop-up is stored before the event goes out, so a listener of onOrdersOpen already finds
    // it in openedPopUp.
    mergeOrdersLogic().openedPopUp = popUp;
    mergeOrdersLogic().onOrdersOpen.Invoke();
}

Task<> OrdersRoute::showHowToGetItem(const MergeItem* item)
{
    popUp->hide();
    // The callback owns the route and so keeps it alive until the orders can open again at the
    // same hero. The board may have closed by then, hence the test.
    forget(popUp->showHowToGetItem(item, [self = Ref(this).own(), content = popUp->getCurrentContent()] {
        if (self->isBoardOpen()) forget(self->showOrdersPopUp(content));
    }));
    co_return;
}

bool OrdersRoute::isBoardOpen() const
{
    return gameRunner && gameRunner->isOpen();
}

// Needs a live gameRunner, so after a wait check isBoardOpen or isOffered first.
MergeOrdersLogic& OrdersRoute::mergeOrdersLogic() const
{
    return *gameRunner->mergeOrdersLogic;
}

// ---- Starting and collecting --------------------------------------------------------------------------------------

Task<> OrdersRoute::onButtonClick(Hero content)
{
    if (MergeOrdersLogic::orderIsEmpty(content))
        co_await execute(content);
    else if (MergeOrdersLogic::orderCompleted(content))
        collect(content);
}

Task<> OrdersRoute::execute(Hero content)
{
    // Each failed start sends the player to the ingredients pop-up, and a purchase there leads to
    // another try. Buying nothing leaves the loop with the order not started, but the pop-up is
    // still updated below.
    while (!mergeOrdersLogic().startOrderFulfillment(content)) {
        const bool hasBought = co_await IngredientsPopUpRoute::startRoute(content, gameRunner, scene);
        if (!isOffered()) co_return;
        if (!hasBought) break;
    }
    if (ItemTimer::runs(*content)) mergeOrdersLogic().controller->updateOrdersStatus();
    popUp->updateCurrentObject(content);
}

void OrdersRoute::collect(const Hero& content)
{
    // What the rewards need is read from the pop-up before it hides. produceRewards takes the hero
    // and the recipe by value, so its unawaited task doesn't hang on the caller's reference.
    const auto recipe = popUp->getCurrentRecipe();
    const bool movesCamera = !popUp->skipCameraFocus;
    popUp->waitForFinish = false;
    popUp->hide();
    forget(produceRewards(content, recipe, movesCamera));
}

// The camera waits for the queue of flows, and so for the end of this one.
Task<> OrdersRoute::produceRewards(Hero content, Own<OrdersRecipe> recipe, bool movesCamera)
{
    if (movesCamera) co_await gameRunner->cameraLogic->focusCameraOnHero(content);

    // A tap on the hero may have collected the order while the camera was on its way.
    if (isBoardOpen() && MergeOrdersLogic::orderCompleted(content))
        mergeOrdersLogic().produceOrderRewards(content, recipe);
}

// ---- Finishing early ----------------------------------------------------------------------------------------------

Task<> OrdersRoute::onSpeedUpFreeClick(Hero content)
{
    // The tests run in turn, not as alternatives: the second collects an order that the first has
    // just finished, and also one that completed by itself before the tap.
    if (MergeOrdersLogic::orderInProgress(content)) mergeOrdersLogic().prepareOrderItemToIssuanceResources(content);
    if (MergeOrdersLogic::orderCompleted(content)) collect(content);
    co_return;
}

Task<> OrdersRoute::speedUp(Hero content)
{
    const std::optional<int> price = co_await SpeedUpPayment::agreeOnPrice(gameRunner, content);
    // Time has passed while the player decided. Without a price, with the pop-up closed or with
    // the order no longer in progress, nothing is paid.
    if (!price || !isOffered() || !MergeOrdersLogic::orderInProgress(content)) co_return;

    SpeedUpPayment::pay(*content->item, *price);
    mergeOrdersLogic().prepareOrderItemToIssuanceResources(content);
    collect(content);
}

// ---- Another recipe -----------------------------------------------------------------------------------------------

Task<> OrdersRoute::refreshRecipe(Hero content)
{
    using enum RvOperationPopUpStyles;
    const RvOperationPopUp::Params choice{
        .style = GameRewardedVideo::Manager().isReadyToShow() ? CrystalsAndAd : OnlyCrystalsButton,
        .popUpTitle = MergeOrdersLogic::rvOperationTitle(),
        .infoText = MergeOrdersLogic::rvOperationInfo()};
    const OrderRefreshResult result =
        co_await RvOperationRefreshOrderRoute::ask(choice, scene, eventInfo, getRefreshPriceForHero(content));
    // This asks for the board but not for the pop-up, so a granted refresh takes effect even if
    // the orders have been closed meanwhile.
    if (isBoardOpen()) processRefreshResult(result, content);
}

int OrdersRoute::getRefreshPriceForHero(const Hero& content)
{
    const std::vector<int> prices = MonetizationManager::Instance().policy().recipeRefreshCostCrystals;
    // An empty list makes the refresh free. It must be caught here, as size() - 1 would wrap round
    // below.
    if (prices.empty()) return 0;
    const int timesBought = PurchasesHistoryManager::Instance().getInfo(refreshOfferId(*content)).timesBought;
    // Earlier purchases pick the price, and the last price holds from there on. With prices 10, 20
    // and 30, no purchase gives 10, two give 30, and five are cut to index 2 and give 30 too.
    return prices[std::min(static_cast<size_t>(timesBought), prices.size() - 1)];
}

void OrdersRoute::processRefreshResult(OrderRefreshResult result, const Hero& content) const
{
    if (result == OrderRefreshResult::RefreshFailed) return;
    IOrdersController& orders = *mergeOrdersLogic().controller;
    orders.updateHero(content, gameRunner->mergeRules());
    orders.updateOrdersStatus();
    orders.onHeroChange().emit();
    // A refresh got without crystals stays out of the history, so it doesn't raise the next price.
    if (result == OrderRefreshResult::RefreshCrystals)
        PurchasesHistoryManager::Instance().setBoughtTime(refreshOfferId(*content), BackendTime::BackendNow());
}

}
