/*
 * Gives view tests short ways from a cell of the laid-out board to its view, and from there to the
 * picture, the panel, the scale and the effects. Cells are the test's own coordinates, which
 * point() turns into the board's. The helpers look things up anew on each call and keep nothing.
 */
#pragma once

#include "board/game/merge_game_runner.h"
#include "board/model/merge_table.h"
#include "engine/ui/sprite.h"
#include "kit/board_test.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/cell_content_root_widget.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/simple_items_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/iso/iso_merge_basic_animation.h"
#include "world/iso/iso_transform.h"

#include <gmock/gmock.h>

namespace quarrytide {

// A running board whose views a test drives directly.
class ViewTest : public BoardTest {
public:
    using View = Ref<CellContentRenderer>;

    static TableContentRenderer& views() { return *runner().tableRenderer(); }
    static View viewAt(Cell cell) { return views().getContentRenderer(contentAt(cell)); }
    static Own<MergeCell> cellAt(Cell cell) { return runner().table->getCell(cell.point()); }
    static DragCoordinates placeOf(Cell cell) { return views().getDragCoordinates(cell.point()); }

    // The active overlay must be a SimpleItemsRenderer that already has its widget, since both are
    // dereferenced unchecked.
    static SimpleItemWidget& pictureOf(View view)
    {
        return *as<SimpleItemsRenderer>(view->activeCellItemOverlay)->itemWidget;
    }
    static std::string panelOf(View view) { return view->transform()->parent()->name(); }
    // Relative to the base scale, so 1 means the usual size.
    static float scaleOf(View view) { return view->transform()->localScale().x / CellContentRenderer::baseScale(); }
    static Vector2 offsetOf(View view) { return view->widgetRoot->object()->localPosition(); }

    // The effect's object while it is seen.
    static Ref<SceneObject> effectOn(View view, const std::string& name)
    {
        const auto effect = view->transform()->find(name + "Animation");
        return effect && effect->active() ? effect : nullptr;
    }

    // The frame time that passes until the condition holds.
    double secondsUntil(const std::function<bool()>& condition)
    {
        // The condition is tested before each step, so one that holds already gives 0. After 600
        // frames it gives up and returns 10.
        int frames = 0;
        for (; !condition() && frames < 600; ++frames) step();
        return frames / 60.0;
    }
    // The slack of 0.06 seconds is a little over three frames.
    static testing::Matcher<double> about(double seconds) { return testing::DoubleNear(seconds, 0.06); }
};

}
