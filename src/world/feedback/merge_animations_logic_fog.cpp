/*
 * Passes changes to a cloud on to its renderer, which the table renderer creates, looks up and
 * destroys by the cloud's info. The calls that update, show, mark or unlock look the renderer up
 * afresh and leave the view alone when the lookup comes back empty.
 */
#include "board/controllers/cloud_info_parameters.h"
#include "board/controllers/i_population_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/map_info.h"
#include "world/board_view/cloud_renderer.h"
#include "world/board_view/cloud_widget.h"
#include "world/board_view/table_content_renderer.h"
#include "world/composition/world_icon_storage.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_vibrations.h"

namespace quarrytide {

void MergeAnimationsLogic::renderCloud(const TableCloudInfo& cloud)
{
    tableRenderer().createCloudRenderer(cloud);
}

void MergeAnimationsLogic::destroyCloud(const TableCloudInfo& cloud)
{
    tableRenderer().destroyCloudRenderer(cloud);
}

void MergeAnimationsLogic::updateClouds(const CloudInfoParameters& parameters)
{
    const auto view = tableRenderer().getCloudRenderer(*parameters.cloudInfo);
    if (!view) return;
    view->updateCloudInfoParameters(
        parameters, gameRunner->getController<IPopulationController>(), *gameRunner->worldIconStorage);
}

void MergeAnimationsLogic::changeCloudInfoVisibility(const TableCloudInfo& cloud, bool visible)
{
    const auto view = tableRenderer().getCloudRenderer(cloud);
    // A renderer can be there without a widget, so both are tested.
    if (view && view->widget) view->widget->changeCloudInfoVisibility(visible);
}

void MergeAnimationsLogic::markCloudAsCanUnlock(const TableCloudInfo& cloud)
{
    if (const auto view = tableRenderer().getCloudRenderer(cloud)) view->showCanUnlockAnimation(cloud.isExtraIsland);
}

// The vibration doesn't depend on the renderer: only initial silences it. An empty onEnd picks the
// overload without a callback, so the renderer isn't handed a function that would throw when
// called.
void MergeAnimationsLogic::unlockCloud(const TableCloudInfo& cloud, std::function<void()> onEnd, bool initial)
{
    if (const auto view = tableRenderer().getCloudRenderer(cloud))
        onEnd ? view->unlockCloud(std::move(onEnd)) : view->unlockCloud();
    if (!initial) MergeVibrations::playVibration(MergeVibrationType::DestroyCloud);
}

}
