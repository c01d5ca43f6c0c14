/*
 * Runs one portal of the travel list. It compares the table in play with the portal's own to
 * choose between the button and the "You are here" label, and a tap ends the travel route and
 * loads the other world.
 */
#include "popups/travel/world_portal_piece.h"

#include "board/game/merge_game_runner.h"
#include "board/tables/table_ids.h"
#include "shell/routes/travel_route.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "tutorials/triggered/tutorial_new_world.h"
#include "world/composition/merge_worlds_manager.h"

namespace quarrytide {

void WorldPortalPiece::init(Ref<TravelRoute> route)
{
    connectedRoute = route;
    goButton->signalOnClick.AddListener(this, &WorldPortalPiece::onClickedButton);
    const bool isCurrent = route->gameRunner->currentTableId() == getCorrectTableId();
    portalLayout->setState(isCurrent ? PortalState::Current : PortalState::Available);
}

std::string WorldPortalPiece::getCorrectTableId() const
{
    // The counterpart of the choice in onClickedButton: both must agree on which world a
    // destination means.
    return destination == PortalDestination::MainWorld ? MAIN_TABLE_ID : SECOND_TABLE_ID;
}

void WorldPortalPiece::onClickedButton()
{
    goButton->setEnabled(false); // A second tap before the loading screen has come would travel twice.
    // The route is ended first, while the world it belongs to is still there.
    connectedRoute->onEnd(true);
    if (destination == PortalDestination::MainWorld) {
        MergeWorldsManager::Instance().mainWorldLoad();
    } else {
        // The tutorial hears of the tap before the loading begins.
        Tutorial_NewWorld::newWorldClicked();
        MergeWorldsManager::Instance().secondWorldLoad();
    }
}

}
