/*
 * Swaps in the desktop's ads, notifications and store, and builds the layers on which such things
 * can be drawn above the scenes.
 */
#include "services/bridge/desk_services.h"

#include "engine/scene/camera.h"
#include "engine/ui/panel.h"
#include "services/ads/film_ads.h"
#include "services/pushes/window_notifications.h"
#include "services/store/sheet_store.h"

namespace quarrytide {

void useDeskServices()
{
    Ads::replaceWith(make<FilmAds>());
    Notifications::replaceWith(make<WindowNotifications>());
    Store::replaceWith(make<SheetStore>());
}

Ref<SceneObject> createDeskLayer(const std::string& name, int depth)
{
    constexpr int aboveAllScenes = 1'000'000;
    const auto root = SceneObject::create(name);
    root->surviveSceneChanges();
    root->setLayer(layerNamed("Desk"));
    const auto camera = root->addComponent<Camera>();
    camera->layers = root->layer();
    // Camera and panel get the same sum, so a depth of 5 puts both at 1,000,005, above a layer
    // with depth 4.
    camera->order = aboveAllScenes + depth;
    root->addComponent<Panel>()->depth = aboveAllScenes + depth;
    return root;
}

}
