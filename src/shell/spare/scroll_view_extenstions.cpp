/*
 * Scrolls a view to a target and then pulls the content back within its limits, at once and again
 * a frame later.
 */
#include "shell/spare/scroll_view_extenstions.h"

#include "shell/tools/widget_toolkit_extensions.h"

namespace quarrytide {

void ScrollViewExtenstions::restrict(Ref<ScrollView> view)
{
    view->pullBack(true);
}

Routine ScrollViewExtenstions::restrictNextFrame(Ref<ScrollView> view)
{
    co_yield nextStep;
    restrict(view);
}

void ScrollViewExtenstions::centerOn(Ref<ScrollView> view, Ref<SceneObject> targetTransform)
{
    view->reset();
    if (!view->shouldMove()) return;
    // The content moves against the distance, which brings the target to the view.
    view->moveRelative(WidgetToolkitExtensions::distanceToTarget(view, targetTransform->worldPosition()) * -1);
    restrict(view);
    view->object()->startRoutine(restrictNextFrame(view));
}

}
