/*
 * Decides whether a request to rate the game is due, and plans it in the scene's queue. When its
 * turn comes, the native review is tried first; the game's own pop-up, which leads to the store,
 * follows only if that call returns false. RateGamePopUp keeps the last launch with a request and
 * the rated mark, and isTimeToShow() reads both.
 */
#include "shell/routes/rate_mini_route.h"

#include "backend/config/game_config.h"
#include "economy/experience/experience_manager.h"
#include "services/analytics/analytics_manager.h"
#include "services/bridge/veltro_native.h"
#include "shell/messages/rate_game_pop_up.h"
#include "shell/routes/game_story.h"
#include "shell/routes/launch_spacing.h"

namespace quarrytide {

namespace {
constexpr LaunchSpacing rateSpacing{.gaps = {4, 9, 19, 49}, .gapsAfterConsent = {9, 19, 39, 49}};

using RateType = AnalyticsManager::RateType;

void reportRating(RateType type)
{
    AnalyticsManager::Instance().logRateGameAction(type);
}
}

void RateMiniRoute::miniRoute(Ref<GameScene> scene, MiniRouteParams& args)
{
    if (!isTimeToShow(args)) return;
    // Set at planning, before any dialog is on the screen, so that later mini routes of the same
    // run can already see it.
    args.rateGamePopUpWasJustShown = true;
    scene->lockerRoutes->addPlanActionLastAsync(
        "RateGame_miniRoute_startRateRoute", [scene] { return startRateRoute(scene); });
}

bool RateMiniRoute::isTimeToShow(const MiniRouteParams&)
{
    return ExperienceManager::Instance().mainExperienceLevel() >= GameStory::Rate_PopUp_MinLevel
        && rateSpacing.isDue(RateGamePopUp::getLastShownLaunch(), isRated());
}

bool RateMiniRoute::isRated()
{
    return RateGamePopUp::isRated();
}

Task<> RateMiniRoute::startRateRoute(Ref<GameScene> scene)
{
    // Marked before either kind of request, so a native review or a declined pop-up counts as
    // shown too.
    RateGamePopUp::markShown();
    if (VeltroNative::tryToShowNativeReview()) co_return reportRating(RateType::Native_Rate_Opened);

    reportRating(RateType::Rate_Promt_Opened);
    if (co_await RateGamePopUp::create(scene) == MessageAnswer::Continue) startRate();
}

void RateMiniRoute::startRate()
{
    reportRating(RateType::Rate_Clicked);
    // Going to the store counts as having rated, since what the player does there isn't reported
    // back.
    RateGamePopUp::markRated();
    IsPackageInstalled::openStore(GameConfig::PackageId(), IsPackageInstalled::OpenMode::Review);
}

}
