/*
 * Forwards a chosen set of the game's statistics to the engine's own analytics, with "Engine" as
 * the first argument of the call. Each override builds an event name and a small list of values,
 * and send() passes them to the current Analytics object; real-money payments go through
 * sendPayment() first. The provider keeps no state, so payment events ask Statistics2 for the
 * player's level at the moment they are sent. The extra parameters that callers hand in are not
 * forwarded.
 */
#include "engine/device/analytics.h"
#include "services/analytics/statistics_providers.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// Pads the level with zeros to four characters, so that levels sort as text in numeric order up to
// 9999: 7 becomes "0007" and 12 becomes "0012", while 12345 keeps its five digits.
std::string levelText(int level)
{
    return fmt::format("{:04}", level);
}
std::string levelText()
{
    return levelText(Statistics2::playerLevel());
}

class EngineAnalyticsProvider final : public IStatisticsProvider {
public:
    void logLevelUp(int newLevel) override { send("LevelUp", {{"level", levelText(newLevel)}}); }
    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, Parameters) override
    {
        sendPayment("Payment.Cancel", payment);
    }
    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters) override
    {
        sendPayment("Payment.Success", payment);
    }
    void logInnerMoneyPayment(const std::string& productId, int, int price, const std::string&,
        const std::string& category, Parameters) override
    {
        send("InnerPayment",
            {{"category", category}, {"productId", productId}, {"level", levelText()}, {"price", int64_t{price}}});
    }
    void logFlowPoint(const std::string& category, const std::string& name) override
    {
        // Category and name become part of the event name and there are no values: "Shop" and
        // "Open" give the event "Shop - Open".
        send(category + " - " + name, {});
    }
    void logLevelWin(int level, Parameters) override { send("LevelWin", {{"level", levelText(level)}}); }
    void logLevelLose(int level, Parameters) override { send("LevelLose", {{"level", levelText(level)}}); }

private:
    static void send(const std::string& name, const AnalyticsValues& values)
    {
        Analytics::current().send("Engine", name, values);
    }
    static void sendPayment(const std::string& name, const RealMoneyPayment& payment)
    {
        send(name, {{"category", payment.category}, {"productId", payment.productId}, {"level", levelText()}});
    }
};
}

Own<IStatisticsProvider> Statistics2_EngineAnalytics::create()
{
    return make<EngineAnalyticsProvider>();
}

}
