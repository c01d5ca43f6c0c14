#pragma once

#include "board/game/board_logic.h"
#include "engine/core/guid.h"
#include "engine/core/vector.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

class ObjectDeliveryController;
class ObjectDeliveryRenderer;
struct ObjectDeliveryInfo;

// Shows the parcels that wait to be unpacked onto the running board. The player may drag a parcel anywhere, and a tap
// releases its items. Positions are iso positions.
class MergeObjectDeliveryLogic : public BoardLogic {
public:
    static constexpr int64_t IDLE_TIME_BEFORE_ARROW = 60'000; // In milliseconds.

    using BoardLogic::BoardLogic;

    std::vector<Own<ObjectDeliveryRenderer>> launchedObjectDeliveriesFlyRenderers; // The oldest first.
    Subject<> onObjectSpawned;
    bool allowCollection = true; // While a tutorial clears it, taps release nothing.

    void onGameStart();

    // Places as many of the parcel's items as find a cell. The rest stays in the parcel.
    void spawnObjectDeliveryItems(Own<ObjectDeliveryRenderer> renderer);
    void saveObjectsDeliveryPosition(const ObjectDeliveryInfo& info, Vector3 position);
    void resetArrows(); // The player knows of the parcels, so their idle time starts anew.

private:
    void onDeliveryInfoChanged();
    void spawnObjectDelivery(const ObjectDeliveryInfo& info);
    // The stored place, or a new one, which is then stored.
    Vector3 getObjectDeliveryPosition(const Guid& objectId);
    Vector3 getSpawnPosition() const;
    bool isFreeOfParcels(Vector3 position) const;

    bool releaseItem(const std::string& key, Vector3 from);
    void removeParcel(const Own<ObjectDeliveryRenderer>& renderer);
    void createArrowOnIdleDeliveries();

    ObjectDeliveryController& objectDeliveryController() const;
};

}
