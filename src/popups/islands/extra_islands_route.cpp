#include "popups/islands/extra_islands_route.h"

#include "board/model/map_info.h"
#include "data/translations/translation.h"
#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/ensure_enough_crystals_route.h"
#include "popups/islands/island_for_sale.h"
#include "runtime/util/scope_exit.h"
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
    return dollars > 0 ? CrystalsManager::getCrystalsPerDollars(dollars) : 0;
}

std::optional<PaymentProductId> ExtraIslandsRoute::getPaymentProduct(const std::string& cloudId)
{
    return IslandForSale::of(cloudId).product;
}

// ---- Opening --------------------------------------------------------------------------------------------------------

ExtraIslandsRoute::ExtraIslandsRoute(
    std::string islandAlias, std::string tableId, Own<InGameEventInfo> eventInfo, CallbackSuccess onPurchaseSuccessful)
    : islandAlias(std::move(islandAlias))
    , tableId(std::move(tableId))
    , referer(PurchaseReferer::createForTable(this->tableId))
    , eventInfo(std::move(eventInfo))
    , onPurchaseSuccessful(std::move(onPurchaseSuccessful))
{
}

void ExtraIslandsRoute::startRoute(const TableCloudInfo& cloudInfo, Ref<GameScene> scene, std::string tableId,
    Own<InGameEventInfo> eventInfo, CallbackSuccess onPurchaseCompleted)
{
    forget(startRouteAsync(cloudInfo, scene, std::move(tableId), std::move(eventInfo), std::move(onPurchaseCompleted)));
}

Task<> ExtraIslandsRoute::startRouteAsync(const TableCloudInfo& cloudInfo, Ref<GameScene> scene, std::string tableId,
    Own<InGameEventInfo> eventInfo, CallbackSuccess onPurchaseCompleted)
{
    const auto route = make<ExtraIslandsRoute>(
        cloudInfo.cloudId, std::move(tableId), std::move(eventInfo), std::move(onPurchaseCompleted));
    return route->showPopUp(scene);
}

Task<> ExtraIslandsRoute::showPopUp(Ref<GameScene> scene)
{
    co_await ExtraIslandsPopUp::createPopUp(scene, [this](Ref<ExtraIslandsPopUp> opened) { fill(opened); });
    report(false);
}

void ExtraIslandsRoute::fill(Ref<ExtraIslandsPopUp> opened)
{
    popUp = opened;
    popUp->islandTitle->setText(Translation::_(getIslandName(islandAlias)));
    popUp->signalOnClose.AddListener(this, &ExtraIslandsRoute::onClose);
    popUp->islandStyles->setState(getIslandStyle(islandAlias));

    if (const int price = getCrystalsPrice(islandAlias); price > 0) {
        popUp->buttonStyles->setState(ExtraIslandsPopUp::ButtonStyle::Crystals);
        popUp->crystalsButton->setCoinsQuantity(price);
        popUp->crystalsButton->signalOnClick.AddListener(
            this, [this] { forget(buy(&ExtraIslandsRoute::onCrystalsButtonClicked)); });
        return;
    }
    const auto product = getPaymentProduct(islandAlias);
    popUp->buttonStyles->setState(ExtraIslandsPopUp::ButtonStyle::RealMoney);
    popUp->realMoneyButton->setButtonText(ProductId::priceText(product ? product->productId : ""));
    popUp->realMoneyButton->signalOnClick.AddListener(
        this, [this] { forget(buy(&ExtraIslandsRoute::onRealMoneyButtonCLicked)); });
}

// ---- Buying ---------------------------------------------------------------------------------------------------------

// The buttons still take taps during a purchase and while the pop-up slides out.
Task<> ExtraIslandsRoute::buy(Payment pay)
{
    if (popUp->hideStarted() || std::exchange(isBuying, true)) co_return;
    const ScopeExit done([this] { isBuying = false; });
    const bool isPaid = co_await (this->*pay)();
    if (popUp) processResult(isPaid);
}

Task<bool> ExtraIslandsRoute::onCrystalsButtonClicked()
{
    const int price = getCrystalsPrice(islandAlias);
    const bool hasEnough =
        co_await EnsureEnoughCrystalsRoute::ensureEnoughInStore(price, {referer.referer, islandAlias}, eventInfo);
    if (!hasEnough || !popUp || popUp->hideStarted()) co_return false;

    const auto prize = TransactionBenefit::extraIslandBenefit(islandAlias, tableId);
    CrystalsManager::Instance().subtractCrystals(islandAlias, price, referer.referer, &prize, eventInfo);
    AnalyticsManager::Instance().logExtraIslandAction(IslandAction::BuyOutFinishedCrystals, islandAlias);
    co_return true;
}

Task<bool> ExtraIslandsRoute::onRealMoneyButtonCLicked()
{
    const PaymentParams origin(referer.referer, islandAlias);
    const auto product = getPaymentProduct(islandAlias);
    auto params = product ? PaymentRoute::Params(*product, origin, eventInfo) : PaymentRoute::Params(origin, eventInfo);
    params.showSuccessConfirmation = false;
    return GameScene::activeScene()->paymentRoute().buy(params);
}

void ExtraIslandsRoute::processResult(bool result)
{
    if (!result) return AnalyticsManager::Instance().logExtraIslandAction(IslandAction::BuyOutFailed, islandAlias);
    popUp->hide();
    report(true);
}

void ExtraIslandsRoute::onClose()
{
    report(false);
    AnalyticsManager::Instance().logExtraIslandAction(IslandAction::BuyOutCanceled, islandAlias);
}

void ExtraIslandsRoute::report(bool result)
{
    if (const auto callback = std::exchange(onPurchaseSuccessful, nullptr)) callback(result);
}

}
