/*
 * Checks what single actions on the board do to items, rewards, workers, energy and saved state.
 * Most tests play on a scripted board, where features named A and B record the calls they hear and
 * can be given answers through script; tests that kill the game or log in again use play(). Many
 * state changes are read twice, from the board and from the list of moves, so that an action that
 * was refused also shows by its missing move.
 */
#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_experience_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/controllers/i_population_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_input_handler.h"
#include "board/game/merge_removing_logic.h"
#include "board/game/scripted_board_test.h"
#include "board/model/items_list.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/startup/load_game.h"
#include "world/board_view/cell_content_renderer.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::EndsWith;

struct ItemActions : ScriptedBoardTest {
    ItemActions()
    {
        level = 10; // No reward of these tests reaches the next level.
        legend['w'] = {"wheat-crops:4"};
        legend['o'] = {"wood-source:6"}; // It can't be moved.
    }

    // A key is the family of the item and its level, joined by a colon.
    static ItemRef item(const char* key) { return ItemListBuilder::getItemBySerializationId(key); }
    static int coins() { return player().coreData->coins; }
    static int experience() { return runner().getController<IExperienceController>()->experience().value(); }
    static int wheatInStock()
    {
        return runner().getController<IOrdersController>()->getIngredientCount(item("wheat-crops:4"));
    }
};

// ---- Rewards ------------------------------------------------------------------------------------------------------

TEST_F(ItemActions, AMergePaysForWhatRoseALevelAndNotForWhatComesBack)
{
    // Four b make one c, which pays 2 coins and 2 experience; the b that comes back pays nothing.
    // The crown and three c then make one F for 3 of each, and again the c that comes back is
    // free: 100 + 2 + 3 = 105.
    legend['F'] = {"wheat-crops:3"};
    playScripted({"bbbb.", ".....", "Tccc."}, R"({"coreData": {"coins": 100}})");
    dragCell({0, 0}, {2, 0});
    EXPECT_EQ(std::pair(coins(), experience()), std::pair(102, 2));

    dragCell({0, 2}, {2, 2}); // The crown is of the field's level.
    EXPECT_EQ(board(), (Grid{".bc..", ".....", ".cF.."}));
    EXPECT_EQ(std::pair(coins(), experience()), std::pair(105, 5));
}

TEST_F(ItemActions, CollectingPaysInhabitantsOrExperience)
{
    legend['p'] = {"population-buildings:1"};
    // The building brings 3 inhabitants and no experience, the crop 3 experience. The player's
    // experience must therefore still be 0 between the two taps.
    playScripted({"p.w"});
    tapCell({0, 0});
    EXPECT_EQ(runner().getController<IPopulationController>()->currentPopulation().value(), 3);
    EXPECT_EQ(experience(), 0);

    tapCell({2, 0});
    EXPECT_EQ(experience(), 3);
    EXPECT_EQ(takeMoves(), "CellDeselected CellConsumeContent CellDeselected CellConsumeContent");
}

TEST_F(ItemActions, AHeroTurnsItsLeftoverPiecesIntoBanknotes)
{
    legend['h'] = {"mayor-hero:0"};
    legend['H'] = {"mayor-hero:1"};
    legend['$'] = {"banknotes-item:0"};
    // Four pieces make one hero and leave one over. The leftover turns into banknotes, and so does
    // the piece in the last row, which took no part in the merge.
    playScripted({"hhhh.", ".....", "....h"});
    dragCell({0, 0}, {2, 0});
    EXPECT_EQ(board(), (Grid{".$H..", ".....", "....$"}));
    // The replaced item needs a picture of its own, although no drag or tap touched its cell.
    wait(1);
    EXPECT_TRUE(runner().getCellContentRenderer(contentAt({4, 2})));
}

// Whatever the frame of the kill, the player finds either the five items or the two results with their rewards.
TEST_F(ItemActions, AKillAfterAMergeKeepsItsRewardsAndItsBoardTogether)
{
    play({"bbbbb"}, R"({"coreData": {"coins": 100}})");
    // Each round kills the game one frame later than the round before, until the merge is found on
    // the board after the restart. As long as the five items come back, the rewards must be the
    // old ones too.
    for (int frames = 0; board() == Grid{"bbbbb"}; ++frames) {
        ASSERT_LE(frames, 12) << "More than 200 ms were lost";
        EXPECT_EQ(std::pair(coins(), experience()), std::pair(100, 0));
        pickUp({0, 0});
        holdOver({2, 0});
        letGo();
        step(frames);
        killGame();
        playOn();
    }
    // Two results at 2 coins and 2 experience each give 104 and 4. Any other sum would mean that
    // the board and the rewards were saved apart.
    EXPECT_EQ(board(), Grid{".cc.."});
    EXPECT_EQ(std::pair(coins(), experience()), std::pair(104, 4));
}

TEST_F(ItemActions, AKillKeepsTheLevelThatAMergeReachedAndItsReward)
{
    level = 1;
    legend['p'] = {"population-buildings:0"};
    legend['P'] = {"population-buildings:1"}; // Two of them pay the 10 experience of the first level.
    play({"ppppp"}, R"({"coreData": {"coins": 100}})");
    dragCell({0, 0}, {2, 0});
    wait(2);
    // The window of the new level is still open when the game is killed, so its reward can't
    // depend on the player closing it.
    EXPECT_TRUE(scene()->isPopUpOpen.value());
    EXPECT_EQ(takeMoves(), "CellMerge");

    killGame();
    playOn();
    EXPECT_EQ(board(), Grid{".PP.."});
    EXPECT_EQ(runner().currentPlayerLevel(), 2);
    // The 75 coins above the start are what the merge and the new level paid together.
    EXPECT_EQ(coins(), 175);
}

// ---- Collecting all crops -----------------------------------------------------------------------------------------

TEST_F(ItemActions, ACollectionSparesWhatThePlayerPutsInItsWay)
{
    playScripted({"w.w.w", "a...w"});
    tapCell({0, 0});
    tapCell({0, 0});
    // The collection is under way when the item is dropped on a crop that is still to be
    // collected. That crop moves to another cell and must not be taken, so 3 of the 4 are counted.
    dragCell({0, 1}, {4, 1});
    wait(3);
    EXPECT_EQ(contentAt({4, 1})->item, item("wheat-crops:0"));
    EXPECT_EQ(wheatInStock(), 3) << "The crop that was pushed aside stays";
    // The flag must fall even though the collection missed one of its crops.
    EXPECT_FALSE(mechanics().isDoubleClickCollectInProcess);
}

TEST_F(ItemActions, ANewLogInEndsACollectionWithoutLosingOrDoublingACrop)
{
    play({"wwwww", "wwwww"});
    tapCell({0, 0});
    tapCell({0, 0});
    // Half a second is enough to begin the collection but not to finish it with ten crops.
    wait(0.5);
    logInAgain();
    wait(3);
    const Grid left = board();
    const auto onBoard = std::ranges::count(left[0] + left[1], 'w');
    // Without a crop left on the board, the new log-in would have come too late to interrupt
    // anything.
    EXPECT_GT(onBoard, 0);
    // A crop is either on the board or in the stock. A lost one would make the sum 9, a doubled
    // one 11.
    EXPECT_EQ(onBoard + wheatInStock(), 10);
}

TEST_F(ItemActions, ACollectionEndsWhenTheLoadingScreenComes)
{
    play({"wwwww", "wwwww"});
    tapCell({0, 0});
    tapCell({0, 0});
    wait(1); // The next crop would land while the loading screen is already the active scene.
    MergeWorldSceneBase::openCurrentScene({}); // As a change of language does.
    wait(3);
    const Grid left = board();
    const auto onBoard = std::ranges::count(left[0] + left[1], 'w');
    EXPECT_GT(onBoard, 0);
    EXPECT_EQ(onBoard + wheatInStock(), 10);
}

// The old board stays on the screen until the loading screen has covered it, but its managers are gone at once.
TEST_F(ItemActions, ABoardTakesNoMoveOnceANewLogInHasBegun)
{
    play({"bbb"}, R"({"coreData": {"coins": 100}})");
    // The item is already held over its equals when the reload begins, so the release is the first
    // thing to happen on the old board afterwards.
    pickUp({0, 0});
    holdOver({1, 0});
    LoadGame::reloadGame();
    letGo();
    ASSERT_TRUE(waitUntil([] { return !LoadingScene::IsInteractiveLoadingActive(); }));
    // The drop would have made a merge and paid coins. Neither may show on the new board.
    EXPECT_EQ(board(), Grid{"bbb"});
    EXPECT_EQ(coins(), 100);
}

// ---- Arriving and leaving -----------------------------------------------------------------------------------------

TEST_F(ItemActions, AnItemFromTheAirLandsBesideItsEqualOrNotAtAll)
{
    legend['W'] = {"bonus-worker:4"};
    // Two cells are free, the first of the board and one beside the equal item. The neighbour of
    // the equal must win.
    playScripted({".xxxx", "xxxxx", "xxxxx", "xxxxx", "xxx.W"});
    const auto land = [] {
        return mechanics().produceFlyBonusItems({40, -10}, item("bonus-worker:4"), MoveType::FlyBonusProduceItems);
    };
    EXPECT_TRUE(land());
    EXPECT_THAT(mechanics().lastMove.value().newItemsProduced, ElementsAre(cellAt({3, 4})));
    // A new item arrives with its full production limit.
    EXPECT_EQ(contentAt({3, 4})->remainingProductionLimit, 3600);

    // This one fills the last free cell. The third finds none, so it makes no move and only the
    // message appears.
    EXPECT_TRUE(land());
    EXPECT_FALSE(land());
    EXPECT_EQ(takeMoves(), "FlyBonusProduceItems FlyBonusProduceItems");
    EXPECT_TRUE(waitUntil([] { return shows("Not enough space!"); }, 0.2));
}

TEST_F(ItemActions, TheRemoveToolTakesWhatMayBeSoldAndPaysItsExperience)
{
    playScripted({"c.x."});
    // The tool visits all four columns. Two are empty and x may not be sold, so just one deletion
    // is reported.
    for (int column = 0; column < 4; ++column) runner().inputHandler->triggerDropWithoutItem(Cell(column, 0).point());
    EXPECT_EQ(board(), Grid{"..x."});
    EXPECT_EQ(experience(), 3);
    EXPECT_EQ(takeMoves(), "CellDeleteContent");
}

TEST_F(ItemActions, ATaskTakesOnlyTheItemsThatStillStandWhereItSawThem)
{
    playScripted({"a.b", "L+.", "++."});
    // Only the first and the last request fit. The second names an empty cell and the third a cell
    // that holds b. The last names the large item by its lower right cell, which is enough to
    // remove all of it.
    runner().tableController->onRemoveItemsFromTable().emit({
        {Cell(0, 0).point(), item("wheat-crops:0")},
        {Cell(1, 0).point(), item("wheat-crops:0")},
        {Cell(2, 0).point(), item("wheat-crops:0")},
        {Cell(1, 2).point(), item("chicken-animal-factory:6")},
    });
    EXPECT_EQ(board(), (Grid{"..b", "...", "..."}));
    // The removal isn't a move of the player, but it must still be saved.
    EXPECT_EQ(takeMoves(), "");
    EXPECT_THAT(takeActions(), testing::Contains("merge.table.table-save"));
}

TEST_F(ItemActions, ALockedItemRefusesTapsAndDropsUntilItsNeighbourIsGone)
{
    playScripted({"ao.", "o.a"});
    const auto locked = contentAt({0, 0});
    // The lock is set by hand on the item itself; its two neighbours o are the obstacles.
    locked->blockingLayers = BlockingLayerType::BlockedVisible;
    tapCell({0, 0});
    EXPECT_TRUE(shows("Clear the nearby objects first"));
    // The refusal comes before the features are asked, so none of them hears of the tap.
    EXPECT_THAT(takeHeard({"onCellClick"}), testing::IsEmpty());

    wait(2);
    dragCell({2, 1}, {0, 0});
    // The dragged item finds no room on the locked cell and lands on the free one beside it. The
    // same object must still be locked afterwards.
    EXPECT_EQ(board(), (Grid{"ao.", "oa."}));
    EXPECT_TRUE(shows("Not enough space!"));
    EXPECT_EQ(contentAt({0, 0}), locked);

    mechanics().removeCell(cellAt({1, 0}), {});
    // Unlocking puts a new item in the place of the old one, so a pointer kept from before no
    // longer shows what is on the board.
    EXPECT_NE(contentAt({0, 0})->id, locked->id);
    EXPECT_EQ(contentAt({0, 0})->blockingLayers, BlockingLayerType::None);
    wait(1);
    dragCell({0, 0}, {2, 0});
    EXPECT_EQ(board(), (Grid{"..a", "oa."}));
}

// ---- Timers -------------------------------------------------------------------------------------------------------

TEST_F(ItemActions, ASpeedUpAndARechargeEndInMovesOfTheirOwn)
{
    playScripted({"a"});
    // The tap selects the cell, as the speed-up works on the active one.
    tapCell({0, 0});
    // An end 60 seconds ahead, sped up by 45, leaves 15.
    contentAt({0, 0})->lastItemRespawn = BackendTime::Now() + 60'000;
    mechanics().speedUpActiveCell(45'000);
    EXPECT_EQ(contentAt({0, 0})->lastItemRespawn, BackendTime::Now() + 15'000);

    mechanics().rechargeCell(cellAt({0, 0})); // No feature takes this one.
    script["A.rechargeCell"] = [] { return true; };
    mechanics().rechargeCell(cellAt({0, 0}));
    // At the first call both features are asked and no move follows. At the second A accepts,
    // which ends the search before B and gives the only CellRecharge.
    EXPECT_THAT(takeHeard({"rechargeCell"}), ElementsAre("A.rechargeCell", "B.rechargeCell", "A.rechargeCell"));
    EXPECT_EQ(takeMoves(), "CellSpeedUp CellRecharge");
}

TEST_F(ItemActions, UnblockingReplacesOnlyABlockedItemByAFreeOne)
{
    playScripted({"a"});
    tapCell({0, 0});
    const auto original = contentAt({0, 0});
    // The item isn't blocked yet, so the call must leave the very same object in place.
    mechanics().unblockActiveCell();
    EXPECT_EQ(contentAt({0, 0}), original);

    MergeProducedItems::switchToBlockedItem(*original);
    mechanics().unblockActiveCell();
    // The free item is a new object, though it is drawn by the same letter.
    EXPECT_NE(contentAt({0, 0}), original);
    EXPECT_EQ(board(), Grid{"a"});
    EXPECT_FALSE(runner().mergeRules().isBlockedContent(cellAt({0, 0})));
    EXPECT_EQ(takeMoves(), "CellUnblock");
}

TEST_F(ItemActions, AnEmptyProducerHasItsFeatureRefillItAndOneWithAWorkerPaysAtTheNextTap)
{
    legend['F'] = {"wheat-crops:3"};
    playScripted({"F"});
    const auto field = contentAt({0, 0});
    static MergeItem invented; // It outlives the board.
    // The copy lets the test change the production mode without touching the record that the list
    // of items hands out.
    invented = *field->item;
    field->item = &invented;
    field->remainingItems = 0;
    const auto tapProducer = [] { return mechanics().produceItemsOnClick(cellAt({0, 0})); };

    invented.productionMode = ProductionMode::EnergyProduction;
    EXPECT_FALSE(tapProducer()) << "No feature has refilled it";
    // The answer is true only after the count has risen, so the producer has something to give in
    // the same tap.
    script["A.rechargeCell"] = [field] { return ++field->remainingItems > 0; };
    EXPECT_TRUE(tapProducer());
    EXPECT_EQ(takeMoves(), "productionLogicProduceContent CellProduceContent");

    invented.productionMode = ProductionMode::NeedWorker;
    // The first tap only assigns the worker and reports no production. The next one produces.
    EXPECT_FALSE(tapProducer());
    EXPECT_EQ(takeMoves(), "WorkerAssigned");
    EXPECT_EQ(field->tag, MergeCellContentTag::WorkerAssigned);
    EXPECT_TRUE(tapProducer());
}

TEST_F(ItemActions, IdleFlagsTellWhatAnItemWaitsFor)
{
    playScripted({"w.a.o"});
    const auto flagsAt = [](int column) { return contentAt({column, 0})->idleBehaviourInfo; };
    EXPECT_TRUE(flagsAt(0).isMaxLevelConsumable);
    EXPECT_FALSE(flagsAt(2).isMaxLevelConsumable);
    EXPECT_TRUE(flagsAt(4).needsEnergy);
    EXPECT_FALSE(flagsAt(4).assignedWorker || flagsAt(4).canShowRemovingProgress);

    const auto obstacle = contentAt({4, 0});
    // These three changes together look like a removal in progress: part of the work is done, a
    // worker is there and the timer runs.
    --obstacle->remainingProductionLimit;
    obstacle->tag = MergeCellContentTag::WorkerAssigned;
    obstacle->lastItemRespawn = BackendTime::Now() + 1000;
    // The fields were changed by hand, so the flags have to be worked out again before they are
    // read.
    runner().triggerFeatureUpdateIdleState(cellAt({4, 0}));
    EXPECT_TRUE(flagsAt(4).assignedWorker && flagsAt(4).canShowRemovingProgress);
    EXPECT_FALSE(flagsAt(4).needsEnergy);
}

// The small wood source in the first cell is in its closing phase: 7 energy, 15 s, then a basket and a chest.
struct ObstacleRemoval : ItemActions {
    void SetUp() override
    {
        // The second part of the entry runs on the content of the cell and sets the limit that
        // marks the closing phase.
        legend['S'] = {"wood-source:1", [](MergeCellContent& source) { source.remainingProductionLimit = 1; }};
        playScripted({"S.S.S"});
        // A second tap on the selected cell is passed on to the removal. The script answers with
        // the opposite of the removal's result.
        script["A.onCellClick Second"] = [] { return !mechanics().removeItemOnClick(mechanics().selectedCell); };
    }
    // The first tap selects the cell and the second starts the removal.
    void selectAndTap(Cell cell)
    {
        tapCell(cell);
        tapCell(cell);
    }
    static IEnergyController& energy() { return *runner().getController<IEnergyController>(); }
    static int busyWorkers() { return runner().getController<IWorkersController>()->occupiedWorkers().value(); }
};

TEST_F(ObstacleRemoval, TakesAWorkerEnergyAndTimeAndThenPaysOut)
{
    const int energyBefore = energy().getCurrentEnergyAmount();
    const auto source = contentAt({0, 0});
    selectAndTap({0, 0});
    tapCell({0, 0}); // The timer runs, so this tap does nothing.
    EXPECT_EQ(takeMoves(), "CellInitRemoving");
    EXPECT_EQ(energy().getCurrentEnergyAmount(), energyBefore - 7);
    EXPECT_EQ(busyWorkers(), 1);
    // The clock goes on during the taps, hence the half second of tolerance.
    EXPECT_NEAR(source->lastItemRespawn.timeSince(BackendTime::Now()), 15'000, 500);
    EXPECT_TRUE(PushNotificationsManager::isScheduled("builderFree"));

    wait(15);
    // What the features heard so far is dropped, so that the calls counted below belong to the
    // change of phase.
    heard.clear();
    // The change is still running when it is returned. The worker is free and the notification
    // gone at once, while the animation lasts until finish() has carried the change to its end.
    const auto change = runner().mergeRemovingLogic->changeItemPhase(cellAt({0, 0}));
    EXPECT_TRUE(source->isOnAnimation.value());
    EXPECT_EQ(busyWorkers(), 0);
    EXPECT_FALSE(PushNotificationsManager::isScheduled("builderFree"));
    finish(change);
    EXPECT_FALSE(source->isOnAnimation.value());
    EXPECT_THAT(takeHeard({"A.changeItemPhase"}), testing::SizeIs(2));

    tapCell({0, 0});
    EXPECT_THAT(takeMoves(), EndsWith("SourceCleared"));
    // The chest takes the place of the source, and the other reward is looked for on the whole
    // table.
    EXPECT_EQ(contentAt({0, 0})->item, item("wood-chest:0"));
    EXPECT_TRUE(mechanics().getElementFromTable(item("wood-source:2")));
}

TEST_F(ObstacleRemoval, CostsNoEnergyWithoutAWorker)
{
    const int energyBefore = energy().getCurrentEnergyAmount();
    for (const int column : {0, 2, 4}) selectAndTap({column, 0});
    // Two removals cost 7 each. The third finds no worker, so it costs nothing and its timer isn't
    // set.
    EXPECT_EQ(energy().getCurrentEnergyAmount(), energyBefore - 14);
    EXPECT_FALSE(contentAt({4, 0})->lastItemRespawn.isTimeSet());
}

TEST_F(ObstacleRemoval, GivesTheWorkerBackWithoutEnergy)
{
    // This leaves 6 energy, one less than the removal needs. The refusal must keep neither the
    // worker nor the energy.
    ASSERT_TRUE(energy().useEnergy(energy().getCurrentEnergyAmount() - 6, nullptr));
    selectAndTap({0, 0});
    EXPECT_EQ(takeMoves(), "");
    EXPECT_EQ(busyWorkers(), 0);
    EXPECT_EQ(energy().getCurrentEnergyAmount(), 6);
}

}
}
