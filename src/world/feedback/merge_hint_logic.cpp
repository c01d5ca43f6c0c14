/*
 * Finds something for the player to do and puts an arrow on it. showHint() first asks whether an
 * arrow may appear, then sorts the suitable cells into lists by kind, picks one point and has the
 * renderer there make the arrow. The lists are rebuilt by each search and are only as fresh as the
 * last one. The renderer also takes the arrow down; the Ref kept here blocks a second hint while
 * it is set.
 */
#include "world/feedback/merge_hint_logic.h"

#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_input_handler.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/game/merge_orders_logic.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/view/iso_merge_cell.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "world/board_view/arrow_type.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

namespace {
constexpr Vector2 HINT_ARROW_OFFSET{0, 50};

bool holdsKind(const Own<MergeCell>& cell, SpecialItemType kind)
{
    return cell->content()->item->specialItemType == kind;
}

bool hasItemsLeft(const Own<MergeCell>& cell)
{
    return cell->content()->remainingItems >= 1;
}
}

void MergeHintLogic::showHint()
{
    if (!canShowHint()) return;
    updateHintPoints();
    if (const auto point = findNearestPoint()) createArrow(*point);
}

bool MergeHintLogic::canShowHint() const
{
    const MergeMechanics& mechanics = mergeMechanics();
    return !TutorialManager::isTutorialActive() && !arrow && !mechanics.isArrowsBlocked.value()
        && mechanics.otherActiveArrowCount() < 1 && mechanics.cellsWithActiveArrowCount() < 1;
}

// ---- What there is to do ------------------------------------------------------------------------------------------

// A cell counts for the first kind that it suits. Each cell of a large item counts by itself.
void MergeHintLogic::updateHintPoints()
{
    using FindHint = bool (MergeHintLogic::*)(Cell) const;
    // The order of this table decides under which kind a cell is filed, while the order of the
    // Hints values decides which list is searched first, since hintPoints is a map keyed by them.
    // Keep the two in step when adding a kind.
    static constexpr std::pair<Hints, FindHint> findHintMethods[] = {
        {Hints::Build, &MergeHintLogic::canShowBuildHint},
        {Hints::OrdersCollection, &MergeHintLogic::canShowOrdersCollectionHint},
        {Hints::CollectingCrops, &MergeHintLogic::canShowCollectingCropsHint},
        {Hints::CollectingAnimalFactory, &MergeHintLogic::canShowCollectingAnimalFactoryHint},
        {Hints::DestructionOfSources, &MergeHintLogic::canShowDestructionOfSourcesHint},
    };

    // Without this, points from earlier searches would stay and could draw the arrow to cells that
    // no longer suit.
    refreshHintPoints();
    for (const auto& [point, cell] : table().cells) {
        // This comes before the table's methods because they read cell->content() without a null
        // test.
        if (!isSuitableCell(cell)) continue;
        for (const auto& [kind, suits] : findHintMethods) {
            if (!(this->*suits)(cell)) continue;
            addHintPoint(kind, cell);
            break;
        }
    }
}

void MergeHintLogic::addHintPoint(Hints kind, Cell cell)
{
    hintPoints[kind].push_back(cell->coordinates);
}

bool MergeHintLogic::isSuitableCell(Cell cell) const
{
    return contentOf(cell) && !mergeRules().isBlockedContent(cell);
}

bool MergeHintLogic::canShowBuildHint(Cell cell) const
{
    // The tag keeps the arrow off a building that is already being worked on. Without a free
    // worker no building is suggested.
    return MergeRules::isBuildingNotConstructed(cell) && hasFreeWorker()
        && cell->content()->tag != MergeCellContentTag::ConstructionInProgress;
}

bool MergeHintLogic::canShowOrdersCollectionHint(Cell cell) const
{
    return (holdsKind(cell, SpecialItemType::Hero) || holdsKind(cell, SpecialItemType::Factory))
        && MergeOrdersLogic::orderCompleted(cell->content());
}

// The search's isSuitableCell() test doesn't stand in front of this one, so the caller must pass a
// cell that has content.
bool MergeHintLogic::canShowExecutionOfOrdersHint(Cell cell) const
{
    return holdsKind(cell, SpecialItemType::Hero) && MergeOrdersLogic::orderIsEmpty(cell->content())
        && gameRunner->getController<IOrdersController>()->hasEnoughIngredientsForRecipe(cell->content());
}

bool MergeHintLogic::canShowCollectingCropsHint(Cell cell) const
{
    return holdsKind(cell, SpecialItemType::Crops) && hasItemsLeft(cell);
}

bool MergeHintLogic::canShowCollectingAnimalFactoryHint(Cell cell) const
{
    return holdsKind(cell, SpecialItemType::AnimalFactory) && hasItemsLeft(cell) && hasEnergyFor(*cell->content());
}

bool MergeHintLogic::canShowDestructionOfSourcesHint(Cell cell) const
{
    // Items left in the source are enough by themselves. An empty source needs both energy and a
    // worker: with 0 items left, 5 energy required and 4 at hand, it gets no hint even if a worker
    // is free.
    return holdsKind(cell, SpecialItemType::Source)
        && (hasItemsLeft(cell) || (hasEnergyFor(*cell->content()) && hasFreeWorker()));
}

bool MergeHintLogic::hasFreeWorker() const
{
    return gameRunner->getController<IWorkersController>()->hasAvailableWorkers();
}

bool MergeHintLogic::hasEnergyFor(const MergeCellContent& content) const
{
    // Exactly enough counts: 5 energy covers an item that requires 5.
    return gameRunner->getController<IEnergyController>()->energyAmount().value() >= content.item->energyRequired;
}

// ---- The arrow ----------------------------------------------------------------------------------------------------

// Of the first kind that has a point, the one nearest to where the player looks. A tie goes to table order.
std::optional<MergePoint> MergeHintLogic::findNearestPoint() const
{
    const Vector2 reference = referencePoint();
    const auto distanceTo = [reference](Vector2 point) { return (point - reference).length(); };
    // The map is walked in key order. If none of a kind's points can take an arrow, the next kind
    // gets its turn. A usable Build point at distance 9 still beats a usable CollectingCrops point
    // at distance 1.
    for (const auto& [kind, points] : hintPoints) {
        std::optional<MergePoint> nearest;
        // The strict comparison keeps the earlier point on a tie.
        for (const MergePoint point : points)
            if (canTakeArrow(point) && (!nearest || distanceTo(point) < distanceTo(*nearest))) nearest = point;
        if (nearest) return nearest;
    }
    return std::nullopt;
}

Vector2 MergeHintLogic::referencePoint() const
{
    // The cell in the middle of the view is preferred, then the last input point, then a default
    // MergePoint if there is none.
    if (const auto middle = gameRunner->userInput->getCentralIsoMergeCell()) return middle->Position();
    return gameRunner->inputHandler->lastPoint.value().value_or(MergePoint());
}

bool MergeHintLogic::canTakeArrow(MergePoint point) const
{
    if (gameRunner->mechanicsInputHandler->containBlockedForClickCells(point)) return false;
    // The renderer makes the arrow, so a point without one is turned down.
    const auto view = gameRunner->getCellContentRenderer(point);
    return view && view->canShowAutoHintArrow();
}

void MergeHintLogic::createArrow(MergePoint point)
{
    const auto content = contentOf(table().getCell(point));
    if (!content) return;
    // Any arrow still held is taken down before the Ref is replaced; afterwards destroyArrow()
    // couldn't reach it.
    destroyArrow();
    if (const auto view = gameRunner->getCellContentRenderer(content))
        arrow = view->createHintArrow(ArrowType::ItemAndNearPointer, HINT_ARROW_OFFSET, {}, {}, true);
}

void MergeHintLogic::destroyArrow()
{
    // The renderer that last held the arrow takes it down. The Ref isn't reset here, and
    // canShowHint() goes by whether it still tests as set.
    if (arrow && arrow->lastContentRenderer) arrow->lastContentRenderer->destroyHintArrow();
}

}
