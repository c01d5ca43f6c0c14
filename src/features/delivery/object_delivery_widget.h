#pragma once

#include "board/game/i_draggable_widget.h"
#include "engine/scene/component.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

class Collider;
class IRenderingApi;
class MergeItemSpriteViewer;
class ObjectDeliveryRenderer;
class Sprite;
class StateLayout;
class UTweenable;
struct ObjectDeliveryInfo;
struct SpritesParameters;

// How many of its items a parcel shows.
enum class ObjectDeliveryType { ObjectDeliveryOne = 0, ObjectDeliveryTwo = 1 };

// The picture of a parcel: its first one or two items, between the back and the front of an open box.
class ObjectDeliveryWidget final : public Component, public ISpriteBasedWidget, public IDraggableWidget {
public:
    static constexpr auto TEMPLATE = "ObjectDelivery";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<UTweenable> tweenNode;
    Ref<Collider> collider;
    Ref<Sprite> objectDeliveryBottom, objectDeliveryTop;
    Ref<MergeItemSpriteViewer> objectDeliverySprite1, objectDeliverySprite2;
    Ref<StateLayout> objectDeliveryState;

    Ref<ObjectDeliveryRenderer> associatedRenderer;

    void init(const IRenderingApi& api, Own<ObjectDeliveryInfo> info);
    ObjectDeliveryType getObjectDeliveryType() const;

    void setDepth(int depth) override;
    bool setSprite(const Own<Picture>&) override; // Shows the parcel's items, whatever picture is given.
    Own<IDraggableNode> createDraggableNode(Ref<MergeGameRunner> gameRunner) override;

private:
    void getSpritesObjectDelivery(const IRenderingApi& api); // Sets the two below.

    Own<ObjectDeliveryInfo> objectDelivery;
    const SpritesParameters *item1Sprite = nullptr, *item2Sprite = nullptr;
};

}
