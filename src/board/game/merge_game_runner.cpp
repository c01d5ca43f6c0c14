/*
 * Builds the runner around its own clone of the controller's last table and answers the lookups
 * that are made through it. Cells come from the clone, while views hang on `animation`: without it
 * tableRenderer gives none, and the lookups built on it pass that on or fall back. Code that may
 * run without a view must test the result.
 */
#include "board/game/merge_game_runner.h"

#include "board/controllers/i_experience_controller.h"
#include "board/game/i_merge_world_controller.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/view/i_basic_animation_api.h"
#include "board/view/i_rendering_api.h"
#include "shell/scenes/game_scene.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"

namespace quarrytide {

// The members are initialised in the order of the class, so tableController has to stay declared
// before table. The controller must already hold a last table, as it is cloned without a test.
MergeGameRunner::MergeGameRunner(Own<IMergeWorldController> world)
    : worldController(world)
    , worldBundle(world->worldBundle())
    , worldIconStorage(world->worldIconStorage())
    , tableController(world->tableController())
    , table(tableController->lastTable().value()->clone())
    , gameRunnerContext(make<ManualSubjectContext>())
{
}

const MergeTableFeatures& MergeGameRunner::features() const
{
    return tableController->features();
}

MergeRules& MergeGameRunner::mergeRules() const
{
    return *tableController->mergeRules();
}

std::string MergeGameRunner::currentTableId() const
{
    return tableController->tableId();
}

int MergeGameRunner::currentPlayerLevel() const
{
    const auto experience = getController<IExperienceController>();
    // Level 0 stands for a world without an experience controller.
    return experience ? experience->currentLevel().value() : 0;
}

MergeTable& MergeGameRunner::currentTable() const
{
    return *table;
}

Own<MergeCell> MergeGameRunner::getCell(MergePoint coordinates) const
{
    const auto cell = table->getCell(coordinates);
    // With a base cell at (4, 2) that also covers (5, 2), both points give the cell at (4, 2). A
    // free cell is returned as it is.
    return cell && cell->partOf ? cell->partOf : cell;
}

Own<MergeCell> MergeGameRunner::getCell(const Own<MergeCellContent>& cellContent) const
{
    // A content that is on the table but has no view isn't found.
    const auto view = getCellContentRenderer(cellContent);
    return view ? getCell(view->cellCoordinates) : nullptr;
}

Ref<IRenderingApi> MergeGameRunner::renderingApi() const
{
    return as<IRenderingApi>(animation);
}

Ref<TableContentRenderer> MergeGameRunner::tableRenderer() const
{
    return animation ? animation->contentRenderer() : nullptr;
}

Ref<CellContentRenderer> MergeGameRunner::getCellContentRenderer(const Own<MergeCellContent>& content) const
{
    const auto views = tableRenderer();
    return views ? views->getContentRenderer(content) : nullptr;
}

Ref<CellContentRenderer> MergeGameRunner::getCellContentRenderer(MergePoint point) const
{
    const auto views = tableRenderer();
    return views ? views->getContentRenderer(point) : nullptr;
}

int MergeGameRunner::getCellContentRendererDepth(const Own<MergeCellContent>& content) const
{
    const auto view = getCellContentRenderer(content);
    return view ? view->getItemSavedDepth() : GameScene::TopMostDepth();
}

}
