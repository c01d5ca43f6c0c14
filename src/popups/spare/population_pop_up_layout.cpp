/*
 * Builds the population pop-up: an OK button at the foot, a row of three pictures joined by
 * arrows, and the explanation in what is left between or below them.
 */
#include "popups/spare/population_pop_up.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

void PopulationPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1000, 780}, _("Population"));
    Place inside = frame.inside;
    root->addComponent<PopulationPopUp>()->acceptButton = inside.bottom(120, 16).middle(320, 120).button(_("OK"));

    const Place story = Showcase::meadow.addTo(inside.top(290, 12)).inset(30, 10);
    const Icon steps[] = {Icon::Orders, Icon::Population, Icon::Fog};
    constexpr float gap = 96;
    for (int i = 0; i < 3; ++i) {
        const Place step = story.column(i, 3, gap);
        step.picture(Icons::of(steps[i]));
        // Widening the column by 96 to either side makes its leftmost 96 the gap before it, where
        // the arrow is centred. The first column has no gap before it, so three pictures get two
        // arrows.
        if (i > 0) step.inset(-gap, 0).left(gap).middle(72, 72).picture(StockArt::arrow());
    }
    inside.label(
        _("Complete orders to bring new inhabitants to the island. With enough of them you can clear the fog."),
        {.size = 38});
}

}
