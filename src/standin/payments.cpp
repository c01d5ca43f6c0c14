/*
 * Handles purchases from the opened payment to the credited goods. A one-time product is first
 * stored as an open payment and credited when its transaction is confirmed; a subscription needs
 * no stored payment and starts as soon as its purchase is reported. Both ways end in the player's
 * record and in the store, and both guard against a transaction that is reported twice.
 */
#include "standin/identity.h"
#include "standin/json_tree.h"
#include "standin/rewards.h"
#include "standin/visit.h"

#include <array>

namespace quarrytide {

// Opens a payment. Nothing is credited yet: the player may still leave the store without paying.
JSONObject createPayment(Visit& visit, const JSONObject& request)
{
    JSONObject asked = objectIn(request, "paymentRequest");
    const std::string productId = textIn(asked, "gameProductId");
    JSONObject product = findBy(listAt(visit.settings.priceList, "payments"), "productId", productId);
    if (!product) throw Refusal("Unknown product " + productId);
    JSONObject payment;
    payment.set("transactionId", newId());
    payment.set("storeProductId", textOr(asked, "storeProductId", productId));
    payment.set("gameProductId", productId);
    payment.set("variationId", textOr(asked, "variationId", ""));
    payment.set("paymentDate", visit.now);
    payment.set("dollarPrice", product.getInt("dollarPrice"));
    payment.set("sandbox", false);
    payment.set("benefit", objectIn(asked, "benefit"));
    visit.store.addPayment(textIn(payment, "transactionId"), visit.player.id, payment);
    JSONObject answer;
    answer.set("paymentInfo", payment);
    return answer;
}

// Pays the payment's own bundle, once.
void Visit::confirmPayment(const JSONObject& record, const std::string& transaction)
{
    const auto payment = store.payment(transaction);
    // Another player's payment is treated like one that doesn't exist.
    if (!payment || payment->player != player.id) return log.note("unknown payment", {{"id", transaction}});
    if (payment->credited) return;
    store.markCredited(transaction);
    creditBundle(record, payment->info.getObject("benefit"), now);
    // The record lists the transaction without its bundle; the copy keeps the payment's own info
    // whole.
    JSONObject brief = copyOf(payment->info);
    brief.remove("benefit");
    listAt(record, "coreData.transactions").Add(brief);
    log.note("paid", {{"id", transaction}});
}

// The length in milliseconds: unit 1 with 2 periods gives 7 * 2 * 86,400,000 = 1,209,600,000, two
// weeks. A negative unit becomes a huge index through the cast, so like any unit above 3 it gives
// 0.
static int64_t periodOf(const JSONObject& subscription)
{
    constexpr std::array<int64_t, 4> days{1, 7, 30, 365}; // day, week, month, year
    JSONObject duration = objectAt(subscription, "subscriptionMetadata.subscriptionDuration");
    const auto unit = static_cast<size_t>(duration.getInt("unit"));
    return unit < days.size() ? days[unit] * duration.getInt("periods") * 86'400'000 : 0;
}

void Visit::completePurchase(const std::string& productId, const std::string& transaction)
{
    JSONObject subscription = findBy(listAt(settings.priceList, "subscriptions"), "productId", productId);
    // What isn't in the list of subscriptions must be a one-time payment, opened before by
    // createPayment.
    if (!subscription) return confirmPayment(player.record, transaction);
    if (!transaction.empty() && !store.remember(player.id, transaction)) return; // The store has reported it before.
    // Buying the same subscription again replaces the stored one, so its time runs from now and
    // what was left isn't added.
    const StoredSubscription bought{textIn(subscription, "subscriptionId"), now, machineTime, periodOf(subscription)};
    store.setSubscription(player.id, bought);
    JSONObject active;
    active.set("subscriptionId", bought.id);
    active.set("validUntil", now + bought.duration);
    upsertBy(listAt(player.record, "coreData.subscriptions"), "subscriptionId", active);
    store.copyAtOnce();
    log.note("subscribed", {{"productId", productId}});
}

}
