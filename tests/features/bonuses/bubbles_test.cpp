/*
 * Plays through the life of a bubble: how a merge brings it, which item it holds, and how it ends
 * by crystals, by a video or by bursting into a banknote. The tests either merge on the board,
 * place prepared bubbles by the letters of the legend, or ask the extension directly for one. They
 * then move the clock past the bubble's minute and compare the board, the crystals, the recorded
 * moves and the actions reported to analytics. Cells are written column first and row second,
 * while board() is indexed by row.
 */
#include "board/model/merge_table.h"
#include "features/bonus_worker/bonus_worker_extension.h"
#include "features/bonuses/bonus_test.h"
#include "features/bubbles/bubble_extension.h"
#include "features/bubbles/bubble_item_from_chain.h"
#include "features/bubbles/bubble_widget.h"
#include "features/bubbles/bubbles_pop_up.h"
#include "popups/discoveries/discoveries_manager.h"
#include "shop/crystals/crystals_market_pop_up.h"
#include "shop/monetization/monetization_manager.h"
#include "world/composition/second_level_scene.h"

#include <map>

namespace quarrytide {

namespace {

// Adds letters for free and bubbled items to the board's legend, along with shortcuts to the
// extension, the discoveries and the weights of the possible items.
struct Bubbles : BonusTest {
    // The pieces of this chain are worth 2.5, 6.25, 15.625, 39.0625 and 97.66 from level 1 on.
    static constexpr auto farm = "pig-animal-factory";

    Bubbles()
    {
        // Builds the step that puts an item under a layer. The clock is read when that step runs,
        // not in this constructor, so the minute begins with the preparation of the content. For a
        // bubble, lastItemRespawn holds the moment at which it ends.
        const auto under = [](BlockingLayerType layer) {
            return [layer](MergeCellContent& content) {
                content.blockingLayers = layer;
                content.lastItemRespawn = BackendTime::Now() + minute;
            };
        };
        legend['1'] = {"builder-hero:0"};
        legend['2'] = {"builder-hero:1"};
        legend['o'] = {"builder-hero:2", under(BlockingLayerType::Bubble)};
        legend['v'] = {"builder-hero:3", under(BlockingLayerType::VideoOnlyBubble)};
        legend['u'] = {"pig-animal-factory:3", under(BlockingLayerType::Bubble)}; // It has yet to be built.
        legend['t'] = {"wood-source:3", under(BlockingLayerType::Bubble)};
    }

    static BubbleExtension& bubbles() { return BubbleExtension::of(runner()); }
    static bool isBubble(Cell cell) { return MergeRules::isBubbleContent(contentAt(cell)); }
    // Gives a reference, so that a test can set the counter as well as read it: with 2 in it, the
    // next merge is the third.
    static int& merges() { return runner().table->mergesSinceLastBubble; }
    static Own<MergeCellContent> contentOfKey(const std::string& key)
    {
        return MergeRules::createCellContent(ItemListBuilder::getItemBySerializationId(key));
    }
    // The upper level is included: 3 makes the four levels from 0 to 3 known.
    static void discover(const std::string& group, int upToLevel)
    {
        for (int known = 0; known <= upToLevel; ++known)
            DiscoveriesManager::Instance().addKnownItem(fmt::format("{}:{}", group, known));
    }
    // Turns the candidates into a map from level to weight, so that their order does not matter in
    // a comparison. An empty map means that no item of the chain can be offered.
    static std::map<int, int> weightsAfterMerging(const std::string& group, int mergedLevel)
    {
        std::map<int, int> weights;
        for (const auto& pair :
            bubbles().buildPossibleBubbleItems(*ItemListBuilder::getItem(group, mergedLevel)).probabilityPairs)
            weights[pair.item->level] = pair.probability;
        return weights;
    }

    // The pop-up needs the wait to appear. The assertion leaves only this method, so the calling
    // test runs on after a failure here.
    void open(Cell cell)
    {
        tapCell(cell);
        wait(1.5);
        ASSERT_TRUE(only<BubblesPopUp>());
    }
};

}

TEST_F(Bubbles, TheThirdMergeBringsOneThatBurstsAfterAMinute)
{
    playAt(3, {"111..", ".....", "aaa..", ".....", "aaa.."});
    // These two merges only raise the counter; the merge of the 1s is the third one.
    dragCell({0, 2}, {1, 2});
    dragCell({0, 4}, {1, 4});
    EXPECT_FALSE(only<BubbleWidget>());

    dragCell({0, 0}, {1, 0});

    ASSERT_EQ(bubbles().getBubbles().size(), 1u);
    const auto bubble = bubbles().getBubbles().front();
    const Cell cell = Cell::at(runner().getCell(bubble)->coordinates);
    // The bubble holds a copy of what the merge has just made, since three of level 0 give level
    // 1.
    EXPECT_EQ(bubble->item->serializeId(), "builder-hero:1");
    EXPECT_EQ(bubble->blockingLayers, BlockingLayerType::Bubble); // No video is ready.
    EXPECT_EQ(merges(), 0);
    EXPECT_EQ(actionsOf("Bubble Action"), "Appear");

    skip(57);
    EXPECT_TRUE(isBubble(cell));
    // Empties the list of moves, so that the last check sees only what the bursting adds. Running
    // out of time records no move, unlike buying or the fog.
    takeMoves();
    skip(3);
    EXPECT_EQ(board()[cell.row][cell.column], '$');
    EXPECT_FALSE(only<BubbleWidget>());
    EXPECT_EQ(takeMoves(), "");
}

TEST_F(Bubbles, NeedTheLevelRoomAndAFittingItem)
{
    struct Case {
        int level;
        Grid grid;
        const char* merged;
        bool appears;
    };
    // Four free cells are just enough and three are too few, all else being equal.
    const Grid fourFree{"xxxxx", "xxxxx", "xxxxx", "xxxxx", "x...."},
        threeFree{"xxxxx", "xxxxx", "xxxxx", "xxxxx", "xx..."};
    for (const Case& row : {Case{3, fourFree, "builder-hero:1", true}, {3, threeFree, "builder-hero:1", false},
             {2, fourFree, "builder-hero:1", false}, {3, fourFree, "wheat-crops:1", false},
             {3, fourFree, "tape-item:1", false}}) {
        playAt(row.level, row.grid);
        discover("builder-hero", 1);
        // Makes the call below count as the third merge.
        merges() = 2;

        EXPECT_EQ(static_cast<bool>(bubbles().spawnBubbleItems(contentOfKey(row.merged))), row.appears) << row.merged;
        EXPECT_EQ(merges(), row.appears ? 0 : 3) << row.merged; // The next merge tries again.
        killGame();
    }
}

TEST_F(Bubbles, HoldKnownNeighboursOfTheMergedItemAndTakeTurns)
{
    using Weights = std::map<int, int>;
    playAt(3, {"."});
    // A weight is ten times the top level less the distance from the merged level, so a neighbour
    // weighs 10 less than the item itself.
    const int top = ItemListBuilder::getGroup(farm)->getMaxLevel(), same = 10 * top, beside = 10 * (top - 1);

    discover(farm, 3);
    // Level 4 is not known yet and therefore missing, although it is a neighbour too.
    EXPECT_EQ(weightsAfterMerging(farm, 3), (Weights{{2, beside}, {3, same}}));
    discover(farm, 5);
    EXPECT_EQ(weightsAfterMerging(farm, 3), (Weights{{2, beside}, {3, same}, {4, beside}}));
    // The neighbours of level 2 are worth 2.5, 6.25 and 15.625, and the first falls out. Around
    // level 5 the known ones are worth 39.0625 and 97.66, and only the cheaper one stays.
    EXPECT_EQ(weightsAfterMerging(farm, 2), (Weights{{2, same}, {3, beside}})); // Level 1 is too cheap,
    EXPECT_EQ(weightsAfterMerging(farm, 5), (Weights{{4, beside}})); // and level 5 too dear.

    // Level 3 is offered twice in a row and then drops out, while level 2, offered once before
    // that, remains possible.
    for (const int offered : {2, 3, 3})
        bubbles().spawnTestBubbleItems(contentOfKey(fmt::format("{}:{}", farm, offered)));
    EXPECT_EQ(weightsAfterMerging(farm, 3), (Weights{{2, beside}, {4, beside}}));

    // The factory of the top level does not stop its chain by merely standing on the board. Once
    // it is built and has its requirements, the chain offers nothing more.
    const auto factory = contentAt(put(fmt::format("{}:{}", farm, top)));
    runner().mergeMechanics->updateActiveTable();
    EXPECT_FALSE(weightsAfterMerging(farm, 3).empty());
    factory->tag = MergeCellContentTag::ConstructionDone;
    MergeItemRequirementExtensions::fillRequirement(factory->requiredItems, *factory->item);
    EXPECT_TRUE(weightsAfterMerging(farm, 3).empty());
}

TEST_F(Bubbles, CrystalsFreeTheItem)
{
    playAt(3, {".o.t.", ".....", "u.2.v"}, 20);
    wait(1);
    lookAt({2, 1});
    screenshot("board");

    doubleTap(spotOn({1, 0}));
    wait(1.5);
    screenshot("crystals");
    EXPECT_FALSE(find("Buttons/Video"));
    EXPECT_FALSE(find("Discount"));
    EXPECT_EQ(textOf("Buttons/Crystals"), "16");
    // Drops the earlier moves, so that the purchase alone is compared below.
    takeMoves();
    pressAndWait("Buttons/Crystals");

    EXPECT_FALSE(isBubble({1, 0}));
    EXPECT_EQ(crystals(), 4);
    EXPECT_EQ(takeMoves(), "BubblePopped");
    // BuyOutClick is reported when the pop-up opens, not when its button is pressed. A single one
    // shows that the double tap opened it once.
    EXPECT_EQ(actionsOf("Bubble Action"), "BuyOutClick BuyOutFinishedCrystals");
    EXPECT_FALSE(only<BubblesPopUp>());

    open({3, 0}); // It costs 12.
    pressAndWait("Buttons/Crystals");
    // Only 4 crystals are left for a price of 12, so the market opens instead. Closing it buys
    // nothing and keeps the bubble.
    ASSERT_TRUE(only<CrystalsMarketPopUp>());
    only<CrystalsMarketPopUp>()->hideInitiated();
    wait(2);
    EXPECT_TRUE(isBubble({3, 0}));
    EXPECT_EQ(crystals(), 4);
    EXPECT_FALSE(only<BubblesPopUp>());

    skip(60);
    // The letter o stands for the item with or without its bubble. The bought one is still there,
    // while the three bubbles have become banknotes.
    EXPECT_EQ(board(), (Grid{".o.$.", ".....", "$.2.$"}));
}

TEST_F(Bubbles, WhatIsBoughtIsReadyForUse)
{
    playAt(30, {"u.t.."});
    const auto buy = [&](Cell cell) {
        open(cell);
        pressAndWait("Buttons/Crystals");
    };

    buy(first);
    // The factory comes out of the bubble already built, and no worker is needed for it.
    EXPECT_EQ(contentAt(first)->tag, MergeCellContentTag::ConstructionDone);
    EXPECT_EQ(busyWorkers(), 0);

    buy({2, 0});
    screenshot("freed");
    tapPointer({2, 0});
    // This passes the minute the bubble had, so the bought source must outlive it and still have
    // items to give.
    skip(60);
    EXPECT_GT(contentAt({2, 0})->remainingItems, 0);

    EXPECT_EQ(bubbles().spawnTestBubbleItems(contentOfKey("bonus-worker:4"))->remainingProductionLimit, 3600);
}

TEST_F(Bubbles, AVideoFreesTheItemAndGivesTheOthersANewMinute)
{
    Ads::current().available = true;
    playAt(3, {"v.o.."});
    Ads::current().available = true;
    skip(40);

    // A video that was not watched to its end frees nothing, but it does close the pop-up.
    Ads::current().watched = false;
    open(first);
    screenshot("video");
    pressAndWait("Buttons/Video");
    EXPECT_TRUE(isBubble(first));
    EXPECT_FALSE(only<BubblesPopUp>());

    Ads::current().watched = true;
    open(first);
    pressAndWait("Buttons/Video");
    EXPECT_FALSE(isBubble(first));
    EXPECT_EQ(crystals(), 1000);
    EXPECT_EQ(MonetizationManager::Instance().statusSession.rvUnlockedBubbles, 1);
    EXPECT_EQ(actionsOf("Bubble Action"), "BuyOutClick BuyOutFailed BuyOutClick BuyOutFinishedRV");
    // With a video ready, the layer still depends on the item: level 3 can be freed by video only,
    // level 4 gets the ordinary bubble.
    EXPECT_EQ(bubbles().spawnTestBubbleItems(contentOfKey("builder-hero:3"))->blockingLayers,
        BlockingLayerType::VideoOnlyBubble);
    EXPECT_EQ(
        bubbles().spawnTestBubbleItems(contentOfKey("builder-hero:4"))->blockingLayers, BlockingLayerType::Bubble);

    // 40 and 55 seconds are well over the first minute, so the bubble can only be there because
    // the video has renewed its time. The next 65 seconds use up the new minute.
    skip(55);
    EXPECT_TRUE(isBubble({2, 0}));
    skip(65);
    EXPECT_FALSE(isBubble({2, 0}));
}

TEST_F(Bubbles, AreFreedByHalfAMinuteOfAVideoAndBurstLaterIfTheirTimeEndsInIt)
{
    // A video that lasts until the test sets its result, so that the game's clock can run on while
    // it is shown.
    struct LongFilm : Ads {
        Completion<bool> watched;
        Task<bool> show(AdKind, std::function<void()>) override { return watched.task(); }
    };
    Ads::current().available = true;
    playAt(3, {"v.o.."});
    const auto film = make<LongFilm>();
    film->available = true;
    Ads::replaceWith(film);
    skip(35);
    open(first);
    tap("Buttons/Video");
    // With the 35 seconds before and the 1.5 in open(), this makes 67.5, so the time of the other
    // bubble ends during the video. 31 seconds are also just over the half minute that frees the
    // item.
    wait(31);
    film->watched.set(false); // The player has closed it.
    wait(4);
    EXPECT_FALSE(isBubble(first));
    EXPECT_TRUE(isBubble({2, 0}));

    skip(61);
    skip(61); // The first refresh after the video has given it another minute.
    EXPECT_FALSE(isBubble({2, 0}));
}

TEST_F(Bubbles, OneWhosePopUpIsOpenWaitsForTheNextRefresh)
{
    playAt(3, {"o"});
    open(first);
    skip(70);
    pressAndWait("CloseButton");
    EXPECT_TRUE(isBubble(first));

    // A tap on a free cell brings the refresh, and only then does the overdue bubble burst.
    tapCell({3, 3});

    EXPECT_EQ(board(), (Grid{"$"}));
    EXPECT_EQ(actionsOf("Bubble Action"), "BuyOutClick BuyOutFailed");
}

TEST_F(Bubbles, CanBeMovedButNotMergedAndBurstInTheFog)
{
    // The same item as under o, but free. If bubbles could merge, the drag below would join three
    // of a kind.
    legend['3'] = {"builder-hero:2"};
    playAt(30, {"o.33."});

    dragCell(first, {2, 0});
    // Both letters name one item, so only their sum is certain; it would fall if a merge had taken
    // place.
    EXPECT_EQ(countOf('3') + countOf('o'), 3);
    wait(1);
    EXPECT_EQ(bubbles().getBubbles().size(), 1u);

    takeMoves();
    // Row -1 lies above the grid, in the fog. The bubble is taken from {2, 0}, where the first
    // drag has left it.
    dragCell({2, 0}, {2, -1});
    wait(1);
    EXPECT_THAT(takeMoves(), testing::EndsWith("CellSwapTo BubblePopped"));
    EXPECT_EQ(countOf('$'), 1);
    EXPECT_TRUE(bubbles().getBubbles().empty());
}

TEST_F(Bubbles, KeepABonusWorkerFromWorking)
{
    // The limit is set by hand, because this worker does not come from the extension, which gives
    // 3600 as well.
    legend['O'] = {"bonus-worker:4", [](MergeCellContent& worker) {
                       worker.blockingLayers = BlockingLayerType::Bubble;
                       worker.lastItemRespawn = BackendTime::Now() + minute;
                       worker.remainingProductionLimit = 3600;
                   }};
    playAt(3, {"O.B..", ".....", "....W"});
    const auto bubble = contentAt(first), site = contentAt({2, 0});
    const auto& bonusWorkers = BonusWorkerExtension::of(runner());
    EXPECT_EQ(Cell::at(bonusWorkers.getBonusWorkers()->coordinates).row, 2) << "A site's button sends the free one";

    dragCell(first, {2, 0});
    wait(2);
    // Dropped on the site, the worker in the bubble neither starts the building nor gets used up.
    EXPECT_EQ(site->tag, MergeCellContentTag::None);
    EXPECT_THAT(bubbles().getBubbles(), testing::ElementsAre(bubble));
}

TEST_F(Bubbles, OneThatBurstsInTheHandLeavesOneBanknote)
{
    playAt(3, {"o...."});
    pickUp(first);
    holdOver({3, 0});
    skip(60);
    drop();
    wait(1);
    EXPECT_EQ(countOf('$'), 1);
    // The banknote and 24 free cells make up the whole board of 25, so the drop has left neither
    // the old item nor a second note.
    EXPECT_EQ(freeCells(), 24);
    EXPECT_FALSE(only<BubbleWidget>());
}

TEST_F(Bubbles, AreNoDeliveryForAFactory)
{
    // Takes over the preparation of o, so this item too is in a bubble with a minute to go.
    legend['d'] = {"chicken-animal-factory:2", legend['o'].prepare};
    legend['L'].prepare = [](MergeCellContent& factory) {
        factory.tag = MergeCellContentTag::ConstructionDone;
        // The factory asks for the very item in the bubble, so only the bubble can be the reason
        // that it is not delivered.
        factory.requiredItems = {{"chicken-animal-factory:2", 2, 0}};
    };
    playAt(30, {"L+..d", "++..."});

    dragCell({4, 0}, first);

    EXPECT_EQ(bubbles().getBubbles().size(), 1u);
}

TEST_F(Bubbles, ThePopUpShowsTheChainAndADiscount)
{
    JSONObject changes;
    changes.set("remoteConfig", StandInSettings::read().remoteConfig);
    // The setting is found by its position, not by its key, so the test relies on the order of the
    // configuration. 700 leaves 70 percent of the price, shown as -30%. It has to be set before
    // the game starts.
    changes.getObject("remoteConfig")
        .getArray("entries")
        .getObject(0)
        .getArray("configLines")
        .getObject(0)
        .set("intValue", 700);
    backend.local().configure(changes);
    playAt(3, {"u"});

    open(first);

    screenshot("discount");
    EXPECT_EQ(textOf("Discount"), "-30%");
    EXPECT_EQ(textOf("Buttons/Crystals"), "11");
    const auto entries = SceneTree::componentsInScenes<BubbleItemFromChain>();
    // Ends the test before back() could be called on an empty list.
    ASSERT_GT(entries.size(), 4u);
    for (const auto& entry : entries) {
        // Only the item in the bubble, which is of level 3, is outlined, and an arrow follows
        // every entry but the last.
        EXPECT_EQ(entry->outline->activeSelf(), entry->connectedItem->level == 3);
        EXPECT_EQ(entry->arrow->activeSelf(), entry != entries.back());
    }
}

TEST_F(Bubbles, WorkOnTheSecondIslandToo)
{
    playAt(30, {"."});
    travelTo<SecondLevelScene>();
    const auto bubble = bubbles().spawnTestBubbleItems(contentOfKey("banana-source:2"));
    const auto cell = runner().mergeMechanics->findNearestFreeCell({}, {});
    runner().mergeMechanics->putContent(cell, bubble);
    runner().animationsLogic->createMergeResult(cell, cell->coordinates);
    wait(1);

    open(Cell::at(cell->coordinates));
    pressAndWait("Buttons/Crystals");

    // The content created above is itself freed, not replaced by a new one, so the test can go on
    // using its handle.
    EXPECT_EQ(bubble->blockingLayers, BlockingLayerType::None);
    EXPECT_EQ(crystals(), 988);
}

}
