/*
 * Lays out the travel pop-up and the portals in it, both from the one table portalLooks.
 * WorldPortalPiece::addTemplates registers a template by name for each row, and
 * TravelPopUp::layOut refers to the templates by the same names. The registration must therefore
 * have happened before TravelPopUp::init makes the portals.
 */
#include "engine/ui/panel.h"
#include "popups/travel/travel_pop_up.h"
#include "popups/travel/world_portal_piece.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/state_layout.h"
#include "world/art/island/postcards.h"

namespace quarrytide {

namespace {
using Destination = WorldPortalPiece::PortalDestination;

constexpr Vector2 portalSize{1010, 262};

struct PortalLook {
    Destination destination;
    TranslationKey title, description;
    // A function and not a picture, so that the table can be constexpr and a postcard is made only
    // when its portal is laid out.
    Own<Picture> (*postcard)();
};

// The rows stand in the order of the list. A further destination needs more than a row:
// WorldPortalPiece treats whatever isn't MainWorld as the second world.
constexpr PortalLook portalLooks[] = {
    {Destination::MainWorld, _("Deverarur"), _("Clear the fog and bring the old town back to life."), &Postcards::town},
    {Destination::TropicalIsland, _("Tropical Island"), _("Warm shores, wild animals and new friends."),
        &Postcards::tropics},
};

std::string portalTemplateName(Destination destination)
{
    // Registration and lookup both get the name here, so the two can't drift apart.
    return "Portal to " + enumName(destination);
}

void layOutPortal(const Ref<SceneObject>& root, const PortalLook& look)
{
    const auto piece = root->addComponent<WorldPortalPiece>();
    piece->destination = look.destination;
    // The picture and the action are cut from the sides first, which leaves the text at most 1010
    // - 290 - 236 = 484 of the width, before the gaps.
    Place card = Place(root, {}).middle(portalSize.x, portalSize.y).plate();
    card.left(290, 20).picture(look.postcard());

    // The button and the "You are here" label share this place, and the portal's state shows one
    // of them.
    const Place action = card.right(236, 28).middle(220, 112);
    piece->goButton = action.button(_("Go"));
    const auto here = action.label(_("You are here"), {.size = 34, .color = CandyLabel::LabelColor::ColorWin});
    piece->portalLayout = root->addComponent<StateLayout>();
    piece->portalLayout->add(WorldPortalPiece::PortalState::Available, {piece->goButton});
    piece->portalLayout->add(WorldPortalPiece::PortalState::Current, {here});

    card = card.inset(0, 20);
    // The heading is a place of its own, so the cut on its right narrows the title but not the
    // description below.
    Place heading = card.top(70);
    heading.right(70); // A lesson's arrow at the button ends here.
    piece->worldTitle = heading.label(
        look.title, {.size = 46, .color = CandyLabel::LabelColor::PopUpHighlightColor, .align = TextAlign::Left});
    piece->worldDescription = card.label(look.description, {.size = 30, .align = TextAlign::Left});
}
}

void WorldPortalPiece::addTemplates()
{
    // The templates are built later, when this loop is long over. Capturing the row by reference
    // still holds, as portalLooks lives as long as the program.
    for (const PortalLook& look : portalLooks)
        Template::add(
            portalTemplateName(look.destination), [&look](Ref<SceneObject> root) { layOutPortal(root, look); });
}

Template WorldPortalPiece::templateOf(PortalDestination destination)
{
    return portalTemplateName(destination);
}

void TravelPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1150, 712}, _("Travel"));
    const auto popUp = root->addComponent<TravelPopUp>();
    const ListParts list = frame.inside.list();
    popUp->uiScrollView = list.view;
    popUp->itemsScroll = list.view->panel();
    popUp->itemsGrid = list.table;
    for (const PortalLook& look : portalLooks)
        popUp->portalPieces.push_back(WorldPortalPiece::templateOf(look.destination));
}

}
