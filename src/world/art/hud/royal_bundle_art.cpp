/*
 * Builds the bundle's picture from four ready models on one stage.
 */
#include "world/art/hud/royal_bundle_art.h"

#include "world/art/families/families.h"
#include "world/art/items/model_pictures.h"

namespace quarrytide {

Own<Picture> RoyalBundleArt::treasure()
{
    return ModelPictures::icon("royal bundle", [](Model& m) {
        // Equal negative x and z put the crown straight behind the rest as the player sees it, and
        // the 44 lifts it into view.
        m.placed({-36, 44, -36}, 1.15f, 0, [&] { toy::crown(m, 3); });
        m.placed({-34, 0, 30}, 0.95f, 0, [&] { toy::chest(m, toy::Chest::Wood, 2); });
        m.placed({40, 0, -28}, 0.95f, 0, [&] { toy::chest(m, toy::Chest::Brick, 2); });
        m.placed({52, 0, 52}, 0.7f, 0, [&] { toy::crystals(m, 2); });
    });
}

}
