/*
 * Keeps the state of the fog over one zone and passes it on to the clouds, the backdrop and the
 * sign. The fog rests while savedState is Heavy and the zone isn't unlocked, and showFog tells the
 * backdrop and the clouds together, so that exactly one of them draws it. Opening with an
 * animation sets isOpening, plays the sign's clip and reaches markAsCanUnlock through its
 * callback. From the start of that, parameter updates are ignored.
 */
#include "world/board_view/cloud_widget.h"

#include "board/model/map_info.h"
#include "board/view/i_rendering_api.h"
#include "engine/ui/clip.h"
#include "shell/tween/tweenable.h"
#include "world/art/island/backdrop.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/board_view/cloud_item.h"
#include "world/board_view/cloud_lock.h"
#include "world/board_view/fog_lifting.h"
#include "world/iso/z_depth.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

// ---- Drawing the zone ---------------------------------------------------------------------------------------------

void CloudWidget::setCloudInfo(Ref<CloudInfoWidget> infoWidget, const Ref<SceneObject>& cloudInfoParent)
{
    cloudInfo = infoWidget;
    fillCloudsList();
    center = center + Vector3{centerOffset.x, 0, centerOffset.y};
    cloudInfo->setPosition(center, cloudInfoParent);
}

void CloudWidget::fillCloudsList()
{
    // Clouds listed by the layout are kept, and so is the centre that was set with them.
    if (!clouds.empty()) return;
    clouds = object()->componentsInChildren<CloudItem>();
    setCloudCenter();
}

void CloudWidget::setCloudCenter()
{
    center = {centerOffset.x, 0, centerOffset.y};
    // minmax and front both need at least one cloud. Without any, the centre is just the offset.
    if (clouds.empty()) return;
    // Takes the middle between the outermost clouds, not their average, so a crowded side doesn't
    // pull the sign over. Cells 2, 3 and 7 give (2 + 7) / 2 = 4.5.
    const auto middleAlong = [this](int MergePoint::* axis) {
        const auto coordinate = [axis](const Ref<CloudItem>& cloud) { return cloud->mergePointPos().*axis; };
        const auto [least, greatest] = std::ranges::minmax(clouds, {}, coordinate);
        return static_cast<float>(coordinate(least) + coordinate(greatest)) / 2;
    };
    const float height = std::floor(clouds.front()->position().y);
    center = center + Vector3{middleAlong(&MergePoint::x), height, middleAlong(&MergePoint::y)};
}

// Each cloud sorts among the items by its own cell.
void CloudWidget::recalculateCloudDepth(const IRenderingApi& renderingApi)
{
    for (const auto& cloud : clouds)
        cloud->cloudSprite->depth = renderingApi.getBaseDepth(ZDepth::ItemsNormal, cloud->mergePointPos());
}

void CloudWidget::showFog()
{
    backdrop->setFogResting(cloudWidgetId, isFogResting());
    for (const auto& cloud : clouds) cloud->setResting(isFogResting());
}

// ---- While it is locked -------------------------------------------------------------------------------------------

// Opening a zone spends its population. An update would show that in the very bar that is playing its last animation.
void CloudWidget::updateCloudInfoParameters(const CloudInfoParameters& parameters,
    Ref<IPopulationController> populationController, const WorldIconStorage& worldIconStorage)
{
    if (unlocked || isOpening) return;
    cloudInfo->object()->setActive(true);
    cloudInfo->updateCloudInfoParameters(parameters, populationController, worldIconStorage);
    // Passing false doesn't stop a pulse that is already running, as long as the state stays
    // Light.
    changeCloudsState(parameters.cloudState, parameters.cloudInfo->isExtraIsland, false);
}

void CloudWidget::changeCloudsState(CloudState state, bool isExtraIsland, bool playAnimation)
{
    // A repeated call must not restart the animation.
    if (state == savedState && playAnimation == savedAnimationState) return;
    const bool changesLook = std::exchange(savedState, state) != state;
    savedAnimationState = playAnimation;
    wasReady = wasReady || playAnimation;
    // Only on a change of look, because setResting stops a running pulse.
    if (changesLook) showFog();
    // Light fog is veiled only until the zone has been ready once. wasReady is never cleared, so
    // the veil doesn't come back.
    backdrop->setVeiled(cloudWidgetId, state == CloudState::Light && !wasReady);
    for (const auto& cloud : clouds) {
        cloud->changeCloudState(state);
        if (playAnimation) cloud->playLightAnimation(isExtraIsland);
    }
}

void CloudWidget::changeCloudInfoVisibility(bool state)
{
    if (state)
        cloudInfo->showInfo();
    else
        cloudInfo->hideInfo();
}

void CloudWidget::runHighlightAnimation()
{
    for (const auto& cloud : clouds) {
        // Takes the puff that the backdrop painted here, so the flash matches the image below it.
        // changeCloudState then puts it on the sprite.
        if (isFogResting()) cloud->heavySprite = backdrop->heavyPuffOn(cloud->mergePointPos()).picture;
        cloud->changeCloudState(savedState);
        cloud->highlightAnimation();
    }
}

// ---- Opening ------------------------------------------------------------------------------------------------------

void CloudWidget::markAsCanUnlock()
{
    // Set first, so that isFogResting is false from here on, whatever savedState says.
    unlocked = true;
    for (const auto& cloud : clouds) tween->stopAllActions(cloud->node);
    // Switches off the object that the clouds hang below, and so hides them all at once.
    lockViewer->unlock();
    backdrop->setFogResting(cloudWidgetId, false);
    backdrop->setVeiled(cloudWidgetId, false);
}

// A zone that is opened from outside, such as by a reward, may never have shown its sign. The sign has to be awake to
// play the animation, and to call back.
void CloudWidget::markAsCanUnlockWithAnimation(std::function<void()> callbackVoid)
{
    // Set before the animation, so an update that arrives while it plays can't change the sign.
    isOpening = true;
    cloudInfo->object()->setActive(true);
    cloudInfo->fogAnimation->setClip(FogLifting::clipOf(*this));
    cloudInfo->playUnlockAnimation([self = Ref(this), callbackVoid] {
        // The widget may be gone by the time the sign calls back. The caller's callback runs even
        // then.
        if (self) self->markAsCanUnlock();
        if (callbackVoid) callbackVoid();
    });
}

void CloudWidget::runDestroyAnimation()
{
    tween->runAction(node, UTweenAction::DelayTime(1)->then(UTweenAction::RemoveFromParent()));
}

// The sign doesn't hang below the widget, but goes with it.
void CloudWidget::destroyed()
{
    // There is no sign if the zone was never drawn.
    if (cloudInfo) cloudInfo->object()->destroy();
}

}
