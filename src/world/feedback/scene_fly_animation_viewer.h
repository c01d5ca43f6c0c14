#pragma once

#include "engine/scene/component.h"
#include "world/feedback/i_scene_fly_animation_viewer.h"

namespace quarrytide {

class IConsumablePrizeFlyingPiece;
class Panel;
class UTweenable;
class UTweenManager;

// A world scene's flights. It keeps nothing between them, so any number may overlap.
class SceneFlyAnimationViewer : public Component, public ISceneFlyAnimationViewer {
public:
    static Ref<SceneFlyAnimationViewer> addTo(Ref<SceneObject> sceneRoot);

    Ref<UTweenManager> tween;
    Ref<Panel> panel; // Its size bounds the arcs of the portions.

    void startAnimation(int amount, Destination destination, SceneAnimationViewerParams params,
        DestinationPositions positions) override;
    void startReverseAnimation(int amount, Destination destination, SceneAnimationViewerParams params) override;
    void setParentDepth(int depth) override;
    void startItemsAnimation(Pictures pictures, ItemsFlyViewerParams params) override;
    void startItemsAnimation(int amount, Pictures pictures, Destination destination, SceneAnimationViewerParams params,
        DestinationPositions positions) override;
    Task<> flyItems(std::vector<Ref<SceneObject>> objects, Vector3 destination, ItemsFlyParams params) override;

    // Where an arc has its middle on one axis: moved aside from the straight line's centre, and kept `offset` away
    // from both ends of an axis of this size.
    static float findMaxPositionAxis(float centre, float offset, float axisSize);

private:
    struct FlyTask;
    struct FlyingPiece {
        Ref<UTweenable> node;
        Vector3 startPosition;
    };

    Task<> launchAnimations(Own<FlyTask> task);
    Task<> launchPieceAnimation(int index, Own<FlyTask> task);
    Task<> flyPiece(Ref<IConsumablePrizeFlyingPiece> piece, Own<FlyTask> task);
    Vector3 findArcMiddle(Vector3 centre) const;

    Task<> startItemsAnimationAsync(Pictures pictures, ItemsFlyViewerParams params);
    static std::vector<FlyingPiece> createPieces(const Pictures& pictures, const ItemsFlyViewerParams& params);
    Task<> launchItemsAnimations(std::vector<FlyingPiece> pieces, ItemsFlyViewerParams params);
    Task<> flyItem(FlyingPiece piece, ItemsFlyViewerParams params);
};

}
