#include "data/storage/key_value_reader.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "services/analytics/analytics_parcels.h"
#include "services/analytics/statistics_providers.h"
#include "services/bridge/sdk_callbacks.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
constexpr auto lastDevToDevUser = "devtodevId";
enum DevToDevTutorialState { Start = -1, Finish = -2, Skipped = 0 };

// A segment of 0 to 99 is drawn for each device and kept; one of 0 is drawn again at the next start.
bool isAllowedBySampling(float sampling)
{
    if (sampling >= 1) return true;
    KeyValueReaderInt segment("Statistics2.DevToDev.segment");
    if (segment.value() == 0) segment.setValue(Random::range(0, 100));
    const float threshold = sampling * 100;
    const bool allowed = threshold >= static_cast<float>(segment.value());
    logInfo(fmt::format("[DevToDev] Sampling. Allowed={} Segment={} Threshold={}", allowed ? "True" : "False",
        segment.value(), threshold));
    return allowed;
}

void sendDevToDevMessage(
    const char* message, const JSONObject& arguments, const StatisticsParameters* parameters = nullptr)
{
    AnalyticsUtilities::sendParcel(Statistics2_DevToDev::JAVA_CLASS_NAME, message, arguments, parameters);
}

class DevToDevProvider final : public IStatisticsProvider {
public:
    explicit DevToDevProvider(const Statistics2_DevToDev::Config& config)
        : config(config)
        , lastUserId(KeyValue::readString(lastDevToDevUser))
    {
    }

    void setUserData(const StatisticsUserData& data) override
    {
        launch = data.launch;
        JSONObject arguments;
        if (lastUserId.empty() || lastUserId == data.playerId) {
            arguments.set("userId", data.playerId);
        } else {
            arguments.set("userId", lastUserId);
            arguments.set("newUserId", data.playerId);
            logInfo("[DevToDev] Replace UserID=" + masked(lastUserId) + " to " + masked(data.playerId));
        }
        arguments.set("level", data.level);
        sendDevToDevMessage("InitialUserData", arguments);
        if (lastUserId != data.playerId) KeyValue::writeString(lastDevToDevUser, data.playerId);
        lastUserId = data.playerId;
        if (!std::exchange(isInitMade, true))
            sendDevToDevMessage("Initialize", jsonOf({{"appId", config.appId}, {"appSecret", config.appSecret}}));
    }
    void logLevelUp(int newLevel) override { sendDevToDevMessage("LevelUp", jsonOf({{"level", newLevel}})); }

    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, Parameters additional) override
    {
        sendEvent("Purchase Canceled", paymentParameters(payment), additional);
    }
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, Parameters additional) override
    {
        sendEvent("Purchase Initiated", paymentParameters(payment), additional);
    }
    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters additional) override
    {
        const InAppPrice price = payment.price.value_or(InAppPrice());
        send("RealPayment",
            jsonOf({{"transaction", utf16Part(payment.storeTransactionId, 0, 60)}, {"price", price.amountAsFloat()},
                {"productId", payment.productId}, {"currency", price.currency}, {"event", "Purchase Finished"}}),
            paymentParameters(payment), additional);
    }
    void logInnerMoneyPayment(const std::string& productId, int quantity, int price, const std::string& currencyId,
        const std::string& category, Parameters additional) override
    {
        auto parameters = base();
        parameters.setString("productId", productId);
        parameters.setString("category", category);
        parameters.setInt("price", price);
        parameters.setInt("quantity", quantity);
        parameters.setString("type", currencyId);
        send("InAppPurchase",
            jsonOf({{"id", productId}, {"type", category}, {"amount", quantity}, {"price", price},
                {"currency", currencyId}, {"event", "Inner Purchase"}}),
            std::move(parameters), additional);
    }

    void logFlowPoint(const std::string& category, const std::string& name) override
    {
        sendEvent("Flow Point",
            {{"launch", launch}, {"category", category}, {"name", name}, {"id", category + " - " + name}});
    }
    void logLevelWin(int level, Parameters additional) override
    {
        sendEvent("Level Win", {{"launch", launch}, {"level", level}}, additional);
    }
    void logLevelLose(int level, Parameters additional) override
    {
        sendEvent("Level Lose", {{"launch", launch}, {"level", level}}, additional);
    }
    void logFirstSessionStep(int stepId, const std::string& stepName, int64_t duration) override
    {
        if (stepId == 1) sendDevToDevMessage("Tutorial", jsonOf({{"step", int{Start}}}));
        send("Tutorial", jsonOf({{"event", "First Session Step"}, {"step", stepId}}),
            {{"launch", launch}, {"stepId", stepId}, {"stepName", stepName},
                {"stepDuration", static_cast<int32_t>(duration)}});
    }
    void logEvent(const std::string& name, Parameters parameters) override { sendEvent(name, base(), parameters); }
    void logFirstSessionFinish(FirstSessionFinishReason reason, int, const std::string&) override
    {
        const int step = reason == FirstSessionFinishReason::Completed ? Finish : Skipped;
        sendDevToDevMessage("Tutorial", jsonOf({{"step", step}}));
    }
    void logServiceEvent(const std::string& type) override
    {
        sendEvent("Service Event", {{"launch", launch}, {"type", type}});
    }
    void logAhaMoment() override { sendEvent("Aha Moment", {{"launch", launch}}); }
    void setCustomValue(const std::string& key, const StatisticsParameters::Value& value) override
    {
        sendDevToDevMessage("SetUserData", StatisticsParameters{{key, value}}.toJsonArray().getObject(0));
    }

private:
    StatisticsParameters base() const { return {{"launch", launch}, {"level", Statistics2::playerLevel()}}; }
    StatisticsParameters paymentParameters(const RealMoneyPayment& payment) const
    {
        auto parameters = base();
        payment.appendTo(parameters);
        return parameters;
    }
    static void send(const char* message, const JSONObject& arguments, StatisticsParameters parameters,
        const StatisticsParameters* additional = nullptr)
    {
        StatisticsParametersExtension::appendTo(additional, parameters);
        sendDevToDevMessage(message, arguments, &parameters);
    }
    static void sendEvent(
        const std::string& name, StatisticsParameters parameters, const StatisticsParameters* additional = nullptr)
    {
        send("CustomEvent", jsonOf({{"event", name}}), std::move(parameters), additional);
    }

    const Statistics2_DevToDev::Config config;
    std::string lastUserId;
    int launch = -1;
    bool isInitMade = false;
};
}

Own<IStatisticsProvider> Statistics2_DevToDev::create(const Config& config)
{
    if (!isAllowedBySampling(config.sampling)) return make<IStatisticsProvider>(); // which does nothing
    return make<DevToDevProvider>(config);
}

void Statistics2_DevToDev::setPushTokenCallback(bool useNoDevToDevMode, PushTokenCallback callback)
{
    const int id = SdkCallbacks::registerCallback([callback = std::move(callback)](const SdkParcel& reply) {
        const std::string token = reply.arguments ? reply.arguments.getString("token").value_or("") : "";
        logInfo("Receive push token: " + masked(token));
        callback(!token.empty(), token);
    });
    sendDevToDevMessage("SetPushTokenCallback", jsonOf({{"callback", id}, {"forcedMode", useNoDevToDevMode}}));
}

}
