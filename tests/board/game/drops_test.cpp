#include "kit/board_test.h"

namespace quarrytide {
namespace {

using Grid = BoardTest::Grid;

struct DropCase {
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

const Grid fullBoard{"L+axa", "++xax", "axaxa", "xaxax", "axaxa"};

const DropCase dropCases[] = {
    {"OntoAFreeCell", {"a.."}, {0, 0}, {2, 0}, {"..a"}, "CellDropItem"},
    {"ThreeMakeOne", {"aaa"}, {0, 0}, {1, 0}, {".b."}, "CellMerge"},
    {"FourGiveOneBack", {"aaaa"}, {0, 0}, {2, 0}, {".ab."}, "CellMerge"},
    {"FiveMakeTwo", {"aaaaa"}, {0, 0}, {2, 0}, {".bb.."}, "CellMerge"},
    {"ACrownStandsInForAnItem", {"Taaa"}, {0, 0}, {2, 0}, {".ab."}, "CellMerge"},
    {"DifferentItemsSwap", {"a.x"}, {0, 0}, {2, 0}, {".xa"}, "CellDeselected CellSwapTo"},
    {"TheDraggedItemIsNoBridge", {"aaa", "xxx"}, {1, 0}, {0, 0}, {"aaa", "xxx"}, "CellDeselected CellSwapTo"},
    {"OntoItsOwnCell", {"aaa"}, {1, 0}, {1, 0}, {"aaa"}, "CellSwapTo"},
    {"IntoFog", {"a....~"}, {0, 0}, {5, 0}, {"....a~"}, "CellDropItem"},
    {"IntoTheSea", {"a...."}, {0, 0}, {12, 0}, {"....a"}, "CellDropItem"},
    {"IntoTheSeaFromAFullBoard", fullBoard, {4, 0}, {12, 0}, fullBoard, "", true},
    {"ALargeItemMoves", {"L+..", "++.."}, {0, 0}, {2, 0}, {"..L+", "..++"}, "CellDropItem"},
    {"ALargeItemDisplacesSmallOnes", {"L+ax", "++.."}, {0, 0}, {2, 0}, {".aL+", ".x++"}, "CellDeselected CellSwapTo"},
    {"ALargeItemHasNoRoomToGiveWay", fullBoard, {2, 0}, {1, 0}, fullBoard, "", true},
};

struct Drops : BoardTest, testing::WithParamInterface<DropCase> { };

TEST_P(Drops, EndAsDrawnAndSurviveARestart)
{
    const DropCase& expected = GetParam();
    play(expected.before);
    dragCell(expected.from, expected.to);
    EXPECT_EQ(board(), expected.after);
    EXPECT_EQ(takeMoves(), expected.moves);
    EXPECT_EQ(shows("Not enough space!"), expected.lacksSpace);

    wait(0.1);
    killGame();
    playOn();
    EXPECT_EQ(board(), expected.after);
}

INSTANTIATE_TEST_SUITE_P(Board, Drops, testing::ValuesIn(dropCases), testing::PrintToStringParamName());

}
}
