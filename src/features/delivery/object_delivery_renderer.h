#pragma once

#include "data/time/backend_time.h"
#include "features/delivery/object_delivery_widget.h"
#include "world/board_view/sprite_based_item_renderer.h"

namespace quarrytide {

class CellContentWidget;
class ManualSubjectContext;
class TutorialArrow;
class UTweenManager;
class WorldIconStorage;

// The view of one parcel. It floats above the board and belongs to no cell.
class ObjectDeliveryRenderer final : public SpriteBasedItemRenderer<ObjectDeliveryWidget> {
public:
    ObjectDeliveryRenderer(Ref<IRenderingApi> api, Ref<SceneObject> parent, Ref<ISubjectContext> boardContext,
        const ObjectDeliveryInfo& info);
    void made() override;

    const Own<ObjectDeliveryInfo> objectDelivery; // A copy: the player record changes only through actions.
    const Own<ManualSubjectContext> context; // It ends with the idle arrow, with the parcel and with the board.
    BackendTime creationTime; // When the parcel appeared, or the player last touched any parcel.

    Vector3 currentPosition() const;
    void setPosition(Vector3 position);
    void startDragJiggle(); // The parcel bobs from now on.
    void stopSelfMovement();
    void reInitObjectDelivery(); // Shows what the parcel holds now.
    void destroyBonus(); // The parcel shrinks away.

    // Does nothing while there is an arrow. With a runner, the board knows of the arrow until the context ends.
    void createHintArrow(
        Ref<ISubjectContext> arrowContext, const WorldIconStorage& worldIconStorage, Ref<MergeGameRunner> runner);
    void resetArrow();

    void renderSelf(Ref<CellContentRenderer>, Ref<Widget>, RenderSelfMode) override { }

private:
    Template prefab() const override;

    const Ref<UTweenManager> tween;
    Ref<CellContentWidget> isoTransformWidget; // It carries the parcel over the board.
    Ref<TutorialArrow> arrowObject;
};

}
