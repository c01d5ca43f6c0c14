/*
 * Fills the card above a mine and picks one of two button captions by the current phase: phase 0
 * shows the start caption, and later phases show the other.
 */
#include "features/mines/obstacle_item_mine_pointer.h"

#include "engine/ui/label.h"
#include "world/pointers/obstacle_item_base.h"
#include "world/pointers/part_depth.h"

namespace quarrytide {

void ObstacleItemMinePointer::initContent(const Own<MergeCellContent>& content)
{
    ItemPointer::initContent(content);
    obstacleItemBase->initContent(currentContent);
    // The phase is read from the card's base, so the base must receive the content first.
    const bool isUntouched = obstacleItemBase->currentPhase() == 0;
    buttonTextMineStart->object()->setActive(isUntouched);
    buttonTextMine->object()->setActive(!isUntouched);
}

void ObstacleItemMinePointer::setDepth(int basicDepth)
{
    ItemPointer::setDepth(basicDepth);
    setPartDepth(buttonTextMineStart, basicDepth + 3);
    setPartDepth(buttonTextMine, basicDepth + 3);
    obstacleItemBase->setDepth(basicDepth + 3);
}

}
