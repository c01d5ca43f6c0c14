#pragma once

#include "board/controllers/cloud_info_parameters.h"
#include "board/model/merge_point.h"
#include "engine/scene/component.h"

#include <functional>

namespace quarrytide {

class Backdrop;
class CloudInfoWidget;
class CloudItem;
class CloudLock;
class IPopulationController;
class IRenderingApi;
class UTweenable;
class UTweenManager;
class WorldIconStorage;

// The fog over one zone in a map scene: a cloud on each of its tiles, and a sign that tells what opens the zone.
//
// Heavy fog stands still, so the backdrop paints it into the ground and the clouds' sprites are off, except while they
// flash. Light fog is the sprites themselves.
class CloudWidget : public Component {
public:
    // For the map's layout: makes the object the fog of a zone, with a cloud at each of these iso positions.
    static Ref<CloudWidget> addTo(const Ref<SceneObject>& object, const TableCloudInfo& zone,
        const std::vector<Vector3>& places, Ref<Backdrop> backdrop);

    // Set by the layout.
    Ref<UTweenManager> tween;
    Ref<UTweenable> node;
    std::string cloudWidgetId; // The id of the zone.
    Vector2 centerOffset; // Shifts the sign along the ground.
    std::vector<Ref<CloudItem>> clouds;
    Ref<CloudLock> lockViewer;
    Ref<Backdrop> backdrop;
    Vector3 center; // In iso space.

    Ref<CloudInfoWidget> cloudInfo; // The sign. It is none until the zone is drawn.

    const std::string& widgetId() const { return cloudWidgetId; }
    MergePoint centerMergePoint() const { return MergePoint(Vector2{center.x, center.z}); }

    // ---- Drawing the zone ----

    void setCloudInfo(Ref<CloudInfoWidget> infoWidget, const Ref<SceneObject>& cloudInfoParent);
    void fillCloudsList(); // Finds the clouds and their centre, unless the layout has listed them.
    void setCloudCenter();
    void recalculateCloudDepth(const IRenderingApi& renderingApi);
    void showFog(); // Until the first call the zone looks open.

    // ---- While it is locked ----

    void updateCloudInfoParameters(const CloudInfoParameters& parameters,
        Ref<IPopulationController> populationController, const WorldIconStorage& worldIconStorage);
    void changeCloudsState(CloudState state, bool isExtraIsland, bool playAnimation);
    void changeCloudInfoVisibility(bool state);
    void runHighlightAnimation();

    // ---- Opening ----

    void markAsCanUnlock(); // The fog is gone at once.
    void markAsCanUnlockWithAnimation(std::function<void()> callbackVoid);
    void runDestroyAnimation();

    void destroyed() override;

private:
    bool isFogResting() const { return savedState == CloudState::Heavy && !unlocked; }

    CloudState savedState = CloudState::Heavy;
    bool savedAnimationState = false;
    bool wasReady = false; // The zone could be opened at some time, and the board shows its items since.
    bool isOpening = false;
    bool unlocked = false;
};

}
