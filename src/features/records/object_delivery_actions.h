/*
 * Pairs two pending actions on parcels with the helpers that carry them out on a player record.
 * Each action holds its table id and parcel data from construction, writes them through fields,
 * and applies them in updatePlayer.
 */
#pragma once

#include "backend/records/merge_pending_action.h"

namespace quarrytide {

struct ObjectDeliveryUtilities {
    // Adds an entry without parcels when the table has none, so the result is never empty.
    static Own<ObjectsDelivery> GetOrCreateObjectDelivery(MergePlayer& player, const std::string& tableId);
    // A parcel that changes moves to the end of its table's list.
    static void CreateOrReplaceObjectDeliveryInfo(MergePlayer& player, const std::string& tableId, const Guid& objectId,
        std::vector<std::string> delivery, std::vector<std::string> waiting);
    // Parcels are matched by object id alone; their items may differ from the stored ones. An
    // unknown table is ignored.
    static void RemoveObjectDelivery(
        MergePlayer& player, const std::string& tableId, const std::vector<Own<ObjectDeliveryInfo>>& infos);
};

struct ObjectDeliverySave : MergePendingActionOf<"merge.table.object-delivery-save"> {
    std::string tableId;
    // Must be set: both the key and the update read through it.
    Own<ObjectDeliveryInfo> objectDeliveryInfo;

    ObjectDeliverySave(std::string tableId, Own<ObjectDeliveryInfo> objectDeliveryInfo)
        : tableId(std::move(tableId))
        , objectDeliveryInfo(std::move(objectDeliveryInfo))
    {
    }
    std::optional<std::string> replacementKey() const override;
    void fields(Fields& f) override;
    void updatePlayer(MergePlayer& player) override; // an empty parcel changes nothing
};

// Unlike a save, one removal can name several parcels.
struct ObjectDeliveryRemove : MergePendingActionOf<"merge.table.object-delivery-remove", "2.0"> {
    std::string tableId;
    std::vector<Own<ObjectDeliveryInfo>> objectDeliveryInfo;

    ObjectDeliveryRemove(std::string tableId, std::vector<Own<ObjectDeliveryInfo>> objectDeliveryInfo)
        : tableId(std::move(tableId))
        , objectDeliveryInfo(std::move(objectDeliveryInfo))
    {
    }
    void fields(Fields& f) override;
    void updatePlayer(MergePlayer& player) override;
};

}
