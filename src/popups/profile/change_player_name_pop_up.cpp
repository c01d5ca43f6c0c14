/*
 * Opens a text field holding the player's current name and, on OK or submit, adds the nickname as
 * a pending action and starts hiding the pop-up. Both ways of confirming run the same handler,
 * which reads the current player's profile, so a player must be present.
 */
#include "popups/profile/change_player_name_pop_up.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "data/translations/translation.h"
#include "engine/ui/text_input.h"
#include "services/analytics/analytics_manager.h"
#include "services/analytics/statistics2.h"
#include "shell/widgets/candy_button.h"
#include "social/friends/player_short_extensions.h"
#include "social/records/social_actions.h"

namespace quarrytide {

Task<bool> ChangePlayerNamePopUp::createPopUp(Ref<GameScene> parent, CallbackVoid onCloseCallback)
{
    return show<ChangePlayerNamePopUp>(parent, [onCloseCallback](Ref<ChangePlayerNamePopUp> popUp) {
        popUp->init();
        if (onCloseCallback) popUp->signalOnClose.AddListener(popUp, onCloseCallback);
    });
}

void ChangePlayerNamePopUp::init()
{
    setTitle(Translation::_("Change Name"));
    helpTitle->setText(Translation::_("Enter your name:"));

    Statistics2::logFlowPoint("Nickname", "Open");
    signalOnClose.AddListener([] { Statistics2::logFlowPoint("Nickname", "Close"); });

    okButton->signalOnClick.AddListener(this, &ChangePlayerNamePopUp::onButtonClick);
    searchInput->onSubmit.AddListener(this, &ChangePlayerNamePopUp::onButtonClick);
    searchInput->setText(Translation::_(PlayerShortExtensions::getDialogName(*Api::Instance().currentPlayer())));
    searchInput->setFocus(true);
}

void ChangePlayerNamePopUp::onButtonClick()
{
    // Once hiding has begun, another tap or submit must not add a second action.
    if (hideStarted()) return;
    const PlayerProfile& profile = Api::Instance().currentPlayer()->profile;
    const auto action = make<ChangeNicknameAction>(profile.nickname, profile.petName);
    // The action starts with the old nickname and pet name, so an empty field keeps the old
    // nickname. The action is still added then, but no name change is logged.
    if (!searchInput->text().empty()) {
        action->nickname = searchInput->text();
        AnalyticsManager::Instance().logNameChange(action->nickname);
    }
    ApiPendingActions::addAction(action, PendingActionMode::SaveAndNotifyImmediately);
    hideInitiated();
}

}
