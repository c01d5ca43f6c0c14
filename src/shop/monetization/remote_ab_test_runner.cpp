/*
 * Answers whether a player counts as new by experience level, and reports the start of a test to
 * two analytics services.
 */
#include "shop/monetization/remote_ab_test_runner.h"

#include "data/time/backend_time.h"
#include "data/time/time_utils.h"
#include "economy/experience/experience_manager.h"
#include "services/analytics/delta_dna_analytics.h"
#include "services/analytics/statistics2.h"

namespace quarrytide {

bool RemoteAbTestRunner::isNewPlayer()
{
    // Level 1 still counts as new, and reaching level 2 ends it.
    return ExperienceManager::Instance().mainExperienceLevel() < 2;
}

void RemoteAbTestRunner::onNewTestStart(const RemoteAbTest& test, const std::string& variantId)
{
    Statistics2::logEvent("AB Test Start", {{"test", test.testId}, {"variant", variantId}});
    // The start date comes from the backend's time and is sent as text.
    DeltaDnaAnalytics::Instance().logEvent("ab_cohort",
        {
            {"ab_experiment_name", test.testId},
            {"ab_experiment_group", variantId},
            {"ab_start_date", TimeUtilsMS::getDateAndTimeString(BackendTime::BackendNow().timestamp)},
        });
}

}
