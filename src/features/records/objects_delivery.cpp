/*
 * Keeps the parcels of a table and tells listeners when the list changes. Both list methods emit
 * after their change, so a listener reads the new state. Comparison goes by content rather than by
 * handle, which lets two separately loaded records count as equal.
 */
#include "features/records/objects_delivery.h"

#include "data/records/record_lists.h"
#include "engine/core/random.h"

namespace quarrytide {

ObjectDeliveryInfo::ObjectDeliveryInfo(std::vector<std::string> deliveryItems)
    : objectId(newGuid())
    , deliveryItems(std::move(deliveryItems))
{
}

Own<ObjectDeliveryInfo> ObjectDeliveryInfo::copyOf(const ObjectDeliveryInfo& other)
{
    // Starts from the default constructor, since the other one would draw a new id and the copy
    // must keep the old one.
    const auto copy = make<ObjectDeliveryInfo>();
    copy->objectId = other.objectId;
    copy->deliveryItems = other.deliveryItems;
    return copy;
}

void ObjectDeliveryInfo::fields(Fields& f)
{
    f("objectId", objectId);
    f("deliveryItems", deliveryItems);
    f("waitingItems", waitingItems);
}

void ObjectsDelivery::AddInfo(Own<ObjectDeliveryInfo> info)
{
    objectDeliveryInfo.push_back(std::move(info));
    onDeliveryInfoChanged->emit();
}

void ObjectsDelivery::RemoveInfo(const std::vector<Own<ObjectDeliveryInfo>>& infos)
{
    for (const Own<ObjectDeliveryInfo>& info : std::vector(infos)) // the list may be this table's own
        removeFirst(objectDeliveryInfo, &ObjectDeliveryInfo::objectId, info->objectId);
    onDeliveryInfoChanged->emit();
}

// Tests one direction only and doesn't count repeats: a list with A twice holds all of a list with
// A once, and the reverse.
static bool holdsAll(
    const std::vector<Own<ObjectDeliveryInfo>>& parcels, const std::vector<Own<ObjectDeliveryInfo>>& wanted)
{
    return std::ranges::all_of(wanted, [&](const auto& parcel) {
        return std::ranges::any_of(parcels, [&](const auto& known) { return *known == *parcel; });
    });
}

bool operator==(const ObjectsDelivery& a, const ObjectsDelivery& b)
{
    // Both directions are needed. With parcels A and B against A alone, the first test passes and
    // the second fails on B. The subject takes no part.
    return a.tableId == b.tableId && holdsAll(a.objectDeliveryInfo, b.objectDeliveryInfo)
        && holdsAll(b.objectDeliveryInfo, a.objectDeliveryInfo);
}

void ObjectsDelivery::fields(Fields& f)
{
    f("tableId", tableId);
    f("objectDeliveryInfo", objectDeliveryInfo);
}

void ObjectDeliveryClientInfo::fields(Fields& f)
{
    f("tableId", tableId);
    f("objectId", objectId);
    f("currentPositionX", currentPositionX);
    f("currentPositionZ", currentPositionZ);
}

}
