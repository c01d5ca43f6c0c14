/*
 * Recomputes a widget's size whenever its grid reports a reposition, then has the listed tables
 * arrange themselves anew.
 */
#include "shell/spare/widget_size_fit_grid.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/grid.h"
#include "engine/ui/table.h"
#include "engine/ui/widget.h"

namespace quarrytide {

void WidgetSizeFitGrid::created()
{
    if (_grid) _grid->onReposition.AddListener(this, &WidgetSizeFitGrid::onGridChanged);
}

void WidgetSizeFitGrid::onGridChanged()
{
    if (!_grid) return;
    const auto widget = object()->component<Widget>();
    const auto rows = static_cast<float>(_grid->object()->childCount());
    // Each child counts as a row: three cells of 100 x 40 with paddings of 10 give 120 x 140.
    widget->width = paddingLeft + static_cast<int>(_grid->cellWidth) + paddingRight;
    widget->height = paddingTop + static_cast<int>(_grid->cellHeight * rows) + paddingBottom;
    // Half the difference of the paddings: left 30 and right 10 give an x of 10.
    _grid->object()->move(
        Vector2{static_cast<float>(paddingLeft - paddingRight), static_cast<float>(paddingBottom - paddingTop)} / 2);

    for (const auto& table : notifyTableOnResize)
        if (table) table->reposition();
    widget->updateAnchors();
}

}
