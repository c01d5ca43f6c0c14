/*
 * Runs the pop-up that offers a new recipe and turns the player's way of paying into an
 * OrderRefreshResult. The route starts with RefreshFailed as its result, and each button's handler
 * waits for its payment or video and then finishes with the outcome. startRoute wraps the same
 * path for callers that want a callback instead of a task.
 */
#include "popups/rv_operation/rv_operation_refresh_order_route.h"

#include "economy/rewards/crystals_payment.h"
#include "runtime/routes/call_after.h"
#include "services/ads/rewarded_video_manager.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

RvOperationRefreshOrderRoute::RvOperationRefreshOrderRoute(Own<InGameEventInfo> eventInfo, int refreshPrice)
    : PopUpRoute(OrderRefreshResult::RefreshFailed)
    , eventInfo(eventInfo ? eventInfo : make<InGameEventInfo>())
    , refreshPriceCrystals(refreshPrice)
{
}

Task<OrderRefreshResult> RvOperationRefreshOrderRoute::ask(
    Params args, Ref<GameScene> scene, Own<InGameEventInfo> eventInfo, int refreshPrice)
{
    return make<RvOperationRefreshOrderRoute>(eventInfo, refreshPrice)->openPopUp(scene, std::move(args));
}

void RvOperationRefreshOrderRoute::startRoute(Params args, Ref<GameScene> scene, Own<InGameEventInfo> eventInfo,
    std::function<void(OrderRefreshResult)> callback, int refreshPrice)
{
    forget(callAfter(ask(std::move(args), scene, eventInfo, refreshPrice), std::move(callback)));
}

void RvOperationRefreshOrderRoute::initButtons()
{
    // The button shows the same field that crystalsClicked charges, so the price shown and the
    // price paid can't differ.
    popUp->crystalsButton->setCoinsQuantity(refreshPriceCrystals);
    onTap(popUp->onCrystalClick, &RvOperationRefreshOrderRoute::crystalsClicked);
    onTap(popUp->onAdClick, &RvOperationRefreshOrderRoute::adClicked);
}

Task<> RvOperationRefreshOrderRoute::crystalsClicked()
{
    const CrystalsPayment payment{
        refreshPriceCrystals, {RefererCategory::RefreshOrderRecipe, "refresh_hero_recipe_crystals"}, eventInfo};
    const bool isPaid = co_await CrystalsPayment::pay(payment, stillOffered());
    // A payment that doesn't go through also finishes the route, so the player gets no second try
    // in this pop-up.
    finish(isPaid ? OrderRefreshResult::RefreshCrystals : OrderRefreshResult::RefreshFailed);
}

Task<> RvOperationRefreshOrderRoute::adClicked()
{
    const auto referer = GameRewardedVideo::createReferer(VideoAdReferrer::RefreshOrderRecipe, eventInfo);
    const bool isWatched = co_await GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(referer);
    finish(isWatched ? OrderRefreshResult::RefreshRv : OrderRefreshResult::RefreshFailed);
}

}
