/*
 * Sends statistics to ByteBrew through Analytics directly, without parcels. Ordinary events are
 * flattened into one text of key=value pairs, which is both sent and logged; purchases,
 * progression and user data have message forms of their own. The constructor starts the SDK before
 * its first event. setUserData should come before the game's events, because it supplies the
 * launch number that many of them carry. It also compares the player with the one stored on the
 * device, to tell the service when the id has changed.
 */
#include "data/storage/key_value.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/analytics.h"
#include "services/analytics/analytics_log.h"
#include "services/analytics/statistics_providers.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// The storage key of the player id that was last reported from this device.
constexpr auto lastByteBrewUser = "ByteBrewId";
enum class ByteBrewProgression { Started = 0, Completed = 1, Failed = 2 };

// As the service takes them: launch=3;level=7;
std::string parameterText(const StatisticsParameters* parameters)
{
    std::string text;
    // Values pass through AnalyticsLog::shown, and sendEvent sends this same text, so whatever
    // shown alters is altered for the service as well as for the log.
    for (const auto& [key, value] : StatisticsParametersExtension::toStringDictionary(parameters))
        text += key + '=' + AnalyticsLog::shown(key, value) + ';';
    return text;
}

class ByteBrewProvider final : public IStatisticsProvider {
public:
    explicit ByteBrewProvider(const Statistics2_ByteBrew::Config& config)
        : lastUserId(KeyValue::readString(lastByteBrewUser))
    {
        // Start has to go before Init, which is already an ordinary event.
        initSdk(config);
        sendEvent("Init", {{"isDebug", config.isDebug}});
    }

    // Tells the service who plays. With no stored id, or the same one, it sends just userId. With
    // "A" stored and "B" playing, it sends userId for A, then newUserId for B, and stores B, so
    // the next call with B sends userId alone. Ids are masked in the messages as well as in the
    // log.
    void setUserData(const StatisticsUserData& data) override
    {
        launch = data.launch;
        if (lastUserId.empty() || lastUserId == data.playerId) {
            sendCustomUserData("InitialUserData", "userId", masked(data.playerId));
        } else {
            sendCustomUserData("InitialUserData", "userId", masked(lastUserId));
            sendCustomUserData("InitialUserData", "newUserId", masked(data.playerId));
            logInfo("[ByteBrew] Replace UserID=" + masked(lastUserId) + " to " + masked(data.playerId));
        }
        sendCustomUserData("InitialUserData", "level", std::to_string(data.level));
        // Storage and member change only after the messages above, which need the old id. An
        // unchanged id is not written again.
        if (lastUserId != data.playerId) KeyValue::writeString(lastByteBrewUser, data.playerId);
        lastUserId = data.playerId;
    }
    void logLevelUp(int newLevel) override { sendEvent("LevelUp", {{"launch", launch}, {"level", newLevel}}); }

    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, Parameters) override
    {
        // Without a price the cancellation is not sent at all; initiated and finished purchases
        // follow the same rule.
        if (payment.price) sendEvent("RealPaymentCancel", paymentParameters(payment));
    }
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, Parameters) override
    {
        if (payment.price) sendEvent("RealPaymentInitiated", paymentParameters(payment));
    }
    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters) override
    {
        if (!payment.price) return;
        // The purchase has its own message with the amount as a number, so it bypasses sendEvent
        // and its single text.
        sdk().send("ByteBrew", "InAppPurchase",
            {{"store", "Google Play Store"}, {"currency", payment.price->currency},
                {"amount", payment.price->amountAsFloat()}, {"productId", payment.productId},
                {"category", payment.category}});
        // Built for the log line only; the service has already received the purchase above.
        const auto parameters = paymentParameters(payment);
        logInfo("[ByteBrew] RealPaymentSuccess:" + parameterText(&parameters));
    }
    void logInnerMoneyPayment(const std::string& productId, int quantity, int price, const std::string& currencyId,
        const std::string& category, Parameters) override
    {
        // Here "type" is the currency spent and "category" the kind of product. The level is asked
        // for at the moment of sending.
        sendEvent("InnerMoneyPayment",
            {{"launch", launch}, {"level", Statistics2::playerLevel()}, {"productId", productId},
                {"category", category}, {"price", price}, {"quantity", quantity}, {"type", currencyId}});
    }

    void logFlowPoint(const std::string& category, const std::string& name) override
    {
        // Category "Shop" and name "Open" make the id "Shop-Open".
        sendEvent(
            "FlowPoint", {{"launch", launch}, {"category", category}, {"name", name}, {"id", category + '-' + name}});
    }
    void logLevelWin(int level, Parameters additionalArguments) override
    {
        sendLevel("LevelWin", level, additionalArguments);
    }
    void logLevelLose(int level, Parameters additionalArguments) override
    {
        sendLevel("LevelLose", level, additionalArguments);
    }
    void logFirstSessionStep(int stepId, const std::string& stepName, int64_t duration) override
    {
        // The step's number goes as the stage and its duration, as text, as the value. The finish
        // uses the same message with the last step's number and the name of the reason.
        sendProgressionEvent(ByteBrewProgression::Started, stepName, stepId, std::to_string(duration));
    }
    void logEvent(const std::string& name, Parameters parameters) override
    {
        // An event without parameters is not sent; sendEvent likewise stops one whose parameters
        // are present but empty.
        if (parameters) sendEvent(name, *parameters);
    }
    void logFirstSessionFinish(FirstSessionFinishReason reason, int lastEventId, const std::string& title) override
    {
        sendProgressionEvent(ByteBrewProgression::Completed, title, lastEventId, enumName(reason));
    }
    void logServiceEvent(const std::string& type) override
    {
        sendEvent("ServiceEvent", {{"launch", launch}, {"type", type}});
    }
    void logAhaMoment() override
    {
        // Told twice: as an event, and as user data under the key AhaMoment with a text such as
        // "launch=3;".
        sendEvent("AhaMoment", {{"launch", launch}});
        sendCustomUserData("AhaMoment", "launch", std::to_string(launch));
    }
    void setCustomValue(const std::string& key, const StatisticsParameters::Value& value) override
    {
        // This overload sends the bare text, without the "name=value;" form that the other user
        // data has.
        sendCustomUserData(key, StatisticsParametersExtension::toText(value));
    }

private:
    static Analytics& sdk() { return Analytics::current(); }

    static void initSdk(const Statistics2_ByteBrew::Config& config)
    {
        sdk().send("ByteBrew", "Start", {{"gameID", config.gameID}, {"SDKKey", config.SDKKey}});
    }

    StatisticsParameters paymentParameters(const RealMoneyPayment& payment) const
    {
        // The payment's own fields follow these three, so every purchase text begins with the
        // launch, the level and the transaction.
        StatisticsParameters parameters{
            {"launch", launch}, {"level", Statistics2::playerLevel()}, {"transaction", payment.anyTransactionId()}};
        payment.appendTo(parameters);
        return parameters;
    }
    static void sendEvent(const std::string& name, const StatisticsParameters& parameters)
    {
        // Made once, so that the log shows exactly the text that was sent.
        const std::string text = parameterText(&parameters);
        if (text.empty()) return; // the service takes no event without parameters
        sdk().send("ByteBrew", name, {{"parameters", text}});
        logInfo("[ByteBrew] - " + name + ':' + text);
    }
    void sendLevel(const char* name, int level, const StatisticsParameters* additionalArguments) const
    {
        StatisticsParameters parameters{{"launch", launch}, {"level", level}};
        // The caller's arguments are added to the local set, after the launch and the level, and
        // are not changed themselves.
        StatisticsParametersExtension::appendTo(additionalArguments, parameters);
        sendEvent(name, parameters);
    }
    static void sendCustomUserData(const std::string& key, const std::string& text)
    {
        sdk().send("ByteBrew", "UserData", {{key, text}});
        logInfo("[ByteBrew] - " + key + ':' + text);
    }
    static void sendCustomUserData(const std::string& key, const std::string& name, const std::string& value)
    {
        // The key InitialUserData with name "level" and value "7" is sent as InitialUserData
        // holding "level=7;".
        sendCustomUserData(key, name + '=' + value + ';');
    }
    static void sendProgressionEvent(
        ByteBrewProgression type, const std::string& environment, int stage, const std::string& value)
    {
        // The stage travels as text, like the other fields of this message.
        sdk().send("ByteBrew", "Progression",
            {{"type", enumName(type)}, {"environment", environment}, {"stage", std::to_string(stage)},
                {"value", value}});
        logInfo(fmt::format("[ByteBrew] - {}:{}-{}-{}", enumName(type), environment, stage, value));
    }

    // The id as last stored; empty on a device that has reported no player yet.
    std::string lastUserId;
    // Stays -1 until setUserData, and events sent before that carry -1.
    int launch = -1;
};
}

Own<IStatisticsProvider> Statistics2_ByteBrew::create(const Config& config)
{
    return make<ByteBrewProvider>(config);
}

}
