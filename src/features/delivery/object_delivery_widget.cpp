/*
 * Draws a parcel with up to two of its items and makes it draggable. init() can be repeated when
 * the contents change: it picks the layout, looks up the pictures, gives them to the viewers and
 * sets the depth last. A touch leads from here to a node that joins the renderer with the board's
 * delivery logic.
 */
#include "features/delivery/object_delivery_widget.h"

#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "features/delivery/merge_object_delivery_logic.h"
#include "features/delivery/object_delivery_draggable_node.h"
#include "features/delivery/object_delivery_renderer.h"
#include "features/records/objects_delivery.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

void ObjectDeliveryWidget::init(const IRenderingApi& api, Own<ObjectDeliveryInfo> info)
{
    // The steps below read the parcel from this member, so it is set first.
    objectDelivery = std::move(info);
    objectDeliveryState->setState(getObjectDeliveryType());
    getSpritesObjectDelivery(api);
    setSprite(nullptr);
    setDepth(api.getBaseDepth(ZDepth::FlyingDepth, {})); // A viewer has a sprite only once it was given a picture.
}

ObjectDeliveryType ObjectDeliveryWidget::getObjectDeliveryType() const
{
    using enum ObjectDeliveryType;
    // No item or one gives the first layout, and two or more give the second. Of five items, the
    // first two are shown.
    return objectDelivery->deliveryItems.size() > 1 ? ObjectDeliveryTwo : ObjectDeliveryOne;
}

void ObjectDeliveryWidget::getSpritesObjectDelivery(const IRenderingApi& api)
{
    const auto spriteAt = [&, &keys = objectDelivery->deliveryItems](size_t index) {
        // A missing second item and a key that the catalogue doesn't know both end as a null
        // sprite.
        const ItemRef item = index < keys.size() ? ItemListBuilder::getItemBySerializationId(keys[index]) : ItemRef();
        return item ? api.itemsRendering().getSpriteParametersForItem(*item) : nullptr;
    };
    item1Sprite = spriteAt(0);
    item2Sprite = spriteAt(1);
}

bool ObjectDeliveryWidget::setSprite(const Own<Picture>&)
{
    objectDeliverySprite1->setupSpriteWithParameters(item1Sprite);
    objectDeliverySprite2->setupSpriteWithParameters(item2Sprite);
    return true;
}

void ObjectDeliveryWidget::setDepth(int depth)
{
    // The order is back, first item, second item, front, so the second item covers the first where
    // they overlap.
    objectDeliveryBottom->depth = depth + 1;
    objectDeliverySprite1->setDepth(depth + 2);
    objectDeliverySprite2->setDepth(depth + 3);
    objectDeliveryTop->depth = depth + 4;
}

Own<IDraggableNode> ObjectDeliveryWidget::createDraggableNode(Ref<MergeGameRunner> gameRunner)
{
    // The renderer must have set associatedRenderer before this, as it does in made().
    return make<ObjectDeliveryDraggableNode>(gameRunner->mergeObjectDeliveryLogic, associatedRenderer.own());
}

}
