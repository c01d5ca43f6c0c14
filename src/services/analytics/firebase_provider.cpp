#include "engine/core/text.h"
#include "services/analytics/analytics_parcels.h"
#include "services/analytics/statistics_providers.h"

#include <algorithm>

namespace quarrytide {

namespace {
// Sends each event with the player's launch and level.
class FirebaseProvider final : public IStatisticsProvider {
public:
    FirebaseProvider() { sendParcel("init", nullptr); }

    void setUserData(const StatisticsUserData& data) override
    {
        launch = data.launch;
        if (std::exchange(isPlayerIdSet, true)) return;
        JSONObject arguments;
        arguments.set("userId", data.playerId);
        sendParcel("setUserId", arguments);
    }
    void logLevelUp(int newLevel) override { send("level_up", {{"level", newLevel}}); }

    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, Parameters additional) override
    {
        sendPayment("Purchase Canceled", payment, additional);
    }
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, Parameters additional) override
    {
        sendPayment("purchase_initiated", payment, additional);
    }
    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters additional) override
    {
        sendPayment("purchase_finished", payment, additional);
    }
    void logInnerMoneyPayment(const std::string& productId, int quantity, int price, const std::string& currencyId,
        const std::string& category, Parameters additional) override
    {
        sendAdding("inner_purchase", additional,
            {{"launch", launch}, {"level", Statistics2::playerLevel()}, {"productId", productId},
                {"category", category}, {"price", price}, {"quantity", quantity}, {"type", currencyId}});
    }

    void logFlowPoint(const std::string& category, const std::string& name) override
    {
        send("flow_point",
            {{"launch", launch}, {"category", category}, {"name", name}, {"id", category + " - " + name}});
    }
    void logLevelWin(int level, Parameters additional) override
    {
        sendAdding("level_win", additional, {{"launch", launch}, {"level", level}});
    }
    void logLevelLose(int level, Parameters additional) override
    {
        sendAdding("level_lose", additional, {{"launch", launch}, {"level", level}});
    }
    void logFirstSessionStep(int stepId, const std::string& stepName, int64_t duration) override
    {
        send("first_session_step",
            {{"launch", launch}, {"stepId", stepId}, {"stepName", stepName},
                {"stepDuration", static_cast<int32_t>(duration)}});
    }
    void logFirstSessionFinish(FirstSessionFinishReason reason, int lastEventId, const std::string& title) override
    {
        send(reason == FirstSessionFinishReason::Completed ? "first_session_completed" : "first_session_skipped",
            {{"stepId", lastEventId}, {"stepName", title}});
    }

    void logEvent(const std::string& name, Parameters parameters) override
    {
        sendAdding(name, parameters, {{"launch", launch}, {"level", Statistics2::playerLevel()}});
    }
    void logServiceEvent(const std::string& type) override
    {
        send("service_event", {{"launch", launch}, {"type", type}});
    }
    void logAhaMoment() override { send("aha_moment", {{"launch", launch}}); }
    void setCustomValue(const std::string& key, const StatisticsParameters::Value& value) override
    {
        JSONObject arguments;
        arguments.set("key", makeFirebaseId(key));
        arguments.set("value", StatisticsParametersExtension::toText(value));
        sendParcel("setCustomValue", arguments);
    }

private:
    static std::string makeFirebaseId(const std::string& name)
    {
        std::string id = lowerCase(name);
        std::ranges::replace(id, ' ', '_');
        return id;
    }
    static void sendParcel(
        const std::string& method, const JSONObject& arguments, const StatisticsParameters* parameters = nullptr)
    {
        AnalyticsUtilities::sendParcel(Statistics2_Firebase::JAVA_CLASS_NAME, method, arguments, parameters);
    }
    static void send(const std::string& name, const StatisticsParameters& parameters)
    {
        JSONObject arguments;
        arguments.set("event", makeFirebaseId(name));
        sendParcel("logEvent", arguments, &parameters);
    }
    // Adds to the caller's own parameters, where there are any.
    static void sendAdding(const std::string& name, Parameters additional, StatisticsParameters own)
    {
        if (additional) StatisticsParametersExtension::appendTo(&own, *additional);
        send(name, additional ? *additional : own);
    }
    void sendPayment(const std::string& name, const RealMoneyPayment& payment, Parameters additional)
    {
        StatisticsParameters own{{"launch", launch}, {"level", Statistics2::playerLevel()}};
        payment.appendTo(own);
        sendAdding(name, additional, std::move(own));
    }

    int launch = -1;
    bool isPlayerIdSet = false; // the first player's id stays with the service
};
}

Own<IStatisticsProvider> Statistics2_Firebase::create()
{
    return make<FirebaseProvider>();
}

}
