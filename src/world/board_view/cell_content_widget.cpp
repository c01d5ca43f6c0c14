/*
 * Names the scene object after its cell: the point 3, 5 gives "CellContent_(3,5)".
 */
#include "world/board_view/cell_content_widget.h"

#include "engine/scene/scene_object.h"

#include <fmt/format.h>

namespace quarrytide {

void CellContentWidget::setContentName(MergePoint point)
{
    lastRecordedLocation = point;
    object()->setName(fmt::format("CellContent_({},{})", point.x, point.y));
}

}
