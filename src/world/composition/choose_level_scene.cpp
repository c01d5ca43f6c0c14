/*
 * Ties the main world to its scene, and adds the wheel's updates, a UI layer and the launch routes
 * after the base scene's own steps.
 */
#include "world/composition/choose_level_scene.h"

#include "engine/ui/panel.h"
#include "popups/discoveries/discoveries_quantity_auto_update.h"
#include "shop/wheel/daily_wheel_auto_update.h"
#include "tutorials/widgets/lockable_content.h"
#include "world/composition/merge_worlds_manager.h"

namespace quarrytide {

Own<IMergeWorldController> ChooseLevelScene::world()
{
    return MergeWorldsManager::Instance().mainWorld;
}

void ChooseLevelScene::onInit()
{
    MergeWorldScene::onInit();
    initAutoUpdate(dailyWheelAutoUpdate);
}

void ChooseLevelScene::onSetUiDepth(int depth)
{
    MergeWorldScene::onSetUiDepth(depth);
    UIZone->depth = depth + 1;
}

void ChooseLevelScene::activateDiscoveriesButton(bool isActive)
{
    // Connected even when isActive is false; the flag decides only about the unlocking, and false
    // doesn't lock the button again.
    connectDiscoveriesButton();
    if (isActive) discoveriesQuantityAutoUpdate->lockableContent->unlockContent();
}

void ChooseLevelScene::onStartFullyVisible()
{
    MergeWorldScene::onStartFullyVisible();
    showOnLaunchRoutes();
}

}
