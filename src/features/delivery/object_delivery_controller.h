#pragma once

#include "engine/core/task.h"
#include "features/records/objects_delivery.h"

namespace quarrytide {

class IElectorsController;
class IMergeTableController;
struct MergeCellContent;
struct MergePlayer;
struct MergeTable;

// The parcels of one table. Items that come from outside the board, such as rewards and purchases, arrive in parcels
// that lie on the board until they are tapped. The parcels belong to the player record; where they lie is known to this
// device only.
class ObjectDeliveryController : public virtual Object {
public:
    ObjectDeliveryController(Ref<IMergeTableController> mergeTableController, std::string tableId);

    // While a pop-up that grants items hides the board, new items wait unseen. Whoever switches this off again calls
    // sendWaitingItemsToTable(), or leaves that to the next start of the table's game.
    bool sendToWaiting = false;

    // From the start of the table's game on, this is the player record's own object. A backend answer replaces it, but
    // its onDeliveryInfoChanged subject stays the same.
    const Own<ObjectsDelivery>& objectsDelivery() const { return currentDelivery; }

    // Loads the parcels' positions, follows the player record and brings out the items that still wait.
    Task<> onGameStart(Ref<IElectorsController> electorsController);

    // Packs the contents' items into one new parcel.
    void createNewObjectDeliveries(const std::vector<Own<MergeCellContent>>& contents);
    // Turns all waiting items into one visible parcel.
    void sendWaitingItemsToTable();
    // Moves the contents that are owed to the board into a parcel, and saves the board without them.
    void checkPendingContent(const Own<MergeTable>& currentTable);

    // Items are named by their stored keys. Waiting items are neither found nor removed.
    bool isContainsOnObjectDeliveries(const std::string& itemId) const;
    void removeItemFromAllObjectDeliveries(const std::string& itemId);

    // A parcel without any item is removed instead.
    void saveObjectsDelivery(const Own<ObjectDeliveryInfo>& info);
    void removeObjectsDelivery(const std::vector<Own<ObjectDeliveryInfo>>& infos);

    // Where the parcels lie on the board's plane. The height of a position isn't kept.
    std::optional<ObjectDeliveryClientInfo> getObjectDeliveryClientInfo(const Guid& objectId) const;
    void saveObjectsDeliveryPosition(const Guid& objectId, Vector3 position);
    void addObjectDeliveryClientInfo(const Guid& objectId, Vector3 position);
    void removeObjectDeliveryClientInfo(const ObjectDeliveryInfo& info);

private:
    void onPlayerUpdatedObjectDelivery(const MergePlayer& player, IElectorsController& electorsController);
    void checkForAdaptiveItems(IElectorsController& electorsController);
    Task<> loadObjectDeliveryClientInfo();
    void saveObjectDeliveryClientInfo() const;

    Ref<IMergeTableController> mergeTableController;
    std::string currentTableId;
    Own<ObjectsDelivery> currentDelivery = make<ObjectsDelivery>();
    ObjectDeliveryClientInfoStorage objectDeliveryClientInfoStorage;
};

}
