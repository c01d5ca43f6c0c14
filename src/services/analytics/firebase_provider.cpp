/*
 * Sends the game's statistics to a Java class as parcels, each made of a method name, JSON
 * arguments and optional parameters. Building the provider sends "init", so that parcel precedes
 * the others from the same object. Events go through logFirebaseCustomEvent(), which normalizes
 * the name; those that accept parameters from the caller pass through sendAdding() first. The
 * launch number comes from setUserData() and is -1 until then, while the player's level is mostly
 * asked of Statistics2 when the event is sent.
 */
#include "engine/core/text.h"
#include "services/analytics/analytics_parcels.h"
#include "services/analytics/statistics_providers.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr auto FIREBASE_PLAYER_LEVEL = "level";
constexpr auto FIREBASE_PLAYER_LEVEL_UP = "level_up";

// Sends each event with the player's launch and level.
class FirebaseProvider final : public IStatisticsProvider {
public:
    FirebaseProvider() { sendParcel("init", nullptr); }

    void setUserData(const StatisticsUserData& data) override
    {
        launch = data.launch;
        // The launch number is refreshed at each call, but the id goes out only at the first:
        // exchange() returns the old flag and raises it in one step. A later call with another
        // player's id therefore sends nothing.
        if (std::exchange(isPlayerIdSet, true)) return;
        JSONObject arguments;
        arguments.set("userId", data.playerId);
        sendParcel("setUserId", arguments);
    }
    void logLevelUp(int newLevel) override
    {
        // Sends the new level as it was passed in, without asking Statistics2, so the event does
        // not depend on whether the stored level has been updated yet.
        logFirebaseCustomEvent(FIREBASE_PLAYER_LEVEL_UP, {{FIREBASE_PLAYER_LEVEL, newLevel}});
    }

    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        // makeFirebaseId() turns this name into "purchase_canceled", the same form as the two
        // other payment events.
        sendPayment("Purchase Canceled", payment, additionalArguments);
    }
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        sendPayment("purchase_initiated", payment, additionalArguments);
    }
    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        sendPayment("purchase_finished", payment, additionalArguments);
    }
    void logInnerMoneyPayment(const std::string& productId, int quantity, int price, const std::string& currencyId,
        const std::string& category, Parameters additionalArguments) override
    {
        // These values are this event's own part. sendAdding() joins them with the caller's
        // parameters, if there are any.
        sendAdding("inner_purchase", additionalArguments,
            {{"launch", launch}, {"level", Statistics2::playerLevel()}, {"productId", productId},
                {"category", category}, {"price", price}, {"quantity", quantity}, {"type", currencyId}});
    }

    void logFlowPoint(const std::string& category, const std::string& name) override
    {
        logFirebaseCustomEvent("flow_point",
            {{"launch", launch}, {"category", category}, {"name", name}, {"id", category + " - " + name}});
    }
    void logLevelWin(int level, Parameters additionalArguments) override
    {
        // The level is the one that was played, passed in by the caller, and not the player's
        // level that payments and general events report.
        sendAdding("level_win", additionalArguments, {{"launch", launch}, {"level", level}});
    }
    void logLevelLose(int level, Parameters additionalArguments) override
    {
        sendAdding("level_lose", additionalArguments, {{"launch", launch}, {"level", level}});
    }
    void logFirstSessionStep(int stepId, const std::string& stepName, int64_t duration) override
    {
        // A parameter holds a 32-bit integer or a text, so the 64-bit duration is cast. It fits up
        // to 2,147,483,647 ms, a little under 25 days, and the -1 that stands for an unknown
        // duration is kept.
        logFirebaseCustomEvent("first_session_step",
            {{"launch", launch}, {"stepId", stepId}, {"stepName", stepName},
                {"stepDuration", static_cast<int32_t>(duration)}});
    }
    void logFirstSessionFinish(FirstSessionFinishReason reason, int lastEventId, const std::string& title) override
    {
        logFirebaseCustomEvent(
            reason == FirstSessionFinishReason::Completed ? "first_session_completed" : "first_session_skipped",
            {{"stepId", lastEventId}, {"stepName", title}});
    }

    void logEvent(const std::string& name, Parameters parameters) override
    {
        sendAdding(name, parameters, {{"launch", launch}, {"level", Statistics2::playerLevel()}});
    }
    void logServiceEvent(const std::string& type) override
    {
        logFirebaseCustomEvent("service_event", {{"launch", launch}, {"type", type}});
    }
    void logAhaMoment() override { logFirebaseCustomEvent("aha_moment", {{"launch", launch}}); }
    void setCustomValue(const std::string& key, const StatisticsParameters::Value& value) override
    {
        JSONObject arguments;
        // The key gets the same normalization as event names, so "Best Score" and "best_score" set
        // the same value. The value is sent as text whatever its type.
        arguments.set("key", makeFirebaseId(key));
        arguments.set("value", StatisticsParametersExtension::toText(value));
        sendParcel("setCustomValue", arguments);
    }

private:
    // Lower-cases the name and replaces each space with an underscore: "Flow Point" gives
    // "flow_point". Other characters, such as a hyphen, are not replaced.
    static std::string makeFirebaseId(const std::string& name)
    {
        std::string id = lowerCase(name);
        std::ranges::replace(id, ' ', '_');
        return id;
    }
    // The one way out to the Java side. The method name is plain text that the receiving class has
    // to know, so a change here needs the same change there.
    static void sendParcel(
        const std::string& method, const JSONObject& arguments, const StatisticsParameters* parameters = nullptr)
    {
        AnalyticsUtilities::sendParcel(Statistics2_Firebase::JAVA_CLASS_NAME, method, arguments, parameters);
    }
    static void logFirebaseCustomEvent(const std::string& name, const StatisticsParameters& parameters)
    {
        JSONObject arguments;
        arguments.set("event", makeFirebaseId(name));
        sendParcel("logEvent", arguments, &parameters);
    }
    // Adds to the caller's own parameters, where there are any.
    static void sendAdding(const std::string& name, Parameters additionalArguments, StatisticsParameters own)
    {
        // The caller's object, when there is one, is what gets sent, so the event's own values
        // have to be joined to it before the next line. Without one, own is sent alone.
        if (additionalArguments) StatisticsParametersExtension::appendTo(&own, *additionalArguments);
        logFirebaseCustomEvent(name, additionalArguments ? *additionalArguments : own);
    }
    void sendPayment(const std::string& name, const RealMoneyPayment& payment, Parameters additionalArguments)
    {
        StatisticsParameters own{{"launch", launch}, {"level", Statistics2::playerLevel()}};
        // The payment adds its own fields to launch and level before the caller's parameters come
        // into play, so the three payment events share one set of values.
        payment.appendTo(own);
        sendAdding(name, additionalArguments, std::move(own));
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
