/*
 * Turns a drawn grid into a player's stored board, and gestures on cells into presses at screen
 * points. play() changes the player in a first run, kills the game and enters the world again, so
 * the board under test is one that the game has loaded itself. Gestures look for a point at which
 * a press means the wanted cell and then use the mouse of GameTest. board() reads the running
 * table back as letters, and takeMoves() answers the moves that playOn() has collected. Both
 * gestures and readers ask the active scene for its runner, so they need an entered world.
 */
#include "kit/board_test.h"

#include "board/game/content_of.h"
#include "board/game/i_draggable_widget.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/map_info.h"
#include "board/model/player_merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/tables/merge_tables_manager.h"
#include "board/tables/table_ids.h"
#include "board/view/iso_merge_cell.h"
#include "board/view/pointer_button_click_handler.h"
#include "economy/rewards/balances_manager.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "kit/no_bonuses.h"
#include "kit/table_controllers.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"
#include "world/pointers/item_pointer.h"

#include <fmt/ranges.h>

namespace quarrytide {

namespace {
using Cell = BoardTest::Cell;
using Grid = BoardTest::Grid;

constexpr int openStartSide = 5; // In cells.
constexpr double pauseBetweenGestures = 0.1; // In seconds. The board ignores a press that comes too soon.

// The letter that the grid has for a point, or a space.
char drawnAt(const Grid& grid, MergePoint point)
{
    const auto [column, row] = Cell::at(point);
    // The row is checked first, since grid[row] may only be read after that. Rows may differ in
    // length, so the column is measured against its own row.
    const bool isInside = row >= 0 && row < std::ssize(grid) && column >= 0 && column < std::ssize(grid[row]);
    return isInside ? grid[row][column] : ' ';
}

// Free ground and the '+' under a large item count as open too. A space stands for what lies
// outside the drawing.
bool isDrawnOpen(const Grid& grid, MergePoint point)
{
    return drawnAt(grid, point) != ' ' && drawnAt(grid, point) != '~';
}

bool isOnOpenStart(MergePoint point)
{
    const auto [column, row] = Cell::at(point);
    return column >= 0 && column < openStartSide && row >= 0 && row < openStartSide;
}

// Leaves only what the drawing puts there. An item is judged by the points that its size gives,
// since a large one may stand outside the drawing and still reach into it.
void clearGroundFor(const Grid& grid, const MergeTable& table)
{
    // The open start is emptied however small the grid is: with {"aaaaa"} its four lower rows lose
    // their items as well.
    const auto isNeeded = [&](MergePoint point) { return isOnOpenStart(point) || isDrawnOpen(grid, point); };
    for (const auto& [point, cell] : table.cells)
        if (const auto content = cell->content())
            if (std::ranges::any_of(MergePointExtensions::getPartOfPoints(point, content->item->size), isNeeded))
                cell->setContent({});
}

// Goes through the cells of the table, not of the grid, so a letter drawn where the table has no
// cell is passed over silently.
void putPieces(const Grid& grid, const std::map<char, BoardTest::Piece>& legend, const MergeTable& table)
{
    for (const auto& [point, cell] : table.cells) {
        const char letter = drawnAt(grid, point);
        // These letters place nothing. A large item comes from its own letter alone, and a cell
        // under fog keeps what it had unless it is on the open start.
        if (std::string_view(" ~.+").find(letter) != std::string_view::npos) continue;
        if (!legend.contains(letter)) throw std::runtime_error(fmt::format("The legend has no '{}'", letter));
        const BoardTest::Piece& piece = legend.at(letter);
        cell->setContent(MergeRules::createCellContent(ItemListBuilder::getItemBySerializationId(piece.key)));
        if (piece.prepare) piece.prepare(*cell->content());
    }
}

void finishTutorialsBut(const std::vector<std::string>& unfinished)
{
    TutorialManager& tutorials = TutorialManager::Instance();
    const auto finish = [&](const Own<TutorialProgress>& tutorial) {
        if (std::ranges::find(unfinished, tutorial->tutorialId) == unfinished.end())
            tutorials.markAsFinished(tutorial->tutorialId);
    };
    std::ranges::for_each(tutorials.allTutorials(), finish);
    // The check by id applies here as well, so naming this tutorial in unfinishedTutorials keeps
    // it open.
    finish(tutorials.TutorialFreeEnergy); // It is played twice.
}

MergeUserInput& boardInput()
{
    return *BoardTest::runner().userInput;
}

// The board's y becomes z on the ground: the cell {0, 0} is the point (12, -10) and goes in as
// {12, 0, -10}.
Vector3 worldPointOf(Cell cell)
{
    const Vector2 point = cell.point();
    return Isometric::IsoToScreen({point.x, 0, point.y});
}

// The middle of the screen is clear of the HUD, and of the edges at which a dragged item moves the camera.
bool isWithinReach(Vector3 worldPoint)
{
    // In shares of the screen: from 0.25 to 0.75 across and from 0.3 to 0.7 upright.
    return Rect{0.25f, 0.3f, 0.5f, 0.4f}.contains(boardInput().cam()->worldToViewport(worldPoint));
}

// The cell that a press at this screen point would mean. None when a card, a button or a flying object would take it.
std::optional<MergePoint> cellPressedAt(Vector2 spot)
{
    // One such object anywhere along the ray rules the spot out, even behind others. A pointer is
    // also looked for among the parents, as the hit may be on a part of it.
    for (const RayHit& hit : rayThrough(*boardInput().cam(), spot))
        if (hit.object->component<PointerButtonClickHandler>() || hit.object->component<IDraggableWidget>()
            || hit.object->componentInParents<ItemPointer>())
            return std::nullopt;
    const auto tile = boardInput().getCellFromRay(spot, allLayers);
    return tile ? std::optional(tile->mergeTableCoordinates()) : std::nullopt;
}

// A failure is noted, and the press still follows.
void expectBoardUnder(Vector2 spot)
{
    const auto top = Pointer::under(spot);
    EXPECT_TRUE(top == boardInput().object()) << "A press on the board reaches " << (top ? top->text() : "nobody");
}
}

// ---- Starting -----------------------------------------------------------------------------------------------------

// The board is made in a short run of its own, in which the game knows its map and the time.
void BoardTest::play(const Grid& grid, const PlayerDescription& description)
{
    gridSize = {0, static_cast<int>(grid.size())};
    for (const std::string& row : grid) gridSize.column = std::max(gridSize.column, static_cast<int>(row.size()));

    // Tutorials and population are changed through the running game, the board directly in the
    // backend. Killing the game afterwards makes playOn() start from what is stored.
    logIn(description);
    finishTutorialsBut(unfinishedTutorials);
    if (population > 0) BalancesManager::Instance().addToBalance("population.main", population);
    deliverActions();
    storePlayer(grid);
    killGame();
    playOn();
}

void BoardTest::storePlayer(const Grid& grid)
{
    const auto tables = tableOf(MAIN_TABLE_ID);
    const auto stored = make<PlayerMergeTable>();
    stored->tableId = MAIN_TABLE_ID;
    stored->revisionId = newGuid();
    // A copy, so that the changes below leave the table of the running game alone.
    stored->table = tables->lastTable().value()->clone();
    // Without a grid the items stay, and putPieces() then reads a space for each cell and places
    // nothing.
    if (!grid.empty()) clearGroundFor(grid, *stored->table);
    putPieces(grid, legend, *stored->table);
    if (!withBonuses && !everythingOn) NoBonuses::putOffBubbles(*stored->table);

    std::vector<std::string> zones = openZones;
    // One drawn cell is enough to open a whole zone. A zone that openZones names already is not
    // added twice.
    for (const TableCloudInfo& zone : tables->clouds())
        if (std::ranges::any_of(zone.blockedPoints, [&](MergePoint point) { return isDrawnOpen(grid, point); })
            && std::ranges::find(zones, zone.cloudId) == zones.end())
            zones.push_back(zone.cloudId);

    backend.changePlayer([&](ApiPlayer& player) {
        MergePlayer& merge = *player.mergeData;
        // The old main table goes first, so that the player has just one with this id.
        std::erase_if(merge.mergeTables, [](const auto& table) { return table->tableId == MAIN_TABLE_ID; });
        merge.mergeTables.push_back(stored);
        // The list of open zones is replaced, not extended. With no zone to open it stays as it
        // was.
        if (!zones.empty())
            MergeEntitiesExtensions::getOrCreateExperienceLock(merge, MAIN_TABLE_ID)->unlockedLocks = zones;
        if (level == 1) return;
        // A level other than 1 replaces all experience by one entry, that of the main island.
        merge.experienceInfos = {make<PlayerExperience>()};
        merge.experienceInfos.front()->tableId = MAIN_TABLE_ID;
        merge.experienceInfos.front()->level = level;
    });
}

void BoardTest::playOn()
{
    // The world comes first, because the subscription belongs to its table controller. Clearing
    // the list drops what an earlier run left in it.
    enterWorld();
    moves.clear();
    runner().tableController->moveOnTable().subscribe(GlobalSubjectContext::Instance(),
        [this](const MergeMoveResult& move) { moves.push_back(enumName(move.moveType)); });
}

// Looked up at each call, since playOn() brings a new scene. A reference from before a restart
// must not be kept.
MergeGameRunner& BoardTest::runner()
{
    return *MergeWorldSceneBase::getGameRunnerFromActiveScene();
}

// ---- The hand -----------------------------------------------------------------------------------------------------

void BoardTest::lookAt(Cell cell)
{
    boardInput().setCameraPosition(worldPointOf(cell), false);
    step();
}

// A player can't move a camera that a lesson has blocked, so the hand leaves it alone too.
Vector2 BoardTest::reach(Vector3 worldPoint)
{
    // The screen point is worked out after the camera has moved. With a blocked camera the answer
    // may lie outside the middle part.
    if (!isWithinReach(worldPoint) && !boardInput().isCameraBlocked()) {
        boardInput().setCameraPosition(worldPoint, false);
        step();
    }
    return boardInput().cam()->worldToScreen(worldPoint);
}

// An item in front may hide the middle of the cell, so the hand tries the places around it, and the item above it.
std::optional<Vector2> BoardTest::findSpotOn(Cell cell)
{
    // This may move the camera, so it comes before any other spot is worked out.
    const Vector2 middle = reach(worldPointOf(cell));
    // No press can be matched with a cell that the table doesn't have, so its middle is answered
    // unchecked.
    if (!runner().table->getCell(cell.point())) return middle;
    const auto meansCell = [&](std::optional<MergePoint> point) {
        // Another cell will do when it has the same content, as two cells of one large item may.
        // The check for content keeps two empty cells from passing as one.
        return point == cell.point() || (point && contentAt(cell) && contentAt(Cell::at(*point)) == contentAt(cell));
    };
    // Offsets in world units. The middle is tried first, then its sides, then other heights. They
    // go up to 2.0 but only 0.3 down, as items rise above their cells.
    for (const float up : {0.0f, 0.3f, 0.6f, -0.3f, 0.9f, 1.2f, 1.6f, 2.0f})
        for (const float right : {0.0f, 0.3f, -0.3f, 0.6f, -0.6f, 1.0f, -1.0f})
            if (const Vector2 spot = boardInput().cam()->worldToScreen(worldPointOf(cell) + Vector3{right, up});
                meansCell(cellPressedAt(spot)))
                return spot;
    return std::nullopt;
}

Vector2 BoardTest::spotOn(Cell cell)
{
    if (const auto spot = findSpotOn(cell)) return *spot;
    throw std::runtime_error(fmt::format("No press reaches the cell {}, {}", cell.column, cell.row));
}

void BoardTest::tapCell(Cell cell)
{
    const Vector2 spot = spotOn(cell);
    expectBoardUnder(spot);
    tap(spot);
    // This is 6 frames of 1/60 s.
    wait(pauseBetweenGestures);
}

void BoardTest::tapOnBoard(const Ref<SceneObject>& object)
{
    reach(object->worldPosition());
    // Taken after reach(), which may have moved the camera. Only the point is kept, so press()
    // reads no price and doesn't expect the object itself to take the press; the board does.
    const Vector2 spot = Spot(object).point;
    expectBoardUnder(spot);
    tap(spot);
    wait(pauseBetweenGestures);
}

void BoardTest::pickUp(Cell cell)
{
    const Vector2 spot = spotOn(cell);
    expectBoardUnder(spot);
    press(spot);
    moveTo(spot + Vector2{0.03f * static_cast<float>(Screen::width()), 0}); // Far enough to be no tap.
    // The move above has made it a drag, and now the hand returns to the middle of the cell with
    // the button still down.
    holdOver(cell);
}

void BoardTest::holdOver(Cell cell)
{
    // The camera may move while the item is held. The hand aims at the middle of the cell,
    // whatever stands there.
    moveTo(reach(worldPointOf(cell)));
}

void BoardTest::drop()
{
    letGo();
    wait(pauseBetweenGestures);
}

void BoardTest::dragCell(Cell from, Cell to)
{
    pickUp(from);
    holdOver(to);
    drop();
}

// ---- The result ---------------------------------------------------------------------------------------------------

Own<MergeCellContent> BoardTest::contentAt(Cell cell)
{
    return contentOf(runner().table->getCell(cell.point()));
}

// The order of the checks matters: fog hides an item, and a covered cell is a '+' before its own
// content is asked for.
char BoardTest::letterAt(Cell cell) const
{
    const auto tableCell = runner().table->getCell(cell.point());
    if (!tableCell) return ' ';
    if (runner().mergeRules().isIgnoredPoint(cell.point())) return '~';
    if (tableCell->partOf) return '+';
    if (!tableCell->content()) return '.';
    // Only the key counts, so what prepare() changed doesn't show. If two letters share a key, the
    // lower character is answered.
    for (const auto& [letter, piece] : legend)
        if (piece.key == tableCell->content()->item->serializeId()) return letter;
    return '?';
}

BoardTest::Grid BoardTest::board() const
{
    Cell size = gridSize;
    // After play({"aaaaa"}) the size is 5 columns by 1 row; an item at {1, 3} makes it 5 by 4, so
    // a stray item can't go unnoticed there.
    for (int row = 0; row < openStartSide; ++row)
        for (int column = 0; column < openStartSide; ++column)
            if (contentAt({column, row})) size = {std::max(size.column, column + 1), std::max(size.row, row + 1)};

    Grid grid(size.row);
    // Each row gets the full width, also one that was drawn shorter.
    for (int row = 0; row < size.row; ++row)
        for (int column = 0; column < size.column; ++column) grid[row] += letterAt({column, row});
    return grid;
}

std::string BoardTest::takeMoves()
{
    // The exchange empties the list, so the next call answers later moves only. Without moves the
    // text is empty.
    return fmt::format("{}", fmt::join(std::exchange(moves, {}), " "));
}

}
