#pragma once

#include "board/model/merge_point.h"
#include "kit/play_test.h"

#include <map>

namespace quarrytide {

class MergeGameRunner;
struct MergeCellContent;

// Plays on the main island through the real input, with boards that are drawn as text.
//
//     using Merging = BoardTest;
//     TEST_F(Merging, FiveMakeTwo)
//     {
//         play({"aaaaa"});
//         dragCell({0, 0}, {2, 0});
//         EXPECT_EQ(board(), (Grid{".bb.."}));
//         EXPECT_EQ(takeMoves(), "CellMerge");
//     }
//
// A letter is an item of the legend, '.' a free cell, '+' a cell under a large item to its left or above it, and '~' a
// cell under fog. The first letter lies on the point (12, -10); columns follow x and rows follow y. A new player's open
// ground is the first five columns of the first five rows, and fog lies all around it. The sea begins at column 10.
// A larger grid opens the zones in which it draws anything but fog; the rest of such a zone keeps its items.
class BoardTest : public PlayTest {
public:
    using Grid = std::vector<std::string>;
    struct Cell {
        int column = 0, row = 0;

        MergePoint point() const { return {12 + 2 * column, -10 + 2 * row}; }
        static Cell at(MergePoint point) { return {(point.x - 12) / 2, (point.y + 10) / 2}; }
    };
    struct Piece {
        std::string key;
        std::function<void(MergeCellContent&)> prepare = {}; // Changes the new content, such as its stock.
    };

    // ---- Set these before play() ----

    std::map<char, Piece> legend{
        {'a', {"wheat-crops:0"}}, {'b', {"wheat-crops:1"}}, {'c', {"wheat-crops:2"}}, // They merge.
        {'x', {"gold-item:0"}}, // It merges with none of those.
        {'T', {"tape-item:3"}}, // A crown, which stands in for any item.
        {'L', {"chicken-animal-factory:6"}}, // It covers 2 x 2 cells.
    };
    int level = 1;
    int population = 0; // As it is stored. The player sees ten times as many.
    std::vector<std::string> openZones;
    std::vector<std::string> unfinishedTutorials; // All others are finished.

    // Enters the world with this board, and returns when it can be touched. Without a grid the board is a new player's.
    void play(const Grid& grid = {}, const PlayerDescription& description = {});
    void playOn(); // Enters the world again after restart() or killGame().

    // ---- The hand. It moves the camera where a cell is out of reach. ----

    void tapCell(Cell cell);
    void dragCell(Cell from, Cell to);
    void pickUp(Cell cell); // A drag in single steps. The hand is over the cell afterwards, and still down.
    void holdOver(Cell cell);
    void drop();
    void tapOnBoard(
        const Ref<SceneObject>& object); // For what stands on the board and has a collider, such as a button.

    Vector2 spotOn(Cell cell); // A screen point at which a press means this cell, whatever stands in front of it.
    std::optional<Vector2> findSpotOn(Cell cell); // None where spotOn() would throw.
    void lookAt(Cell cell);
    Vector2 reach(Vector3 worldPoint); // Brings the point into the middle part of the screen, and answers where it is.

    // ---- The result ----

    // The running board in the size of the grid, or larger when the open start holds items beyond it. An item that the
    // legend doesn't have is a '?'.
    Grid board() const;
    static Own<MergeCellContent> contentAt(Cell cell);
    std::string takeMoves(); // The types of the moves since the last call, as in "CellDeselected CellSwapTo".
    static MergeGameRunner& runner();

private:
    void storePlayer(const Grid& grid);
    char letterAt(Cell cell) const;

    Cell gridSize;
    std::vector<std::string> moves;
};

}
