#pragma once

#include "engine/core/task.h"
#include "engine/ui/scroll_view.h"
#include "shell/tween/custom_action.h"

namespace quarrytide {

// Brings a point of a list to the middle of its scroll view. Positions are the local ones of the view's panel.
struct WidgetToolkitExtensions {
    // Tween steps for the node on a scroll view's object. Their value is the panel's x or y.
    class TweenScrollHorizontal final : public UCustomActionComponent<TweenScrollHorizontal, float, ScrollView> {
        float readValue() override;
        void writeValue(float value) override;
    };
    class TweenScrollVertical final : public UCustomActionComponent<TweenScrollVertical, float, ScrollView> {
        float readValue() override;
        void writeValue(float value) override;
    };

    // How far the point lies from the middle of the view, along the axes on which the view moves.
    static Vector3 distanceToTarget(Ref<ScrollView> view, Vector3 worldPoint);
    // The nearest point that the view can centre without scrolling past the end of its content.
    static Vector3 clampTargetByScrollBounds(Ref<ScrollView> view, Vector3 worldPoint);
    // Where the panel has to stand to centre the point, in whole units. An axis without movement is 0.
    static Vector3 getTargetPosition(Ref<ScrollView> view, bool clamp, Vector3 worldPoint);

    static void centerOn(Ref<ScrollView> view, Vector3 worldPoint);
    static void smoothCenterOn(Ref<ScrollView> view, Vector3 worldPoint, float strength); // It may pass the end.
    // True once the view has arrived, at once when its content fits. False when something else moves it first.
    static Task<bool> smoothCenterOnAsync(Ref<ScrollView> view, Vector3 worldPoint, float strength);
    static Task<bool> smoothCenterOnAsync(Ref<ScrollView> view, Ref<SceneObject> targetTransform, float strength);

    // From now on a drag on any of the colliders scrolls the view.
    static void addDragScrollViewColliders(Ref<ScrollView> view);
    static void addDragScrollViewColliders(Ref<ScrollView> view, Ref<SceneObject> parent, bool includeInactive);

    // Durations are in seconds.
    static UTweenAction::Step tweenScrollHorizontalFor(float duration, float target);
    static UTweenAction::Step tweenScrollVerticalFor(float duration, float target);
    static UTweenAction::Step tweenScrollHorizontalFor(float duration, Ref<ScrollView> view, Ref<SceneObject> target);
    static UTweenAction::Step tweenScrollVerticalFor(float duration, Ref<ScrollView> view, Ref<SceneObject> target);
};

}
