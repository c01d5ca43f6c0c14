/*
 * Lays out the pop-up for an extra object, with the crystals button below, the floating item above
 * and the text added last. Title and text start empty and are filled by init(), the price and the
 * discount by the route.
 */
#include "features/extra_object/extra_object_bonus_pop_up.h"
#include "popups/pieces/discount_badge.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

void ExtraObjectBonusPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {940, 860}, "", Palette::orange);
    const auto popUp = root->addComponent<ExtraObjectBonusPopUp>();
    Place inside = frame.inside;
    popUp->crystalsButton = inside.bottom(120, 8).middle(340, 120).crystalsButton();
    popUp->crystalsButton->object()->setName("Crystals");

    const Place sky = Showcase::meadow.addTo(inside.top(430, 8));
    popUp->centerRvItemSpriteViewer = ItemViewers::addTo(sky.middle(330, 330));
    popUp->centerRvItemSpriteViewer->object()->addComponent<Floating>();
    // The badge takes a square of 176 in the lower right corner, 16 away from the edges.
    popUp->discountAmount = DiscountBadge::addTo(sky.inset(16).bottom(176).right(176));
    popUp->infoField = inside.label("", {.size = 38});
}

}
