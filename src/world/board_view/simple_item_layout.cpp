/*
 * Assembles the template of an item's widget and those of its two trails. The root carries the
 * widget, the tween parts and the shared clips, while the picture hangs on a child of its own. The
 * widget only holds the trails as templates, and addTrail() makes instances of them when an item
 * needs them.
 */
#include "engine/ui/sprite.h"
#include "shell/tween/tweenable.h"
#include "world/art/effects/effect_art.h"
#include "world/art/effects/item_effect_clips.h"
#include "world/art/items/item_frame.h"
#include "world/board_view/item_trail.h"
#include "world/board_view/simple_item_widget.h"

namespace quarrytide {

void SimpleItemWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<SimpleItemWidget>();
    widget->node = root->addComponent<UTweenable>();
    widget->tween = root->addComponent<UTweenManager>();
    widget->clips = ItemEffectClips::shared();
    widget->itemTrailWidget = Template(ItemTrail::SPARKS);
    widget->itemTrailLineWidget = Template(ItemTrail::LINE);

    const auto picture = SceneObject::create("Sprite", root);
    picture->move({0, ItemFrame::BOTTOM});
    widget->sprite = picture->addComponent<Sprite>();
    // With its pivot at the bottom, the picture keeps its foot in place and grows upwards when its
    // height changes.
    widget->sprite->pivot = Pivot::Bottom;
}

void ItemTrail::layOutSparks(Ref<SceneObject> root)
{
    const auto trail = root->addComponent<ItemTrail>();
    trail->picture = EffectArt::sparkle(EffectArt::gold);
    trail->spacing = 45;
    trail->size = 46;
    // draw() multiplies the drift by 0.4 at a mark's birth and by nearly 1.4 at its end, so a
    // spark goes from 12 to about 42 units off the way.
    trail->scatter = 30;
    trail->lifetime = 0.6f;
}

void ItemTrail::layOutLine(Ref<SceneObject> root)
{
    const auto trail = root->addComponent<ItemTrail>();
    trail->picture = EffectArt::glow(EffectArt::cream);
    trail->color.a = 0.55f;
    // Marks 54 wide at every 11 units overlap almost five deep, so they run together into a line.
    // The scatter stays 0, which keeps them on the way.
    trail->spacing = 11;
    trail->size = 54;
    trail->lifetime = 0.28f;
}

}
