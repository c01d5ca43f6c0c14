#pragma once

#include "engine/core/object.h"
#include "services/analytics/real_money_payment.h"
#include "services/analytics/statistics_parameters.h"

namespace quarrytide {

enum class FirstSessionFinishReason { Completed = 0, Skipped = 1 };

struct StatisticsUserData {
    std::string playerId;
    int launch = 1;
    int level = 0; // the highest that was reported
};

// One analytics service. It turns the game's events into its own vocabulary, and leaves out what it has no use for.
// Parameters may be none. What a provider adds to them, later providers and the caller see as well.
class IStatisticsProvider {
public:
    using Parameters = StatisticsParameters*;

    virtual ~IStatisticsProvider() = default;
    virtual void setUserData(const StatisticsUserData& data) { }
    virtual void logLevelUp(int newLevel) { }
    virtual void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, Parameters additionalArguments) { }
    virtual void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, Parameters additionalArguments) { }
    virtual void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters additionalArguments) { }
    virtual void logInnerMoneyPayment(const std::string& productId, int quantity, int price,
        const std::string& currencyId, const std::string& category, Parameters additionalArguments)
    {
    }
    virtual void logFlowPoint(const std::string& category, const std::string& name) { }
    virtual void logLevelWin(int level, Parameters additionalArguments) { }
    virtual void logLevelLose(int level, Parameters additionalArguments) { }
    virtual void logFirstSessionStep(int stepId, const std::string& stepName, int64_t stepDurationMiliseconds) { }
    virtual void logEvent(const std::string& name, Parameters parameters) { }
    virtual void logFirstSessionFinish(FirstSessionFinishReason reason, int lastEventId, const std::string& title) { }
    virtual void logServiceEvent(const std::string& type) { }
    virtual void logAhaMoment() { }
    virtual void setCustomValue(const std::string& key, const StatisticsParameters::Value& value) { }
};

// Hands each event to every provider, in the order in which they were added. It outlives a new log-in.
//
//     Statistics2::logEvent("Rate Game Action", {{"rateType", "Rate_Clicked"}});
class Statistics2 {
public:
    using UserData = StatisticsUserData;
    using Parameters = StatisticsParameters*;

    static void addProvider(Own<IStatisticsProvider> provider);
    static void init(); // providers hear of the player from now on
    static void setPlayerContext(const UserData& data);
    static const std::optional<UserData>& userData();
    static int playerLevel(); // 0 without a player

    // While it is set, no event reaches anybody.
    static bool doNotReport();
    static void setDoNotReport(bool value);

    static void logLevelUp(int newLevel); // once for each level, and only upwards
    static void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, StatisticsParameters additionalArguments);
    static void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, StatisticsParameters additionalArguments);
    static void logRealMoneyPayment(const RealMoneyPayment& payment, StatisticsParameters additionalArguments);
    static void logInnerMoneyPayment(const std::string& productId, int quantity, int price,
        const std::string& currencyId, const std::string& category, StatisticsParameters additionalArguments);
    static void logFlowPoint(const std::string& category, const std::string& name);
    static void logLevelWin(int level, Parameters additionalArguments = nullptr);
    static void logLevelLose(int level, Parameters additionalArguments = nullptr);
    static void logFirstSessionStep(int stepId, const std::string& stepName, int64_t stepDurationMiliseconds);
    static void logEvent(const std::string& name, Parameters parameters = nullptr);
    static void logEvent(const std::string& name, StatisticsParameters&& parameters) { logEvent(name, &parameters); }
    static void logFirstSessionFinish(FirstSessionFinishReason reason, int lastEventId, const std::string& title);
    static void logServiceEvent(const std::string& type);
    static void logAhaMoment();
    static void setCustomValue(const std::string& key, const StatisticsParameters::Value& value);
};

}
