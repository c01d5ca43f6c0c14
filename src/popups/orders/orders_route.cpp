#include "popups/orders/orders_route.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_orders_logic.h"
#include "board/model/merge_item.h"
#include "features/work/item_timer.h"
#include "features/work/speed_up_payment.h"
#include "popups/orders/ingredients_pop_up_route.h"
#include "popups/orders/orders_pop_up.h"
#include "popups/rv_operation/rv_operation_refresh_order_route.h"
#include "runtime/util/scope_exit.h"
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
    if (const auto world = as<MergeWorldSceneBase>(scene); world && world->manager && world->manager->isOpen()) {
        const auto route = make<OrdersRoute>(scene, world->manager, eventInfo);
        forget(route->showOrdersPopUp(content));
        co_await route->ended;
    }
    if (callback) callback();
}

void OrdersRoute::startRoute(
    Hero content, Ref<GameScene> scene, Own<InGameEventInfo> eventInfo, std::function<void()> callback)
{
    forget(startRouteAsync(content, scene, eventInfo, std::move(callback)));
}

// ---- The pop-up ---------------------------------------------------------------------------------------------------

// This coroutine keeps the route alive for as long as the pop-up may call it.
Task<> OrdersRoute::showOrdersPopUp(Hero content)
{
    const OrdersPopUp::Params args{
        .runner = gameRunner, .heroes = mergeOrdersLogic().getHeroes(), .currentObject = content};
    co_await OrdersPopUp::createPopUp(scene, args, [this](Ref<OrdersPopUp> opened) { onPopUpOpened(opened); });
    onClose();
}

void OrdersRoute::onPopUpOpened(Ref<OrdersPopUp> opened)
{
    popUp = opened;
    const auto connect = [this](Signal<Hero>& signal, Action action) {
        signal.AddListener(this, [this, action](const Hero& content) { forget(runAlone(action, content)); });
    };
    popUp->signalOnClose.AddListener(this, &OrdersRoute::onClose);
    connect(popUp->signalOnRefreshRecipeButtonClick, &OrdersRoute::refreshRecipe);
    connect(popUp->signalOnExecuteButtonClick, &OrdersRoute::onButtonClick);
    connect(popUp->signalOnSpeedUpFreeButtonClick, &OrdersRoute::onSpeedUpFreeClick);
    connect(popUp->signalOnSpeedUpButtonClick, &OrdersRoute::speedUp);
    popUp->onHowToGetItemSignal.AddListener(this, [this](const MergeItem* item) { showHowToGetItem(item); });

    mergeOrdersLogic().openedPopUp = popUp;
    mergeOrdersLogic().onOrdersOpen.Invoke();
}

void OrdersRoute::showHowToGetItem(const MergeItem* item)
{
    if (!canAct() || isBusy) return;
    popUp->hide();
    forget(popUp->showHowToGetItem(item, [self = Ref(this).own(), content = popUp->getCurrentContent()] {
        if (self->isBoardOpen()) forget(self->showOrdersPopUp(content));
    }));
}

bool OrdersRoute::isBoardOpen() const
{
    return gameRunner && gameRunner->isOpen();
}

bool OrdersRoute::canAct() const
{
    return isBoardOpen() && popUp && !popUp->hideStarted();
}

MergeOrdersLogic& OrdersRoute::mergeOrdersLogic() const
{
    return *gameRunner->mergeOrdersLogic;
}

// The buttons still take taps while the pop-up slides out, and while another one loads.
Task<> OrdersRoute::runAlone(Action action, Hero content)
{
    if (!canAct() || std::exchange(isBusy, true)) co_return;
    const ScopeExit done([this] { isBusy = false; });
    co_await (this->*action)(content);
}

// ---- Starting and collecting --------------------------------------------------------------------------------------

Task<> OrdersRoute::onButtonClick(Hero content)
{
    if (MergeOrdersLogic::orderIsEmpty(content))
        co_await execute(content);
    else if (MergeOrdersLogic::orderCompleted(content))
        co_await collect(content);
}

Task<> OrdersRoute::execute(Hero content)
{
    while (!mergeOrdersLogic().startOrderFulfillment(content)) {
        const bool hasBought = co_await IngredientsPopUpRoute::startRoute(content, gameRunner, scene);
        if (!canAct()) co_return;
        if (!hasBought) break;
    }
    if (ItemTimer::runs(*content)) mergeOrdersLogic().controller->updateOrdersStatus();
    popUp->updateCurrentObject(content);
}

Task<> OrdersRoute::collect(Hero content)
{
    const auto recipe = popUp->getCurrentRecipe();
    const bool movesCamera = !popUp->skipCameraFocus;
    popUp->waitForFinish = false;
    popUp->hide();
    if (movesCamera) co_await gameRunner->cameraLogic->focusCameraOnHero(content);

    // A tap on the hero may have collected the order while the camera was on its way.
    if (isBoardOpen() && MergeOrdersLogic::orderCompleted(content))
        mergeOrdersLogic().produceOrderRewards(content, recipe);
}

// ---- Finishing early ----------------------------------------------------------------------------------------------

Task<> OrdersRoute::onSpeedUpFreeClick(Hero content)
{
    if (MergeOrdersLogic::orderInProgress(content)) mergeOrdersLogic().prepareOrderItemToIssuanceResources(content);
    if (MergeOrdersLogic::orderCompleted(content)) co_await collect(content);
}

Task<> OrdersRoute::speedUp(Hero content)
{
    const std::optional<int> price = co_await SpeedUpPayment::agreeOnPrice(gameRunner, content);
    if (!price || !canAct() || !MergeOrdersLogic::orderInProgress(content)) co_return;

    SpeedUpPayment::pay(*content->item, *price);
    mergeOrdersLogic().prepareOrderItemToIssuanceResources(content);
    co_await collect(content);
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
    if (isBoardOpen()) processRefreshResult(result, content);
}

int OrdersRoute::getRefreshPriceForHero(const Hero& content)
{
    const std::vector<int> prices = MonetizationManager::Instance().policy().recipeRefreshCostCrystals;
    if (prices.empty()) return 0;
    const int timesBought = PurchasesHistoryManager::Instance().getInfo(refreshOfferId(*content)).timesBought;
    return prices[std::min(static_cast<size_t>(timesBought), prices.size() - 1)];
}

void OrdersRoute::processRefreshResult(OrderRefreshResult result, const Hero& content) const
{
    if (result == OrderRefreshResult::RefreshFailed) return;
    IOrdersController& orders = *mergeOrdersLogic().controller;
    orders.updateHero(content, gameRunner->mergeRules());
    orders.updateOrdersStatus();
    orders.onHeroChange().emit();
    if (result == OrderRefreshResult::RefreshCrystals)
        PurchasesHistoryManager::Instance().setBoughtTime(refreshOfferId(*content), BackendTime::BackendNow());
}

}
