/*
 * Connects one fog zone to its CloudWidget: made() runs the setup in renderInitialCloud, and the
 * other methods pass events on to the widget. The setup hangs the widget and a new sign below the
 * items' panel, and then sorts and shows the fog.
 */
#include "world/board_view/cloud_renderer.h"

#include "board/model/map_info.h"
#include "board/view/i_rendering_api.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/board_view/cloud_widget.h"
#include "world/iso/z_depth.h"

namespace quarrytide {

CloudRenderer::CloudRenderer(Ref<IRenderingApi> renderingApi, Ref<CloudWidget> widget, const TableCloudInfo& cloudInfo)
    : cloudInfo(cloudInfo)
    , widget(widget)
    , renderingApi(renderingApi)
{
}

void CloudRenderer::renderInitialCloud()
{
    const auto object = widget->object();
    const auto tilesZone = renderingApi->getPanel(ZDepth::ItemsNormal);
    object->setName("Cloud_" + cloudInfo.cloudId);
    object->setParent(tilesZone);

    const auto info =
        renderingApi->placePrefab<CloudInfoWidget>(object, renderingApi->animationAssets().cloudInfoWidget);
    info->object()->setName("CloudInfo_" + cloudInfo.cloudId);
    // The sign sleeps until the widget gets its first parameters or plays the opening.
    info->object()->setActive(false);
    // Has to come before the depths are calculated, since it lists the clouds if the layout
    // hasn't, and the depths are set by going through that list.
    widget->setCloudInfo(info, tilesZone);

    object->setActive(true);
    widget->recalculateCloudDepth(*renderingApi);
    widget->showFog();
}

void CloudRenderer::updateCloudInfoParameters(const CloudInfoParameters& parameters,
    Ref<IPopulationController> populationController, const WorldIconStorage& worldIconStorage)
{
    widget->updateCloudInfoParameters(parameters, populationController, worldIconStorage);
}

void CloudRenderer::showCanUnlockAnimation(bool isExtraIsland)
{
    widget->changeCloudsState(CloudState::Light, isExtraIsland, true);
}

void CloudRenderer::runHighlightAnimation()
{
    widget->runHighlightAnimation();
}

void CloudRenderer::unlockCloud()
{
    widget->markAsCanUnlock();
}

void CloudRenderer::unlockCloud(std::function<void()> callbackVoid)
{
    widget->markAsCanUnlockWithAnimation(std::move(callbackVoid));
}

void CloudRenderer::runDestroyAnimation()
{
    // exchange returns the old value, so the first call sees false and runs, and later ones see
    // true.
    if (!std::exchange(isDestroyed, true)) widget->runDestroyAnimation();
}

}
