/*
 * Writes statistics calls to the log as readable text instead of sending them to a service. Each
 * override formats its arguments and hands them to write(), which adds the "[Statistics2]" mark;
 * the describe() functions turn parameters into text. Parameter values pass through
 * AnalyticsLog::shown() and the player's id through masked(), so new output should take the same
 * way. The provider holds no state and asks for no order of calls.
 */
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "services/analytics/analytics_log.h"
#include "services/analytics/statistics_providers.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// Puts the type before the value, so that the number 5 and the text "5" can be told apart in the
// log. The key goes along because shown() takes it together with the value.
std::string describe(std::string_view key, const StatisticsParameters::Value& value)
{
    const char* type = std::holds_alternative<int32_t>(value) ? "(int)" : "(string)";
    return type + AnalyticsLog::shown(key, StatisticsParametersExtension::toText(value));
}

// Lists the sum first, if there is one, and then each pair. If shown() leaves the value as it is,
// a level of 5 reads "level=(int)5" followed by three spaces.
std::string describe(const StatisticsParameters* parameters)
{
    // A null pointer is told apart from parameters that are present but empty, which give an empty
    // text.
    if (!parameters) return "NO-PARAMETERS";
    std::string text;
    // The sum has no key of its own, so an empty one is passed.
    if (const auto& sum = parameters->accumulatedValue) text = "Sum: " + describe("", *sum) + '\t';
    for (const auto& [key, value] : parameters->getValues()) text += key + '=' + describe(key, value) + "   ";
    return text;
}

class LogProvider final : public IStatisticsProvider {
public:
    void setUserData(const StatisticsUserData& data) override
    {
        write("setUserData {} lev={} launch={}", masked(data.playerId), data.level, data.launch);
    }
    void logLevelUp(int newLevel) override { write("logLevelUp {}", newLevel); }
    void logRealMoneyPaymentCancel(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        writePayment("logRealMoneyPaymentCancel", payment, additionalArguments);
    }
    void logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        writePayment("logRealMoneyPaymentInitiated", payment, additionalArguments);
    }
    void logRealMoneyPayment(const RealMoneyPayment& payment, Parameters additionalArguments) override
    {
        writePayment("logRealMoneyPayment", payment, additionalArguments);
    }
    void logInnerMoneyPayment(const std::string& productId, int, int price, const std::string& currencyId,
        const std::string& category, Parameters additionalArguments) override
    {
        // A message with a line break repeats the mark after it by hand, since write() puts it
        // only at the very start. Without that, the second line would be lost to a search for the
        // mark.
        write("logInnerMoneyPayment {} {} currency={} category={}\n[Statistics2] {}", productId, price, currencyId,
            category, describe(additionalArguments));
    }
    void logFlowPoint(const std::string& category, const std::string& name) override
    {
        write("logFlowPoint {} {}", category, name);
    }
    void logLevelWin(int level, Parameters additionalArguments) override
    {
        write("logLevelWin {}\t{}", level, describe(additionalArguments));
    }
    void logLevelLose(int level, Parameters additionalArguments) override
    {
        write("logLevelLose {}\t{}", level, describe(additionalArguments));
    }
    void logFirstSessionStep(int stepId, const std::string& stepName, int64_t duration) override
    {
        write("logFirstSessionStep \n[Statistics2] Step Id: {} \tStep Name: {} \tStep Duration: {}ms", stepId, stepName,
            duration);
    }
    void logEvent(const std::string& name, Parameters parameters) override
    {
        write("logEvent {}\t{}", name, describe(parameters));
    }
    void logFirstSessionFinish(FirstSessionFinishReason reason, int lastEventId, const std::string& title) override
    {
        write("logFirstSessionFinish {}\n[Statistics2] Step Id: {} \tStep Name: {}", enumName(reason), lastEventId,
            title);
    }
    void logServiceEvent(const std::string& type) override { write("logServiceEvent {}", type); }
    void logAhaMoment() override { write("logAhaMoment"); }
    void setCustomValue(const std::string& key, const StatisticsParameters::Value& value) override
    {
        write("setCustomValue {}\t{}", key, describe(key, value));
    }

private:
    template <class... Values>
    static void write(fmt::format_string<const Values&...> text, const Values&... values)
    {
        logInfo("[Statistics2] " + fmt::format(text, values...));
    }
    // Shared by the three payment calls, whose name comes in as a value because the format text
    // must stay constant. A payment without a price leaves that place empty, so two spaces stand
    // before "category=".
    static void writePayment(const char* operation, const RealMoneyPayment& payment, Parameters additionalArguments)
    {
        write("{} {} {} category={}\n[Statistics2] {}", operation, payment.productId,
            payment.price ? payment.price->ToString() : "", payment.category, describe(additionalArguments));
    }
};
}

Own<IStatisticsProvider> Statistics2_Log::create()
{
    return make<LogProvider>();
}

}
