#pragma once

#include "features/fly_bonus/extra_object_info.h"
#include "features/fly_bonus/fly_bonus_widget.h"
#include "world/board_view/floating_renderer.h"

#include <functional>
#include <optional>
#include <string>

namespace quarrytide {

// The view of one object that flies over the board. Its controller owns it, and decides what a tap and the end of the
// flight mean. Positions are on the board, and times are in seconds.
class FlyBonusRenderer final : public FloatingRenderer<FlyBonusWidget> {
public:
    using EdgeHandler = std::function<void(Ref<FlyBonusRenderer>)>;

    static constexpr float BASE_FLYING_SPEED = 1.1f; // In board units a second.
    static constexpr float WIGGLE_FREQUENCY = 10;
    static inline const Vector3 WIGGLE_AXIS{0.6f, 0, 0};

    // A free balloon or a sale.
    FlyBonusRenderer(Ref<IRenderingApi> api, FlyBonusType type, FlySaleType saleType, const std::string& tableId,
        Ref<SceneObject> parent, Ref<ISubjectContext> context);
    // An object that carries an offer.
    FlyBonusRenderer(
        Ref<IRenderingApi> api, Ref<SceneObject> parent, const std::string& tableId, const ExtraObjectInfo& info);
    void made() override;

    const FlyBonusType flyBonusType;
    const FlySaleType flySaleType;
    const Ref<ISubjectContext> context; // None for an object that carries an offer. It ends in destroyBonus().
    std::optional<ExtraObjectInfo> extraObject;

    void setPosition(Vector3 position);
    void noteTap(); // Writes the current position into the offer, whose item will fly from there.
    void setItemOffset(float y); // Raises the item inside its balloon.

    // While the scene's queue of flows is busy, only the handler is kept, and resumeSelfMovement() starts the flight.
    void launchFlyingAnimation(int delay, Vector3 target, float speedMultiplier, EdgeHandler handler);
    void launchExtraObjectSpawnAnimation(float delay); // The object sinks to its place from above.
    void stopSelfMovement(); // The object jiggles in place. A flight that has yet to start is called off too.
    void resumeSelfMovement(); // The object flies on from where it is, straight out to sea.
    void startDragJiggle();
    void destroyBonus(); // The object shrinks away, and takes no more touches.

private:
    void initWidget();
    void stopFlight();

    const std::string tableId;
    EdgeHandler onReachedMapEdge;
};

}
