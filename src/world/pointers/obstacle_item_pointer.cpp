/*
 * Passes content and depth to the general pointer first and then to the obstacle's part, which is
 * filled from currentContent and not from the argument.
 */
#include "world/pointers/obstacle_item_pointer.h"

#include "engine/ui/label.h"
#include "world/pointers/obstacle_item_base.h"
#include "world/pointers/part_depth.h"

namespace quarrytide {

void ObstacleItemPointer::initContent(const Own<MergeCellContent>& content)
{
    ItemPointer::initContent(content);
    obstacleItemBase->initContent(currentContent);
}

void ObstacleItemPointer::setDepth(int basicDepth)
{
    ItemPointer::setDepth(basicDepth);
    setPartDepth(buttonTextSource, basicDepth + 3);
    obstacleItemBase->setDepth(basicDepth);
}

}
