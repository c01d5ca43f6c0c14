/*
 * Checks how the map checker repairs a board: surplus items go, required ones that are missing
 * come back in a parcel, and a sound board is only saved. The tests damage the board or the stored
 * player, then call check() or start the game, and read the parcels. Checking twice, or starting
 * twice, shows that nothing is delivered again while its parcel is still waiting.
 */
#include "board/game/merge_game_runner.h"
#include "board/game/merge_map_checker.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/model/player_merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "features/delivery/object_delivery_controller.h"
#include "kit/board_test.h"
#include "world/composition/merge_worlds_manager.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class MapChecker : public BoardTest {
public:
    // All parcels are joined into one list of item keys, so the order of the parcels matters to
    // the tests but not their borders.
    static std::vector<std::string> itemsInParcels()
    {
        std::vector<std::string> keys;
        for (const auto& parcel :
            runner().tableController->objectDeliveryController()->objectsDelivery()->objectDeliveryInfo)
            keys.insert(keys.end(), parcel->deliveryItems.begin(), parcel->deliveryItems.end());
        return keys;
    }
    static MergeMechanics::Cells cellsOf(const char* groupId)
    {
        return runner().mergeMechanics->getCellsOccupiedByGroup(groupId);
    }
    static Own<MergeCellContent> fresh(const char* key)
    {
        return MergeRules::createCellContent(ItemListBuilder::getItemBySerializationId(key));
    }
    static void lose(const Own<MergeCell>& cell) { runner().mergeMechanics->destroyItem(cell); }
    static void check() { runner().mergeMapChecker->checkGameMap(); }
};

TEST_F(MapChecker, LeavesASoundBoardAloneAndSavesItOnce)
{
    play();
    EXPECT_THAT(itemsInParcels(), IsEmpty());
    EXPECT_THAT(cellsOf("mine-wood"), SizeIs(1)) << "A mine covers four cells and is still one";
    // The actions of the start are thrown away here, so that the save found below comes from the
    // check.
    takeActions();
    check();
    EXPECT_THAT(takeActions(), ElementsAre("merge.table.table-save"));
}

TEST_F(MapChecker, DeliversWhatMustNeverBeMissingAndOnlyOnce)
{
    play();
    // Other levels of this group stay on the board, so the check must look for the exact level and
    // not just for the group.
    for (const auto& cell : cellsOf("community-buildings"))
        if (cell->content()->item->level == 2) lose(cell);
    lose(cellsOf("mine-brick").front());
    check();
    EXPECT_THAT(itemsInParcels(), ElementsAre("mine-brick:8", "community-buildings:2"));
    // An item in a parcel counts as present, so the second check adds nothing.
    check();
    EXPECT_THAT(itemsInParcels(), SizeIs(2));
}

TEST_F(MapChecker, KeepsTheHighestMineBelowTheTopLevel)
{
    legend['2'] = {"mine-wood:2"};
    legend['4'] = {"mine-wood:4"};
    // Level 4 wins over level 2, and also over the higher one under the fog, because the top level
    // doesn't compete.
    play({"2+4+", "++++"}); // A third one, of the top level, lies under the fog.
    EXPECT_EQ(board(), (Grid{"..4+", "..++"}));
    EXPECT_THAT(cellsOf("mine-wood"), SizeIs(1));
}

TEST_F(MapChecker, TurnsTheLeftoverPiecesOfAHeroIntoOtherItems)
{
    legend['H'] = {"mayor-hero:1"};
    legend['h'] = {"mayor-hero:0"};
    // The hero is already complete, so another piece of it has no use.
    play({"H.h"});
    EXPECT_EQ(board(), Grid{"H.?"});
}

TEST_F(MapChecker, ReturnsWhatStoodOnGroundThatTheMapHasLost)
{
    play({"a"});
    deliverActions();
    backend.changePlayer([](ApiPlayer& player) {
        MergeTable& table = *player.mergeData->mergeTables.front()->table;
        // Both columns lie outside the map. The free item must come back in a parcel, while the
        // one in a bubble is given up.
        for (const auto& [x, layer] : {std::pair{200, BlockingLayerType::None}, {202, BlockingLayerType::Bubble}}) {
            table.addCell({x, 0});
            table.getCell(x, 0)->setContent(fresh("gold-item:1"));
            table.getCell(x, 0)->content()->blockingLayers = layer;
        }
    });
    // The kill makes the next start read the changed player instead of the board in memory.
    killGame();
    playOn();
    EXPECT_THAT(itemsInParcels(), ElementsAre("gold-item:1"));

    // The rescued item must not be delivered a second time by the next start.
    restart();
    playOn();
    EXPECT_THAT(itemsInParcels(), ElementsAre("gold-item:1"));
}

TEST_F(MapChecker, KeepsExactlyOneFirstHeroOnTheSecondIsland)
{
    play();
    MergeWorldsManager::Instance().secondWorldLoad();
    step(5);
    ASSERT_TRUE(waitForScene());
    // Pieces of the hero belong to the same group, so the group alone isn't enough to tell a hero.
    const auto isHero = [](const auto& cell) { return MergeRules::hasOrdersLogic(cell->content()); };
    const auto heroes = [&] {
        auto cells = cellsOf("hawaiian-hero");
        std::erase_if(cells, std::not_fn(isHero));
        return cells;
    };
    MergeMechanics& mechanics = *runner().mergeMechanics;
    // The free cell is searched anew for each copy, as the copy before has taken the last one
    // found.
    for (int copy = 0; copy < 2; ++copy)
        mechanics.putContent(mechanics.findNearestFreeCell({}, {}), fresh("hawaiian-hero:3"));
    const auto last = heroes().back();
    // With heroes on the board and another in a parcel, the check must keep just the last one on
    // the board and empty the parcel.
    runner().tableController->addItemsToObjectDelivery({}, {{"hawaiian-hero:3", 1}});
    check();
    EXPECT_THAT(heroes(), ElementsAre(last));
    EXPECT_THAT(itemsInParcels(), IsEmpty());

    // Now no hero is left at all. The first check sends one, and the second must see that it is on
    // its way.
    lose(last);
    check();
    check();
    EXPECT_THAT(itemsInParcels(), ElementsAre("hawaiian-hero:3"));
}

}
}
