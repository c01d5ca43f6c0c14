/*
 * Points an arrow at a population building on the board, for a player at exactly PLAYER_LEVEL. Its
 * single action looks for the lowest level present, waits until that building's cell is empty, and
 * moves on when no equal one is left. What to watch for is shared with Tutorial_ArrowHint.
 */
#include "tutorials/spare/tutorial_arrow_hint_population.h"

#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/features/tutorial_arrow_hint.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_ArrowHintPopulation::tutorialId()
{
    return TutorialManager::Instance().TutorialArrowHintPopulation;
}

bool Tutorial_ArrowHintPopulation::watch(Ref<ISubjectContext> context, std::function<void()> onChange)
{
    return Tutorial_ArrowHint::watch(context, std::move(onChange));
}

bool Tutorial_ArrowHintPopulation::checkConditions()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    return runner && runner->currentPlayerLevel() == PLAYER_LEVEL;
}

Task<> Tutorial_ArrowHintPopulation::performStepAction(int)
{
    // Levels are tried from the lowest up, and only the first one found is handled. With no level
    // 0 but a level 1 on the board, the arrow goes to level 1, even if a larger building stands
    // nearer.
    for (int level = 0; level <= HIGHEST_BUILDING_LEVEL; ++level) {
        const MergeItem* building = ItemListBuilder::getItem("population-buildings", level);
        const auto cell = utilities().findNearestCellWithItem(initialPoint, building);
        if (!cell) continue;

        const TutorialMergeMap::ItemArrow arrow{
            .type = ArrowType::ItemAndPointer, .offset = {0, 50}, .condition = [cell] { return !cell->content(); }};
        co_await inStep(mergeMap().itemArrow(cell, MoveType::CellConsumeContent, stepContext(), arrow));
        // While another building of this level remains, the step returns without moving on.
        if (utilities().findItemsCountOfNearestCells(building) == 0) moveToNextStep();
        co_return;
    }
}

}
