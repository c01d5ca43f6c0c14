/*
 * Turns rows of letters into a running table and a table back into letters, so that a test can
 * compare pictures. The class plays two parts: it is the world, and it is also the manager that
 * its own table controller is given. In the second part createNewTable fills a table from the
 * grid, and updateTableInPlayer passes a changed record straight back to the controller. Until
 * made has run there is no controller, and tableController returns an empty pointer.
 */
#pragma once

#include "board/electors/i_electors_controller.h"
#include "board/game/i_extra_merge_feature_factory.h"
#include "board/game/i_merge_world_controller.h"
#include "board/model/items_list.h"
#include "board/model/map_info.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_manager_api.h"
#include "board/tables/merge_table_controller.h"
#include "data/loading/loading_task_v2.h"

#include <map>

namespace quarrytide {

// A world without a scene, for the rules of a running board. Its board is drawn as text, one letter for each cell:
//
//     .  a free cell           a b  wheat of levels 0 and 1     T  a crown      L  an item of 2 x 2 cells
//     ^  one on a higher tile  A    an "a" under a lock         x  gold         +  the rest of such an item
//     ~  one under fog         f    an "a" under fog                            (a space has no cell)
class SmallWorld final : public IMergeWorldController, public IMergeTableManagerApi {
public:
    using Grid = std::vector<std::string>;

    explicit SmallWorld(Grid grid)
        : grid(std::move(grid))
    {
    }

    // Cells lie two units apart, so column 3 of row 1 is the point (6, 2).
    static MergePoint at(int column, int row) { return {2 * column, 2 * row}; }
    static const MergeItem* item(char letter)
    {
        // Contents keep pointers to their items, so this one is static and outlives each world.
        // Its size counts the cells beyond the base one: {1, 1} covers 2 x 2.
        static const MergeItem large{.groupId = "large", .size = {1, 1}, .mergeAbility = MergeAbility::NonMergeable};
        static const std::map<char, std::string> keys{{'a', "wheat-crops:0"}, {'A', "wheat-crops:0"},
            {'f', "wheat-crops:0"}, {'b', "wheat-crops:1"}, {'x', "gold-item:0"}, {'T', "tape-item:3"}};
        if (letter == 'L') return &large;
        // Letters without an item, such as ".", "~" or "+", give null, and createNewTable relies
        // on that.
        return keys.contains(letter) ? &*ItemListBuilder::getItemBySerializationId(keys.at(letter)) : nullptr;
    }

    // The table in the same letters. Cells without an item keep theirs.
    Grid draw(const MergeTable& table) const
    {
        // Starting from the grid keeps the spaces, for which the table has no cell to visit.
        Grid drawn = grid;
        for (const auto& [point, cell] : table.cells) {
            // This undoes at(): y picks the row and x the letter in it, so (6, 2) is drawn[1][3].
            char& letter = drawn[point.y / 2][point.x / 2];
            // An "f" stays as it is whatever its cell holds. A "^" or "~" gives way to an item on
            // it and is seen again once the cell is empty.
            if (letter == 'f' || (!cell->content() && (letter == '^' || letter == '~'))) continue;
            // partOf is asked first, because a covered cell has no content of its own and would be
            // drawn as free.
            letter = cell->partOf ? '+' : letterOf(cell->content());
        }
        return drawn;
    }

    void made() override
    {
        board = make<MergeTableController>(MergeTableController::Setup{
            .tableId = "main", .managerApi = this, .mergeRules = make<MergeRules>(), .mapInfo = map()});
        // The table is initialized before its items are updated, and only then is the controller
        // put into the bundle for others to find.
        board->init();
        board->updateItemsOnTable();
        bundle->addController<IMergeTableController>(board);
        bundle->addController<IElectorsController>(make<NoElectors>());
    }

    Own<IMergeTableController> tableController() const override { return board; }
    Own<WorldBundle> worldBundle() const override { return bundle; }
    Own<MergeTable> createNewTable(const std::string&, const MapInfo& mapInfo) override
    {
        const auto table = make<MergeTable>(mapInfo);
        for (const auto& [point, cell] : table->cells) {
            // The table has cells only where map() made tiles, so each point falls on a letter of
            // the grid.
            const char letter = grid[point.y / 2][point.x / 2];
            if (item(letter)) cell->setContent(MergeRules::createCellContent(item(letter)));
            // "A" has an item, so the line above has already given this cell its content.
            if (letter == 'A') cell->content()->blockingLayers = BlockingLayerType::BlockedVisible;
        }
        return table;
    }
    void updateTableInPlayer(const Own<PlayerMergeTable>& record, PendingActionMode) override
    {
        // The record returns within the same call, with no backend between, and the pending mode
        // makes no difference.
        board->onPlayerUpdated(record);
    }

    // It has no scene, tasks or features.
    Own<ILoadingTaskV2> getSceneOpenLoadingTask(Own<ISceneParams>, SceneCallback) override { return {}; }
    bool requestSceneRoute(const std::string&, Ref<ISubjectContext>, std::function<Task<>()>) override { return false; }
    Task<> showPendingRoutes() override { return finishedTask(); }
    bool hasFeature(FeatureId) const override { return false; }
    Own<WorldIconStorage> worldIconStorage() const override { return {}; }
    Own<ITaskController> tasksController() const override { return {}; }
    const std::vector<Own<IExtraMergeFeatureFactory>>& featureFactoriesList() const override { return factories; }
    void init(Ref<ISubjectContext>, Own<IMergeTableController>) override { }

    // featureFactoriesList returns this very list, so a test can fill it and the world has those
    // factories from then on.
    std::vector<Own<IExtraMergeFeatureFactory>> factories;

private:
    // None of the grid's items is a placeholder.
    struct NoElectors final : IElectorsController {
        void ensureInitialElectorsInTable() override { }
        Own<IElector> getElector(ElectorType) const override { return {}; }
        ItemRef getAdaptiveItem(ElectorType, const Items&) override { return nullptr; }
        ItemRef getAdaptiveItem(ElectorType, const Guid&, int, const Items&) override { return nullptr; }
        Items getAllAdaptiveItems(ElectorType, int) override { return {}; }
        // Each item stands for itself, so nothing on the board is swapped for another.
        ItemRef replaceElector(const MergeItem* item) override { return item; }
        Items getElectorItemsWithoutDuplicates(const MergeItem* item) override { return {item}; }
    };

    static char letterOf(const Own<MergeCellContent>& content)
    {
        if (!content) return '.';
        // The lock is checked before the item, so any item under a visible lock is drawn as "A", a
        // locked "b" too.
        if (content->blockingLayers == BlockingLayerType::BlockedVisible) return 'A';
        // "A" and "f" are left out because they name the same item as "a".
        for (const char letter : {'a', 'b', 'x', 'T', 'L'})
            if (content->item->Equals(item(letter))) return letter;
        // An item that has no letter, such as wheat of level 2, shows up in the picture instead of
        // passing for a free cell.
        return '?';
    }

    Own<MapInfo> map() const
    {
        const auto info = make<MapInfo>();
        // The reference stays valid because no second cloud is added to the list.
        TableCloudInfo& fog = info->cloudInfos.emplace_back();
        fog.cloudId = "fog";
        for (int row = 0; row < std::ssize(grid); ++row) {
            for (int column = 0; column < std::ssize(grid[row]); ++column) {
                const char letter = grid[row][column];
                const MergePoint point = at(column, row);
                // The comparison gives the height: 1 for "^" and 0 for the rest. Cells under fog
                // get a tile as well, and are also listed as blocked.
                if (letter != ' ') info->tileInfos.emplace_back().coordinates = {point.x, point.y, letter == '^'};
                if (letter == '~' || letter == 'f') fog.blockedPoints.push_back(point);
            }
        }
        return info;
    }

    const Grid grid;
    const Own<WorldBundle> bundle = make<WorldBundle>();
    Own<IMergeTableController> board;
};

}
