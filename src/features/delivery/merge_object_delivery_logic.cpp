/*
 * Puts delivered parcels on the board and unpacks them when the player collects them. The delivery
 * controller keeps the parcels and their positions, while launchedObjectDeliveriesFlyRenderers
 * lists the ones on screen. A change of the deliveries adds renderers for parcels that have none.
 * Unpacking releases as many items as the board takes, then either saves what is left or removes
 * the parcel. Parcels left alone for long get a hint arrow.
 */
#include "features/delivery/merge_object_delivery_logic.h"

#include "backend/player/merge_api.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/core/log.h"
#include "engine/scene/camera.h"
#include "features/delivery/object_delivery_controller.h"
#include "features/delivery/object_delivery_renderer.h"
#include "features/fly_bonus/fly_bonus_base.h"
#include "world/composition/world_icon_storage.h"
#include "world/feedback/merge_vibrations.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {

// Viewport coordinates run from 0 to 1, so this is halfway across and a quarter of the way up.
constexpr Vector2 spawnViewportPoint{0.5f, 0.25f};
constexpr int parcelDistance = 3; // A new parcel tries to keep this far from all others,
constexpr int triesPerParcel = 3; // and tries this often for each of them.

// How far a new parcel may lie beyond the camera's lower and upper borders.
constexpr Vector2 xOffsetOfParcels{-5, -60}, yOffsetOfParcels{-25, -10};

bool isWellInView(const MergeUserInput& input, Vector3 position)
{
    // The rectangle leaves a margin at the screen's edges, so a parcel that is barely visible
    // doesn't count as in view.
    return Rect{0.1f, 0.1f, 0.8f, 0.8f}.contains(input.cam()->worldToViewport(Isometric::IsoToScreen(position)));
}

// At the island's edge the borders would pull a parcel out of sight, and the player would miss it.
Vector3 withinBorders(const MergeUserInput& input, Vector3 spot)
{
    const Vector3 clamped = input.fixPositionOfBounds({spot.x, spot.z}, xOffsetOfParcels, yOffsetOfParcels);
    // The flat result carries the board's z in its y, and the height is set to 0 in both
    // candidates.
    const Vector3 inside{clamped.x, 0, clamped.y}, unmoved{spot.x, 0, spot.z};
    // The unmoved spot wins only when it can be seen well and the clamped one can't. In the other
    // cases the borders are kept.
    return isWellInView(input, unmoved) && !isWellInView(input, inside) ? unmoved : inside;
}

}

ObjectDeliveryController& MergeObjectDeliveryLogic::objectDeliveryController() const
{
    return *gameRunner->tableController->objectDeliveryController();
}

void MergeObjectDeliveryLogic::onGameStart()
{
    const auto& context = gameRunner->gameRunnerContext;
    // Pending content is checked before the parcels are first read below.
    objectDeliveryController().checkPendingContent(gameRunner->table);
    MergeApi::Instance().playerUpdate.subscribe(context, [this] { createArrowOnIdleDeliveries(); });
    objectDeliveryController().objectsDelivery()->onDeliveryInfoChanged->subscribe(
        context, [this] { onDeliveryInfoChanged(); });
    // The subscription reports later changes only, so parcels that are already there need this
    // first call.
    onDeliveryInfoChanged();
}

// ---- New parcels --------------------------------------------------------------------------------------------------

void MergeObjectDeliveryLogic::onDeliveryInfoChanged()
{
    // The loop runs over a copy, since spawning saves positions and informs listeners, and a
    // change to the controller's list would break the iteration.
    for (const auto& parcel : std::vector(objectDeliveryController().objectsDelivery()->objectDeliveryInfo)) {
        const auto showsIt = [&](const auto& shown) { return shown->objectDelivery->objectId == parcel->objectId; };
        // Matching by objectId lets this handler run any number of times without showing a parcel
        // twice.
        if (std::ranges::none_of(launchedObjectDeliveriesFlyRenderers, showsIt)) spawnObjectDelivery(*parcel);
    }
}

void MergeObjectDeliveryLogic::spawnObjectDelivery(const ObjectDeliveryInfo& info)
{
    if (info.deliveryItems.empty()) return;
    const Vector3 position = getObjectDeliveryPosition(info.objectId);
    const auto api = gameRunner->renderingApi();
    const auto renderer =
        make<ObjectDeliveryRenderer>(api, api->getPanel(ZDepth::FlyingDepth), gameRunner->gameRunnerContext, info);
    renderer->setPosition(position);
    renderer->setDepth(ZDepth::FlyingDepth, {position.x, position.z});
    renderer->startDragJiggle();
    // The renderer joins the list after its position was chosen, so the search for a free spot
    // compares it with the other parcels and not with itself.
    launchedObjectDeliveriesFlyRenderers.push_back(renderer);
    onObjectSpawned.emit();
}

Vector3 MergeObjectDeliveryLogic::getObjectDeliveryPosition(const Guid& objectId)
{
    // A stored position wins, which keeps a parcel where it was last saved. A new spot is saved at
    // once for the same reason.
    if (const auto stored = objectDeliveryController().getObjectDeliveryClientInfo(objectId))
        return {stored->currentPositionX, 0, stored->currentPositionZ};
    const Vector3 position = getSpawnPosition();
    objectDeliveryController().saveObjectsDeliveryPosition(objectId, position);
    return position;
}

// The tries lie on ever wider circles around the lower middle of the screen.
Vector3 MergeObjectDeliveryLogic::getSpawnPosition() const
{
    const MergeUserInput& input = *gameRunner->userInput;
    const Vector3 base = input.getDragCoordinatesByCamPoint(spawnViewportPoint).isoCellCoordinates;
    Vector3 spot = base;
    // With two parcels on screen there are 6 tries, at radii 3 to 8. With none the loop is skipped
    // and the parcel goes to the base point.
    const int tries = triesPerParcel * static_cast<int>(launchedObjectDeliveriesFlyRenderers.size());
    for (int radius = parcelDistance; radius < parcelDistance + tries; ++radius) {
        const Vector3 candidate = base + FlyBonusBase::GetPointOnCircle(static_cast<float>(radius));
        if (isFreeOfParcels(candidate)) {
            // The first free candidate ends the search. If none is free, the spot remains the base
            // point, so a crowded board still gets its parcel.
            spot = candidate;
            break;
        }
    }
    return withinBorders(input, spot);
}

bool MergeObjectDeliveryLogic::isFreeOfParcels(Vector3 position) const
{
    return std::ranges::none_of(launchedObjectDeliveriesFlyRenderers,
        [&](const auto& shown) { return (shown->currentPosition() - position).length() < parcelDistance; });
}

void MergeObjectDeliveryLogic::saveObjectsDeliveryPosition(const ObjectDeliveryInfo& info, Vector3 position)
{
    objectDeliveryController().saveObjectsDeliveryPosition(info.objectId, position);
}

// ---- Unpacking ----------------------------------------------------------------------------------------------------

void MergeObjectDeliveryLogic::spawnObjectDeliveryItems(Own<ObjectDeliveryRenderer> renderer)
{
    // The renderer is taken by value, because removeParcel erases the list's entry and goes on
    // using the renderer after that.
    if (!allowCollection) return;
    ObjectDeliveryInfo& parcel = *renderer->objectDelivery;
    std::vector<std::string> rest;
    // One item that doesn't fit doesn't stop the others. Of five items with room for two, three go
    // into the rest in their old order.
    for (const std::string& key : parcel.deliveryItems)
        if (!releaseItem(key, renderer->currentPosition())) rest.push_back(key);
    // Equal sizes mean that nothing came out, so there is no vibration and nothing to save.
    if (rest.size() == parcel.deliveryItems.size()) return;

    MergeVibrations::playVibration(MergeVibrationType::ObjectDeliveryClick);
    parcel.deliveryItems = std::move(rest);
    if (parcel.deliveryItems.empty()) return removeParcel(renderer);
    // The parcel is already changed here, so the renderer is rebuilt from the remaining items, and
    // the same state is then saved.
    renderer->reInitObjectDelivery();
    objectDeliveryController().saveObjectsDelivery(ObjectDeliveryInfo::copyOf(parcel));
}

// False when the item has to stay in its parcel. An unknown one is dropped, or the parcel could never be emptied.
bool MergeObjectDeliveryLogic::releaseItem(const std::string& key, Vector3 from)
{
    const ItemRef item = ItemListBuilder::getItemBySerializationId(key);
    if (!item) {
        logError("A parcel held the unknown item " + key);
        return true;
    }
    if (!mergeMechanics().produceFlyBonusItems({from.x, from.z}, item, MoveType::ObjectDeliveryProduceItems))
        return false;
    // An item counts as discovered only after it has reached the board, not while it waits in the
    // parcel.
    mergeMechanics().addDiscoveriesKnownItem(item);
    return true;
}

void MergeObjectDeliveryLogic::removeParcel(const Own<ObjectDeliveryRenderer>& renderer)
{
    // Leaving the list comes first, so the parcel no longer blocks spots for new ones or gets hint
    // arrows. Its stored position goes too, and the delivery itself is removed last.
    std::erase(launchedObjectDeliveriesFlyRenderers, renderer);
    objectDeliveryController().removeObjectDeliveryClientInfo(*renderer->objectDelivery);
    renderer->destroyBonus();
    objectDeliveryController().removeObjectsDelivery({renderer->objectDelivery});
}

// ---- Hints --------------------------------------------------------------------------------------------------------

void MergeObjectDeliveryLogic::createArrowOnIdleDeliveries()
{
    // Without a valid time the age of a parcel can't be told, so no arrows are given.
    if (!BackendTime::isTimeValid()) return;
    for (const auto& renderer : launchedObjectDeliveriesFlyRenderers)
        if (BackendTime::Now().timeSince(renderer->creationTime) > IDLE_TIME_BEFORE_ARROW)
            renderer->createHintArrow(renderer->context, *gameRunner->worldIconStorage, gameRunner);
}

void MergeObjectDeliveryLogic::resetArrows()
{
    for (const auto& renderer : launchedObjectDeliveriesFlyRenderers) renderer->resetArrow();
}

}
