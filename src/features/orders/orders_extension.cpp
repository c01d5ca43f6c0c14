/*
 * Routes what happens on a hero's cell to the logic that handles it, and keeps the view in step. A
 * tap enters through onCellClick, goes on to the runner's orders logic, and ends in a redraw of
 * the cell. A move of one cell's content onto another enters through performCustomMerge, which
 * offers the content to the step-wise building extension.
 */
#include "features/orders/orders_extension.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_orders_logic.h"
#include "board/rules/merge_rules.h"
#include "features/step_wise/step_wise_building_extension.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

bool OrdersExtension::areHeroesIntroduced()
{
    return TutorialManager::Instance().TutorialFirstProduceItems->isFinished();
}

bool OrdersExtension::isCorrectFeature(const Own<MergeCellContent>& content) const
{
    return MergeRules::hasOrdersLogic(content);
}

bool OrdersExtension::onCellClick(const Own<MergeCell>& cell, CellClickType clickType, Ref<CellContentRenderer>)
{
    if (!contentOf(cell)) return false;

    // Until the heroes are introduced, a pointer tap only hides the selection. Other click types
    // except None still reach the hero.
    if (clickType == CellClickType::Pointer && !areHeroesIntroduced())
        mergeMechanics().hideSelectedCell();
    else if (clickType != CellClickType::None)
        onHeroClick(cell);
    refresh(cell);
    return false;
}

void OrdersExtension::onHeroClick(const Own<MergeCell>& cell) const
{
    // Tutorials hear of the tap only when the orders logic returns true.
    if (gameRunner->mergeOrdersLogic->onOrdersItemClick(cell))
        gameRunner->refreshTutorials(MergeMoveResult::createForCell(MoveType::ClickedOrdersLogicItem, cell));
}

CustomMergeResult OrdersExtension::performCustomMerge(const Own<MergeCell>& fromCell, const Own<MergeCell>& toCell)
{
    const auto deliveries = as<StepWiseBuildingExtension>(stepWiseBuildingExtension);
    // Unknown covers both a missing building extension and a refused build, and no move is
    // reported for either.
    if (!deliveries || !deliveries->tryToBuild(contentOf(fromCell), toCell)) return CustomMergeResult::Unknown;
    mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::StepWiseBuild, toCell));
    return CustomMergeResult::DestroyContent;
}

}
