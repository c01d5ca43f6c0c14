/*
 * Manages the fog views of a board, one for each cloud id. A view is made on request around a
 * widget that the rendering API supplies, and the registry holds it until the zone's fog is
 * destroyed.
 */
#include "world/board_view/table_content_renderer.h"

#include "board/model/map_info.h"
#include "board/view/i_rendering_api.h"
#include "engine/core/log.h"
#include "world/board_view/cloud_renderer.h"
#include "world/board_view/cloud_widget.h"

namespace quarrytide {

Ref<CloudRenderer> TableContentRenderer::createCloudRenderer(const TableCloudInfo& info)
{
    // Asking again for the same zone returns its present view and leaves the widget's visibility
    // alone.
    if (const auto existing = getCloudRenderer(info)) return existing;
    const auto widget = renderingApi->getCloudWidget(info.cloudId);
    if (!widget) {
        logError("CreateCloudRenderer - Not found cloud widget: " + info.cloudId);
        return {};
    }
    widget->object()->setActive(false);
    return cloudRenderers[info.cloudId] = make<CloudRenderer>(renderingApi, widget, info);
}

Ref<CloudRenderer> TableContentRenderer::getCloudRenderer(const TableCloudInfo& info) const
{
    return getCloudRenderer(info.cloudId);
}

Ref<CloudRenderer> TableContentRenderer::getCloudRenderer(const std::string& cloudId) const
{
    const auto found = cloudRenderers.find(cloudId);
    return found == cloudRenderers.end() ? nullptr : found->second;
}

void TableContentRenderer::destroyCloudRenderer(const TableCloudInfo& info)
{
    const auto cloud = getCloudRenderer(info);
    if (!cloud) return;
    // Started while the registry still holds the view, since the erase below gives up that
    // ownership.
    cloud->runDestroyAnimation();
    cloudRenderers.erase(info.cloudId);
}

}
