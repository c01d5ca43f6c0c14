/*
 * Turns a unit and a count of periods into a length in milliseconds, a translated text and a text
 * for developers.
 */
#include "shop/records/real_money_subscription.h"

#include "data/time/time_utils.h"
#include "data/translations/translation.h"

namespace quarrytide {

int64_t SubscriptionDuration::getDuration() const
{
    using enum SubscriptionDurationUnit;
    switch (unit) {
    case Day:
        return TimeUtilsMS::days(periods);
    case Week:
        // Two weeks are days(2) * 7, the same length as 14 periods of a day.
        return TimeUtilsMS::days(periods) * 7;
    case Month:
        return TimeUtilsMS::days(periods) * 30;
    case Year:
        return TimeUtilsMS::days(periods) * 365;
    }
    // Reached only if unit holds a number outside the enum; such a duration has no length.
    return 0;
}

std::string SubscriptionDuration::displayText() const
{
    using enum SubscriptionDurationUnit;
    const std::string count = std::to_string(periods) + ' ';
    switch (unit) {
    case Day:
        // 7 and 3 days are translated as whole phrases. Another count is put in front of the
        // translated word, so 5 gives "5 " and then the word for days.
        if (periods == 7) return Translation::_("7 days");
        return periods == 3 ? Translation::_("3 days") : count + Translation::_("days");
    case Week:
        return periods == 1 ? Translation::_("1 week") : count + Translation::_("weeks");
    case Month:
        return periods == 1 ? Translation::_("1 month") : count + Translation::_("months");
    case Year:
        return count + Translation::_("year");
    }
    return ToString();
}

std::string SubscriptionDuration::ToString() const
{
    return std::to_string(periods) + " (" + enumName(unit) + ')';
}

}
