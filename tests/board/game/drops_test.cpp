/*
 * Drags items across drawn boards and checks where they end, which moves are reported and that the
 * result outlives a kill of the game. A table of cases feeds one parameterized test, which plays
 * the drawing, drops, compares and then compares again after a new start. Two further tests look
 * at a drag before its release and at a drop on the second island.
 */
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "kit/board_test.h"
#include "shell/startup/loading_scene.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/cell_content_root_widget.h"
#include "world/composition/merge_worlds_manager.h"

namespace quarrytide {
namespace {

using Grid = BoardTest::Grid;

struct DropCase {
    // It becomes part of the test's name through PrintTo, so it must be unique and hold only
    // letters, digits and underscores.
    std::string name;
    Grid before;
    BoardTest::Cell from, to;
    Grid after;
    std::string moves;
    bool lacksSpace = false;
};

void PrintTo(const DropCase& drop, std::ostream* out)
{
    *out << drop.name;
}

// It has no free cell, as L and its three plus signs are one item of two by two. It must stand
// above dropCases, which copies it during initialization.
const Grid fullBoard{"L+axa", "++xax", "axaxa", "xaxax", "axaxa"};

// Two further equal items must be connected to the target without the dragged one: in
// TheDraggedItemIsNoBridge the third a touches the target only through the cell that the drag
// leaves, so two equal items swap and the drawing stays the same.
const DropCase dropCases[] = {
    {"OntoAFreeCell", {"a.."}, {0, 0}, {2, 0}, {"..a"}, "CellDropItem"},
    {"ThreeMakeOne", {"aaa"}, {0, 0}, {1, 0}, {".b."}, "CellMerge"},
    {"FourGiveOneBack", {"aaaa"}, {0, 0}, {2, 0}, {".ab."}, "CellMerge"},
    {"FiveMakeTwo", {"aaaaa"}, {0, 0}, {2, 0}, {".bb.."}, "CellMerge"},
    {"ACrownStandsInForAnItem", {"Taaa"}, {0, 0}, {2, 0}, {".ab."}, "CellMerge"},
    {"DifferentItemsSwap", {"a.x"}, {0, 0}, {2, 0}, {".xa"}, "CellDeselected CellSwapTo"},
    {"AMergeWithoutRoomSwaps", {"JJJxx", "xxxxx", "xxxxx", "xxxxx", "xxxxx"}, {0, 0}, {1, 0},
        {"JJJxx", "xxxxx", "xxxxx", "xxxxx", "xxxxx"}, "CellDeselected CellSwapTo", true},
    {"TheDraggedItemIsNoBridge", {"aaa", "xxx"}, {1, 0}, {0, 0}, {"aaa", "xxx"}, "CellDeselected CellSwapTo"},
    {"OntoItsOwnCell", {"aaa"}, {1, 0}, {1, 0}, {"aaa"}, "CellSwapTo"},
    {"IntoFog", {"a....~"}, {0, 0}, {5, 0}, {"....a~"}, "CellDropItem"},
    {"IntoTheSea", {"a...."}, {0, 0}, {12, 0}, {"....a"}, "CellDropItem"},
    {"IntoTheSeaFromAFullBoard", fullBoard, {4, 0}, {12, 0}, fullBoard, "", true},
    {"ALargeItemMoves", {"L+..", "++.."}, {0, 0}, {2, 0}, {"..L+", "..++"}, "CellDropItem"},
    {"ALargeItemDisplacesSmallOnes", {"L+ax", "++.."}, {0, 0}, {2, 0}, {".aL+", ".x++"}, "CellDeselected CellSwapTo"},
    {"ALargeItemHasNoRoomToGiveWay", fullBoard, {2, 0}, {1, 0}, fullBoard, "", true},
};

struct Drops : BoardTest, testing::WithParamInterface<DropCase> {
    Drops() { legend['J'] = {"population-buildings:4"}; } // Three jeeps make a bus, which is 2 rows long.
};

TEST_P(Drops, EndAsDrawnAndSurviveARestart)
{
    const DropCase& expected = GetParam();
    play(expected.before);
    dragCell(expected.from, expected.to);
    EXPECT_EQ(board(), expected.after);
    EXPECT_EQ(takeMoves(), expected.moves);
    EXPECT_EQ(shows("Not enough space!"), expected.lacksSpace);

    // The drop gets a tenth of a second to be saved before the kill.
    wait(0.1);
    killGame();
    playOn();
    EXPECT_EQ(board(), expected.after);
}

INSTANTIATE_TEST_SUITE_P(Board, Drops, testing::ValuesIn(dropCases), testing::PrintToStringParamName());

using Dragging = BoardTest;

TEST_F(Dragging, ShakesOnlyTheItemsThatTheDropWouldMerge)
{
    // Over column 2 the held item would merge with the two at columns 2 and 3. The one in the last
    // row is equal but not connected, and x is connected but not equal.
    play({"a.aa", "..x.", "a..."});
    const auto leans = [](Cell cell) {
        const auto picture = runner().getCellContentRenderer(contentAt(cell))->widgetRoot->object();
        return Vector2(picture->localPosition()).length() > 1;
    };
    pickUp({0, 0});
    holdOver({2, 0});
    wait(0.3);
    EXPECT_TRUE(leans({3, 0}));
    EXPECT_FALSE(leans({0, 2}) || leans({2, 1}));
    screenshot("held");

    // No merge is possible over this empty cell, so the picture must go back to its place.
    holdOver({1, 1});
    wait(1);
    EXPECT_FALSE(leans({3, 0}));
}

TEST_F(Dragging, OnTheSecondIslandIsSavedToItsOwnBoard)
{
    // The assertion leaves only this lambda, so a failed journey is recorded but doesn't end the
    // test by itself.
    const auto travel = [this] {
        MergeWorldsManager::Instance().secondWorldLoad();
        ASSERT_TRUE(waitUntil([] { return !LoadingScene::IsInteractiveLoadingActive(); }));
        wait(1);
    };
    play({"a"});
    travel();
    const auto wheat = ItemListBuilder::getItem("wheat-crops", 0);
    ASSERT_TRUE(runner().mergeMechanics->produceFlyBonusItems({}, wheat, MoveType::FlyBonusProduceItems));
    const Cell landed = Cell::at(runner().mergeMechanics->lastMove.value().newItemsProduced.front()->coordinates);
    const Cell target = Cell::at(runner().mergeMechanics->findNearestFreeCell({}, {})->coordinates);
    // The id proves that the same item is found later, not merely an equal one on that cell.
    const Guid id = contentAt(landed)->id;
    wait(1);
    dragCell(landed, target);

    killGame();
    playOn();
    // The game starts on the first island again. Its board must be untouched by the drop on the
    // second, and another journey is needed to see that one.
    EXPECT_EQ(board(), Grid{"a"});
    travel();
    EXPECT_EQ(contentAt(target)->id, id);
}

}
}
