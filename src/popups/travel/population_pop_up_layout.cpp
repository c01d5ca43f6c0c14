/*
 * Lays out a short explanation of the population: a row of three pictures joined by arrows, a
 * sentence under it and a button to close.
 */
#include "popups/travel/population_pop_up.h"
#include "shell/layouts/pop_up_frame.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

void PopulationPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {900, 720}, _("Population"));
    Place inside = frame.inside;
    root->addComponent<PopulationPopUp>()->acceptButton = inside.bottom(120, 16).middle(320, 120).button(_("OK"));

    const Place story = inside.top(230, 12).plate().inset(40, 10);
    const Icon steps[] = {Icon::Orders, Icon::Population, Icon::Fog};
    for (int i = 0; i < 3; ++i) story.column(i, 3, 110).picture(Icons::of(steps[i]));
    // Three pictures need two arrows. The inset of 130 draws the two columns inwards, so that each
    // arrow lands about between two pictures.
    for (int i = 0; i < 2; ++i) story.inset(130, 0).column(i, 2).middle(64, 64).picture(StockArt::arrow());
    inside.label(
        _("Complete orders to bring new inhabitants to the island. With enough of them you can clear the fog."));
}

}
