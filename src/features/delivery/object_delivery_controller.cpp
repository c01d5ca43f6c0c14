/*
 * Keeps the parcels of one table in step with the player record and remembers where they lie. New,
 * changed and emptied parcels leave as pending actions, and the result comes back through the
 * player update, which swaps in the new record and tells the listeners of its subject. Positions
 * take another path: they are read from the device's storage once, kept in memory and written back
 * after a change. onGameStart() has to come first, because it loads the positions, follows the
 * player record and then brings out what still waits.
 */
#include "features/delivery/object_delivery_controller.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/electors/i_electors_controller.h"
#include "board/model/items_list.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/records/record_lists.h"
#include "data/storage/secured_key_value.h"
#include "features/records/object_delivery_actions.h"

namespace quarrytide {

namespace {
constexpr auto PARCEL_POSITIONS_KEY = "Object_Delivery_Client_Info_Storage";

// Gives one key for each content, in the same order and with duplicates kept. Each content must
// hold an item, since both are dereferenced.
std::vector<std::string> itemKeysOf(const std::vector<Own<MergeCellContent>>& contents)
{
    std::vector<std::string> keys;
    for (const Own<MergeCellContent>& content : contents) keys.push_back(content->item->serializeId());
    return keys;
}

// Answers whether the parcel held any placeholder. Keys that the catalogue doesn't know stay as they are.
bool replacePlaceholders(ObjectDeliveryInfo& parcel, IElectorsController& electors)
{
    bool hasChanged = false;
    for (std::string& key : parcel.deliveryItems) {
        const MergeItem* item = ItemListBuilder::getItemBySerializationId(key);
        if (!item || item->electorType == ElectorType::None) continue;
        const auto elector = electors.getElector(item->electorType);
        const MergeItem* adapted = elector ? elector->adaptItem(item) : nullptr;
        // Without an elector, or without an answer from it, the placeholder stays in the parcel,
        // and the next player update tries again.
        if (!adapted) continue;
        // The loop variable is a reference, so this rewrites the parcel in place. Waiting items
        // aren't looked at.
        key = adapted->serializeId();
        hasChanged = true;
    }
    return hasChanged;
}

// The predicate keeps references to both arguments, so it must not outlive them. The callers here
// use it up within the same expression.
auto isPositionOf(const Guid& objectId, const std::string& tableId)
{
    return [&](const ObjectDeliveryClientInfo& info) { return info.objectId == objectId && info.tableId == tableId; };
}
}

ObjectDeliveryController::ObjectDeliveryController(Ref<IMergeTableController> mergeTableController, std::string tableId)
    : mergeTableController(mergeTableController)
    , currentTableId(std::move(tableId))
{
    // Until the record arrives, an empty delivery stands in for it, so the loops and lookups below
    // need no null check.
    currentDelivery->tableId = currentTableId;
}

Task<> ObjectDeliveryController::onGameStart(Ref<IElectorsController> electorsController)
{
    // The positions have to be there before the player update can announce parcels, since a parcel
    // without a stored position gets a new one. Loading also replaces the whole storage in memory.
    co_await loadObjectDeliveryClientInfo();
    MergeApi::Instance().playerUpdate.subscribe(
        &MergeApi::ManagersContext(), [self = ownOf(*this), electorsController](const Own<MergePlayer>& player) {
            self->onPlayerUpdatedObjectDelivery(*player, *electorsController);
        });
    // This reads currentDelivery, so it has to follow the subscription that puts the player's
    // record there.
    sendWaitingItemsToTable();
}

// ---- The player record --------------------------------------------------------------------------------------------

void ObjectDeliveryController::onPlayerUpdatedObjectDelivery(
    const MergePlayer& player, IElectorsController& electorsController)
{
    // The loop runs over a copy of the list, because the saves and the signal inside it can lead
    // to another player update.
    for (const Own<ObjectsDelivery>& record : std::vector(player.objectsDelivery)) {
        if (record->tableId != currentTableId) continue;
        // The subject moves over before the swap. Afterwards the old record can't be reached from
        // here, and its listeners would hear nothing more.
        record->onDeliveryInfoChanged = currentDelivery->onDeliveryInfoChanged;
        // The comparison has to precede the swap, after which both names mean one object. An
        // update with the same object or with equal content emits nothing here.
        const bool hasChanged = record != currentDelivery && *record != *currentDelivery;
        currentDelivery = record;
        checkForAdaptiveItems(electorsController);
        // The signal comes last, so that a listener who asks objectsDelivery() finds the new
        // record after its placeholders were looked through.
        if (hasChanged) record->onDeliveryInfoChanged->emit();
    }
}

// Each save comes back here through the player update, so all parcels are adapted before the first one is saved.
void ObjectDeliveryController::checkForAdaptiveItems(IElectorsController& electorsController)
{
    std::vector<Own<ObjectDeliveryInfo>> adapted;
    for (const Own<ObjectDeliveryInfo>& parcel : currentDelivery->objectDeliveryInfo)
        if (replacePlaceholders(*parcel, electorsController)) adapted.push_back(parcel);
    for (const Own<ObjectDeliveryInfo>& parcel : adapted) saveObjectsDelivery(parcel);
}

void ObjectDeliveryController::saveObjectsDelivery(const Own<ObjectDeliveryInfo>& info)
{
    // Both lists have to be empty. A parcel whose items all wait is saved like any other.
    if (info->deliveryItems.empty() && info->waitingItems.empty())
        removeObjectsDelivery({info});
    else
        ApiPendingActions::addAction(make<ObjectDeliverySave>(currentTableId, info));
}

void ObjectDeliveryController::removeObjectsDelivery(const std::vector<Own<ObjectDeliveryInfo>>& infos)
{
    ApiPendingActions::addAction(make<ObjectDeliveryRemove>(currentTableId, infos));
}

// ---- Packing ------------------------------------------------------------------------------------------------------

void ObjectDeliveryController::createNewObjectDeliveries(const std::vector<Own<MergeCellContent>>& contents)
{
    const auto parcel = make<ObjectDeliveryInfo>(itemKeysOf(contents));
    // A new parcel starts with its keys in deliveryItems and nothing waiting, so the swap hides
    // all of them. Three keys become no delivery items and three waiting ones.
    if (sendToWaiting) std::swap(parcel->deliveryItems, parcel->waitingItems);
    saveObjectsDelivery(parcel);
}

void ObjectDeliveryController::sendWaitingItemsToTable()
{
    // The parcels and keys are gathered before any action is added, so the loop never runs over a
    // list that a player update is changing.
    std::vector<Own<ObjectDeliveryInfo>> waitingParcels;
    std::vector<std::string> items;
    for (const Own<ObjectDeliveryInfo>& parcel : currentDelivery->objectDeliveryInfo) {
        if (parcel->waitingItems.empty()) continue;
        waitingParcels.push_back(parcel);
        // The keys are joined in parcel order: waiting items {a} and {b, c} end as one parcel with
        // {a, b, c}.
        items.insert(items.end(), parcel->waitingItems.begin(), parcel->waitingItems.end());
    }
    if (waitingParcels.empty()) return;
    // Parcels are removed whole, with their delivery items too. This relies on a waiting parcel
    // having none, which the swap in createNewObjectDeliveries() provides.
    removeObjectsDelivery(waitingParcels);
    saveObjectsDelivery(make<ObjectDeliveryInfo>(std::move(items)));
}

void ObjectDeliveryController::checkPendingContent(const Own<MergeTable>& currentTable)
{
    // This is a copy, because the loop below takes the same contents out of the controller's list.
    const std::vector<Own<MergeCellContent>> owed = mergeTableController->pendingContent().value();
    if (owed.empty()) return;
    for (const Own<MergeCellContent>& content : owed) mergeTableController->removePendingContent(content);
    // The given table has its own list of owed contents. It must be empty before the table is
    // saved, or the items would be both owed and in the parcel.
    currentTable->pendingContent.clear();
    mergeTableController->setNewTable(*currentTable, PendingActionMode::SaveAndNotifyImmediately);
    saveObjectsDelivery(make<ObjectDeliveryInfo>(itemKeysOf(owed)));
}

bool ObjectDeliveryController::isContainsOnObjectDeliveries(const std::string& itemId) const
{
    return std::ranges::any_of(currentDelivery->objectDeliveryInfo,
        [&](const Own<ObjectDeliveryInfo>& parcel) { return std::ranges::count(parcel->deliveryItems, itemId) > 0; });
}

void ObjectDeliveryController::removeItemFromAllObjectDeliveries(const std::string& itemId)
{
    for (const Own<ObjectDeliveryInfo>& parcel : std::vector(currentDelivery->objectDeliveryInfo)) {
        // The keys are erased from a copy, so the record itself changes only through the saved
        // action. Equal keys all go: {a, b, a} without a leaves {b}, and {a} leaves an empty
        // parcel, which is removed if nothing waits in it.
        const auto rest = make<ObjectDeliveryInfo>(*parcel);
        if (std::erase(rest->deliveryItems, itemId) > 0) saveObjectsDelivery(rest);
    }
}

// ---- Positions ----------------------------------------------------------------------------------------------------

Task<> ObjectDeliveryController::loadObjectDeliveryClientInfo()
{
    Own<ObjectDeliveryClientInfoStorage> stored;
    try {
        stored = co_await SecuredKeyValue::readAsync<ObjectDeliveryClientInfoStorage>(PARCEL_POSITIONS_KEY);
    } catch (const std::exception& error) {
        logException(error); // The parcels get new positions.
    }
    // After a failed read stored is still null, and an empty storage takes its place.
    objectDeliveryClientInfoStorage = stored ? *stored : ObjectDeliveryClientInfoStorage();
}

void ObjectDeliveryController::saveObjectDeliveryClientInfo() const
{
    // One key holds the positions for all tables, so each write covers the whole storage. That is
    // why an entry also names its table.
    SecuredKeyValue::writeAsyncLater(PARCEL_POSITIONS_KEY, objectDeliveryClientInfoStorage);
}

std::optional<ObjectDeliveryClientInfo> ObjectDeliveryController::getObjectDeliveryClientInfo(
    const Guid& objectId) const
{
    const auto& positions = objectDeliveryClientInfoStorage.objectDeliveryClientInfos;
    const auto found = std::ranges::find_if(positions, isPositionOf(objectId, currentTableId));
    // The caller gets a copy, and changing it doesn't move the parcel.
    return found == positions.end() ? std::nullopt : std::optional(*found);
}

void ObjectDeliveryController::saveObjectsDeliveryPosition(const Guid& objectId, Vector3 position)
{
    auto& positions = objectDeliveryClientInfoStorage.objectDeliveryClientInfos;
    const auto found = positionOf(positions, &ObjectDeliveryClientInfo::objectId, objectId);
    if (found == positions.end()) return addObjectDeliveryClientInfo(objectId, position);
    found->currentPositionX = position.x;
    found->currentPositionZ = position.z;
    saveObjectDeliveryClientInfo();
}

void ObjectDeliveryController::addObjectDeliveryClientInfo(const Guid& objectId, Vector3 position)
{
    // Nothing here looks for an existing entry, so a second call with the same id would add a
    // duplicate. saveObjectsDeliveryPosition() looks first.
    ObjectDeliveryClientInfo& info = objectDeliveryClientInfoStorage.objectDeliveryClientInfos.emplace_back();
    info.tableId = currentTableId;
    info.objectId = objectId;
    info.currentPositionX = position.x;
    info.currentPositionZ = position.z;
    saveObjectDeliveryClientInfo();
}

void ObjectDeliveryController::removeObjectDeliveryClientInfo(const ObjectDeliveryInfo& info)
{
    auto& positions = objectDeliveryClientInfoStorage.objectDeliveryClientInfos;
    const auto found = std::ranges::find_if(positions, isPositionOf(info.objectId, currentTableId));
    if (found != positions.end()) positions.erase(found);
    saveObjectDeliveryClientInfo();
}

}
