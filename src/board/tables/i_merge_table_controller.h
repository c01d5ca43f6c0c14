#pragma once

#include "board/controllers/i_controllers_feature.h"
#include "board/model/merge_item_types.h"
#include "board/rules/merge_move_result.h"
#include "board/tables/merge_table_features.h"
#include "board/tables/persistent_item.h"
#include "board/tables/task_done_params.h"
#include "runtime/subjects/behavior_subject.h"
#include "runtime/subjects/subject.h"

#include <unordered_set>

namespace quarrytide {

class IElectorsController;
class IExperienceLockController;
class IMergeConsumablesActionsFactory;
class MergeRules;
class ObjectDeliveryController;
enum class PendingActionMode;
struct InGameEventInfo;
struct MapInfo;
struct MergeItemQuantity;
struct MergeTable;
struct PlayerMergeTable;
struct TableCloudInfo;

using ItemCondition = std::function<bool(const MergeItem&)>;
using PointCondition = std::function<bool(MergePoint)>;

// One board as the player record stores it. The running game plays on a copy and saves it through setNewTable();
// everybody else asks here what stands on the board, also while no board scene is open.
class IMergeTableController : public IControllersFeature {
public:
    virtual const std::string& tableId() const = 0;
    virtual std::string sceneName() const = 0;
    virtual const std::vector<PersistentItem>& persistentItems() const = 0;
    virtual const MapInfo& mapInfo() const = 0;
    virtual const Own<InGameEventInfo>& eventInfo() const = 0;
    virtual const Own<MergeRules>& mergeRules() const = 0;
    virtual const MergeTableFeatures& features() const = 0;
    virtual const Own<IMergeConsumablesActionsFactory>& mergeConsumablesActionsFactory() const = 0;
    virtual const Own<ObjectDeliveryController>& objectDeliveryController() const = 0;

    // The stored board. Every save and every answer of the backend publishes a new object.
    virtual IBehaviorSubjectReadonly<Own<MergeTable>> lastTable() const = 0;
    // Copies of the contents that wait for room on the stored board.
    virtual IBehaviorSubjectReadonly<std::vector<Own<MergeCellContent>>> pendingContent() const = 0;
    // The mechanics emit every finished move here, after they have saved the board.
    virtual Subject<MergeMoveResult>& moveOnTable() = 0;
    // The mechanics take the items that are emitted here off the running board.
    virtual Subject<std::vector<TaskDoneParams>>& onRemoveItemsFromTable() = 0;

    // The fog zones of the map, and the points under those that are still locked.
    virtual const std::vector<TableCloudInfo>& clouds() const = 0;
    virtual const std::unordered_set<MergePoint>& ignoredPoints() const = 0;
    // The lock controller is none until the board's game has started. From then on the fog follows its locks.
    virtual Ref<IExperienceLockController> experienceLockController() const = 0;
    virtual void initExperienceLockControllerInTable(const Ref<IExperienceLockController>& lockController) = 0;

    // The queries see the stored board without its blocked and fogged items. An item that covers several cells counts
    // once, at its base cell. A key is an item's serializeId().
    virtual int getItemsCountWithMatchingConditions(const std::string& key, const PointCondition& condition) const = 0;
    virtual int getCountOfItemsGroupWithMatchingConditions(
        const std::string& groupId, const PointCondition& condition) const = 0;
    virtual int getItemsQuantity(const ItemCondition& condition) const = 0;
    virtual Own<MergeCellContent> getItemFromTable(const std::string& key) const = 0;
    virtual Own<MergeCellContent> getItemFromTable(SpecialItemType type) const = 0;
    virtual std::vector<Own<MergeCellContent>> getAvailableItemsFromTable(const ItemCondition& condition) const = 0;
    virtual std::vector<MergePoint> getItemLocations(const MergeItem* item) const = 0;
    virtual std::vector<MergePoint> getItemLocationsWithMatchingConditions(const ItemCondition& condition) const = 0;

    // Saves a copy of the board. The queries see it as soon as the mode lets the player update through.
    virtual void setNewTable(const MergeTable& table, PendingActionMode mode) = 0;
    // Takes one waiting content of this item type off the stored board.
    virtual void removePendingContent(const Own<MergeCellContent>& content) = 0;
    // Sends rewards to the board in a parcel. The electors turn placeholders into real items.
    virtual void addItemsToObjectDelivery(
        const Ref<IElectorsController>& electorsController, const std::vector<MergeItemQuantity>& quantities) = 0;
    // Replaces the stored board by a developer's snapshot.
    virtual void applySnapshots(const PlayerMergeTable& record) = 0;
    // Replaces the stored board by the one that a new player gets.
    virtual void resetTable() = 0;

    // The tables manager calls these two: once after creating the controller, and at every player update.
    virtual void init() = 0;
    virtual void onPlayerUpdated(const Own<PlayerMergeTable>& record) = 0;
    // Fits the stored board to the map and its fog if that is still to do, and publishes it.
    virtual void ensureInitialTable() = 0;
    // Brings the queries up to date after the published board was changed in place.
    virtual void updateItemsOnTable() = 0;
};

}
