#pragma once

#include "data/time/backend_time.h"
#include "features/delivery/object_delivery_widget.h"
#include "world/board_view/floating_renderer.h"

namespace quarrytide {

class ManualSubjectContext;
class TutorialArrow;
class WorldIconStorage;

// The view of one parcel.
class ObjectDeliveryRenderer final : public FloatingRenderer<ObjectDeliveryWidget> {
public:
    ObjectDeliveryRenderer(Ref<IRenderingApi> api, Ref<SceneObject> parent, Ref<ISubjectContext> boardContext,
        const ObjectDeliveryInfo& info);
    void made() override;

    const Own<ObjectDeliveryInfo> objectDelivery; // A copy: the player record changes only through actions.
    const Own<ManualSubjectContext> context; // It ends with the idle arrow, with the parcel and with the board.
    BackendTime creationTime; // When the parcel appeared, or the player last touched any parcel.

    void setPosition(Vector3 position);
    void startDragJiggle() { startBobbing(); }
    void stopSelfMovement();
    void reInitObjectDelivery(); // Shows what the parcel holds now.
    void destroyBonus(); // The parcel shrinks away.

    // Does nothing while there is an arrow. With a runner, the board knows of the arrow until the context ends.
    void createHintArrow(
        Ref<ISubjectContext> arrowContext, const WorldIconStorage& worldIconStorage, Ref<MergeGameRunner> runner);
    void resetArrow();

private:
    Ref<TutorialArrow> arrowObject;
};

}
