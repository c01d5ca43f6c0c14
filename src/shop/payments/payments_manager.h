#pragma once

#include "runtime/app/manager.h"
#include "runtime/app/signal.h"
#include "runtime/subjects/behavior_subject.h"
#include "services/analytics/in_game_event_info.h"
#include "shop/payments/payment_result.h"
#include "shop/records/payment_confirmation_info.h"
#include "shop/store/i_subscriptions_api.h"

#include <array>

namespace quarrytide {

class GameScene;
struct Player;
struct Sale;

// Carries out purchases for real money, and knows what the player has paid so far. Shops don't call it to buy: they go
// through their scene's PaymentRoute.
//
// A purchase takes four steps: the backend creates a payment, the store sells the product for it, the game confirms it
// to both, and the next player record brings the goods. The backend credits a payment once, at the game's confirmation
// or at the store's own report, whichever comes first. So the manager stores nothing. The store delivers an
// unconfirmed purchase again after the next start, and the manager finishes it in the background.
class PaymentsManager final : public Manager<PaymentsManager>, public ISubscriptionsApi {
public:
    using Event = Own<InGameEventInfo>;

    static constexpr int COINS_PER_DOLLAR = 435;
    static constexpr int CRYSTALS_PER_DOLLAR = 50;
    static int communityBuildingsMultiplier(); // The crystals per dollar for speeding up a community building.
    static constexpr std::array toCheapPriceGlobalList{"p2"}; // A player is offered these prices only until paying one.

    BehaviorSubject<bool> hasSandboxTransactions{false}; // Once true, it stays true.
    bool debugRealPaymentsAnalytics = false; // In debug builds, reports each purchase once more under a made-up id.

    void init() override;
    void onRelogin() override;
    static Task<> waitForStoreIsReady(); // Gives up after ten seconds.

    // ---- What the player has paid, in whole dollars ----

    int getTotalCheck() const;
    int getHighestCheck(int lastTransactionsOnly) const; // 0 looks at all payments.
    float getAverageCheck() const; // The mean of the last five payments.
    BackendTime getLastPaymentDate() const;
    int getTransactionsCount() const; // 0 while the backend's time is unknown.
    bool hasMadeRealPayments() const { return getTransactionsCount() > 0; }
    bool isPriceOnCheck(const InAppPrice& price) const; // The player has bought something at this price.
    bool isPriceOnCheck(const std::string& productId) const;
    bool hasPlayerTooCheapPrice(const std::string& productId) const;

    // ---- Buying ----

    // A failure is a canceled result, also for a product that is none.
    Task<PaymentResult> buyProduct(Own<InAppProduct> product, PaymentParams paymentParams, Event currentEvent);
    static std::optional<CreatePaymentRequest> createPaymentRequest(
        const Own<InAppProduct>& product, const PaymentParams& paymentParams);
    void confirmProduct(const PaymentResult& result, const Event& currentEvent);
    // Buys the sale's product through the scene's route. With a table id, a reward of the sale's own replaces the price
    // list's. The signal hears whether the player has paid.
    static Task<> buySalePurchase(Own<Sale> sale, Ref<GameScene> parentScene, RefererCategory referer, Event eventInfo,
        Signal<bool> signalOnPurchaseEnd, std::string currentTableId);

    // ---- How a purchase is confirmed to the player ----

    void registerConfirmationInfo(const InAppProduct& product, PaymentConfirmationInfo info);
    std::optional<PaymentConfirmationInfo> getConfirmationInfo(const std::string& productId) const;
    std::optional<PaymentConfirmationInfo> getConfirmationInfo(const PaymentResult& result) const; // Logs a miss.

    // ---- Purchases that the store has delivered while no flow waited for them ----

    void markAsNonConfirmed(const PaymentResult& result, const Event& currentEvent);
    void processNotConfirmedPayments(const Event& currentEvent);
    void removeNonConfirmedPayment(Guid resultId) { notConfirmedPayments.erase(resultId); }
    bool hasUndisplayedPayments() const { return !paymentResultsToBeDisplayed.empty(); }
    std::vector<PaymentResult> getPaymentsToShow() const;
    void markConfirmationAsDisplayed(Guid resultId) { paymentResultsToBeDisplayed.erase(resultId); }

    Ref<ISubjectContext> context() const override;
    std::vector<RealMoneySubscription> getSubscriptionsList() const override;
    void logSubscriptionRenewal(const StoreNativeProduct& nativeProduct) override;

private:
    void initPurchases();
    void onPlayerUpdated(const Player& player);
    Task<PaymentResult> buyInStore(PaymentResult result);
    void onRestoredPurchase(const Own<InAppProduct>& product);
    Task<> processNonConfirmedTransactionsAsync(Event currentEvent);

    OrderedMap<std::string, PaymentConfirmationInfo> inapp_confirmation; // By product id.
    OrderedMap<Guid, PaymentResult> notConfirmedPayments, paymentResultsToBeDisplayed;
    bool nonConfirmedProcessing = false;
    bool isNextPassPlanned = false;
};

}
