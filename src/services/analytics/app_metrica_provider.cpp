/*
 * Turns the game's statistics into AppMetrica parcels. The provider sends Init when it is
 * constructed; after that its events pass through logEvent, where the configured writer can add
 * data of its own. A completed real payment also goes out as a RealPayment message, after its
 * transaction id has been checked against and added to a list stored on the device. The provider
 * created last is kept, so that logDirectEvent can reach it without going through the interface.
 */
#include "data/storage/key_value_reader.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "services/analytics/analytics_log.h"
#include "services/analytics/analytics_parcels.h"
#include "services/analytics/statistics_providers.h"

#include <sstream>

namespace quarrytide {

namespace {
// The store's ids of the purchases that were reported from this device, joined by commas.
class ReportedTransactions {
public:
    // Compares whole ids between commas, so "12" is not found in "123,45". An empty store yields
    // no ids at all.
    bool hasReportedTransaction(const std::string& id)
    {
        std::istringstream ids(storageReportedTransactions.value());
        for (std::string one; std::getline(ids, one, ',');)
            if (one == id) return true;
        return false;
    }
    void saveReportedTransaction(const std::string& id)
    {
        // The first id is stored bare, later ones after a comma: "A", then "A,B". An id must
        // therefore contain no comma itself.
        storageReportedTransactions.setValue(
            storageReportedTransactions.value().empty() ? id : storageReportedTransactions.value() + ',' + id);
        KeyValue::flush();
    }

private:
    KeyValueReaderString storageReportedTransactions{"veltro.appmetrica.transactions"};
};

// A message goes by its name.
enum class AppMetricaMessage { Init = 0, Event = 1, RealPayment = 2 };

class AppMetricaProvider final : public IStatisticsProvider {
public:
    explicit AppMetricaProvider(const Statistics2_AppMetrica::Config& config)
        : config(config)
    {
        // The members are ready before this body runs, so Init can already use them, and it
        // precedes every event of this provider.
        sendAppMetricaMessage(AppMetricaMessage::Init, jsonOf({{"apiKey", config.apiKey}}));
    }

    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, Parameters) override
    {
        sendPayment("Purchase Canceled", payment);
    }
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, Parameters) override
    {
        sendPayment("Purchase Initiated", payment);
    }
    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        const std::string& transaction = payment.storeTransactionId;
        // A payment without a price is left out before its id is saved, so a later call that has
        // the price can still report it.
        if (!payment.price || reported.hasReportedTransaction(transaction)) return;
        // Saved before anything is sent: a stop in between leaves the payment unreported rather
        // than reported twice.
        reported.saveReportedTransaction(transaction);
        // Sent directly and not through logEvent, so the configured writer adds nothing to this
        // message. The price is a number here, while the payment_succeed event below carries it as
        // text.
        sendAppMetricaMessage(AppMetricaMessage::RealPayment,
            jsonOf({{"event", "Purchase"}, {"transaction", transaction}, {"category", payment.category},
                {"price", payment.price->amountAsFloat()}, {"productId", payment.productId},
                {"currency", payment.price->currency}}));

        // A local set, so the caller's additional arguments stay as they are when the purchase's
        // fields join them.
        StatisticsParameters parameters;
        StatisticsParametersExtension::appendTo(additionalArguments, parameters);
        parameters.setString("inapp_id", payment.productId);
        parameters.setString("currency", payment.price->currency);
        parameters.setString("price", payment.price->amount);
        parameters.setString("price_full", payment.price->fullText());
        parameters.setString("inapp_type", payment.category);
        parameters.setString("transaction", transaction);
        sendAppMetricaEvent("payment_succeed", std::move(parameters));
    }
    void logInnerMoneyPayment(const std::string& productId, int quantity, int price, const std::string& currencyId,
        const std::string& category, Parameters) override
    {
        sendAppMetricaEvent("inner_currency_transaction",
            {{"productId", productId}, {"category", category}, {"price", price}, {"quantity", quantity},
                {"currency", currencyId}});
    }
    void logFirstSessionStep(int stepId, const std::string& stepName, int64_t duration) override
    {
        // Step 3 named "dig" is sent with step "3_dig". The duration is narrowed to 32 bits and
        // has to fit them.
        sendAppMetricaEvent("tutorial",
            {{"step_number", stepId}, {"step", std::to_string(stepId) + '_' + stepName},
                {"step_duration", static_cast<int32_t>(duration)}});
    }
    void logEvent(const std::string& name, Parameters parameters) override
    {
        // Stands in when the caller passes no parameters, so the writer below has something to
        // fill. When there are parameters, the writer changes the caller's own object.
        StatisticsParameters none;
        StatisticsParameters& sent = parameters ? *parameters : none;
        if (config.extraDataWriter) config.extraDataWriter(sent);
        sendAppMetricaMessage(AppMetricaMessage::Event, jsonOf({{"event", name}}), &sent);
    }
    void logAhaMoment() override { sendAppMetricaEvent("tutorial_finish", {}); }

private:
    // Takes the parameters by value, so what the writer adds in logEvent ends with this call.
    void sendAppMetricaEvent(const std::string& name, StatisticsParameters parameters) { logEvent(name, &parameters); }
    void sendPayment(const std::string& name, const RealMoneyPayment& payment)
    {
        // Canceled and initiated purchases take this path, with neither the price check nor the
        // list of reported transactions: a repeated call sends a repeated event.
        StatisticsParameters parameters;
        payment.appendTo(parameters);
        sendAppMetricaEvent(name, std::move(parameters));
    }
    void sendAppMetricaMessage(
        AppMetricaMessage message, const JSONObject& data, const StatisticsParameters* parameters = nullptr) const
    {
        // The parcel takes the values unchanged; AnalyticsLog::shown is applied only to what the
        // debug log prints.
        AnalyticsUtilities::sendParcel(Statistics2_AppMetrica::JAVA_CLASS_NAME, enumName(message), data, parameters);
        if (config.isDebug)
            logInfo("AppMetrica: " + enumName(message) + ' ' + AnalyticsLog::shown(data).ToString() + '/'
                + AnalyticsLog::shown(parameters));
    }

    // A copy, as the provider uses it long after the constructor's argument may be gone.
    const Statistics2_AppMetrica::Config config;
    ReportedTransactions reported;
};
// Shares ownership with whoever called create; a further create replaces it, and direct events
// then go to the newer provider.
PerRun<Own<AppMetricaProvider>> lastAppMetricaProvider;
}

Own<IStatisticsProvider> Statistics2_AppMetrica::create(const Config& config)
{
    return *lastAppMetricaProvider = make<AppMetricaProvider>(config);
}

void Statistics2_AppMetrica::logDirectEvent(const std::string& eventId, StatisticsParameters parameters)
{
    // Before the first create there is no provider, and the event is dropped.
    if (*lastAppMetricaProvider) (*lastAppMetricaProvider)->logEvent(eventId, &parameters);
}

}
