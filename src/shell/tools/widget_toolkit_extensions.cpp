/*
 * Works out how far a scroll view's panel has to move to bring a world point to the middle of the
 * view, then moves it at once, by a spring or through tween steps. getTargetPosition() is the
 * core: it can clamp the point to the content, then subtracts the point's distance from the middle
 * from the panel's local position and rounds. smoothCenterOn() bypasses it and works from the bare
 * distance. Movement is masked to the axes on which the view scrolls.
 */
#include "shell/tools/widget_toolkit_extensions.h"

#include "engine/core/numbers.h"
#include "engine/ui/panel.h"

#include <algorithm>

namespace quarrytide {

namespace {
Vector2 alongScrollAxes(const ScrollView& view, Vector2 value)
{
    return {view.movesX ? value.x : 0, view.movesY ? value.y : 0};
}

// Unlike std::clamp, it accepts a range that is empty because the content is smaller than the view.
float clampToContent(float value, float low, float high)
{
    // With low 50 and high 30, 40 becomes 50 and 60 becomes 30. std::clamp has undefined behaviour
    // for such a range.
    return value < low ? low : std::min(value, high);
}
}

Vector3 WidgetToolkitExtensions::distanceToTarget(Ref<ScrollView> view, Vector3 worldPoint)
{
    const auto corners = view->panel()->worldCorners();
    const auto panel = view->object();
    // Corners 0 and 2 are opposite, so half their sum is the middle of the view. Both points are
    // made local before the subtraction, which puts the distance in the panel's own units.
    return alongScrollAxes(*view, panel->toLocal(worldPoint) - panel->toLocal((corners[0] + corners[2]) / 2));
}

Vector3 WidgetToolkitExtensions::clampTargetByScrollBounds(Ref<ScrollView> view, Vector3 worldPoint)
{
    const auto corners = view->panel()->worldCorners();
    // Half the view's size is kept free at both ends of the content. With content from 0 to 1000
    // and a view 400 wide, x stays within 200 to 800, so 900 becomes 800.
    const Vector2 half = (corners[2] - corners[0]) / 2;
    const Rect content = view->bounds();
    const Vector3 low = view->object()->toWorld({content.x, content.y});
    const Vector3 high = view->object()->toWorld({content.x + content.width, content.y + content.height});
    if (view->movesX) worldPoint.x = clampToContent(worldPoint.x, low.x + half.x, high.x - half.x);
    if (view->movesY) worldPoint.y = clampToContent(worldPoint.y, low.y + half.y, high.y - half.y);
    return worldPoint;
}

Vector3 WidgetToolkitExtensions::getTargetPosition(Ref<ScrollView> view, bool clamp, Vector3 worldPoint)
{
    if (clamp) worldPoint = clampTargetByScrollBounds(view, worldPoint);
    // The panel moves against the distance: at x = -100, a point 50 to the right of the middle
    // needs the panel at -150.
    const Vector3 exact = view->object()->localPosition() - distanceToTarget(view, worldPoint);
    return alongScrollAxes(*view, {roundHalfEven(exact.x), roundHalfEven(exact.y)});
}

void WidgetToolkitExtensions::centerOn(Ref<ScrollView> view, Vector3 worldPoint)
{
    // The difference is masked again because getTargetPosition() returns 0 for a locked axis.
    // Subtracting the local position from that 0 would otherwise shift the panel along that axis.
    view->moveRelative(
        alongScrollAxes(*view, getTargetPosition(view, true, worldPoint) - view->object()->localPosition()));
}

void WidgetToolkitExtensions::smoothCenterOn(Ref<ScrollView> view, Vector3 worldPoint, float strength)
{
    // The distance is 0 on a locked axis, so the panel keeps its coordinate there. The result of
    // the spring's task is dropped.
    forget(view->springTo(view->object()->localPosition() - distanceToTarget(view, worldPoint), strength));
}

Task<bool> WidgetToolkitExtensions::smoothCenterOnAsync(Ref<ScrollView> view, Vector3 worldPoint, float strength)
{
    if (!view->shouldMove()) return finishedTask(true);
    const Vector2 here = view->object()->localPosition();
    // Masking the way, not the target, leaves a locked axis at its present coordinate.
    const Vector2 way = alongScrollAxes(*view, Vector2(getTargetPosition(view, true, worldPoint)) - here);
    return view->springTo(here + way, strength);
}

Task<bool> WidgetToolkitExtensions::smoothCenterOnAsync(
    Ref<ScrollView> view, Ref<SceneObject> targetTransform, float strength)
{
    return smoothCenterOnAsync(view, targetTransform->worldPosition(), strength);
}

void WidgetToolkitExtensions::addDragScrollViewColliders(Ref<ScrollView> view)
{
    addDragScrollViewColliders(view, view->object(), false);
}

void WidgetToolkitExtensions::addDragScrollViewColliders(
    Ref<ScrollView> view, Ref<SceneObject> parent, bool includeInactive)
{
    view->dragColliders(parent, includeInactive);
}

// ---- Tweens ---------------------------------------------------------------------------------------------------------

float WidgetToolkitExtensions::TweenScrollHorizontal::readValue()
{
    return component->object()->localPosition().x;
}

void WidgetToolkitExtensions::TweenScrollHorizontal::writeValue(float value)
{
    component->stopSpring(); // A curve that overshoots would make the view spring back against the tween.
    // The tween supplies an absolute x, but moveRelative() takes an offset: from 10 to 25 it is
    // 15.
    component->moveRelative({value - readValue(), 0});
}

float WidgetToolkitExtensions::TweenScrollVertical::readValue()
{
    return component->object()->localPosition().y;
}

void WidgetToolkitExtensions::TweenScrollVertical::writeValue(float value)
{
    component->stopSpring();
    component->moveRelative({0, value - readValue()});
}

UTweenAction::Step WidgetToolkitExtensions::tweenScrollHorizontalFor(float duration, float target)
{
    // A temporary prototype is enough, since createAction() makes a separate shared instance for
    // the step.
    return TweenScrollHorizontal().createAction(duration, target);
}

UTweenAction::Step WidgetToolkitExtensions::tweenScrollVerticalFor(float duration, float target)
{
    return TweenScrollVertical().createAction(duration, target);
}

UTweenAction::Step WidgetToolkitExtensions::tweenScrollHorizontalFor(
    float duration, Ref<ScrollView> view, Ref<SceneObject> target)
{
    // The target position is computed when the step is made, not when it starts. If the panel or
    // the target moves in between, the step still heads for the old position.
    return tweenScrollHorizontalFor(duration, getTargetPosition(view, true, target->worldPosition()).x);
}

UTweenAction::Step WidgetToolkitExtensions::tweenScrollVerticalFor(
    float duration, Ref<ScrollView> view, Ref<SceneObject> target)
{
    return tweenScrollVerticalFor(duration, getTargetPosition(view, true, target->worldPosition()).y);
}

}
