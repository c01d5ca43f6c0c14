/*
 * Takes a purchase from the game's request to the listener's answer, with StoreLedger as the
 * memory between runs. initialize() builds the products and lets start() announce the store a
 * frame later. buy() hands over to sell(), which writes the sale to the ledger, makes a first
 * attempt to report it and then tells the listener. The receipts in the products are only a view
 * of the ledger, so readReceipts() has to run again after a sale is added or confirmed.
 */
#include "engine/device/store.h"

#include "engine/core/clock.h"
#include "engine/core/random.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr double reportInterval = 5000; // In milliseconds.
}

// ---- Starting -----------------------------------------------------------------------------------------------------

void Store::initialize(std::map<std::string, StoreOffer> offers, Ref<StoreListener> newListener)
{
    note("initialize");
    listener = newListener;
    // Each start makes new product objects. Those that the game still holds from an earlier one
    // are no longer updated by readReceipts().
    products.clear();
    for (const auto& [id, offer] : offers) {
        StoreProduct product{offer, id};
        if (const auto local = prices.find(id); local != prices.end()) {
            product.price = local->second.amount;
            product.currency = local->second.currency;
        }
        products.emplace(id, make<StoreProduct>(std::move(product)));
    }
    readReceipts();
    forget(start());
}

Task<> Store::start()
{
    // Taken before the first wait, so a purchase made meanwhile isn't in it: sell() tells of that
    // one itself.
    const auto earlierSales = StoreLedger::sales();
    co_await nextFrame();
    if (!listener) co_return;
    if (fails) {
        listener->onStoreInitializeFailed(*fails, "");
        co_return;
    }
    listener->onStoreInitialized(*this);

    co_await nextFrame();
    if (!co_await reportSales()) forget(reportUntilAnswered());
    for (const StoreSale& sale : earlierSales) {
        const auto held = product(sale.productId);
        // The list may be out of date by now, so the product's present receipt and transaction
        // decide as well.
        if (!sale.isConfirmed && held && !held->receipt.empty() && held->transactionId == sale.transactionId)
            tell(held);
    }
}

// While the machine's clock shows a time before the purchase, a subscription would seem to run until the clock gets
// there. So it ends earlier then. Once the clock shows a later time, its first end holds again.
void Store::fitSubscriptionsToClock() const
{
    for (const StoreSale& sale : StoreLedger::sales()) {
        const auto bought = product(sale.productId);
        if (!bought) continue;
        // Example with a period of 1000 and a first end of 6000: at a clock of 2000 the latest end
        // is 3000, so the sale ends at 3000. At 2500 the minimum keeps 3000, so the end doesn't
        // move along with the clock. At 5200 the latest end is 6200, and 6000 holds again.
        const int64_t latestEnd = Clock::utcMilliseconds() + bought->period;
        const int64_t end = sale.firstEnd <= latestEnd ? sale.firstEnd : std::min(sale.runsUntil, latestEnd);
        if (end != sale.runsUntil) StoreLedger::setEnd(sale.transactionId, end);
    }
}

void Store::readReceipts()
{
    fitSubscriptionsToClock();
    // Clearing comes first, since a sale that is no longer held wouldn't empty its receipt in the
    // loop below. Where several sales of a product are held, the newest wins, as the ledger lists
    // it last.
    for (const auto& [id, product] : products) product->receipt.clear();
    for (const StoreSale& sale : StoreLedger::sales()) {
        const auto held = product(sale.productId);
        if (!held || !sale.isHeld()) continue;
        held->transactionId = sale.transactionId;
        held->payload = sale.payload;
        held->receipt = "LocalStore " + sale.transactionId;
    }
}

Own<StoreProduct> Store::product(const std::string& id) const
{
    const auto found = products.find(id);
    return found == products.end() ? nullptr : found->second;
}

// ---- Selling ------------------------------------------------------------------------------------------------------

void Store::buy(Own<StoreProduct> product, std::string payload)
{
    note("buy " + product->id);
    forget(sell(std::move(product), std::move(payload)));
}

Task<std::optional<PurchaseFailure>> Store::askPlayer(Own<StoreProduct>)
{
    return finishedTask(refuses);
}

Task<> Store::sell(Own<StoreProduct> wanted, std::string payload)
{
    co_await nextFrame();
    readReceipts(); // A subscription may have run out.
    std::optional<PurchaseFailure> refusal;
    if (!wanted->receipt.empty())
        refusal = PurchaseFailure::DuplicateTransaction;
    else if (!wanted->available)
        refusal = PurchaseFailure::ProductUnavailable;
    else
        refusal = co_await askPlayer(wanted);
    if (refusal) {
        if (listener) listener->onStorePurchaseFailed(wanted, *refusal);
        co_return;
    }

    // 0 marks a product without an end, which isHeld() then judges by its confirmation.
    const int64_t runsUntil = wanted->period > 0 ? Clock::utcMilliseconds() + wanted->period : 0;
    // The sale is on the disk before anybody hears of it. If the run ends here, the next start()
    // finds it and tells it.
    StoreLedger::add({wanted->id, newGuid().toString(), std::move(payload), runsUntil});
    readReceipts();
    // A failed report doesn't keep the purchase from the game; the repeats go on beside it.
    if (!co_await reportSales()) forget(reportUntilAnswered());
    if (answersAfter > 0) co_await delay(answersAfter * 1000);
    tell(product(wanted->id)); // The store may have been started anew meanwhile.
}

void Store::tell(const Own<StoreProduct>& product)
{
    // The product is null when the store doesn't know its id.
    for (int times = answersTwice ? 2 : 1; times > 0 && product && listener; --times)
        listener->onStorePurchase(product);
}

void Store::confirm(const Own<StoreProduct>& product)
{
    note("confirm " + product->id);
    StoreLedger::markConfirmed(product->transactionId);
    // A confirmed one-time product loses its receipt here and can be bought again. A subscription
    // keeps its receipt until it runs out.
    readReceipts();
}

Task<bool> Store::restorePurchases()
{
    note("restore");
    co_await nextFrame();
    readReceipts();
    // Loops over a copy, because a listener that starts the store anew would clear the map in the
    // middle of the loop.
    for (const auto& [id, product] : std::map(products))
        if (!product->receipt.empty()) tell(product);
    co_return true;
}

// ---- Reporting to the backend ---------------------------------------------------------------------------------------

// Answers whether the backend has heard of every sale. It takes no harm from hearing of one twice.
Task<bool> Store::reportSales()
{
    for (const StoreSale& sale : StoreLedger::sales()) {
        // Without sold the sales stay unreported, yet the answer is true, so no repeating starts.
        if (sale.isReported || !sold) continue;
        if (!co_await sold(sale)) co_return false;
        StoreLedger::markReported(sale.transactionId);
    }
    co_return true;
}

Task<> Store::reportUntilAnswered()
{
    // One loop is enough: each round reads the ledger afresh and so takes in sales that came
    // later.
    if (std::exchange(isRepeatingReports, true)) co_return;
    do co_await delay(reportInterval);
    while (!co_await reportSales());
    isRepeatingReports = false;
}

}
