#include "popups/rv_operation/rv_operation_refresh_order_route.h"

#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/ensure_enough_crystals_route.h"
#include "runtime/routes/call_after.h"
#include "services/ads/rewarded_video_manager.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

RvOperationRefreshOrderRoute::RvOperationRefreshOrderRoute(Own<InGameEventInfo> eventInfo, int refreshPrice)
    : eventInfo(eventInfo ? eventInfo : make<InGameEventInfo>())
    , refreshPriceCrystals(refreshPrice)
{
}

Task<OrderRefreshResult> RvOperationRefreshOrderRoute::ask(
    Params args, Ref<GameScene> scene, Own<InGameEventInfo> eventInfo, int refreshPrice)
{
    const auto route = make<RvOperationRefreshOrderRoute>(eventInfo, refreshPrice);
    return route->openPopUp(scene, OrderRefreshResult::RefreshFailed, [route, args] { route->fillPopUp(args); });
}

void RvOperationRefreshOrderRoute::startRoute(Params args, Ref<GameScene> scene, Own<InGameEventInfo> eventInfo,
    std::function<void(OrderRefreshResult)> callback, int refreshPrice)
{
    forget(callAfter(ask(std::move(args), scene, eventInfo, refreshPrice), std::move(callback)));
}

void RvOperationRefreshOrderRoute::fillPopUp(const Params& args)
{
    popUp->init(args);
    popUp->crystalsButton->setCoinsQuantity(refreshPriceCrystals);
    popUp->onCrystalClick.AddListener(this, [this] { forget(crystalsClicked()); });
    popUp->onAdClick.AddListener(this, [this] { forget(adClicked()); });
}

Task<> RvOperationRefreshOrderRoute::crystalsClicked()
{
    if (!choose()) co_return;

    const PurchaseReferer referer{RefererCategory::RefreshOrderRecipe, "refresh_hero_recipe_crystals"};
    const bool canPay =
        co_await EnsureEnoughCrystalsRoute::ensureEnoughInStore(refreshPriceCrystals, referer, eventInfo);
    if (!canPay || !isOpen()) co_return finish(OrderRefreshResult::RefreshFailed);

    CrystalsManager::Instance().subtractCrystals(
        referer.refererId, refreshPriceCrystals, referer.referer, nullptr, eventInfo);
    finish(OrderRefreshResult::RefreshCrystals);
}

Task<> RvOperationRefreshOrderRoute::adClicked()
{
    if (!choose()) co_return;

    const auto referer = GameRewardedVideo::createReferer(VideoAdReferrer::RefreshOrderRecipe, eventInfo);
    const bool isWatched = co_await GameRewardedVideo::Viewer().showVideoAndLoadNextRoute(referer);
    finish(isWatched ? OrderRefreshResult::RefreshRv : OrderRefreshResult::RefreshFailed);
}

void RvOperationRefreshOrderRoute::finish(OrderRefreshResult result)
{
    report(result);
    hidePopUp();
}

}
