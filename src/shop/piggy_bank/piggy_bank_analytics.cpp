/*
 * Logs all piggy bank events under one name and tells them apart by a parameter.
 */
#include "shop/piggy_bank/piggy_bank_analytics.h"

#include "engine/core/enum_name.h"
#include "services/analytics/statistics2.h"

namespace quarrytide {

void PiggyBankAnalytics::logPiggyBankEvent(PiggyBankAnalyticsEvents piggyBankEvent)
{
    Statistics2::logEvent("Piggy Bank Event", {{"name", enumName(piggyBankEvent)}});
}

}
