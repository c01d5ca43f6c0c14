/*
 * Shows the invitation question and keeps two facts on the device: the launch of the last showing
 * and whether the player has invited. InviteFriends::isTimeToShow reads both to space out the next
 * showing.
 */
#include "social/invitations/invite_friends_pop_up.h"

#include "data/storage/key_value.h"
#include "data/translations/translation.h"
#include "shell/routes/launch_spacing.h"

namespace quarrytide {

MessagePopUp::Reply InviteFriendsPopUp::create(Ref<GameScene> scene)
{
    // Written before the question is asked, so a showing counts whatever the answer is, even if
    // the game is closed meanwhile.
    markShown();
    return MessagePopUp::ask(scene, SCENE,
        {.title = Translation::_("Invite friends"), .message = Translation::_("Invite friends to play together.")});
}

void InviteFriendsPopUp::markShown()
{
    // Stored in the form LaunchSpacing gives it, because the value goes back to
    // LaunchSpacing::isDue later.
    KeyValue::writeInt(STORAGE_LAST_SHOWN, LaunchSpacing::launchToStore());
}

int InviteFriendsPopUp::getLastShownLaunch()
{
    return KeyValue::readInt(STORAGE_LAST_SHOWN);
}

void InviteFriendsPopUp::markInvited()
{
    KeyValue::writeBool(STORAGE_IS_INVITED, true);
}

bool InviteFriendsPopUp::isInvited()
{
    return KeyValue::readBool(STORAGE_IS_INVITED);
}

}
