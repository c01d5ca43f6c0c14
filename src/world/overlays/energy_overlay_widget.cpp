/*
 * Shows or hides the badge by switching its sprite's object.
 */
#include "world/overlays/energy_overlay_widget.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/sprite.h"

namespace quarrytide {

void EnergyOverlayWidget::playProduceAnimation()
{
    sprite->object()->setActive(false);
}

void EnergyOverlayWidget::playEnergyAnimation()
{
    sprite->object()->setActive(true);
}

void EnergyOverlayWidget::setDepth(int depth)
{
    // The badge stays one step above its glow: a depth of 10 gives 16 and 15.
    sprite->depth = depth + 6;
    energyAnimation->depth = depth + 5;
}

}
