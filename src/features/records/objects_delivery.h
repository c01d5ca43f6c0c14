#pragma once

#include "data/json/json_support.h"
#include "engine/core/vector.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

// A parcel that lies on the board. Its items are named by their stored keys, one entry an item.
struct ObjectDeliveryInfo : JSONSupport {
    Guid objectId;
    std::vector<std::string> deliveryItems;
    std::vector<std::string> waitingItems; // collected while a pop-up hides the board; not shown

    ObjectDeliveryInfo() = default; // For reading: the parcel has no id yet.
    explicit ObjectDeliveryInfo(std::vector<std::string> deliveryItems); // A parcel with a new id.
    static Own<ObjectDeliveryInfo> copyOf(const ObjectDeliveryInfo& other); // The copy has no waiting items.

    friend bool operator==(const ObjectDeliveryInfo& a, const ObjectDeliveryInfo& b)
    {
        return a.objectId == b.objectId && a.deliveryItems == b.deliveryItems && a.waitingItems == b.waitingItems;
    }
    void fields(Fields& f) override;
};

// The parcels of one table.
struct ObjectsDelivery : JSONSupport {
    std::string tableId;
    std::vector<Own<ObjectDeliveryInfo>> objectDeliveryInfo;
    Own<Subject<>> onDeliveryInfoChanged = make<Subject<>>(); // handed on when the player record is replaced

    void AddInfo(Own<ObjectDeliveryInfo> info);
    // Removes the parcels with these ids, and emits the change once.
    void RemoveInfo(const std::vector<Own<ObjectDeliveryInfo>>& infos);

    // The same parcels, whatever their order.
    friend bool operator==(const ObjectsDelivery& a, const ObjectsDelivery& b);
    void fields(Fields& f) override;
};

// Where a parcel or a flying piece lies on the board. This stays on the device.
struct ObjectDeliveryClientInfo : JSONSupport {
    std::string tableId;
    Guid objectId;
    float currentPositionX = 0;
    float currentPositionZ = 0;

    void fields(Fields& f) override;
};

struct ObjectDeliveryClientInfoStorage : JSONSupport {
    std::vector<ObjectDeliveryClientInfo> objectDeliveryClientInfos;

    void fields(Fields& f) override { f("objectDeliveryClientInfos", objectDeliveryClientInfos); }
};

}
