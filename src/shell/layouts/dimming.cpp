/*
 * Puts mask, collider and overlay on one object, so that the overlay and its tween work on the
 * very layer that is drawn.
 */
#include "shell/layouts/dimming.h"

#include "engine/input/collider.h"
#include "engine/ui/dim_mask.h"
#include "shell/layouts/place.h"

namespace quarrytide {

Ref<BackgroundOverlay> layOutDimming(const Ref<SceneObject>& root, const Ref<UTweenManager>& tween)
{
    const auto dark = Place(root, UiScreen::whole()).widget<DimMask>("Dimming");
    dark->mode = DimMask::Mode::Solid;
    dark->color = Color::hex(0x0b1630);
    // Starts fully transparent, so nothing is darkened until a fade begins.
    dark->alpha = 0;
    dark->sizesCollider = true;
    dark->object()->addComponent<BoxCollider>();

    const auto overlay = dark->object()->addComponent<BackgroundOverlay>();
    overlay->node = dark->object()->addComponent<UTweenable>();
    overlay->tween = tween;
    return overlay;
}

}
