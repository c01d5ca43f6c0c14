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
    const auto touchArea = root->addComponent<BoxCollider>();
    touchArea->size = {210, 220};
    widget->collider = touchArea;

    const Place box(root, {-ParcelArt::SIZE.x / 2, -150, ParcelArt::SIZE.x, ParcelArt::SIZE.y});
    const auto addItem = [&box](const char* name) {
        return box.middle(130, 130).widget<Widget>(name)->object()->addComponent<MergeItemSpriteViewer>();
    };
    widget->objectDeliveryBottom = box.picture(ParcelArt::back());
    widget->objectDeliverySprite1 = addItem("Item1");
    widget->objectDeliverySprite2 = addItem("Item2");
    widget->objectDeliveryTop = box.picture(ParcelArt::front());

    const StateLayoutNode first = widget->objectDeliverySprite1, second = widget->objectDeliverySprite2;
    widget->objectDeliveryState = root->addComponent<StateLayout>();
    widget->objectDeliveryState->add(ObjectDeliveryType::ObjectDeliveryOne, {first.at({0, 42})});
    widget->objectDeliveryState->add(ObjectDeliveryType::ObjectDeliveryTwo, {first.at({-38, 52}), second.at({38, 44})});
}

}
