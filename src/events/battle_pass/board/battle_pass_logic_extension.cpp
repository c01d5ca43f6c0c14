/*
 * Decides which items count for the running pass, and has their views rebuilt when a pass starts
 * or its charge ends. The end of the charge is found by a check each second. Both paths go through
 * reinitCell, one view at a time.
 */
#include "events/battle_pass/board/battle_pass_logic_extension.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/i_battle_pass_event.h"
#include "runtime/subjects/subject_generators.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"

namespace quarrytide {

void BattlePassLogicExtension::initExtension(Ref<MergeGameRunner> runner)
{
    BaseLogicExtension::initExtension(runner);
    battlePassManager->signalOnBattlePassStart.subscribe(
        gameRunner->gameRunnerContext, [this] { reinitAllParticipatingCells(); });
    // True from the outset on a board opened after the charge, so the check each second has
    // nothing to redo.
    showsParticipants = battlePassManager->isBattlePassCharged();
    SubjectGenerators::eachSecond().subscribe(gameRunner->gameRunnerContext, [this] { noticeEndOfCharge(); });
}

bool BattlePassLogicExtension::isCorrectFeature(const Own<MergeCellContent>& content) const
{
    const auto& pass = battlePassManager->activeBattlePass;
    return content && pass && pass->isParticipatingItem(*content->item) && battlePassManager->isBattlePassCharged();
}

void BattlePassLogicExtension::noticeEndOfCharge()
{
    // The rebuild sets the flag, so later ticks stop at the first test.
    if (!showsParticipants && battlePassManager->isBattlePassCharged()) reinitAllParticipatingCells();
}

void BattlePassLogicExtension::reinitAllParticipatingCells()
{
    // A pass that starts while charging sets this to false, which lets noticeEndOfCharge act
    // later.
    showsParticipants = battlePassManager->isBattlePassCharged();
    for (const auto& content : getAllCorrectContent())
        if (const auto view = gameRunner->getCellContentRenderer(content)) reinitCell(view);
}

// The core feature runs too: the timers and badges that the clearing removes are its own.
void BattlePassLogicExtension::reinitCell(Ref<CellContentRenderer> view)
{
    const auto runner = view->gameRunner;
    const auto cell = runner->getCell(view->currentContent);
    // The view's content may have left its cell. Dressing the view for whatever lies there now
    // would mix up two items.
    if (!cell || cell->content() != view->currentContent) return;

    view->clearContentRenderer();
    if (TableContentRenderer::canInitCoreFeature(cell)) runner->triggerFeatureInitCellCore(cell, view);
    if (TableContentRenderer::canInitOtherFeature(cell)) runner->triggerFeatureInitCell(cell, view);
}

}
