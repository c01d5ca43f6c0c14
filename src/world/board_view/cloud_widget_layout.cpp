/*
 * Builds the fog of one zone for the map's layout. addTo first gives the widget its tween manager
 * and its lock, since each cloud takes the one and hangs below the other, and then adds a cloud
 * for each place. The clouds start heavy and resting, and those of an extra island also get
 * brighter colours and sparks.
 */
#include "world/board_view/cloud_widget.h"

#include "board/model/map_info.h"
#include "engine/ui/particles.h"
#include "world/art/hud/hud_art.h"
#include "world/art/island/fog_art.h"
#include "world/board_view/cloud_item.h"
#include "world/board_view/cloud_lock.h"
#include "world/board_view/iso_2d_sprite.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

namespace {
Ref<CloudItem> addFogCloud(const CloudWidget& widget, Vector3 place)
{
    const auto object = SceneObject::create("Cloud", widget.lockViewer->object());
    const auto cloud = object->addComponent<CloudItem>();
    cloud->cloudSprite = object->addComponent<Iso2DSprite>();
    cloud->cloudSprite->setSize(FogArt::width, FogArt::height);
    cloud->isoTransform = object->addComponent<IsoTransform>();
    // The widget sets the depth itself, in recalculateCloudDepth.
    cloud->isoTransform->disableAutoDepth = true;
    // Has to come before the pictures are chosen, because mergePointPos reads the cell from this
    // transform.
    cloud->isoTransform->setInitialPositionAndSize(place, {1, 1, 1});
    cloud->tween = widget.tween;
    cloud->node = object->addComponent<UTweenable>();

    cloud->heavySprite = FogArt::heavy(cloud->mergePointPos(), FogArt::Height::Low);
    cloud->lightSprite = FogArt::light(cloud->mergePointPos());
    cloud->changeCloudState(CloudState::Heavy);
    cloud->setResting(true);
    return cloud;
}

// Sparks rise from the whole island. They belong to one cloud in its middle.
void addIslandSparks(CloudItem& cloud)
{
    const auto sparks = SceneObject::create("Sparks", cloud.object())->addComponent<Particles>();
    // Off until playLightAnimation runs for an island.
    sparks->object()->setActive(false);
    sparks->setSize(560, 300);
    sparks->picture = HudArt::sparkle();
    sparks->perSecond = 5;
    // With 5 a second that live for 2 seconds, about 10 sparks are in the air at once.
    sparks->lifetime = 2;
    sparks->size = 60;
    sparks->speed = 45;
    sparks->spread = 30;
    cloud.extraIslandEffect = sparks;
}

// An island's shimmer takes up to half of each channel. Its clouds start that much brighter, so they thin out and stay
// white.
void makeIslandFog(const std::vector<Ref<CloudItem>>& clouds)
{
    // At the shimmer's lowest factor, 0.5, the colour is 2 * 0.5 = 1 and the alpha 0.5. setResting
    // writes only the alpha, so the brighter colour lasts.
    for (const auto& cloud : clouds) cloud->cloudSprite->color = {2, 2, 2, 1};
    // The middle of the list: index 2 for four or five clouds. The list must not be empty, which
    // addTo checks.
    addIslandSparks(*clouds[clouds.size() / 2]);
}
}

Ref<CloudWidget> CloudWidget::addTo(const Ref<SceneObject>& object, const TableCloudInfo& zone,
    const std::vector<Vector3>& places, Ref<Backdrop> backdrop)
{
    const auto widget = object->addComponent<CloudWidget>();
    widget->tween = object->addComponent<UTweenManager>();
    widget->node = object->addComponent<UTweenable>();
    widget->cloudWidgetId = zone.cloudId;
    widget->lockViewer = SceneObject::create("Lock", object)->addComponent<CloudLock>();
    widget->backdrop = backdrop;

    for (const Vector3 place : places) widget->clouds.push_back(addFogCloud(*widget, place));
    widget->setCloudCenter();
    if (zone.isExtraIsland && !places.empty()) makeIslandFog(widget->clouds);
    return widget;
}

}
