/*
 * Holds the texts of the game's notifications as constant tables. A PushInfo lists variants, each
 * with an id, a title and a text, and may add when the first push comes and how it repeats.
 * Notifications with a single text are built by onlyOne, which leaves the timing at PushInfo's
 * defaults. The reminders planned at launch carry their own push ids and timing.
 */
#include "data/time/time_utils.h"
#include "data/translations/lazy_translation.h"
#include "services/pushes/push_notifications_manager.h"

namespace quarrytide {

namespace {
// For variants that have a text but no title.
constexpr TranslationKey noTitle;

PushInfo onlyOne(TranslationKey title, TranslationKey text)
{
    // The braces stand for the PushInfo, its list of variants and the one variant. They fill
    // members by position, so this depends on the order in which PushInfo declares them.
    return {{{"v1", title, text}}};
}
}

using Holder = NotificationsInfoHolder;

// The English wording is itself what goes into the translation key, so rewording a text here
// changes its key as well.
const PushInfo Holder::freeChestInfo =
    onlyOne(_("New offers are available!"), _("Get your FREE chest before it disappears!"));
const PushInfo Holder::dailyTasksRunOut = onlyOne(
    _("Hurry up, time is running out!"), _("The day is almost over. Complete your Daily tasks to get a reward!"));
const PushInfo Holder::dailyTasksNextDay =
    onlyOne(_("New daily tasks!"), _("New daily tasks are available. Finish them to get a reward!"));
const PushInfo Holder::energyFullRefill =
    onlyOne(_("Energy is restored!"), _("You have energy. Come back to merge more items and enjoy the story!"));
const PushInfo Holder::orderFinished = onlyOne(_("Order Complete!"), _("Come back to collect your goodies!"));
// The curly apostrophe is part of the key, and a straight one would make a different key.
const PushInfo Holder::builderFinished =
    onlyOne(_("Job’s Done!"), _("One of your construction workers is ready for the next task!"));
const PushInfo Holder::fortuneWheel =
    onlyOne(_("Wheel of fortune is available!"), _("Come back and claim your gifts!"));
const PushInfo Holder::productionBuildings =
    onlyOne(_("Collect FREE resources!"), _("One of your buildings is ready to produce rewards!"));
// C++ accepts designated members only in the order of their declaration, so new ones have to be
// put in at their place.
const PushInfo Holder::WeekendTournamentInfo{
    .unnamedVariants = {{"v1", _("Weekend Tournament"), _("Compete with friends and earn prizes!")}},
    .namedVariants = {{"v1-per", _("It’s tournament time!"), _("Compete with friends and earn prizes!")}}};
const PushInfo Holder::EnergyLotteryInfo =
    onlyOne(_("The Energy offer is here!"), _("Come back to enjoy Energy lottery!"));

// Each row has its own push id, because PushNotifications cancels by id before it plans a series,
// and rows that shared one would wipe each other out. Counted in days from the same start, the
// rows follow one another: the first begins at 1 and 2, the second at 4 and 6, the third at 10 and
// 14, the last at 30 and 34. Even one step beyond repeatTimes, the third ends at 26, before the
// last begins. Larger counts or intervals can make them overlap.
const std::vector<Holder::Reminder> Holder::OnAppLaunchInfo{
    {PUSH_ID_PLANNED_REMINDER_1,
        {.unnamedVariants = {{"v1", _("Townsfolk are waiting for you!"), _("How about to relax and merge?🍨🥤")},
             {"v2", _("Quarrytide Town"), _("Mayor and others townsfolk in the Quarrytide miss you!")},
             {"v3", _("Mayor and others townsfolk need you!"), _("Have a minute to merge?")},
             {"v4", noTitle, _("Let's design, build, and decorate dozens of buildings!")},
             {"v5", _("Quarrytide Town"), _("Discover fantastic stories of Quarrytide!")}},
            .firstPushInterval = TimeUtilsMS::days(1),
            .repeatInterval = TimeUtilsMS::days(1),
            .repeatTimes = 2}},
    {PUSH_ID_PLANNED_REMINDER_4,
        {.unnamedVariants = {{"v1", _("Let's MERGE!"), _("Immerse yourself in a relaxing world of cityscapes!🌆")},
             {"v2", _("Quarrytide Town"), _("Continue your adventure today!")}},
            .firstPushInterval = TimeUtilsMS::days(4),
            .repeatInterval = TimeUtilsMS::days(2),
            .repeatTimes = 2}},
    {PUSH_ID_PLANNED_REMINDER_10,
        {.unnamedVariants = {{"v1", _("Let's play now!"), _("We can make the town even bigger together!")},
             {"v2", _("Quarrytide Town"), _("Meet plenty of bright adventure along the way in Quarrytide!🐣")}},
            .firstPushInterval = TimeUtilsMS::days(10),
            .repeatInterval = TimeUtilsMS::days(4),
            .repeatTimes = 4}},
    {PUSH_ID_PLANNED_REMINDER_30,
        {.unnamedVariants = {{"v1", _("Come back!"), _("Townsfolk are very sad without you!")},
             {"v2", noTitle, _("Quarrytide has a new secret for you to reveal!🙉🙊🙈")}},
            .firstPushInterval = TimeUtilsMS::days(30),
            .repeatInterval = TimeUtilsMS::days(4),
            .repeatTimes = 16}},
};

// Has a first interval but no repeat values, so those stay at PushInfo's defaults. Eight hours put
// it ahead of the first launch reminder, which waits a day.
const PushInfo Holder::day0Pushes{
    .unnamedVariants = {{"v1", _("Let's MERGE!"), _("Are you ready for new challenges?")},
        {"v2", _("Quarrytide Town"), _("Visit your town for new adventures 🤗")},
        {"v3", noTitle, _("Don't let the builder empty all the shelves in the Grocery Store!🤠🛍")},
        {"v4", _("Time to Merge!"), _("Help ambitious Mayor make the town even more beautiful!")},
        {"v5", _("Come back in Quarrytide Town!🏘🐹"), _("Life in the Quarrytide isn't the same without you!")}},
    .firstPushInterval = TimeUtilsMS::hours(8)};

}
