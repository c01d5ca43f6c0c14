/*
 * Decides whether a launch is right for asking the player to invite friends, queues the pop-up
 * and, on consent, opens the share sheet. The mini route only plans the pop-up; showInviteAsync
 * runs later from the scene's plan. Opening, consent and sharing are each reported to analytics.
 */
#include "social/invitations/invite_friends.h"

#include "backend/config/game_config.h"
#include "economy/experience/experience_manager.h"
#include "services/analytics/analytics_manager.h"
#include "shell/routes/game_story.h"
#include "shell/routes/launch_spacing.h"
#include "social/invitations/invite_friends_pop_up.h"
#include "social/network/native_share.h"

namespace quarrytide {

namespace {
// Counted in launches. The two rows begin apart, 7 against 12, and both end at 54.
constexpr LaunchSpacing inviteSpacing{.gaps = {7, 14, 24, 54}, .gapsAfterConsent = {12, 24, 44, 54}};

using InviteType = AnalyticsManager::InviteType;

void reportInvitation(InviteType type)
{
    AnalyticsManager::Instance().logInviteFriendsAction(AnalyticsManager::InviteReferrer::Invite_Friends_Popup, type);
}
}

void InviteFriends::miniRouteInvite(Ref<GameScene> scene, MiniRouteParams& args)
{
    if (!isTimeToShow(args)) return;
    // Set while planning, not when the pop-up appears, so that a route given the same args
    // afterwards, such as LikeMiniRoute, holds back in this pass.
    args.inviteFriendsPopUpWasJustShown = true;
    scene->lockerRoutes->addPlanActionLastAsync(
        "InviteFriends_miniRoute_showInviteFriends", [scene] { return showInviteAsync(scene); });
}

bool InviteFriends::isTimeToShow(const MiniRouteParams& args)
{
    if (!GameConfig::InviteUrl()) return false;
    // One such question at a time: a rating or like pop-up in the same pass rules this one out.
    if (args.freshStart || args.rateGamePopUpWasJustShown || args.likePopUpWasJustShown) return false;
    return ExperienceManager::Instance().mainExperienceLevel() >= GameStory::Invite_Friends_PopUp_MinLevel
        && inviteSpacing.isDue(InviteFriendsPopUp::getLastShownLaunch(), InviteFriendsPopUp::isInvited());
}

Task<> InviteFriends::showInviteAsync(Ref<GameScene> scene)
{
    reportInvitation(InviteType::Invite_Promt_Opened);
    // Any answer but Continue ends here, with only the opening reported.
    if (co_await InviteFriendsPopUp::create(scene) == MessageAnswer::Continue) onInviteFriendsClick();
}

void InviteFriends::onInviteFriendsClick()
{
    reportInvitation(InviteType::Invite_Clicked);
    showNativeInviteFriends("InviteRoute");
}

void InviteFriends::showNativeInviteFriends(const std::string& placement)
{
    // This method can be called without isTimeToShow having checked for the address, hence the
    // fallback.
    NativeShare::invite(GameConfig::InviteText(), GameConfig::InviteUrl().value_or(""));
    AnalyticsManager::Instance().logSocialInvite(placement);
}

}
