/*
 * Sends statistics to DevToDev as parcels. create first decides by sampling whether the device
 * takes part, and otherwise gives a provider that does nothing. The SDK is initialized only at the
 * first setUserData, right after the player's data. Events start from the launch and level, and
 * logDevToDevEvent joins the caller's arguments before sendDevToDevMessage packs everything. The
 * push token takes a separate path that needs no provider: a callback is registered, its id is
 * sent, and the reply brings the token.
 */
#include "data/storage/key_value_reader.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "services/analytics/analytics_parcels.h"
#include "services/analytics/statistics_providers.h"
#include "services/bridge/sdk_callbacks.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// The storage key of the player id that was last reported from this device.
constexpr auto lastDevToDevUser = "devtodevId";
// These states share the "step" field with the numbers of real steps, so real steps have to be
// positive to be told apart from them.
constexpr int DevToDevTutorialState_Start = -1;
constexpr int DevToDevTutorialState_Finish = -2;
constexpr int DevToDevTutorialState_Skipped = 0;

// A message goes by its name.
enum class DevToDevMessage {
    CustomEvent,
    // The receiving side compares the method name with this one, so renaming it here alone would
    // turn the request into an ordinary event.
    SetPushTokenCallback,
    Initialize,
    LevelUp,
    RealPayment,
    InAppPurchase,
    Tutorial,
    SetUserData,
    InitialUserData
};

// A segment of 0 to 99 is drawn for each device and kept; one of 0 is drawn again at the next start.
bool isAllowedBySampling(float sampling)
{
    // Full sampling returns before the segment is read, so nothing is drawn, stored or logged.
    if (sampling >= 1) return true;
    KeyValueReaderInt segment("Statistics2.DevToDev.segment");
    if (segment.value() == 0) segment.setValue(Random::range(0, 100));
    const float threshold = sampling * 100;
    // The threshold itself is included: sampling 0.25 gives 25, so segment 25 is allowed and 26 is
    // not.
    const bool allowed = threshold >= static_cast<float>(segment.value());
    logInfo(fmt::format("[DevToDev] Sampling. Allowed={} Segment={} Threshold={}", allowed ? "True" : "False",
        segment.value(), threshold));
    return allowed;
}

void sendDevToDevMessage(
    DevToDevMessage message, const JSONObject& arguments, const StatisticsParameters* parameters = nullptr)
{
    AnalyticsUtilities::sendParcel(Statistics2_DevToDev::JAVA_CLASS_NAME, enumName(message), arguments, parameters);
}

class DevToDevProvider final : public IStatisticsProvider {
public:
    // Sends nothing yet; the Initialize message waits for setUserData, when the player is known.
    explicit DevToDevProvider(const Statistics2_DevToDev::Config& config)
        : config(config)
        , lastUserId(KeyValue::readString(lastDevToDevUser))
    {
    }

    // Reports the player and, on the first call, starts the SDK. With "A" stored and "B" playing,
    // the arguments are userId A and newUserId B; with no stored id, or the same one, just userId.
    // The parcel carries the full ids, and only the log masks them.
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
        sendDevToDevMessage(DevToDevMessage::InitialUserData, arguments);
        // Comes after the comparison and the message above, both of which need the old id.
        if (lastUserId != data.playerId) KeyValue::writeString(lastDevToDevUser, data.playerId);
        lastUserId = data.playerId;
        // exchange returns the flag's former value while setting it, so Initialize goes out once
        // for each provider, and after InitialUserData.
        if (!std::exchange(isInitMade, true))
            sendDevToDevMessage(
                DevToDevMessage::Initialize, jsonOf({{"appId", config.appId}, {"appSecret", config.appSecret}}));
    }
    void logLevelUp(int newLevel) override
    {
        sendDevToDevMessage(DevToDevMessage::LevelUp, jsonOf({{"level", newLevel}}));
    }

    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        sendEvent("Purchase Canceled", paymentParameters(payment), additionalArguments);
    }
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        sendEvent("Purchase Initiated", paymentParameters(payment), additionalArguments);
    }
    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        // A payment without a price is still sent, with the values of a default InAppPrice.
        const InAppPrice price = payment.price.value_or(InAppPrice());
        // The arguments describe the purchase itself, with the transaction id cut to its first 60
        // UTF-16 units; the parameters describe the event that goes with it.
        logDevToDevEvent(DevToDevMessage::RealPayment,
            jsonOf({{"transaction", utf16Part(payment.storeTransactionId, 0, 60)}, {"price", price.amountAsFloat()},
                {"productId", payment.productId}, {"currency", price.currency}, {"event", "Purchase Finished"}}),
            paymentParameters(payment), additionalArguments);
    }
    void logInnerMoneyPayment(const std::string& productId, int quantity, int price, const std::string& currencyId,
        const std::string& category, Parameters additionalArguments) override
    {
        // The purchase is described twice, and "type" differs: in these parameters it is the
        // currency, in the message's arguments below it is the category. The quantity is called
        // "amount" there.
        auto parameters = base();
        parameters.setString("productId", productId);
        parameters.setString("category", category);
        parameters.setInt("price", price);
        parameters.setInt("quantity", quantity);
        parameters.setString("type", currencyId);
        logDevToDevEvent(DevToDevMessage::InAppPurchase,
            jsonOf({{"id", productId}, {"type", category}, {"amount", quantity}, {"price", price},
                {"currency", currencyId}, {"event", "Inner Purchase"}}),
            std::move(parameters), additionalArguments);
    }

    void logFlowPoint(const std::string& category, const std::string& name) override
    {
        // Category "Shop" and name "Open" make the id "Shop - Open".
        sendEvent("Flow Point",
            {{"launch", launch}, {"category", category}, {"name", name}, {"id", category + " - " + name}});
    }
    void logLevelWin(int level, Parameters additionalArguments) override
    {
        sendEvent("Level Win", {{"launch", launch}, {"level", level}}, additionalArguments);
    }
    void logLevelLose(int level, Parameters additionalArguments) override
    {
        sendEvent("Level Lose", {{"launch", launch}, {"level", level}}, additionalArguments);
    }
    void logFirstSessionStep(int stepId, const std::string& stepName, int64_t duration) override
    {
        // The first step sends two Tutorial messages: one with step -1 to mark the start, then the
        // one below with step 1. Later steps send only the latter.
        if (stepId == 1)
            sendDevToDevMessage(DevToDevMessage::Tutorial, jsonOf({{"step", DevToDevTutorialState_Start}}));
        // The duration is narrowed to 32 bits and has to fit them.
        logDevToDevEvent(DevToDevMessage::Tutorial, jsonOf({{"event", "First Session Step"}, {"step", stepId}}),
            {{"launch", launch}, {"stepId", stepId}, {"stepName", stepName},
                {"stepDuration", static_cast<int32_t>(duration)}});
    }
    // Null parameters are fine here: the event then goes with just the launch and the level.
    void logEvent(const std::string& name, Parameters parameters) override { sendEvent(name, base(), parameters); }
    void logFirstSessionFinish(FirstSessionFinishReason reason, int, const std::string&) override
    {
        // Completed sends -2; any other reason counts as skipped and sends 0.
        const int step = reason == FirstSessionFinishReason::Completed ? DevToDevTutorialState_Finish
                                                                       : DevToDevTutorialState_Skipped;
        sendDevToDevMessage(DevToDevMessage::Tutorial, jsonOf({{"step", step}}));
    }
    void logServiceEvent(const std::string& type) override
    {
        sendEvent("Service Event", {{"launch", launch}, {"type", type}});
    }
    void logAhaMoment() override { sendEvent("Aha Moment", {{"launch", launch}}); }
    void setCustomValue(const std::string& key, const StatisticsParameters::Value& value) override
    {
        // Borrows the list format for a single pair: key "vip" with value 1 becomes one entry with
        // "key" and "value", and that entry serves as the arguments.
        sendDevToDevMessage(
            DevToDevMessage::SetUserData, StatisticsParameters{{key, value}}.toJsonArray().getObject(0));
    }

private:
    // The level is asked for anew for each event, while the launch is the one from the last
    // setUserData.
    StatisticsParameters base() const { return {{"launch", launch}, {"level", Statistics2::playerLevel()}}; }
    StatisticsParameters paymentParameters(const RealMoneyPayment& payment) const
    {
        auto parameters = base();
        payment.appendTo(parameters);
        return parameters;
    }
    static void logDevToDevEvent(DevToDevMessage message, const JSONObject& arguments, StatisticsParameters parameters,
        const StatisticsParameters* additionalArguments = nullptr)
    {
        // Joins the caller's arguments to this function's own copy, so the caller's set stays
        // unchanged.
        StatisticsParametersExtension::appendTo(additionalArguments, parameters);
        sendDevToDevMessage(message, arguments, &parameters);
    }
    static void sendEvent(const std::string& name, StatisticsParameters parameters,
        const StatisticsParameters* additionalArguments = nullptr)
    {
        logDevToDevEvent(
            DevToDevMessage::CustomEvent, jsonOf({{"event", name}}), std::move(parameters), additionalArguments);
    }

    // A copy, because the app's id and secret are needed only later, in setUserData.
    const Statistics2_DevToDev::Config config;
    std::string lastUserId;
    // Stays -1 until setUserData, and events sent before that carry -1.
    int launch = -1;
    bool isInitMade = false;
};
}

Own<IStatisticsProvider> Statistics2_DevToDev::create(const Config& config)
{
    if (!isAllowedBySampling(config.sampling)) return make<IStatisticsProvider>(); // which does nothing
    return make<DevToDevProvider>(config);
}

// Asks the native side for the push token. It works without a provider, so a device left out by
// sampling can use it too.
void Statistics2_DevToDev::setPushTokenCallback(bool useNoDevToDevMode, PushTokenCallback callback)
{
    // Registered before the message is sent, as the message carries the id. The callback moves
    // into the function, which outlives this call.
    const int id = SdkCallbacks::registerCallback([callback = std::move(callback)](const SdkParcel& reply) {
        // A reply without arguments or without a token counts as an empty token, and the callback
        // then gets false and an empty text.
        const std::string token = reply.arguments ? reply.arguments.getString("token").value_or("") : "";
        logInfo("Receive push token: " + masked(token));
        callback(!token.empty(), token);
    });
    sendDevToDevMessage(
        DevToDevMessage::SetPushTokenCallback, jsonOf({{"callback", id}, {"forcedMode", useNoDevToDevMode}}));
}

}
