/*
 * Describes how a decoration is swapped, with factories that start from the defaults and change
 * one field at most. The defaults play no animation and skip the redraw.
 */
#pragma once

namespace quarrytide {

// The numbers combine like bits: showing is 1, hiding is 2, and both together are 3.
enum class TransitionAnimationType {
    NoAnimation = 0,
    ShowAnimationOnly = 1,
    HideAnimationOnly = 2,
    BothShowHideAnimation = 3
};
enum class RedrawMode { Redraw = 1, Skip = 2 };
enum class GroupAnimationStyle { Default = 0, ChooseDecorPreview = 1 };

// How one decoration of a map gives way to another.
struct TransitionConfig {
    int type = 0;
    int style = 0;
    TransitionAnimationType animationType = TransitionAnimationType::NoAnimation;
    RedrawMode redrawMode = RedrawMode::Skip;

    static TransitionConfig createDecorFullTransition() { return {.type = 1}; }
    static TransitionConfig createDecorSimpleTransition() { return {}; }
    static TransitionConfig createDecorPreviewTransition() { return {.style = 1}; }
    static TransitionConfig createDecorTransition(GroupAnimationStyle animationStyle)
    {
        // Any style but ChooseDecorPreview gets the plain defaults; the full transition is never
        // chosen here.
        return animationStyle == GroupAnimationStyle::ChooseDecorPreview ? createDecorPreviewTransition()
                                                                         : createDecorSimpleTransition();
    }
};

}
