/*
 * Builds the scene objects of a parcel and hands them to its widget. The back of the box, two item
 * viewers and the front are separate pieces, so that items can lie between the two halves. The
 * state layout then holds a place for each viewer, depending on how many items are shown.
 */
#include "engine/input/collider.h"
#include "features/delivery/object_delivery_widget.h"
#include "shell/layouts/place.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/parcel_art.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

void ObjectDeliveryWidget::layOut(Ref<SceneObject> root)
{
    const auto widget = root->addComponent<ObjectDeliveryWidget>();
    widget->tweenNode = root->addComponent<UTweenable>();
    const auto touchArea = root->addComponent<ShapeCollider>();
    // The outline is symmetric, 172 wide and 152 high. It belongs to the root, so the scale of 0.8
    // below doesn't shrink it.
    touchArea->shape = Shape::polygon({{-86, 41}, {-19, 76}, {19, 76}, {86, 41}, {86, -6}, {67, -41}, {0, -76},
        {-67, -41}, {-86, -6}}); // The open box with its flaps.
    widget->collider = touchArea;

    const auto picture = SceneObject::create("Box", root);
    picture->setLocalScale({0.8f, 0.8f, 1}); // It is a little smaller than a cell.
    // Starting half a width to the left centres the box on the root.
    const Place box(picture, {-ParcelArt::SIZE.x / 2, -135, ParcelArt::SIZE.x, ParcelArt::SIZE.y});
    const auto addItem = [&box](const char* name) {
        return box.middle(130, 130).widget<Widget>(name)->object()->addComponent<MergeItemSpriteViewer>();
    };
    widget->objectDeliveryBottom = box.picture(ParcelArt::back());
    widget->objectDeliverySprite1 = addItem("Item1");
    widget->objectDeliverySprite2 = addItem("Item2");
    widget->objectDeliveryTop = box.picture(ParcelArt::front());

    const StateLayoutNode first = widget->objectDeliverySprite1, second = widget->objectDeliverySprite2;
    widget->objectDeliveryState = root->addComponent<StateLayout>();
    widget->objectDeliveryState->add(ObjectDeliveryType::ObjectDeliveryOne, {first.at({0, 36})});
    // With two items the first one leaves the middle, from 0 to -34, and makes room for the second
    // at 32.
    widget->objectDeliveryState->add(ObjectDeliveryType::ObjectDeliveryTwo, {first.at({-34, 50}), second.at({32, 36})});
}

}
