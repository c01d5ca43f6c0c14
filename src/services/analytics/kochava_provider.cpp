/*
 * Sends a small selection of statistics to a Java class as named messages. Construction sends Init
 * with the app token, so it precedes the events of the same provider. Purchases within the game,
 * won levels and the aha moment always go out, real payments only if they have a price, and
 * general events only if the configuration lists them. All messages leave through sendMessage(),
 * which also writes them to the log in debug mode.
 */
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "services/analytics/analytics_log.h"
#include "services/analytics/analytics_parcels.h"
#include "services/analytics/statistics_providers.h"

#include <algorithm>

namespace quarrytide {

namespace {
// A message goes by its name.
enum class KochavaMessage { Init = 0, Event = 1, RealPayment = 2 };

class KochavaProvider final : public IStatisticsProvider {
public:
    explicit KochavaProvider(const Statistics2_Kochava::Config& config)
        : isDebug(config.isDebug)
        , supportedEvents(config.events)
    {
        // The message is built from isDebug, and sendMessage() reads it too, so the members have
        // to be initialized before this call.
        sendMessage(KochavaMessage::Init, jsonOf({{"appToken", config.appToken}, {"isDebug", isDebug}}));
    }

    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters) override
    {
        // The message consists largely of amount and currency, so a payment without a price is
        // left out rather than reported as zero.
        if (!payment.price) return;
        sendMessage(KochavaMessage::RealPayment,
            jsonOf({{"event", "Purchase"}, {"transaction", payment.storeTransactionId},
                {"price", payment.price->amountAsFloat()}, {"productId", payment.productId},
                {"currency", payment.price->currency}}));
    }
    void logInnerMoneyPayment(const std::string& productId, int quantity, int price, const std::string& currencyId,
        const std::string& category, Parameters) override
    {
        const StatisticsParameters parameters{{"productId", productId}, {"category", category}, {"price", price},
            {"quantity", quantity}, {"type", currencyId}};
        sendEvent("Inner Purchase", &parameters);
    }
    void logLevelWin(int level, Parameters) override
    {
        const StatisticsParameters parameters{{"level", level}};
        sendEvent("Level Win", &parameters);
    }
    void logEvent(const std::string& name, Parameters parameters) override
    {
        // The name must match a configured one exactly, including case and spaces. With an empty
        // list no general event is sent.
        if (std::ranges::find(supportedEvents, name) != supportedEvents.end()) sendEvent(name, parameters);
    }
    void logAhaMoment() override { sendEvent("Aha Moment", nullptr); }

private:
    void sendEvent(const std::string& name, const StatisticsParameters* parameters) const
    {
        sendMessage(KochavaMessage::Event, jsonOf({{"event", name}}), parameters);
    }
    void sendMessage(
        KochavaMessage message, const JSONObject& data, const StatisticsParameters* parameters = nullptr) const
    {
        // The enumerator's name is the method name on the Java side, so renaming an enumerator
        // changes the message.
        AnalyticsUtilities::sendParcel(Statistics2_Kochava::JAVA_CLASS_NAME, enumName(message), data, parameters);
        // The log shows the data as AnalyticsLog::shown() gives it, and does not include the
        // parameters.
        if (isDebug) logInfo("Kochava: " + enumName(message) + ' ' + AnalyticsLog::shown(data).ToString());
    }

    const bool isDebug;
    const std::vector<std::string> supportedEvents;
};
}

Own<IStatisticsProvider> Statistics2_Kochava::create(const Config& config)
{
    return make<KochavaProvider>(config);
}

}
