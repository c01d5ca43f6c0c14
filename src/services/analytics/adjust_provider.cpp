/*
 * Passes payments and chosen events on to Adjust. The event list of the config is both the filter
 * and the table of tokens: a name that isn't in it is dropped without a word. Each message becomes
 * a parcel, then an analytics event, and leaves through Analytics::current(). The provider created
 * last is remembered for the run, so that the static logDirectEvent() can reach it.
 */
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "services/analytics/analytics_log.h"
#include "services/analytics/analytics_parcels.h"
#include "services/analytics/statistics_providers.h"

namespace quarrytide {

namespace {
constexpr auto EVENT_ID_REAL_PAYMENT = "adjust:real_payment";

// A message goes by its name.
enum class AdjustMessage { Init = 0, Event = 1, RealPayment = 2 };

class AdjustProvider final : public IStatisticsProvider {
public:
    explicit AdjustProvider(const Statistics2_Adjust::Config& config)
        : isDebug(config.isDebug)
        , automaticDelivery(config.automaticDelivery)
    {
        for (const auto& event : config.events) supportedEvents.set(event.eventName, event);
        sendAdjustMessage(AdjustMessage::Init, jsonOf({{"appToken", config.appToken}, {"isDebug", isDebug}}));
    }

    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters) override
    {
        // The token for payments comes from the same list, under this fixed name. Without that
        // entry, or without a price, nothing is sent.
        const auto* event = supportedEvents.get(EVENT_ID_REAL_PAYMENT);
        if (!event || !payment.price) return;
        sendAdjustMessage(AdjustMessage::RealPayment,
            jsonOf({{"token", event->token}, {"transaction", payment.storeTransactionId},
                {"price", payment.price->amountAsFloat()}, {"productId", payment.productId},
                {"currency", payment.price->currency}}));
    }
    void logEvent(const std::string& name, Parameters parameters) override
    {
        const auto* event = supportedEvents.get(name);
        // Needs automatic delivery and an entry in the list; the parameters go along only if that
        // entry asks for them.
        if (automaticDelivery && event) sendEvent(*event, event->sendParameters ? parameters : nullptr);
    }
    void logDirectEvent(const std::string& name, const StatisticsParameters& parameters) const
    {
        // Depends on neither switch: a listed event is sent with its parameters even when
        // automaticDelivery is off.
        if (const auto* event = supportedEvents.get(name)) sendEvent(*event, &parameters);
    }

private:
    void sendEvent(const Statistics2_Adjust::EventConfig& event, const StatisticsParameters* parameters) const
    {
        sendAdjustMessage(AdjustMessage::Event, jsonOf({{"token", event.token}}), parameters);
    }
    void sendAdjustMessage(
        AdjustMessage message, const JSONObject& data, const StatisticsParameters* parameters = nullptr) const
    {
        // The enumerator's spelling becomes the name of the message, so renaming one changes what
        // is sent.
        const SdkParcel parcel = AnalyticsUtilities::createParcel(enumName(message), data, parameters);
        const Analytics::Event event = AnalyticsUtilities::eventOf(parcel); // it has no native class
        Analytics::current().send("Adjust", event.name, event.values);
        if (isDebug)
            logInfo("Adjust: " + enumName(message) + ' ' + AnalyticsLog::shown(data).ToString()
                + " params:" + AnalyticsLog::shown(parameters));
    }

    const bool isDebug;
    const bool automaticDelivery;
    OrderedMap<std::string, Statistics2_Adjust::EventConfig> supportedEvents;
};
PerRun<Own<AdjustProvider>> lastAdjustProvider;
}

Own<IStatisticsProvider> Statistics2_Adjust::create(const Config& config)
{
    return *lastAdjustProvider = make<AdjustProvider>(config);
}

void Statistics2_Adjust::logDirectEvent(const std::string& name, const StatisticsParameters& parameters)
{
    // Before create() has run there is no provider, and the event is dropped.
    if (*lastAdjustProvider) (*lastAdjustProvider)->logDirectEvent(name, parameters);
}

}
