/*
 * Plays through the help a player gets for an item: the route that shows how to get it, the search
 * for a producer on the board, and the windows that picture an item or a factory. ItemHelp opens
 * the route and counts its callbacks, while ItemSearch calls ItemFinder directly, so its rows test
 * the order of preference without a window. Arrows and pictures are checked at chosen moments, so
 * the waits are part of the tests.
 */
#include "kit/board_test.h"

#include "backend/records/pending_action_mode.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "catalogue/item_groups.h"
#include "engine/ui/sprite.h"
#include "popups/item_help/catch_balloon_pop_up.h"
#include "popups/item_help/factory_item_info_pop_up.h"
#include "popups/item_help/how_to_get_item_pop_up.h"
#include "popups/item_help/how_to_get_item_route.h"
#include "popups/item_help/item_info_pop_up.h"
#include "popups/item_help/merge_item_sprite_viewer_animation.h"
#include "popups/item_help/tile_item_viewer.h"
#include "shell/widgets/state_layout.h"
#include "world/art/items/item_pictures.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

namespace {

struct ItemHelp : BoardTest {
    // Goes up when the route calls back. Closing the window adds one and the find button adds
    // none, which tells the two ways out apart.
    int closings = 0;

    static const MergeItem* item(const std::string& key) { return ItemListBuilder::getItemBySerializationId(key); }
    void askFor(const std::string& key)
    {
        HowToGetItemRoute::startRoute(&runner(), scene(), item(key), [this] { ++closings; });
        wait(1.5);
    }
    // Reads the arrow indirectly: a cell whose renderer refuses an automatic hint arrow counts as
    // having one already.
    static bool hasArrow(Cell cell) { return !runner().getCellContentRenderer(cell.point())->canShowAutoHintArrow(); }
};

TEST_F(ItemHelp, PointsAtTheWayToACropForThreeSeconds)
{
    level = 2;
    play({"a.c"});
    askFor("wheat-crops:4");
    screenshot("how to get");
    tap("CloseButton");
    wait(1);
    EXPECT_EQ(closings, 1);

    askFor("wheat-crops:4");
    tap("Find");
    ASSERT_TRUE(waitUntil([] { return hasArrow({2, 0}); }));
    wait(0.5);
    EXPECT_TRUE(shows("Keep merging to get " + item("wheat-crops:4")->displayName.untranslated()));
    screenshot("arrow");
    // Together with the half second above this makes 2.9 seconds, just inside the three. The next
    // 0.2 leads to 3.1, just past them.
    wait(2.4);
    EXPECT_TRUE(hasArrow({2, 0}));
    wait(0.2);
    EXPECT_FALSE(hasArrow({2, 0}));
    EXPECT_EQ(closings, 1) << "The find button leaves the player on the board";
}

TEST_F(ItemHelp, SendsThePlayerAfterBalloonsWhenTheBoardHasNothing)
{
    play({"x"});
    askFor("wheat-crops:4");
    tap("Find");
    wait(2);
    EXPECT_TRUE(shows("Catch flying balloons with bonuses!"));
    screenshot("balloons");
    tap("OK");
    wait(1);
    EXPECT_FALSE(only<CatchBalloonPopUp>());
}

TEST_F(ItemHelp, StaysEmptyForAnItemThatNothingProduces)
{
    play({"x"});
    expectError("Unknown data for item: gold-item:0. [HowToGetInfoPopUp] logic aborted.");
    askFor("gold-item:0");
    tap("Find");
    wait(1);
    EXPECT_TRUE(only<HowToGetItemPopUp>());
}

// One row of a search test. A row that gives just its items, as the one with gold-item:0 does,
// keeps the defaults and so expects that nothing is found.
struct Search {
    std::vector<std::string> onBoard;
    std::string found;
    FindResultMessage message = FindResultMessage::Unknown;
};

struct ItemSearch : ItemHelp {
    // Each search sees a board with nothing but its own items.
    template <class Ask>
    void check(const MergeItemGroup& wanted, const std::string& producer, Ask ask, const std::vector<Search>& searches)
    {
        play({"."});
        for (const Search& search : searches) {
            // All three cells are emptied even when a row has fewer items, or pieces of the row
            // before would be found. Items land in columns 0, 2 and 4, so no two are neighbours.
            for (int i = 0; i < 3; ++i) {
                const auto cell = runner().table->getCell(Cell{2 * i, 0}.point());
                runner().mergeMechanics->removeContent(cell);
                if (i < std::ssize(search.onBoard))
                    runner().mergeMechanics->putContent(cell, MergeRules::createCellContent(item(search.onBoard[i])));
            }
            runner().mergeMechanics->saveCurrentTable(PendingActionMode::SaveAndNotifyImmediately);

            const auto result = (ItemFinder(*runner().tableController, wanted, *item(producer)).*ask)();
            SCOPED_TRACE(testing::PrintToString(search.onBoard));
            // A missing result reads as Unknown here and, below, a result without an item as an
            // empty key, so one kind of row can describe both.
            EXPECT_EQ(result ? result->resultMessageId : FindResultMessage::Unknown, search.message);
            EXPECT_EQ(result && result->itemToShow ? result->itemToShow->item->serializeId() : "", search.found);
        }
    }
};

TEST_F(ItemSearch, ForACropPrefersItsFieldThenItsPlantsThenAWitheredField)
{
    using enum FindResultMessage;
    const MergeItemGroup& wheat = *ItemListBuilder::getGroup("wheat-crops");
    const std::string withered = wheat.linkedSubItemId + ":0";
    // Level 3 is the producer asked for. It wins over a level 4 placed before it, level 4 stands
    // in when 3 is missing, and of the levels 0 and 1 the higher is shown. The withered field is
    // found when it stands alone.
    check(wheat, "wheat-crops:3", &ItemFinder::getCropsInfoData,
        {
            {{"wheat-crops:4", "wheat-crops:3"}, "wheat-crops:3", FoundParentItemCrop},
            {{"wheat-crops:1", "wheat-crops:4"}, "wheat-crops:4", FoundParentItemCrop},
            {{withered, "wheat-crops:0", "wheat-crops:1"}, "wheat-crops:1", FoundParentItemPartCrop},
            {{withered}, withered, FoundSubItemCrop},
            {{"gold-item:0"}},
        });
}

TEST_F(ItemSearch, ForAProductGoesFromItsFactoryBackToTheMine)
{
    using enum FindResultMessage;
    const std::string factory = "chicken-animal-factory:6";
    const MergeItemGroup eggs{.parentGroupId = "chicken-animal-factory",
        .linkedMineId = MineWood::ID,
        .linkedSourceId = {"brick-source", "wood-source"}};
    const std::string mine = std::string(MineWood::ID) + ":0";
    // wood-source:3 wins over wood-source:1 and also over the higher brick-source:5, and in the
    // next row brick-source:3 gives way to the mine. The empty board still brings a message, but
    // no item.
    check(eggs, factory, &ItemFinder::getFactoryInfoData,
        {
            {{"chicken-animal-factory:0", factory}, factory, FoundParentItemFactory},
            {{"wood-source:1", "chicken-animal-factory:0", "chicken-animal-factory:2"}, "chicken-animal-factory:2",
                FoundParentItemPartFactory},
            {{"wood-source:1", "wood-source:3", "brick-source:5"}, "wood-source:3", FoundParentSourceFactory},
            {{"brick-source:3", mine}, mine, FoundParentMineFactory},
            {{}, "", FoundUnavaliableMineFactory},
        });
}

TEST_F(ItemHelp, ShowsAnItemOnTheCellsThatItCovers)
{
    logIn();
    const std::pair<const char*, const char*> tiles[] = {
        {"tape-item:3", "OneXOne"}, {"community-buildings:2", "TwoXOne"}, {"community-buildings:0", "TwoXTwo"}};
    for (const auto& [key, tile] : tiles) {
        const SpritesParameters picture{.sprite = ItemPictures::icon(*item(key))};
        // The parameters point at picture, a local of this pass, so the window is closed before
        // the pass ends.
        const ItemInfoPopUp::Params params{item(key)->size, &picture, item("tape-item:3")->itemInfo};
        ItemInfoPopUp::createPopUp(scene(), params);
        wait(1.5);
        ItemInfoPopUp::createPopUp(scene(), params, [](auto) { FAIL() << "One is open already"; });
        wait(1);
        EXPECT_EQ(only<TileItemViewer>()->stateLayout->activeState(), tile);
        screenshot(tile);
        tap("OK");
        wait(1);
    }
}

TEST_F(ItemHelp, ShowsAFactoryBesideItsLowerLevelsInTurn)
{
    logIn();
    const auto pictureOf = [](int level) {
        return ItemPictures::icon(*ItemListBuilder::getItem("chicken-animal-factory", level));
    };
    FactoryItemInfoPopUp::createPopUp(scene(), "chicken-animal-factory");
    wait(0.5);
    const auto popUp = only<FactoryItemInfoPopUp>();
    EXPECT_EQ(popUp->factorySpriteViewer->sprite->picture, pictureOf(6));
    // The half second above puts each look in the middle of a one-second turn: levels 0 to 5 are
    // read at 0.5 to 5.5 seconds, and at 6.5 the round is back at 0. Level 6 isn't in it, being
    // the factory itself.
    for (const int level : {0, 1, 2, 3, 4, 5, 0}) {
        EXPECT_EQ(popUp->mergeItemSpriteViewer->spriteViewer->sprite->picture, pictureOf(level)) << level;
        wait(1);
    }
    screenshot("factory");
}

}

}
