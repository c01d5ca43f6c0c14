/*
 * Asks once for a like and opens the game's page. The mini route checks the moment, marks the
 * pop-up as shown and plans it; the answer Continue leads to the page, in the network's app or on
 * the web.
 */
#include "social/invitations/like_mini_route.h"

#include "backend/config/game_config.h"
#include "data/json/game_settings.h"
#include "economy/experience/experience_manager.h"
#include "runtime/util/is_package_installed.h"
#include "shell/messages/like_game_pop_up.h"
#include "shell/routes/game_story.h"

namespace quarrytide {

namespace {
std::string networkSetting(std::string_view key)
{
    return GameSettings::text("social", key);
}

bool isNetworkAppInstalled()
{
    // Either sign is enough: an app that answers to the URL scheme, or an installed package.
    return IsPackageInstalled::canUseUrlSchema(networkSetting("appScheme"))
        || IsPackageInstalled::isPackageInstalled(networkSetting("appPackage"));
}
}

void LikeMiniRoute::miniRoute(Ref<GameScene> scene, MiniRouteParams& args)
{
    if (!isTimeToShow(args)) return;
    args.likePopUpWasJustShown = true;
    // Marked at planning time, not at display. isTimeToShow refuses from then on, so the question
    // isn't planned a second time.
    LikeGamePopUp::markShown();
    scene->lockerRoutes->addPlanActionLastAsync(
        "LikeRoute_miniRoute_startLikeRoute", [scene] { return startLikeRoute(scene); });
}

bool LikeMiniRoute::isTimeToShow(const MiniRouteParams& args)
{
    if (args.freshStart || args.inviteFriendsPopUpWasJustShown || args.rateGamePopUpWasJustShown) return false;
    const int level = ExperienceManager::Instance().mainExperienceLevel();
    // The lower bound is included, the upper one isn't: a player who reaches
    // LikeMe_MinNextLevel_Second unasked is no longer asked here.
    if (level < GameStory::LikeMe_MinNextLevel || level >= GameStory::LikeMe_MinNextLevel_Second) return false;
    return !LikeGamePopUp::isShown() && !LikeGamePopUp::isLiked();
}

Task<> LikeMiniRoute::startLikeRoute(Ref<GameScene> scene)
{
    if (co_await LikeGamePopUp::create(scene) == MessageAnswer::Continue) startLike();
}

void LikeMiniRoute::startLike()
{
    // Records consent to the question; whether the page is then really liked isn't learned here.
    LikeGamePopUp::markLiked();
    openGameGroup();
}

void LikeMiniRoute::openGroup(const std::string& pageId)
{
    // The parts are joined with nothing between them, so any separator before the page id must be
    // in the settings. Only the web address gets a closing slash.
    IsPackageInstalled::openUrl(isNetworkAppInstalled()
            ? networkSetting("appScheme") + networkSetting("appPagePath") + pageId
            : networkSetting("siteUrl") + pageId + '/');
}

void LikeMiniRoute::openGameGroup()
{
    // A page named by the game's configuration goes before the one in the settings.
    if (const auto page = GameConfig::ownPage("help"))
        IsPackageInstalled::openUrl(*page);
    else
        openGroup(networkSetting("pageId"));
}

}
