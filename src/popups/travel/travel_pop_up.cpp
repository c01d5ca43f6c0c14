/*
 * Opens the travel pop-up and fills its list, with one WorldPortalPiece for each template that the
 * layout has left in portalPieces.
 */
#include "popups/travel/travel_pop_up.h"

#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/table.h"
#include "popups/travel/world_portal_piece.h"
#include "shell/routes/travel_route.h"

namespace quarrytide {

Task<bool> TravelPopUp::createPopUp(
    Ref<TravelRoute> route, Ref<GameScene> parent, bool canBeClosed, Fill<TravelPopUp> callback)
{
    return show<TravelPopUp>(parent, [=](Ref<TravelPopUp> popUp) {
        popUp->itemsScroll->depth = GameScene::NextDepth();
        // The route has to be set before init, which hands it to each portal. The caller's
        // callback comes last and finds the list complete.
        popUp->currentRoute = route;
        popUp->canBeClosed = canBeClosed;
        popUp->init();
        if (callback) callback(popUp);
    });
}

void TravelPopUp::init()
{
    // Clearing both the grid and the list lets init run again without doubling the portals.
    itemsGrid->object()->destroyChildren();
    instantiatedPieces.clear();
    for (const Template& portal : portalPieces) {
        const auto piece = portal.instantiate<WorldPortalPiece>(itemsGrid->object());
        piece->init(currentRoute);
        instantiatedPieces.push_back(piece);
    }
    // The grid is arranged once all portals are in it, and the scroll view is reset after that,
    // when the content has its final place.
    itemsGrid->reposition();
    uiScrollView->reset();
}

}
