/*
 * Scales and shifts an item's picture so that the part marked out by its parameters fills a square
 * widget and sits in its middle. Both viewers share this step and look for their widget on first
 * use. They differ in their sprite: one keeps it between calls, while the other clears its
 * children and makes a new one.
 */
#include "world/board_view/merge_item_sprite_viewer.h"

#include "engine/core/numbers.h"
#include "engine/scene/scene_object.h"

namespace quarrytide {

namespace {
Ref<Sprite> addViewedSprite(Ref<SceneObject> parent, int depth)
{
    const auto sprite = SceneObject::create("Sprite", parent)->addComponent<Sprite>();
    sprite->depth = depth;
    return sprite;
}

void showInViewer(Sprite& sprite, const Widget& viewer, const SpritesParameters& parameters)
{
    const auto width = static_cast<float>(viewer.width);
    // In a viewer 100 wide, a relative width of 0.5 gives a side of 200, so the marked half spans
    // the viewer. The relative width must not be 0.
    const int side = roundToInt(width / parameters.spriteRelativeWidth);
    sprite.picture = parameters.sprite;
    sprite.fixedAspect = true;
    sprite.setSize(side, side);
    // A relative centre of {0.5, 0.4} in a viewer 100 wide moves the sprite by {0, 10}.
    sprite.object()->setLocalPosition((Vector2{0.5f, 0.5f} - parameters.spriteRelativeCenter) * width);
}
}

void MergeItemSpriteViewer::setupSpriteWithParameters(const SpritesParameters* parameters)
{
    if (!viewerWidget) viewerWidget = object()->component<Widget>();
    // The sprite lies one above the widget, the same distance that setDepth() keeps.
    if (!sprite) sprite = addViewedSprite(object(), viewerWidget->depth + 1);
    if (parameters) showInViewer(*sprite, *viewerWidget, *parameters);
}

void MergeItemSpriteViewer::setDepth(int depth)
{
    if (!viewerWidget) viewerWidget = object()->component<Widget>();
    if (sprite) sprite->depth = depth;
    viewerWidget->depth = depth - 1;
}

void MergeItemSpriteViewerManual::setupSpriteWithParameters(const SpritesParameters& shown)
{
    if (!viewerWidget) viewerWidget = object()->component<Widget>();
    // The former sprite goes with the children, so the reference must be replaced right after
    // this.
    object()->destroyChildren();
    sprite = addViewedSprite(object(), viewerWidget->depth);
    showInViewer(*sprite, *viewerWidget, shown);
}

void MergeItemSpriteViewerManual::setDepth(int depth)
{
    if (!viewerWidget) viewerWidget = object()->component<Widget>();
    if (sprite) sprite->depth = depth;
    // Here the widget and the sprite share one depth, as they do after the setup.
    viewerWidget->depth = depth;
}

}
