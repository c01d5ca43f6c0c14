#pragma once

#include "board/model/player_merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/tables/items_on_table.h"
#include "board/tables/table_copier.h"

namespace quarrytide {

class IMergeTableManagerApi;

// Keeps one stored board. Whatever lies under locked fog or is visibly blocked is always what the map puts there, so
// that a new version of the map reaches old boards. Until the player record brings a board, it holds a fresh one.
class MergeTableController : public IMergeTableController {
public:
    // What a board's builder decides.
    struct Setup {
        std::string tableId;
        Ref<IMergeTableManagerApi> managerApi;
        Own<MergeRules> mergeRules;
        Own<IMergeConsumablesActionsFactory> mergeConsumablesActionsFactory;
        Own<MapInfo> mapInfo;
        Own<InGameEventInfo> eventInfo;
        MergeTableFeatures features;
        std::vector<PersistentItem> persistentItems;
    };

    explicit MergeTableController(Setup setup);
    void made() override;

    const std::string& tableId() const override { return setup.tableId; }
    std::string sceneName() const override { return "MergeLocation_" + setup.tableId; }
    const std::vector<PersistentItem>& persistentItems() const override { return setup.persistentItems; }
    const MapInfo& mapInfo() const override;
    const Own<InGameEventInfo>& eventInfo() const override { return setup.eventInfo; }
    const Own<MergeRules>& mergeRules() const override { return setup.mergeRules; }
    const MergeTableFeatures& features() const override { return setup.features; }
    const Own<IMergeConsumablesActionsFactory>& mergeConsumablesActionsFactory() const override
    {
        return setup.mergeConsumablesActionsFactory;
    }
    const Own<ObjectDeliveryController>& objectDeliveryController() const override { return delivery; }

    IBehaviorSubjectReadonly<Own<MergeTable>> lastTable() const override { return published; }
    IBehaviorSubjectReadonly<std::vector<Own<MergeCellContent>>> pendingContent() const override { return pending; }
    Subject<MergeMoveResult>& moveOnTable() override { return moves; }
    Subject<std::vector<TaskDoneParams>>& onRemoveItemsFromTable() override { return removals; }

    const std::vector<TableCloudInfo>& clouds() const override;
    const std::unordered_set<MergePoint>& ignoredPoints() const override { return foggedPoints; }
    Ref<IExperienceLockController> experienceLockController() const override { return locks; }
    void initExperienceLockControllerInTable(const Ref<IExperienceLockController>& lockController) override;

    int getItemsCountWithMatchingConditions(const std::string& key, const PointCondition& condition) const override;
    int getCountOfItemsGroupWithMatchingConditions(
        const std::string& groupId, const PointCondition& condition) const override;
    int getItemsQuantity(const ItemCondition& condition) const override;
    Own<MergeCellContent> getItemFromTable(const std::string& key) const override;
    Own<MergeCellContent> getItemFromTable(SpecialItemType type) const override;
    std::vector<Own<MergeCellContent>> getAvailableItemsFromTable(const ItemCondition& condition) const override;
    std::vector<MergePoint> getItemLocations(const MergeItem* item) const override;
    std::vector<MergePoint> getItemLocationsWithMatchingConditions(const ItemCondition& condition) const override;

    void setNewTable(const MergeTable& table, PendingActionMode mode) override;
    void removePendingContent(const Own<MergeCellContent>& content) override;
    void addItemsToObjectDelivery(
        const Ref<IElectorsController>& electorsController, const std::vector<MergeItemQuantity>& quantities) override;
    void applySnapshots(const PlayerMergeTable& record) override;
    void resetTable() override;

    void init() override;
    void onPlayerUpdated(const Own<PlayerMergeTable>& record) override;
    void ensureInitialTable() override;
    void updateItemsOnTable() override;

    // For the controller of a log-in that is long over. Whoever still reaches for its board gets an exception.
    void releaseBoards();

private:
    void adopt(const Own<PlayerMergeTable>& record);
    void publish();
    void publishPendingContent(const MergeTable& table);
    void tryUpdateCloudsAndItemsUnderClouds();
    void updateIgnoredPoints();
    Own<MergeCellContent> contentAt(MergePoint point) const;

    const Setup setup;
    Own<ObjectDeliveryController> delivery;
    Ref<IExperienceLockController> locks;

    Own<PlayerMergeTable> playerMergeTable;
    std::optional<Guid> lastRevision; // The revision that was published last. None matches no record.
    bool cloudsInitMade = false; // The stored board has been fitted to the map and its fog.
    Own<MergeTable> originalTable; // A fresh board. It lends its contents to the fogged and blocked cells.
    std::unordered_set<MergePoint> foggedPoints;
    ItemsOnTable itemsOnTable;
    TableCopier copier;

    BehaviorSubjectNotNull<MergeTable> published;
    BehaviorSubjectRepeat<std::vector<Own<MergeCellContent>>> pending;
    Subject<MergeMoveResult> moves;
    Subject<std::vector<TaskDoneParams>> removals;
};

}
