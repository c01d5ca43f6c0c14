/*
 * Fans each event out to the added providers and remembers the player for them. Events go through
 * report, which drops them while doNotReport is set; player data goes through toAll, which ignores
 * that switch. Add providers before init: one that is added later gets no player data until the
 * next setPlayerContext. Player data that arrives before init is held and handed over by it.
 */
#include "services/analytics/statistics2.h"

#include "engine/core/per_run.h"

namespace quarrytide {

namespace {
struct Statistics2_Redirect {
    std::vector<Own<IStatisticsProvider>> redirect;
    std::optional<Statistics2::UserData> _user_data;
    bool _inited = false;
    bool doNotReport = false;

    template <class... Parameters, class... Arguments>
    void toAll(void (IStatisticsProvider::*operation)(Parameters...), Arguments&&... arguments)
    {
        // The arguments are passed on as they are, without std::forward, because the first
        // provider could otherwise move a value away from the next. A provider must not add
        // another one during a call, since that could invalidate this loop.
        for (const auto& provider : redirect) ((*provider).*operation)(arguments...);
    }
    template <class... Parameters, class... Arguments>
    void report(void (IStatisticsProvider::*operation)(Parameters...), Arguments&&... arguments)
    {
        // Held-back events are dropped, not queued for later.
        if (!doNotReport) toAll(operation, arguments...);
    }
};
PerRun<Statistics2_Redirect> _redirect;
}

void Statistics2::addProvider(Own<IStatisticsProvider> provider)
{
    _redirect->redirect.push_back(std::move(provider));
}

void Statistics2::init()
{
    // The flag is set even when there is no player yet, so that a later setPlayerContext delivers
    // the data itself. A second init stops here and sends nothing twice.
    if (std::exchange(_redirect->_inited, true) || !_redirect->_user_data) return;
    _redirect->toAll(&IStatisticsProvider::setUserData, *_redirect->_user_data);
}

void Statistics2::setPlayerContext(const UserData& data)
{
    _redirect->_user_data = data;
    if (_redirect->_inited) _redirect->toAll(&IStatisticsProvider::setUserData, data);
}

const std::optional<Statistics2::UserData>& Statistics2::userData()
{
    return _redirect->_user_data;
}
int Statistics2::playerLevel()
{
    return _redirect->_user_data ? _redirect->_user_data->level : 0;
}

bool Statistics2::doNotReport()
{
    return _redirect->doNotReport;
}
void Statistics2::setDoNotReport(bool value)
{
    _redirect->doNotReport = value;
}

void Statistics2::logLevelUp(int newLevel)
{
    auto& player = _redirect->_user_data;
    // With the player at level 5, a call with 7 stores and sends 7; a later 6 or 7 is ignored.
    // While reporting is off the level stays as it was, so the same level can still be sent
    // afterwards.
    if (_redirect->doNotReport || !player || newLevel <= player->level) return;
    player->level = newLevel;
    // The switch was already tested above, hence toAll. The level is stored first, so a provider
    // that asks for playerLevel gets the new one.
    _redirect->toAll(&IStatisticsProvider::logLevelUp, newLevel);
}

void Statistics2::logRealMoneyPaymentCancel(const RealMoneyPayment& payment, StatisticsParameters additionalArguments)
{
    // The parameters are this call's own copy: what one provider adds reaches the next ones but
    // not the caller, and the pointer is never null.
    _redirect->report(&IStatisticsProvider::logRealMoneyPaymentCancel, payment, &additionalArguments);
}
void Statistics2::logRealMoneyPaymentInitiated(
    const RealMoneyPayment& payment, StatisticsParameters additionalArguments)
{
    _redirect->report(&IStatisticsProvider::logRealMoneyPaymentInitiated, payment, &additionalArguments);
}
void Statistics2::logRealMoneyPayment(const RealMoneyPayment& payment, StatisticsParameters additionalArguments)
{
    _redirect->report(&IStatisticsProvider::logRealMoneyPayment, payment, &additionalArguments);
}

void Statistics2::logInnerMoneyPayment(const std::string& productId, int quantity, int price,
    const std::string& currencyId, const std::string& category, StatisticsParameters additionalArguments)
{
    _redirect->report(&IStatisticsProvider::logInnerMoneyPayment, productId, quantity, price, currencyId, category,
        &additionalArguments);
}

void Statistics2::logFlowPoint(const std::string& category, const std::string& name)
{
    _redirect->report(&IStatisticsProvider::logFlowPoint, category, name);
}
void Statistics2::logLevelWin(int level, Parameters additionalArguments)
{
    // Here the caller's own pointer goes through, which may be null and lets the caller see
    // additions.
    _redirect->report(&IStatisticsProvider::logLevelWin, level, additionalArguments);
}
void Statistics2::logLevelLose(int level, Parameters additionalArguments)
{
    _redirect->report(&IStatisticsProvider::logLevelLose, level, additionalArguments);
}
void Statistics2::logFirstSessionStep(int stepId, const std::string& stepName, int64_t stepDurationMiliseconds)
{
    _redirect->report(&IStatisticsProvider::logFirstSessionStep, stepId, stepName, stepDurationMiliseconds);
}
void Statistics2::logEvent(const std::string& name, Parameters parameters)
{
    _redirect->report(&IStatisticsProvider::logEvent, name, parameters);
}
void Statistics2::logFirstSessionFinish(FirstSessionFinishReason reason, int lastEventId, const std::string& title)
{
    _redirect->report(&IStatisticsProvider::logFirstSessionFinish, reason, lastEventId, title);
}
void Statistics2::logServiceEvent(const std::string& type)
{
    _redirect->report(&IStatisticsProvider::logServiceEvent, type);
}
void Statistics2::logAhaMoment()
{
    _redirect->report(&IStatisticsProvider::logAhaMoment);
}
void Statistics2::setCustomValue(const std::string& key, const StatisticsParameters::Value& value)
{
    // A value set while reporting is off is lost, and has to be set again later.
    _redirect->report(&IStatisticsProvider::setCustomValue, key, value);
}

}
