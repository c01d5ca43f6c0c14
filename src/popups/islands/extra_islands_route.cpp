/*
 * Sells one extra island, for crystals or for real money. The island's cloud id is the key to its
 * name, style and price in IslandForSale. initButtons() fills the pop-up from there and binds a
 * single button, whose handler pays and passes the outcome to processResult(). Success finishes
 * the route, while a failed payment leaves the pop-up open for another try.
 */
#include "popups/islands/extra_islands_route.h"

#include "board/model/map_info.h"
#include "data/translations/translation.h"
#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/crystals_payment.h"
#include "popups/islands/island_for_sale.h"
#include "runtime/routes/call_after.h"
#include "services/analytics/analytics_manager.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/payments/payment_route.h"
#include "shop/payments/product_id.h"

namespace quarrytide {

namespace {
using IslandAction = AnalyticsManager::ExtraIslandAction;
}

TranslationKey ExtraIslandsRoute::getIslandName(const std::string& cloudId)
{
    return IslandForSale::of(cloudId).name;
}

ExtraIslandsPopUp::IslandStyle ExtraIslandsRoute::getIslandStyle(const std::string& cloudId)
{
    return IslandForSale::of(cloudId).style;
}

int ExtraIslandsRoute::getCrystalsPrice(const std::string& cloudId)
{
    const float dollars = IslandForSale::of(cloudId).dollarsInCrystals;
    // Zero means that the island has no price in crystals, and initButtons() then turns to real
    // money.
    return dollars > 0 ? CrystalsManager::getCrystalsPerDollars(dollars) : 0;
}

std::optional<PaymentProductId> ExtraIslandsRoute::getPaymentProduct(const std::string& cloudId)
{
    return IslandForSale::of(cloudId).product;
}

// ---- Opening --------------------------------------------------------------------------------------------------------

ExtraIslandsRoute::ExtraIslandsRoute(std::string islandAlias, std::string tableId, Own<InGameEventInfo> eventInfo)
    : islandAlias(std::move(islandAlias))
    , tableId(std::move(tableId))
    , referer(PurchaseReferer::createForTable(this->tableId))
    , eventInfo(std::move(eventInfo))
{
}

void ExtraIslandsRoute::startRoute(const TableCloudInfo& cloudInfo, Ref<GameScene> scene, std::string tableId,
    Own<InGameEventInfo> eventInfo, CallbackSuccess onPurchaseCompleted)
{
    // Nobody waits for the task. The caller hears of the end through onPurchaseCompleted alone.
    forget(startRouteAsync(cloudInfo, scene, std::move(tableId), std::move(eventInfo), std::move(onPurchaseCompleted)));
}

Task<> ExtraIslandsRoute::startRouteAsync(const TableCloudInfo& cloudInfo, Ref<GameScene> scene, std::string tableId,
    Own<InGameEventInfo> eventInfo, CallbackSuccess onPurchaseCompleted)
{
    // The cloud's id is copied into the route before this function returns. It isn't a coroutine
    // itself, so cloudInfo needn't outlive the call.
    const auto route = make<ExtraIslandsRoute>(cloudInfo.cloudId, std::move(tableId), std::move(eventInfo));
    return callAfter(route->openPopUp(scene), std::move(onPurchaseCompleted));
}

void ExtraIslandsRoute::initButtons()
{
    popUp->islandTitle->setText(Translation::_(getIslandName(islandAlias)));
    // Closing is logged as a cancellation. It is separate from the failure that processResult()
    // logs for a payment.
    popUp->signalOnClose.AddListener(
        this, [this] { AnalyticsManager::Instance().logExtraIslandAction(IslandAction::BuyOutCanceled, islandAlias); });
    popUp->islandStyles->setState(getIslandStyle(islandAlias));

    // Crystals come first: an island that has both a crystal price and a product is sold for
    // crystals only.
    if (const int price = getCrystalsPrice(islandAlias); price > 0) {
        popUp->buttonStyles->setState(ExtraIslandsPopUp::ButtonStyle::Crystals);
        popUp->crystalsButton->setCoinsQuantity(price);
        // Leaving here keeps the real-money handler unbound, so just the visible button can start
        // a payment.
        return onTap(popUp->crystalsButton->signalOnClick, &ExtraIslandsRoute::onCrystalsButtonClicked);
    }
    const auto product = getPaymentProduct(islandAlias);
    popUp->buttonStyles->setState(ExtraIslandsPopUp::ButtonStyle::RealMoney);
    popUp->realMoneyButton->setButtonText(ProductId::priceText(product ? product->productId : ""));
    onTap(popUp->realMoneyButton->signalOnClick, &ExtraIslandsRoute::onRealMoneyButtonCLicked);
}

// ---- Buying ---------------------------------------------------------------------------------------------------------

Task<> ExtraIslandsRoute::onCrystalsButtonClicked()
{
    // The price comes from the same function that filled the button. The benefit names both the
    // island and its table, since that is what the crystals pay for.
    const CrystalsPayment price{getCrystalsPrice(islandAlias), {referer.referer, islandAlias}, eventInfo,
        TransactionBenefit::extraIslandBenefit(islandAlias, tableId)};
    const bool isPaid = co_await CrystalsPayment::pay(price, stillOffered());
    // Only a crystal payment logs its success here. The real-money handler goes straight to
    // processResult().
    if (isPaid) AnalyticsManager::Instance().logExtraIslandAction(IslandAction::BuyOutFinishedCrystals, islandAlias);
    processResult(isPaid);
}

Task<> ExtraIslandsRoute::onRealMoneyButtonCLicked()
{
    const PaymentParams origin(referer.referer, islandAlias);
    const auto product = getPaymentProduct(islandAlias);
    // An island without a product still goes to the payment route, with parameters that carry only
    // the origin and the event.
    auto params = product ? PaymentRoute::Params(*product, origin, eventInfo) : PaymentRoute::Params(origin, eventInfo);
    // The payment's own success message is turned off for this purchase, and a success goes on
    // directly to finish(true).
    params.showSuccessConfirmation = false;
    // The payment route belongs to the scene that is active at the tap, which needn't be the one
    // the route was started with.
    processResult(co_await GameScene::activeScene()->paymentRoute().buy(params));
}

void ExtraIslandsRoute::processResult(bool isPaid)
{
    if (isPaid) return finish(true);
    // A failure counts only while the pop-up exists. If the player closed it during the payment,
    // the close listener has logged the cancellation, and no failure is added.
    if (popUp) AnalyticsManager::Instance().logExtraIslandAction(IslandAction::BuyOutFailed, islandAlias);
}

}
