#include "services/analytics/statistics2.h"

#include "engine/core/per_run.h"

namespace quarrytide {

namespace {
struct Redirect {
    std::vector<Own<IStatisticsProvider>> providers;
    std::optional<Statistics2::UserData> userData;
    bool inited = false;
    bool doNotReport = false;

    template <class... Parameters, class... Arguments>
    void toAll(void (IStatisticsProvider::*operation)(Parameters...), Arguments&&... arguments)
    {
        for (const auto& provider : providers) ((*provider).*operation)(arguments...);
    }
    template <class... Parameters, class... Arguments>
    void report(void (IStatisticsProvider::*operation)(Parameters...), Arguments&&... arguments)
    {
        if (!doNotReport) toAll(operation, arguments...);
    }
};
PerRun<Redirect> redirect;
}

void Statistics2::addProvider(Own<IStatisticsProvider> provider)
{
    redirect->providers.push_back(std::move(provider));
}

void Statistics2::init()
{
    if (std::exchange(redirect->inited, true) || !redirect->userData) return;
    redirect->toAll(&IStatisticsProvider::setUserData, *redirect->userData);
}

void Statistics2::setPlayerContext(const UserData& data)
{
    redirect->userData = data;
    if (redirect->inited) redirect->toAll(&IStatisticsProvider::setUserData, data);
}

const std::optional<Statistics2::UserData>& Statistics2::userData()
{
    return redirect->userData;
}
int Statistics2::playerLevel()
{
    return redirect->userData ? redirect->userData->level : 0;
}

bool Statistics2::doNotReport()
{
    return redirect->doNotReport;
}
void Statistics2::setDoNotReport(bool value)
{
    redirect->doNotReport = value;
}

void Statistics2::logLevelUp(int newLevel)
{
    auto& player = redirect->userData;
    if (redirect->doNotReport || !player || newLevel <= player->level) return;
    player->level = newLevel;
    redirect->toAll(&IStatisticsProvider::logLevelUp, newLevel);
}

void Statistics2::logRealMoneyPaymentCancel(const RealMoneyPayment& payment, StatisticsParameters additional)
{
    redirect->report(&IStatisticsProvider::logRealMoneyPaymentCancel, payment, &additional);
}
void Statistics2::logRealMoneyPaymentInitiated(const RealMoneyPayment& payment, StatisticsParameters additional)
{
    redirect->report(&IStatisticsProvider::logRealMoneyPaymentInitiated, payment, &additional);
}
void Statistics2::logRealMoneyPayment(const RealMoneyPayment& payment, StatisticsParameters additional)
{
    redirect->report(&IStatisticsProvider::logRealMoneyPayment, payment, &additional);
}

void Statistics2::logInnerMoneyPayment(const std::string& productId, int quantity, int price,
    const std::string& currencyId, const std::string& category, StatisticsParameters additional)
{
    redirect->report(
        &IStatisticsProvider::logInnerMoneyPayment, productId, quantity, price, currencyId, category, &additional);
}

void Statistics2::logFlowPoint(const std::string& category, const std::string& name)
{
    redirect->report(&IStatisticsProvider::logFlowPoint, category, name);
}
void Statistics2::logLevelWin(int level, Parameters additional)
{
    redirect->report(&IStatisticsProvider::logLevelWin, level, additional);
}
void Statistics2::logLevelLose(int level, Parameters additional)
{
    redirect->report(&IStatisticsProvider::logLevelLose, level, additional);
}
void Statistics2::logFirstSessionStep(int stepId, const std::string& stepName, int64_t stepDurationMiliseconds)
{
    redirect->report(&IStatisticsProvider::logFirstSessionStep, stepId, stepName, stepDurationMiliseconds);
}
void Statistics2::logEvent(const std::string& name, Parameters parameters)
{
    redirect->report(&IStatisticsProvider::logEvent, name, parameters);
}
void Statistics2::logFirstSessionFinish(FirstSessionFinishReason reason, int lastEventId, const std::string& title)
{
    redirect->report(&IStatisticsProvider::logFirstSessionFinish, reason, lastEventId, title);
}
void Statistics2::logServiceEvent(const std::string& type)
{
    redirect->report(&IStatisticsProvider::logServiceEvent, type);
}
void Statistics2::logAhaMoment()
{
    redirect->report(&IStatisticsProvider::logAhaMoment);
}
void Statistics2::setCustomValue(const std::string& key, const StatisticsParameters::Value& value)
{
    redirect->report(&IStatisticsProvider::setCustomValue, key, value);
}

}
