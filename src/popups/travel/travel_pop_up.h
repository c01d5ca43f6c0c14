/*
 * Declares the pop-up that lists the worlds. The layout supplies the list's widgets and the
 * templates, createPopUp the route and the right to close, and init turns the templates into
 * portals.
 */
#pragma once

#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class ScrollView;
class Table;
class TravelRoute;
class WorldPortalPiece;

// Lists a portal for each world.
class TravelPopUp : public PopUp {
public:
    static constexpr auto SCENE = "TravelPopUp";
    static void layOut(Ref<SceneObject> root);

    static Task<bool> createPopUp(
        Ref<TravelRoute> route, Ref<GameScene> parent, bool canBeClosed, Fill<TravelPopUp> callback);

    // Set by the layout.
    Ref<Panel> itemsScroll;
    Ref<ScrollView> uiScrollView;
    Ref<Table> itemsGrid;
    std::vector<Template> portalPieces;

    Ref<TravelRoute> currentRoute;
    // In the order of portalPieces; init rebuilds it.
    std::vector<Ref<WorldPortalPiece>> instantiatedPieces;
    bool canBeClosed = true;

    void init();
    // While canBeClosed is false the base class isn't even asked.
    bool tryToClose() override { return canBeClosed && PopUp::tryToClose(); }
};

}
