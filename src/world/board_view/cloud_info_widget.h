#pragma once

#include "board/controllers/cloud_info_parameters.h"
#include "engine/core/task.h"
#include "engine/core/vector.h"
#include "engine/scene/component.h"

#include <functional>
#include <utility>
#include <vector>

namespace quarrytide {

class ClipPlayer;
class CloudInfoLock;
class FogDestructionPointer;
class IPopulationController;
class IsoTransform;
class Label;
class ProgressBar;
class Sprite;
class StateLayout;
class UTweenable;
class UTweenManager;
class Widget;
class WorldIconStorage;

// The sign in the middle of a fog zone. It tells what opens the zone: padlocks for a level and a hero, a bar for the
// population, the button that opens it, or the offer of an extra island.
class CloudInfoWidget : public Component {
public:
    static constexpr auto TEMPLATE = "CloudInfoWidget";
    static void layOut(Ref<SceneObject> root);

    static constexpr float DESTROY_DURATION = 0.5f; // The seconds that each step of the opening takes.

    // Set by the layout.
    Ref<IsoTransform> isoTransform;
    Ref<StateLayout> cloudInfoLayout; // Its states are those of CloudInfoState.
    Ref<StateLayout> lockedCloudLayout; // Its states are those of LockedCloudState.
    // Each padlock has a layout with the states of LockStatus.
    Ref<StateLayout> heroLockGreyLayout, levelLockGreyLayout, heroLockGoldLayout, levelLockGoldLayout;
    Ref<CloudInfoLock> greyHeroLock, greyLevelLock, goldLevelLock, goldHeroLock;
    Ref<ProgressBar> populationProgressBar;
    Ref<Label> populationProgressLabel;
    Ref<Sprite> populationProgressIcon;
    Ref<UTweenable> progressbarNode; // It stands on the object of the bar's component.
    Ref<FogDestructionPointer> fogDestructionPointer, extraIslandPointer;
    Ref<ClipPlayer> fogAnimation;
    Ref<UTweenManager> tween;

    Ref<SceneObject> sliding; // The bar and its button.
    std::vector<Ref<Widget>> fading; // The padlocks, the bar and its button.

    bool hidden = false; // A hidden sign takes updates, but shows nothing.

    void setPosition(Vector3 isoPosition, const Ref<SceneObject>& newParent);
    void hideInfo();
    void showInfo();
    // The camera flies to the sign when it first shows the button that opens the zone.
    void updateCloudInfoParameters(const CloudInfoParameters& parameters,
        Ref<IPopulationController> populationController, const WorldIconStorage& worldIconStorage);
    // The buttons shrink, and the bar fills and shrinks. Then the fog's animation starts and the callback is called.
    void playUnlockAnimation(std::function<void()> callbackVoid);
    Task<> focusCameraOnWidget();

    void late() override;

private:
    void initPointer(const TableCloudInfo& zone);
    void initCloudLocks(const CloudInfoParameters& parameters, const WorldIconStorage& worldIconStorage);
    static void initLockLayouts(
        StateLayout& heroLayout, StateLayout& levelLayout, const CloudInfoParameters& parameters);
    static void initLocks(CloudInfoLock& heroLock, CloudInfoLock& levelLock, const CloudInfoParameters& parameters,
        const WorldIconStorage& worldIconStorage);
    void initPopulationProgressbar(
        const CloudInfoParameters& parameters, int population, const WorldIconStorage& worldIconStorage);
    void pointerAnimation();
    void progressbarAnimation(std::function<void()> callbackVoid);
    void setProgressLabel();
    void slideOutOfHud();
    void fadeBehindMessage();

    int populationCount = 0; // What the zone requires.
    CloudInfoState previousState = CloudInfoState::None;
    std::pair<CloudInfoParameters, int> shownFor; // The parameters and the population of the last update.
};

}
