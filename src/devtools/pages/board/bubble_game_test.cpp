/*
 * Draws an item picker and puts the picked item on the running board inside a bubble. The spawn
 * takes a running game for granted, which isActive establishes before the page is drawn.
 */
#include "devtools/pages/board/bubble_game_test.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_production_logic.h"
#include "board/model/merge_cell.h"
#include "board/rules/merge_rules.h"
#include "features/bubbles/bubble_extension.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

bool BubbleGameTest::isActive() const
{
    const auto gameRunner = runningGame();
    return hasPlayer() && gameRunner && gameRunner->hasFeature(FeatureId::Bubble);
}

void BubbleGameTest::drawWidget()
{
    updateForBubbleGameTest();
    if (Button("Spawn bubble") && getItem()) spawnBubble(*runningGame(), getItem());
}

void BubbleGameTest::spawnBubble(MergeGameRunner& gameRunner, const MergeItem* item)
{
    // The cell is sought before the bubble is made, so a board with no suitable cell ends the
    // spawn with nothing created.
    const auto cell = gameRunner.mergeProductionLogic->findMostSuitableCell(item, false);
    if (!cell) return;
    const auto bubble = BubbleExtension::of(gameRunner).spawnTestBubbleItems(MergeRules::createCellContent(item));
    if (!bubble) return;
    // The content goes into the cell first, and the animation then plays for a cell that is
    // already filled.
    gameRunner.mergeMechanics->putContent(cell, bubble);
    gameRunner.animationsLogic->createMergeResult(cell, cell->coordinates);
}

}
