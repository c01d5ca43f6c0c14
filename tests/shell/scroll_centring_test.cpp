/*
 * Checks that a row comes to the middle of a scroll view whether the list jumps, springs or tweens
 * there, and that the list stops at its ends. makeList() has to run first in a test, as view and
 * rows are empty before it. The result is read from the list's own y, which grows as later rows
 * come into view.
 */
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"
#include "kit/game_test.h"
#include "shell/spare/scroll_view_extenstions.h"
#include "shell/tools/widget_toolkit_extensions.h"

namespace quarrytide {
namespace {

// A window 300 high over rows of 100. The first row stands at the window's top.
class ScrollCentring : public GameTest {
protected:
    using Toolkit = WidgetToolkitExtensions;

    void makeList(int count)
    {
        const auto panel = list->addComponent<Panel>();
        panel->clips = true;
        panel->clipSize = {200, 300};
        view = list->addComponent<ScrollView>();
        for (int i = 0; i < count; ++i) {
            rows.push_back(SceneObject::create("Row", list));
            rows.back()->addComponent<Widget>();
            // Rows stand at 100, 0, -100 and so on, around a window whose middle is at 0, so row i
            // needs the list at 100 * i - 100.
            rows.back()->move({0, static_cast<float>(100 - 100 * i)});
        }
    }
    float scrolled() const { return list->localPosition().y; }

    Ref<SceneObject> list = SceneObject::create("List");
    Ref<ScrollView> view;
    std::vector<Ref<SceneObject>> rows;
};

TEST_F(ScrollCentring, TargetsAreWholeUnitsOnTheAxesThatMove)
{
    makeList(10);
    EXPECT_EQ(Toolkit::distanceToTarget(view, {40, -70, 9}), Vector3(0, -70, 0));
    // The offset is negated and rounded, halves going to the even number: 2.5 gives 2 and 3.5
    // gives 4. The 40 is dropped because this list moves only vertically.
    EXPECT_EQ(Toolkit::getTargetPosition(view, false, {40, -2.5f}), Vector3(0, 2, 0));
    EXPECT_EQ(Toolkit::getTargetPosition(view, false, {40, -3.5f}), Vector3(0, 4, 0));
}

TEST_F(ScrollCentring, ARowComesToTheMiddleUnlessTheListEndsFirst)
{
    makeList(10);
    // Row 5 needs 400. Row 9 would need 800, but 1000 units of rows in a window of 300 end at 700.
    // Row 0 would need -100 and is held at 0.
    for (const auto [row, position] : {std::pair(5, 400), std::pair(9, 700), std::pair(0, 0)}) {
        Toolkit::centerOn(view, rows[row]->worldPosition());
        EXPECT_EQ(scrolled(), position) << row;
    }
    for (const auto [row, position] : {std::pair(5, 400), std::pair(9, 700), std::pair(0, 0)}) {
        ScrollViewExtenstions::centerOn(view, rows[row]);
        EXPECT_EQ(scrolled(), position) << row;
    }
}

TEST_F(ScrollCentring, SpringsAndTweensArriveAtTheSamePlace)
{
    makeList(10);
    EXPECT_TRUE(finish(Toolkit::smoothCenterOnAsync(view, rows[9], 8)));
    EXPECT_NEAR(scrolled(), 700, 0.01);

    list->addComponent<UTweenManager>()->runAction(
        list->addComponent<UTweenable>(), Toolkit::tweenScrollVerticalFor(1, view, rows[2]));
    wait(0.5);
    // Half way in time from 700 to the 100 that row 2 needs.
    EXPECT_NEAR(scrolled(), 400, 15);
    wait(0.6);
    EXPECT_NEAR(rows[2]->worldPosition().y, 0, 0.01);
    EXPECT_NEAR(view->panel()->worldCorners()[0].y, -150, 0.01); // The window has stayed.
}

TEST_F(ScrollCentring, AListThatFitsDoesNotMove)
{
    makeList(2);
    const Task<bool> centring = Toolkit::smoothCenterOnAsync(view, rows[0], 8);
    // Two rows of 100 fit into 300, so there is nothing to wait for: the task is done when the
    // call returns, and it still reports success.
    ASSERT_TRUE(centring.done());
    EXPECT_TRUE(centring.result());
    wait(1);
    EXPECT_EQ(scrolled(), 0);
}

}
}
