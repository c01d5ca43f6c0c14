/*
 * Answers questions about what the current player has paid so far, straight from the transactions
 * in the player's core data. The payment queries work on a view of that list and recompute each
 * time, so no totals are stored that could grow stale. Without a player the view is empty, and the
 * answers fall back to zero, false or an unknown date. Price questions compare amounts, not
 * product ids.
 */
#include "backend/config/remote_config.h"
#include "backend/player/api.h"
#include "shop/payments/payments_manager.h"
#include "shop/payments/product_id.h"

namespace quarrytide {

namespace {
using Payments = std::span<const PaymentBriefInfo>;

constexpr size_t paymentsInAverage = 5;

// The view points into the player's own list, so use it at once and don't keep it.
Payments allPayments() // Oldest first.
{
    const auto& player = Api::Instance().currentPlayer();
    return player ? Payments(player->coreData->transactions) : Payments();
}

// `last` must not be asked for more than there is, hence the minimum: with 3 payments, a count of
// 5 gives all 3.
Payments lastPayments(size_t count)
{
    const Payments all = allPayments();
    return all.last(std::min(count, all.size()));
}

int dollarsOf(Payments payments)
{
    int sum = 0;
    for (const PaymentBriefInfo& payment : payments) sum += payment.dollarPrice;
    return sum;
}

bool costs(const std::string& productId, const InAppPrice& price)
{
    const auto own = ProductId::priceById(productId);
    return own && own->hasSameAmount(price);
}
}

int PaymentsManager::communityBuildingsMultiplier()
{
    return RemoteConfig::getInt("communityBuildings", "speedUpMultiplier", 14);
}

int PaymentsManager::getTotalCheck() const
{
    return dollarsOf(allPayments());
}

// A count of zero or less means the whole history.
int PaymentsManager::getHighestCheck(int lastTransactionsOnly) const
{
    const Payments payments =
        lastTransactionsOnly > 0 ? lastPayments(static_cast<size_t>(lastTransactionsOnly)) : allPayments();
    return payments.empty() ? 0 : std::ranges::max(payments, {}, &PaymentBriefInfo::dollarPrice).dollarPrice;
}

// Divides by the number of payments found, not by 5: prices of 2, 5 and 8 give 15 / 3 = 5.
float PaymentsManager::getAverageCheck() const
{
    const Payments payments = lastPayments(paymentsInAverage);
    return payments.empty() ? 0 : static_cast<float>(dollarsOf(payments)) / static_cast<float>(payments.size());
}

BackendTime PaymentsManager::getLastPaymentDate() const
{
    const Payments payments = allPayments();
    return payments.empty() ? BackendTime::Unknown : payments.back().paymentDate;
}

// Zero can also mean that the time isn't valid yet.
int PaymentsManager::getTransactionsCount() const
{
    return BackendTime::isTimeValid() ? static_cast<int>(allPayments().size()) : 0;
}

bool PaymentsManager::isPriceOnCheck(const InAppPrice& price) const
{
    return std::ranges::any_of(
        allPayments(), [&](const PaymentBriefInfo& payment) { return costs(payment.gameProductId, price); });
}

bool PaymentsManager::isPriceOnCheck(const std::string& productId) const
{
    const auto price = ProductId::priceById(productId);
    return price && isPriceOnCheck(*price);
}

bool PaymentsManager::hasPlayerTooCheapPrice(const std::string& productId) const
{
    const auto price = ProductId::priceById(productId);
    return price && isPriceOnCheck(*price)
        && std::ranges::any_of(toCheapPriceGlobalList, [&](const char* cheapId) { return costs(cheapId, *price); });
}

}
