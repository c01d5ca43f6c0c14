/*
 * Follows the player's record of one board: a record with a new revision is adopted, fitted to the
 * map and its fog, published and then indexed. Saves go the other way: setNewTable() stores a copy
 * under a new revision and hands it to the manager, and the queries see it once that record comes
 * back through onPlayerUpdated(). Queries find points in the index but read contents from the
 * published board, which is why adoption publishes first and indexes second.
 */
#include "board/tables/merge_table_controller.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/controllers/i_experience_lock_controller.h"
#include "board/electors/i_electors_controller.h"
#include "board/model/map_info.h"
#include "board/model/merge_content_lists.h"
#include "board/records/board_actions.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_manager_api.h"
#include "engine/core/log.h"
#include "features/delivery/object_delivery_controller.h"

namespace quarrytide {

MergeTableController::MergeTableController(Setup setup)
    : setup(std::move(setup))
{
}

void MergeTableController::made()
{
    delivery = make<ObjectDeliveryController>(this, tableId());
    // This publishes the fresh board without indexing it, so the queries find nothing until
    // updateItemsOnTable() runs.
    ensureInitialTable();
    // The fresh board has the all-zero revision. So has a stored board whose revision can't be read, and that one must
    // not be mistaken for it.
    lastRevision.reset();
}

void MergeTableController::init()
{
    setup.mergeRules->tableController = this;
}

const MapInfo& MergeTableController::mapInfo() const
{
    return *setup.mapInfo;
}

const std::vector<TableCloudInfo>& MergeTableController::clouds() const
{
    return mapInfo().cloudInfos;
}

// Following the player record

void MergeTableController::onPlayerUpdated(const Own<PlayerMergeTable>& record)
{
    if (record->revisionId != lastRevision) adopt(record);
    // Checked even when the revision is unchanged, because removePendingContent() can change the
    // list in place without a new revision.
    publishPendingContent(*record->table);
}

void MergeTableController::adopt(const Own<PlayerMergeTable>& record)
{
    // A board without tile heights comes straight from the backend, and may have been saved with another map.
    const MergeTable& table = *record->table;
    // This compares with the board held so far, so it must run before the record is replaced
    // below. Clearing the flag makes ensureInitialTable() fit the new board again.
    if (table.cellsPositions.empty() || !playerMergeTable->table->isBlockedContentEqual(table)) cloudsInitMade = false;
    playerMergeTable = record;
    ensureInitialTable();
    updateItemsOnTable();
}

void MergeTableController::ensureInitialTable()
{
    try {
        if (!playerMergeTable) {
            playerMergeTable = make<PlayerMergeTable>();
            playerMergeTable->tableId = tableId();
            // This already publishes the raw board. The fitting below then changes that same
            // object in place, and publish() sets it once more.
            resetTable();
        }
        if (!cloudsInitMade) {
            playerMergeTable->table->refreshTable(mapInfo());
            cloudsInitMade = true;
            tryUpdateCloudsAndItemsUnderClouds();
        }
        publish();
    } catch (const std::exception& error) {
        // If the fitting of an adopted record throws, publish() is skipped and lastRevision keeps
        // its old value, so the next player update adopts the record again.
        logException(error);
    }
}

// The revision comes first, because a listener that queues an action causes another player update.
void MergeTableController::publish()
{
    lastRevision = playerMergeTable->revisionId;
    published.setValue(playerMergeTable->table);
}

void MergeTableController::publishPendingContent(const MergeTable& table)
{
    const auto item = [](const Own<MergeCellContent>& content) { return content->item; };
    // Only the items and their order count: a content replaced by another with the same item
    // publishes nothing.
    if (!std::ranges::equal(table.pendingContent, pending.value(), {}, item, item))
        pending.setValue(clone(table.pendingContent));
}

void MergeTableController::updateItemsOnTable()
{
    itemsOnTable.update(*published.value(), *setup.mergeRules);
}

void MergeTableController::releaseBoards()
{
    playerMergeTable.reset();
    originalTable.reset();
    published = BehaviorSubjectNotNull<MergeTable>();
    itemsOnTable = {};
    copier = {};
}

// The fog

void MergeTableController::initExperienceLockControllerInTable(const Ref<IExperienceLockController>& lockController)
{
    locks = lockController;
    // A change of the locks alters the stored board in place, without publishing or indexing it.
    // The queries need updateItemsOnTable() to notice.
    locks->lockedLocks().subscribe(&MergeApi::ManagersContext(), [this] { tryUpdateCloudsAndItemsUnderClouds(); });
}

void MergeTableController::tryUpdateCloudsAndItemsUnderClouds()
{
    updateIgnoredPoints();
    if (!originalTable) originalTable = setup.managerApi->createNewTable(tableId(), mapInfo());

    const MergeTable& table = *playerMergeTable->table;
    std::vector<MergePoint> blockedPoints = table.getBlockedCells();
    blockedPoints.insert(blockedPoints.end(), foggedPoints.begin(), foggedPoints.end());
    // A point can be in both lists, and the second pass merely sets the same content again. Points
    // that either board lacks are skipped.
    for (const MergePoint point : blockedPoints) {
        const Own<MergeCell> cell = table.getCell(point), original = originalTable->getCell(point);
        if (cell && original) cell->setContent(original->content());
    }
}

void MergeTableController::updateIgnoredPoints()
{
    MergePlayer& player = *MergeApi::Instance().currentPlayer();
    const auto& unlocked = MergeEntitiesExtensions::getOrCreateExperienceLock(player, tableId())->unlockedLocks;
    // Rebuilt from nothing each time. With zones A and B and only A unlocked, B's points remain,
    // and a point under both stays fogged until both are unlocked.
    foggedPoints.clear();
    for (const TableCloudInfo& zone : clouds())
        if (std::ranges::find(unlocked, zone.cloudId) == unlocked.end())
            foggedPoints.insert(zone.blockedPoints.begin(), zone.blockedPoints.end());
}

// Queries

int MergeTableController::getItemsCountWithMatchingConditions(
    const std::string& key, const PointCondition& condition) const
{
    return static_cast<int>(std::ranges::count_if(itemsOnTable.locationsOf(key), condition));
}

int MergeTableController::getCountOfItemsGroupWithMatchingConditions(
    const std::string& groupId, const PointCondition& condition) const
{
    const auto points = itemsOnTable.locationsOf([&](const MergeItem& item) { return item.groupId == groupId; });
    return static_cast<int>(std::ranges::count_if(points, condition));
}

int MergeTableController::getItemsQuantity(const ItemCondition& condition) const
{
    return static_cast<int>(itemsOnTable.locationsOf(condition).size());
}

Own<MergeCellContent> MergeTableController::getItemFromTable(const std::string& key) const
{
    const auto points = itemsOnTable.locationsOf(key);
    return points.empty() ? nullptr : contentAt(points.front());
}

Own<MergeCellContent> MergeTableController::getItemFromTable(SpecialItemType type) const
{
    const auto points = itemsOnTable.locationsOf([&](const MergeItem& item) { return item.specialItemType == type; });
    return points.empty() ? nullptr : contentAt(points.front());
}

std::vector<Own<MergeCellContent>> MergeTableController::getAvailableItemsFromTable(
    const ItemCondition& condition) const
{
    std::vector<Own<MergeCellContent>> contents;
    for (const MergePoint point : itemsOnTable.locationsOf(condition))
        if (const auto content = contentAt(point)) contents.push_back(content);
    return contents;
}

std::vector<MergePoint> MergeTableController::getItemLocations(const MergeItem* item) const
{
    // The lookup goes through the serialized id, not the given pointer. A null item has no
    // locations.
    return item ? itemsOnTable.locationsOf(item->serializeId()) : std::vector<MergePoint>();
}

std::vector<MergePoint> MergeTableController::getItemLocationsWithMatchingConditions(
    const ItemCondition& condition) const
{
    return itemsOnTable.locationsOf(condition);
}

Own<MergeCellContent> MergeTableController::contentAt(MergePoint point) const
{
    // The index can be older than a board changed in place, so the point may no longer hold
    // anything.
    const Own<MergeCell> cell = published.value()->getCell(point);
    return cell ? cell->content() : nullptr;
}

// Changes

void MergeTableController::setNewTable(const MergeTable& table, PendingActionMode mode)
{
    const auto record = make<PlayerMergeTable>();
    record->tableId = tableId();
    // A new revision differs from lastRevision, which is what makes onPlayerUpdated() adopt the
    // saved board.
    record->revisionId = newGuid();
    record->table = copier.copyOf(table);
    // Set before the save is queued, because the save may bring a player update, and adopt() must
    // then compare with this board and not the previous one.
    playerMergeTable = record;
    setup.managerApi->updateTableInPlayer(record, mode);
}

void MergeTableController::removePendingContent(const Own<MergeCellContent>& content)
{
    // The action also keeps the content alive: the caller's reference may point into a list that is about to change.
    const auto action = make<MergeTableRemovePendingContent>(content, tableId());
    ApiPendingActions::addAction(action);

    // After an answer of the backend the player record holds its own copy of our board. The action changed that one.
    const auto inPlayer = MergeEntitiesExtensions::getTable(*MergeApi::Instance().currentPlayer(), tableId());
    // If both records share one board, the action has already taken the content off, and a second
    // removal could take another of the same type.
    if (!inPlayer || inPlayer->table != playerMergeTable->table)
        playerMergeTable->table->removePendingContent(*action->content);
}

void MergeTableController::addItemsToObjectDelivery(
    const Ref<IElectorsController>& electorsController, const std::vector<MergeItemQuantity>& quantities)
{
    std::vector<Own<MergeCellContent>> contents;
    for (const MergeItemQuantity& quantity : quantities) {
        ItemRef item = quantity.item();
        if (!item) continue;
        // A placeholder is resolved once per quantity, so an amount of 3 gives three contents of
        // the same adapted item.
        if (MergeRules::isAdaptiveItem(item)) item = electorsController->getElector(item->electorType)->adaptItem(item);
        for (int i = 0; i < quantity.amount; ++i) contents.push_back(MergeRules::createCellContent(item));
    }
    delivery->createNewObjectDeliveries(contents);
}

void MergeTableController::applySnapshots(const PlayerMergeTable& record)
{
    setNewTable(*record.table, PendingActionMode::SaveAndNotifyImmediately);
    // Cleared after the save: adopting it compares blocked contents with the board that
    // setNewTable() has just stored, which alone would not force a new fitting.
    cloudsInitMade = false;
    originalTable.reset();
    ensureInitialTable();
    updateItemsOnTable();
}

// Swaps the board inside the current record, which must exist, and keeps its revision. Nothing is
// saved or indexed here.
void MergeTableController::resetTable()
{
    playerMergeTable->table = setup.managerApi->createNewTable(tableId(), mapInfo());
    publish();
}

}
