/*
 * Turns the game's statistics into Facebook app events and purchase records. Nothing is queued: an
 * event that comes before onSdkReady() has found an initialized SocialNetwork is dropped. Most
 * overrides end in logFacebookEvent(), which merges the event's values with the caller's
 * parameters and then fills in launch and level from what setUserData() and logLevelUp() have
 * stored. Payments pass through sendPayment(), which may send one payment under several event
 * names.
 */
#include "engine/core/log.h"
#include "engine/device/social_network.h"
#include "services/analytics/statistics_providers.h"

#include <algorithm>

namespace quarrytide {

namespace {
// Both flags are needed before an event goes out: sdkReady says that onSdkReady() has been called,
// canUseSdk that the SocialNetwork was initialized at such a call.
struct FacebookSdk {
    bool sdkReady = false;
    bool canUseSdk = false;

    bool canSendEvents() const
    {
        // Only a missing sdkReady is worth a warning. When the SDK is ready but cannot be used,
        // events are dropped silently.
        if (!sdkReady) logWarning("Trying to send FB events while SDK is not ready");
        return sdkReady && canUseSdk;
    }
};
// Stands outside the provider because onSdkReady() sets it without having a provider at hand.
PerRun<FacebookSdk> facebookSdk;

class FacebookProvider final : public IStatisticsProvider {
public:
    void setUserData(const StatisticsUserData& data) override
    {
        // Launch and level are stored before the event is logged, since withDefaults() reads them.
        // They are kept even if the event itself is dropped, so later events still carry them.
        launch = data.launch;
        currentLevel = data.level;
        logFacebookEvent("fb_mobile_activate_app", {});
    }
    void logLevelUp(int newLevel) override
    {
        // A report of a lower level does not bring the stored level down: with 8 stored, a report
        // of 6 sends "6" as fb_level, while the default for "level" stays 8.
        currentLevel = std::max(currentLevel, newLevel);
        logFacebookEvent("fb_mobile_level_achieved", {{"fb_level", std::to_string(newLevel)}});
    }

    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        sendPayment({"Purchase Canceled"}, payment, additionalArguments);
    }
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        sendPayment({"Purchase Initiated", "fb_mobile_initiated_checkout"}, payment, additionalArguments);
    }
    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        // The purchase record follows the same condition as the event, so sendPayment() tells
        // whether the SDK could be used. The record gets the payment's values and the defaults,
        // but not the caller's parameters.
        if (!sendPayment({"Purchase Finished"}, payment, additionalArguments)) return;
        const InAppPrice price = priceOf(payment);
        SocialNetwork::current().logPurchase(
            price.amountAsFloat(), price.currency, withDefaults(paymentValues(payment)));
    }
    void logInnerMoneyPayment(const std::string& productId, int quantity, int price, const std::string& currencyId,
        const std::string& category, Parameters additionalArguments) override
    {
        // Checked here as well as in logFacebookEvent(), so that one purchase gives one warning
        // and not one for each of the two event names.
        if (!facebookSdk->canSendEvents()) return;
        for (const char* event : {"Inner Purchase", "fb_mobile_spent_credits"})
            logFacebookEvent(event,
                {{"fb_content_id", productId}, {"fb_content_type", currencyId}, {"price", price},
                    {"quantity", quantity}, {"category", category}},
                additionalArguments, static_cast<float>(price));
    }

    void logFlowPoint(const std::string& category, const std::string& name) override
    {
        logFacebookEvent(
            "Flow Point", {{"category", category}, {"name", name}, {"fb_content_id", category + " - " + name}});
    }
    void logLevelWin(int level, Parameters additionalArguments) override
    {
        // Both level keys are set to the level that was played. Otherwise withDefaults() would
        // fill them with the player's current level.
        logFacebookEvent("Level Win", {{"level", level}, {"fb_level", level}}, additionalArguments);
    }
    void logLevelLose(int level, Parameters additionalArguments) override
    {
        logFacebookEvent("Level Lose", {{"level", level}, {"fb_level", level}}, additionalArguments);
    }
    void logFirstSessionStep(int stepId, const std::string& stepName, int64_t duration) override
    {
        logFacebookEvent(
            "First Session Step", {{"stepId", stepId}, {"stepName", stepName}, {"stepDuration", duration}});
    }
    void logEvent(const std::string& name, Parameters parameters) override { logFacebookEvent(name, {}, parameters); }
    void logFirstSessionFinish(FirstSessionFinishReason reason, int lastEventId, const std::string& title) override
    {
        logFacebookEvent(
            reason == FirstSessionFinishReason::Completed ? "First Session Completed" : "First Session Skipped",
            {{"stepId", lastEventId}, {"stepName", title}});
    }
    void logServiceEvent(const std::string& type) override { logFacebookEvent("Service Event", {{"type", type}}); }
    void logAhaMoment() override
    {
        logFacebookEvent("Aha Moment", {});
        // The same moment goes out a second time under a name of Facebook's own form, with an id
        // that tells what was completed.
        logFacebookEvent("fb_mobile_tutorial_completion", {{"fb_content_id", "aha-moment"}, {"fb_success", 1}});
    }

private:
    static InAppPrice priceOf(const RealMoneyPayment& payment)
    {
        // A payment without a price still yields a price object, with amount "0" and the currency
        // code XXX, so callers need not test for it.
        return payment.price.value_or(InAppPrice{"0", "XXX"}); // no currency
    }
    static AnalyticsValues paymentValues(const RealMoneyPayment& payment)
    {
        return {{"fb_content_id", payment.productId}, {"fb_currency", priceOf(payment).currency},
            {"fb_content_type", payment.category}, {"category", payment.category}};
    }
    // Sends one payment under each of the given names, with its price as the value to sum. Returns
    // false, having sent nothing, if the SDK cannot be used.
    bool sendPayment(std::initializer_list<const char*> events, const RealMoneyPayment& payment,
        Parameters additionalArguments) const
    {
        if (!facebookSdk->canSendEvents()) return false;
        for (const char* event : events)
            logFacebookEvent(event, paymentValues(payment), additionalArguments, priceOf(payment).amountAsFloat());
        return true;
    }

    // Adds launch and the two level keys only where they are missing, so a value given by the
    // event or by the caller wins over the stored one. Before setUserData() the launch is -1.
    AnalyticsValues withDefaults(AnalyticsValues values) const
    {
        if (!values.contains("launch")) values.set("launch", launch);
        for (const char* key : {"level", "fb_level"})
            if (!values.contains(key)) values.set(key, currentLevel);
        return values;
    }
    void logFacebookEvent(const std::string& name, AnalyticsValues values,
        const StatisticsParameters* additionalArguments = nullptr, std::optional<float> valueToSum = {}) const
    {
        if (!facebookSdk->canSendEvents()) return;
        if (additionalArguments) {
            // A sum given by the event itself takes precedence, so for payments the price counts
            // and accumulatedValue is ignored. An accumulated value of 5 becomes 5.0; a text only
            // causes a warning, and the event goes out without a sum.
            if (!valueToSum && additionalArguments->accumulatedValue) {
                if (const auto* number = std::get_if<int32_t>(&*additionalArguments->accumulatedValue))
                    valueToSum = static_cast<float>(*number);
                else
                    logWarning("Can't sum value of type String");
            }
            // The caller's parameters are written after the event's own values and before the
            // defaults. The visit hands set() the value in its actual type, integer or text.
            for (const auto& [key, value] : additionalArguments->getValues())
                std::visit([&, &key = key](const auto& known) { values.set(key, known); }, value);
        }
        SocialNetwork::current().logEvent(name, valueToSum, withDefaults(std::move(values)));
    }

    int launch = -1;
    int currentLevel = -1;
};
}

Own<IStatisticsProvider> Statistics2_Facebook::create()
{
    return make<FacebookProvider>();
}

void Statistics2_Facebook::onSdkReady()
{
    facebookSdk->sdkReady = true;
    // The flag is only ever raised here. If the SocialNetwork is not yet initialized at this call,
    // events stay blocked until a later call finds it so.
    if (SocialNetwork::current().isInitialized()) facebookSdk->canUseSdk = true;
}

}
