/*
 * Opens the pop-up with the rules through the shared show call and makes its accept button hide
 * it.
 */
#include "events/tournament_views/tournament_info.h"

#include "shell/widgets/candy_button.h"

namespace quarrytide {

Task<bool> TournamentInfo::createPopUp(Ref<GameScene> parent, Fill<TournamentInfo> callback)
{
    return show<TournamentInfo>(parent, initThen(callback));
}

void TournamentInfo::init()
{
    accept->signalOnClick.AddListener(this, &TournamentInfo::hideInitiated);
}

}
