/*
 * Applies parcel changes to the player record. The save and remove actions carry the data, and
 * their updatePlayer methods pass it to the utilities, which find the table's entry and change its
 * list. Saving creates a missing table entry, while removing leaves it missing.
 */
#include "features/records/object_delivery_actions.h"

#include "data/records/record_lists.h"

namespace quarrytide {

Own<ObjectsDelivery> ObjectDeliveryUtilities::GetOrCreateObjectDelivery(MergePlayer& player, const std::string& tableId)
{
    if (const auto known = findRecord(player.objectsDelivery, &ObjectsDelivery::tableId, tableId)) return known;
    const auto delivery = make<ObjectsDelivery>();
    delivery->tableId = tableId;
    return player.objectsDelivery.emplace_back(delivery);
}

void ObjectDeliveryUtilities::CreateOrReplaceObjectDeliveryInfo(MergePlayer& player, const std::string& tableId,
    const Guid& objectId, std::vector<std::string> delivery, std::vector<std::string> waiting)
{
    const auto table = GetOrCreateObjectDelivery(player, tableId);
    const auto parcel = make<ObjectDeliveryInfo>();
    parcel->objectId = objectId;
    parcel->deliveryItems = std::move(delivery);
    parcel->waitingItems = std::move(waiting);
    const auto known = findRecord(table->objectDeliveryInfo, &ObjectDeliveryInfo::objectId, objectId);
    // An identical parcel keeps its place in the list, and no change is emitted.
    if (known && *known == *parcel) return;
    // The old version goes without a signal, so listeners hear once, from AddInfo, when the new
    // one is in place.
    removeFirst(table->objectDeliveryInfo, &ObjectDeliveryInfo::objectId, objectId);
    table->AddInfo(parcel);
}

void ObjectDeliveryUtilities::RemoveObjectDelivery(
    MergePlayer& player, const std::string& tableId, const std::vector<Own<ObjectDeliveryInfo>>& infos)
{
    if (const auto table = findRecord(player.objectsDelivery, &ObjectsDelivery::tableId, tableId))
        table->RemoveInfo(infos);
}

std::optional<std::string> ObjectDeliverySave::replacementKey() const
{
    // The key joins both ids, so a save can only stand in for one of the same parcel on the same
    // table.
    return objectDeliveryInfo->objectId.toString() + tableId;
}

void ObjectDeliverySave::fields(Fields& f)
{
    f("tableId", tableId);
    f("objectDeliveryInfo", objectDeliveryInfo);
}

void ObjectDeliverySave::updatePlayer(MergePlayer& player)
{
    const ObjectDeliveryInfo& parcel = *objectDeliveryInfo;
    // Returning here also keeps an empty parcel from creating an entry for its table.
    if (parcel.deliveryItems.empty() && parcel.waitingItems.empty()) return;
    ObjectDeliveryUtilities::CreateOrReplaceObjectDeliveryInfo(
        player, tableId, parcel.objectId, parcel.deliveryItems, parcel.waitingItems);
}

void ObjectDeliveryRemove::fields(Fields& f)
{
    f("tableId", tableId);
    f("objectDeliveryInfo", objectDeliveryInfo);
}

void ObjectDeliveryRemove::updatePlayer(MergePlayer& player)
{
    ObjectDeliveryUtilities::RemoveObjectDelivery(player, tableId, objectDeliveryInfo);
}

}
