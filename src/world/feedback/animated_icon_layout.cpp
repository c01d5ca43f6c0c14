/*
 * Builds the object tree of an animated icon: rays at the back, and in front of them a sign that
 * carries two pictures on one spot. A StateLayout is told which picture belongs to which state,
 * and the icon keeps references to the layout and to the tween nodes of the rays and the sign, so
 * that it can switch and move them later.
 */
#include "shell/layouts/place.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/feedback/animated_icon.h"

namespace quarrytide {

Ref<AnimatedIcon> AnimatedIcon::addTo(Ref<SceneObject> parent, float x, float y)
{
    const auto root = SceneObject::create("AnimatedIcon", parent);
    root->setActive(false); // It stays asleep until it has all its parts.
    const auto icon = root->addComponent<AnimatedIcon>();

    const auto rays = Place(root, {}).middle(260, 260).picture(StockArt::rays());
    rays->depth = -1;
    rays->object()->setName("Shine");
    rays->object()->setActive(false);
    icon->shineNode = rays->object()->addComponent<UTweenable>();

    const auto sign = Place(root, {x, y, 0, 0}).object("Sign");
    icon->node = sign->addComponent<UTweenable>();
    const Place face = Place(sign, {}).middle(44, 44);
    const auto ready = face.picture(HudArt::attention());
    const auto done = face.picture(HudArt::medallion(Palette::green, StockArt::check()));
    ready->depth = done->depth = 10;

    // The sets are registered before the first changeState. None has no parts, and it is chosen
    // while the root still sleeps.
    icon->stateLayout = root->addComponent<StateLayout>();
    icon->stateLayout->add(AnimatedIconState::None, {});
    icon->stateLayout->add(AnimatedIconState::Ready, {ready});
    icon->stateLayout->add(AnimatedIconState::Done, {done});
    icon->changeState(AnimatedIconState::None);
    root->setActive(true);
    return icon;
}

}
